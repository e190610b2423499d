#!/usr/bin/env python3
"""Serves the page to phones on the same network, until it is interrupted: tools/phone/serve.py FOLDER"""

import functools
import gzip
import http.server
import pathlib
import re
import socket
import subprocess
import sys

# The port is always the same, because a browser keeps the save for the address.
PORT = 8642


@functools.lru_cache
def compress(file, _changed_at):
    return gzip.compress(file.read_bytes(), 6)


class Page(http.server.SimpleHTTPRequestHandler):
    protocol_version = "HTTP/1.1"
    extensions_map = http.server.SimpleHTTPRequestHandler.extensions_map | {
        ".js": "text/javascript", ".wasm": "application/wasm", ".webmanifest": "application/manifest+json"}

    def do_GET(self):
        file = pathlib.Path(self.translate_path(self.path))
        if file.is_dir():
            file /= "index.html"
        # A browser on this machine would keep the page, and show a change one start late.
        if not file.is_file() or file.name == "service-worker.js":
            return self.send_error(404)
        self.send_response(200)
        self.send_header("Content-Type", self.guess_type(file))
        # What has a hash in its name never changes; all else is asked for each time.
        never_changes = re.search(r"-[0-9a-f]{12}\.", file.name)
        self.send_header("Cache-Control", "max-age=31536000, immutable" if never_changes else "no-cache")
        if "gzip" in self.headers.get("Accept-Encoding", ""):
            content = compress(file, file.stat().st_mtime_ns)
            self.send_header("Content-Encoding", "gzip")
        else:
            content = file.read_bytes()
        self.send_header("Content-Length", str(len(content)))
        self.end_headers()
        self.wfile.write(content)

    def log_message(self, *_):
        pass


def find_own_address():
    """The address by which others on the network know this machine, or None. Nothing is sent."""
    with socket.socket(socket.AF_INET, socket.SOCK_DGRAM) as probe:
        try:
            probe.connect(("192.0.2.1", 9))
            return probe.getsockname()[0]
        except OSError:
            return None


def serve(folder):
    try:
        server = http.server.ThreadingHTTPServer(("", PORT), functools.partial(Page, directory=folder))
    except OSError as error:
        sys.exit(f"error: The page cannot be served at port {PORT}: {error.strerror}")
    if own_address := find_own_address():
        address = f"http://{own_address}:{PORT}/"
        subprocess.run(["qrencode", "--type=ANSIUTF8", "--margin=2", address], check=False)
        print(f"Open {address} on a phone in the same Wi-Fi. The phone keeps a journey for this address alone. "
              "Ctrl+C ends it.", flush=True)
    else:
        print(f"There is no network, so no phone can open the page. On this computer it is at "
              f"http://localhost:{PORT}/. Ctrl+C ends it.", flush=True)
    try:
        server.serve_forever()
    except KeyboardInterrupt:
        print()


if __name__ == "__main__":
    serve(sys.argv[1])

"""A plain web host for a folder, which can be switched off and come back at the same address."""

import functools
import http.server
import io
import pathlib
import threading


class _Files(http.server.SimpleHTTPRequestHandler):
    def __init__(self, host, *rest):
        self._host = host
        self.extensions_map = self.extensions_map | host.kinds
        super().__init__(*rest, directory=host.folder)

    def end_headers(self):
        for name, value in self._host.headers.items():
            self.send_header(name, value)
        if self.path in self._host.seconds_to_cache:
            self.send_header("Cache-Control", f"max-age={self._host.seconds_to_cache[self.path]}")
        super().end_headers()

    def send_head(self):
        """Sends files compressed, if the host can do that."""
        if self.path in self._host.other_addresses:
            self.send_response(302)
            self.send_header("Location", self._host.other_addresses[self.path])
            self.send_header("Content-Length", "0")
            return self.end_headers()
        file = pathlib.Path(self.translate_path(self.path))
        if file.is_dir():
            file /= "index.html"
        if not self._host.compress or not file.is_file():
            return super().send_head()
        content = self._host.compress(file)
        self.send_response(200)
        self.send_header("Content-Type", self.guess_type(file))
        self.send_header("Content-Encoding", "br")
        self.send_header("Content-Length", str(len(content)))
        self.send_header("Last-Modified", self.date_time_string(file.stat().st_mtime))
        self.end_headers()
        return io.BytesIO(content)

    def log_request(self, code="-", size="-"):
        self._host.requests.append(self.path)

    def log_message(self, *_):
        pass


class WebHost:
    """Like many simple hosts it mostly says nothing of caching, so browsers decide by the files' age."""

    def __init__(self, folder, compress=None):
        """`compress` makes brotli out of a file."""
        self.folder = str(folder)
        self.compress = compress
        self.headers = {}  # of all answers
        self.kinds = {".wasm": "application/wasm"}  # what the host calls some files
        self.other_addresses = {}  # to which the host sends those who ask for some paths
        self.seconds_to_cache = {}  # of some paths
        self.requests = []  # their paths
        self._port = 0
        self.switch_on()

    @property
    def address(self):
        """To a browser this is as good as https."""
        return f"http://localhost:{self._port}/"

    @property
    def plain_address(self):
        """Without https, as a phone on the same Wi-Fi sees it. Only our Chromium knows the name."""
        return f"http://phone.test:{self._port}/"

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.switch_off()

    def switch_on(self):
        http.server.ThreadingHTTPServer.allow_reuse_address = True
        self._server = http.server.ThreadingHTTPServer(("127.0.0.1", self._port), functools.partial(_Files, self))
        self._server.daemon_threads = True
        self._port = self._server.server_address[1]
        threading.Thread(target=self._server.serve_forever, args=(0.05,), daemon=True).start()

    def switch_off(self):
        if self._server:
            self._server.shutdown()
            self._server.server_close()
            self._server = None

#!/usr/bin/env python3
"""Tells what a start of the page takes on a slow phone: tools/phone/check/speed.py build/web

Only worth something while the machine does nothing else. Needs the program brotli.
"""

import functools
import pathlib
import subprocess
import sys
import tempfile
import time

from chromium import Chromium
from web_host import WebHost

SLOWER = 4  # times
MEGABITS_PER_SECOND = 9


@functools.cache
def compress(file):
    return subprocess.run(["brotli", "--stdout", file], check=True, capture_output=True).stdout


def measure(folder):
    files = [file for file in pathlib.Path(folder).iterdir() if file.suffix != ".png"]
    print(f"Download: {sum(len(compress(file)) for file in files) / 1e6:.2f} MB")
    with tempfile.TemporaryDirectory() as profile, WebHost(folder, compress) as host:
        for start in "first", "second", "third":
            with Chromium(profile) as browser:
                page = browser.open("about:blank", screen=(360, 640), density=1)
                page.set_network(MEGABITS_PER_SECOND, delay=0.04)
                page.slow_down(SLOWER)
                begin = time.monotonic()
                page.go_to(host.address)
                page.until("document.getElementById('loading')?.classList.contains('gone')", 60)
                print(f"First frame of the {start} start: {time.monotonic() - begin:.1f} s")
                time.sleep(5)  # to keep the game


if __name__ == "__main__":
    measure(sys.argv[1])

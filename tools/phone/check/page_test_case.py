"""What all tests of the page share."""

import pathlib
import shutil
import sys
import tempfile
import unittest

from chromium import Chromium
from web_host import WebHost

ROOT = pathlib.Path(__file__).resolve().parents[3]
BUILD = ROOT / "build/phone"
sys.path.insert(0, str(ROOT / "tools/phone"))
from assemble import assemble  # noqa: E402

# The page starts without its host from now on.
IS_KEPT = "navigator.serviceWorker.getRegistration().then(kept => kept?.active?.state === 'activated')"


class BrowserTest(unittest.TestCase):
    """A browser that has never been used."""

    def setUp(self):
        self.folder = pathlib.Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.browser = self.enterContext(Chromium(self.folder / "profile"))


class PageTest(BrowserTest):
    """A host with the page, and a browser that has never seen it."""

    def setUp(self):
        super().setUp()
        self.put_on_host("first")
        # The page shares its host with others.
        self.host = self.enterContext(WebHost(self.folder))
        self.address = self.host.address + "page/"
        self.plain_address = self.host.plain_address + "page/"

    def put_on_host(self, version):
        """Puts the same game on the host, with this name for its version."""
        build = self.folder / "build"
        build.mkdir(exist_ok=True)
        for kind in "js", "wasm", "data":
            shutil.copy(BUILD / f"varnholt.{kind}", build)
        with open(build / "varnholt.js", "a") as script:
            script.write(f"\nvar versionOnHost = '{version}';\n")
        assemble(build, self.folder / "page")

    def await_game(self, page, version="first", seconds=60):
        page.until(f"element('loading').classList.contains('gone') && versionOnHost === '{version}'", seconds)

    def await_new_version(self, page):
        """Waits until the new version is kept: the next start takes it."""
        page.until("caches.keys().then(names => names.length === 1 && !names[0].endsWith(game.version))", 60)

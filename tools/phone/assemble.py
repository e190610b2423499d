#!/usr/bin/env python3
"""Makes the page out of Main/Page and the compiled game: a folder of plain files for any web host.

    tools/phone/assemble.py build/phone build/phone/page

The first folder has varnholt.js, varnholt.wasm and varnholt.data. Names get the hash of their content, so that no cache
mixes two versions. index.html alone brings all that is seen before the game runs.
"""

import base64
import hashlib
import json
import pathlib
import string
import subprocess
import sys

from languages import read_languages

ROOT = pathlib.Path(__file__).resolve().parents[2]
PAGE = ROOT / "Main/Page"
FONT = pathlib.Path("/usr/share/fonts/truetype/comfortaa/Comfortaa-Bold.ttf")
# What the page says in the game's own words.
SHARED_TEXTS = ["loading", "warning", "error", "continue", "no_internet_title", "no_internet_description",
                "try_again_button"]


def read_texts():
    return {code: {key: texts["UI"][key] for key in SHARED_TEXTS} | texts["Page"]
            for code, texts in read_languages("UI", "Page").items()}


def embed(content, kind):
    return f"url(data:{kind};base64,{base64.b64encode(content).decode()})"


def cut_font(texts):
    """Only the letters that the page needs."""
    letters = "".join(sorted(set(json.dumps(texts, ensure_ascii=False))))
    return subprocess.run(
        ["hb-subset", "--no-hinting", "--name-IDs=0", f"--text={letters}", "--output-file=/dev/stdout", FONT],
        check=True, capture_output=True).stdout


def digest(*contents):
    return hashlib.sha256(b"".join(contents)).hexdigest()[:12]


class PageFolder:
    """Visitors get an old or a new page while it is written: the files that a page names are there before it."""

    def __init__(self, folder):
        self.folder = folder
        self.names = []
        folder.mkdir(parents=True, exist_ok=True)

    def write(self, name, content):
        new = self.folder / "new"
        new.write_bytes(content)
        new.rename(self.folder / name)
        self.names.append(name)

    def write_by_content(self, name, content):
        stem, suffix = name.rsplit(".", 1)
        name = f"{stem}-{digest(content)}.{suffix}"
        self.write(name, content)
        return name

    def remove_others(self):
        for file in self.folder.iterdir():
            if file.name not in self.names:
                file.unlink()


def assemble(build, folder):
    page = PageFolder(folder)
    downloads = [build / f"varnholt.{kind}" for kind in ("js", "wasm", "data")]
    files = {part.name: page.write_by_content(part.name, part.read_bytes()) for part in downloads}
    icon = page.write_by_content("icon.png", (PAGE / "icon.png").read_bytes())

    texts = read_texts()
    game = {"files": files, "size": sum(part.stat().st_size for part in downloads), "texts": texts}
    parts = {
        "icon": icon,
        "font": embed(cut_font(texts), "font/ttf"),
        **{name: embed((PAGE / f"{name}.webp").read_bytes(), "image/webp") for name in ("name", "island")},
        **{name.replace(".", "_"): (PAGE / name).read_text() for name in ("page.css", "message.js", "page.js")},
    }
    template = (PAGE / "index.html").read_text()
    game["version"] = version = digest(template.encode(), json.dumps([game, parts]).encode())
    kept = json.dumps(page.names)
    page.write("licences.txt", (PAGE / "licences.txt").read_bytes())
    # Chrome on Android knows an installed game by this file's address.
    manifest = (PAGE / "manifest.webmanifest").read_text().replace("icon.png", icon)
    page.write("manifest.webmanifest", manifest.encode())
    index = string.Template(template).substitute(parts, game=json.dumps(game, ensure_ascii=False))
    page.write("index.html", index.encode())
    worker = (PAGE / "service-worker.js").read_text()
    page.write("service-worker.js", f"const version = '{version}', files = {kept};\n\n{worker}".encode())
    page.remove_others()


if __name__ == "__main__":
    assemble(*map(pathlib.Path, sys.argv[1:]))

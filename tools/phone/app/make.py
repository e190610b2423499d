#!/usr/bin/env python3
"""Makes an Android app, which is not yet signed, out of Main/Android and the folder of a page.

    tools/phone/app/make.py build/web 731 build/Varnholt.apk

The number is that of the build. $CACHE/android has dx.jar and android.jar.
"""

import json
import os
import pathlib
import shutil
import subprocess
import sys
import tempfile
from xml.sax.saxutils import escape

ROOT = pathlib.Path(__file__).resolve().parents[3]
sys.path.insert(0, str(ROOT / "tools/phone"))
from languages import read_languages  # noqa: E402

SOURCES = ROOT / "Main/Android"
# Android's classes of which android.jar lacks something, because it ends with Android 6. They hold what the app uses;
# phones have the real ones.
NEWER = ROOT / "tools/phone/app/newer"
TOOLS = pathlib.Path(os.environ["CACHE"]) / "android"
FRAMEWORK = "/usr/share/android-framework-res/framework-res.apk"
# What the app itself says, in the game's words.
TEXTS = {"UI": ["error", "ok"], "Page": ["crashed", "old_browser_app"]}


def run(*command, **options):
    subprocess.run(list(map(str, command)), check=True, **options)


def write_texts(resources):
    """Android takes the texts of the folder `values` for all languages that have none of their own."""
    for place, (code, tables) in enumerate(read_languages(*TEXTS).items()):
        texts = {key: tables[table][key] for table in TEXTS for key in TEXTS[table]}
        # With a region, a language is called "b+pt+BR" there.
        name = "b+" + code.replace("-", "+") if "-" in code else code
        values = resources / (f"values-{name}" if place else "values")
        values.mkdir(parents=True)
        # Between quotes Android changes nothing, but for what JSON writes in the same way.
        lines = [f'<string name="{key}">{escape(json.dumps(text, ensure_ascii=False))}</string>'
                 for key, text in texts.items()]
        (values / "texts.xml").write_text(f"<resources>{''.join(lines)}</resources>")


def compile_java(folder):
    classes = folder / "classes"
    run("javac", "-source", "8", "-target", "8", "-Xlint:-options", "-bootclasspath", TOOLS / "android.jar",
        "-d", classes, *SOURCES.glob("*.java"), *NEWER.glob("*.java"), folder / "game/varnholt/R.java")
    shutil.rmtree(classes / "android")
    run("java", "-cp", TOOLS / "dx.jar", "com.android.dx.command.Main", "--dex", "--min-sdk-version=24",
        f"--output={folder}/classes.dex", classes)


def make(page, number, app):
    with tempfile.TemporaryDirectory() as name:
        folder = pathlib.Path(name)
        write_texts(folder / "texts")
        run("aapt", "package", "-F", folder / "app", "-J", folder, "-m", "-M", SOURCES / "AndroidManifest.xml",
            "-S", SOURCES / "res", "-S", folder / "texts", "--auto-add-overlay", "-I", FRAMEWORK, "-A", page,
            "--ignore-assets", "!service-worker.js:!*.webmanifest",
            "--version-code", number, "--version-name", f"1.0.{number}")
        compile_java(folder)
        run("aapt", "add", folder / "app", "classes.dex", cwd=folder, stdout=subprocess.DEVNULL)
        run("zipalign", "-f", "4", folder / "app", app)


if __name__ == "__main__":
    make(*sys.argv[1:])

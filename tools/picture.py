#!/usr/bin/python3
"""Makes docs/screens.webp, the README's picture, anew: three screens of the game, side by side.

Needs python3-pil, and the game that ./play has built. Takes a minute.
"""

import pathlib
import subprocess
import tempfile

from PIL import Image

ROOT = pathlib.Path(__file__).resolve().parents[1]
SCREENS, GAP, WIDTH, HEIGHT = 3, 16, 405, 720

picture = Image.new("RGBA", (SCREENS * (WIDTH + GAP) - GAP, HEIGHT))
with tempfile.TemporaryDirectory() as folder:
    subprocess.run(
        [ROOT / "build/dev/varnholt", "--headless", "--screen", "1080x1920", "--data-dir", folder, "--play",
         ROOT / "tools/picture.play"], check=True, stderr=subprocess.DEVNULL)
    for number in range(SCREENS):
        with Image.open(f"{folder}/{number + 1}.png") as screen:
            picture.paste(screen.resize((WIDTH, HEIGHT), Image.LANCZOS), (number * (WIDTH + GAP), 0))
picture.save(ROOT / "docs/screens.webp", quality=85, method=6)

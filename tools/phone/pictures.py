#!/usr/bin/python3
"""Draws the pictures of the page and of the app anew after the game's models or its loading screen have changed.

Needs python3-pil, and the game that ./play has built.
"""

import json
import pathlib
import shutil
import subprocess
import tempfile

from PIL import Image, ImageChops, ImageDraw, ImageOps

ROOT = pathlib.Path(__file__).resolve().parents[2]
PAGE = ROOT / "Main/Page"
RESOURCES = ROOT / "Main/Android/res"
# The densities of Android's screens, in pixels for each of its units.
DENSITIES = {"mdpi": 1, "hdpi": 1.5, "xhdpi": 2, "xxhdpi": 3, "xxxhdpi": 4}
WIDTH, HEIGHT = 1080, 1920
PORTRAIT = {"Model": "Hero", "Angles": [-20, 156, 0]}
SHORE, DEEP, FOAM = "#86E3CB", "#2596A0", "#FFF8E6"


def photograph(elements, background, scale, folder):
    """A copy of the game's content has the elements as a scene of their own."""
    content = folder / background
    shutil.copytree(ROOT / "Content", content, ignore=shutil.ignore_patterns(".*", "#*", "*~"))
    ground = {"name": "Ground", "Rect": {"Width": 2 * WIDTH, "Height": 2 * HEIGHT},
              "Slab": {"Radius": 0, "Color": background, "BottomColor": background}}
    scene = {"name": "Picture", "Canvas": {}, "children": [ground, *elements]}
    (content / "prefabs/Picture.json").write_text(json.dumps(scene))
    (content / "sprites/Portrait.json").write_text(json.dumps(PORTRAIT))
    picture = folder / f"{background}.png"
    script = folder / "script.play"
    script.write_text(f"frames 10\nscreenshot {picture}\nquit\n")
    subprocess.run(
        [ROOT / "build/dev/varnholt", "--headless", "--content", content, "--data-dir", folder / "data", "--scene",
         "Picture", "--screen", f"{round(WIDTH * scale)}x{round(HEIGHT * scale)}", "--play", script],
        check=True, stderr=subprocess.DEVNULL)
    with Image.open(picture) as opened:
        return opened.convert("RGB")


def draw(elements, box=(0, 0, WIDTH, HEIGHT), scale=1.0):
    """Parts of an interface without a ground: what covers white as little as black is transparent."""
    with tempfile.TemporaryDirectory() as name:
        white, black = (photograph(elements, ground, scale, pathlib.Path(name)).crop([round(x * scale) for x in box])
                        for ground in ("FFFFFF", "000000"))
    alpha = ImageChops.invert(ImageChops.difference(white, black).convert("L"))
    pixels = [
        tuple(min(255, round(channel * 255 / a)) if a else 0 for channel in color) + (a,)
        for color, a in zip(black.getdata(), alpha.getdata())
    ]
    picture = Image.new("RGBA", black.size)
    picture.putdata(pixels)
    return picture


def draw_loading_screen():
    """The parts that page.css would draw less well. It knows their boxes."""
    prefab = json.loads((ROOT / "Content/prefabs/ui/LoadingScreen.json").read_text())
    area = next(child for child in prefab["children"] if child["name"] == "Area")
    parts = {part["name"]: part for part in area["children"]}
    for name, elements, box in (
            ("name", [parts["Title"]], (90, 180, 990, 400)),
            ("island", [parts["Foam"], parts["Island"]], (50, 530, 1030, 1370))):
        draw(elements, box, 1.125).save(PAGE / f"{name}.webp", quality=75, method=6)


def draw_icons(size=1080):
    """Phones cut icons to shapes of their own. Whatever the shape, they show the circle in the middle that is 0.61 of an
    Android icon, or 0.8 of a page's. The hero has his hands there."""
    hero = draw([{"name": "Hero", "Rect": {"Width": 1000, "Height": 1000}, "Image": {"Sprite": "Portrait"}}])
    hero = hero.crop(hero.getbbox())
    hero.thumbnail((size, size * 0.68), Image.LANCZOS)
    figure = Image.new("RGBA", (size, size))
    ImageDraw.Draw(figure).ellipse([size * 0.19, size * 0.19, size * 0.81, size * 0.81], fill=FOAM + "66")
    figure.alpha_composite(hero, ((size - hero.width) // 2, round(size * 0.22)))
    icon = ImageOps.colorize(Image.linear_gradient("L").resize((size, size)), SHORE, DEEP).convert("RGBA")
    icon.alpha_composite(figure)

    cut(icon, 0.764).resize((512, 512), Image.LANCZOS).convert("RGB").save(PAGE / "icon.png", optimize=True)
    seen = cut(icon, 0.667)
    disc = Image.new("L", seen.size)
    ImageDraw.Draw(disc).ellipse([0, 0, *seen.size], fill=255)
    plain = seen.copy()
    plain.putalpha(disc)
    for density, scale in DENSITIES.items():
        for name, picture, length in (
                ("mipmap/icon_figure", figure, 108), ("mipmap/icon", plain, 48), ("drawable/big_icon", seen, 64)):
            kind, name = name.split("/")
            folder = RESOURCES / f"{kind}-{density}"
            folder.mkdir(exist_ok=True)
            picture.resize([round(length * scale)] * 2, Image.LANCZOS).save(folder / f"{name}.webp", quality=85, method=6)


def cut(picture, share):
    """The middle of the picture."""
    rim = round(picture.width * (1 - share) / 2)
    return picture.crop([rim, rim, picture.width - rim, picture.height - rim])


if __name__ == "__main__":
    draw_loading_screen()
    draw_icons()

"""Plays the game in a page with a thumb, and looks at what the game knows."""

import json
import math
import time

# The direction on the ground that points to the right in the picture.
RIGHT = math.cos(math.radians(22)), math.sin(math.radians(22))
SPEED = 4  # of the hero, in units a second


class Player:
    def __init__(self, page):
        self.page = page

    def begin(self, *lines):
        """Begins to play the lines of a play script, beside the player's touches."""
        script = json.dumps("\n".join(lines))
        self.page.evaluate(f"Module.FS.writeFile('/tmp/lines.play', {script});"
                           "Module.ccall('PlayFile', null, ['string'], ['/tmp/lines.play'])")

    def run(self, *lines):
        """Plays the lines of a play script to their end, as long as the game gets on."""
        self.begin(*lines)
        state, frame = "playing", 0
        while state == "playing":
            state, frame = self.page.until(
                f"Page.nextFrame !== {frame} && [Module.ccall('PlayState', 'string'), Page.nextFrame]")
        if state != "done":
            raise AssertionError(state)

    def until(self, condition, seconds=60):
        """Waits for something that comes while the game is played, so many of its own seconds at most."""
        for _ in range(seconds):
            if condition():
                return
            self.run("wait 1")
        raise AssertionError(f"Not within {seconds} s of the game")

    def ask(self, question):
        """Gives what the script command `dump` or `tree` writes."""
        self.run(f"{question} /tmp/answer.json")
        return json.loads(self.page.evaluate("Module.FS.readFile('/tmp/answer.json', {encoding: 'utf8'})"))

    def await_play(self):
        self.page.until("document.getElementById('loading').classList.contains('gone')", 120)
        self.run("until playing")

    def look_at(self, name):
        """The components of an entity of the server's world."""
        return next(entity["components"] for entity in self.ask("dump server") if entity["name"] == name)

    def place(self, name="HeroEntity"):
        x, _, z = self.look_at(name)["C_Transform"]["Position"]
        return x, z

    def count(self, item):
        items = self.look_at("HeroEntity")["C_Inventory"]["StackableItems"]
        return sum(stack["V"] for stack in items if stack["K"] == item)

    def find(self, path):
        """The middle and the width of a part of the interface, by the end of its path."""
        part = next(part for part in self.ask("tree") if part["path"].endswith(path))
        density, height = self.page.evaluate("[devicePixelRatio, innerHeight]")
        left, bottom, width, thickness = (length / density for length in part["screen"])
        return left + width / 2, height - bottom - thickness / 2, width

    def tap(self, path):
        x, y, _ = self.find(path)
        self.page.tap(x, y)

    def walk_to(self, target, within):
        """The thumb pushes the stick until the hero stands so near. Where the machine is busy he gets far between two
        looks, so it lets go for each."""
        x, y, width = self.find("Joystick/Area/Stick")
        for _ in range(100):
            hero = self.place()
            way = target[0] - hero[0], target[1] - hero[1]
            distance = math.hypot(*way)
            if distance <= within:
                return
            push = width / 2 / distance
            self.page.touch((x, y))
            self.page.touch((x + push * (way[0] * RIGHT[0] + way[1] * RIGHT[1]),
                             y - push * (way[1] * RIGHT[0] - way[0] * RIGHT[1])))
            time.sleep(distance / SPEED / 2)
            self.page.touch()
        raise AssertionError(f"The hero is at {hero}, not at {target}")

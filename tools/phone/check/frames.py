#!/usr/bin/env python3
"""Tells how long the game works for each frame of its first minutes: tools/phone/check/frames.py build/phone/page [MINUTES]

Plays what the quests say, in a small page, so that a machine without a graphics card keeps up.
"""

import sys
import tempfile

from chromium import Chromium
from player import Player
from web_host import WebHost

LONG = 16  # ms


def measure(folder, minutes):
    with tempfile.TemporaryDirectory() as profile, WebHost(folder) as host, Chromium(profile) as browser:
        page = browser.open(host.address, density=0.5)
        player = Player(page)
        player.await_play()
        player.begin("quest all")
        frames = sorted(page.time_frames(minutes * 60))
    long = sum(frame > LONG for frame in frames)
    print(f"{len(frames)} frames: {frames[len(frames) // 2]:.1f} ms in the middle, {frames[-1]:.0f} at most, "
          f"{long} above {LONG} ms ({long / len(frames):.2%})")


if __name__ == "__main__":
    measure(sys.argv[1], float(sys.argv[2]) if len(sys.argv) > 2 else 5)

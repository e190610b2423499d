"""The page in a frame of another page, on a host that allows it only what the README names."""

import re
import unittest

from page_test_case import ROOT, PageTest
from player import Player

README = (ROOT / "README.md").read_text()
POLICY = re.search("`(default-src .*?)`", README)[1]
RIGHTS = re.search("`(allow-scripts .*?)`", README)[1]
# What the game's page has, as if this page were the game.
SITE = f"""<!doctype html>
<body style="height: 5000px">
<iframe src="page/" sandbox="{RIGHTS}" style="width: 360px; height: 640px"></iframe>
<script>
  for (const name of ['Page', 'Module', 'Speakers', 'element', 'versionOnHost', 'broken']) {{
    Object.defineProperty(window, name, {{get: () => frames[0][name]}});
  }}
  const {{style}} = document.querySelector('iframe');
</script>"""


class Frame(PageTest):
    def test_the_game_plays_in_a_frame(self):
        (self.folder / "site.html").write_text(SITE)
        self.host.headers = {"Content-Security-Policy": POLICY}
        page = self.browser.open("about:blank", screen=(360, 700), density=1)
        page.call("Page.addScriptToEvaluateOnNewDocument", source="""
          window.broken = [];
          addEventListener('securitypolicyviolation', event => broken.push(event.violatedDirective));""")
        page.go_to(self.host.address + "site.html")
        self.await_game(page)
        player = Player(page)
        player.run("until playing")
        self.assertEqual(page.evaluate("broken"), [])

        with self.subTest("keys and wheels do not scroll the page around it"):
            page.evaluate("frames[0].focus()")
            page.press_key("ArrowDown")
            page.turn_wheel(180, 300, 100)
            player.run("wait 0.5")
            self.assertEqual(page.evaluate("scrollY"), 0)

        with self.subTest("the game rests while its frame is hidden"):
            page.until("Speakers.context.state === 'running'")
            page.evaluate("style.display = 'none'")
            page.until("Speakers.context.state === 'suspended'")
            page.evaluate("style.display = ''")
            player.run("wait 0.5")
            self.assertEqual(page.evaluate("Speakers.context.state"), "running")


if __name__ == "__main__":
    unittest.main()

"""What a phone has of its own, and what it does to a page."""

import time
import unittest

from page_test_case import PageTest
from player import Player


class Device(PageTest):
    def setUp(self):
        super().setUp()
        self.page = self.browser.open(self.address)
        self.player = Player(self.page)
        self.player.await_play()

    def test_the_game_uses_what_the_phone_has(self):
        with self.subTest("rims"):
            x, y, width = self.player.find("MenuPanel/Settings")
            top, bottom = self.page.evaluate("[Page.rims[3], Page.rims[1]]")
            self.assertGreater(y - width / 2, top)
            self.assertGreater(min(top, bottom), 0)
            self.page.set_rims(0, bottom)
            self.page.until("Page.rims[3] === 0")

        with self.subTest("screens that show more pictures a second"):
            for rate, drawn in (60, 60), (90, 60), (120, 60), (30, 30):
                self.assertAlmostEqual(self.count_frames(rate), drawn, delta=1, msg=rate)

        with self.subTest("sound, from the first touch on"):
            self.page.tap(180, 300)
            self.listen()

        with self.subTest("a rest for the speakers while all sound is switched off"):
            self.player.tap("MenuPanel/Settings")
            self.player.run("wait 1")
            self.player.tap("SettingsPopup/Panel/Music/Toggle")
            self.player.tap("SettingsPopup/Panel/Sounds/Toggle")
            self.page.until("Speakers.context.state === 'suspended'")
            self.player.tap("SettingsPopup/Panel/Sounds/Toggle")
            self.page.until("Speakers.context.state === 'running'")
            self.player.run("close", "wait 1")

        with self.subTest("the clipboard, and links, which open only while the page hears of a touch"):
            self.page.evaluate("document.addEventListener('copy', () => window.copied = document.activeElement.value);"
                               "window.open = link => window.opened = [link, window.event?.type]; 1")
            self.player.tap("MenuPanel/Settings")
            self.player.run("wait 1")
            self.player.tap("SettingsPopup/Panel/User/Copy")
            self.page.until("copied === 'cloud-local-player'")
            self.player.tap("SettingsPopup/Panel/Links/Privacy")
            self.page.until("opened[0].startsWith('https://') && opened[1] === 'touchend'")
            self.player.run("close", "wait 1")

        with self.subTest("the keyboard"):
            self.page.press_key("Dead", "Backquote")  # on a German one
            self.player.run("wait 0.5")
            self.player.tap("Tabs/Buttons/MAIN")
            self.player.run("wait 0.5")
            self.player.tap("List/currency/Header")
            self.player.run("wait 0.5")
            self.player.tap("currency/Rows/Fuel/Field")
            self.page.until("document.activeElement.value === '100'")
            self.page.call("Input.insertText", text="57")
            self.page.press_key("Backspace")
            self.player.run("frames 2", "expect currency/Rows/Fuel/Field/Text 1005|")
            self.page.press_key("Enter")
            self.page.until("document.activeElement === document.body")
            self.player.run("frames 2", "expect currency/Rows/Fuel/Field/Text 1005")

    def listen(self):
        """Waits until something can be heard."""
        self.page.evaluate("window.ear = Speakers.context.createAnalyser();"
                           "Object.values(Speakers.channels).forEach(channel => channel.output.connect(ear))")
        self.page.until("(samples => {ear.getFloatTimeDomainData(samples);"
                        "return samples.some(sample => Math.abs(sample) > 0.01)})(new Float32Array(2048))")

    def test_the_game_bears_what_only_phones_do(self):
        with self.subTest("an iPhone keeps its screen on only while it tells of a touch"):
            self.page.evaluate("""WakeLock.prototype.request = async () => {
              if (event?.type !== 'touchend') throw new Error('Not now');
              return window.light = {released: false};
            }; 1""")
            other = self.browser.open("about:blank")
            other.bring_to_front()
            self.page.until("document.hidden")
            self.page.bring_to_front()
            self.player.run("wait 0.5")
            self.assertFalse(self.page.evaluate("'light' in window"))
            self.page.tap(180, 300)
            self.assertTrue(self.page.evaluate("'light' in window"))

        with self.subTest("after a call, an iPhone says that the sound runs, but its clock stands still"):
            self.page.until("Speakers.context.state === 'running'")
            self.page.evaluate("window.before = Speakers.context; 1")
            self.tap_twice()
            self.assertTrue(self.page.evaluate("Speakers.context === before"))
            self.page.evaluate("Object.defineProperty(before, 'currentTime', {value: before.currentTime}); 1")
            self.tap_twice()
            self.assertTrue(self.page.evaluate("Speakers.context !== before"))
            self.listen()

        with self.subTest("a swipe from the screen's side closes a window first, and the game last"):
            self.player.tap("MenuPanel/Settings")
            self.player.run("wait 1")
            self.page.evaluate("history.back()")
            self.player.run("wait 1", "tap MenuPanel/Settings", "wait 1", "close", "wait 1")
            self.page.tap(180, 300)
            self.page.evaluate("history.back()")
            self.player.run("wait 0.5")
            self.page.evaluate("setTimeout(() => history.back()); 1")
            self.page.until("location.href === 'about:blank'")

    def tap_twice(self):
        for _ in range(2):
            self.page.tap(180, 300)
            time.sleep(2.1)

    def test_a_computer_scrolls_with_its_wheel_and_closes_with_escape(self):
        self.player.tap("Hud/Area/Coins")
        self.player.run("wait 1.5")
        x, before, _ = self.player.find("HardCurrency/Packs/2")
        self.page.turn_wheel(x, before, 70)
        self.player.run("wait 0.5")
        self.assertAlmostEqual(self.player.find("HardCurrency/Packs/2")[1], before - 70, delta=1)
        self.page.press_key("Escape")
        self.player.run("wait 1", "tap MenuPanel/Settings")

    def count_frames(self, rate):
        """How often the game draws in a second, if the screen shows so many pictures, none of them at its exact time."""
        return self.page.evaluate(f"""(() => {{
          const {{runFrame}} = Page, {{requestAnimationFrame}} = window;
          let drawn = 0;
          Page.runFrame = () => {{ ++drawn; }};
          window.requestAnimationFrame = () => {{}};
          Page.nextFrame = 0;
          for (let i = 0; i < 10 * {rate}; ++i) Page.runFrames(1000 + i * 1000 / {rate} + i % 3 / 2);
          Page.nextFrame = 0;
          Object.assign(Page, {{runFrame}});
          Object.assign(window, {{requestAnimationFrame}});
          return drawn / 10;
        }})()""")

    def test_a_hidden_page_rests_and_goes_on(self):
        other = self.browser.open("about:blank")
        other.bring_to_front()
        frame = self.page.until("document.hidden && Page.nextFrame")
        self.page.evaluate("new Promise(end => setTimeout(end, 500))")
        self.assertEqual(self.page.evaluate("[Page.nextFrame, Speakers.context.state]"), [frame, "suspended"])
        self.page.bring_to_front()
        self.player.run("wait 0.5")

        # The phone needs the graphics memory for others, most often while the page is hidden.
        for is_hidden in True, False:
            if is_hidden:
                other.bring_to_front()
                self.page.until("document.hidden")
            self.page.evaluate("window.isOld = true; Module.ctx.getExtension('WEBGL_lose_context').loseContext()")
            self.page.bring_to_front()
            self.page.until("!window.isOld")
            self.player.await_play()


if __name__ == "__main__":
    unittest.main()

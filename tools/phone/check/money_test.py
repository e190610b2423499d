"""What the player pays for with money."""

import unittest

from chromium import Chromium
from page_test_case import PageTest
from player import Player


class Money(PageTest):
    def open(self):
        page = self.browser.open(self.address, screen=(360, 640), density=1)
        self.await_game(page)
        player = Player(page)
        player.await_play()
        return page, player

    def test_the_store_hears_only_of_deliveries_that_the_browser_has_kept(self):
        page, player = self.open()
        before = player.count("HardCurrency")
        page.evaluate("""
          const {end} = SaveStore;
          const late = new Promise(answer => { window.answer = answer; });
          window.isFull = true;
          SaveStore.end = transaction => {
            if (window.isFull) transaction.abort();
            return end(transaction).then(() => late);
          }; 1""")
        player.run("wait 2", "tap Hud/Area/Coins", "wait 1.5", "service ProductStore.Buy succeeds",
                   "tap HardCurrency/Packs/2/Money", "wait 3")
        bought = player.count("HardCurrency")
        self.assertGreater(bought, before)
        is_told = """FS.readFile(SaveStore.unkept, {encoding: 'utf8'}).includes('"Finish"')"""
        self.assertFalse(page.evaluate(is_told), "a full phone keeps nothing")
        page.evaluate("window.isFull = false")
        player.run("wait 1")
        self.assertFalse(page.evaluate(is_told), "the browser has not answered")
        page.evaluate("answer()")
        page.until(is_told)
        self.browser.kill()

        self.browser = self.enterContext(Chromium(self.folder / "profile"))
        _, player = self.open()
        self.assertEqual(player.count("HardCurrency"), bought)


if __name__ == "__main__":
    unittest.main()

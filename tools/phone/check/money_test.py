"""What the player pays for with money."""

import unittest

from chromium import Chromium
from page_test_case import PageTest
from player import Player


class Money(PageTest):
    def open(self):
        page = self.browser.open(self.address)
        self.await_game(page)
        player = Player(page)
        player.await_play()
        return page, player

    def test_a_price_brings_a_question_that_can_be_answered(self):
        page, player = self.open()
        player.run("wait 2", "service ProductStore.Buy asks", "tap Hud/Area/Coins")
        for screen in (360, 780, 3), (390, 844, 3), (768, 1024, 2):
            with self.subTest(screen):
                page.set_screen(*screen)
                before = player.count("HardCurrency")
                # A script only taps what can be seen.
                player.run("wait 1.5", "tap HardCurrency/Packs/2/Money", "wait 1", "tap Purchase/Panel/Yes", "wait 3")
                self.assertGreater(player.count("HardCurrency"), before)

    def test_the_store_hears_only_of_deliveries_that_the_browser_has_kept(self):
        page, player = self.open()
        before = player.count("HardCurrency")
        player.run("wait 2", "tap Hud/Area/Coins", "wait 1.5", "service ProductStore.Buy succeeds")
        # After a while the game warns of a full phone, and its warning would lie over the price.
        page.evaluate("""
          const {end} = SaveStore;
          const late = new Promise(answer => { window.answer = answer; });
          window.isFull = true;
          SaveStore.end = transaction => {
            if (window.isFull) transaction.abort();
            return end(transaction).then(() => late);
          }; 1""")
        player.run("tap HardCurrency/Packs/2/Money", "wait 3")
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

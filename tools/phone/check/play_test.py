"""A player's first minutes in the page, with touches only."""

import unittest

from page_test_case import IS_KEPT, PageTest
from player import Player


class Play(PageTest):
    def setUp(self):
        super().setUp()
        self.page = self.browser.open(self.address)
        self.player = Player(self.page)
        self.player.await_play()

    def test_wood_and_land_outlive_a_reload_a_lost_network_and_a_new_version(self):
        self.chop_and_pay()
        wood = self.player.count("Wood")
        self.assertGreater(wood, 0)

        def start_again(version="first"):
            # What has just happened may not be kept yet.
            self.player.run("wait 1")
            self.page.reload()
            self.await_game(self.page, version)
            self.player.await_play()
            self.assertTrue(self.has_land())
            # The hero begins beside a tree, and may have struck it already.
            self.assertGreaterEqual(self.player.count("Wood"), wood)

        start_again()
        self.page.until(IS_KEPT)
        self.host.switch_off()
        start_again()
        self.put_on_host("second")
        self.host.switch_on()
        start_again()
        self.await_new_version(self.page)
        start_again("second")

    def chop_and_pay(self):
        """The first tree stands beside the hero, the platform for the first land at the edge of his island."""
        self.player.walk_to((-1.7, 1.9), within=1.5)
        self.player.until(lambda: self.player.count("Wood") > 5)
        self.player.walk_to((0, 4.9), within=0.5)
        self.player.until(self.has_land)

    def has_land(self):
        return "C_LockableLockState_Unlocked" in self.player.look_at("Hex_0_1")


if __name__ == "__main__":
    unittest.main()

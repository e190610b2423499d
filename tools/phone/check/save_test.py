"""What a browser keeps of a game, and which of two pages plays with it."""

import random
import re
import time
import unittest

from chromium import Chromium
from page_test_case import IS_KEPT, PageTest
from player import Player

# Beside the game's own files, two of several blocks get a new content all the time.
WRITE_MOMENTS = """
  SaveStore.millisecondsBetween = 0;
  setInterval(() => {
    const moment = `${Date.now()} `.repeat(1000);
    for (const file of ['one', 'two']) FS.writeFile(`/save/${file}`, moment);
  }, 5) && true"""
READ_MOMENTS = """
  [...new Set(['one', 'two'].filter(file => FS.analyzePath(`/save/${file}`).exists)
      .flatMap(file => FS.readFile(`/save/${file}`, {encoding: 'utf8'}).trim().split(' ')))]"""


class Saves(PageTest):
    def open(self):
        page = self.browser.open(self.address)
        self.await_game(page)
        return page

    @staticmethod
    def note(page, text):
        page.evaluate(f"FS.writeFile('/save/note', '{text}')")

    @staticmethod
    def read_note(page):
        return page.evaluate("FS.readFile('/save/note', {encoding: 'utf8'})")

    def test_a_killed_browser_goes_on_from_one_moment(self):
        moment = "0"
        longest = 1
        for _ in range(20):
            page = self.open()
            moments = page.evaluate(READ_MOMENTS) or [moment]
            self.assertEqual(len(moments), 1, moments)
            self.assertGreaterEqual(moments[0], moment)
            # On a busy machine it takes longer until anything is kept.
            longest = 2 if moments[0] > moment else min(2 * longest, 60)
            moment = moments[0]
            page.evaluate(WRITE_MOMENTS)
            time.sleep(random.uniform(0.1, longest))
            self.browser.kill()
            self.browser = self.enterContext(Chromium(self.folder / "profile"))
        self.assertNotEqual(moment, "0")
        page = self.open()
        Player(page).await_play()
        self.assertFalse([line for line in page.log if "damaged" in line])

    def test_the_page_opened_last_plays(self):
        first = self.open()
        self.note(first, "hidden")
        second = self.open()
        self.assertEqual(self.read_note(second), "hidden")
        self.note(second, "second")
        first.bring_to_front()
        self.note(first, "first")
        first.until("!element('message').hidden")
        first.tap_element("#answer")
        self.await_game(first)
        self.assertEqual(self.read_note(first), "second")
        second.bring_to_front()
        second.until("!element('message').hidden")

    def test_two_pages_never_mix_when_the_store_refuses_one_at_first(self):
        first = self.open()
        second = self.open_refused()
        first.bring_to_front()
        self.note(first, "first")
        first.evaluate("SaveStore.keepNow()")
        second.bring_to_front()
        second.evaluate("window.hasRoom = true")
        second.until("SaveStore.hasClaimed")
        self.assertFalse(self.open().evaluate("FS.analyzePath('/save/note').exists"))

    def test_a_page_that_the_store_has_refused_leaves_the_save_to_a_later_one(self):
        first = self.open_refused()
        second = self.open()
        self.note(second, "second")
        second.evaluate("SaveStore.keepNow()")
        first.bring_to_front()
        first.evaluate("window.hasRoom = true")
        self.note(first, "first")
        first.until("!element('message').hidden")
        self.assertEqual(self.read_note(self.open()), "second")

    def open_refused(self):
        """Opens a page that the store refuses until the page has room. The clock has gone back by a day."""
        page = self.browser.open("about:blank")
        page.call("Page.addScriptToEvaluateOnNewDocument", source="""
          const {now} = Date;
          Date.now = () => now() - 86400000;
          const add = IDBObjectStore.prototype.add;
          IDBObjectStore.prototype.add = function(...all) {
            if (!window.hasRoom) this.transaction.abort();
            return add.apply(this, all);
          }""")
        page.go_to(self.address)
        self.await_game(page)
        return page

    def test_a_save_that_a_full_phone_has_deleted_is_written_anew(self):
        other = self.browser.open("about:blank")
        page = self.open()
        self.note(page, "kept")
        page.until("SaveStore.keepNow().then(() => SaveStore.isAllOnDisk())")
        self.empty_store(page)
        # The phone may end the page as soon as the player has left.
        other.bring_to_front()
        page.until("document.hidden && SaveStore.running === 0")
        self.browser.kill()
        self.browser = self.enterContext(Chromium(self.folder / "profile"))
        page = self.open()
        self.assertEqual(self.read_note(page), "kept")

        self.empty_store(page)
        self.open()
        page.bring_to_front()
        page.until("!element('message').hidden")

    def empty_store(self, page):
        page.call("Storage.clearDataForOrigin", origin=self.host.address.rstrip("/"), storageTypes="indexeddb")

    def test_a_page_whose_store_is_lost_gets_another_one(self):
        page = self.open()
        page.evaluate("""
          SaveStore.disconnect();
          IDBFactory.prototype.open = () => { throw new Error('The store is lost. Refresh the page to try again'); };
          FS.writeFile('/save/note', 'kept');
          SaveStore.keepNow()""")
        page.close()
        self.assertEqual(self.read_note(self.open()), "kept")

    def test_a_crash_keeps_what_was_before(self):
        page = self.open()
        self.note(page, "before")
        page.evaluate("SaveStore.keepNow()")
        # As a crash service does.
        page.evaluate("heard = []; addEventListener('error', event => heard.push(event.message)); true")
        page.evaluate("_RunFrame = () => { FS.writeFile('/save/note', 'half'); throw new Error('crash'); }; true")
        page.until("!element('message').hidden")
        time.sleep(1)
        self.assertEqual(page.evaluate("heard"), ["Uncaught Error: crash"])
        page.tap_element("#answer")
        self.await_game(page)
        self.assertEqual(self.read_note(page), "before")

    def test_replaced_files_leave_the_memory(self):
        page = self.open()
        before = self.measure_memory(page)
        page.evaluate("""
          for (let i = 0; i < 100; ++i) {
            FS.writeFile('/tmp/new', new Uint8Array(1_000_000));
            FS.rename('/tmp/new', '/tmp/file');
          }""")
        self.assertLess(self.measure_memory(page) - before, 50_000_000)
        self.assertEqual(page.evaluate("FS.readFile('/tmp/file').length"), 1_000_000)

    @staticmethod
    def measure_memory(page):
        page.call("HeapProfiler.collectGarbage")
        return page.call("Runtime.getHeapUsage")["backingStorageSize"]

    def test_other_versions_left_a_save(self):
        page = self.open()
        Player(page).await_play()
        page.until(IS_KEPT)
        newest = self.change_version(page, 510)
        page.close()
        page = self.open()
        Player(page).await_play()
        self.assertEqual(self.change_version(page, 999), newest)

        # The old service worker goes on with the version that it keeps, so only the player's answer brings the new one.
        worker = self.folder / "page/service-worker.js"
        old_worker = worker.read_text()
        self.put_on_host("second")
        worker.write_text(old_worker)
        page.close()
        page = self.open()
        update = "WarningPopupWithConfirmation/Panel/Answers/First"
        player = Player(page)
        player.until(lambda: any(part["path"].endswith(update) for part in player.ask("tree")))
        player.tap(update)
        self.await_game(page, "second")

    @staticmethod
    def change_version(page, version):
        """Ends the game. Gives the version that its save had."""
        save = bytes(page.evaluate("Page.isRunning = false; [...FS.readFile('/save/GameData.db')]"))
        before = int(re.search(rb'"ContentVersion":(\d{3})', save)[1])
        save = save.replace(b'"ContentVersion":%d' % before, b'"ContentVersion":%d' % version)
        # Old documents have no checksum.
        save = save.replace(b',"_sum":"', b',"_old":"')
        page.evaluate(f"FS.writeFile('/save/GameData.db', new Uint8Array({list(save)})); SaveStore.keepNow()")
        return before

    def test_the_player_hears_of_a_full_store(self):
        page = self.browser.open("about:blank")
        origin = self.host.address.rstrip("/")
        page.call("Storage.overrideQuotaForOrigin", origin=origin, quotaSize=100_000)
        page.go_to(self.address)
        self.await_game(page)
        self.await_text(page, "cannot be saved")
        page.call("Storage.overrideQuotaForOrigin", origin=origin)
        page.until("SaveStore.refusedAt === 0", 60)

    def test_the_player_hears_of_a_store_that_nobody_can_read(self):
        page = self.browser.open("about:blank")
        page.call("Page.addScriptToEvaluateOnNewDocument",
                  source="IDBFactory.prototype.open = () => { throw new Error('refused'); }")
        page.go_to(self.address)
        self.await_game(page)
        self.await_text(page, "open the game anew")

    @staticmethod
    def await_text(page, text):
        player = Player(page)
        player.until(lambda: any(text in part.get("text", "") for part in player.ask("tree")))


if __name__ == "__main__":
    unittest.main()

"""The page within the Android app: it comes out of the app's own files, and finds the app's methods."""

import base64
import mimetypes
import unittest
import zipfile

import save_test
from page_test_case import ROOT, BrowserTest
from player import Player

APP = ROOT / "build/phone/Varnholt.apk"
ADDRESS = "https://varnholt.invalid/"
# What the game has reported since it started.
REPORTS = "FS.readFile('/save/ServiceCalls.jsonl', {encoding: 'utf8'})"

# What the app knows outlives the page. WebView lacks service workers, lasting storage and second windows.
PHONE = """
  window.phone = {planned: [], isAllowed: true, ...JSON.parse(localStorage.getItem('phone'))};
  const methods = {
    createChannel: (id, name, description) => { phone.channel = id; },
    planNotice: (channel, title, text, time, interval, data) => { phone.planned.push({channel, text, time, data}); },
    cancelNotices: () => { phone.planned = []; },
    takeOpeningNotice() {
      const {tapped = null} = phone;
      delete phone.tapped;
      return tapped;
    },
    areNoticesAllowed: () => phone.isAllowed,
    askForNotices: () => { phone.isAsked = true; },
    keepSave: text => { phone.save = text; return true; },
    keptSave: () => phone.save ?? null,
    browserName: () => 'Browser of this phone',
  };
  window.app = Object.fromEntries(Object.entries(methods).map(([name, method]) => [name, (...all) => {
    const answer = method(...all);
    localStorage.setItem('phone', JSON.stringify(phone));
    return answer;
  }]));
  navigator.serviceWorker.register = () => { phone.hasWorker = true; return Promise.reject(new Error('refused')); };
  navigator.storage.persist = async () => false;
"""


@unittest.skipUnless(APP.exists(), "The tools for the app cannot be had here")
class App(BrowserTest):
    def setUp(self):
        super().setUp()
        with zipfile.ZipFile(APP) as files:
            self.files = {name.removeprefix("assets/"): files.read(name) for name in files.namelist()}
        self.other = self.browser.open("about:blank")
        self.links = []

    def open(self, phone=""):
        """Starts the app. The script changes the phone before."""
        self.page = self.browser.open("about:blank")
        self.page.answer_requests(self.answer)
        self.page.call("Emulation.setTimezoneOverride", timezoneId="America/New_York")
        self.page.call("Page.addScriptToEvaluateOnNewDocument", source=PHONE + phone)
        self.page.go_to(ADDRESS)
        self.player = Player(self.page)

    def answer(self, request):
        address = request["url"]
        name = address.removeprefix(ADDRESS) or "index.html"
        if not address.startswith(ADDRESS):
            self.links.append(address)
            return "failRequest", {"errorReason": "Aborted"}
        if name not in self.files:
            return "fulfillRequest", {"responseCode": 404}
        kind = {"name": "Content-Type", "value": mimetypes.guess_type(name)[0] or "application/octet-stream"}
        body = base64.b64encode(self.files[name]).decode()
        return "fulfillRequest", {"responseCode": 200, "responseHeaders": [kind], "body": body}

    def leave(self):
        self.other.bring_to_front()
        self.page.until("document.hidden")

    def come_back(self):
        self.page.bring_to_front()
        self.player.run("wait 0.5")

    def count_reports(self, name):
        return self.page.evaluate(REPORTS).count(f'"{name}"')

    def test_notices_come_while_the_player_is_away(self):
        self.open("if (!phone.isAsked) Object.assign(phone, {tapped: 'daily_reward', isAllowed: false});")
        self.page.until("phone.isAsked", 60)
        # The question hides the page, and the game rests.
        self.leave()
        self.page.evaluate("phone.isAllowed = true; hearNoticesAnswer(true, false, false)")
        self.come_back()
        self.player.await_play()
        self.assertEqual(self.count_reports("AppLaunchedByPush"), 1)
        self.assertEqual(self.count_reports("LoadingScreenExit"), 0, "the player has only been asked")
        self.assertEqual(self.page.evaluate("phone.planned"), [])

        self.leave()
        # At once: the phone may stop the page from now on.
        planned = self.page.evaluate("phone.planned")
        self.assertIn("daily_deals", [notice["data"] for notice in planned])
        self.assertEqual({notice["channel"] for notice in planned}, {"Varnholt"})
        hours = self.page.evaluate("phone.planned.map(({time}) => new Date(time).getHours())")
        self.assertTrue(all(9 <= hour < 22 for hour in hours), hours)
        self.assertGreater(min(notice["time"] for notice in planned), self.page.evaluate("Date.now()"))

        self.page.evaluate("phone.tapped = 'daily_deals'")
        self.come_back()
        self.assertEqual(self.page.evaluate("[phone.planned, phone.tapped]"), [[], None])
        self.page.reload()
        self.page.until(f"{REPORTS}.includes('LoadingScreenStarted')", 60)
        self.leave()
        self.come_back()
        self.player.await_play()
        self.assertEqual(self.count_reports("AppLaunchedByPush"), 0)
        self.assertEqual(self.count_reports("LoadingScreenExit"), 1)

        # After a night the phone has the graphics memory back, so the tap starts the game anew.
        self.leave()
        self.page.evaluate("window.isOld = phone.tapped = 'daily_deals'; app.areNoticesAllowed();"
                           "Module.ctx.getExtension('WEBGL_lose_context').loseContext()")
        self.page.bring_to_front()
        self.page.until("!window.isOld")
        self.player.await_play()
        self.assertEqual(self.count_reports("AppLaunchedByPush"), 1)

    def test_the_back_button_closes_windows_before_the_game(self):
        self.open()
        self.assertFalse(self.page.evaluate("window.goBack?.() ?? false"), "while it loads")
        self.player.await_play()
        self.assertFalse(self.page.evaluate("goBack()"))
        self.player.tap("MenuPanel/Settings")
        self.player.run("wait 1")
        self.player.tap("SettingsPopup/Panel/Links/Privacy")
        self.player.run("wait 0.5")
        self.assertEqual(len(self.links), 1, self.links)
        self.assertTrue(self.page.evaluate("goBack() && goBack()"), "twice at once")
        self.player.run("wait 1")
        self.assertFalse(self.page.evaluate("goBack()"))
        self.page.evaluate("_RunFrame = () => { throw new Error('crash'); }; 1")
        self.page.until("!element('message').hidden")
        self.assertFalse(self.page.evaluate("goBack()"))

    def test_the_copy_takes_the_place_of_a_lost_save(self):
        self.open()
        self.player.await_play()
        self.note("left")
        self.leave()
        self.page.close()
        self.open("indexedDB.deleteDatabase('Varnholt');")
        self.player.await_play()
        self.assertEqual(self.read_note(), "left")

        # Nobody knows why a copy cannot be read. Perhaps it can be next time.
        self.page.close()
        self.open("indexedDB.deleteDatabase('Varnholt'); phone.save = 'unreadable';")
        self.player.await_play()
        self.leave()
        self.assertEqual(self.page.evaluate("phone.save"), "unreadable")
        self.assertFalse(self.page.evaluate("'hasWorker' in phone"))

    def test_a_save_that_the_browser_hides_for_a_while_is_not_lost(self):
        self.open()
        self.player.await_play()
        self.note("left")
        self.leave()
        self.come_back()
        self.player.run("cheat currency/Hard currency = 100")
        self.note("played on")
        self.end_suddenly()

        with self.subTest("it fails for a moment"):
            self.open("""
              const {open} = IDBFactory.prototype;
              let failures = 2;
              IDBFactory.prototype.open = function(...all) {
                if (failures-- > 0) throw new Error('Not now');
                return open.apply(this, all);
              }""")
            self.player.await_play()
            self.assertEqual(self.read_note(), "played on")
            self.end_suddenly()

        with self.subTest("it does not answer today"):
            self.open("IDBFactory.prototype.open = () => ({});")
            self.player.await_play()
            self.assertEqual(self.read_note(), "left")
            self.await_warning()
            self.leave()
            self.page.close()
            self.open()
            self.player.await_play()
            self.assertEqual(self.read_note(), "played on")

    def test_the_store_hears_only_of_deliveries_that_the_app_has_kept(self):
        self.begin_without_store()
        self.page.evaluate("window.keepSave = app.keepSave; app.keepSave = () => false; 1")
        self.player.run("tap Hud/Area/Coins", "wait 1.5", "service ProductStore.Buy succeeds",
                        "tap HardCurrency/Packs/2/Money", "wait 3")
        self.assertEqual(self.count_reports("Finish"), 0, "a full phone keeps nothing")
        self.page.evaluate("app.keepSave = keepSave; 1")
        self.player.until(lambda: self.count_reports("Finish") == 1)
        bought = self.player.count("HardCurrency")
        self.assertGreater(bought, 0)
        self.end_suddenly()
        self.begin_without_store()
        self.assertEqual(self.player.count("HardCurrency"), bought)

    def begin_without_store(self):
        self.open("IDBFactory.prototype.open = () => { throw new Error('Never'); };")
        self.page.until("Page.isRunning", 60)
        self.await_warning()
        self.player.run("wait 1")
        self.assertTrue(self.page.evaluate("goBack()"))
        self.player.await_play()
        self.player.run("wait 1")

    def test_a_game_that_is_too_old_for_its_save_shows_where_the_new_one_is(self):
        self.open()
        self.player.await_play()
        save_test.Saves.change_version(self.page, 999)
        self.page.close()
        self.open()
        self.page.until("Page.isRunning", 60)
        update = "WarningPopupWithConfirmation/Panel/Answers/First"
        self.player.until(lambda: any(part["path"].endswith(update) for part in self.player.ask("tree")))
        self.player.tap(update)
        self.player.run("wait 0.5")
        self.assertEqual(self.links, ["https://varnholt.example/android"])

    def test_an_old_browser_is_named(self):
        self.open("delete WebAssembly.compileStreaming;")
        self.page.until("element('text').textContent.includes('“Browser of this phone”')")

    def await_warning(self):
        """The player reads that only the app keeps what he does."""
        warning = "kept when you leave"
        self.player.until(lambda: any(warning in part.get("text", "") for part in self.player.ask("tree")))

    def end_suddenly(self):
        self.page.evaluate("SaveStore.keepNow().then(() => { Page.isRunning = false; })")
        self.page.close()

    def note(self, text):
        self.page.evaluate(f"FS.writeFile('/save/note', '{text}')")

    def read_note(self):
        return self.page.evaluate("FS.readFile('/save/note', {encoding: 'utf8'})")


if __name__ == "__main__":
    unittest.main()

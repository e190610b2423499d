"""What a page starts or tells: with a network and without, in old browsers, after a new version."""

import unittest

from page_test_case import IS_KEPT, PageTest


class Start(PageTest):
    def test_an_installed_game_starts_without_its_host(self):
        self.host.other_addresses = {"/page/": "/page/index.html"}
        page = self.browser.open(self.address)
        self.await_game(page)
        page.until(IS_KEPT)
        self.assertEqual(page.call("Page.getInstallabilityErrors"), {"installabilityErrors": []})
        self.host.switch_off()
        page.go_to(self.address)
        self.await_game(page)
        page.go_to(self.address + "index.html?from=somewhere")
        self.await_game(page)

    def test_a_new_version_is_taken_once_all_of_it_is_there(self):
        page = self.browser.open(self.address)
        self.await_game(page)
        page.until(IS_KEPT)

        self.put_on_host("second")
        script = next((self.folder / "page").glob("varnholt-*.js"))
        script.rename(self.folder / "not there yet")
        page.reload()
        self.await_game(page, "first")
        page.evaluate("navigator.serviceWorker.getRegistration().then(kept => kept.update()).catch(() => {})")
        page.reload()
        self.await_game(page, "first")

        (self.folder / "not there yet").rename(script)
        page.reload()
        self.await_game(page, "first")
        self.await_new_version(page)
        page.reload()
        self.await_game(page, "second")

    def test_a_game_that_was_taken_off_its_address_is_gone(self):
        self.host.seconds_to_cache = {"/page/": 3600}
        page = self.browser.open(self.address)
        self.await_game(page)
        page.until(IS_KEPT)
        (self.folder / "page/service-worker.js").write_text(
            "registration.unregister(); fetch('./', {cache: 'reload'});")
        (self.folder / "page/index.html").write_text("<title>Another page</title>")
        page.reload()
        page.until("navigator.serviceWorker.getRegistration().then(kept => !kept)")
        page.reload()
        page.until("document.title === 'Another page'")

    def test_without_https_caches_hide_a_new_version_only_once(self):
        names = ["", *(file.name for file in (self.folder / "page").iterdir())]
        self.host.seconds_to_cache = {f"/page/{name}": 3600 for name in names}
        self.await_game(self.browser.open(self.plain_address))
        self.put_on_host("second")
        page = self.browser.open(self.plain_address)
        self.await_game(page, "first")
        page.until("performance.getEntriesByName(location.href).length > 1")  # asked whether there is a newer page
        self.await_game(self.browser.open(self.plain_address), "second")

    def test_an_old_page_whose_files_are_gone_gets_the_new_one(self):
        self.host.seconds_to_cache = {"/page/": 3600}
        self.await_game(self.browser.open(self.plain_address))
        self.put_on_host("second")
        self.await_game(self.browser.open(self.plain_address), "second")

    def test_a_lost_download_can_be_tried_again(self):
        page = self.browser.open("about:blank")
        page.call("Network.setBlockedURLs", urls=["*.wasm"])
        page.go_to(self.address)
        page.until("!element('message').hidden")
        page.call("Network.setBlockedURLs", urls=[])
        page.tap_element("#answer")
        self.await_game(page)

    def test_a_download_that_was_cut_while_the_player_was_away_begins_anew(self):
        page = self.browser.open("about:blank")
        self.browser.open("about:blank")
        page.call("Network.setBlockedURLs", urls=["*.wasm"])
        page.go_to(self.address)
        page.until("document.hidden && performance.getEntriesByType('resource').some(({name}) => /wasm$/.test(name))")
        page.call("Network.setBlockedURLs", urls=[])
        page.bring_to_front()
        self.await_game(page)
        self.assertTrue(page.evaluate("element('message').hidden"))

    def test_an_iphone_is_asked_to_install_before_its_first_game_only(self):
        page = self.open_as("navigator.standalone = false")
        page.until("element('text').textContent.includes('Home Screen')")
        page.tap_element("#answer")
        self.await_game(page)
        self.await_game(self.open_as("navigator.standalone = false"))

    def test_a_phone_without_sound_or_room_for_settings_plays(self):
        page = self.open_as("navigator.standalone = false;"
                            "AudioContext = Storage.prototype.setItem = () => { throw new Error('refused'); }")
        page.until("!element('message').hidden")
        page.tap_element("#answer")
        self.await_game(page)

    def test_scripts_that_an_app_adds_to_the_page_may_fail(self):
        page = self.open_as("addEventListener('load', () => { throw new Error('not the game'); })")
        self.await_game(page)
        self.assertTrue(page.evaluate("element('message').hidden"))
        page.evaluate("setTimeout(() => abort('the game')); 1")
        page.until("!element('message').hidden")

    def test_a_crash_between_two_frames_ends_the_game_whatever_the_host_calls_its_files(self):
        self.host.kinds = {".wasm": "application/octet-stream"}
        page = self.browser.open(self.address)
        self.await_game(page)
        page.evaluate("setTimeout(() => _PressKey(-1, true)); 1")  # no text can be there
        page.until("!element('message').hidden")
        self.assertFalse(page.evaluate("Page.isRunning"))

    def test_who_cannot_play_is_told_before_the_download(self):
        for device, reason in (("delete WebAssembly.compileStreaming", "too old"),
                               ("HTMLCanvasElement.prototype.getContext = () => null", "cannot run here")):
            with self.subTest(reason):
                page = self.open_as(device)
                page.until(f"element('text').textContent.includes('{reason}')")
                self.assertEqual(page.evaluate("element('answer').hidden"), reason == "too old")
        self.assertFalse([path for path in self.host.requests if path.endswith(".wasm")])

    def test_the_game_waits_for_a_save_that_comes_late(self):
        page = self.open_as("""
          const {open} = IDBFactory.prototype;
          IDBFactory.prototype.open = function(...all) {
            const late = {};
            window.answer = () => {
              const request = open.apply(this, all);
              for (const name of ['onupgradeneeded', 'onsuccess']) {
                request[name] = () => { late.result = request.result; late[name](); };
              }
            };
            return late;
          }""")
        page.until("!element('message').hidden")
        page.evaluate("window.isOld = true")
        page.tap_element("#answer")
        page.until("!window.isOld && !element('message').hidden")
        self.assertFalse(page.evaluate("element('loading').classList.contains('gone')"))
        page.evaluate("answer()")
        self.await_game(page)
        self.assertTrue(page.evaluate("element('message').hidden"))

    def test_the_makers_hear_which_system_a_phone_has(self):
        for system, name in (("iPhone; CPU iPhone OS 17_5 like Mac OS X", "iOS 17.5"),
                             ("Linux; Android 14; K", "Android 14")):
            with self.subTest(name):
                page = self.open_as(f"""
                  delete Navigator.prototype.userAgentData;
                  Object.defineProperty(navigator, 'userAgent', {{value: 'Mozilla/5.0 ({system}) AppleWebKit/605.1.15'}});""")
                self.await_game(page)
                calls = "FS.readFile(SaveStore.unkept, {encoding: 'utf8'})"
                page.until(f"{calls}.includes('GameAppStarted')")
                self.assertIn(f'"{name}"', page.evaluate(calls))

    def open_as(self, device):
        page = self.browser.open("about:blank")
        page.call("Page.addScriptToEvaluateOnNewDocument", source=device)
        page.go_to(self.address)
        return page


if __name__ == "__main__":
    unittest.main()

"""Chromium as a phone: touches, a small screen, a slow processor, a lost network, a sudden end.

    with Chromium(folder) as browser:
        page = browser.open("http://localhost:8000/")
        page.until("document.title == 'Varnholt'")
        page.tap(100, 200)
        page.take_picture("page.png")

The profile folder keeps what pages have stored, also for the next Chromium that is given it.
"""

import base64
import json
import os
import select
import shutil
import signal
import subprocess
import time


class BrowserError(Exception):
    """What the browser refused, or what a page's script threw."""


class Chromium:
    """Messages are JSON with a zero byte after each, on the browser's file descriptors 3 and 4."""

    def __init__(self, profile, *options):
        program = shutil.which("chromium") or "chromium"
        to_browser, self._commands = os.pipe()
        self._answers, from_browser = os.pipe()
        command = [
            program, "--headless=new", "--remote-debugging-pipe", f"--user-data-dir={profile}",
            "--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--no-first-run",
            "--autoplay-policy=user-gesture-required", "--host-resolver-rules=MAP phone.test 127.0.0.1", *options,
        ]
        if os.geteuid() == 0:
            command.append("--no-sandbox")
        os.makedirs(profile, exist_ok=True)
        with open(os.path.join(profile, "chromium.log"), "a") as log:
            self._process = subprocess.Popen(
                ["bash", "-c", f'exec "$@" 3<&{to_browser} 4>&{from_browser}', "bash", *command],
                pass_fds=(to_browser, from_browser), stdin=subprocess.DEVNULL, stdout=log, stderr=log,
                start_new_session=True)
        os.close(to_browser)
        os.close(from_browser)
        self._unread = b""
        self._last_id = 0
        self._pages = {}

    def __enter__(self):
        return self

    def __exit__(self, *_):
        self.close()

    def open(self, url, screen=(360, 780), density=1):
        """A new tab with an ordinary phone's screen, notch and lower rim. The phone's own density is 3, which is slow
        without a graphics card. What the tab is to keep from its start can be set on a page of about:blank."""
        target = self.call("Target.createTarget", url="about:blank")["targetId"]
        session = self.call("Target.attachToTarget", targetId=target, flatten=True)["sessionId"]
        page = self._pages[session] = Page(self, target, session)
        for domain in "Page", "Runtime", "Network":
            page.call(f"{domain}.enable")
        page.set_screen(*screen, density)
        page.set_rims(27, 20)
        page.go_to(url)
        return page

    def send(self, method, session=None, **parameters):
        """Sends a command without waiting for the answer. Gives the id that the answer will have."""
        self._last_id += 1
        command = {"id": self._last_id, "method": method, "params": parameters}
        if session:
            command["sessionId"] = session
        os.write(self._commands, json.dumps(command).encode() + b"\0")
        return self._last_id

    def call(self, method, session=None, timeout=30, **parameters):
        command = self.send(method, session, **parameters)
        end = time.monotonic() + timeout
        while True:
            message = self._read(end, method)
            if message.get("id") != command:
                self._hear(message)
            elif "error" in message:
                raise BrowserError(f"{method}: {message['error']['message']}")
            else:
                return message["result"]

    def close(self):
        """Ends the browser as a phone does that has time."""
        if self._process.poll() is None:
            try:
                self.call("Browser.close", timeout=10)
                self._process.wait(10)
            except (BrowserError, OSError, TimeoutError, subprocess.TimeoutExpired):
                pass
        self.kill()

    def kill(self):
        """Ends the browser as a phone does that needs its memory."""
        try:
            os.killpg(self._process.pid, signal.SIGKILL)
        except ProcessLookupError:
            pass
        self._process.wait()
        for pipe in self._commands, self._answers:
            if pipe is not None:
                os.close(pipe)
        self._commands = self._answers = None

    def _read(self, end, waiting_for):
        while b"\0" not in self._unread:
            if not select.select([self._answers], [], [], max(0, end - time.monotonic()))[0]:
                raise TimeoutError(f"The browser does not answer {waiting_for}")
            some = os.read(self._answers, 1 << 20)
            if not some:
                raise BrowserError("The browser has ended")
            self._unread += some
        message, self._unread = self._unread.split(b"\0", 1)
        return json.loads(message)

    def _hear(self, event):
        page = self._pages.get(event.get("sessionId"))
        if page and "method" in event:
            page.hear(event["method"], event["params"])


class Page:
    """One tab. Places are in the page's own pixels, as in its style."""

    def __init__(self, browser, target, session):
        self.log = []  # what the page wrote to its console, and the errors that nobody caught
        self._trace = []
        self._browser = browser
        self._target = target
        self._session = session

    def call(self, method, timeout=30, **parameters):
        return self._browser.call(method, self._session, timeout, **parameters)

    def answer_requests(self, answer):
        """Nothing that the page loads goes to the network any more. The function gets a request and gives what becomes of
        it: a command of the browser's domain Fetch, and its parameters."""
        self._answer = answer
        self.call("Fetch.enable")

    def hear(self, event, details):
        if event == "Runtime.consoleAPICalled":
            self.log.append(" ".join(str(x.get("value", x.get("description", ""))) for x in details["args"]))
        elif event == "Runtime.exceptionThrown":
            thrown = details["exceptionDetails"]
            self.log.append("Uncaught: " + thrown.get("exception", {}).get("description", thrown["text"]))
        elif event == "Fetch.requestPaused":
            command, parameters = self._answer(details["request"])
            self._browser.send(f"Fetch.{command}", self._session, requestId=details["requestId"], **parameters)
        elif event == "Tracing.dataCollected":
            self._trace += details["value"]
        elif event == "Tracing.tracingComplete":
            self._is_traced = True

    def go_to(self, url):
        self.call("Page.navigate", url=url)

    def reload(self):
        self.call("Page.reload")

    def close(self):
        self._browser.call("Target.closeTarget", targetId=self._target)

    def bring_to_front(self):
        """The tab that was seen before is hidden."""
        self.call("Page.bringToFront")

    def evaluate(self, script, timeout=30):
        """The value of an expression; of a promise, what it brings."""
        answer = self.call("Runtime.evaluate", timeout, expression=script, awaitPromise=True, returnByValue=True)
        if "exceptionDetails" in answer:
            thrown = answer["exceptionDetails"]
            raise BrowserError(thrown.get("exception", {}).get("description", thrown["text"]))
        return answer["result"].get("value")

    def until(self, condition, seconds=30):
        """Waits for an expression to be true, also over a reload of the page, and gives its value. On a busy machine,
        where the page takes its time for each answer, the seconds are longer."""
        for _ in range(seconds * 20):
            try:
                value = self.evaluate(condition, seconds)
                if value:
                    return value
                last = f"it is {value!r}"
            except BrowserError as error:
                last = str(error)
            time.sleep(0.05)
        raise TimeoutError(f"Not within {seconds} s: {condition}; {last}\n" + "\n".join(self.log[-20:]))

    def set_screen(self, width, height, density=3):
        self.call("Emulation.setDeviceMetricsOverride", width=width, height=height, deviceScaleFactor=density,
                  mobile=True)
        self.call("Emulation.setTouchEmulationEnabled", enabled=True, maxTouchPoints=5)

    def set_rims(self, top, bottom):
        self.call("Emulation.setSafeAreaInsetsOverride", insets={"top": top, "bottom": bottom})

    def touch(self, *fingers):
        """All fingers that are on the screen from now on, each as (x, y); none lifts them all."""
        kind = "touchEnd" if not fingers else "touchMove" if self._is_touched else "touchStart"
        self._is_touched = bool(fingers)
        points = [{"x": x, "y": y, "id": finger} for finger, (x, y) in enumerate(fingers)]
        self.call("Input.dispatchTouchEvent", type=kind, touchPoints=points)

    _is_touched = False

    def tap(self, x, y, seconds=0.1):
        self.touch((x, y))
        time.sleep(seconds)
        self.touch()

    def tap_element(self, selector):
        box = f"document.querySelector({json.dumps(selector)}).getBoundingClientRect()"
        self.tap(*self.evaluate(f"(box => [box.x + box.width / 2, box.y + box.height / 2])({box})"))

    def press_key(self, key, place=""):
        """A character, or a name such as "Enter". Phones' own keyboards tell no place."""
        number = {"Backspace": 8, "Enter": 13, "Escape": 27, "ArrowDown": 40}.get(key, 0)
        for kind in "keyDown", "keyUp":
            self.call("Input.dispatchKeyEvent", type=kind, key=key, code=place, windowsVirtualKeyCode=number)

    def turn_wheel(self, x, y, way):
        """Scrolls down by so many pixels."""
        self.call("Input.dispatchMouseEvent", type="mouseWheel", x=x, y=y, deltaX=0, deltaY=way)

    def set_network(self, megabits_per_second=None, delay=0.0, is_offline=False):
        speed = megabits_per_second * 1e6 / 8 if megabits_per_second else -1
        self.call("Network.emulateNetworkConditions", offline=is_offline, latency=delay * 1000,
                  downloadThroughput=speed, uploadThroughput=speed)

    def slow_down(self, times):
        """The processor takes so many times as long for everything."""
        self.call("Emulation.setCPUThrottlingRate", rate=times)

    def time_frames(self, seconds):
        """The work of the page's processor for each frame, in ms. What it waits for, or others do, does not count."""
        self._trace, self._is_traced = [], False
        self.call("Tracing.start", traceConfig={"includedCategories": ["devtools.timeline"]})
        time.sleep(seconds)
        self.call("Tracing.end")
        while not self._is_traced:
            self.evaluate("0")
        return [event["tdur"] / 1000 for event in self._trace
                if event["name"] == "FireAnimationFrame" and "tdur" in event]

    def take_picture(self, file):
        with open(file, "wb") as picture:
            picture.write(base64.b64decode(self.call("Page.captureScreenshot")["data"]))

"""What can be known of the Android app without a phone."""

import os
import pathlib
import re
import signal
import subprocess
import tempfile
import time
import unittest
import zipfile

ROOT = pathlib.Path(__file__).resolve().parents[3]
APP = ROOT / "build/phone/Varnholt.apk"


def ask(*command):
    return subprocess.run(command, check=True, stdout=subprocess.PIPE, text=True).stdout


@unittest.skipUnless(APP.exists(), "The tools for the app cannot be had here")
class App(unittest.TestCase):
    def test_phones_install_it(self):
        self.assertIn("v2 scheme (APK Signature Scheme v2): true", ask("apksigner", "verify", "--verbose", APP))
        about = ask("aapt", "dump", "badging", APP)
        self.assertIn("\nsdkVersion:'24'\ntargetSdkVersion:'36'\n", about)
        self.assertEqual(set(re.findall(r"uses-permission: name='android\.permission\.(\w+)'", about)),
                         {"INTERNET", "VIBRATE", "POST_NOTIFICATIONS", "RECEIVE_BOOT_COMPLETED"})
        # Since Android 11 phones read this file where it lies, so it must not be compressed.
        with zipfile.ZipFile(APP) as files:
            self.assertEqual(files.getinfo("resources.arsc").compress_type, zipfile.ZIP_STORED)
        ask("zipalign", "-c", "4", APP)
        # Since Android 12 whatever others may start has to say so.
        manifest = ask("aapt", "dump", "xmltree", APP, "AndroidManifest.xml")
        parts = re.split("E: (?:activity|receiver|service|provider) ", manifest)
        self.assertEqual([part for part in parts if "E: intent-filter" in part and "android:exported" not in part], [])

    def test_what_runs_in_plain_java(self):
        """Small stand-ins for Android's classes make a phone."""
        with tempfile.TemporaryDirectory() as folder:
            ask("javac", "-d", folder, *(ROOT / "Main/Android" / f"{name}.java" for name in ("Notices", "SaveCopy")),
                *(ROOT / "tools/phone/app/newer").glob("Notification*.java"),
                *(ROOT / "tools/phone/check/android").glob("*.java"))
            for test in "NoticesTest", "SaveCopyTest":
                with self.subTest(test):
                    ask("java", "-cp", folder, f"game.varnholt.{test}", folder)

    def test_the_key_that_is_made_here_stays_the_same(self):
        with tempfile.TemporaryDirectory() as folder:
            killed = self.choose_key(XDG_DATA_HOME=folder)
            time.sleep(0.5)
            os.killpg(killed.pid, signal.SIGKILL)
            killed.communicate()
            at_once = [self.choose_key(XDG_DATA_HOME=folder) for _ in range(3)]
            keys = {build.communicate()[0] for build in [*at_once, self.choose_key(XDG_DATA_HOME=folder)]}
            self.assertEqual(len(keys), 1, keys)
            self.assertRegex(keys.pop(), "^600\n(?s:.*)fingerprint")

    def test_a_key_that_cannot_be_used_is_told_before_the_build(self):
        folder = self.enterContext(tempfile.TemporaryDirectory())
        one, two = f"{folder}/one", f"{folder}/two"
        for file, name in (one, "first"), (two, "first"), (two, "second"):
            ask("keytool", "-genkeypair", "-keystore", file, "-storetype", "PKCS12", "-storepass", "secret",
                "-alias", name, "-dname", "CN=Somebody", "-keyalg", "RSA")
        for file, password, name, is_good in ((one, "secret", None, True), (one, None, None, False),
                                              (one, "wrong", None, False), ("", "secret", None, False),
                                              (two, "secret", None, False), (two, "secret", "third", False),
                                              (two, "secret", "second", True)):
            environment = {"VARNHOLT_KEY": file, "VARNHOLT_KEY_PASSWORD": password, "VARNHOLT_KEY_ALIAS": name}
            with self.subTest(environment):
                build = self.choose_key(**{name: value for name, value in environment.items() if value is not None})
                self.assertEqual("error: VARNHOLT_KEY" in build.communicate()[1], not is_good)
                self.assertEqual(build.returncode, 0 if is_good else 1)

    @staticmethod
    def choose_key(**environment):
        """Chooses the key that signs the app. Tells the rights of its file, and what is in it."""
        script = """. tools/build.sh; . tools/phone/app/build.sh; choose_key
                    stat --format %a "$key"
                    keytool -list -keystore "$key" -storepass:env VARNHOLT_KEY_PASSWORD"""
        others = {name: value for name, value in os.environ.items() if not name.startswith("VARNHOLT_KEY")}
        return subprocess.Popen(["bash", "-c", script, ROOT / "phone"], env=others | environment, cwd=ROOT, text=True,
                                stdout=subprocess.PIPE, stderr=subprocess.PIPE, start_new_session=True)


if __name__ == "__main__":
    unittest.main()

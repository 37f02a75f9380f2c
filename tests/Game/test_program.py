"""The program as people start it: its command line, and two of it on one folder."""

import os
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

GAME, SERVER = sys.argv[1:3]
WITHOUT_WINDOW = {**os.environ, "SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy", "GALLIUM_NOOP": "1",
                  "SDL_RENDER_DRIVER": "software"}  # set for other programs; the game can't draw with it


class Program(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))
        self.game = [GAME, "--folder", self.folder]

    def start(self):
        """Answers a game that has got as far as its screens."""
        game = subprocess.Popen([*self.game, "--log"], env=WITHOUT_WINDOW, stderr=subprocess.PIPE, text=True)
        self.enterContext(game)
        self.addCleanup(game.kill)
        self.assertTrue(any("==Client==" in line for line in game.stderr))
        return game

    def refusal(self, *command, **environment):
        result = subprocess.run(command, env=WITHOUT_WINDOW | environment, capture_output=True, text=True, timeout=60)
        self.assertEqual(result.returncode, 1)
        self.assertEqual(len(result.stderr.splitlines()), 1, result.stderr)
        return result.stderr

    def test_a_folder_is_played_by_one_at_a_time_and_a_kill_frees_it(self):
        first = self.start()
        self.assertIn("already running", self.refusal(*self.game, "Width=400"))
        self.assertIn("Width=640", (self.folder / "settings.txt").read_text())
        self.assertIn("in use", self.refusal(SERVER, "--accounts", self.folder / "accounts.db"))
        first.kill()
        first.wait()
        self.start()

    def test_it_never_runs_unseen_unless_told_to(self):
        # The desktop's libraries never free what they take while they look for a desktop.
        nowhere = {"SDL_VIDEODRIVER": "", "WAYLAND_DISPLAY": "", "XDG_RUNTIME_DIR": self.folder,
                   "ASAN_OPTIONS": "detect_leaks=0"}
        for display in "", ":9999":
            with self.subTest(display):
                self.assertIn("no display", self.refusal(*self.game, DISPLAY=display, **nowhere))

    def test_an_unfit_setting_says_what_is_allowed_and_nothing_is_stored(self):
        for setting, allowed in [("Widht=400", "Width, Height"), ("Width=abc", "64 to 4096"), ("Height=0", "64 to 4096"),
                                 ("OpenLv=yes", "0 or 1"), ("MapID=70000", "65535"), ("HostShop=", "true or false"),
                                 ("Server=localhost:8080", "http://"), ("Server=http://a:b", "http://"), ("=", "Width")]:
            with self.subTest(setting):
                self.assertIn(allowed, self.refusal(*self.game, "Height=800", "Server=http://a.b:80", setting))
                self.assertEqual(list(self.folder.iterdir()), [])

    def test_a_damaged_identity_is_named_and_not_replaced(self):
        identity = self.folder / "identity"
        identity.write_bytes(bytes(25))
        self.assertIn(str(identity), self.refusal(*self.game))
        self.assertEqual(identity.read_bytes(), bytes(25))


unittest.main(argv=sys.argv[:1])

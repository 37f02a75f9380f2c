"""A newcomer plays the program as people start it: in a window, by mouse, on the real clock.

Each tap must bring what it promises. Where the system lets it, the clock says that the machine has been up for sixty
days, by which time one that rounds is far off.
"""

import http.client
import os
import re
import signal
import subprocess
import sys
import tempfile
import time
from contextlib import ExitStack
from pathlib import Path

GAME = Path(sys.argv[1]).resolve()
PICTURE = GAME.parent / "shots" / "newcomer.png"
WIDTH, HEIGHT = 640, 960
TITLE_BAR = 48 # the game leaves room for one
LONG_UP = ["unshare", "--user", "--map-root-user", "--time", f"--monotonic={60 * 24 * 3600}"]

# In looks at the screen, not in seconds: a busy machine answers late, and so gets more time.
SECONDS_BETWEEN_LOOKS = 0.2
LOOKS_BEFORE_A_TAP = 4
PATIENCE = 150


class Newcomer:
    def __init__(self, stack):
        self.stack = stack
        folder = Path(stack.enter_context(tempfile.TemporaryDirectory()))
        ours, theirs = os.pipe()
        self.run("Xvfb", "-displayfd", theirs, "-screen", "0", f"{WIDTH}x{HEIGHT + TITLE_BAR}x24", pass_fds=[theirs],
                 stderr=subprocess.DEVNULL)
        os.close(theirs)
        display = os.read(ours, 9).decode().strip()
        self.desktop = {**os.environ, "DISPLAY": f":{display}", "SDL_VIDEODRIVER": "x11", "SDL_AUDIODRIVER": "dummy"}

        is_allowed = subprocess.run([*LONG_UP, "true"], stderr=subprocess.DEVNULL).returncode == 0
        game = self.run(*(LONG_UP if is_allowed else []), GAME, "--readable", "--folder", folder, env=self.desktop)
        addresses = folder / "addresses/Config.xml"
        while not (addresses.exists() and (found := re.search(r"127\.0\.0\.1:\d+", addresses.read_text()))):
            if game.poll() is not None:
                sys.exit("The game doesn't start.")
            time.sleep(SECONDS_BETWEEN_LOOKS)
        self.server = found[0]
        self.window = subprocess.check_output(["xdotool", "search", "--sync", "--name", "Vornhollow"],
                                              env=self.desktop, text=True).strip()

    def run(self, *command, **options):
        """Starts a program that ends with this one."""
        process = self.stack.enter_context(subprocess.Popen([str(word) for word in command], **options))
        self.stack.callback(process.kill)
        return process

    def look(self):
        """Answers the texts and pictures on the screen with their places."""
        time.sleep(SECONDS_BETWEEN_LOOKS)
        try:
            connection = http.client.HTTPConnection(self.server, timeout=300)
            connection.request("GET", "/screen")
            screen = connection.getresponse().read().decode()
        except OSError:
            sys.exit("The game has ended or stands still.")
        return [(what, (int(x), HEIGHT - int(y)))
                for x, y, what in re.findall(r'^ +(-?\d+) +(-?\d+)  "(.*?)"$', screen, re.MULTILINE | re.DOTALL)]

    def find(self, wanted, when):
        """Answers the place of what is called so or, if nothing is, of what has that in its name."""
        for _ in range(PATIENCE):
            sights = self.look()
            places = ([place for what, place in sights if what == wanted]
                      or [place for what, place in sights if wanted in what])
            if places:
                return places[0]
        PICTURE.parent.mkdir(exist_ok=True)
        subprocess.run(["import", "-window", "root", PICTURE], env=self.desktop)
        sys.exit(f'{when}, "{wanted}" doesn\'t come. {PICTURE} shows the screen. On it are:\n  '
                 + "\n  ".join(what for what, _ in sights))

    def move_to(self, x, y):
        return "mousemove", "--window", self.window, x, y

    def use_mouse(self, *words):
        subprocess.run(["xdotool", *map(str, words)], env=self.desktop, check=True)

    def tap(self, what, then, looks=LOOKS_BEFORE_A_TAP):
        for _ in range(looks):
            place = self.find(what, "Before a tap on it")
        self.use_mouse(*self.move_to(*place), "sleep", 0.05, "mousedown", 1, "sleep", 0.08, "mouseup", 1)
        self.find(then, f'After a tap on "{what}"')

    def fling(self, then):
        """Pulls back on the field, so that the hero flies straight up."""
        pull = [word for y in range(640, 780, 20) for word in (*self.move_to(WIDTH // 2, y), "sleep", 0.03)]
        self.use_mouse(*self.move_to(WIDTH // 2, 620), "mousedown", 1, *pull, "sleep", 0.2, "mouseup", 1)
        self.find(then, "After a launch")


signal.signal(signal.SIGTERM, lambda *_: sys.exit("The test was ended.")) # and what it started with it
with ExitStack() as stack:
    newcomer = Newcomer(stack)
    newcomer.tap("Play", then="Choose a server", looks=1) # as soon as it is there
    newcomer.tap("Home Valley", then="Cartoon_1")
    newcomer.tap("Cartoon_1", then="Wick runs up the hill")
    newcomer.tap("Tap to go on", then="Good evening!")
    newcomer.tap("Good evening!", then="pull BACK")
    newcomer.tap("pull BACK", then="Finger_")
    newcomer.fling(then="What a flight!")
    newcomer.tap("What a flight!", then="A team-mate has come")
    newcomer.tap("Tap to go on", then="Two heroes this time")
    newcomer.tap("Two heroes this time", then="Pull back again")
    newcomer.tap("Pull back again", then="Finger_")
    newcomer.fling(then="Meet a team-mate")

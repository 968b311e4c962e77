"""Whatever becomes of the game's surroundings, it plays on or ends, and keeps what the player has."""

import fcntl
import os
import random
import shutil
import subprocess
import sys
import tempfile
import time
import unittest
from pathlib import Path

PROGRAM = Path(sys.argv[1]).resolve()
SURROUNDINGS = {key: value for key, value in os.environ.items()
                if key not in ("DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "SDL_VIDEODRIVER")}


def full_pipe():
    reader, writer = os.pipe()
    flags = fcntl.fcntl(writer, fcntl.F_GETFL)
    fcntl.fcntl(writer, fcntl.F_SETFL, flags | os.O_NONBLOCK)
    for size in 4096, 1:
        try:
            while True:
                os.write(writer, b"x" * size)
        except BlockingIOError:
            pass
    fcntl.fcntl(writer, fcntl.F_SETFL, flags)
    return reader, writer


def pipe_without_reader():
    reader, writer = os.pipe()
    os.close(reader)
    return writer, writer


class EndTest(unittest.TestCase):
    def setUp(self):
        work = tempfile.TemporaryDirectory(dir=PROGRAM.parent)
        self.addCleanup(work.cleanup)
        self.work = Path(work.name)

    def command(self, steps, *wishes):
        (self.work / "player.txt").write_text("\n".join(steps))
        return [PROGRAM, "--mute", "--home", self.work / "home", "--touches", self.work / "player.txt", *wishes]

    def owns_saws(self):
        check = self.command(["press Play", "await DRENNOS", "owns 7 Saw"], "--headless")
        return subprocess.run(check, stdout=subprocess.DEVNULL).returncode == 0

    def test_a_picture_that_is_lost_is_no_success(self):
        looks = [PROGRAM, "--mute", "--home", self.work / "home", "--scene", "pieces", "--frames", "10", "--picture"]
        (self.work / "full.png").symlink_to("/dev/full")  # as if the disk were
        for picture, ending in ("pieces.png", 0), ("missing/pieces.png", 1), ("full.png", 1):
            run = subprocess.run([*looks, picture], env=SURROUNDINGS | {"SDL_VIDEODRIVER": "offscreen"}, cwd=self.work)
            self.assertEqual(run.returncode, ending, picture)

    def test_a_log_that_nobody_reads_stops_nothing(self):
        player = self.command(["forgives errors", "picture missing/folder.png", "press Play", "await DRENNOS",
                               "own 7 Saw", "close", "ended"], "--frame-time", "0.03", "--draw-every", "30")
        # Libraries write there too.
        surroundings = SURROUNDINGS | {"SDL_VIDEODRIVER": "offscreen", "EGL_LOG_LEVEL": "debug"}
        for open_pipe in full_pipe, pipe_without_reader:
            reader, writer = open_pipe()
            with self.subTest(open_pipe.__name__):
                run = subprocess.run(player, stdout=writer, stderr=writer, env=surroundings, cwd=self.work, timeout=100)
                self.assertEqual(run.returncode, 0)
            for end in {reader, writer}:
                os.close(end)
        with self.subTest("closed streams"):
            run = subprocess.run(["sh", "-c", 'exec "$@" >&- 2>&-', "sh", *player], env=surroundings, cwd=self.work, timeout=100)
            self.assertEqual(run.returncode, 0)
            self.assertEqual((self.work / "home/quorvane.lock").read_bytes(), b"", "the log went elsewhere")

    def test_without_a_display_it_says_so(self):
        run = subprocess.run(self.command([]), env=SURROUNDINGS, stderr=subprocess.PIPE, text=True, timeout=100)
        self.assertEqual(run.returncode, 1, run.stderr)
        self.assertIn("there is no display", run.stderr.splitlines()[-1])

    @unittest.skipUnless(shutil.which("Xvfb"), "there is no Xvfb")
    def test_a_display_without_glx_or_that_refuses_it_is_drawn_on_all_the_same(self):
        # The first one ends with its last user, as others begin anew: the game must not let go of it on the way.
        for wishes, surroundings in (["-extension", "GLX", "-terminate"], {}), ([], {"LIBGL_ALWAYS_INDIRECT": "1"}):
            with self.subTest(wishes):
                surroundings = SURROUNDINGS | surroundings | {"DISPLAY": self.open_display(*wishes)[1]}
                run = subprocess.run(self.command(["press Play"]), env=surroundings, stdout=subprocess.DEVNULL, timeout=100)
                self.assertEqual(run.returncode, 0)

    @unittest.skipUnless(shutil.which("Xvfb"), "there is no Xvfb")
    def test_a_display_that_goes_away_takes_nothing_along(self):
        display, name = self.open_display()
        self.assertEqual(self.code_without(display, {"DISPLAY": name}), 1)
        self.assertTrue(self.owns_saws())

    @unittest.skipUnless(shutil.which("Xvfb") and shutil.which("weston"), "there is no Xvfb or no weston")
    def test_a_wayland_display_that_goes_away_takes_nothing_along(self):
        sockets = tempfile.TemporaryDirectory()  # not in the project's folder: the path of a socket must be short
        self.addCleanup(sockets.cleanup)
        surroundings = {"XDG_RUNTIME_DIR": sockets.name, "WAYLAND_DISPLAY": "display", "SDL_VIDEODRIVER": "wayland"}
        display = subprocess.Popen(["weston", "--backend=x11-backend.so", "--socket=display", "--idle-time=0"],
                                   stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL,
                                   env=SURROUNDINGS | surroundings | {"DISPLAY": self.open_display()[1]})
        self.addCleanup(display.wait)
        self.addCleanup(display.kill)
        while not Path(sockets.name, "display").exists():
            self.assertIsNone(display.poll())
            time.sleep(0.05)
        # In the middle of play, where frames are on their way to it.
        self.assertEqual(self.code_without(display, surroundings, "press Continue", "await turn"), 3)
        self.assertTrue(self.owns_saws())

    def open_display(self, *wishes):
        # The lowest number that seems to be free may be the user's own, where a container shares the folder of displays.
        number = random.randint(1000, 50000)
        ready, told = os.pipe()
        display = subprocess.Popen(["Xvfb", f":{number}", "-displayfd", str(told), "-screen", "0", "1100x1100x24", *wishes],
                                   pass_fds=[told], stderr=subprocess.DEVNULL)
        self.addCleanup(display.wait)
        self.addCleanup(display.kill)
        os.close(told)
        with os.fdopen(ready) as line:
            self.assertEqual(line.readline(), f"{number}\n")
        self.addCleanup(Path(f"/tmp/.X11-unix/X{number}").unlink, missing_ok=True)
        return display, f":{number}"

    def code_without(self, display, surroundings, *steps):
        """How a game ends whose display goes away."""
        player = self.command(["await turn", "own 7 Saw", "press Pause", "await PausePopup", "wait 0.5", *steps,
                               "picture ready.png", "wait 100000"], "--level", "Drennos/3")
        game = subprocess.Popen(player, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL, env=SURROUNDINGS | surroundings,
                                cwd=self.work)
        self.addCleanup(game.wait)
        self.addCleanup(game.kill)
        while not (self.work / "ready.png").exists():
            self.assertIsNone(game.poll())
            time.sleep(0.05)
        time.sleep(1)  # until the game rests, and waits for events
        display.terminate()  # with a last word, as at a logout
        return game.wait(timeout=60)


if __name__ == "__main__":
    unittest.main(argv=sys.argv[:1])

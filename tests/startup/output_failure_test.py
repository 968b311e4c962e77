"""Checks that no progress is lost if the display, the log or the disk fails. Takes the path of the game's program."""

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
ENVIRONMENT = {key: value for key, value in os.environ.items()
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


class OutputFailureTest(unittest.TestCase):
    def setUp(self):
        work = tempfile.TemporaryDirectory(dir=PROGRAM.parent)
        self.addCleanup(work.cleanup)
        self.work = Path(work.name)

    def command(self, steps, *options):
        (self.work / "player.txt").write_text("\n".join(steps))
        return [PROGRAM, "--mute", "--home", self.work / "home", "--touches", self.work / "player.txt", *options]

    def owns_saws(self):
        check = self.command(["press Play", "await DRENNOS", "owns 7 Saw"], "--headless")
        return subprocess.run(check, stdout=subprocess.DEVNULL).returncode == 0

    def test_failed_screenshot_ends_with_error(self):
        screenshot = [PROGRAM, "--mute", "--home", self.work / "home", "--scene", "pieces", "--frames", "10", "--picture"]
        (self.work / "full.png").symlink_to("/dev/full")  # simulates a full disk
        for picture, code in ("pieces.png", 0), ("missing/pieces.png", 1), ("full.png", 1):
            run = subprocess.run([*screenshot, picture], env=ENVIRONMENT | {"SDL_VIDEODRIVER": "offscreen"}, cwd=self.work)
            self.assertEqual(run.returncode, code, picture)

    def test_unread_log_does_not_block_the_game(self):
        player = self.command(["forgives errors", "picture missing/folder.png", "press Play", "await DRENNOS",
                               "own 7 Saw", "close", "ended"], "--frame-time", "0.03", "--draw-every", "30")
        # Libraries write to the same streams.
        environment = ENVIRONMENT | {"SDL_VIDEODRIVER": "offscreen", "EGL_LOG_LEVEL": "debug"}
        for open_pipe in full_pipe, pipe_without_reader:
            reader, writer = open_pipe()
            with self.subTest(open_pipe.__name__):
                run = subprocess.run(player, stdout=writer, stderr=writer, env=environment, cwd=self.work, timeout=100)
                self.assertEqual(run.returncode, 0)
            for end in {reader, writer}:
                os.close(end)
        with self.subTest("closed streams"):
            run = subprocess.run(["sh", "-c", 'exec "$@" >&- 2>&-', "sh", *player], env=environment, cwd=self.work, timeout=100)
            self.assertEqual(run.returncode, 0)
            self.assertEqual((self.work / "home/quorvane.lock").read_bytes(), b"", "the log was written to the lock file")

    def test_reports_missing_display(self):
        run = subprocess.run(self.command([]), env=ENVIRONMENT, stderr=subprocess.PIPE, text=True, timeout=100)
        self.assertEqual(run.returncode, 1, run.stderr)
        self.assertIn("no display found", run.stderr.splitlines()[-1])

    @unittest.skipUnless(shutil.which("Xvfb"), "Xvfb is not installed")
    def test_draws_without_glx(self):
        # With -terminate, the display ends when its last client disconnects, so the game must always stay connected.
        for options, environment in (["-extension", "GLX", "-terminate"], {}), ([], {"LIBGL_ALWAYS_INDIRECT": "1"}):
            with self.subTest(options):
                environment = ENVIRONMENT | environment | {"DISPLAY": self.open_display(*options)[1]}
                run = subprocess.run(self.command(["press Play"]), env=environment, stdout=subprocess.DEVNULL, timeout=100)
                self.assertEqual(run.returncode, 0)

    @unittest.skipUnless(shutil.which("Xvfb"), "Xvfb is not installed")
    def test_keeps_progress_if_x11_display_closes(self):
        display, name = self.open_display()
        self.assertEqual(self.code_without(display, {"DISPLAY": name}), 1)
        self.assertTrue(self.owns_saws())

    @unittest.skipUnless(shutil.which("Xvfb") and shutil.which("weston"), "Xvfb or weston is not installed")
    def test_keeps_progress_if_wayland_display_closes(self):
        sockets = tempfile.TemporaryDirectory()  # not in the build folder, since a socket's path must be short
        self.addCleanup(sockets.cleanup)
        environment = {"XDG_RUNTIME_DIR": sockets.name, "WAYLAND_DISPLAY": "display", "SDL_VIDEODRIVER": "wayland"}
        display = subprocess.Popen(["weston", "--backend=x11-backend.so", "--socket=display", "--idle-time=0"],
                                   stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL,
                                   env=ENVIRONMENT | environment | {"DISPLAY": self.open_display()[1]})
        self.addCleanup(display.wait)
        self.addCleanup(display.kill)
        while not Path(sockets.name, "display").exists():
            self.assertIsNone(display.poll())
            time.sleep(0.05)
        # During play, when frames are being sent to the display.
        self.assertEqual(self.code_without(display, environment, "press Continue", "await turn"), 3)
        self.assertTrue(self.owns_saws())

    def open_display(self, *options):
        # A random number, since the lowest free one could be the user's own display if this container shares /tmp/.X11-unix.
        number = random.randint(1000, 50000)
        reader, writer = os.pipe()
        display = subprocess.Popen(["Xvfb", f":{number}", "-displayfd", str(writer), "-screen", "0", "1100x1100x24", *options],
                                   pass_fds=[writer], stderr=subprocess.DEVNULL)
        self.addCleanup(display.wait)
        self.addCleanup(display.kill)
        os.close(writer)
        with os.fdopen(reader) as line:
            self.assertEqual(line.readline(), f"{number}\n")
        self.addCleanup(Path(f"/tmp/.X11-unix/X{number}").unlink, missing_ok=True)
        return display, f":{number}"

    def code_without(self, display, environment, *steps):
        """Returns the exit code of a game that loses its display."""
        player = self.command(["await turn", "own 7 Saw", "press Pause", "await PausePopup", "wait 0.5", *steps,
                               "picture ready.png", "wait 100000"], "--level", "Drennos/3")
        game = subprocess.Popen(player, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL, env=ENVIRONMENT | environment,
                                cwd=self.work)
        self.addCleanup(game.wait)
        self.addCleanup(game.kill)
        while not (self.work / "ready.png").exists():
            self.assertIsNone(game.poll())
            time.sleep(0.05)
        time.sleep(1)  # until the game is idle and waits for events
        display.terminate()  # lets the display shut down properly, as at a logout
        return game.wait(timeout=60)


if __name__ == "__main__":
    unittest.main(argv=sys.argv[:1])

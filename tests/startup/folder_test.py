"""Checks that the game only uses player folders of its own. Takes the path of the game's program."""

import os
import signal
import subprocess
import sys
import tempfile
import time
import unittest
from pathlib import Path


def command(home, frames=3):
    return [sys.argv[1], "--headless", "--home", home, "--frames", str(frames)]


def start(home, **how):
    run = subprocess.run(command(home), stdout=subprocess.DEVNULL, stderr=subprocess.PIPE, text=True, **how)
    return run.returncode, run.stderr.splitlines()


def state(folder):
    return {path: (path.lstat().st_mtime_ns, path.is_file() and path.read_bytes()) for path in [folder, *folder.rglob("*")]}


class PlayersFolderTest(unittest.TestCase):
    def setUp(self):
        self.work = tempfile.TemporaryDirectory(dir=Path(sys.argv[1]).parent)
        self.addCleanup(self.work.cleanup)
        self.home = Path(self.work.name, "home")

    def test_is_locked_while_a_game_is_running(self):
        playing = subprocess.Popen(command(self.home, 10**9), stdout=subprocess.DEVNULL)
        self.addCleanup(playing.communicate)
        self.addCleanup(playing.kill)
        while not list(self.home.glob("Json/SaveGame.json")):
            self.assertIsNone(playing.poll())
            time.sleep(0.05)
        playing.send_signal(signal.SIGSTOP)  # stopped, so that only the second game could change anything
        before = state(self.home)
        code, lines = start(self.home)
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn("already open", lines[0])
        self.assertEqual(state(self.home), before)
        self.assertEqual(start(self.home.with_name("another"))[0], 0)
        playing.kill()
        self.assertEqual(start(self.home), (0, []))

    def test_must_not_contain_other_files(self):
        for file in "bundles/mine", "Translation/mine", "Levels/Drennos/mine", "Json/mine.json":
            path = self.home / file
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text("mine")
        before = state(self.home)
        code, lines = start(self.home)
        self.assertEqual((code, len(lines)), (2, 1), lines)
        self.assertEqual(state(self.home), before)

        # The user may lack permission to read the folder. Root never does, unless it drops these capabilities.
        self.home.chmod(0)
        self.addCleanup(self.home.chmod, 0o700)
        unprivileged = ["setpriv", "--bounding-set=-dac_override,-dac_read_search"] if os.geteuid() == 0 else []
        run = subprocess.run([*unprivileged, *command(self.home)], stderr=subprocess.PIPE, text=True)
        self.assertEqual(run.returncode, 2, run.stderr)
        self.assertIn("Permission denied", run.stderr)

        # Earlier versions left no lock file, and there may be settings before the first start.
        for file in "Json/SaveGame.previous.json", "services.json":
            home = self.home.with_name(Path(file).name)
            (home / file).parent.mkdir(parents=True)
            (home / file).write_text("{}")
            self.assertEqual(start(home)[0], 0, file)

    def test_is_left_unchanged_if_a_save_is_unreadable(self):
        self.assertEqual(start(self.home), (0, []))
        for file in "preferences.json", "Json/SaveGame.previous.json", "Json/SaveGame.json":
            path = self.home / file
            path.unlink(missing_ok=True)
            path.symlink_to(path)  # a link to itself exists, but cannot be read
            before = state(self.home)
            code, lines = start(self.home)
            self.assertEqual((code, len(lines)), (1, 1), lines)
            self.assertIn(str(self.home), lines[0])
            self.assertEqual(state(self.home), before)
            path.unlink()
        self.assertEqual(start(self.home), (0, []))

    def test_is_not_used_by_scripted_players(self):
        script = Path(self.work.name, "player.txt")
        script.write_text("finished Drennos 3\nclose\n")
        subprocess.run([sys.argv[1], "--headless", "--touches", script], env=os.environ | {"XDG_DATA_HOME": self.home},
                       stdout=subprocess.DEVNULL, check=True)
        self.assertEqual(os.listdir(self.home / "quorvane"), ["automatic"])

    def test_is_reported_in_one_line_if_missing(self):
        environment = {key: value for key, value in os.environ.items() if key not in ("HOME", "XDG_DATA_HOME")}
        environment["TMPDIR"] = self.work.name + "/missing"
        for home, script in ("", "exec"), ("home", 'mkdir gone && cd gone && rmdir "$PWD" && exec'):
            options = ["--home", home] if home else []
            run = subprocess.run(["sh", "-c", script + ' "$@"', "sh", sys.argv[1], "--headless", "--frames", "3", *options],
                                 cwd=self.work.name, env=environment, stderr=subprocess.PIPE, text=True)
            self.assertIn(run.returncode, (1, 2), run.stderr)
            self.assertEqual(len(run.stderr.splitlines()), 1, run.stderr)

    def test_is_not_created_without_content(self):
        nowhere = self.work.name + "/content"
        code, lines = start(self.home, env=os.environ | {"QUORVANE_CONTENT": nowhere})
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn(nowhere, lines[0])
        self.assertFalse(self.home.exists())

    def test_must_be_writable(self):
        self.home.write_text("a file instead of a folder")
        code, lines = start(self.home / "player")
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn(str(self.home), lines[0])


if __name__ == "__main__":
    unittest.main(argv=sys.argv[:1])

"""Whose folder a player's folder is: the whole program is started in some that it must leave alone."""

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

    def test_belongs_to_one_game_until_that_has_died(self):
        playing = subprocess.Popen(command(self.home, 10**9), stdout=subprocess.DEVNULL)
        self.addCleanup(playing.communicate)
        self.addCleanup(playing.kill)
        while not list(self.home.glob("Json/SaveGame.json")):
            self.assertIsNone(playing.poll())
            time.sleep(0.05)
        playing.send_signal(signal.SIGSTOP)  # stops it, so that every change is the second game's
        before = state(self.home)
        code, lines = start(self.home)
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn("already open", lines[0])
        self.assertEqual(state(self.home), before)
        self.assertEqual(start(self.home.with_name("another"))[0], 0)
        playing.kill()
        self.assertEqual(start(self.home), (0, []))

    def test_is_never_one_that_holds_other_things(self):
        for theirs in "bundles/mine", "Translation/mine", "Levels/Drennos/mine", "Json/mine.json":
            path = self.home / theirs
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text("mine")
        before = state(self.home)
        code, lines = start(self.home)
        self.assertEqual((code, len(lines)), (2, 1), lines)
        self.assertEqual(state(self.home), before)

        # What it holds may be a secret even to whoever starts the game. Root knows none, unless it does without.
        self.home.chmod(0)
        self.addCleanup(self.home.chmod, 0o700)
        plain = ["setpriv", "--bounding-set=-dac_override,-dac_read_search"] if os.geteuid() == 0 else []
        run = subprocess.run([*plain, *command(self.home)], stderr=subprocess.PIPE, text=True)
        self.assertEqual(run.returncode, 2, run.stderr)
        self.assertIn("Permission denied", run.stderr)

        # Earlier versions left no lock, and settings may lie there before the first start.
        for file in "Json/SaveGame.previous.json", "services.json":
            home = self.home.with_name(Path(file).name)
            (home / file).parent.mkdir(parents=True)
            (home / file).write_text("{}")
            self.assertEqual(start(home)[0], 0, file)

    def test_with_a_save_that_cannot_be_read_stays_as_it_is(self):
        self.assertEqual(start(self.home), (0, []))
        for file in "preferences.json", "Json/SaveGame.previous.json", "Json/SaveGame.json":
            path = self.home / file
            path.unlink(missing_ok=True)
            path.symlink_to(path)  # the disk finds it, and cannot hand it out
            before = state(self.home)
            code, lines = start(self.home)
            self.assertEqual((code, len(lines)), (1, 1), lines)
            self.assertIn(str(self.home), lines[0])
            self.assertEqual(state(self.home), before)
            path.unlink()
        self.assertEqual(start(self.home), (0, []))

    def test_is_left_alone_by_a_recorded_player(self):
        script = Path(self.work.name, "player.txt")
        script.write_text("finished Drennos 3\nclose\n")
        subprocess.run([sys.argv[1], "--headless", "--touches", script], env=os.environ | {"XDG_DATA_HOME": self.home},
                       stdout=subprocess.DEVNULL, check=True)
        self.assertEqual(os.listdir(self.home / "quorvane"), ["automatic"])

    def test_that_is_nowhere_is_told_in_one_line(self):
        lost = {key: value for key, value in os.environ.items() if key not in ("HOME", "XDG_DATA_HOME")}
        lost["TMPDIR"] = self.work.name + "/missing"
        for home, script in ("", "exec"), ("home", 'mkdir gone && cd gone && rmdir "$PWD" && exec'):
            wishes = ["--home", home] if home else []
            run = subprocess.run(["sh", "-c", script + ' "$@"', "sh", sys.argv[1], "--headless", "--frames", "3", *wishes],
                                 cwd=self.work.name, env=lost, stderr=subprocess.PIPE, text=True)
            self.assertIn(run.returncode, (1, 2), run.stderr)
            self.assertEqual(len(run.stderr.splitlines()), 1, run.stderr)

    def test_is_not_made_by_a_game_that_has_no_content(self):
        nowhere = self.work.name + "/content"
        code, lines = start(self.home, env=os.environ | {"QUORVANE_CONTENT": nowhere})
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn(nowhere, lines[0])
        self.assertFalse(self.home.exists())

    def test_must_take_what_is_saved(self):
        self.home.write_text("a file, in which there can be no folder")
        code, lines = start(self.home / "player")
        self.assertEqual((code, len(lines)), (1, 1), lines)
        self.assertIn(str(self.home), lines[0])


if __name__ == "__main__":
    unittest.main(argv=sys.argv[:1])

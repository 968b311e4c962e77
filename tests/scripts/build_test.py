"""Two builds at once in the same folder would break each other, and a file with an old age would not be built."""

import fcntl
import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

SCRIPT = Path(__file__).resolve().parents[2] / "scripts/build"
# In place of the real one. It leaves something behind in the background.
CMAKE = """#!/bin/sh
sleep 20 >/dev/null 2>&1 &
echo "$@" >>log
"""


class BuildTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory(suffix=" with a space")
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        self.script, cmake = self.folder / "scripts/build", self.folder / "cmake"
        self.script.parent.mkdir()
        shutil.copy(SCRIPT, self.script)
        cmake.write_text(CMAKE)
        cmake.chmod(0o755)

    def build(self):
        path = f"{self.folder}:{os.environ['PATH']}"
        return subprocess.Popen([self.script, "release"], env={"PATH": path}, text=True, stderr=subprocess.PIPE)

    def test_waits_for_another_build_and_for_nothing_else(self):
        log = self.folder / "log"
        self.assertEqual(self.build().communicate()[1], "")
        with open(self.folder / "build/release.lock", "w") as other:
            fcntl.flock(other, fcntl.LOCK_EX | fcntl.LOCK_NB)
            log.unlink()
            waiting = self.build()
            self.assertIn("Waiting", waiting.stderr.readline())
            self.assertFalse(log.exists())
        self.assertEqual(waiting.communicate()[1], "")
        self.assertEqual(log.read_text(), "--preset release\n--build --preset release\n")

    def test_builds_what_was_put_back_from_a_copy(self):
        drawing = self.script.with_name("coin.svg")
        drawing.touch()
        os.utime(drawing, (1, 1))
        self.assertEqual(self.build().communicate()[1], "")
        self.assertEqual(drawing.stat().st_mtime, 1)
        os.utime(drawing, (2, 2))
        self.assertEqual(self.build().communicate()[1], "")
        self.assertGreater(drawing.stat().st_mtime, 2)


if __name__ == "__main__":
    unittest.main()

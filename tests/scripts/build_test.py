"""Two builds at once in the same folder would break each other: the second one waits."""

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
    def test_waits_for_another_build_and_for_nothing_else(self):
        with tempfile.TemporaryDirectory(suffix=" with a space") as folder:
            script, cmake, log = (Path(folder, name) for name in ("scripts/build", "cmake", "log"))
            script.parent.mkdir()
            shutil.copy(SCRIPT, script)
            cmake.write_text(CMAKE)
            cmake.chmod(0o755)

            def build():
                return subprocess.Popen([script, "release"], env={"PATH": f"{folder}:{os.environ['PATH']}"}, text=True,
                                        stderr=subprocess.PIPE)

            self.assertEqual(build().communicate()[1], "")
            with open(Path(folder, "build/release.lock"), "w") as other:
                fcntl.flock(other, fcntl.LOCK_EX | fcntl.LOCK_NB)
                log.unlink()
                waiting = build()
                self.assertIn("Waiting", waiting.stderr.readline())
                self.assertFalse(log.exists())
            self.assertEqual(waiting.communicate()[1], "")
            self.assertEqual(log.read_text(), "--preset release\n--build --preset release\n")


if __name__ == "__main__":
    unittest.main()

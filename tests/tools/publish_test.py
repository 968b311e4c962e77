"""What publish refuses, and of what it warns. Takes the program and the built content."""

import re
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

PROGRAM, CONTENT = map(Path, sys.argv[1:])
PRICE = r'"packageCost": (\d+)'


class Publishing(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.content, self.server = Path(folder.name, "content"), Path(folder.name, "server")
        self.content.mkdir()
        for path in CONTENT.iterdir():
            if path.name not in ("Json", "bundles"):
                (self.content / path.name).symlink_to(path.resolve())
        (self.content / "Json").mkdir()
        for path in (CONTENT / "Json").iterdir():
            (self.content / "Json" / path.name).write_bytes(path.read_bytes())
        self.configuration = self.content / "Json/Configuration.json"

    def publish(self):
        ending = subprocess.run([PROGRAM, self.content, self.server], stderr=subprocess.PIPE, text=True)
        return ending.returncode, ending.stderr

    def change(self, pattern, new):
        text, count = re.subn(pattern, new, self.configuration.read_text("utf-8"), count=1)
        self.assertEqual(count, 1)
        self.configuration.write_text(text, "utf-8")

    def test_a_misspelled_price_is_refused_with_its_place(self):
        self.change(PRICE, r'"cots": \1')
        code, told = self.publish()
        self.assertEqual(code, 1)
        self.assertRegex(told, r"Configuration\.json: .*cots")
        self.assertFalse(self.server.exists())

    def test_a_change_without_a_higher_version_is_told_until_it_has_one(self):
        self.assertEqual(self.publish(), (0, ""))
        self.change(PRICE, '"packageCost": 12345')
        for _ in range(2):
            code, told = self.publish()
            self.assertEqual(code, 0)
            self.assertRegex(told, "prices and settings differ from those of version \d+: .*content/Json/Configuration.json")
        self.change(r'"version": \d+', '"version": 77')
        self.assertEqual(self.publish(), (0, ""))


unittest.main(argv=sys.argv[:1])

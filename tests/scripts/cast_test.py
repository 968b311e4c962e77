"""Checks that scripts/draw-cast reproduces the cast in content/ and keeps files drawn by hand."""

import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]


class CastTest(unittest.TestCase):
    def test_redraws_the_cast_and_keeps_other_files(self):
        with tempfile.TemporaryDirectory(dir=".") as folder:
            content = Path(folder, "content")
            for part in ("scripts", "content/art/cast", "content/art/portraits", "content/scenes", "content/templates/puppets",
                         "content/bundles/characters/vellumor"):
                shutil.copytree(ROOT / part, Path(folder, part), ignore_dangling_symlinks=True)
            own = ["art/cast/Own_Head.svg", "art/portraits/Own.svg", "templates/puppets/Own.json"]
            for file in own:
                Path(content, file).write_text("drawn by hand")
            pivots = content / "art/cast/atlas.json"
            pivots.write_text(pivots.read_text().replace("\n}}", ',\n  "Own_Head": {"pivot": [0.5, 0.25]}\n}}'))

            before = {path: path.read_bytes() for path in content.rglob("*") if path.is_file()}
            output = subprocess.run([Path(folder, "scripts/draw-cast")], stdout=subprocess.PIPE, text=True, check=True).stdout
            self.assertEqual([path for path, text in before.items() if not path.exists() or path.read_bytes() != text], [])
            for file in own:
                self.assertIn(f"content/{file} ", output)


if __name__ == "__main__":
    unittest.main()

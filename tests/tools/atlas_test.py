"""The atlas tool packs drawings without overlap, and names files that it cannot use. Takes the path of the tool."""

import json
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

TOOL = sys.argv.pop()


def drawing(width, height):
    return (f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">'
            f'<rect width="{width}" height="{height}"/></svg>')


class AtlasTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory(dir=".")
        self.addCleanup(folder.cleanup)
        self.output = Path(folder.name) / "output"
        self.art = Path(folder.name) / "shapes"
        self.art.mkdir()

    def draw(self, drawings, settings=None):
        for name, text in drawings.items():
            (self.art / f"{name}.svg").write_text(text)
        if settings:
            (self.art / "atlas.json").write_text(json.dumps(settings))
        return subprocess.run([TOOL, self.output, *sorted(self.art.glob("*.svg"))], capture_output=True, text=True)

    def test_packs_without_overlap(self):
        sizes = {f"s{i}": (3 + i * 7 % 40, 3 + i * 11 % 50) for i in range(60)}
        run = self.draw({name: drawing(*size) for name, size in sizes.items()},
                        {"scale": 1.5, "sprites": {"s1": {"border": [2, 0, 4, 0]}, "s2": {"single": True}}})
        self.assertEqual(run.returncode, 0, run.stderr)
        atlas = json.loads((self.output / "shapes.json").read_text())
        self.assertEqual(atlas["sprites"]["s1"]["border"], [3, 0, 6, 0])
        self.assertTrue((self.output / atlas["sprites"].pop("s2")["texture"]).exists())

        taken = set()
        for name, sprite in atlas["sprites"].items():
            self.assertEqual(sprite["w"], -(-sizes[name][0] * 3 // 2))
            spots = {(x, y) for x in range(sprite["x"], sprite["x"] + sprite["w"])
                     for y in range(sprite["y"], sprite["y"] + sprite["h"])}
            self.assertFalse(taken & spots, name)
            taken |= spots

    def test_names_invalid_files(self):
        photograph = drawing(5, 5).replace("<rect", '<image href="../photograph.png"')
        for text in "<svg", drawing(5000, 10), drawing(2000, 2000), photograph:
            run = self.draw({"wrong": text, "wrong_too": text})
            self.assertEqual(run.returncode, 1)
            self.assertIn("shapes/wrong", run.stderr)
            self.assertFalse((self.output / "shapes.json").exists())

    def test_rejects_unknown_settings(self):
        for settings in {"unitPerWorldUnit": 62}, {"sprites": {"dot": {"bordr": [1, 1, 1, 1]}}}:
            with self.subTest(settings):
                run = self.draw({"dot": drawing(5, 5)}, settings)
                self.assertEqual(run.returncode, 1)
                self.assertRegex(run.stderr, 'shapes/atlas.json: unknown setting "(unitPerWorldUnit|bordr)"')


if __name__ == "__main__":
    unittest.main()

"""Tests the checks of scripts/lint."""

import importlib.machinery
import importlib.util
import sys
import tempfile
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
path = str(Path(__file__).resolve().parents[2] / "scripts" / "lint")
loader = importlib.machinery.SourceFileLoader("lint", path)
lint = importlib.util.module_from_spec(importlib.util.spec_from_loader("lint", loader))
loader.exec_module(lint)


class LintTest(unittest.TestCase):
    def test_finds_upward_includes(self):
        layers = ["core", "board", "map", "screens"]
        text = '#include "core/A.h"\n#include "board/B.h"\n#include "map/C.h"\n'
        for layer, lines in {"core": [2, 3], "board": [3], "map": [2], "screens": []}.items():
            self.assertEqual([line for line, _ in lint.upward_includes(text, layer, layers)], lines, layer)

    def test_finds_foreign_json_parsers(self):
        text = "// Json::parse(a)\nJson b = Json::parse(a);\nbool c = Json::accept(a);\nJson d = ParseJsonOrNull(a);\n"
        self.assertEqual([line for line, _ in lint.foreign_parsers(text)], [2, 3])

    def test_finds_dead_links(self):
        with tempfile.TemporaryDirectory() as folder:
            page = Path(folder, "README.md")
            Path(folder, "Small Things.h").write_text("class OldThing;\nclass NewThing : public Thing {\n")
            page.write_text("[here](#there), [a site](https://site.example/)\n"
                            "[NewThing](Small%20Things.h), [some things](Small%20Things.h#part)\n"
                            "[OldThing](Small%20Things.h)\n"
                            "[a page](GONE.md)\n")
            self.assertEqual([line for line, _ in lint.dead_links(page)], [3, 4])

    def test_reports_folders_that_are_not_built(self):
        with tempfile.TemporaryDirectory() as name:
            folder = Path(name)
            (folder / "src/core (copy)").mkdir(parents=True)
            (folder / "src/core (copy)/Thing.h").touch()
            (folder / "README.md").touch()
            (folder / "CMakeLists.txt").write_text("set(LAYERS\n  core)\n")
            with self.assertRaisesRegex(SystemExit, r"src/core \(copy\): "):
                lint.main(folder)


if __name__ == "__main__":
    unittest.main()

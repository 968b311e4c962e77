"""The lint finds what the compiler would get wrong, and nothing else."""

import importlib.machinery
import importlib.util
import sys
import unittest
from pathlib import Path

sys.dont_write_bytecode = True
path = str(Path(__file__).resolve().parents[2] / "scripts" / "lint")
loader = importlib.machinery.SourceFileLoader("lint", path)
lint = importlib.util.module_from_spec(importlib.util.spec_from_loader("lint", loader))
loader.exec_module(lint)

REFUSED = {
    "if (co_await F()) G();": 1,
    "if (ready &&\n    (a || b) &&\n    co_await F()) {": 3,
    "} while (!co_await F(a, b));": 1,
    "switch (co_await F()) {": 1,
    "if (bool done = co_await F(); done)": 1,
    "// if\n\nEXPECT_TRUE(co_await F());": 3,
    "co_await Until([&] { return done; });": 1,
    "bool done = co_await\n  list->Each<Tile>(1, {a, b});": 1,
    "co_await Seconds{2};": 1,
    "co_await Show(won ? \"Won\" : \"Lost\");": 1,
    "co_await [](int a) -> Routine { co_return; }(3);": 1,
}
ALLOWED = [
    "bool done = co_await F(); if (done) { G(); }",
    "for (auto& tile : tiles) { co_await tile->Fall(); }",
    "if (a) { co_await F(); }",
    "if (a) co_await F(); else { G(); }",
    "// if (co_await F())\n/* while (co_await\n F()) */ Log(\"if (co_await {\"); char c = '\"'; int n = 1'000;",
    "auto run = [](int a) -> Routine { co_await F(a); };",
    "bool done = co_await F() ? a : b;",
    "bool less = co_await F() < G(a) || H{}.ok;",
]


class LintTest(unittest.TestCase):
    def test_refuses(self):
        for code, line in REFUSED.items():
            self.assertEqual([found for found, _ in lint.faults(code)], [line], code)

    def test_allows(self):
        for code in ALLOWED:
            self.assertEqual(lint.faults(code), [], code)

    def test_keeps_the_floors(self):
        rooms = ["core", "board", "map", "screens"]
        text = '#include "core/A.h"\n#include "board/B.h"\n#include "map/C.h"\n'
        for room, lines in {"core": [2, 3], "board": [3], "map": [2], "screens": []}.items():
            self.assertEqual([line for line, _ in lint.upward_includes(text, room, rooms)], lines, room)

    def test_leaves_json_to_its_reader(self):
        text = "// Json::parse(a)\nJson b = Json::parse(a);\nbool c = Json::accept(a);\nJson d = ParseJsonOrNull(a);\n"
        self.assertEqual([line for line, _ in lint.foreign_parsers(text)], [2, 3])


if __name__ == "__main__":
    unittest.main()

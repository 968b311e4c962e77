"""The commands of tools/levels/edit.py, which edit and search content."""

import json
import shutil
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools/levels"))

import edit  # noqa: E402
import pack  # noqa: E402
from source import Content, Mistake, read  # noqa: E402


class EditCommandsTest(unittest.TestCase):
    def setUp(self):
        self.content = Content(ROOT / "content")

    def test_fixes_change_every_drawn_blocker_and_keep_comments(self):
        usual = read(self.content.levels / "chapters.json")["usual"]
        with tempfile.TemporaryDirectory(dir=".") as folder:
            shutil.copytree(self.content.levels, folder, dirs_exist_ok=True, ignore_dangling_symlinks=True)
            self.content.levels = Path(folder)
            for path in self.content.levels.glob("*/[0-9]*.json"):
                comments = path.read_text("utf-8").count("\n  //")
                edit.fix(self.content, path, "no-gravity")
                edit.fix(self.content, path, "no-regen")
                self.assertEqual(path.read_text("utf-8").count("\n  //"), comments, path.name)
            layouts = [pack.make_chapter(self.content, chapter, usual)[1] for chapter in ("Drennos", "Vellumor")]
        tiles = [cell["Tile"] for cell in edit.records_with("Tile", layouts) if "BoardPiece" in cell]
        crates = [tile for tile in tiles if tile["Id"] == "QVTile_Metal"]
        self.assertTrue(crates)
        for tile in crates:
            self.assertRegex(str(tile), "affectsGravity.*canRegen")
        self.assertIn("NumLayers", str(crates))
        self.assertNotIn("canRegen", str([tile for tile in tiles if tile["Id"] == "QVTile_Normal"]))

    def test_fixes_can_change_a_single_file(self):
        with tempfile.TemporaryDirectory(dir=".") as folder:
            path = Path(folder, "01 Crates.json")
            path.write_text('{"uses": "metal", "drawing": ["M#"], "legend": {"#": {"tile": "QVTile_Metal"}}}')
            self.assertEqual(edit.fix(self.content, path, "no-gravity"), ["01 Crates.json: changed the signs # M"])

    def test_scores_are_read_from_the_table_of_measured_levels(self):
        rows = ["   moves  won  expert won   30% 50% 70% 90%   score  brings",
                "Drennos/2         Dunes               16 100%     13 100%     5   6   7   9  110000  colour bomb",
                "Vellumor/10       Wildfire            15  45%                14  16  20   -   90000 ERRORS",
                "Vellumor/11       Frost Flower         9   0%      7   0%     -   -   -   -       0  TOO HARD"]
        with tempfile.TemporaryDirectory(dir=".") as folder:
            shutil.copytree(self.content.levels, folder, dirs_exist_ok=True, ignore_dangling_symlinks=True)
            self.content.levels = Path(folder)
            dunes, wildfire = Path(folder, "Drennos/02 Dunes.json"), Path(folder, "Vellumor/10 Wildfire.json")
            dunes.write_text(dunes.read_text("utf-8").replace("\n  ", "\n\t"), "utf-8")
            new = read(wildfire)
            del new["scoreTarget"]
            wildfire.write_text(json.dumps(new))
            table = Path(folder, "table.txt")
            table.write_text("\n".join(rows))
            for _ in range(2):
                self.assertEqual(edit.scores(self.content, table), ["02 Dunes.json: 110000", "10 Wildfire.json: 90000"])
            self.assertEqual([read(level)["scoreTarget"] for level in (dunes, wildfire)], [110000, 90000])
            table.write_text(rows[0])
            self.assertRaises(Mistake, edit.scores, self.content, table)

    def test_enums_are_numbered_and_empty_ones_skipped(self):
        self.assertEqual(edit.enum_file_class("Items", {"Ids": ["alpha", "beta"], "Types": []}),
                         "struct Items {\n  enum class Ids {\n    ALPHA = 0,\n    BETA = 1\n  };\n};\n")

    def test_items_have_the_same_numbers_as_in_the_game(self):
        with tempfile.TemporaryDirectory(dir=".") as folder:
            edit.enums(self.content, f"{folder}/Items.h", "Items")
            self.assertRegex(Path(folder, "Items.h").read_text(), r"HARD_COIN = 11,(.|\s)*INFINITE_LIFES = 8\n")

    def test_lists_and_finds_content(self):
        self.assertRegex(edit.levels(self.content, "Vellumor")[0], f"^Level {self.content.nodes['Drennos'] + 1}: 01 ")
        self.assertIn("FirstMap: templates/tutorials/drennos/FirstMap.json", edit.lessons(self.content, "Drennos"))
        self.assertRegex("\n".join(edit.characters(self.content)), "(?s)BrozzelQuake: .*actions in Drennos/29")
        self.assertEqual(edit.find_class(None, "Board"), ["src/board/Board.h"])
        self.assertRaises(Mistake, edit.find_class, None, "Nothing")


if __name__ == "__main__":
    unittest.main()

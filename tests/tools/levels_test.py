"""The conversion of level files by the build, and the mistakes that it reports."""

import json
import shutil
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools/levels"))

import pack  # noqa: E402
from source import Content, Mistake, read  # noqa: E402

PLAIN = {"moves": 10, "goals": {"score": 100}, "drawing": ["....", "....", "...."]}
CAGES = {
    "2": {"controller": {"Id": "Cages", "Panels": [
        {"OriginRow": "@top", "OriginCol": "@left", "HorizontalSize": "@moreColumns", "Lives": 2}]}},
    "3": {"like": "2", "controller": {"Panels": [{"Lives": 3}]}},
}


class LevelFilesTest(unittest.TestCase):
    def make(self, name="01 Test.json", nodes=None, **level):
        """Returns the chapter's records and the level's first board."""
        content = Content(ROOT / "content")
        content.templates |= dict.fromkeys(["Cages", "Drops"])
        content.types.append("Fog")
        content.lessons["moon"] = dict.fromkeys(["Album", "Swap"])
        if nodes:
            content.nodes["Moon"] = nodes
        usual = read(content.levels / "chapters.json")["usual"]
        with tempfile.TemporaryDirectory(dir=".") as folder:
            content.levels = Path(folder)
            (content.levels / "Moon").mkdir()
            (content.levels / "Moon" / name).write_text(json.dumps(PLAIN | level) + " // a remark")
            records, layouts = pack.make_chapter(content, "Moon", usual)
        return records, layouts[name.removesuffix(".json")]["boards"][0]

    def spawners(self, **level):
        return [place for place, cell in enumerate(self.make(**level)[1]["Cells"]) if "Spawner" in cell]

    def test_rejects_gaps_in_the_level_numbers(self):
        with self.assertRaisesRegex(Mistake, "missing file for level 1"):
            self.make("03 Late.json")

    def test_rejects_levels_without_a_node_on_the_map(self):
        with self.assertRaisesRegex(Mistake, "03 Late.json: the map of Moon only has 1 nodes"):
            self.make("03 Late.json", nodes=1)

    def test_ignores_temporary_files_of_editors(self):
        with tempfile.TemporaryDirectory(dir=".") as folder:
            content, index = Path(folder, ".games/content"), Path(folder, "Json/Levels.json")
            shutil.copytree(ROOT / "content", content, ignore=shutil.ignore_patterns("*.svg", "*.ogg", ".*"))
            pack.main(content, Path(folder))
            before = index.read_text("utf-8")
            shutil.copytree(content / "levels/Drennos", content / "levels/Drennos.bak")
            (content / "levels/Untitled Folder").mkdir(exist_ok=True)
            for file in list(content.rglob("*.json")):
                file.with_name(f".#{file.name}").symlink_to("somebody@somewhere.1:2")
                file.with_name(f"._{file.name}").write_text("nonsense")
            # Copied bundles are reported when content is published, not by the conversion of levels.
            for bundle in content / "bundles/layouts/vellumor", content / "bundles/characters/vellumor":
                shutil.copytree(bundle, f"{bundle} (copy)", symlinks=True)
            pack.main(content, Path(folder))
            self.assertEqual(index.read_text("utf-8"), before)

    def test_places_spawners_where_no_tile_can_fall_from(self):
        self.assertEqual(self.spawners(drawing=[" .. ", ". ..", "...."]), [1, 2, 4, 7])
        self.assertEqual(self.spawners(over={"gravity": [">>>>", "<<<<", ">>>>"]}), [0, 7, 8])
        self.assertEqual(self.spawners(over={"gravity": [">>>v", "v<<<", ">>>>"]}), [0])
        self.assertEqual(self.spawners(over={"gravity": [">>>v", "...v", ""]}), [0, 4, 5, 6])
        self.assertEqual(self.spawners(over={"gravity": ["<<>>"] * 3}), [1, 2, 5, 6, 9, 10])
        self.assertEqual(self.spawners(over={"gravity": ["", "", ".><."]}), [0, 1, 2, 3])
        self.assertEqual(self.spawners(over={"spawners": ["xx..", "S", ""]}), [2, 3, 4])
        # Below a wall, tiles slide in from its ends, but not as far as its middle. They don't slide in from cells with
        # another direction of gravity, or from holes.
        self.assertEqual(self.spawners(drawing=[".....", ".###.", "....."]), [0, 1, 2, 3, 4, 12])
        self.assertEqual(self.spawners(drawing=["...", ".#.", "..."], over={"gravity": ["", ">.>", ""]}), [0, 1, 2, 6, 7, 8])
        self.assertEqual(self.spawners(drawing=["...", "   ", "..."], over={"gravity": ["", ">>v", ""]}), [0, 1, 2, 6, 7])

    def test_tiles_can_fall_through_holes_around_corners(self):
        board = self.make(drawing=["....", " ###", "   .", " . ."], over={"gravity": ["", "", ">>>", ""]})[1]
        holes = [place for place, cell in enumerate(board["Cells"]) if cell["BoardPiece"]["Id"] == "QVEmptyBoardPiece"]
        self.assertEqual(holes, [4, 8, 9, 10])

    def test_levels_can_use_the_sign_of_walls_for_something_else(self):
        _, board = self.make(drawing=[" ..", ".#."], legend={"#": {"tile": "QVTile_Metal"}})
        outside, crate = board["Cells"][0], board["Cells"][4]
        self.assertEqual(outside["BoardPiece"]["Id"], "QVNormalEmptyBoardPiece")
        self.assertEqual(crate["Tile"]["Id"], "QVTile_Metal")

    def test_combines_several_drawings(self):
        _, board = self.make(drawing=["M", "b"], uses="metal", over={
            "gravity": ["<", "."], "floors": {"legend": {"2": {"pieceValues": {"NumLayers": 2}}}, "drawing": ["2", "."]}})
        upper, lower = board["Cells"]
        self.assertIn(upper["Tile"]["Id"], board["TilePrefabNames"])
        self.assertEqual([tuple(each.values()) for each in upper["BoardPiece"]["Properties"]["Properties"]],
                         [("gravityDirection", "Left", "GRAVITY"), ("NumLayers", 2, "INTEGER")])
        self.assertEqual(lower["Tile"]["Properties"]["Properties"][-1]["RawValue"], 2)
        self.assertNotIn("Properties", lower["BoardPiece"])

    def test_converts_patches_to_controllers(self):
        _, board = self.make(over={"pens": {"legend": CAGES, "drawing": ["223.", "....", "...2"]}},
                             controllers=[{"Id": "Drops", "SpawnRule": "QVTile_Bomb Blue", "DeSpawners": [[2, 1]]}])
        drops, cages = board["Controllers"]
        self.assertEqual([tuple(each.values()) for each in cages["Panels"]], [(0, 0, 1, 2), (0, 2, 0, 3), (2, 3, 0, 2)])
        self.assertEqual(drops["SpawnRule"], {"ruleEntries": [{"tileToSpawn": "QVTile_Bomb;2;0"}]})
        self.assertEqual((drops["DeSpawners"], len(drops["Spawners"])), ([{"Row": 2, "Col": 1}], 4))

    def test_expands_short_forms(self):
        (record,), _ = self.make(
            gate={"keys": 7}, rewards={"Gems": 2}, lessonsAfter="Album", boards=[{"lessons": ["Swap"]}, {
                "goals": {"sequence": [{"Red": 1}, {"Bomb": 2}, {"Red": 3}]},
                "characters": [{"prefab": "Thuddo", "collects": {"Blue": 4}}, {"name": "Bird", "actions": [{"Fly": {}}]},
                               {"prefab": "DrevvikSplash", "collects": {"Red": 5}}]}])
        first, second = record["puzzle"]
        self.assertEqual((record["isBlocked"], record["quantityKey"], record["tier1"][0]["quantity"]), (True, 7, 2))
        self.assertEqual(record["afterLevelWonMapTutorials"], [{"level": 1, "chapter": "Moon", "prefab": "Album"}])
        self.assertEqual(first["tutorials"], [{"chapter": "Moon", "prefab": "Swap"}])
        (goal,) = second["objectives"].values()
        self.assertEqual([(each["tileType"], each["tileColor"], each["number"]) for each in goal["destroyTiles"]],
                         [(0, 1, 1), (1, 0, 2), (0, 1, 3)])
        helper, eater = second["characters"]
        self.assertEqual((helper["isInmortal"], helper["destroyTilePair"]["tileColor"]), (True, 2))
        self.assertEqual([each["tileColor"] for each in eater["destroyTilePairs"]], [1])
        self.assertEqual(json.loads(second["charactersV2"][0])["actionsSerialized"], [{"Fly": {}}])

    def test_accepts_goals_for_tiles_that_appear_later_or_by_chance(self):
        self.make(needs="QVTile_Metal", goals={"destroy": "MetalBlocker", "collect": {"Red": 5}})
        self.make(goals={"destroy": "MetalBlocker"}, uses="metal", legend={"q": {"begins": "QVTile_QuickSand"}}, drawing=["Mq"])
        self.make(over={"floors": ["ssss"] + [""] * 2, "symbols": ["abG."] + [""] * 2}, goals={"symbols": 2})

    def test_rejects_goals_for_more_blockers_than_can_appear(self):
        usual = {"uses": ["metal", "surprises", "quicksand", "spreading"], "drawing": ["M..", "..."]}
        crate = {"tileType": "MetalBlocker"}
        tag = {"legend": {"4": {"tileValues": {"tileValue": 4}}}, "drawing": ["4"]}

        def spreading(kind):
            return {"Id": "QVReplicatorController", "ReplicationGroups": [{"TypeToReplicate": kind}]}

        for most, level in [
            (1, {}),
            (4, {"drawing": ["Mmq", "Q?."]}),
            (5, {"drawing": ["MM."], "over": {"tags": tag}}),
            (1, {"drawing": ["MO."], "controllers": spreading("BlockerGrower")}),
            (1, {"characters": [{"prefab": name, "collects": {"MetalBlocker": 1}} for name in ("GrulkavonSower", "Thuddo")]}),
            (1, {"characters": {"name": "Seeker", "actions": [{"FindTileAction": {"tileInfo": crate}}]}}),
        ]:
            with self.subTest(level):
                self.make(goals={"collect": {"MetalBlocker": most}}, **usual | level)
                one_more = [{"MetalBlocker": most}, {"MetalBlocker": 1}]
                for goals in {"collect": {"MetalBlocker": most + 1}}, {"sequence": one_more}:
                    with self.assertRaisesRegex(Mistake, f'requires {most + 1} "MetalBlocker", .* only has {most}'):
                        self.make(goals=goals, **usual | level)
        for level in [
            {"needs": "QVTile_Metal"},
            {"legend": {".": {"spawner": {"then": "QVTile_QuickSand"}}}},
            {"controllers": spreading("MetalBlocker")},
            {"characters": {"prefab": "ZaskFighter"}},
            {"characters": {"prefab": "Castervin", "collects": {"Blue": 4}}},
            {"characters": {"name": "Stamper", "actions": [{"ReplaceTilesAction": {"tileType": crate}}]}},
        ]:
            with self.subTest(level):
                self.make(goals={"collect": {"MetalBlocker": 99}}, **usual | level)

    def test_accepts_spawners_of_one_colour_without_room_for_a_match(self):
        red = {"S": {"spawner": {"then": "Red"}}}
        for drawing in ["S...", "...."], ["S...", "#...", "...."], ["S.S.", "...."]:
            with self.subTest(drawing):
                self.make(legend=red, drawing=drawing)

    def test_reports_mistakes_with_their_position(self):
        red = {"spawner": {"then": "Red"}}
        checkered = {"S": {"spawner": {"then": ["Red", "QVTile_Bomb Blue"]}},
                     "T": {"spawner": {"then": ["QVTile_Bomb Blue", "Red"]}}}
        for level, message in [
            ({"mvoes": 3}, 'unknown key "mvoes", did you mean "moves"'),
            ({"drawing": ["..", ".?"]}, "drawing, row 2, column 2: unknown sign"),
            ({"boards": [{}, {"goals": {"collect": {"Rde": 3}}}]}, "board 2, goals, collect: unknown colour"),
            ({"goals": {"collect": {"Orange": 3}}}, "only the first 5 colours"),
            ({"goals": {"score": "many"}}, "goals, score: expected an integer"),
            ({"legend": {".": {"tile": "QVTile_Bmob"}}}, 'row 1, column 1: unknown template "QVTile_Bmob"'),
            ({"over": {"gravity": ["<"]}}, "over, gravity: expected 3 rows of up to 4 signs"),
            ({"over": {"pens": {"legend": CAGES, "drawing": ["", ".22", ".2"]}}}, "row 2, column 2: these signs must"),
            ({"controllers": {"Id": "Drops", "Exits": [[3, 0]]}}, "controllers, Exits: cell .* is outside the board"),
            ({"goals": {"collect": {"Coins": 3}}}, 'goals: "Coins" never appears'),
            ({"goals": {"collect": {"Coins": 3}}, "needs": "QVTile_Coin"}, 'goals: "Coins" can only be collected'),
            ({"goals": {"destroy": "Fog"}}, 'goals, destroy: "Fog" has no picture under "atlasTileSettings"'),
            ({"goals": {"collect": {"Red": 0}}}, "goals, collect: 0 is out of range"),
            ({"goals": {"score": 100, "collect": {}}}, "goals, collect: this goal is empty"),
            ({"goals": {"destroy": "Red"}}, 'goals: "destroy" does not support colours'),
            ({"goals": {"destroy": "Bomb"}}, "goals: the board has nothing that has to be destroyed"),
            ({"goals": {"destroy": "MetalBlocker"}, "uses": "quicksand", "drawing": ["qq"]}, "goals: the board has nothing"),
            ({"goals": {"drop": {"Red": 2}}}, 'goals: "drop" only supports'),
            ({"goals": {"light": "all"}}, 'goals: "light" requires more'),
            ({"goals": {"symbols": 1}}, "goals: the board has no buried symbols"),
            ({"goals": {"versus": 9}, "controllers": {"Id": "QVBattleController"}}, 'goals: "versus" requires more'),
            ({"goals": {"drop": {"Drop": 2}}, "uses": "drops", "drawing": ["D.", ".."]}, "goals: the goal requires 2 .* only has 1"),
            ({"uses": "drops", "legend": {"X": {"tile": "QVTile_Inmortal"}}, "drawing": [".D", "XX", ".."]},
             "row 1, column 2: .* cannot reach an exit"),
            ({"uses": "pipes", "drawing": ["=."]}, "on boards with pipes"),
            ({"lessons": "Swpa"}, 'lessons: unknown tutorial "Swpa", did you mean "Swap"'),
            ({"lessonsAfter": {"prefab": "Album", "chapter": "Sun"}}, 'lessonsAfter: unknown tutorial "Album"'),
            ({"scene": "DrennosDnues"}, 'scene: unknown scene "DrennosDnues", did you mean "DrennosDunes"'),
            ({"characters": {"model": "Thudo", "actions": []}}, 'model: unknown model "Thudo", did you mean "Thuddo"'),
            ({"scene": "VellumorForest"}, 'scene: unknown scene "VellumorForest"'),
            ({"characters": {"model": "Fennock", "actions": []}}, 'model: unknown model "Fennock"'),
            ({"music": "Drennos_Borad_Music_[X]"}, 'music: unknown piece of music "Drennos_Borad_Music_1", did you mean'),
            ({"music": "Drennos_Board_Music_[X]", "musicQuantity": 99}, "music: unknown piece of music"),
            ({"rewards": {"Gmes": 2}}, 'rewards: unknown reward "Gmes", did you mean "Gems"'),
            ({"controllers": [{"Id": "QVBattleController", "Difficulty": 50}]}, 'a rival needs "MaxExtraMoves"'),
            ({"controllers": [{"Id": "QVMegaBoardController"}, {"Id": "QVWormController"}]}, "larger than the screen cannot shrink"),
            ({"colors": 2}, "colors: expected 3 to 7 colours"),
            ({"boardColor": "Drennos Dessert"}, 'boardColor: unknown board colour "Drennos Dessert", did you mean "Drennos Desert"'),
            ({"boards": []}, "boards: a level needs at least one board"),
            ({"goals": {"versus": 3}, "controllers": {"Id": "QVBattleController"}, "over": {"lands": ["-PPP", "", ""]}},
             "more cells than the player has"),
            ({"characters": {"prefab": "Thudo"}}, 'characters: unknown character "Thudo", did you mean "Thuddo"'),
            ({"characters": {"prefab": "Thuddo"}}, 'characters: "Thuddo" needs "collects"'),
            ({"characters": {"prefab": "Thuddo", "position": "right"}}, "characters, position: expected an integer"),
            ({"characters": {"prefab": "Thuddo", "collects": {"Red": 3, "Blue": 3}}}, '"Thuddo" can only collect one colour'),
            ({"characters": {"prefab": "Pellisk", "collects": {"Red": 3}}}, '"Pellisk" does not support "collects"'),
            ({"characters": {"prefab": "Pellisk"}}, '"SurpriseBlocker", so "needs" must contain QVTile_Surprise'),
            ({"characters": {"prefab": "OktravexAlternative", "collects": {"Red": 3}}}, "must contain QVTile_Oktravex"),
            ({"characters": {"prefab": "DrevvikSplash", "collects": {}}}, '"DrevvikSplash" needs "collects"'),
            ({"characters": {"prefab": "MurKothWorm", "collects": {"Red": 3}}}, "the worm needs"),
            ({"over": {"floors": ["11", "", ""], "growth": [".z", "", ""]}}, "growth, row 1, column 2: a cell cannot be both"),
            ({"over": {"symbols": ["", "", ".aa."]}}, "row 3, column 2: a symbol must be covered by floors"),
            ({"over": {"symbols": ["aaa.", "", ""]}}, "row 1, column 1: the aspect ratio of a symbol"),
            ({"goals": {"symbols": 1}, "over": {"floors": ["ssss", "", ""], "symbols": ["a.ab", "", ""]}}, "each letter must bury"),
            ({"goals": {"destroy": "MetalBlocker"}, "legend": {"m": {"begins": ["any", "QVTile_Metal"]}}, "uses": "metal",
              "drawing": ["Mm"]}, "row 1, column 2: what has to be destroyed must be set by"),
            ({"legend": {"S": red}, "drawing": ["S..", "...", "..."]}, "row 1, column 1: .* match endlessly"),
            ({"legend": {"S": red}, "drawing": ["..SS", "...."]}, "row 1, column 3: .* match endlessly"),
            ({"legend": {".": {"spawner": {"then": ["Red", "Blue"]}}}}, "row 1, column 2: .* match endlessly"),
            ({"legend": checkered, "drawing": ["S S.", ".T..", "...."]}, "row 2, column 2: .* match endlessly"),
            ({"legend": {".": {"spawner": {"then": [["Red", "Blue"]]}}}}, "row 1, column 2: .* match endlessly"),
            ({"legend": {".": {"spawner": {"first": [[]]}}}}, "a rule needs at least one tile"),
            ({"difficulty": "hard"}, "difficulty: expected an integer"),
            ({"legend": {".": {"pieceValues": None}}}, ": invalid value"),
        ]:
            with self.subTest(message), self.assertRaisesRegex(Mistake, "01 Test.json.*" + message):
                self.make(**level)

    def test_reports_mistakes_in_the_list_of_chapters(self):
        usual = {"colors": 5, "goalPictures": {}, "everywhere": []}
        sound = {"version": 1, "usual": usual, "chapters": {"Moon": {"gates": {"12": {"keys": 5}}}}}
        for plan, message in [
            (sound, None),
            ({"verison": 1}, ': unknown key "verison", did you mean "version"'),
            ({"version": 1, "usual": usual}, ': missing key "chapters"'),
            (sound | {"version": "2"}, ", version: expected an integer"),
            (sound | {"usual": usual | {"musicQuantity": 1.0}}, ", usual, musicQuantity: expected an integer"),
            (sound | {"usual": {"colors": 5}}, ', usual: missing key "goalPictures"'),
            (sound | {"chapters": {"Moon": {"scnee": "Dunes"}}}, ', Moon: unknown key "scnee", did you mean "scene"'),
            (sound | {"chapters": {"Moon": {"gates": {"12": {"kesy": 5}}}}}, ', Moon, gates, 12: unknown key "kesy"'),
        ]:
            with self.subTest(message), tempfile.TemporaryDirectory(dir=".") as folder:
                path = Path(folder, "chapters.json")
                path.write_text(json.dumps(plan))
                if message:
                    with self.assertRaisesRegex(Mistake, "chapters.json" + message):
                        pack.read_plan(path)
                else:
                    self.assertEqual(pack.read_plan(path), plan)


unittest.main()

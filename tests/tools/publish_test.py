"""What publish refuses, and of what it warns. Takes the program and the built content."""

import json
import re
import shutil
import subprocess
import sys
import tempfile
import unittest
import zipfile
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
            if path.name in ("Json", "Localization", "Pelmar", "Promotion", "audio", "bundles", "data", "levels", "materials"):
                shutil.copytree(path, self.content / path.name, ignore_dangling_symlinks=True)
            else:
                (self.content / path.name).symlink_to(path.resolve())

    def publish(self):
        ending = subprocess.run([PROGRAM, self.content, self.server], stderr=subprocess.PIPE, text=True)
        return ending.returncode, ending.stderr

    def change(self, pattern, new, file="Json/Configuration.json"):
        path = self.content / file
        text, count = re.subn(pattern.encode(), new.encode("latin-1"), path.read_bytes(), count=1)
        self.assertEqual(count, 1)
        path.write_bytes(text)

    def published(self):
        return {path: path.read_bytes() for path in self.server.rglob("*") if path.is_file()}

    def assertRefused(self, *places):
        before = self.published()
        code, told = self.publish()
        self.assertEqual(code, 1)
        lines = told.splitlines()
        self.assertEqual(sorted(lines), sorted(set(lines)))  # each fault once
        for place in places:
            with self.subTest(place=place):
                self.assertRegex(told, place)
        self.assertEqual(self.published(), before)

    def test_what_the_game_would_not_understand_is_refused_with_its_place(self):
        self.assertEqual(self.publish(), (0, ""))
        texts, planet = "Localization/", "bundles/maps/vellumor/"
        for slips in (  # each list at once
            [
                ("Json/Configuration.json", PRICE, r'"cots": \1', r"Configuration\.json: .*cots"),
                ("Json/Levels.json", r'"movesToComplete": \d+', '"movesToComplete": 0', r"Levels\.json: .*coreMemories\[0\]: "),
                (texts + "home.csv", "\nloading,", '\nloading,"', r"home\.csv: line 2: "),
                (texts + "hub.csv", "\nmemory_drennos,", "\nmemory_drennos,On, ", r"hub\.csv: line 2: "),
                (texts + "items.csv", "\nfull_lives,", "\nfull_lives", r"items\.csv: line 2: "),
                (texts + "level.csv", "Jugadas", "Pr\xf3ximas", r"level\.csv: line 3: .*UTF-8"),
                (texts + "names.csv", "Spanish,", "French,", r"names\.csv: .*languages"),
                (texts + "store.csv", "Spanish,", "Castellano,", r'store\.csv: .*"Castellano"'),
                ("Pelmar/Resources.json", "sale.json", "sail.json", r"Resources\.json: starfall: .*sail\.json"),
                (planet + "scenes/Vellumor.json", '"Background",', '"Background"', r"Vellumor\.json: parse error at line 4"),
            ],
            [
                ("Json/Configuration.json", r'"MaxLives": \d+', '"MaxLives": 0', r"Configuration\.json: .*lives"),
                ("Pelmar/Resources.json", '"to": "20', '"to": "19', r"Resources\.json: starfall: it ends before it begins"),
                (texts + "links.csv", "\nhalvix_website,", "\nhalvix_site,", "no whole table"),
                (planet + "scenes/Vellumor.json", '"MapController"', '"MapControler"', r"Vellumor\.json: .*MapControler"),
            ],
            [
                ("Json/Configuration.json", '"maps/vellumor", "load', '"maps/velumor", "load', r"Configuration\.json: .*bundlesNeeded\[0\]: "),
                (texts + "TranslationVersion.txt", r"\d+", "new", r"TranslationVersion\.txt: "),
                (texts + "guide.csv", "\nguide_ysmerai_1,", "\nguide_ysmerai,", r'Dialogue\.json: characterDialog: .*"guide_ysmerai_1"'),
                (texts + "lessons.csv", "\nlesson_ray,", "\nlesson_rey,", r'drennos/Ray\.json: text: .*"lesson_ray"'),
            ],
            [(planet + "bundle.json", r'"needs": \["', r'"needs": ["no', '"maps/vellumor" needs "no')],
        ):
            before = {file: (self.content / file).read_bytes() for file, *_ in slips}
            for file, pattern, new, _ in slips:
                self.change(pattern, new, file)
            self.assertRefused(*[place for *_, place in slips])
            for file, text in before.items():
                (self.content / file).write_bytes(text)

    def test_a_copy_beside_its_original_and_texts_that_nobody_reads_are_refused(self):
        (self.content / "Localization/hub.ods").write_text("whoever likes a spreadsheet keeps one here")
        self.assertEqual(self.publish(), (0, ""))
        copies = {"Localization/general": ".csv", "data/windows/PausePopup": ".json"}
        for name, ending in copies.items():
            shutil.copy(self.content / (name + ending), self.content / f"{name} (copy){ending}")
        shutil.copy(self.content / "audio/UI/level.json", self.content / "audio/UI/level (copy).json")
        (self.content / "Localization/hub.csv").rename(self.content / "Localization/hub.CSV")
        self.assertRefused(*(rf"{name}\{ending}: .*{name} \(copy\)\{ending}" for name, ending in copies.items()),
                           r"UI/level\.json: another table", r"hub\.CSV: ")

    def test_settings_that_the_game_could_not_read_are_refused_with_their_place(self):
        for name, old, new, place in [
            ("services.json", '"no"', "false", '"restrictedProfile"'),
            ("services.json", '"play money"', '"a secret', "parse error at line (?!.*secret)"),
            ("services.json", '"contentServer":', '"contentSevrer":', 'there is no "contentServer"'),
            ("fonts.json", '",', '"', "parse error at line"),
            ("fonts.json", '"usual": {', '"usaul": {', 'there is no "usual/files"'),
            ("mixer.json", "{}", "", "parse error at line"),
        ]:
            path = self.content / name
            original, text = path.resolve(), path.read_text("utf-8")
            path.unlink()
            path.write_text(text.replace(old, new, 1), "utf-8")
            self.assertRefused(rf"(?m)^Error: {name}: {place}")
            path.unlink()
            path.symlink_to(original)

    def test_a_version_that_no_sale_could_name_is_refused(self):
        version = self.content / "BundleVersion.txt"
        version.unlink()
        for text in "v1.1", "2":
            version.write_text(text)
            self.assertRefused(rf'^Error: BundleVersion\.txt: .*, not "{text}"\n$')
        version.write_text("1.1\n")
        self.assertEqual(self.publish(), (0, ""))

    def test_a_copied_bundle_is_named_with_its_original(self):
        original = self.content / "bundles/characters/vellumor"
        shutil.copytree(original, f"{original} (copy)")
        self.assertRefused(r'^.*"characters/vellumor" stands in characters/vellumor \(copy\) too\n$')

    def test_names_that_lead_into_a_closed_bundle_are_refused_with_their_place(self):
        sales = self.content / "bundles/promotions"
        shutil.copytree(sales / "starfall/templates/Starfall", sales / "winter/templates/Winter")
        (sales / "winter/bundle.json").write_text("{}")
        self.change(r"\[.*\]", "[]", "bundles/maps/vellumor/bundle.json")
        self.change("hub/drennos", "starfall", "materials/hub/drennos.json")
        self.assertRefused(
            r'Winter/Page\.json: .*Image\.sprite.*: .*"starfall/sky"',
            r'Vellumor\.json: .*"templates/puppets/Pellisk"',
            r'materials/hub/drennos\.json: _MainTex: .*"starfall"')

    def test_a_board_that_cannot_be_built_is_refused_with_its_place(self):
        path = self.content / "levels/drennosLevels.zip"
        with zipfile.ZipFile(path) as pack:
            levels = {name: pack.read(name) for name in pack.namelist()}
        name = list(levels)[4]
        levels[name] = re.sub(rb'"MaxBoardColors":\d', b'"MaxBoardColors":8', levels[name])
        with zipfile.ZipFile(path, "w") as pack:
            for each, layout in levels.items():
                pack.writestr(each, layout)
        self.assertRefused(f"levels/Drennos/{name}: " + r"boards\[0\]: a board has 1 to 7 colours")

    def test_a_sale_that_no_game_would_take_is_refused_and_one_for_other_versions_is_not(self):
        path = self.content / "Pelmar/Resources.json"
        (own,) = json.loads(re.sub("//.*", "", path.read_text("utf-8"))).values()
        coming, over = own | {"minVersion": "9.0"}, own | {"minVersion": "0.1", "maxVersion": "0.9.9"}
        trial = {"uid": "music", "group": "1"}
        path.write_text(json.dumps({"now": own | {"maxVersion": "8.9"}, "coming": coming, "over": over, "trial": trial}))
        self.assertEqual(self.publish(), (0, ""))
        slips = {
            "version": "1.1", "minVersion": "", "maxVersion": "0.9", "item_class": "promotoin", "uid": "", "to": "soon",
            "promotion": "../starfall/sale.json",
        }
        sales = {key: own | {"uid": key, key: slip} for key, slip in slips.items()}
        shutil.copytree(self.content / "Promotion/starfall", self.content / "Promotion/copy")
        path.write_text(json.dumps(sales | {"now": own, "again": own, "copy": own | {"uid": "copy"}}))
        self.assertRefused(*(rf"Resources\.json: {key}: [^/]*{key}" for key in slips), r"again: another sale .*starfall",
                           r"copy/sale\.json has the uid of another sale")

    def test_the_build_publishes_after_a_change_anywhere_in_the_content(self):
        asked = subprocess.check_output(["ninja", "-C", CONTENT.parent, "-t", "query", "server.done"], text=True)
        self.assertIn("/content/templates/SoundManager.json\n", asked)

    def test_players_find_a_whole_publication_at_any_time(self):
        self.assertEqual(self.publish(), (0, ""))
        files = self.published()
        (production,) = self.server.rglob("Production")
        left = production.with_name("Production.next") / "Json/Configuration.json"  # by a run that was killed
        left.parent.mkdir(parents=True)
        left.touch()
        both = [subprocess.Popen([PROGRAM, self.content, self.server]) for _ in range(2)]
        for publishing in both:
            self.addCleanup(publishing.wait)
        while any(publishing.poll() is None for publishing in both):
            self.assertEqual([path for path in files if not path.exists()], [])
        self.assertEqual([publishing.returncode for publishing in both], [0, 0])
        self.assertEqual(self.published(), files)

    def test_a_change_without_a_higher_version_is_told_until_it_has_one(self):
        self.assertEqual(self.publish(), (0, ""))
        self.change(PRICE, '"packageCost": 12345')
        for _ in range(2):
            self.assertIsTold()
        self.change(r'"version": \d+', '"version": 77')
        self.assertEqual(self.publish(), (0, ""))
        for lower in 5, 76:
            self.change(r'"version": \d+', f'"version": {lower}')
            self.assertIsTold("77")
        self.change(r'"version": \d+', '"version": 78')
        self.assertEqual(self.publish(), (0, ""))

    def test_a_tile_that_games_of_this_version_may_lack_is_told_and_a_changed_template_is_not(self):
        self.assertEqual(self.publish(), (0, ""))
        templates, version = self.content / "templates", self.content / "BundleVersion.txt"
        templates.unlink()
        shutil.copytree(CONTENT / "templates", templates, ignore_dangling_symlinks=True)
        version.unlink()
        shutil.copy(CONTENT / version.name, version)
        for name in "board/QVTile_Metal", "windows/AboutPopup":
            self.change(r"\}\s*$", ', "active": true}', f"templates/{name}.json")
        shutil.copy(templates / "windows/AboutPopup.json", templates / "windows/NewPopup.json")
        self.assertEqual(self.publish(), (0, ""))
        shutil.copy(templates / "board/QVTile_Metal.json", templates / "board/QVTile_OfThisTest.json")
        for _ in range(2):
            code, told = self.publish()
            self.assertEqual(code, 0)
            self.assertRegex(told, r"^Warning: templates/board/QVTile_OfThisTest\.json .*content/BundleVersion\.txt.*\n$")
        version.write_text("9_0_0")
        self.assertEqual(self.publish(), (0, ""))

    def test_a_changed_price_for_money_is_told_until_the_game_has_a_higher_version(self):
        for name in "billing.json", "BundleVersion.txt":
            (self.content / name).unlink()
            shutil.copy(CONTENT / name, self.content / name)
        self.assertEqual(self.publish(), (0, ""))
        self.change("^//", "// Bells and whistles.\n//", "billing.json")
        self.assertEqual(self.publish(), (0, ""))
        self.change('"0.99"', '"1.99"', "billing.json")
        for _ in range(2):
            code, told = self.publish()
            self.assertEqual(code, 0)
            self.assertRegex(told, r"^Warning: content/billing\.json .*content/BundleVersion\.txt.*\n$")
        (self.content / "BundleVersion.txt").write_text("9_0_0")
        self.assertEqual(self.publish(), (0, ""))

    def assertIsTold(self, version=r"\d+"):
        code, told = self.publish()
        self.assertEqual(code, 0)
        self.assertRegex(told, rf"prices and settings have changed: .*content/Json/Configuration\.json than {version}\n")


unittest.main(argv=sys.argv[:1])

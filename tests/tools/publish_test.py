"""The errors and warnings of publish. Takes the paths of the program and of the built content."""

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


class PublishTest(unittest.TestCase):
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

    def assertRejected(self, *places):
        before = self.published()
        code, output = self.publish()
        self.assertEqual(code, 1)
        lines = output.splitlines()
        self.assertEqual(sorted(lines), sorted(set(lines)))  # no error is reported twice
        for place in places:
            with self.subTest(place=place):
                self.assertRegex(output, place)
        self.assertEqual(self.published(), before)

    def test_rejects_invalid_content_with_its_position(self):
        self.assertEqual(self.publish(), (0, ""))
        texts, planet = "Localization/", "bundles/maps/vellumor/"
        for mistakes in (  # the mistakes of each list are tested together
            [
                ("Json/Configuration.json", PRICE, r'"cots": \1', r"Configuration\.json: .*cots"),
                ("Json/Levels.json", r'"movesToComplete": \d+', '"movesToComplete": 0', r"Levels\.json: .*coreMemories\[0\]: "),
                (texts + "home.csv", "\nloading,", '\nloading,"', r"home\.csv: line 2: "),
                (texts + "hub.csv", "\nmemory_drennos,", "\nmemory_drennos,On, ", r"hub\.csv: line 2: "),
                (texts + "items.csv", "\nfull_lives,", "\nfull_lives", r"items\.csv: line 2: "),
                (texts + "level.csv", "Jugadas", "Pr\xf3ximas", r"level\.csv: line 3: .*UTF-8"),
                (texts + "names.csv", "Spanish,", "French,", r"names\.csv: .*languages"),
                (texts + "store.csv", "Spanish,", "Castellano,", r'store\.csv: .*"Castellano"'),
                ("Pelmar/Resources.json", '"sale.json"', '"sail.json"', r"Resources\.json: starfall: .*sail\.json"),
                (planet + "scenes/Vellumor.json", '"Background",', '"Background"', r"Vellumor\.json: parse error at line \d+, column 12"),
            ],
            [
                ("Json/Configuration.json", r'"MaxLives": \d+', '"MaxLives": 0', r"Configuration\.json: .*lives"),
                ("Pelmar/Resources.json", '"to": "20', '"to": "19', r'Resources\.json: starfall: "to" must be later than "from"'),
                (texts + "links.csv", "\nhalvix_website,", "\nhalvix_site,", "incomplete or invalid table"),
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
            before = {file: (self.content / file).read_bytes() for file, *_ in mistakes}
            for file, pattern, new, _ in mistakes:
                self.change(pattern, new, file)
            self.assertRejected(*[place for *_, place in mistakes])
            for file, text in before.items():
                (self.content / file).write_bytes(text)

    def test_rejects_copied_files_and_unused_texts(self):
        (self.content / "Localization/hub.ods").write_text("spreadsheets may be kept here")
        self.assertEqual(self.publish(), (0, ""))
        copies = {"Localization/general": ".csv", "data/windows/PausePopup": ".json"}
        for name, ending in copies.items():
            shutil.copy(self.content / (name + ending), self.content / f"{name} (copy){ending}")
        shutil.copy(self.content / "audio/UI/level.json", self.content / "audio/UI/level (copy).json")
        (self.content / "Localization/hub.csv").rename(self.content / "Localization/hub.CSV")
        self.assertRejected(*(rf"{name}\{ending}: .*{name} \(copy\)\{ending}" for name, ending in copies.items()),
                            r"UI/level\.json: .* already defined in another table", r"hub\.CSV: ")

    def test_rejects_invalid_settings_with_their_position(self):
        for name, old, new, place in [
            ("services.json", '"no"', "false", '"restrictedProfile"'),
            ("services.json", '"play money"', '"a secret', "parse error at line (?!.*secret)"),
            ("services.json", '"contentServer":', '"contentSevrer":', 'missing "contentServer"'),
            ("fonts.json", '",', '"', "parse error at line"),
            ("fonts.json", '"usual": {', '"usaul": {', 'missing "usual/files"'),
            ("mixer.json", "{}", "", "parse error at line"),
        ]:
            path = self.content / name
            original, text = path.resolve(), path.read_text("utf-8")
            path.unlink()
            path.write_text(text.replace(old, new, 1), "utf-8")
            self.assertRejected(rf"(?m)^Error: {name}: {place}")
            path.unlink()
            path.symlink_to(original)

    def test_rejects_invalid_version_of_the_game(self):
        version = self.content / "BundleVersion.txt"
        version.unlink()
        for text in "v1.1", "2":
            version.write_text(text)
            self.assertRejected(rf'^Error: BundleVersion\.txt: .*, got "{text}"\n$')
        version.write_text("1.1\n")
        self.assertEqual(self.publish(), (0, ""))

    def test_rejects_copied_bundles(self):
        original = self.content / "bundles/characters/vellumor"
        shutil.copytree(original, f"{original} (copy)")
        self.assertRejected(r'^.*"characters/vellumor" also exists in characters/vellumor \(copy\)\n$')

    def test_rejects_references_to_bundles_that_are_not_open(self):
        sales = self.content / "bundles/promotions"
        shutil.copytree(sales / "starfall/templates/Starfall", sales / "winter/templates/Winter")
        (sales / "winter/bundle.json").write_text("{}")
        self.change(r"\[.*\]", "[]", "bundles/maps/vellumor/bundle.json")
        self.change("hub/drennos", "starfall", "materials/hub/drennos.json")
        self.assertRejected(
            r'Winter/Page\.json: .*Image\.sprite.*: .*"starfall/sky"',
            r'Vellumor\.json: .*"templates/puppets/Pellisk"',
            r'materials/hub/drennos\.json: _MainTex: .*"starfall"')

    def test_rejects_invalid_boards_with_their_position(self):
        path = self.content / "levels/drennosLevels.zip"
        with zipfile.ZipFile(path) as pack:
            levels = {name: pack.read(name) for name in pack.namelist()}
        name = list(levels)[4]
        levels[name] = re.sub(rb'"MaxBoardColors":\d', b'"MaxBoardColors":8', levels[name])
        with zipfile.ZipFile(path, "w") as pack:
            for each, layout in levels.items():
                pack.writestr(each, layout)
        self.assertRejected(f"levels/Drennos/{name}: " + r"boards\[0\]: the number of colours must be between 1 and 7")

    def test_rejects_unknown_tile_values_with_their_location(self):
        path = self.content / "levels/drennosLevels.zip"
        with zipfile.ZipFile(path) as pack:
            levels = {name: pack.read(name) for name in pack.namelist()}
        with zipfile.ZipFile(path, "w") as pack:
            for name, layout in levels.items():
                pack.writestr(name, layout.replace(b'"Name":"NumLayers"', b'"Name":"NumLayer"'))
        self.assertRejected(r'levels/Drennos/.*\.json: board 1, row \d, column \d: \w+ has no value "NumLayer"')

    def test_rejects_invalid_sales_but_accepts_those_for_other_versions(self):
        path = self.content / "Pelmar/Resources.json"
        (own,) = json.loads(re.sub("//.*", "", path.read_text("utf-8"))).values()
        coming, over = own | {"minVersion": "9.0"}, own | {"minVersion": "0.1", "maxVersion": "0.9.9"}
        trial = {"uid": "music", "group": "1"}
        path.write_text(json.dumps({"now": own | {"maxVersion": "8.9"}, "coming": coming, "over": over, "trial": trial}))
        self.assertEqual(self.publish(), (0, ""))
        mistakes = {
            "version": "1.1", "minVersion": "", "maxVersion": "0.9", "item_class": "promotoin", "uid": "", "to": "soon",
            "promotion": "../starfall/sale.json",
        }
        sales = {key: own | {"uid": key, key: mistake} for key, mistake in mistakes.items()}
        shutil.copytree(self.content / "Promotion/starfall", self.content / "Promotion/copy")
        path.write_text(json.dumps(sales | {"now": own, "again": own, "copy": own | {"uid": "copy"}}))
        self.assertRejected(*(rf"Resources\.json: {key}: [^/]*{key}" for key in mistakes), r"again: another sale .*starfall",
                            r"copy/sale\.json has the same uid as another sale")

    def test_unreadable_remote_values_are_rejected(self):
        path = self.content / "Pelmar/Resources.json"
        lives = {"uid": "lives", "item_class": "value", "minVersion": "1.0", "settings.MaxLives": "7"}
        for name, value in ("initialData.softCoins", "100 discs"), ("settings.MaxLive", "7"):
            path.write_text(json.dumps({"lives": lives, "mistake": lives | {name: value}}))
            self.assertRejected(name)
        path.write_text(json.dumps({"lives": lives, "coming": lives | {name: value, "minVersion": "9.0"}}))
        self.assertEqual(self.publish(), (0, ""))

    def test_build_publishes_after_any_change_of_the_content(self):
        asked = subprocess.check_output(["ninja", "-C", CONTENT.parent, "-t", "query", "server.done"], text=True)
        self.assertIn("/content/templates/SoundManager.json\n", asked)

    def test_published_files_are_complete_at_any_time(self):
        self.assertEqual(self.publish(), (0, ""))
        files = self.published()
        (production,) = self.server.rglob("Production")
        left = production.with_name("Production.next") / "Json/Configuration.json"  # left by a killed run
        left.parent.mkdir(parents=True)
        left.touch()
        both = [subprocess.Popen([PROGRAM, self.content, self.server]) for _ in range(2)]
        for publishing in both:
            self.addCleanup(publishing.wait)
        while any(publishing.poll() is None for publishing in both):
            self.assertEqual([path for path in files if not path.exists()], [])
        self.assertEqual([publishing.returncode for publishing in both], [0, 0])
        self.assertEqual(self.published(), files)

    def test_warns_until_a_changed_configuration_has_a_higher_version(self):
        self.assertEqual(self.publish(), (0, ""))
        self.change(PRICE, '"packageCost": 12345')
        for _ in range(2):
            self.assertWarned()
        self.change(r'"version": \d+', '"version": 77')
        self.assertEqual(self.publish(), (0, ""))
        for lower in 5, 76:
            self.change(r'"version": \d+', f'"version": {lower}')
            self.assertWarned("77")
        self.change(r'"version": \d+', '"version": 78')
        self.assertEqual(self.publish(), (0, ""))

    def test_warns_about_new_tiles_but_not_about_changed_templates(self):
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
            code, output = self.publish()
            self.assertEqual(code, 0)
            self.assertRegex(output, r"^Warning: templates/board/QVTile_OfThisTest\.json .*content/BundleVersion\.txt.*\n$")
        version.write_text("9_0_0")
        self.assertEqual(self.publish(), (0, ""))

    def test_warns_about_changed_prices_until_the_game_has_a_higher_version(self):
        for name in "billing.json", "BundleVersion.txt":
            (self.content / name).unlink()
            shutil.copy(CONTENT / name, self.content / name)
        self.assertEqual(self.publish(), (0, ""))
        self.change("^//", "// Bells and whistles.\n//", "billing.json")
        self.assertEqual(self.publish(), (0, ""))
        self.change('"0.99"', '"1.99"', "billing.json")
        for _ in range(2):
            code, output = self.publish()
            self.assertEqual(code, 0)
            self.assertRegex(output, r"^Warning: content/billing\.json .*content/BundleVersion\.txt.*\n$")
        (self.content / "BundleVersion.txt").write_text("9_0_0")
        self.assertEqual(self.publish(), (0, ""))

    def assertWarned(self, version=r"\d+"):
        code, output = self.publish()
        self.assertEqual(code, 0)
        self.assertRegex(output, rf"prices and settings have changed: .*content/Json/Configuration\.json above {version}\n")


unittest.main(argv=sys.argv[:1])

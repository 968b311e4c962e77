"""The content that the build puts beside the programs, tested in a small project. Takes the path of the atlas tool."""

import shutil
import subprocess
import sys
import tempfile
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
TOOL = Path(sys.argv.pop()).resolve()
PROJECT = f"""
cmake_minimum_required(VERSION 3.25)
project(small LANGUAGES NONE)
set(Python3_EXECUTABLE "{sys.executable}")
add_executable(atlas IMPORTED)
set_target_properties(atlas PROPERTIES IMPORTED_LOCATION "{TOOL}")
include("{ROOT}/cmake/Files.cmake")
include("{ROOT}/cmake/Content.cmake")
list_files(sources GLOB_RECURSE src/*.cpp)
add_custom_target(drawings DEPENDS ${{atlases}} ${{sources}})
"""
DRAWING = '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><rect width="9" height="9"/></svg>'
TEMPORARY_FILES = [".{}.swp", ".~lock.{}#", "._{}", "#{}#", "{}~", "{}.orig", "{}.rej", "{}.bak", "Thumbs.db", ".DS_Store"]


class BuiltContentTest(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.project = Path(folder.name, ".games/small")
        self.write("CMakeLists.txt", PROJECT)
        for file in "src/main.cpp", "content/fonts.json", "content/Json/Configuration.json", "content/levels/Moon/01 Dust.json":
            self.write(file, "{}")
        for planet in "moon", "mars":
            self.write(f"content/bundles/maps/{planet}/bundle.json", "{}")
            self.write(f"content/bundles/maps/{planet}/templates/Crater.json", "{}")
        for folder in "art/rocks", "art/stars", "art/clouds", "bundles/maps/moon/art/sky", "bundles/maps/mars/art/dust":
            self.write(f"content/{folder}/grey.svg", DRAWING)
            self.write(f"content/{folder}/wide.svg", DRAWING)
            self.write(f"content/{folder}/atlas.json", '{"sprites": {"wide": {"single": true}}}')

    def write(self, name, text):
        path = self.project / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text)

    def build(self, name="build"):
        """Builds the content and returns its files with their modification times. Levels are omitted, as they need all content."""
        folder = self.project / name
        if not folder.exists():
            subprocess.run(["cmake", "-G", "Ninja", "-S", self.project, "-B", folder], check=True, stdout=subprocess.DEVNULL)
        subprocess.run(["cmake", "--build", folder, "--target", "drawings"], check=True, stdout=subprocess.DEVNULL)
        files = [path for path in (folder / "content").rglob("*") if path.is_symlink() or path.is_file()]
        return {str(path.relative_to(folder)): path.is_file() and path.stat().st_mtime_ns for path in files}

    def test_ignores_temporary_files_of_editors(self):
        before = self.build()
        for file in [path for top in ("src", "content") for path in (self.project / top).rglob("*.*")]:
            for name in TEMPORARY_FILES:
                file.with_name(name.format(file.name)).write_text("nonsense")
            file.with_name(f".#{file.name}").symlink_to("somebody@somewhere.1:2")
        self.write("content/bundles/maps/moon.orig/bundle.json", "{}")
        self.write("content/art/rocks~/grey.svg", DRAWING)
        self.assertEqual(self.build(), before)

    def test_recovers_from_a_broken_drawing(self):
        before = self.build()
        self.write("content/art/rocks/new.svg", "<svg")
        with self.assertRaises(subprocess.CalledProcessError):
            self.build()
        (self.project / "content/art/rocks/new.svg").unlink()
        self.assertEqual(self.build(), before)

    def test_removes_deleted_files_from_the_build(self):
        self.build()
        self.write("content/art/rocks/atlas.json", "{}")
        (self.project / "content/art/clouds/atlas.json").unlink()
        for old, new in {
            "fonts.json": "layers.json",
            "art/rocks/wide.svg": "art/rocks/broad.svg",
            "art/stars": "art/comets",
            "bundles/maps/moon/art/sky": "art/sky",
            "bundles/maps/moon/templates": "bundles/maps/moon/scenes",
            "bundles/maps/mars": "bundles/mars",
        }.items():
            (self.project / "content" / old).rename(self.project / "content" / new)
        self.write("build/content/levels/sunLevels.zip", "")
        self.assertEqual(sorted(self.build()), sorted(self.build("fresh")))

    def test_replaces_copied_folders_by_links(self):
        self.write("content/scenes/Hub.json", "{}")
        self.build()
        scenes = self.project / "build/content/scenes"
        scenes.unlink()
        shutil.copytree(self.project / "content/scenes", scenes)
        subprocess.run(["cmake", self.project / "build"], check=True, stdout=subprocess.DEVNULL)
        self.assertTrue(scenes.is_symlink())


unittest.main()

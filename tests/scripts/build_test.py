"""Tests scripts/build and ./play: parallel builds, old files, an upgraded system, little memory, no home folder, other users."""

import fcntl
import os
import re
import shutil
import subprocess
import tempfile
import time
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
# Replaces the real program.
CMAKE = """#!/bin/sh
echo "$@" >>log
"""
# A small project for the real CMake.
PROJECT = """cmake_minimum_required(VERSION 3.25)
project(small NONE)
set(drawing ${CMAKE_SOURCE_DIR}/drawing)
add_custom_command(OUTPUT atlas DEPENDS ${drawing}
  COMMAND cmake -E copy ${drawing} picture COMMAND sh ${CMAKE_SOURCE_DIR}/meanwhile COMMAND cmake -E copy picture atlas)
add_custom_target(art ALL DEPENDS atlas)
"""


class BuildTest(unittest.TestCase):
    def setUp(self):
        self.addCleanup(os.umask, os.umask(0o022))  # other users need access
        folder = tempfile.TemporaryDirectory(suffix=" with a space")
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        self.folder.chmod(0o755)
        self.script, cmake = self.folder / "scripts/build", self.folder / "cmake"
        self.script.parent.mkdir()
        for script in "build", "which-clang":
            os.chmod(shutil.copy(ROOT / "scripts" / script, self.script.parent), 0o755)
        cmake.write_text(CMAKE)
        cmake.chmod(0o755)
        self.environment = {"PATH": f"{self.folder}:{os.environ['PATH']}"}

    def build(self, **how):
        return subprocess.Popen([self.script, "release"], env=self.environment, text=True, stderr=subprocess.PIPE, **how)

    def begin_small_project(self):
        (self.folder / "cmake").unlink()
        shutil.copy(ROOT / "CMakePresets.json", self.folder)
        (self.folder / "CMakeLists.txt").write_text(PROJECT)
        (self.folder / "meanwhile").touch()

    def test_waits_for_another_build(self):
        (self.folder / "build").mkdir()
        with open(self.folder / "build/release.lock", "w") as other:
            fcntl.flock(other, fcntl.LOCK_EX | fcntl.LOCK_NB)
            waiting = self.build()
            self.assertIn("Waiting", waiting.stderr.readline())
            self.assertFalse((self.folder / "log").exists())
        self.assertEqual(waiting.communicate()[1], "")
        self.assertEqual((self.folder / "log").read_text(), "--preset release\n--build --preset release\n")

    def test_waits_for_processes_of_a_killed_build(self):
        (self.folder / "cmake").write_text(
            "#!/bin/sh\ntouch begun\nfor i in $(seq 50); do if [ -e end ]; then break; fi; sleep 0.1; done\n")
        killed = self.build()
        while not (self.folder / "begun").exists():
            time.sleep(0.01)
        killed.kill()
        waiting = self.build()
        self.assertIn("Waiting", waiting.stderr.readline())
        (self.folder / "end").touch()
        self.assertEqual((waiting.communicate()[1], waiting.returncode), ("", 0))
        killed.communicate()

    def test_builds_changed_files_with_old_dates(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        for drawn in "old", "new":
            drawing.write_text(drawn)
            os.utime(drawing, (1, 1))  # like a file from an archive
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), drawn)

    def test_builds_files_that_changed_during_the_last_build(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        drawing.write_text("old")
        (self.folder / "meanwhile").write_text(f"printf new >'{drawing}'")
        for built in "old", "new":
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), built)

    def test_builds_in_a_folder_that_was_moved(self):
        self.begin_small_project()
        (self.folder / "drawing").write_text("coin")
        self.assertEqual(self.build().communicate()[1], "")
        moved = self.folder / "moved"
        moved.mkdir()
        for file in "CMakeLists.txt", "CMakePresets.json", "build", "drawing", "meanwhile", "scripts":
            (self.folder / file).rename(moved / file)
        (moved / "drawing").write_text("gem")
        subprocess.run([moved / "scripts/build", "release"], env=self.environment, check=True)
        self.assertEqual((moved / "build/release/atlas").read_text(), "gem")

    def test_refuses_to_build_in_the_source_folder(self):
        self.begin_small_project()
        shutil.copy(ROOT / "CMakeLists.txt", self.folder)
        (self.folder / "content").mkdir()
        build = subprocess.run(["cmake", "."], cwd=self.folder, text=True, capture_output=True)
        self.assertIn("Start ./play", build.stderr)

    def test_reports_why_cmake_failed(self):
        (self.folder / "cmake").write_text("#!/bin/sh\necho No links on this disk >&2; exit 1\n")
        self.assertEqual(self.build().communicate()[1], "No links on this disk\n")

    def test_uses_the_clang_of_an_upgraded_system(self):
        self.begin_small_project()
        project = (ROOT / "CMakeLists.txt").read_text()
        (self.folder / "CMakeLists.txt").write_text(project[:project.index("set(CMAKE_CXX_STANDARD")])
        built = self.folder / "build/release"
        self.assertEqual(self.build().communicate()[1], "")
        compiler = next(built.glob("CMakeFiles/*/CMakeCXXCompiler.cmake"))
        clang = re.search(r'CMAKE_CXX_COMPILER "(.*)"', compiler.read_text()).group(1)
        for file in compiler, built / "CMakeCache.txt":
            file.write_text(file.read_text().replace(clang, "/usr/bin/clang++-13"))
        compiler.parent.rename(built / "CMakeFiles/3.18.4")  # each Debian release has a different version of CMake
        self.assertEqual(self.build().communicate()[1], "")
        self.assertIn(f'CMAKE_CXX_COMPILER "{clang}"', compiler.read_text())

    def test_compiles_for_a_user_without_a_home(self):
        (self.folder / "cmake").write_text(
            "#!/bin/sh\ntouch empty.cpp; ccache /usr/bin/clang++$(scripts/which-clang) -c empty.cpp -o empty.o\n")
        as_unknown_user = ["unshare", "--map-user=4321"]  # has no name and no home folder
        if subprocess.run([*as_unknown_user, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("user namespaces are not available")
        for home in {}, {"HOME": "/nonexistent"}:
            with self.subTest(home):
                subprocess.run([*as_unknown_user, self.script, "release"], check=True, env=self.environment | home)

    def test_limits_the_number_of_compilers_to_the_free_memory(self):
        (self.folder / "cmake").write_text('#!/bin/sh\necho "$CMAKE_BUILD_PARALLEL_LEVEL" >jobs\n')
        memory = self.folder / "meminfo"
        memory.touch()
        pretend = ["unshare", "--map-root-user", "--mount", "sh", "-euc", 'mount --bind "$0" /proc/meminfo; exec "$@"', memory]
        if subprocess.run([*pretend, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("user namespaces are not available")
        cores = len(os.sched_getaffinity(0))
        for free, wish, jobs in (0, "", 1), (1300000, "", min(2, cores)), (0, "5", 5), (10**9, "", cores):
            memory.write_text(f"MemAvailable: {free} kB\n")
            subprocess.run([*pretend, self.script, "release"], check=True,
                           env=self.environment | {"CMAKE_BUILD_PARALLEL_LEVEL": wish})
            self.assertEqual((self.folder / "jobs").read_text(), f"{jobs}\n")

    def test_leaves_the_build_to_the_owner_of_the_folder(self):
        try:
            subprocess.run("true", user="nobody")
        except OSError:
            self.skipTest("only root can become another user")
        shutil.copy(ROOT / "play", self.folder)
        game, packages = self.folder / "build/release/quorvane", self.script.with_name("install-packages")
        game.parent.mkdir(parents=True)
        game.write_text("#!/bin/sh\necho playing\n")
        packages.write_text("#!/bin/sh\n")
        for program in game, packages:
            program.chmod(0o755)

        def play(user):
            return subprocess.check_output([self.folder / "play"], env=self.environment, user=user, text=True)

        self.assertEqual(play("nobody"), "playing\n")
        self.assertFalse((self.folder / "log").exists())
        for file in self.folder, *self.folder.rglob("*"):
            shutil.chown(file, "nobody")
        self.assertEqual(play("root"), "playing\n")  # as with sudo
        self.assertEqual((self.folder / "log").owner(), "nobody")


if __name__ == "__main__":
    unittest.main()

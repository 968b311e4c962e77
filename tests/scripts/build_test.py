"""What would break a build, or leave it as it was: another at once, odd dates, little memory, somebody else's files."""

import fcntl
import os
import shutil
import subprocess
import tempfile
import time
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
# In place of the real one. It leaves something behind in the background.
CMAKE = """#!/bin/sh
sleep 20 >/dev/null 2>&1 &
echo "$@" >>log
"""
# For the real one.
PROJECT = """cmake_minimum_required(VERSION 3.25)
project(small NONE)
set(drawing ${CMAKE_SOURCE_DIR}/drawing)
add_custom_command(OUTPUT atlas DEPENDS ${drawing}
  COMMAND cmake -E copy ${drawing} picture COMMAND sh ${CMAKE_SOURCE_DIR}/meanwhile COMMAND cmake -E copy picture atlas)
add_custom_target(art ALL DEPENDS atlas)
"""


class BuildTest(unittest.TestCase):
    def setUp(self):
        self.addCleanup(os.umask, os.umask(0o022))  # other users must get in, whatever root is used to
        folder = tempfile.TemporaryDirectory(suffix=" with a space")
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        self.script, cmake = self.folder / "scripts/build", self.folder / "cmake"
        self.script.parent.mkdir()
        for script in "build", "which-clang":
            os.chmod(shutil.copy(ROOT / "scripts" / script, self.script.parent), 0o755)
        cmake.write_text(CMAKE)
        cmake.chmod(0o755)

    def build(self, *wishes, **how):
        path = f"{self.folder}:{os.environ['PATH']}"
        return subprocess.Popen([self.script, "release", *wishes], env={"PATH": path}, text=True, stderr=subprocess.PIPE,
                                **how)

    def begin_small_project(self):
        (self.folder / "cmake").unlink()
        shutil.copy(ROOT / "CMakePresets.json", self.folder)
        (self.folder / "CMakeLists.txt").write_text(PROJECT)
        (self.folder / "meanwhile").touch()

    def test_waits_for_another_build_and_for_nothing_else(self):
        log = self.folder / "log"
        self.assertEqual(self.build().communicate()[1], "")
        with open(self.folder / "build/release.lock", "w") as other:
            fcntl.flock(other, fcntl.LOCK_EX | fcntl.LOCK_NB)
            log.unlink()
            waiting = self.build()
            self.assertIn("Waiting", waiting.stderr.readline())
            self.assertFalse(log.exists())
        self.assertEqual(waiting.communicate()[1], "")
        self.assertEqual(log.read_text(), "--preset release\n--build --preset release\n")

    def test_waits_for_what_a_killed_one_has_left_running(self):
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

    def test_builds_what_looks_older_than_the_last_build(self):
        drawing = self.script.with_name("coin.svg")
        drawing.touch()
        os.utime(drawing, (1, 1))
        self.assertEqual(self.build().communicate()[1], "")
        self.assertEqual(drawing.stat().st_mtime, 1)
        os.utime(drawing, (2, 2))
        (self.folder / "build/release/.ninja_log").touch()  # and the clock was behind when it came
        self.assertEqual(self.build().communicate()[1], "")
        self.assertGreater(drawing.stat().st_mtime, 2)

    def test_builds_what_changed_while_it_was_built(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        drawing.write_text("old")
        (self.folder / "meanwhile").write_text(f"printf new >'{drawing}'")
        for built in "old", "new":
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), built)

    def test_builds_anew_where_nothing_tells_what_has_changed(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        for drawn in "old", "new":
            drawing.write_text(drawn)
            os.utime(drawing, (1, 1))  # as an archive has it
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), drawn)
            (self.folder / "build/release.sources").unlink()

    def test_outlives_a_clock_that_was_ahead(self):
        self.begin_small_project()
        drawing, built = self.folder / "drawing", self.folder / "build/release"
        drawing.write_text("old")
        self.assertEqual(self.build().communicate()[1], "")
        ahead = time.time() + 7200
        for file in filter(Path.is_file, self.folder.rglob("*")):
            os.utime(file, (ahead, ahead))
        subprocess.run(["ninja", "-C", built, "-t", "restat"], check=True)  # its log tells the same dates
        drawing.write_text("new")
        build = self.build()
        self.assertEqual((build.communicate()[1], build.returncode), ("", 0))
        self.assertEqual((built / "atlas").read_text(), "new")

    def test_builds_anew_what_was_lost_as_the_power_went(self):
        self.begin_small_project()
        (self.folder / "drawing").write_text("coin")
        self.assertEqual(self.build().communicate()[1], "")
        picture, lock = self.folder / "build/release/picture", self.folder / "build/release/home-1/quorvane.lock"
        lock.parent.mkdir()
        lock.touch()  # of a game that is running
        for lost in "", "\0" * 5000:
            picture.write_text(lost)
            picture.chmod(0o755)
            os.utime(picture, (1, 1))
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual(picture.read_text(), "coin")
        self.assertTrue(lock.exists())

    def test_removes_no_content_but_that_of_a_build(self):
        self.begin_small_project()
        shutil.copy(ROOT / "CMakeLists.txt", self.folder)
        (self.folder / "content").mkdir()
        build = subprocess.run(["cmake", "."], cwd=self.folder, text=True, capture_output=True)
        self.assertIn("Start ./play", build.stderr)

    def test_builds_a_copy_with_folders_in_place_of_links(self):
        copied = self.folder / "build/release/content/scenes"
        copied.mkdir(parents=True)
        self.assertEqual(self.build().communicate()[1], "")
        self.assertFalse(copied.exists())

    def test_tells_why_no_build_can_begin(self):
        (self.folder / "cmake").write_text(
            "#!/bin/sh\nif [ -e build/release/content ]; then echo A build here would remove it >&2; exit 1; fi\n"
            "mkdir build/release/content; echo No links on this disk >&2; exit 1\n")
        self.assertEqual(self.build().communicate()[1], "No links on this disk\n")

    def test_begins_anew_with_the_clang_of_an_upgraded_system(self):
        clang = subprocess.check_output([self.script.with_name("which-clang")], text=True).strip()
        cache = self.folder / "build/release/CMakeCache.txt"
        cache.parent.mkdir(parents=True)
        for left, stays in (clang, True), ("-15", False):
            cache.write_text(f"CMAKE_CXX_COMPILER:STRING=/usr/bin/clang++{left}\n")
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual(cache.exists(), stays)

    def test_looks_for_libraries_anew_only_after_a_change_of_where_to_look(self):
        cache = self.folder / "build/release/CMakeCache.txt"
        clang = subprocess.check_output([self.script.with_name("which-clang")], text=True).strip()
        (self.folder / "CMakePresets.json").touch()
        self.assertEqual(self.build().communicate()[1], "")
        cache.write_text(f"CMAKE_CXX_COMPILER:STRING=/usr/bin/clang++{clang}\n")
        self.assertEqual(self.build().communicate()[1], "")
        self.assertTrue(cache.exists())
        os.utime(cache, (1, 1))
        self.assertEqual(self.build().communicate()[1], "")
        self.assertFalse(cache.exists())

    def test_does_without_the_compilers_cache_where_that_may_not_write(self):
        (self.folder / "cmake").write_text('#!/bin/sh\nccache true && echo "$CCACHE_DISABLE" >disabled\n')
        stranger = ["unshare", "--map-user=4321"]  # somebody of whom the system knows neither name nor home
        if subprocess.run([*stranger, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("the system lets nobody pretend to be somebody else")
        shared = self.folder / "shared"
        (shared / ".cache/ccache").mkdir(parents=True)
        (shared / ".cache/ccache/0").mkdir(0o500)  # as root's folders are to others
        for surroundings, disabled in (
                ({"HOME": self.folder}, ""), ({"HOME": "/dev/null"}, "1"), ({"HOME": shared}, "1"), ({}, "1")):
            with self.subTest(surroundings):
                subprocess.run([*stranger, self.script, "release"], check=True,
                               env={"PATH": f"{self.folder}:{os.environ['PATH']}"} | surroundings)
                self.assertEqual((self.folder / "disabled").read_text(), disabled + "\n")
                (self.folder / "disabled").unlink()

    def test_starts_no_more_compilers_than_fit_into_the_free_memory(self):
        (self.folder / "cmake").write_text('#!/bin/sh\necho "$CMAKE_BUILD_PARALLEL_LEVEL" >jobs\n')
        machine = self.folder / "machine"
        pretend = ["unshare", "--map-root-user", "--mount", "sh", "-euc",
                   'mount --bind "$0/meminfo" /proc/meminfo; mount --bind "$0" /sys/fs/cgroup; exec "$@"', machine]
        (machine / "memory").mkdir(parents=True)
        (machine / "meminfo").touch()
        if subprocess.run([*pretend, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("the system lets nobody pretend to have less memory")
        (machine / "memory.stat").write_text("anon 900000000\n")
        (machine / "memory/memory.stat").write_text("total_rss 900000000\n")
        plenty, boundless = 10**9, 2**63 - 4096
        for kind, free, container, older_container, wish, jobs in (
                ("release", 0, "max", boundless, "", "1"), ("checked", 1300000, "max", boundless, "", "1"),
                ("release", 0, "max", boundless, "5", "5"), ("release", plenty, "max", boundless, "", ""),
                ("release", plenty, 2 * 10**9, boundless, "", "1"), ("release", plenty, "max", 2 * 10**9, "", "1")):
            (machine / "meminfo").write_text(f"MemAvailable: {free} kB\n")
            (machine / "memory.max").write_text(f"{container}\n")
            (machine / "memory/memory.limit_in_bytes").write_text(f"{older_container}\n")
            subprocess.run([*pretend, self.script, kind], check=True,
                           env={"PATH": f"{self.folder}:{os.environ['PATH']}", "CMAKE_BUILD_PARALLEL_LEVEL": wish})
            self.assertEqual((self.folder / "jobs").read_text(), jobs + "\n")

    def test_leaves_the_build_to_its_owner_and_says_how_to_go_on_after_one_with_sudo(self):
        try:
            subprocess.run("true", user="nobody")
        except OSError:
            self.skipTest("only root can build for somebody else, and not in every container")
        self.assertEqual(self.build().communicate()[1], "")
        for mode in 0o755, 0o777:
            self.folder.chmod(mode)
            self.assertIn("copy it", self.build("--target", "quorvane", user="nobody").communicate()[1])
        game = self.folder / "build/release/quorvane"
        game.write_text("built")
        self.assertEqual(self.build("--target", "quorvane", user="nobody").communicate()[1], "")
        for theirs in self.folder, self.folder / "build", self.folder / "log":
            shutil.chown(theirs, "nobody")
        told = self.build(user="nobody").communicate()[1]
        self.assertIn("sudo chown -R nobody ", told)
        subprocess.run(told.partition("sudo ")[2], shell=True, check=True)
        self.assertEqual(self.build(user="nobody").communicate()[1], "")


if __name__ == "__main__":
    unittest.main()

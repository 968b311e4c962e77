"""Tests scripts/build with parallel builds, wrong dates, little memory and files of other users."""

import fcntl
import os
import shutil
import subprocess
import tempfile
import time
import unittest
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
# Replaces the real cmake. It leaves a process running in the background.
CMAKE = """#!/bin/sh
sleep 20 >/dev/null 2>&1 &
echo "$@" >>log
"""
# A small project for the real cmake.
PROJECT = """cmake_minimum_required(VERSION 3.25)
project(small NONE)
set(drawing ${CMAKE_SOURCE_DIR}/drawing)
add_custom_command(OUTPUT atlas DEPENDS ${drawing}
  COMMAND cmake -E copy ${drawing} picture COMMAND sh ${CMAKE_SOURCE_DIR}/meanwhile COMMAND cmake -E copy picture atlas)
add_custom_target(art ALL DEPENDS atlas)
"""


class BuildTest(unittest.TestCase):
    def setUp(self):
        self.addCleanup(os.umask, os.umask(0o022))  # other users need access, whatever root's umask is
        folder = tempfile.TemporaryDirectory(suffix=" with a space")
        self.addCleanup(folder.cleanup)
        self.folder = Path(folder.name)
        self.script, cmake = self.folder / "scripts/build", self.folder / "cmake"
        self.script.parent.mkdir()
        for script in "build", "which-clang":
            os.chmod(shutil.copy(ROOT / "scripts" / script, self.script.parent), 0o755)
        cmake.write_text(CMAKE)
        cmake.chmod(0o755)

    def build(self, *options, **how):
        path = f"{self.folder}:{os.environ['PATH']}"
        return subprocess.Popen([self.script, "release", *options], env={"PATH": path}, text=True, stderr=subprocess.PIPE,
                                **how)

    def begin_small_project(self):
        (self.folder / "cmake").unlink()
        shutil.copy(ROOT / "CMakePresets.json", self.folder)
        (self.folder / "CMakeLists.txt").write_text(PROJECT)
        (self.folder / "meanwhile").touch()

    def test_waits_only_for_other_builds(self):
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
        drawing = self.script.with_name("coin.svg")
        drawing.touch()
        os.utime(drawing, (1, 1))
        self.assertEqual(self.build().communicate()[1], "")
        self.assertEqual(drawing.stat().st_mtime, 1)
        os.utime(drawing, (2, 2))
        (self.folder / "build/release/.ninja_log").touch()  # simulates a clock that was behind when the file changed
        self.assertEqual(self.build().communicate()[1], "")
        self.assertGreater(drawing.stat().st_mtime, 2)

    def test_builds_files_that_changed_during_the_last_build(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        drawing.write_text("old")
        (self.folder / "meanwhile").write_text(f"printf new >'{drawing}'")
        for built in "old", "new":
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), built)

    def test_rebuilds_everything_without_a_list_of_sources(self):
        self.begin_small_project()
        drawing = self.folder / "drawing"
        for drawn in "old", "new":
            drawing.write_text(drawn)
            os.utime(drawing, (1, 1))  # like a file from an archive
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual((self.folder / "build/release/atlas").read_text(), drawn)
            (self.folder / "build/release.sources").unlink()

    def test_handles_dates_in_the_future(self):
        self.begin_small_project()
        drawing, built = self.folder / "drawing", self.folder / "build/release"
        drawing.write_text("old")
        self.assertEqual(self.build().communicate()[1], "")
        ahead = time.time() + 7200
        for file in filter(Path.is_file, self.folder.rglob("*")):
            os.utime(file, (ahead, ahead))
        subprocess.run(["ninja", "-C", built, "-t", "restat"], check=True)  # stores the new dates in ninja's log
        drawing.write_text("new")
        build = self.build()
        self.assertEqual((build.communicate()[1], build.returncode), ("", 0))
        self.assertEqual((built / "atlas").read_text(), "new")

    def test_rebuilds_files_lost_in_a_power_failure(self):
        self.begin_small_project()
        (self.folder / "drawing").write_text("coin")
        self.assertEqual(self.build().communicate()[1], "")
        picture, lock = self.folder / "build/release/picture", self.folder / "build/release/home-1/quorvane.lock"
        lock.parent.mkdir()
        lock.touch()  # belongs to a running game
        for lost in "", "\0" * 5000:
            picture.write_text(lost)
            picture.chmod(0o755)
            os.utime(picture, (1, 1))
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual(picture.read_text(), "coin")
        self.assertTrue(lock.exists())

    def test_refuses_to_build_in_the_source_folder(self):
        self.begin_small_project()
        shutil.copy(ROOT / "CMakeLists.txt", self.folder)
        (self.folder / "content").mkdir()
        build = subprocess.run(["cmake", "."], cwd=self.folder, text=True, capture_output=True)
        self.assertIn("Start ./play", build.stderr)

    def test_removes_folders_copied_in_place_of_links(self):
        copied = self.folder / "build/release/content/scenes"
        copied.mkdir(parents=True)
        self.assertEqual(self.build().communicate()[1], "")
        self.assertFalse(copied.exists())

    def test_reports_why_cmake_failed(self):
        (self.folder / "cmake").write_text(
            "#!/bin/sh\nif [ -e build/release/content ]; then echo A build here would remove it >&2; exit 1; fi\n"
            "mkdir build/release/content; echo No links on this disk >&2; exit 1\n")
        self.assertEqual(self.build().communicate()[1], "No links on this disk\n")

    def test_reconfigures_after_an_upgrade_of_clang(self):
        clang = subprocess.check_output([self.script.with_name("which-clang")], text=True).strip()
        cache = self.folder / "build/release/CMakeCache.txt"
        cache.parent.mkdir(parents=True)
        for left, stays in (clang, True), ("-15", False):
            cache.write_text(f"CMAKE_CXX_COMPILER:STRING=/usr/bin/clang++{left}\n")
            self.assertEqual(self.build().communicate()[1], "")
            self.assertEqual(cache.exists(), stays)

    def test_reconfigures_only_after_changes_of_the_presets(self):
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

    def test_disables_ccache_if_its_folder_is_not_writable(self):
        (self.folder / "cmake").write_text('#!/bin/sh\nccache true && echo "$CCACHE_DISABLE" >disabled\n')
        as_unknown_user = ["unshare", "--map-user=4321"]  # a user without a name or a home folder
        if subprocess.run([*as_unknown_user, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("user namespaces are not available")
        shared = self.folder / "shared"
        (shared / ".cache/ccache").mkdir(parents=True)
        (shared / ".cache/ccache/0").mkdir(0o500)  # like a folder that belongs to root
        for environment, disabled in (
                ({"HOME": self.folder}, ""), ({"HOME": "/dev/null"}, "1"), ({"HOME": shared}, "1"), ({}, "1")):
            with self.subTest(environment):
                subprocess.run([*as_unknown_user, self.script, "release"], check=True,
                               env={"PATH": f"{self.folder}:{os.environ['PATH']}"} | environment)
                self.assertEqual((self.folder / "disabled").read_text(), disabled + "\n")
                (self.folder / "disabled").unlink()

    def test_limits_the_number_of_compilers_to_the_free_memory(self):
        (self.folder / "cmake").write_text('#!/bin/sh\necho "$CMAKE_BUILD_PARALLEL_LEVEL" >jobs\n')
        machine = self.folder / "machine"
        pretend = ["unshare", "--map-root-user", "--mount", "sh", "-euc",
                   'mount --bind "$0/meminfo" /proc/meminfo; mount --bind "$0" /sys/fs/cgroup; exec "$@"', machine]
        (machine / "memory").mkdir(parents=True)
        (machine / "meminfo").touch()
        if subprocess.run([*pretend, "true"], stderr=subprocess.DEVNULL).returncode:
            self.skipTest("user namespaces are not available")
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

    def test_handles_builds_that_belong_to_another_user(self):
        try:
            subprocess.run("true", user="nobody")
        except OSError:
            self.skipTest("switching to another user is not possible")
        self.assertEqual(self.build().communicate()[1], "")
        for mode in 0o755, 0o777:
            self.folder.chmod(mode)
            self.assertIn("copy it", self.build("--target", "quorvane", user="nobody").communicate()[1])
        game = self.folder / "build/release/quorvane"
        game.write_text("built")
        self.assertEqual(self.build("--target", "quorvane", user="nobody").communicate()[1], "")
        for path in self.folder, self.folder / "build", self.folder / "log":
            shutil.chown(path, "nobody")
        output = self.build(user="nobody").communicate()[1]
        self.assertIn("sudo chown -R nobody ", output)
        subprocess.run(output.partition("sudo ")[2], shell=True, check=True)
        self.assertEqual(self.build(user="nobody").communicate()[1], "")


if __name__ == "__main__":
    unittest.main()

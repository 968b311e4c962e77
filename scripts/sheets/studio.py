"""Shared code for all subjects of contact sheets. A subject is a file in this folder with a function make(studio,
only)."""

import os
import shutil
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
sys.path.append(str(ROOT / "tools/levels"))
from source import listed

UPRIGHT, WIDE = "540x960", "1280x720"
ENGLISH, SPANISH, JAPANESE = "en_US.UTF-8", "es_MX.UTF-8", "ja_JP.UTF-8"
CAPTION_FONT = "Play-Bold"


class Studio:
    def __init__(self, program, folder, jobs):
        self.program, self.folder, self.jobs = program, folder, jobs
        self.sheets = 0
        self.faults = []  # messages of one line each; any of them makes the run fail

    def clear(self):
        shutil.rmtree(self.folder / "takes", ignore_errors=True)
        for sheet in self.folder.glob("*.jpg"):
            sheet.unlink()

    def take(self, name, script, size=UPRIGHT, locale=ENGLISH):
        """Runs a scripted player. Returns the folder with its pictures and its log.txt."""
        folder = self.folder / "takes" / name
        shutil.rmtree(folder, ignore_errors=True)
        folder.mkdir(parents=True)
        # Rendering takes most of the time, so only the frames of pictures are rendered.
        lines = [f"{line} --size {size} --draw-every 1000000" if line.split()[:1] == ["start"] else line
                 for line in script.splitlines()]
        (folder / "play.txt").write_text("\n".join(lines) + "\n", "utf-8")
        with open(folder / "log.txt", "w") as log:
            run = subprocess.run([ROOT / "tests/plays/run", self.program, folder / "play.txt", "--pictures", folder],
                                 env=os.environ | {"LC_ALL": locale}, stdout=log, stderr=log)
        if run.returncode:
            self.faults.append(f"{name} failed, see {folder / 'log.txt'}")
        return folder

    def each(self, work, things):
        """Returns the results of work(thing), with several jobs running at a time."""
        with ThreadPoolExecutor(self.jobs) as pool:
            return list(pool.map(work, things))

    def lay_out(self, name, pictures, columns, rows, cell):
        """Arranges pairs of (caption, file) on as many sheets as necessary. cell is a size such as "360x640"."""
        for old in self.folder.glob(f"{name}-[0-9][0-9].jpg"):
            old.unlink()
        pages = [pictures[first:first + columns * rows] for first in range(0, len(pictures), columns * rows)]
        for number, page in enumerate(pages, 1):
            cells = [word for caption, file in page for word in ("-label", caption, file if file.exists() else "null:")]
            subprocess.run(["montage", "-background", "#181818", "-fill", "white", "-pointsize", "14",
                            "-font", CAPTION_FONT, *cells,
                            "-tile", f"{columns}x", "-geometry", f"{cell}+3+3", "-quality", "90",
                            self.folder / f"{name}-{number:02}.jpg"], check=True)
        self.sheets += len(pages)

"""Every window and every scene outside of a level, in the order of the tours in tests/plays/tours."""

import re

from .studio import ENGLISH, JAPANESE, ROOT, SPANISH, UPRIGHT, WIDE, listed

LANGUAGES = {"en": ENGLISH, "es": SPANISH, "ja": JAPANESE}
VIEWS = {name: (UPRIGHT, locale) for name, locale in LANGUAGES.items()} | {"wide": (WIDE, ENGLISH)}
WITHOUT_A_FACE = {"Empty"}


def pictures_in(folder):
    return sorted(folder.glob("*.png"), key=lambda file: file.stat().st_mtime_ns)


def lay_out(studio, tour, takes):
    """Places the languages of a tour side by side, unless the tour takes its pictures depending on the text."""
    found = {view: [(f"{file.stem} ({view})", file) for file in pictures_in(takes[view])] for view in VIEWS}
    if re.search(r"^photograph", tour.read_text("utf-8"), re.MULTILINE):
        for view in LANGUAGES:
            studio.lay_out(f"{tour.stem}-{view}", found[view], 6, 2, "330x587")
    else:
        abreast = [(f"{file.stem} ({view})", takes[view] / file.name) for _, file in found["en"] for view in LANGUAGES]
        studio.lay_out(tour.stem, abreast, 6, 2, "330x587")
    studio.lay_out(f"{tour.stem}-wide", found["wide"], 3, 4, "660x371")


def unseen_windows(folders):
    windows = {record.stem for record in listed(ROOT / "content/data/windows", "*.json")} - WITHOUT_A_FACE
    return sorted(windows - {file.stem.partition("-")[0] for folder in folders for file in pictures_in(folder)})


def misfits(folders):
    return sorted({text for folder in folders for text in re.findall(r"Misfit: (.*)", (folder / "log.txt").read_text("utf-8"))})


def make(studio, only):
    tours = [ROOT / f"tests/plays/tours/{name}.txt" for name in only] or listed(ROOT / "tests/plays/tours", "*.txt")
    if unknown := [tour.stem for tour in tours if not tour.is_file()]:
        studio.faults.append(f"Unknown tour: {' '.join(unknown)}")
        return

    def take(job):
        tour, view = job
        return studio.take(f"{tour.stem}-{view}", tour.read_text("utf-8"), *VIEWS[view])

    jobs = [(tour, view) for tour in tours for view in VIEWS]
    takes = dict(zip(jobs, studio.each(take, jobs)))
    for tour in tours:
        lay_out(studio, tour, {view: takes[tour, view] for view in VIEWS})
    studio.faults += misfits(takes.values())
    for view in [] if only else VIEWS:
        if unseen := unseen_windows(takes[tour, view] for tour in tours):
            studio.faults.append(f"Missing pictures ({view}): {', '.join(unseen)}")

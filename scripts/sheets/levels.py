"""Every level in portrait and landscape: the start of each board, the tutorial, the middle of the game and the
celebration.

A part is a chapter or a level, such as Vellumor or Vellumor/30.
"""

import re
from typing import NamedTuple

from .studio import ROOT, UPRIGHT, WIDE, listed

# The size of the window, and the columns, rows and cell size of a sheet.
SHAPES = {"upright": (UPRIGHT, 6, 2, "324x576"), "wide": (WIDE, 3, 4, "640x360")}
MOMENTS = ("board", "tutorial", "midway", "won")

# The number of further moves before each picture of the middle of a game. Boards that grow, shrink or move
# deserve several pictures, and some levels are won too soon for the default.
MIDWAY = (3,)
MIDWAY_OF = {
    "Drennos Level 0/1": (), "Drennos/11": (1,), "Drennos/16": (1,), "Drennos/20": (1,), "Drennos/27": (3, 5),
    "Drennos/30": (5,), "Vellumor/1": (1,), "Vellumor/8": (4, 6), "Vellumor/22": (5, 3), "Vellumor/25": (6, 6),
    "Vellumor/27": (3, 3),
}

# Their tutorials wait for a power tile that appears by chance, or for a mission, which is not active when a
# level is started directly.
WITHOUT_TUTORIAL = {"Drennos/1", "Drennos/10"}


class Level(NamedTuple):
    name: str
    boards: int
    has_tutorial: bool


def all_levels():
    for file in listed(ROOT / "content/levels", "*/[0-9]*.json"):
        name, text = f"{file.parent.name}/{int(file.name.split()[0])}", file.read_text("utf-8")
        boards = text.count('"goals"') if '"boards"' in text else 1
        yield Level(name, boards, '"lessons"' in text and name not in WITHOUT_TUTORIAL)


def play(level):
    start = f'start --level "{level.name}"'
    steps = [start, "patience 120"]
    for board in range(1, level.boards + 1):
        if board > 1:
            steps += ["moves 99", "solve board", "gone turn"]
        steps += ["await turn", "wait 3", f"picture board_{board}.png"]
    for number, moves in enumerate(MIDWAY_OF.get(level.name, MIDWAY), 1):
        steps += [f"solve {moves}", "wait 1", f"picture midway_{number}.png"]
    steps += ["moves 99", "solve", "wait 1", "picture won_1.png"]
    if level.has_tutorial:
        steps += [f'start on new --level "{level.name}" --tutorials', "await something to follow", "wait 1.8", "picture tutorial_1.png"]
    return "\n".join(steps)


def make(studio, only):
    levels = [level for level in all_levels() if not only or {level.name, level.name.split("/")[0]} & set(only)]
    if not levels:
        studio.faults.append(f"Unknown level: {' '.join(only)}")
    for shape, (size, *sheet) in SHAPES.items():
        folders = studio.each(lambda level: studio.take(re.sub(r"\W", "_", f"{level.name}_{shape}"), play(level), size), levels)
        for moment in MOMENTS:
            pictures = [(f"{level.name}  {file.stem.replace('_', ' ')}", file)
                        for level, folder in zip(levels, folders) for file in sorted(folder.glob(f"{moment}_*.png"))]
            studio.lay_out(f"{'some-' if only else ''}{moment}-{shape}", pictures, *sheet)

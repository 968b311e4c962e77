#!/usr/bin/python3
"""Creates the level index, and an archive with the layouts of each chapter, from one file per level.

tools/levels/pack.py content build/release/content

The format of the files is described in content/levels/README.md.
"""

import hashlib
import json
import re
import sys
import traceback
import zipfile
from pathlib import Path

import checks
import layouts
import records
from source import Content, Mistake, Place, listed, read

BOARD_KEYS = layouts.KEYS | layouts.RAW_KEYS | records.BOARD_KEYS
LEVEL_KEYS = records.LEVEL_KEYS | BOARD_KEYS | {"boards"}

# The types of the values in a level, or in chapters.json for many levels. Values without a type here are
# checked where they are used.
LEVEL = dict.fromkeys(LEVEL_KEYS) | {
    "colors": int, "everywhere": list, "scene": str, "music": str, "musicQuantity": int, "musicKeyOverrided": bool,
    "expertMoves": int, "movesOffsetEasy": int, "difficulty": int, "inProgress": bool, "isOnlyOneTier": bool,
    "isHorizontalInOut": bool, "descriptionText": str, "boardColor": str, "MaxFreeFallBoardColors": int}
BOARD = {key: LEVEL[key] for key in BOARD_KEYS}
PLAN = {"version": int, "usual": dict, "chapters": dict}
USUAL = LEVEL | {"goalPictures": dict, "gates": dict}
ALWAYS_USUAL = ("colors", "goalPictures", "everywhere")


def checked(record, place, kinds, needed=()):
    """Returns the record after checking that it only has these keys, that their values have the right types, and that
    no required key is missing."""
    for key, value in place.only(record, kinds).items():
        if kinds[key]:
            (place / key).expect(value, kinds[key])
    for key in needed:
        if key not in record:
            place.fail(f'missing key "{key}"')
    return record


def read_plan(path):
    """Reads the order of the chapters and the defaults for their levels."""
    place = Place(path)
    plan = checked(read(path), place, PLAN, PLAN)
    checked(plan["usual"], place / "usual", USUAL, ALWAYS_USUAL)
    for name, own in plan["chapters"].items():
        checked(own, place / name, USUAL)
        for number, gate in own.get("gates", {}).items():
            (place / name / "gates" / number).only(gate, records.GATE_NAMES)
    return plan


def files_by_number(folder):
    files = {}
    for path in listed(folder, "*.json"):
        found = re.fullmatch(r"0*([1-9]\d{0,2}) (.+)", path.stem)
        if not found:
            Place(path).fail('invalid file name, expected a number up to 999 and a title, such as "07 Twin Domes.json"')
        if int(found[1]) in files:
            Place(path).fail(f"{files[int(found[1])].name} has the same number")
        files[int(found[1])] = path
    return files


def make_chapter(content, chapter, usual):
    """Returns the records of the chapter's levels, and their layouts by name."""
    files = files_by_number(content.levels / chapter)
    if not files:
        Place(content.levels / chapter).fail("this chapter has no levels")
    levels, pack = [], {}
    last = max(files)
    nodes = content.nodes.get(chapter, last)
    if last > nodes:
        Place(files[last]).fail(f"the map of {chapter} only has {nodes} nodes, see src/map/planet for how to add one")
    for number in range(1, nodes + 1):
        if number not in files:
            Place(content.levels / chapter).fail(f"missing file for level {number}")
        path = files[number]
        gate = usual.get("gates", {}).get(str(number))
        try:
            record, boards = make_level(content, chapter, usual | ({"gate": gate} if gate else {}), number, path)
        except (AttributeError, LookupError, TypeError, ValueError) as error:
            raise Mistake(f"{path}: invalid value") from error
        levels.append(record)
        pack[path.stem] = {"boards": boards}
    return levels, pack


def make_level(content, chapter, usual, number, path):
    """Returns the level's record and the layouts of its boards."""
    writer, place = records.Records(content, chapter), Place(path)
    level = usual | checked(read(path), place, LEVEL)
    record, boards = writer.level(level, number, path.stem, place) | {"puzzle": []}, []
    # Values of the level apply to all boards that don't override them.
    for count, own in enumerate((place / "boards").expect(level.get("boards", [{}]), list), 1):
        here = place / f"board {count}" if "boards" in level else place
        board = level | checked(own, here, BOARD)
        layout = layouts.Layout(content, board, here)
        written, entry = layout.written(), writer.board(board, here)
        checks.check(layout, written, entry)
        boards.append(written)
        record["puzzle"].append(entry)
    if not boards:
        (place / "boards").fail("a level needs at least one board")
    return record, boards


def write_pack(folder, chapter, pack):
    """Writes the archive with a chapter's layouts: drennosLevel0Levels.zip for "Drennos Level 0". Returns its hash."""
    name = chapter[0].lower() + chapter[1:].replace(" ", "") + "Levels.zip"
    with zipfile.ZipFile(folder / name, "w") as archive:
        for level, layout in pack.items():
            # A fixed date, so that the same drawings always result in the same archive.
            entry = zipfile.ZipInfo(level + ".json", (2024, 1, 1, 0, 0, 0))
            archive.writestr(entry, json.dumps(layout, separators=(",", ":")), zipfile.ZIP_DEFLATED)
    return hashlib.sha256((folder / name).read_bytes()).hexdigest()


def main(source, target):
    content = Content(source)
    plan = read_plan(content.levels / "chapters.json")
    for folder in {path.parent for path in listed(content.levels, "*/*.json")}:
        if folder.name not in (*plan["chapters"], "signs"):
            Place(folder).fail("this chapter is missing in chapters.json")
    chapters = {name: make_chapter(content, name, plan["usual"] | own) for name, own in plan["chapters"].items()}

    for folder in "Json", "levels":
        (target / folder).mkdir(parents=True, exist_ok=True)
    index = {name: {"pack": write_pack(target / "levels", name, pack), "coreMemories": levels}
             for name, (levels, pack) in chapters.items()}
    (target / "Json/Levels.json").write_text(json.dumps({"version": plan["version"], "chapter": index}), "utf-8")


if __name__ == "__main__":
    try:
        main(Path(sys.argv[1]), Path(sys.argv[2]))
    except Mistake as mistake:
        if mistake.__cause__:
            traceback.print_exception(mistake.__cause__)  # the error may be in these scripts
        sys.exit(str(mistake))

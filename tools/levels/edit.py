#!/usr/bin/python3
"""Small tools for level designers."""

import argparse
import json
import re
import sys
from pathlib import Path

import pack
from drawings import Legend
from source import TEXT_OR_COMMENT, Content, Mistake, Place, as_list, listed, read, walk

ROOT = Path(__file__).resolve().parents[2]
SCORE = re.compile(r"(\w[\w ]*)/(\d+) .*\d%(?: +(?:\d+|-)){4} +(\d+)\b")
FIXES = {"no-gravity": {"affectsGravity": False}, "no-regen": {"canRegen": False}}


def levels(content, chapter):
    """Lists a chapter's levels, numbered as on the maps."""
    maps = list(content.nodes)
    before = sum(content.nodes[each] for each in maps[:maps.index(chapter)]) if chapter in maps else 0
    files = pack.files_by_number(content.levels / chapter)
    if not files:
        Place(content.levels).fail(f'unknown chapter "{chapter}"')
    return [f"Level {before + number}: {path.stem}" for number, path in sorted(files.items())]


def lessons(content, chapter):
    """Lists the tutorials that a chapter's levels can use, with their files."""
    folder = content.levels.parent
    lines = [f"{name}: {path.relative_to(folder)}" for name, path in content.lessons_of(chapter).items()]
    return lines or Place(folder).fail(f'no tutorials found for "{chapter}"')


def characters(content):
    """Lists the characters that a level can use, and the action lists that can be copied from other levels."""
    configuration = read(content.levels.parent / "Json/Configuration.json")
    lines = [f"{each['name']}: {each['actionType']}" for each in records_with("actionType", configuration)]
    for path in listed(content.levels, "*/[0-9]*.json"):
        lists = [each for each in records_with("actions", read(path)) if "model" in each]
        lines += [f"{each['model']}: actions in {path.relative_to(content.levels)}" for each in lists]
    return lines


def records_with(key, value):
    return [each for each in walk(value) if isinstance(each, dict) and key in each]


def is_blocker(content, meaning):
    template = content.templates.get(meaning.get("tile"))
    return template and any(each["is"].endswith("BlockerTile") for each in records_with("is", read(template)))


def span_of(text, key, value, begin):
    """Returns the start of the next key with this value, and the end of the value."""
    bare = TEXT_OR_COMMENT.sub(lambda found: found[1] or " " * len(found[0]), text)
    for found in re.compile(rf'"{key}"\s*:\s*').finditer(bare, begin):
        written, end = json.JSONDecoder().raw_decode(bare, found.end())
        if written == value:
            return found.start(), end
    return None


def fix(content, level, what):
    """Disables gravity or regrowth for all blockers in a level's drawings. Only the legends are rewritten."""
    path, changed = Path(level), []
    text, whole = path.read_text("utf-8"), read(path)
    done = 0
    for own in whole["boards"] if "boards" in whole and "drawing" not in whole else [whole]:
        board = whole | own
        legend = board.get("legend", {})
        meanings = Legend(content, ["board", *as_list(board.get("uses", []))], legend, Place(path)).meanings
        signs = [sign for sign in sorted(set("".join(own["drawing"]))) if is_blocker(content, meanings.get(sign, {}))]
        for sign in signs:
            meaning = legend.get(sign, {"like": sign})
            legend = legend | {sign: meaning | {"tileValues": meaning.get("tileValues", {}) | FIXES[what]}}
        old = span_of(text, "legend", own["legend"], done) if "legend" in own else None
        begin, end = old or (span_of(text, "drawing", own["drawing"], done)[0],) * 2
        if signs:
            indent = text[text.rfind("\n", 0, begin) + 1:begin]
            indent = indent if indent.isspace() else "  "
            rows = ",\n".join(f"{indent}  {json.dumps(sign)}: {json.dumps(each)}" for sign, each in legend.items())
            new = f'"legend": {{\n{rows}\n{indent}}}' + ("" if old else f",\n{indent}")
            text, end = text[:begin] + new + text[end:], begin + len(new)
        done = max(end, (span_of(text, "drawing", own["drawing"], done) or (0, 0))[1])
        changed += signs
    path.write_text(text, "utf-8")
    return [f"{path.name}: " + (f"changed the signs {' '.join(changed)}" if changed else "no blockers")]


def with_score(text, whole, score):
    """Returns the level's text with this score, in place of the old one or else after the moves."""
    if "scoreTarget" in whole:
        begin, end = span_of(text, "scoreTarget", whole["scoreTarget"], 0)
        return text[:begin] + score + text[end:]
    key = "moves" if "moves" in whole else next(iter(whole))
    begin, end = span_of(text, key, whole[key], 0)
    gap = text[len(text[:begin].rstrip()):begin]
    return f"{text[:end]},{gap}{score}{text[end:]}"


def scores(content, table):
    """Sets the scores that fill the progress bars of levels, from a table printed by scripts/measure-levels."""
    lines = []
    for line in Path(table).read_text("utf-8").splitlines():
        if not (found := SCORE.match(line)) or found[3] == "0":
            continue  # without a win, there is no score to use
        chapter, number, score = found[1], int(found[2]), int(found[3])
        path = pack.files_by_number(content.levels / chapter)[number]
        text, whole = path.read_text("utf-8"), read(path)
        if any("score" in board["goals"] for board in records_with("goals", whole)):
            continue  # this goal already determines the progress bar
        path.write_text(with_score(text, whole, f'"scoreTarget": {score}'), "utf-8")
        lines.append(f"{path.name}: {score}")
    return lines or Place(Path(table)).fail("no scores found, expected the output of scripts/measure-levels")


def enum_file_class(class_name, enums):
    """Returns the source code of a struct with these enumerations. Empty ones are left out."""
    text = f"struct {class_name} {{\n"
    for name, items in enums.items():
        if items:
            rows = ",\n".join(f"    {item.upper()} = {number}" for number, item in enumerate(items))
            text += f"  enum class {name} {{\n{rows}\n  }};\n"
    return text + "};\n"


def enums(_, path, name):
    """Writes a header with the IDs and types of the store's items, numbered as in the game."""
    sources = "\n".join((ROOT / "src" / header).read_text("utf-8")
                        for header in ("data/config/Store.h", "economy/store/VirtualItemsDatabase.h"))
    found = {enum: re.findall(r"\w+", re.search(rf"enum class {enum} {{([^}}]*)}}", sources)[1])
             for enum in ("VirtualItemIds", "VirtualItemTypes")}
    Path(path).parent.mkdir(parents=True, exist_ok=True)
    Path(path).write_text(f"// {name}\n#pragma once\n\n{enum_file_class(name, found)}", "utf-8")
    return [path]


def find_class(_, name):
    """Finds the header of a class that is used in content."""
    declares = re.compile(rf"^\s*(class|struct) {re.escape(name)}\b[^;\n]*$", re.MULTILINE)
    found = [path for path in listed(ROOT, "src/**/*.h") if declares.search(path.read_text("utf-8"))]
    if not found:
        raise Mistake(f"Failed to lookup class file for class {name}")
    return [str(path.relative_to(ROOT)) for path in found]


COMMANDS = {levels: ["chapter"], scores: ["table"], lessons: ["chapter"], characters: [], fix: ["level", "what"],
           enums: ["path", "name"], find_class: ["name"]}


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    commands = parser.add_subparsers(required=True)
    for function, needs in COMMANDS.items():
        command = commands.add_parser(function.__name__.replace("_", "-"), help=function.__doc__)
        command.set_defaults(function=function)
        for need in needs:
            command.add_argument(need, choices=FIXES if need == "what" else None)
    args = vars(parser.parse_args())
    try:
        print("\n".join(args.pop("function")(Content(ROOT / "content"), **args)))
    except (Mistake, OSError) as mistake:
        sys.exit(str(mistake))


if __name__ == "__main__":
    main()

"""Reads the files of level designers, reports errors with their position, and converts names to numbers."""

import difflib
import functools
import json
import re
from pathlib import Path

TEXT_OR_COMMENT = re.compile(r'("(?:[^"\\\n]|\\.)*")|//.*')
# Files that editors, file managers, office programs and git create beside a file that is being edited.
# cmake/Files.cmake and src/platform/content/ContentFolder.cpp have the same list.
LEFTOVER = re.compile(r"\..*|#.*#|.*~|Thumbs\.db|.*\.(orig|rej|bak)")
KINDS = {dict: "an object", list: "an array", str: "a string", int: "an integer", bool: "true or false"}

# The keys for which a name can be used instead of a number.
COLOR_KEYS = {"tileColor", "specificColor"}
TYPE_KEYS = {"tileType", "TypeToRegenerate", "TypeToReplicate"}

# MADE_KEYS refer to tiles that are created, SOUGHT_KEYS to tiles that are searched for.
MADE_KEYS = ("tileType", "TypeToReplicate")
SOUGHT_KEYS = {"seekTargetsData", "tileInfo", "destroyTilePair", "destroyTilePairs", "TilesToExpand",
               "CollectTileAction", "CollectTileActionData", "DestroyTilesAction", "DestroyTilesActionData"}


class Mistake(Exception):
    """An error in a content file, with its position and reason."""


class Place:
    """A position in the content: a file, and the path to a value in it."""

    def __init__(self, *steps):
        self.steps = steps

    def __truediv__(self, step):
        return Place(*self.steps, step)

    def fail(self, why):
        raise Mistake(f"{', '.join(map(str, self.steps))}: {why}")

    def unknown(self, what, name, known):
        near = difflib.get_close_matches(str(name), list(known), 1)
        self.fail(f'unknown {what} "{name}"' + (f', did you mean "{near[0]}"?' if near else ""))

    def expect(self, value, *kinds):
        if type(value) not in kinds:
            self.fail(f"expected {' or '.join(KINDS[kind] for kind in kinds)}, got {json.dumps(value)}")
        return value

    def amount(self, value):
        """Checks that the value is at least 1, because a goal of 0 would be met before the first move."""
        if self.expect(value, int) < 1:
            self.fail(f"{value} is out of range, expected at least 1")
        return value

    def only(self, record, keys):
        """Returns the record after checking that it has no other keys than these."""
        for key in self.expect(record, dict):
            if key not in keys:
                self.unknown("key", key, keys)
        return record


def listed(folder, pattern):
    """Returns the matching paths below the folder in alphabetical order, without leftover files."""
    return sorted(path for path in folder.glob(pattern) if not any(map(LEFTOVER.fullmatch, path.relative_to(folder).parts)))


def read(path):
    """Reads JSON that may contain // comments, like all other content."""

    def without_repeats(pairs):
        names = [name for name, _ in pairs]
        for name in names:
            if names.count(name) > 1:
                Place(path).fail(f'duplicate key "{name}"')
        return dict(pairs)

    try:
        text = TEXT_OR_COMMENT.sub(lambda found: found[1] or "", path.read_text("utf-8"))
        return Place(path).expect(json.loads(text, object_pairs_hook=without_repeats), dict)
    except (OSError, ValueError) as error:
        Place(path).fail(error)


def as_list(value):
    return value if isinstance(value, list) else [value]


def walk(value):
    """Yields the value and everything in it, recursively."""
    yield value
    if isinstance(value, (dict, list)):
        for inner in value.values() if isinstance(value, dict) else value:
            yield from walk(inner)


class Content:
    """Everything in the content that levels can refer to by name."""

    def __init__(self, folder):
        self.levels, self.bundles = folder / "levels", folder / "bundles"
        self.colors = [color["name"] for color in read(folder / "data/Colors Asset/Colors.json")["colors"]]
        kinds = read(folder / "data/Tile Type Asset/TileTypeAsset.json")["tileNames"]
        self.types = [kind["tileName"] for kind in kinds]
        self.templates = {path.stem: path for path in listed(folder, "templates/board/*.json")}
        # The templates that tiles can come from, by the names used in other files: the tiles, the characters,
        # and what the characters throw.
        self.makers = {path.stem: path for path in listed(folder, "templates/board/QVTile_*.json")}
        for kind in "characters", "creatures":
            self.makers |= {f"templates/{kind}/{path.stem}": path for path in listed(folder, f"**/templates/{kind}/*.json")}
        self.signs = {path.stem: (read(path), Place(path)) for path in listed(self.levels, "signs/*.json")}

        configuration = read(folder / "Json/Configuration.json")
        self.nodes = {each["name"]: len(each["nodesPosition"]) for each in configuration["progression"]["mapNodesSettings"]}
        self.board_colors = [each["name"] for each in configuration["progression"]["backgroundColors"]]
        records = [each for each in walk(configuration) if isinstance(each, dict)]
        self.characters = {each["name"]: each for each in configuration["characters"]["charactersInLevels"]}
        pictures = [each for each in records if "spriteName" in each]
        self.color_pictures = {each["color"]: each["spriteName"] for each in pictures if "color" in each}
        self.type_pictures = {each["tile"]: each["spriteName"] for each in pictures if "tile" in each}
        named = [(each.get("name") or each.get("itemRewards"), each["family"]) for each in records if "family" in each]
        self.families = {name: family for name, family in named if name}

        self.scenes = [*listed(folder, "templates/layouts/*.json"), *listed(folder, "bundles/layouts/*/templates/*/*.json")]
        self.models = listed(folder, "**/templates/characters/lists/*.json")
        self.lessons = {}
        for path in listed(folder, "**/templates/tutorials/*/*.json"):
            self.lessons.setdefault(path.parent.name, {})[path.stem] = path
        self.sounds = {event for path in listed(folder, "**/audio/*/*.json") for event in read(path).get("events", {})}

    @functools.cache
    def scenes_of(self, chapter):
        """Returns the scenes in the chapter's own bundle, or the built-in ones if it has none. The empty scene is
        always included."""
        own = {path.stem for path in self.scenes if path.is_relative_to(self.bundles / "layouts" / chapter.lower())}
        built_in = {path.stem for path in self.scenes if not path.is_relative_to(self.bundles)}
        return own | {"EmptyWorld"} if own else built_in

    def models_of(self, chapter):
        """Returns the built-in models, and those in the bundles that are open during a scene of the chapter."""
        found = [self.bundles / "layouts" / chapter.lower()]
        for bundle in filter(Path.is_dir, found):
            needs = [self.bundles / need for need in read(bundle / "bundle.json").get("needs", [])]
            found += [need for need in needs if need not in found]
        return {path.stem for path in self.models
                if not path.is_relative_to(self.bundles) or any(map(path.is_relative_to, found))}

    def lessons_of(self, chapter):
        """Returns the files of a chapter's tutorials by name."""
        return self.lessons.get(chapter.lower().replace(" ", ""), {})

    def color(self, name, place):
        return self.number(name, self.colors, "colour", place)

    def type(self, name, place):
        return self.number(name, self.types, "tile type", place)

    def template(self, name, place):
        if place.expect(name, str) not in self.templates:
            place.unknown("template", name, self.templates)
        return name

    def types_of(self, value):
        """Returns the types of all tiles that this value can create. It may be a template, a rule, a controller or a
        character. A type is listed once per tile."""
        if isinstance(value, str):
            name = value.partition(";")[0].removeprefix("templates/board/")
            return self.types_of(read(self.makers[name])) if name in self.makers else []
        if isinstance(value, list):
            return [kind for inner in value for kind in self.types_of(inner)]
        if not isinstance(value, dict):
            return []
        return [kind for key, inner in value.items() if key not in SOUGHT_KEYS
                for kind in ([inner] if type(inner) is int and key.endswith(MADE_KEYS) else self.types_of(inner))]

    def with_numbers(self, value, place):
        """Returns the value with all names of colours and tile types replaced by their numbers."""
        if isinstance(value, list):
            return [self.with_numbers(inner, place) for inner in value]
        if not isinstance(value, dict):
            return value
        look_up = dict.fromkeys(COLOR_KEYS, self.color) | dict.fromkeys(TYPE_KEYS, self.type)
        return {
            key: (self.with_numbers if isinstance(inner, dict) else look_up.get(key, self.with_numbers))(inner, place / key)
            for key, inner in value.items()
        }

    @staticmethod
    def number(name, names, what, place):
        if isinstance(place.expect(name, str, int), int):
            return name
        if name not in names:
            place.unknown(what, name, names)
        return names.index(name)

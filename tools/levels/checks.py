"""Rejects boards that are written correctly but cannot be opened or won, never come to rest, or have goals with a
misleading number."""

import json
from collections import Counter

from drawings import STEPS
from source import read, walk

DROP, PIPE, ROCK, QUICKSAND = "QVTile_Drop", "QVTile_Pipe", "QVTile_Inmortal", "QVTile_QuickSand"
PIPE_COLOR = 7
# Matches, missions and the pit creature create more of these, whatever the board contains.
ENDLESS = {"Normal", "Bomb", "ColorBomb", "Directional_hor", "Directional_ver", "CrystalBomb", "TimeBomb", "MissionTile",
           "Oktravex"}
BANK = "QVConnectionSpawnerController"  # added by the sign for coins, but not by a rule for new tiles
SHRINKING = {"QVWormController", "QVWallPressController"}
WORMS = {"MurKothWorm", "MurKothAlone"}
HEAD = "QVTile_Oktravex"  # no template refers to it, because the pit creature under the ice creates it
SYMBOL_SHAPES = {1, 1 / 2, 2 / 3}
MATCHING = ("QVTile_Normal;", "QVTile_Bomb;")


def check(layout, written, record):
    """Checks a board, given its Layout, the layout as written for the game, and the board's record in the index."""
    place, goals = layout.place / "goals", record["objectives"]
    for name, goal in goals.items():
        wanted = goal.get("destroyTiles", [])
        if name.endswith("WinDestroyTilesSerializer"):
            check_destroyed(layout, written, wanted, is_only_goal=len(goals) == 1)
        kinds = {}
        for entry in wanted:
            if name == "QVDropWinSerializer" and layout.content.types[entry["tileType"]] not in ("Drop", "Portion"):
                place.fail('"drop" only supports "Drop" and "Portion"')
            if not entry["isByColor"]:
                kinds.setdefault(entry["tileType"], []).append(entry["number"])
        for kind, numbers in kinds.items():
            # In a sequence, a tile counts for only one entry, so the numbers add up.
            check_supply(layout, written, record, kind, (sum if "Sequential" in name else max)(numbers))
        if name.endswith("WinIlluminableSerializer"):
            least = 1 if goal.get("hasToFillAll") else goal.get("targetIlluminations", 1)
            if len(cells_with(layout, written, "LayeredBoardPiece")) < least:
                place.fail('"light" requires more floors than the board has')
        if name == "QVFindSymbolsSerializer":
            check_burials(place, [each["Symbols"] for each in written["Controllers"] if each.get("Symbols")])
    if "QVBattleModeWinSerializer" in goals:
        check_duel(layout, written, goals)
    check_controllers(layout.place / "controllers", written["Controllers"])
    check_spawners(layout.drawn, written["Cells"])
    check_symbols(layout, written)
    check_characters(layout, written, record)
    if DROP in written["TilePrefabNames"]:
        check_ways_down(layout.drawn, written["Controllers"])
    if PIPE in written["TilePrefabNames"] and max(layout.colors, written["MaxFreeFallBoardColors"]) >= PIPE_COLOR:
        layout.place.fail(f'on boards with pipes "colors" must be below {PIPE_COLOR}, and so must "MaxFreeFallBoardColors" '
                            f"(default: {PIPE_COLOR})")


def check_destroyed(layout, written, wanted, is_only_goal):
    """Checks the goal "destroy", which counts tiles by type only. If the board has none of them, the goal is met from
    the start, and the game does not open a board that has no other goal."""
    place = layout.place / "goals"
    if any(entry["isByColor"] for entry in wanted):
        place.fail('"destroy" does not support colours, use "collect" instead')
    kinds = {entry["tileType"] for entry in wanted}
    drawn = {cell["Tile"]["Id"] for cell in written["Cells"]} & layout.content.templates.keys()
    if is_only_goal and kinds.isdisjoint(kinds_in_the_open(layout.content, drawn)):
        place.fail("the board has nothing that has to be destroyed")
    for cell, record in zip(sorted(layout.drawn.cells), written["Cells"]):
        first = record["Tile"].get("InitialTileSpawnRule", {}).get("ruleEntries", [])
        if not kinds.isdisjoint(kinds_in_the_open(layout.content, [entry["tileToSpawn"] for entry in first])):
            layout.drawn.places[cell].fail('what has to be destroyed must be set by "tile", not by "begins", because it is '
                                             "counted before the game chooses the first tiles")


def kinds_in_the_open(content, tiles):
    """Returns the types of these tiles. What quicksand hides is left out, because it counts only once it is free."""
    return {kind for tile in tiles for kind in content.types_of(tile)[:1 if tile.startswith(QUICKSAND) else None]}


def cells_with(layout, written, component):
    """Returns the cells whose pieces have this component."""
    templates = layout.content.templates
    found = [name for name in written["BoardPiecePrefabNames"] if component in walk(read(templates[name]))]
    return [place for place, cell in zip(sorted(layout.drawn.cells), written["Cells"]) if cell["BoardPiece"]["Id"] in found]


def cast(record):
    """Returns the templates of the board's characters, and the action lists of those that follow one."""
    prefabs = [each.get("prefab", "") for each in record["characters"]]
    return ([f"templates/characters/{prefab.lower()}-character" for prefab in prefabs]
            + [HEAD for prefab in prefabs if prefab == "OktravexAlternative"]
            + [json.loads(each) for each in record.get("charactersV2", [])])


def check_supply(layout, written, record, kind, number):
    """Checks that a goal only asks for tiles that can appear, and not for more than there are."""
    content, name, place = layout.content, layout.content.types[kind], layout.place / "goals"
    if all(kind not in content.types_of(template) for template in written["TilePrefabNames"]):
        place.fail(f'"{name}" never appears on this board')
    if name == "Coins" and all(controller["Id"] != BANK for controller in written["Controllers"]):
        place.fail(f'"{name}" can only be collected on a board with a "{BANK}"')
    spawners = [cell.get("Spawner") for cell in written["Cells"]]
    comes_later = content.types_of([layout.drawn.needs, spawners, written["Controllers"], cast(record)])
    if name in ENDLESS or kind in comes_later:
        return
    there = sum(content.types_of(cell["Tile"]).count(kind) * value_of(cell["Tile"]) for cell in written["Cells"])
    if there < number:
        place.fail(f'the goal requires {number} "{name}", but the board only has {there}')


def value_of(tile):
    """Returns how many tiles this one counts as, before the first move."""
    values = tile.get("Properties", {}).get("Properties", [])
    return next((each["RawValue"] for each in values if each["Name"] == "tileValue"), 1)


def check_duel(layout, written, goals):
    """Checks a duel. Cells only change sides if there is a controller for turns, and the UI of a duel has no space for
    other goals."""
    place = layout.place / "goals"
    if len(goals) > 1:
        place.fail('"versus" must be the only goal')
    if all(controller["Id"] != "QVBattleController" for controller in written["Controllers"]):
        place.fail('"versus" needs a "QVBattleController"')
    number = goals["QVBattleModeWinSerializer"].get("quantity", 1)
    if len(cells_with(layout, written, "BattleBoardPiece")) < number:
        place.fail('"versus" requires more cells than the board has')
    if sum('"player"' in json.dumps(cell["BoardPiece"]) for cell in written["Cells"]) >= number:
        place.fail('"versus" must require more cells than the player has at the start')


def check_controllers(place, controllers):
    """Rejects controllers that would freeze the game, or leave a board without possible moves."""
    ids = {controller["Id"] for controller in controllers}
    if "QVMegaBoardController" in ids and ids & SHRINKING:
        place.fail("a board that is larger than the screen cannot shrink")
    for controller in controllers:
        if controller["Id"] == "QVBattleController" and controller.get("MaxExtraMoves", -1) < 0:
            place.fail('a rival needs "MaxExtraMoves", otherwise its turn may never end')


def column_below(drawn, cell):
    """Returns the cells that a tile falls through, starting with this one."""
    column = [cell]
    while (way := drawn.way_from(column[-1])) and way[-1] not in column:
        column.append(way[-1])
    return column


def check_spawners(drawn, cells):
    """Checks that new tiles cannot match forever, as rows of a single colour would. Three adjacent columns with the
    same sequence of tiles will align sooner or later, whichever tile each of them starts with, and a random choice
    between two colours does not prevent that."""
    columns, brought = {}, {}
    for place, cell in zip(sorted(drawn.cells), cells):
        rules = cell.get("Spawner", {}).get("TileSpawnRules", [])
        turns = [[entry["tileToSpawn"] for entry in rule["ruleEntries"]] for rule in rules if "numberOfExecutions" not in rule]
        tiles = sum(turns, [])
        has_choice = len(tiles) > len(turns) and len(set(tiles)) > 2
        if tiles and not has_choice and all(tile.startswith(MATCHING) for tile in tiles):
            columns[place] = column_below(drawn, place)
            brought |= dict.fromkeys(columns[place], min(turns[first:] + turns[:first] for first in range(len(turns))))
    for place, column in columns.items():
        turns = brought[place]
        is_of_one_color = len({tile.split(";")[1] for turn in turns for tile in turn}) == 1
        for row, across in column:
            down, right = drawn.gravity((row, across))
            sides = [brought.get((row + side * right, across + side * down)) for side in (-1, 1)]
            width = 1 + sides.count(turns)
            # A single colour forms lines, and also squares if there is enough space.
            if width > 2 or (is_of_one_color and len(column) + width > 3):
                drawn.places[place].fail('the tiles that spawn here can match endlessly, add "any" to them')


def check_burials(place, burials):
    """Checks the buried symbols. The player has to find all of them and is told their number before the letter is
    chosen, so every letter must have the same number of symbols."""
    if not burials:
        place.fail("the board has no buried symbols")
    for symbols in burials:
        if len(set(Counter(symbol.get("Alternative", 0) for symbol in symbols).values())) > 1:
            place.fail("each letter must bury the same number of symbols")


def check_symbols(layout, written):
    """Checks that all symbols are covered by floors, and have a shape for which there is a picture."""
    floors = cells_with(layout, written, "LayeredBoardPiece")
    for symbol in [each for controller in written["Controllers"] for each in controller.get("Symbols", [])]:
        top, left = symbol.get("OriginRow", 0), symbol.get("OriginCol", 0)
        height, width = symbol.get("VerticalSize", 0) + 1, symbol.get("HorizontalSize", 0) + 1
        place = layout.drawn.places.get((top, left), layout.place)
        if min(height, width) < 1 or min(height, width) / max(height, width) not in SYMBOL_SHAPES:
            place.fail("the aspect ratio of a symbol must be 1:1, 1:2 or 2:3")
        if any((top + row, left + column) not in floors for row in range(height) for column in range(width)):
            place.fail("a symbol must be covered by floors")


def check_characters(layout, written, record):
    """Checks that the characters have everything that they need for their actions."""
    content = layout.content
    for kind in set(content.types_of(cast(record))) - set(content.types_of(written["TilePrefabNames"])):
        template = next((name for name in content.templates if kind in content.types_of(name)), "its template")
        layout.place.fail(f'a character creates "{content.types[kind]}", so "needs" must contain {template}')
    has_tunnel = any(each.get("Entries") and each.get("Exits") for each in written["Controllers"])
    if not has_tunnel and any(each["prefab"] in WORMS for each in record["characters"]):
        layout.place.fail('the worm needs a "QVTunnelThroughController" with "Entries" and "Exits"')


def check_ways_down(drawn, controllers):
    """Checks that drop tiles can reach an exit from every place where they start, by falling and by swaps."""

    def cells(controller, key):
        return {(cell["Row"], cell["Col"]) for cell in controller.get(key, [])}

    def is_passable(cell):
        return drawn.is_open(cell) and drawn.cells[cell].get("tile") != ROCK

    starts = {cell for cell, meaning in drawn.cells.items() if meaning.get("tile") == DROP}
    exits = {cell for cell in filter(is_passable, drawn.cells) if cell[0] == drawn.height - 1 or not drawn.way_from(cell)}
    for controller in controllers:
        exits |= cells(controller, "DeSpawners")
        if DROP in json.dumps(controller.get("SpawnRule")):
            starts |= cells(controller, "Spawners")

    for start in sorted(starts):
        reached = [start]
        for row, column in reached:
            ways = [(row + down, column + right) for down, right in STEPS.values()] + drawn.way_from((row, column))
            reached += {cell for cell in ways if is_passable(cell) and cell not in reached}
        if exits.isdisjoint(reached):
            drawn.places[start].fail("the tile that has to be brought down from here cannot reach an exit")

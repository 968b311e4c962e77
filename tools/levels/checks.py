"""Refuses boards that are written without a mistake and still cannot be won."""

import json
from collections import Counter

from drawings import STEPS
from source import read, walk

DROP, PIPE, ROCK = "QVTile_Drop", "QVTile_Pipe", "QVTile_Inmortal"
PIPE_COLOR = 7
SHRINKING = {"QVWormController", "QVWallPressController"}


def check(layout, written, record):
    """Takes the layout, what it has written, and the board's record in the index."""
    place = layout.place / "goals"
    for name, goal in record["objectives"].items():
        for entry in goal.get("destroyTiles", []):
            if name.endswith("WinDestroyTilesSerializer"):
                check_end(layout, written, entry["tileType"])
            elif name == "QVDropWinSerializer" and layout.content.types[entry["tileType"]] not in ("Drop", "Portion"):
                place.refuse('"drop" takes only "Drop" and "Portion"')
            elif not entry["isByColor"]:
                check_supply(layout, written, entry)
        if name.endswith("WinIlluminableSerializer") and count_floors(layout, written) < (goal["targetIlluminations"] or 1):
            place.refuse('"light" wants more floors than there are')
        if name == "QVFindSymbolsSerializer" and count_symbols(written) < goal.get("quantity", 1):
            place.refuse('"symbols" wants more than are buried')
    if "QVBattleModeWinSerializer" in record["objectives"]:
        check_duel(layout, written, record["objectives"])
    check_controllers(layout.place / "controllers", written["Controllers"])
    if DROP in written["TilePrefabNames"]:
        check_ways_down(layout.drawn, written["Controllers"])
    if PIPE in written["TilePrefabNames"] and max(layout.colors, written["MaxFreeFallBoardColors"]) >= PIPE_COLOR:
        layout.place.refuse(f'beside pipes "colors" and "MaxFreeFallBoardColors" must stay below {PIPE_COLOR}')


def check_end(layout, written, kind):
    """What has to be destroyed lies there from the beginning, and runs out. It is counted by its kind alone, and all
    colours are of one kind."""
    content, place = layout.content, layout.place / "goals"
    if kind == 0:
        place.refuse('ordinary tiles never run out, whatever their colour; "collect" counts them')
    tiles = {cell["Tile"]["Id"] for cell in written["Cells"]} & content.templates.keys()
    if not any(kind in content.types_of(tile) for tile in tiles):
        place.refuse(f'no "{content.types[kind]}" lies on this board')


def count_floors(layout, written):
    templates = layout.content.templates
    layered = [name for name in written["BoardPiecePrefabNames"] if "LayeredBoardPiece" in walk(read(templates[name]))]
    return sum(cell["BoardPiece"]["Id"] in layered for cell in written["Cells"])


def count_symbols(written):
    """Those of the poorest of the ways in which they may lie."""
    symbols = [symbol for controller in written["Controllers"] for symbol in controller.get("Symbols", [])]
    return min(Counter(symbol.get("Alternative", 0) for symbol in symbols).values(), default=0)


def check_supply(layout, written, entry):
    """A goal asks only for what appears, and for no more of it than there is."""
    content, kind, place = layout.content, entry["tileType"], layout.place / "goals"
    templates = [name for name in written["TilePrefabNames"] if kind in content.types_of(name)]
    if not templates:
        place.refuse(f'no "{content.types[kind]}" ever appears on this board')
    if content.types[kind] not in ("Drop", "Coins", "Pipe"):
        return
    rules = json.dumps([written["Cells"], written["Controllers"]])
    comes_later = any(f'"{name};' in rules or name in layout.drawn.needs for name in templates)
    placed = sum(cell["Tile"]["Id"] in templates for cell in written["Cells"])
    if not comes_later and placed < entry["number"]:
        place.refuse(f'{entry["number"]} of "{content.types[kind]}" are wanted, but there are only {placed}')


def check_duel(layout, written, goals):
    """Cells change hands only where there are turns, and the two sides take the room of all other goals."""
    place = layout.place / "goals"
    if len(goals) > 1:
        place.refuse('"versus" must be the only goal')
    if all(controller["Id"] != "QVBattleController" for controller in written["Controllers"]):
        place.refuse('"versus" needs a "QVBattleController"')


def check_controllers(place, controllers):
    """What would freeze the game, or leave a board on which no move is possible."""
    ids = {controller["Id"] for controller in controllers}
    if "QVMegaBoardController" in ids and ids & SHRINKING:
        place.refuse("a board larger than the screen cannot shrink as well")
    for controller in controllers:
        if controller["Id"] == "QVBattleController" and controller.get("MaxExtraMoves", -1) < 0:
            place.refuse('a rival needs "MaxExtraMoves", or it may move without end')


def check_ways_down(drawn, controllers):
    """From wherever a drop tile begins, falls and swaps lead to an exit."""

    def cells(controller, key):
        return {(cell["Row"], cell["Col"]) for cell in controller.get(key, [])}

    def is_passable(cell):
        return drawn.is_open(cell) and drawn.cells[cell].get("tile") != ROCK

    def below(cell):
        """Where a tile falls to, through holes; None if nowhere."""
        for _ in drawn.cells:
            down, right = drawn.gravity(cell)
            cell = (cell[0] + down, cell[1] + right)
            if drawn.is_open(cell):
                return cell
            if cell not in drawn.cells or drawn.cells[cell].get("piece") == "QVNormalEmptyBoardPiece":
                return None

    starts = {cell for cell, meaning in drawn.cells.items() if meaning.get("tile") == DROP}
    exits = {cell for cell in filter(is_passable, drawn.cells) if cell[0] == drawn.height - 1 or not below(cell)}
    for controller in controllers:
        exits |= cells(controller, "DeSpawners")
        if DROP in json.dumps(controller.get("SpawnRule")):
            starts |= cells(controller, "Spawners")

    for start in sorted(starts):
        reached = [start]
        for row, column in reached:
            ways = [(row + down, column + right) for down, right in STEPS.values()] + [below((row, column))]
            reached += {cell for cell in ways if is_passable(cell) and cell not in reached}
        if exits.isdisjoint(reached):
            drawn.places[start].refuse("what has to be brought down from here has no way to an exit")

"""Refuses boards that are written without a mistake and still cannot be won."""

import json

from drawings import STEPS
from source import read, walk

DROP, PIPE, ROCK = "QVTile_Drop", "QVTile_Pipe", "QVTile_Inmortal"
PIPE_COLOR = 7
SHRINKING = {"QVWormController", "QVWallPressController"}


def check(layout, written, record):
    """Takes the layout, what it has written, and the board's record in the index."""
    place, goals = layout.place / "goals", record["objectives"]
    for name, goal in goals.items():
        wanted = goal.get("destroyTiles", [])
        if name.endswith("WinDestroyTilesSerializer"):
            check_destroyed(layout, written, wanted, is_only_goal=len(goals) == 1)
        for entry in wanted:
            if name == "QVDropWinSerializer" and layout.content.types[entry["tileType"]] not in ("Drop", "Portion"):
                place.refuse('"drop" takes only "Drop" and "Portion"')
            if not entry["isByColor"]:
                check_supply(layout, written, entry)
        if name.endswith("WinIlluminableSerializer"):
            least = 1 if goal.get("hasToFillAll") else goal.get("targetIlluminations", 1)
            if count_floors(layout, written) < least:
                place.refuse('"light" wants more floors than there are')
        if name == "QVFindSymbolsSerializer" and not any(each.get("Symbols") for each in written["Controllers"]):
            place.refuse("no symbol is buried in this board")
    if "QVBattleModeWinSerializer" in goals:
        check_duel(layout, written, goals)
    check_controllers(layout.place / "controllers", written["Controllers"])
    if DROP in written["TilePrefabNames"]:
        check_ways_down(layout.drawn, written["Controllers"])
    if PIPE in written["TilePrefabNames"] and max(layout.colors, written["MaxFreeFallBoardColors"]) >= PIPE_COLOR:
        layout.place.refuse(f'beside pipes "colors" and "MaxFreeFallBoardColors" must stay below {PIPE_COLOR}')


def check_destroyed(layout, written, wanted, is_only_goal):
    """What has to be destroyed is counted by its kind alone. Where none of it lies, the goal is met from the start, and
    the game opens no board that asks for nothing else."""
    place = layout.place / "goals"
    if any(entry["isByColor"] for entry in wanted):
        place.refuse('"destroy" takes no colours, which are all of one kind; "collect" counts them')
    kinds = {entry["tileType"] for entry in wanted}
    drawn = {cell["Tile"]["Id"] for cell in written["Cells"]} & layout.content.templates.keys()
    if is_only_goal and all(kinds.isdisjoint(layout.content.types_of(tile)) for tile in drawn):
        place.refuse("nothing that has to be destroyed lies on this board")


def count_floors(layout, written):
    templates = layout.content.templates
    layered = [name for name in written["BoardPiecePrefabNames"] if "LayeredBoardPiece" in walk(read(templates[name]))]
    return sum(cell["BoardPiece"]["Id"] in layered for cell in written["Cells"])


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

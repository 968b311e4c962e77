"""Refuses boards that are written without a mistake and still cannot be won."""

import json

from drawings import STEPS

DROP, PIPE, ROCK = "QVTile_Drop", "QVTile_Pipe", "QVTile_Inmortal"
PIPE_COLOR = 7
SHRINKING = {"QVWormController", "QVWallPressController"}


def check(layout, written, record):
    """Takes the layout, what it has written, and the board's record in the index."""
    for goal in record["objectives"].values():
        for entry in goal.get("destroyTiles", []):
            if not entry["isByColor"]:
                check_supply(layout, written, entry)
    if "QVBattleModeWinSerializer" in record["objectives"]:
        check_duel(layout, written, record["objectives"])
    check_controllers(layout.place / "controllers", written["Controllers"])
    if DROP in written["TilePrefabNames"]:
        check_ways_down(layout.drawn, written["Controllers"])
    if PIPE in written["TilePrefabNames"] and max(layout.colors, written["MaxFreeFallBoardColors"]) >= PIPE_COLOR:
        layout.place.refuse(f'beside pipes "colors" and "MaxFreeFallBoardColors" must stay below {PIPE_COLOR}')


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

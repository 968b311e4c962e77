"""Reads the drawings of a board: the content of each cell, and the controllers that the signs require."""

from source import as_list, walk

MEANINGS = {"like", "piece", "pieceValues", "tile", "tileValues", "begins", "spawner", "hole", "needs", "controller"}
UNTOUCHED = " ."  # signs that leave a cell unchanged in a drawing that is laid over another one
STEPS = {"Left": (0, -1), "Top": (-1, 0), "Right": (0, 1), "Bottom": (1, 0)}


def merged(below, above):
    """Merges two values. The upper one takes precedence, but dictionaries and lists with a single dictionary are merged
    recursively."""
    if isinstance(below, dict) and isinstance(above, dict):
        return below | {key: merged(below.get(key), value) for key, value in above.items()}
    if isinstance(below, list) and isinstance(above, list) and len(below) == len(above) == 1:
        return [merged(below[0], above[0])]
    return above


class Legend:
    """The meanings of the signs in a drawing, from files in signs/ and from the drawing's own legend, which takes
    precedence."""

    def __init__(self, content, files, own, place):
        self.meanings = {}
        for name in files:
            if place.expect(name, str) not in content.signs:
                place.unknown("signs file", name, content.signs)
            self.add(*content.signs[name])
        self.add(own, place / "legend")

    def add(self, signs, place):
        for sign, meaning in place.expect(signs, dict).items():
            here = place / f'sign "{sign}"'
            if "like" in here.only(meaning, MEANINGS):
                meaning = merged(self.meaning(meaning["like"], here), meaning)
            self.meanings[sign] = meaning

    def meaning(self, sign, place):
        if place.expect(sign, str) not in self.meanings:
            place.fail(f'unknown sign "{sign}"')
        return self.meanings[sign]


def patches(signs):
    """Yields each connected group of equal signs, from the top left, as its sign and its cells."""
    left = dict(signs)
    while left:
        cells = [next(iter(left))]
        sign = left.pop(cells[0])
        for row, column in cells:
            for down, right in STEPS.values():
                if left.get((row + down, column + right)) == sign:
                    cells.append((row + down, column + right))
                    del left[cells[-1]]
        yield sign, sorted(cells)


def on_patch(controller, cells, place):
    """Returns the controller with the measurements of the patch in place of placeholders such as "@top"."""
    rows, columns = zip(*cells)
    top, left, bottom, right = min(rows), min(columns), max(rows), max(columns)
    sizes = {"@moreRows": bottom - top, "@moreColumns": right - left}
    measures = {"@cells": [list(cell) for cell in cells], "@top": top, "@left": left, "@bottom": bottom,
                "@right": right, **sizes}
    is_rectangle = len(cells) == (bottom - top + 1) * (right - left + 1)
    if not is_rectangle and any(isinstance(value, str) and value in sizes for value in walk(controller)):
        place.fail("these signs must form a rectangle")

    def filled(value):
        if isinstance(value, dict):
            return {key: filled(inner) for key, inner in value.items()}
        if isinstance(value, list):
            return [filled(inner) for inner in value]
        return measures.get(value, value)

    return filled(controller)


class DrawnBoard:
    """The cells of a board by row and column, each with the merged meanings of its signs and the place where it is
    drawn."""

    def __init__(self, content, board, place):
        self.cells, self.places, self.controllers = {}, {}, []
        self.needs = list(as_list(board.get("needs", [])))
        if not board.get("drawing"):
            place.fail('a board needs a "drawing"')
        rows = self.rows_of(board["drawing"], place / "drawing")
        self.height, self.width = len(rows), max(map(len, rows))
        legend = Legend(content, ["board", *as_list(board.get("uses", []))], board.get("legend", {}), place)
        self.draw([row.ljust(self.width) for row in rows], legend, "", place / "drawing")
        for name, sheet in place.expect(board.get("over", {}), dict).items():
            self.draw_over(content, name, sheet, place / "over" / name)
        self.wall = content.signs["board"][0]["#"]  # even if the level redefines this sign
        self.close_outside()
        if board.get("spawners", True):
            self.add_spawners()

    @staticmethod
    def rows_of(drawing, place):
        return [place.expect(row, str) for row in place.expect(drawing, list)]

    def draw_over(self, content, name, sheet, place):
        sheet = place.only(sheet if isinstance(sheet, dict) else {"drawing": sheet}, {"drawing", "uses", "legend"})
        files = as_list(sheet.get("uses", [] if "legend" in sheet and name not in content.signs else name))
        rows = self.rows_of(sheet.get("drawing"), place)
        if len(rows) != self.height or max(map(len, rows)) > self.width:
            place.fail(f"expected {self.height} rows of up to {self.width} signs")
        self.draw(rows, Legend(content, files, sheet.get("legend", {}), place), UNTOUCHED, place)

    def draw(self, rows, legend, untouched, place):
        signs = {(row, column): sign for row, text in enumerate(rows) for column, sign in enumerate(text)
                 if sign not in untouched}
        for sign, cells in patches(signs):
            for row, column in cells:
                here = self.places[row, column] = place / f"row {row + 1}, column {column + 1}"
                meaning = legend.meaning(sign, here)
                below = self.cells.get((row, column), {})
                if "piece" in below and meaning.get("piece", below["piece"]) != below["piece"]:
                    here.fail(f"a cell cannot be both {below['piece']} and {meaning['piece']}")
                self.cells[row, column] = merged(below, meaning)
            self.needs += as_list(meaning.get("needs", []))
            here = self.places[cells[0]]
            for controller in as_list(meaning.get("controller", [])):
                self.controllers.append((on_patch(controller, cells, here), here))

    def is_open(self, cell):
        return cell in self.cells and not self.cells[cell].get("hole")

    def gravity(self, cell):
        name = self.cells[cell].get("pieceValues", {}).get("gravityDirection", "Bottom")
        if name not in STEPS:
            self.places[cell].unknown("direction", name, STEPS)
        return STEPS[name]

    def is_open_beyond(self, cell, step):
        """Returns whether any cell in this direction is open."""
        ways = range(1, max(self.width, self.height))
        return any(self.is_open((cell[0] + step[0] * way, cell[1] + step[1] * way)) for way in ways)

    def way_from(self, cell):
        """Returns the holes that a tile falls through from here, followed by the cell where it lands. Returns an empty
        list if it never lands."""
        way = []
        while True:
            down, right = self.gravity(cell)
            cell = (cell[0] + down, cell[1] + right)
            if cell not in self.cells or cell in way or self.cells[cell].get("piece") == self.wall["piece"]:
                return []
            way.append(cell)
            if self.is_open(cell):
                return way

    def close_outside(self):
        """Turns holes into walls unless they lie between two open cells. Tiles only fall through the remaining ones."""
        inside = {each for cell in filter(self.is_open, self.cells) for each in self.way_from(cell)}
        for cell, meaning in self.cells.items():
            if meaning.get("hole") and cell not in inside:
                self.cells[cell] = self.wall

    def is_in_shadow(self, cell):
        """Returns whether an obstacle separates the cell from the board above it, so that tiles slide in from the sides
        of the obstacle. Cells whose tiles fall in another direction don't supply this one, neither from directly above
        nor from the sides."""
        down, right = self.gravity(cell)
        above = cell[0] - down, cell[1] - right
        sides = [(above[0] + side * right, above[1] + side * down) for side in (-1, 1)]
        return (not self.is_open(above) and self.is_open_beyond(cell, (-down, -right))
                and any(self.is_open(side) and self.gravity(side) == (down, right) for side in sides))

    def add_spawners(self):
        """Adds a spawner to each open cell that no other cell can supply with tiles."""
        open_cells = list(filter(self.is_open, self.cells))
        fed = {each for cell in open_cells for each in self.way_from(cell)}
        for cell in open_cells:
            if cell not in fed and not self.is_in_shadow(cell):
                self.cells[cell] = {"spawner": True} | self.cells[cell]

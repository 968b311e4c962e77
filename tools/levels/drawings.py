"""Reads the drawings of a board: what each cell is, and which controllers its signs ask for."""

from source import as_list, walk

MEANINGS = {"like", "piece", "pieceValues", "tile", "tileValues", "begins", "spawner", "hole", "needs", "controller"}
UNTOUCHED = " ."  # in a drawing that lies over another
STEPS = {"Left": (0, -1), "Top": (-1, 0), "Right": (0, 1), "Bottom": (1, 0)}


def laid_over(below, above):
    """What the upper says holds; of records and of lists of one record, the rest of the lower shows through."""
    if isinstance(below, dict) and isinstance(above, dict):
        return below | {key: laid_over(below.get(key), value) for key, value in above.items()}
    if isinstance(below, list) and isinstance(above, list) and len(below) == len(above) == 1:
        return [laid_over(below[0], above[0])]
    return above


class Legend:
    """What the signs of one drawing mean: those of some files in signs/, then its own."""

    def __init__(self, content, files, own, place):
        self.meanings = {}
        for name in files:
            if place.expect(name, str) not in content.signs:
                place.unknown("file of signs", name, content.signs)
            self.add(*content.signs[name])
        self.add(own, place / "legend")

    def add(self, signs, place):
        for sign, meaning in place.expect(signs, dict).items():
            here = place / f'sign "{sign}"'
            if "like" in here.only(meaning, MEANINGS):
                meaning = laid_over(self.meaning(meaning["like"], here), meaning)
            self.meanings[sign] = meaning

    def meaning(self, sign, place):
        if place.expect(sign, str) not in self.meanings:
            place.refuse(f'nothing is known of the sign "{sign}"')
        return self.meanings[sign]


def patches(signs):
    """Every group of equal signs that hang together, from the top left: its sign and its cells."""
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
    """The controller with the measures of the patch wherever it asks for one."""
    rows, columns = zip(*cells)
    top, left, bottom, right = min(rows), min(columns), max(rows), max(columns)
    sizes = {"@moreRows": bottom - top, "@moreColumns": right - left}
    measures = {"@cells": [list(cell) for cell in cells], "@top": top, "@left": left, "@bottom": bottom,
                "@right": right, **sizes}
    is_rectangle = len(cells) == (bottom - top + 1) * (right - left + 1)
    if not is_rectangle and any(isinstance(value, str) and value in sizes for value in walk(controller)):
        place.refuse("these signs must make a rectangle")

    def filled(value):
        if isinstance(value, dict):
            return {key: filled(inner) for key, inner in value.items()}
        if isinstance(value, list):
            return [filled(inner) for inner in value]
        return measures.get(value, value)

    return filled(controller)


class DrawnBoard:
    """The cells by row and column, each with all that its signs say and the place where it is drawn."""

    def __init__(self, content, board, place):
        self.cells, self.places, self.controllers = {}, {}, []
        self.needs = list(as_list(board.get("needs", [])))
        if not board.get("drawing"):
            place.refuse('a board needs a "drawing"')
        rows = self.rows_of(board["drawing"], place / "drawing")
        self.height, self.width = len(rows), max(map(len, rows))
        legend = Legend(content, ["board", *as_list(board.get("uses", []))], board.get("legend", {}), place)
        self.draw([row.ljust(self.width) for row in rows], legend, "", place / "drawing")
        for name, sheet in place.expect(board.get("over", {}), dict).items():
            self.draw_over(content, name, sheet, place / "over" / name)
        self.wall = content.signs["board"][0]["#"]  # whatever the level means by that sign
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
            place.refuse(f"the board has {self.height} rows of {self.width} signs")
        self.draw(rows, Legend(content, files, sheet.get("legend", {}), place), UNTOUCHED, place)

    def draw(self, rows, legend, untouched, place):
        signs = {(row, column): sign for row, text in enumerate(rows) for column, sign in enumerate(text)
                 if sign not in untouched}
        for sign, cells in patches(signs):
            for row, column in cells:
                here = self.places[row, column] = place / f"row {row + 1}, column {column + 1}"
                meaning = legend.meaning(sign, here)
                self.cells[row, column] = laid_over(self.cells.get((row, column), {}), meaning)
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
        """Whether any cell in this direction belongs to the board."""
        ways = range(1, max(self.width, self.height))
        return any(self.is_open((cell[0] + step[0] * way, cell[1] + step[1] * way)) for way in ways)

    def way_from(self, cell):
        """The holes through which a tile falls from here, and then the cell where it lands; none if it never does."""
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
        """Tiles fall through a hole only if it lies on a way from one open cell to another."""
        inside = {each for cell in filter(self.is_open, self.cells) for each in self.way_from(cell)}
        for cell, meaning in self.cells.items():
            if meaning.get("hole") and cell not in inside:
                self.cells[cell] = self.wall

    def is_in_shadow(self, cell):
        """Whether the board goes on above what bars this cell, and tiles slide in beside that. Nothing comes from an open
        cell above whose tiles fall another way, nor from such cells beside it."""
        down, right = self.gravity(cell)
        above = cell[0] - down, cell[1] - right
        sides = [(above[0] + side * right, above[1] + side * down) for side in (-1, 1)]
        return (not self.is_open(above) and self.is_open_beyond(cell, (-down, -right))
                and any(self.is_open(side) and self.gravity(side) == (down, right) for side in sides))

    def add_spawners(self):
        """New tiles come in wherever nothing could fall from."""
        open_cells = list(filter(self.is_open, self.cells))
        fed = {each for cell in open_cells for each in self.way_from(cell)}
        for cell in open_cells:
            if cell not in fed and not self.is_in_shadow(cell):
                self.cells[cell] = {"spawner": True} | self.cells[cell]

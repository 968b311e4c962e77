#!/usr/bin/env python3
"""Makes the level pack of a chapter from the drawings of its boards.

tools/pack_levels.py content/levels/Drennos pack.zip

Every level is a file of its own. Its boards are drawn with the signs that cells.json explains, one sign a cell; the
game's own form, which names a piece, a tile and a spawner for each cell, is written out here. Whatever else a board
says goes into the pack as it stands.
"""

import copy
import json
import re
import sys
import zipfile
from pathlib import Path


def read(path):
    """JSON in which lines of // comments are allowed, like the rest of the content."""
    try:
        return json.loads(re.sub(r"^\s*//.*$", "", path.read_text("utf-8"), flags=re.MULTILINE))
    except ValueError as error:
        raise SystemExit(f"{path}: {error}") from None


def expand(board, kinds, place):
    """The board with its drawing written out."""
    rows = board.pop("drawing")
    width = max(len(row) for row in rows)
    cells = []
    for number, row in enumerate(rows):
        for sign in row.ljust(width):
            if sign not in kinds["signs"]:
                raise SystemExit(f"{place}, row {number + 1}: nothing is known of the sign \"{sign}\"")
            cells.append(copy.deepcopy(kinds["signs"][sign]))
    # New tiles come in at the highest cell of each column. Above that and below the lowest cell the board ends.
    for column in range(width):
        places = range(column, len(cells), width)
        open_places = [place for place in places if cells[place]["BoardPiece"]["Id"] not in kinds["holes"]]
        if open_places:
            cells[open_places[0]]["Spawner"] = {"Id": "Spawner"}
        for place in places:
            if not open_places or not open_places[0] <= place <= open_places[-1]:
                cells[place] = copy.deepcopy(kinds["signs"][kinds["outside"]])
    tiles = kinds["tiles"] + [cell["Tile"]["Id"] for cell in cells]
    return {
        "NumRows": len(rows),
        "NumCols": width,
        "BoardPiecePrefabNames": list(dict.fromkeys(cell["BoardPiece"]["Id"] for cell in cells)),
        "TilePrefabNames": list(dict.fromkeys(tiles)),
        **board,
        "Cells": cells,
    }


def main():
    folder, pack = Path(sys.argv[1]), Path(sys.argv[2])
    kinds = read(folder.parent / "cells.json")
    pack.parent.mkdir(parents=True, exist_ok=True)
    with zipfile.ZipFile(pack, "w", zipfile.ZIP_DEFLATED) as archive:
        for path in sorted(folder.glob("*.json")):
            level = read(path)
            level["boards"] = [expand(board, kinds, path) for board in level["boards"]]
            # The same drawings always make the same pack.
            entry = zipfile.ZipInfo(path.name, (2024, 1, 1, 0, 0, 0))
            archive.writestr(entry, json.dumps(level, separators=(",", ":")), zipfile.ZIP_DEFLATED)


main()

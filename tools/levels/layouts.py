"""Converts a drawn board into the format that the game reads: a piece, a tile and a spawner for each cell, and the
controllers."""

from drawings import DrawnBoard
from records import Records
from source import as_list, walk

KEYS = {"drawing", "over", "uses", "legend", "colors", "spawners", "needs", "everywhere", "controllers"}
RAW_KEYS = {"MaxFreeFallBoardColors", "GenericColors", "Confs"}

RANDOM, NO_TILE = "QVTile_Random", "QVTile_Empty"
TYPES_BY_NAME = {"gravityDirection": "GRAVITY", "spawnData": "TILE", "IsMagnetPriority": "MAGNETPRIORITY"}
TYPES_BY_VALUE = {bool: "BOOL", int: "INTEGER", float: "FLOAT", str: "STRING"}
LISTS_OF_CELLS = {"Spawners", "DeSpawners", "Entries", "Exits", "Cells"}


class Layout:
    def __init__(self, content, board, place):
        self.content, self.board, self.place = content, board, place
        self.colors = (place / "colors").expect(board["colors"], int)
        if not 3 <= self.colors < len(content.colors):
            (place / "colors").fail("expected 3 to 7 colours, as fewer would match endlessly")
        self.drawn = DrawnBoard(content, board, place)
        self.tiles = []  # templates that the board needs

    def written(self):
        cells = [self.cell(self.drawn.cells[cell], self.drawn.places[cell]) for cell in sorted(self.drawn.cells)]
        controllers = self.controllers()
        usual = [self.content.template(name, self.place / "everywhere") for name in self.board["everywhere"]]
        needs = [self.content.template(name, self.place / "needs") for name in self.drawn.needs]
        return {
            "NumRows": self.drawn.height,
            "NumCols": self.drawn.width,
            "MaxBoardColors": self.colors,
            "MaxFreeFallBoardColors": 7,  # all colours, so that the fireworks after a win come to an end
            "BoardPiecePrefabNames": list(dict.fromkeys(cell["BoardPiece"]["Id"] for cell in cells)),
            "TilePrefabNames": list(dict.fromkeys(usual + needs + self.tiles)),
            **{key: value for key, value in self.board.items() if key in RAW_KEYS},
            "Cells": cells,
            "Controllers": controllers,
        }

    def cell(self, meaning, place):
        piece = {"Id": self.content.template(meaning.get("piece", "QVNormalBoardPiece"), place)}
        tile = {"Id": self.tile(meaning.get("tile", NO_TILE if meaning.get("hole") else RANDOM), place)}
        if tile["Id"] == RANDOM:
            tile["InitialTileSpawnRule"] = self.rule(meaning.get("begins", "any"), place)
        for record, key in (piece, "pieceValues"), (tile, "tileValues"):
            if values := place.expect(meaning.get(key, {}), dict):
                record["Properties"] = {"Properties": [self.value(*each, place) for each in values.items()]}
        cell = {"BoardPiece": piece, "Tile": tile}
        if meaning.get("spawner"):
            cell["Spawner"] = self.spawner(meaning["spawner"], place)
        return cell

    def tile(self, name, place):
        if name not in (RANDOM, NO_TILE):
            self.tiles.append(self.content.template(name, place))
        return name

    def color(self, name, place):
        color = self.content.color(name, place)
        if color > self.colors:
            place.fail(f"{name} is not one of the {self.colors} colours of this board")
        return color

    def colored_tile(self, text, place):
        """Converts "QVTile_Bomb Red" to "QVTile_Bomb;1;0". A colour alone stands for an ordinary tile."""
        if place.expect(text, str) == "any":
            return ";-1;0"
        name, _, color = ("QVTile_Normal", "", text) if text in self.content.colors else text.partition(" ")
        return f"{self.tile(name, place)};{self.color(color or 1, place)};0"

    def value(self, name, value, place):
        kind = TYPES_BY_NAME.get(name) or TYPES_BY_VALUE.get(type(value))
        if isinstance(value, dict) and len(value) == 1:
            (kind, value), = value.items()
        if not kind:
            place.fail(f'"{name}" must be a boolean, a number or a string')
        if kind == "TILE":
            value = self.colored_tile(value, place)
        elif name == "tileColor":
            kind, value = "INTEGER", self.color(value, place)
        return {"Name": name, "RawValue": value, "ValueType": kind}

    def rule(self, rule, place):
        rule = place.only(rule if isinstance(rule, dict) else {"tiles": rule}, {"tiles", "times"})
        entries = [{"tileToSpawn": self.colored_tile(text, place)} for text in as_list(rule.get("tiles", "any"))]
        if not entries:
            place.fail("a rule needs at least one tile")
        return {"ruleEntries": entries} | ({"numberOfExecutions": place.amount(rule["times"])} if "times" in rule else {})

    def spawner(self, wishes, place):
        wishes = place.only({} if wishes is True else wishes, {"first", "then", "missions"})
        spawner = {"Id": "Spawner"}
        for short, key in ("first", "FirstTimeSpawnRules"), ("then", "TileSpawnRules"):
            if short in wishes:
                spawner[key] = [self.rule(rule, place) for rule in as_list(wishes[short])]
        return spawner | ({"CanSpawnMissionTiles": wishes["missions"]} if "missions" in wishes else {})

    def controllers(self):
        """Merges all controllers with the same Id and joins their lists, unless their values contradict each other."""
        place = self.place / "controllers"
        own = [(controller, place) for controller in as_list(self.board.get("controllers", []))]
        joined = []
        for controller, here in own + self.drawn.controllers:
            controller = self.controller(controller, here)
            single = {key: value for key, value in controller.items() if not isinstance(value, list)}
            same = [other for other in joined if all(other.get(key, single[key]) == single[key] for key in single)]
            if not same:
                joined.append(controller)
                continue
            for key, value in controller.items():
                same[0][key] = value if key in single else same[0].get(key, []) + value
        spawners = [cell for cell, meaning in sorted(self.drawn.cells.items()) if meaning.get("spawner")]
        for controller in joined:
            if "SpawnRule" in controller and "Spawners" not in controller:
                controller["Spawners"] = [self.position(list(cell), place) for cell in spawners]
        return joined

    def controller(self, written, place):
        controller = self.content.with_numbers(place.expect(written, dict), place)
        self.content.template(controller.get("Id"), place / "Id")
        for record in [each for each in walk(controller) if isinstance(each, dict)]:
            for key in LISTS_OF_CELLS & record.keys():
                record[key] = [self.position(cell, place / key) for cell in place.expect(record[key], list)]
        if "SpawnRule" in controller:
            controller["SpawnRule"] = self.rule(controller["SpawnRule"], place / "SpawnRule")
        if "TilesToExpand" in controller:
            entries = Records(self.content, None).entries(controller["TilesToExpand"], place / "TilesToExpand")
            if len(entries) != 1 or entries[0]["tileColor"] > self.colors:
                place.fail("expected one of the board's colours or one tile type")
            controller["TilesToExpand"] = entries[0]
        return controller

    def position(self, cell, place):
        if tuple(place.expect(cell, list)) not in self.drawn.cells:
            place.fail(f"cell {cell} is outside the board")
        return {"Row": cell[0], "Col": cell[1]}

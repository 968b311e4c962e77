"""Creates the records of levels and their boards for the level index."""

import json

from source import as_list

# The short names of keys and their names in the index. All other keys have the same name in the index.
LEVEL_NAMES = {"moves": "movesToComplete", "expertMoves": "movesOffsetMedium", "scene": "layoutPrefab",
               "music": "musicKey"}
GATE_NAMES = {"keys": "quantityKey", "minutes": "timeToUnlock", "pricePerKey": "costByKey",
              "forGems": "canBuyWithHardCoins", "shows": "heroicMemoryPrefabName"}
RAW_LEVEL_KEYS = {"difficulty", "inProgress", "descriptionText", "movesOffsetEasy", "isHorizontalInOut",
                  "isOnlyOneTier", "musicKeyOverrided", "musicQuantity"}
LEVEL_KEYS = {*LEVEL_NAMES, *RAW_LEVEL_KEYS, "gate", "rewards", "expertRewards", "lessonsBefore", "lessonsAfter",
              "brings", "scoreTarget"}
RAW_BOARD_KEYS = {"boardColor", "boardBackground"}
BOARD_KEYS = {*RAW_BOARD_KEYS, "goals", "characters", "lessons"}

# The key for what a character collects, depending on the character's type in the configuration.
COLLECTORS = {"CharacterCollectSerializer": "destroyTilePair",
              "CharacterMultipleCollectSerializer": "destroyTilePairs"}
# The keys that the game requires for a character that collects nothing.
TURN_KEYS = ["doActionAfterTurns", "waitNturnsBeforeFirstActionInvocation", "repeatActionInvokeMaxTimes"]
# The lists that the game requires in a character's options, even if they are empty.
OPTION_LISTS = {"characterSelectTarget": ["seekTargetsData", "zoneFilters"],
                "throwGraphicAtCharacterSerializer": ["turns", "actions", "parameters"]}

GOALS = "Core.Json.Levels.WinConditionsSerializer."


class Records:
    def __init__(self, content, chapter):
        self.content, self.chapter = content, chapter

    def level(self, level, number, name, place):
        if "moves" not in level:
            place.fail('a level needs "moves"')
        (place / "moves").expect(level["moves"], int)
        record = {"index": number - 1, "description": name}
        record |= {LEVEL_NAMES.get(key, key): value for key, value in level.items()
                   if key in LEVEL_NAMES or key in RAW_LEVEL_KEYS}
        if "scoreTarget" in level:
            target = (place / "scoreTarget").expect(level["scoreTarget"], int)
            record["scoreTiers"] = [target] * 3  # the same for every difficulty
        if "gate" in level:
            gate = (place / "gate").only(level["gate"], GATE_NAMES)
            record |= {"isBlocked": True} | {GATE_NAMES[key]: value for key, value in gate.items()}
        scenes = self.content.scenes_of(self.chapter)
        if "scene" in level and level["scene"] not in scenes:
            (place / "scene").unknown("scene", level["scene"], scenes)
        self.check_music(record, place / "music")
        for short, key in ("rewards", "tier1"), ("expertRewards", "tier2"):
            record[key] = self.rewards(level.get(short, {}), place / short)
        for short, key in ("lessonsBefore", "beforeLevelMapTutorials"), ("lessonsAfter", "afterLevelWonMapTutorials"):
            if short in level:
                record[key] = [{"level": number} | lesson for lesson in self.lessons(level[short], place / short)]
        return record

    def board(self, board, place):
        record = {key: value for key, value in board.items() if key in RAW_BOARD_KEYS}
        if "boardColor" in board and board["boardColor"] not in self.content.board_colors:
            (place / "boardColor").unknown("board colour", board["boardColor"], self.content.board_colors)
        if not board.get("goals"):
            place.fail('a board needs "goals"')
        goals = (place / "goals").expect(board["goals"], dict)
        record["objectives"] = dict(self.goal(*goal, board, place / "goals" / goal[0]) for goal in goals.items())

        here = place / "characters"
        cast = [here.expect(each, dict) for each in as_list(board.get("characters", []))]
        record["characters"] = [self.character(each, here) for each in cast if "actions" not in each]
        if actors := [self.actor(each, here) for each in cast if "actions" in each]:
            record["charactersV2"] = actors
        if "lessons" in board:
            record["tutorials"] = self.lessons(board["lessons"], place / "lessons")
        return record

    def check_music(self, record, place):
        """Checks that every piece of music that the level may choose exists."""
        key = record.get("musicKey", "")
        keys = [key] if key else []
        if record.get("musicKeyOverrided"):
            try:
                keys = place.expect(json.loads(key), list)
            except ValueError as error:
                place.fail(error)
        for variant in range(1, record.get("musicQuantity", 1) + 1):
            for name in (each.replace("[X]", str(variant)) for each in keys):
                if name not in self.content.sounds:
                    place.unknown("piece of music", name, self.content.sounds)

    def rewards(self, rewards, place):
        if isinstance(place.expect(rewards, dict, list), dict):
            rewards = [{"name": name, "quantity": (place / name).expect(quantity, int),
                        "family": self.content.families.get(name)} for name, quantity in rewards.items()]
        for reward in rewards:
            if place.expect(reward, dict).get("name") not in self.content.families:
                place.unknown("reward", reward.get("name"), self.content.families)
        return rewards

    def lessons(self, lessons, place):
        lessons = [place.expect(each, str, dict) for each in as_list(lessons)]
        lessons = [{"prefab": each} if isinstance(each, str) else each for each in lessons]
        lessons = [{"chapter": self.chapter} | lesson for lesson in lessons]
        for lesson in lessons:
            known = self.content.lessons_of(lesson["chapter"])
            if lesson.get("prefab") not in known:
                place.unknown("tutorial", lesson.get("prefab"), known)
        return lessons

    def entry(self, name, number, place):
        """Returns the record for a number of tiles of a colour or type."""
        if place.expect(name, str) not in self.content.colors + self.content.types:
            place.unknown("colour or tile type", name, self.content.colors + self.content.types)
        is_color = name in self.content.colors
        kind, color = (0, self.content.color(name, place)) if is_color else (self.content.type(name, place), 0)
        picture = self.content.color_pictures.get(color) if is_color else self.content.type_pictures.get(kind)
        if not picture:
            settings = "atlasColorSettings" if is_color else "atlasTileSettings"
            place.fail(f'"{name}" has no picture under "{settings}" in Json/Configuration.json')
        return {"tileType": kind, "isByColor": is_color, "tileColor": color, "number": number,
                "current": 0, "specificTileThumbnail": {"name": picture}}

    def entries(self, counts, place):
        """Converts {"Red": 20, "Blue": 5}, or a list of such dictionaries if a name occurs twice."""
        return [self.entry(name, place.amount(number), place)
                for part in as_list(counts) for name, number in place.expect(part, dict).items()]

    def goal(self, name, wish, board, place):
        """Returns the goal's class and its settings."""
        counted = {"collect": GOALS + "WinCollectSerializer", "sequence": GOALS + "WinCollectSequentialSerializer",
                   "drop": "QVDropWinSerializer"}
        if name in (*counted, "destroy") and wish in ({}, []):
            place.fail("this goal is empty")
        if name in counted:
            entries = self.entries(wish, place)
            if any(entry["tileColor"] > board["colors"] for entry in entries):
                place.fail(f"the board has only the first {board['colors']} colours")
            return counted[name], {"destroyTiles": entries}
        if name == "destroy":
            flies = wish if isinstance(wish, dict) else {place.expect(kind, str): False for kind in as_list(wish)}
            return GOALS + "WinDestroyTilesSerializer", {
                "destroyTiles": [self.entry(kind, 0, place) for kind in flies], "tilesWillFlyToUI": [*flies.values()]}
        if name == "score":
            return GOALS + "WinScoreSerializer", {"scoreTier": place.amount(wish)}
        if name.endswith("Serializer"):
            return name, self.content.with_numbers(wish, place)
        if name not in ("light", "symbols", "versus"):
            place.unknown("goal", name, [*counted, "destroy", "score", "light", "symbols", "versus"])

        rest = dict(wish) if isinstance(wish, dict) else {"number": wish}
        number, picture = rest.pop("number", "all"), rest.pop("picture", board["goalPictures"].get(name, ""))
        if name == "light":
            return GOALS + "WinIlluminableSerializer", {
                "hasToFillAll": number == "all", "thumbnail": {"name": picture},
                "targetIlluminations": 0 if number == "all" else place.amount(number), **rest}
        if name == "symbols":
            return "QVFindSymbolsSerializer", {"quantity": place.expect(number, int), "spriteName": picture, **rest}
        return "QVBattleModeWinSerializer", {
            "quantity": place.amount(number), "thumbnail": {"name": picture}, **rest}

    def character(self, written, place):
        """Returns the record of a character that is defined in the configuration, under the name given by "prefab"."""
        name, known = written.get("prefab"), self.content.characters
        if name not in known:
            place.unknown("character", name, known)
        character = {"position": 0, "hits": 0, "isInmortal": known[name].get("isInmortal", False), "tileColor": 0}
        character |= self.content.with_numbers(written, place)
        (place / "position").expect(character["position"], int)
        for option in OPTION_LISTS.keys() & character.keys():
            character[option] = dict.fromkeys(OPTION_LISTS[option], []) | place.expect(character[option], dict)
        key = COLLECTORS.get(known[name]["actionType"])
        if "collects" in character:
            entries = self.entries(character.pop("collects"), place / "collects")
            if not key:
                place.fail(f'"{name}" does not support "collects"')
            if key == "destroyTilePair" and len(entries) != 1:
                place.fail(f'"{name}" can only collect one colour or tile type')
            character[key] = entries[0] if key == "destroyTilePair" else entries
        if key and not character.get(key):
            place.fail(f'"{name}" needs "collects"')
        return character if key else dict.fromkeys(TURN_KEYS, 0) | character

    def actor(self, written, place):
        """Returns the record of a character that follows an action list, as JSON text."""
        models = self.content.models_of(self.chapter)
        if "model" in written and written["model"] not in models:
            (place / "model").unknown("model", written["model"], models)
        actor = self.content.with_numbers(written, place)
        actor["actionsSerialized"] = actor.pop("actions")
        return json.dumps(actor)

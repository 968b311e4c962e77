"""The game's colours and the size of a cell, for all drawings."""

CELL = 62

# name: (light, base, dark, rim)
TILES = {
    "red": ("#ff9a98", "#ee2743", "#a80f33", "#5f0722"),
    "blue": ("#9be4ff", "#2391ff", "#1150c8", "#08256f"),
    "green": ("#b4ffbd", "#22cb6b", "#0b8752", "#04432f"),
    "yellow": ("#fff5ad", "#ffb91f", "#d9720c", "#7f3605"),
    "violet": ("#ecbcff", "#a940f2", "#6a1ac0", "#340a70"),
    "orange": ("#ffd7a6", "#ff7c2c", "#cf420f", "#6f1e06"),
    "pale": ("#ffffff", "#b4e4f7", "#6fb3d2", "#2a6483"),
}

LINE = "#6fe9ff"
LIGHT = "#4fe3ff"
FINE = "#9ff4ff"
QUIET = "#8fe9ff"
PLATE = ("#123a72", "#0a1f48")
INSET = "#06142f"
BASE = "#0c2350"
CELLS = ("#16366f", "#122e61")
SHADOW = "#040b1c"

GREEN = ("#7dffb0", "#1fc66a", "#0a7a45")
BLUE = ("#8fdcff", "#2a8df0", "#0f4aa8")
RED = ("#ff9aa0", "#e8243f", "#8f0f2e")
GOLD = ("#fff3a0", "#ffb51f", "#b3560a")
EDGE = {"green": "#d6ffe6", "blue": "#d8f4ff", "red": "#ffe0e2", "gold": "#fffbe0"}

STEEL = ("#a9b6cb", "#74839e", "#4a5773", "#262f47")
SAND = ("#e6c083", "#c4935a", "#94653f", "#573722")
ROCK = ("#9a8f9f", "#6f6478", "#4b4258", "#2a2438")
MOSS = ("#b4dd6c", "#40702f", "#23391c")  # light, base, outline
MOSS_TUFTS = ("#325a26", "#6fa53f", "#94c650", "#c3e57c")  # from the bottom to the tips

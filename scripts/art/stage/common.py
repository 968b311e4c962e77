"""Pale elements for all planets, which a layout tints."""

from .kit import *


def cloud():
    puffs = [(150, 44, 140, 16), (110, 32, 66, 18), (180, 28, 56, 20), (236, 40, 50, 11)]
    return floating(300, 72, [blur("soft", 3, 0.2)], group(*(ellipse(*puff) for puff in puffs), fill="#fff", filter="url(#soft)"))


def skies():
    """Returns the skies of the empty stage, which uses them in turn."""
    tones = [
        ("#040819", "#0a1440", "#1a2460", "#33347a", "#5a4a8c"),
        ("#050a20", "#0c1846", "#1c2c66", "#3a4482", "#7a5a90"),
        ("#080820", "#16144a", "#30226a", "#54307a", "#8c4a7c"),
    ]
    return {f"BG_00{number}": sky(30 + number, colours, 200) for number, colours in enumerate(tones, 1)}


def pieces():
    shade = radial("shade", (0, "#05030f", 0.6), (0.6, "#05030f", 0.4), (1, "#05030f", 0))
    mist = vertical("mist", (0, "#fff", 0), (0.6, "#fff", 0.8), (1, "#fff", 0))
    return {
        "cloud": cloud(),
        "light": floating(100, 100, [glow("light", "#fff", 1)], circle(50, 50, 50, fill="url(#light)")),
        "shadow": floating(150, 26, [shade], ellipse(75, 13, 75, 13, fill="url(#shade)")),
        "mist": prop(16, 100, [mist], rect(0, 0, 16, 100, fill="url(#mist)")),
        "scrap": floating(14, 9, [], rect(0, 0, 14, 9, 2, fill="#fff")),
    }

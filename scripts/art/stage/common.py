"""Pale pieces for every planet, which a layout tints."""

from .kit import *


def cloud():
    puffs = [(150, 44, 140, 16), (110, 32, 66, 18), (180, 28, 56, 20), (236, 40, 50, 11)]
    return floating(300, 72, [blur("soft", 3, 0.2)], group(*(ellipse(*puff) for puff in puffs), fill="#fff", filter="url(#soft)"))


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

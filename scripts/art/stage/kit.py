"""Shared elements of all scenery. 100 units of a drawing are one unit of the scene."""

import math
import random
from typing import NamedTuple

from ..svg import *

STRIP = 1080
SKY = (540, 1200)


class Piece(NamedTuple):
    drawing: str
    settings: dict


def prop(width, height, defs, *content):
    """Creates a piece whose pivot is the centre of its lower edge."""
    return Piece(document(width, height, defs, *content), {"pivot": [0.5, 0]})


def floating(width, height, defs, *content):
    return Piece(document(width, height, defs, *content), {"pivot": [0.5, 0.5]})


def strip(height, defs, *content, width=STRIP):
    """Creates a piece whose left and right ends match, so that it can be tiled or scrolled."""
    if width == STRIP:
        # The texture also repeats vertically, so a filled lower edge would be visible as a line along the
        # upper one.
        defs = [*defs, clip("hem", rect(-2, 0, width + 4, height - 2))]
        content = [group(*content, clip_path="url(#hem)")]
    return Piece(document(width, height, defs, *content), {"pivot": [0.5, 0], "single": True, "repeat": True})


def around(x, draw, reach=140):
    """Draws an element of a strip, and repeats it at the other end if it crosses the edge."""
    return "".join(draw(at) for at in (x - STRIP, x, x + STRIP) if -reach < at < STRIP + reach)


def swell(level, *waves):
    """Returns a function from x to a height. A wave is (number per strip, height, phase)."""
    return lambda x: level - sum(high * math.sin(math.tau * (often * x / STRIP + begin)) for often, high, begin in waves)


def trace(height_at, start=-12, end=STRIP + 12):
    return "L".join(f"{num(x)} {num(height_at(x))}" for x in range(start, end + 1, 12))


def land(height_at, bottom, fill, rim=None, strength=0.45):
    """Draws the ground below this line, with light along its edge."""
    shape = path(f"M{trace(height_at)}V{bottom}H-12Z", fill=fill)
    return shape + (line(f"M{trace(height_at)}", rim, 1.6, stroke_opacity=num(strength)) if rim else "")


def crests(height_at):
    return [x for x in range(0, STRIP, 12) if height_at(x - 12) > height_at(x) <= height_at(x + 12)]


def lee(height_at, x, deep, fill):
    """Draws the shaded side of the dune whose crest is at x."""
    y, end = height_at(x), x + 132
    return path(
        f"M{trace(height_at, x, end)}C{end - 30} {num(y + deep * .7)} {x + 40} {num(y + deep * .8)} {x - 14} {num(y + deep)}"
        f"C{x + 30} {num(y + deep * .55)} {x + 26} {num(y + deep * .25)} {x} {num(y)}Z",
        fill=fill,
    )


def scatter(seed, count, low, high, draw):
    """Draws small elements all over a strip, between two heights. draw is called with x, y and a random number from 0
    to 1."""
    dice = random.Random(seed)
    spots = [((i + dice.random()) * STRIP / count, dice.uniform(low, high), dice.random()) for i in range(count)]
    return "".join(around(x, lambda at: draw(at, y, luck)) for x, y, luck in spots)


def glow(name, colour, strength=0.8):
    return radial(name, (0, colour, strength), (0.35, colour, strength * 0.35), (1, colour, 0))


def sparkle(x, y, r, **values):
    a, b = num(x), num(y)
    return path(
        f"M{a} {num(y - r)}Q{a} {b} {num(x + r)} {b}Q{a} {b} {a} {num(y + r)}Q{a} {b} {num(x - r)} {b}Q{a} {b} {a} {num(y - r)}Z",
        **values,
    )


def sky(seed, colours, stars, tone="#cfe6ff"):
    """Draws a sky from the zenith down to the horizon, which is at five sixths of its height."""
    dice = random.Random(seed)
    lights = []
    for index in range(stars):
        x, y = dice.uniform(8, SKY[0] - 8), dice.uniform(0, 930)
        strength = num(dice.uniform(0.3, 0.9) * min(1, 1.9 - y / 520))
        size = dice.choice((0.7, 0.7, 1, 1, 1.4))
        lights.append(sparkle(x, y, 5, opacity=strength) if index % 23 == 0 else circle(x, y, size, opacity=strength))
    heights = (0, 0.42, 0.66, 0.77, 0.85)
    ramp = vertical("sky", *((at, colour, 1) for at, colour in zip(heights, colours)))
    return strip(SKY[1], [ramp], rect(0, 0, *SKY, fill="url(#sky)"), group(*lights, fill=tone), width=SKY[0])

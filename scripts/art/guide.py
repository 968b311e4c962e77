"""The guide's pointing mitten, and the holes in the dark overlay of a tutorial."""

from .cast.guide import pointing_mitten
from .svg import *


def hand():
    drawing = pointing_mitten()
    return document(100, 120, list(drawing.defs.values()), drawing.text)


def hole():
    """Draws a round hole. Its edge must have exactly the same colour as the overlay around it."""
    edge = tag("stop", offset="0.98", stop_color="#050b20", stop_opacity="0.627")
    shade = tag("radialGradient", tag("stop", offset="0.8", stop_color="#050b20", stop_opacity="0"), edge, id="shade")
    return document(
        160, 160, [shade], rect(0, 0, 160, 160, fill="url(#shade)"),
        circle(80, 80, 68, fill="none", stroke="#6fe9ff", stroke_width="2.5", opacity=".85"))


def long_hole():
    """Draws a hole for a card or a row. It can be stretched without changing its corners."""
    opening = "M30 8H66A22 22 0 0 1 88 30V66A22 22 0 0 1 66 88H30A22 22 0 0 1 8 66V30A22 22 0 0 1 30 8Z"
    return document(
        96, 96, [], path(f"M0 0H96V96H0Z{opening}", fill="#050b20", fill_opacity="0.627", fill_rule="evenodd"),
        path(opening, fill="none", stroke="#6fe9ff", stroke_width="2.5", opacity=".85"))


def draw():
    return {"hand": hand(), "hole": hole(), "long_hole": long_hole()}

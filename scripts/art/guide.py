"""What the guide points with: his mitten, and a hole in the shade."""

from .cast.guide import pointing_mitten
from .svg import *


def hand():
    drawing = pointing_mitten()
    return document(100, 120, list(drawing.defs.values()), drawing.text)


def hole():
    """Its edge has the colour of the shade that lies around it, to the last digit."""
    edge = tag("stop", offset="0.98", stop_color="#050b20", stop_opacity="0.627")
    shade = tag("radialGradient", tag("stop", offset="0.8", stop_color="#050b20", stop_opacity="0"), edge, id="shade")
    return document(
        160, 160, [shade], rect(0, 0, 160, 160, fill="url(#shade)"),
        circle(80, 80, 68, fill="none", stroke="#6fe9ff", stroke_width="2.5", opacity=".85"))


def draw():
    return {"hand": hand(), "hole": hole()}

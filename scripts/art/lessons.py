"""The hand and the touch marker of tutorials."""

from .cast.guide import pointing_mitten
from .svg import *


def hand():
    """Draws the hand. The tip of its finger is at (30, 3)."""
    drawing = pointing_mitten()
    return document(80, 92, list(drawing.defs.values()), group(drawing.text, transform="scale(.76)"))


def draw():
    return {
        "hand": hand(),
        "touch": document(56, 56, [], circle(28, 28, 24, fill="#ffffff", fill_opacity="0.25", stroke="#ffffff",
                                             stroke_width="3")),
    }

"""What lessons point with."""

from .palette import *
from .svg import *

RIM = "#0a1233"
DEFS = [vertical("glove", "#ffffff", "#eef6ff", "#b7cdec"), vertical("cuff", *GOLD), blur("soft", 2.2)]

# A robot's glove that points up; the tip of its finger is at 30, 5.
GLOVE = ("M23 12A7 7 0 0 1 37 12V30C39 25 48 26 48 33C51 29 59 31 59 38C63 35 69 38 69 44V54C69 62 65 66 63 72"
         "H31C27 65 18 59 10 48C6 42 13 36 18 41L23 46Z")


def hand():
    return document(
        80, 92, DEFS,
        path(GLOVE, fill=SHADOW, opacity="0.5", transform="translate(3 5)", filter="url(#soft)"),
        path(GLOVE, fill="url(#glove)", stroke=RIM, stroke_width="2.8", stroke_linejoin="round"),
        line("M37 30V41M48 33V43M59 38V45", "#7489ad", 2),
        line("M27 22H33M27 31H33", "#b7cdec", 1.8),
        rect(27, 69, 40, 14, 6, fill="url(#cuff)", stroke=RIM, stroke_width="2.8"),
        circle(47, 76, 3, fill=LINE, stroke=RIM, stroke_width="1.4"))


def draw():
    return {
        "hand": hand(),
        "touch": document(56, 56, [], circle(28, 28, 24, fill="#ffffff", fill_opacity="0.25", stroke="#ffffff",
                                             stroke_width="3")),
    }

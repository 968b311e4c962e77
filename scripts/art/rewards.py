"""The chests, each as a case, a shut lid and an open one, and the card of a character."""

from .palette import *
from .svg import *

# name: (light, base, dark, rim)
CHESTS = {"travel": TILES["blue"], "crew": TILES["violet"], "captain": TILES["red"]}
BRASS_RIM = "#7a3a05"


def tones(colours, shape):
    light, base, dark, _ = colours
    return [
        vertical("case", base, dark),
        vertical("lid", light, base),
        vertical("gold", GOLD[0], GOLD[1], "#d9780f"),
        radial("lamp", "#ffffff", LINE, "#1a8fd0"),
        clip("inside", path(shape.path(1.5))),
    ]


def brass(*shape):
    return rect(*shape, fill="url(#gold)", stroke=BRASS_RIM, stroke_width="2.5")


def straps(top, height, rivets):
    parts = [brass(x, top, 26, height) for x in (40, 174)]
    parts += [circle(x, y, 3.5, fill=BRASS_RIM) for x in (53, 187) for y in rivets]
    return group(*parts, clip_path="url(#inside)")


def case(colours):
    shape = Outline([(14, 8), (226, 8), (216, 114), (24, 114)], 16)
    return document(
        240, 120, tones(colours, shape),
        path(shape.path(), fill="url(#case)", stroke=colours[3], stroke_width="3"),
        line("M80 94H160M88 102H152", colours[3], 3, opacity=".45"),
        straps(0, 120, (44, 92)),
        brass(8, 4, 224, 18, 8),
        circle(120, 40, 29, fill="url(#gold)", stroke=BRASS_RIM, stroke_width="2.5"),
        circle(120, 40, 17, fill="url(#lamp)", stroke=BRASS_RIM, stroke_width="2.5"),
        path(Outline(ring(120, 40, 12, 4, inner=4.5), 1).path(), fill="#ffffff"),
    )


def lid(colours):
    shape = Outline([(30, 6), (210, 6), (230, 86), (10, 86)], 26)
    return document(
        240, 90, tones(colours, shape),
        path(shape.path(), fill="url(#lid)", stroke=colours[3], stroke_width="3"),
        line("M80 20H160", "#ffffff", 7, opacity=".55"),
        straps(0, 90, (30, 56)),
        brass(8, 70, 224, 17, 8),
    )


def open_lid(colours):
    shape = Outline([(8, 8), (232, 8), (218, 116), (22, 116)], 18)
    return document(
        240, 120, [*tones(colours, shape), vertical("shine", colours[3], (0.55, GOLD[1], 1), (1, "#fffbe0", 1))],
        path(shape.path(), fill="url(#case)", stroke=colours[3], stroke_width="3"),
        path(shape.path(14), fill="url(#shine)", stroke=colours[3], stroke_width="2.5"),
        brass(4, 3, 232, 16, 8),
    )


def card():
    return document(
        260, 360, [vertical("gold", *GOLD), vertical("plate", *PLATE), radial("halo", "#8fdcff", "#2a8df0", PLATE[0], r=0.7)],
        rect(4, 4, 252, 352, 26, fill="url(#gold)", stroke=BRASS_RIM, stroke_width="3"),
        rect(14, 14, 232, 332, 18, fill="url(#plate)", stroke=BRASS_RIM, stroke_width="2"),
        rect(24, 24, 212, 252, 12, fill="url(#halo)", stroke=LINE, stroke_width="2"),
    )


def draw():
    pictures = {"card": card()}
    for name, colours in CHESTS.items():
        pictures |= {f"{name}_{part.__name__}": part(colours) for part in (case, lid, open_lid)}
    return pictures

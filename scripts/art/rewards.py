"""The chests, each as a case, a closed lid and an open one, and the card of a character."""

from .palette import *
from .svg import *

# (light, base, dark, rim)
BRASS = (*GOLD[:2], "#d9780f", "#7a3a05")
ENAMEL = ("#d2fff6", "#2fd8c4", "#0f8f92", "#07363f")
WOOD = ("#ffe7b0", "#f7ab52", "#cf7429", "#54260c")

# name: (colours of the boards, colours of the straps)
CHESTS = {"travel": (WOOD, ENAMEL), "crew": (TILES["violet"], BRASS), "captain": (TILES["red"], BRASS)}


def tones(boards, metal, shape):
    light, base, dark, _ = boards
    return [
        vertical("case", base, dark),
        vertical("lid", light, base),
        vertical("metal", *metal[:3]),
        radial("lamp", "#ffffff", LINE, "#1a8fd0"),
        clip("inside", path(shape.path(1.5))),
    ]


def strap(metal, *shape):
    return rect(*shape, fill="url(#metal)", stroke=metal[3], stroke_width="2.5")


def straps(metal, top, height, rivets):
    parts = [strap(metal, x, top, 26, height) for x in (40, 174)]
    parts += [circle(x, y, 3.5, fill=metal[3]) for x in (53, 187) for y in rivets]
    return group(*parts, clip_path="url(#inside)")


def case(boards, metal):
    shape = Outline([(14, 8), (226, 8), (216, 114), (24, 114)], 16)
    return document(
        240, 120, tones(boards, metal, shape),
        path(shape.path(), fill="url(#case)", stroke=boards[3], stroke_width="3"),
        line("M80 94H160M88 102H152", boards[3], 3, opacity=".45"),
        straps(metal, 0, 120, (44, 92)),
        strap(metal, 8, 4, 224, 18, 8),
        circle(120, 40, 29, fill="url(#metal)", stroke=metal[3], stroke_width="2.5"),
        circle(120, 40, 17, fill="url(#lamp)", stroke=metal[3], stroke_width="2.5"),
        path(Outline(ring(120, 40, 12, 4, inner=4.5), 1).path(), fill="#ffffff"),
    )


def lid(boards, metal):
    shape = Outline([(30, 6), (210, 6), (230, 86), (10, 86)], 26)
    return document(
        240, 90, tones(boards, metal, shape),
        path(shape.path(), fill="url(#lid)", stroke=boards[3], stroke_width="3"),
        line("M80 20H160", "#ffffff", 7, opacity=".55"),
        straps(metal, 0, 90, (30, 56)),
        strap(metal, 8, 70, 224, 17, 8),
    )


def open_lid(boards, metal):
    shape = Outline([(8, 8), (232, 8), (218, 116), (22, 116)], 18)
    return document(
        240, 120, [*tones(boards, metal, shape), vertical("shine", boards[3], (0.55, GOLD[1], 1), (1, "#fffbe0", 1))],
        path(shape.path(), fill="url(#case)", stroke=boards[3], stroke_width="3"),
        path(shape.path(14), fill="url(#shine)", stroke=boards[3], stroke_width="2.5"),
        strap(metal, 4, 3, 232, 16, 8),
    )


def card():
    return document(
        260, 360, [vertical("gold", *GOLD), vertical("plate", *PLATE), radial("halo", "#8fdcff", "#2a8df0", PLATE[0], r=0.7)],
        rect(4, 4, 252, 352, 26, fill="url(#gold)", stroke=BRASS[3], stroke_width="3"),
        rect(14, 14, 232, 332, 18, fill="url(#plate)", stroke=BRASS[3], stroke_width="2"),
        rect(24, 24, 212, 252, 12, fill="url(#halo)", stroke=LINE, stroke_width="2"),
    )


def draw():
    pictures = {"card": card()}
    for name, chest in CHESTS.items():
        pictures |= {f"{name}_{part.__name__}": part(*chest) for part in (case, lid, open_lid)}
    return pictures

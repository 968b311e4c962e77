"""The boosters: their icons, 62 units wide, and their effects on the board."""

import re

from .palette import *
from .svg import *

RIM = "#0a1233"
TEAL = ("#b6fff0", "#25d3c0", "#0b7f8c")
SILVER = ("#ffffff", "#c4d6ee", "#7489ad")
TONES = {"gold": GOLD, "red": RED, "blue": BLUE, "green": GREEN, "teal": TEAL, "silver": SILVER}
DEFS = [vertical(name, *tones) for name, tones in TONES.items()] + [
    radial("halo", (0, "#fff3a0", 0.9), (0.45, "#ffb51f", 0.35), (1, "#ffb51f", 0)),
    vertical("glass", (0, "#ffffff", 1), (1, "#7fd0f5", 1)),
]


def solid(d, tone):
    return path(d, fill=f"url(#{tone})", stroke=RIM, stroke_width="2.2", stroke_linejoin="round")


def disc(x, y, r, tone):
    return solid(Disc(x, y, r).path(), tone)


def slab(x, y, w, h, r, tone):
    return solid(Outline(box(x, y, w, h), r).path(), tone)


def cord(d, colour, width):
    return line(d, RIM, width + 3.6) + line(d, colour, width)


def gloss(d):
    return line(d, "#fff", 1.8, opacity=".8")


def twinkle(x, y, r, colour="#fff"):
    return path(Outline(ring(x, y, r, 4, inner=r * 0.3), 0.2).path(), fill=colour)


def blaster():
    return [
        circle(51, 18, 11, fill="url(#halo)"),
        group(
            solid("M16 33H28L24 52Q23 54 21 54H14Q11 54 12 51Z", "gold"),
            solid("M11 22L8 12L22 19Z", "gold"),
            slab(36, 24, 16, 8, 2, "silver"),
            solid("M6 28Q6 17 21 17Q34 17 39 24V32Q34 39 21 39Q6 39 6 28Z", "red"),
            slab(40, 19, 5, 18, 2.4, "gold"),
            slab(46, 21.5, 4.5, 13, 2.2, "gold"),
            disc(55, 28, 4, "blue"),
            disc(20, 29, 5, "blue"),
            gloss("M11 24Q14 20.5 22 20.5"),
            transform="rotate(-20 31 33)",
        ),
        twinkle(55, 9, 6),
    ]


def saw():
    teeth = [point for pair in zip(ring(31, 31, 28.5, 12), ring(31, 31, 21.5, 12, turn=3)) for point in pair]
    slots = (line("M31 14.5A16.5 16.5 0 0 1 42 18.7", "#5d7197", 2.2, transform=f"rotate({turn} 31 31)")
             for turn in range(0, 360, 90))
    return [
        solid("M" + "L".join(f"{num(x)} {num(y)}" for x, y in teeth) + "Z", "silver"),
        *slots,
        disc(31, 31, 11, "blue"),
        solid(Outline(ring(31, 31, 5, 6), 1).path(), "gold"),
    ]


def spark_plug():
    return [
        circle(45, 17, 17, fill="url(#halo)"),
        group(
            slab(27.5, 53, 7, 9, 2, "gold"),
            slab(24, 36, 14, 20, 4, "silver"),
            line("M25 44H37M25 49.5H37", "#1fc66a", 2.4),
            slab(25, 18, 12, 11, 1.5, "silver"),
            line("M25.5 22H36.500M25.5 25H36.5", "#5d7197", 1.3),
            slab(19.5, 27, 23, 11, 3, "green"),
            gloss("M23 30.500H33"),
            transform="rotate(40 31 33)",
        ),
        solid("M53 2L39 14L45 16L40 25L58 11L51 9.500Z", "gold"),
        twinkle(28, 9, 6),
        twinkle(55, 31, 5),
    ]


def polygon(*corners, **style):
    return path("M" + "L".join(f"{num(x)} {num(y)}" for x, y in corners) + "Z", **style)


def facets(x, y, r):
    """Draws the view through the kaleidoscope: a mirrored star in six colours."""
    colours = [TILES[name] for name in ("red", "orange", "yellow", "green", "blue", "violet")]
    outer, inner = ring(x, y, r, 12), ring(x, y, r * 0.5, 6, 30)
    steps = []
    for i, (light, base, dark, _) in enumerate(colours):
        before, tip, after, notch = inner[i - 1], outer[2 * i], inner[i], outer[2 * i + 1]
        steps += [
            polygon((x, y), before, tip, after, fill=base),
            polygon((x, y), before, tip, fill=light, opacity=".75"),
            polygon(tip, notch, after, fill=dark),
            polygon(notch, outer[(2 * i + 2) % 12], after, fill=colours[(i + 1) % 6][2]),
        ]
    return [*steps, polygon(*ring(x, y, r * 0.3, 6, inner=r * 0.15), fill="#fff")]


def kaleidoscope():
    """Draws a short tube that points at the viewer."""
    return [
        circle(38, 24, 27, fill="url(#halo)"),
        disc(19, 43, 16, "teal"),
        disc(27, 35, 18.5, "gold"),
        disc(38, 24, 21.5, "gold"),
        circle(38, 24, 17.4, fill=RIM),
        *facets(38, 24, 16.4),
        gloss("M20.5 15Q24 8.5 31 5.5"),
    ]


def lasso():
    rope = "M36 35Q41 44 31 48Q19 52 25 56Q31 59 47 54"
    loop = "M36 35C10 40 1 26 9 16C18 5 47 3 55 14C60 23 50 32 36 35"
    twist = {"stroke_dasharray": "1.5 5"}
    return [
        cord(rope, TEAL[1], 4.6),
        cord(loop, TEAL[1], 5),
        line(loop, TEAL[0], 2.6, **twist),
        line(rope, TEAL[0], 2.2, **twist),
        circle(36, 35, 15, fill="url(#halo)"),
        disc(36, 35, 8, "gold"),
        circle(37, 35, 3.6, fill=RIM),
        circle(35.5, 33.5, 1.3, fill="#fff"),
        twinkle(29, 20, 6),
    ]


def puffball():
    spots = [(19, 31, 4.5), (33, 26, 3.2), (40, 38, 5), (25, 45, 3.8), (36, 51, 2.4), (13, 41, 2.2)]
    return [
        circle(50, 10, 11, fill="url(#halo)"),
        cord("M37 18Q40 7 49 10", "#e6c083", 2.4),
        group(slab(31, 13, 12, 9, 2.5, "silver"), transform="rotate(24 37 18)"),
        disc(28, 37, 21.5, "gold"),
        *(circle(x, y, r, fill="#fffbe0", stroke="#d9720c", stroke_width="1") for x, y, r in spots),
        gloss("M13 28Q17 20.5 26 19.5"),
        twinkle(51, 10, 8),
    ]


def more_moves():
    return [
        disc(31, 31, 27, "green"),
        line(Disc(31, 31, 22.5).path(), EDGE["green"], 1.4, opacity=".8"),
        cord("M13.5 32H25.500M19.5 26V38", "#fff", 4.2),
        cord("M45 20H34.500L33.5 30C48 25 50 46 33 42", "#fff", 4.6),
    ]


def lifebelt():
    """Draws the item with five extra moves, which the player keeps until a level runs out of moves."""
    return [
        disc(31, 31, 29, "silver"),
        circle(31, 31, 23.3, fill="none", stroke=RED[1], stroke_width="9.2", stroke_dasharray="18.3", transform="rotate(22.5 31 31)"),
        gloss("M8.500 23Q12 14 20 9.800"),
        disc(31, 31, 18.6, "green"),
        group(*more_moves()[2:], transform="translate(31 31) scale(.74) translate(-31.5 -31.5)"),
    ]


def padlock():
    return [cord("M23 30V23A8 8 0 0 1 39 23V30", SILVER[1], 3.6), slab(17, 28, 28, 21, 5, "silver"), line("M31 35V41", RIM, 4)]


def toolbox():
    """Draws the toolbox that contains the boosters."""
    return [
        circle(31, 15, 19, fill="url(#halo)"),
        cord("M21 21V14Q21 9 26 9H36Q41 9 41 14V21", GOLD[1], 4.4),
        slab(6, 28, 50, 27, 5, "teal"),
        slab(3.5, 18.5, 55, 14, 5, "teal"),
        line("M13 34V54M49 34V54", RIM, 1.6, opacity=".5"),
        slab(24, 26, 14, 14, 3, "gold"),
        path(Outline(ring(31, 33, 5.4, 4, inner=2.2), 0.4).path(), fill=RIM),
        gloss("M10 23.500H21"),
        twinkle(53, 10, 6),
    ]


def grey(drawing):
    def dull(found):
        light = sum(weight * int(found[i], 16) for i, weight in ((1, 0.3), (2, 0.55), (3, 0.15)))
        return "#%02x%02x%02x" % (int(10 + light * 0.55), int(18 + light * 0.6), int(45 + light * 0.6))

    return re.sub(r"#([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})\b", dull, drawing.replace('"#fff"', '"#ffffff"'))


def rope():
    twists = (line(f"M{x} 13L{x + 5} 7", TEAL[0], 2) for x in range(3, 60, 9))
    return document(62, 20, [], rect(0, 3.5, 62, 13, fill=RIM), rect(0, 5.5, 62, 9, fill=TEAL[1]), *twists)


def edge_light():
    """Draws a glow along the edges, which is stretched over the whole window."""
    bands = (rect(2 * i + 1, 2 * i + 1, 126 - 4 * i, 126 - 4 * i, fill="none", stroke="#fff", stroke_width="2",
                  opacity=num((1 - i / 28) ** 3)) for i in range(28))
    return document(128, 128, [], *bands)


ICONS = {"blaster": blaster, "saw": saw, "spark_plug": spark_plug, "kaleidoscope": kaleidoscope, "lasso": lasso,
         "puffball": puffball, "more_moves": more_moves}


def draw():
    icons = {name: document(62, 62, DEFS, *steps()) for name, steps in ICONS.items()}
    return {
        **icons,
        **{f"{name}_empty": grey(drawing) for name, drawing in icons.items()},
        "lifebelt": document(62, 62, DEFS, *lifebelt()),
        "toolbox": document(62, 62, DEFS, *toolbox()),
        "locked": grey(document(62, 62, DEFS, *padlock())),
        "rope": rope(),
        "noose": document(76, 76, [], cord(Disc(38, 38, 32).path(), TEAL[1], 5),
                          line(Disc(38, 38, 32).path(), TEAL[0], 2.4, stroke_dasharray="1.5 6")),
        "facets": document(124, 124, [], *facets(62, 62, 60)),
        "knot": document(24, 24, DEFS, disc(12, 12, 9, "teal"), circle(12, 12, 3.5, fill="#fff")),
        "edge_light": edge_light(),
    }

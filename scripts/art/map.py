"""The route over a planet: its pins, its gates, and the light of the projector."""

from .palette import *
from .svg import *

NODE = 84

# Lines in a box of 12 by 18 units, with square shapes like the game's font.
DIGITS = [
    "M4 0H8Q12 0 12 4V14Q12 18 8 18H4Q0 18 0 14V4Q0 0 4 0Z",
    "M2.5 3.5L7.5 0V18",
    "M.5 1Q3 0 7 0Q11.5 0 11.5 4Q11.5 7 8 9.5L3 13Q.5 15 .5 18H12",
    "M.5 .8Q3 0 7 0Q11.5 0 11.5 4Q11.5 8.5 7 8.5H4.5H7Q12 8.5 12 13Q12 18 7 18Q3 18 .3 17.2",
    "M9.5 18V0L0 12.5H12.5",
    "M11 0H1.5L1 8H7Q12 8 12 13Q12 18 7 18Q3 18 .5 17.2",
    "M10.5 .4Q8 0 5.5 0Q0 0 0 6V13Q0 18 5 18H7Q12 18 12 13Q12 8 7 8H0",
    "M0 0H12L4.5 18",
    "M5 8.5Q.6 8.5 .6 4.2Q.6 0 5 0H7Q11.4 0 11.4 4.2Q11.4 8.5 7 8.5H5Q0 8.5 0 13.2Q0 18 5 18H7Q12 18 12 13.2Q12 8.5 7 8.5",
    "M1.5 17.6Q4 18 6.5 18Q12 18 12 12V5Q12 0 7 0H5Q0 0 0 5Q0 10 5 10H12",
]


def node(tones, edge, light=None, *more):
    """Draws the round pin of a level."""
    defs = [vertical("front", *tones), vertical("gloss", (0, "#fff", 0.5), (1, "#fff", 0.02)), blur("soft", 5, 0.4)]
    return document(
        NODE,
        NODE,
        defs,
        circle(42, 41, 28, fill=light, opacity=".75", filter="url(#soft)") if light else "",
        circle(42, 46, 25, fill="#04101f", opacity=".6"),
        circle(42, 42, 24, fill="url(#front)", stroke=edge, stroke_width="3"),
        ellipse(42, 30.5, 16, 8, fill="url(#gloss)"),
        *more,
    )


def padlock():
    return group(
        line("M36 41V37A6 6 0 0 1 48 37V41", QUIET, 3.2),
        rect(32, 40, 20, 15, 4, fill=QUIET),
        circle(42, 47.5, 2.4, fill=PLATE[1]),
        opacity=".75",
    )


def glyph(strokes):
    return document(20, 26, [], line(strokes, "#fff", 4, transform="translate(4 4)"))


def star(tones, rim):
    outline = Outline(ring(16, 17, 15, 5, inner=7.6), 1.8, 1)
    return document(
        32,
        32,
        [vertical("front", *tones)],
        path(outline.path(), fill="url(#front)", stroke=rim, stroke_width="2", stroke_linejoin="round"),
    )


def pointer():
    """Draws the pointer that hops above the next level."""
    outline = Outline([(4, 5), (32, 5), (18, 24)], 3.5)
    return document(
        36,
        30,
        [vertical("front", "#fff", GOLD[0], GOLD[1])],
        path(outline.path(), fill="url(#front)", stroke="#7a3a05", stroke_width="2.4"),
    )


def soft_disc(colour, opacity):
    return document(
        64,
        64,
        [radial("soft", (0, colour, opacity), (0.55, colour, opacity * 0.7), (1, colour, 0))],
        circle(32, 32, 32, fill="url(#soft)"),
    )


def halo():
    return document(84, 84, [], circle(42, 42, 38, fill="none", stroke="#fff", stroke_width="3"))


def gate():
    """Draws the gate that blocks the route until its price has been paid."""
    light, base, dark, rim = STEEL
    arch = "M8 86V46A40 40 0 0 1 88 46V86H74V48A26 26 0 0 0 22 48V86Z"
    feet = "".join(rect(x, 77, 22, 12, 4, fill=dark, stroke=rim, stroke_width="2") for x in (4, 70))
    lamps = "".join(
        circle(x, y, 2.4, fill=FINE) for x, y in [(15, 66), (15, 48), (23, 26), (73, 26), (81, 48), (81, 66)]
    )
    return document(
        96,
        96,
        [vertical("front", "#e2ebf8", (0.35, light, 1), base), vertical("gold", *GOLD)],
        path(arch, fill="url(#front)", stroke=rim, stroke_width="2.4", stroke_linejoin="round"),
        line("M15 76V46A33 33 0 0 1 81 46V76", rim, 7, stroke_opacity=".55"),
        lamps,
        feet,
        path(Outline(ring(48, 13, 12, 6), 2).path(), fill="url(#gold)", stroke="#7a3a05", stroke_width="2"),
        path(Outline(ring(48, 13, 5.5, 6), 1).path(), fill=GOLD[0], stroke="#7a3a05", stroke_width="1.6"),
    )


def gate_bars():
    opening = "M22 86V48A26 26 0 0 1 74 48V86Z"
    bars = "".join(rect(x, 20, 3, 66, 1.5, fill=FINE) for x in (29, 40.5, 52.5, 64))
    return document(
        96,
        96,
        [vertical("field", (0, LIGHT, 0.25), (1, LIGHT, 0.7)), clip("opening", path(opening))],
        path(opening, fill="url(#field)"),
        group(bars, clip_path="url(#opening)"),
    )


def beam():
    """Draws the projector's beam, with its tip at the bottom."""
    rays = "".join(
        path(f"M64 126L{x} 0H{x + w}Z", fill="url(#fade)")
        for x, w in [(6, 116), (14, 16), (48, 10), (72, 22), (104, 8)]
    )
    return document(
        128,
        128,
        [vertical("fade", (0, LIGHT, 0), (0.55, LIGHT, 0.1), (1, FINE, 0.55)), blur("soft", 1.4, 0.1)],
        group(rays, filter="url(#soft)"),
    )


def scan_line():
    return document(
        16, 32, [vertical("fade", (0, LIGHT, 0), (0.5, FINE, 1), (1, LIGHT, 0))], rect(0, 0, 16, 32, fill="url(#fade)")
    )


def signpost():
    """Draws the signpost back to Brivo Bay."""
    board = Outline([(4, 26), (20, 8), (66, 8), (66, 44), (20, 44)], 4)
    return document(
        72,
        84,
        [vertical("front", *PLATE)],
        ellipse(40, 78, 18, 5, fill=SHADOW, opacity=".35"),
        rect(36, 40, 8, 39, 3, fill=STEEL[1], stroke=STEEL[3], stroke_width="2"),
        path(board.path(), fill="url(#front)", stroke=LINE, stroke_width="2.4"),
        path(
            "M29 27L41 15L53 27H49V37H44V30H38V37H33V27Z",
            fill=FINE,
            stroke=FINE,
            stroke_width="1.5",
            stroke_linejoin="round",
        ),
    )


def fog_mask():
    """Draws the mask of the fog on the screen, which is limited to the area around the horizon."""
    return document(
        4,
        64,
        [vertical("band", (0.14, "#fff", 0), (0.27, "#fff", 1), (0.5, "#fff", 0))],
        rect(0, 0, 4, 64, fill="url(#band)"),
    )


def fog():
    wisps = [(8, 16, 16, 2.2), (44, 19, 20, 2), (26, 24, 14, 1.6), (58, 14, 10, 1.5)]
    return document(
        64,
        64,
        [blur("soft", 1.4, 2)],
        rect(0, 0, 64, 64, fill="#fff", opacity=".35"),
        *(ellipse(*wisp, fill="#fff", filter="url(#soft)") for wisp in wisps),
    )


def draw():
    return {
        "node_done": node(GREEN, "#fff"),
        "node_now": node(GOLD, "#fff", "#ffd24a"),
        "node_locked": node(PLATE, LINE, None, padlock()),
        "star": star(GOLD[:2], "#7a3a05"),
        "star_socket": star(("#1b2450", "#273468"), "#0b1230"),
        "pointer": pointer(),
        "halo": halo(),
        "shadow": soft_disc(SHADOW, 0.6),
        "light": soft_disc("#fff", 1),
        "gate": gate(),
        "gate_bars": gate_bars(),
        "beam": beam(),
        "scan_line": scan_line(),
        "signpost": signpost(),
        "fog_mask": fog_mask(),
        "fog": fog(),
        **{str(digit): glyph(strokes) for digit, strokes in enumerate(DIGITS)},
    }

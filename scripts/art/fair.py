"""The lantern fair of Vellumor: a Ferris wheel in three parts, and tents."""

from .palette import *
from .shop import DEFS, INK, at, paint, star
from .svg import *

LAMPS = DEFS + [radial("lamp", (0, GOLD[0], 0.8), (1, GOLD[1], 0))]


def lamp(x, y, r=3.5):
    return circle(x, y, r * 3.2, fill="url(#lamp)") + circle(x, y, r, fill=EDGE["gold"])


def wheel():
    spokes = "".join(f"M160 160L{num(x)} {num(y)}" for x, y in ring(160, 160, 140, 8))
    hoops = [circle(160, 160, r, fill="none", stroke=colour, stroke_width=num(width))
             for r, colour, width in ((140, INK, 11), (140, FINE, 6), (84, INK, 8), (84, LIGHT, 3.5))]
    return document(
        320, 320, LAMPS, line(spokes, INK, 8), line(spokes, QUIET, 3.5), *hoops,
        *(lamp(x, y) for x, y in ring(160, 160, 140, 24) + ring(160, 160, 84, 8)),
    )


def stand():
    """Draws the stand of the wheel. The axle is 30 units below its top."""
    legs = "M34 232L110 30L186 232M60 164H160"
    return document(
        220, 256, LAMPS, ellipse(110, 243, 108, 11, fill=SHADOW, opacity=".4"), line(legs, INK, 14), line(legs, STEEL[0], 8),
        rect(12, 226, 196, 18, 9, **paint("plum")), *(lamp(x, 235, 2.5) for x in range(30, 200, 32)),
        circle(110, 30, 24, **paint("plum")), star(110, 31, 18),
    )


def gondola(tone):
    """Draws a gondola, which hangs from the centre of its picture."""
    return document(
        60, 112, LAMPS, line("M30 56V66", INK, 3), circle(30, 84, 26, fill="url(#lamp)"), rect(13, 72, 34, 20, 3, fill=GOLD[0], stroke=INK, stroke_width="2.5"),
        line("M30 74V90", INK, 2), path("M7 76Q30 52 53 76Z", **paint(tone)), path("M8 88H52Q52 108 30 108Q8 108 8 88Z", **paint(tone)),
    )


def tent(tone):
    edges = range(10, 171, 32)
    stripes = [path(f"M90 30Q{num(63 + x * 0.3)} 66 {x} 88a16 13 0 0 0 32 0Q{num(63 + (x + 32) * 0.3)} 66 90 30Z",
                    **(paint(tone) | ({"fill": "#eefaff"} if i % 2 else {}))) for i, x in enumerate(edges[:-1])]
    return document(
        180, 180, LAMPS, ellipse(90, 168, 88, 10, fill=SHADOW, opacity=".4"), path("M24 88H156L162 168H18Z", **paint(tone)),
        path("M90 100Q84 146 58 168H122Q96 146 90 100Z", **paint("gold")), circle(90, 148, 30, fill="url(#lamp)"), *stripes,
        line("M90 30V6", INK, 3), at(90, 5, 1, 0, path("M0 0L26 7L0 15Z", **paint("gold", weight=2))), lamp(36, 122), lamp(144, 122),
    )


def draw():
    return (
        {"wheel": wheel(), "stand": stand()}
        | {f"gondola_{tone}": gondola(tone) for tone in ("red", "teal", "gem", "blue")}
        | {f"tent_{tone}": tent(tone) for tone in ("red", "gem")}
    )

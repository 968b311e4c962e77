"""Pictures for levels against a rival: the faces of both sides, the rivals' hands, and the contested cells."""

from .cast import CAST, kit
from .palette import *
from .svg import *

# The faces that are shown: (x and y of the centre, visible radius, whether the character looks left).
FACES = {"Ysmerai": (98, 66, 67, False), "Skivrel": (116, 84, 56, True), "Zask": (116, 104, 64, True)}
LEFT_OUT = {"Ysmerai": "ArmFront"}  # only a fragment of the fork in this hand would be visible
GREY = tag("filter", tag("feColorMatrix", type="saturate", values="0"), id="grey")


def face(name, is_lit):
    x, y, reach, looks_left = FACES[name]
    puppet = next(each for each in CAST if each.name == name)
    figure = kit.together(*(part.drawing for part in puppet.parts if part.joint != LEFT_OUT.get(name)))
    scale = 32 / reach
    placed = f"translate(34 34) scale({num(-scale if looks_left else scale)} {num(scale)}) translate({-x} {-y})"
    ground = vertical("ground", *((RED[0], RED[2]) if looks_left else (BLUE[0], BLUE[2])))
    disc = circle(34, 34, 32, fill="url(#ground)") + group(group(figure.text, transform=placed), clip_path="url(#disc)")
    return document(
        68, 68, [ground, GREY, clip("disc", circle(34, 34, 32)), *figure.defs.values()],
        disc if is_lit else group(disc, filter="url(#grey)", opacity=".6"),
    )


def hand(*strokes):
    """Draws a hand that points to the lower left, with its tip at the centre of the picture."""
    drawn = kit.together(kit.halo(0, 0, 24, RED[1]), *strokes)
    return document(200, 200, [*drawn.defs.values()], group(drawn.text, transform="translate(100 100) rotate(-42)"))


def wing():
    return hand(
        kit.shape("M84 4Q50 8 32 26Q58 34 90 18Z", kit.TEAL), kit.shape("M84 -4Q52 -10 36 -25Q62 -32 90 -16Z", kit.TEAL),
        kit.shape("M86 0Q44 0 20 14Q50 25 88 14Z", kit.SHELL), kit.shape("M88 -13Q30 -17 0 0Q34 11 88 7Z", kit.SHELL),
        kit.line("M16 -1L66 -3", kit.SHELL[2], 1.6),
        kit.shape("M100 -19Q66 -26 56 -10Q64 -4 54 2Q64 7 58 14Q74 26 100 19Z", kit.NAVY),
        kit.shape(kit.block(94, -22, 15, 44, 6), kit.CORAL),
    )


def paper_claw():
    return hand(
        kit.shape("M70 4L34 27L48 4Z", kit.CREAM), kit.shape("M70 -6L38 -27L48 -4Z", kit.CREAM),
        kit.shape("M0 0L52 -13L66 0L52 13Z", kit.CREAM), kit.line("M8 0L60 0", kit.CREAM[2], 1.6),
        kit.shape("M54 0L68 -19L108 -15L108 15L68 19Z", kit.YELLOW),
        kit.flat("M76 -17L85 -16L85 16L76 17Z", kit.INK), kit.flat("M94 -15L102 -14L102 14L94 15Z", kit.INK),
    )


def land():
    return document(
        62, 62, [vertical("land", "#8fe9ff", "#2a9df0")],
        rect(4, 4, 54, 54, 13, fill="url(#land)", stroke="#e6fbff", stroke_width="3"),
        line("M23 47V16", BASE, 4), path("M23 15L46 23L23 32Z", fill="#fff", stroke=BASE, stroke_width="3", stroke_linejoin="round"),
    )


def draw():
    edge = {"fill": "none", "stroke": "#fff"}
    return {name + ending: face(name, not ending) for name in FACES for ending in ("", "_BN")} | {
        "SkivrelHand": wing(),
        "ZaskHand": paper_claw(),
        "land": land(),
        "ring": document(80, 80, [blur("soft", 2.2)], circle(40, 40, 33, **edge, stroke_width="4", filter="url(#soft)"),
                         circle(40, 40, 32.5, **edge, stroke_width="3")),
        "bubble": document(46, 20, [], rect(1, 1, 44, 18, 9, fill=RED[2], stroke=RED[0], stroke_width="2")),
        "dot": document(8, 8, [], circle(4, 4, 3.6, fill="#fff")),
    }

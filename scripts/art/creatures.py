"""What the creatures bring onto a board, in the style of the puppets. A cell is 100 units wide here."""

from . import svg
from .cast.kit import *
from .palette import SAND

DARK = "#12071f"
IRON = ("#c5cfe2", "#7d89a6", "#454f6e", "#1b2138")


def picture(width, height, *strokes):
    whole = together(*strokes)
    return svg.document(width, height, list(whole.defs.values()), whole.text)


def hole(x, y, rx, ry):
    return together(shape(oval(x, y, rx, ry), SAND), flat(oval(x, y - 1, rx * 0.8, ry * 0.7), DARK))


def arm(is_closed):
    """Draws an arm that rises from the lower edge. Its mitten opens towards the tile and closes over it."""
    if is_closed:
        hand = [shape(oval(50, 44, 30, 27), YELLOW), shape(oval(28, 54, 12, 14), YELLOW),
                line("M46 24L46 42M62 26L61 43", YELLOW[3], 2.4)]
    else:
        hand = [shape("M34 68Q8 60 10 42Q22 30 36 50Z", YELLOW), ball(55, 38, 28, 33, YELLOW)]
    return picture(100, 140, limb("M50 128Q36 106 52 76", PLUM, 22),
                   *(flat(oval(x, y, 3.6), PINK[1], 0.8) for x, y in ((45, 98), (44, 111), (48, 123))),
                   *hand, shape(block(28, 66, 48, 15, 6), SHELL))


def head():
    tips = [(20, 22), (36, 11), (64, 11), (80, 22)]
    return picture(100, 100, *(limb(f"M{(x + 50) / 2} 40Q{(x + 50) / 2} {y + 8} {x} {y}", PINK, 7) for x, y in tips),
                   *(lamp(x, y, 2.8, MINT) for x, y in tips),
                   shape("M16 80Q8 28 50 26Q92 28 84 80Q50 96 16 80Z", PLUM), gloss(50, 58, 34, 30),
                   blush(26, 68, 7), blush(74, 68, 7), smile(50, 73, 9))


def ingot():
    """Draws an ingot, which cannot be destroyed."""
    return picture(100, 100, flat(block(5, 12, 90, 85, 14), "#040b1c", 0.5), shape(block(5, 5, 90, 86, 13), IRON, 3.4),
                   shape("M26 22L74 22L82 70L18 70Z", STEEL, 2.2), line("M31 29L69 29", "#fff", 3, 0.6),
                   line("M58 37L49 37Q38 37 38 48Q38 59 49 59L58 59", CORAL[2], 8),
                   line("M59 37L62 37M59 59L62 59", SHELL[0], 8),
                   *(shape(oval(x, y, 3.6), STEEL, 1.4) for x in (15, 85) for y in (16, 80)))


def burrow():
    """Draws the worm's drill from above while it digs."""
    clods = [(20, 44, 13), (80, 44, 13), (26, 72, 14), (74, 72, 14), (50, 82, 13), (33, 24, 12), (67, 24, 12)]
    return picture(100, 100, *(shape(oval(x, y, r), SAND, 2.2) for x, y, r in clods), ball(50, 50, 33, 33, BRASS),
                   shape(oval(50, 50, 21), STEEL),
                   line("M50 50Q58 46 56 57Q48 65 41 55Q37 41 51 37Q66 37 67 52", STEEL[3], 2.6), lamp(50, 50, 3.4, AMBER))


def coil():
    """Draws one ring of the worm's body. Many of them follow the drill."""
    return picture(100, 100, ball(50, 50, 40, 40, BRASS))


def draw():
    return {
        "pit": picture(110, 56, hole(55, 28, 51, 24)),
        "arm_open": arm(False),
        "arm_closed": arm(True),
        "head": head(),
        "eyes": picture(64, 30, eye(17, 15, 10, PLUM), eye(47, 15, 10, PLUM)),
        "ingot": ingot(),
        "burrow": burrow(),
        "coil": coil(),
        "droplet": picture(40, 52, shape("M20 4Q36 28 35 35Q32 48 20 48Q8 48 5 35Q4 28 20 4Z", ICE, 2), gloss(20, 36, 13, 12)),
        "sign": picture(76, 84, shape("M38 81L27 66Q4 60 4 36Q6 5 38 4Q70 5 72 36Q72 60 49 66Z", CORAL, 3.4),
                        flat(oval(38, 36, 26), "#3a0a1e")),
    }

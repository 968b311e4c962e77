"""The animals that appear on boards."""

import math

from .kit import *
from .people import bird_leg


def anemone():
    def arm(d, x, y):
        return together(limb(d, PLUM, 8), shape(oval(x + (9 if x < 100 else -9), y + 1, 5), YELLOW, 2.2),
                        shape(oval(x, y - 3, 10, 12), YELLOW), shape(block(x - 9, y + 6, 18, 7, 3), SHELL, 2))

    tips = [(58, 72), (72, 52), (92, 42), (112, 42), (130, 52), (143, 72)]
    return puppet(
        "Oktravex",
        part("Crest", (100, 104), *(limb(f"M{(x + 100) / 2} 106Q{(x + 100) / 2} {y + 14} {x} {y}", PINK, 10) for x, y in tips),
             *(lamp(x, y, 3.6, MINT) for x, y in tips)),
        part("ArmFront", (130, 152), arm("M130 154Q162 160 164 132", 164, 122)),
        part("ArmBack", (70, 152), arm("M70 154Q38 160 36 132", 36, 122)),
        part("Body", (100, 188), shape("M66 140L134 140Q134 170 148 182Q146 190 132 187Q116 192 100 188Q84 192 68 187Q54 190 52 182Q66 170 66 140Z", PLUM),
             *(flat(oval(x, y, 3.4), PINK[1], 0.7) for x, y in ((74, 176), (100, 179), (126, 176)))),
        part("Head", (100, 160), ball(100, 128, 42, 37, PLUM), blush(74, 142, 8), blush(128, 142, 8), smile(101, 146, 8)),
        part("Eyes", (101, 127), eye(85, 127, 11, PLUM), eye(117, 127, 11, PLUM), line("M76 111L88 107M114 107L126 111", PLUM[3], 2.6)),
    )


def fluff(x, y, rx, ry, tone, tufts):
    """Draws a round shape that is covered in down."""

    def edge(step, reach=1):
        turn = math.pi * step / tufts
        return f"{x + rx * reach * math.cos(turn):.1f} {y + ry * reach * math.sin(turn):.1f}"

    return shape(f"M{edge(0)}" + "".join(f"Q{edge(tuft - 1, 1.2)} {edge(tuft)}" for tuft in range(2, 2 * tufts + 1, 2)) + "Z", tone)


def toucan():
    return puppet(
        "Ferrulak",
        part("Tail", (62, 152), shape("M66 140L24 158L34 164L28 174L42 174L70 162Z", CORAL)),
        part("LegFront", (94, 166), bird_leg(94, 166, BLUE)),
        part("LegBack", (76, 166), bird_leg(76, 166, BLUE)),
        part("Body", (84, 168), ball(83, 134, 32, 37, NAVY), flat("M86 104Q114 104 113 134Q110 152 98 152Q84 140 86 104Z", YELLOW[1])),
        part("Crest", (80, 54), limb("M80 54Q72 42 62 44M86 52Q84 40 76 36", TEAL, 4)),
        part(
            "Head", (86, 106),
            ball(86, 80, 30, 29, NAVY), flat(oval(94, 84, 20, 22), YELLOW[0]), halo(180, 82, 26, LIGHT),
            shape("M158 54L132 54Q106 56 106 82Q106 108 132 110L158 110L158 91L134 91Q126 90 126 82Q126 74 134 73L158 73Z", CORAL),
            shape(block(156, 54, 18, 19, 3), SHELL), shape(block(156, 91, 18, 19, 3), SHELL), line("M116 68Q122 60 136 60", "#fff", 3.4, 0.6),
            line("M182 70L177 80L185 83L180 94", "#d9fbff", 2.4),
        ),
        part("Eyes", (90, 77), eye(90, 77, 10, TEAL)),
        part("ArmBack", (76, 118), shape("M80 114Q46 116 46 160Q86 156 88 126Z", TEAL), line("M72 128Q60 138 56 150M79 134Q72 144 66 149", TEAL[3], 1.6)),
    )


def toucan_chick():
    down = ("#fffdf0", "#ffec9e", "#f3bb5c", "#74421a")
    young_teal = ("#e2fffa", "#93ebdd", "#4fb9b4", "#1d5a63")
    return puppet(
        "FerrulakChick",
        part("Tail", (66, 160), fluff(62, 156, 13, 11, young_teal, 7)),
        part("LegFront", (104, 174), bird_leg(104, 174, CORAL)),
        part("LegBack", (84, 174), bird_leg(84, 174, CORAL)),
        part("Body", (94, 176), fluff(94, 152, 34, 28, down, 13), flat(oval(104, 158, 18, 16), "#fffdf0", 0.8)),
        part("Crest", (92, 62), limb("M92 64Q86 50 74 52M96 62Q96 46 106 42", young_teal, 5)),
        part("Head", (96, 132), shape("M132 88Q150 92 156 102Q146 110 130 110Z", CORAL), fluff(98, 98, 42, 38, down, 15),
             gloss(98, 98, 36, 32), blush(116, 116, 7)),
        part("Eyes", (114, 96), bead(114, 96, 10)),
        part("ArmBack", (80, 144), fluff(74, 154, 14, 12, young_teal, 8)),
    )


def strider():
    return puppet(
        "Fennock",
        part("LegFront", (104, 112), bird_leg(104, 112, BRASS), shape(oval(101, 150, 4.5), BRASS, 2)),
        part("LegBack", (84, 112), bird_leg(84, 112, BRASS), shape(oval(81, 150, 4.5), BRASS, 2)),
        part("Tail", (66, 88), shape("M68 82Q44 78 34 56Q32 78 44 86Q34 88 26 82Q36 104 68 98Z", CORAL)),
        part("Body", (94, 116), limb("M114 80Q134 70 126 42", CORAL, 8), halo(94, 90, 52, AMBER),
             shape(oval(94, 90, 31, 25), ("#fffbe0", "#ffd86b", "#ff9a38", ORANGE[3])),
             line(oval(94, 90, 18, 25) + "M94 65L94 115", ORANGE[2], 1.6), flat(oval(94, 92, 9, 11), "#fff", 0.8),
             shape(block(80, 60, 28, 8, 4), BRASS, 2.2), shape(block(78, 111, 32, 8, 4), BRASS, 2.2)),
        part("Crest", (122, 18), limb("M122 18Q116 4 104 8", BRASS, 2), shape(oval(102, 9, 4), YELLOW, 2)),
        part("Head", (126, 46), shape("M140 26L170 37L140 42Z", YELLOW), ball(127, 32, 18, 17, CORAL)),
        part("Eyes", (130, 31), eye(130, 31, 7.5, CORAL)),
    )


def tortoise():
    def legs(places):
        return (together(shape(block(x - 9, 154, 18, 35, 8), TEAL), line(f"M{x - 2} 184L{x - 2} 188M{x + 4} 184L{x + 4} 188", TEAL[3], 1.6)) for x in places)

    def cabbage(x, y):
        ribs = f"M{x} {y + 6}L{x} {y - 3}M{x - 5} {y - 3}Q{x - 5} {y + 1} {x} {y + 3}Q{x + 5} {y + 1} {x + 5} {y - 3}"
        return together(shape(oval(x, y, 9, 8), GREEN, 2), line(ribs, GREEN[0], 1.4))

    def carrot(x, y):
        leaves = f"M{x - 8} {y - 10}Q{x - 3} {y - 8} {x} {y}Q{x + 3} {y - 8} {x + 8} {y - 10}M{x} {y}L{x} {y - 13}"
        return together(line(leaves, GREEN[2], 3), shape(oval(x, y + 1, 5, 4), ORANGE, 1.8))

    greenhouse = together(
        halo(66, 84, 34, AMBER), flat("M44 118L44 76L66 58L88 76L88 118Z", "#fff0b8", 0.55),
        line("M59 64L59 118M73 64L73 118M44 90L88 90", "#e9fbff", 1.8), line("M44 118L44 76L66 58L88 76L88 118", TEAL[3], 5),
        line("M44 118L44 76L66 58L88 76L88 118M44 77L88 77", "#e9fbff", 2.2))
    can = together(limb("M112 86Q98 80 98 100", CORAL, 3), limb("M126 102L140 86", CORAL, 4),
                   shape("M134 82L142 90L146 80L140 76Z", CORAL, 2), shape(block(107, 86, 21, 26, 4), CORAL))
    return puppet(
        "Wumbralo",
        part("LegBack", (90, 156), *legs((50, 90, 128))),
        part("LegFront", (90, 156), *legs((36, 76, 114))),
        part("Tail", (80, 100), greenhouse, can),
        part("Head", (138, 150), limb("M132 152Q152 152 158 134", TEAL, 18), ball(165, 124, 25, 22, TEAL), smile(173, 132, 15), blush(153, 132)),
        part("Body", (84, 164), shape("M20 158C20 78 146 78 146 158Z", BROWN),
             line("M44 117Q83 98 122 117", BROWN[3], 9), line("M30 138Q83 117 136 138", BROWN[3], 9),
             *(cabbage(x, y) for x, y in ((54, 108), (73, 103), (93, 103), (112, 108))), *(carrot(x, y) for x, y in ((42, 132), (62, 127), (83, 125), (104, 127), (124, 132))),
             shape(block(15, 153, 136, 13, 7), BRASS)),
        part("Eyes", (169, 119), bead(160, 119, 5.5), bead(179, 118, 5)),
    )


CAST = [anemone, toucan, toucan_chick, strider, tortoise]

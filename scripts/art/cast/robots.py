"""The robots: the two that present the planets, and those that help on a board."""

import math

from .kit import *


def hoops():
    def hoop(rx, ry, width):
        studs = (shape(oval(100 + side * rx, 124, width * 0.8), YELLOW, 2) for side in (-1, 1))
        d = oval(100, 124, rx, ry)
        return together(limb(d, TEAL, width), line(d, TEAL[0], 1.6, 0.8), *studs)

    return puppet(
        "KR6",
        part("Body", (100, 124), hoop(61, 61, 8), spin=-0.05),
        part("ArmFront", (100, 124), hoop(52, 34, 6.5), spin=0.13),
        part("ArmBack", (100, 124), hoop(34, 50, 6), spin=-0.19),
        # The lid becomes visible when the eye closes.
        part(
            "Head", (100, 124),
            halo(100, 124, 48, AMBER), ball(100, 124, 26, 26, NAVY), line("M86 122Q101 137 116 122", YELLOW[1], 3.6),
        ),
        part(
            "Eyes", (101, 124),
            shape(oval(101, 124, 19), YELLOW, 1.6), bead(104, 124, 11.5),
        ),
    )


def toadstool():
    def leg(hip, knee, foot):
        return together(
            limb(f"M{hip} 142Q{knee} 140 {foot} 184", STEEL, 3.4), shape(oval(foot, 186, 8, 4.5), YELLOW, 2.2)
        )

    def stem(joint, mouth):
        return part(joint, (100, 150), shape("M78 84L122 84Q134 122 126 142Q100 160 74 142Q66 122 78 84Z", CREAM),
                    mouth, blush(82, 130), blush(122, 130, 5))

    spots = [(68, 56, 9, 7), (102, 38, 11, 7), (132, 58, 8, 7), (99, 66, 6, 4.5), (47, 76, 4, 3), (153, 77, 4, 3)]
    return puppet(
        "J6W3",
        part("LegBack", (100, 144), leg(86, 54, 54), leg(106, 120, 118)),
        part("LegFront", (100, 144), leg(94, 80, 82), leg(114, 146, 146)),
        stem("Body", smile(103, 133, 11)),
        part(
            "Head", (100, 116),
            shape(oval(100, 86, 62, 11), BROWN),
            *(lamp(x, y, 4.2, MINT) for x, y in ((50, 96), (72, 101), (128, 101), (150, 96))),
            shape("M32 82C32 44 66 22 100 22C134 22 168 44 168 82Q168 90 156 89Q100 80 44 89Q32 90 32 82Z", YELLOW),
            *(flat(oval(*spot), "#fffbe6", 0.92) for spot in spots),
        ),
        part("Eyes", (103, 118), bead(90, 118, 7), bead(115, 118, 7)),
        spares=(stem("Body/Sad", line("M97.5 137.5Q103 131.45 108.5 137.5", INK)),),
    )


def accordion():
    folds = [
        shape(f"M72 {y}L128 {y}L139 {y + 6.5}L128 {y + 13}L72 {y + 13}L61 {y + 6.5}Z", CORAL, 2.2)
        for y in (145, 132, 119, 106)
    ]
    return puppet(
        "Thuddo",
        part("ArmFront", (132, 118), limb("M132 118Q154 120 156 136", STEEL, 4), ball(157, 142, 10, 10, YELLOW)),
        part("Body", (100, 160), *folds, *(line(f"M66 {y}L134 {y}", CREAM[1], 1.8, 0.8) for y in (112.5, 125.5, 138.5, 151.5))),
        part(
            "LegFront", (100, 186),
            shape(block(52, 158, 96, 31, 18), NAVY),
            *(together(shape(oval(x, 173.5, 9), STEEL, 2), flat(oval(x, 173.5, 3), STEEL[3])) for x in (69, 90, 110, 131)),
        ),
        part("Crest", (100, 60), limb("M100 60L100 46L109 40L93 32L100 26", BRASS, 3), lamp(100, 19, 6, AMBER)),
        part(
            "Head", (100, 106),
            shape(block(60, 56, 80, 52, 16), BLUE), gloss(98, 82, 44, 26),
            shape(block(76, 92, 56, 11, 3), SHELL, 2), line("M87 93L87 98M98 93L98 98M110 93L110 98M121 93L121 98", INK, 3.4),
        ),
        part("Eyes", (104, 76), eye(89, 76, 10, BLUE), eye(119, 76, 10, BLUE)),
        part("ArmBack", (68, 118), limb("M68 118Q46 120 44 136", STEEL, 4), ball(43, 142, 10, 10, YELLOW)),
    )


def frog():
    coil = "M100 142" + "".join(f"Q{100 + 34 * (-1) ** i} {146 + i * 8} 100 {150 + i * 8}" for i in range(5))
    return puppet(
        "Plomet",
        part("LegFront", (100, 188), limb(coil, STEEL, 4), shape(block(74, 180, 52, 9, 6), CORAL)),
        part("Tail", (52, 112), limb("M54 112L36 112", BRASS, 4), shape(oval(30, 103, 8, 9), BRASS), shape(oval(30, 121, 8, 9), BRASS)),
        part("ArmFront", (134, 128), limb("M134 128L148 144", GREEN, 6), shape(oval(152, 147, 10, 5), GREEN)),
        part(
            "Body", (100, 146),
            ball(100, 112, 50, 36, GREEN), flat("M66 128Q104 140 142 120Q132 145 100 146Q76 144 66 128Z", CREAM[1], 0.9),
            line("M72 112Q106 134 144 106", GREEN[3], 2.8), blush(70, 121), lamp(104, 138, 3, AMBER),
            *(flat(oval(x, y, 1.8), GREEN[3], 0.7) for x, y in ((58, 110), (61, 100), (68, 92))),
        ),
        part("Head", (104, 96), shape(oval(84, 79, 17), GREEN), shape(oval(125, 78, 17), GREEN)),
        part("Eyes", (104, 79), eye(85, 79, 11, GREEN), eye(126, 78, 11, GREEN)),
        part("ArmBack", (68, 132), limb("M68 132L56 146", GREEN, 6), shape(oval(52, 149, 10, 5), GREEN)),
    )


def worm():
    def ring(x, y, r):
        rivets = (flat(oval(x + r * 0.62 * math.cos(a), y + r * 0.62 * math.sin(a), 1.7), BRASS[3], 0.6) for a in (0.6, 1.6, 2.6))
        return together(shape(oval(x, 185, 7, 5), NAVY, 2), ball(x, y, r, r, BRASS), *rivets)

    return puppet(
        "MurKoth",
        part("Tail", (60, 164), lamp(9, 158, 5, MINT), ring(22, 168, 15), ring(46, 163, 20)),
        part("Body", (90, 186), ring(76, 158, 25), ring(106, 154, 28)),
        part("Crest", (122, 90), limb("M116 88Q112 70 102 66", BRASS, 2.6), limb("M132 86Q134 68 142 62", BRASS, 2.6),
             lamp(100, 64, 4, MINT), lamp(144, 60, 4, MINT)),
        part(
            "Head", (116, 140),
            ball(126, 116, 35, 33, BRASS), blush(110, 126), smile(128, 133, 13),
            shape("M152 102L200 121L152 138Q144 120 152 102Z", STEEL),
            line("M163 107Q158 122 158 135M175 112Q170 122 170 131M187 116L182 127", STEEL[3], 2),
        ),
        part("Eyes", (128, 108), eye(116, 108, 10, BRASS), eye(139, 105, 8.5, BRASS)),
    )


def key():
    return puppet(
        "Glaivron",
        part(
            "Body", (100, 140),
            halo(100, 110, 74, LIGHT),
            shape("M91 96L109 96L109 142L132 142L132 154L109 154L109 162L126 162L126 174L109 174L109 180L100 188L91 180Z", ICE),
            line("M96 112L96 176", "#fff", 2.6, 0.8), shape(block(82, 100, 36, 10, 5), ICE),
        ),
        part(
            "Head", (100, 100),
            shape("M100 22L135 42L135 80L100 100L65 80L65 42Z", ICE),
            flat("M100 33L126 48L126 75L100 89L74 75L74 48Z", "#fff", 0.45), line("M72 58L72 46L92 34", "#fff", 3),
            smile(101, 73, 9, ICE[3]),
        ),
        part("Eyes", (101, 61), bead(89, 61, 5.5), bead(113, 61, 5.5)),
    )


CAST = [hoops, toadstool, accordion, frog, worm, key]

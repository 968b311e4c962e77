"""Characters with a name and dialogue: the heroine, traders, pilots and the regulars of the inn."""

import math

from .kit import *


def boot(x, tone, sole, hip=158):
    return together(
        limb(f"M{x} {hip}L{x} 181", tone, 7), shape(f"M{x - 8} 189Q{x - 9} 175 {x} 176Q{x + 14} 178 {x + 14} 189Z", sole)
    )


def bird_leg(x, top, tone=ORANGE):
    return limb(f"M{x} {top}L{x - 3} {(top + 187) / 2}L{x} 187M{x - 6} 187L{x + 11} 187", tone, 3)


def mapmaker():
    def feeler(tip, bend):
        (x, y), (bx, by) = tip, bend
        return together(
            limb(f"M{(bx + 300) / 4} 44Q{bx} {by} {x} {y}", VIOLET, 2),
            shape(f"M{bx} {by + 6}Q{bx - (x - bx) * 0.2} {y - 10} {x + (x - bx) * 0.4} {y - 4}Q{x} {by + 10} {bx} {by + 6}Z", CREAM, 2.2),
        )

    return puppet(
        "Ysmerai",
        part("Tail", (90, 112), shape("M90 110Q46 96 46 124Q48 140 68 138Q56 158 72 162Q88 160 92 126Z", PLUM), flat(oval(60, 122, 6), CREAM[1], 0.9)),
        part("LegFront", (109, 158), boot(109, VIOLET, BROWN)),
        part("LegBack", (89, 158), boot(89, VIOLET, BROWN)),
        part(
            "ArmFront", (116, 114),
            halo(151, 62, 30, LIGHT), limb("M150 176L150 86M141 44L141 74Q141 86 150 86Q160 86 160 74L160 44", ICE, 3.6),
            limb("M116 114Q132 130 146 126", VIOLET, 7), shape(oval(149, 125, 7), VIOLET),
        ),
        part(
            "Body", (100, 160),
            shape("M84 102L116 102Q128 132 128 160Q100 170 72 160Q72 132 84 102Z", VIOLET),
            shape("M89 112L115 112Q118 128 126 136L128 161Q102 171 76 162L79 136Q87 128 89 112Z", ORANGE),
            limb("M106 146L112 132", CREAM, 4.5), shape("M92 142L116 142Q116 158 104 158Q92 158 92 142Z", ORANGE, 2),
            shape("M78 102Q100 92 122 102Q126 114 114 113Q108 121 100 115Q92 121 86 113Q74 114 78 102Z", CREAM, 2.2),
        ),
        part("Crest", (100, 46), feeler((66, 16), (86, 24)), feeler((128, 12), (112, 22))),
        part(
            "Head", (100, 102),
            ball(100, 72, 36, 31, VIOLET),
            shape("M63 74Q58 38 100 38Q134 38 136 64Q118 62 108 50Q96 64 74 62Q72 72 63 74Z", NAVY),
            line("M72 52Q80 44 92 43", "#fff", 3, 0.4), blush(81, 87), blush(126, 86, 5), smile(105, 88, 11),
        ),
        part("Eyes", (104, 76), bead(91, 76, 7.5), bead(118, 75, 7.5)),
        part("ArmBack", (84, 116), limb("M83 117Q68 128 70 141", VIOLET, 7), shape(oval(70, 144, 7), VIOLET)),
    )


def junk_dealer():
    def claw(x, y, s):
        return shape(
            f"M{x} {y + s}Q{x - s * 1.3} {y + s * 0.6} {x - s * 0.8} {y - s * 0.6}Q{x - s * 0.4} {y - s * 1.3} {x + s * 0.2} {y - s * 1.3}"
            f"L{x + s * 0.1} {y - s * 0.1}L{x + s * 0.9} {y - s * 0.9}Q{x + s * 1.5} {y + s * 0.7} {x} {y + s}Z", CORAL)

    cog = "M" + "L".join(
        f"{44 + (24 if i % 4 < 2 else 18) * math.cos(i * math.pi / 16):.1f} {98 + (24 if i % 4 < 2 else 18) * math.sin(i * math.pi / 16):.1f}"
        for i in range(32)) + "Z"
    return puppet(
        "Brozzel",
        part("LegBack", (100, 164), limb("M88 164Q66 164 64 187M120 164Q134 170 132 187", CORAL, 5)),
        part("LegFront", (100, 164), limb("M98 168Q84 172 84 187M110 168Q116 176 112 187", CORAL, 5)),
        part(
            "Tail", (80, 160),
            limb("M70 80L70 50Q70 36 86 38", STEEL, 5), shape("M82 30L100 36L94 50L80 44Z", CORAL, 2), lamp(99, 47, 5, AMBER),
            shape(cog, BRASS), flat(oval(44, 98, 6), BRASS[3]),
            shape("M62 74L98 66L106 106L68 114Z", TEAL), line("M65 87L100 79M67 101L103 93", TEAL[3], 2),
            shape("M22 150Q18 108 66 104Q116 102 114 150Q70 180 22 150Z", STEEL), gloss(66, 138, 46, 34),
            shape(block(38, 128, 26, 20, 3), ORANGE, 2), line("M44 125L44 131M57 125L57 131M44 145L44 151M57 145L57 151", INK, 2),
        ),
        part("ArmFront", (138, 154), limb("M138 154Q158 160 166 146", CORAL, 6), claw(170, 132, 18)),
        part("Body", (112, 170), ball(114, 149, 33, 24, CORAL), line("M106 150Q120 164 135 148", INK, 2.6), blush(139, 143, 4)),
        part("Head", (118, 132), limb("M108 130L106 112M126 130L131 110", CORAL, 5)),
        part("Eyes", (118, 104), eye(106, 105, 11, CORAL), eye(132, 102, 11, CORAL)),
        part("ArmBack", (90, 154), limb("M90 154Q78 166 86 170", CORAL, 5), claw(93, 170, 10)),
    )


def trader():
    pockets = [(79, 116, ORANGE), (103, 112, YELLOW), (75, 137, PLUM), (104, 135, BLUE)]
    return puppet(
        "HennorakBastrel",
        part("LegFront", (108, 152), bird_leg(108, 152)),
        part("LegBack", (90, 152), bird_leg(90, 152)),
        part("ArmFront", (116, 100), limb("M148 118L148 187", BROWN, 3), lamp(148, 112, 5.5, MINT), limb("M116 102Q128 126 142 128", TEAL, 9), shape(oval(146, 128, 6), SHELL)),
        part(
            "Body", (100, 156),
            limb("M100 94Q86 72 98 52", SHELL, 13),
            shape("M84 90Q100 84 116 90Q132 122 130 160Q98 168 64 160Q66 120 84 90Z", TEAL), line("M99 98L98 162", TEAL[3], 2),
            *(shape(block(x, y, 16, 14, 4), tone, 2) for x, y, tone in pockets),
            shape("M80 88Q98 78 118 88Q120 100 99 101Q78 100 80 88Z", CORAL, 2.2),
        ),
        part("Crest", (90, 26), limb("M92 24Q70 14 58 30M90 30Q74 26 66 42", NAVY, 3)),
        part(
            "Head", (98, 54),
            shape("M118 32L176 48L118 52Z", YELLOW), line("M122 44L164 47", YELLOW[3], 1.6),
            ball(103, 38, 23, 20, SHELL), shape("M104 54Q116 54 120 52Q118 68 108 72Q110 62 104 54Z", SHELL, 2),
            line(oval(109, 38, 10), BRASS[2], 2.2), line("M96 26Q106 20 118 26", STEEL[2], 4.5),
        ),
        part("Eyes", (109, 38), bead(110, 38, 5.5)),
        part("ArmBack", (82, 100), limb("M81 102Q62 116 62 134", TEAL, 9), shape(oval(62, 140, 6, 7), SHELL)),
    )


def innkeeper():
    def stilt(top, foot):
        return together(limb(f"M{top} 128L{foot} 186", BRASS, 3.6), shape(oval(foot + 2, 187, 8, 3.5), BRASS, 2))

    bowl = "M70 28C34 48 36 128 100 130C164 128 166 48 130 28Z"
    arms = "".join(f"M{x} 88Q{x - 7} 98 {x} 105Q{x + 6} 111 {x} {end}" for x, end in ((82, 114), (94, 120), (107, 120), (119, 114)))
    return puppet(
        "TibbelTelvessa",
        part("LegFront", (112, 130), stilt(112, 124)),
        part("LegBack", (88, 130), stilt(88, 76)),
        part("ArmFront", (132, 118), limb("M132 120Q152 138 164 122", BRASS, 3), shape(block(156, 100, 18, 20, 5), CREAM, 2.2),
             line("M175 105Q183 110 175 115", CREAM[2], 3), line("M165 94Q160 88 166 82", "#fff", 2, 0.6)),
        part("Body", (100, 134), flat("M55 48Q78 40 100 48Q122 54 145 48C160 88 142 128 100 130C58 128 40 88 55 48Z", "#3aa8e8", 0.5),
             glass(bowl), gloss(100, 80, 60, 52), shape(block(66, 22, 68, 9, 5), BRASS, 2.2), shape("M68 120Q100 132 132 120L124 138L76 138Z", BRASS)),
        part("Head", (100, 88), halo(100, 76, 46, ROSE), line(arms, "#ffd0e6", 4),
             shape("M70 84C68 42 132 42 130 84Q130 94 120 90Q110 96 100 91Q90 96 80 90Q70 94 70 84Z", PINK), gloss(100, 76, 30, 24),
             smile(102, 80, 9), blush(81, 81, 5), blush(121, 81, 4.5)),
        part("Eyes", (102, 73), bead(91, 73, 5.5), bead(113, 73, 5.5)),
    )


def pilot():
    gills = "".join(f"M{100 + s * 30} {y}L{100 + s * x} {end}" for s in (-1, 1) for y, x, end in ((62, 41, 49), (72, 46, 68), (82, 43, 88)))
    return puppet(
        "Drevvik",
        part("Tail", (86, 154), shape("M86 142Q60 152 42 134Q40 174 88 166Z", PINK)),
        part("LegFront", (110, 160), boot(110, BLUE, SHELL)),
        part("LegBack", (89, 160), boot(89, BLUE, SHELL)),
        part("ArmFront", (118, 128), limb("M118 128Q136 134 140 146", BLUE, 8), shape(oval(141, 150, 7), PINK)),
        part("Body", (100, 162), shape(block(76, 114, 48, 54, 22), BLUE), line("M79 154Q100 160 121 154", YELLOW[1], 4.5), lamp(108, 138, 3.6, MINT)),
        part(
            "Head", (100, 118),
            limb(gills, PLUM, 6), ball(100, 76, 35, 28, PINK), line("M90 84Q103 97 116 84", INK, 2.4), blush(78, 86), blush(125, 86, 5),
            glass(oval(100, 70, 55, 49)), gloss(100, 70, 58, 50), shape(block(72, 112, 56, 11, 6), SHELL, 2.2),
        ),
        part("Eyes", (102, 74), bead(84, 74, 6.5), bead(120, 74, 6.5)),
        part("ArmBack", (82, 128), limb("M81 130Q64 136 62 146", BLUE, 8), shape(oval(61, 150, 7), PINK)),
    )


def copilot():
    seeds = []
    for i in range(18):
        a, reach = i * math.tau / 18, 52 if i % 2 else 45
        x, y = 100 + reach * math.cos(a), 68 + reach * math.sin(a)
        seeds += [line(f"M100 68L{x:.1f} {y:.1f}", "#e8f4ff", 1.4), flat(oval(x, y, 8.5), "#f4faff", 0.55), flat(oval(x, y, 3.5), "#fff")]
    return puppet(
        "Grulkavon",
        part("LegFront", (104, 160), boot(108, GREEN, BROWN, 162)),
        part("LegBack", (96, 160), boot(91, GREEN, BROWN, 162)),
        part("ArmFront", (108, 134), shape("M108 134Q134 116 150 138Q128 152 108 134Z", GREEN), line("M112 134L140 136", GREEN[3], 1.4)),
        part("Body", (100, 164), shape("M94 98L106 98Q108 126 116 150Q118 170 100 170Q82 170 84 150Q92 126 94 98Z", GREEN)),
        part("Tail", (94, 124), shape("M94 120Q76 112 56 120L64 126L58 134Q78 124 94 128Z", CORAL, 2.2), shape(block(88, 118, 24, 10, 5), CORAL, 2.2)),
        part("Crest", (100, 68), halo(100, 68, 68, "#cfe9ff"), *seeds),
        part("Head", (100, 104), ball(100, 68, 33, 32, CREAM), line("M68 64L132 64", BROWN[2], 7), smile(103, 85, 11), blush(80, 84, 5),
             shape(oval(88, 64, 14), BRASS), shape(oval(117, 64, 14), BRASS), shape(oval(88, 64, 10), ICE, 1.4), shape(oval(117, 64, 10), ICE, 1.4)),
        part("Eyes", (103, 64), bead(90, 64, 5.5), bead(119, 64, 5.5)),
        part("ArmBack", (92, 138), shape("M92 138Q66 132 56 156Q80 162 92 138Z", GREEN), line("M88 140L66 152", GREEN[3], 1.4)),
    )


def scavenger():
    mesh = "M146 62Q150 92 160 100M160 66L162 100M174 62Q172 90 164 100M146 76Q160 82 175 76M151 89Q161 93 171 89"
    return puppet(
        "Skivrel",
        part("Tail", (78, 150), shape("M80 138L22 146Q18 158 30 164L82 160Z", TEAL), line("M74 150L32 155", TEAL[3], 1.6)),
        part("LegFront", (108, 164), bird_leg(108, 164, YELLOW)),
        part("LegBack", (90, 164), bird_leg(90, 164, YELLOW)),
        part("ArmFront", (118, 124), line(mesh, CREAM[1], 1.6), limb("M136 168L142 58", BROWN, 3), limb(oval(160, 58, 18, 7), BROWN, 2.4),
             shape("M116 118Q138 120 146 134Q136 146 116 136Z", NAVY)),
        part("Body", (100, 166), ball(98, 138, 29, 32, SHELL),
             shape("M76 114Q86 106 98 108L106 134L98 166Q70 162 69 138Q69 122 76 114Z", CORAL), shape("M116 112Q128 124 127 142Q126 156 116 163L110 134Z", CORAL),
             lamp(100, 137, 2.6, AMBER), flat(oval(97, 150, 2.4), AMBER)),
        part("Crest", (96, 60), limb("M96 60Q90 48 80 48M100 58Q100 46 92 40", NAVY, 3.5)),
        part("Head", (100, 110), ball(100, 84, 29, 27, NAVY), shape("M118 86Q134 84 148 96Q132 103 116 100Z", YELLOW), line("M120 94L140 96", YELLOW[3], 1.5)),
        part("Eyes", (104, 79), eye(94, 80, 9, NAVY), eye(115, 77, 7.5, NAVY), line("M84 68L102 73M110 69L124 66", NAVY[3], 4)),
        part("ArmBack", (80, 122), shape("M82 118Q56 124 58 156Q82 150 86 128Z", NAVY), line("M74 128Q66 136 65 146", "#fff", 3.4)),
    )


def captain():
    return puppet(
        "Castervin",
        part("LegFront", (118, 178), shape("M104 189Q106 172 122 175Q142 180 144 189Z", BROWN)),
        part("LegBack", (82, 178), shape("M56 189Q60 178 78 174Q94 174 96 189Z", BROWN)),
        part("ArmFront", (134, 118), shape("M132 110Q162 120 164 152Q142 150 130 130Z", BROWN)),
        part("Body", (100, 180), shape("M64 100L136 100Q156 140 144 170Q100 190 56 170Q44 140 64 100Z", BLUE),
             line("M104 120L104 178", BLUE[3], 2), *(shape(oval(x, y, 3.6), YELLOW, 1.4) for x in (92, 116) for y in (146, 162))),
        part("Head", (100, 112), ball(101, 84, 40, 34, BROWN),
             shape("M87 102Q86 124 92 136Q98 120 98 102Z", CREAM, 2.2), shape("M112 102Q112 120 118 136Q124 124 123 102Z", CREAM, 2.2),
             shape(oval(91, 97, 16, 12), CREAM, 2.2), shape(oval(119, 97, 16, 12), CREAM, 2.2), flat(oval(105, 88, 8, 5.5), INK),
             *(flat(oval(x, y, 1.3), BROWN[2]) for x, y in ((84, 96), (91, 101), (93, 95), (126, 96), (119, 101), (117, 95)))),
        part("Eyes", (104, 76), bead(86, 76, 5.2), bead(122, 76, 5.2)),
        part("Crest", (100, 60), shape("M62 44Q98 18 138 42L130 58L72 60Z", SHELL), shape("M70 54Q104 48 132 53L146 62Q104 60 70 64Z", NAVY), lamp(103, 42, 4, AMBER)),
        part("ArmBack", (66, 118), shape("M68 110Q38 120 36 152Q58 150 70 130Z", BROWN)),
    )


def chameleon():
    return puppet(
        "Hulderk",
        part("Tail", (80, 160), limb("M82 160Q50 182 34 156Q26 130 48 128Q64 132 58 148Q50 154 46 144", GREEN, 9)),
        part("LegFront", (108, 164), limb("M108 164L112 185L122 186", GREEN, 7)),
        part("LegBack", (88, 164), limb("M88 164L86 185L96 186", GREEN, 7)),
        part("Body", (98, 168), ball(97, 138, 26, 34, GREEN), flat(oval(106, 143, 13, 24), CREAM[1], 0.85),
             line("M74 128L86 131M73 141L85 142M76 154L87 152", TEAL[2], 4.5)),
        part("ArmFront", (116, 128), limb("M118 128Q130 146 146 142", GREEN, 6), line("M158 126L156 102L140 97", "#fff", 4.4), line("M158 126L156 102L140 97", CORAL[1], 2.2),
             halo(158, 134, 24, ROSE), shape("M146 120L170 120L166 150L150 150Z", PINK, 2.2), shape(oval(147, 141, 5.5), GREEN, 2)),
        part("Crest", (92, 62), shape("M66 82Q56 50 72 36Q100 40 114 60Z", TEAL)),
        part("Head", (100, 108), shape("M66 86Q66 54 100 54Q134 58 144 92Q138 112 100 112Q68 110 66 86Z", GREEN),
             line("M104 98Q122 104 140 96", GREEN[3], 2.4), blush(92, 101), shape(oval(100, 78, 17), TEAL)),
        part("Eyes", (101, 78), eye(101, 78, 10.5, TEAL), flat("M89 76Q90 65 101 65Q112 65 113 76Z", TEAL[1]), line("M89 76L113 76", TEAL[3], 2.2)),
        part("ArmBack", (86, 126), limb("M88 126Q80 146 96 148", GREEN, 6)),
    )


def snail():
    return puppet(
        "Pellisk",
        part("Body", (100, 188), shape("M16 188Q40 172 70 168L112 160Q116 134 132 130L156 140Q160 188 128 189Z", YELLOW)),
        part("Tail", (80, 172), halo(22, 138, 24, LIGHT), flat("M32 130L4 138L32 146Z", "#d9fbff"), shape(block(28, 127, 20, 22, 4), STEEL),
             ball(80, 136, 41, 40, PLUM), line("M112 152Q84 182 58 154Q42 122 72 110Q104 106 104 136Q98 158 78 150Q66 138 78 128Q88 128 86 138", PLUM[3], 2.8)),
        part("Head", (138, 150), limb("M132 116L124 92M148 116L154 92", YELLOW, 5), ball(140, 130, 24, 22, YELLOW),
             flat(oval(147, 136, 5, 6), INK), blush(130, 136, 5), shape("M118 146Q138 158 158 146L158 154Q138 166 116 154Z", CORAL, 2.2)),
        part("Eyes", (140, 86), eye(123, 86, 11, YELLOW), eye(155, 86, 11, YELLOW)),
    )


CAST = [mapmaker, junk_dealer, trader, innkeeper, pilot, copilot, scavenger, captain, chameleon, snail]

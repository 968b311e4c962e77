"""Everything that flies."""

from .kit import *


def whale():
    return puppet(
        "QuintelarCorvath",
        part("Tail", (40, 100), shape("M46 84Q26 88 18 72Q20 52 4 46Q0 62 6 72Q-8 68 -18 76Q-8 90 8 86Q18 118 50 122Z", BLUE)),
        part("LegFront", (116, 136), line("M90 134L94 162M144 134L138 162", CREAM[2], 2), shape("M80 158L152 158Q148 184 130 184L98 184Q84 182 80 158Z", BRASS),
             *(lamp(x, 170, 3.6, AMBER) for x in (100, 116, 132))),
        part("Body", (110, 110), shape("M34 96C50 34 200 26 202 98C202 150 70 160 34 112Z", BLUE),
             shape("M52 124Q130 122 201 108C190 146 96 154 52 124Z", CREAM, 2.2), line("M90 133Q140 136 186 122", CREAM[2], 1.6),
             line("M84 56Q70 90 80 122M122 48Q110 86 118 120", BRASS[1], 4), line("M134 55Q166 56 182 72", "#fff", 4.5, 0.55), blush(156, 106, 7)),
        part("Head", (150, 96), line("M172 108Q186 114 199 102", BLUE[3], 2.4)),
        part("Crest", (146, 50), shape(block(139, 34, 14, 17, 3), BRASS), *(flat(oval(x, y, r), "#e8f4ff", 0.75) for x, y, r in ((142, 25, 6), (130, 17, 8), (114, 13, 6)))),
        part("Head/Lid", (163, 91), line("M154.5 90Q163 97.5 171.5 90", BLUE[3])),
        part("Eyes", (163, 91), eye(163, 91, 9, BLUE)),
        part("ArmBack", (120, 112), shape("M128 108Q124 138 92 140Q96 116 112 106Z", BLUE)),
    )


def kite():
    bows = (shape(f"M{x - 6} {y - 6}L{x + 6} {y + 6}L{x + 6} {y - 6}L{x - 6} {y + 6}Z", tone, 1.8) for x, y, tone in ((30, 128, YELLOW), (8, 124, TEAL)))
    return puppet(
        "Skerrow",
        part("Tail", (60, 118), line("M60 118Q40 134 24 126Q10 120 -6 130", CREAM[1], 1.8), *bows, shape("M80 108L22 92L56 118L34 152L82 128Z", TEAL)),
        part("ArmFront", (116, 118), shape("M134 120L84 172L92 120Z", CORAL), line("M114 120L88 164", CORAL[3], 1.6)),
        part("Body", (110, 120), shape("M62 118Q120 92 166 112Q140 146 62 118Z", SHELL), lamp(112, 122, 4)),
        part("ArmBack", (116, 110), shape("M140 108Q122 60 54 38Q84 76 86 114Z", ORANGE), flat("M122 109Q104 70 62 45Q94 78 102 111Z", CREAM[1]), line("M112 110Q96 72 58 41", ORANGE[3], 1.6)),
        part("Head", (148, 114), shape("M170 104L194 113L170 119Z", YELLOW), ball(157, 110, 18, 17, TEAL), blush(156, 119, 5)),
        part("Eyes", (162, 107), eye(161, 107, 6.5, TEAL)),
    )


def wasp():
    paper = ("#ffffff", "#eef0f7", "#b9c0d8", "#3c4468")
    return puppet(
        "Zask",
        part("ArmFront", (108, 106), shape("M108 108L112 46L136 62Z", paper), line("M110 104L122 56", paper[2], 1.4)),
        part("Tail", (90, 122), shape("M34 150L12 170L42 160Z", NAVY), shape("M94 118L66 108L38 128L32 158L66 160L90 140Z", YELLOW),
             flat("M66 109L78 150L68 158L55 117ZM45 124L55 159L45 158L38 131Z", NAVY[2]), line("M93 120L34 156", "#fff", 1.4, 0.5)),
        part("LegFront", (108, 136), limb("M100 136L96 152L104 160M114 136L114 150L124 156", NAVY, 2)),
        part("Body", (106, 124), shape("M88 120L102 102L124 106L128 130L104 140Z", NAVY), line("M102 104L106 138", "#fff", 1.2, 0.3)),
        part("ArmBack", (104, 106), shape("M104 108L54 52L88 44Z", paper), line("M102 104L72 50", paper[2], 1.4)),
        part("Crest", (146, 92), limb("M142 92L144 72L156 66M152 94L162 80L174 80", NAVY, 1.6)),
        part("Head", (126, 118), shape("M122 104L142 88L166 98L172 122L152 140L128 130Z", YELLOW), line("M148 130L156 126L162 129", INK, 2)),
        part("Eyes", (150, 111), halo(150, 111, 20, "#ff5a6e"), eye(150, 111, 9.5, CORAL), line("M138 98L162 107", INK, 4)),
    )


CAST = [kite, whale, wasp]

"""The shop's products, its cards and labels, and the pictures of its popups."""

import math

from .icons import coin
from .palette import *
from .svg import *

VIOLET = TILES["violet"]
INK = "#1a1440"
TONES = {"gem": VIOLET[:3], "gold": GOLD, "red": RED, "blue": BLUE, "green": GREEN, "sand": SAND[:3], "steel": STEEL[:3],
         "teal": ("#9ff4e6", "#26b3a8", "#0d6470"), "card": ("#1f56a3", "#123772"), "plum": ("#6a35b4", "#2b2478")}
DEFS = [vertical(name, *tones) for name, tones in TONES.items()] + [
    radial("shine", (0, "#fff", 0.55), (1, "#fff", 0)),
    radial("fade", (0, "#fff", 0.9), (0.5, "#fff", 0.4), (1, "#fff", 0), gradientUnits="userSpaceOnUse", gradientTransform="scale(200)"),
]


def paint(tone, rim=INK, weight=2.5):
    return dict(fill=f"url(#{tone})", stroke=rim, stroke_width=num(weight), stroke_linejoin="round")


def at(x, y, size, turn, *parts):
    return group(*parts, transform=f"translate({num(x)} {num(y)}) rotate({turn}) scale({num(size)})")


def gem(x, y, size=0.6, turn=0):
    facets = (("M-11-16L-7-4H-21Z", 0.3), ("M-11-16H11L7-4H-7Z", 0.5), ("M11-16L21-4H7Z", 0.16), ("M-21-4H-7L0 20Z", 0.12))
    return at(
        x, y, size, turn,
        path("M-11-16H11L21-4L0 20L-21-4Z", **paint("gem", VIOLET[3], 2 / size)),
        *[path(d, fill="#fff", opacity=num(light)) for d, light in facets],
        path("M7-4H21L0 20Z", fill=SHADOW, opacity=".22"),
    )


def disc(x, y, r=12):
    return at(x, y, r / 19.6, 0, group(coin(), transform="translate(-24 -23)"))


def heap(x, y, rows, size=0.55):
    """Draws rows of gems, listed from top to bottom. The lowest one is at y."""
    gems = []
    for row, count in enumerate(rows):
        for i in range(count):
            gems.append(gem(x + (i - (count - 1) / 2) * 32 * size, y - (len(rows) - 1 - row) * 20 * size, size, (i * 23 + row * 37) % 50 - 25))
    return "".join(gems)


def twinkle(x, y, r=7):
    return at(x, y, r, 0, path("M0-1Q.15-.15 1 0Q.15 .15 0 1Q-.15 .15-1 0Q-.15-.15 0-1Z", fill="#fffbe0"))


def star(x, y, r, turn=0):
    points = [(math.sin(i * math.pi / 5) * r * (0.55 if i % 2 else 1), -math.cos(i * math.pi / 5) * r * (0.55 if i % 2 else 1)) for i in range(10)]
    return at(x, y, 1, turn, path("M" + "L".join(f"{num(a)} {num(b)}" for a, b in points) + "Z", **paint("gold", "#7a3a05")))


def goods(*parts):
    return document(128, 112, DEFS, circle(64, 56, 56, fill="url(#shine)", opacity=".6"), ellipse(64, 101, 46, 7, fill=SHADOW, opacity=".4"), *parts)


def pouch():
    return goods(
        heap(64, 34, (1, 2)),
        path("M46 48C24 62 22 100 44 100H84C106 100 104 62 82 48L90 36Q76 43 64 39Q52 43 38 36Z", **paint("teal")),
        line("M37 76Q38 64 47 58", "#fff", 3, opacity=".5"), line("M45 49Q64 56 83 49M76 52Q88 58 84 70", GOLD[1], 4),
        gem(100, 91, 0.55, 18), twinkle(96, 26),
    )


def jar():
    body = "M44 26V32Q30 38 30 52V88Q30 101 44 101H84Q98 101 98 88V52Q98 38 84 32V26Z"
    return goods(
        path(body, fill="#8fdcff", opacity=".25"), heap(64, 88, (2, 3, 3, 3), 0.56),
        line(body, "#bff6ff", 3), line("M38 54V78", "#fff", 3.5, opacity=".65"),
        rect(39, 13, 50, 14, 5, **paint("gold", "#7a3a05")), twinkle(106, 34), twinkle(20, 58, 5),
    )


def crate():
    return goods(
        heap(64, 50, (1, 3, 4), 0.6), rect(20, 54, 88, 46, 4, **paint("sand", SAND[3])),
        line("M22 70H106M22 85H106", SAND[3], 1.5, opacity=".6"),
        *[rect(x, 52, 12, 50, 3, **paint("sand", SAND[3])) for x in (17, 99)], gem(64, 78, 0.5), twinkle(104, 24), twinkle(24, 30, 5),
    )


def chest():
    return goods(
        path("M18 58L24 18Q26 10 36 10H92Q102 10 104 18L110 58Z", **paint("gold", "#7a3a05")), path("M27 56L32 19H96L101 56Z", fill=BLUE[2]),
        heap(64, 56, (2, 4, 5), 0.56), rect(14, 60, 100, 41, 6, **paint("blue")),
        *[rect(*box, 3, **paint("gold", "#7a3a05", 2)) for box in ((26, 60, 11, 41), (91, 60, 11, 41), (11, 57, 106, 10), (54, 62, 20, 22))],
        circle(64, 73, 3.5, fill="#7a3a05"), twinkle(116, 22), twinkle(12, 36, 5),
    )


def cart():
    return goods(
        heap(64, 50, (1, 3, 5, 6), 0.54), path("M12 56H116L104 92H24Z", **paint("steel")), rect(7, 52, 114, 10, 4, **paint("gold", "#7a3a05", 2)),
        *[circle(x, 71, 2, fill="#e6eefc") for x in range(28, 104, 18)],
        *[circle(x, 93, 12, fill=STEEL[3], stroke=INK, stroke_width="2.5") + circle(x, 93, 5, **paint("gold", "#7a3a05", 1.5)) for x in (39, 89)],
        twinkle(108, 20, 8), twinkle(18, 26, 6),
    )


def starter_kit():
    return goods(
        line("M28 58C24 0 104 0 100 58", INK, 9), line("M28 58C24 0 104 0 100 58", SAND[1], 5),
        disc(48, 42, 13), gem(76, 40, 0.7, 14), rect(20, 50, 88, 50, 12, **paint("sand", SAND[3])),
        path("M18 54Q18 47 26 47H102Q110 47 110 54V64Q64 92 18 64Z", **paint("teal")), star(64, 77, 11), twinkle(114, 26),
    )


def traveller_pack():
    return goods(
        *[rect(x, 60, 20, 34, 7, **paint("sand", SAND[3])) for x in (16, 92)], rect(30, 26, 68, 75, 18, **paint("red")),
        rect(22, 10, 84, 22, 11, **paint("teal")), line("M44 11V52M84 11V52", GOLD[1], 5),
        rect(42, 62, 44, 30, 8, **paint("sand", SAND[3])), gem(64, 77, 0.55), disc(104, 54, 10), twinkle(14, 44),
    )


def workshop_case():
    return goods(
        at(36, 42, 1, -22, rect(-4, -20, 8, 40, 3, **paint("sand", SAND[3])), rect(-15, -28, 30, 14, 4, **paint("steel"))),
        at(94, 42, 1, 20, rect(-2.5, -30, 5, 24, 2, **paint("steel", weight=2)), rect(-7, -10, 14, 30, 5, **paint("red"))),
        heap(66, 48, (1, 2), 0.6), rect(14, 52, 100, 49, 7, **paint("blue")), rect(11, 50, 106, 13, 5, **paint("steel")),
        path("M67 67L54 84H63L60 97L75 79H66Z", **paint("gold", "#7a3a05", 1.5)), twinkle(68, 12),
    )


def heart(*over):
    shape = "M64 108C48 96 10 72 10 42C10 24 23 12 38 12C50 12 59 18 64 27C69 18 78 12 90 12C105 12 118 24 118 42C118 72 80 96 64 108Z"
    return document(
        128, 120, DEFS, path(shape, fill=SHADOW, opacity=".45", transform="translate(0 7)"), path(shape, **paint("red", "#6d0826", 3.5)),
        line(shape, "#ffd0d6", 1.8, opacity=".7", transform="translate(8.3 7) scale(.87)"), line("M26 40Q27 28 39 26", "#fff", 5, opacity=".7"), *over,
    )


def endless():
    loop = "M64 55C54 38 34 41 34 55C34 69 54 72 64 55C74 38 94 41 94 55C94 69 74 72 64 55Z"
    return heart(line(loop, "#6d0826", 14), line(loop, GOLD[0], 8))


def play_money():
    def note(x, y, turn, tone):
        sign = circle(0, 0, 12, fill="none", stroke="#fff", stroke_width="4.5") + line("M-15-15L-9-9M15-15L9-9M-15 15L-9 9M15 15L9 9", "#fff", 4.5)
        frame = rect(-53, -28, 106, 56, 5, fill="none", stroke="#fff", stroke_width="2", stroke_dasharray="6 5", opacity=".7")
        return at(x, y, 1, turn, rect(-60, -35, 120, 70, 9, **paint(tone)), frame, sign, twinkle(-36, 0), twinkle(36, 0))

    return document(260, 140, DEFS, note(76, 74, -16, "blue"), note(184, 74, 16, "red"), note(130, 66, -3, "green"))


def no_signal():
    return document(
        200, 140, DEFS, ellipse(84, 128, 50, 7, fill=SHADOW, opacity=".4"), path("M62 128L78 84H92L108 128Z", **paint("steel")),
        at(88, 72, 1, 38, line("M0 0V-34", STEEL[0], 4), path("M-46-8A47 40 0 0 0 46-8Z", **paint("blue")), circle(0, -36, 6, **paint("gold", "#7a3a05", 2))),
        line("M116 22A24 24 0 0 1 134 40M122 8A40 40 0 0 1 149 35", QUIET, 4, stroke_dasharray="5 9"),
        circle(160, 78, 20, **paint("red", "#6d0826")), line("M152 70L168 86M168 70L152 86", "#fff", 5),
    )


def rays():
    wedges = [path("M100 100L89 0H111Z", transform=f"rotate({turn} 100 100)") for turn in range(0, 360, 30)]
    return document(200, 200, DEFS, group(*wedges, fill="url(#fade)"))


def card(tone, edge):
    return document(56, 56, DEFS, rect(1, 3, 54, 53, 16, fill=SHADOW, opacity=".5"), rect(1.5, 1.5, 53, 51, 15, fill=f"url(#{tone})", stroke=edge, stroke_width="2"))


def label(tone, edge):
    return document(40, 28, DEFS, rect(1, 1, 38, 26, 13, fill=f"url(#{tone})", stroke=edge, stroke_width="1.5"))


def bunting():
    flags = []
    for i, tone in enumerate(("red", "gold", "teal", "gem", "green", "blue") * 2):
        share = (i + 0.5) / 12
        flags.append(at(share * 600, 6 + 160 * share * (1 - share), 1, round(15 - 30 * share), path("M-18 0H18L0 40Z", **paint(tone, weight=2))))
    return document(600, 96, DEFS, line("M0 6Q300 86 600 6", "#dcefff", 2.5), *flags)


def starfall():
    tail = tag("linearGradient", stops([(0, "#fffbe0", 0.95), (0.45, "#ffd080", 0.55), (1, "#ffa070", 0)]), id="tail", x1="0", y1="1", x2="1", y2="0")

    def falling(x, y, length, width, thing):
        """Draws an object that falls from the upper right. Its tail has this width at the object and ends in a
        point."""
        def cone(part):
            side, back = width * part / 2, length * part
            return path(f"M{num(x - side * 0.57)} {num(y - side * 0.82)}L{num(x + back)} {num(y - back * 0.7)}L{num(x + side * 0.57)} {num(y + side * 0.82)}Z", fill="url(#tail)")

        return cone(1) + cone(0.6) + thing

    return document(
        300, 200, [*DEFS, tail], falling(44, 74, 80, 24, gem(44, 74, 0.9, -14)), falling(226, 146, 72, 26, gem(226, 146, 1, 16)),
        falling(56, 162, 48, 16, gem(56, 162, 0.6, 8)), circle(140, 116, 76, fill="url(#shine)"), falling(140, 116, 150, 56, star(140, 116, 50, -12)),
        twinkle(170, 26), twinkle(276, 72), twinkle(16, 122, 5),
    )


def draw():
    # The pictures of a sale are part of its bundle.
    sale = "../../bundles/promotions/starfall/art/starfall/"
    return {
        "gems_few": goods(gem(64, 58, 0.95), gem(42, 82, 0.85, -20), gem(86, 82, 0.85, 20), twinkle(96, 40)),
        "gems_pouch": pouch(), "gems_jar": jar(), "gems_crate": crate(), "gems_chest": chest(), "gems_cart": cart(),
        "starter_kit": starter_kit(), "traveller_pack": traveller_pack(), "workshop_case": workshop_case(),
        "large_heart": heart(), "endless_heart": endless(), "play_money": play_money(), "no_signal": no_signal(), "rays": rays(), "bunting": bunting(),
        "card": card("card", "#4fa8e8"), "card_bundle": card("plum", "#d9a6ff"),
        "tag_gold": label("gold", EDGE["gold"]), "tag_red": label("red", EDGE["red"]),
        sale + "sky": starfall(), sale + "fallen_star": goods(heap(64, 90, (4,), 0.6), star(64, 50, 38, -10), twinkle(108, 24), twinkle(18, 40, 5)),
    }

"""Brivo Bay: a glass dome over the water, the robots' table, and the planets that rotate above it."""

import math
import random

from .backdrops import fade, lit
from .icons import sign
from .palette import *
from .svg import *

# ---- The room; only the right half is drawn, and mirrored by the scene ----


def sky():
    tones = fade("sky", 0, 128, "#060c28", (0.3, "#0f1a48", 1), (0.62, "#1b2a63", 1), (1, "#3a2f72", 1))
    return document(16, 128, [tones], rect(0, 0, 16, 128, fill="url(#sky)"))


def bay():
    """Draws the evening sky over the water, with the horizon at 300. The sea extends far down, because the camera
    arrives from above."""
    dice = random.Random(4)

    def shore(height, seed, fill):
        own = random.Random(seed)
        waves = [(own.uniform(0.004, 0.02), own.uniform(0, 6)) for _ in range(3)]
        rise = lambda x: min(1, abs(x - 1200) / 330) ** 1.6 * height * (1 + sum(math.sin(x * a + b) for a, b in waves) / 4)
        return path("M0 301" + "".join(f"L{x} {num(300 - rise(x))}" for x in range(0, 2401, 12)) + "V301Z", fill=fill)

    lamps = [(1200 + side * dice.uniform(170, 1180), dice.uniform(284, 297)) for side in (-1, 1) for _ in range(34)]
    glitter = [(dice.gauss(1200, 330), dice.uniform(306, 420), dice.uniform(14, 60)) for _ in range(80)]
    return document(
        2400, 660,
        [fade("dusk", 0, 300, (0, "#5a3b78", 0), (0.55, "#5a3b78", 0.6), (0.88, "#c46a5a", 0.9), (1, "#f0a070", 1)),
         fade("sea", 300, 460, "#8a527a", (0.3, "#3a3474", 1), (1, "#141f52", 1))],
        rect(0, 0, 2400, 301, fill="url(#dusk)"),
        rect(0, 300, 2400, 360, fill="url(#sea)"),
        shore(92, 2, "#4d3570"), shore(48, 9, "#272560"),
        group(*[circle(x, y, 1.7) + rect(x - 1, 304, 2, dice.uniform(6, 20), opacity=".3") for x, y in lamps], fill="#ffd98a"),
        group(*[rect(x, y, w, 2, 1, opacity=num(0.5 - (y - 306) / 280)) for x, y, w in glitter], fill="#ffc9a0"),
    )


def console(x, width, seed):
    dice = random.Random(seed)
    bars = [rect(x + 22 + step * 11, 604 - height, 6, height, 2) for step in range(int(width / 26)) for height in [dice.uniform(8, 34)]]
    keys = [circle(x + 24 + step * 22, 640, 4.5, fill=dice.choice((GOLD[1], GREEN[0], LIGHT, RED[0]))) for step in range(int(width / 22) - 1)]
    return group(
        rect(x + 14, 640, width - 28, 74, 8, fill="#0c2050", stroke="#07132f", stroke_width="3"),
        rect(x + 8, 552, width - 16, 66, 12, fill="#081a3e", stroke="#2c5db0", stroke_width="3"),
        group(*bars, circle(x + width - 48, 585, 19, fill="none", stroke=LIGHT, stroke_width="2.5"),
              path(f"M{x + width - 48} 585V566A19 19 0 0 1 {x + width - 31} 594Z"), fill=LIGHT, opacity=".6"),
        rect(x, 624, width, 32, 12, fill="#1d4288", stroke="#07132f", stroke_width="3"), *keys,
    )


def dome():
    """Draws the ribs, the parapet and the floor, which begins at 690."""
    ribs = []
    for foot, top in ((292, 150), (620, 420), (930, 700), (1200, 980)):
        arc = f"M{foot} 640C{foot + 6} 380 {foot - 10} 150 {top} -20"
        ribs += [line(arc, "#07132f", 34), line(arc, "url(#rib)", 27), line(arc, LINE, 2, opacity=".4", transform="translate(-9 0)"),
                 rect(foot - 25, 590, 50, 112, 12, fill="#1b3d7e", stroke="#07132f", stroke_width="3"),
                 circle(foot, 618, 20, fill="url(#lamp)"), circle(foot, 618, 6, fill=GOLD[0])]
    hoop = "M284 330Q760 330 1200 410"
    boards = "".join(f"M{step * 74} 690L{step * 250} 1000" for step in range(1, 17))
    return document(
        1200, 1000,
        [fade("rib", 0, 640, "#0d1f4e", "#24499a"), fade("wall", 630, 690, "#183a7c", "#0c2050"),
         fade("floor", 690, 1000, "#16336e", (0.45, "#0e2250", 1), (1, "#060d24", 1)),
         radial("lamp", (0, GOLD[1], 0.7), (1, GOLD[1], 0))],
        line(hoop, "#07132f", 15), line(hoop, "#183a7c", 9),
        rect(0, 690, 1200, 310, fill="url(#floor)"),
        line(boards + "M0 730H1200M0 800H1200M0 910H1200", LINE, 1.5, opacity=".08"),
        rect(0, 634, 1200, 58, fill="url(#wall)"),
        rect(-9, 624, 1220, 13, fill="#2c5db0", stroke="#07132f", stroke_width="3"),
        line("M0 682H1200", LIGHT, 2.5, opacity=".55"),
        *ribs, console(352, 208, 1), console(680, 190, 2),
    )


def table():
    """Draws the table. The centre of its top is at 70."""
    ticks = "".join(f"M{num(210 + 150 * math.cos(a))} {num(70 + 33 * math.sin(a))}L{num(210 + 164 * math.cos(a))} {num(70 + 36 * math.sin(a))}"
                    for a in (step * math.tau / 36 for step in range(36)))
    lamps = [circle(210 + 176 * math.cos(a), 85 + 42 * math.sin(a), 3.4, fill=GOLD[0] if step % 2 else LIGHT)
             for step in range(1, 10) for a in [step * math.pi / 10]]
    edge = dict(stroke="#07132f", stroke_width="3", stroke_linejoin="round")
    return document(
        420, 260,
        [horizontal("steel", "#0c2050", (0.35, "#2c5db0", 1), (1, "#0a1a44", 1)),
         radial("top", "#dffbff", (0.3, "#3fc4ea", 1), (0.8, "#14508f", 1), "#0f3a74"),
         radial("pool", (0, LIGHT, 0.4), (0.6, LIGHT, 0.12), (1, LIGHT, 0))],
        ellipse(210, 208, 208, 50, fill="url(#pool)"), ellipse(210, 212, 118, 26, fill=SHADOW, opacity=".6"),
        path("M112 196V206A98 22 0 0 0 308 206V196Z", fill="url(#steel)", **edge), ellipse(210, 196, 98, 22, fill="#1d4288", **edge),
        path("M110 110Q176 140 164 192A46 10 0 0 0 256 192Q244 140 310 110Z", fill="url(#steel)", **edge),
        line("M196 146V186M210 148V189M224 146V186", LIGHT, 3, opacity=".7"),
        path("M26 70V92A184 44 0 0 0 394 92V70Z", fill="url(#steel)", **edge), *lamps,
        ellipse(210, 70, 184, 44, fill="#2c5db0", **edge),
        ellipse(210, 70, 170, 38, fill="url(#top)", stroke=LINE, stroke_width="2.5"),
        line(ticks, FINE, 1.5, opacity=".6"),
        *[ellipse(210, 70, r, r * 0.22, fill="none", stroke="#dffbff", stroke_width="1.5", opacity=".55") for r in (52, 104)],
    )


def pad():
    """Draws the pad that a robot hovers on."""
    return document(
        150, 70, [radial("pool", (0, LIGHT, 0.75), (1, LIGHT, 0)), horizontal("steel", "#0c2050", "#2c5db0", "#0a1a44")],
        ellipse(75, 46, 62, 22, fill="url(#pool)"),
        path("M19 20Q24 44 75 44Q126 44 131 20Z", fill="url(#steel)", stroke="#07132f", stroke_width="3"),
        ellipse(75, 20, 56, 13, fill="#1d4288", stroke=LINE, stroke_width="2.5"),
    )


# ---- The hologram ----


def beam():
    rays = "".join(f"M{210 + step * 20} 330L{210 + step * 40} 0" for step in range(-4, 5))
    return document(
        420, 360, [fade("light", 0, 340, (0, LIGHT, 0), (0.5, LIGHT, 0.13), (1, "#bff6ff", 0.6)), blur("soft", 5, 0.1)],
        path("M16 0L106 330A104 22 0 0 0 314 330L404 0Z", fill="url(#light)", filter="url(#soft)"),
        line(rays, "url(#light)", 2, opacity=".6"),
    )


def wires():
    """Draws the empty globe, and the glow around every planet."""
    lines = [ellipse(190, 190, rx, 150) for rx in (39, 106, 150)]
    lines += [path(f"M{num(190 - half)} {190 + y}H{num(190 + half)}") for y in (-106, -56, 0, 56, 106) for half in [math.sqrt(150**2 - y**2)]]
    return document(
        380, 380, [radial("halo", (0, LIGHT, 0.08), (0.74, LIGHT, 0.22), (0.79, LIGHT, 0.5), (0.86, LIGHT, 0.14), (1, LIGHT, 0))],
        circle(190, 190, 190, fill="url(#halo)"), group(*lines, fill="none", stroke=FINE, stroke_width="1.6", opacity=".7"),
    )


def shade():
    """Draws the day and night sides of a planet, the edge of its atmosphere, and the projector's scan lines."""
    scan = "".join(f"M0 {y}H304" for y in range(4, 304, 5))
    return document(
        304, 304,
        [lit("night", 104, 92, 250, (0, "#ffffff", 0.38), (0.3, "#ffffff", 0), (0.5, "#120c3c", 0.06), (0.78, "#120c3c", 0.55), (1, "#0a0a30", 0.85)),
         radial("air", (0.82, LIGHT, 0), (0.96, LIGHT, 0.3), (1, FINE, 0.75)), clip("ball", circle(152, 152, 150))],
        circle(152, 152, 150, fill="url(#night)"), circle(152, 152, 150, fill="url(#air)", stroke=FINE, stroke_width="2.5"),
        line(scan, FINE, 1, opacity=".09", clip_path="url(#ball)"),
    )


def dial():
    """Draws a ring of marks that rotates around the planet."""
    arcs = dict(fill="none", stroke=LINE, stroke_linecap="round")
    return document(
        400, 400, [],
        circle(200, 200, 178, stroke_width="6", stroke_dasharray="1.5 14.03", opacity=".5", fill="none", stroke=LINE),
        circle(200, 200, 192, stroke_width="2.5", stroke_dasharray="150 40 30 182.1", opacity=".75", **arcs),
    )


def orbit(colour, width):
    """Draws the front half of a planet's ring. Rotated by 180 degrees, it is the back half."""
    arc = "M14 10A226 52 0 0 0 466 10"
    plain = dict(fill="none", stroke=colour)
    return document(480, 80, [],
                    group(path(arc, stroke_width=width, opacity=".35", **plain), path(arc, stroke_width="4", opacity=".9", **plain)))


def skin(seed, ground, bands, spot, count):
    """Returns the surface of a planet, 720 by 360 units. Its left and right edges match."""
    dice = random.Random(seed)
    drawn = [rect(0, 0, 720, 360, fill=ground)]
    for top, colour, swing in bands:
        waves = [(turns, dice.uniform(0, 6), dice.uniform(0.4, 1) * swing / math.sqrt(turns)) for turns in (2, 3, 7, 11)]
        edge = "".join(f"L{x} {num(top + sum(size * math.sin(x * turns * math.tau / 720 + shift) for turns, shift, size in waves))}"
                       for x in range(-4, 725, 4))
        drawn.append(path(f"M-4 364{edge}V364Z", fill=colour))
    for place in range(count):
        x, y, size = (place + dice.random() * 0.6) * 720 / count, dice.uniform(92, 268), dice.uniform(7, 17)
        drawn += [spot(x + shift, y, size, place) for shift in (-720, 0, 720) if -40 < x + shift < 760]
    return drawn


def crater(dark, light):
    return lambda x, y, size, _: circle(x, y + 2, size, fill=light, opacity=".7") + circle(x, y, size, fill=dark, opacity=".75")


def brass_ruin(x, y, size, place):
    if place % 3:
        return crater("#a8503f", "#ffe2b4")(x, y, size * 0.8, place)
    ring = dict(fill="none", stroke=GOLD[0], stroke_linecap="round")
    return circle(x, y, size + 4, stroke_width="3.5", stroke_dasharray="16 8", **ring) + circle(x, y, 4, fill=GOLD[0])


def glass_wood(x, y, size, _):
    tree = lambda dx, tall: (path(f"M{num(x + dx - 5)} {num(y)}l5 {num(-tall)}l5 {num(tall)}Z", fill="#f0fdff")
                             + path(f"M{num(x + dx)} {num(y)}v{num(-tall)}l5 {num(tall)}Z", fill="#57d6b0"))
    return tree(-9, size) + tree(9, size * 1.2) + tree(0, size * 1.8)


def towers():
    """Returns the fortress on the comet, 160 by 132 units."""
    edge = dict(stroke="#20154a", stroke_width="2.5", stroke_linejoin="round")
    drawn = []
    for x, top, width in ((14, 74, 26), (120, 66, 26), (56, 44, 46)):
        drawn += [rect(x, top, width, 130 - top, fill="#8a68c8", **edge),
                  path(f"M{x - 5} {top}L{x + width / 2} {top - 38}L{x + width + 5} {top}Z", fill="#5a3b9e", **edge),
                  circle(x + width / 2, top + 16, 5, fill=GOLD[1])]
    return drawn


def skins():
    return {
        "drennos": skin(3, "#ffe2b4", [(62, "#f7bd82", 9), (104, "#eb9a66", 12), (140, "#f7c48c", 9), (166, "#dd8058", 13),
                                       (208, "#eea56c", 10), (240, "#c46a5a", 12), (292, "#eb9a66", 9)], brass_ruin, 14),
        "vellumor": skin(8, "#f0fdff", [(74, "#a6e4f7", 14), (112, "#58a9de", 18), (146, "#8fd8f2", 16), (198, "#3f86c8", 18),
                                        (232, "#7cc8ee", 14), (286, "#e0f8ff", 12)], glass_wood, 20),
        "vaskorium": skin(5, "#c4aaf5", [(84, "#a385e0", 16), (160, "#8a68c8", 20), (250, "#6f50b0", 18)], crater("#3a2a6e", "#d9c6ff"), 22),
    }


def doorway():
    """Draws the light behind a gate that opens in its popup."""
    return document(130, 150, [radial("beyond", "#ffffff", (0.45, GOLD[0], 1), GOLD[1], cy=0.7, r=0.8)],
                    path("M1 148V64A64 64 0 0 1 129 64V148Z", fill="url(#beyond)"))


def night():
    """Draws a piece of sky without stars, as a background for text."""
    dark = "#0a1237"
    return document(144, 42, [radial("night", (0, dark, 1), (0.72, dark, 1), (1, dark, 0))],
                    tag("ellipse", cx=72, cy=21, rx=72, ry=21, fill="url(#night)"))


def medal():
    """Draws the disc behind a portrait, lit from behind."""
    return document(
        72, 72,
        [radial("face", (0, "#c9f6ff", 1), (0.45, "#63c6f4", 1), (1, "#1f5fb8", 1), cy=0.42, r=0.56)],
        circle(36, 37.5, 33, fill=SHADOW, opacity=".5"),
        circle(36, 36, 32, fill="url(#face)", stroke=LINE, stroke_width="3"),
        circle(36, 36, 28, fill="none", stroke="#ffffff", stroke_width="1.2", opacity=".45"),
    )


def draw():
    return {
        "sky": sky(), "bay": bay(), "dome": dome(), "table": table(), "pad": pad(),
        "beam": beam(), "wires": wires(), "shade": shade(), "dial": dial(),
        **{name: document(720, 360, [], *drawn) for name, drawn in skins().items()},
        "dust_ring": orbit("#ffd9a0", 20), "aurora_ring": orbit(GREEN[0], 18), "fortress": document(160, 132, [], *towers()),
        "doorway": doorway(), "medal": medal(), "night": night(),
        "dot": document(20, 20, [], circle(10, 10, 8, fill="#ffffff")),
        "album": sign("M24 14Q16 8 7 11V36Q16 33 24 39Q32 33 41 36V11Q32 8 24 14V39", weight=4),
        "missions": sign("M13 41V8", "M14 10Q21 6 27 11T39 12V27Q33 30 27 26T14 25Z"),
        "back": sign("M20 9L9 19L20 29M10 19H29A10.5 10.5 0 0 1 29 40H19"),
        "clock": sign("M24 7A17 17 0 1 0 24.01 7M24 15V25L31 29", weight=4),
    }

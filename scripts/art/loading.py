"""The pictures of the loading screen, and the masks for its transitions.

The pictures are square and cover the window: a portrait window shows the central 720 units of their width, a landscape
window those of their height. Robots stand on the ground at STAGE.
"""

import math
import random

from .backdrops import NEIGHBOURS_STRIPES, STRIPES, fade, lit, stripes
from .palette import *
from .svg import *

SIDE, HORIZON, STAGE = 1280, 770, 870
FINISH = [blur("soft", 1.6, 0.1), blur("wide", 16, 0.4, only_upright=True), radial("lamp", (0, "#fff", 0.9), (0.3, LINE, 0.4), (1, LINE, 0))]


def starfield(seed, tone="#cfe6ff"):
    dice, out = random.Random(seed), []
    for index in range(380):
        x, y = dice.uniform(0, SIDE), dice.uniform(0, HORIZON - 60)
        strength = num(dice.uniform(0.4, 1) * min(1, 1.7 * (1 - y / HORIZON)))
        if index % 23:
            out.append(circle(x, y, dice.choice((0.8, 0.8, 1.2, 1.2, 1.9)), opacity=strength))
        else:
            out.append(path(Outline(ring(x, y, 9, 4, inner=2), 0.6).path(), opacity=strength))
    return group(*out, fill=tone)


def ridge(seed, level, swing, length):
    """Returns a line of soft hills across the picture."""
    dice = random.Random(seed)
    first, second = dice.uniform(0, 6), dice.uniform(0, 6)
    heights = (
        (x, level + swing * (math.sin(x / length + first) + 0.45 * math.sin(x / length * 2.3 + second)))
        for x in range(0, SIDE + 1, 16)
    )
    return "M" + "L".join(f"{x} {num(y)}" for x, y in heights)


def land(top, fill, light=None):
    return path(f"{top}V{SIDE}H0Z", fill=fill) + (line(top, light, 2, stroke_opacity=".45") if light else "")


def globe(x, y, r, bands=STRIPES):
    """Draws a planet. It needs the gradients "planet" and "haze", and the clip path "disc"."""
    return (
        circle(x, y, r * 1.7, fill="url(#haze)")
        + circle(x, y, r, fill="url(#planet)")
        + group(
            group(stripes(0, -26, 210, bands), transform=f"translate({x} {y}) rotate(-16) scale({num(r / 134)})"),
            clip_path="url(#disc)",
            filter="url(#soft)",
        )
        + circle(x, y, r - 0.8, fill="none", stroke="#ffe9c8", stroke_width="2", stroke_opacity=".35")
    )


DESERT = "#ff9a6a", "#ffe2b4", "#eb9a66", "#b0586a", "#5c2f5e", "#2a1a46"
NEIGHBOUR = "#7fd8e8", "#d2f6ee", "#74bccc", "#4a6cac", "#34407f", "#1c2050"


def planet(x, y, r, tones):
    """Returns the definitions for a globe: its haze, and its colours from light to dark."""
    haze, brightest, *others = tones
    return [
        lit("planet", x - r * 0.3, y - r * 0.4, r * 1.62, brightest, *((at, tone, 1) for at, tone in zip((0.36, 0.66, 0.86, 1), others))),
        lit("haze", x, y, r * 1.7, (0.52, haze, 0.5), (0.7, haze, 0.18), (1, haze, 0)),
        clip("disc", circle(x, y, r)),
    ]


def dome(x, ground, r):
    """Draws a house of the survey with its lights on."""
    windows = (rect(x + r * k - r * 0.08, ground - r * 0.42, r * 0.16, r * 0.2, r * 0.06) for k in (-0.5, -0.17, 0.17, 0.5))
    return group(
        line(f"M{x} {ground - r}v{num(-r * .55)}", "#141c4c", 3),
        circle(x, ground - r * 1.55, 13, fill="url(#lamp)"),
        path(f"M{x - r} {ground + 12}v-12A{r} {r} 0 0 1 {x + r} {ground}v12Z", fill="#1a2258"),
        line(f"M{num(x - r * .86)} {num(ground - r * .5)}A{r} {r} 0 0 1 {num(x + r * .3)} {num(ground - r * .95)}", LINE, 2, opacity=".55"),
        group(*windows, fill="#ffd98a"),
    )


def bay():
    """Draws Brivo Bay at nightfall, seen from the landing stage, with Drennos rising out of the water."""
    x, y, r = 800, 690, 190
    dice = random.Random(5)
    glints = "".join(
        path(f"M{num(x + dice.uniform(-1, 1) * (150 - step) - w)} {num(HORIZON + 5 + step * 5.5)}h{num(2 * w)}", opacity=num(0.6 - step / 130))
        for step, w in ((step, dice.uniform(14, 60)) for step in range(70))
    )
    lamps = (circle(640 + 318 * math.cos(a), STAGE + 20 + 56 * math.sin(a), 13, fill="url(#lamp)") for a in (math.pi * k / 8 for k in range(1, 8)))
    return document(
        SIDE,
        SIDE,
        [
            fade("sky", 0, HORIZON, "#0a1233", (0.5, "#1b2a63", 1), (0.82, "#5a3b78", 1), (1, "#c46a5a", 1)),
            fade("sea", HORIZON, SIDE, "#7d4872", (0.12, "#3a3272", 1), (0.42, "#16225a", 1), (1, "#080f2c", 1)),
            lit("cloud", 0, 0, 1, (0, "#6a5bd0", 0.36), (1, "#6a5bd0", 0)),
            radial("deck", "#2f7cc4", (0.6, "#174284", 1), "#10306a"),
            radial("pool", (0, LIGHT, 0.4), (1, LIGHT, 0)),
            *planet(x, y, r, DESERT),
            *FINISH,
        ],
        rect(0, 0, SIDE, HORIZON + 2, fill="url(#sky)"),
        ellipse(0, 0, 1, 1, fill="url(#cloud)", transform="translate(330 330) rotate(-24) scale(560 130)"),
        ellipse(0, 0, 1, 1, fill="url(#cloud)", transform="translate(1050 200) rotate(-18) scale(440 100)"),
        starfield(7),
        globe(x, y, r),
        circle(170, 440, 30, fill="#8fd0c4") + path("M170 410A30 30 0 0 1 170 470A37 37 0 0 0 170 410Z", fill="#1d4a70"),
        rect(0, HORIZON, SIDE, SIDE - HORIZON, fill="url(#sea)"),
        group(glints, stroke="#ffc59a", stroke_width="2.4", stroke_linecap="round"),
        path(f"M0 660C90 630 150 690 250 690S430 740 560 {HORIZON + 2}H0Z", fill="#3d3070"),
        path(f"M1280 640C1200 640 1150 710 1080 720S980 760 930 {HORIZON + 2}H1280Z", fill="#3d3070"),
        dome(110, 748, 62) + dome(226, 760, 38) + dome(352, 770, 46) + dome(1090, 772, 36) + dome(1200, 756, 56),
        path("M0 742C120 740 200 762 300 764S440 776 490 792Q240 812 0 800Z", fill="#141c4c"),
        path("M1280 746C1200 750 1150 768 1080 770S1010 780 985 792Q1140 808 1280 802Z", fill="#141c4c"),
        ellipse(640, STAGE + 60, 470, 130, fill="url(#pool)"),
        path(f"M310 {STAGE}v24A330 62 0 0 0 970 {STAGE + 24}v-24Z", fill=PLATE[1]),
        ellipse(640, STAGE, 330, 58, fill="url(#deck)", stroke=LINE, stroke_width="3"),
        ellipse(640, STAGE, 286, 45, fill="none", stroke=FINE, stroke_width="1.6", stroke_opacity=".4", stroke_dasharray="26 12"),
        *lamps,
    )


def ruin(x, ground, r, tone):
    """Draws a brass wheel, half buried in the sand."""
    teeth = (rect(-r * 0.09, -r * 1.16, r * 0.18, r * 0.24, 3, transform=f"rotate({turn})") for turn in range(0, 360, 24))
    spokes = (rect(-r * 0.04, -r * 0.9, r * 0.08, r * 1.8, transform=f"rotate({turn})") for turn in (20, 80, 140))
    return group(
        *teeth,
        *spokes,
        circle(0, 0, r * 0.2),
        circle(0, 0, r * 0.9, fill="none", stroke=tone, stroke_width=num(r * 0.2)),
        line(f"M{num(-r * .8)} 0A{num(r * .8)} {num(r * .8)} 0 0 1 0 {num(-r * .8)}", "#ffc98a", 2, opacity=".55"),
        fill=tone,
        transform=f"translate({x} {num(ground - r * .4)})",
    )


def drennos():
    x, y, r = 800, 450, 140
    return document(
        SIDE,
        SIDE,
        [
            fade("sky", 0, HORIZON, "#0a1233", (0.4, "#22286a", 1), (0.72, "#6b3d78", 1), (0.92, "#d0745a", 1), "#f3a468"),
            fade("far", 740, 860, "#96506c", "#663566"),
            fade("middle", 790, 1000, "#7a3f68", "#3d2050"),
            fade("near", 940, SIDE, "#40225a", "#160c2a"),
            radial("pool", (0, "#ffb070", 0.4), (1, "#ffb070", 0)),
            *planet(x, y, r, NEIGHBOUR),
            *FINISH,
        ],
        rect(0, 0, SIDE, 840, fill="url(#sky)"),
        starfield(9),
        globe(x, y, r, NEIGHBOURS_STRIPES),
        path("M20 790L50 700L120 694L140 730L200 736L230 790ZM860 790L890 726L930 722L946 690L1020 686L1050 790Z", fill="#8a4a6c"),
        ruin(520, 772, 46, "#8a4a62"),
        land(ridge(1, HORIZON, 10, 120), "url(#far)"),
        ruin(320, 812, 116, "#7d4638") + ruin(930, 824, 58, "#7d4638") + ruin(1170, 812, 150, "#6e3d3c"),
        land(ridge(4, 818, 12, 170), "url(#middle)", "#ffb58e"),
        ellipse(640, STAGE, 260, 44, fill="url(#pool)"),
        land(ridge(8, 950, 18, 200), "url(#near)", "#c07a94"),
        land(ridge(3, 1130, 22, 150), "#140a26"),
    )


def glass_tree(x, ground, height, strength):
    crowns = []
    for step in range(3):
        top, w, h = ground - height * (0.56 + 0.22 * step), height * (0.24 - 0.055 * step), height * 0.42
        crowns += [
            path(f"M{x} {num(top)}l{num(w)} {num(h * .85)}L{x} {num(top + h)}l{num(-w)} {num(-h * .15)}Z", fill="#2b8c9c", stroke="#b9fff0", stroke_width="1.6", stroke_linejoin="round"),
            path(f"M{x} {num(top)}V{num(top + h)}l{num(-w)} {num(-h * .15)}Z", fill="#9ff4e4", opacity=".6"),
        ]
    return group(rect(x - height * 0.015, ground - height * 0.3, height * 0.03, height * 0.36, fill="#1d6a7c"), *crowns, opacity=num(strength))


def vellumor():
    dice = random.Random(2)
    return document(
        SIDE,
        SIDE,
        [
            fade("sky", 0, HORIZON, "#061428", (0.45, "#0b2f4e", 1), (0.8, "#14616e", 1), "#4fa890"),
            fade("veil", 200, 640, (0, "#5cf0b4", 0), (0.7, "#5cf0b4", 0.5), (1, "#7fe8ff", 0.1)),
            fade("far", 740, 860, "#4fa3a4", "#226a80"),
            fade("middle", 790, 1000, "#5aa9b4", "#14486a"),
            fade("near", 940, SIDE, "#123f60", "#05122a"),
            lit("moon", 830, 390, 100, "#fbfff0", (0.5, "#bfe9d2", 1), (1, "#3f8a94", 1)),
            *FINISH,
        ],
        rect(0, 0, SIDE, 840, fill="url(#sky)"),
        starfield(21, "#d6fff0"),
        group(
            path("M-40 380C200 160 380 420 620 260S1000 120 1320 240V440C1040 330 860 380 640 480S220 400 -40 600Z"),
            path("M140 600C420 460 560 560 800 470S1120 420 1320 460V600C1100 540 980 600 800 620S420 580 140 600Z", opacity=".6"),
            fill="url(#veil)",
            filter="url(#wide)",
        ),
        circle(850, 410, 62, fill="url(#moon)"),
        *(glass_tree(x + dice.randint(-16, 16), HORIZON + 8, dice.uniform(60, 130), 0.4) for x in range(20, SIDE, 58)),
        land(ridge(2, HORIZON, 8, 110), "url(#far)"),
        *(glass_tree(x, 824, height, 0.92) for x, height in ((70, 380), (200, 250), (330, 320), (440, 170), (860, 190), (960, 290), (1090, 220), (1210, 400))),
        land(ridge(6, 818, 10, 170), "url(#middle)", "#d6fff0"),
        land(ridge(5, 950, 18, 200), "url(#near)", "#7fe8cf"),
        land(ridge(7, 1130, 22, 150), "#04101f"),
    )


def mask(is_clear_above):
    """Draws a mask that is solid on one side and clear on the other. In between it dissolves into dots, like the edge
    of a hologram."""
    side, step = 768, 24
    dots = []
    for row in range(3, 27):
        for column in range(side // step + 1):
            x, y = (column + row % 2 / 2) * step, 100 + row * step * 0.866
            dots.append(circle(x, y, (row - 2.5) / 24 * step * 0.62))
    drawing = group(*dots, rect(0, 630, side, side - 630), fill="#fff", transform=None if is_clear_above else f"translate(0 {side}) scale(1 -1)")
    return document(side, side, [], drawing)


def draw():
    return {
        "Generic_Loading": bay(),
        "Drennos_Loading": drennos(),
        "../../bundles/loadingscreen/vellumor/art/vellumor_loading/Vellumor_Loading": vellumor(),
        "mask_in": mask(True),
        "mask_out": mask(False),
    }

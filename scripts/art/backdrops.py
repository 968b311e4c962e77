"""What lies behind everything. Taller than the screen, and scaled to cover it: the middle 960 units count."""

import random

from .palette import *
from .svg import *

WIDTH, HEIGHT = 540, 1170


def stars(seed, low, count, tone="#cfe6ff"):
    """Fewer and fainter towards the horizon; a few have rays."""
    dice = random.Random(seed)
    out = []
    for index in range(count):
        x, y = dice.uniform(0, WIDTH), low * dice.random() ** 1.5
        size = dice.choice((0.6, 0.6, 0.9, 0.9, 1.4))
        out.append(circle(x, y, size, opacity=num(dice.uniform(0.35, 0.9) * (1.1 - y / low))))
        if index % 17 == 0:
            out.append(
                path(
                    f"M{num(x)} {num(y - 6)}Q{num(x)} {num(y)} {num(x + 6)} {num(y)}Q{num(x)} {num(y)} {num(x)} {num(y + 6)}"
                    f"Q{num(x)} {num(y)} {num(x - 6)} {num(y)}Q{num(x)} {num(y)} {num(x)} {num(y - 6)}Z",
                    opacity=".8",
                )
            )
    return group(*out, fill=tone)


def fade(name, top, bottom, *colours):
    return tag(
        "linearGradient",
        stops(colours),
        id=name,
        x1="0",
        y1=num(top),
        x2="0",
        y2=num(bottom),
        gradientUnits="userSpaceOnUse",
    )


def lit(name, x, y, r, *colours):
    return tag(
        "radialGradient",
        stops(colours),
        id=name,
        cx=num(x),
        cy=num(y),
        r=num(r),
        gradientUnits="userSpaceOnUse",
    )


# the bands of Drennos: height, bend, width, colour, strength
STRIPES = [
    (-78, 34, 12, "#fff0d0", 0.2),
    (-46, 46, 9, "#7c2f56", 0.24),
    (-20, 52, 20, "#5a1f4a", 0.26),
    (10, 56, 7, "#ffe6c4", 0.3),
    (30, 56, 13, "#7c2f56", 0.2),
    (58, 48, 10, "#ffe6c4", 0.18),
    (86, 38, 16, "#3c1740", 0.3),
]

# The planet that is seen from there has the same in its own two tones.
NEIGHBOURS_STRIPES = [
    (*band, "#e2fff8" if tone in ("#fff0d0", "#ffe6c4") else "#1d2f78", strength) for *band, tone, strength in STRIPES
]


def stripes(x, y, reach, bands):
    return "".join(
        ellipse(
            x,
            y + at,
            reach,
            bend,
            fill="none",
            stroke=tone,
            stroke_width=num(width),
            stroke_opacity=num(strength),
        )
        for at, bend, width, tone, strength in bands
    )


def hub():
    """The bridge: a wide window, and a table that shows the way."""
    x, y = 270, 806
    defs = [
        fade("wall", 0, 800, "#0a1638", (0.6, "#12295c", 1), (1, "#1a3a78", 1)),
        fade("space", 190, 640, "#070d28", (0.6, "#1d2563", 1), (1, "#5a3b78", 1)),
        lit("planet", 330, 470, 190, "#ffe2b4", (0.36, "#eb9a66", 1), (0.7, "#a04e68", 1), (1, "#2a1a46", 1)),
        lit("haze", 370, 520, 210, (0.5, "#ff9a6a", 0.45), (1, "#ff9a6a", 0)),
        fade("floor", 690, 1170, "#16336e", (0.4, "#0e2250", 1), (1, "#060d24", 1)),
        fade("beam", 560, 806, (0, LIGHT, 0), (0.45, LIGHT, 0.14), (1, LIGHT, 0.5)),
        fade("table", 786, 960, "#2c5db0", (0.3, "#173c80", 1), (1, "#081634", 1)),
        radial("top", "#bff6ff", (0.35, "#3fc4ea", 1), (0.8, "#14508f", 1), "#0f3a74"),
        radial("pool", (0, LIGHT, 0.5), (0.6, LIGHT, 0.14), (1, LIGHT, 0)),
        lit("ghost", 255, 610, 92, (0, "#dffbff", 0.85), (0.5, LIGHT, 0.42), (1, "#2a8df0", 0.3)),
        fade("panel", 300, 700, "#1b3d7e", "#0d2150"),
        blur("soft", 6, 0.4),
        blur("fine", 1.6, 0.3),
        clip(
            "window",
            path("M56 250Q56 196 110 196H430Q484 196 484 250V560Q484 620 424 620H116Q56 620 56 560Z"),
        ),
        clip("globe", circle(270, 632, 58)),
        clip("disc", circle(370, 520, 116)),
    ]
    frame = "M56 250Q56 196 110 196H430Q484 196 484 250V560Q484 620 424 620H116Q56 620 56 560Z"
    boards = "".join(path(f"M{270 + step * 44} 690L{270 + step * 190} 1170") for step in range(-7, 8))
    rounds = "".join(ellipse(x, 880, 150 * k, 46 * k) for k in (1.25, 1.7, 2.3, 3.1))
    side = group(
        path(
            "M-10 300L34 318V660L-10 690Z",
            fill="url(#panel)",
            stroke="#2d62b8",
            stroke_opacity=".7",
            stroke_width="2",
        ),
        *(
            path(
                f"M4 {at}L22 {at + 6}",
                stroke=tone,
                stroke_width="5",
                stroke_linecap="round",
                stroke_opacity=".85",
            )
            for at, tone in (
                (350, LINE),
                (376, LINE),
                (402, GOLD[1]),
                (428, LINE),
                (560, GREEN[1]),
                (586, LINE),
            )
        ),
    )
    return document(
        WIDTH,
        HEIGHT,
        defs,
        rect(0, 0, WIDTH, 720, fill="url(#wall)"),
        # ribs and lamps of the ceiling
        group(
            path("M0 70L120 150H420L540 70"),
            path("M0 20L150 120H390L540 20"),
            path("M120 150L96 196M420 150L444 196"),
            fill="none",
            stroke="#2d62b8",
            stroke_width="2.4",
            stroke_opacity=".5",
        ),
        group(
            rect(190, 140, 160, 8, 4, fill=LIGHT, filter="url(#soft)"),
            rect(196, 141, 148, 5, 2.5, fill="#dffbff"),
            opacity=".85",
        ),
        # the window
        group(
            rect(40, 180, 460, 460, fill="url(#space)"),
            group(stars(11, 420, 90), transform="translate(0 196)"),
            circle(370, 520, 210, fill="url(#haze)"),
            circle(370, 520, 116, fill="url(#planet)"),
            group(
                stripes(366, 494, 170, STRIPES),
                clip_path="url(#disc)",
                filter="url(#fine)",
                transform="rotate(-16 370 520)",
            ),
            path("M56 196H250L130 620H56Z", fill="#fff", opacity=".035"),
            path("M300 196H340L220 620H180Z", fill="#fff", opacity=".03"),
            clip_path="url(#window)",
        ),
        line(frame, LIGHT, 5, opacity=".45", filter="url(#soft)"),
        line(frame, "#0a1a42", 18),
        line(frame, "#2d62b8", 2, transform="translate(270 408) scale(1.04 1.045) translate(-270 -408)"),
        line(
            frame,
            LINE,
            2.4,
            stroke_opacity=".85",
            transform="translate(270 408) scale(.962 .958) translate(-270 -408)",
        ),
        side,
        group(side, transform="translate(540 0) scale(-1 1)"),
        # the floor
        rect(0, 690, WIDTH, 480, fill="url(#floor)"),
        line("M0 690H540", LINE, 2, stroke_opacity=".5"),
        group(boards, rounds, fill="none", stroke="#4a86e0", stroke_width="1.6", stroke_opacity=".2"),
        ellipse(x, 916, 300, 120, fill="url(#pool)"),
        # the table and what it shows
        ellipse(x, 944, 120, 30, fill="#030816", opacity=".6", filter="url(#soft)"),
        path("M206 850H334L352 930Q270 964 188 930Z", fill="url(#table)", stroke="#0a1a42", stroke_width="2"),
        line("M208 880Q270 900 332 880M200 912Q270 936 340 912", LINE, 2, stroke_opacity=".5"),
        path(
            "M110 806V826C110 866 182 884 270 884S430 866 430 826V806Z",
            fill="url(#table)",
            stroke="#0a1a42",
            stroke_width="2",
        ),
        line("M113 832C124 864 190 879 270 879S416 864 427 832", LINE, 2.4, stroke_opacity=".8"),
        ellipse(x, y, 160, 46, fill="#0d2a5e", stroke=LINE, stroke_width="2.4"),
        ellipse(x, y, 138, 38, fill="url(#top)"),
        group(
            ellipse(x, y, 104, 28),
            ellipse(x, y, 66, 17),
            fill="none",
            stroke="#dffbff",
            stroke_width="1.4",
            stroke_opacity=".6",
        ),
        path(
            f"M{x - 134} {y}C{x - 110} 720 {x - 96} 640 {x - 92} 560H{x + 92}C{x + 96} 640 {x + 110} 720 {x + 134} {y}"
            f"C{x + 100} {y + 36} {x - 100} {y + 36} {x - 134} {y}Z",
            fill="url(#beam)",
        ),
        circle(270, 632, 62, fill=LIGHT, opacity=".4", filter="url(#soft)"),
        circle(270, 632, 58, fill="url(#ghost)", stroke="#dffbff", stroke_width="1.8"),
        group(
            *(ellipse(270, 632, 58 * k, 58, fill="none") for k in (0.34, 0.74)),
            *(path(f"M212 {at}Q270 {at + 13} 328 {at}", fill="none") for at in (596, 626, 656)),
            stroke="#eafcff",
            stroke_opacity=".5",
            stroke_width="1.2",
            clip_path="url(#globe)",
        ),
        ellipse(
            270,
            632,
            96,
            22,
            fill="none",
            stroke=GOLD[0],
            stroke_width="2",
            stroke_opacity=".85",
            stroke_dasharray="2 7",
            stroke_linecap="round",
            transform="rotate(-14 270 632)",
        ),
        circle(360, 606, 6, fill=GOLD[1], stroke="#fffbe0", stroke_width="1.6"),
    )


def draw():
    return {"hub": hub()}

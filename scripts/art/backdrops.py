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


def drennos():
    """An evening over violet dunes, under a striped desert planet."""
    x, y, r = 424, 326, 134
    defs = [
        fade(
            "sky",
            0,
            960,
            "#0a1233",
            (0.42, "#1b2a63", 1),
            (0.74, "#4f3878", 1),
            (0.9, "#7d4872", 1),
            (1, "#c46a5a", 1),
        ),
        lit(
            "planet",
            x - 42,
            y - 56,
            r * 1.62,
            "#ffe2b4",
            (0.36, "#eb9a66", 1),
            (0.66, "#b0586a", 1),
            (0.86, "#5c2f5e", 1),
            (1, "#2a1a46", 1),
        ),
        lit("haze", x, y, r * 1.7, (0.52, "#ff9a6a", 0.5), (0.7, "#ff9a6a", 0.18), (1, "#ff9a6a", 0)),
        lit("dusk", 150, 935, 420, (0, "#ffa070", 0.34), (0.5, "#ff8f6e", 0.1), (1, "#ff8f6e", 0)),
        lit("cloud", 0, 0, 1, (0, "#6a5bd0", 0.34), (1, "#6a5bd0", 0)),
        clip("disc", circle(x, y, r)),
        blur("soft", 1.2, 0.1),
        blur("wide", 9, 0.3),
        fade("far", 880, 1010, "#74406c", "#4d2a5a"),
        fade("middle", 910, 1080, "#5a3062", "#321a46"),
        fade("near", 960, 1170, "#40225a", "#1b0f30"),
        fade("lee", 930, 1100, (0, "#1d0f38", 0.75), (1, "#1d0f38", 0)),
        fade("front", 1030, 1170, "#2b1745", "#120a24"),
    ]
    return document(
        WIDTH,
        HEIGHT,
        defs,
        rect(0, 0, WIDTH, HEIGHT, fill="url(#sky)"),
        ellipse(0, 0, 1, 1, fill="url(#cloud)", transform="translate(90 250) rotate(-24) scale(330 90)"),
        ellipse(0, 0, 1, 1, fill="url(#cloud)", transform="translate(420 620) rotate(-18) scale(360 80)"),
        stars(7, 820, 150),
        circle(x, y, r * 1.7, fill="url(#haze)"),
        circle(x, y, r, fill="url(#planet)"),
        group(
            stripes(x - 8, y - 26, r * 1.5, STRIPES),
            clip_path="url(#disc)",
            filter="url(#soft)",
            transform=f"rotate(-16 {x} {y})",
        ),
        circle(x, y, r - 0.8, fill="none", stroke="#ffe9c8", stroke_width="1.6", stroke_opacity=".35"),
        circle(96, 452, 15, fill="#c9a2c4"),
        path("M96 437A15 15 0 0 1 96 467A19 19 0 0 0 96 437Z", fill="#5a3b78"),
        circle(91, 448, 2.6, fill="#a77fa8"),
        circle(95, 458, 1.8, fill="#a77fa8"),
        rect(0, 520, WIDTH, 460, fill="url(#dusk)"),
        # mesas on the horizon
        path(
            "M0 936V904L22 900L30 884L70 882L80 898L112 902L122 918L150 924L168 940ZM372 946L392 922L404 920L410 902"
            "L446 899L454 914L476 916L484 894L540 890V950Z",
            fill="#6d3f6c",
            opacity=".85",
        ),
        path("M0 930C70 902 130 908 196 922S330 944 396 918S500 898 540 912V1170H0Z", fill="url(#far)"),
        path(
            "M0 984C60 944 128 930 190 938C250 946 286 984 350 980C420 976 470 930 540 936V1170H0Z",
            fill="url(#middle)",
        ),
        path(
            "M190 938C250 946 286 984 350 980C300 1004 250 1010 200 1040C226 1000 222 962 190 938Z",
            fill="url(#lee)",
        ),
        line(
            "M0 984C60 944 128 930 190 938M350 980C420 976 470 930 540 936",
            "#e79a86",
            1.6,
            stroke_opacity=".5",
        ),
        path(
            "M0 1040C90 1016 140 1036 214 1024C300 1010 340 976 420 984C470 989 506 1010 540 1006V1170H0Z",
            fill="url(#near)",
        ),
        path(
            "M420 984C470 989 506 1010 540 1006V1090C500 1070 470 1050 446 1060C460 1030 450 1002 420 984Z",
            fill="url(#lee)",
        ),
        line(
            "M0 1040C90 1016 140 1036 214 1024C300 1010 340 976 420 984", "#c07a94", 1.5, stroke_opacity=".4"
        ),
        path("M0 1096C120 1060 190 1102 300 1082S470 1060 540 1090V1170H0Z", fill="url(#front)"),
    )


def lantern(x, ground, height, width, seed, tone):
    """A tree of this land: a thin stem under a round cap that carries lights."""
    dice = random.Random(seed)
    top = ground - height
    cap = (
        f"M{num(x - width)} {num(top + width * .34)}C{num(x - width)} {num(top - width * .5)} {num(x + width)} "
        f"{num(top - width * .5)} {num(x + width)} {num(top + width * .34)}C{num(x + width * .5)} {num(top + width * .14)} "
        f"{num(x - width * .5)} {num(top + width * .14)} {num(x - width)} {num(top + width * .34)}Z"
    )
    stem = (
        f"M{num(x - width * .07)} {num(top)}C{num(x - width * .03)} {num(ground - height * .4)} {num(x - width * .14)} "
        f"{num(ground - 10)} {num(x - width * .24)} {num(ground + 6)}H{num(x + width * .24)}C{num(x + width * .12)} "
        f"{num(ground - 10)} {num(x + width * .05)} {num(ground - height * .4)} {num(x + width * .07)} {num(top)}Z"
    )
    lights = []
    for step in range(5):
        hang = x + width * (-0.72 + 0.36 * step)
        long = width * dice.uniform(0.16, 0.5)
        low = top + width * 0.24 + long
        lights += [
            line(f"M{num(hang)} {num(top + width * .16)}V{num(low)}", tone, 1),
            circle(hang, low, width * 0.16, fill="url(#lamp)"),
            circle(hang, low, width * 0.045, fill="#eafff0"),
        ]
    return group(
        path(stem, fill=tone),
        *lights,
        path(cap, fill=tone),
        line(
            f"M{num(x - width * .86)} {num(top + width * .08)}C{num(x - width * .6)} {num(top - width * .34)} "
            f"{num(x + width * .3)} {num(top - width * .36)} {num(x + width * .62)} {num(top - width * .12)}",
            "#7fe8cf",
            1.6,
            stroke_opacity=".4",
        ),
    )


def vellumor():
    """A still lake at night under two moons and a green aurora; lantern trees on its islands."""
    defs = [
        fade(
            "sky",
            0,
            860,
            "#061428",
            (0.4, "#0b2f4e", 1),
            (0.72, "#14616e", 1),
            (0.9, "#3f9a86", 1),
            (1, "#a8d69a", 1),
        ),
        fade("lake", 856, 1170, "#5fb295", (0.1, "#2b7f80", 1), (0.36, "#11465c", 1), (1, "#06182c", 1)),
        lit("moon", 376, 268, 130, "#fbfff0", (0.4, "#bfe9d2", 1), (0.75, "#5fa6a4", 1), (1, "#1f5a70", 1)),
        lit("halo", 400, 300, 190, (0.4, "#b8ffdf", 0.42), (0.6, "#7fe8cf", 0.14), (1, "#7fe8cf", 0)),
        radial("lamp", (0, "#b9ffd2", 0.95), (0.3, "#7dffb0", 0.45), (1, "#7dffb0", 0)),
        fade("veil", 120, 640, (0, "#5cf0b4", 0), (0.6, "#5cf0b4", 0.3), (1, "#7fe8ff", 0.02)),
        fade("mist", 800, 900, (0, "#d8ffe0", 0), (0.55, "#d8ffe0", 0.34), (1, "#d8ffe0", 0)),
        blur("soft", 10, 0.2),
        blur("fine", 2, 0.2),
        fade("far", 740, 866, "#1d6a74", "#3d9486"),
        fade("hill", 790, 866, "#0f4c5e", "#1b6a70"),
        fade("shore", 940, 1170, "#0a2c42", "#04101f"),
        clip("disc", circle(400, 300, 84)),
    ]
    craters = "".join(
        circle(cx, cy, r, fill="#3f8f98", fill_opacity=".34")
        + circle(cx + 1.5, cy + 2, r * 0.8, fill="#e8fff0", fill_opacity=".12")
        for cx, cy, r in [
            (372, 262, 15),
            (420, 292, 10),
            (388, 326, 18),
            (440, 340, 13),
            (346, 312, 8),
            (416, 246, 6),
        ]
    )
    dice = random.Random(3)
    glints = "".join(
        path(f"M{num(x - w)} {num(y)}H{num(x + w)}")
        for x, y, w in (
            (400 + dice.uniform(-1, 1) * (16 + step * 3.2), 872 + step * 7.4, dice.uniform(7, 26))
            for step in range(26)
        )
    )
    return document(
        WIDTH,
        HEIGHT,
        defs,
        rect(0, 0, WIDTH, 870, fill="url(#sky)"),
        stars(21, 700, 130, "#d6fff0"),
        group(
            path(
                "M-40 560C60 420 90 300 210 250C300 212 330 130 300 60L360 40C420 190 350 270 270 320C160 390 130 500 60 640Z"
            ),
            path(
                "M180 600C260 480 330 500 420 420C500 350 520 260 580 220V330C540 420 500 480 410 530C330 574 290 600 250 690Z"
            ),
            fill="url(#veil)",
            filter="url(#soft)",
        ),
        circle(400, 300, 190, fill="url(#halo)"),
        circle(400, 300, 84, fill="url(#moon)"),
        group(craters, clip_path="url(#disc)"),
        circle(400, 300, 83, fill="none", stroke="#f4fff4", stroke_width="1.6", stroke_opacity=".5"),
        circle(112, 430, 22, fill="#8fd0c4"),
        path("M112 408A22 22 0 0 1 112 452A27 27 0 0 0 112 408Z", fill="#14505f"),
        path(
            "M0 866V812C40 786 66 796 96 776C124 756 150 782 178 800C214 820 232 796 270 812C310 828 340 790 380 772"
            "C416 756 446 790 478 796C506 802 520 782 540 778V866Z",
            fill="url(#far)",
            opacity=".75",
        ),
        path(
            "M0 866V836C50 812 110 832 160 846S250 866 300 866ZM330 866C390 862 420 826 470 822C500 820 522 830 540 826V866Z",
            fill="url(#hill)",
        ),
        rect(0, 864, WIDTH, 306, fill="url(#lake)"),
        path(
            "M0 866C60 884 120 876 160 872S250 868 300 866ZM330 866C390 870 420 892 470 894C500 895 522 888 540 890V866Z",
            fill="#0d4052",
            opacity=".55",
            filter="url(#fine)",
        ),
        group(
            glints,
            fill="none",
            stroke="#e4ffe8",
            stroke_width="2",
            stroke_opacity=".42",
            stroke_linecap="round",
        ),
        rect(0, 800, WIDTH, 100, fill="url(#mist)"),
        lantern(64, 852, 74, 30, 4, "#0c3c4e"),
        lantern(108, 850, 48, 20, 5, "#0c3c4e"),
        lantern(488, 842, 66, 27, 6, "#0c3c4e"),
        path(
            "M0 980C50 960 110 972 150 1000C190 1028 230 1040 280 1044C200 1060 90 1060 0 1050Z",
            fill="#08263a",
        ),
        lantern(62, 990, 176, 66, 8, "#082a3e"),
        lantern(132, 1006, 96, 36, 9, "#082a3e"),
        path(
            "M540 1000C500 996 470 1016 440 1034C420 1046 390 1050 370 1054C430 1066 500 1064 540 1060Z",
            fill="#08263a",
        ),
        lantern(492, 1020, 130, 48, 12, "#082a3e"),
        path("M0 1094C90 1064 180 1090 290 1098S460 1070 540 1080V1170H0Z", fill="url(#shore)"),
        line("M0 1094C90 1064 180 1090 290 1098S460 1070 540 1080", "#7fe8cf", 1.5, stroke_opacity=".3"),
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
    return {"drennos": drennos(), "vellumor": vellumor(), "hub": hub()}

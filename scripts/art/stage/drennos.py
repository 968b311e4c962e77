"""A desert at dusk, with brass ruins."""

from ..backdrops import NEIGHBOURS_STRIPES, stripes
from .kit import *

BRASS = vertical("brass", "#a9744c", "#6b4048", "#43284a")
STONE = vertical("stone", "#6a3c68", "#33194a")
DARK, SHINE, LAMP = "#26132f", "#e8b078", "#ffc773"
WARM = glow("warm", "#ffb060")
METAL = {"fill": "url(#brass)", "stroke": DARK, "stroke_width": "2", "stroke_linejoin": "round"}


def pipe(d, width, body="#4d2f48", light="#a9744c"):
    return line(d, "#1a0d26", width + 4) + line(d, body, width) + line(d, light, width / 5, stroke_opacity=".35", transform=f"translate({num(-width / 5)} {num(-width / 5)})")


def hall():
    """Draws the wall of the works below the town: two bays, each with a tall window that shows the dusk."""

    def bay(x):
        opening = f"M{x - 58} 720V440A58 58 0 0 1 {x + 58} 440V720Z"
        bars = f"M{x - 20} 386V720M{x + 20} 386V720" + "".join(f"M{x - 58} {y}h116" for y in range(450, 720, 68))
        return (
            path(f"M{x - 58} 720H{x + 58}L{x + 110} 1060H{x - 110}Z", fill="url(#beam)")
            + path(opening, fill="url(#pane)") + line(bars, "#1f1030", 4) + line(opening, "#4d2f48", 9)
            + rect(x - 72, 718, 144, 13, 4, fill="#5a364a")
        )

    def pillar(x):
        studs = (circle(x + side, y, 2, fill=SHINE, opacity=".22") for y in range(20, 1100, 44) for side in (-12, 12))
        return rect(x - 22, 0, 44, 1200, fill="url(#pillar)") + "".join(studs) + "".join(rect(x - 29, y, 58, 16, 4, fill="#4d2f48") for y in (300, 790))

    def gauge(x, turn):
        needle = line(f"M{x} 930v-12", "#ff8f7a", 2.4, transform=f"rotate({turn} {x} 930)")
        return circle(x, 930, 50, fill="url(#warm)", opacity=".4") + circle(x, 930, 19, fill="#b08a68", stroke="#1a0d26", stroke_width="5") + needle

    tones = [
        vertical("wall", "#0d0820", (0.5, "#231236", 1), (0.85, "#4a2644", 1), "#4a2644"),
        vertical("pane", "#1c2260", "#4a3470", "#a05a60"),
        vertical("beam", (0, "#ffb060", 0.13), (1, "#ffb060", 0)),
        horizontal("pillar", "#3d2442", (0.3, "#4a2c48", 1), "#1f1030"),
        WARM,
    ]
    return strip(
        SKY[1], tones,
        rect(0, 0, *SKY, fill="url(#wall)"),
        bay(135), bay(405),
        pipe("M-20 868H70Q96 868 96 894V1100M560 868H470Q444 868 444 894V930H330Q306 930 306 954V1100M-20 990H560", 15),
        pipe("M190 990V930", 8),
        *(pillar(x) for x in (0, 270, 540)),
        gauge(190, 40), gauge(386, -55),
        width=SKY[0],
    )


def skies():
    return {
        "hall": hall(),
        "twilight": sky(10, ("#070f2c", "#10285a", "#27507c", "#5f7890", "#d6a070"), 110),
        "dusk": sky(7, ("#080e2b", "#16225a", "#3f3170", "#7d4872", "#c9705c"), 130),
        "night": sky(8, ("#040819", "#0a1440", "#1a2460", "#33347a", "#5a4a8c"), 220),
        "dawn": sky(9, ("#101a48", "#2c3478", "#75487f", "#c06a68", "#f0a866"), 40),
    }


def mesa(x, foot, width, height):
    left, right, top = x - width / 2, x + width / 2, foot - height
    corners = [(left - 34, foot), (left - 8, top + height * 0.5), (left, top + 3), (x, top), (right - 6, top + 2),
               (right + 2, top + height * 0.35), (right + 16, top + height * 0.42), (right + 44, foot)]
    return path(Outline(corners, 5, 5).path())


def mesas():
    shapes = [(70, 90, 74), (250, 36, 46), (395, 120, 58), (640, 44, 92), (730, 84, 52), (930, 60, 38)]
    return strip(
        190,
        [vertical("far", "#71426f", "#8a4f6e", gradientUnits="objectBoundingBox")],
        group(*(around(x, lambda at: mesa(at, 112, w, h)) for x, w, h in shapes), fill="url(#far)"),
        land(swell(104, (2, 5, 0.1), (5, 2, 0.4)), 190, "#7a466d"),
    )


def ruins():
    """Draws the skyline of a town with domes and chimneys, where a few windows are still lit."""

    def house(x, y, luck):
        wide, top = 22 + 26 * luck, y - 20
        lamp = rect(x - 2.5, top + 16, 5, 9, 2.5, fill=LAMP, opacity=".7") if int(luck * 100) % 3 == 0 else ""
        if luck < 0.3:
            return rect(x - 7, top - 30, 14, 220, 2) + rect(x - 11, top - 34, 22, 7, 3) + rect(x - 10, top, 20, 5, 2) + lamp
        return rect(x - wide, top, wide * 2, 220, wide) + rect(x - 1.5, top - 18, 3, 22) + circle(x, top - 18, 4) + lamp

    return strip(200, [], group(scatter(4, 15, 62, 120, house), rect(0, 132, STRIP, 68), fill="#553463"))


def cliffs():
    """Draws the wall of a canyon, in layers."""
    top = swell(74, (2, 34, 0.3), (5, 16, 0.1), (11, 5, 0.6))
    ledge = lambda x: round(top(x) / 22) * 22 * 0.7 + top(x) * 0.3
    layers = [swell(y, (3, 4, y / 70), (7, 2, y / 31)) for y in range(60, 280, 27)]
    return strip(
        290,
        [vertical("wall", "#5b3160", "#84486a"), clip("inside", path(f"M{trace(ledge)}V290H-12Z"))],
        land(ledge, 290, "url(#wall)", "#e79a86"),
        group(
            *(line(f"M{trace(layer)}", "#3c1f4c" if i % 2 else "#c07a7c", 4 + i % 3 * 4, stroke_opacity=".2") for i, layer in enumerate(layers)),
            scatter(3, 13, 110, 230, lambda x, y, luck: line(f"M{num(x)} {num(y)}l5 16l-4 12l3 {num(20 * luck)}", "#2c1640", 2, stroke_opacity=".35")),
            clip_path="url(#inside)",
        ),
    )


def dunes():
    top = swell(34, (3, 15, 0.05), (2, 9, 0.4), (7, 2, 0.2))
    return strip(
        160,
        [vertical("sand", "#5f3365", "#3a1e4e"), vertical("lee", (0, "#1d0f38", 0.55), (1, "#1d0f38", 0.05))],
        land(top, 160, "url(#sand)", "#e79a86"),
        *(around(x, lambda at: lee(top, at, 56, "url(#lee)")) for x in crests(top)),
    )


def ground():
    ripple = lambda x, y, luck: line(f"M{num(x)} {num(y)}q{num(14 + 16 * luck)} -5 {num(30 + 36 * luck)} 0", "#8a5482", 1.6, stroke_opacity=".3")
    pebble = lambda x, y, luck: ellipse(x, y, 3 + 5 * luck, 2 + 2 * luck, fill="#22112f") + ellipse(x - 1, y - 1.2, 2 + 4 * luck, 1 + 1.4 * luck, fill="#5d376a")
    return strip(
        170,
        [vertical("sand", "#48265c", "#1e1033"), vertical("front", "#24123c", "#120a24")],
        land(swell(12, (2, 4, 0.2), (5, 2, 0.7)), 170, "url(#sand)", "#c07a94"),
        scatter(1, 26, 24, 88, ripple),
        scatter(2, 14, 46, 90, pebble),
        land(swell(106, (2, 10, 0.6), (3, 6, 0.1)), 170, "url(#front)", "#7a4a80", 0.3),
    )


def planet():
    """Draws the neighbouring planet, in colours that stand out from the desert."""
    ball = radial("ball", "#c4f0ea", (0.36, "#6cb4c8", 1), (0.66, "#4a6cac", 1), (0.86, "#2f3a7c", 1), (1, "#1c2050", 1), cx=0.34, cy=0.29, r=0.81)
    haze = radial("haze", (0.66, "#7fd8e8", 0.3), (0.8, "#7fd8e8", 0.09), (1, "#7fd8e8", 0))
    return floating(
        380, 380,
        [ball, haze, clip("disc", circle(190, 190, 134)), blur("soft", 1.2, 0.1)],
        circle(190, 190, 190, fill="url(#haze)"),
        circle(190, 190, 134, fill="url(#ball)"),
        group(stripes(182, 164, 200, NEIGHBOURS_STRIPES), clip_path="url(#disc)", filter="url(#soft)", transform="rotate(-16 190 190)"),
        circle(190, 190, 133, fill="none", stroke="#d8fff4", stroke_width="1.6", stroke_opacity=".3"),
    )


def moon():
    return floating(
        44, 44, [],
        circle(22, 22, 20, fill="#c9a2c4"),
        path("M22 2A20 20 0 0 1 22 42A26 26 0 0 0 22 2Z", fill="#5a3b78"),
        circle(15, 17, 3.5, fill="#a77fa8"),
        circle(20, 30, 2.4, fill="#a77fa8"),
    )


def sun():
    return floating(
        300, 300, [glow("rays", "#ffd890", 1), radial("face", "#fffbe0", "#ffe08a")],
        circle(150, 150, 150, fill="url(#rays)"),
        circle(150, 150, 42, fill="url(#face)"),
    )


def rivets(*spots):
    return group(*(circle(x, y, 1.8) for x, y in spots), fill=SHINE, opacity=".55")


def drift(width, foot):
    """Draws sand that has gathered at the foot of an object."""
    return path(f"M0 {foot}Q{num(width * .2)} {foot - 16} {num(width * .45)} {foot - 9}T{width} {foot}Z", fill="#45245a")


def arch():
    return prop(
        190, 170, [BRASS, WARM],
        path("M22 168V84A73 73 0 0 1 128 19L120 30L126 37L117 42A48 48 0 0 0 47 84V168Z", **METAL),
        path("M143 168V88L151 78L157 86L168 72V168Z", **METAL),
        rect(16, 86, 37, 9, 3, **METAL),
        rect(137, 104, 37, 9, 3, **METAL),
        line("M29 76A66 66 0 0 1 104 19", SHINE, 2, stroke_opacity=".5"),
        rivets((35, 108), (35, 128), (35, 148), (42, 54), (60, 34), (86, 24), (155, 126), (155, 146)),
        line("M92 37V62", DARK, 2),
        circle(92, 70, 30, fill="url(#warm)"),
        rect(86, 61, 12, 17, 5, fill=LAMP, stroke=DARK, stroke_width="2"),
        drift(190, 170),
    )


def gear():
    """Draws a gear that is half buried in a heap of sand, which blends into the ground."""
    crest = "M0 96Q22 88 40 82T84 84T132 79Q156 86 172 96"
    teeth = "".join(rect(76, 4, 20, 24, 4, transform=f"rotate({turn} 86 74)", **METAL) for turn in range(-110, 111, 36))
    above = clip("above", path(crest.replace("M0 96", "M0 0V96") + "V0Z"))
    return prop(
        172, 96, [BRASS, above, vertical("sand", "#53306a", (0.45, "#45245a", 1), (1, "#45245a", 0))],
        group(
            teeth,
            circle(86, 74, 55, **METAL),
            *(circle(x, y, 11, fill="#2f1840") for x, y in ring(86, 74, 33, 6, 12)),
            circle(86, 74, 11, **METAL),
            line("M41 55A49 49 0 0 1 90 25", SHINE, 2, stroke_opacity=".5"),
            clip_path="url(#above)",
        ),
        path(crest + "Z", fill="url(#sand)"),
    )


def relay():
    return prop(
        130, 230, [BRASS],
        line("M38 226L58 84M92 226L72 84M43 190H87L49 150H81L54 114H76M43 190L90 222", DARK, 7),
        line("M38 226L58 84M92 226L72 84M43 190H87L49 150H81L54 114H76M43 190L90 222", "#7d4f4c", 3.5),
        rect(50, 74, 30, 14, 4, **METAL),
        group(line("M65 52V12", "#7d4f4c", 3), path("M15 40Q65 104 115 40Q65 56 15 40Z", **METAL), circle(65, 11, 5, fill="#ff8f7a"), transform="rotate(-24 65 66)"),
        drift(130, 230),
    )


def hut():
    return prop(
        150, 110, [BRASS, WARM, vertical("clay", "#7d4a6c", "#45265a")],
        rect(100, 14, 13, 44, 3, **METAL),
        rect(96, 10, 21, 7, 3, **METAL),
        path("M12 108V92A63 66 0 0 1 138 92V108Z", fill="url(#clay)", stroke=DARK, stroke_width="2"),
        line("M22 72A56 58 0 0 1 78 33", "#e79a86", 2, stroke_opacity=".45"),
        line("M17 70Q75 56 133 70", DARK, 1.6, stroke_opacity=".5"),
        circle(58, 92, 34, fill="url(#warm)"),
        path("M45 108V88A13 13 0 0 1 71 88V108Z", fill=LAMP, stroke=DARK, stroke_width="2"),
        circle(104, 84, 8, fill=LAMP, stroke=DARK, stroke_width="2"),
        drift(150, 110),
    )


def rock():
    return prop(
        110, 62, [STONE],
        path(Outline([(4, 62), (18, 20), (46, 3), (74, 14), (84, 62)], 9).path(), fill="url(#stone)", stroke=DARK, stroke_width="2"),
        path("M46 5L72 15L82 60H54L58 28Z", fill="#1d0f38", opacity=".35"),
        path(Outline([(68, 62), (78, 38), (98, 36), (108, 62)], 7).path(), fill="url(#stone)", stroke=DARK, stroke_width="2"),
        line("M21 22L44 8", "#e79a86", 2, stroke_opacity=".5"),
    )


def bellplant():
    """Draws a plant that stores daylight in its bells."""
    stems = [("M40 90Q38 50 20 34", 18, 32), ("M41 90Q44 40 46 16", 46, 15), ("M42 90Q48 62 64 48", 65, 46)]
    return prop(
        84, 90, [glow("teal", "#6ff0d0", 0.6)],
        *(line(d, "#2b4a5e", 3.5) + circle(x, y, 15, fill="url(#teal)") + circle(x, y, 4.5, fill="#9ff4dc") for d, x, y in stems),
        path("M40 90Q18 86 14 68Q34 70 40 90Q48 70 68 72Q62 88 40 90Z", fill="#2b4a5e"),
    )


def scrap():
    return prop(
        170, 92, [BRASS, STONE],
        group(rect(100, 6, 14, 60, 3, **METAL), rect(95, 4, 24, 8, 3, **METAL), transform="rotate(18 107 40)"),
        path(Outline(ring(58, 46, 31, 8, 10, 24), 3, 3).path(), **METAL),
        circle(58, 46, 8, fill="#2f1840"),
        rect(84, 44, 50, 44, 5, transform="rotate(-9 108 66)", fill="#3c5a72", stroke=DARK, stroke_width="2"),
        rect(16, 62, 62, 27, 12, **METAL),
        line("M30 64V87M64 64V87", DARK, 2),
        circle(140, 75, 14, fill="none", stroke="#7d4f4c", stroke_width="6"),
        rivets((93, 55), (122, 50), (96, 78)),
        drift(170, 92),
    )


def campfire():
    return prop(
        70, 24, [vertical("hearth", "#bf7d62", "#54304e")],
        line("M18 16L50 6M20 6L52 16", "#5a3038", 7),
        *(ellipse(x, 18, 8, 5.5, fill="url(#hearth)", stroke=DARK, stroke_width="1.6") for x in (9, 61, 26, 44)),
    )


def mound():
    """Draws a mound that a worm has thrown up."""
    return prop(
        150, 40, [vertical("sand", "#64386c", "#41225a")],
        path("M0 40Q24 32 38 12Q46 2 56 9Q74 18 94 8Q104 2 112 13Q126 32 150 40Z", fill="url(#sand)"),
        line("M24 28Q34 18 39 12Q46 3 56 9Q74 18 94 8", "#c07a94", 1.6, stroke_opacity=".5"),
    )


def deck():
    """Draws the floor of the works, made of riveted plates."""
    seams = "".join(f"M{x} 14l-22 44M{x + 38} 58l-26 54" for x in range(0, STRIP + 1, 120))
    return strip(
        170, [vertical("front", "#3a2040", "#140a26"), vertical("plates", "#4c2a48", "#1a0e2c")],
        rect(0, 12, STRIP, 158, fill="url(#plates)"),
        line(f"M0 58H{STRIP}{seams}", "#160a24", 2, stroke_opacity=".6"),
        line(f"M0 13H{STRIP}", SHINE, 2, stroke_opacity=".4"),
        group(*(circle(x, y, 1.8) for x in range(15, STRIP, 30) for y in (22, 66)), fill=SHINE, opacity=".2"),
        rect(0, 112, STRIP, 58, fill="url(#front)"),
        line(f"M0 136H{STRIP}", "#0c0618", 2, stroke_opacity=".7"),
        group(*(circle(x, 124, 2.4) for x in range(20, STRIP, 40)), fill=SHINE, opacity=".28"),
        line(f"M0 112H{STRIP}", "#7a4a80", 1.6, stroke_opacity=".4"),
    )


def wheel():
    """Draws a complete gear, which can rotate."""
    return floating(
        160, 160, [radial("brass", "#8a5a4a", "#5a364a")],
        path(Outline(ring(80, 80, 80, 12, 0, 60), 6, 4).path(), **METAL),
        circle(80, 80, 52, **METAL),
        *(circle(x, y, 12, fill="#26132f") for x, y in ring(80, 80, 32, 5)),
        circle(80, 80, 9, **METAL),
    )


def boiler():
    return prop(
        130, 150, [BRASS, WARM],
        rect(78, 4, 16, 50, 3, **METAL),
        rect(73, 2, 26, 8, 3, **METAL),
        rect(26, 128, 14, 21, 3, **METAL),
        rect(90, 128, 14, 21, 3, **METAL),
        rect(14, 34, 102, 104, 34, **METAL),
        line("M15 68H115", DARK, 2),
        line("M24 62Q28 42 52 41", SHINE, 2, stroke_opacity=".5"),
        rivets(*((x, 75) for x in range(25, 110, 16))),
        circle(65, 108, 42, fill="url(#warm)"),
        rect(42, 92, 46, 30, 10, fill=LAMP, stroke=DARK, stroke_width="2"),
        line("M54 93V121M65 93V121M76 93V121", DARK, 2.4),
    )


def pool():
    """Draws the water of an oasis, which reflects the last light."""
    glint = lambda x, y, luck: line(f"M{num(x)} {num(y)}h{num(12 + 46 * luck)}", "#ffe6c0", 1.6, stroke_opacity=num(0.15 + 0.3 * luck))
    reed = lambda x, y, luck: line(f"M{num(x)} 30q-1 -12 -7 -{num(14 + 10 * luck)}M{num(x + 3)} 30v-{num(16 + 11 * luck)}M{num(x + 6)} 30q1 -9 7 -15", "#22384e", 2)
    return strip(
        130, [vertical("water", "#5f9a9c", (0.3, "#2c6a84", 1), "#1c2c5a")],
        rect(0, 28, STRIP, 102, fill="url(#water)"),
        scatter(5, 22, 0, 0, reed),
        scatter(6, 40, 34, 84, glint),
    )


def palm():
    """Draws a bell plant that has grown large at the water."""
    tips = [(14, 84), (30, 40), (74, 12), (128, 20), (162, 56), (158, 100)]
    frond = lambda x, y: path(f"M92 62Q{num((92 + x) / 2)} {min(y, 62) - 26} {x} {y}Q{num((92 + x) / 2)} {min(y, 62) + 6} 92 62Z", fill="url(#leaf)", stroke="#142a3e", stroke_width="2", stroke_linejoin="round")
    bell = lambda x, y: line(f"M{x} {y - 22}v18", "#142a3e", 1.6) + circle(x, y, 16, fill="url(#teal)") + circle(x, y, 4.5, fill="#9ff4dc")
    return prop(
        180, 220, [vertical("leaf", "#3a8484", "#22506a"), glow("teal", "#6ff0d0", 0.6)],
        path("M66 218Q66 130 88 62H97Q82 130 88 218Z", fill="#5a3a58", stroke=DARK, stroke_width="2"),
        line("M68 190H85M70 162H85M74 134H86M79 106H89", DARK, 1.6, stroke_opacity=".6"),
        bell(44, 84), bell(132, 88),
        *(frond(x, y) for x, y in tips),
        drift(156, 220),
    )


def pieces():
    drawn = (mesas, ruins, cliffs, dunes, ground, planet, moon, sun, arch, gear, relay, hut, rock, bellplant, scrap, campfire, mound,
             deck, wheel, boiler, pool, palm)
    return {draw.__name__: draw() for draw in drawn}

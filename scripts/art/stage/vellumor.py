"""A frozen forest of glass trees under green northern lights."""

from .kit import *

DARK, FROST, LAMP = "#061a2c", "#a8f0e6", "#ffd88a"
WARM = glow("warm", "#ffc070")
GLASS = vertical("glass", (0, "#6fd8d4", 0.85), (1, "#1d5f86", 0.9))
WOOD = vertical("wood", "#3a4468", "#1c2444")
SNOW = "#6fa9bd"
EDGED = {"stroke": DARK, "stroke_width": "2", "stroke_linejoin": "round"}


def aurora():
    """Draws curtains of light that can be scrolled. They consist of thin rays that fade into each other, because a blur
    would end at the edges."""
    hem = swell(250, (1, 44, 0.1), (3, 24, 0.5))
    dice = random.Random(5)
    folds = [(dice.uniform(110, 180), dice.uniform(0.35, 1)) for _ in range(0, STRIP, 18)]

    def ray(x):
        at, way = divmod(x / 18, 1)
        here, there = folds[int(at)], folds[(int(at) + 1) % len(folds)]
        tall, strength = (a + (b - a) * (1 - math.cos(math.pi * way)) / 2 for a, b in zip(here, there))
        return rect(x, hem(x) - tall, 3, tall, fill="url(#ray)", opacity=num(strength))

    lights = vertical("ray", (0, "#7a6cf0", 0), (0.45, "#3fd0c0", 0.32), (0.9, "#5cf0a4", 0.85), (1, "#5cf0a4", 0))
    return strip(340, [lights], *map(ray, range(0, STRIP, 3)))


def cave():
    """Draws the back of a grotto: panes of old ice, behind icicles that have grown from above and below."""
    dice = random.Random(11)
    wrapped = lambda drawing: "".join(group(drawing, transform=f"translate({shift} 0)") for shift in (-SKY[0], 0, SKY[0]))

    def pane():
        x, y, r = dice.uniform(0, SKY[0]), dice.uniform(300, 980), dice.uniform(40, 90)
        return path(Outline(ring(x, y, r, 5, dice.uniform(0, 72)), 4).path(), fill=FROST, opacity=num(dice.uniform(0.015, 0.04)))

    def cones(count, base, least, most, fill):
        """Draws cones that hang from the base if their lengths are positive, and stand on it if they are negative."""
        out = []
        for index in range(count):
            x, length = (index + dice.random() * 0.7) * SKY[0] / count, dice.uniform(least, most)
            half, tip = 12 + abs(length) * 0.07, num(base + length)
            out.append(path(f"M{num(x - half)} {base}L{num(x)} {tip}L{num(x + half)} {base}Z", fill=fill))
            out.append(path(f"M{num(x - half)} {base}L{num(x)} {tip}L{num(x - half * .2)} {base}Z", fill=FROST, opacity=".09"))
        return "".join(out)

    lights = (sparkle(dice.uniform(8, SKY[0] - 8), dice.uniform(380, 960), dice.uniform(2, 5), opacity=num(dice.uniform(0.2, 0.6))) for _ in range(34))
    return strip(
        SKY[1],
        [vertical("ice", "#060a22", (0.4, "#121a50", 1), (0.7, "#22347c", 1), (0.85, "#3f78b0", 1), "#3f78b0")],
        rect(0, 0, *SKY, fill="url(#ice)"),
        wrapped("".join(pane() for _ in range(30))),
        group(*lights, fill="#d6f0ff"),
        wrapped(cones(7, 1060, -300, -130, "#24468a") + cones(9, 1060, -150, -70, "#1c3874")),
        wrapped(cones(8, 200, 200, 440, "#18245e") + cones(13, 200, 90, 240, "#0d1440")),
        rect(0, 0, SKY[0], 201, fill="#0d1440"),
        width=SKY[0],
    )


def skies():
    return {
        "cave": cave(),
        "morning": sky(23, ("#0a1638", "#1a3468", "#46548c", "#96709a", "#e8a898"), 50, "#ffeef0"),
        "night": sky(21, ("#040e20", "#08223f", "#0e435a", "#1b6c70", "#4aa48a"), 170, "#d6fff0"),
        "deep": sky(22, ("#050a20", "#0c1846", "#16306a", "#22548a", "#4a8cb0"), 230, "#d6f0ff"),
        "aurora": aurora(),
    }


def peaks():
    def peak(x, y, luck):
        wide, bend = 90 + 50 * luck, x + 16
        return (
            path(f"M{num(x - wide)} 150L{num(x)} {num(y)}L{num(x + wide)} 150Z", fill="url(#face)")
            + path(f"M{num(x)} {num(y)}L{num(bend)} {num(y + 40)}L{num(x - 4)} {num(y + 66)}L{num(bend)} 150H{num(x + wide)}Z", fill="url(#shade)")
            + line(f"M{num(x - wide * .3)} {num(y + (150 - y) * .3)}L{num(x)} {num(y)}", FROST, 1.6, stroke_opacity=".45")
        )

    tones = [vertical("face", "#3f909a", "#1f6274"), vertical("shade", "#174c66", "#1f6274")]
    return strip(220, tones, scatter(6, 9, 6, 76, peak), rect(0, 146, STRIP, 74, fill="#1f6274"))


def spire(x, foot, height, fill, light):
    """Draws a glass tree: three diamonds, one above the other."""
    out = [rect(x - height * 0.018, foot - height * 0.3, height * 0.036, height * 0.3, fill=fill)]
    for low, high, wide in ((0.1, 0.62, 0.24), (0.36, 0.82, 0.185), (0.6, 1, 0.125)):
        a, b, w = foot - height * low, foot - height * high, height * wide
        hip = num(a - (a - b) * 0.24)
        out.append(path(f"M{num(x)} {num(a)}L{num(x - w)} {hip}L{num(x)} {num(b)}L{num(x + w)} {hip}Z", fill=fill))
        out.append(path(f"M{num(x)} {num(a)}L{num(x - w)} {hip}L{num(x)} {num(b)}Z", fill=FROST, opacity=num(light)))
    return "".join(out)


def forest():
    far = lambda x, y, luck: spire(x, y, 60 + 50 * luck, "#17566c", 0.1)
    near = lambda x, y, luck: spire(x, y, 70 + 66 * luck, "#0f425e", 0.16)
    return strip(
        220, [vertical("snow", "#2a6a84", "#17465f")],
        scatter(2, 34, 128, 138, far),
        scatter(3, 17, 142, 150, near),
        land(swell(140, (3, 5, 0.2), (4, 3, 0.6)), 220, "url(#snow)", FROST, 0.3),
    )


def lake():
    glint = lambda x, y, luck: line(f"M{num(x)} {num(y)}h{num(14 + 50 * luck)}", "#c8fff0", 1.6, stroke_opacity=num(0.12 + 0.25 * luck))
    crack = lambda x, y, luck: line(f"M{num(x)} {num(y)}l26 5l18 -3l{num(30 * luck)} 8", DARK, 1.2, stroke_opacity=".3")
    return strip(
        120, [vertical("ice", "#4aa096", (0.3, "#24708a", 1), "#123f5e")],
        rect(0, 2, STRIP, 118, fill="url(#ice)"),
        scatter(8, 44, 6, 66, glint),
        scatter(9, 9, 20, 60, crack),
    )


def ground():
    glitter = lambda x, y, luck: sparkle(x, y, 2 + 2.5 * luck, fill=FROST, opacity=".4")
    wave = lambda x, y, luck: line(f"M{num(x)} {num(y)}q{num(20 + 16 * luck)} -6 {num(44 + 36 * luck)} 0", "#4f93ac", 1.8, stroke_opacity=".3")
    return strip(
        170, [vertical("snow", "#245878", "#0b2442"), vertical("front", "#0e2c4a", "#05101f")],
        land(swell(12, (2, 4, 0.5), (6, 2, 0.1)), 170, "url(#snow)", FROST),
        scatter(1, 18, 26, 86, wave),
        scatter(2, 26, 22, 92, glitter),
        land(swell(106, (3, 8, 0.2), (4, 5, 0.7)), 170, "url(#front)", "#4f93ac", 0.35),
    )


def moon():
    ball = radial("ball", "#dcf4e4", (0.4, "#9fd0c0", 1), (0.75, "#4f9096", 1), (1, "#1c5068", 1), cx=0.36, cy=0.31, r=0.78)
    halo = radial("halo", (0.55, "#b8ffdf", 0.3), (0.72, "#7fe8cf", 0.09), (1, "#7fe8cf", 0))
    craters = [(112, 102, 15), (160, 132, 10), (128, 166, 18), (180, 178, 12), (86, 152, 8), (156, 86, 6)]
    return floating(
        280, 280, [ball, halo],
        circle(140, 140, 140, fill="url(#halo)"),
        circle(140, 140, 84, fill="url(#ball)"),
        *(circle(x, y, r, fill="#357f8c", fill_opacity=".32") for x, y, r in craters),
    )


def drift(width, foot):
    return path(f"M0 {foot}Q{num(width * .2)} {foot - 15} {num(width * .45)} {foot - 9}T{width} {foot}Z", fill="#235674")


def tree():
    return prop(
        130, 250, [GLASS],
        group(spire(65, 248, 244, "url(#glass)", 0.22), stroke=FROST, stroke_opacity=".35", stroke_width="1.4", stroke_linejoin="round"),
        sparkle(52, 62, 7, fill="#eafff8", opacity=".8"),
        sparkle(34, 176, 5, fill="#eafff8", opacity=".6"),
        drift(130, 250),
    )


def crystals():
    def shard(turn, tall):
        top = 78 - tall
        return group(
            path(f"M41 80V{top + 13}L50 {top}L59 {top + 13}V80Z", fill="url(#glass)", **EDGED),
            path(f"M43 78V{top + 14}L50 {top + 4}V78Z", fill=FROST, opacity=".3"),
            transform=f"rotate({turn} 50 84)",
        )

    return prop(100, 80, [GLASS], shard(-36, 48), shard(32, 54), shard(-5, 74), drift(100, 80))


def window(x, y, r):
    bars = line(f"M{x - r} {y}H{x + r}M{x} {y - r}V{y + r}", DARK, 1.6)
    return circle(x, y, r * 2.6, fill="url(#warm)") + circle(x, y, r, fill=LAMP, **EDGED) + bars


def inn():
    """Draws a house shaped like a kettle, under a cap of snow."""
    return prop(
        250, 180, [WOOD, WARM],
        path("M196 130Q226 124 224 78L240 70Q250 140 200 158Z", fill="url(#wood)", **EDGED),
        line("M46 92C4 80 4 150 40 148", DARK, 12),
        line("M46 92C4 80 4 150 40 148", "#3a4468", 8),
        path("M40 178C20 110 56 44 122 44S224 110 204 178Z", fill="url(#wood)", **EDGED),
        line("M36 128Q122 142 208 128M37 156Q122 168 207 156", DARK, 1.4, stroke_opacity=".5"),
        circle(122, 26, 11, fill=SNOW, **EDGED),
        path("M46 88C60 22 184 22 198 88Q186 98 174 84Q160 100 144 82Q124 96 106 82Q88 100 72 84Q58 98 46 88Z", fill=SNOW, **EDGED),
        line("M66 62Q88 42 122 42", "#d8fff4", 2.4, stroke_opacity=".6"),
        circle(122, 150, 50, fill="url(#warm)"),
        path("M102 178V136A20 20 0 0 1 142 136V178Z", fill=LAMP, **EDGED),
        window(70, 118, 11),
        window(174, 118, 11),
        drift(250, 180),
    )


def lantern():
    return prop(
        80, 140, [WARM],
        line("M22 138V30Q22 10 40 10Q52 10 52 24", DARK, 7),
        line("M22 138V30Q22 10 40 10Q52 10 52 24", "#3a4468", 3.5),
        circle(52, 38, 28, fill="url(#warm)"),
        rect(44, 27, 16, 22, 6, fill=LAMP, **EDGED),
        path("M41 29Q52 16 63 29Z", fill=SNOW, **EDGED),
        drift(48, 140),
    )


def sledge():
    """Draws a trader's sledge with parcels."""
    parcel = lambda x, y, w, h, fill: rect(x, y, w, h, 4, fill=fill, **EDGED) + line(f"M{x + w / 2} {y + 1}v{h - 2}", "#c9b48a", 2.4, stroke_opacity=".7")
    return prop(
        150, 84, [WOOD],
        parcel(20, 30, 44, 32, "#5a3f6c"),
        parcel(66, 36, 40, 26, "#2c6a72"),
        parcel(40, 6, 34, 25, "#7a5a52"),
        line("M6 80H120Q146 80 142 58M34 66V80M98 66V80", "#4f7f9c", 4),
        rect(10, 60, 112, 9, 4, fill="url(#wood)", **EDGED),
    )


def pieces():
    return {draw.__name__: draw() for draw in (peaks, forest, lake, ground, moon, tree, crystals, inn, lantern, sledge)}

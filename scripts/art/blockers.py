"""Obstacles on the board, and things to collect from it."""

import random

from .cast.guide import CABIN, CORE, FLAME, GLOW
from .cast.kit import BRASS, CREAM
from .palette import *
from .svg import *

SIZE, C = CELL, CELL // 2


def matt(name, shape, tones, *steps, more=()):
    """Draws an obstacle: heavy and matt, without any glow."""
    light, base, dark, rim = tones
    outline = shape.path()
    return document(
        SIZE,
        SIZE,
        [vertical("front", light, (0.3, base, 1), dark), clip("inside", path(outline)), *more],
        path(outline, fill=SHADOW, opacity=".55", transform="translate(0 4.6)"),
        path(outline, fill=rim, stroke=rim, stroke_width="1.6", transform="translate(0 2.6)"),
        path(outline, fill="url(#front)", stroke=rim, stroke_width="1.6"),
        *steps,
    )


def rivet(x, y):
    return (
        circle(x, y + 0.7, 2.3, fill=STEEL[3], opacity=".7")
        + circle(x, y, 2.1, fill=STEEL[0])
        + circle(x - 0.4, y - 0.6, 0.9, fill="#dfe7f4", opacity=".8")
    )


def plate(x, y, w, h, cut):
    """Draws a steel plate with cut corners, light along its upper edge and shade along the lower one."""
    shape = Outline(
        [
            (x + cut, y),
            (x + w - cut, y),
            (x + w, y + cut),
            (x + w, y + h - cut),
            (x + w - cut, y + h),
            (x + cut, y + h),
            (x, y + h - cut),
            (x, y + cut),
        ],
        1.6,
    )
    return (
        path(shape.path(), fill=STEEL[3], opacity=".65", transform="translate(0 1.8)")
        + path(shape.path(), fill="url(#sheet)", stroke=STEEL[3], stroke_width="1.2")
        + line(shape.path(1.5), "url(#edge)", 1.1)
    )


def metal(layers):
    """Draws a crate. Its number of layers is shown by two braces, two plates or three plates."""
    shape = Outline(box(5.5, 4.5, 51, 50), 8)
    more = [
        vertical("sheet", "#8f9db5", "#5d6b87"),
        vertical("edge", (0, "#fff", 0.55), (0.5, "#fff", 0.05), (1, "#fff", 0)),
    ]
    steps = [line(shape.path(2), "#fff", 1.2, stroke_opacity=".3")]
    if layers == 1:
        inside = Outline(box(13, 11.5, 36, 36), 2.5)
        brace = [Outline([(13, 15.5), (17, 11.5), (49, 43.5), (45, 47.5)], 0.6), Outline([(45, 11.5), (49, 15.5), (17, 47.5), (13, 43.5)], 0.6)]
        steps += [
            path(inside.path(), fill=STEEL[3], stroke=STEEL[3], stroke_width="1.6"),
            *(rect(13.5, y, 35, 7.6, 1, fill=STEEL[2]) for y in (12.2, 21.1, 30, 38.9)),
            *(
                path(band.path(), fill="url(#sheet)", stroke=STEEL[3], stroke_width="1.5") + line(band.path(1.3), "#fff", 0.7, opacity=".25")
                for band in brace
            ),
            line("M13 11.500H49V47.500H13Z", STEEL[3], 1.5),
            rivet(C, 29.2),
        ]
    if layers == 2:
        more[0] = vertical("sheet", "#e2ebf8", "#7c8fb2")
        steps += [plate(3.5, 9, 55, 17, 3), plate(3.5, 33, 55, 17, 3)]
        steps += [rivet(x, y) for x in (11, 31, 51) for y in (17.5, 41.5)]
    if layers == 3:
        more[0] = vertical("sheet", "#f6d77f", "#a8752b")
        steps += [plate(x, 2.5, 16.5, 54, 3) for x in (3.8, 22.7, 41.7)]
        steps += [rivet(x, y) for x in (12, 31, 50) for y in (11, 29.5, 48)]
    corners = [(9.4, 8.4), (52.6, 8.4), (9.4, 50.4), (52.6, 50.4)] if layers == 1 else []
    return matt("metal", shape, STEEL, *steps, *(rivet(x, y) for x, y in corners), more=more)


def quicksand(layers):
    """Draws one wave of wet sand per layer. The crate that has sunk into it is visible above them."""
    cell = Outline(box(3, 3, 56, 54), 10)
    waves = []
    for layer in range(layers, 0, -1):
        top, swing = 53.5 - 12.2 * layer, 5 if layer % 2 else -5
        crest = f"M-2 {num(top)}q8 {swing} 16.5 0t16.5 0t16.5 0t16.5 0"
        waves += [
            path(crest + "V62H-2Z", fill=SAND[3], opacity=".4", transform="translate(0 -2)"),
            path(crest + "V62H-2Z", fill=("#dfb26c", "#c8964f", "#ad7a3e")[layer - 1]),
            line(crest, "#fbe3ad", 1.8, transform="translate(0 2.4)", opacity=".8"),
            line(crest, SAND[3], 1.9),
            *(
                circle(x + 7 * (layer % 2), top + 8.2, r, fill=SAND[2], opacity=".75")
                for x, r in ((10, 1.4), (27, 1), (44, 1.6))
            ),
        ]
    level = 53.5 - 12.2 * layers
    return document(
        SIZE,
        SIZE,
        [clip("inside", path(cell.path())), clip("below", rect(0, level, SIZE, SIZE))],
        group(*waves, clip_path="url(#inside)"),
        group(line(cell.path(), SAND[3], 1.9), clip_path="url(#below)"),
    )


def dune(layers):
    """Draws pale drifted sand with one sharp crest per layer, lit from the left."""
    light, base, shade, rim = "#fff0cf", "#f0cf9c", "#c98f6b", "#63382a"
    crests = {1: [(33, 24, 29)], 2: [(41, 14, 25), (21, 28, 23)], 3: [(32, 5, 27), (47, 24, 20), (17, 30, 20)]}[layers]
    foot = Outline(box(2.5, 0, 57, 56), 6).path()
    steps = []
    for x, top, reach in crests:
        left, right, middle = x - reach - 6, x + reach + 6, (top + 57) / 2
        whole = f"M{left} 57Q{x - reach * 0.5} {middle + 3} {x} {top}Q{x + reach * 0.6} {middle} {right} 57Z"
        lee = f"M{x} {top}Q{x + reach * 0.6} {middle} {right} 57H{x + 2}C{x + 12} {middle + 6} {x - 4} {middle - 2} {x} {top}Z"
        steps += [path(whole, fill="url(#front)"), path(lee, fill=shade), line(whole, rim, 1.7)]
    return document(
        SIZE,
        SIZE,
        [vertical("front", light, base), clip("inside", path(foot)), clip("low", rect(0, 50, SIZE, 12))],
        rect(2.5, 50, 57, 10, 5, fill=SHADOW, opacity=".5"),
        group(*steps, clip_path="url(#inside)"),
        group(line(foot, rim, 1.7), clip_path="url(#low)"),
    )


def wheel(place, teeth):
    """Draws one of the brass wheels that are buried under dunes: a large one, or one of two small ones beside it."""
    x, y, r = {1: (31, 29, 25), 2: (15, 15, 12.5), 3: (47, 15, 12.5)}[place]
    tones = ("#c9b57a", "#9a8446", "#6b5a2e", "#332a14")
    step = 360 / teeth
    points = [
        ring(x, y, reach, 1, turn=step * (tooth + part))[0]
        for tooth in range(teeth)
        for part, reach in ((-0.3, r * 0.78), (-0.17, r), (0.17, r), (0.3, r * 0.78))
    ]
    return matt(
        "wheel",
        Outline(points, 1.2),
        tones,
        circle(x, y, r * 0.56, fill=tones[2], stroke=tones[3], stroke_width="1.4"),
        circle(x, y, r * 0.3, fill=tones[1], stroke=tones[3], stroke_width="1.4"),
        circle(x, y, r * 0.12, fill=tones[3]),
    )


def value_tag():
    """Draws the background of the number on a tile that counts several times."""
    return document(
        40,
        28,
        [vertical("front", *GOLD)],
        rect(1, 3, 38, 24, 12, fill=SHADOW, opacity=".6"),
        rect(1.5, 1.5, 37, 23, 11.5, fill="url(#front)", stroke="#6a3004", stroke_width="1.6"),
        rect(4, 4, 32, 18, 9, fill="#4a2203"),
    )


def scrap():
    """Draws a bent piece of metal that flies off a crate."""
    return document(24, 24, [vertical("sheet", "#b9c5da", "#74839e"), vertical("edge", "#fff", STEEL[1])],
                    plate(2, 4, 20, 14, 4), rivet(8, 10.5))


def fire(high):
    """Draws flames over a bed of coals. They grow back if they are left alone."""
    size = 1 if high else 0.66
    tongues = [
        (
            "M31 2C36 11 47 17 48 31C49 45 41 53 31 53C21 53 13 45 14 31C14.5 25 18 21 20 16C22 20 24 21 25.5 20"
            "C29 16 30 9 31 2Z",
            "#e2531d",
        ),
        (
            "M32 15C35 22 42 26 42 36C42 46 37 52 31 52C25 52 19.5 46 20 37C20.3 32 23 30 24 26C26 29 28 29 29 27C31 24 32 20 32 15Z",
            "#ffa023",
        ),
        (
            "M31 31C33 35 37 37.5 37 43C37 49 34 52 31 52C27.5 52 25 48.5 25 44C25 38.5 30 36 31 31Z",
            "#ffe680",
        ),
    ]
    flames = group(
        *(
            path(
                shape,
                fill=tone,
                stroke="#7a1f0c" if index == 0 else None,
                stroke_width="2.4" if index == 0 else None,
                stroke_linejoin="round",
            )
            for index, (shape, tone) in enumerate(tongues)
        ),
        transform=f"translate({C} 52) scale({size}) translate({-C} -52)" if size < 1 else None,
    )
    coals = Outline([(7, 46), (16, 40), (29, 43), (43, 40), (55, 46), (53, 54), (33, 56), (10, 54)], 4)
    return document(
        SIZE,
        SIZE,
        [],
        path(coals.path(), fill=SHADOW, opacity=".5", transform="translate(0 3.4)"),
        flames,
        path(coals.path(), fill="#3a2836", stroke="#1c1120", stroke_width="1.6"),
        line("M13 47L19 44L25 47M33 47L41 44L49 47", "#ff8a3c", 2, stroke_opacity=".8"),
    )


def rock():
    shape = Outline(
        [(12, 13), (27, 4), (44, 7), (56.5, 20), (56, 40), (43, 54), (22, 54.5), (6.5, 42), (5, 26)], 5
    )
    return matt(
        "rock",
        shape,
        ROCK,
        group(
            path("M12 13L27 4L44 7L34 19L19 22Z", fill="#fff", opacity=".2"),
            path("M44 7L60 20L56 40L41 34L34 19Z", fill="#fff", opacity=".05"),
            path("M5 26L12 13L19 22L17 39L6 43Z", fill="#fff", opacity=".08"),
            path("M17 39L41 34L56 40L43 56H22L4 43Z", fill=ROCK[3], opacity=".34"),
            path("M22 56L17 39L41 34L43 56Z", fill=ROCK[3], opacity=".22"),
            ellipse(28.5, 29, 5, 3.8, fill=ROCK[3], opacity=".5"),
            ellipse(28.5, 30, 4.2, 2.7, fill=ROCK[2]),
            ellipse(46, 24, 3, 3.4, fill=ROCK[3], opacity=".45"),
            ellipse(24, 46, 3.4, 2.2, fill=ROCK[3], opacity=".5"),
            clip_path="url(#inside)",
        ),
    )


def cage(layers, held=""):
    """Draws a heavy frame with one bar per layer. Its content is visible between the bars."""
    frame = Outline(box(2.5, 2.5, 57, 55), 9)
    places = {1: (31,), 2: (22, 40), 3: (18, 31, 44)}[layers]
    bars = "".join(
        line(f"M{x} 5V55", SHADOW, 5, opacity=".35", transform="translate(1.6 1.6)")
        + rect(x - 3, 4, 6, 52, fill=STEEL[3])
        + rect(x - 1.9, 4, 3.8, 52, fill=STEEL[0])
        + rect(x - 1.9, 4, 1.3, 52, fill="#e4ecf8", opacity=".8")
        for x in places
    )
    edge = f"{frame.path()}{frame.path(5.2)}"
    return document(
        SIZE,
        SIZE,
        [vertical("front", STEEL[0], (0.35, STEEL[1], 1), STEEL[2])],
        path(edge, fill=SHADOW, fill_rule="evenodd", opacity=".5", transform="translate(0 3.4)"),
        held,
        bars,
        path(edge, fill="url(#front)", fill_rule="evenodd", stroke=STEEL[3], stroke_width="1.4"),
        line(frame.path(1.6), "#fff", 1, stroke_opacity=".28"),
        *(rivet(x, y) for x, y in [(7.4, 7.4), (54.6, 7.4), (7.4, 52.6), (54.6, 52.6)]),
    )


def surprise(layers):
    """Draws a sealed parcel with unknown content. Each additional layer is a strap around it."""
    shape = Outline(box(6.5, 7, 49, 47), 7)
    tones = ("#8d7bb5", "#64518f", "#453566", "#231838")
    return matt(
        "crate",
        shape,
        tones,
        group(
            line("M6 18H56M6 43H56", tones[3], 2, stroke_opacity=".6"),
            rect(22, 4, 18, 54, fill=tones[0], opacity=".28"),
            clip_path="url(#inside)",
        ),
        *(
            rect(*strap, 2.4, fill="#d9c58f", stroke=tones[3], stroke_width="1.6")
            for strap in [(3.5, 24, 55, 12), (25, 3.5, 12, 54)][: layers - 1]
        ),
        circle(C, 31.4, 14, fill=tones[3], opacity=".6"),
        circle(C, 30, 13.6, fill=tones[2], stroke=tones[3], stroke_width="1.6"),
        line("M25.8 26.4A5.4 5.4 0 1 1 33.4 31.2Q31 32.4 31 34.6M31 39.1V39.2", "#e6dcff", 4),
        line(shape.path(2), "#fff", 1.2, stroke_opacity=".2"),
    )


def charger(layers):
    """Draws a charging station with one charged cell per layer."""
    shape = Outline(box(10, 5, 42, 49), 9)
    cells = "".join(
        rect(
            18,
            36 - 11.5 * index,
            26,
            8.6,
            2.6,
            fill="#5fc07f" if index < layers else "#1c2540",
            stroke=STEEL[3],
            stroke_width="1.4",
        )
        + (
            rect(20.5, 37.8 - 11.5 * index, 21, 1.8, 0.9, fill="#d5ffe0", opacity=".6")
            if index < layers
            else ""
        )
        for index in range(3)
    )
    return matt(
        "charger",
        shape,
        STEEL,
        rect(15, 9.5, 32, 39, 5, fill="#2a3350", stroke=STEEL[3], stroke_width="1.6"),
        cells,
        path("M25 5V2.5H37V5", fill=STEEL[2], stroke=STEEL[3], stroke_width="1.6", stroke_linejoin="round"),
    )


def tufts(side, holds):
    """Returns small dots in four shades of green, in loose clumps wherever there is space."""
    out = []
    for colour, radius, count in zip(MOSS_TUFTS, (1.9, 2.1, 1.6, 1), (26, 32, 26, 13)):
        dice, dots, placed = random.Random(colour), [], []
        while len(placed) < count * (side / 31) ** 2:
            r = radius * dice.uniform(0.8, 1.2)
            spot = complex(dice.uniform(0, side), dice.uniform(0, side))
            if any(abs(spot - other) < 2.8 for other in placed):
                continue
            placed.append(spot)
            if holds(spot, r):
                arc = f"a{num(r)} {num(r)} 0 1 0"
                dots.append(f"M{num(spot.real - r)} {num(spot.imag)}{arc} {num(2 * r)} 0{arc} {num(-2 * r)} 0")
        out.append(path("".join(dots), fill=colour))
    return out


def moss_quarter(kind):
    edge, corner = 6, complex(16, 16)

    def holds(spot, r):
        x, y = spot.real - r, spot.imag - r
        if kind == "rounded" and max(spot.real, spot.imag) < 16:
            return abs(spot - corner) + r < corner.real - edge
        return {"normal": True, "border": x > edge, "rounded": min(x, y) > edge, "corner": abs(spot) - r > edge}[kind]

    return quarter(kind, MOSS[1], MOSS[2], MOSS[0]) + tufts(31, holds)


def moss():
    """Draws the moss that spreads over the board."""
    return document(
        SIZE, SIZE, [],
        rect(3, 3, 56, 56, 13, fill=MOSS[1]),
        *tufts(SIZE, lambda spot, r: max(abs(spot.real - 31), abs(spot.imag - 31)) + r < 27 and abs(spot - complex(31, 31)) < 34),
        rect(5.1, 5.1, 51.8, 51.8, 10.9, fill="none", stroke=MOSS[0], stroke_width="1.6"),
        rect(3, 3, 56, 56, 13, fill="none", stroke=MOSS[2], stroke_width="2.6"),
    )


BRAMBLE = ("#d98aa6", "#96486c", "#5c2a4c", "#24102a")


def thorn(x, y, angle):
    return path(
        "M-2.8 0L0 -7.5L2.8 0Z",
        fill="#f3d9df",
        stroke=BRAMBLE[3],
        stroke_width="1.2",
        stroke_linejoin="round",
        transform=f"translate({num(x)} {num(y)}) rotate({num(angle)})",
    )


def cane(course):
    return line(course, BRAMBLE[3], 7.4) + line(course, BRAMBLE[1], 4.6) + line(course, BRAMBLE[0], 1.2)


def bramble():
    """Draws a ball of thorny canes, dense enough to hide what it has overgrown."""
    thorns = (group(thorn(C, 8.6, 0), transform=f"rotate({turn} {C} {C})") for turn in range(15, 375, 30))
    loop = "M12 36C8 16 34 4 47 18"
    return document(
        SIZE,
        SIZE,
        [radial("depth", BRAMBLE[3], BRAMBLE[2])],
        *thorns,
        circle(C, C, 24, fill="url(#depth)", stroke=BRAMBLE[3], stroke_width="2"),
        *(group(thorn(25, 16, 165), cane(loop), transform=f"rotate({turn} {C} {C})") for turn in (0, 120, 240)),
        cane("M24 36C20 26 34 20 38 29C40 35 33 38 31 33"),
    )


def bramble_link():
    """Draws the canes between the centres of two adjacent balls."""
    return document(
        SIZE,
        SIZE,
        [],
        thorn(31, 18, 0),
        thorn(31, 44, 180),
        cane("M8 40C24 12 38 12 54 40"),
        cane("M8 22C24 50 38 50 54 22"),
        cane("M8 31H54"),
    )


def pipe(kind):
    """Draws a piece of pipe from one side of the cell to the other."""
    tones = ("#f0c7a4", "#c47b50", "#8b4a30", "#41190f")
    marks = {
        1: line("M24 30H38", tones[3], 3, stroke_opacity=".5"),
        2: circle(C, 30, 6, fill=tones[2], stroke=tones[3], stroke_width="1.6")
        + path("M31 30L34 27", stroke="#fff", stroke_width="1.6", stroke_linecap="round"),
        3: line("M26 18V42M31 18V42M36 18V42", tones[3], 2, stroke_opacity=".45"),
    }[kind]
    ends = "".join(
        rect(x, 13.5, 9, 33, 3, fill="url(#front)", stroke=tones[3], stroke_width="1.8") for x in (1.5, 51.5)
    )
    return document(
        SIZE,
        SIZE,
        [vertical("front", tones[1], (0.28, tones[0], 1), (0.5, tones[1], 1), tones[2])],
        rect(2, 18, 58, 34, 6, fill=SHADOW, opacity=".45"),
        rect(8, 17.5, 46, 25, fill="url(#front)", stroke=tones[3], stroke_width="1.8"),
        marks,
        ends,
    )


def coin():
    """Draws a coin that links up with adjacent ones. Its silver rim and its hole distinguish it from the gold star."""
    rim = Outline(ring(C, 29.5, 27, 8, turn=22.5), 4)
    hole = Outline(box(C - 5.5, 24, 11, 11), 2)
    return document(
        SIZE,
        SIZE,
        [
            vertical("ring", "#ffffff", (0.5, "#cdd9ea", 1), STEEL[1]),
            vertical("middle", *GOLD),
            vertical("gloss", (0, "#fff", 0.7), (1, "#fff", 0)),
        ],
        path(rim.path(), fill=SHADOW, opacity=".5", transform="translate(0 4.6)"),
        path(rim.path(), fill=STEEL[2], stroke=STEEL[3], stroke_width="1.4", transform="translate(0 2.5)"),
        path(rim.path(), fill="url(#ring)", stroke=STEEL[3], stroke_width="1.4"),
        line(rim.path(2.6), "#fff", 1.1, stroke_opacity=".8"),
        circle(C, 29.5, 16, fill="url(#middle)", stroke="#6a3004", stroke_width="1.6"),
        path(hole.path(), fill=BASE, stroke="#6a3004", stroke_width="1.8"),
        ellipse(C, 15, 14, 6.5, fill="url(#gloss)", opacity=".6"),
    )


def link():
    """Draws the link between two adjacent coins."""
    return document(
        30,
        16,
        [vertical("front", *GOLD)],
        rect(1, 3, 28, 11, 5.5, fill="#6a3004"),
        rect(2.4, 2.4, 25.2, 9.2, 4.6, fill="url(#front)"),
        rect(7, 5.6, 16, 2.8, 1.4, fill="#6a3004", opacity=".7"),
    )


def shield():
    """Draws the shield that protects what is behind it."""
    outline = Outline([(31, 3), (54, 11), (51, 37), (31, 56), (11, 37), (8, 11)], 6)
    inner = outline.path(7)
    return matt(
        "shield",
        outline,
        ("#a9c4ea", "#5f86c4", "#38568f", "#17284d"),
        path(inner, fill="#27437a", fill_opacity=".5", stroke="#17284d", stroke_width="1.6"),
        line("M31 15V43M20 26H42", "#c9dcf7", 4.6),
        line(outline.path(2.2), "#fff", 1.2, stroke_opacity=".35"),
    )


def drop_item():
    """Draws the capsule that has to reach the bottom of the board. It has the same face as the guide."""
    shape, rim = Outline(box(9.5, 4, 43, 51), 20), BRASS[3]
    eyes = (26.8, 35.2)
    more = [
        vertical("enamel", "#ffffff", (0.5, CREAM[0], 1), CREAM[1]),
        vertical("brass", BRASS[0], (0.42, BRASS[1], 1), BRASS[2]),
        vertical("cabin", CABIN[0], (0.42, CABIN[1], 1), CABIN[2]),
        vertical("foot", *GREEN),
        clip("inside", path(shape.path())),
        blur("soft", 1.5),
    ]
    return document(
        SIZE,
        SIZE,
        more,
        path(shape.path(), fill=SHADOW, opacity=".5", transform="translate(0 4.4)"),
        path(shape.path(), fill=rim, stroke=rim, stroke_width="1.6", transform="translate(0 2.2)"),
        path(shape.path(), fill="url(#enamel)"),
        group(
            rect(8, 39, 46, 18, fill="url(#foot)"),
            rect(8, 37, 46, 3.6, fill="url(#brass)", stroke=rim, stroke_width="1.1"),
            line("M31 43.4V51.2M26.6 47.4L31 51.8L35.4 47.4", "#fff", 2.8),
            clip_path="url(#inside)",
        ),
        circle(31, 21.5, 12.8, fill="url(#brass)", stroke=rim, stroke_width="1.5"),
        circle(31, 21.5, 9.8, fill="url(#cabin)", stroke=rim, stroke_width="1.3"),
        group(*(ellipse(x, 22, 3.4, 4.2) for x in eyes), fill=FLAME, filter="url(#soft)"),
        *(ellipse(x, 22, 2.9, 3.8, fill=CORE, stroke=GLOW, stroke_width=".7") for x in eyes),
        line(shape.path(), rim, 1.6),
    )


def mission():
    """Draws a data disc that can be collected."""
    light, base, dark = GOLD
    more = [
        vertical("side", base, "#7a3a05"),
        radial("face", "#28508f", "#0a1c44", cy=0.3, r=0.8),
        vertical("ring", light, (0.5, base, 1), dark),
        vertical("gloss", (0, "#fff", 0.6), (1, "#fff", 0)),
        blur("soft", 1.6),
    ]
    tracks = "M31 13.8A15.7 15.7 0 0 1 46.7 29.5M31 45.2A15.7 15.7 0 0 1 15.3 29.5"
    return document(
        SIZE,
        SIZE,
        more,
        circle(C, 34.1, 24.4, fill=SHADOW, opacity=".5"),
        circle(C, 31.9, 24.4, fill="#6a3004", stroke="#6a3004", stroke_width="1.4"),
        circle(C, 29.5, 24.4, fill="url(#ring)", stroke="#6a3004", stroke_width="1.4"),
        circle(C, 29.5, 19.6, fill="url(#face)", stroke="#6a3004", stroke_width="1.2"),
        line(tracks, LINE, 1.8),
        line(
            "M31 17.6A11.9 11.9 0 0 1 42.9 29.5M31 41.4A11.9 11.9 0 0 1 19.1 29.5",
            LINE,
            1.4,
            stroke_opacity=".5",
        ),
        circle(C, 29.5, 7.6, fill=base, opacity=".8", filter="url(#soft)"),
        circle(C, 29.5, 7, fill="url(#ring)", stroke="#6a3004", stroke_width="1.2"),
        circle(C, 29.5, 2.4, fill="#0a1c44"),
        circle(C, 29.5, 22.2, fill="none", stroke="#fffbe0", stroke_opacity=".75", stroke_width="1"),
        ellipse(C, 16, 15, 7, fill="url(#gloss)", opacity=".6"),
    )


def draw():
    out = {
        f"{name}{layers}": piece(layers)
        for layers in (1, 2, 3)
        for name, piece in (("metal_", metal), ("charger_", charger), ("pipe_", pipe), ("quicksand_", quicksand),
                            ("dune_", dune), ("surprise_", surprise))
    }
    out |= {f"wheel_{place}{look}": wheel(place, teeth) for place in (1, 2, 3) for look, teeth in (("a", 8), ("b", 10))}
    for kind in ("rounded", "border", "normal", "corner"):
        out[f"moss_{kind}"] = document(31, 31, [], *moss_quarter(kind))
    return out | {
        "value_tag": value_tag(),
        "scrap": scrap(),
        "cage": cage(1),
        "cage_2": cage(2),
        "cage_3": cage(3),
        # For goals that count cages, whatever these contain.
        "caged": cage(1, circle(31, 30, 19, fill="#6f86b8") + circle(31, 30, 13, fill="none", stroke="#dfe8fa", stroke_width="2.4", opacity=".8")),
        "fire_1": fire(False),
        "fire_2": fire(True),
        "rock": rock(),
        "moss": moss(),
        "bramble": bramble(),
        "bramble_link": bramble_link(),
        "coin": coin(),
        "link": link(),
        "shield": shield(),
        "drop_item": drop_item(),
        "mission": mission(),
    }

"""The icons of the UI, 48 units wide."""

from .palette import *
from .svg import *

SIZE = 48
C = 24
WHITE = ("#ffffff", "#c9ecff")
YELLOW = (GOLD[0], "#ffc233")


def sign(drawn="", filled="", tones=WHITE, weight=4.6):
    """Draws a plain icon of rounded lines and solid shapes in one colour, with a short shadow."""

    def steps(colour):
        return [
            line(drawn, colour, weight) if drawn else "",
            path(filled, fill=colour, stroke=colour, stroke_width="2.4") if filled else "",
        ]

    fade = tag(
        "linearGradient",
        stops(tones),
        id="front",
        x1="0",
        y1="8",
        x2="0",
        y2="40",
        gradientUnits="userSpaceOnUse",
    )
    rounded = {"stroke_linecap": "round", "stroke_linejoin": "round"}
    return document(
        SIZE,
        SIZE,
        [fade],
        group(*steps(SHADOW), opacity=".5", transform="translate(0 2.2)", **rounded),
        group(*steps("url(#front)"), **rounded),
    )


def jewel(shape, tones, rim, *steps, more=()):
    """Draws a solid object in the style of the tiles: dark rim, bright face, fine line."""
    light, base, dark = tones
    outline = shape if isinstance(shape, str) else shape.path()
    return document(
        SIZE,
        SIZE,
        [
            vertical("front", light, (0.5, base, 1), dark),
            vertical("gloss", (0, "#fff", 0.8), (1, "#fff", 0.05)),
            clip("inside", path(outline)),
            *more,
        ],
        path(outline, fill=SHADOW, opacity=".5", transform="translate(0 3.4)"),
        path(
            outline,
            fill=rim,
            stroke=rim,
            stroke_width="2",
            stroke_linejoin="round",
            transform="translate(0 1.6)",
        ),
        path(outline, fill="url(#front)", stroke=rim, stroke_width="2", stroke_linejoin="round"),
        *steps
    )


STAR = Outline(ring(C, 25, 23.5, 5, inner=13.8), 4.2, 5)


def star_full():
    return jewel(
        STAR,
        GOLD,
        "#7a3a05",
        line(STAR.path(4.4), "#fff6c0", 1.5, stroke_opacity=".9"),
        ellipse(C, 11, 14, 7, fill="url(#gloss)", opacity=".55", clip_path="url(#inside)"),
    )


def star_empty():
    return document(
        SIZE,
        SIZE,
        [],
        path(STAR.path(), fill="#0a1f48", fill_opacity=".92"),
        line(STAR.path(0.6), LINE, 1.8, stroke_dasharray="3.6 3.4"),
    )


BOWL = "M14 8H34V18C34 25.5 30 30 24 30S14 25.5 14 18Z"
FOOT = "M21.5 29H26.5L27.5 35.5H32V40.5H16V35.5H20.5Z"
HANDLES = "M14 11.5H8.5C8.5 18 10.5 21.5 15.5 22.5M34 11.5H39.5C39.5 18 37.5 21.5 32.5 22.5"


def cup_full():
    """Draws the icon of a high score that has been reached."""
    rim = {"stroke": "#7a3a05", "stroke_width": "2.4", "stroke_linejoin": "round"}
    return document(
        SIZE,
        SIZE,
        [vertical("front", *GOLD)],
        line(HANDLES, "#7a3a05", 6.4),
        line(HANDLES, GOLD[1], 2.8),
        path(FOOT, fill="#e08a12", **rim),
        path(BOWL, fill="url(#front)", **rim),
        line("M18 11.5V18C18 21.5 19 24 21 25.6", "#fffbe0", 2.4, stroke_opacity=".9"),
    )


def cup_empty():
    rim = {"stroke": LINE, "stroke_width": "2.4", "stroke_linejoin": "round"}
    return document(
        SIZE, SIZE, [], line(HANDLES, LINE, 2.4), path(FOOT, fill=PLATE[1], **rim), path(BOWL, fill=PLATE[1], **rim)
    )


def points():
    """Draws the icon of a score that a level requires."""
    plus = "M24 14.5V33.5M14.5 24H33.5"
    return jewel(
        Outline(ring(C, C, 23, 12, inner=18.6), 2.2, 3),
        ("#a8f4ff", "#27aef5", "#1450b8"),
        "#0a2a6d",
        line(plus, "#0a2a6d", 9.6),
        line(plus, "#ffffff", 5.6),
    )


def heart(*over):
    shape = (
        "M24 41C18 36.5 5 28 5 17.5C5 11 9.8 6.5 15.2 6.5C19 6.5 22.2 8.6 24 12C25.8 8.6 29 6.5 32.8 6.5C38.2 6.5 43 11 43 17.5"
        "C43 28 30 36.5 24 41Z"
    )
    return jewel(
        shape,
        ("#ff9aa8", "#ff3b57", "#b8123a"),
        "#6d0826",
        line(
            "M24 36.6C18 32.4 8.6 25.4 8.6 17.6C8.6 13.2 11.6 10.1 15.3 10.1C19.3 10.1 22.4 13.2 24 17"
            "C25.6 13.2 28.7 10.1 32.7 10.1C36.4 10.1 39.4 13.2 39.4 17.6C39.4 25.4 30 32.4 24 36.6Z",
            "#ffd0d6",
            1.3,
            stroke_opacity=".8",
        ),
        ellipse(15, 14.4, 4.6, 3, fill="#fff", opacity=".85", transform="rotate(-32 15 14.4)"),
        *over,
    )


def endless_heart():
    loop = "M24 21C20.3 14.8 12.8 16 12.8 21C12.8 26 20.3 27.2 24 21C27.7 14.8 35.2 16 35.2 21C35.2 26 27.7 27.2 24 21Z"
    return heart(line(loop, "#6d0826", 5.4), line(loop, GOLD[0], 3))


def coin():
    """Draws a memory disc."""
    arcs = "M24 11.6A11.4 11.4 0 0 1 35.4 23M24 34.4A11.4 11.4 0 0 1 12.6 23"
    return jewel(
        Disc(C, 23, 18.6),
        GOLD,
        "#7a3a05",
        circle(C, 23, 15.2, fill="none", stroke="#fffbe0", stroke_width="1.2", stroke_opacity=".85"),
        line(arcs, "#a34d07", 2.2, stroke_opacity=".75"),
        circle(C, 23, 6.4, fill="#a34d07", opacity=".85"),
        circle(C, 24, 5, fill="#ffdf7a"),
        circle(C, 23, 2.2, fill="#7a3a05"),
        ellipse(C, 12.5, 12, 6, fill="url(#gloss)", opacity=".6", clip_path="url(#inside)"),
    )


def gem():
    shape = Outline([(13, 7), (35, 7), (45, 19), (24, 43), (3, 19)], 2.4)
    facets = group(
        path("M13 7L17 19H3Z", fill="#fff", opacity=".3"),
        path("M13 7H35L31 19H17Z", fill="#fff", opacity=".42"),
        path("M35 7L45 19H31Z", fill="#fff", opacity=".16"),
        path("M3 19H17L24 43Z", fill="#fff", opacity=".1"),
        path("M31 19H45L24 43Z", fill=SHADOW, opacity=".22"),
        clip_path="url(#inside)",
    )
    light, base, dark, rim = TILES["violet"]
    return jewel(
        shape,
        (light, base, dark),
        rim,
        facets,
        line("M4 19H44M13 8L17 19L24 41L31 19L35 8", "#fff", 1.1, stroke_opacity=".7"),
    )


def lock():
    light, base, dark, rim = STEEL
    body = Outline(box(9, 20, 30, 22), 6)
    return document(
        SIZE,
        SIZE,
        [vertical("front", GOLD[0], (0.4, GOLD[1], 1), "#d9780f"), vertical("bow", "#e8f1ff", base)],
        path(body.path(), fill=SHADOW, opacity=".5", transform="translate(0 3.4)"),
        line("M15.5 22V15.5A8.5 8.5 0 0 1 32.5 15.5V22", rim, 7.4),
        line("M15.5 22V15.5A8.5 8.5 0 0 1 32.5 15.5V22", "url(#bow)", 4),
        path(body.path(), fill="#7a3a05", stroke="#7a3a05", stroke_width="2", transform="translate(0 1.6)"),
        path(body.path(), fill="url(#front)", stroke="#7a3a05", stroke_width="2"),
        line(body.path(2.6), "#fffbe0", 1.1, stroke_opacity=".75"),
        circle(C, 29, 3.4, fill="#6a3004"),
        line("M24 30V35.4", "#6a3004", 3),
    )


def chest():
    """Draws a supply case with a glowing lock."""
    base = Outline([(6, 21), (42, 21), (40.5, 41), (7.5, 41)], 4)
    lid = Outline([(8.5, 7), (39.5, 7), (44, 22.5), (4, 22.5)], 5)
    return document(
        SIZE,
        SIZE,
        [
            vertical("front", "#3d78d6", "#173c86"),
            vertical("lid", "#8cc4ff", "#2d66c4"),
            vertical("gold", GOLD[0], GOLD[1], "#d9780f"),
            blur("soft", 1.6, 1),
            clip("inside", path(base.path()), path(lid.path())),
        ],
        path(base.path(), fill=SHADOW, opacity=".5", transform="translate(0 3.6)"),
        path(base.path(), fill="url(#front)", stroke="#0a1f52", stroke_width="2"),
        path(lid.path(), fill="url(#lid)", stroke="#0a1f52", stroke_width="2"),
        group(
            path(
                "M13.5 6H19L17.6 22.5H11.2ZM34.5 6H29L30.4 22.5H36.8ZM11.8 22.5H17.8L18 42H12.4ZM36.2 22.5H30.2L30 42H35.6Z",
                fill="url(#gold)",
            ),
            line("M4 22.5H44", "#0a1f52", 2),
            clip_path="url(#inside)",
        ),
        line("M12 10.4H36", "#fff", 1.3, stroke_opacity=".6"),
        circle(C, 24, 6, fill=LIGHT, opacity=".9", filter="url(#soft)"),
        path(Outline(ring(C, 24, 7, 6), 1.2).path(), fill="#0a1f48", stroke="url(#gold)", stroke_width="2"),
        circle(C, 24, 2.6, fill="#d9fbff"),
    )


def moves():
    """Draws two arrows in opposite directions."""
    onward = [(3.5, 8.5), (24, 8.5), (24, 3), (44.5, 13), (24, 23), (24, 17.5), (3.5, 17.5)]
    back = [(48 - x, 48 - y) for x, y in onward]
    arrows = [(Outline(points, 1.8), tone) for points, tone in ((onward, "onward"), (back, "back"))]
    return document(
        SIZE,
        SIZE,
        [vertical("onward", *GOLD), vertical("back", *BLUE)],
        *(path(arrow.path(), fill=SHADOW, opacity=".5", transform="translate(0 2.6)") for arrow, _ in arrows),
        *(path(arrow.path(), fill=f"url(#{tone})", stroke="#0a1233", stroke_width="2") for arrow, tone in arrows),
        line("M6.5 11H26.5V7.5L34 11.2", "#fff", 1.6, stroke_opacity=".8"),
        line("M11 33.2L21.5 28V33H41.5", "#fff", 1.6, stroke_opacity=".8"),
    )


def gear():
    teeth = []
    for step in range(8):
        for offset, reach in ((-13, 13.2), (-8.5, 18.6), (8.5, 18.6), (13, 13.2)):
            angle = math.radians(step * 45 + offset)
            teeth.append((C + reach * math.sin(angle), C - reach * math.cos(angle)))
    hole = Disc(C, C, 6.2).path().replace("0 0 1", "0 0 0")
    outline = Outline(teeth, 1.6, 1.4).path() + hole
    return document(
        SIZE,
        SIZE,
        [vertical("front", *WHITE)],
        path(outline, fill=SHADOW, fill_rule="evenodd", opacity=".5", transform="translate(0 2.4)"),
        path(outline, fill="url(#front)", fill_rule="evenodd"),
        circle(C, C, 9.4, fill="none", stroke="#7fb4d8", stroke_width="1.4", stroke_opacity=".7"),
    )


SPEAKER = "M9 19.5H15L23 12.5V35.5L15 28.5H9Z"
NOTES = "M19 33V14L36 10.5V29.5"
HEADS = (
    "M19 33A4.6 3.8 0 1 1 9.8 33A4.6 3.8 0 1 1 19 33ZM36 29.5A4.6 3.8 0 1 1 26.8 29.5A4.6 3.8 0 1 1 36 29.5Z"
)


def draw():
    return {
        "star_full": star_full(),
        "star_empty": star_empty(),
        "cup_full": cup_full(),
        "cup_empty": cup_empty(),
        "points": points(),
        "heart": heart(),
        "endless_heart": endless_heart(),
        "coin": coin(),
        "gem": gem(),
        "lock": lock(),
        "chest": chest(),
        "gear": gear(),
        "bolt": sign(filled="M27 5L10.5 27H21L17.5 43L37 19.5H26Z", tones=YELLOW),
        "grid": sign("M18 8V40M30 8V40M8 18H40M8 30H40", tones=YELLOW),
        "plus": sign("M24 8V40M8 24H40", tones=YELLOW, weight=5.4),
        "pause": sign("M17.5 12V36M30.5 12V36", weight=7),
        "play": sign(filled="M16 10.5L37 24L16 37.5Z"),
        "close": sign("M13 13L35 35M35 13L13 35", weight=6),
        "check": sign("M10 25.5L20 35L38 14", weight=6.4),
        "arrow_left": sign("M29.5 10L15.5 24L29.5 38", weight=6.4),
        "arrow_right": sign("M18.5 10L32.5 24L18.5 38", weight=6.4),
        "sound_on": sign("M29.5 18.5A8 8 0 0 1 29.5 29.5M34 13A15.5 15.5 0 0 1 34 35", SPEAKER, weight=3.6),
        "music_on": sign(NOTES, HEADS, weight=3.8),
        "moves": moves(),
        "cloud": sign(filled="M14.5 35A7.5 7.5 0 0 1 13.5 20.1A10.5 10.5 0 0 1 33.9 19.5A7.8 7.8 0 0 1 34 35Z"),
        "tent": sign("M24 15V5.5L31 8L24 10.5", "M24 14L41 25H7ZM11 30H21L17 40H9ZM37 30H27L31 40H39Z", YELLOW, 2.4),
        "info": sign("M24 22.5V36M24 11.5V11.6", weight=6.6),
    }

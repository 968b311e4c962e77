"""The tiles of the board: seven colours and their power tiles."""

from . import blockers
from .palette import *
from .svg import *

SIZE, C = CELL, CELL // 2

OUTLINES = {
    "red": Outline(ring(C, 29.5, 28.6, 4), 7),
    "blue": Disc(C, 29.5, 24.4),
    "green": Outline(ring(C, 29.5, 26.8, 6), 6),
    "yellow": Outline(ring(C, 32, 31, 5, inner=18), 5.5, 6),
    "violet": Outline([(31, -2), (62, 52), (0, 52)], 8),
    "orange": Outline(box(8.5, 7, 45, 45), 11),
    "pale": Drop(C, 34, 20.4, 29),
}
# how deep the facets run, from the face's edge to the small copy in the middle
DEPTH = {"red": 10, "green": 10.5, "yellow": 7.5, "violet": 8, "orange": 11, "blue": 10.5, "pale": 8.5}


def facets(outline, near, far):
    """One flat side each, lit from above."""
    a, b, out = outline.corners(near), outline.corners(far), []
    for index in range(len(a)):
        after = (index + 1) % len(a)
        (x1, y1), (x2, y2) = a[index], a[after]
        lift = unit(x2 - x1, y2 - y1)[0] + 0.16 * unit(x2 - x1, y2 - y1)[1]
        points = " ".join(f"{num(x)},{num(y)}" for x, y in (a[index], a[after], b[after], b[index]))
        out.append(
            tag(
                "polygon",
                points=points,
                fill="#fff" if lift > 0 else SHADOW,
                opacity=num(0.34 * lift if lift > 0 else -0.26 * lift),
            )
        )
    return "".join(out)


def defs(colour):
    light, base, dark, rim = TILES[colour]
    outline = OUTLINES[colour]
    return [
        vertical("side", base, dark, rim),
        radial("face", light, (0.5, base, 1), dark, cx=0.5, cy=0.22, r=0.88),
        vertical("table", light, (0.75, base, 1), base),
        vertical("gloss", (0, "#fff", 0.85), (1, "#fff", 0.05)),
        clip("inside", path(outline.path(3))),
    ]


def body(colour):
    """The shadow, and the thick side with its dark rim."""
    outline, rim = OUTLINES[colour].path(), TILES[colour][3]
    return [
        path(outline, fill=SHADOW, opacity=".5", transform="translate(0 4.6)"),
        path(outline, fill=rim, stroke=rim, stroke_width="1.4", transform="translate(0 2.4)"),
        path(outline, fill="url(#side)", stroke=rim, stroke_width="1.4"),
    ]


def face(colour, middle=True):
    """The bright face with its fine line, the small copy in the middle and the gloss from above."""
    outline, light = OUTLINES[colour], TILES[colour][0]
    depth = DEPTH[colour]
    steps = [path(outline.path(3), fill="url(#face)")]
    if isinstance(outline, Outline):
        steps.append(group(facets(outline, 3, depth), clip_path="url(#inside)"))
    else:
        steps.append(line(outline.path(depth / 2 + 1.5), "url(#gloss)", depth - 3, opacity=".42"))
    if middle:
        steps += [
            path(outline.path(depth), fill="url(#table)"),
            line(outline.path(depth), "#fff", 1.1, stroke_opacity=".72"),
        ]
    steps.append(line(outline.path(3.5), light, 1, stroke_opacity=".85"))
    steps.append(gloss(colour))
    return steps


def gloss(colour):
    top = {"red": 13, "blue": 13, "green": 12, "yellow": 14, "violet": 15, "orange": 12, "pale": 15}[colour]
    return ellipse(C, top, 19, 9, fill="url(#gloss)", opacity=".6", clip_path="url(#inside)")


# where a power tile carries its sign: the middle of each outline, and the room there
HEART = {
    "red": (29.5, 1),
    "blue": (29.5, 1.14),
    "green": (29.5, 1.12),
    "yellow": (32.5, 0.93),
    "violet": (34, 0.94),
    "orange": (29.5, 1.1),
    "pale": (33.6, 1.02),
}


def plain(colour):
    return document(SIZE, SIZE, defs(colour), *body(colour), *face(colour))


def arrow(colour, upright):
    """A double arrow along the line that the tile clears, over the tile's own face."""
    light, _, dark, rim = TILES[colour]
    shape = Outline(
        [
            (1, 30),
            (16.5, 16.5),
            (16.5, 24),
            (45.5, 24),
            (45.5, 16.5),
            (61, 30),
            (45.5, 43.5),
            (45.5, 36),
            (16.5, 36),
            (16.5, 43.5),
        ],
        1.5,
        0.2,
    )
    turn = f"rotate(90 {C} 30)" if upright else None
    more = [horizontal("sign", "#fff", light, "#fff"), blur("soft", 2.4)]
    return document(
        SIZE,
        SIZE,
        defs(colour) + more,
        *body(colour),
        *face(colour, middle=False),
        path(shape.path(1), fill="#fff", opacity=".75", filter="url(#soft)", transform=turn),
        path(
            shape.path(1.2),
            fill="url(#sign)",
            stroke=rim,
            stroke_width="2",
            stroke_linejoin="round",
            transform=turn,
        ),
        line("M14 30H48", dark, 2.4, opacity=".55", stroke_dasharray="0.1 5.6", transform=turn),
    )


def socket(colour):
    """The dark hollow in which a charge sits; the colour stays as a bright rim."""
    outline, (light, base, _, _) = OUTLINES[colour], TILES[colour]
    return [
        path(outline.path(3), fill="url(#hollow)"),
        line(outline.path(3.4), light, 1.6),
        line(outline.path(5.4), base, 1, stroke_opacity=".55"),
    ]


def charged(colour, more, *sign):
    _, base, _, rim = TILES[colour]
    y, room = HEART[colour]
    inner = [radial("hollow", rim, "#080d22", cy=0.45, r=0.62), *more]
    return document(
        SIZE,
        SIZE,
        defs(colour) + inner,
        *body(colour),
        *socket(colour),
        group(*sign, transform=f"translate({C} {num(y)}) scale({num(room)})"),
    )


def bomb(colour):
    light, base, dark, _ = TILES[colour]
    more = [
        radial("core", "#fff", (0.35, light, 1), (0.8, base, 1), dark, cx=0.42, cy=0.34, r=0.7),
        blur("soft", 2.6),
    ]
    ticks = "M0 -15.4V-11.4M0 15.4V11.4M-15.4 0H-11.4M15.4 0H11.4"
    return charged(
        colour,
        more,
        circle(0, 0, 11, fill=base, opacity=".9", filter="url(#soft)"),
        circle(0, 0, 13.4, fill="none", stroke="#fff", stroke_width="1.8", stroke_opacity=".92"),
        path(ticks, stroke="#fff", stroke_width="3.2", stroke_linecap="round"),
        circle(0, 0, 8.8, fill="url(#core)"),
        ellipse(-2.4, -4, 3.6, 2.1, fill="#fff", opacity=".85", transform="rotate(-24 -2.4 -4)"),
    )


def crystal(colour):
    light, base, dark, _ = TILES[colour]
    more = [
        vertical("left", "#fff", light),
        vertical("front", light, base),
        vertical("right", base, dark),
        blur("soft", 2.6),
    ]
    return charged(
        colour,
        more,
        path("M0 -16L9 -7V7L0 16L-9 7V-7Z", fill=light, opacity=".8", filter="url(#soft)"),
        group(
            path("M0 -16L-4 -5V7L0 16L-9 7.5V-7.5Z", fill="url(#left)"),
            path("M0 -16L4.6 -5V7L0 16L-4 7V-5Z", fill="url(#front)"),
            path("M0 -16L9 -7.5V7.5L0 16L4.6 7V-5Z", fill="url(#right)"),
            line(
                "M0 -16L9 -7.5V7.5L0 16L-9 7.5V-7.5ZM0 -16L-4 -5V7L0 16L4.6 7V-5ZM-4 -5H4.6M-4 7H4.6",
                "#fff",
                1,
                stroke_opacity=".85",
            ),
            transform="rotate(14)",
        ),
        path("M-9.5 -13Q-9 -9.5 -5.5 -9Q-9 -8.5 -9.5 -5Q-10 -8.5 -13.5 -9Q-10 -9.5 -9.5 -13Z", fill="#fff"),
    )


def timebomb(colour):
    light, base, _, rim = TILES[colour]
    ticks = "".join(
        f"M{num(x * 14.2)} {num(y * 14.2)}L{num(x * 16)} {num(y * 16)}" for x, y in ring(0, 0, 1, 12)
    )
    y, room = HEART[colour]
    inside = path(OUTLINES[colour].path(6.4), transform=f"scale({num(1 / room)}) translate({-C} {num(-y)})")
    return charged(
        colour,
        [radial("dial", "#1b2550", "#060a1c", cy=0.3, r=0.8), clip("hole", inside)],
        group(path(ticks, stroke=light, stroke_width="1.5", stroke_linecap="round"), clip_path="url(#hole)"),
        circle(0, 0, 12.4, fill="url(#dial)", stroke=rim, stroke_width="2.6"),
        line("M0 -12.4A12.4 12.4 0 1 1 -12.4 0", "#fff", 2.2),
        circle(-12.4, 0, 2.2, fill="#fff"),
    )


def glow(colour):
    """Light around the outline; wider than the tile, with the same middle."""
    light, base, _, _ = TILES[colour]
    shape = OUTLINES[colour].path()
    return document(
        86,
        86,
        [blur("far", 6), blur("near", 2.2)],
        group(
            path(shape, fill=base, stroke=base, stroke_width="7", opacity=".9", filter="url(#far)"),
            path(shape, fill=light, stroke=light, stroke_width="3.4", filter="url(#near)"),
            transform="translate(12 13)",
        ),
    )


def flash(colour):
    shape = OUTLINES[colour].path()
    return document(
        SIZE,
        SIZE,
        [],
        path(shape, fill="#fff", stroke="#fff", stroke_width="1.4"),
        path(shape, fill="#fff", stroke="#fff", stroke_width="1.4", transform="translate(0 2.4)"),
    )


def colorbomb():
    """A wheel of all colours around a white hub."""
    order = ["red", "orange", "yellow", "green", "blue", "violet", "pale"]
    corners = ring(0, 0, 22, len(order))
    steps = []
    for index, colour in enumerate(order):
        (x1, y1), (x2, y2) = corners[index], corners[(index + 1) % len(order)]
        steps.append(
            path(
                f"M0 0L{num(x1)} {num(y1)}A22 22 0 0 1 {num(x2)} {num(y2)}Z",
                fill=TILES[colour][1],
                stroke="#fff",
                stroke_width="1.2",
                stroke_linejoin="round",
            )
        )
    more = [
        vertical("gloss", (0, "#fff", 0.8), (1, "#fff", 0.04)),
        blur("soft", 2.6),
        radial("shade", (0.55, "#fff", 0), (1, "#0a1233", 0.38)),
        radial("hub", "#fff", (0.6, "#fff", 1), "#bfe9ff", cy=0.35),
        vertical("rim", "#fff", "#b9c9ea"),
    ]
    return document(
        SIZE,
        SIZE,
        more,
        circle(C, 30, 26, fill="#dff6ff", opacity=".75", filter="url(#soft)"),
        circle(C, 32.6, 25, fill="#3b4a86"),
        circle(C, 30, 25, fill="url(#rim)"),
        group(
            *steps,
            circle(0, 0, 22, fill="url(#shade)"),
            circle(0, 0, 9.6, fill="#0a1233", opacity=".3"),
            circle(0, -0.6, 8.4, fill="url(#hub)"),
            transform=f"translate({C} 30)",
        ),
        ellipse(C, 18.5, 16.5, 8, fill="url(#gloss)", opacity=".75"),
    )


def draw():
    out = {"colorbomb": colorbomb()}
    for colour in TILES:
        out |= {
            colour: plain(colour),
            f"{colour}_horizontal": arrow(colour, False),
            f"{colour}_vertical": arrow(colour, True),
            f"{colour}_bomb": bomb(colour),
            f"{colour}_crystal": crystal(colour),
            f"{colour}_timebomb": timebomb(colour),
            f"{colour}_glow": glow(colour),
            f"{colour}_flash": flash(colour),
        }
    return out | blockers.draw()

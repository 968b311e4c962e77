"""The tiles of the board: seven colours, each with its own outline."""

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
# Width of the facets, from the edge of the face to the small copy in the centre.
DEPTH = {"red": 10, "green": 10.5, "yellow": 7.5, "violet": 8, "orange": 11, "blue": 10.5, "pale": 8.5}


def facets(outline, near, far):
    """Draws one flat facet per side, lit from above."""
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
    """Draws the shadow, and the thick side with its dark rim."""
    outline, rim = OUTLINES[colour].path(), TILES[colour][3]
    return [
        path(outline, fill=SHADOW, opacity=".5", transform="translate(0 4.6)"),
        path(outline, fill=rim, stroke=rim, stroke_width="1.4", transform="translate(0 2.4)"),
        path(outline, fill="url(#side)", stroke=rim, stroke_width="1.4"),
    ]


def face(colour, middle=True):
    """Draws the bright face with its fine line, the small copy in the centre, and the gloss from above."""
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


def plain(colour):
    return document(SIZE, SIZE, defs(colour), *body(colour), *face(colour))


def glow(colour):
    """Draws the glow around the outline. The picture is wider than the tile, but has the same centre."""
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


def draw():
    out = {}
    for colour in TILES:
        out |= {
            colour: plain(colour),
            f"{colour}_glow": glow(colour),
            f"{colour}_flash": flash(colour),
        }
    return out

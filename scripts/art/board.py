"""The board: its cells, and the pieces of its bright outline.

The outline's pieces are drawn for the upper side of a cell and rotated for the other sides. Each is cropped to what it
shows, and its pivot in atlas.json is the centre of the cell, so that every piece is placed at the cell's own position.
A side has a straight line, a corner at its first end clockwise, and an inner corner there if the board continues in the
next cell. Its other end belongs to the next side or the next cell. The line runs OUT units outside the cells, and is
TURN units shorter at each end with a corner.
"""

from . import cages, floors
from .palette import *
from .svg import *

ROOM = 16
SIZE = CELL + 2 * ROOM
OUT, WIDE, TURN = 4, 2.5, 11
LAP = 0.34  # overlap of adjacent pieces of the line
OUTER, INNER = TURN + OUT, TURN - OUT
# The glow beside the line: (distance, opacity).
FADE = [(0, 0.5), (0.12, 0.36), (0.3, 0.2), (0.5, 0.1), (0.75, 0.03), (1, 0)]
REACH = ROOM - OUT - WIDE / 2


def light(start, step):
    return [(start + step * at, LIGHT, strength) for at, strength in FADE]


def straight():
    near = ROOM - OUT - WIDE / 2
    fade = tag(
        "linearGradient",
        stops(light(0, 1)),
        id="light",
        x1="0",
        y1=num(near),
        x2="0",
        y2="0",
        gradientUnits="userSpaceOnUse",
    )
    return [fade], [
        rect(ROOM - 0.25, 0, CELL + 0.5, near + 0.4, fill="url(#light)"),
        rect(ROOM - 0.2, ROOM - OUT, CELL + 0.4, OUT + 1, fill=BASE),
        rect(ROOM - LAP, near, CELL + 2 * LAP, WIDE, fill=LINE),
    ]


def round_light(x, y, radius, *colours):
    return tag(
        "radialGradient",
        stops(colours),
        id="light",
        cx=num(x),
        cy=num(y),
        r=num(radius),
        gradientUnits="userSpaceOnUse",
    )


def corner():
    """Draws the line around the cell's own corner."""
    c, near = ROOM + TURN, ROOM - OUT
    reach = OUTER + WIDE / 2 + REACH
    start = (OUTER + WIDE / 2) / reach
    return [round_light(c, c, reach, *light(start, 1 - start))], [
        path(f"M0 {c}A{c} {c} 0 0 1 {c} 0V{near}A{OUTER} {OUTER} 0 0 0 {near} {c}Z", fill="url(#light)"),
        path(
            f"M{near} {c + .2}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + .2}V{ROOM}H{ROOM}V{c + .2}Z", fill=BASE
        ),
        path(
            f"M{near} {c + LAP}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + LAP}",
            fill="none",
            stroke=LINE,
            stroke_width=num(WIDE),
        ),
    ]


def inner():
    """Draws the line in the hole beside the cell, where it turns towards the next cell."""
    x, y, near = ROOM + TURN, ROOM - TURN, ROOM - OUT
    inside = INNER - WIDE / 2
    fade = [((inside - REACH * at) / INNER, LIGHT, strength) for at, strength in FADE if REACH * at <= inside]
    return [round_light(x, y, INNER, *reversed(fade))], [
        path(
            f"M{x + .18} {y - .18}V{near}H{x}A{INNER} {INNER} 0 0 1 {x - INNER} {y}V{y - .18}Z", fill="url(#light)"
        ),
        path(
            f"M{ROOM - 1} {ROOM + 1}H{x + .2}V{near}H{x}A{INNER} {INNER} 0 0 1 {x - INNER} {y}V{y - .2}H{ROOM - 1}Z",
            fill=BASE,
        ),
        path(
            f"M{x + LAP} {near}H{x}A{INNER} {INNER} 0 0 1 {x - INNER} {y}V{y - LAP}",
            fill="none",
            stroke=LINE,
            stroke_width=num(WIDE),
        ),
    ]


def cut(piece, x, y, width, height):
    defs, steps = piece()
    return document(width, height, defs, group("\n", *(step + "\n" for step in steps), transform=f"translate({-x} {-y})"))


def cell(tone, top):
    """Draws a cell with the board's background around it, slightly larger than the cell to avoid gaps. Its corners are
    round enough to stay behind those of the outline."""
    return document(
        64,
        64,
        [vertical("front", top, (0.5, tone, 1), tone)],
        rect(0, 0, 64, 64, 2.8, fill=BASE),
        rect(2.5, 2.5, 59, 59, 11, fill="url(#front)"),
        rect(3, 3, 58, 58, 10.5, fill="none", stroke=FINE, stroke_opacity=".07"),
    )


def shaft():
    """Draws a hole through which tiles fall: the darker background without a surface, with arrows in the direction of
    the fall."""
    return document(
        64,
        64,
        [vertical("deep", "#081a3f", "#06142f")],
        rect(0, 0, 64, 64, 2.8, fill="url(#deep)"),
        path("M12 0V64M52 0V64", stroke=LINE, stroke_opacity=".1", stroke_width="1.5"),
        path("M21 20L32 30L43 20M21 34L32 44L43 34", fill="none", stroke=LINE, stroke_opacity=".5", stroke_width="3.5"),
    )


def exit_arrow():
    """Draws the arrow below the cells where capsules leave the board."""
    light, base, dark = GREEN
    chevrons = "M11 7L24 16L37 7M11 17L24 26L37 17"
    return document(
        48,
        36,
        [vertical("front", light, base), blur("soft", 2.4, 0.6)],
        path(
            chevrons,
            fill="none",
            stroke=base,
            stroke_width="6",
            stroke_linecap="round",
            stroke_linejoin="round",
            opacity=".7",
            filter="url(#soft)",
        ),
        path(
            chevrons,
            fill="none",
            stroke="#053a22",
            stroke_width="7",
            stroke_linecap="round",
            stroke_linejoin="round",
        ),
        path(
            chevrons,
            fill="none",
            stroke="url(#front)",
            stroke_width="4",
            stroke_linecap="round",
            stroke_linejoin="round",
        ),
    )


def hint_ring():
    return document(
        86,
        86,
        [blur("soft", 3.4, 0.2)],
        circle(43, 43, 33, fill="none", stroke=GOLD[0], stroke_width="6", opacity=".75", filter="url(#soft)"),
        circle(43, 43, 33, fill="none", stroke="#fffbe0", stroke_width="2.4"),
    )


def selection(*more):
    """Draws four bright corners in a soft ring, for the selected tile."""
    corner = "M16 33V27A11 11 0 0 1 27 16H33"
    corners = "".join(
        path(corner, transform=f"rotate({turn} 43 43)" if turn else None) for turn in (0, 90, 180, 270)
    )
    return document(
        86,
        86,
        [blur("soft", 3.2, 0.2)],
        rect(
            15, 15, 56, 56, 12, fill="none", stroke=LIGHT, stroke_width="6", opacity=".8", filter="url(#soft)"
        ),
        rect(15.5, 15.5, 55, 55, 11.5, fill="none", stroke=LINE, stroke_width="1.6", stroke_opacity=".7"),
        group(corners, fill="none", stroke="#fff", stroke_width="3.4", stroke_linecap="round"),
        *more,
    )


def selection_arrow():
    """Draws the selection with an arrow to the next tile on the right."""
    return selection(path("M70 33L82 43L70 53Z", fill="#fff", stroke=LINE, stroke_width="1.6", stroke_linejoin="round"))


def grid_line():
    """Draws the upper half of the line between two cells."""
    return document(
        4,
        31,
        [vertical("fade", (0, LINE, 0), (0.4, LINE, 0.16), (1, LINE, 0.16))],
        rect(1.5, 0, 1, 31, fill="url(#fade)"),
    )


def draw():
    out = {
        "cell_a": cell(CELLS[0], "#1a3e7c"),
        "cell_b": cell(CELLS[1], "#15346c"),
        "shaft": shaft(),
        "edge_line": cut(straight, 15, 0, 64, 17),
        "edge_corner": cut(corner, 0, 0, 28, 28),
        "edge_inner": cut(inner, 14, 4, 14, 14),
        "grid_line": grid_line(),
        "exit_arrow": exit_arrow(),
        "hint_ring": hint_ring(),
        "selection": selection(),
        "selection_arrow": selection_arrow(),
    }
    out |= floors.draw() | cages.draw()
    out["beyond"] = document(
        62, 62, [vertical("dark", (0, SHADOW, 1), (0.55, SHADOW, 0.95), (1, SHADOW, 0.55))],
        rect(0, 0, 62, 62, fill="url(#dark)"), rect(0, 60, 62, 2, fill=LINE, opacity=".7"),
    )
    # A rod that shows that the board continues behind it.
    out["beyond_end"] = document(
        40, 12, [vertical("plate", *PLATE)],
        rect(0.9, 0.9, 38.2, 10.2, 5.1, fill="url(#plate)", stroke=LINE, stroke_width="1.8"), rect(6, 4.4, 28, 1.8, 0.9, fill="#eafcff"),
    )
    # White, because these cells are tinted in their owner's colour.
    out |= {
        f"owned_{kind}": document(31, 31, [], *quarter(kind, "#ffffff85", "#fff", "#ffffff60", 2.5))
        for kind in ("rounded", "border", "normal", "corner")
    }
    return out

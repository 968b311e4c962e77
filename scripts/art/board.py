"""The board: its cells, and the pieces from which its bright outline is put together.

The outline pieces are those of a cell's upper side; the other sides turn them. Each is cut out around what it shows,
and its pivot in atlas.json is the cell's middle, so that every piece lies at the cell's own place. A side has a
straight line, a corner at its first end clockwise, and an inner corner there for where the board turns into the next
cell; its other end is the next side's or the next cell's. The line runs OUT units outside the cells, and is TURN units
shorter at each end that turns."""

from .palette import *
from .svg import *

ROOM = 16
SIZE = CELL + 2 * ROOM
OUT, WIDE, TURN = 4, 2.5, 11
LAP = 0.34  # neighbouring pieces share this much of the line
OUTER, INNER = TURN + OUT, TURN - OUT
# the light beside the line: how far out, how strong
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
    """Around the cell's own corner."""
    c, near = ROOM + TURN, ROOM - OUT
    reach = OUTER + WIDE / 2 + REACH
    start = (OUTER + WIDE / 2) / reach
    return [round_light(c, c, reach, *light(start, 1 - start))], [
        path(f"M0 {c}A{c} {c} 0 0 1 {c} 0V{near}A{OUTER} {OUTER} 0 0 0 {near} {c}Z", fill="url(#light)"),
        path(
            f"M{near} {c + .2}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + .2}V{ROOM + 1}H{ROOM + 1}V{c + .2}Z", fill=BASE
        ),
        path(
            f"M{near} {c + LAP}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + LAP}",
            fill="none",
            stroke=LINE,
            stroke_width=num(WIDE),
        ),
    ]


def inner():
    """In the hole beside the cell, where the line turns towards the next cell."""
    x, y, near = ROOM + TURN, ROOM - TURN, ROOM - OUT
    inside = INNER - WIDE / 2
    fade = [((inside - REACH * at) / INNER, LIGHT, strength) for at, strength in FADE if REACH * at <= inside]
    return [round_light(x, y, INNER, *reversed(fade))], [
        path(f"M{x} {y}V{near}A{INNER} {INNER} 0 0 1 {x - INNER} {y}Z", fill="url(#light)"),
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
    """With the board's ground around it, a little larger than the cell so that no gap shows between two. Its corners
    are round enough to stay behind the outline's."""
    return document(
        64,
        64,
        [vertical("front", top, (0.5, tone, 1), tone)],
        rect(0, 0, 64, 64, 2.8, fill=BASE),
        rect(2.5, 2.5, 59, 59, 11, fill="url(#front)"),
        rect(3, 3, 58, 58, 10.5, fill="none", stroke=FINE, stroke_opacity=".07"),
    )


def shaft():
    """A hole through which tiles fall: the ground without a face, darker, with faint light along its way."""
    return document(
        64,
        64,
        [vertical("deep", "#081a3f", "#06142f")],
        rect(0, 0, 64, 64, 2.8, fill="url(#deep)"),
        path("M12 0V64M52 0V64", stroke=LINE, stroke_opacity=".1", stroke_width="1.5"),
        path("M24 27L32 34L40 27", fill="none", stroke=LINE, stroke_opacity=".22", stroke_width="2.5"),
    )


def spawner():
    """The slot above a cell from which new tiles fall."""
    return document(
        CELL,
        40,
        [
            vertical("beam", (0, LINE, 0.5), (0.4, LINE, 0.14), (1, LINE, 0)),
            blur("soft", 2.2, 1),
            vertical("plate", *PLATE),
        ],
        path("M12 8H50L56 40H6Z", fill="url(#beam)"),
        rect(10, 5.5, 42, 5, 2.5, fill=LIGHT, opacity=".9", filter="url(#soft)"),
        rect(8, 3, 46, 8, 4, fill="url(#plate)", stroke=LINE, stroke_width="1.6"),
        rect(14, 6, 34, 2, 1, fill="#eafcff"),
    )


def exit_arrow():
    """Below the cells through which a capsule leaves the board."""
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
    """Four bright corners in a soft ring around the picked tile."""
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
    """The same, pointing to the next tile on the right."""
    return selection(path("M70 33L82 43L70 53Z", fill="#fff", stroke=LINE, stroke_width="1.6", stroke_linejoin="round"))


def grid_line():
    """The upper half of the line between two cells."""
    return document(
        4,
        31,
        [vertical("fade", (0, LINE, 0), (0.4, LINE, 0.16), (1, LINE, 0.16))],
        rect(1.5, 0, 1, 31, fill="url(#fade)"),
    )


def hologram(layers):
    """A projected floor; each layer adds a frame and makes it denser."""
    frames = "".join(
        rect(
            5 + 7 * step,
            5 + 7 * step,
            52 - 14 * step,
            52 - 14 * step,
            9 - 2 * step,
            stroke_opacity=num(0.95 - 0.15 * step),
        )
        for step in range(layers)
    )
    scan = "".join(f"M4 {y}H58" for y in range(8, 58, 5))
    return document(
        CELL,
        CELL,
        [
            vertical("front", (0, LINE, 0.2 + 0.12 * layers), (1, LIGHT, 0.1 + 0.1 * layers)),
            clip("inside", rect(4, 4, 54, 54, 10)),
        ],
        rect(4, 4, 54, 54, 10, fill="url(#front)"),
        path(scan, stroke="#eafcff", stroke_opacity=".16", stroke_width="1.4", clip_path="url(#inside)"),
        group(frames, fill="none", stroke=LINE, stroke_width="1.8"),
    )


def floor(tones, *steps):
    light, base, dark, rim = tones
    return document(
        CELL,
        CELL,
        [vertical("front", base, dark), clip("inside", rect(2.5, 2.5, 57, 57, 10.5))],
        rect(2.5, 2.5, 57, 57, 10.5, fill="url(#front)", stroke=rim, stroke_width="1.4"),
        group(*steps, clip_path="url(#inside)"),
        rect(4, 4, 54, 54, 9, fill="none", stroke=light, stroke_opacity=".35", stroke_width="1.2"),
    )


def stone_floor():
    slabs = "M2 22H60M2 42H60M24 2V22M42 22V42M16 22V42M34 42V60"
    return floor(
        ROCK,
        path(slabs, fill="none", stroke=ROCK[3], stroke_width="2.4", stroke_opacity=".7"),
        path(
            slabs,
            fill="none",
            stroke=ROCK[0],
            stroke_width="1",
            stroke_opacity=".45",
            transform="translate(1.6 1.8)",
        ),
    )


def sand_floor(robot):
    waves = "M2 14Q14 8 26 14T50 14T74 14M-6 30Q6 24 18 30T42 30T66 30M2 46Q14 40 26 46T50 46T74 46"
    steps = [
        path(waves, fill="none", stroke=SAND[3], stroke_width="2", stroke_opacity=".4"),
        path(
            waves,
            fill="none",
            stroke=SAND[0],
            stroke_width="1.2",
            stroke_opacity=".6",
            transform="translate(0 2)",
        ),
    ]
    if robot:
        steps += [
            path(
                "M13 44C13 22 20 16 31 16C42 16 49 22 49 44Z",
                fill="#dfeaf8",
                stroke="#2b426f",
                stroke_width="2",
            ),
            rect(18.5, 25, 25, 13, 6.5, fill="#0a1f48", stroke="#2b426f", stroke_width="1.4"),
            path("M25 30V33.4M37 30V33.4", stroke="#9fd6ea", stroke_width="3.2", stroke_linecap="round"),
            path("M0 44Q10 38 20 43T42 42T64 43V64H0Z", fill=SAND[1]),
            path("M0 44Q10 38 20 43T42 42T64 43", fill="none", stroke=SAND[0], stroke_width="1.6"),
        ]
    return floor(SAND, *steps)


def cage_panel():
    """A cage over a block of cells; a third of it is one cell."""
    size = 3 * CELL
    frame = Outline(box(4, 4, size - 8, size - 8), 13)
    edge = f"{frame.path()}{frame.path(7)}"
    corners = [(x, y) for x in (11, size - 11) for y in (11, size - 11)]
    return document(
        size,
        size,
        [],
        path(frame.path(5), fill="#0a1230", fill_opacity=".28"),
        path(edge, fill=SHADOW, fill_rule="evenodd", opacity=".5", transform="translate(0 3)"),
        path(edge, fill=STEEL[1], fill_rule="evenodd", stroke=STEEL[3], stroke_width="1.6"),
        path(frame.path(2), fill="none", stroke=STEEL[0], stroke_opacity=".8", stroke_width="1.2"),
        *(
            circle(x, y, 7.5, fill=STEEL[1], stroke=STEEL[3], stroke_width="1.6")
            + path(Outline(ring(x, y, 4, 6), 0.6).path(), fill=STEEL[2], stroke=STEEL[3], stroke_width="1")
            for x, y in corners
        ),
    )


def cage_mesh():
    """Tiled inside a cage panel."""
    wires = "M0 0L62 62M62 0L0 62M31 0L62 31M0 31L31 62M31 0L0 31M62 31L31 62"
    return document(
        CELL,
        CELL,
        [],
        path(wires, stroke=STEEL[3], stroke_width="3.4", stroke_opacity=".5"),
        path(wires, stroke=STEEL[1], stroke_width="1.6", stroke_opacity=".8"),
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
        "spawner": spawner(),
        "exit_arrow": exit_arrow(),
        "hint_ring": hint_ring(),
        "selection": selection(),
        "selection_arrow": selection_arrow(),
    }
    out |= {f"hologram_{layers}": hologram(layers) for layers in (1, 2, 3)}
    out |= {
        "stone_floor": stone_floor(),
        "sand_floor": sand_floor(False),
        "sand_robot": sand_floor(True),
        "cage_panel": cage_panel(),
        "cage_mesh": cage_mesh(),
    }
    # white, for cells that take their owner's colour
    out |= {
        f"owned_{kind}": document(31, 31, [], *quarter(kind, "#dfe6f2", "#fff", "#fff", 2.5))
        for kind in ("rounded", "border", "normal", "corner")
    }
    return out

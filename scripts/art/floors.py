"""What is below or between the tiles: floors, buried keys, tunnels and inactive cells.

A tile hides the centre of its cell, so the layers of a floor are shown at the edge: by its colour, and by one frame per
layer.
"""

from .cast.guide import CABIN, GLOW
from .cast.kit import TEAL
from .palette import *
from .svg import *

# (light, base, dark) of each layer, starting with the one that is cleared last.
HOLOGRAMS = [("#d9fbff", "#35d6f5", "#128fc4"), ("#ffe0fb", "#f06be0", "#9b35c9"), ("#fff2a8", "#ffc928", "#c97a08")]
BRASS = ("#ecd09a", "#b98a4a", "#7c5430", "#3f2818")
DUNE = ("#d9b47e", "#a9794a", "#835836", "#4a2e1c")


def hologram_frames(layers):
    frames = "".join(
        rect(3.5 + 3.6 * step, 3.5 + 3.6 * step, 55 - 7.2 * step, 55 - 7.2 * step, 10 - 2.4 * step) for step in range(layers)
    )
    return group(frames, fill="none", stroke=HOLOGRAMS[layers - 1][0], stroke_width="1.7")


def hologram(layers):
    light, base, dark = HOLOGRAMS[layers - 1]
    scan = "".join(f"M3 {y}H59" for y in range(8, 58, 5))
    return document(
        CELL,
        CELL,
        [
            radial("front", (0.3, dark, 0.3), (1, base, 0.55 + 0.08 * layers), r=0.72),
            clip("inside", rect(3, 3, 56, 56, 10)),
        ],
        rect(3, 3, 56, 56, 10, fill="url(#front)"),
        path(scan, stroke=light, stroke_opacity=".14", stroke_width="1.4", clip_path="url(#inside)"),
        hologram_frames(layers),
    )


def floor(tones, *steps):
    light, base, dark, rim = tones
    return document(
        CELL,
        CELL,
        [vertical("front", base, dark), clip("inside", rect(2.5, 2.5, 57, 57, 10.5))],
        # The floor has no gaps, because there may be something below it.
        rect(0, 0, CELL, CELL, fill=rim),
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
        path(waves, fill="none", stroke=DUNE[3], stroke_width="2", stroke_opacity=".4"),
        path(
            waves,
            fill="none",
            stroke=DUNE[0],
            stroke_width="1.2",
            stroke_opacity=".6",
            transform="translate(0 2)",
        ),
    ]
    if robot:
        steps += [
            line("M27 18V9H35", BRASS[3], 5.4),
            line("M27 18V9H35", BRASS[1], 2.6),
            path("M13 48C13 24 20 16 31 16C42 16 49 24 49 48Z", fill=TEAL[1], stroke=TEAL[3], stroke_width="2"),
            circle(32, 32, 11.5, fill=BRASS[1], stroke=BRASS[3], stroke_width="1.4"),
            circle(32, 32, 8, fill=CABIN[1], stroke=BRASS[3], stroke_width="1.2"),
            path("M27.5 32.5Q29 34.5 30.5 32.5M33.5 32.5Q35 34.5 36.5 32.5", fill="none", stroke=GLOW, stroke_width="1.8", stroke_linecap="round"),
            path("M0 44Q10 38 20 43T42 42T64 43V64H0Z", fill=DUNE[1]),
            path("M0 44Q10 38 20 43T42 42T64 43", fill="none", stroke=DUNE[0], stroke_width="1.6"),
        ]
    return floor(DUNE, *steps)


def key(turn, width, height, size):
    """Draws Glaivron, the glass key, with a warm glow that is visible between the tiles above it."""
    bow = Outline(ring(0, -62, 48, 6), 7)
    blade = Outline([(-13, -22), (13, -22), (13, 40), (44, 40), (44, 60), (13, 60), (13, 72), (36, 72), (36, 92),
                     (13, 92), (0, 110), (-13, 92)], 3)
    collar = Outline(box(-25, -24, 50, 15), 6)
    whole = f"{bow.path()}{bow.path(22)}"
    rim = {"stroke": "#145a78", "stroke_width": "4", "stroke_linejoin": "round"}
    return document(
        width,
        height,
        [horizontal("glass", "#ffffff", "#9ff4ff", "#4fc3e8"), vertical("gold", *GOLD), blur("soft", 5, 0.4)],
        group(
            group(path(bow.path()), path(blade.path()), fill=GOLD[1], stroke=GOLD[1], stroke_width="14", filter="url(#soft)"),
            path(blade.path(), fill="url(#glass)", **rim),
            line("M-4 -4V88", "#fff", 3.5),
            circle(0, -62, 24, fill=GOLD[0]),
            path(whole, fill="url(#glass)", fill_rule="evenodd", **rim),
            path(bow.path(7), fill="none", stroke="#fff", stroke_width="2.5"),
            path(Outline(ring(0, -62, 15, 4, inner=5), 1).path(), fill="#fff", stroke=GOLD[1], stroke_width="2"),
            path(collar.path(), fill="url(#gold)", stroke=GOLD[2], stroke_width="3"),
            transform=f"translate({num(width / 2)} {num(height / 2)}) rotate({turn}) scale({num(size)})",
        ),
    )


def key_bed():
    """Draws the hollow that contains a key. It can be stretched."""
    return document(CELL, CELL, [], rect(3, 3, 56, 56, 10, fill=LIGHT, fill_opacity=".45", stroke=GOLD[0], stroke_width="2.5"))


def tube(name="tube"):
    light, base, dark, rim = BRASS
    return horizontal(name, dark, (0.22, light, 1), (0.42, base, 1), (0.85, dark, 1), rim)


def tunnel():
    """Draws one cell of a brass tube, slightly longer than the cell to avoid gaps."""
    light, base, dark, rim = BRASS
    chevrons = "M20 19L31 28L42 19M20 34L31 43L42 34"
    return document(
        CELL,
        64,
        [tube()],
        rect(2, 0, 58, 64, fill="url(#tube)"),
        path("M2 0V64M60 0V64", stroke=rim, stroke_width="2"),
        path("M2 1H60", stroke=rim, stroke_width="2", stroke_opacity=".6"),
        line(chevrons, light, 4.5, opacity=".7", transform="translate(0 1.4)"),
        line(chevrons, rim, 4.5, opacity=".8"),
    )


def tunnel_mouth():
    light, base, dark, rim = BRASS
    return document(
        68,
        16,
        [tube()],
        rect(2, 5, 64, 11, 4, fill=SHADOW, opacity=".4"),
        rect(1.5, 1.5, 65, 11, 4, fill="url(#tube)", stroke=rim, stroke_width="2"),
        *(circle(x, 7, 1.9, fill=light, stroke=rim, stroke_width="1") for x in (11, 26, 42, 57)),
    )


def sleeping():
    """Draws the outline of a cell that is not part of the board yet."""
    return document(
        CELL,
        CELL,
        [],
        rect(5, 5, 52, 52, 10, fill=INSET, fill_opacity=".5", stroke=LINE, stroke_opacity=".55", stroke_width="2",
             stroke_dasharray="6.4 5.52", stroke_linecap="round"),
        line("M31 24V38M24 31H38", LINE, 2.5, opacity=".4"),
    )


def growth():
    """Draws the icon of a board that grows: one cell, and three to come."""
    coming = {"fill": "none", "stroke": LINE, "stroke_width": "2.2", "stroke_dasharray": "4 3.1"}
    return document(
        48,
        48,
        [vertical("front", *BLUE)],
        rect(3, 3, 19, 19, 5, fill="url(#front)", stroke=FINE, stroke_width="2.2"),
        *(rect(x, y, 19, 19, 5, **coming) for x, y in ((26, 3), (3, 26), (26, 26))),
    )


def draw():
    return {f"hologram_{layers}": hologram(layers) for layers in (1, 2, 3)} | {
        # The frames alone, drawn over the glow of a power tile that hides the floor.
        f"hologram_rim_{layers}": document(CELL, CELL, [], hologram_frames(layers))
        for layers in (1, 2, 3)
    } | {
        "stone_floor": stone_floor(),
        "sand_floor": sand_floor(False),
        "sand_robot": sand_floor(True),
        "key_tall": key(0, 2 * CELL, 4 * CELL, 0.98),
        "key_wide": key(-90, 4 * CELL, 2 * CELL, 0.98),
        "key_square": key(-45, 2 * CELL, 2 * CELL, 0.6),
        "key_bed": key_bed(),
        "tunnel": tunnel(),
        "tunnel_mouth": tunnel_mouth(),
        "sleeping": sleeping(),
        "growth": growth(),
    }

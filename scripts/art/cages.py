"""Cages, which are matt and heavy but open enough to show the tiles inside."""

from .floors import BRASS
from .palette import *
from .svg import *

FROST = ("#e4f1f8", "#9dbbd0", "#62819f", "#27394f")
DIM = {"fill": "#0a1230", "fill_opacity": ".2"}
HALF = CELL / 2


def frame(tones):
    """Draws the frame around a block of cells. One cell is a third of the picture."""
    light, base, dark, rim = tones
    size = 3 * CELL
    outline = Outline(box(1, 1, size - 2, size - 2), 11)
    edge = f"{outline.path()}{outline.path(7)}"
    return document(
        size,
        size,
        [],
        path(outline.path(8.5), fill="none", stroke=SHADOW, stroke_opacity=".45", stroke_width="4"),
        path(edge, fill=base, fill_rule="evenodd", stroke=rim, stroke_width="1.8"),
        path(outline.path(2.2), fill="none", stroke=light, stroke_width="1.4"),
    )


def wires(d, tones, width):
    light, base, dark, rim = tones
    return path(d, stroke=rim, stroke_width=num(width + 2)) + path(d, stroke=light, stroke_width=num(width))


def mesh():
    """Draws the mesh that is tiled inside a steel frame."""
    d = "M-1 -1L63 63M63 -1L-1 63M30 -1L63 32M-1 30L32 63M32 -1L-1 32M63 30L30 63"
    return document(CELL, CELL, [], rect(0, 0, CELL, CELL, **DIM), group(wires(d, STEEL, 1), opacity=".7"))


def bars():
    """Draws the bars that are tiled inside a brass frame."""
    return document(CELL, CELL, [], rect(0, 0, CELL, CELL, **DIM), wires("M7 0V62M27.7 0V62M48.3 0V62", BRASS, 1.8))


def bolt(tones):
    light, base, dark, rim = tones
    return document(
        20,
        20,
        [vertical("front", light, base)],
        circle(10, 10, 8, fill="url(#front)", stroke=rim, stroke_width="1.8"),
        path(Outline(ring(10, 10, 4.2, 6), 0.6).path(), fill=dark, stroke=rim, stroke_width="1"),
    )


def clasp(tones):
    light, base, dark, rim = tones
    return document(
        30,
        16,
        [vertical("front", light, base)],
        rect(1.5, 1.5, 27, 13, 4, fill="url(#front)", stroke=rim, stroke_width="1.8"),
        *(circle(x, 8, 2, fill=dark, stroke=rim, stroke_width=".8") for x in (9, 21)),
    )


def cover(kind):
    """Draws the upper left quarter of a cell in an irregular cage, slightly larger than the cell to cover the distance
    between cells."""
    light, base, dark, rim = FROST
    end = HALF + 1
    rail, inside = {
        "round": (f"M4.5 {end}V13A8.5 8.5 0 0 1 13 4.5H{end}", f"M4.5 {end}V13A8.5 8.5 0 0 1 13 4.5H{end}V{end}Z"),
        "top": (f"M-1 4.5H{end}", f"M-1 4.5H{end}V{end}H-1Z"),
        "notch": ("M-1 4.5H0A4.5 4.5 0 0 0 4.5 0V-1", f"M-1 4.5H0A4.5 4.5 0 0 0 4.5 0V-1H{end}V{end}H-1Z"),
        "full": (None, f"M-1 -1H{end}V{end}H-1Z"),
    }[kind]
    lattice = wires(f"M-1 -1L{end} {end}M{end} -1L-1 {end}", FROST, 1)
    strokes = [(rim, 8.6), (base, 5.4), (light, 1.6)] if rail else []
    return document(
        HALF,
        HALF,
        [clip("inside", path(inside))],
        path(inside, **DIM),
        group(lattice, clip_path="url(#inside)", opacity=".55"),
        *(path(rail, fill="none", stroke=colour, stroke_width=num(width)) for colour, width in strokes),
    )


def padlock():
    """Draws the plate that shows a cage's number of lives."""
    light, base, dark, rim = STEEL
    return document(
        44,
        52,
        [vertical("front", light, base, dark)],
        rect(3, 19, 38, 33, 10, fill=SHADOW, opacity=".45"),
        line("M13 20V14A9 9 0 0 1 31 14V20", rim, 8),
        line("M13 20V14A9 9 0 0 1 31 14V20", light, 4),
        rect(3, 16, 38, 32, 10, fill="url(#front)", stroke=rim, stroke_width="2"),
        rect(7.5, 20, 29, 24, 6.5, fill=INSET),
    )


def draw():
    return {
        "cage_panel": frame(STEEL),
        "cage_mesh": mesh(),
        "cage_bolt": bolt(STEEL),
        "cage_clasp": clasp(STEEL),
        "cage_panel_brass": frame(BRASS),
        "cage_bars": bars(),
        "cage_clasp_brass": clasp(BRASS),
        "cage_lock": padlock(),
    } | {f"cover_{kind}": cover(kind) for kind in ("round", "top", "full", "notch")}

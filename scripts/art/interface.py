"""Plates, buttons and bars. Most are nine-slices: the gloss and the corners are within the borders, and the centre is
plain."""

from .palette import *
from .svg import *

GLOW = 10  # space around a glowing edge
DEEP = "#04101f"

# The colours of a glowing plate: background, glow, edge and inner line.
CALM = (PLATE, LIGHT, LINE, FINE)
WARNING = (("#8a1f36", "#4c0e28"), "#ff4f5e", "#ff8a80", "#ffc4c0")


def lit_plate(width, height, radius, border, tones=CALM):
    """Returns the definitions and the drawing of a dark plate with a bright, glowing edge. Its colour only changes
    between the borders."""
    ground, light, edge, fine = tones
    w, h = width - 2 * GLOW, height - 2 * GLOW
    defs = [
        tag(
            "linearGradient",
            stops(ground),
            id="plate",
            x1="0",
            y1=num(border),
            x2="0",
            y2=num(height - border),
            gradientUnits="userSpaceOnUse",
        ),
        blur("soft", 3.6, 0.3),
    ]
    return defs, [
        rect(
            GLOW,
            GLOW,
            w,
            h,
            radius,
            fill="none",
            stroke=light,
            stroke_width="4.5",
            opacity=".6",
            filter="url(#soft)",
        ),
        rect(GLOW, GLOW, w, h, radius, fill="url(#plate)", stroke=edge, stroke_width="2.2"),
        rect(
            GLOW + 5,
            GLOW + 5,
            w - 10,
            h - 10,
            radius - 5,
            fill="none",
            stroke=fine,
            stroke_opacity=".26",
            stroke_width="1.5",
        ),
    ]


def plate():
    defs, steps = lit_plate(104, 104, 26, 40)
    return document(104, 104, defs, *steps)


def plate_inner():
    return document(
        52,
        52,
        [vertical("edge", (0, "#020818", 0.8), (1, "#3c6cae", 0.35))],
        rect(1, 1, 50, 50, 18, fill=INSET, fill_opacity=".82", stroke="url(#edge)", stroke_width="1.6"),
    )


def button(tones, edge):
    """Draws a pill-shaped button, 56 units high. Its gloss is a band, so that it can be stretched to any width."""
    light, base, dark = tones
    defs = [
        vertical("front", light, (0.5, base, 1), dark),
        vertical("gloss", (0, "#fff", 0.62), (1, "#fff", 0.1)),
    ]
    return document(
        76,
        66,
        defs,
        rect(4, 8, 68, 56, 28, fill=DEEP, opacity=".55"),
        rect(4, 5.5, 68, 56, 28, fill=dark, stroke=DEEP, stroke_opacity=".5", stroke_width="1"),
        rect(4, 3, 68, 55, 27.5, fill="url(#front)", stroke=edge, stroke_width="2.2"),
        path(
            "M31.5 6.6H44.5C55 6.6 63.5 11.6 66 18.6C66.9 21.4 64.6 23.4 61.6 23.4H14.4C11.4 23.4 9.1 21.4 10 18.6"
            "C12.5 11.6 21 6.6 31.5 6.6Z",
            fill="url(#gloss)",
        ),
    )


def ring():
    """Draws the round frame of a tool."""
    return document(
        104,
        104,
        [vertical("plate", *PLATE), blur("soft", 4, 0.2)],
        circle(52, 52, 43, fill="none", stroke=LIGHT, stroke_width="6", opacity=".6", filter="url(#soft)"),
        circle(52, 52, 42, fill="url(#plate)", stroke=LINE, stroke_width="3"),
        circle(52, 52, 35, fill="none", stroke=FINE, stroke_opacity=".32", stroke_width="1.5"),
    )


def badge():
    return document(
        34,
        34,
        [vertical("front", *GREEN), vertical("gloss", (0, "#fff", 0.55), (1, "#fff", 0))],
        rect(2.5, 4, 29, 29, 14.5, fill=DEEP, opacity=".5"),
        rect(2.5, 2, 29, 29, 14.5, fill="url(#front)", stroke="#fff", stroke_width="2.2"),
        rect(7, 4.6, 20, 9, 4.5, fill="url(#gloss)"),
    )


def ribbon(tones, edge):
    """Draws a ribbon with pointed ends for titles."""
    light, base, dark = tones
    shape = Outline([(30, 3), (106, 3), (133, 36), (106, 69), (30, 69), (3, 36)], 3)
    return document(
        136,
        76,
        [
            vertical("front", light, (0.5, base, 1), dark),
            vertical("gloss", (0, "#fff", 0.5), (1, "#fff", 0.08)),
            clip("inside", path(shape.path(3.5))),
        ],
        path(shape.path(), fill=DEEP, opacity=".5", transform="translate(0 5)"),
        path(shape.path(), fill=dark, transform="translate(0 2.6)"),
        path(shape.path(1), fill="url(#front)", stroke=edge, stroke_width="2.8"),
        rect(0, 6.6, 136, 17, fill="url(#gloss)", clip_path="url(#inside)"),
    )


def bar_back():
    return document(
        32,
        18,
        [vertical("edge", (0, "#01050f", 0.9), (1, "#4a7cc0", 0.5))],
        rect(1, 1, 30, 16, 8, fill=INSET, stroke="url(#edge)", stroke_width="1.4"),
    )


def bar_fill(width=24, height=12):
    light, base, dark = GOLD
    return document(
        width,
        height,
        [vertical("front", light, (0.45, base, 1), "#e88a0c")],
        rect(0, 0, width, height, height / 2, fill="url(#front)"),
        rect(4, height / 6, width - 8, height / 5, height / 10, fill="#fff", opacity=".6"),
    )


def bar_knob():
    return document(
        26,
        26,
        [radial("front", GOLD[0], (0.6, GOLD[1], 1), "#e88a0c", cx=0.4, cy=0.3, r=0.8), blur("soft", 1.8)],
        circle(13, 13, 9, fill=GOLD[1], opacity=".8", filter="url(#soft)"),
        circle(13, 13, 8, fill="url(#front)", stroke="#fff", stroke_width="2.2"),
    )


def counter(tones=CALM):
    defs, steps = lit_plate(90, 70, 25, 14, tones)
    return document(90, 70, defs, *steps)


def band():
    """Draws a white band for tinting. Its edge is a separate picture."""
    return document(40, 40, [], rect(1.5, 1.5, 37, 37, 14, fill="#fff"))


def band_edge():
    return document(40, 40, [], rect(1.5, 1.5, 37, 37, 14, fill="none", stroke=LINE, stroke_width="3"))


def shade():
    return document(8, 8, [], rect(0, 0, 8, 8, fill="#050b20"))


def bubble(indent=0):
    """Draws a speech bubble. The tail is part of the bottom left border, so it is far from the corner."""
    return speech(
        f"M30 6H{86 + indent}a20 20 0 0 1 20 20V62a20 20 0 0 1-20 20h-36c-4 8-13 15-23 16.5c5-4.5 7-10.5 5.5-16.5H30"
        "A20 20 0 0 1 10 62V26A20 20 0 0 1 30 6Z",
        116 + indent,
    )


def bubble_above():
    """Draws a speech bubble for a speaker directly below its tail, which is part of the bottom left border."""
    return speech(
        "M30 6H86a20 20 0 0 1 20 20V62a20 20 0 0 1-20 20H50c-1.5 6 .5 12 5.5 16.5C45.5 97 36.5 90 32.5 82H30"
        "A20 20 0 0 1 10 62V26A20 20 0 0 1 30 6Z",
        116,
    )


def bubble_beside():
    """Draws a speech bubble for a speaker whose face is level with its upper edge. The tail is part of the top left
    border."""
    return speech(
        "M38 100H94a20 20 0 0 0 20-20V44a20 20 0 0 0-20-20H38A20 20 0 0 0 18 44V45C15 47 11.5 47.5 8.5 46.5"
        "C10 53 13 58.5 18 61V80A20 20 0 0 0 38 100Z",
        124,
    )


def bubble_below():
    """Draws a speech bubble for a speaker directly above its centre. The tail is part of the top left border, which is
    wide."""
    return speech(
        "M30 100H162a20 20 0 0 0 20-20V44a20 20 0 0 0-20-20h-36c-4-8-13-15-23-16.5c5 4.5 7 10.5 5.5 16.5H30"
        "A20 20 0 0 0 10 44V80A20 20 0 0 0 30 100Z",
        192,
    )


def speech(shape, width):
    return document(
        width,
        106,
        [vertical("front", "#ffffff", "#d9efff"), blur("soft", 3, 0.3)],
        path(shape, fill=LIGHT, stroke=LIGHT, stroke_width="4", opacity=".45", filter="url(#soft)"),
        path(shape, fill=DEEP, opacity=".4", transform="translate(0 3)"),
        path(shape, fill="url(#front)", stroke=LINE, stroke_width="2.4", stroke_linejoin="round"),
    )


def toggle(on):
    tones, at = (GREEN, 56) if on else (("#0a1c40", "#14305f", "#1b3c74"), 26)
    edge = EDGE["green"] if on else "#5f86bd"
    knob = ("#ffffff", "#cfe8f5") if on else ("#b8c8e0", "#7c91b4")
    return document(
        82,
        50,
        [vertical("front", *(reversed(tones) if on else tones)), vertical("knob", *knob)],
        rect(3, 6, 76, 42, 21, fill=DEEP, opacity=".5"),
        rect(3, 3, 76, 42, 21, fill="url(#front)", stroke=edge, stroke_width="2.2"),
        circle(at, 26, 16.4, fill=DEEP, opacity=".4"),
        circle(at, 24, 16, fill="url(#knob)", stroke="#fff", stroke_opacity=".8", stroke_width="1.4"),
        line(
            f"M{at - 5.5} 24.4L{at - 1.6} 28.4L{at + 6} 20" if on else f"M{at - 5} 24H{at + 5}",
            GREEN[2] if on else "#33496f",
            3,
        ),
    )


def scroll_track():
    return document(10, 28, [], rect(1, 1, 8, 26, 4, fill=INSET, fill_opacity=".8"))


def scroll_thumb():
    return document(
        10, 28, [horizontal("front", "#b5f5ff", LINE)], rect(1.5, 1.5, 7, 25, 3.5, fill="url(#front)")
    )


def fade():
    """Draws a soft edge for tinting."""
    return document(8, 32, [vertical("front", (0, "#fff", 0), (1, "#fff", 1))], rect(0, 0, 8, 32, fill="url(#front)"))


def draw():
    out = {
        f"button_{name}": button(tones, EDGE[name])
        for name, tones in (("green", GREEN), ("blue", BLUE), ("red", RED), ("gold", GOLD))
    }
    return out | {
        "plate": plate(),
        "plate_inner": plate_inner(),
        "ring": ring(),
        "badge_green": badge(),
        "ribbon_green": ribbon(GREEN, EDGE["green"]),
        "ribbon_red": ribbon(RED, EDGE["red"]),
        "ribbon_gold": ribbon(GOLD, EDGE["gold"]),
        "bar_back": bar_back(),
        "bar_fill": bar_fill(),
        "bar_strip": bar_fill(92, 10),  # for a bar that is revealed, not stretched
        "bar_knob": bar_knob(),
        "counter": counter(),
        "counter_red": counter(WARNING),
        "band": band(),
        "band_edge": band_edge(),
        "shade": shade(),
        "fade": fade(),
        "bubble": bubble(),
        "bubble_above": bubble_above(),
        "bubble_beside": bubble_beside(),
        "bubble_below": bubble_below(),
        "bubble_overhead": bubble(225),
        "toggle_on": toggle(True),
        "toggle_off": toggle(False),
        "scroll_track": scroll_track(),
        "scroll_thumb": scroll_thumb(),
    }

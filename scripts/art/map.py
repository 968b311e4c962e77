"""The way over a planet: its levels and the path between them."""

from .palette import *
from .svg import *

NODE = 84


def node(tones, edge, light=None):
    """A round stop on the way, with its shadow on the ground."""
    defs = [
        vertical("front", *tones),
        vertical("gloss", (0, "#fff", 0.5), (1, "#fff", 0.02)),
        blur("soft", 5, 0.4),
    ]
    return document(
        NODE,
        NODE,
        defs,
        ellipse(42, 62, 25, 8, fill="#050b20", opacity=".5"),
        circle(42, 41, 28, fill=light, opacity=".75", filter="url(#soft)") if light else "",
        circle(42, 45, 24, fill="#04101f", opacity=".6"),
        circle(42, 42, 24, fill="url(#front)", stroke=edge, stroke_width="3"),
        ellipse(42, 30.5, 16, 8, fill="url(#gloss)"),
    )


def path_dot():
    return document(
        14,
        14,
        [blur("soft", 1.6, 0.6)],
        circle(7, 7, 3.6, fill=LIGHT, opacity=".8", filter="url(#soft)"),
        circle(7, 7, 2.8, fill=LINE),
    )


def gate():
    """Closes the way until its price is paid."""
    light, base, dark, rim = STEEL
    arch = "M14 84V44A34 34 0 0 1 82 44V84H68V46A20 20 0 0 0 28 46V84Z"
    bars = "".join(rect(x, 22, 3, 60, 1.5, fill=LINE) for x in (35, 46.5, 58))
    return document(
        96,
        96,
        [vertical("front", light, (0.5, base, 1), dark), blur("soft", 2.4, 0.4)],
        ellipse(48, 86, 42, 7, fill="#050b20", opacity=".5"),
        group(bars, opacity=".8", filter="url(#soft)"),
        group(bars, opacity=".9"),
        path(arch, fill=rim, stroke=rim, stroke_width="2.4", transform="translate(0 2)"),
        path(arch, fill="url(#front)", stroke=rim, stroke_width="2.4", stroke_linejoin="round"),
        line("M19 80V44A29 29 0 0 1 77 44V80", "#fff", 1.6, stroke_opacity=".3"),
        path(Outline(ring(48, 17, 10, 6), 2).path(), fill=GOLD[1], stroke="#7a3a05", stroke_width="2"),
        circle(48, 17, 3, fill="#7a3a05"),
    )


def draw():
    return {
        "node_done": node(GREEN, "#fff"),
        "node_now": node(GOLD, "#fff", "#ffd24a"),
        "node_locked": node(PLATE, LINE),
        "path_dot": path_dot(),
        "gate": gate(),
    }

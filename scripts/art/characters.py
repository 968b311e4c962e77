"""The guide: a small round robot with a lit face."""

from .palette import *
from .svg import *

RIM = "#2b426f"


def eyes(mood):
    shapes = {
        "idle": "M62 66V78M98 66V78",
        "happy": "M54 76Q62 63 70 76M90 76Q98 63 106 76",
        "sad": "M56 75Q63 70 69 67M104 75Q97 70 91 67",
    }
    mouths = {"idle": "M74 86Q80 90 86 86", "happy": "M71 84Q80 95 89 84", "sad": "M74 90Q80 85.5 86 90"}
    weight = {"idle": 10, "happy": 6, "sad": 6}[mood]
    return path(shapes[mood], stroke_width=num(weight)) + path(mouths[mood], stroke_width="3.4")


def hand(x, y, angle):
    """A mitten with its cuff, floating beside the body."""
    return group(
        ellipse(0, 2.4, 11.5, 12.5, fill=RIM),
        ellipse(0, 0, 11, 12.5, fill="url(#shell)", stroke=RIM, stroke_width="2"),
        line("M-8.4 -5.7Q0 -1.8 8.4 -5.7", GOLD[1], 3),
        transform=f"translate({x} {y}) rotate({angle})",
    )


def robot(mood):
    sad = mood == "sad"
    tilt = {"idle": 0, "happy": -4, "sad": 3}[mood]
    hands = {
        "idle": [(31, 146, 24), (129, 146, -24)],
        "happy": [(19, 104, 152), (141, 100, -152)],
        "sad": [(40, 156, 12), (120, 156, -12)],
    }[mood]
    antenna = "M80 26Q80 18 80 12" if not sad else "M80 26Q82 15 95 17"
    tip = (80, 11) if not sad else (97, 17)
    bright = ".45" if sad else ".95"
    defs = [
        vertical("shell", "#ffffff", (0.5, "#dfebf9", 1), "#8fa8d0"),
        radial("visor", "#1b4a90", "#06122e", cy=0.25, r=0.85),
        vertical("gold", *GOLD),
        blur("soft", 3, 0.5),
        blur("wide", 5, 0.5),
        vertical("lift", (0, LIGHT, 0.55), (1, LIGHT, 0)),
        vertical("gloss", (0, "#fff", 0.38), (1, "#fff", 0)),
    ]
    head = group(
        line(antenna, RIM, 6),
        line(antenna, "#c4d5ec", 2.6),
        circle(*tip, 9, fill=LIGHT, opacity=bright, filter="url(#soft)"),
        circle(*tip, 6, fill="#dffbff" if not sad else "#86b6cf", stroke=RIM, stroke_width="2"),
        *(rect(x, 58, 14, 30, 7, fill="url(#gold)", stroke="#7a3a05", stroke_width="2") for x in (17, 129)),
        rect(24, 29, 112, 86, 42, fill=RIM),
        rect(24, 26, 112, 86, 42, fill="url(#shell)", stroke=RIM, stroke_width="2.4"),
        line("M40 46Q50 33 70 32", "#fff", 5),
        rect(36, 45, 88, 56, 27, fill="url(#visor)", stroke=RIM, stroke_width="2.4"),
        group(
            eyes(mood), fill="none", stroke=LIGHT, stroke_linecap="round", opacity=bright, filter="url(#soft)"
        ),
        group(eyes(mood), fill="none", stroke="#d9fbff" if not sad else "#9fd6ea", stroke_linecap="round"),
        path("M44 66Q46 50 62 49H98Q114 50 116 66Q98 57 80 57Q62 57 44 66Z", fill="url(#gloss)"),
        transform=f"rotate({tilt} 80 90)",
    )
    body = [
        path("M64 168H96L108 196H52Z", fill="url(#lift)"),
        ellipse(80, 171, 14, 4, fill=LIGHT, filter="url(#soft)"),
        path(
            "M50 131Q50 112 80 112Q110 112 110 131Q110 170 80 173Q50 170 50 131Z",
            fill=RIM,
            transform="translate(0 2.6)",
        ),
        path(
            "M50 131Q50 112 80 112Q110 112 110 131Q110 170 80 173Q50 170 50 131Z",
            fill="url(#shell)",
            stroke=RIM,
            stroke_width="2.4",
        ),
        path("M52.5 146Q80 156 107.5 146L105 153Q80 163 55 153Z", fill="url(#gold)"),
        circle(80, 133, 9, fill=LIGHT, opacity=bright, filter="url(#soft)"),
        circle(80, 133, 7.4, fill="#0a1f48", stroke=RIM, stroke_width="1.6"),
        path("M80 128.6L84 133L80 137.4L76 133Z", fill="#d9fbff" if not sad else "#7fb0c8"),
    ]
    return document(
        160, 208, defs, group(*body, head, *(hand(*place) for place in hands), transform="translate(0 9)")
    )


def draw():
    return {f"robot_{mood}": robot(mood) for mood in ("idle", "happy", "sad")}

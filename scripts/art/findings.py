"""The things that the characters are looking for, as they appear on the board. Each has a golden halo."""

from .palette import *
from .svg import *

C = CELL / 2
RIM = "#6a3004"
DEFS = [
    radial("halo", (0.55, GOLD[1], 0.75), (1, GOLD[1], 0)),
    vertical("paper", "#fff6dc", "#e6c083"),
    vertical("brass", *GOLD),
    radial("pearl", "#ffffff", "#ffd0ec", "#c76aa8", cx=0.4, cy=0.3, r=0.8),
    radial("berry", "#eafffb", "#5ff0d0", "#0d8c8a", cx=0.4, cy=0.3, r=0.8),
]


def map_scrap():
    return [
        path("M10 16L24 11L38 16L52 11V46L38 51L24 46L10 51Z", fill="url(#paper)", stroke=RIM, stroke_width="2", stroke_linejoin="round"),
        path("M24 11L38 16V51L24 46Z", fill=RIM, opacity=".14"),
        line("M16 41Q20 28 28 34T39 29", "#7a3fd0", 2.6, stroke_dasharray="0.5 5"),
        line("M41 20L47 26M47 20L41 26", RED[1], 3),
    ]


def bell():
    body = "M31 12C43 12 45 22 45.5 31Q46 39 52 45H10Q16 39 16.5 31C17 22 19 12 31 12Z"
    return [
        circle(C, 10, 4.5, fill="none", stroke=RIM, stroke_width="6"),
        circle(C, 10, 4.5, fill="none", stroke=GOLD[1], stroke_width="2.4"),
        circle(C, 48, 6.5, fill=GOLD[2], stroke=RIM, stroke_width="2"),
        path(body, fill="url(#brass)", stroke=RIM, stroke_width="2", stroke_linejoin="round"),
        line("M17 38.5H45", RIM, 2),
        line("M23 32Q22 21 28 17", "#fff", 2.6),
    ]


def coat_button():
    return [
        circle(C, C, 21, fill="url(#pearl)", stroke="#6d2456", stroke_width="2"),
        circle(C, C, 14.5, fill="none", stroke="#a8508a", stroke_width="1.6"),
        *(circle(C + x, C + y, 2.8, fill="#6d2456") for x in (-5, 5) for y in (-5, 5)),
    ]


def glow_berries():
    return [
        path("M31 22Q30 8 47 8Q46 21 31 22Z", fill=GREEN[1], stroke="#06351e", stroke_width="2", stroke_linejoin="round"),
        *(circle(x, y, 11, fill="url(#berry)", stroke="#064a52", stroke_width="2") for x, y in ((29, 26), (20, 40), (41, 39))),
    ]


FINDINGS = {thing.__name__: thing for thing in (map_scrap, bell, coat_button, glow_berries)}


def draw():
    return {name: document(CELL, CELL, DEFS, circle(C, C, C, fill="url(#halo)"), *parts()) for name, parts in FINDINGS.items()}

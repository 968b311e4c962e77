"""Shared elements of backgrounds: full-height gradients, and the bands of the planets."""

from .svg import *


def fade(name, top, bottom, *colours):
    return tag(
        "linearGradient",
        stops(colours),
        id=name,
        x1="0",
        y1=num(top),
        x2="0",
        y2=num(bottom),
        gradientUnits="userSpaceOnUse",
    )


def lit(name, x, y, r, *colours):
    return tag(
        "radialGradient",
        stops(colours),
        id=name,
        cx=num(x),
        cy=num(y),
        r=num(r),
        gradientUnits="userSpaceOnUse",
    )


# The bands of Drennos: (height, curvature, width, colour, opacity).
STRIPES = [
    (-78, 34, 12, "#fff0d0", 0.2),
    (-46, 46, 9, "#7c2f56", 0.24),
    (-20, 52, 20, "#5a1f4a", 0.26),
    (10, 56, 7, "#ffe6c4", 0.3),
    (30, 56, 13, "#7c2f56", 0.2),
    (58, 48, 10, "#ffe6c4", 0.18),
    (86, 38, 16, "#3c1740", 0.3),
]

# The planet that is visible from Drennos has the same bands in two colours of its own.
NEIGHBOURS_STRIPES = [
    (*band, "#e2fff8" if tone in ("#fff0d0", "#ffe6c4") else "#1d2f78", strength) for *band, tone, strength in STRIPES
]


def stripes(x, y, reach, bands):
    return "".join(
        ellipse(
            x,
            y + at,
            reach,
            bend,
            fill="none",
            stroke=tone,
            stroke_width=num(width),
            stroke_opacity=num(strength),
        )
        for at, bend, width, tone, strength in bands
    )

"""Shared elements of the maps of all planets. One unit is one pixel at the distance of the player's level."""

import math
import random

from .palette import SHADOW
from .svg import *

FOOT = 0.08  # fraction of a prop's height that is below its base point
SKY = 640  # width after which the layers of the sky repeat


def prop(width, height, defs, *content, shadow=0.42):
    """Draws an object on the ground, with its foot at the origin and negative y values above it."""
    reach = min(height * FOOT, width * 0.12)
    return document(
        width,
        height,
        [*defs, radial("ground", (0, SHADOW, 0.45), (0.7, SHADOW, 0.3), (1, SHADOW, 0))],
        group(
            ellipse(0, 0, width * shadow * 1.15, reach, fill="url(#ground)") if shadow else "",
            *content,
            transform=f"translate({num(width / 2)} {num(height * (1 - FOOT))})",
        ),
    )


def solid(d, fill, rim, width=2.4, **values):
    return path(d, fill=fill, stroke=rim, stroke_width=num(width), stroke_linejoin="round", **values)


def rounded(points, radius=5):
    return Outline(points, radius).path()


def gradient(*colours):
    return document(4, 256, [vertical("sky", *colours)], rect(0, 0, 4, 256, fill="url(#sky)"))


def ramp(*colours):
    """Draws the colours that a planet's light gives to dark and bright parts of the picture."""
    return document(128, 2, [horizontal("ramp", *colours)], rect(0, 0, 128, 2, fill="url(#ramp)"))


def sunlight(x, y, colour):
    """Draws light that falls on the upper half of the screen from one point."""
    glow = radial("glow", (0, colour, 0.22), (1, colour, 0), cx=x, cy=y * 2, r=0.52)
    return document(96, 96, [glow], rect(0, 0, 96, 48, fill="url(#glow)"))


def stars(seed):
    chance = random.Random(seed)
    dots = [
        circle(
            chance.uniform(3, SKY - 3),
            y := chance.uniform(3, 237),
            chance.choice([0.6, 0.7, 0.9, 1.4]),
            fill="#fff",
            opacity=num(0.9 - y / 300),
        )
        for _ in range(90)
    ]
    return document(SKY, 240, [], *dots)


def skyline(height, waves):
    """Returns a line of hills that can be repeated. Waves are (number per width, height, phase)."""

    def top(x):
        return height + sum(size * math.sin(2 * math.pi * times * x / SKY + shift) for times, size, shift in waves)

    return "M" + "L".join(f"{x} {num(top(x))}" for x in range(-8, SKY + 9, 8)) + f"V200H-8Z"


def globe(colours, *bands):
    """Draws a neighbouring planet in the sky."""
    return document(
        160,
        120,
        [radial("ball", *colours, cx=0.34, cy=0.28, r=0.8), clip("round", circle(80, 60, 48))],
        circle(80, 60, 48, fill="url(#ball)"),
        group(
            *(line(f"M26 {y}Q80 {y + 16} 134 {y - 14}", "#fff", width, opacity=".12") for y, width in bands),
            clip_path="url(#round)",
        ),
    )

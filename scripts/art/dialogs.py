"""The pictures of the small popups, and the sky behind the game's title."""

import random

from .backdrops import fade, lit
from .hub import skins, towers
from .icons import coin
from .svg import *


def sheet(width, height, *parts):
    size = f'width="{width}" height="{height}" viewBox="0 0 {width} {height}"'
    return f'<svg xmlns="http://www.w3.org/2000/svg" {size}>\n' + "\n".join(parts) + "\n</svg>\n"


def sky():
    tones = fade("sky", 0, 128, "#0a1233", "#0f1a48", "#1b2a63", "#5a3b78")
    return sheet(16, 128, tag("defs", tones), path("M0 0H16V128H0Z", fill="url(#sky)"))


def stars():
    dice = random.Random(7)
    place = lambda: dice.uniform(4, 396)
    dots = [circle(place(), place(), dice.choice((0.7, 1, 1.5)), opacity=num(dice.uniform(0.3, 0.9))) for _ in range(34)]
    return sheet(400, 400, group(*dots, fill="#cfe6ff"))


def globe(planet, tilt, ring=None, behind=()):
    """Draws a planet as it appears above the table in Brivo Bay."""
    x, y, r = 180, 124, 84
    air = lit("air", x - 28, y - 34, r * 1.65, (0, "#ffffff", 0.38), (0.3, "#ffffff", 0), (0.5, "#120c3c", 0.06), (0.78, "#120c3c", 0.5), (1, "#0a0a30", 0.8))
    inside = tag("clipPath", circle(x, y, r), id="globe")
    skin = group(*skins()[planet], transform=f"translate({x} {y}) scale({num(r / 130)}) translate(-180 -180)")
    arc = lambda far: f"M{x - 125} {y}A125 29 0 0 {far} {x + 125} {y}"
    light = lambda far: [path(arc(far), fill="none", stroke=ring, stroke_width=width, opacity=opacity) for width, opacity in (("11", ".35"), ("3", ".9"))]
    return sheet(
        360, 240, tag("defs", air + inside),
        group(*behind, *(light(1) if ring else ()), group(skin, clip_path="url(#globe)"), transform=f"rotate({tilt} {x} {y})"),
        circle(x, y, r, fill="url(#air)", stroke="#c9f6ff", stroke_width="2.5"),
        group(*light(0), transform=f"rotate({tilt} {x} {y})") if ring else "",
    )


def vaskorium():
    tail = tag("linearGradient", stops(("#1b2a63", "#9a6cff", "#ffd9f2")), id="tail")
    return globe("vaskorium", 28, behind=(
        tag("defs", tail),
        path("M190 44Q100 66 6 150Q70 140 100 156Q62 182 48 212Q100 188 132 190Q118 206 112 226Q170 212 220 180Z", fill="url(#tail)", opacity=".55"),
        group(*towers(), transform="translate(146 4) scale(.43)"),
    ))


def discs():
    disc = lambda x, y, size: group(coin(), transform=f"translate({num(x - 24 * size)} {num(y - 23 * size)}) scale({num(size)})")
    return sheet(240, 140, disc(54, 82, 2.15), disc(186, 82, 2.15), disc(120, 66, 3))


def draw():
    # Vaskorium, a planet that is only announced so far, is also shown in a popup that is downloaded.
    return {"sky": sky(), "stars": stars(), "drennos": globe("drennos", -12, "#ffd9a0"), "vellumor": globe("vellumor", 16, "#7dffb0"),
            "vaskorium": vaskorium(), "discs": discs(),
            "../../bundles/textures/comingsoon/art/comingsoon/QV_Cooming_soon_Vaskorium": vaskorium()}

"""The pictures of the small popups, and the sky behind the game's name."""

import random

from .backdrops import fade, lit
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


def ringed_planet(ground, tones, edge, standing, surface, ring):
    """A globe and what stands on it, between the far and the near half of its ring."""
    light = dict(fill="none", stroke=ring, stroke_linecap="round")
    behind, before = "M28 160C14 128 304 50 332 86", "M332 86C346 120 56 196 28 160"
    inside = tag("clipPath", circle(180, 122, 88), id="globe")
    return sheet(
        360, 240, tag("defs", lit(ground, 148, 84, 140, *tones) + inside),
        path(behind, stroke_width="12", opacity=".2", **light), path(behind, stroke_width="3", opacity=".7", **light),
        *standing, circle(180, 122, 88, fill=f"url(#{ground})", stroke=edge, stroke_width="2.5"),
        group(*surface, clip_path="url(#globe)"),
        path(before, stroke_width="16", opacity=".3", **light), path(before, stroke_width="4", **light),
    )


def glass_tree(angle, height):
    top = 34 - height
    return group(
        path(f"M172 38L175 {top + 10}L180 {top}L185 {top + 10}L188 38Z", fill="#bff6ff", stroke="#2a6f9c", stroke_width="2", stroke_linejoin="round"),
        path(f"M180 {top + 3}L184 {top + 11}L186 36H180Z", fill="#6fc4ea"),
        transform=f"rotate({angle} 180 122)",
    )


def vellumor():
    trees = [glass_tree(angle, height) for angle, height in ((-58, 16), (-44, 26), (-30, 18), (24, 20), (38, 30), (52, 17), (128, 18), (142, 24))]
    fields = [
        path("M86 104Q130 80 168 100T274 84V104Q222 130 172 118T86 126Z", fill="#ffffff", opacity=".35"),
        path("M86 160Q140 146 186 164T274 150V170Q226 196 178 180T86 180Z", fill="#1b2a63", opacity=".22"),
    ]
    return ringed_planet("ice", ("#f0fdff", "#8fd8f2", "#3f7fc0", "#1b2a63"), "#bff6ff", trees, fields, "#7dffb0")


def brass_pillar(angle, height):
    top = 36 - height
    edge = dict(stroke="#6b3413", stroke_width="2", stroke_linejoin="round")
    return group(
        path(f"M174 40V{top}H186V40Z", fill="#ffb51f", **edge), path(f"M170 {top - 5}H190V{top + 2}H170Z", fill="#fff3a0", **edge),
        transform=f"rotate({angle} 180 122)",
    )


def mesa(angle, height, width):
    top = 36 - height
    return group(
        path(f"M{180 - width} 44L{184 - width} {top}H{176 + width}L{180 + width} 44Z", fill="#c4624a", stroke="#5a2436", stroke_width="2", stroke_linejoin="round"),
        path(f"M{186 - width} {top + 3.5}H{174 + width}", stroke="#ffd2a0", stroke_width="2.5", stroke_linecap="round"),
        transform=f"rotate({angle} 180 122)",
    )


def drennos():
    dunes = [
        path("M86 88Q130 66 176 86T274 74V98Q222 116 170 100T86 112Z", fill="#ffe2b4", opacity=".5"),
        path("M86 140Q138 124 186 142T274 130V144Q226 166 178 154T86 158Z", fill="#8c3b34", opacity=".35"),
        path("M86 184Q140 172 190 186T274 176V190Q226 208 178 200T86 202Z", fill="#ffe2b4", opacity=".25"),
        *(circle(x, y, r, fill="#7c3038", opacity=".4") for x, y, r in ((214, 118, 9), (142, 174, 7), (232, 166, 5))),
    ]
    ruins = [mesa(*place) for place in ((-50, 20, 16), (30, 14, 19), (132, 14, 13))] + [brass_pillar(*place) for place in ((-24, 20), (-13, 12), (52, 16))]
    return ringed_planet("sand", ("#ffe9c4", "#f0a66c", "#b4553f", "#3a1f4e"), "#ffe2b4", ruins, dunes, "#ffd9a0")


def vaskorium():
    tones = lit("rock", 204, 118, 110, "#d9c6ff", "#8a68c8", "#3a2a6e")
    tail = tag("linearGradient", stops(("#1b2a63", "#9a6cff", "#ffd9f2")), id="tail")
    line = dict(stroke="#20154a", stroke_width="2.5", stroke_linejoin="round")
    towers = []
    for x, top, width in ((178, 66, 24), (254, 58, 24), (210, 36, 36)):
        towers.append(path(f"M{x} 120V{top}L{x + width / 2} {top - 26}L{x + width} {top}V120Z", fill="#b59cf0", **line))
        towers.append(path(f"M{x - 3} {top}L{x + width / 2} {top - 28}L{x + width + 3} {top}Z", fill="#5a3b9e", **line))
        towers.append(circle(x + width / 2, top + 16, 4.5, fill="#ffb51f"))
    return sheet(
        360, 240, tag("defs", tones + tail),
        path("M214 92Q110 70 10 84Q80 108 110 126Q60 130 22 150Q90 160 120 178Q90 190 66 212Q150 228 226 220Z", fill="url(#tail)", opacity=".55"),
        *towers,
        path("M228 92L276 104L298 148L284 196L238 222L186 210L158 166L170 114Z", fill="url(#rock)", **line),
        *[circle(x, y, r, fill="#3a2a6e", opacity=".45") for x, y, r in ((196, 176, 11), (264, 182, 8), (262, 130, 7))],
        path("M216 160V140a12 12 0 0 1 24 0V160Z", fill="#ffb51f", **line),
    )


def discs():
    def disc(x, y, r):
        return group(
            circle(x, y + 4, r, fill="#04101f", opacity=".4"),
            circle(x, y, r, fill="url(#gold)", stroke="#7a3a05", stroke_width="3"),
            circle(x, y, r * 0.72, fill="none", stroke="#fff3a0", stroke_width="2", opacity=".8"),
            circle(x, y, r * 0.48, fill="none", stroke="#b3560a", stroke_width="2", stroke_dasharray="10 6", opacity=".7"),
            circle(x, y, r * 0.2, fill="#123a72", stroke="#7a3a05", stroke_width="2.5"),
        )

    gold = tag("linearGradient", stops(("#fff3a0", "#ffb51f", "#b3560a")), id="gold", x2="0", y2="1")
    return sheet(240, 140, tag("defs", gold), disc(54, 84, 42), disc(186, 84, 42), disc(120, 66, 58))


def draw():
    # The planet that is only announced is also shown by a popup that comes with a download.
    return {"sky": sky(), "stars": stars(), "drennos": drennos(), "vellumor": vellumor(), "vaskorium": vaskorium(), "discs": discs(),
            "../../bundles/textures/comingsoon/art/comingsoon/QV_Cooming_soon_Vaskorium": vaskorium()}

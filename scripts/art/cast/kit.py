"""The common style of all puppets: lit shapes with a dark rim, large eyes, and one thing that glows.

A puppet is drawn in an area of 200 by 200 units, with its feet at (100, 190), and looks to the right. Paths only use
the commands M, L, Q, C and Z, so that their bounds can be derived from their numbers.
"""

import math
import re
from dataclasses import dataclass, field

from .. import svg
from ..palette import GOLD, LIGHT

FEET = (100, 190)
RIM = 2.6
INK = "#171b3d"
AMBER, MINT, ROSE = "#ffc23d", "#7dffc8", "#ff8fc0"

# (light, base, dark, rim)
SHELL = ("#ffffff", "#dfebf9", "#8fa8d0", "#2b426f")
TEAL = ("#a8fff0", "#2fcdc0", "#128a94", "#0a4150")
YELLOW = (*GOLD[:2], "#dd8410", "#6f3606")
BRASS = ("#ffe6a8", "#dca549", "#a36824", "#52300f")
VIOLET = ("#e3c8ff", "#ad7cf0", "#7444c4", "#331a6b")
ORANGE = ("#ffc98f", "#ff8a38", "#d9561a", "#6b240a")
CORAL = ("#ffb9a3", "#f56a55", "#c03a3e", "#5e1524")
PINK = ("#ffe3ec", "#ffadc6", "#e8749f", "#74274f")
PLUM = ("#f7a8e0", "#d455b0", "#93308a", "#47144c")
GREEN = ("#d2ffa8", "#6fd35f", "#2f9450", "#14472f")
BLUE = ("#a6d4ff", "#5590e8", "#3156b0", "#172866")
NAVY = ("#5f70ad", "#36427c", "#222a58", "#0e1230")
STEEL = ("#dbe5f5", "#9aa9c6", "#66759a", "#28314f")
CREAM = ("#fffdf2", "#ffeec9", "#e0bd8c", "#63432a")
BROWN = ("#dcab86", "#ad7552", "#7a4a38", "#3b211c")
ICE = ("#f0ffff", "#9deeff", "#52b4e6", "#1c5585")


@dataclass
class Stroke:
    """Part of a drawing, with its bounding points and the gradients that it needs."""

    text: str
    points: list
    defs: dict = field(default_factory=dict)


def around(d, room):
    numbers = [float(number) for number in re.findall(r"-?[\d.]+", d)]
    return [(x + side, y + side) for x, y in zip(numbers[::2], numbers[1::2]) for side in (-room, room)]


def together(*strokes):
    return Stroke(
        "".join(each.text for each in strokes),
        [point for each in strokes for point in each.points],
        {name: text for each in strokes for name, text in each.defs.items()},
    )


def placed(d, x, y, angle=0, flip=1):
    """Returns a path that was drawn around the origin, mirrored if requested, rotated clockwise and moved to this
    position."""
    cos, sin = math.cos(math.radians(angle)), math.sin(math.radians(angle))

    def moved(found):
        own_x, own_y = float(found[1]) * flip, float(found[2])
        return f"{svg.num(x + own_x * cos - own_y * sin)} {svg.num(y + own_x * sin + own_y * cos)}"

    return re.sub(r"(-?[\d.]+) (-?[\d.]+)", moved, d)


def oval(x, y, rx, ry=None):
    ry = ry or rx
    a, b = rx * 0.5523, ry * 0.5523
    points = [x - rx, y, x - rx, y - b, x - a, y - ry, x, y - ry, x + a, y - ry, x + rx, y - b, x + rx, y]
    points += [x + rx, y + b, x + a, y + ry, x, y + ry, x - a, y + ry, x - rx, y + b, x - rx, y]
    return ("M{} {}" + "C{} {} {} {} {} {}" * 4 + "Z").format(*map(svg.num, points))


def block(x, y, w, h, r):
    points = [x + r, y, x + w - r, y, x + w, y, x + w, y + r, x + w, y + h - r, x + w, y + h, x + w - r, y + h]
    points += [x + r, y + h, x, y + h, x, y + h - r, x, y + r, x, y, x + r, y]
    return ("M{} {}" + "L{} {}Q{} {} {} {}" * 4 + "Z").format(*map(svg.num, points))


def shape(d, tone, rim=RIM):
    name = "t" + tone[1][1:]
    text = svg.path(d, fill=f"url(#{name})", stroke=tone[3], stroke_width=svg.num(rim), stroke_linejoin="round")
    return Stroke(text, around(d, rim), {name: svg.vertical(name, tone[0], (0.42, tone[1], 1), tone[2])})


def flat(d, colour, opacity=None):
    return Stroke(svg.path(d, fill=colour, opacity=opacity), around(d, 0))


def line(d, colour, width=2.4, opacity=None):
    return Stroke(svg.line(d, colour, width, opacity=opacity), around(d, width / 2))


def limb(d, tone, width):
    return together(line(d, tone[3], width + 2 * RIM - 0.6), line(d, tone[1], width))


def gloss(x, y, rx, ry):
    """Draws the reflection of light from above on a round object."""
    ends = [x - rx * 0.68, y - ry * 0.4, x - rx * 0.5, y - ry * 0.76, x - rx * 0.08, y - ry * 0.8]
    return line("M{} {}Q{} {} {} {}".format(*map(svg.num, ends)), "#fff", min(4.5, rx / 6), 0.6)


def ball(x, y, rx, ry, tone):
    return together(shape(oval(x, y, rx, ry), tone), gloss(x, y, rx, ry))


def halo(x, y, r, colour):
    name = "h" + colour[1:]
    gradient = svg.radial(name, (0, colour, 0.85), (0.45, colour, 0.35), (1, colour, 0))
    return Stroke(svg.circle(x, y, r, fill=f"url(#{name})"), around(oval(x, y, r), 0), {name: gradient})


def lamp(x, y, r, colour=LIGHT):
    return together(halo(x, y, r * 2.6, colour), flat(oval(x, y, r), colour), flat(oval(x, y, r * 0.6), "#fff"))


def bead(x, y, r=6):
    """Draws a dark eye."""
    return together(
        flat(oval(x, y, r * 0.86, r * 1.08), INK),
        flat(oval(x - r * 0.22, y - r * 0.4, r * 0.34), "#fff"),
        flat(oval(x + r * 0.3, y + r * 0.42, r * 0.16), "#fff", 0.7),
    )


def eye(x, y, r, tone):
    """Draws a white eye that looks ahead."""
    return together(
        flat(oval(x, y, r + 2), tone[3]), flat(oval(x, y, r), "#fff"), bead(x + r * 0.22, y + r * 0.05, r * 0.62)
    )


def smile(x, y, width, colour=INK):
    return line(f"M{x - width / 2} {y}Q{x} {y + width * 0.55} {x + width / 2} {y}", colour, 2.4)


def blush(x, y, r=6):
    return flat(oval(x, y, r, r * 0.62), "#ff6f91", 0.45)


def glass(d):
    return together(flat(d, "#bff3ff", 0.2), line(d, "#1c5585", 4.4), line(d, "#c9f6ff", 1.8))


# Each joint and its parent.
JOINTS = {
    "LegBack": "Figure",
    "LegFront": "Figure",
    "Body": "Figure",
    "Tail": "Body",
    "ArmBack": "Body",
    "ArmFront": "Body",
    "Head": "Body",
    "Crest": "Head",
    "Eyes": "Head",
}


@dataclass
class Part:
    joint: str
    at: tuple
    drawing: Stroke
    spin: float = 0  # turns per second, for parts that always rotate
    shut: bool = False  # has no height until an animation clip opens it

    def parent(self):
        return JOINTS.get(self.joint) or self.joint.rpartition("/")[0]


def part(joint, at, *strokes, spin=0, shut=False):
    """Creates a part that rotates around this point. A joint such as "Eyes/Sad" is only moved by this puppet's own
    animation clips."""
    assert joint.partition("/")[0] in JOINTS
    return Part(joint, at, together(*strokes), spin, shut)


@dataclass
class Puppet:
    name: str
    parts: tuple  # from back to front
    animator: str = "animators/puppet"
    spares: tuple = ()  # parts that a scene may use to replace others


def puppet(name, *parts, **more):
    return Puppet(name, parts, **more)


def posed(parts, **angles):
    """Draws a still picture. Each named joint rotates everything attached to it, in degrees clockwise."""

    def turned(each):
        text, joint = each.drawing.text, each
        while joint:
            if angle := angles.get(joint.joint):
                text = svg.group(text, transform=f"rotate({angle} {joint.at[0]} {joint.at[1]})")
            joint = next((other for other in parts if other.joint == joint.parent()), None)
        return Stroke(text, each.drawing.points, each.drawing.defs)

    return together(*(turned(each) for each in parts if not each.shut))

"""Helpers for writing SVG: numbers, gradients, and outlines that can be inset."""

import math
import re


def num(value):
    text = f"{value:.2f}".rstrip("0").rstrip(".")
    return "0" if text == "-0" else text


def attributes(values):
    return "".join(
        f' {key.rstrip("_").replace("_", "-")}="{num(value) if isinstance(value, float) else value}"'
        for key, value in values.items()
        if value is not None
    )


def tag(name, *content, **values):
    inner = "".join(content)
    return f"<{name}{attributes(values)}>{inner}</{name}>" if inner else f"<{name}{attributes(values)}/>"


def path(d, **values):
    return tag("path", d=d, **values)


def line(d, colour, width, **values):
    """Draws an open or closed line with round ends and corners."""
    return path(
        d,
        fill="none",
        stroke=colour,
        stroke_width=num(width),
        stroke_linecap="round",
        stroke_linejoin="round",
        **values,
    )


def circle(x, y, r, **values):
    return tag("circle", cx=num(x), cy=num(y), r=num(r), **values)


def ellipse(x, y, rx, ry, **values):
    return tag("ellipse", cx=num(x), cy=num(y), rx=num(rx), ry=num(ry), **values)


def rect(x, y, w, h, r=0, **values):
    return tag("rect", x=num(x), y=num(y), width=num(w), height=num(h), rx=num(r) if r else None, **values)


def group(*content, **values):
    return tag("g", *content, **values)


def stops(colours):
    """Returns the stops of a gradient. Each is a colour, or (offset, colour, opacity). Colours without an offset are
    spaced evenly."""
    out = []
    for index, colour in enumerate(colours):
        offset, value, opacity = (
            colour if isinstance(colour, tuple) else (index / (len(colours) - 1), colour, 1)
        )
        out.append(
            tag(
                "stop",
                offset=num(offset),
                stop_color=value,
                stop_opacity=None if opacity == 1 else num(opacity),
            )
        )
    return "".join(out)


def vertical(name, *colours, **values):
    return tag("linearGradient", stops(colours), id=name, x1="0", y1="0", x2="0", y2="1", **values)


def horizontal(name, *colours, **values):
    return tag("linearGradient", stops(colours), id=name, x1="0", y1="0", x2="1", y2="0", **values)


def radial(name, *colours, cx=0.5, cy=0.5, r=0.5, **values):
    return tag("radialGradient", stops(colours), id=name, cx=num(cx), cy=num(cy), r=num(r), **values)


def blur(name, deviation, room=0.5, only_upright=False):
    """Returns a blur filter. Shapes that reach the left or right edge of the picture fade there, unless the blur is
    only vertical."""
    side = num(-room), num(1 + 2 * room)
    return tag(
        "filter",
        tag("feGaussianBlur", stdDeviation=("0 " if only_upright else "") + num(deviation)),
        id=name,
        x=side[0],
        y=side[0],
        width=side[1],
        height=side[1],
    )


def clip(name, *content):
    return tag("clipPath", *content, id=name)


def document(width, height, defs, *content):
    """Returns a complete SVG file, with one drawing step per line. Unused definitions are left out."""
    drawn = "".join([*defs, *content])
    defs = [entry for entry in defs if "url(#" + re.search(' id="(.+?)"', entry)[1] + ")" in drawn]
    lines = [
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{num(width)}" height="{num(height)}" '
        f'viewBox="0 0 {num(width)} {num(height)}">'
    ]
    if defs:
        lines += ["<defs>", *defs, "</defs>"]
    return "\n".join([*lines, *(step for step in content if step), "</svg>"]) + "\n"


class Outline:
    """A closed polygon with rounded corners. Its sides stay parallel when it is inset."""

    def __init__(self, points, radius, dent=None):
        self.points, self.radius, self.dent = points, radius, radius if dent is None else dent

    def corners(self, inset=0):
        """Returns the sharp corners, clockwise on the screen, moved inwards by the inset."""
        count, moved = len(self.points), []
        for index in range(count):
            (ax, ay), (bx, by), (cx, cy) = (self.points[(index + step) % count] for step in (-1, 0, 1))
            ux, uy = unit(bx - ax, by - ay)
            vx, vy = unit(cx - bx, cy - by)
            reach = inset / (1 + ux * vx + uy * vy)
            moved.append((bx + reach * (-uy - vy), by + reach * (ux + vx)))
        return moved

    def path(self, inset=0):
        points, out = self.corners(inset), []
        count = len(points)
        for index in range(count):
            a, b, c = (points[(index + step) % count] for step in (-1, 0, 1))
            u, v = unit(b[0] - a[0], b[1] - a[1]), unit(c[0] - b[0], c[1] - b[1])
            turn = math.atan2(u[0] * v[1] - u[1] * v[0], u[0] * v[0] + u[1] * v[1])
            radius = max(self.radius - inset * 0.8, 0.6) if turn > 0 else self.dent + inset
            room = min(math.dist(a, b), math.dist(b, c)) * 0.48
            cut = min(radius * math.tan(abs(turn) / 2), room)
            radius = cut / math.tan(abs(turn) / 2)
            start, end = (b[0] - u[0] * cut, b[1] - u[1] * cut), (b[0] + v[0] * cut, b[1] + v[1] * cut)
            out.append(
                f"{'L' if out else 'M'}{num(start[0])} {num(start[1])}"
                f"A{num(radius)} {num(radius)} 0 0 {int(turn > 0)} {num(end[0])} {num(end[1])}"
            )
        return "".join(out) + "Z"


class Disc:
    """A circular outline."""

    def __init__(self, x, y, radius):
        self.x, self.y, self.radius = x, y, radius

    def path(self, inset=0):
        r = num(self.radius - inset)
        left, right, y = num(self.x - self.radius + inset), num(self.x + self.radius - inset), num(self.y)
        return f"M{left} {y}A{r} {r} 0 0 1 {right} {y}A{r} {r} 0 0 1 {left} {y}Z"


class Drop:
    """The outline of a falling drop, with a soft tip."""

    def __init__(self, x, y, radius, height):
        self.x, self.y, self.radius, self.height = x, y, radius, height

    def path(self, inset=0):
        r = self.radius - inset
        h = self.height * r / self.radius
        x, y = self.x, self.y
        side = r * 0.985
        return (
            f"M{num(x - side)} {num(y - r * .17)}C{num(x - r * .86)} {num(y - r * .72)} {num(x - r * .36)} "
            f"{num(y - h * .74)} {num(x - r * .13)} {num(y - h * .96)}Q{num(x)} {num(y - h * 1.05)} "
            f"{num(x + r * .13)} {num(y - h * .96)}C{num(x + r * .36)} {num(y - h * .74)} {num(x + r * .86)} "
            f"{num(y - r * .72)} {num(x + side)} {num(y - r * .17)}A{num(r)} {num(r)} 0 1 1 {num(x - side)} "
            f"{num(y - r * .17)}Z"
        )


def unit(x, y):
    length = math.hypot(x, y) or 1
    return x / length, y / length


def ring(x, y, radius, count, turn=0, inner=None):
    """Returns points on a circle, starting at the top. With an inner radius, they are the points of a star."""
    steps = count * 2 if inner else count
    out = []
    for step in range(steps):
        angle = math.radians(-90 + turn + 360 * step / steps)
        reach = inner if inner and step % 2 else radius
        out.append((x + reach * math.cos(angle), y + reach * math.sin(angle)))
    return out


def box(x, y, w, h):
    return [(x, y), (x + w, y), (x + w, y + h), (x, y + h)]


def quarter(kind, fill, edge, fine, room=3):
    """Draws the top left quarter of a cell, for a surface that spans several cells.

    Kinds: rounded (a corner of the surface), border (its left edge), normal (inside), corner (an inner corner).
    """
    half, inner = 31, room + 3

    def side(at):
        return {
            "rounded": f"M{half} {at}H{room + 13}A{room + 13 - at} {room + 13 - at} 0 0 0 {at} {room + 13}V{half}",
            "border": f"M{at} 0V{half}",
            "corner": f"M0 {at}A{at} {at} 0 0 0 {at} 0",
        }[kind]

    if kind == "normal":
        return [rect(0, 0, half, half, fill=fill)]
    rest = {"rounded": f"H{half}Z", "border": f"H{half}V0Z", "corner": f"H{half}V{half}H0Z"}[kind]
    return [
        path(side(room) + rest, fill=fill),
        path(side(inner), fill="none", stroke=fine, stroke_width="1.4"),
        path(side(room), fill="none", stroke=edge, stroke_width="2.6"),
    ]

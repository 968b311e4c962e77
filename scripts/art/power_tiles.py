"""Power tiles: larger and whiter than any gem, each with a shape that shows where it hits.

All of them are drawn around (0, 0). The lights behind them are white, and tinted in the game.
"""

from .palette import *
from .svg import *
from .gems import C, OUTLINES, body, defs, face

SIZE = 72
# The y position of each gem's centre, and the scale at which a copy looks as large as the others.
HEART = {"yellow": (32, 1), "violet": (33.5, 1.04), "pale": (32, 1.04), "orange": (29.5, 0.96)}
WHEEL = ["red", "orange", "yellow", "green", "pale", "blue", "violet"]
ANY_RIM = "#160f45"


def picture(more, *steps, size=SIZE, scale=0.9):
    place = f"translate({num(size / 2)} {num(size / 2)}) scale({num(scale)})"
    return document(size, size, more, group(*steps, transform=place))


def turned(degrees, *steps):
    return group(*steps, transform=f"rotate({num(degrees)})")


def centred(colour, scale, *steps):
    """Moves a drawing in a gem's cell so that the gem's centre is at (0, 0)."""
    y, growth = HEART.get(colour, (29.5, 1))
    return group(*steps, transform=f"scale({num(scale * growth)}) translate({-C} {num(-y)})")


def emblem(colour, scale):
    """Draws the gem's outline in bright white, so that players can recognise the colour by its shape."""
    light, _, dark, _ = TILES[colour]
    shape = OUTLINES[colour]
    return centred(
        colour,
        scale,
        path(shape.path(), fill="#fff", stroke=dark, stroke_width=num(1.1 / scale), stroke_linejoin="round"),
        path(shape.path(9), fill=light, opacity=".75"),
    )


def twinkle(x, y, r, **values):
    w = r * 0.14
    d = f"M0 {num(-r)}Q{num(w)} {num(-w)} {num(r)} 0Q{num(w)} {num(w)} 0 {num(r)}Q{num(-w)} {num(w)} {num(-r)} 0Q{num(-w)} {num(-w)} 0 {num(-r)}Z"
    return path(d, fill="#fff", transform=f"translate({num(x)} {num(y)})", **values)


def spark(r):
    """Draws a thick white star with a dark rim, in place of a gem's outline."""
    star = Outline(ring(0, 0, r, 4, inner=r * 0.42), 1.2).path()
    return inked(star, "#fff", ANY_RIM, 2.4)


def inked(d, fill, rim, width=1.6):
    return path(d, fill=fill, stroke=rim, stroke_width=num(width), stroke_linejoin="round")


def double_arrow(upright, light, halo, rim):
    """Returns the definitions and the drawing of the beam between two arrowheads that all line tiles have."""
    head = Outline([(18.5, -15), (36, 0), (18.5, 15), (22.5, 0)], 1.6, 2).path()
    more = [horizontal("head", light, (0.45, "#fff", 1), "#fff"), blur("soft", 2), blur("beam", 1.8, 1.5)]
    half = [
        path(head, fill=halo, stroke=halo, stroke_width="4", filter="url(#soft)"),
        inked(head, "url(#head)", rim),
    ]
    return more, turned(
        90 if upright else 0,
        rect(-25, -4.5, 50, 9, fill=light, filter="url(#beam)"),
        rect(-25, -3.4, 50, 6.8, fill="#fff", stroke=rim, stroke_width="1.2", stroke_opacity=".8"),
        *half,
        turned(180, *half),
        rect(-26, -2.7, 52, 5.4, fill="#fff"),
    )


def arrow(colour, upright):
    light, base, _, rim = TILES[colour]
    more, arrows = double_arrow(upright, light, base, rim)
    return picture(defs(colour) + more, centred(colour, 1.02, *body(colour), *face(colour, middle=False)), arrows)


def core(colour):
    """Returns the definitions and the drawing of a coloured ball in a white ring."""
    light, base, dark, rim = TILES[colour]
    more = [
        radial("ball", light, (0.5, base, 1), (0.85, base, 1), dark, cy=0.46, r=0.54),
        vertical("steel", "#fff", (0.55, "#fff", 1), "#a9c0e6"),
        vertical("gloss", (0, "#fff", 0.75), (1, "#fff", 0)),
        vertical("spike", "#fff", (0.45, light, 1), base),
        blur("soft", 2.2),
    ]
    steps = [
        circle(0, 0, 24, fill="url(#steel)", stroke=rim, stroke_width="1.5"),
        circle(0, 0, 20, fill="url(#ball)", stroke=rim, stroke_width="1.4"),
        ellipse(0, -11.5, 12, 6.5, fill="url(#gloss)"),
    ]
    return more, steps


def spikes(colour, straight, diagonal):
    """Draws a spike towards each of the eight neighbours."""
    _, base, _, rim = TILES[colour]
    shapes = [
        (45 * index, Outline([(0, -(diagonal if index % 2 else straight)), (8.6, -20), (-8.6, -20)], 1.2).path())
        for index in range(8)
    ]
    halo = [turned(angle, path(shape, fill=base, stroke=base, stroke_width="4")) for angle, shape in shapes]
    return [
        group(*halo, filter="url(#soft)"),
        *(turned(angle, inked(shape, "url(#spike)", rim, 1.4)) for angle, shape in shapes),
    ]


def bomb(colour):
    more, ball = core(colour)
    return picture(
        more,
        *spikes(colour, 34.5, 39),
        *ball,
        circle(0, 0, 11.5, fill="#fff", opacity=".7", filter="url(#soft)"),
        emblem(colour, 0.44),
    )


def timebomb(colour):
    """Draws what a bomb leaves behind: the same core, with a clock hand that has nearly completed its turn."""
    more, ball = core(colour)
    rim = TILES[colour][3]
    ticks = "".join(f"M{num(x * 21.4)} {num(y * 21.4)}L{num(x * 23)} {num(y * 23)}" for x, y in ring(0, 0, 1, 12))
    sweep = "M0 -15A15 15 0 1 1 -13 -7.5"
    return picture(
        more,
        *spikes(colour, 30, 32),
        *ball,
        line(ticks, rim, 1.5),
        line(sweep, rim, 5.4, opacity=".75"),
        line(sweep, "#fff", 3),
        inked("M-17.4 -8.4L-9.4 -13.6L-8.8 -4Z", "#fff", rim, 1),
        emblem(colour, 0.3),
    )


def shard(colour, width, top, bottom):
    """Returns the outline and the drawing of a cut crystal with three visible faces."""
    rim = TILES[colour][3] if colour in TILES else ANY_RIM
    w, n, up, down = num(width), num(width * 0.5), num(top + width * 1.05), num(bottom - width * 0.9)
    outer = f"M0 {top}L{w} {up}V{down}L0 {bottom}L-{w} {down}V{up}Z"
    return outer, [
        inked(outer, rim, rim, 4.4),
        path(f"M0 {top}L-{n} {up}V{down}L0 {bottom}L-{w} {down}V{up}Z", fill="url(#left)"),
        path(f"M0 {top}L{n} {up}V{down}L0 {bottom}L-{n} {down}V{up}Z", fill="url(#front)"),
        path(f"M0 {top}L{w} {up}V{down}L0 {bottom}L{n} {down}V{up}Z", fill="url(#right)"),
        path(f"M0 {top}L{n} {up}H-{n}Z", fill="#fff", opacity=".6"),
        line(f"M0 {top}L{n} {up}V{down}L0 {bottom}L-{n} {down}V{up}ZM-{w} {up}H{w}M-{w} {down}H{w}", "#fff", 0.8, opacity=".6"),
        line(outer, "#fff", 1.7),
    ]


def crystal(colour):
    """Draws a large crystal between two splinters."""
    light, base, dark, _ = TILES[colour]
    more = [
        vertical("left", "#fff", (0.4, light, 1), base),
        vertical("front", light, (0.4, base, 1), base),
        vertical("right", base, dark),
        blur("soft", 2),
    ]
    outer, large = shard(colour, 16, -33, 31)
    edge, small = shard(colour, 9, -22, 20)
    sides = [f"translate({side * 17} 7) rotate({side * 40})" for side in (-1, 1)]
    halo = [path(outer), *(path(edge, transform=side) for side in sides)]
    return picture(
        more,
        group(*halo, fill=base, stroke=base, stroke_width="8", filter="url(#soft)"),
        *(group(*small, transform=side) for side in sides),
        *large,
        emblem(colour, 0.36),
        twinkle(-22, -24, 8),
        twinkle(22, -25, 5),
    )


# ---- Any colour ----
# The pictures of goals that accept any colour: the same shapes, with all colours in them and without a gem's
# outline.


def sweep(name, *colours, upright=False):
    """Returns a gradient through these colours."""
    shades = [TILES[colour][1] for colour in colours]
    return (vertical if upright else horizontal)(name, *shades)


def any_arrow(upright):
    more, arrows = double_arrow(upright, "#fff", "#fff", ANY_RIM)
    return picture(
        [sweep("ball", *WHEEL), vertical("gloss", (0, "#fff", 0.7), (1, "#fff", 0)), *more],
        circle(0, 0, 27, fill="url(#ball)", stroke=ANY_RIM, stroke_width="2"),
        circle(0, 0, 23, fill="none", stroke="#fff", stroke_width="1.6", opacity=".7"),
        ellipse(0, -14, 16, 8, fill="url(#gloss)"),
        arrows,
    )


def any_bomb(reach=(34.5, 39), steps=()):
    more = [radial("ball", "#fff", (0.6, "#eef4ff", 1), "#a9b8dc", cy=0.4, r=0.6), blur("soft", 2.2)]
    spikes = []
    for index in range(8):
        colour = WHEEL[index % len(WHEEL)]
        more.append(vertical(f"spike{index}", TILES[colour][0], TILES[colour][1]))
        shape = Outline([(0, -reach[index % 2]), (8.6, -20), (-8.6, -20)], 1.2).path()
        spikes.append(turned(45 * index, inked(shape, f"url(#spike{index})", ANY_RIM, 1.4)))
    return picture(
        more,
        circle(0, 0, 31, fill="#fff", opacity=".8", filter="url(#soft)"),
        *spikes,
        circle(0, 0, 24, fill="url(#ball)", stroke=ANY_RIM, stroke_width="1.5"),
        *(steps or [spark(17)]),
    )


def any_timebomb():
    sweep_of_hand = "M0 -15A15 15 0 1 1 -13 -7.5"
    return any_bomb(
        (30, 32),
        [
            line(sweep_of_hand, ANY_RIM, 4),
            inked("M-17.4 -8.4L-9.4 -13.6L-8.8 -4Z", ANY_RIM, ANY_RIM, 1),
            spark(9),
        ],
    )


def any_crystal():
    """Draws a crystal with a different colour on every face."""
    more = [
        vertical("left", TILES["red"][0], TILES["red"][1]),
        vertical("front", "#fff7cf", (0.5, TILES["yellow"][1], 1), TILES["orange"][1]),
        vertical("right", TILES["green"][0], TILES["green"][1]),
        vertical("violet", TILES["violet"][0], TILES["violet"][1]),
        vertical("blue", TILES["blue"][0], TILES["blue"][1]),
        blur("soft", 2),
    ]
    outer, large = shard("any", 16, -33, 31)
    edge, small = shard("any", 9, -22, 20)
    sides = [(f"translate({side * 17} 7) rotate({side * 40})", tone) for side, tone in ((-1, "violet"), (1, "blue"))]
    halo = [path(outer), *(path(edge, transform=side) for side, _ in sides)]
    return picture(
        more,
        group(*halo, fill="#fff", stroke="#fff", stroke_width="6", filter="url(#soft)"),
        *(
            group(inked(edge, ANY_RIM, ANY_RIM, 4.4), path(edge, fill=f"url(#{tone})"), *small[4:], transform=side)
            for side, tone in sides
        ),
        *large,
        spark(13),
        twinkle(-22, -24, 8),
        twinkle(22, -25, 5),
    )


def blades():
    """Returns the definitions and the drawing of a whirl of all colours."""
    step, more, steps = 360 / len(WHEEL), [], []
    (x1, y1), (x2, y2) = ring(0, 0, 24, len(WHEEL))[:2]
    (a1, b1), (a2, b2) = ring(0, 0, 16, len(WHEEL), turn=-52)[:2]
    blade = f"M0 0Q{num(a1)} {num(b1)} {num(x1)} {num(y1)}A24 24 0 0 1 {num(x2)} {num(y2)}Q{num(a2)} {num(b2)} 0 0Z"
    for index, colour in enumerate(WHEEL):
        light, base, _, _ = TILES[colour]
        shades = "#fff", (0.2, light, 1), (0.5, base, 1), base
        more.append(radial(colour, *shades, cx=0, cy=0, r=27, gradientUnits="userSpaceOnUse"))
        steps.append(turned(step * index, path(blade, fill=f"url(#{colour})", stroke="#160f45", stroke_width="1.3")))
    return more, steps


def satellites():
    """Returns a gem of each colour, arranged along the rim."""
    steps = []
    for colour, (x, y) in zip(WHEEL, ring(0, 0, 28.6, len(WHEEL))):
        light, base, _, rim = TILES[colour]
        shape = OUTLINES[colour]
        gem = centred(
            colour,
            0.21,
            inked(shape.path(), rim, rim, 13),
            inked(shape.path(), base, "#fff", 4),
            path(shape.path(14), fill=light),
        )
        steps.append(group(gem, transform=f"translate({num(x)} {num(y)})"))
    return steps


def whirl():
    """Returns the definitions and the drawing of the colour bomb's centre. In the game, a copy of it rotates."""
    more, steps = blades()
    return more + [blur("soft", 2.2)], [
        circle(0, 0, 21, fill="#160f45"),
        group(*steps, transform="scale(.87)"),
        circle(0, 0, 5.5, fill="#fff", filter="url(#soft)"),
        twinkle(0, 0, 17),
    ]


def colorbomb():
    more, middle = whirl()
    more.append(vertical("gold", "#fffbe0", (0.35, GOLD[0], 1), (0.7, GOLD[1], 1), GOLD[2]))
    return picture(
        more,
        circle(0, 0, 31, fill="#fff", filter="url(#soft)"),
        circle(0, 0, 29.5, fill="url(#gold)", stroke="#7a3c08", stroke_width="1.2"),
        circle(0, 0, 23.6, fill="#160f45", stroke="#7a3c08", stroke_width=".8"),
        *middle,
        *satellites(),
        scale=1,
    )


def rays(colours, count, scale=1):
    """Draws the rays of light behind a tile."""
    more, steps = [blur("soft", 1.1)], []
    for index, colour in enumerate(colours):
        fade = (0.35, colour, 1), (1, colour, 0)
        more.append(radial(f"ray{index}", *fade, cx=0, cy=0, r=54, gradientUnits="userSpaceOnUse"))
    for index in range(count):
        reach = 44 if index % 2 else 54
        ray = path(f"M0 0L-7 {-reach}H7Z", fill=f"url(#ray{index % len(colours)})")
        steps.append(turned(360 * index / count, ray))
    more.append(radial("halo", (0.55, "#fff", 0.6), (1, "#fff", 0)))
    return picture(more, circle(0, 0, 42, fill="url(#halo)"), group(*steps, filter="url(#soft)"), size=112 * scale, scale=scale)


def streak():
    """Draws light along a row, which ends at the edge of the cell."""
    more = [radial("far", (0.3, "#fff", 0.9), (1, "#fff", 0))]
    return picture(more, ellipse(0, 0, 40, 18, fill="url(#far)"), circle(0, 0, 36, fill="url(#far)"), size=112, scale=1)


def draw():
    more, middle = whirl()
    out = {
        "colorbomb": colorbomb(),
        "colorbomb_whirl": picture(more, *middle, size=44, scale=1),
        "aura_rays": rays(["#fff"], 16),
        "aura_colors": rays([TILES[colour][1] for colour in WHEEL], 14, 1.25),
        "aura_line": streak(),
        "any_horizontal": any_arrow(False),
        "any_vertical": any_arrow(True),
        "any_bomb": any_bomb(),
        "any_crystal": any_crystal(),
        "any_timebomb": any_timebomb(),
    }
    for colour in TILES:
        out |= {
            f"{colour}_horizontal": arrow(colour, False),
            f"{colour}_vertical": arrow(colour, True),
            f"{colour}_bomb": bomb(colour),
            f"{colour}_crystal": crystal(colour),
            f"{colour}_timebomb": timebomb(colour),
        }
    return out

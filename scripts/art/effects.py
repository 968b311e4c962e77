"""Light, shards and smoke, drawn in white so that the game can tint them."""

from .svg import *


def soft(name="light", strength=1, **values):
    """Returns a gradient that fades like light, not linearly."""
    curve = [(0, 1), (0.12, 0.86), (0.28, 0.55), (0.45, 0.28), (0.65, 0.1), (0.84, 0.025), (1, 0)]
    return radial(name, *((at, "#fff", strength * value) for at, value in curve), **values)


# The brightness of a band, from its edge to its centre line.
HALF_BAND = [(0, 0), (0.16, 0.03), (0.3, 0.13), (0.4, 0.32), (0.455, 0.8), (0.475, 1)]


def across(name, strength=1):
    """Returns the gradient of a band that is brightest along its centre line."""
    curve = HALF_BAND + [(1 - at, value) for at, value in reversed(HALF_BAND)]
    return vertical(name, *((at, "#fff", strength * value) for at, value in curve))


def spark():
    rays = "M24 2Q25.4 22.6 46 24Q25.4 25.4 24 46Q22.6 25.4 2 24Q22.6 22.6 24 2Z"
    return document(
        48,
        48,
        [soft(strength=0.7)],
        circle(24, 24, 17, fill="url(#light)"),
        path(rays, fill="#fff"),
        path(rays, fill="#fff", opacity=".6", transform="rotate(45 24 24) translate(12 12) scale(.5)"),
    )


def ring_wave():
    band = [(0.6, 0), (0.72, 0.08), (0.82, 0.3), (0.885, 0.95), (0.91, 0.95), (0.94, 0.3), (1, 0)]
    return document(
        128,
        128,
        [radial("wave", *((at, "#fff", value) for at, value in band))],
        circle(64, 64, 64, fill="url(#wave)"),
    )


def shard(points, split):
    """Draws a splinter with a light and a dark side."""
    whole = "M" + "L".join(f"{num(x)} {num(y)}" for x, y in points) + "Z"
    return document(
        24,
        24,
        [],
        path(whole, fill="#fff", stroke="#fff", stroke_width="1.4", stroke_linejoin="round"),
        path(split, fill="#000", opacity=".2"),
    )


def beam():
    return document(64, 48, [across("band")], rect(0, 0, 64, 48, fill="url(#band)"))


def comet():
    """Draws the beam with a soft tip on the right, for flying objects. The beam itself has a square end."""
    skins, seen = [], 0
    for (low, dim), (high, bright) in zip(HALF_BAND, HALF_BAND[1:]):
        for part in (0.125, 0.375, 0.625, 0.875):
            wanted = dim + (bright - dim) * (part + 0.125)
            half = 48 * (0.5 - low - (high - low) * part)
            neck, tip = 108 - 1.3 * half, 126 - 0.2 * half
            skins.append(
                path(
                    f"M-4 {num(24 - half)}H{num(neck)}A{num(tip - neck)} {num(half)} 0 0 1 {num(neck)} {num(24 + half)}H-4Z",
                    opacity=f"{(wanted - seen) / (1 - seen):.4f}",
                )
            )
            seen = wanted
    return document(128, 48, [blur("soft", 0.7, 0.1)], group(*skins, fill="#fff", filter="url(#soft)"))


def streak():
    return document(
        128,
        16,
        [
            radial("light", (0, "#fff", 0.4), (1, "#fff", 0), cx=0.8, r=0.2),
            horizontal("tail", (0, "#fff", 0), (0.7, "#fff", 0.6), (1, "#fff", 1)),
        ],
        rect(0, 0, 128, 16, fill="url(#light)"),
        path("M2 8Q80 4.6 116 5.2Q122 8 116 10.8Q80 11.4 2 8Z", fill="url(#tail)"),
    )


def smoke():
    puffs = [
        (32, 34, 22, 0.75),
        (20, 28, 15, 0.6),
        (43, 26, 16, 0.6),
        (28, 44, 14, 0.55),
        (42, 42, 13, 0.5),
        (32, 20, 13, 0.5),
    ]
    return document(
        64,
        64,
        [radial("puff", (0, "#fff", 0.8), (0.5, "#fff", 0.45), (1, "#fff", 0))],
        *(circle(x, y, r, fill="url(#puff)", opacity=num(strength)) for x, y, r, strength in puffs),
    )


def star_small():
    shape = Outline(ring(12, 12.6, 11, 5, inner=5.8), 1.8, 2)
    return document(24, 24, [], path(shape.path(), fill="#fff"))


def sights():
    """Draws crosshairs: four arcs with a tooth in each gap, and a dark edge that makes them stand out from any tile."""
    quarter = "M15.6 -29.4A33 33 0 0 1 29.4 -15.6"
    tooth = "M-6 -38H6L0 -27Z"
    turns = [f"translate(44 44) rotate({90 * i})" for i in range(4)]
    edge = [
        group(line(quarter, "#0a1233", 9), path(tooth, fill="#0a1233", stroke="#0a1233", stroke_width="6",
                                                stroke_linejoin="round"), transform=turn, opacity=".8")
        for turn in turns
    ]
    face = [
        group(line(quarter, "#fff", 5), path(tooth, fill="#fff", stroke="#fff", stroke_width="2",
                                             stroke_linejoin="round"), transform=turn)
        for turn in turns
    ]
    return document(88, 88, [], *edge, *face)


def flag():
    """Draws a round plate with a pointed foot, as the background of a small picture. It is not tinted."""
    shape = "M28 64L18.5 50.1A24 24 0 1 1 37.5 50.1Z"
    return document(
        56,
        68,
        [vertical("plate", "#123a72", "#0a1f48"), vertical("gold", "#fff3a0", "#ffb51f")],
        line(shape, "#0a1233", 7),
        path(shape, fill="url(#gold)", stroke="url(#gold)", stroke_width="3", stroke_linejoin="round"),
        circle(28, 28, 22, fill="url(#plate)"),
    )


def draw():
    return {
        "spark": spark(),
        "glow": document(96, 96, [soft()], circle(48, 48, 48, fill="url(#light)")),
        "ring": ring_wave(),
        "shard_1": shard([(4, 8), (15, 2), (21, 12), (10, 22)], "M21 12L10 22L4 8L12 13Z"),
        "shard_2": shard([(12, 2), (18, 14), (12, 22), (6, 14)], "M12 2L18 14L12 22Z"),
        "shard_3": shard([(3, 15), (13, 4), (21, 19)], "M3 15L21 19L13 13Z"),
        "beam": beam(),
        "comet": comet(),
        "streak": streak(),
        "smoke": smoke(),
        "star_small": star_small(),
        "sights": sights(),
        "flag": flag(),
    }

"""The map of Vellumor: a frozen forest of glass trees under green northern lights."""

from .landscape import *

HAZE = "#2f8296"
RIM = "#0d2650"
SNOW = vertical("snow", "#f2ffff", "#9fd4ee")
ICE = horizontal("ice", "#d9fbff", (0.45, "#74c8ee", 1), "#3466b8")
WOOD = horizontal("wood", "#b9805e", "#5d3a4e")
ALL = [SNOW, ICE, WOOD]
GLASS = {
    "teal": ("#c8fff0", "#43d6c4", "#1a6f9c"),
    "blue": ("#dff6ff", "#6ab8ff", "#2c4cb4"),
    "violet": ("#f6dcff", "#b58cff", "#4c3cae"),
}


def facet(points, middle, colour):
    """Draws a piece of glass that is light to the left of its ridge and dark to the right."""
    light, base, dark = GLASS[colour]
    top, foot = points[0], middle
    right = [top, *(p for p in points[1:] if p[0] > foot[0]), foot]
    return group(
        path(rounded(points, 3), fill=base),
        path("M" + "L".join(f"{num(x)} {num(y)}" for x, y in right) + "Z", fill=dark, opacity=".6"),
        line(
            f"M{num(top[0] - 2)} {num(top[1] + 9)}L{num(top[0] * 0.35 + points[-1][0] * 0.65 + 5)} {num(top[1] * 0.35 + points[-1][1] * 0.65)}",
            light,
            2.6,
            opacity=".9",
        ),
        line(rounded(points, 3), RIM, 2.2),
    )


def fir(colour):
    tiers = [
        facet([(0, y - h), (w, y - 8), (0.01, y), (-w, y - 8)], (0.02, y), colour)
        for y, w, h in [(-20, 46, 78), (-62, 36, 66), (-100, 25, 58)]
    ]
    return prop(104, 178, ALL, solid(rounded(box(-6, -30, 12, 31), 3), "url(#ice)", RIM, 2), *tiers)


def gem_tree(colour):
    boughs = "M0 0V-80M0 -34Q-30 -40 -32 -66M0 -44Q30 -48 32 -76"
    leaves = [
        facet([(x, y - h), (x + w, y - h * 0.4), (x, y), (x - w, y - h * 0.4)], (x, y), colour)
        for x, y, w, h in [(-32, -60, 19, 54), (32, -70, 19, 54), (0, -76, 27, 78)]
    ]
    return prop(116, 174, ALL, line(boughs, RIM, 10), line(boughs, "#a9e2f6", 5.6), *leaves, shadow=0.32)


def crystals(colour):
    shards = [
        group(
            facet([(0, -h), (w, -h + 14), (w * 0.7, 0), (-w * 0.7, 0), (-w, -h + 14)], (0, 0), colour),
            transform=f"translate({x} 0) rotate({turn})",
        )
        for x, w, h, turn in [(-13, 9, 40, -26), (14, 9, 34, 28), (0, 12, 60, 2)]
    ]
    return prop(84, 72, ALL, *shards, path("M-28 3Q-16 -9 0 -5Q16 -10 28 3Q0 8 -28 3Z", fill="url(#snow)"))


def snow_rock():
    return prop(
        92,
        58,
        ALL,
        solid(rounded([(-38, 1), (-28, -34), (8, -44), (32, -24), (40, 1)], 10), "#35589e", RIM),
        solid(
            "M-32 -22Q-30 -38 -10 -42Q16 -50 28 -32Q36 -20 26 -20Q18 -28 10 -20Q2 -14 -6 -24Q-16 -28 -22 -20Q-30 -14 -32 -22Z",
            "url(#snow)",
            RIM,
            2,
        ),
    )


def toadstools():
    def one(x, size):
        cap = (
            circle(0, -22, 20, fill="#ffe27a", opacity=".16")
            + solid("M-3 0V-18H3V0Z", "#e6f6ff", RIM, 1.5)
            + solid("M-13 -17A13 13 0 0 1 13 -17Z", "#ffd84f", RIM, 1.8)
            + circle(-4, -23, 2, fill="#fff")
        )
        return group(cap, transform=f"translate({x} 0) scale({size})")

    return prop(64, 50, [], one(-7, 1), one(12, 0.65), shadow=0.3)


def glitter():
    sparks = [
        path(Outline(ring(x, y, r, 4, inner=r * 0.3), 0.3).path(), fill="#dffcff", opacity=".6")
        for x, y, r in [(-22, -8, 4.5), (6, -14, 3), (26, -5, 3.6)]
    ]
    return prop(90, 22, [], line("M-40 -1Q-24 -6 -8 -2T26 0", "#cff4ff", 1.8, opacity=".2"), *sparks, shadow=0)


def pond():
    shore = "M-92 -26Q-84 -58 -20 -60Q60 -66 88 -38Q104 -8 30 -2Q-96 6 -92 -26Z"
    return prop(
        210,
        76,
        [vertical("pond", "#7ff0d8", "#2b86c4")],
        solid(shore, "url(#pond)", "#c9f2ff", 4),
        line("M-50 -22L-18 -48M-30 -18L-8 -36M30 -20L54 -42", "#fff", 3, opacity=".4"),
        shadow=0,
    )


def window(x, y, r):
    return (
        circle(x, y, r * 1.9, fill="#ffc860", opacity=".22")
        + circle(x, y, r, fill="#ffdf8a", stroke=RIM, stroke_width="2.4")
        + line(f"M{x - r} {y}H{x + r}M{x} {y - r}V{y + r}", RIM, 1.6)
    )


def inn():
    """Draws Tibbel's inn: a house shaped like a kettle, under a thick cap of snow."""
    roof = "M-92 -82Q-70 -150 0 -166Q70 -150 92 -82Q80 -70 66 -82Q52 -66 34 -82Q16 -68 0 -82Q-18 -66 -36 -82Q-52 -68 -66 -82Q-82 -70 -92 -82Z"
    return prop(
        210,
        214,
        ALL,
        solid(rounded(box(34, -180, 20, 50), 4), "url(#wood)", RIM),
        solid(rounded(box(29, -188, 30, 12), 6), "url(#snow)", RIM, 2),
        solid("M-66 1Q-86 -50 -70 -96H70Q86 -50 66 1Z", "url(#wood)", RIM),
        line("M-74 -22H74M-76 -66H76", RIM, 1.8, opacity=".3"),
        solid(roof, "url(#snow)", RIM),
        window(0, -118, 12),
        window(-46, -44, 12),
        window(46, -44, 12),
        solid("M-16 1V-36A16 16 0 0 1 16 -36V1Z", "#ffc860", RIM),
        path("M-16 2H16L30 15H-30Z", fill="#ffc860", opacity=".3"),
    )


def lantern():
    return prop(
        70,
        112,
        ALL,
        line("M-10 0V-82Q-10 -96 4 -96Q14 -96 14 -86", RIM, 6.5),
        line("M-10 0V-82Q-10 -96 4 -96Q14 -96 14 -86", "#8fb6dc", 3),
        window(14, -74, 9.5),
        shadow=0.3,
    )


def ice_arch():
    icicles = "".join(
        solid(f"M{x - 6} {y}L{x} {y + h}L{x + 6} {y}Z", "#d9fbff", RIM, 1.8)
        for x, y, h in [(-26, -122, 26), (-8, -130, 38), (12, -130, 22), (28, -122, 30)]
    )
    body = rounded(
        [
            (-88, 1),
            (-78, -104),
            (-40, -162),
            (30, -170),
            (76, -112),
            (90, 1),
            (46, 1),
            (44, -98),
            (20, -126),
            (-22, -126),
            (-44, -96),
            (-46, 1),
        ],
        8,
    )
    return prop(
        200,
        196,
        ALL,
        icicles,
        solid(body, "url(#ice)", RIM),
        line("M-72 -20L-66 -100L-36 -148M62 -30L60 -100", "#fff", 3, opacity=".5"),
        solid(
            "M-52 -146Q-40 -172 0 -174Q40 -178 52 -144Q40 -138 30 -150Q14 -138 0 -152Q-16 -140 -28 -150Q-42 -136 -52 -146Z",
            "url(#snow)",
            RIM,
            2,
        ),
    )


def tower():
    """Draws the centre of the forest, where the route ends."""
    spires = [
        facet([(x, -h), (x + w, -h + 44), (x + w * 0.8, 0), (x - w * 0.8, 0), (x - w, -h + 44)], (x, 0), colour)
        for x, w, h, colour in [
            (-74, 18, 100, "violet"),
            (76, 18, 112, "violet"),
            (-44, 24, 170, "blue"),
            (46, 24, 158, "blue"),
            (0, 34, 244, "teal"),
        ]
    ]
    return prop(
        220,
        274,
        ALL,
        *spires,
        window(0, -150, 11),
        solid("M-15 0V-38A15 15 0 0 1 15 -38V0Z", "#ffdf8a", RIM),
        path("M-104 5Q-80 -14 -50 -4Q-30 -10 -16 1H16Q34 -12 54 -4Q84 -14 104 5Q0 18 -104 5Z", fill="url(#snow)"),
    )


def aurora():
    def curtain(base, times, shift, colour):
        def ray(x):
            turn = 2 * math.pi * x / SKY
            foot, tall = base + 26 * math.sin(times * turn + shift), 84 + 22 * math.sin(
                7 * turn + shift
            ) + 10 * math.sin(23 * turn)
            return rect(x, foot - tall, 2, tall, fill=f"url(#{colour})")

        return "".join(ray(x) for x in range(0, SKY, 2))

    lights = [
        vertical(name, (0, top, 0), (0.8, foot, strength), (1, foot, 0))
        for name, top, foot, strength in [("green", "#3a8cff", "#5dffb4", 0.7), ("violet", "#b06cff", "#58d8ff", 0.35)]
    ]
    return document(SKY, 220, lights, curtain(140, 2, 2.4, "violet"), curtain(176, 1, 0.4, "green"))


def ridge():
    peaks = [(50, 70, 22), (150, 56, 44), (270, 80, 14), (380, 54, 46), (480, 76, 26), (580, 56, 42)]
    mountains = "".join(
        path(rounded([(at, top), (at + w, 100), (at - w, 100)], 4), fill="url(#far)")
        for x, w, top in peaks
        for at in (x, x + SKY)  # repeated at the other end
        if at - w < SKY
    )
    chance = random.Random(5)
    firs = "".join(path(f"M{x} {chance.randint(58, 72)}l7 28h-14Z", fill="#256c8c") for x in range(8, SKY - 6, 12))
    return document(
        SKY,
        130,
        [
            vertical("far", "#a8e6ee", (0.3, "#3f7fb0", 1), (1, "#26648c", 1)),
            vertical("near", (0, "#256c8c", 1), (0.1, HAZE, 1), (0.24, HAZE, 1), (0.41, HAZE, 0)),
        ],
        mountains,
        firs,
        path(skyline(82, [(3, 2.5, 1)]), fill="url(#near)"),
    )


def draw():
    things = [snow_rock, toadstools, glitter, pond, inn, lantern, ice_arch, tower, aurora, ridge]
    glass = {f"{thing.__name__}_{colour}": thing(colour) for thing in (fir, gem_tree, crystals) for colour in GLASS}
    return (
        {thing.__name__: thing() for thing in things}
        | glass
        | {
            "sky": gradient((0, "#060d2a", 1), (0.5, "#0a1a48", 1), (0.78, "#11386a", 1), (1, "#2a8c92", 1)),
            "stars": stars(8),
            "moon": globe(("#ffffff", "#bcd6f6", "#34468e"), (56, 8), (84, 5)),
            "ramp": ramp("#04102e", "#5a86a4", "#f2fffc"),
            "sunlight": sunlight(0.6, 0.14, "#3dffb0"),
        }
    )

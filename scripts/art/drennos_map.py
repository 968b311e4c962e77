"""The map of Drennos: a desert at dusk, with brass ruins."""

from .landscape import *
from .palette import FINE, LIGHT

HAZE = "#a85c72"
RIM = "#3d1d22"
STONE_RIM = "#2a1535"
BRASS = horizontal("brass", "#ffdf94", (0.35, "#e0a04a", 1), "#8f5227")
DARK_BRASS = horizontal("dark", "#c98a44", "#6d3a22")
PATINA = horizontal("patina", "#8ff0d2", (0.4, "#3fb8a6", 1), "#1d6672")
STONE = horizontal("stone", "#c9787a", (0.45, "#8f4d72", 1), "#54306a")
DRIFT = vertical("drift", "#a25f7c", (1, "#74406f", 0))
ALL = [BRASS, DARK_BRASS, PATINA, STONE, DRIFT]


def brass(d, fill="brass", **values):
    return solid(d, f"url(#{fill})", RIM, **values)


def drift(half, height=14):
    """Draws sand that has gathered at the foot of a ruin."""
    return path(
        f"M{-half} 6Q{-half * 0.55} {-height} {-half * 0.1} {-height * 0.45}T{half * 0.55} {-height * 0.35}T{half} 6Q0 14 {-half} 6Z",
        fill="url(#drift)",
    )


def rivets(*places):
    return "".join(circle(x, y, 2, fill=RIM, opacity=".6") for x, y in places)


def lamp(x, y, r=4):
    return circle(x, y, r * 2.1, fill=LIGHT, opacity=".25") + circle(x, y, r, fill=FINE, stroke=RIM, stroke_width="1.6")


def cog(x, y, radius, teeth, hole):
    points = []
    for tooth in range(teeth):
        for part, reach in (0, 0.84), (0.14, 1), (0.46, 1), (0.6, 0.84):
            angle = 2 * math.pi * (tooth + part) / teeth
            points.append((x + radius * reach * math.cos(angle), y + radius * reach * math.sin(angle)))
    return rounded(points, 2) + Disc(x, y, hole).path()


def stone(points, radius=8):
    return solid(rounded(points, radius), "url(#stone)", STONE_RIM)


def mesa():
    strata = "".join(
        line(f"M{a} {y}Q0 {y + 7} {b} {y}", STONE_RIM, 2.4, opacity=".28")
        for a, b, y in [(-42, 30, -112), (-46, 44, -78), (-56, 20, -42)]
    )
    return prop(
        190,
        180,
        ALL,
        stone([(30, 0), (42, -72), (72, -76), (86, 0)]),
        stone([(-72, 2), (-50, -62), (-44, -148), (32, -154), (46, -70), (62, 2)], 11),
        strata,
        line("M-36 -141L24 -146", "#ffc9a0", 4, opacity=".7"),
        drift(92),
    )


def spire():
    return prop(
        100,
        190,
        ALL,
        stone([(-30, 2), (-12, -70), (-14, -128), (12, -128), (14, -60), (32, 2)]),
        stone([(-32, -126), (-26, -160), (18, -168), (34, -134)], 12),
        line("M-20 -154L12 -160", "#ffc9a0", 3.5, opacity=".7"),
        line("M-14 -50Q0 -44 15 -50M-11 -92Q0 -88 11 -92", STONE_RIM, 2.2, opacity=".3"),
        drift(48, 10),
    )


def boulders():
    return prop(
        100,
        64,
        ALL,
        stone([(-40, 1), (-30, -38), (2, -50), (22, -28), (24, 1)], 10),
        stone([(8, 3), (16, -20), (36, -22), (44, 3)], 7),
        line("M-24 -34L-2 -42", "#ffc9a0", 3, opacity=".65"),
    )


def pebbles():
    return prop(
        44,
        22,
        ALL,
        solid(rounded([(-17, 0), (-12, -12), (0, -14), (5, 0)], 5), "url(#stone)", STONE_RIM, 1.4),
        solid(rounded([(7, 1), (10, -6), (16, -6), (19, 1)], 3), "url(#stone)", STONE_RIM, 1.4),
    )


def tuft():
    return prop(
        40,
        34,
        [],
        line("M0 0Q-2 -14 -13 -20M0 0Q0 -16 -3 -27M1 0Q4 -14 9 -24M2 0Q8 -8 16 -11M-2 0Q-8 -6 -16 -8", "#d98d78", 2.2),
        shadow=0.3,
    )


def ripples():
    return prop(
        90,
        20,
        [],
        line("M-40 -3Q-26 -9 -10 -4T22 -5M-18 -12Q-2 -17 12 -12T40 -13", "#ffc0a8", 1.8, opacity=".2"),
        shadow=0,
    )


def lampwort():
    """Draws a plant that stores daylight in its bulbs."""
    stems = "M0 0V-62M0 -18Q-22 -18 -22 -44M0 -28Q21 -28 21 -52"
    bulbs = "".join(
        circle(x, y, 12, fill="#ffb56a", opacity=".22")
        + circle(x, y, 6, fill="#ffd98a", stroke=RIM, stroke_width="1.8")
        for x, y in [(0, -70), (-22, -52), (21, -60)]
    )
    return prop(
        76,
        94,
        [],
        line(stems, "#12323f", 14),
        line(stems, "#2f9c94", 9.5),
        line(stems, "#8ff0d2", 2, opacity=".5", transform="translate(-2 0)"),
        bulbs,
        shadow=0.3,
    )


def pillar():
    return prop(
        76,
        130,
        ALL,
        brass("M-17 0V-92L-6 -104L2 -92L17 -110V0Z"),
        line("M-6 -14V-84M6 -14V-84", RIM, 2, opacity=".35"),
        brass(rounded(box(-21, -58, 42, 10), 3), "patina"),
        brass(rounded(box(-25, -16, 50, 17), 4), "dark"),
        drift(36, 9),
    )


def gear():
    """Draws gears in a heap of sand that hides their lower edge and blends into the ground."""
    crest = "M-97 3Q-76 -10 -52 -12T-4 -8T44 -15T97 3"
    above = clip("above", path(crest.replace("M-97 3", "M-97 -134V3") + "V-134Z"))
    heap = vertical("heap", "#96587f", (0.5, "#7a4472", 1), (1, "#6a3a6a", 0))
    wheels = (
        brass(cog(52, -16, 36, 8, 10), "dark", fill_rule="evenodd")
        + brass(cog(-14, -42, 72, 12, 24), fill_rule="evenodd")
        + circle(-14, -42, 44, fill="none", stroke="#3fb8a6", stroke_width="5")
        + rivets(*ring(-14, -42, 34, 8))
    )
    return prop(
        196, 134, [*ALL, above, heap], group(wheels, clip_path="url(#above)"), path(crest + "Q0 14 -97 3Z", fill="url(#heap)"), shadow=0
    )


def arch():
    return prop(
        200,
        220,
        ALL,
        brass("M-76 0V-108A76 76 0 0 1 44 -170L30 -160L34 -146L22 -148A46 46 0 0 0 -46 -108V0Z"),
        brass("M46 0V-104L56 -118L64 -108L76 -126V0Z"),
        line("M-61 -24V-108A61 61 0 0 1 14 -167", "#3fb8a6", 5),
        *(brass(rounded(box(x, y, 42, h), 4), "dark") for x in (-82, 40) for y, h in [(-22, 23), (-96, 12)]),
        line("M0 -154V-124", RIM, 2),
        lamp(0, -117, 7),
        rivets((61, -70), (61, -56), (61, -42)),
        drift(98, 16),
    )


def dome():
    tube = group(
        brass(rounded(box(-11, -84, 22, 76), 4)),
        brass(rounded(box(-15, -96, 30, 18), 4), "dark"),
        ellipse(0, -96, 11, 3.5, fill=FINE),
        transform="translate(-14 -116) rotate(-38)",
    )
    windows = "".join(rect(x, -50, 14, 22, 7, fill="#ffe9a6", stroke=RIM, stroke_width="2") for x in (-56, -32, 18, 42))
    return prop(
        200,
        226,
        ALL,
        tube,
        brass("M-66 -68A66 72 0 0 1 66 -68Z", "patina"),
        line("M-34 -70Q-32 -122 0 -140Q32 -122 34 -70M0 -70V-140", RIM, 2, opacity=".4"),
        brass(rounded(box(-70, -66, 140, 68), 5)),
        brass(rounded(box(-78, -76, 156, 14), 6), "dark"),
        windows,
        solid("M-11 1V-30A11 11 0 0 1 11 -30V1Z", "#2a1535", RIM),
        line("M0 -140V-156", RIM, 3),
        lamp(0, -159),
        drift(98, 14),
    )


def mill():
    return prop(
        100,
        160,
        ALL,
        brass("M-30 0L-13 -122H13L30 0Z"),
        brass("M-19 -120A19 22 0 0 1 19 -120Z", "patina"),
        line("M-23 -46H23M-18 -84H18", RIM, 2, opacity=".4"),
        solid("M-8 0V-20A8 8 0 0 1 8 -20V0Z", "#ffe9a6", RIM, 2),
        drift(48, 10),
    )


def sails():
    sail = line("M0 0V-66", RIM, 3.5) + solid("M2 -18L20 -26Q24 -52 14 -66H2Z", "#ffe3c2", RIM, 2)
    return document(
        144,
        144,
        ALL,
        group(
            *(group(sail, transform=f"rotate({turn})") for turn in range(0, 360, 72)),
            brass(Disc(0, 0, 9).path()),
            transform="translate(72 72)",
        ),
    )


def orrery():
    """Draws the rings of the orrery, which are placed on a pillar."""
    moons = "".join(
        circle(x, y, r, fill=colour, stroke=RIM, stroke_width="2")
        for x, y, r, colour in [(0, -62, 9, "#ff9a6a"), (54, 31, 7, "#8ff0d2"), (-38, 12, 8, "#b9a2ff")]
    )
    hoops = "".join(
        circle(0, 0, r, fill="none", stroke=colour, stroke_width=width)
        for r in (62, 40)
        for colour, width in [(RIM, 8), ("#e8ae58", 4)]
    )
    return document(
        150,
        150,
        ALL,
        group(
            line("M0 0V-62M0 0L54 31M0 0L-54 31", RIM, 3), hoops, moons, lamp(0, 0, 13), transform="translate(75 75)"
        ),
    )


def beacon():
    return prop(
        80,
        170,
        ALL,
        line("M-24 0L-6 -118M24 0L6 -118M-19 -30L15 -58L-11 -86H11L-15 -58L19 -30Z", RIM, 7),
        line("M-24 0L-6 -118M24 0L6 -118M-19 -30L15 -58L-11 -86H11L-15 -58L19 -30Z", "#e0a04a", 3.4),
        brass(rounded(box(-17, -124, 34, 10), 4), "patina"),
        lamp(0, -134, 9),
        drift(38, 8),
    )


def mound():
    return prop(
        130,
        44,
        [vertical("heap", "#c47a80", (0.6, "#8a4e78", 1), (1, "#7a4472", 0))],
        path("M-62 3C-50 1 -46 -18 -32 -21C-20 -23 -12 -15 0 -15C12 -15 20 -23 32 -21C46 -18 50 1 62 3Z", fill="url(#heap)"),
        shadow=0,
    )


def burrow():
    """Draws a heap of sand with a hole in it, and the stones that were thrown out."""
    heap = "M-72 4C-56 2 -52 -22 -36 -29C-24 -34 -16 -40 0 -40C17 -40 25 -30 38 -24C54 -17 56 2 72 4Z"
    return prop(
        150,
        60,
        [STONE, vertical("heap", "#c47a80", (0.55, "#8a4e78", 1), (1, "#6a3a6c", 0)), vertical("hole", "#1c0d2b", "#3a1d4c")],
        path(heap, fill="url(#heap)"),
        line("M-47 -19C-42 -25 -39 -28 -34 -30C-23 -34 -15 -40 0 -40C14 -40 22 -33 31 -28", "#ffc9a0", 2, opacity=".55"),
        solid("M-25 -1C-25 -19 -14 -29 0 -29C14 -29 25 -19 25 -1Z", "#6a3866", STONE_RIM, 2.2),
        path("M-18 -1C-18 -14 -10 -22 1 -22C12 -22 19 -14 19 -1Z", fill="url(#hole)"),
        line("M-21 -13C-17 -21 -10 -25.5 -1 -25.5", "#d98f8c", 2),
        line("M-10 -3C-10 -10 -5 -15 1 -15C7 -15 11 -10 11 -5", "#5b3170", 1.8),
        solid("M-46 2L-49 -6L-43 -12L-35 -11L-31 -4L-34 2Z", "url(#stone)", STONE_RIM, 1.8),
        solid("M-28 3L-29 -2L-24 -5L-19 -2L-20 3Z", "url(#stone)", STONE_RIM, 1.6),
        solid("M33 3L30 -4L35 -10L43 -8L46 -1L43 3Z", "url(#stone)", STONE_RIM, 1.8),
        shadow=0,
    )


def tarpaulin():
    cloth = "M-112 0Q-108 -58 -70 -84Q-20 -128 36 -112Q88 -96 96 -40L104 0Q76 -10 54 2Q24 -10 -4 2Q-34 -10 -60 2Q-86 -10 -112 0Z"
    return prop(
        240,
        140,
        [vertical("cloth", "#ffd9ae", "#c77a62")],
        solid(cloth, "url(#cloth)", RIM),
        line("M-60 0Q-58 -60 -36 -104M-4 0Q0 -60 4 -115M54 0Q58 -56 44 -108", RIM, 2.2, opacity=".45"),
        rect(12, -62, 26, 22, 4, fill="#3fb8a6", stroke=RIM, stroke_width="2", transform="rotate(8)"),
        shadow=0,
    )


def ridge():
    towers = "".join(
        path(rounded([(x - w, 90), (x - w * 0.6, top), (x + w * 0.6, top - 2), (x + w, 90)], 4), fill="url(#far)")
        for x, w, top in [(60, 34, 34), (104, 12, 48), (300, 9, 30), (326, 40, 46), (520, 26, 28), (566, 44, 50)]
    )
    return document(
        SKY,
        130,
        [
            vertical("far", "#6a3f7c", (0.9, "#9a5674", 1)),
            vertical("near", (0, "#8b4d78", 1), (0.12, HAZE, 1), (0.28, HAZE, 1), (0.46, HAZE, 0)),
        ],
        towers,
        path(skyline(76, [(2, 6, 1), (5, 3, 0)]), fill="url(#near)"),
    )


def draw():
    things = [
        mesa,
        spire,
        boulders,
        pebbles,
        tuft,
        ripples,
        lampwort,
        pillar,
        gear,
        arch,
        dome,
        mill,
        sails,
        orrery,
        beacon,
        mound,
        burrow,
        tarpaulin,
        ridge,
    ]
    return {thing.__name__: thing() for thing in things} | {
        "sky": gradient(
            (0, "#0a1233", 1),
            (0.42, "#111a4c", 1),
            (0.6, "#242a6e", 1),
            (0.75, "#6a4080", 1),
            (0.87, "#e08466", 1),
            (0.97, "#ffbe82", 1),
        ),
        "stars": stars(3),
        "giant": globe(("#c4f0ea", "#5a90bc", "#262c68"), (44, 7), (66, 11), (88, 5)),
        "vellumor": globe(("#eaffff", "#5fd6c4", "#1b3f7e"), (50, 9), (80, 6)),
        "ramp": ramp("#0c0a34", "#8a6480", "#fff2d8"),
        "sunlight": sunlight(0.3, 0.24, "#ff9a5a"),
    }

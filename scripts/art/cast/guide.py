"""The guide: a small diving bell of teal enamel and brass. Two warm lights behind its porthole form its face."""

from .kit import *

SHADY_BRASS = (BRASS[1], "#c08a3c", BRASS[2], BRASS[3])
SHADY_CORAL = (CORAL[1], CORAL[2], "#8f2a34", CORAL[3])
CABIN = ("#5b3a78", "#2c1a4a", "#150c2b", BRASS[3])
LENS = ("#f2ffff", "#9ff4ff", "#3fb6d8", BRASS[3])
FLAME, GLOW, CORE = "#ff9c3a", "#ffb638", "#fff3c4"
FACE = (105, 91)
MOODS = ("Calm", "Happy", "Thinking", "Surprised", "Sad", "Asleep")


def lit(*shapes):
    name = "lit"
    gradient = svg.radial(name, "#ffffff", CORE, "#ffc95c", cy=0.42, r=0.6)
    return together(*(Stroke(svg.path(d, fill=f"url(#{name})", stroke=GLOW, stroke_width="1.6"), around(d, 1), {name: gradient}) for d in shapes))


def arcs(middles, y, bow, colour, width):
    return together(*(line(f"M{x - 7.5} {y}Q{x} {y + bow} {x + 7.5} {y}", colour, width) for x in middles))


def lights(mood):
    """Draws the lights of the guide's face. To change its mood, they close and open again in another shape."""
    x, y = FACE[0] + 1, FACE[1] + 1
    left, right = both = x - 12.5, x + 12.5
    if mood == "Asleep":
        return arcs(both, y + 2, 7, "#e88f2c", 4)
    shine = together(*(halo(x, y - 1, 16, FLAME) for x in both))
    if mood == "Happy":
        return together(shine, arcs(both, y + 3, -14, GLOW, 7), arcs(both, y + 3, -14, CORE, 4))
    if mood == "Surprised":
        return together(shine, lit(*(oval(x, y - 1, 10, 11.5) for x in both)), *(flat(oval(x, y - 1, 4, 4.8), CABIN[1]) for x in both))
    if mood == "Thinking":
        lid = "M-8.5 -2Q-8.5 -4 -6.5 -4L6.5 -4Q8.5 -4 8.5 -2Q8.5 7 0 7Q-8.5 7 -8.5 -2Z"
        return together(shine, lit(placed(lid, left + 2, y - 3), oval(right + 2, y - 6, 7.6, 9.5)))
    if mood == "Sad":
        droop = "M-9.5 3Q-10 0 -7.5 -1L6 -8Q9 -9 9 -5Q9.5 9 0 9Q-9 9 -9.5 3Z"
        return together(shine, lit(placed(droop, left, y + 1), placed(droop, right, y + 1, flip=-1)))
    return together(shine, lit(*(oval(x, y, 7.8, 10) for x in both)))


def spring(hip, foot, top, bottom, tone, turns=4):
    height = (bottom - top) / turns

    def along(turn):
        return hip + (foot - hip) * turn / turns

    behind = "".join(f"M{along(i + 0.5) + 8} {top + height * (i + 0.6)}L{along(i + 1) - 8} {top + height * (i + 1)}" for i in range(turns - 1))
    coils = (f"M{along(i) - 8} {top + height * i}Q{along(i + 0.3)} {top + height * (i + 0.66)} {along(i + 0.5) + 8} {top + height * (i + 0.6)}" for i in range(turns))
    return together(
        line(behind, tone[3], 6.4), line(behind, tone[2], 2.6),
        *(together(line(d, tone[3], 7.6), line(d, tone[1], 3.8), line(d, tone[0], 1.2, 0.8)) for d in coils))


def shoe(x, y, tone):
    return together(shape(block(x - 8, y - 17, 16, 8, 3), BRASS, 2), shape(placed("M-13 0Q-14 -12 0 -12Q14 -12 14 -1Q14 0 12 0Z", x, y), tone))


def bellows(x, y, angle, bend, count=6):
    """Draws a sleeve, and also returns the position and angle of its end, for the mitten."""
    ribs = []
    for index in range(count):
        ribs.append(shape(placed(oval(0, 0, 7.2 - 0.25 * index, 4), x, y, angle), CREAM, 2.2))
        x, y = x - math.sin(math.radians(angle)) * 5.2, y + math.cos(math.radians(angle)) * 5.2
        angle += bend
    return together(*ribs), (x, y), angle


def mitten(x, y, angle, side):
    palm, thumb = "M-9 2Q-13 12 -11 20Q-9 29 1 29Q12 29 12 18Q12 8 9 2Z", "M8 8Q18 6 19 13Q19 20 8 20Z"
    return together(*(shape(placed(d, x, y, angle, -side), CORAL) for d in (thumb, palm)), shape(placed(block(-11, -3, 22, 8, 4), x, y, angle), CREAM, 2.2))


def pointing_mitten():
    """Draws the pointing mitten in a picture of 100 by 120 units, with its tip at (40, 4)."""
    palm = "M28 18Q29 4 40 4Q51 4 56 18L73 58Q78 74 74 92L42 92Q35 82 22 73Q7 61 11 51Q15 42 25 46L32 51Z"
    ribs = (shape(oval(58, y, 18, 6), CREAM, 2.8) for y in (113, 105))
    return together(
        flat(placed(palm, 3, 5), "#04101f", 0.35), *ribs, shape(palm, CORAL, 3.4), line("M32 51Q38 56 41 65", CORAL[3], 3.2),
        line("M35 21Q36 12 42 11", "#fff", 3.6, 0.6), shape(block(31, 86, 54, 14, 7), CREAM, 3))


def arm(joint, shoulder, side, is_raised):
    sleeve, wrist, angle = bellows(100 + side * 47, 107, -56 * side, 9 * side)
    return part(joint, shoulder, sleeve), part(f"{joint}/Mitten", wrist, mitten(*wrist, angle, -side if is_raised else side))


def periscope():
    tube = "M94 50L94 34Q94 31 91 27Q87 20 94 15.5Q97 14 104 14L112 14"
    return together(
        line(tube, BRASS[3], 12.6), line(tube, BRASS[1], 7.6), line("M90 24Q89 18 95 13.8Q98 12 106 12", BRASS[0], 1.8, 0.9),
        shape(block(87, 33, 14, 6, 3), BRASS, 2.2), shape(block(109, 3, 12, 22, 4), BRASS), shape(oval(122, 14, 4.5, 10), LENS, 2.2))


def guide(mood="Calm", raised=()):
    """Draws the guide. Arms that will be raised have their thumbs on the other side."""
    x, y = FACE
    bolts = (flat(oval(x + 33 * math.cos(turn), y + 33 * math.sin(turn), 2), BRASS[3]) for turn in (math.pi * (k + 0.5) / 4 for k in range(8)))
    rivets = (flat(oval(x, y, 2), BRASS[3]) for x, y in ((54, 138.3), (77, 142.6), (100, 144), (123, 142.6), (146, 138.3)))
    rim = "M46 134Q100 150 154 134"
    return puppet(
        "M7VZ",
        part("LegBack/Spring", (101, 174), spring(100, 101, 136, 172, SHADY_BRASS)),
        part("LegBack", (101, 186), shoe(101, 186, SHADY_CORAL)),
        part("LegFront/Spring", (100, 178), spring(73, 61, 136, 176, BRASS), spring(127, 139, 136, 176, BRASS)),
        part("LegFront", (100, 190), shoe(60, 190, CORAL), shoe(140, 190, CORAL)),
        *arm("ArmFront", (146, 108), 1, "ArmFront" in raised),
        part("Crest", (94, 48), periscope()),
        part(
            "Head", (100, 138),
            shape("M46 132Q51 114 51 96C51 62 70 44 100 44C130 44 149 62 149 96Q149 114 154 132Q100 148 46 132Z", TEAL),
            flat("M128 53C142 62 146.5 80 146.5 96Q146.5 114 151 131Q140 135 127 137Q138 114 138 92Q138 67 128 53Z", TEAL[2], 0.35),
            line("M60 86Q61 66 77 56M59 97L59 98", "#fff", 5, 0.75),
            shape("M77 49Q79 40 91 40L109 40Q121 40 123 49Q124 52 120 51Q100 45 80 51Q76 52 77 49Z", BRASS),
        ),
        part("Head/Porthole", FACE, shape(oval(x, y, 37.5), BRASS), *bolts, shape(oval(x, y, 28.5), CABIN, 2.4), line("M83 82Q88 71 99 68", "#fff", 3.4, 0.5)),
        part("Eyes", FACE),
        *(part(f"Eyes/{each}", FACE, lights(each), shut=each != mood) for each in MOODS),
        part("Body", (100, 138), line(rim, BRASS[3], 18), line(rim, BRASS[1], 12.8), line("M48 131Q100 146 152 131", BRASS[0], 2.4), line("M46 138.4Q100 154 154 138.4", BRASS[2], 3), *rivets),
        *arm("ArmBack", (54, 108), -1, "ArmBack" in raised),
        animator="animators/guide/figure",
    )


CAST = [guide]

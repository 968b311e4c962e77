"""The game's logo and the studio's logo. Their letters are single lines in a box 100 units high, drawn with a round
pen."""

from .palette import *
from .svg import *

# letter: (width, path)
LETTERS = {
    "U": (54, "M0 0V73A27 27 0 0 0 54 73V0"),
    "O": (58, "M0 29A29 29 0 0 1 58 29V71A29 29 0 0 1 0 71Z"),
    "R": (54, "M0 100V0H25A28 28 0 0 1 25 56H0M25 56L54 100"),
    "V": (58, "M0 0L29 100L58 0"),
    "A": (60, "M0 100L30 0L60 100M10 72H50"),
    "N": (54, "M0 100V0L54 100V0"),
    "E": (46, "M46 0H16Q0 0 0 16V84Q0 100 16 100H46M0 50H36"),
    "H": (60, "M0 0V100M60 0V100M0 50H60"),
    "L": (52, "M0 0V100H52"),
    "I": (0, "M0 0V100"),
    "X": (60, "M0 0L60 100M60 0L0 100"),
    "ク": (80, "M30 0Q22 28 0 46M26 16H80Q74 80 18 100"),
    "ォ": (66, "M2 48H66M44 26V92Q44 100 32 100M42 50Q28 76 0 86"),
    "ル": (90, "M22 6V46Q22 82 0 100M54 2V98Q78 86 90 62"),
    "ヴ": (104, "M36 0V20M0 48V20H74Q74 84 20 100M88 -4L92 10M106 -8L110 6"),
    "ェ": (66, "M6 44H60M33 44V96M0 96H66"),
    "イ": (76, "M76 0Q46 38 0 54M44 34V100"),
    "ン": (80, "M2 8L28 26M0 98Q62 88 80 22"),
}


def word(letters, gap):
    """Returns a word's width, and a function that draws it in a given colour and line width."""
    placed, x = [], 0
    for letter in letters:
        width, stroke = LETTERS[letter]
        placed.append((x, stroke))
        x += width + gap

    def write(colour, weight, **values):
        return group(*(line(stroke, colour, weight, transform=f"translate({at} 0)") for at, stroke in placed), **values)

    return x - gap, write


def sparkle(x, y, r):
    return path(Outline(ring(x, y, r, 4, inner=r * 0.22), 0.6).path(), fill="#fff")


def porthole(x, y, r):
    """Draws the first letter as a golden porthole with the night sky behind it."""
    tilt = f"translate({x} {y}) rotate(32)"
    return group(
        circle(x, y + 7, r + 8, fill=SHADOW),
        circle(x, y, r + 8, fill=TILES["yellow"][3]),
        circle(x, y, r, fill="url(#gold)", stroke=EDGE["gold"], stroke_width="2.5"),
        circle(x, y, r * 0.52, fill="url(#night)", stroke=TILES["yellow"][3], stroke_width="7"),
        sparkle(x - 4, y - 6, 17),
        line(f"M{x - r * .72} {y - r * .3}A{r * .78} {r * .78} 0 0 1 {x - r * .1} {y - r * .78}", "#fff", 7, opacity=".7"),
        group(
            line(f"M{r * .5} 12L{r * 1.3} 34", TILES["yellow"][3], 38),
            line(f"M{r * .5} 12L{r * 1.3} 34", GOLD[1], 23),
            line(f"M{r * .52} 7L{r * 1.28} 28", GOLD[0], 4, opacity=".8"),
            transform=tilt,
        ),
    )


def logo(reading=None):
    """Draws the logo. If a reading is given, it is written below in another script."""
    _, write = word("UORVANE", 31)
    face = tag("linearGradient", stops(["#ffffff", (0.45, "#bff4ff", 1), "#37b6f5"]), id="face", x1="0", y1="-10", x2="0", y2="110", gradientUnits="userSpaceOnUse")
    below = ""
    if reading:
        width, spell = word(reading, 34)
        below = group(spell(PLATE[1], 40), spell(GOLD[0], 15), transform=f"translate({num(510 - width * .17)} 212) scale(.34)")
    return document(
        860,
        280,
        [face, vertical("gold", *GOLD), vertical("night", "#0a1233", "#3a3a8a"), blur("halo", 11, 0.4)],
        group(
            write(LIGHT, 44, opacity=".55", filter="url(#halo)"),
            write(SHADOW, 38, transform="translate(0 8)"),
            write("#0f3f94", 37),
            write("url(#face)", 22),
            write("#fff", 3.5, opacity=".8", transform="translate(-4 -5)"),
            transform="translate(232 76)",
        ),
        porthole(120, 126, 78),
        sparkle(40, 44, 16) + sparkle(222, 36, 10) + sparkle(838, 212, 12),
        below,
    )


def studio():
    """Draws a hexagon with a light and a dark half, and a star between them."""
    width, write = word("HALVIX", 58)
    hexagon = Outline(ring(200, 130, 92, 6), 16)
    return document(
        400,
        340,
        [radial("halo", (0, LIGHT, 0.4), (1, LIGHT, 0)), vertical("lit", *BLUE), clip("half", rect(0, 0, 200, 340))],
        circle(200, 130, 130, fill="url(#halo)"),
        path(hexagon.path(), fill=PLATE[1]),
        path(hexagon.path(), fill="url(#lit)", clip_path="url(#half)"),
        line(hexagon.path(), LINE, 4),
        sparkle(200, 130, 58),
        write("#dcefff", 15, transform=f"translate({num(200 - width * .23)} 270) scale(.46)"),
    )


def draw():
    return {"logo": logo(), "QVPB_Logo_Japanese": logo("クォルヴェイン"), "../splash/studio": studio()}

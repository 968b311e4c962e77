"""What the animated scenes need in addition to their planet's scenery."""

from ..hub import crater
from .drennos import BRASS, DARK, LAMP, METAL, SHINE, WARM, rivets
from .kit import *

INK, ICE = "#0a1430", "#6fe9ff"
STEEL = vertical("steel", "#4a6494", "#2a3a68", "#1a244c")
PLATE = {"fill": "url(#steel)", "stroke": INK, "stroke_width": "2", "stroke_linejoin": "round"}
BAY = 270


def pothole():
    return floating(
        96, 26, [],
        ellipse(48, 14, 46, 11, fill="#5d376a"),
        ellipse(48, 13, 39, 8, fill="#0d0618"),
        line("M8 17Q48 31 88 17", "#c07a94", 1.6, stroke_opacity=".5"),
    )


def finish():
    tones = ("#ffb51f", "#6fe9ff", "#ff9aa0", "#7dffb0", "#ffb51f")
    flags = [(22 + 22 * i, 27 + (0, 7, 9, 7, 0)[i], tone) for i, tone in enumerate(tones)]
    return prop(
        150, 146, [BRASS, WARM],
        line("M14 20Q75 52 136 20", SHINE, 2),
        *(path(f"M{x} {y}h18l-9 20Z", fill=tone, opacity=".85", stroke=DARK, stroke_width="1.5") for x, y, tone in flags),
        *(rect(x - 5, 16, 10, 128, 4, **METAL) + circle(x, 14, 14, fill="url(#warm)") + circle(x, 14, 6, fill=LAMP) for x in (14, 136)),
    )


def net():
    dome = "M6 108Q2 8 65 6Q128 8 124 108Z"
    cords = "".join(f"M{x} 0l110 110M{x + 110} 0l-110 110" for x in range(-110, 131, 22))
    piece = prop(
        130, 114, [BRASS, clip("dome", path(dome))],
        line(cords, "#e8d4b0", 1.8, clip_path="url(#dome)", stroke_opacity=".8"),
        line(dome, "#c9a06c", 3),
        *(circle(x, 107, 5.5, **METAL) for x in (7, 46, 84, 123)),
    )
    # The net gets a texture of its own. It is also thrown on the second planet, which needs nothing else from
    # this atlas.
    piece.settings["single"] = True
    return piece


def tarp():
    return prop(
        250, 190, [vertical("cloth", "#4d7f96", "#263f6a")],
        path("M4 186Q2 70 26 52Q50 44 70 34Q150 -14 206 30Q246 60 246 186Q214 174 186 186T126 184T64 186T4 186Z",
             fill="url(#cloth)", stroke=INK, stroke_width="2.5"),
        line("M70 36Q56 110 64 184M140 12Q132 100 126 182M204 32Q204 110 186 184", INK, 2, stroke_opacity=".35"),
        line("M7 128Q126 152 243 128", "#c9a06c", 3),
        path("M78 32Q150 -10 204 30Q184 40 166 29Q142 40 122 29Q100 42 78 32Z", fill="#cfe6ff", opacity=".85"),
        rect(150, 70, 32, 28, 3, fill="#7d5a6c", stroke=INK, stroke_width="1.5", stroke_dasharray="4 3", transform="rotate(8 166 84)"),
    )


def taproom():
    """Draws one bay of the inn's wall. The night is visible through its windows."""
    windows = "M85 1030V975A50 50 0 0 1 185 975V1030ZM75 420A60 60 0 1 1 195 420A60 60 0 1 1 75 420Z"
    return strip(
        1200, [vertical("wood", "#100c26", "#1f1536", "#43263f"), WARM],
        path(f"M-2 0H{BAY + 2}V1200H-2Z{windows}", fill="url(#wood)", fill_rule="evenodd"),
        line("".join(f"M-2 {y}H72M198 {y}H{BAY + 2}" for y in range(30, 1200, 44)), "#0b0718", 1.6, stroke_opacity=".4"),
        line(windows + "M135 925V1030M85 985H185M135 360V480M75 420H195", "#5a3544", 6),
        *(rect(x - 12, 0, 24, 1200, fill="#170e28") + circle(x, 965, 60, fill="url(#warm)", opacity=".6") + rect(x - 6, 955, 12, 19, 5, fill=LAMP) for x in (0, BAY)),
        rect(-2, 1040, BAY + 4, 160, fill="#2a1832"),
        width=BAY,
    )


def floor():
    """Draws a pale floor, which is tinted as wood or iron."""
    seams = "".join(f"M-2 {y}H{BAY + 2}M{x} {y}v{deep}" for y, x, deep in ((14, 60, 14), (28, 190, 20), (48, 100, 28), (76, 230, 38), (114, 40, 56)))
    return strip(170, [vertical("floor", "#e0e0e0", "#505050")], rect(-2, 6, BAY + 4, 164, fill="url(#floor)"), line(seams, "#000", 2, stroke_opacity=".3"), width=BAY)


def counter():
    return prop(
        190, 66, [vertical("wood", "#7d4a4c", "#3a2038")],
        rect(8, 18, 174, 47, 4, fill="url(#wood)", stroke=DARK, stroke_width="2"),
        *(rect(x, 32, 46, 25, 4, fill="#2a1832", opacity=".5") for x in (18, 72, 126)),
        rect(1, 15, 188, 10, 5, fill="#a9744c", stroke=DARK, stroke_width="2"),
        *(rect(x, 2, 11, 13, 3, fill=tone, opacity=".85") for x, tone in ((12, "#7dffb0"), (88, "#ff9aa0"), (168, ICE))),
    )


def hall():
    """Draws one bay of the boiler room."""
    return strip(
        1200, [vertical("iron", "#070d22", "#0d1a3a", "#1a3054"), glow("cold", ICE, 0.5)],
        rect(-2, 0, BAY + 4, 1200, fill="url(#iron)"),
        line("".join(f"M-2 {y}H{BAY + 2}" for y in range(60, 1200, 150)), "#040818", 2),
        line("M40 0V1200M76 0V900Q76 935 110 935H200Q230 935 230 965V1200", "#081028", 20),
        line("M38 0V1200M74 0V900Q74 933 110 933H200Q228 933 228 965V1200", "#1b3158", 11),
        *(rect(26, y, 27, 10, 3, fill="#24406c") for y in range(110, 1200, 220)),
        *(circle(160, y, 44, fill="url(#cold)") + circle(160, y, 6, fill="#9fdcf0") for y in (380, 985)),
        width=BAY,
    )


def press():
    """Draws the left wall of the press, with its ram."""
    warning = [path(f"M72 {y}l20 -14v14l-20 14Z", fill="#d89a2c") for y in range(22, 130, 28)]
    return prop(
        96, 150, [STEEL],
        *(rect(26, y, 35, 14, 3, fill="#7f95bd", stroke=INK, stroke_width="2") for y in (34, 96)),
        rect(52, 2, 42, 146, 6, **PLATE), rect(72, 6, 20, 138, fill="#141c3c"), *warning,
        rivets(*((62, y) for y in range(16, 140, 24))),
    )


def pillar():
    return prop(50, 158, [STEEL], rect(3, 8, 44, 149, 5, **PLATE), rect(1, 1, 48, 14, 4, **PLATE), circle(25, 34, 6, fill="#ff8f7a"), rivets((12, 60), (38, 60), (12, 140), (38, 140)))


def heap():
    return prop(
        90, 42, [STEEL, BRASS],
        path(Outline(ring(32, 22, 19, 8, 10, 14), 2, 2).path(), **METAL), circle(32, 22, 5, fill=INK),
        rect(46, 12, 28, 24, 4, transform="rotate(16 60 24)", **PLATE),
        path("M2 41Q14 22 34 30Q58 22 88 41Z", **PLATE),
    )


def bale():
    """Draws a bale of scrap that has already been pressed."""
    return prop(
        132, 46, [STEEL, BRASS],
        rect(2, 3, 128, 42, 6, **PLATE),
        line("M8 17l22 -8l18 11l26 -9l20 9l30 -10M8 33l18 -7l24 9l22 -10l28 8l24 -6", INK, 2, stroke_opacity=".55"),
        circle(48, 32, 6, fill="#7f95bd", opacity=".5"), circle(90, 14, 5, fill="#c9a06c", opacity=".6"),
        *(rect(x, 1, 9, 45, 2, **METAL) for x in (28, 95)),
    )


def terminal():
    return prop(
        56, 84, [STEEL],
        rect(20, 40, 16, 42, 3, **PLATE), rect(8, 75, 40, 8, 3, **PLATE), rect(2, 2, 52, 44, 7, **PLATE),
        rect(8, 8, 40, 28, 4, fill="#06202e"), line("M12 24h7l4 -10l6 17l4 -7h11", "#7dffb0", 2),
    )


def fortress():
    """Draws Vaskorium, a fortress that has grown from a comet, in the same colours as above the table in Brivo Bay. It
    is shown at a large size."""
    edge = {"stroke": "#20154a", "stroke_width": "1.6", "stroke_linejoin": "round"}
    stone = horizontal("stone", "#b79af0", (0.45, "#8a68c8", 1), "#5f419f")
    slate = horizontal("slate", "#8a5fd6", (0.5, "#5a3b9e", 1), "#3b2474")
    rock = vertical("rock", "#c4aaf5", "#8a68c8", "#40297c")
    hole = crater("#3a2a6e", "#d9c6ff")

    def window(x, y, size=1.0):
        w, h = 2.6 * size, 7 * size
        return (circle(x, y + h / 2, 9 * size, fill="url(#lamp)")
                + path(f"M{num(x - w)} {num(y + h)}V{num(y + w)}A{num(w)} {num(w)} 0 0 1 {num(x + w)} {num(y + w)}V{num(y + h)}Z", fill="#ffd76a", stroke="#20154a", stroke_width="1.1"))

    def battlement(x, y, width, teeth):
        step = width / (2 * teeth - 1)
        merlons = "".join(f"V{num(y - 4)}h{num(step)}V{num(y)}" + ("" if i == teeth - 1 else f"h{num(step)}") for i in range(teeth))
        return path(f"M{num(x)} {num(y + 5)}V{num(y)}{merlons}V{num(y + 5)}Z", fill="url(#stone)", **edge)

    def tower(x, top, foot, width, roof, flag=None):
        middle = x + width / 2
        bricks = "".join(f"M{num(x + (3 if i % 2 else width / 2))} {num(y)}h{num(width / 4)}" for i, y in enumerate(range(int(top) + 18, int(foot) - 3, 7)))
        pennant = path(f"M{num(middle)} {num(top - roof - 10)}q6 -3 12 1l-4 3l3 4q-6 -3 -11 0Z", fill=flag, **edge | {"stroke_width": "1"}) if flag else ""
        return (rect(x, top, width, foot - top, fill="url(#stone)", **edge)
                + line(bricks, "#3b2474", 1.1, stroke_opacity=".45")
                + line(f"M{num(middle)} {num(top - roof + 1)}v-12", "#20154a", 1.4) + pennant
                + path(f"M{num(x - 4)} {num(top + 1)}Q{num(middle - 3)} {num(top - roof * .5)} {num(middle)} {num(top - roof)}Q{num(middle + 3)} {num(top - roof * .5)} {num(x + width + 4)} {num(top + 1)}Z",
                       fill="url(#slate)", **edge)
                + battlement(x - 2.5, top + 3, width + 5, 4))

    outline = Outline([(102, 106), (118, 97), (214, 97), (230, 107), (211, 148), (190, 160), (167, 177), (148, 160), (122, 148)], 6).path()
    shards = [(128, 146, 10), (150, 160, 13), (186, 160, 12), (205, 148, 9)]
    return floating(
        240, 180,
        [stone, slate, rock, glow("lamp", "#ffb51f", 0.55), glow("halo", "#9a6cff", 0.5), clip("rim", path(outline)),
         horizontal("tail", (0, "#9a6cff", 0), (1, "#c4aaf5", 0.6))],
        ellipse(166, 96, 74, 82, fill="url(#halo)"),
        path("M0 84Q66 84 112 98L124 150Q64 116 0 84Z", fill="url(#tail)"), path("M18 122Q84 124 128 140L150 164Q84 152 18 122Z", fill="url(#tail)", opacity=".7"),
        tower(139, 58, 98, 11, 19), tower(184, 52, 98, 11, 20),
        tower(152, 42, 98, 28, 27, "#ff8fb0"),
        rect(118, 82, 96, 18, fill="url(#stone)", **edge), battlement(118, 80, 96, 11),
        tower(112, 68, 100, 16, 22, "#ffb51f"), tower(204, 64, 100, 16, 23, "#ffb51f"),
        window(166, 53, 1.25), window(159, 68, 0.8), window(173, 68, 0.8), window(120, 80), window(212, 76), window(144.5, 66, 0.7), window(189.5, 61, 0.7),
        path("M157 101V92A9 9 0 0 1 175 92V101Z", fill="#ffb51f", **edge), line("M161.500 86v14M166 84v16M170.500 86v14M158 93h16", "#20154a", 1.1),
        *(path(f"M{x - 5} {y - 6}L{x} {y + size}L{x + 5} {y - 6}Z", fill="#6fe9ff", opacity=".85", **edge | {"stroke_width": "1.2"}) for x, y, size in shards),
        path(outline, fill="url(#rock)", **edge | {"stroke_width": "2"}),
        group(path("M102 106L118 97H214L230 107L196 114L150 110Z", fill="#e0d0ff", opacity=".55"),
              path("M230 107L196 114L186 162L167 177L211 148Z", fill="#2f1c66", opacity=".45"),
              path("M102 106L150 110L146 160L122 148Z", fill="#d9c6ff", opacity=".22"), clip_path="url(#rim)"),
        *(hole(x, y, size, 0) for x, y, size in ((131, 125, 6), (168, 134, 10), (205, 126, 5), (158, 158, 4), (186, 150, 4))),
    )


def great_worm():
    """Draws the worm from the front, 500 units wide between its outer teeth, which are drills. The origin is at their
    tips."""
    rim, height = "#3a200b", 640
    shell = horizontal("shell", "#5e3a18", (0.25, "#b07c38", 1), (0.45, "#c99a4e", 1), (0.8, "#94622a", 1), "#523012")
    drill = horizontal("drill", "#66759a", (0.35, "#eef4ff", 1), "#66759a")
    plate = {"fill": "url(#shell)", "stroke": rim, "stroke_width": "3"}
    rings = [
        rect(26, y, 488, 110, 44, **plate) + "".join(circle(x, y + 92, 4, fill="#ffe6a8", stroke=rim) for x in range(70, 480, 50))
        for y in range(height - 112, 100, -80)
    ]
    teeth = [
        path(f"M{x - 25} 50L{x - 2} 3Q{x} 0 {x + 2} 3L{x + 25} 50Z", fill="url(#drill)", stroke=INK, stroke_width="2.4")
        + line(f"M{x - 8} 18l14 -5M{x - 14} 31l25 -8M{x - 19} 43l36 -10", INK, 1.8, stroke_opacity=".6")
        for x in (20 + 500 * (index + 0.5) / 9 for index in range(9))
    ]
    drawing = document(
        540, height, [shell, drill, WARM], *rings, *teeth,
        path("M6 50H534Q538 176 440 180H100Q2 176 6 50Z", **plate),
        rect(2, 42, 536, 20, 10, fill="#8f2a3e", stroke=rim, stroke_width="3"), line("M20 48H520", "#e87a86", 2.4),
        *(circle(x, 122, 28, fill="url(#warm)") + circle(x, 122, 9, fill=LAMP) for x in (70, 470)),
    )
    return Piece(drawing, {"pivot": [0.5, 1]})


def great_eyes():
    """Draws the eyes on the worm's lip. They are small enough to be completely visible in a landscape window after the
    first bite."""
    return floating(
        220, 56, [],
        *(ellipse(x, 28, 29, 25, fill="#fffdf2", stroke="#3a200b", stroke_width="3") + circle(x + squint, 19, 12.5, fill=INK)
          + circle(x + squint - 4, 14, 4, fill="#fff") for x, squint in ((40, 5), (180, -5))),
    )


def great_coil():
    """Draws the part of the worm's back that comes out of the sand and goes in again."""
    rim, x, y, low, high, parts = "#3a200b", 170, 176, 78, 150, 9
    spot = lambda reach, turn: f"{num(x - reach * math.cos(turn))} {num(y - reach * math.sin(turn))}"
    shell = tag("radialGradient", stops(((0.5, "#523012", 1), (0.72, "#b07c38", 1), (0.84, "#d9ab5c", 1), (1, "#7d5122", 1))),
                id="shell", cx=x, cy=y, r=high + 8, gradientUnits="userSpaceOnUse")
    rings = []
    for index in range(parts):
        start, middle, end = ((index + step) * math.pi / parts for step in (0, 0.5, 1))
        rings.append(path(f"M{spot(low, start)}L{spot(high, start)}Q{spot(high + 17, middle)} {spot(high, end)}L{spot(low, end)}Q{spot(low - 6, middle)} {spot(low, start)}Z",
                          fill="url(#shell)", stroke=rim, stroke_width="3", stroke_linejoin="round"))
        rings += [circle(*map(float, spot(reach, middle).split()), 4, fill="#ffe6a8", stroke=rim) for reach in (low + 16, high - 14)]
    sand = [path(f"M{foot - 62} 186Q{foot - 40} 160 {foot - 8} 162T{foot + 62} 186Z", fill="#4a2650", stroke="#2e1538", stroke_width="2.5") for foot in (66, 276)]
    return Piece(document(340, 188, [shell], *rings, *sand), {"pivot": [0.5, 0]})


def drennos():
    return {draw.__name__: draw() for draw in (pothole, finish, net, great_worm, great_eyes, great_coil)}


def vellumor():
    return {draw.__name__: draw() for draw in (tarp, floor, counter, press, pillar, heap, bale, terminal)}


def finale():
    return {"fortress": fortress()}


def walls():
    return {draw.__name__: draw() for draw in (taproom, hall)}

"""The tiles of the board: seven colours, their power tiles, and what stands in the way."""

from .palette import *
from .svg import *

SIZE = 62
C = 31

OUTLINES = {
    "red": Outline(ring(C, 29.5, 28.6, 4), 7),
    "blue": Disc(C, 29.5, 24.4),
    "green": Outline(ring(C, 29.5, 26.8, 6), 6),
    "yellow": Outline(ring(C, 32, 31, 5, inner=18), 5.5, 6),
    "violet": Outline([(31, -2), (62, 52), (0, 52)], 8),
    "orange": Outline(box(8.5, 7, 45, 45), 11),
    "pale": Drop(C, 34, 20.4, 29),
}
# how deep the facets run, from the face's edge to the small copy in the middle
DEPTH = {"red": 10, "green": 10.5, "yellow": 7.5, "violet": 8, "orange": 11, "blue": 10.5, "pale": 8.5}


def facets(outline, near, far):
    """One flat side each, lit from above."""
    a, b, out = outline.corners(near), outline.corners(far), []
    for index in range(len(a)):
        after = (index + 1) % len(a)
        (x1, y1), (x2, y2) = a[index], a[after]
        lift = unit(x2 - x1, y2 - y1)[0] + .16 * unit(x2 - x1, y2 - y1)[1]
        points = " ".join(f"{num(x)},{num(y)}" for x, y in (a[index], a[after], b[after], b[index]))
        out.append(tag("polygon", points=points, fill="#fff" if lift > 0 else SHADOW,
                       opacity=num(.34 * lift if lift > 0 else -.26 * lift)))
    return "".join(out)


def defs(colour):
    light, base, dark, rim = TILES[colour]
    outline = OUTLINES[colour]
    return [vertical("side", base, dark, rim), radial("face", light, (.5, base, 1), dark, cx=.5, cy=.22, r=.88),
            vertical("table", light, (.75, base, 1), base),
            vertical("gloss", (0, "#fff", .85), (1, "#fff", .05)),
            clip("inside", path(outline.path(3)))]


def body(colour):
    """The shadow, and the thick side with its dark rim."""
    outline, rim = OUTLINES[colour].path(), TILES[colour][3]
    return [path(outline, fill=SHADOW, opacity=".5", transform="translate(0 4.6)"),
            path(outline, fill=rim, stroke=rim, stroke_width="1.4", transform="translate(0 2.4)"),
            path(outline, fill="url(#side)", stroke=rim, stroke_width="1.4")]


def face(colour, middle=True):
    """The bright face with its fine line, the small copy in the middle and the gloss from above."""
    outline, light = OUTLINES[colour], TILES[colour][0]
    depth = DEPTH[colour]
    steps = [path(outline.path(3), fill="url(#face)")]
    if isinstance(outline, Outline):
        steps.append(group(facets(outline, 3, depth), clip_path="url(#inside)"))
    else:
        steps.append(path(outline.path(depth / 2 + 1.5), fill="none", stroke="url(#gloss)", stroke_width=num(depth - 3),
                          opacity=".42"))
    if middle:
        steps += [path(outline.path(depth), fill="url(#table)"),
                  path(outline.path(depth), fill="none", stroke="#fff", stroke_opacity=".72", stroke_width="1.1")]
    steps.append(path(outline.path(3.5), fill="none", stroke=light, stroke_opacity=".85", stroke_width="1"))
    steps.append(gloss(colour))
    return steps


def gloss(colour):
    top = {"red": 13, "blue": 13, "green": 12, "yellow": 14, "violet": 15, "orange": 12, "pale": 15}[colour]
    return ellipse(C, top, 19, 9, fill="url(#gloss)", opacity=".6", clip_path="url(#inside)")




# where a power tile carries its sign: the middle of each outline, and the room there
HEART = {"red": (29.5, 1), "blue": (29.5, 1.14), "green": (29.5, 1.12), "yellow": (32.5, .93), "violet": (34, .94),
         "orange": (29.5, 1.1), "pale": (33.6, 1.02)}


def plain(colour):
    return document(SIZE, SIZE, defs(colour), *body(colour), *face(colour))


def arrow(colour, upright):
    """A double arrow along the line that the tile clears, over the tile's own face."""
    light, _, dark, rim = TILES[colour]
    shape = Outline([(1, 30), (16.5, 16.5), (16.5, 24), (45.5, 24), (45.5, 16.5), (61, 30), (45.5, 43.5), (45.5, 36),
                     (16.5, 36), (16.5, 43.5)], 1.5, .2)
    turn = f"rotate(90 {C} 30)" if upright else None
    more = [horizontal("sign", "#fff", light, "#fff"), blur("soft", 2.4)]
    return document(SIZE, SIZE, defs(colour) + more, *body(colour), *face(colour, middle=False),
                    path(shape.path(1), fill="#fff", opacity=".75", filter="url(#soft)", transform=turn),
                    path(shape.path(1.2), fill="url(#sign)", stroke=rim, stroke_width="2", stroke_linejoin="round", transform=turn),
                    path("M14 30H48", stroke=dark, stroke_width="2.4", stroke_linecap="round", opacity=".55",
                         stroke_dasharray="0.1 5.6", transform=turn))


def socket(colour):
    """The dark hollow in which a charge sits; the colour stays as a bright rim."""
    outline, (light, base, _, _) = OUTLINES[colour], TILES[colour]
    return [path(outline.path(3), fill="url(#hollow)"),
            path(outline.path(3.4), fill="none", stroke=light, stroke_width="1.6"),
            path(outline.path(5.4), fill="none", stroke=base, stroke_opacity=".55", stroke_width="1")]


def charged(colour, more, *sign):
    _, base, _, rim = TILES[colour]
    y, room = HEART[colour]
    inner = [radial("hollow", rim, "#080d22", cy=.45, r=.62), *more]
    return document(SIZE, SIZE, defs(colour) + inner, *body(colour), *socket(colour),
                    group(*sign, transform=f"translate({C} {num(y)}) scale({num(room)})"))


def bomb(colour):
    light, base, dark, _ = TILES[colour]
    more = [radial("core", "#fff", (.35, light, 1), (.8, base, 1), dark, cx=.42, cy=.34, r=.7), blur("soft", 2.6)]
    ticks = "M0 -15.4V-11.4M0 15.4V11.4M-15.4 0H-11.4M15.4 0H11.4"
    return charged(colour, more, circle(0, 0, 11, fill=base, opacity=".9", filter="url(#soft)"),
                   circle(0, 0, 13.4, fill="none", stroke="#fff", stroke_width="1.8", stroke_opacity=".92"),
                   path(ticks, stroke="#fff", stroke_width="3.2", stroke_linecap="round"),
                   circle(0, 0, 8.8, fill="url(#core)"),
                   ellipse(-2.4, -4, 3.6, 2.1, fill="#fff", opacity=".85", transform="rotate(-24 -2.4 -4)"))


def crystal(colour):
    light, base, dark, _ = TILES[colour]
    more = [vertical("left", "#fff", light), vertical("front", light, base), vertical("right", base, dark),
            blur("soft", 2.6)]
    return charged(colour, more, path("M0 -16L9 -7V7L0 16L-9 7V-7Z", fill=light, opacity=".8", filter="url(#soft)"),
                   group(path("M0 -16L-4 -5V7L0 16L-9 7.5V-7.5Z", fill="url(#left)"),
                         path("M0 -16L4.6 -5V7L0 16L-4 7V-5Z", fill="url(#front)"),
                         path("M0 -16L9 -7.5V7.5L0 16L4.6 7V-5Z", fill="url(#right)"),
                         path("M0 -16L9 -7.5V7.5L0 16L-9 7.5V-7.5ZM0 -16L-4 -5V7L0 16L4.6 7V-5ZM-4 -5H4.6M-4 7H4.6",
                              fill="none", stroke="#fff", stroke_width="1", stroke_linejoin="round",
                              stroke_opacity=".85"), transform="rotate(14)"),
                   path("M-9.5 -13Q-9 -9.5 -5.5 -9Q-9 -8.5 -9.5 -5Q-10 -8.5 -13.5 -9Q-10 -9.5 -9.5 -13Z", fill="#fff"))


def timebomb(colour):
    light, base, _, rim = TILES[colour]
    ticks = "".join(f"M{num(x * 14.2)} {num(y * 14.2)}L{num(x * 16)} {num(y * 16)}"
                    for x, y in ring(0, 0, 1, 12))
    y, room = HEART[colour]
    inside = path(OUTLINES[colour].path(6.4), transform=f"scale({num(1 / room)}) translate({-C} {num(-y)})")
    return charged(colour, [radial("dial", "#1b2550", "#060a1c", cy=.3, r=.8), clip("hole", inside)],
                   group(path(ticks, stroke=light, stroke_width="1.5", stroke_linecap="round"), clip_path="url(#hole)"),
                   circle(0, 0, 12.4, fill="url(#dial)", stroke=rim, stroke_width="2.6"),
                   path("M0 -12.4A12.4 12.4 0 1 1 -12.4 0", fill="none", stroke="#fff", stroke_width="2.2",
                        stroke_linecap="round"),
                   circle(-12.4, 0, 2.2, fill="#fff"))


def glow(colour):
    """Light around the outline; wider than the tile, with the same middle."""
    light, base, _, _ = TILES[colour]
    shape = OUTLINES[colour].path()
    return document(86, 86, [blur("far", 6), blur("near", 2.2)],
                    group(path(shape, fill=base, stroke=base, stroke_width="7", opacity=".9", filter="url(#far)"),
                          path(shape, fill=light, stroke=light, stroke_width="3.4", filter="url(#near)"),
                          transform="translate(12 13)"))


def flash(colour):
    shape = OUTLINES[colour].path()
    return document(SIZE, SIZE, [], path(shape, fill="#fff", stroke="#fff", stroke_width="1.4"),
                    path(shape, fill="#fff", stroke="#fff", stroke_width="1.4", transform="translate(0 2.4)"))


def colorbomb():
    """A wheel of all colours around a white hub."""
    order = ["red", "orange", "yellow", "green", "blue", "violet", "pale"]
    corners = ring(0, 0, 22, len(order))
    steps = []
    for index, colour in enumerate(order):
        (x1, y1), (x2, y2) = corners[index], corners[(index + 1) % len(order)]
        steps.append(path(f"M0 0L{num(x1)} {num(y1)}A22 22 0 0 1 {num(x2)} {num(y2)}Z", fill=TILES[colour][1],
                          stroke="#fff", stroke_width="1.2", stroke_linejoin="round"))
    more = [vertical("gloss", (0, "#fff", .8), (1, "#fff", .04)), blur("soft", 2.6),
            radial("shade", (.55, "#fff", 0), (1, "#0a1233", .38)), radial("hub", "#fff", (.6, "#fff", 1), "#bfe9ff", cy=.35),
            vertical("rim", "#fff", "#b9c9ea")]
    return document(SIZE, SIZE, more, circle(C, 30, 26, fill="#dff6ff", opacity=".75", filter="url(#soft)"),
                    circle(C, 32.6, 25, fill="#3b4a86"),
                    circle(C, 30, 25, fill="url(#rim)"),
                    group(*steps, circle(0, 0, 22, fill="url(#shade)"), circle(0, 0, 9.6, fill="#0a1233", opacity=".3"),
                          circle(0, -.6, 8.4, fill="url(#hub)"), transform=f"translate({C} 30)"),
                    ellipse(C, 18.5, 16.5, 8, fill="url(#gloss)", opacity=".75"))


def matt(name, shape, tones, *steps, more=()):
    """What stands in the way: heavy, dull, no light of its own."""
    light, base, dark, rim = tones
    outline = shape.path()
    return document(SIZE, SIZE, [vertical("front", light, (.3, base, 1), dark), clip("inside", path(outline)), *more],
                    path(outline, fill=SHADOW, opacity=".55", transform="translate(0 4.6)"),
                    path(outline, fill=rim, stroke=rim, stroke_width="1.6", transform="translate(0 2.6)"),
                    path(outline, fill="url(#front)", stroke=rim, stroke_width="1.6"), *steps)


def rivet(x, y):
    return circle(x, y + .7, 2.3, fill=STEEL[3], opacity=".7") + circle(x, y, 2.1, fill=STEEL[0]) + \
        circle(x - .4, y - .6, .9, fill="#dfe7f4", opacity=".8")


def plate(x, y, w, h, cut):
    """One sheet of steel with cut corners, an edge of light above and of shade below."""
    shape = Outline([(x + cut, y), (x + w - cut, y), (x + w, y + cut), (x + w, y + h - cut), (x + w - cut, y + h),
                     (x + cut, y + h), (x, y + h - cut), (x, y + cut)], 1.6)
    return path(shape.path(), fill=STEEL[3], opacity=".65", transform="translate(0 1.8)") + \
        path(shape.path(), fill="url(#sheet)", stroke=STEEL[3], stroke_width="1.2") + \
        path(shape.path(1.5), fill="none", stroke="url(#edge)", stroke_width="1.1")


def metal(layers):
    shape = Outline(box(5.5, 4.5, 51, 50), 8)
    more = [vertical("sheet", "#8f9db5", "#5d6b87"), vertical("edge", (0, "#fff", .55), (.5, "#fff", .05), (1, "#fff", 0))]
    steps = [path(shape.path(2), fill="none", stroke="#fff", stroke_opacity=".2", stroke_width="1.2"),
             path("M17 8.5H45M17 50.5H45M9.5 17V42M52.5 17V42", stroke=STEEL[3], stroke_width="1.6", stroke_opacity=".45",
                  stroke_linecap="round")]
    if layers == 1:
        steps += [circle(C, 30.4, 13.5, fill="none", stroke="#fff", stroke_opacity=".22", stroke_width="2"),
                  circle(C, 29.5, 13.5, fill=STEEL[3], fill_opacity=".22", stroke=STEEL[3], stroke_opacity=".55",
                         stroke_width="2"),
                  path("M39 8.5L35 17L40 22.5L33 29L36 34M40 22.5L47 25M33 29L25 31L21 38L13 41", fill="none",
                       stroke=STEEL[3], stroke_width="1.7", stroke_linejoin="round", stroke_linecap="round")]
    if layers >= 2:
        steps.append(plate(12, 11, 38, 37, 7))
    if layers == 3:
        steps += [plate(19.5, 3.5, 23, 52, 3), plate(4.5, 18.5, 53, 22, 3)]
    if layers >= 2:
        nut = Outline(ring(C, 29.5, 8.4, 6, turn=30), 1.2)
        steps += [path(nut.path(), fill=STEEL[3], opacity=".7", transform="translate(0 1.8)"),
                  path(nut.path(), fill="url(#front)", stroke=STEEL[3], stroke_width="1.2"),
                  circle(C, 29.5, 3.6, fill=STEEL[3], opacity=".75")]
    corners = [(11.6, 10.6), (50.4, 10.6), (11.6, 48.4), (50.4, 48.4)]
    return matt("metal", shape, STEEL, *steps, *(rivet(x, y) for x, y in corners), more=more)


def sand():
    shape = Outline([(8, 10), (22, 5.5), (42, 6.5), (55, 12), (57, 32), (53.5, 50), (36, 54.5), (17, 53.5), (6.5, 46),
                     (5, 26)], 9)
    spiral = "M31 30C33 27.5 37 29 36.5 32.5C36 37 29 38.5 25.5 35C21 30.5 24.5 22.5 32 22C41 21.5 46 29.5 43.5 37" \
             "C41 44.5 30 47.5 22 43.5C13.5 39 12.5 27 18.5 19.5"
    return matt("sand", shape, SAND,
                group(path(spiral, fill="none", stroke=SAND[3], stroke_width="4", stroke_linecap="round", opacity=".42"),
                      path(spiral, fill="none", stroke=SAND[0], stroke_width="1.5", stroke_linecap="round", opacity=".75",
                           transform="translate(0 2)"),
                      *(circle(x, y, r, fill=tone, opacity=".8") for x, y, r, tone in
                        [(13, 16, 1.2, SAND[3]), (47, 14, 1.4, SAND[0]), (50, 44, 1.3, SAND[3]), (12, 40, 1.1, SAND[0]),
                         (27, 12, 1, SAND[3]), (49, 27, 1, SAND[0]), (36, 50, 1.1, SAND[0]), (17, 47, 1.2, SAND[3])]),
                      clip_path="url(#inside)"),
                path(shape.path(2), fill="none", stroke="#fff", stroke_opacity=".2", stroke_width="1.2"))


def rock():
    shape = Outline([(12, 13), (27, 4), (44, 7), (56.5, 20), (56, 40), (43, 54), (22, 54.5), (6.5, 42), (5, 26)], 5)
    return matt("rock", shape, ROCK,
                group(path("M12 13L27 4L44 7L34 19L19 22Z", fill="#fff", opacity=".2"),
                      path("M44 7L60 20L56 40L41 34L34 19Z", fill="#fff", opacity=".05"),
                      path("M5 26L12 13L19 22L17 39L6 43Z", fill="#fff", opacity=".08"),
                      path("M17 39L41 34L56 40L43 56H22L4 43Z", fill=ROCK[3], opacity=".34"),
                      path("M22 56L17 39L41 34L43 56Z", fill=ROCK[3], opacity=".22"),
                      ellipse(28.5, 29, 5, 3.8, fill=ROCK[3], opacity=".5"),
                      ellipse(28.5, 30, 4.2, 2.7, fill=ROCK[2]),
                      ellipse(46, 24, 3, 3.4, fill=ROCK[3], opacity=".45"),
                      ellipse(24, 46, 3.4, 2.2, fill=ROCK[3], opacity=".5"), clip_path="url(#inside)"))


def cage():
    """Bars and a heavy frame; whatever it holds shows between them."""
    frame = Outline(box(4, 3.5, 54, 53), 9)
    bar = "".join(rect(x - 2.2, 5, 4.4, 50, fill=STEEL[3]) + rect(x - 1.3, 5, 2.6, 50, fill=STEEL[1]) +
                  rect(x - 1.3, 5, 1, 50, fill="#d4deee", opacity=".7") for x in (18.5, 31, 43.5))
    edge = f"{frame.path()}{frame.path(5.2)}"
    return document(SIZE, SIZE, [vertical("front", STEEL[0], (.35, STEEL[1], 1), STEEL[2])],
                    path(edge, fill=SHADOW, fill_rule="evenodd", opacity=".5", transform="translate(0 3.4)"),
                    group(path("M18.5 5V55M31 5V55M43.5 5V55", stroke=SHADOW, stroke_width="4", opacity=".35",
                               transform="translate(1.4 1.6)"), bar),
                    path(edge, fill="url(#front)", fill_rule="evenodd", stroke=STEEL[3], stroke_width="1.4"),
                    path(frame.path(1.6), fill="none", stroke="#fff", stroke_opacity=".28", stroke_width="1"),
                    *(rivet(x, y) for x, y in [(8.6, 8.2), (53.4, 8.2), (8.6, 51.6), (53.4, 51.6)]))


def drop_item():
    """A friendly capsule that wants to get down."""
    shape = Outline(box(13, 4, 36, 51), 17.8)
    more = [vertical("shell", "#ffffff", (.55, "#d7e6f6", 1), "#93abcf"), vertical("foot", *GREEN),
            radial("visor", "#17407e", "#071634", cy=.3, r=.8), vertical("gloss", (0, "#fff", .8), (1, "#fff", 0)),
            clip("inside", path(shape.path())), blur("soft", 1.3)]
    return document(SIZE, SIZE, more,
                    path(shape.path(), fill=SHADOW, opacity=".5", transform="translate(0 4.4)"),
                    path(shape.path(), fill="#2b426f", stroke="#2b426f", stroke_width="1.6", transform="translate(0 2.2)"),
                    path(shape.path(), fill="url(#shell)", stroke="#2b426f", stroke_width="1.6"),
                    group(rect(10, 38.5, 42, 20, fill="url(#foot)"), rect(10, 37.3, 42, 2.2, fill="#2b426f"),
                          path("M31 42.5V50M27.4 46.8L31 50.6L34.6 46.8", fill="none", stroke="#fff", stroke_width="2.4",
                               stroke_linecap="round", stroke_linejoin="round"), clip_path="url(#inside)"),
                    rect(17.5, 15, 27, 17, 8.5, fill="url(#visor)", stroke="#2b426f", stroke_width="1.4"),
                    group(*(rect(x, 19.5, 3.6, 7, 1.8, fill=LINE) for x in (23.8, 34.6)), filter="url(#soft)"),
                    *(rect(x, 19.5, 3.6, 7, 1.8, fill="#dffbff") for x in (23.8, 34.6)),
                    path("M19.5 13.5Q23 7.6 30 7", fill="none", stroke="#fff", stroke_width="2.4", stroke_linecap="round"),
                    path(shape.path(), fill="none", stroke="#2b426f", stroke_width="1.6"))


def mission():
    """A data disc, to be collected."""
    light, base, dark = GOLD
    more = [vertical("side", base, "#7a3a05"), radial("face", "#28508f", "#0a1c44", cy=.3, r=.8),
            vertical("ring", light, (.5, base, 1), dark), vertical("gloss", (0, "#fff", .6), (1, "#fff", 0)),
            blur("soft", 1.6)]
    tracks = "M31 13.8A15.7 15.7 0 0 1 46.7 29.5M31 45.2A15.7 15.7 0 0 1 15.3 29.5"
    return document(SIZE, SIZE, more, circle(C, 34.1, 24.4, fill=SHADOW, opacity=".5"),
                    circle(C, 31.9, 24.4, fill="#6a3004", stroke="#6a3004", stroke_width="1.4"),
                    circle(C, 29.5, 24.4, fill="url(#ring)", stroke="#6a3004", stroke_width="1.4"),
                    circle(C, 29.5, 19.6, fill="url(#face)", stroke="#6a3004", stroke_width="1.2"),
                    path(tracks, fill="none", stroke=LINE, stroke_width="1.8", stroke_linecap="round"),
                    path("M31 17.6A11.9 11.9 0 0 1 42.9 29.5M31 41.4A11.9 11.9 0 0 1 19.1 29.5", fill="none", stroke=LINE,
                         stroke_opacity=".5", stroke_width="1.4", stroke_linecap="round"),
                    circle(C, 29.5, 7.6, fill=base, opacity=".8", filter="url(#soft)"),
                    circle(C, 29.5, 7, fill="url(#ring)", stroke="#6a3004", stroke_width="1.2"),
                    circle(C, 29.5, 2.4, fill="#0a1c44"),
                    circle(C, 29.5, 22.2, fill="none", stroke="#fffbe0", stroke_opacity=".75", stroke_width="1"),
                    ellipse(C, 16, 15, 7, fill="url(#gloss)", opacity=".6"))


def draw():
    out = {}
    for colour in TILES:
        out |= {colour: plain(colour), f"{colour}_horizontal": arrow(colour, False),
                f"{colour}_vertical": arrow(colour, True), f"{colour}_bomb": bomb(colour),
                f"{colour}_crystal": crystal(colour), f"{colour}_timebomb": timebomb(colour),
                f"{colour}_glow": glow(colour), f"{colour}_flash": flash(colour)}
    out |= {f"metal_{layers}": metal(layers) for layers in (1, 2, 3)}
    return out | {"colorbomb": colorbomb(), "sand": sand(), "cage": cage(), "drop_item": drop_item(),
                  "mission": mission(), "rock": rock()}

"""The board: its cells, and the pieces from which its bright outline is put together.

An outline piece is drawn around the cell that shows it, with the cell in the middle, so every piece lies
at the cell's own place. The line runs OUT units outside the cells. Where it turns, a corner piece takes
over the last TURN units of the straight line."""

from .palette import *
from .svg import *

CELL = 62
ROOM = 16
SIZE = CELL + 2 * ROOM
OUT, WIDE, TURN = 4, 2.5, 11
LAP = .34  # neighbouring pieces share this much of the line
OUTER, INNER = TURN + OUT, TURN - OUT
SIDES = {"top": 0, "right": 90, "bottom": 180, "left": 270}
# the light beside the line: how far out, how strong
FADE = [(0, .5), (.12, .36), (.3, .2), (.5, .1), (.75, .03), (1, 0)]
REACH = ROOM - OUT - WIDE / 2


def light(start, step):
    return [(start + step * at, LIGHT, strength) for at, strength in FADE]


def line():
    near = ROOM - OUT - WIDE / 2
    fade = tag("linearGradient", stops(light(0, 1)), id="light", x1="0", y1=num(near), x2="0", y2="0",
               gradientUnits="userSpaceOnUse")
    return [fade], [rect(ROOM, 0, CELL, near + .4, fill="url(#light)"),
                    rect(ROOM - .2, ROOM - OUT, CELL + .4, OUT + 1, fill=BASE),
                    rect(ROOM - LAP, near, CELL + 2 * LAP, WIDE, fill=LINE)]


def round_light(x, y, radius, *colours):
    return tag("radialGradient", stops(colours), id="light", cx=num(x), cy=num(y), r=num(radius),
               gradientUnits="userSpaceOnUse")


def corner():
    """Around the cell's own corner."""
    c, near = ROOM + TURN, ROOM - OUT
    reach = OUTER + WIDE / 2 + REACH
    start = (OUTER + WIDE / 2) / reach
    return [round_light(c, c, reach, *light(start, 1 - start))], [
        path(f"M0 {c}A{c} {c} 0 0 1 {c} 0V{near}A{OUTER} {OUTER} 0 0 0 {near} {c}Z", fill="url(#light)"),
        path(f"M{c + .2} {c + .2}H{near}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + .2}Z", fill=BASE),
        path(f"M{near} {c + LAP}V{c}A{OUTER} {OUTER} 0 0 1 {c} {near}H{c + LAP}", fill="none", stroke=LINE,
             stroke_width=num(WIDE))]


def inner():
    """In the hole beside the cell, where the line turns towards the next cell."""
    x, y, near = ROOM + TURN, ROOM - TURN, ROOM - OUT
    inside = INNER - WIDE / 2
    fade = [((inside - REACH * at) / INNER, LIGHT, strength) for at, strength in FADE if REACH * at <= inside]
    return [round_light(x, y, INNER, *reversed(fade))], [
        path(f"M{x} {y}V{near}A{INNER} {INNER} 0 0 1 {x - INNER} {y}Z", fill="url(#light)"),
        path(f"M{ROOM - 1} {ROOM + 1}H{x + .2}V{near}H{x}A{INNER} {INNER} 0 0 1 {x - INNER} {y}V{y - .2}H{ROOM - 1}Z",
             fill=BASE),
        path(f"M{x + LAP} {near}H{x}A{INNER} {INNER} 0 0 1 {x - INNER} {y}V{y - LAP}", fill="none", stroke=LINE,
             stroke_width=num(WIDE))]


def turned(piece, angle):
    defs, steps = piece()
    turn = f"rotate({angle} {SIZE // 2} {SIZE // 2})" if angle else None
    return document(SIZE, SIZE, defs, group("\n", *(step + "\n" for step in steps), transform=turn))


def cell(tone, top):
    return document(CELL, CELL, [vertical("front", top, (.5, tone, 1), tone)],
                    rect(1.5, 1.5, 59, 59, 11, fill="url(#front)"),
                    rect(2, 2, 58, 58, 10.5, fill="none", stroke=FINE, stroke_opacity=".07"))


def spawner():
    """The slot above a cell from which new tiles fall."""
    return document(CELL, 40, [vertical("beam", (0, LINE, .5), (.4, LINE, .14), (1, LINE, 0)), blur("soft", 2.2, 1),
                               vertical("plate", *PLATE)],
                    path("M12 8H50L56 40H6Z", fill="url(#beam)"),
                    rect(10, 5.5, 42, 5, 2.5, fill=LIGHT, opacity=".9", filter="url(#soft)"),
                    rect(8, 3, 46, 8, 4, fill="url(#plate)", stroke=LINE, stroke_width="1.6"),
                    rect(14, 6, 34, 2, 1, fill="#eafcff"))


def exit_arrow():
    """Below the cells through which a capsule leaves the board."""
    light, base, dark = GREEN
    chevrons = "M11 7L24 16L37 7M11 17L24 26L37 17"
    return document(48, 36, [vertical("front", light, base), blur("soft", 2.4, .6)],
                    path(chevrons, fill="none", stroke=base, stroke_width="6", stroke_linecap="round",
                         stroke_linejoin="round", opacity=".7", filter="url(#soft)"),
                    path(chevrons, fill="none", stroke="#053a22", stroke_width="7", stroke_linecap="round",
                         stroke_linejoin="round"),
                    path(chevrons, fill="none", stroke="url(#front)", stroke_width="4", stroke_linecap="round",
                         stroke_linejoin="round"))


def hint_ring():
    return document(86, 86, [blur("soft", 3.4, .2)],
                    circle(43, 43, 33, fill="none", stroke=GOLD[0], stroke_width="6", opacity=".75", filter="url(#soft)"),
                    circle(43, 43, 33, fill="none", stroke="#fffbe0", stroke_width="2.4"))


def selection():
    """Four bright corners in a soft ring around the picked tile."""
    corner = "M16 33V27A11 11 0 0 1 27 16H33"
    corners = "".join(path(corner, transform=f"rotate({turn} 43 43)" if turn else None) for turn in (0, 90, 180, 270))
    return document(86, 86, [blur("soft", 3.2, .2)],
                    rect(15, 15, 56, 56, 12, fill="none", stroke=LIGHT, stroke_width="6", opacity=".8",
                         filter="url(#soft)"),
                    rect(15.5, 15.5, 55, 55, 11.5, fill="none", stroke=LINE, stroke_width="1.6", stroke_opacity=".7"),
                    group(corners, fill="none", stroke="#fff", stroke_width="3.4", stroke_linecap="round"))


def grid_line():
    """The upper half of the line between two cells."""
    return document(4, 31, [vertical("fade", (0, LINE, 0), (.4, LINE, .16), (1, LINE, .16))],
                    rect(1.5, 0, 1, 31, fill="url(#fade)"))


def draw():
    out = {"cell_a": cell(CELLS[0], "#1a3e7c"), "cell_b": cell(CELLS[1], "#15346c"),
           "background": document(63, 63, [], rect(0, 0, 63, 63, 1.2, fill=BASE)), "grid_line": grid_line(),
           "spawner": spawner(), "exit_arrow": exit_arrow(), "hint_ring": hint_ring(), "selection": selection()}
    for side, angle in SIDES.items():
        out |= {f"{name}_{side}": turned(piece, angle)
                for name, piece in (("line", line), ("corner", corner), ("inner", inner))}
    return out

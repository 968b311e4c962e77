"""The marks that characters place on the board, to show where they are and where they will move. Each fills one cell
and is stretched."""

from .palette import *
from .svg import *


def platform():
    rivets = [circle(x, y, 1.5, fill=STEEL[0]) for x in (7, 55) for y in (7, 55)]
    return document(
        62,
        62,
        [vertical("tin", STEEL[2], STEEL[3])],
        rect(1, 1, 60, 60, 7, fill="url(#tin)", stroke=STEEL[0], stroke_width="1.2"),
        circle(31, 31, 21, fill="none", stroke=STEEL[1], stroke_width="1.2"),
        circle(31, 31, 11, fill="none", stroke=STEEL[1], stroke_width="1.2"),
        *rivets,
    )


def nest():
    twigs = [
        line("M8 9Q31 -2 54 8", SAND[tone], 1.5, transform=f"rotate({turn + 90 * side} 31 31)")
        for side in range(4)
        for tone, turn in ((2, -5), (1, 4))
    ]
    return document(62, 62, [], rect(3, 3, 56, 56, 12, fill=SAND[3], opacity=".75"), *twigs)


def frame():
    """Draws a white frame, which the game tints."""
    corner = "M2.5 17V8Q2.5 2.5 8 2.5H17"
    corners = [
        line(corner, colour, width, transform=f"rotate({90 * side} 31 31)")
        for colour, width in ((SHADOW, 4.8), ("#fff", 3))
        for side in range(4)
    ]
    return document(62, 62, [], rect(2.5, 2.5, 57, 57, 6, fill="#fff", opacity=".16"), *corners)


def arrow():
    shape = "M6 16H20V10L30 18L20 26V20H6Z"
    return document(
        36,
        36,
        [vertical("gold", *GOLD[:2])],
        line(shape, SHADOW, 7),
        path(shape, fill="url(#gold)", stroke="url(#gold)", stroke_width="3", stroke_linejoin="round"),
    )


def crack():
    rays = [line("M31 31L37 25L39 17L46 9", FINE, 1.1, transform=f"rotate({turn} 31 31)") for turn in (0, 55, 125, 175, 240, 300)]
    return document(62, 62, [], *rays)


def draw():
    return {"platform": platform(), "nest": nest(), "frame": frame(), "arrow": arrow(), "crack": crack()}

"""Sounds of the guests of the inn."""

from sounds.kit import *

SOUNDS = {
    "captain_heaves": (-21, 0.2, lambda: [(0, chirp("D3", "A3", 0.3)), (0.36, chirp("A3", "D3", 0.22)), (0.5, air(600, 2200, 0.25, 0.4))]),
    "captain_grunts": (-25, 0.15, lambda: [(0, chirp("F#3", "D3", 0.14))]),
    "captain_yawns": (-21, 0.4, lambda: [(0, chirp("D3", "D4", 0.5)), (0.45, chirp("D4", "A2", 0.8)), (0.3, air(1400, 400, 1, 0.25))]),
    "straw_bubbles": (-23, 0.2, lambda: [(0.08 * i, glide(low, high, 0.07)) for i, (low, high) in enumerate(
        [("D4", "A4"), ("F#4", "D5"), ("E4", "B4"), ("A4", "F#5"), ("F#4", "D5"), ("B4", "A5"), ("D5", "D6")])]),
    "post_horn": (-22, 0.3, lambda: notes("A4 D5 D5 F#5", 0.1, 0.16, on=flute)),
    "inn_bell": (-20, 0.5, lambda: notes("D6 D6", 0.16, 0.8, on=metal)),
}

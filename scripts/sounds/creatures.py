"""Sounds of what the creatures do to a board."""

from sounds.kit import *

SOUNDS = {
    "pit_opens": (-21, 0.3, lambda: [(0, glide("D3", "A3", 0.3, 0.8, 0.7)), (0, grains(900, 0.35, 22, 0.35))]),
    "gulp": (-20, 0.3, lambda: [(0, thud("A3", 0.1, 0.7)), (0.1, glide("A4", "D3", 0.45, 0.8, 0.6))]),
    "snatch": (-21, 0.3, lambda: [(0, air(900, 3200, 0.22, 1, 0.6)), (0.16, chirp("E6", "B5", 0.09, 0.5)), (0.27, chirp("E6", "A5", 0.12, 0.5))]),
    "splash": (-19, 0.5, lambda: [(0, air(2600, 700, 0.55, 1.2, 0.08))] + notes("A5 E6 D6 B5 F#6", 0.06, 0.14, 0.4, 0.05, on=pluck)),
    "rumble": (-18, 0.5, lambda: [(i * 0.14, thud("D3" if i % 2 else "A2", 0.3, 1 - i * 0.1)) for i in range(7)] + [(0, grains(500, 1.1, 70, 0.4))]),
    "puff": (-23, 0.4, lambda: [(0, air(700, 2400, 0.45, 1, 0.3)), (0.1, flute("A5", 0.3, 0.4))]),
    "tuning_fork": (-19, 0.7, lambda: [(0, thud("D3", 0.15, 0.7)), (0, metal("A5", 1.1, 0.6)), (0, glass("A6", 0.8, 0.25))]),
    "sulk": (-22, 0.5, lambda: [(0, chirp("A4", "F#4", 0.25, 0.7)), (0.28, chirp("E4", "A3", 0.55, 0.7))]),
}

"""Sounds of blockers that are hit or grow."""

from sounds.kit import *

SOUNDS = {
    "metal_hit": (-21, 0.3, lambda: [(0, thud("A3", 0.08, 0.6)), (0, metal("E5", 0.25, 0.8))]),
    "bars_hit": (-21, 0.35, lambda: [(0, metal("B4", 0.3, 0.8)), (0.04, metal("F#5", 0.25, 0.4))]),
    "parcel_hit": (-23, 0.2, lambda: [(0, wood("A3", 0.15)), (0.01, air(4000, 1800, 0.14, 0.7, 0.2))]),
    "moss_torn": (-23, 0.2, lambda: [(0, glide("A4", "D4", 0.1, 0.6)), (0, grains(1300, 0.18, 14, 0.5))]),
    "moss_grows": (-24, 0.3, lambda: [(0.11 * i, glide(low, high, 0.14, 0.8)) for i, (low, high) in
                                      enumerate([("A3", "D4"), ("B3", "E4"), ("D4", "F#4")])]),
    "fire_hit": (-23, 0.2, lambda: [(0, air(5500, 2500, 0.35, 1, 0.05)), (0, thud("D3", 0.1, 0.4))]),
    "fire_grows": (-23, 0.3, lambda: [(0, air(250, 1100, 0.45, 1, 0.4)), (0.1, grains(2600, 0.35, 9, 0.25))]),
}

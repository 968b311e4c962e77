"""Sounds of the boosters."""

from sounds.kit import *

SOUNDS = {
    "blaster_aim": (-25, 0.25, lambda: notes("A5 A5 D6", 0.15, 0.1) + [(0, glide("D4", "D5", 0.5, 0.3, 0.6))]),
    "blaster_shot": (-17, 0.4, lambda: [(0, glide("A6", "D4", 0.22)), (0.05, thud("D3", 0.25)), (0.05, grains(2600, 0.3, 14, 0.4))]),
    "saw_run": (-20, 0.3, lambda: [(0, glide("A3", "A4", 0.8, 0.8, 0.9)), (0, glide("E4", "E5", 0.8, 0.4, 0.9)),
                                   (0, air(1800, 4200, 0.8, 0.7)), (0.1, grains(3200, 0.6, 30, 0.35))]),
    "spark_plug": (-19, 0.45, lambda: [(0, grains(4200, 0.25, 22, 0.7)), (0, thud("A3", 0.1, 0.6))] + notes("D6 F#6 A6 D7", 0.06, 0.5, 0.7, 0.08)),
    "kaleidoscope": (-20, 0.6, lambda: [(0, air(900, 5200, 0.7, 0.5, 0.7))] + notes("D5 E5 F#5 A5 B5 D6 E6 F#6 A6", 0.055, 0.5, 0.6)),
    "lasso_roll": (-21, 0.35, lambda: [(0, air(500, 2400, 0.7, 0.8)), (0, chirp("D5", "A5", 0.12, 0.7))] + notes("D5 F#5 A5 B5 D6", 0.13, 0.2, 0.8, on=wood)),
    "puffball_throw": (-22, 0.3, lambda: [(0, chirp("A4", "D5", 0.1)), (0.25, glide("D5", "D6", 0.2, 0.6)), (0.42, glide("D6", "A4", 0.3, 0.7))]),
    "more_moves": (-20, 0.45, lambda: notes("D5 F#5 A5 D6 F#6", 0.06, 0.45)),
}

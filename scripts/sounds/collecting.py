"""Capsules, coins and pipes."""

from sounds.kit import *

SOUNDS = {
    "drop_landed": (-19, 0.4, lambda: [(0, thud("D3", 0.15, 0.7)), (0.06, chirp("A4", "D5", 0.1)),
                                       (0.17, chirp("D5", "A5", 0.2))] + notes("D6 A6", 0.07, 0.5, 0.4, 0.17)),
    "coins_taken": (-21, 0.3, lambda: notes("D7 A6 B6 F#6 A6 D7", 0.035, 0.2, on=metal)),
    "pipe_knock": (-24, 0.25, lambda: [(0, metal("E4", 0.22)), (0, wood("E3", 0.1, 0.7))]),
    "pipes_part": (-27, 0.3, lambda: [(0, air(700, 2600, 0.5, 1, 0.7)), (0.05, glide("D4", "A4", 0.45, 0.4))]),
    "pipes_meet": (-19, 0.45, lambda: [(0, thud("D3", 0.12)), (0, metal("D4", 0.7)), (0.02, metal("A4", 0.6, 0.7)),
                                       (0.08, air(5000, 2500, 0.35, 0.3, 0.1))]),
}

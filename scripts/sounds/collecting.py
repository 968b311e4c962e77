"""Sounds of capsules, coins and pipes."""

from sounds.kit import *

SOUNDS = {
    "drop_landed": (-19, 0.4, lambda: [(0, thud("D3", 0.15, 0.7)), (0.06, chirp("A4", "D5", 0.1)),
                                       (0.17, chirp("D5", "A5", 0.2))] + notes("D6 A6", 0.07, 0.5, 0.4, 0.17)),
    "coins_taken": (-21, 0.3, lambda: notes("D7 A6 B6 F#6 A6 D7", 0.035, 0.2, on=metal)),
    "pipe_knock": (-24, 0.25, lambda: [(0, metal("E4", 0.22)), (0, wood("E3", 0.1, 0.7))]),
}

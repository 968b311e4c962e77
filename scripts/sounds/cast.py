"""Sounds of the robots, animals and flying characters around the boards."""

from sounds.kit import *

SOUNDS = {
    "hop": (-22, 0.2, lambda: [(0, glide("A3", "A4", 0.22, 1, 0.5)), (0, metal("E5", 0.12, 0.15))]),
    "hop_down": (-22, 0.2, lambda: [(0, thud("D3", 0.16)), (0.01, metal("A4", 0.18, 0.25))]),
    "stride": (-23, 0.3, lambda: [(0, air(500, 1800, 0.3, 0.8, 0.4)), (0.02, flute("A5", 0.14, 0.5)), (0.13, flute("D6", 0.2, 0.5))]),
    "flinch": (-21, 0.3, lambda: [(0, thud("A3", 0.1, 0.8)), (0.03, chirp("B5", "F#5", 0.16, 0.5))]),
    "peck": (-21, 0.2, lambda: notes("A5 E5", 0.09, 0.08, on=wood) + [(0.1, metal("D5", 0.25, 0.4))]),
    "burrow_in": (-21, 0.3, lambda: [(0, glide("A3", "A2", 0.7, 0.7, 0.9)), (0, grains(800, 0.7, 40, 0.35))]),
    "burrow_out": (-20, 0.3, lambda: [(0, glide("A2", "D4", 0.6, 0.7, 0.9)), (0.15, grains(1100, 0.6, 36, 0.4))]),
    "roll": (-25, 0.3, lambda: notes("D5 E5 F#5 E5 A5 F#5", 0.06, 0.14, 0.5, on=metal) + [(0, air(500, 900, 0.45, 0.6, 0.4))]),
    "charge_step": (-23, 0.2, lambda: [(0, glide("D4", "A4", 0.2, 1, 0.9)), (0.1, glass("A5", 0.2, 0.3))]),
    "zap": (-19, 0.4, lambda: [(0, glide("A6", "D4", 0.3, 0.8, 0.8)), (0, grains(3500, 0.25, 20, 0.3)), (0, thud("D3", 0.2, 0.5))]),
    "dart": (-22, 0.3, lambda: [(0, glide("E6", "E5", 0.12)), (0.1, glide("E6", "E5", 0.14, 0.7))]),
    "fly_by": (-22, 0.3, lambda: [(0, air(2400, 600, 0.8, 1, 0.4)), (0.15, glide("B4", "E4", 0.6, 0.25, 0.8))]),
    "crumple": (-19, 0.4, lambda: [(0, thud("B2", 0.3)), (0, grains(2600, 0.4, 44, 0.3)), (0, air(2500, 500, 0.4, 0.8, 0.05))]),
    "far_burst": (-22, 0.8, lambda: [(0, glide(130, 55, 0.6)), (0, air(800, 150, 0.8, 2, 0.04))]),
    "whale_call": (-20, 0.9, lambda: [(0, chirp("D3", "A3", 0.8)), (0.6, chirp("A3", "F#3", 0.8, 0.7)), (0, air(300, 900, 1.3, 0.8, 0.5))]),
    "lift_off": (-19, 0.8, lambda: [(0, air(200, 2400, 1.8, 1.6, 0.5)), (0, pad("D3", 1.8, 0.2)), (0.4, pad("A3", 1.5, 0.3)),
                                    (0.8, pad("E4", 1.2, 0.3))]),
    "unveil": (-20, 0.7, lambda: [(0, air(600, 2600, 0.5, 1, 0.5))] + notes("D5 A5 D6", 0.08, 0.9, 0.4, 0.35)),
}

LOOPS = {
    "rolling": (-33, 0.2, 2.0, lambda: [(i / 8, metal("D5 A5 E5 A5".split()[i % 4], 0.12, 0.3)) for i in range(16)] +
                [(i / 4, air(500, 800, 0.4 + 0.01 * i, 1, 0.5)) for i in range(8)]),
    "wings": (-33, 0.2, 2.0, lambda: [(i / 12, air(700, 500, 0.09 + 0.004 * (i % 5), 1, 0.4)) for i in range(24)]),
    "glider": (-32, 0.3, 3.0, lambda: [(i, pad("A3", 2.0, 0.3)) for i in range(3)] +
               [(i * 0.75, air(500, 700, 1.5 + 0.01 * i, 1, 0.5)) for i in range(4)]),
}

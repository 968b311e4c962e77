"""Sounds of swaps, matches and power tiles."""

from sounds.kit import *


def match(note, fifth, top):
    return lambda: [(0, glass(note, 0.5)), (0.045, glass(fifth, 0.5, 0.6)), (0.09, glass(top, 0.4, 0.3)),
                    (0, air(2500, 5000, 0.16, 0.25))]


SOUNDS = {
    "board_appear": (-22, 0.6, lambda: [(0, air(400, 3000, 0.6, 0.6, 0.6)), (0, glide("D3", "D4", 0.6, 0.6, 0.3))] +
                     notes("D5 A5 E6", 0.09, 0.7, 0.4, 0.25)),
    "swap": (-23, 0.2, lambda: [(0, hiss(4500, 0.03, 0.25)), (0, glide("E4", "B4", 0.13, 0.7)), (0, air(900, 3600, 0.16, 0.7)),
                                (0.07, glass("B5", 0.14, 0.3))]),
    "swap_back": (-23, 0.2, lambda: [(0, hiss(4500, 0.03, 0.25)), (0, glide("B4", "E4", 0.13, 0.7)), (0.11, lute("E4", 0.14, 0.9)),
                                     (0.19, lute("D4", 0.18, 0.9)), (0, air(3000, 900, 0.16, 0.5))]),
    "pop": (-26, 0.15, lambda: [(0, hiss(5000, 0.02, 0.35)), (0, glide("A4", "D5", 0.06)), (0.015, glass("D6", 0.12, 0.4)),
                                (0.01, grains(3200, 0.12, 7, 0.3))]),
    "match_1": (-19, 0.4, match("D5", "A5", "D6")),
    "match_2": (-19, 0.4, match("E5", "B5", "E6")),
    "match_3": (-19, 0.4, match("F#5", "B5", "F#6")),
    "match_4": (-19, 0.4, match("A5", "E6", "A6")),
    "match_5": (-19, 0.5, match("B5", "F#6", "B6")),
    "match_6": (-19.5, 0.6, match("D6", "A6", "D7")),
    "land": (-27, 0.1, lambda: [(0, hiss(2400, 0.03, 1)), (0, glide(430, 260, 0.08, 0.6)), (0, wood("D5", 0.08, 0.6)), (0, lute("A5", 0.08, 0.4))]),
    "no_moves": (-23, 0.4, lambda: notes("B4 A4", 0.14, 0.4, on=wood) + notes("F#5 E5", 0.14, 0.5, 0.4)),
    "reshuffle": (-20, 0.4, lambda: [(0, air(500, 3500, 0.7, 0.6, 0.5))] +
                  notes("A5 D5 F#5 B4 E5 A4 D5 F#5 A5", 0.065, 0.25, 0.4)),
    "change_turn": (-21, 0.4, lambda: [(0, air(700, 2200, 0.25, 0.4, 0.5))] + notes("A4 D5", 0.12, 0.5, on=pluck)),

    "special_created": (-19, 0.6, lambda: [(0, air(1500, 5500, 0.3, 0.4, 0.8)), (0.08, glide("A4", "A5", 0.22, 0.4, 0.4)),
                                           (0.2, glass("E6", 0.6, 0.6)), (0.26, glass("A6", 0.6, 0.6))]),
    "line": (-18, 0.4, lambda: [(0, air(700, 5000, 0.4, 0.7, 0.15)), (0, glide("D4", "D6", 0.32, 0.5, 0.5)),
                                (0.05, glass("A6", 0.4, 0.2))]),
    "bomb_swell": (-25, 0.2, lambda: [(0, air(300, 1800, 0.3, 1, 0.85)), (0.05, glide("A3", "A4", 0.25, 0.3, 0.6))]),
    "bomb": (-15, 0.6, lambda: [(0, glide(190, 50, 0.5, 1.2)), (0, air(2200, 200, 0.6, 1.6, 0.03)),
                                (0.04, glass("D5", 0.6, 0.25)), (0.08, glass("A5", 0.5, 0.15))]),
    "color_bomb": (-17, 0.7, lambda: notes("D5 F#5 A5 B5 E6 F#6 A6", 0.055, 0.7, 0.5) +
                   [(0, glide("D3", "D5", 0.6, 0.6, 0.7)), (0.1, air(800, 5000, 0.7, 0.35, 0.5))]),
    "supernova": (-15, 0.9, lambda: [(0, glide(220, 45, 1.0, 1.1)), (0, air(3500, 200, 1.3, 1.3, 0.02))] +
                  notes("D7 B6 A6 F#6 E6 D6 A5 D5", 0.07, 0.9, 0.25, 0.05)),
    "crystal": (-19, 0.6, lambda: [(0, grains(4200, 0.35, 18, 0.3))] + notes("B6 F#6 D6 A6", 0.035, 0.6, 0.6)),
    "crystal_charge": (-24, 0.3, lambda: [(0, air(1500, 5000, 0.22, 0.6, 0.85))] + notes("D6 F#6 A6", 0.06, 0.3, 0.5)),
    # Two beeps while the crosshairs close, then a flight that accelerates.
    "crystal_flight": (-22, 0.3, lambda: notes("B6 B6", 0.09, 0.12, 0.5) +
                       [(0.25, air(600, 4200, 0.58, 1, 0.85)), (0.28, glide("A4", "A5", 0.52, 0.35, 0.6))]),
    "crystal_hit": (-18.5, 0.5, lambda: [(0, thud("A3", 0.16, 0.6)), (0, grains(4600, 0.3, 16, 0.35))] +
                    notes("D6 A6 D7", 0.03, 0.5, 0.55)),

    "metal_break": (-19, 0.4, lambda: [(0, thud("D3", 0.15, 0.8)), (0, metal("A4", 0.4, 0.6)), (0.07, metal("D5", 0.4, 0.4)),
                                       (0.03, grains(2400, 0.3, 10, 0.25))]),
    "gem_freed": (-18, 0.6, lambda: [(0, metal("D4", 0.3, 0.8))] + notes("A5 D6 F#6", 0.06, 0.7, 0.6, 0.06)),
    "sand_hit": (-23, 0.2, lambda: [(0, air(2200, 700, 0.28, 1, 0.08)), (0, grains(2000, 0.25, 22, 0.2))]),
    "sand_gone": (-21, 0.3, lambda: [(0, air(2600, 400, 0.5, 1, 0.05)), (0, thud("A2", 0.2, 0.5)),
                                     (0, grains(1700, 0.45, 34, 0.2))]),
    "sand_grows": (-24, 0.3, lambda: [(0, air(350, 1500, 0.45, 1, 0.7)), (0.1, glide("D3", "A3", 0.35, 0.25, 0.7))]),
    "rock_hit": (-21, 0.25, lambda: [(0, thud("E3", 0.14)), (0.01, grains(900, 0.25, 12, 0.5))]),
    "surprise": (-19, 0.5, lambda: [(0, glide("D4", "D6", 0.12))] + notes("F#6 D6 A6", 0.07, 0.5, 0.5, 0.1)),
    "floor_hit": (-25, 0.3, lambda: [(0, glide("A4", "E5", 0.12, 0.7, 0.6)), (0.02, glass("E6", 0.25, 0.4))]),
    "floor_lit": (-22, 0.5, lambda: [(0, glide("D5", "A5", 0.2, 0.6, 0.6))] + notes("A5 F#6", 0.05, 0.5, 0.5, 0.03)),
    "coin_connect": (-23, 0.3, lambda: notes("B5 E6", 0.05, 0.25, on=metal)),
    "coin_ready": (-20, 0.5, lambda: notes("A5 D6 F#6 A6", 0.06, 0.4, on=metal)),
    "press": (-18, 0.45, lambda: [(0, air(4500, 900, 0.3, 0.8, 0.1)), (0.16, skin("A2", 0.4, 0.7)), (0.16, metal("A3", 0.5, 0.35)),
                                  (0.2, grains(1100, 0.45, 34, 0.4)), (0.3, air(1600, 300, 0.4, 0.7, 0.1))]),
    "symbol_found": (-18, 0.9, lambda: [(0, pad("D4", 1.2, 0.5)), (0, pad("A4", 1.2, 0.4))] +
                     notes("E5 A5 B5 E6 A6", 0.09, 1.0, 0.6)),
}

"""Sounds of buttons, windows, counters and rewards."""

from sounds.kit import *

SOUNDS = {
    "button": (-22, 0.15, lambda: [(0, glass("A5", 0.12)), (0.035, glass("E6", 0.14, 0.6))]),
    "refuse": (-23, 0.15, lambda: notes("E4 D4", 0.1, 0.16, 0.4, on=wood) + notes("E4 D4", 0.1, 0.2, 1.3, on=lute)),
    "popup_open": (-22, 0.4, lambda: [(0, air(600, 3000, 0.24, 0.5, 0.6)), (0, glide("A3", "E4", 0.24, 0.7)),
                                      (0.1, glass("A5", 0.4, 0.4)), (0.15, glass("E6", 0.4, 0.3))]),
    "popup_close": (-24, 0.3, lambda: [(0, air(2600, 700, 0.18, 0.5, 0.2)), (0, glide("E4", "A3", 0.18, 0.7)),
                                       (0, glass("E5", 0.2, 0.25))]),
    "swoosh_in": (-24, 0.3, lambda: [(0, air(500, 3200, 0.35, 1, 0.7))]),
    "swoosh_out": (-25, 0.3, lambda: [(0, air(3000, 500, 0.35, 1, 0.25))]),
    "tick": (-26, 0.05, lambda: [(0, glass("D7", 0.05, 0.7)), (0, glide(900, 600, 0.03, 0.5))]),
    "counter": (-25, 0.1, lambda: [(0, glass("F#6", 0.09))]),
    # Two knocks, delayed until after the match of the last move.
    "few_moves": (-18, 0.35, lambda: [(at, sound) for start, note in ((0.3, "A4"), (0.48, "A4")) for at, sound in
                                      ((start, wood(note, 0.2)), (start, metal(note, 0.35, 0.5)), (start, skin("A3", 0.2, 0.3)))]),
    "target": (-17, 0.8, lambda: [(0, air(1500, 6500, 0.35, 0.3, 0.6))] + notes("D5 A5 D6 F#6 A6", 0.055, 0.9, 0.6) +
               notes("D4 A4", 0, 0.9, 0.3, 0.22, horn) + notes("D6", 0, 1.4, 0.5, 0.22, bell)),
    "star": (-18, 0.7, lambda: [(0, air(3000, 6500, 0.25, 0.3, 0.1))] + notes("A5 E6 A6", 0.05, 0.9, 0.7)),
    "collect": (-20, 0.5, lambda: notes("D6 F#6 A6", 0.05, 0.35, on=metal) + [(0, glide("D5", "A5", 0.12, 0.6))]),
    "reward_flies": (-25, 0.3, lambda: [(0, glide("A4", "E6", 0.25, 0.6, 0.4)), (0, air(1500, 4500, 0.25, 0.4, 0.5))]),
    "gem_arrives": (-23, 0.4, lambda: notes("E6 B6", 0.03, 0.3)),
    "shard_arrives": (-23, 0.4, lambda: notes("B5 F#6", 0.03, 0.3)),
    "card": (-22, 0.4, lambda: [(0, air(1800, 3600, 0.12, 1, 0.6))] + notes("A5 D6", 0.05, 0.5, 0.5, 0.09)),
    "bar_fills": (-23, 0.4, lambda: notes("D5 E5 F#5 A5 B5 D6 E6 F#6 A6", 0.085, 0.2, on=wood)),
    # The chest lands after 0.4 s.
    "chest_falls": (-18, 0.5, lambda: [(0.12, glide("A5", "A4", 0.3, 0.25)), (0.4, thud("D3", 0.3)), (0.41, metal("A3", 0.5, 0.3)),
                                       (0.58, thud("E3", 0.15, 0.4))]),
    "teleport": (-20, 0.7, lambda: [(0, glide("D4", "D7", 0.7, 0.6, 0.9)), (0, air(600, 5500, 0.7, 0.5, 0.7))] +
                 notes("A6 D7", 0.06, 0.5, 0.2, 0.5)),
    "shine": (-21, 0.8, lambda: notes("D6 F#6 A6 B6 D7", 0.045, 0.8)),
    "light_rises": (-23, 0.8, lambda: [(0, pad(note, 1.4)) for note in ("D4", "A4", "E5")] + [(0, air(800, 3500, 1.2, 0.8, 0.6))]),
}

LOOPS = {
    "counting": (-27, 0.1, 0.56, lambda: notes("D6 F#6 E6 A6 D6 F#6 E6 B6", 0.07, 0.07, at=0.005)),
}

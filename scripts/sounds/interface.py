"""Buttons, windows, counters and rewards."""

from sounds.kit import *

SOUNDS = {
    "button": (-22, 0.15, lambda: [(0, glass("A5", 0.12)), (0.035, glass("E6", 0.14, 0.6))]),
    "refuse": (-23, 0.15, lambda: notes("E4 D4", 0.1, 0.16, on=wood)),
    "popup_open": (-22, 0.4, lambda: [(0, air(600, 3000, 0.24, 0.5, 0.6)), (0, glide("A3", "E4", 0.24, 0.7)),
                                      (0.1, glass("A5", 0.4, 0.4)), (0.15, glass("E6", 0.4, 0.3))]),
    "popup_close": (-24, 0.3, lambda: [(0, air(2600, 700, 0.18, 0.5, 0.2)), (0, glide("E4", "A3", 0.18, 0.7)),
                                       (0, glass("E5", 0.2, 0.25))]),
    "swoosh_in": (-24, 0.3, lambda: [(0, air(500, 3200, 0.35, 1, 0.7))]),
    "swoosh_out": (-25, 0.3, lambda: [(0, air(3000, 500, 0.35, 1, 0.25))]),
    "tick": (-26, 0.05, lambda: [(0, glass("D7", 0.05, 0.7)), (0, glide(900, 600, 0.03, 0.5))]),
    "counter": (-25, 0.1, lambda: [(0, glass("F#6", 0.09))]),
    "star": (-18, 0.7, lambda: [(0, air(3000, 6500, 0.25, 0.3, 0.1))] + notes("A5 E6 A6", 0.05, 0.9, 0.7)),
    "collect": (-20, 0.5, lambda: notes("D6 F#6 A6", 0.05, 0.35, on=metal) + [(0, glide("D5", "A5", 0.12, 0.6))]),
    "reward_flies": (-25, 0.3, lambda: [(0, glide("A4", "E6", 0.25, 0.6, 0.4)), (0, air(1500, 4500, 0.25, 0.4, 0.5))]),
    "gem_arrives": (-23, 0.4, lambda: notes("E6 B6", 0.03, 0.3)),
    "shard_arrives": (-23, 0.4, lambda: notes("B5 F#6", 0.03, 0.3)),
    "card": (-22, 0.4, lambda: [(0, air(1800, 3600, 0.12, 1, 0.6))] + notes("A5 D6", 0.05, 0.5, 0.5, 0.09)),
    "bar_fills": (-23, 0.4, lambda: notes("D5 E5 F#5 A5 B5 D6 E6 F#6 A6", 0.085, 0.2, on=wood)),
    "chest_falls": (-18, 0.5, lambda: [(0, glide("A5", "A4", 0.3, 0.25)), (0.28, thud("D3", 0.3)), (0.29, metal("A3", 0.5, 0.3)),
                                       (0.46, thud("E3", 0.15, 0.4))]),
    "teleport": (-20, 0.7, lambda: [(0, glide("D4", "D7", 0.7, 0.6, 0.9)), (0, air(600, 5500, 0.7, 0.5, 0.7))] +
                 notes("A6 D7", 0.06, 0.5, 0.2, 0.5)),
    "shine": (-21, 0.8, lambda: notes("D6 F#6 A6 B6 D7", 0.045, 0.8)),
    "light_rises": (-23, 0.8, lambda: [(0, pad(note, 1.4)) for note in ("D4", "A4", "E5")] + [(0, air(800, 3500, 1.2, 0.8, 0.6))]),

    # It carries the whole bonus and the popup after it, and is over before anybody tires of it.
    "win": (-17, 0.9, lambda: notes("D5 F#5 A5 F#5 A5 B5", 0.13, 0.7, 0.6) + notes("G3 B3 D4", 0.03, 0.6, 0.4, on=pluck) +
            notes("A3 E4 A4", 0.03, 0.6, 0.4, 0.39, pluck) + notes("D5 A5 D6 F#6", 0.012, 2.2, 0.4, 0.8) +
            notes("D3 A3 F#4", 0, 2.6, 0.2, 0.55, pad) + [(0.8, bass("D2", 1.8, 0.3))] + notes("A6 B6 D7", 0.11, 1.0, 0.12, 1.3) +
            after(2.36, 1.8, 123, "G A D9 Bm  G A D9 D9  G A Bm D9", [
                held(0.04),
                figure(bass, "0 . . 0 0 . 0 .", 0.4, 0.16),
                figure(pluck, ". 1 3 . 2 . 4 3", 0.5, 0.13),
                tune(wood, 0, "B4 . D5 . G5 - D5 - | E5 . C#5 . A4 - C#5 - | D5 . F#5 . A5 - F#5 - | B5 - A5 - F#5 - . . |"
                              "B4 . D5 . G5 - D5 - | E5 . C#5 . A4 - C#5 - | D5 - - F#5 - - A5 - | D5 - - - . . . . |"
                              "G5 . F#5 . D5 - B4 - | C#5 . E5 . A5 - E5 - | F#5 . D5 . B4 - D5 - | D5 - - - . . . .", 0.2, 0, 0.3),
                beat(thud("D2", 0.16, 0.16), "X...X..."), beat(air(5000, 7000, 0.05, 0.07, 0.1), "..x...x."),
            ])),
    "lose": (-21, 0.9, lambda: notes("F#5 E5 D5", 0.28, 0.9, 0.6) + [(0.84, glass("B4", 1.8, 0.6)), (0.84, bass("B2", 1.6, 0.2))] +
             notes("B3 D4 F#4", 0, 2.4, 0.14, 0.4, pad)),
}

LOOPS = {
    "counting": (-27, 0.1, 0.56, lambda: notes("D6 F#6 E6 A6 D6 F#6 E6 B6", 0.07, 0.07, at=0.005)),
}

"""The holographic table of Brivo Bay, and the music of the title, the hub and the rewards."""

from sounds.kit import *

SOUNDS = {
    "planet_change": (-22, 0.6, lambda: [(0, air(2400, 600, 0.25, 0.6, 0.3)), (0.12, glide("D4", "A4", 0.4, 0.7, 0.6)),
                                         (0.3, glass("E6", 0.6, 0.3))]),
    "planet_go": (-19, 0.8, lambda: [(0, glide("D3", "D5", 0.8, 0.7, 0.4)), (0, air(400, 4000, 0.9, 0.6, 0.6))] +
                  notes("A5 D6 A6", 0.1, 0.9, 0.35, 0.35)),
    "projection": (-21, 0.9, lambda: [(0, glide("D2", "D4", 1.6, 0.5, 0.7)), (0, air(250, 4000, 2.0, 0.7, 0.6))] +
                   notes("D5 E5 A5 B5 E6 A6", 0.2, 1.0, 0.22, 0.5)),
    "map_wind": (-28, 0.5, lambda: [(0, air(350, 900, 2.4, 1, 0.45)), (0.8, air(800, 400, 2.0, 0.6, 0.4))]),
    "map_chimes": (-25, 0.9, lambda: notes("A5 E6 B5 F#6 D6", 0.17, 1.1)),
}

MUSIC = {
    "music_splash": (80, "D9 G7 Bm As  D9 G7 Em As  G A F#m Bm  G7 D Em As", [
        held(0.09),
        figure(bass, "0 . . . . . 0 .", 2.0, 0.21),
        figure(pluck, "1 2 3 4 3 2 3 2", 1.1, 0.2, -0.4),
        tune(glass, 0, "D5 - A5 - - - F#5 A5 | B5 - - - A5 - . . | F#5 - D6 - - - B5 A5 | E5 - - - - - . . |"
                       "D5 - A5 - - - F#5 A5 | B5 - - - D6 - E6 - | D6 - B5 - G5 - B5 - | A5 - - - - - . .", 0.42, 0.2, 1.2),
        tune(flute, 8, "B4 - D5 - G5 - - F#5 | E5 - - - A4 - C#5 E5 | F#5 - - - A5 - E5 - | D5 - - - - - . . |"
                       "B4 - D5 - B5 - - A5 | F#5 - - - D5 - F#5 - | G5 - F#5 - E5 - D5 - | E5 - - - - - . .", 0.45, 0.1),
        figure(glass, ". . . . . 4 . 3", 1.4, 0.1, 0.6, 2, range(8, 16)),
        beat(thud("D2", 0.3, 0.25), "X.....x.", 0, range(4, 16)),
    ]),
    "music_hub": (76, "G7 G7 D9 D9  Em Em Bm As  G7 F#m Em D9  G7 Bm Em As", [
        held(0.09),
        figure(bass, "0 . . 0 . . . .", 1.6, 0.2),
        figure(wood, ". 2 4 . 3 . 2 3", 0.6, 0.24, -0.4),
        tune(glass, 0, "D5 - F#5 - B5 - - - | . . A5 - F#5 - D5 - | E5 - F#5 - - - A4 - | . . . . . . . . |"
                       "G5 - - B5 - - F#5 - | . . E5 - D5 - E5 - | F#5 - - - B4 - D5 - | E5 - - - . . . . |"
                       "B5 - - - D6 - B5 - | A5 - - - E5 - F#5 - | G5 - - - B5 - G5 - | F#5 - - - . . . . |"
                       "D5 - F#5 - B5 - A5 - | F#5 - - - D5 - B4 - | E5 - G5 - F#5 - D5 - | E5 - - - . . . .", 0.36, 0.25, 1.4),
        beat(air(4500, 5500, 0.07, 0.07, 0.3), "..X...Xx", 0.4, range(8, 16)),
    ]),
    "music_rewards": (104, "D G D As  D G Em As  Bm G D A  Bm G Em As  G A D9 As", [
        held(0.07),
        figure(bass, "0 . . 0 . . 0 .", 0.7, 0.22),
        figure(glass, "1 3 4 2 4 3 2 3", 0.8, 0.14, 0.4, 1),
        figure(pluck, ". . 3 . . . 2 .", 0.5, 0.25, -0.5),
        tune(wood, 4, "F#5 . A5 . D6 . A5 . | B5 . . G5 . . D5 . | E5 . G5 . B5 . G5 . | A5 - - - . . . .", 0.4, -0.1, 0.5),
        tune(wood, 12, "F#5 . B5 . D6 . B5 . | D6 . . B5 . . G5 . | E5 . G5 . B5 . D6 . | E6 - - - . . . . |"
                       "D6 . B5 . G5 . B5 . | A5 . . E5 . . A5 . | F#5 - - - . . . .", 0.4, -0.1, 0.5),
        beat(air(4500, 5500, 0.07, 0.09, 0.3), "xxXxxxXx", 0.3),
    ]),
}

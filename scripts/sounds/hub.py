"""Sounds of the holographic table in Brivo Bay, and the music of the title screen, the hub and the rewards."""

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

SEEDS = hiss(7000, 0.08, 0.45, 0.015)
BRUSH = hiss(8000, 0.3, 0.2, 0.06)  # adds high frequencies to pieces with low notes
WIND = air(900, 6000, 1.4, 0.12, 0.9)  # leads from one section of a piece to the next
KNOCK = skin("D2", 0.4, 0.46)

MUSIC = {
    "music_splash": (80, "D9 G7 Bm As  D9 G7 Em As   G A F#m Bm  G7 D Em As   Bm F#m G D/F#  Em Bm A9 A   D9 G7 Bm As  G7 D9 Em As", [
        held(0.08, [*range(16), *range(24, 32)]), held(0.09, range(16, 24), choir),
        figure(bass, "0 . . . . . 0 .", 2.0, 0.22),
        figure(pluck, "1 2 3 4 3 2 3 2", 1.2, 0.18, -0.5, during=[*range(16), *range(24, 32)]),
        figure(keys, "1 . 3 . 4 . 3 .", 1.5, 0.2, 0.5, during=range(16, 24)),
        tune(glass, 0, "D5 - A5 - - - F#5 A5 | B5 - - - A5 - . . | F#5 - D6 - - - B5 A5 | E5 - - - - - . . |"
                       "D5 - A5 - - - F#5 A5 | B5 - - - D6 - E6 - | D6 - B5 - G5 - B5 - | A5 - - - - - . .", 0.38, 0.2, 1.2),
        tune(flute, 8, "B4 - D5 - G5 - - F#5 | E5 - - - A4 - C#5 E5 | F#5 - - - A5 - E5 - | D5 - - - - - . . |"
                       "B4 - D5 - B5 - - A5 | F#5 - - - D5 - F#5 - | G5 - F#5 - E5 - D5 - | E5 - - - - - . .", 0.45, 0.1),
        tune(horn, 16, "F#4 - - - B4 - - - | A4 - - - C#5 - - - | B4 - A4 - G4 - - - | F#4 - - - - - . . |"
                       "G4 - - - B4 - - - | D5 - - - F#5 - - - | E5 - - - C#5 - B4 - | A4 - - - - - . .", 0.44, -0.1),
        tune(flute, 24, "D5 - A5 - - - F#5 A5 | B5 - - - A5 - . . | F#5 - D6 - - - B5 A5 | E5 - - - - - . . |"
                        "G5 - B5 - - - A5 F#5 | E5 - - - F#5 - A5 - | G5 - F#5 - E5 - B4 - | D5 - - - E5 - - -", 0.38, 0.1),
        echoing(figure(glass, ". . . . . 4 . 3", 1.4, 0.09, 0.6, 2, [*range(8, 16), *range(24, 32)])),
        beat(KNOCK, "X.....x.", 0, [*range(4, 16), *range(22, 32)]), beat(SEEDS, "..X...Xx", 0.5, [*range(8, 16), *range(24, 32)]),
        beat(WIND, "....X...", -0.5, [15, 23, 31]), beat(BRUSH, "xxXxxxXx", -0.4),
    ]),
    "music_hub": (76, "G7 G7 D9 D9  Em Em Bm As   G7 F#m Em D9  G7 Bm Em As   C7 C7 G7 G7  Am Bm C7 As   G7 G7 D9 D9  Em F#m G7 As", [
        held(0.08),
        figure(bass, "0 . . 0 . . . .", 1.6, 0.22),
        figure(wood, ". 2 4 . 3 . 2 3", 0.6, 0.22, -0.5, during=[*range(16), *range(24, 32)]),
        figure(keys, "1 . 2 4 . 3 . 2", 1.4, 0.18, 0.5, during=range(8, 32)),
        tune(glass, 0, "D5 - F#5 - B5 - - - | . . A5 - F#5 - D5 - | E5 - F#5 - - - A4 - | . . . . . . . . |"
                       "G5 - - B5 - - F#5 - | . . E5 - D5 - E5 - | F#5 - - - B4 - D5 - | E5 - - - . . . . |"
                       "B5 - - - D6 - B5 - | A5 - - - E5 - F#5 - | G5 - - - B5 - G5 - | F#5 - - - . . . . |"
                       "D5 - F#5 - B5 - A5 - | F#5 - - - D5 - B4 - | E5 - G5 - F#5 - D5 - | E5 - - - . . . .", 0.34, 0.25, 1.4),
        tune(reed, 16, "E5 - - - B4 - - - | D5 - - C5 B4 - G4 - | B4 - - - D5 - F#5 - | A4 - - - - - . . |"
                       "C5 - - - E5 - A5 - | F#5 - - - D5 - B4 - | E5 - D5 - B4 - G4 - | A4 - - - - - . .", 0.42, -0.1),
        tune(flute, 24, "D5 - F#5 - B5 - - - | . . A5 - F#5 - D5 - | E5 - F#5 - - - A4 - | . . . . . . . . |"
                        "G5 - - - B5 - - - | A5 - - - F#5 - C#5 - | D5 - - - F#5 - D5 - | E5 - - - . . . .", 0.36, 0.2),
        beat(SEEDS, "..X...Xx", 0.5, [*range(8, 16), *range(20, 32)]), beat(KNOCK, "X..x....", 0, range(8, 30)),
        beat(BRUSH, "xxXxxxXx", -0.4),
    ]),
    "music_rewards": (104, "D G D As  D G Em As   Bm G D A  Bm G Em As   G A D9 As   Em Em Bm Bm  G G A A  D G D As  D G Em As   G A D9 As", [
        held(0.06),
        figure(bass, "0 . . 0 . . 0 .", 0.7, 0.24, during=[*range(20), *range(28, 40)]),
        figure(bass, "0 . . . 0 . . .", 1.1, 0.22, during=range(20, 28)),
        figure(glass, "1 3 4 2 4 3 2 3", 0.8, 0.12, 0.5, 1, [*range(20), *range(28, 40)]),
        figure(pluck, ". . 3 . . . 2 .", 0.5, 0.24, -0.5),
        figure(keys, "1 2 3 4 3 2 3 4", 0.8, 0.15, 0.5, during=range(20, 28)),
        tune(wood, 4, "F#5 . A5 . D6 . A5 . | B5 . . G5 . . D5 . | E5 . G5 . B5 . G5 . | A5 - - - . . . .", 0.4, -0.1, 0.5),
        tune(wood, 12, "F#5 . B5 . D6 . B5 . | D6 . . B5 . . G5 . | E5 . G5 . B5 . D6 . | E6 - - - . . . . |"
                       "D6 . B5 . G5 . B5 . | A5 . . E5 . . A5 . | F#5 - - - . . . .", 0.4, -0.1, 0.5),
        tune(horn, 20, "G4 - - - B4 - E5 - | D5 - - - B4 - - - | F#4 - - - B4 - D5 - | C#5 - - - B4 - - - |"
                       "B4 - - - D5 - G5 - | F#5 - - - D5 - - - | E5 - - - C#5 - - - | A4 - - - . . . .", 0.42, 0),
        tune(flute, 28, "F#5 - A5 - D6 - A5 - | B5 - - G5 - - D5 - | F#5 - A5 - F#5 - D5 - | E5 - - - . . . . |"
                        "F#5 - A5 - D6 - A5 - | B5 - - G5 - - D5 - | E5 - G5 - B5 - G5 - | A5 - - - . . . . |"
                        "B5 - G5 - D5 - B4 - | C#5 - - E5 - - A5 - | F#5 - - - - - . .", 0.36, 0.1),
        beat(SEEDS, "xxXxxxXx", 0.4, [*range(20), *range(24, 40)]), beat(KNOCK, "X...x...", 0, [*range(4, 20), *range(28, 38)]),
        beat(WIND, "...X....", -0.5, [19, 27]),
    ]),
}

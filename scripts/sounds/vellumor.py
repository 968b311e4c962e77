"""Music for the frozen forest of glass: bells and distant voices over slow chords, and a waltz from the inn."""

from sounds.kit import *

FOLDER = "bundles/sounds/vellumor/sounds"

FROST = hiss(8000, 0.13, 0.35, 0.004)
WIND = air(1200, 7000, 1.4, 0.12, 0.9)  # leads from one section of a piece to the next
BRUSH = hiss(8000, 0.5, 0.2, 0.1)
STEP = skin("G2", 0.5, 0.4)

MUSIC = {
    "music_vellumor_map": (66, "Bm Bm G7 G7  Em F#m Bm Bm   G7 As F#m Bm  G7 Em E E   D9 D9 As As  Bm Bm G7 G7  Em F#m G7 E", [
        held(0.11, range(16)), held(0.1, range(16, 28), choir),
        figure(bass, "0 . . . . . . .", 3.4, 0.18),
        figure(glass, "2 . 4 3 . 4 . 1", 1.8, 0.12, -0.5, 1, range(16)),
        figure(pluck, "1 2 3 4 . 4 3 2", 1.8, 0.13, 0.5, 1, range(16, 28)),
        echoing(tune(bell, 0, "F#5 - - - B5 - - - | . . A5 - F#5 - E5 - | D5 - - - F#5 - - - | . . . . . . . . |"
                              "G5 - - - B5 - - - | A5 - - - E5 - C#5 - | B4 - - - - - - - | . . . . . . . .", 0.28, 0.3, 1.8)),
        tune(flute, 8, "D5 - - - F#5 - B5 - | A5 - - - - - E5 - | F#5 - - - C#5 - E5 - | D5 - - - - - . . |"
                       "B4 - - - D5 - F#5 - | G5 - - - - - D5 - | E5 - - - - - - - | . . . . . . . .", 0.34, 0.2),
        echoing(tune(bell, 16, "A5 - - - F#5 - E5 - | . . . . D5 - E5 - | A5 - - - E5 - D5 - | . . . . . . . . |"
                               "B5 - - - F#5 - D5 - | . . . . C#5 - D5 - | F#5 - - - A5 - - - | . . . . . . . . |"
                               "G5 - - - E5 - - - | A5 - - - F#5 - - - | B5 - - - D6 - - - | B5 - - - . . . .", 0.28, -0.3, 1.8)),
        beat(BRUSH, "x.X.x.X.", 0.4),
    ]),
    "music_vellumor_1": (88, "G7 G7 As As  Bm Bm D9 D9   G7 G7 As As  Em F#m G7 As   F#m F#m D9 E  A9 C#m Bm E"
                             "  F#m C#m D9 Bm  G7 G7 As As   Bm G7 D9 As", [
        held(0.07, [*range(16), *range(28, 36)]), held(0.09, range(16, 28), choir),
        figure(bass, "0 . . . . . 0 .", 1.8, 0.2),
        figure(glass, "1 3 2 4 1 3 2 4", 0.9, 0.14, -0.5, 1, [*range(16), *range(28, 36)]),
        figure(pluck, "1 . 2 . 4 . 3 .", 1.4, 0.2, 0.5, 0, range(16, 28)),
        tune(glass, 4, "B5 - - F#5 - - D5 - | . . E5 - F#5 - A5 - | F#5 - - - - - . . | . . . . A4 - D5 E5 |"
                       "F#5 - - B5 - - D6 - | . . B5 - A5 - F#5 - | E5 - - - - - . . | . . . . . . . .", 0.3, 0.35, 1.3),
        tune(flute, 12, "G5 - - - E5 - B4 - | C#5 - - - E5 - A5 - | F#5 - - - D5 - B4 - | E5 - - - - - . .", 0.34, 0.2),
        tune(reed, 16, "C#5 - - - F#5 - A5 - | F#5 - - E5 C#5 - - - | D5 - - - F#5 - E5 - | B4 - - - - - . . |"
                       "E5 - - - A5 - - - | E5 - - - G#4 - B4 - | D5 - - C#5 D5 - F#5 - | E5 - - - - - . .", 0.38, 0.1),
        tune(flute, 24, "A5 - - - F#5 - C#5 - | E5 - - - B5 - - - | A5 - - - F#5 - E5 - | D5 - - - - - . .", 0.34, -0.1),
        echoing(tune(bell, 28, "F#5 - - - B5 - - - | A5 - F#5 - D5 - - - | E5 - - - A5 - - - | . . . . . . . . |"
                               "D6 - - - B5 - - - | A5 - - - F#5 - - - | E5 - F#5 - A4 - - - | . . . . . . . .", 0.24, 0.3, 1.5)),
        beat(STEP, "X.....x.", 0, [*range(4, 16), *range(20, 36)]), beat(FROST, "..X...X.", 0.5, [*range(16), *range(24, 36)]),
        beat(FROST, "x.x.x.xx", -0.6, range(30, 36)), beat(WIND, "....X...", 0.5, [15, 27, 35]),
    ]),
    "music_vellumor_2": (132, "Bm Bm Em Em G7 As D9 D9  Bm Bm Em Em G7 F#m Bm Bm  G7 G7 D9 D9 Em Em As As  G7 G7 D9 Bm Em F#m Bm Bm  "
                              "D D A/C# A/C# Bm Bm F#m F#m  G G D/F# D/F# Em Em A A  D D A/C# A/C# Bm Bm F#m F#m  G D/F# Em Bm G7 F#m F#m F#m", [
        held(0.055, range(32)), held(0.08, range(32, 64)),
        figure(bass, "0 . .", 1.4, 0.23),
        figure(pluck, ". 2 3", 0.6, 0.2, -0.5, during=range(32)), figure(pluck, ". 1 2", 0.6, 0.16, 0.5, during=range(32)),
        figure(keys, "1 2 3 4 3 2", 0.9, 0.14, 0.5, 0, range(32, 64)),
        tune(glass, 0, "F#5 - B5 | D6 - B5 | G5 - - | E5 - . | D5 F#5 B5 | A5 - E5 | F#5 - - | . . . |"
                       "F#5 - B5 | D6 - E6 | B5 - - | G5 - . | F#5 D5 B4 | C#5 - E5 | B4 - - | . . .", 0.32, 0.2, 1.2),
        tune(flute, 16, "B4 - D5 | F#5 - - | A5 - F#5 | E5 - - | G5 - E5 | B4 - D5 | E5 - - | . . . |"
                        "B4 - D5 | B5 - - | A5 - F#5 | D5 - - | E5 G5 E5 | C#5 - A4 | B4 - - | . . .", 0.34, -0.1),
        tune(reed, 32, "F#5 - - | A5 - F#5 | E5 - - | C#5 - . | D5 - F#5 | B5 - - | A5 - - | - - . |"
                       "B5 - G5 | D5 - G5 | F#5 - - | D5 - . | E5 - F#5 | G5 - B5 | A5 - - | E5 - .", 0.38, 0.1),
        tune(flute, 48, "F#5 - - | A5 - D6 | C#6 - - | A5 - . | B5 - F#5 | D5 - F#5 | A5 - - | - - . |"
                        "G5 - B5 | A5 - F#5 | G5 - E5 | D5 - F#5 | B4 - D5 | C#5 - - | - - - | . . .", 0.34, -0.1),
        tune(glass, 48, "D5 - - | . . . | A5 - - | . . . | F#5 - - | . . . | C#5 - - | . . .", 0.24, 0.5, 1.4),
        beat(FROST, ".xX", 0.5, [*range(8, 32), *range(40, 62)]), beat(STEP, "X..", 0, [*range(16, 30), *range(48, 60)]),
    ]),
    "music_vellumor_3": (108, "A9 A9 F#m F#m  D9 D9 E E   A9 A9 C#m F#m  D9 Bm E E   Bm Bm G7 G7  D9 D9 E E  Bm G7 D9 A9  Bm Bm E E"
                              "   A9 A9 F#m F#m  D9 D9 E E  D9 E C#m F#m  D9 Bm E E", [
        held(0.05, [*range(16), *range(32, 48)]), held(0.1, range(16, 32), choir),
        figure(bass, "0 . . 0 . . . 0", 0.7, 0.24, during=[*range(16), *range(32, 48)]),
        figure(bass, "0 . . . . . . .", 2.1, 0.22, during=range(16, 32)),
        figure(keys, "1 2 3 4 2 3 4 3 1 2 3 4 2 3 4 3", 0.5, 0.16, -0.5, 1, [*range(16), *range(32, 48)]),
        figure(bell, "4 . . 3 . . 2 .", 1.6, 0.1, 0.5, 1, range(16, 32)),
        echoing(tune(wood, 0, "E5 . . A5 . . B5 . | A5 . E5 . C#5 . . . | F#5 . . A5 . . C#6 . | A5 . . . . . . . |"
                              "D5 . . F#5 . . A5 . | F#5 . E5 . D5 . . . | E5 . . B5 . . A5 . | B5 . . . . . . .", 0.36, 0.2, 0.4)),
        tune(horn, 8, "A4 - - - E5 - - - | C#5 - - B4 A4 - - - | G#4 - - - E5 - - - | C#5 - - - - - . . |"
                      "D5 - - - F#5 - E5 - | D5 - - - B4 - - - | E5 - - - - - - - | . . . . . . . .", 0.4, -0.1),
        tune(flute, 16, "F#5 - - - D5 - - - | B4 - - - C#5 - D5 - | A5 - - - - - F#5 - | D5 - - - - - . . |"
                        "E5 - - - F#5 - A5 - | F#5 - - - D5 - - - | B4 - - - E5 - F#5 - | E5 - - - - - . . |"
                        "D5 - - - F#5 - B5 - | A5 - - - F#5 - - - | E5 - - - F#5 - - - | C#5 - - - - - . . |"
                        "D5 - - - F#5 - - - | B5 - - - A5 - F#5 - | E5 - - - - - - - | . . . . . . . .", 0.36, 0.15),
        echoing(tune(glass, 32, "E5 . . A5 . . B5 . | A5 . E5 . C#5 . . . | F#5 . . A5 . . C#6 . | A5 . . . . . . . |"
                                "D5 . . F#5 . . A5 . | F#5 . E5 . D5 . . . | E5 . . B5 . . A5 . | B5 . . . . . . . |"
                                "A5 . . F#5 . . D5 . | B5 . . A5 . . E5 . | G#5 . . E5 . . C#5 . | F#5 . . . . . A5 . |"
                                "D5 . F#5 . A5 . F#5 . | D5 . . . B4 . D5 . | E5 . . . . . . . | . . . . . . . .", 0.32, 0.2, 0.7)),
        tune(horn, 40, "F#4 - - - - - A4 - | G#4 - - - - - B4 - | E4 - - - - - G#4 - | A4 - - - F#4 - - - |"
                       "F#4 - - - - - A4 - | F#4 - - - D4 - - - | E4 - - - - - - - | . . . . . . . .", 0.34, -0.2),
        beat(STEP, "X..x....", 0, [*range(4, 16), *range(30, 48)]), beat(FROST, "x.X.x.Xx", 0.5, [*range(16), *range(24, 48)]),
        beat(WIND, "...X....", -0.5, [15, 31, 47]),
    ]),
}

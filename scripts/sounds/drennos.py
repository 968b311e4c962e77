"""Music for the desert at dusk, with lutes, a flute, a reed and hand drums. The first planet's music is not in a
bundle, but included in the game."""

from sounds.kit import *

LOW_DRUM = skin("A2", 0.5, 0.46)
HIGH_DRUM = skin("D4", 0.2, 0.3)
SEEDS = hiss(6500, 0.09, 0.45, 0.02)

BRUSH = hiss(7500, 0.3, 0.2, 0.06)
WIND = air(600, 5000, 1.3, 0.16, 0.9)  # leads from one section of a piece to the next

# The caravan's theme.
CARAVAN = ("D5 - - E5 F#5 - A5 - | F#5 - - - E5 - D5 - | E5 - G5 - - E5 C5 - | D5 - - B4 - - . . |")

# The riders' theme, with three quick notes per beat.
RIDERS = ("B4 - E5 F#5 - G5 F#5 - E5 D5 - E5 | B4 - - - - - . . . . . . | C#5 - E5 F#5 - A5 F#5 - E5 C#5 - E5 | B4 - - - - - . . . . . . |")

MUSIC = {
    "music_drennos_map": (72, "D9 D9 C G  D9 D9 Am G  Em G D9 C  Em G As As   Bm Bm G7 D9  Em Bm C As  G D/F# Em D9  C G As As", [
        held(0.08),
        figure(bass, "0 . . . . . . .", 3.2, 0.22),
        figure(pluck, "1 . 2 3 . 4 3 .", 1.6, 0.2, -0.5, during=range(16)),
        figure(keys, ". 2 3 4 . 3 4 2", 1.4, 0.15, 0.5, 1, range(16, 24)),
        figure(pluck, "1 3 2 4 3 2 4 3", 1.4, 0.16, -0.5, during=range(24, 32)),
        tune(flute, 0, "A4 - - - D5 - E5 - | F#5 - - - - - E5 D5 | E5 - - - G5 - E5 - | D5 - - - - - . . |"
                       "A4 - - - D5 - E5 - | F#5 - A5 - - - F#5 - | E5 - - - C5 - E5 - | D5 - B4 - - - . .", 0.42, 0.2),
        echoing(tune(glass, 8, "B5 - - G5 - - E5 - | . . D5 - G5 - A5 - | F#5 - - - A5 - - - | G5 - E5 - . . . . |"
                               "B5 - - G5 - - E5 - | . . D6 - B5 - G5 - | A5 - - - E5 - - - | . . . . . . . .", 0.26, 0.3, 1.4)),
        tune(reed, 16, "D5 - - - F#5 - - - | B4 - - - - - C#5 D5 | A4 - - - B4 - D5 - | E5 - - - - - . . |"
                       "G5 - - - E5 - B4 - | D5 - - - F#5 - - - | E5 - - - G5 - E5 - | D5 - - - E5 - - -", 0.42, -0.2),
        tune(flute, 24, "B4 - - D5 G5 - - - | F#5 - - - D5 - A4 - | G5 - - F#5 E5 - - - | F#5 - - - - - . . |"
                        "E5 - - - G5 - C5 - | D5 - - - B4 - G4 - | A4 - - - - - - - | . . . . . . . .", 0.4, 0.2),
        beat(LOW_DRUM, "X....x..", 0, [*range(4, 14), *range(24, 30)]), beat(SEEDS, "..x...X.", 0.5, range(8, 30)),
        beat(BRUSH, "xxXxxxXx", -0.4),
    ]),
    "music_drennos_1": (92, "D9 D9 C G  D9 D9 C G   Em G D9 D9  Em G As As   Bm Bm G7 D9  Em Em As A   D9 D9 C G  Am G D9 D9"
                            "  C G D9 D9  C G As As", [
        held(0.055),
        figure(bass, "0 . . 0 . . 0 .", 0.9, 0.24, during=[*range(16), *range(24, 40)]),
        figure(bass, "0 . . . . . 0 .", 2.0, 0.22, during=range(16, 24)),
        figure(lute, "2 . 1 3 . 2 4 .", 0.6, 0.28, -0.5, during=[*range(16), *range(24, 40)]),
        figure(pluck, "1 2 3 4 3 2 4 3", 1.5, 0.14, 0.5, during=range(16, 24)),
        tune(flute, 0, CARAVAN + "D5 - - E5 F#5 - A5 - | B5 - A5 - - - F#5 - | G5 - E5 - D5 - E5 - | D5 - - - - - . .", 0.36, 0.2),
        tune(lute, 8, "G5 - - F#5 E5 - B4 - | D5 - - B4 - D5 E5 G5 | F#5 - E5 - D5 - A4 - | D5 - - - . . . . |"
                      "G5 - - A5 B5 - G5 - | A5 - G5 - D5 - B4 - | E5 - - - D5 - E5 - | A4 - - - . . . .", 0.42, 0.2, 0.5),
        tune(reed, 16, "B4 - - - F#5 - - - | D5 - - C#5 B4 - - - | A4 - B4 - D5 - G5 - | F#5 - - - E5 - - - |"
                       "E5 - - - B5 - - - | G5 - - F#5 E5 - - - | D5 - E5 - A5 - - - | E5 - - - C#5 - - -", 0.42, -0.1),
        tune(flute, 24, CARAVAN + "C5 - - D5 E5 - A5 - | G5 - D5 - B4 - D5 - | F#5 - E5 - D5 - - - | . . . . . . . .", 0.36, 0.2),
        tune(pluck, 24, "A4 - - - D5 - - - | A4 - - - - - . . | G4 - - - C5 - - - | B4 - - - - - . .", 0.26, -0.5, 0.8),
        echoing(tune(wood, 32, "E5 . G5 . E5 D5 . C5 | D5 . B4 . . . D5 E5 | F#5 . A5 . F#5 E5 . D5 | . . . . . . . . |"
                               "E5 . G5 . E5 D5 . C5 | D5 . G5 . . . B5 G5 | A5 . E5 . D5 . E5 . | A4 . . . . . . .", 0.34, 0.4, 0.3)),
        beat(LOW_DRUM, "X..x....", 0, [*range(16), *range(22, 40)]), beat(HIGH_DRUM, "......X.", 0.3, [*range(16), *range(24, 40)]),
        beat(HIGH_DRUM, "....x..x", -0.4, range(32, 40)), beat(SEEDS, "x.Xxx.Xx", -0.4, [*range(4, 16), *range(20, 40)]),
        beat(HIGH_DRUM, "..x.x.XX", 0.2, [15, 31, 39]), beat(WIND, "....X...", 0.5, [15, 23, 31, 39]),
    ]),
    "music_drennos_2": (84, "Bm Bm G7 As  Bm Bm Em As   G7 D9 Em Bm  G7 D9 C As   D A/C# Bm F#m  G D/F# Em A"
                            "  Bm Bm G7 As  Em G7 As As   Bm G7 Em As", [
        held(0.06, [*range(16), *range(24, 36)]), held(0.1, range(16, 24)),
        figure(bass, "0 . . . . 0 . .", 1.5, 0.22, during=[*range(16), *range(24, 36)]),
        figure(bass, "0 . . . 0 . . .", 1.4, 0.2, during=range(16, 24)),
        figure(wood, "1 3 . 2 . 3 4 .", 0.5, 0.26, 0.5, during=[*range(16), *range(24, 36)]),
        figure(pluck, ". . 2 3 4 . 3 .", 1.2, 0.18, -0.5, 0, range(16, 24)),
        tune(lute, 0, ". . . . . . . . | . . . . F#4 A4 B4 D5 | B4 - - - D5 - F#5 - | E5 - - - . . . . |"
                      "F#5 - - D5 - - B4 - | . . . . F#4 A4 B4 D5 | E5 - - G5 - - D5 - | E5 - - - . . . .", 0.46, -0.25, 0.9),
        tune(flute, 8, "B4 - - - D5 - - - | A4 - - - F#5 - - - | E5 - - - G5 - E5 - | F#5 - - - - - . . |"
                       "B5 - - - A5 - F#5 - | A5 - - - E5 - F#5 - | G5 - - - E5 - D5 - | E5 - - - - - . .", 0.34, 0.1),
        tune(horn, 16, "F#4 - - - E4 - D4 - | E4 - - - C#4 - A3 - | D4 - - - F#4 - B4 - | A4 - - - - - F#4 - |"
                       "G4 - - F#4 G4 - B4 - | A4 - - - F#4 - D4 - | E4 - - F#4 G4 - F#4 - | E4 - - - - - . .", 0.42, -0.1),
        tune(flute, 19, ". . C#5 - F#5 - - - | . . . . . . . . | . . . . . . . . | . . . . . . . . | . . A5 - G5 - E5 -", 0.3, 0.3),
        tune(reed, 24, "F#5 - - D5 - - B4 - | . . D5 - F#5 - B5 - | A5 - - - F#5 - D5 - | E5 - - - - - . . |"
                       "G5 - - F#5 E5 - B4 - | D5 - - - F#5 - A5 - | E5 - D5 - E5 - A4 - | . . . . . . . .", 0.38, 0.1),
        echoing(tune(glass, 32, "F#5 - - D5 - - F#5 - | A5 - - F#5 - - D5 - | G5 - - E5 - - B4 - | E5 - - - . . . .", 0.26, -0.4, 1.2)),
        beat(LOW_DRUM, "X....x..", 0, [*range(16), *range(24, 34)]), beat(HIGH_DRUM, "..x...Xx", -0.3, [*range(4, 16), *range(24, 34)]),
        beat(SEEDS, ".x.X.x.X", 0.5, [*range(8, 16), *range(20, 36)]),
        beat(HIGH_DRUM, "X.x.x.XX", 0.2, [15, 31]), beat(WIND, "....X...", -0.5, [15, 23, 31]),
    ]),
    "music_drennos_3": (104, "Em Em A9 A9  Em Em G A9   Em Em A9 A9  G D9 Em Em   C7 C7 G G  Am Am Bm Bm  C7 D9 As As"
                             "   Em Em A9 A9  Em Em G A9   Em Em A9 A9  G D9 Em A9", [
        held(0.05, [*range(16), *range(28, 44)]), held(0.09, range(16, 28)),
        figure(bass, "0 . . . . 0 0 . . . . .", 0.8, 0.25, during=[*range(16), *range(28, 44)]),
        figure(bass, "0 . . . . . . . . . . .", 2.2, 0.22, during=range(16, 28)),
        figure(lute, ". . . 2 . 3 . . . 4 . 2", 0.35, 0.22, 0.5, during=[*range(16), *range(28, 44)]),
        figure(pluck, "1 2 3 4 3 2 1 2 3 4 3 2", 1.2, 0.13, -0.5, during=range(16, 28)),
        tune(reed, 0, RIDERS + "B4 - E5 F#5 - G5 A5 - G5 F#5 - E5 | G5 - F#5 E5 - - . . . . . . |"
                               "D5 - B4 D5 - G5 F#5 - D5 B4 - D5 | E5 - - - - - . . . . . .", 0.4, 0.15),
        tune(flute, 8, RIDERS + "D5 - E5 G5 - B5 A5 - G5 D5 - E5 | F#5 - - A5 - F#5 E5 - D5 A4 - D5 | E5 - - - - - B4 - - - - - | . . . .",
             0.36, -0.15),
        tune(flute, 16, "G5 - - - E5 - - - | B4 - - - C5 - D5 - | D5 - - - B5 - - - | A5 - G5 - D5 - - - |"
                        "C5 - - - E5 - - - | A5 - G5 - E5 - - - | F#5 - - - D5 - - - | B4 - - - . . . . |"
                        "E5 - G5 - B5 - - - | A5 - F#5 - D5 - - - | E5 - - - - - - - | . . . .", 0.36, 0.2),
        echoing(tune(wood, 28, RIDERS + "B4 . E5 F#5 . G5 A5 . G5 F#5 . E5 | G5 . F#5 E5 . . . . . . . . |"
                                        "D5 . B4 D5 . G5 F#5 . D5 B4 . D5 | E5 . . . . . . . . . . .", 0.36, -0.3, 0.2), 4, 0.3),
        tune(reed, 36, RIDERS + "D5 - E5 G5 - B5 A5 - G5 D5 - E5 | F#5 - - A5 - F#5 E5 - D5 A4 - D5 | E5 - - - - - B4 - - - - - | . . . .", 0.36, 0.15),
        tune(glass, 36, "E5 - - G5 - - | . . . . . . | E5 - - A5 - - | . . . . . . | B5 - - D5 - - | A5 - - F#5 - - | G5 - - E5 - - | . .",
             0.22, -0.4, 1.0),
        beat(LOW_DRUM, "X....xX.....", 0, [*range(16), *range(24, 44)]), beat(HIGH_DRUM, "...X....xX.x", 0.3, [*range(2, 16), *range(28, 44)]),
        beat(SEEDS, "X.xX.xX.xX.x", -0.5, [*range(4, 16), *range(22, 44)]),
        beat(HIGH_DRUM, "......X.xXxX", 0.2, [15, 35, 43]), beat(WIND, ".....X......", 0.5, [15, 27, 43]),
    ]),
}

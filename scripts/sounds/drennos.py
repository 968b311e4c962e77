"""The desert at dusk: strings, a flute and hand drums. The first planet's music comes with the game."""

from sounds.kit import *

LOW_DRUM = thud("A2", 0.25, 0.3)
HIGH_DRUM = thud("A3", 0.1, 0.14)
SHAKER = air(4000, 5000, 0.08, 0.08, 0.35)

MUSIC = {
    "music_drennos_map": (72, "D9 D9 C G  D9 D9 Am G  Em G D9 C  Em G As As", [
        held(0.09),
        figure(bass, "0 . . . . . . .", 3.2, 0.21),
        figure(pluck, "1 . 2 3 . 4 3 .", 1.4, 0.24, -0.4),
        tune(flute, 0, "A4 - - - D5 - E5 - | F#5 - - - - - E5 D5 | E5 - - - G5 - E5 - | D5 - - - - - . . |"
                       "A4 - - - D5 - E5 - | F#5 - A5 - - - F#5 - | E5 - - - C5 - E5 - | D5 - B4 - - - . .", 0.42, 0.2),
        tune(glass, 8, "B5 - - G5 - - E5 - | . . D5 - G5 - A5 - | F#5 - - - A5 - - - | G5 - E5 - . . . . |"
                       "B5 - - G5 - - E5 - | . . D6 - B5 - G5 - | A5 - - - E5 - - - | . . . . . . . .", 0.32, 0.3, 1.4),
        beat(LOW_DRUM, "X....x..", 0, range(4, 14)),
    ]),
    "music_drennos_1": (92, "D9 D9 C G  D9 D9 C G  Em G D9 D9  Em G As As  D9 D9 C G  Am G D9 D9", [
        held(0.07),
        figure(bass, "0 . . 0 . . 0 .", 0.9, 0.21),
        figure(pluck, "2 . 1 3 . 2 4 .", 0.8, 0.24, -0.4),
        tune(flute, 4, "D5 - - E5 F#5 - A5 - | F#5 - - - - - . . | G5 - - E5 D5 - E5 - | B4 - - - - - . . |"
                       "E5 - - - G5 - B4 - | D5 - - - - - B4 D5 | E5 - F#5 - - - - - | . . . . . . . .", 0.34, 0.2),
        tune(wood, 12, "B4 . E5 . . G5 . . | . . D5 . B4 . D5 . | E5 . . A4 . . D5 . | E5 - - - . . . .", 0.32, 0.4, 0.4),
        tune(flute, 16, "A5 - - F#5 E5 - D5 - | E5 - F#5 - - - . . | E5 - - D5 E5 - G5 - | D5 - - - - - . . |"
                        "C5 - - - E5 - - - | D5 - - - B4 - G4 - | A4 - - - - - - - | . . . . . . . .", 0.34, 0.2),
        beat(LOW_DRUM, "X..x....", 0), beat(HIGH_DRUM, "......X.", 0.3), beat(SHAKER, "x.Xxx.Xx", -0.3, range(8, 22)),
    ]),
    "music_drennos_2": (84, "Bm Bm G7 As  Bm Bm Em As  G7 D9 Em Bm  G7 D9 C As  Em G7 As As", [
        held(0.08),
        figure(bass, "0 . . . . 0 . .", 1.5, 0.2),
        figure(wood, "1 3 . 2 . 3 4 .", 0.5, 0.24, 0.4),
        tune(pluck, 0, ". . . . . . . . | . . . . F#4 A4 B4 D5 | B4 - - - D5 - F#5 - | E5 - - - . . . . |"
                       "F#5 - - D5 - - B4 - | . . . . F#4 A4 B4 D5 | E5 - - G5 - - D5 - | E5 - - - . . . .", 0.45, -0.25, 0.9),
        tune(flute, 8, "B4 - - - D5 - - - | A4 - - - F#5 - - - | E5 - - - G5 - E5 - | F#5 - - - - - . . |"
                       "B5 - - - A5 - F#5 - | A5 - - - E5 - F#5 - | G5 - - - E5 - D5 - | E5 - - - - - . .", 0.32, 0.1),
        figure(glass, ". . 4 . . . . 3", 1.6, 0.13, -0.5, 1, range(16, 20)),
        beat(LOW_DRUM, "X....x..", 0), beat(HIGH_DRUM, "..x...Xx", -0.3, range(4, 18)), beat(SHAKER, ".x.X.x.X", 0.4, range(8, 16)),
    ]),
}

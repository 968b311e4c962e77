"""The frozen forest of glass: bells over slow chords, and a waltz from the inn."""

from sounds.kit import *

FOLDER = "bundles/sounds/vellumor/sounds"

FROST = air(5500, 6500, 0.12, 0.06, 0.2)

MUSIC = {
    "music_vellumor_map": (66, "Bm Bm G7 G7  Em F#m Bm Bm  G7 As F#m Bm  G7 Em E E", [
        held(0.11),
        figure(bass, "0 . . . . . . .", 3.4, 0.17),
        figure(glass, "2 . 4 3 . 4 . 1", 1.8, 0.13, -0.5, 1),
        tune(glass, 0, "F#5 - - - B5 - - - | . . A5 - F#5 - E5 - | D5 - - - F#5 - - - | . . . . . . . . |"
                       "G5 - - - B5 - - - | A5 - - - E5 - C#5 - | B4 - - - - - - - | . . . . . . . .", 0.36, 0.3, 1.6),
        tune(flute, 8, "D5 - - - F#5 - B5 - | A5 - - - - - E5 - | F#5 - - - C#5 - E5 - | D5 - - - - - . . |"
                       "B4 - - - D5 - F#5 - | G5 - - - - - D5 - | E5 - - - - - - - | . . . . . . . .", 0.32, 0.2),
    ]),
    "music_vellumor_1": (88, "G7 G7 As As  Bm Bm D9 D9  G7 G7 As As  Em F#m G7 As  Bm G7 D9 As", [
        held(0.08),
        figure(bass, "0 . . . . . 0 .", 1.8, 0.2),
        figure(glass, "1 3 2 4 1 3 2 4", 0.9, 0.15, -0.4),
        tune(glass, 4, "B5 - - F#5 - - D5 - | . . E5 - F#5 - A5 - | F#5 - - - - - . . | . . . . A4 - D5 E5 |"
                       "F#5 - - B5 - - D6 - | . . B5 - A5 - F#5 - | E5 - - - - - . . | . . . . . . . .", 0.32, 0.35, 1.3),
        tune(flute, 12, "G5 - - - E5 - B4 - | C#5 - - - E5 - A5 - | F#5 - - - D5 - B4 - | E5 - - - - - . . |"
                        "D5 - F#5 - B5 - - - | A5 - F#5 - D5 - - - | E5 - F#5 - A4 - - - | . . . . . . . .", 0.3, 0.2),
        beat(thud("G2", 0.3, 0.2), "X.....x.", 0, range(4, 20)), beat(FROST, "..X...X.", 0.5),
    ]),
    "music_vellumor_2": (132, "Bm Bm Em Em G7 As D9 D9  Bm Bm Em Em G7 F#m Bm Bm  G7 G7 D9 D9 Em Em As As  G7 G7 D9 Bm Em F#m Bm Bm", [
        held(0.07),
        figure(bass, "0 . .", 1.4, 0.2),
        figure(pluck, ". 2 3", 0.6, 0.22, -0.4), figure(pluck, ". 1 2", 0.6, 0.16, 0.4),
        tune(glass, 0, "F#5 - B5 | D6 - B5 | G5 - - | E5 - . | D5 F#5 B5 | A5 - E5 | F#5 - - | . . . |"
                       "F#5 - B5 | D6 - E6 | B5 - - | G5 - . | F#5 D5 B4 | C#5 - E5 | B4 - - | . . .", 0.32, 0.2, 1.2),
        tune(flute, 16, "B4 - D5 | F#5 - - | A5 - F#5 | E5 - - | G5 - E5 | B4 - D5 | E5 - - | . . . |"
                        "B4 - D5 | B5 - - | A5 - F#5 | D5 - - | E5 G5 E5 | C#5 - A4 | B4 - - | . . .", 0.32, -0.1),
        beat(FROST, ".xX", 0.5, range(8, 30)),
    ]),
}

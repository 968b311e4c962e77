"""The end of a level, with the music that plays until the player continues."""

from sounds.kit import *


def spread(parts, side=0.0):
    return [(at, 0.5 * sound, side) for at, sound in parts]


def fanfare():
    """Returns a fanfare that reaches the tonic in two beats, over the two chords that lead there."""
    third = 60 / 124 / 3
    run = "D5 F#5 A5 F#5 A5 B5"
    return (spread(notes(run.replace("5", "4"), third, 0.22, 0.5, on=horn), -0.2) + spread(notes(run, third, 0.7, 0.35), 0.4) +
            spread(notes("G3 B3 D4", 0.02, 0.8, 0.35, on=pluck), -0.5) + spread(notes("A3 E4 A4", 0.02, 0.8, 0.35, 3 * third, pluck), 0.5) +
            spread(notes("D4 A4 D5 F#5", 0, 1.5, 0.32, 6 * third, horn), -0.1) + spread(notes("D5 A5 D6 F#6", 0.012, 2.2, 0.3, 6 * third), 0.5) +
            spread(notes("A6 B6 D7 F#7", 0.12, 1.0, 0.12, 9 * third, bell), -0.6) +
            spread([(0, bass("G2", 0.5, 0.4)), (3 * third, bass("A2", 0.5, 0.4)), (6 * third, bass("D2", 1.6, 0.35)),
                     (6 * third, skin("A2", 0.6, 0.4)), (6 * third, hiss(6000, 1.4, 0.2))]))


def regret():
    return (spread(notes("F#5 E5 D5", 0.28, 0.9, 0.6, on=keys), 0.1) + spread(notes("B4", 0, 2.2, 0.6, 0.84, keys), 0.1) +
            spread([(0.84, bass("B2", 2.0, 0.4))] + notes("B3 D4 F#4", 0, 3.2, 0.3, 0.3, pad)))


PARADE = "B4 . D5 . G5 - D5 - | E5 . C#5 . A4 - C#5 - | D5 . F#5 . A5 - F#5 - | B5 - A5 - F#5 - . ."
HOPE = "B4 - - - D5 - - - | F#5 - - - E5 - - - | D5 - - - B4 - D5 - | E5 - - - . . . ."

ENDS = {
    # The music continues during the whole bonus and the popup after it.
    "win": (124, 5 * 60 / 124, fanfare, "G A D9 Bm   G A D9 D9   Em F#m G D/F#  Em Bm G A   G A Bm D9   G A D9 Bm", [
        held(0.05),
        figure(bass, "0 . . 0 0 . 0 .", 0.45, 0.26),
        figure(pluck, ". 1 3 . 2 . 4 3", 0.5, 0.2, -0.5), figure(keys, ". . 4 . . . 3 .", 0.4, 0.16, 0.5),
        tune(wood, 0, PARADE + "| B4 . D5 . G5 - D5 - | E5 . C#5 . A4 - C#5 - | D5 - - F#5 - - A5 - | D5 - - - . . . .", 0.4, 0.1, 0.3),
        tune(flute, 8, "G5 - - F#5 E5 - B4 - | C#5 - - E5 A5 - - - | B5 - - A5 G5 - D5 - | F#5 - - - D5 - . . |"
                       "G5 - - F#5 E5 - B4 - | D5 - - F#5 B5 - - - | A5 - G5 - D5 - B4 - | C#5 - - E5 - - . .", 0.34, -0.1),
        tune(horn, 8, "E4 - - - - - - - | A4 - - - - - - - | B4 - - - - - - - | A4 - - - - - - - |"
                      "E4 - - - - - - - | F#4 - - - - - - - | G4 - - - - - - - | A4 - - - - - - -", 0.26, 0.3),
        tune(wood, 16, "G5 . F#5 . D5 - B4 - | C#5 . E5 . A5 - E5 - | F#5 . D5 . B4 - D5 - | D5 - - - . . . . |" + PARADE, 0.4, 0.1, 0.3),
        beat(skin("A2", 0.4, 0.42), "X...X..."), beat(hiss(7000, 0.06, 0.42), "..x...xX", 0.4), beat(skin("D4", 0.15, 0.3), "....X..x", -0.4),
    ], -26),
    # The music plays while the player considers an offer.
    "lose": (80, 2.6, regret, "G7 D9 Em As   G7 D9 Bm As   Em F#m G7 D9   G7 D9 Em As", [
        held(0.1),
        figure(bass, "0 . . . . . . .", 2.6, 0.16),
        figure(keys, "1 . 3 . 4 . 2 .", 1.6, 0.2, -0.4),
        tune(keys, 0, HOPE, 0.3, 0.3, 1.2),
        tune(flute, 4, "D5 - - - F#5 - B5 - | A5 - - - F#5 - - - | B4 - - - D5 - F#5 - | E5 - - - - - . . |"
                       "G5 - - - E5 - - - | A4 - - - C#5 - - - | D5 - - - F#5 - - - | E5 - - - - - . .", 0.26, 0.1),
        tune(keys, 12, HOPE, 0.3, 0.3, 1.2),
    ], -32),
}

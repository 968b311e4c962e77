"""The notation: rows of notes for a sound, and the voices of a piece of music."""

from sounds.instruments import *

# ---- Rows of notes, returned as lists of (second, samples) ----


def notes(names, gap, length=0.6, loud=1.0, at=0.0, on=glass):
    """Returns notes that follow one another."""
    return [(at + i * gap, on(name, length, loud)) for i, name in enumerate(names.split())]


def sing(line, pace=0.105):
    """Returns a robot's line. "A5" is a syllable, "A5>D6" a syllable that slides, each "-" after it makes it longer,
    and "." is a rest."""
    parts, at = [], 0.0
    for word in line.split():
        length = pace * (1 + word.count("-"))
        if word != ".":
            start, _, end = word.rstrip("-").partition(">")
            parts.append((at, chirp(start, end or start, length - 0.01)))
        at += length
    return parts


# ---- The voices of a piece of music ----
# Each voice is called with the chords and the length of a bar, and yields (second, samples, side from -1 to
# 1). It plays in the bars listed in `during`, counted from 0, or else in all of them.

# The bass note, and four notes above it that change little from chord to chord.
CHORDS = {
    "D": "D2 A3 D4 F#4 A4", "D9": "D2 A3 E4 F#4 A4", "D/F#": "F#2 A3 D4 F#4 A4", "Em": "E2 B3 D4 E4 G4",
    "E": "E2 B3 E4 F#4 B4", "F#m": "F#2 A3 C#4 E4 F#4", "G": "G2 B3 D4 G4 A4", "G7": "G2 B3 D4 F#4 A4",
    "A": "A2 A3 C#4 E4 A4", "A/C#": "C#3 A3 C#4 E4 A4", "As": "A2 A3 D4 E4 A4", "A9": "A2 B3 C#4 E4 A4",
    "Am": "A2 A3 C4 E4 G4", "Bm": "B2 A3 D4 F#4 B4", "C": "C3 G3 D4 E4 G4", "C7": "C3 B3 D4 E4 G4", "C#m": "C#3 G#3 C#4 E4 B4",
}


def bars(chords, during):
    return [(i, CHORDS[name].split()) for i, name in enumerate(chords) if during is None or i in during]


def hand(i, place):
    """Returns the delay of a stroke in seconds, and its strength. Both vary slightly, as they would with a human
    player."""
    return 0.005 * (1 + np.sin(i * 37 + place * 7.3)), 1 + 0.1 * np.sin(i * 5.1 + place * 2.9)


def held(loud, during=None, on=pad):
    """Plays sustained chords. Each fades in under the previous one and fades out under the next."""
    return lambda chords, bar: (((i - 0.2) * bar, on(note, 1.4 * bar, loud), 0.8 * (-1) ** voice)
                                for i, chord in bars(chords, during) for voice, note in enumerate(chord[1:]))


def figure(instrument, pattern, length, loud, side=0.0, octave=0, during=None):
    """Plays the same pattern in every chord: 0 is its lowest note, "." a rest. Notes between the beats are softer."""
    steps = pattern.split()

    def play(chords, bar):
        for i, chord in bars(chords, during):
            for place, step in enumerate(steps):
                if step != ".":
                    late, strength = hand(i, place)
                    yield ((i + place / len(steps)) * bar + late, instrument(pitch(chord[int(step)]) * 2 ** octave, length) *
                           (loud * strength * (0.7 if place % 2 else 1)), side)
    return play


def beat(samples, pattern, side=0.0, during=None):
    """Plays a drum: "X" is a stroke, "x" a soft one."""
    def play(chords, bar):
        for i, _ in bars(chords, during):
            for place, sign in enumerate(pattern):
                if sign != ".":
                    late, strength = hand(i, place)
                    yield (i + place / len(pattern)) * bar + late, samples * (strength * (1 if sign == "X" else 0.5)), side
    return play


def tune(instrument, first_bar, text, loud, side=0.0, rings=0.1):
    """Plays a melody whose bars are separated by "|". A "-" holds the last note, which then rings for some more
    seconds."""
    def play(chords, bar):
        for i, words in enumerate(part.split() for part in text.split("|")):
            step = bar / len(words)
            for place, note in enumerate(words):
                if note not in ".-":
                    steps = next(n for n in range(1, len(words) + 1) if words[place + n:place + n + 1] != ["-"])
                    late, strength = hand(i, place)
                    yield ((first_bar + i) * bar + place * step + late, instrument(note, steps * step + rings) *
                           (loud * strength * (1 if place == 0 else 0.9)), side)
    return play


def echoing(voice, steps=3, loud=0.4):
    """Adds two echoes to each note, after this number of sixteenths each: the first from the other side, the second
    from its own."""
    def play(chords, bar):
        for at, sound, side in voice(chords, bar):
            yield at, sound, side
            yield at + steps * bar / 16, loud * sound, -0.9 if side > 0 else 0.9
            yield at + steps * bar / 8, loud ** 2 * sound, 0.9 if side > 0 else -0.9
    return play

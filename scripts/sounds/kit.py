"""The instruments of the game, and what puts their notes together.

All sounds are one family: soft, glassy, and made of D, E, F#, A and B, which fit every piece of the music. A theme is
a file beside this one with some of three tables:

SOUNDS = {name: (level in dB, echo from 0 to 1, lambda: [(second, samples), ...])}
LOOPS  = {name: (level in dB, echo, seconds, lambda: [(second, samples), ...])}
MUSIC  = {name: (beats a minute, "one chord a bar", [voice, ...])}

Its files go to content/sounds, unless it names another FOLDER of the content, as those of a bundle do.
A match is at -19 dB; nothing is louder than -15, and what is heard all the time stays below -24.
"""

from functools import lru_cache

import numpy as np

RATE = 44100
MUSIC_LEVEL = -27
TURN = 2 * np.pi

# ---- Instruments: each returns its samples.


def pitch(note):
    """The frequency of a note such as "C#5"; a number stands for itself."""
    if not isinstance(note, str):
        return note
    steps = {"C": -9, "D": -7, "E": -5, "F": -4, "G": -2, "A": 0, "B": 2}[note[0]] + note.count("#") - note.count("b")
    return 440 * 2 ** (steps / 12 + int(note[-1]) - 4)


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def soften(sound, attack, release):
    """Takes the click out of the beginning and the end."""
    time = np.arange(sound.shape[-1]) / RATE
    rise = np.clip(time / max(attack, 1e-9), 0, 1)
    fall = np.clip((time[-1] - time) / max(release, 1e-9), 0, 1)
    return sound * np.sin(rise * np.pi / 2) ** 2 * np.sin(fall * np.pi / 2) ** 2


@lru_cache(maxsize=None)
def struck(note, length, tones, attack=0.003):
    """Something that rings when it is hit. Each of its tones has a ratio to the note, a strength and a haste to fade."""
    time = seconds(length)
    sound = np.zeros_like(time)
    for ratio, strength, fade in tones:
        if pitch(note) * ratio < 12000:
            sound += strength * np.exp(-fade * time / length) * np.sin(TURN * pitch(note) * ratio * time)
    return soften(sound, attack, min(0.05, length / 3))


def glass(note, length=0.6, loud=1.0):
    """A struck glass: its upper tones are a little out of tune and fade first."""
    return loud * struck(note, length, ((1, 1.0, 5), (2.003, 0.35, 8), (3.01, 0.16, 13), (5.42, 0.07, 24)))


def wood(note, length=0.3, loud=1.0):
    """A wooden bar under a soft mallet."""
    return loud * struck(note, length, ((1, 1.0, 6), (4, 0.22, 22), (9.2, 0.04, 50)))


def metal(note, length=0.6, loud=1.0):
    """A small plate of brass."""
    return loud * struck(note, length, ((1, 1.0, 6), (1.5, 0.4, 7), (2.76, 0.5, 9), (4.07, 0.25, 14), (5.4, 0.12, 20)))


def pluck(note, length=0.8, loud=1.0):
    """A soft string."""
    return loud * struck(note, length, tuple((k, 1 / k ** 1.5, 3 + 2 * k) for k in range(1, 8)), 0.005)


def bass(note, length=1.0, loud=1.0):
    """A low, round tone, with enough above it for small loudspeakers."""
    return loud * struck(note, length, ((1, 1.0, 2.5), (2, 0.5, 4), (3, 0.18, 6), (4, 0.06, 8)), 0.014)


def glide(start, end, length, loud=1.0, shimmer=0.0):
    """A hologram's voice: a round tone that slides from one note to another, with a quick tremble if wanted."""
    time = seconds(length)
    part = time / length
    phase = TURN * np.cumsum(pitch(start) * (pitch(end) / pitch(start)) ** (part * (2 - part))) / RATE
    tremble = 1 - shimmer * (0.5 + 0.5 * np.sin(TURN * 24 * time))
    return soften(loud * tremble * (1 - part) ** 1.5 * (np.sin(phase) + 0.2 * np.sin(2 * phase)), 0.006, 0.01)


@lru_cache(maxsize=None)
def coloured_noise(start, end, length):
    count = int(length * RATE)
    colours = 2 * np.sin(np.pi * np.minimum(np.geomspace(start, end, count), 7000) / RATE)
    sound, low, band, smooth = [], 0.0, 0.0, 0.0
    for colour, noise in zip(colours.tolist(), np.random.RandomState(count).uniform(-1, 1, count).tolist()):
        low += colour * band
        band += colour * (noise - low - 0.5 * band)
        smooth += min(1.3 * colour, 0.6) * (band - smooth)
        sound.append(1.3 * smooth)
    return np.array(sound)


def air(start, end, length, loud=1.0, swell=0.3):
    """A breath of noise whose colour moves between two pitches; swell is the part in which it grows."""
    part = seconds(length) / length
    shape = np.where(part < swell, part / swell, ((1 - part) / (1 - swell)) ** 2)
    return soften(loud * shape * coloured_noise(start, end, length), 0.004, 0.01)


def thud(note, length=0.2, loud=1.0):
    """A soft drum, or something that lands."""
    return mix([(0, glide(1.7 * pitch(note), 0.8 * pitch(note), length, loud)), (0, air(1200, 400, 0.05, 0.5 * loud, 0.1))])


def grains(colour, length, count, loud=1.0):
    """Sand, gravel or sparks: many tiny hits about a pitch, ever fewer and softer."""
    chance = np.random.RandomState(count)
    return mix([(length * part, wood(round(colour * chance.uniform(0.6, 1.5)), 0.03, loud * (1 - 0.8 * part)))
                for part in chance.uniform(0, 1, count) ** 1.6])


@lru_cache(maxsize=None)
def pad(note, length, loud=1.0):
    """A slow, warm tone that swells and fades over its neighbours: three voices, hardly out of tune."""
    time = seconds(length)
    sound = sum(strength * np.sin(TURN * k * pitch(note) * (1 + detune) * time + 900 * detune) / k ** 2.2
                for detune, strength in ((-0.0022, 0.25), (0, 0.5), (0.0019, 0.25)) for k in range(1, 5))
    return loud * sound * np.sin(np.pi * time / length) ** 1.2


def flute(note, length=0.6, loud=1.0):
    """A breathed tone that begins to waver when it is held."""
    time = seconds(length)
    phase = TURN * np.cumsum(pitch(note) * (1 + 0.004 * np.clip(time / 0.5, 0, 1) * np.sin(TURN * 5 * time))) / RATE
    sound = (np.sin(phase) + 0.22 * np.sin(2 * phase) + 0.09 * np.sin(3 * phase)) * np.exp(-0.5 * time)
    return soften(0.6 * loud * sound, min(0.06, length / 3), min(0.25, length / 2))


def chirp(start, end, length, loud=1.0):
    """One syllable of a robot: it scoops up to its note, opens its mouth and shuts it again."""
    time = seconds(length)
    part = time / length
    tone = pitch(start) * (pitch(end) / pitch(start)) ** (part * part * (3 - 2 * part))
    tone *= (1 - 0.14 * np.exp(-time / 0.014)) * (1 + 0.014 * np.clip(time / 0.2, 0, 1) * np.sin(TURN * 9 * time))
    phase = TURN * np.cumsum(tone) / RATE
    return soften(loud * np.sin(phase + 0.9 * np.sin(np.pi * part) * np.sin(phase)), 0.012, 0.4 * length)


# ---- Several notes: each returns a list of (second, samples).


def notes(names, gap, length=0.6, loud=1.0, at=0.0, on=glass):
    """Notes one after the other."""
    return [(at + i * gap, on(name, length, loud)) for i, name in enumerate(names.split())]


def sing(line, pace=0.105):
    """A robot's line. "A5" is a syllable, "A5>D6" one that slides, each "-" behind it holds it longer, "." is a rest."""
    parts, at = [], 0.0
    for word in line.split():
        length = pace * (1 + word.count("-"))
        if word != ".":
            start, _, end = word.rstrip("-").partition(">")
            parts.append((at, chirp(start, end or start, length - 0.01)))
        at += length
    return parts


# ---- The voices of a piece of music: each is given the chords and the length of a bar, and yields (second, samples,
# ---- side from -1 to 1). A voice plays in the bars that `during` names, counted from 0, and else in all.

CHORDS = {
    "D": "D2 A3 D4 F#4 A4", "D9": "D2 A3 E4 F#4 A4", "Em": "E2 B3 D4 E4 G4", "F#m": "F#2 A3 C#4 E4 F#4",
    "G": "G2 B3 D4 G4 A4", "G7": "G2 B3 D4 F#4 A4", "A": "A2 A3 C#4 E4 A4", "As": "A2 A3 D4 E4 A4",
    "Am": "A2 A3 C4 E4 G4", "Bm": "B2 A3 D4 F#4 B4", "C": "C3 G3 D4 E4 G4", "E": "E2 B3 E4 F#4 B4",
}


def bars(chords, during):
    return [(i, CHORDS[name].split()) for i, name in enumerate(chords) if during is None or i in during]


def held(loud, during=None):
    """Each chord swells in under the one before it and fades under the next."""
    return lambda chords, bar: (((i - 0.2) * bar, loud * pad(note, 1.4 * bar), 0.5 * (-1) ** voice)
                                for i, chord in bars(chords, during) for voice, note in enumerate(chord[1:]))


def figure(instrument, pattern, length, loud, side=0.0, octave=0, during=None):
    """The same steps through every chord: 0 is its lowest note, "." a rest. Those between the beats are softer."""
    steps = pattern.split()
    return lambda chords, bar: (
        ((i + place / len(steps)) * bar,
         instrument(pitch(chord[int(step)]) * 2 ** octave, length, loud * (0.7 if place % 2 else 1)), side)
        for i, chord in bars(chords, during) for place, step in enumerate(steps) if step != ".")


def beat(samples, pattern, side=0.0, during=None):
    """A drum: "X" is a stroke, "x" a soft one."""
    return lambda chords, bar: (((i + place / len(pattern)) * bar, samples * (1 if sign == "X" else 0.5), side)
                                for i, _ in bars(chords, during) for place, sign in enumerate(pattern) if sign != ".")


def tune(instrument, first_bar, text, loud, side=0.0, rings=0.1):
    """A melody, its bars parted by "|". A "-" holds the last note, which then rings on for some seconds."""
    def play(chords, bar):
        for i, words in enumerate(part.split() for part in text.split("|")):
            step = bar / len(words)
            for place, note in enumerate(words):
                if note not in ".-":
                    steps = next(n for n in range(1, len(words) + 1) if words[place + n:place + n + 1] != ["-"])
                    yield (first_bar + i) * bar + place * step, instrument(note, steps * step + rings, loud), side
    return play


def after(start, loud, pace, chords, voices):
    """A piece of music as a part of a sound, from this second on. It is heard once, and from the middle."""
    chords, bar = chords.split(), 240 / pace
    return [(start + max(at, 0), loud * sound) for voice in voices for at, sound, _ in voice(chords, bar)]


# ---- Putting sounds together.


def mix(parts, length=None):
    """Lays (second, samples) over each other. With a length, what reaches over the end begins anew."""
    count = int(length * RATE) if length else max(int(at * RATE) + len(sound) for at, sound in parts)
    result = np.zeros(count)
    for at, sound in parts:
        start = int(at * RATE) % count
        while len(sound):
            piece, sound = sound[:count - start], sound[count - start:]
            result[start:start + len(piece)] += piece
            start = 0
    return result


def room(sound, amount, length, seed=1):
    """Adds the echo of a hall, in which high tones die first. It goes round: the echo of the end lies on the beginning."""
    time = seconds(length)
    noise = np.random.RandomState(seed).normal(size=len(time))
    dull = np.convolve(noise, np.hanning(18) / 3.2, "same")
    hall = soften(dull * np.exp(-6.9 * time / length) + 0.5 * noise * np.exp(-16 * time / length), 0.025, 0.05)
    hall /= np.sqrt(np.sum(hall ** 2))
    tones = np.fft.rfftfreq(len(sound), 1 / RATE)
    echo = 0.25 * amount * np.fft.rfft(hall, len(sound)) * tones / (tones + 250)  # a low echo would only be mud
    return np.fft.irfft(np.fft.rfft(sound) * (1 + echo), len(sound))


def level(sound, decibels, window=0.1):
    """Brings the loudest stretch of this length to a level, and no peak above -6 dB."""
    energy = np.cumsum(np.append(0, np.mean(np.atleast_2d(sound) ** 2, axis=0)))
    count = int(window * RATE)
    loudest = np.max(energy[count:] - energy[:-count]) if count < len(energy) else energy[-1]
    return sound * min(10 ** (decibels / 20) / np.sqrt(loudest / count), 0.5 / np.max(np.abs(sound)))


def effect(decibels, echo, parts):
    tail = 0.1 + echo
    return level(soften(room(np.append(mix(parts()), np.zeros(int(0.6 * tail * RATE))), echo, tail), 0.001, 0.05), decibels)


def loop(decibels, echo, length, parts):
    return level(room(mix(parts(), length), echo, min(0.1 + echo, length)), decibels)


def music(pace, chords, voices):
    chords, bar = chords.split(), 240 / pace
    length = round(bar * len(chords), 1)
    # The file begins a moment before the first beat, so that no note is struck on the seam.
    played = [(at + 0.06, sound, side) for voice in voices for at, sound, side in voice(chords, length / len(chords))]
    ears = [room(mix([(at, sound * np.sqrt(0.5 + 0.5 * ear * side)) for at, sound, side in played], length), 1.1, 2.6, 2 + ear)
            for ear in (-1, 1)]
    return level(np.array(ears), MUSIC_LEVEL, length)

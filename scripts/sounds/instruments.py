"""The game's instruments and drums. Each takes a note, its length in seconds and its loudness, and returns the
samples."""

from functools import lru_cache

try:
    import numpy as np
except ImportError:
    raise SystemExit("numpy not found, install it with: sudo apt-get install python3-numpy")

RATE = 44100
TURN = 2 * np.pi


def mix(parts, length=None):
    """Mixes pairs of (second, samples). If a length is given, sounds that exceed it continue at the beginning."""
    count = int(length * RATE) if length else max(int(at * RATE) + len(sound) for at, sound in parts)
    result = np.zeros(count)
    for at, sound in parts:
        lay(result, int(at * RATE), sound)
    return result


def lay(result, start, sound):
    """Adds a sound from this sample on, and continues at the beginning if it exceeds the end."""
    start %= len(result)
    while len(sound):
        piece, sound = sound[:len(result) - start], sound[len(result) - start:]
        result[start:start + len(piece)] += piece
        start = 0


def pitch(note):
    """Returns the frequency of a note such as "C#5". A number is returned unchanged."""
    if not isinstance(note, str):
        return note
    steps = {"C": -9, "D": -7, "E": -5, "F": -4, "G": -2, "A": 0, "B": 2}[note[0]] + note.count("#") - note.count("b")
    return 440 * 2 ** (steps / 12 + int(note[-1]) - 4)


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def soften(sound, attack, release):
    """Fades in and out, to avoid clicks."""
    time = np.arange(sound.shape[-1]) / RATE
    rise = np.clip(time / attack, 0, 1) if attack else 1.0
    fall = np.clip((time[-1] - time) / release, 0, 1) if release else 1.0
    return sound * np.sin(rise * np.pi / 2) ** 2 * np.sin(fall * np.pi / 2) ** 2


@lru_cache(maxsize=None)
def struck(note, length, tones, attack=0.003):
    """Something that rings when it is hit. Each tone is (ratio to the note, strength, speed of its decay)."""
    time = seconds(length)
    sound = np.zeros_like(time)
    for ratio, strength, fade in tones:
        if pitch(note) * ratio < 14000:
            sound += strength * np.exp(-fade * time / length) * np.sin(TURN * pitch(note) * ratio * time)
    return soften(sound, attack, min(0.05, length / 3))


def partials(count, slope, fade, haste):
    """Returns the tones of a string. Higher ones are weaker, depending on the slope, and decay faster."""
    return tuple((k, 1 / k ** slope, fade + haste * k) for k in range(1, count + 1))


GLASS = ((1, 1.0, 5), (2.003, 0.5, 7), (3.01, 0.35, 10), (5.42, 0.22, 17), (8.9, 0.1, 28))
WOOD = ((1, 1.0, 6), (2, 0.12, 9), (4, 0.4, 16), (9.2, 0.16, 34), (14.5, 0.05, 60))
METAL = ((1, 1.0, 6), (1.5, 0.4, 7), (2.76, 0.5, 9), (4.07, 0.3, 13), (5.4, 0.2, 17), (8.2, 0.1, 26))
BELL = ((0.5, 0.2, 3), (1, 1.0, 4), (1.19, 0.18, 6), (2, 0.6, 6), (2.51, 0.2, 9), (3.01, 0.32, 9), (4.17, 0.22, 13),
        (6.8, 0.12, 20))


def glass(note, length=0.6, loud=1.0):
    """A glass that is struck. Its upper tones are slightly out of tune and decay first."""
    return loud * struck(note, length, GLASS)


def wood(note, length=0.3, loud=1.0):
    """A wooden bar that is struck with a mallet."""
    return loud * struck(note, length, WOOD)


def metal(note, length=0.6, loud=1.0):
    """A small brass plate."""
    return loud * struck(note, length, METAL)


def bell(note, length=2.0, loud=1.0):
    """A bell of ice, with a hum below the note."""
    return loud * struck(note, length, BELL)


def pluck(note, length=0.8, loud=1.0):
    """A plucked string."""
    return loud * struck(note, length, partials(13, 1, 3, 1.2), 0.004)


def lute(note, length=0.7, loud=1.0):
    """Two short strings side by side, plucked with a quill."""
    one, other = (struck(pitch(note) * detune, length, partials(18, 0.8, 5, 0.9), 0.002) for detune in (1, 1.003))
    return 0.4 * loud * (one + other)


def keys(note, length=1.0, loud=1.0):
    """A soft electric piano: a reed, and the chime of its hammer."""
    return loud * struck(note, length, partials(7, 1.3, 3, 1.6) + ((14.2, 0.12, 22),), 0.004)


def bass(note, length=1.0, loud=1.0):
    """A low, round string, with enough overtones for small loudspeakers."""
    return loud * struck(note, length, partials(10, 1.2, 2, 1.1), 0.010)


def glide(start, end, length, loud=1.0, shimmer=0.0):
    """The sound of a hologram: slides from one note to another, with an optional fast tremolo. The highest overtones
    fade first."""
    time = seconds(length)
    part = time / length
    phase = TURN * np.cumsum(pitch(start) * (pitch(end) / pitch(start)) ** (part * (2 - part))) / RATE
    tremble = 1 - shimmer * (0.5 + 0.5 * np.sin(TURN * 24 * time))
    highest = max(pitch(start), pitch(end))
    tones = sum(0.75 ** (k - 1) / k ** 0.5 * (1 - part) ** (0.9 + 0.6 * k) * np.sin(k * phase)
                for k in range(1, 9) if k * highest < 14000)
    return soften(loud * tremble * tones, 0.004, 0.01)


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
    """Noise whose colour moves between two pitches. swell is the fraction of the time during which it gets louder."""
    part = seconds(length) / length
    shape = np.where(part < swell, part / swell, ((1 - part) / (1 - swell)) ** 2)
    return soften(loud * shape * coloured_noise(start, end, length), 0.004, 0.01)


def thud(note, length=0.2, loud=1.0):
    """A soft drum, or the thud of something that lands."""
    return mix([(0, glide(1.7 * pitch(note), 0.8 * pitch(note), length, loud)), (0, air(1200, 400, 0.05, 0.5 * loud, 0.1))])


def grains(colour, length, count, loud=1.0):
    """Sand, gravel or sparks: many tiny hits around a pitch, which become rarer and softer."""
    chance = np.random.RandomState(count)
    return mix([(length * part, wood(round(colour * chance.uniform(0.6, 1.5)), 0.03, loud * (1 - 0.8 * part)))
                for part in chance.uniform(0, 1, count) ** 1.6])


@lru_cache(maxsize=None)
def held_tone(note, length, strengths):
    """Slightly detuned voices that swell and fade. The upper tones begin last and end first."""
    time = seconds(length)
    swell = np.sin(np.pi * time / length) ** 1.2
    sound, slower = np.zeros_like(time), swell ** 0.1
    for k, loud in enumerate(strengths, 1):
        if k * pitch(note) < 12000:
            turns = TURN * k * pitch(note)
            sound += loud * swell * (np.sin(turns * time) + np.cos(0.002 * turns * time) * np.sin(turns * 1.0001 * time + k))
            swell *= slower
    return 0.5 * sound


def pad(note, length, loud=1.0):
    """Slow, warm strings that overlap with their neighbours."""
    return loud * held_tone(note, length, tuple(1 / k ** 1.4 for k in range(1, 13)))


def choir(note, length, loud=1.0):
    """Distant voices on an open vowel. Tones near certain frequencies are strong, whatever the note is."""
    mouth = [sum(size / (1 + ((k * pitch(note) - at) / width) ** 2) for at, width, size in
                 ((620, 160, 1.0), (1100, 190, 0.6), (2700, 420, 0.3), (3600, 600, 0.15))) for k in range(1, 17)]
    return 0.8 * loud * held_tone(note, length, tuple(mouth))


def blown(note, length, loud, strengths, breath, waver=0.005):
    """A wind instrument that begins to waver when a note is held. Its overtones depend on the pressure."""
    time = seconds(length)
    phase = TURN * np.cumsum(pitch(note) * (1 - 0.012 * np.exp(-time / 0.03) + waver * np.clip(time / 0.6 - 0.3, 0, 1) *
                                            np.sin(TURN * 5.2 * time))) / RATE
    push = np.clip(time / 0.09, 0, 1) * (0.7 + 0.3 * np.exp(-0.9 * time))
    sound = sum(strength * push ** (0.6 + 0.4 * k) * np.sin(k * phase) for k, strength in enumerate(strengths, 1)
                if k * pitch(note) < 12000)
    wind = np.random.RandomState(len(time)).normal(size=len(time))
    wind = np.convolve(wind, np.hanning(9) * np.cos(np.arange(9) * TURN * 4200 / RATE), "same")
    sound = sound + breath * wind * (0.4 + 1.6 * np.exp(-time / 0.05))
    return soften(0.6 * loud * sound, min(0.045, length / 3), min(0.2, length / 2))


def flute(note, length=0.6, loud=1.0):
    return blown(note, length, loud, (1, 0.42, 0.24, 0.1, 0.06), 0.03)


def reed(note, length=0.6, loud=1.0):
    """A dark reed pipe with weak even harmonics."""
    return blown(note, length, 0.65 * loud, (1, 0.22, 0.6, 0.2, 0.38, 0.14, 0.2, 0.08, 0.1, 0.05), 0.015, 0.007)


def horn(note, length=0.8, loud=1.0):
    """A soft, distant horn."""
    return blown(note, length, 0.65 * loud, tuple(0.72 ** k for k in range(10)), 0.008, 0.003)


def chirp(start, end, length, loud=1.0):
    """One syllable of a robot: it slides up to its note, opens its mouth and closes it again."""
    time = seconds(length)
    part = time / length
    tone = pitch(start) * (pitch(end) / pitch(start)) ** (part * part * (3 - 2 * part))
    tone *= (1 - 0.14 * np.exp(-time / 0.014)) * (1 + 0.014 * np.clip(time / 0.2, 0, 1) * np.sin(TURN * 9 * time))
    phase = TURN * np.cumsum(tone) / RATE
    return soften(loud * np.sin(phase + 1.3 * np.sin(np.pi * part) * np.sin(phase)), 0.012, 0.4 * length)


# ---- Drums ----


@lru_cache(maxsize=None)
def skin(note, length=0.4, loud=1.0):
    """A frame drum that is played with the fingers. Its tones don't form a chord."""
    tones = ((1, 1.0, 6), (1.59, 0.5, 9), (2.14, 0.4, 11), (2.65, 0.3, 14), (3.6, 0.2, 20), (5.1, 0.12, 28))
    return mix([(0, loud * struck(note, length, tones, 0.002)), (0, hiss(2600, 0.03, 0.5 * loud))])


@lru_cache(maxsize=None)
def hiss(colour, length, loud=1.0, attack=0.001):
    """Seeds, sand or a brush: noise around a pitch, which fades at once."""
    time = seconds(length)
    tones = np.fft.rfftfreq(len(time), 1 / RATE)
    noise = np.fft.rfft(np.random.RandomState(len(time)).normal(size=len(time)))
    noise = np.fft.irfft(noise * np.exp(-(np.log2(np.maximum(tones, 20) / colour) / 0.9) ** 2), len(time))
    return soften(0.35 * loud / np.std(noise) * noise * np.exp(-6 * time / length), attack, 0.2 * length)

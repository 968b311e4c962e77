"""The common toolkit of all themes, and the functions that turn their notes into sounds.

All sounds fit together: they are soft and glassy, and use the notes D, E, F#, A and B, which go with every piece of
music. A theme is a file in this folder with some of these four tables:

SOUNDS = {name: (level in dB, echo from 0 to 1, lambda: [(second, samples), ...])}
LOOPS  = {name: (level in dB, echo, seconds, lambda: [(second, samples), ...])}
MUSIC  = {name: (beats per minute, "one chord per bar", [voice, ...])}
ENDS   = {name: (beats per minute, seconds, lambda: [(second, samples, side), ...], "chords", [voice, ...], level in
dB)}

instruments.py contains the instruments, and score.py the notation. An end starts with an opening that is played once.
After the given number of seconds, its music follows. When the music repeats, its first four bars are skipped, so its
last four bars must be identical to them.

The files are written to content/sounds, unless a theme sets FOLDER to another folder of the content, such as that of a
bundle. Levels are perceived levels, to which low frequencies contribute little. A match is at -19 dB, nothing is louder
than -15 dB, and sounds that are heard all the time stay below -24 dB.
"""

from sounds.instruments import *
from sounds.score import *

MUSIC_LEVEL = -27

# ---- Mixing; effect, loop, music and ending return the samples, and the comments for the file ----


def hall(amount, length, count, seed=1):
    """Returns the frequency response of a hall for this number of samples. High tones decay first. The echo wraps
    around: at the end of a sound it continues at the beginning."""
    time = seconds(length)
    noise = np.random.RandomState(seed).normal(size=len(time))
    dull = np.convolve(noise, np.hanning(14) / 2.6, "same")
    echo = soften(dull * np.exp(-6.9 * time / length) + 0.5 * noise * np.exp(-16 * time / length), 0.025, 0.05)
    echo /= np.sqrt(np.sum(echo ** 2))
    tones = np.fft.rfftfreq(count, 1 / RATE)
    # Leave low tones out of the echo, because they would make it muddy.
    return 1 + 0.25 * amount * np.fft.rfft(echo, count) * tones / (tones + 250)


def room(sound, amount, length):
    return np.fft.irfft(np.fft.rfft(sound) * hall(amount, length, len(sound)), len(sound))


def ear(tones):
    """Returns how well these frequencies are heard."""
    return (1 + 0.58 * tones ** 4 / (tones ** 4 + 1500 ** 4)) * tones ** 2 / (tones ** 2 + 38 ** 2)


def held_back(sound):
    """Compresses everything above -12 dB, so that nothing exceeds -9 dB and many sounds can play at once. Music is
    compressed earlier, because its drums sound just as loud without their peaks."""
    loud, most = (0.25, 0.355) if sound.ndim == 1 else (0.2, 0.28)
    over = np.maximum(np.abs(sound) - loud, 0)
    return np.sign(sound) * (np.minimum(np.abs(sound), loud) + (most - loud) * np.tanh(over / (most - loud)))


def level(sound, decibels, window=0.1):
    """Scales the sound so that its loudest section of this length has the given perceived level."""
    heard = np.fft.irfft(np.fft.rfft(sound) * ear(np.fft.rfftfreq(sound.shape[-1], 1 / RATE)), sound.shape[-1])
    energy = np.cumsum(np.append(0, np.mean(np.atleast_2d(heard) ** 2, axis=0)))
    count = int(window * RATE)
    loudest = np.max(energy[count:] - energy[:-count]) if count < len(energy) else energy[-1]
    return held_back(sound * 10 ** (decibels / 20) / np.sqrt(loudest / count))


def effect(decibels, echo, parts):
    tail = 0.1 + echo
    sound = room(np.append(mix(parts()), np.zeros(int(0.6 * tail * RATE))), echo, tail)
    return level(soften(sound, 0.001, 0.05), decibels), {"LEVEL": decibels}


def loop(decibels, echo, length, parts):
    return level(room(mix(parts(), length), echo, min(0.1 + echo, length)), decibels), {"LEVEL": decibels}


# The energy of a piece of music in each octave from 62 Hz, in decibels relative to the octave from 500 Hz.
BALANCE = (-5, -2, -1, 0, -4, -8, -14, -22)


def balance(spectrum, tones):
    """Returns a filter that moves a piece most of the way towards the common balance of low and high tones."""
    energy = np.sum(np.abs(spectrum) ** 2, axis=0)
    found = np.array([10 * np.log10(np.sum(energy[(tones >= low) & (tones < 2 * low)])) for low in 62.5 * 2.0 ** np.arange(8)])
    change = np.clip(0.75 * (BALANCE - (found - found[3])), -7, 7)
    place = np.log2(np.maximum(tones, 1) / 62.5) - 0.5
    return 10 ** (np.interp(place, np.arange(8), change) / 20) * tones ** 2 / (tones ** 2 + 30 ** 2)


def played(voices, chords, bar, start, length, decibels):
    """Returns the stereo sound of these voices in a hall, at this level."""
    ears = np.zeros((2, round(length * RATE)))
    for voice in voices:
        for at, sound, side in voice(chords, bar):
            for result, towards in zip(ears, (-1, 1)):
                lay(result, int((start + at) * RATE), sound * np.sqrt(0.5 + 0.5 * towards * side))
    count = ears.shape[1]
    tones = np.fft.rfftfreq(count, 1 / RATE)
    spectrum = np.array([np.fft.rfft(result) * hall(1.1, 2.6, count, seed) for seed, result in enumerate(ears, 1)])
    spectrum *= balance(spectrum, tones)
    heard = np.sqrt(np.sum(np.abs(spectrum * ear(tones)) ** 2)) / count
    return np.fft.irfft(spectrum * 10 ** (decibels / 20) / heard, count)


def quick_length(length):
    """Returns the nearest length whose number of samples is a product of small primes, which makes the Fourier
    transforms much faster."""
    def is_quick(number):
        for factor in (2, 3, 5, 7):
            while number % factor == 0:
                number //= factor
        return number == 1
    hundredths = round(100 * length)
    return next(near for off in range(hundredths) for near in (hundredths - off, hundredths + off) if is_quick(near)) / 100


def music(pace, chords, voices):
    chords, bar = chords.split(), 240 / pace
    length = quick_length(bar * len(chords))
    # The file starts shortly before the first beat, so that no note begins at the point where it repeats.
    return held_back(played(voices, chords, length / len(chords), 0.06, length, MUSIC_LEVEL)), {}


def ending(pace, start, opening, chords, voices, decibels):
    chords, bar = chords.split(), 240 / pace
    length, back, blend = start + bar * len(chords), start + 4 * bar - 0.06, 0.2
    ears = played([lambda *_: [(at - start, sound, side) for at, sound, side in opening()], *voices], chords, bar, start,
                  quick_length(length + 4), decibels)[:, :int((length - 0.06) * RATE)]
    # Crossfade the end into the section before the point where the music repeats.
    count, goal = int(blend * RATE), int(back * RATE)
    part = np.linspace(0, 1, count)
    ears[:, -count:] = ears[:, -count:] * (1 - part) + ears[:, goal - count:goal] * part
    return held_back(soften(ears, 0.001, 0)), {"LOOPSTART": goal}

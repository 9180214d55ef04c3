"""What sounds and music are made of. Needs Debian's python3-numpy and vorbis-tools."""
import subprocess
import wave

import numpy as np

RATE = 44100
dice = np.random.default_rng(7)


def time(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def noise(length):
    return dice.standard_normal(length)


def sweep(hertz):
    """A sine whose pitch may change with every sample."""
    return np.sin(2 * np.pi * np.cumsum(hertz) / RATE)


def unit(x):
    return x / (np.abs(x).max() + 1e-9)


def decay(t, seconds):
    return np.exp(-np.maximum(t, 0) / seconds) * (t >= 0)


def fade(x, first=.002, last=.02):
    x = x.copy()
    a, b = int(first * RATE), int(last * RATE)
    x[:a] *= np.linspace(0, 1, a)
    x[-b:] *= np.linspace(1, 0, b) ** 2
    return x


def band(x, low, high, soft=.35):
    """Keeps what lies between two pitches. It works on the whole circle, so whatever it filters loops without a seam."""
    f = np.fft.rfftfreq(len(x), 1 / RATE) + 1e-9
    gain = 1 / (1 + np.exp(-np.log(f / low) / soft * 4)) / (1 + np.exp(np.log(f / high) / soft * 4))
    return np.fft.irfft(np.fft.rfft(x) * gain, len(x))


def shape(x, *bumps, floor=.02):
    """Vowels and boxes: each bump is (hertz, width, gain)."""
    f = np.fft.rfftfreq(len(x), 1 / RATE)
    gain = sum(g * np.exp(-((f - hertz) / width) ** 2) for hertz, width, g in bumps) + floor
    return np.fft.irfft(np.fft.rfft(x) * gain, len(x))


def overtones(t, hertz, gains, decays=None):
    """Sines over a ground pitch. gains: by overtone, or a function of its pitch; decays: seconds by overtone."""
    x = np.zeros(len(t))
    phase = 2 * np.pi * (np.cumsum(hertz) / RATE if np.ndim(hertz) else hertz * t)
    top = np.max(hertz)
    for i, gain in enumerate(gains, 1):
        if i * top > 15000:
            break
        x += gain * np.sin(i * phase) * (decay(t, decays[i - 1]) if decays is not None else 1)
    return x


def room(x, seconds=.9, bright=4500, amount=.2, early=(), wraps=False):
    """Adds an echoing place. wraps: what rings on after the end is heard at the start again, as loops want it."""
    if x.ndim == 2:
        return np.stack([room(side, seconds, bright, amount, early, wraps) for side in x])
    n = len(x)
    t = time(seconds * 1.5)
    tail = band(noise(len(t)) * decay(t - .012, seconds / 3), 180, bright)
    tail /= np.sqrt((tail ** 2).sum())
    for delay, gain in early:
        tail[int(delay * RATE)] += gain
    size = n if wraps else n + len(tail)
    if len(tail) > size:
        tail = tail[:size]
    return x + amount * np.fft.irfft(np.fft.rfft(x, size) * np.fft.rfft(tail, size), size)[:n]


def mix(seconds, *parts):
    """parts: (start in seconds, samples[, gain])"""
    out = np.zeros(int(seconds * RATE))
    for start, x, *gain in parts:
        a = int(start * RATE)
        x = x[:len(out) - a]
        out[a:a + len(x)] += x * (gain[0] if gain else 1)
    return out


def loudness(x):
    """How loud it seems, in decibels: the loudest 0.4 seconds, weighted like the ear, which is deaf to rumble and keen on 2 to 5 kHz."""
    x = np.atleast_2d(x)
    f = np.fft.rfftfreq(x.shape[1], 1 / RATE) + 1e-9
    ear = (f ** 2 / (f ** 2 + 60 ** 2)) * (1 + .58 / (1 + (1500 / f) ** 4))
    heard = (np.fft.irfft(np.fft.rfft(x) * ear, x.shape[1]) ** 2).sum(0)
    window = int(.4 * RATE)
    sums = np.concatenate([[0], np.cumsum(heard)])
    loudest = (sums[window:] - sums[:-window]).max() if len(heard) > window else sums[-1]
    return 10 * np.log10(loudest / window + 1e-12)


def level(x, target, peak=-1.5):
    """Brings a sound to a loudness; peaks that would clip are rounded off."""
    ceiling = 10 ** (peak / 20)
    x = x - x.mean(axis=-1, keepdims=True)
    for _ in range(6):
        x = x * 10 ** ((target - loudness(x)) / 20)
        over = np.abs(x) > .7 * ceiling
        x = np.where(over, np.sign(x) * ceiling * (.7 + .3 * np.tanh((np.abs(x) / ceiling - .7) / .3)), x)
    return x


def save(path, x, quality=4):
    """An OGG file of one or two channels; gives its length in seconds."""
    x = np.atleast_2d(x)
    plain = path.with_suffix(".wav")
    with wave.open(str(plain), "wb") as file:
        file.setnchannels(len(x))
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((x.T * 32767).astype("<i2").tobytes())
    # A fixed serial number: the same script gives the same file.
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "--serial", "1", plain, "-o", path], check=True)
    plain.unlink()
    return x.shape[1] / RATE

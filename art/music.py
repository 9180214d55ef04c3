"""Makes the music: a tune for the lobby that loops, and one for each result.

    python3 music.py content/music
"""
import json
import sys
import zlib
from functools import lru_cache
from pathlib import Path

import numpy as np

import synth
from synth import RATE, band, decay, level, loudness, noise, overtones, room, save, sweep, time, unit

NOTES = {name: i for i, name in enumerate(("C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"))}


def hertz(note):
    """C5 and the like."""
    return 440 * 2 ** ((NOTES[note[:-1]] - 9 + 12 * (int(note[-1]) - 4)) / 12)


# ------------------------------------------------------------------ instruments: a note's pitch and length to its samples
@lru_cache(None)
def electric_piano(f, seconds):
    """A bar and its pickup: the bell at the start comes from the tine."""
    t = time(seconds + .25)
    bark = np.sin(2 * np.pi * f * t) * (.9 * decay(t, .35) + .25)
    tine = .22 * np.sin(2 * np.pi * 14 * f * t) * decay(t, .05) * (f < 700)
    x = np.sin(2 * np.pi * f * t + bark + tine) + .25 * np.sin(4 * np.pi * f * t) * decay(t, .3)
    return x * np.minimum(1, t / .004) * decay(t, .9) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .06))


@lru_cache(None)
def plucked(f, seconds, pick=.18, dull=1.0):
    """A string: the higher an overtone, the sooner it is gone."""
    t = time(seconds + .06)
    gains = [np.sin(np.pi * k * pick) / k for k in range(1, 30)]
    decays = [.9 / (1 + dull * .10 * k ** 1.5) for k in range(1, 30)]
    return overtones(t, f, gains, decays) * np.minimum(1, t / .002) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .015))


@lru_cache(None)
def bass(f, seconds):
    t = time(seconds + .05)
    open_ = 260 + 900 * np.exp(-t / .07)
    x = np.zeros(len(t))
    for k in range(1, 16):
        x += np.sin(2 * np.pi * k * f * t) / k / (1 + (k * f / open_) ** 4)
    return np.tanh(1.5 * (x + .5 * np.sin(2 * np.pi * f * t))) * np.minimum(1, t / .004) * (.65 + .35 * decay(t, .15)) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .012))


@lru_cache(None)
def marimba(f, seconds):
    t = time(.9)
    return sum(g * np.sin(2 * np.pi * m * f * t) * decay(t, s * (440 / f) ** .4) for m, g, s in ((1, 1, .26), (3.95, .22, .06), (9.3, .08, .02))) + .05 * unit(noise(len(t))) * decay(t, .003)


@lru_cache(None)
def flute(f, seconds):
    """Somebody whistles a tune."""
    t = time(seconds + .12)
    shake = 1 + .006 * np.sin(2 * np.pi * 5.3 * t) * np.clip((t - .2) / .25, 0, 1)
    tone = sweep(f * shake * (1 - .04 * np.exp(-t / .025))) + .10 * sweep(2 * f * shake) + .04 * sweep(3 * f * shake)
    air = unit(band(noise(len(t)), f * .8, f * 1.3)) * .05
    return (tone + air) * np.minimum(1, t / .035) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .04))


@lru_cache(None)
def horns(f, seconds):
    t = time(seconds + .12)
    blown = np.minimum(1, t / .025) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .035))
    open_ = 500 + blown * (900 + 1700 * np.exp(-t / .10))
    x = np.zeros(len(t))
    for tune in (.9965, 1, 1.0035):
        phase = 2 * np.pi * np.cumsum(f * tune * (1 - .025 * np.exp(-t / .025))) / RATE
        for k in range(1, 20):
            if k * f > 11000:
                break
            x += np.sin(k * phase + tune * 900) / k / (1 + (k * f / open_) ** 3)
    return blown * x / 2


@lru_cache(None)
def strings(f, seconds):
    t = time(seconds + .5)
    x = sum(overtones(t, f * tune, [k ** -1.3 for k in range(1, 9)]) for tune in (.996, 1.0, 1.0045))
    return x / 3 * np.minimum(1, t / .35) * np.where(t < seconds, 1, np.exp(-(t - seconds) / .18))


# ------------------------------------------------------------------ drums
@lru_cache(None)
def drum(name):
    t = time(.6)
    if name == "kick":
        return np.tanh(1.7 * sweep(47 + 130 * np.exp(-t / .028)) * decay(t, .13)) + .12 * unit(band(noise(len(t)), 1500, 5000)) * decay(t, .004)
    if name == "snare":
        body = (sweep(185 + 60 * np.exp(-t / .01)) + .6 * np.sin(2 * np.pi * 331 * t)) * decay(t, .045)
        return .7 * body + .8 * unit(band(noise(len(t)), 1400, 8500)) * decay(t, .075)
    if name == "clap":
        hands = sum(decay(t - late, .007) for late in (0, .011, .021)) + .8 * decay(t - .03, .07)
        return unit(band(noise(len(t)), 900, 4200, .5)) * hands
    if name in ("hat", "open"):
        return unit(band(noise(len(t)), 6500, 13000)) * decay(t, .022 if name == "hat" else .12)
    if name == "shaker":
        return unit(band(noise(len(t)), 4500, 10500)) * np.minimum(1, t / .018) * decay(t, .025)
    if name in ("conga", "conga-low"):
        f = 262 if name == "conga" else 186
        return sweep(f * (1 + .12 * np.exp(-t / .02))) * decay(t, .09) + .2 * unit(band(noise(len(t)), 500, 2400)) * decay(t, .008)
    if name in ("agogo", "agogo-high"):
        f = 790 if name == "agogo" else 1180
        return (np.sin(2 * np.pi * f * t) + .5 * np.sin(2 * np.pi * f * 2.42 * t) + .25 * np.sin(2 * np.pi * f * 3.9 * t)) * decay(t, .07)
    if name == "tom":
        return sweep(95 + 70 * np.exp(-t / .03)) * decay(t, .16) + .15 * unit(band(noise(len(t)), 300, 2000)) * decay(t, .02)
    raise KeyError(name)


@lru_cache(None)
def crash():
    t = time(2.2)
    return unit(band(noise(len(t)), 3000, 14000)) * decay(t, .55) * np.minimum(1, t / .002)


# ------------------------------------------------------------------ a piece of music
class Song:
    """Two channels and a pulse. What rings on after the end of a loop is heard at its start."""

    def __init__(self, tempo, beats, loops=False, tail=0.0, swing=0.0):
        self.beat, self.swing, self.loops = 60 / tempo, swing, loops
        self.length = int((beats * self.beat + tail) * RATE)
        self.layers = {}

    def play(self, layer, x, at, gain=1.0, pan=0.0):
        """pan: -1 left, 1 right."""
        if layer not in self.layers:
            self.layers[layer] = np.zeros((2, self.length))
        # Every second sixteenth comes late; nobody plays exactly.
        late = self.swing * self.beat / 4 if round(at * 4) % 2 and abs(at * 4 - round(at * 4)) < .01 else 0
        start = int((at * self.beat + late + abs(synth.dice.normal(0, .003))) * RATE)
        where = start + np.arange(len(x))
        if self.loops:
            where %= self.length
        else:
            where = where[where < self.length]
            x = x[:len(where)]
        strength = gain * synth.dice.uniform(.92, 1.05)
        self.layers[layer][0, where] += x * strength * np.cos((pan + 1) * np.pi / 4)
        self.layers[layer][1, where] += x * strength * np.sin((pan + 1) * np.pi / 4)

    def tune(self, layer, instrument, start, melody, gain=1.0, pan=0.0, shift=0):
        """melody: "E5 .5 - .25 ..." as pairs of note and beats; - is a rest."""
        at = start
        words = melody.split()
        for note, beats in zip(words[::2], words[1::2]):
            if note != "-":
                self.play(layer, instrument(hertz(note) * 2 ** (shift / 12), float(beats) * self.beat * .92), at, gain, pan)
            at += float(beats)

    def beats(self, name, places, gain=1.0, pan=0.0):
        for place in places:
            self.play(name, drum(name), place, gain, pan)

    def mixed(self, loud, wet):
        """loud: how loud each layer is to be, in decibels; wet: how much of it goes into the room."""
        dry, sent = np.zeros((2, self.length)), np.zeros((2, self.length))
        for layer, x in self.layers.items():
            x = x * 10 ** ((loud[layer] - loudness(x)) / 20)
            dry += x
            sent += x * wet.get(layer, 0)
        echo = room(sent, 1.1, 5200, 1.0, wraps=self.loops) - sent
        return dry + echo


CHORDS = {  # bass, then the hand
    "Am7": ("A1", "G3 C4 E4"), "D9": ("D2", "F#3 C4 E4"), "Fmaj7": ("F1", "E3 A3 C4"), "G6": ("G1", "D4 B3 E4"), "E7": ("E1", "G#3 D4 B3"), "Cmaj7": ("C2", "G3 B3 E4"),
    "Dm7": ("D2", "F3 A3 C4"), "C": ("C2", "G3 C4 E4"), "F": ("F1", "A3 C4 F4"), "G": ("G1", "B3 D4 G4"), "Am": ("A1", "A3 C4 E4"), "Esus": ("E1", "A3 B3 E4"), "Am9": ("A1", "B3 C4 E4"),
}


def hand(chord):
    return CHORDS[chord][1].split()


def lobby():
    song = Song(108, 128, loops=True, swing=.22)
    verse = ["Am7", "Am7", "D9", "D9", "Am7", "Am7", "Fmaj7", "E7"]
    lift = ["Fmaj7", "G6", "Am7", "Am7", "Fmaj7", "G6", "Cmaj7", "E7"]
    for bar, chord in enumerate(verse + verse + lift + verse):
        at, part = bar * 4, bar // 8
        root = hertz(CHORDS[chord][0]) * 2
        # drums: they thin out where the lift begins and stop for half a bar before the loop closes
        last = bar == 31
        song.beats("kick", [at, at + 2.5] + ([at + 1.75] if bar % 2 else []) if not last else [at, at + 1.5])
        song.beats("snare", [at + 1, at + 3] if not last else [at + 1, at + 2.5, at + 3, at + 3.25, at + 3.5, at + 3.75], .8)
        song.beats("clap", [at + 1, at + 3] if part in (1, 3) and not last else [], .8)
        song.beats("hat", [at + i / 2 for i in range(8)], .8, .25)
        song.beats("hat", [at + i / 2 + .25 for i in (1, 4, 6)], .35, .25)
        song.beats("open", [at + 3.5] if bar % 4 == 3 else [], .7, .25)
        for i in range(16):
            song.beats("shaker", [at + i / 4], (1, .35, .6, .35)[i % 4], -.45)
        song.beats("conga", [at + .75, at + 1.5, at + 3.25] if part != 2 else [at + 1.5], .8, -.35)
        song.beats("conga-low", [at + 2, at + 2.25, at + 3.75] if part != 2 else [at + 3.5], .8, -.2)
        if part in (1, 3):
            song.beats("agogo", [at, at + 1.5, at + 3], .7, .5)
            song.beats("agogo-high", [at + .75, at + 2.25], .6, .5)
        # bass: root, a push before the third beat, the octave and a way into the next bar
        following = hertz(CHORDS[(verse + verse + lift + verse)[(bar + 1) % 32]][0]) * 2
        for beat, f, length in ((0, root, .7), (.75, root, .2), (1.5, root * 1.5, .4), (2.5, root * 2, .3), (3, root * 2 ** (10 / 12) if chord != "Fmaj7" else root * 1.5, .4), (3.5, following * 2 ** (-1 / 12), .4)):
            song.play("bass", bass(f, length * song.beat), at + beat, .9 if beat else 1)
        # keys hold the harmony, the guitar answers between the beats
        for note in hand(chord):
            song.play("keys", electric_piano(hertz(note), 1.2 * song.beat), at, .8, -.15)
            song.play("keys", electric_piano(hertz(note), .35 * song.beat), at + 1.5, .6, -.15)
            if bar % 2:
                song.play("keys", electric_piano(hertz(note), .5 * song.beat), at + 2.75, .6, -.15)
            for beat in (.5, 1.5, 2.5, 3.5):
                song.play("guitar", plucked(hertz(note) * 2, .13 * song.beat, .12, 1.4), at + beat, .8 if beat in (1.5, 3.5) else .5, .4)
        if part == 2:
            for note in hand(chord):
                song.play("strings", strings(hertz(note) * 2, 3.9 * song.beat), at, 1, .1)

    hook = "E5 .5 G5 .5 A5 .75 G5 .75 E5 .5 D5 .5 E5 .5  C5 .5 D5 .5 E5 1.5 D5 .5 C5 .5 A4 .5"
    over_d = "A5 .75 G5 .75 E5 .5 F#5 1 E5 .5 D5 .5  E5 1.5 - .5 A4 .5 C5 .5 D5 .5 E5 .5"
    home = "C5 .5 E5 .5 A5 1 - .5 G5 .5 E5 .5 C5 .5  D5 .5 E5 .5 G#5 1 - .5 B5 .5 G#5 .5 E5 .5"
    for start in (32, 96):
        song.tune("marimba", marimba, start, f"{hook} {over_d} {hook} {home}", 1, .15)
    song.tune("marimba", marimba, 0, f"- 6 D5 .5 C5 .5 A4 .5 C5 .5  - 6 A4 .5 C5 .5 D5 .5 E5 .5  - 6 D5 .5 C5 .5 A4 .5 C5 .5 {home}", .7, .15)
    song.tune("flute", flute, 64, "A5 3 G5 1  B5 2 D6 1.5 B5 .5  C6 2.5 B5 .5 A5 1  E5 3 - 1  A5 2 C6 2  D6 2.5 B5 .5 G5 1  E6 1.5 D6 .5 C6 1 B5 1  B5 2.5 - 1.5", 1, -.1)
    song.tune("flute", flute, 112, f"{hook} - 8", .5, -.1, shift=0)
    # horns answer the tune
    for start, notes in ((39.5, "E4 A4 C5"), (47.5, "F#4 A4 D5"), (103.5, "E4 A4 C5"), (111.5, "F#4 A4 D5"), (119.5, "E4 A4 C5")):
        for note in notes.split():
            song.play("horns", horns(hertz(note), .2 * song.beat), start - .75, .7, -.3)
            song.play("horns", horns(hertz(note), .4 * song.beat), start, 1, -.3)
    song.play("crash", crash(), 64, .7, .3)
    song.play("crash", crash(), 96, 1, .3)
    return song.mixed(
        dict(kick=-17, snare=-20, clap=-22, hat=-28, open=-28, shaker=-32, conga=-25, agogo=-31, bass=-17, keys=-21, guitar=-24, strings=-28, marimba=-19, flute=-21, horns=-22, crash=-28)
        | {"conga-low": -24, "agogo-high": -32},
        dict(snare=.12, clap=.2, conga=.2, agogo=.25, keys=.2, guitar=.2, strings=.4, marimba=.25, flute=.4, horns=.3, crash=.2) | {"conga-low": .2, "agogo-high": .25})


def victory():
    """Up the steps, then everybody."""
    song = Song(126, 16, tail=2.6, swing=.1)
    for at, chord, beats, lead in ((0, "C", .5, "G4"), (.75, "C", .5, "G4"), (1.5, "C", .5, "G4"), (2, "F", 1.5, "A4"), (3.5, "G", .5, "B4"), (4, "C", 3, "C5"),
                                   (8, "F", 1, "C5"), (9, "F", .5, "C5"), (9.5, "F", .5, "D5"), (10, "G", 1.5, "D5"), (11.5, "G", .5, "E5"), (12, "C", 4, "G5")):
        for note in (*hand(chord), lead):
            song.play("horns", horns(hertz(note), beats * song.beat * .9), at, 1 if note == lead else .7, -.2)
        song.play("horns", horns(hertz(lead) / 2, beats * song.beat * .9), at, .7, .25)
        song.play("bass", bass(hertz(CHORDS[chord][0]) * 2, beats * song.beat * .9), at)
    song.tune("marimba", marimba, 4.5, "E5 .25 G5 .25 C6 .5 G5 .25 C6 .25 E6 1", 1, .3)
    song.tune("marimba", marimba, 12.5, "C5 .25 E5 .25 G5 .25 C6 .25 E6 .25 G6 .25 C6 .5", 1, .3)
    song.beats("kick", [0, .75, 1.5, 2, 3.5, 4, 5.5, 6, 7, 8, 9, 10, 10.75, 11.5, 12])
    song.beats("snare", [1, 3, 5, 7, 7.25, 7.5, 7.75, 9, 11, 11.25, 11.5, 11.75], .8)
    song.beats("clap", [5, 6, 6.5, 7, 9, 11], .8)
    song.beats("tom", [6.5, 6.75, 7.25], .8, -.2)
    song.beats("hat", [i / 2 for i in range(8, 24)], .8, .25)
    song.play("crash", crash(), 4, .8, .3)
    song.play("crash", crash(), 12, 1, .3)
    return song.mixed(dict(horns=-16, bass=-18, marimba=-20, kick=-18, snare=-20, clap=-21, tom=-22, hat=-28, crash=-25), dict(horns=.35, marimba=.3, snare=.2, clap=.3, tom=.2, crash=.2))


def draw():
    """A shrug with a smile: the harmony stays open."""
    song = Song(104, 12, tail=2.4, swing=.25)
    for at, chord in ((0, "Fmaj7"), (2, "G6"), (4, "Am7"), (6, "D9"), (8, "Fmaj7"), (10, "G6")):
        for beat, length in ((0, .8), (1.5, .4)) if at < 10 else ((0, 4),):
            for note in hand(chord):
                song.play("keys", electric_piano(hertz(note), length * song.beat), at + beat, .9, -.15)
        song.play("bass", bass(hertz(CHORDS[chord][0]) * 2, (1.2 if at < 10 else 3) * song.beat), at)
    song.tune("marimba", marimba, 0, "A5 .5 C6 .5 G5 .75 E5 .25  B5 .5 A5 .5 G5 1  E5 .5 G5 .5 A5 1  F#5 .5 A5 .5 E5 1  C5 .5 E5 .5 A5 .5 C6 .5  B5 .5 D6 1.5", 1, .2)
    song.beats("kick", [0, 1.5, 2, 4, 5.5, 6, 8, 9.5, 10])
    song.beats("clap", [1, 3, 5, 7, 9], .7)
    song.beats("hat", [i / 2 for i in range(20)], .7, .25)
    song.beats("conga", [.75, 2.75, 4.75, 6.75, 8.75], .8, -.35)
    return song.mixed(dict(keys=-19, bass=-18, marimba=-18, kick=-19, clap=-23, hat=-29, conga=-25), dict(keys=.3, marimba=.35, clap=.3, conga=.2))


def defeat():
    """Slow steps home; the last chord already looks up."""
    song = Song(76, 10, tail=2.8)
    for at, chord, beats in ((0, "Am9", 2), (2, "Fmaj7", 2), (4, "Dm7", 2), (6, "Esus", 1), (7, "E7", 1), (8, "Fmaj7", 1), (9, "Cmaj7", 3)):
        for i, note in enumerate(hand(chord)):
            song.play("keys", electric_piano(hertz(note), beats * song.beat), at + .04 * i, .9, -.1)
            song.play("strings", strings(hertz(note), beats * song.beat), at, 1, .15)
        for i, note in enumerate((hand(chord) + hand(chord)[1::-1]) * int(beats)):
            song.play("guitar", plucked(hertz(note) * 2, .5 * song.beat), at + i / 4, .8, .35)
        song.play("bass", bass(hertz(CHORDS[chord][0]) * 2, beats * song.beat * .95), at, .7)
    song.tune("flute", flute, 0, "E5 1.5 D5 .5 C5 1.5 A4 .5  F5 1 E5 .5 D5 .5 E5 1 B4 1  A4 .5 C5 .5 E5 2.5", .9, .05)
    return song.mixed(dict(keys=-18, strings=-25, guitar=-23, bass=-23, flute=-20), dict(keys=.4, strings=.4, guitar=.5, flute=.5))


MUSIC = {"lobby": (lobby, -20, True), "victory": (victory, -17, False), "draw": (draw, -19, False), "defeat": (defeat, -20, False)}


def main(folder):
    rows = []
    for name, (make, loud, loops) in MUSIC.items():
        synth.dice = np.random.default_rng(zlib.crc32(name.encode()))
        x = level(make(), loud)
        if not loops:
            x[:, -RATE // 2:] *= np.linspace(1, 0, RATE // 2)
        seconds = save(folder / f"{name}.ogg", x, 3)
        rows.append(f'  "{name}": ' + json.dumps({"file": f"{name}.ogg", "seconds": round(seconds, 3), "group": "Music", "loops": loops, "pitchSpread": 0}))
        print(f"{name:8} {seconds:6.2f} s   loudness {loudness(x):6.1f}   peak {20 * np.log10(np.abs(x).max()):6.1f} dB")
    (folder / "music.json").write_text("{\n" + ",\n".join(rows) + "\n}\n")


if __name__ == "__main__":
    main(Path(sys.argv[1]))

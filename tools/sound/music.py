#!/usr/bin/env python3
"""The game's music: a small sequencer, its instruments and the pieces they play.

    python3 music.py             renders every piece into music/
    python3 music.py home boss   renders some of them

Every piece is a loop. Its tracks are rings as long as the piece, so whatever still sounds at
the end runs on into the beginning, and all effects work round the ring as well.
"""
import io
import subprocess
import sys
import wave
from concurrent.futures import ProcessPoolExecutor
from dataclasses import dataclass
from functools import lru_cache
from itertools import combinations
from pathlib import Path

import numpy as np

RATE = 44100


# ---------------------------------------------------------------- notation

NOTES = {'C': 0, 'D': 2, 'E': 4, 'F': 5, 'G': 7, 'A': 9, 'B': 11}
SHIFTS = {'#': 1, 'b': -1}

# Semitones above the root. The ninths leave the root to the bass.
CHORDS = {'': (0, 4, 7), 'm': (0, 3, 7), '7': (0, 4, 7, 10), 'm7': (0, 3, 7, 10), 'm6': (0, 3, 7, 9),
          'maj7': (0, 4, 7, 11), 'add9': (0, 2, 4, 7), 'maj9': (2, 4, 7, 11), 'm9': (2, 3, 7, 10),
          'sus': (0, 5, 7), '7sus': (0, 5, 7, 10), '7b5': (0, 4, 6, 10), '+': (0, 4, 8), 'dim7': (0, 3, 6, 9)}


@dataclass
class Note:
    start: float  # in eighths from the start of the passage
    length: float
    pitch: int  # in semitones, middle C is 60
    before: int  # the pitch it slides in from


@dataclass
class Chord:
    start: float  # in eighths from the start of the passage
    length: float
    tones: list  # 0 to 11, without octave
    bass: int
    voices: tuple = ()


def split_name(name):
    """'F#m7' is 6 and 'm7'."""
    shift = SHIFTS.get(name[1:2], 0)
    return NOTES[name[0]] + shift, name[1 + abs(shift):]


def pitch_of(name):
    step, octave = split_name(name)
    return step + 12 * int(octave) + 12


def melody(text):
    """Reads 'F#5:3 E5:3 A4:2 | B4:8': a pitch and its eighths; '-' rests, '~' holds the note on."""
    notes, now = [], 0
    for bar in text.split('|'):
        end = now + 8
        for word in bar.split():
            name, length = word.split(':')
            if name == '~':
                notes[-1].length += float(length)
            elif name != '-':
                pitch = pitch_of(name)
                joined = notes and notes[-1].start + notes[-1].length == now
                notes.append(Note(now, float(length), pitch, notes[-1].pitch if joined else pitch))
            now += float(length)
        if now != end:
            raise ValueError(f'this bar lacks {end - now} eighths: {bar}')
    return notes


def chords(text):
    """Reads 'D Em7/B G,A Em:3,F:3,B:2': a word is a bar, which several chords may share."""
    found = []
    for number, bar in enumerate(text.split()):
        now, names = number * 8, bar.split(',')
        for name in names:
            name, _, eighths = name.partition(':')
            name, _, bass = name.partition('/')
            root, kind = split_name(name)
            tones = [(root + step) % 12 for step in CHORDS[kind]]
            length = float(eighths or 8 / len(names))
            found.append(Chord(now, length, tones, split_name(bass)[0] if bass else root))
            now += length
    return lead_voices(found)


def lead_voices(found, low=53, high=76):
    """Sets each chord for four voices that move as little as they can from the chord before."""
    last = (57, 62, 66, 69)
    for chord in found:
        notes = [pitch for pitch in range(low, high + 1) if pitch % 12 in chord.tones]
        settings = [four for four in combinations(notes, 4)
                    if {pitch % 12 for pitch in four} == set(chord.tones)
                    and all(2 <= b - a <= 8 for a, b in zip(four, four[1:]))]
        last = chord.voices = min(settings, key=lambda four: effort(chord, four, last))
    return found


def effort(chord, four, last):
    """How far the voices move. A bass that isn't the root should have its note to itself."""
    doubled = [pitch % 12 for pitch in four].count(chord.bass % 12) if chord.bass % 12 in chord.tones[1:] else 0
    return sum(abs(a - b) for a, b in zip(four, last)) + 3 * doubled


# ---------------------------------------------------------------- waves

SIZE = 4096  # samples in one period
STAGES = 4  # degrees of brightness per octave


def saw(n):
    return .6 / n


def square(n):
    return n % 2 / n


def reed(n):
    return (n % 2 + .7) / n ** 1.2


@lru_cache(maxsize=None)
def wave_table(shape, pitch):
    """One period at many degrees of brightness: row r passes the first 2 ** (r / 4) harmonics.
    Nothing reaches beyond 16 kHz, so nothing folds back."""
    number = np.arange(1, SIZE // 2)
    edge = 2 ** (np.arange(10 * STAGES) / STAGES)[:, None]
    passed = (1 + .4 * np.exp(-(3 * np.log2(number / edge)) ** 2)) / np.sqrt(1 + (number / edge) ** 4)
    spectrum = np.zeros((len(edge), SIZE // 2 + 1), complex)
    spectrum[:, 1:-1] = -.5j * SIZE * shape(number) * passed * (number * hertz(pitch) < 16000)
    periods = np.fft.irfft(spectrum)
    return np.hstack((periods, periods[:, :1])).astype(np.float32)


def time_line(seconds):
    return np.arange(round(seconds * RATE)) / RATE


def hertz(pitch):
    return 440 * 2 ** ((pitch - 69) / 12)


def read_wave(table, frequency, cutoff, start):
    """Plays a table with a pitch and a brightness that may both move."""
    place = (start + np.cumsum(frequency) / RATE) % 1 * SIZE
    row = np.clip(STAGES * np.log2(cutoff / frequency), 0, len(table) - 1.01)
    left, line = place.astype(np.int32), row.astype(np.int32)
    across, down = (place - left).astype(np.float32), (row - line).astype(np.float32)
    at, flat = line * (SIZE + 1) + left, table.ravel()
    upper = flat[at] + across * (flat[at + 1] - flat[at])
    at += SIZE + 1
    lower = flat[at] + across * (flat[at + 1] - flat[at])
    return upper + down * (lower - upper)


def envelope(t, seconds, attack, release, fade):
    """Swells for `attack`, fades by a factor of e every `fade`, and is gone `release` after its end."""
    swell = np.sin(np.pi / 2 * np.minimum(t / attack, 1)) ** 2
    leave = np.cos(np.pi / 2 * np.clip((t - seconds) / release, 0, 1)) ** 2
    return swell * leave * np.exp(-t / fade)


def sing(pitch, seconds, strength, before, *, shape, attack, release, bright, fade=1e9, held=None, up=0,
         volume=1., detune=(0,), chorus=1., width=0., vibrato=0.):
    """One note in stereo.

    bright   where its low-pass starts, where it settles, and how fast
    held     its length, whatever is written
    detune   a voice for each of these cents, spread over `width`; `chorus` is how loud they are
             beside the one in tune
    before   the pitch it slides in from
    """
    seconds = held or seconds
    t = time_line(seconds + release)
    first, last, speed = bright
    cutoff = (last + (first - last) * np.exp(-t / speed)) * strength ** .7
    bend = (before - pitch) * np.exp(-t / .018) + vibrato * np.sin(2 * np.pi * 5.4 * t) * np.clip((t - .25) / .4, 0, 1)
    table, chance = wave_table(shape, pitch + up), np.random.default_rng(pitch)
    sound, power = np.zeros((2, len(t)), np.float32), 0
    for cents, side in zip(detune, np.linspace(-width, width, len(detune))):
        start = chance.random() if width else 0  # a single voice must sound the same at every note
        loud = chorus if cents else 1
        voice = loud * read_wave(table, hertz(pitch + up + cents / 100 + bend), cutoff, start)
        sound += np.sqrt([[.5 - side / 2], [.5 + side / 2]]).astype(np.float32) * voice
        power += loud ** 2
    return sound * (envelope(t, seconds, attack, release, fade) * strength * volume / power ** .5).astype(np.float32)


def noise(seconds, low, high, seed=0):
    """Noise between two frequencies, about as loud whatever they are."""
    count = round(seconds * RATE)
    spectrum = np.fft.rfft(np.random.default_rng(seed).standard_normal(count))
    f = np.maximum(np.fft.rfftfreq(count, 1 / RATE), 1)
    sound = np.fft.irfft(spectrum / np.sqrt((1 + (low / f) ** 6) * (1 + (f / high) ** 6)), count)
    return sound / np.sqrt(np.mean(sound ** 2)) / 3


def through(sound, gain):
    """Multiplies the spectrum by a gain for each frequency."""
    f = np.maximum(np.fft.rfftfreq(sound.shape[-1], 1 / RATE), 1)
    return np.fft.irfft(np.fft.rfft(sound) * gain(f), sound.shape[-1])


def tone_control(low, high, bells=()):
    def gain(f):
        lift = sum(dB * np.exp(-(np.log2(f / centre) / octaves) ** 2) for centre, dB, octaves in bells)
        return 10 ** (lift / 20) / np.sqrt((1 + (low / f) ** 4) * (1 + (f / high) ** 4))
    return gain


# ---------------------------------------------------------------- instruments

def instrument(*layers, **shared):
    """A player of notes; each layer adds its own to what they share. A note that comes again is
    made only once."""
    @lru_cache(maxsize=None)
    def play(pitch, seconds, strength, before):
        return sum(sing(pitch, seconds, strength, before, **shared, **layer) for layer in layers or [{}])
    return play


warm_pad = instrument(shape=saw, attack=.45, release=1.1, bright=(800, 3000, .9),
                      detune=(-14, 8, -4, 0, 5, -9, 13), width=.9)
choir = instrument(shape=reed, attack=.18, release=.5, bright=(900, 3200, .2), vibrato=.12,
                   detune=(-17, 9, -6, 4, -11, 15), width=.8)
strings = instrument(shape=saw, held=.13, attack=.012, release=.12, fade=.2, bright=(2600, 1300, .08),
                     detune=(-11, 6, -3, 10), width=.8)
stab = instrument(shape=saw, attack=.004, release=.12, fade=.35, bright=(7000, 1100, .09),
                  detune=(-12, 7, 0, -4, 10), width=.9)
pluck = instrument(shape=saw, held=.5, attack=.001, release=.25, fade=.13, bright=(12000, 1200, .07),
                   detune=(-5, 0, 6), chorus=.4, width=.8)
spark = instrument(shape=square, held=.12, attack=.002, release=.09, fade=.12, bright=(6000, 900, .05),
                   detune=(-6, 0, 5), chorus=.4, width=.8)

flute = instrument(shape=reed, attack=.05, release=.28, bright=(1800, 4000, .15), vibrato=.13,
                   detune=(-7, 0, 6), chorus=.2, width=.8)
brass = instrument(shape=saw, attack=.025, release=.12, bright=(400, 2600, .05), vibrato=.08,
                   detune=(-8, 0, 7), chorus=.4, width=.8)
hero = instrument(dict(shape=saw, bright=(5200, 2600, .12), detune=(-9, 0, 8), chorus=.4, width=.8),
                  dict(shape=square, bright=(2200, 1200, .12), up=-12, volume=.15),
                  attack=.008, release=.12, vibrato=.16)

soft_bass = instrument(shape=reed, attack=.03, release=.15, fade=2.5, bright=(1800, 900, .3))
pumping_bass = instrument(dict(shape=saw, fade=.3, bright=(4000, 900, .06)),
                          dict(shape=reed, bright=(90, 90, 1), volume=.7), attack=.003, release=.02)
growl = instrument({}, dict(up=7), shape=saw, attack=.003, release=.03, fade=.5, bright=(3000, 900, .09),
                   detune=(-6, 6))


@lru_cache(maxsize=None)
def bell(pitch, seconds, strength, before):
    """A glassy bell: FM with a quickly decaying modulator, and two detuned overtones."""
    t = time_line(2.2)
    f = 2 * np.pi * hertz(pitch) * t
    shake = 1.1 * strength * np.exp(-t / .25) * np.sin(2 * f) + .25 * np.exp(-t / .05) * np.sin(7.01 * f)
    sound = np.sin(f + shake) + .35 * np.exp(-t / .3) * np.sin(3.003 * f) + .1 * np.exp(-t / .12) * np.sin(5.41 * f)
    return (sound * envelope(t, 1.7, .003, .5, .5) * strength).astype(np.float32)


def drum(skins=(), hiss=(), bite=0.):
    """A blow. A skin is a sine: the Hz it falls to, from how far above, how fast, then how long it
    sounds and how loud. Hiss is noise: from and to which Hz, how long and how loud. Bite overdrives."""
    longest = max(life for *_, life, _ in (*skins, *hiss))
    t = time_line(6 * longest)
    sound = sum(loud * np.exp(-t / life) * np.sin(2 * np.pi * np.cumsum(low + above * np.exp(-t / speed)) / RATE)
                for low, above, speed, life, loud in skins)
    sound = sound + sum(loud * np.exp(-t / life) * noise(6 * longest, low, high) for low, high, life, loud in hiss)
    return (np.tanh(bite * sound) if bite else sound) * envelope(t, 5 * longest, .0005, longest, 1e9)


kick = drum([(50, 150, .025, .13, 1), (140, 700, .006, .012, .8)], [(1800, 6000, .005, 1.5)], bite=1.8)
soft_kick = drum([(54, 160, .025, .12, 1), (260, 300, .01, .03, .5)])
snare = drum([(185, 90, .02, .07, 1), (330, 60, .02, .04, .5)], [(1100, 10000, .025, 2), (1100, 10000, .1, .9)],
             bite=1.4)
boom = drum([(43, 90, .06, .5, 1)], [(60, 700, .16, .4)], bite=1.6)  # far and deep, under the start of a part


@lru_cache(maxsize=None)
def tom(pitch, seconds, strength, before):
    f = hertz(pitch)
    return strength * drum([(f, .8 * f, .03, .16, 1)], [(300, 3500, .02, .7)], bite=1.5)


def hands():
    """Several claps, never quite together."""
    t = time_line(.35)
    claps = sum(np.exp(-(t - late) / life) * (t >= late)
                for late, life in ((0, .006), (.011, .006), (.021, .006), (.03, .06)))
    return noise(.35, 800, 5000, 2) * claps * envelope(t, .25, .0005, .1, 1e9)


def cymbal(life, lowest):
    """Clashing squares and noise, without their lower half."""
    t = time_line(life * 5)
    sound = sum(np.sign(np.sin(2 * np.pi * f * t)) / 4 for f in (317, 421, 547, 733, 829, 1151))
    sound = sound + 3 * noise(life * 5, 5000, 15000, 3)
    for _ in range(2):
        sound = through(sound, tone_control(lowest, 14000))
    return sound * envelope(t, life * 4, .001, life, life)


clap, hat, open_hat, crash = hands(), cymbal(.03, 7500), cymbal(.11, 6500), cymbal(.7, 4500)
shaker = noise(.12, 5500, 12000, 4) * envelope(time_line(.12), .04, .02, .07, .03)


def wind(seconds):
    """A riser: noise that climbs and swells towards the next part."""
    t = time_line(seconds)
    height = 9 + 4 * t / seconds  # in octaves above 1 Hz, so from 500 Hz to 8 kHz
    bands = sum(noise(seconds, 2 ** k, 2 ** (k + .5), k) * np.exp(-(2 * (height - k)) ** 2) for k in range(8, 14))
    return bands * (t / seconds) ** 2 * envelope(t, seconds - .03, .01, .03, 1e9)


# ---------------------------------------------------------------- sequencer

class Song:
    """Tracks of equal length on one beat. `hall` is the length of its reverberation in seconds,
    `echo` the distance of its echoes in beats."""

    def __init__(self, beats_per_minute, bars, hall, echo):
        self.bar = round(RATE * 240 / beats_per_minute)
        self.length = self.bar * bars
        self.hall, self.echo = hall, round(self.bar * echo / 4)
        self.parts, self.kicks = [], []

    def part(self, play=None, **mix):
        self.parts.append(Part(self, play, **mix))
        return self.parts[-1]


@dataclass
class Part:
    """One instrument's track and its place in the mix."""
    song: Song
    play: object
    level: float  # its loudness against the lead, in dB
    hall: float = 0  # reverb send
    echo: float = 0  # echo send
    duck: float = 0  # how far it is ducked under the kick
    drive: float = 0  # overdrive
    low: float = 30  # where it is cut off, in Hz
    high: float = 16000
    bells: tuple = ()  # (Hz, dB, octaves) to lift or lower

    def __post_init__(self):
        self.track = np.zeros((2, self.song.length), np.float32)

    def add(self, sound, bar, volume=1.):
        """Bars count from 1. What runs over the end goes on at the beginning."""
        sound = np.atleast_2d(sound) * volume
        start = round((bar - 1) * self.song.bar) % self.song.length
        until = min(sound.shape[1], self.song.length - start)
        self.track[:, start:start + until] += sound[:, :until]
        self.track[:, :sound.shape[1] - until] += sound[:, until:]

    def lead_to(self, sound, bar, volume=1.):
        """Sets a sound so that it ends where the bar begins."""
        self.add(sound, bar - sound.shape[-1] / self.song.bar, volume)

    def note(self, pitch, start, length, bar, strength, before=None):
        seconds = length / 8 * self.song.bar / RATE
        strength = round(float(strength), 2)
        self.add(self.play(pitch, round(seconds, 4), strength, before or pitch), bar + start / 8)

    def tune(self, text, bar, strength=1., up=0):
        for note in melody(text):
            accent = 1 if note.start % 8 == 0 else .93 if note.start % 2 == 0 else .86
            self.note(note.pitch + up, note.start, note.length, bar, strength * accent, note.before + up)

    def hold(self, harmony, bar, strength=1., up=0):
        for chord in harmony:
            for pitch in chord.voices:
                self.note(pitch + up, chord.start, chord.length, bar, strength)

    def steps(self, harmony, pattern, grow=(1, 1)):
        """Walks through a pattern of sixteenths, over and over while the chords last: a digit
        strikes a note, '-' holds it, '.' is silent."""
        first, last = harmony[0].start, harmony[-1].start + harmony[-1].length
        for step in range(int((last - first) * 2)):
            mark, *rest = pattern[step % len(pattern):]
            if mark not in '-.':
                held = next((count for count, more in enumerate(rest) if more != '-'), len(rest))
                chord = next(c for c in reversed(harmony) if c.start <= first + step / 2)
                accent = (1 if step % 4 == 0 else .85) * np.interp(step / 2, (0, last - first), grow)
                yield int(mark), chord, step / 2, (1 + held) / 2, accent

    def arpeggio(self, harmony, pattern, bar, grow=(1, 1), up=0):
        """The digits climb through the chord's four voices and the four an octave above."""
        for rung, chord, start, length, accent in self.steps(harmony, pattern, grow):
            self.note(chord.voices[rung % 4] + 12 * (rung // 4) + up, start, length, bar, accent)

    def strike(self, harmony, pattern, bar):
        """Whole chords."""
        for _, chord, start, length, accent in self.steps(harmony, pattern):
            for pitch in chord.voices:
                self.note(pitch, start, length, bar, accent)

    def bass(self, harmony, pattern, bar, lowest):
        """The digits are octaves above the chord's bass note, which lies within one from the lowest."""
        for octave, chord, start, length, accent in self.steps(harmony, pattern):
            self.note(lowest + (chord.bass - lowest) % 12 + 12 * octave, start, length, bar, accent)

    def beat(self, pattern, bar, bars=1, grow=(1, 1)):
        """A digit for each sixteenth says how hard it is struck."""
        for step in range(16 * bars):
            mark = pattern[step % len(pattern)]
            if mark != '.':
                self.add(self.play, bar + step / 16, int(mark) / 9 * np.interp(step / bars / 16, (0, 1), grow))
                if self.play is kick or self.play is soft_kick:
                    self.song.kicks.append(round((bar - 1 + step / 16) * self.song.bar) % self.song.length)


# ---------------------------------------------------------------- mix

def convolve(sound, answer):
    """Circular convolution, so that a tail at the end of the loop is heard at its beginning."""
    count = sound.shape[-1]
    return np.fft.irfft(np.fft.rfft(sound) * np.fft.rfft(answer, count), count)


def loudness(sound):
    """Integrated loudness in LUFS, as broadcasters measure it (ITU-R BS.1770)."""
    def ear(f):
        s = 1j * f
        shelf = (1.585 * s ** 2 + 1.259 * 1682 * s / .707 + 1682 ** 2) / (s ** 2 + 1682 * s / .707 + 1682 ** 2)
        return np.abs(shelf * s ** 2 / (s ** 2 + 38 * s / .5 + 38 ** 2))
    power = np.sum(through(sound, ear) ** 2, axis=0)
    tenths = power[:len(power) // 4410 * 4410].reshape(-1, 4410).mean(axis=1)
    blocks = np.convolve(tenths, np.ones(4) / 4, 'valid') + 1e-12
    heard = blocks[blocks > 10 ** -6.93]
    heard = heard[heard > heard.mean() / 10] if len(heard) else blocks
    return 10 * np.log10(heard.mean()) - .691


def overdrive(sound, amount):
    """Distorts at twice the sample rate, so that the new harmonics don't alias."""
    count = sound.shape[-1]
    sound = sound / np.sqrt(np.mean(sound[np.abs(sound) > 1e-3] ** 2))
    fine = np.tanh(amount * 2 * np.fft.irfft(np.fft.rfft(sound), 2 * count))
    return np.fft.irfft(np.fft.rfft(fine)[..., :count // 2 + 1], count)


def hall(seconds):
    """The impulse response of a large hall: decaying noise that loses its treble first."""
    t = time_line(seconds * 1.3)
    bands = ((180, 900, 1), (900, 3000, .8), (3000, 9000, .5))
    sound = np.array([sum(noise(seconds * 1.3, low, high, side + low) * 10 ** (-3 * t / seconds / life)
                          for low, high, life in bands) for side in (1, 2)])
    sound *= np.minimum(t / .015, 1)
    early = np.zeros((2, int(.02 * RATE)))  # a gap keeps the note itself clear
    return np.hstack((early, sound)) / np.sqrt(np.sum(sound ** 2) / 2)


def echoes(sound, gap):
    """A ping-pong delay, each repeat softer and duller."""
    heard, centre = np.zeros_like(sound), sound.mean(axis=0)
    for count in range(1, 7):
        centre = through(centre, tone_control(250, 4500))
        turn = np.roll(centre, gap * count) * .5 ** count
        heard[count % 2] += turn
        heard[1 - count % 2] += .25 * turn
    return 2 * heard


def room_for_kicks(song):
    """The sidechain envelope: 1 at each kick, falling to 0 before the next."""
    marks = np.zeros(song.length)
    marks[song.kicks] = 1
    t = time_line(.3)
    dip = np.minimum(t / .004, 1) * np.cos(np.pi / 2 * t / .3) ** 2
    return np.clip(np.roll(convolve(marks, dip), -round(.004 * RATE)), 0, 1)  # the ducking starts just before the kick


def set_in_place(part, dips):
    """A track with its equalisation, loudness and ducking applied."""
    sound = overdrive(part.track, part.drive) if part.drive else part.track
    sound = through(sound, tone_control(part.low, part.high, part.bells))
    return sound * 10 ** ((part.level - 20 - loudness(sound)) / 20) * (1 - part.duck * dips)


def mix(song):
    dips = room_for_kicks(song)
    dry, to_hall, to_echo = np.zeros((3, 2, song.length))
    for part in song.parts:
        sound = set_in_place(part, dips)
        dry += sound
        to_hall += part.hall * sound
        to_echo += part.echo * sound
    wet = echoes(to_echo, song.echo)
    return dry + wet + convolve(to_hall + .4 * wet, hall(song.hall))


def master(sound):
    """Lowers the frequencies that the effects use, sets the loudness and limits the peaks."""
    sound = through(sound, tone_control(28, 15000, [(3200, -4, .8), (11000, 4, 1.2)]))
    for _ in range(2):
        sound = limit(sound * 10 ** ((-16 - loudness(sound)) / 20), .72)
    return sound


def limit(sound, ceiling):
    """Turns down smoothly around each peak, from 6 ms before to 6 ms after."""
    gain = np.minimum(1, ceiling / np.maximum(np.abs(sound).max(axis=0), 1e-9))
    for shift in (1, 2, 4, 8, 16, 32, 64, 128):
        gain = np.minimum(gain, np.roll(gain, shift))
    window = np.hanning(256)
    return sound * np.roll(convolve(gain, window / window.sum()), -255)


def save(sound, path):
    samples = np.round(sound.T * 32767).astype('<i2')
    file = io.BytesIO()
    with wave.open(file, 'wb') as out:
        out.setnchannels(2)
        out.setsampwidth(2)
        out.setframerate(RATE)
        out.writeframes(samples.tobytes())
    path.parent.mkdir(exist_ok=True)
    subprocess.run(['oggenc', '-Q', '-q4.5', '-o', path, '-'], input=file.getvalue(), check=True)


# ---------------------------------------------------------------- pieces
# One theme runs through all of them: three notes, long, long, short, whose third first falls and
# then rises. At home the bass climbs under it; before the boss its fall has become a tritone.
# All keep to the notes of D major where they can, for the effects ring in them.

def home():
    """The hangar: calm and wide. The bass climbs an octave, and the middle part comes down again."""
    song = Song(96, bars=32, hall=3.2, echo=.75)
    climb = chords('Dadd9 Em7 D/F# Gadd9 A7sus F#7/A# Bm7 Gadd9,A')
    arrive = chords('Dadd9 Em7 D/F# Gadd9 A7sus F#7/A# Em7/B,A7 Dadd9')
    descend = chords('Gadd9 F#m7 Em9 Dadd9 Cmaj7 G/B Gm6/Bb A7sus,A7')
    home_tunes(song)

    pad = song.part(warm_pad, level=-7, hall=.35, duck=.25, low=110, bells=[(800, -4, .8)])
    for bar, harmony in ((1, climb), (9, arrive), (17, descend), (25, climb)):
        pad.hold(harmony, bar)
    song.part(choir, level=-9, hall=.7, low=700).hold(descend, 17, up=12)

    harp = song.part(pluck, level=-5, hall=.25, echo=.2, low=200)
    harp.arpeggio(climb, '0.2.4.1.3.5.2.4.', 1, (.6, .8))
    harp.arpeggio(arrive, '0241352403524135', 9, (.6, .8), up=12)
    harp.arpeggio(descend[:4], '0...2...4...3...', 17, (.8, .7))
    harp.arpeggio(descend[4:], '0.2.4.1.3.5.2.4.', 21, (.6, 1))
    harp.arpeggio(climb[:6], '0241352403524135', 25, (.8, .9), up=12)
    harp.arpeggio(climb[6:], '0.2.4.1.3.5.2.4.', 31, (.8, .5))

    bass = song.part(soft_bass, level=-3, duck=.3, bells=[(400, 6, 1)])  # lifted where phones can play it
    bass.bass(climb, 7 * '0---------------' + '0-------0-------', 1, lowest=38)
    bass.bass(arrive, '0-----..0----.0-', 9, lowest=38)
    bass.bass(descend, '0-------0-------', 17, lowest=33)
    bass.bass(climb, '0-----..0----.0-', 25, lowest=38)

    pulse = song.part(soft_kick, level=-7)
    for bar in (5, 21):
        pulse.beat('7.......5.......', bar, 4, (.5, 1))
    pulse.beat('9...6...8...6...', 9, 8)
    pulse.beat('9...6...8...6...', 25, 7)
    sand = song.part(shaker, level=-14, hall=.2)
    for bar, bars in ((9, 8), (23, 2), (25, 7)):
        sand.beat('4.2.7.2.4.2.7.24', bar, bars)
    breeze = song.part(level=-17, hall=.5)
    for bar in (9, 25):
        breeze.lead_to(wind(5), bar)
    return song


def home_tunes(song):
    """The theme four times, never the same; from the second time on, bells answer its long notes."""
    first = ('F#5:3 E5:3 A4:2 | B4:6 D5:1 G5:1 | F#5:3 E5:3 A5:2 | G5:3 F#5:1 D5:3 C#5:1 |'
             'E5:3 D5:3 G5:2 | F#5:4 C#5:2 F#5:2 | B5:3 A5:3 D5:2 | E5:7 -:1')
    turned = ('F#5:2 G5:1 E5:3 A4:2 | B4:5 B4:1 D5:1 G5:1 | F#5:2 G5:1 E5:3 A5:2 |'
              'B5:1 A5:1 G5:1 F#5:1 D5:3 C#5:1 |'
              'E5:2 F#5:1 D5:3 G5:2 | F#5:4 C#5:2 F#5:2 | B5:3 A5:3 C#5:2 | D5:7 -:1')
    middle = ('B4:4 G4:2 B4:2 | C#5:4 A4:2 C#5:2 | D5:4 B4:2 E5:2 | F#5:7 -:1 |'
              'G5:4 F#5:2 E5:2 | D5:6 B4:2 | D5:4 E5:2 G5:2 | A5:4 G5:4')
    theme, glass = song.part(flute, level=0, hall=.3, echo=.15), song.part(bell, level=-6, hall=.4, echo=.2)
    for bar, text, strength in ((1, first, .8), (9, turned, .9), (17, middle, .8), (25, first, 1)):
        theme.tune(text, bar, strength)
        glass.tune(text, bar, strength)

    second = song.part(flute, level=-6, hall=.4)
    second.tune('D5:3 C#5:3 F#4:2 | G4:6 B4:1 D5:1 | D5:3 C#5:3 F#5:2 | D5:4 B4:3 A4:1 |'
                'A4:3 A4:3 E5:2 | C#5:4 A#4:2 C#5:2 | F#5:3 F#5:3 B4:2 | B4:4 C#5:3 -:1', 25)

    answers = song.part(bell, level=-5, hall=.5, echo=.4)
    answers.tune('-:8 | -:3 G5:1 B5:1 D6:3 | -:8 | -:4 B5:1 A5:1 F#5:2 |'
                 '-:8 | -:4 C#6:1 A#5:1 E5:2 | -:8 | -:2 A5:1 D6:1 F#6:4', 9)
    answers.tune('-:8 | -:8 | -:8 | -:2 A5:1 D6:1 E6:4 | -:8 | -:2 G5:1 B5:1 D6:4', 17)
    answers.tune('-:8 | -:3 G5:1 B5:1 D6:3', 25)
    answers.tune('-:2 F#5:2 B5:4 | -:2 B5:1 D6:1 C#6:2 A5:2', 31, .8)


def fight():
    """The level: the theme in minor over a pumping bass, and a second part that opens into major."""
    song = Song(140, bars=52, hall=1.7, echo=.75)
    start = chords('Bm Bm Gadd9/B A/B')
    first = chords('Bm Gadd9 D/F# Em7 A7sus F#7/A# Bm Em7,F#7')
    second = chords('Gadd9 F#m7 Em9 Dadd9 Gadd9 A Em7 F#7sus,F#7')
    quiet = chords('Em9 Gadd9 A7sus F#7')
    triumph = chords('Gadd9 F#m7 Em9 Dadd9 Gadd9 A G/B C')
    back = chords('Dadd9 A/C# Gadd9/B F#7/A#')
    fight_tunes(song)

    hits = song.part(stab, level=-7, hall=.25, duck=.5, low=220)
    for bar, harmony in ((1, start), (5, first), (13, first), (33, first)):
        hits.strike(harmony, '9--...9--...9--.', bar)
    pad = song.part(warm_pad, level=-8, hall=.35, duck=.75, low=200)
    voices = song.part(choir, level=-9, hall=.5, duck=.4, low=250)
    for bar, harmony in ((21, second), (29, quiet), (41, triumph), (49, back)):
        pad.hold(harmony, bar)
        voices.hold(harmony, bar)

    quick = song.part(spark, level=-8, hall=.12, echo=.2, low=200)
    bass = song.part(pumping_bass, level=-3, duck=.35, drive=1, bells=[(500, 6, 1)])
    for bar, harmony, climbing, grow, pumping, lowest in (
            (1, start, '0213243546352413', (.5, 1), '.000.000.000.001', 40),
            (5, first, '0240240240240246', (.7, .8), '.000.001.000.011', 40),
            (13, first, '0240240240240246', (.8, .9), '.000.001.000.011', 40),
            (21, second, '0.2.4.6.7.6.4.2.', (.8, .9), '0-1-0-1-0-1-0-1-', 38),
            (29, quiet, '0246135702461357', (.4, 1), '0--------------.', 40),
            (33, first, '0246424602464246', (.8, 1), '.001.001.001.011', 40),
            (41, triumph, '0246753102467531', (.8, 1), '.011.011.011.011', 38),
            (49, back, '0246135702461357', (1, .7), '0-1-0-1-0-1-0-1-', 40)):
        quick.arpeggio(harmony, climbing, bar, grow)
        bass.bass(harmony, pumping, bar, lowest)

    fight_drums(song)
    mark_parts(song, (1, 5, 13, 21, 29, 33, 41, 49), (21, 33, 41, 53))
    return song


def fight_tunes(song):
    """The lead varies the theme at each return; horns answer it, then carry it from below."""
    lead = song.part(hero, level=0, hall=.18, echo=.16, low=200)
    lead.tune('F#5:3 E5:3 A4:2 | B4:5 B4:1 D5:1 E5:1 | F#5:3 E5:3 A5:2 | G5:2 F#5:1 E5:1 D5:4 |'
              'E5:3 D5:3 G5:2 | F#5:4 -:1 C#5:1 E5:1 F#5:1 | B5:3 A5:3 D5:2 | E5:4 C#5:2 A#4:2', 5, .9)
    lead.tune('F#5:1 F#5:2 E5:1 E5:2 A4:1 A4:1 | B4:3 D5:1 G5:2 E5:2 |'
              'F#5:1 F#5:2 E5:1 E5:2 A5:1 A5:1 | B5:1 A5:1 G5:1 F#5:1 G5:2 E5:2 |'
              'E5:1 E5:2 D5:1 D5:2 G5:2 | F#5:2 C#5:1 F#5:1 A#5:4 |'
              'B5:3 A5:3 D5:2 | G5:3 E5:1 F#5:2 A#4:1 C#5:1', 13, .95)
    lead.tune('F#5:1.5 G5:.5 F#5:1 E5:1.5 F#5:.5 E5:1 A4:2 | B4:2 D5:.5 E5:.5 G5:1 B5:2 A5:1 G5:1 |'
              'F#5:1.5 G5:.5 F#5:1 E5:1.5 F#5:.5 E5:1 A5:2 |'
              'B5:.5 A5:.5 G5:.5 F#5:.5 G5:.5 F#5:.5 E5:.5 D5:.5 E5:2 G5:2 |'
              'E5:1.5 F#5:.5 E5:1 D5:1.5 E5:.5 D5:1 G5:2 | F#5:2 C#5:.5 E5:.5 F#5:1 A#5:4 |'
              'B5:1.5 C#6:.5 B5:1 A5:1.5 B5:.5 A5:1 D5:2 | E5:2 G5:1 E5:1 F#5:2 E5:1 C#5:1', 33, .95)

    rising = 'D5:4 B4:2 D5:2 | E5:4 C#5:2 E5:2 | F#5:4 D5:2 F#5:2 | A5:7 -:1 |'
    again = 'D5:4 B4:2 D5:2 | E5:4 C5:2 E5:2 | F#5:4 D5:2 F#5:2 | A5:8 |'
    lead.tune(rising + 'B5:4 A5:2 G5:2 | A5:4 G5:2 E5:2 | G5:4 F#5:2 G5:2 | F#5:7 -:1', 21)
    lead.tune(rising + 'B5:4 A5:2 G5:2 | A5:4 G5:2 E5:2', 41)
    lead.tune(again + 'B5:3 A5:3 D5:2 | E5:2 C#5:2 A#4:2 -:2', 47)

    horns = song.part(brass, level=-5, hall=.3, low=150)
    horns.tune('F#4:3 E4:3 B3:2 | ~:6 -:2 | G4:3 E4:3 B3:2 | A4:3 C#5:3 E5:2', 1, .9)
    for bar in (13, 33):
        horns.tune('-:8 | -:2 G4:2 B4:2 D5:2 | -:8 | -:4 B4:2 G4:2 | -:8 | -:2 A#4:2 C#5:2 E5:2', bar, .9)
    below = ('B4:4 G4:2 B4:2 | C#5:4 A4:2 C#5:2 | D5:4 B4:2 D5:2 | F#5:4 D5:2 A4:2 |'
             'G5:4 D5:2 B4:2 | E5:4 C#5:2 A4:2 |')
    horns.tune(below + 'B4:4 A4:2 B4:2 | B4:4 A#4:3 -:1', 21, .85)
    horns.tune(below + '-:8', 41, .95)
    horns.tune(again + 'D6:3 D6:3 B5:2 | C#6:2 A#5:2 F#5:2 -:2', 47, up=-12)

    far = song.part(bell, level=-5, hall=.5, echo=.5)
    far.tune('F#5:3 E5:3 A4:2 | B4:8 | F#5:3 E5:3 A5:2 | A#5:8', 29)


def fight_drums(song):
    """Four on the floor under the theme, a broken beat under the second part."""
    feet, sticks = song.part(kick, level=-1), song.part(snare, level=-5, hall=.14)
    palms = song.part(clap, level=-11, hall=.25)
    closed, opened = song.part(hat, level=-17), song.part(open_hat, level=-15)
    for bar, bars in ((1, 20), (33, 16)):
        feet.beat('9...9...9...9...', bar, bars)
        opened.beat('..7...7...7...8.', bar, bars)
    for bar, bars in ((13, 8), (33, 16)):
        closed.beat('5.375.375.375.37', bar, bars)
    for bar, bars in ((21, 7), (49, 3)):
        feet.beat('9.....7.9..7....', bar, bars)
        closed.beat('7.5.7.5.7.5.7.55', bar, bars)
    for bar, bars in ((5, 7), (13, 7), (21, 7), (33, 7), (41, 7), (49, 3)):
        sticks.beat('....9..2.2..9...', bar, bars)
        palms.beat('....9.......9...', bar, bars)

    for bar in (4, 20, 28, 40, 48, 52):
        sticks.beat('....9..56.679999', bar, 1, (.7, 1))
    sticks.beat('....9..2.2..9.77', 12)
    sticks.beat('3...3...3...3...3.3.3.3.33333333', 31, 2, (.5, 1.6))
    drums = song.part(tom, level=-7, hall=.2)
    for bar in (20, 28, 48, 52):
        drums.tune('-:4 D3:.5 D3:.5 D3:.5 B2:.5 B2:.5 G2:.5 G2:.5 E2:.5', bar)
    drums.tune('-:6 B2:.5 B2:.5 G2:.5 E2:.5', 12)


def boss():
    """The great enemy: the theme an octave lower, its fall a tritone, over an overdriven riff."""
    song = Song(140, bars=36, hall=2.4, echo=.75)
    riff = chords('Bm:3,C:3,Bm/F#:2 G Bm:3,C:3,Bm/F#:2 C:4,F#7b5:4')
    first = chords('Bm:3,C:3,Bm/F#:2 G Bm:3,C:3,Bm/F#:2 Em C:3,Em/C:5 F#+/A# Em/G:3,Bm/G:5 F#7b5')
    sinking = chords('Bm F#7/A# D/A E/G# G Bm/F# C/E F#7/A#')
    quiet = chords('Bm:3,C/B:3,Bm:2 Em/B Bm:3,C/B:3,Bm:2 F#7b5')
    boss_tunes(song)

    guitars = song.part(growl, level=-1, drive=5, low=70, high=5000, duck=.2, bells=[(900, 4, 1)])
    for bar, harmony, chug in ((1, riff, '0.00000.00000.00'), (5, first, '0-----0-----0---'),
                               (13, sinking, '0.00.00.0.00.00.'), (25, first, '0.00000.00000.00'),
                               (33, riff, '0.00000.00000.00')):
        guitars.bass(harmony, chug, bar, lowest=35)
    voices = song.part(choir, level=-7, hall=.5, duck=.3, low=200)
    for bar, harmony in ((5, first), (13, sinking), (21, quiet), (25, first), (33, riff)):
        voices.hold(harmony, bar)
    bows = song.part(strings, level=-6, hall=.25, low=200)
    for bar, harmony, grow in ((1, riff, (.5, 1)), (13, sinking, (.7, 1)), (21, quiet, (.3, 1)), (25, first, (.9, 1))):
        bows.arpeggio(harmony, '4142434241424342', bar, grow)

    boss_drums(song)
    mark_parts(song, (1, 5, 13, 21, 25, 33), (13, 25, 37))
    return song


def boss_tunes(song):
    """Trombones, then trumpets that climb against a sinking bass, then both and the hero's own voice."""
    dark = ('D4:3 C4:3 F#3:2 | G3:6 B3:1 C4:1 | D4:3 C4:3 F#4:2 | E4:3 D4:1 B3:4 |'
            'C4:3 B3:3 E4:2 | D4:4 A#3:2 D4:2 | G4:3 F#4:3 B3:2 | C4:5 A#3:2 -:1')
    low = song.part(brass, level=0, hall=.3, low=90)
    low.tune(dark, 5, .9)
    low.tune('F#4:4 D4:2 F#4:2 | E4:4 C#4:2 E4:2 | D4:4 A3:2 D4:2 | B3:2 E4:2 G#4:4 |'
             'B4:4 G4:2 B4:2 | D5:4 B4:2 D5:2 | E5:4 C5:2 E5:2 | F#5:4 C#5:2 E5:2', 13)
    low.tune(dark, 25)
    high = song.part(hero, level=-1, hall=.2, echo=.15, low=200)
    high.tune(dark, 25, up=12)
    high.tune('B5:8 | ~:4 D5:2 B4:2 | D5:3 C5:3 F#5:2 | E5:4 A#4:2 -:2', 33)
    far = song.part(bell, level=-4, hall=.6, echo=.5)
    far.tune('D5:3 C5:3 F#4:2 | G4:8 | D5:3 C5:3 F#5:2 | E5:8', 21)


def boss_drums(song):
    """At half speed, then in full gallop; a heartbeat in between."""
    feet, sticks, closed = song.part(kick, level=0), song.part(snare, level=-4, hall=.25), song.part(hat, level=-17)
    for bar, bars in ((1, 12), (33, 4)):
        feet.beat('9.....9....79...', bar, bars)
        closed.beat('7...5...7...5...', bar, bars)
    for bar, bars in ((13, 8), (25, 8)):
        feet.beat('9.9...9.9.9...9.', bar, bars)
        closed.beat('7.5.7.5.7.5.7.5.', bar, bars)
    for bar, bars in ((1, 3), (5, 7), (33, 3)):
        sticks.beat('........9.......', bar, bars)
    for bar, bars in ((13, 7), (25, 7)):
        sticks.beat('....9..2....9..3', bar, bars)
    for bar in (4, 12, 20, 32, 36):
        sticks.beat('........9..69999', bar, 1, (.8, 1))
    sticks.beat('3...3...3...3...3.3.3.3.33333333', 23, 2, (.5, 1.6))

    drums = song.part(tom, level=-3, hall=.35)
    for bar in (*range(1, 12), *range(33, 36)):
        drums.tune('F#2:3 F#2:2 B2:1 F#2:1 F#2:.5 F#2:.5', bar, .8)
    for bar in (12, 20, 32, 36):
        drums.tune('F#2:2 D3:.5 D3:.5 B2:.5 B2:.5 A2:1 A2:.5 A2:.5 F#2:1 F#2:1', bar)
    song.part(soft_kick, level=-6, hall=.2).beat('9..6............9..6............', 21, 4)


def mark_parts(song, arrivals, climbs):
    """Wind that leads into a part, a blow and a cymbal on its first beat."""
    breeze, blow, splash = song.part(level=-8, hall=.3), song.part(level=-5), song.part(level=-13, hall=.3)
    for bar in climbs:
        breeze.lead_to(wind(2 * song.bar / RATE), bar)
    for bar in arrivals:
        blow.add(boom, bar)
        splash.add(crash, bar)


PIECES = {'home': home, 'fight': fight, 'boss': boss}



def render(name):
    save(master(mix(PIECES[name]())), Path(__file__).parents[2] / 'content/sounds/music' / f'{name}.ogg')


if __name__ == '__main__':
    with ProcessPoolExecutor() as workers:
        list(workers.map(render, sys.argv[1:] or PIECES))

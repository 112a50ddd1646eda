"""The game's effects. `python3 effects.py` makes them all, `python3 effects.py coin_big` only that one."""
import sys
import zlib
from multiprocessing import Pool
from pathlib import Path

import numpy as np

from synth import *

FOLDER = Path(__file__).parents[2] / 'content/sounds/effects'

# Loudness in LUFS by role: the oftener a sound comes, the quieter it is.
LOUDNESS = {'murmur': -32, 'detail': -26, 'answer': -20, 'accent': -17, 'moment': -12}
EFFECTS = {}


def effect(role, *variants):
    """Enters a sound under its function's name. It is made once for each variant, which it gets as its argument."""
    def enter(make):
        EFFECTS[make.__name__] = make, role, variants
        return make
    return enter


# ---- parts that several effects share

def run(names, gap, fall):
    """Glass notes struck one after the other."""
    return lay(*((k * gap, ring(note(name), fall)) for k, name in enumerate(names)))


def gust(seconds, peak, *pitches):
    """Air that rushes by, loudest at `peak`; its pitch moves evenly through the given ones."""
    path = curve(seconds, *zip(np.linspace(0, seconds, len(pitches)), pitches))
    return wind(seconds, path) * curve(seconds, (0, 0), (peak, 1), (seconds, 0))


def thump(seconds, pitch):
    """A soft drum: its skin slackens at once from three times the pitch."""
    return sine(seconds, glide(seconds, 3 * pitch, pitch, 0.02)) * hit(seconds)


def brass(names, seconds, breath):
    """Horns in a chord: they slide into their notes and grow brighter with the breath."""
    def horn(pitch):
        return lowpass(choir(seconds, pitch * glide(seconds, 0.97, 1, 0.02)), pitch * (1 + 9 * breath), 0.8)
    return breath * sum(horn(note(name)) for name in names)


def blast(seconds, pitch):
    """An explosion: a crack, a falling body, and a cloud that darkens as it spreads."""
    crack = bandpass(noise(0.01), 1500, 0.5) * hit(0.01)
    body = sine(seconds, glide(seconds, 6 * pitch, pitch, seconds / 12)) * hit(seconds, 0.8 * seconds)
    cloud = storm(seconds, glide(seconds, 40 * pitch, 5 * pitch, seconds / 8)) * hit(seconds, rise=0.004)
    debris = bandpass(crackle(seconds, 120), 1200) * hit(seconds, 1.5 * seconds, 0.05)
    punch = 1 + hit(seconds, 0.06)  # the first moment stands out
    return tune(drive(lay(crack, 0.7 * body, cloud, debris), 2), 3200, 0.45) * punch


# ---- screens

@effect('detail', 1, 0.95, 1.06)
def click_button(size):
    """A fingertip on glass."""
    body = sine(0.05, glide(0.05, 1150 * size, 620 * size, 0.006)) * hit(0.05)
    return lay(body, 0.3 * bandpass(noise(0.01), 1500) * hit(0.01))


@effect('detail')
def show_popup():
    """A pane of glass glides in and stops."""
    return echo(lay(0.25 * gust(0.3, 0.06, 400, 1100, 500), run(('D5', 'A5'), 0.06, 0.35)), 0.4, 0.15)


@effect('murmur', 'D5', 'E5', 'F#5', 'A5')
def score(name):
    """A tick of the counter."""
    return ring(note(name), 0.06) + 0.1 * bandpass(noise(0.06), 1500) * hit(0.06, 0.01)


@effect('moment')
def game_win_text():
    """Horns call the theme's three notes, the last one opens like a curtain, and light falls out of it."""
    call = curve(0.3, (0, 0), (0.015, 1), (0.15, 0.7), (0.3, 0))
    swell = curve(1.5, (0, 0), (0.015, 0.9), (0.15, 0.7), (0.6, 1), (1.5, 0))
    horns = [(0, brass(('D3', 'A3', 'D4', 'A4', 'F#5'), 0.3, call)),
             (0.3, brass(('C3', 'G3', 'C4', 'G4', 'E5'), 0.3, call)),
             (0.6, brass(('D3', 'A3', 'D4', 'F#4', 'D5', 'A5'), 1.5, swell))]
    drums = [(0, thump(0.3, 90)), (0.3, thump(0.3, 80)), (0.6, 1.5 * thump(0.7, 90))]
    shine = highpass(both(noise, 1.5), 7000) * curve(1.5, (0, 0), (0.6, 0.12), (1.5, 0))
    light = 0.4 * run(('D6', 'A5', 'F#6', 'D6', 'A6'), 0.08, 0.9)
    return echo(lay(*horns, *drums, (0.6, shine), (0.8, light)), 0.9, 0.25)


@effect('answer')
def game_win_popup():
    """The result unfolds: the chord of the victory again, small and in glass."""
    pad = lowpass(choir(0.9, note('D4')) + choir(0.9, note('A4')), 1200) * curve(0.9, (0, 0), (0.15, 0.4), (0.9, 0))
    return echo(lay(0.3 * gust(0.4, 0.08, 400, 1500, 600), pad, run(('D5', 'F#5', 'A5', 'D6'), 0.05, 1)), 0.7, 0.2)


@effect('accent', 'D5', 'F#5', 'A5')
def star_win(name):
    """A star lands: a soft blow, a bright bell, and dust."""
    bell = lay(ring(note(name), 1.2), 0.8 * ring(2 * note(name), 1), 0.5 * ring(3 * note(name), 0.6))
    dust = highpass(noise(0.4), 7000) * hit(0.4, rise=0.01)
    return echo(lay(0.8 * thump(0.15, 150), bell, 0.15 * dust), 0.7, 0.2)


@effect('moment')
def game_lose():
    """The theme low and slow: it steps down and comes to rest, without bitterness."""
    steps = ((0, 0.55, 0.55, ('B2', 'F#3', 'D4', 'F#4', 'F#5')), (0.43, 0.55, 0.5, ('G2', 'D3', 'B3', 'E4', 'E5')),
             (0.86, 0.4, 0.5, ('A2', 'E3', 'C#4', 'A4')), (1.15, 1.2, 0.45, ('B2', 'F#3', 'B3', 'B4')))
    horns = [(start, brass(chord, seconds, curve(seconds, (0, 0), (0.05, breath), (seconds, 0))))
             for start, seconds, breath, chord in steps]
    return echo(lay(*horns, (1.15, 0.5 * thump(0.6, 80))), 0.9, 0.25)


@effect('accent')
def high_score():
    """Bells run up to a chord, and horns hold it."""
    horns = brass(('D4', 'F#4', 'A4'), 0.9, curve(0.9, (0, 0), (0.03, 0.9), (0.9, 0)))
    chord = lay(0.5 * run(('D5', 'A5', 'D6', 'F#6'), 0, 1.6), 0.7 * horns, 0.7 * thump(0.4, 90))
    return echo(lay(run(('D5', 'E5', 'F#5', 'A5', 'B5'), 0.06, 0.5), (0.3, chord)), 0.8, 0.25)


# ---- the hangar

@effect('answer', 'D5', 'E5', 'F#5', 'A5', 'B5')
def craft_upgrade(name):
    """A part locks into place, and power runs up through the hull."""
    surge = lowpass(choir(0.22, glide(0.22, note(name) / 4, note(name) / 2, 0.05)), 1800) * hit(0.22, rise=0.02)
    bells = lay(ring(note(name), 0.4), (0.07, ring(1.5 * note(name), 0.6)))
    return echo(lay(0.7 * thump(0.12, 140), 0.3 * ring(420, 0.12, HULL), 0.6 * surge, (0.05, bells)), 0.4, 0.15)


@effect('answer')
def craft_equip():
    """Two clamps close."""
    def clamp(pitch):
        return lay(thump(0.1, pitch), 0.5 * ring(3 * pitch, 0.15, HULL))
    return echo(lay(0.7 * clamp(130), (0.09, clamp(165)), (0.09, 0.5 * ring(note('A5'), 0.4))), 0.3, 0.1)


@effect('moment')
def craft_reveal():
    """Power gathers for 0.9 s, as long as the craft glows up; then it bursts into horns and falling light."""
    rise = curve(0.9, (0, 0.05), (0.6, 0.35), (0.85, 1), (0.9, 0))
    pitch = curve(0.9, (0, note('D3')), (0.9, note('A4')))
    gathering = (lowpass(choir(0.9, pitch), 4 * pitch) + 0.6 * wind(0.9, 4 * pitch)) * rise
    steps = 0.3 * run(('D5', 'E5', 'F#5', 'A5', 'B5', 'D6'), 0.13, 0.3)
    horns = brass(('D3', 'A3', 'D4', 'F#4', 'A4', 'D5'), 1.4, curve(1.4, (0, 0), (0.02, 1), (0.5, 0.7), (1.4, 0)))
    light = 0.5 * run(('D6', 'A6', 'F#6', 'B6', 'A6'), 0.08, 1)
    return echo(lay(1.2 * gathering, steps, (0.9, 1.6 * thump(0.6, 80)), (0.9, horns), (0.95, light)), 0.9, 0.25)


# ---- pick-ups

@effect('detail', 'E6', 'F#6', 'A6', 'B6')
def coin_small(name):
    """One coin, flicked."""
    return ring(note(name), 0.25, COIN)


@effect('answer', 'E6', 'F#6', 'A6')
def coin_big(name):
    """A handful of coins, of which one rings."""
    rattle = [(0.04 * k, 0.6 * ring(note(name) * tone, 0.2, COIN)) for k, tone in enumerate((1.12, 0.84, 1.26))]
    return echo(lay(*rattle, (0.12, ring(note(name), 0.8, COIN)), (0.12, 0.5 * ring(note(name) / 2, 0.5))), 0.4, 0.1)


@effect('answer', 'D5', 'E5', 'F#5')
def player_item(name):
    """A drop that jumps up a fifth."""
    drop = sine(0.1, glide(0.1, note(name) / 2, note(name), 0.03)) * hit(0.1, rise=0.004)
    return echo(lay(drop, (0.06, ring(1.5 * note(name), 0.4))), 0.3, 0.1)


@effect('accent')
def player_gift():
    """A ribbon comes loose."""
    return echo(lay(0.3 * gust(0.35, 0.1, 500, 1600), run(('D5', 'A5', 'F#5', 'B5', 'D6'), 0.055, 0.7)), 0.5, 0.2)


@effect('detail', ('A5', 'E6'), ('B5', 'F#6'), ('F#5', 'D6'))
def item_show(names):
    """A glimmer."""
    return echo(run(names, 0.07, 0.4), 0.5, 0.3)


# ---- rewards

@effect('detail', 1, 0.95, 1.06)
def wheel_tick(size):
    """A peg of the lucky wheel flicks the pointer."""
    return lay(thump(0.04, 420 * size), 0.5 * bandpass(noise(0.012), 1300 * size, 0.9) * hit(0.012))


@effect('answer')
def chest_shake():
    """A chest rattles faster and faster while a tone rises inside it."""
    knocks = ((1.5 * (k / 13) ** 0.7, (0.4 + k / 22) * thump(0.09, 130 + 9 * k)) for k in range(14))
    tone = lowpass(choir(1.6, curve(1.6, (0, note('D3')), (1.6, note('A4')))), 1400)
    return echo(lay(*knocks, tone * curve(1.6, (0, 0), (1.5, 0.5), (1.6, 0))), 0.4, 0.15)


@effect('accent')
def chest_open():
    """The lid flies off and light pours out."""
    chord = brass(('D4', 'A4', 'D5', 'F#5'), 0.9, curve(0.9, (0, 0), (0.04, 0.6), (0.9, 0)))
    glitter = run(('A5', 'D6', 'E6', 'F#6', 'A6'), 0.06, 0.8)
    return echo(lay(thump(0.25, 110), 0.4 * gust(0.5, 0.05, 1800, 500), 0.5 * chord, (0.08, 0.6 * glitter)), 0.8, 0.2)


# ---- the fight

@effect('murmur', 1, 0.94, 1.05, 0.9, 1.1)
def player_shot(size):
    """A breath of light; it comes several times a second, all the time."""
    tone = sine(0.07, glide(0.07, 800 * size, 320 * size, 0.015)) * hit(0.07, rise=0.003)
    return lay(tone, 0.8 * wind(0.07, 900 * size, 0.8) * hit(0.07, 0.06, 0.003))


@effect('murmur', 1, 0.94, 1.07)
def wingman_shot(size):
    """A dry tick, higher and shorter than the ship's shot."""
    tone = sine(0.04, glide(0.04, 1300 * size, 640 * size, 0.008)) * hit(0.04)
    return lay(tone, 0.5 * bandpass(noise(0.02), 1300 * size) * hit(0.02))


@effect('murmur', 1, 0.9, 1.12)
def player_missile(size):
    """A pop, and a hiss that flies off."""
    return lay(0.7 * thump(0.06, 260 * size), gust(0.32, 0.04, 1400 * size, 900 * size, 500 * size))


@effect('detail', 'D5', 'A4')
def player_laser(name):
    """A clear tone slides up, shimmers and fades."""
    pitch = note(name) * glide(0.9, 0.5, 1, 0.04)
    beam = (sine(0.9, pitch, 0.6 * sine(0.9, 2 * pitch)) + 0.5 * sine(0.9, 1.5 * pitch)) * (1 - 0.3 * sine(0.9, 9) ** 2)
    return lay(0.5 * ring(2 * note(name), 0.2), beam * curve(0.9, (0, 0), (0.03, 1), (0.3, 0.4), (0.9, 0)))


@effect('detail', 1, 0.92)
def player_blade(size):
    """A blade is drawn, and crackles."""
    hum = lowpass(choir(0.6, glide(0.6, 110 * size, 220 * size, 0.05)), 1300) * curve(0.6, (0, 0), (0.06, 1), (0.6, 0))
    return lay(gust(0.2, 0.05, 600, 1800), hum, 0.4 * bandpass(crackle(0.5, 160), 1500) * hit(0.5))


@effect('answer', 1, 0.88, 1.14)
def player_lightning(size):
    """A crack, a buzzing arc, and a little thunder."""
    arc = bandpass(crackle(0.3, 500), 1400 * size) * hit(0.3) * (1 + saw(0.3, 110 * size))
    return lay(bandpass(noise(0.015), 1800, 0.5) * hit(0.015), arc, (0.03, 0.5 * blast(0.45, 70 * size)))


@effect('accent')
def wing_swords():
    """Blades leave their sheaths, one after the other."""
    draws = [(0.09 * k, pan(gust(0.35, 0.08, 700, 1900, 1200), side)) for k, side in enumerate((0, -0.6, 0.6))]
    return echo(lay(thump(0.25, 110), *draws, (0.1, 0.8 * run(('B4', 'F#5', 'B5'), 0.09, 0.6))), 0.6, 0.2)


@effect('accent')
def wing_birds():
    """Wings flutter, and the flock calls."""
    flutter = gust(0.9, 0.15, 500, 1100, 800) * sine(0.9, glide(0.9, 5, 9, 0.3)) ** 2
    calls = [(0.08 + 0.11 * k, 0.5 * sine(0.12, glide(0.12, 0.75 * note(name), note(name), 0.02)) * hit(0.12, rise=0.01))
             for k, name in enumerate(('A5', 'D6', 'B5', 'E6', 'F#6'))]
    return echo(lay(flutter, *calls), 0.7, 0.25)


@effect('accent')
def wing_ring():
    """A deep bell, and a chord that stands like a wall."""
    wall = lowpass(choir(1.1, note('B3')) + choir(1.1, note('F#4')), 1100) * curve(1.1, (0, 0), (0.12, 0.5), (1.1, 0))
    return echo(lay(thump(0.3, 100), ring(note('B4'), 1.1), wall), 0.8, 0.2)


@effect('detail', 1, 0.93, 1.07, 0.87)
def enemy_bullet(size):
    """A dark spit."""
    pitch = glide(0.12, 900 * size, 480 * size, 0.02)
    return lowpass(sine(0.12, pitch, 0.7 * sine(0.12, pitch / 2)), 1600) * hit(0.12, rise=0.003)


@effect('detail', 1, 0.9)
def enemy_laser(size):
    """A discharge, then a beam that hums and burns out."""
    start = saw(0.1, glide(0.1, 1800 * size, 160 * size, 0.02)) * hit(0.1)
    sag = glide(0.7, 1.1, 0.95, 0.3)
    hum = choir(0.7, 165 * size * sag, 0.012) + choir(0.7, 330 * size * sag, 0.008)
    beam = drive(hum, 2) * (1 - 0.3 * sine(0.7, 14) ** 2) * curve(0.7, (0, 0), (0.03, 1), (0.3, 0.6), (0.7, 0))
    return highpass(lowpass(lay(start, 0.7 * beam), glide(0.7, 3000, 500, 0.25), 1.5), 200)


@effect('accent', 1, 0.9, 1.1)
def player_enemy(size):
    """Two hulls collide."""
    crunch = storm(0.2, glide(0.2, 2200, 500, 0.03)) * hit(0.2)
    return drive(lay(0.8 * thump(0.25, 100 * size), 0.4 * ring(310 * size, 0.4, HULL), crunch), 2)


@effect('answer', 1, 0.88, 1.12, 0.8)
def enemy_die(size):
    """A pop of light inside a small explosion."""
    pop = sine(0.12, glide(0.12, 1500 * size, 400 * size, 0.025)) * hit(0.12)
    return lay(blast(0.4 / size, 80 * size), 0.6 * pop)


@effect('accent')
def boss_warning():
    """Two blasts of a siren, a tritone apart."""
    def blare(name):
        breath = curve(0.7, (0, 0), (0.04, 0.9), (0.45, 0.7), (0.7, 0))
        return lay(drive(brass((name + '2', name + '3', name + '4'), 0.7, breath), 1.5), 0.8 * thump(0.4, 70))
    return echo(lay(blare('B'), (0.7, blare('F'))), 0.9, 0.25)


@effect('answer', 1, 0.89)
def boss_charge(size):
    """A great gun draws breath: a hum that climbs and flutters ever faster."""
    pitch = curve(1.1, (0, 110 * size), (1.1, 440 * size))
    hum = lowpass(choir(1.1, pitch), 4 * pitch, 1.5) * (1 - 0.5 * sine(1.1, curve(1.1, (0, 3), (1.1, 12))) ** 2)
    return hum * curve(1.1, (0, 0), (0.1, 0.4), (0.9, 1), (1.1, 0))


@effect('accent')
def boss_burn():
    """A beaten reactor runs away, until the blast cuts it off."""
    pitch = curve(1.8, (0, 90), (1.2, 330), (1.8, 880))
    whine = drive(lowpass(choir(1.8, pitch), 3 * pitch, 2), 2)
    return (0.6 * whine + storm(1.8, 500)) * curve(1.8, (0, 0), (0.05, 0.4), (1.7, 1), (1.8, 0))


@effect('accent')
def boss_unfold():
    """Bolts spring open one after the other, and heavy plates swing round."""
    bolts = [(0.14 * k, lay(thump(0.2, 90), 0.5 * ring(220 + 45 * k, 0.4, HULL))) for k in range(4)]
    return echo(lay(*bolts, (0.5, gust(1.0, 0.6, 250, 700, 1400)), (1.3, blast(0.8, 55))), 0.8, 0.2)


@effect('moment')
def boss_die():
    """Charges tear the hull from side to side, the core goes, and the last tanks burst in its roar."""
    bursts = [(start, strength * pan(blast(0.7, pitch), place)) for start, strength, pitch, place in (
        (0, 1, 60, 0), (0.24, 0.5, 85, -0.6), (0.42, 0.6, 70, 0.6), (1.1, 0.4, 90, 0.5), (1.4, 0.25, 75, -0.5))]
    roar = both(storm, 1.8, 400) * curve(1.8, (0, 0), (0.1, 0.4), (1.8, 0))
    return echo(lay(*bursts, (0.7, 1.2 * both(blast, 1.8, 42)), (0.7, roar)), 1, 0.2)


@effect('moment')
def player_die():
    """The ship bursts, and its engine runs down."""
    engine = lowpass(saw(1.1, glide(1.1, 700, 70, 0.4)), 1200) * curve(1.1, (0, 0), (0.05, 0.6), (1.1, 0))
    return echo(lay(blast(0.9, 60), (0.08, engine)), 0.8, 0.2)


@effect('answer')
def player_show():
    """The ship sweeps in from below and its lights come on."""
    engine = lowpass(choir(0.9, glide(0.9, 100, 294, 0.2)), curve(0.9, (0, 300), (0.4, 1500), (0.9, 400)))
    engine *= curve(0.9, (0, 0), (0.3, 0.6), (0.9, 0))
    return echo(lay(0.6 * gust(0.9, 0.3, 300, 1300, 500), engine, (0.4, 0.6 * run(('D5', 'A5'), 0.08, 0.7))), 0.6, 0.2)


@effect('detail', 1, 0.9, 1.12)
def enemy_show(size):
    """Space tears a little and lets something through."""
    pitch = glide(0.4, 130 * size, 300 * size, 0.15)
    growl = lowpass(sine(0.4, pitch, 2 * sine(0.4, 1.41 * pitch)), 1400) * (1 - 0.4 * sine(0.4, 9) ** 2)
    return growl * curve(0.4, (0, 0), (0.1, 1), (0.4, 0))


# ---- what enemies do: a warning rises, an attack falls

@effect('murmur', 1, 0.92, 1.08)
def foe_shot(size):
    """A small gun spits."""
    pitch = glide(0.1, 620 * size, 240 * size, 0.025)
    return lowpass(saw(0.1, pitch), 1400) * hit(0.1, rise=0.002)


@effect('detail', 1, 0.9, 1.1)
def foe_volley(size):
    """A heavy gun coughs."""
    return drive(lay(thump(0.2, 130 * size), 0.6 * storm(0.18, glide(0.18, 1800 * size, 400, 0.04)) * hit(0.18)), 1.5)


@effect('detail', 1, 0.88, 1.14)
def foe_burst(size):
    """A pod pops and scatters its seed."""
    pop = sine(0.08, glide(0.08, 260 * size, 900 * size, 0.03)) * hit(0.08)
    return lay(pop, (0.03, 0.7 * bandpass(crackle(0.25, 160), 1100 * size) * hit(0.25)))


@effect('detail', 1, 0.93)
def foe_charge(size):
    """A coil winds up, ever faster."""
    pitch = curve(0.9, (0, 150 * size), (0.9, 560 * size))
    flutter = 1 - 0.5 * sine(0.9, curve(0.9, (0, 4), (0.9, 14))) ** 2
    return lowpass(choir(0.9, pitch, 0.01), 3 * pitch, 1.4) * flutter * curve(0.9, (0, 0), (0.05, 0.4), (0.8, 1), (0.9, 0))


@effect('answer')
def foe_alarm():
    """Two harsh notes, a tritone apart: something comes that can't be shot down."""
    def honk(name):
        return lowpass(choir(0.16, note(name), 0.01), 1500) * curve(0.16, (0, 0), (0.01, 1), (0.12, 0.8), (0.16, 0))
    return echo(lay(honk('B4'), (0.18, honk('F4'))), 0.3, 0.1)


@effect('answer', 1, 0.9, 1.1)
def foe_slash(size):
    """A blade cuts the air and sings."""
    return lay(gust(0.22, 0.04, 2000 * size, 900 * size, 400), (0.03, 0.35 * ring(740 * size, 0.35, HULL)))


@effect('detail', 1, 1.1)
def foe_blink(size):
    """Something folds itself away."""
    pitch = curve(0.5, (0, 300 * size), (0.4, 1200 * size), (0.5, 500 * size))
    return sine(0.5, pitch, 1.5 * sine(0.5, 1.41 * pitch)) * curve(0.5, (0, 0), (0.03, 0.5), (0.4, 1), (0.5, 0))


@effect('detail', 1, 0.9)
def foe_saw(size):
    """A circular saw revs up."""
    pitch = glide(0.7, 180 * size, 470 * size, 0.15)
    teeth = 1 - 0.6 * sine(0.7, 21) ** 2
    return lowpass(drive(saw(0.7, pitch), 2), 1700) * teeth * curve(0.7, (0, 0), (0.03, 1), (0.4, 0.7), (0.7, 0))


@effect('detail', 1, 0.9)
def foe_shield(size):
    """A field closes with a low hum."""
    pitch = glide(0.5, 140 * size, 247 * size, 0.06)
    return echo(sine(0.5, pitch, sine(0.5, 2.01 * pitch)) * hit(0.5, rise=0.02), 0.3, 0.15)


@effect('answer')
def foe_stun():
    """A field breaks, and the machine behind it runs down."""
    motor = lowpass(saw(0.8, glide(0.8, 620, 110, 0.25)), 1300) * (1 - 0.6 * sine(0.8, 8) ** 2) * hit(0.8, 1.4)
    return lay(0.6 * ring(520, 0.3, HULL), 0.5 * bandpass(crackle(0.4, 200), 1500) * hit(0.4), (0.04, motor))


@effect('detail', 1, 0.85, 1.15)
def foe_rock(size):
    """Stone cracks and crumbles."""
    return lay(0.7 * thump(0.15, 120 * size), bandpass(crackle(0.4, 220), 700 * size) * hit(0.4, 0.6))


@effect('detail', 1, 0.9)
def foe_rush(size):
    """Something heavy tears past."""
    return gust(0.7, 0.15, 1300 * size, 700 * size, 250)


# ---- making them

def produce(job):
    name, make, role, arguments = job
    np.random.seed(zlib.crc32(name.encode()))  # a sound stays the same whatever else is made
    sound = master(make(*arguments), LOUDNESS[role])
    save(sound, FOLDER / f'{name}.ogg')
    return f'{name:16}{role:8}{sound.shape[-1] / RATE:5.2f} s {loudness(sound):6.1f} LUFS'


def jobs(names):
    for name in names:
        make, role, variants = EFFECTS[name]
        if variants:
            yield from ((f'{name}_{k}', make, role, [variant]) for k, variant in enumerate(variants, 1))
        else:
            yield name, make, role, []


if __name__ == '__main__':
    FOLDER.mkdir(exist_ok=True)
    with Pool() as pool:
        print(*pool.imap(produce, jobs(sys.argv[1:] or EFFECTS)), sep='\n')

"""Meteors, hazards and the enemies with an attack of their own. Noses point down; `open` runs from 0 at rest to 1.

What turns or breaks off by itself is a drawing of its own, `part_`, with its pivot at zero. Hazards, which can't be
shot down, wear black and orange stripes or burn white hot.
"""
import random

from foes import foe_frames, limb
from kit import *

BASALT = Ramp('#1c080e', '#4c1e22', '#8e4a40', '#d08c6a', '#ffdcbc')  # warm, unlike the sky's blue rocks


# ---- meteors and hazards

def stone(a, size, corners, seed, ramp=BASALT):
    """A rough rock of broad faces. Returns the corners of its rim and of its top face."""
    rnd = random.Random(seed)
    rim = [spot(size * rnd.uniform(.8, 1), 360 * k / corners + rnd.uniform(-9, 9)) for k in range(corners)]
    a.plate(rim, ramp, .42, size * .1, 3)
    top = [(x * .5 - size * .06, y * .5 - size * .1) for x, y in rim]
    for (_, p, q), (_, u, v) in zip(neighbours(rim), neighbours(top)):
        inner = [(x * .88, y * .88) for x, y in (p, q)]
        a.fill([*inner, v, u], ramp(.44 - .26 * normal(p, q)[1] + rnd.uniform(-.05, .05)))
    a.fill(top, a.down(ramp(.7), ramp(.52)))
    return rim, top


def cracks(a, rim, top, corners, width):
    """Fire that shows between the faces of a stone."""
    for k in corners:
        a.neon([bend([top[k], rim[k]], .7), top[k], bend([top[k], top[k - 1]], .6)], FLAME, width)


def meteor(a, open):
    """A small rock with fire in its cracks."""
    rim, top = stone(a, 52, 8, 3)
    cracks(a, rim, top, (1, 3, 4, 6), 3)
    a.glow(0, 14, 62, FLAME, .45)


def boulder(a, open):
    """A great lumpy rock round a molten heart; it bursts into splinters."""
    for x, y, size, seed in ((-52, -40, 44, 5), (56, 34, 40, 8)):
        with a.moved(x, y):
            stone(a, size, 7, seed)
    rim, top = stone(a, 80, 11, 12)
    cracks(a, rim, top, (0, 2, 4, 7, 9), 2.6 + open)
    a.plate(at(-5, -8, disc(22, 7)), BASALT, .2, 3, 2, skin=False)
    a.lamp(-5, -8, 13 + 5 * open, FLAME)


def geode(a, open):
    """A rock that has grown crystals, and fires them."""
    for angle, length, width in ((0, 92, 17), (52, 76, 14), (128, 86, 16), (180, 98, 18), (236, 74, 13), (300, 88, 16)):
        with a.each('rotate(%d) translate(0 %g)' % (angle, -7 * open)):
            a.keel([(0, -length), (width, 22 - length), (width * .7, -30), (0, -30)], FUCHSIA, .7, 2.4, .6)
    stone(a, 58, 9, 21)
    a.plate(disc(27, 6), FUCHSIA, .4, 4, 1, skin=False)
    a.lamp(0, 0, 13 + 4 * open, HOT)


def comet(a, open):
    """Hazard: a white-hot iron slug in its own fire."""
    for r, length, colour in ((50, 210, '#e01838'), (40, 160, FLAME), (28, 110, '#ffc090')):
        for side, share in ((-.62, .62), (.62, .7), (-.3, .86), (.3, .8), (0, 1)):
            a.fill([(r * (side - .42), 0), (r * side * .8, -length * share), (r * (side + .42), 0)],
                   a.down(*fade(colour, 0, .4, .8, 1)))
        a.circle(0, 0, r, colour)
    a.circle(0, 8, 38, a.down('#ff8a4a', '#ffffff'))
    stone(a, 37, 7, 4, IRON)
    a.glow(0, 18, 62, FLAME)


def rift(a, open):
    """Hazard: a torn ring of rock round a hole that spits meteors."""
    a.haze(0, 0, 112, fade('#b01060', 1, .9, .5, 0), 0, .62)
    a.haze(0, 0, 78, [(0, INK, 1), (.62, '#1c0420', 1), (.84, HOT, 1), (.93, '#ffd0e0', 1), (1, HOT, 0)], 0, .5 + .1 * open)
    for k in range(11):
        x, y = spot(1, 360 * k / 11 + 8)
        with a.moved(x * 92, y * (50 + 8 * open), 47 * k):
            stone(a, 15 + 5 * (k * 2 % 3), 6, k)
    a.glow(0, 0, 60, HOT, .15 + .6 * open)


def pylon(a, open):
    """Hazard: a striped bar with an emitter at each end."""
    with a.half():
        with a.moved(7 * open, 0):
            a.plate('M50 -14 L84 -10 L84 10 L50 14', IRON, .62, 3)
            a.neon([(84, -7), (84, 7)], HOT, 3.4)
            for side in (-1, 1):
                a.plate([(52, 18 * side), (64, 42 * side), (98, 24 * side), (72, 22 * side)], IRON, .7, 2.4, .6)
    a.plate(across_axis('M0 -30 L54 -30 L64 -18 L64 18 L54 30 L0 30'), IRON, .42, 3, 2)
    bar = a.shell([(-57, -23), (57, -23), (57, 23), (-57, 23)], ORANGE, .56, 2.6, 3, skin=False)
    for k in range(-2, 3):
        a.band(bar, k * 27, 0, 60, 11, INK)
    a.plate(across_axis('M0 -48 L24 -18 L24 18 L0 48'), IRON, .56, 3.4, 2)
    a.lamp(0, 0, 12 + 4 * open, HOT)


# ---- the special kinds

def eye(a, open):
    """Slasher: a wide lens between lids, with four scythes."""
    with a.each('scale(1 1)', 'scale(-1 1)', 'scale(1 -1)', 'scale(-1 -1)'):
        with a.moved(0, 0, 12 * open, (30, -24)):
            a.plate('M18 -30 C22 -66 50 -92 96 -98 C68 -80 56 -56 56 -22', IRON, .74, 3, .6)
            a.neon('M34 -44 C40 -62 52 -76 68 -85', HOT, 1.8)
    a.plate('M-112 0 C-60 -62 60 -62 112 0 C60 62 -60 62 -112 0', IRON, .4, 3.6, 1)
    a.haze(0, 0, 84, fade('#8a0a4a', 1, 1, .6, 0), 0, .45)
    a.lamp(0, 0, 26 + 4 * open, HOT)
    a.fill(across_axis('M0 -22 Q11 0 0 22'), INK)
    for side in (1, -1):
        gap = 26 + 18 * open
        lid = 'M-100 0 C-54 -56 54 -56 100 0 C50 %g -50 %g -100 0' % (-gap, -gap)
        a.shell([(x, y * side) for x, y in points(lid)], VIOLET, .54, 2.6, .6, skin=False)


def sword(a, open):
    """Rammer: one long blade under a winged hilt."""
    a.keel('M0 -34 L21 -34 L17 -10 L22 84 L0 138', IRON, .8, 4, .6)
    a.neon([(0, -4), (0, 96)], HOT, 2.4 + 1.6 * open)
    a.tube(0, -112, -60, 10, IRON, .5)
    a.keel('M0 -124 L15 -112 L11 -98 L0 -94', CRIMSON, .54, 2.4)
    a.glow(0, -124, 24, HOT)
    with a.half():
        with a.moved(0, 0, -22 * open, (14, -46)):
            a.plate('M10 -68 L50 -64 L78 -84 L72 -44 L52 -14 L44 -32 L10 -26', IRON, .46, 3)
            guard = a.shell('M16 -62 L51 -58 L70 -71 L66 -46 L54 -27 L48 -38 L16 -33', CRIMSON, .56, 2.6, skin=False)
            a.fold(guard, 16, -46, -4, .25)
    a.keel('M0 -78 L20 -66 L25 -44 L14 -20 L0 -12', IRON, .56, 3, 2)
    a.lamp(0, -46, 11 + 3 * open, HOT)


def cannon(a, open):
    """Charging laser: a three-cornered reactor whose shutters open. Pods and barrel are parts."""
    with a.around(3):
        a.plate('M-24 -30 L-28 -84 L-14 -104 L14 -104 L28 -84 L24 -30', IRON, .44, 3.4, 2)
        a.circle(0, -80, 14, INK)
    with a.around(3, 60):
        a.plate('M-62 -28 L-40 -62 L40 -62 L62 -28 L0 0', IRON, .4, 3.4, 2)
    a.circle(0, 0, 44, a.round('#ffffff', '#ffb0d0', HOT, '#5a0630'))
    a.glow(0, 0, 50 + 50 * open, HOT)
    with a.around(3, 60):
        with a.moved(0, -13 * open):
            shutter = a.shell('M-50 -33 L-36 -56 L36 -56 L50 -33 L16 -15 L-16 -15', INDIGO, .6, 3.4, 2)
            a.fold(shutter, 0, 0, 270, .2)
            a.neon([(-20, -44), (20, -44)], HOT, 2)


def cannon_pod(a):
    a.shell(disc(21, 6), CRIMSON, .54, 3.4, 2)
    a.lamp(0, 0, 9, HOT)


def cannon_barrel(a):
    with a.half():
        a.plate('M6 10 L19 14 L21 74 L12 100 L6 96', IRON, .68, 2.6)
    a.neon([(0, 26), (0, 88)], HOT, 3)
    a.plate(disc(23, 8), IRON, .56, 3, 1)
    a.lamp(0, 0, 13, HOT)


def beacon(a, open):
    """Rotating laser: a toothed ring; the head that turns in it is a part."""
    with a.around(12):
        a.plate([(-11, -60), (-7, -80), (7, -80), (11, -60)], IRON, .62, 2.4)
    a.plate(disc(68), IRON, .4, 3.6)
    with a.around(4, 45):
        a.shell(sector(42, 62, -130, -50), FUCHSIA, .54, 3, 2, skin=False)
    a.circle(0, 0, 38, INK)


def beacon_head(a):
    with a.around(4):
        a.tube(0, 20, 88, 8, IRON, .66)
        a.plate('M-16 74 L16 74 L12 102 L5 92 L-5 92 L-12 102', CRIMSON, .58, 2.4, .6)
        a.glow(0, 96, 18, HOT)
    a.plate(disc(36, 4), IRON, .6, 3.4, 5)
    a.lamp(0, 0, 15, HOT)


def warden(a, open):
    """Shield bearer: a kite shield of a hull, with an outrigger for each core."""
    with a.half():
        a.plate('M30 -24 L82 -34 L132 -12 L132 8 L82 -12 L30 6', IRON, .52, 3)
        a.neon('M52 -14 L82 -23 L112 -10', FLAME, 2)
        a.tube(20, -80, -56, 10, IRON, .5)
        a.glow(20, -82, 22, FLAME)
        with a.moved(0, 10 * open):
            a.tube(30, 20, 62, 7, IRON, .62)
            a.line([(25, 61), (35, 61)], FLAME, 3)
    a.plate(across_axis('M0 -56 L54 -68 L58 -10 C54 30 28 58 0 78'), IRON, .42, 3.6, 2)
    with a.half():
        with a.moved(3 * open, 0):
            plate = a.shell('M3 -49 L48 -59 L51 -10 C48 24 26 50 3 67', VIOLET, .56, 3.4, 2, skin=False)
            a.band(plate, 0, 34, -40, 12, ORANGE(.55))
    a.plate(at(0, -12, disc(24, 6)), IRON, .56, 3, 1, skin=False)
    a.lamp(0, -12, 12 + 4 * open, FLAME)


def warden_core(a, whole=True):
    with a.around(4, 45):
        a.plate([(-10, -20), (-6, -40), (6, -40), (10, -20)], ORANGE if whole else IRON, .56, 2.4)
    a.plate(disc(28, 8), IRON, .56 if whole else .34, 3, 1)
    if whole:
        a.lamp(0, 0, 17, FLAME)
    else:
        a.fill([spot((19, 9)[k % 2], 36 * k) for k in range(10)], INK)


def warden_core_broken(a):
    warden_core(a, False)


def star(a, tips, outer, inner, ramp):
    """A star of creased points."""
    with a.around(tips, 180):
        x, y = spot(inner, 180 / tips - 90)
        a.keel([(0, -outer), (x, y), (0, 0)], ramp, .58, 3, .6)


def twins(a, open):
    """Twin star: a five-pointed heart; its two satellites are parts."""
    with a.each('rotate(%g)' % (36 + 14 * open)):
        star(a, 5, 70, 36, IRON)
    star(a, 5, 98, 44, CRIMSON)
    with a.around(5, 180):
        a.neon([(0, -40), (0, -66)], HOT, 2)
    a.plate(disc(30, 10), IRON, .52, 3.4, 1, skin=False)
    a.lamp(0, 0, 16 + 4 * open, HOT)


def twins_satellite(a):
    star(a, 5, 54, 26, IRON)
    a.plate(disc(19, 10), CRIMSON, .54, 2.6, 1, skin=False)
    a.lamp(0, 0, 9, HOT)


def weaver(a, open):
    """One of the two spiders that hold a thread across the screen: long legs along the edge, its spinneret to the right."""
    with a.each('scale(1 1)', 'scale(1 -1)'):
        for joints in (((-12, 12), (-30, 52), (-22, 98)), ((0, 14), (8, 58), (-2, 106)), ((12, 10), (42, 40), (38, 84))):
            with a.moved(0, 0, 6 * open, joints[0]):
                limb(a, joints, 15, ORANGE, .5)
    with a.each('rotate(-90)'):
        a.plate([(-9, 40), (9, 40), (0, 72)], IRON, .76, 2, .5)
        belly = a.shell(across_axis('M0 -14 L20 -10 L32 16 L14 48 L0 52'), ORANGE, .56, 3.4, 3)
        a.fill('M-11 2 L11 2 L2 18 L9 36 L-9 36 L-2 18', INK)
        a.fold(belly, 0, 0, 270)
        a.keel('M0 -44 L14 -40 L22 -22 L16 -4 L0 -2', IRON, .56, 3, 2)
        a.lamp(0, -22, 10 + 3 * open, HOT)
        a.glow(0, 68, 20, HOT)


def jelly(a, open):
    """Orb carrier: a bell whose arms cradle what grows between them."""
    with a.half():
        for joints, width in ((((58, -34), (84, 6), (80, 50), (56, 84)), 17), (((36, -30), (56, 10), (50, 46), (30, 66)), 13)):
            with a.moved(0, 0, -8 * open, joints[0]):
                limb(a, joints, width, FUCHSIA, .56)
    a.plate(across_axis('M0 -102 C46 -102 76 -72 80 -28 L62 -16 L48 -28 L30 -14 L16 -28 L0 -16'), IRON, .44, 3, 2)
    bell = a.shell(across_axis('M0 -96 C42 -96 68 -70 72 -36 C48 -46 22 -48 0 -48'), INDIGO, .66, 3.4, 2, skin=False)
    a.fold(bell, 0, 0, 270)
    with a.half():
        a.neon('M22 -86 C38 -78 48 -64 50 -52', HOT, 2)
    a.lamp(0, -66, 9 + 2 * open, HOT)


def jelly_orb(a):
    a.circle(0, 0, 88, a.round(*fade(HOT, .8, .7, .6, .4, 0)))
    a.fill([spot((70, 58)[k % 2], 11.25 * k) for k in range(32)], mix(HOT, INK, .85))
    a.circle(0, 0, 55, a.round('#ffffff', '#ffffff', '#ff9ac4', HOT, '#a00a50'))
    with a.around(3):
        a.line(arc(44, 0, 64), '#ffffff', 3, opacity=.8)
    a.glow(0, 0, 88, HOT, .6)


def ripper(a, open):
    """Hunter: a circular saw in a fork, with an engine behind it. The blade is a part."""
    a.tube(0, -104, -80, 12, IRON, .5)
    a.glow(0, -106, 28 + 10 * open, FLAME)
    with a.half():
        with a.moved(0, 0, 14 * open, (14, -64)):
            a.shell('M12 -82 L52 -100 L44 -66 L14 -50', ORANGE, .5, 2.6)
    arm = a.keel('M0 -88 L20 -82 L24 -54 L13 -30 L13 4 L0 16', ORANGE, .58, 3, 2)
    for y in (-42, -26):
        a.band(arm, 0, y, 0, 6, INK)
    a.lamp(0, -64, 9 + 3 * open, FLAME)
    a.plate(disc(10, 6), IRON, .66, 2, 1, skin=False)


def ripper_blade(a):
    teeth = [point for k in range(14) for point in (spot(47, 360 * k / 14), spot(64, 360 * k / 14 + 3))]
    a.plate(teeth, IRON, .8, 2, .4)
    a.plate(disc(38), IRON, .5, 2.4, skin=False)
    with a.around(3):
        a.neon(arc(28, 0, 66), FLAME, 2.4)


def scarab(a, open):
    """Counter bug: a round back, and two arms that spread its shield."""
    with a.half():
        for joints in (((40, -40), (70, -62), (68, -90)), ((50, -10), (82, -20), (94, -48))):
            limb(a, joints, 15)
        with a.moved(0, 0, -18 * open, (36, 24)):
            limb(a, [(34, 20), (72, 34), (70, 70), (38, 94)], 20, FUCHSIA, .56)
            a.lamp(70, 38, 5, HOT)
    a.plate(at(0, -20, disc(60)), IRON, .4, 3.6)
    with a.half():
        with a.moved(0, 0, -7 * open, (4, -74)):
            back = a.shell('M3 -74 C34 -72 54 -48 54 -20 C54 -6 48 6 42 12 L3 4', FUCHSIA, .5, 3.6, 2, skin=False)
            a.fold(back, 28, -30, 80, .22)
            a.seam('M16 -62 C26 -44 28 -22 24 -2', 1.8)
    a.keel('M0 6 L36 14 L32 40 L22 46 L24 62 L12 54 L8 70 L0 60', IRON, .58, 3, 1)
    a.lamp(0, 30, 11 + 3 * open, HOT)


def serpent(a, open):
    """The snake's head: a cobra's hood and two fangs. Its segments are parts."""
    with a.half():
        with a.moved(0, 0, -10 * open, (14, 30)):
            a.plate('M6 -78 L40 -66 L78 -72 L66 -42 L82 -26 L60 -6 L62 14 L14 40', IRON, .44, 3)
            hood = a.shell('M12 -68 L40 -58 L66 -62 L57 -40 L70 -27 L52 -9 L53 10 L14 30', ORANGE, .52, 3, skin=False)
            a.fold(hood, 14, 0, -34, .25)
        with a.moved(0, 0, -22 * open, (18, 44)):
            limb(a, [(20, 38), (28, 66), (12, 98)], 17, IRON, .8)
    a.keel('M0 -72 L18 -60 L32 -10 L30 34 L14 68 L0 72', CRIMSON, .54, 3.6, 3)
    for y in (-46, -28):
        a.seam([(-16, y), (0, y + 10), (16, y)], 2)
    a.lamp(0, 18, 12 + 4 * open, FLAME)


def serpent_segment(a):
    a.tube(0, -76, 76, 11, IRON, .5)
    with a.half():
        a.plate('M24 -22 L66 -44 L54 0 L28 24', ORANGE, .52, 2.6)
    a.keel('M0 -46 L26 -54 L40 -10 L30 34 L0 58', IRON, .44, 3, 3)
    a.keel('M0 -38 L22 -45 L33 -10 L24 29 L0 49', CRIMSON, .54, 3, 3, skin=False)
    a.lamp(0, 0, 9, FLAME)


def quiver(a, open):
    """Missile boat: two racks on a crossbeam; the warheads slide out."""
    a.plate([(-60, -34), (60, -34), (60, -4), (-60, -4)], IRON, .46, 3)
    with a.half():
        a.tube(66, -88, -62, 14, IRON, .46)
        a.glow(66, -90, 28, FLAME)
        for x in (48, 66, 84):
            with a.moved(x, 16 * open + (8 if x == 66 else 0)):
                a.keel('M0 10 L7 10 L7 42 L0 58', ORANGE, .66, 1.8)
        a.plate('M34 -58 L44 -70 L90 -70 L100 -58 L100 30 L34 30', IRON, .42, 3, 2)
        rack = a.shell('M40 -55 L47 -64 L87 -64 L94 -55 L94 16 L40 16', VIOLET, .52, 3, 2, skin=False)
        for x in (57, 76):
            a.band(rack, x, 0, 90, 3, VIOLET(.15))
        a.neon([(44, 23), (90, 23)], FLAME, 2)
    a.keel('M0 -58 L16 -50 L24 -18 L16 18 L0 32', VIOLET, .62, 3, 2)
    a.lamp(0, -16, 11 + 3 * open, FLAME)


def part(draw, *size):
    a = Art('part_' + draw.__name__, *size, bounce=HOT)
    draw(a)
    a.save()


def still(draw, *size):
    """An enemy that never opens."""
    a = Art('foe_' + draw.__name__, *size, bounce=HOT)
    draw(a, 0)
    a.save()


SIZES = {boulder: (210, 190), geode: (220,), rift: (250, 180), eye: (250, 220), sword: (176, 300),
         cannon: (230,), warden: (280, 210), twins: (210,), weaver: (180, 230), jelly: (200, 220), ripper: (130, 290),
         scarab: (210, 210), serpent: (184, 210), quiver: (214, 240)}
PARTS = {cannon_pod: (70,), cannon_barrel: (100, 216), beacon_head: (232,), warden_core: (120,),
         warden_core_broken: (120,), twins_satellite: (120,), jelly_orb: (180,), ripper_blade: (140,),
         serpent_segment: (146, 166)}

DRAWINGS = [
    *foe_frames(SIZES), *((part, draw, *size) for draw, size in PARTS.items()),
    (still, meteor, 156), (still, pylon, 230, 120), (still, beacon, 172), (still, comet, 130, 300, (-65, -215))]

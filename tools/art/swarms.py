"""Small enemies that come in numbers, and the craft that fly scripted flights. Noses point down.

They are seen at about 70 pixels, so each has one strong outline and few plates. `open` runs from 0 at rest to 1.
"""
from foes import foe_frames, limb
from kit import *


def wisp(a, open):
    """Weaver of the swarm: a crescent head on a whip of a tail."""
    for k, (x, y, size) in enumerate(((7, -64, .55), (-5, -48, .75), (3, -28, 1))):
        with a.moved(x * (1 - 2 * open), y):
            a.keel(at(0, 0, 'M0 -22 L7 -8 L17 -12 L12 8 L0 16', size), FUCHSIA if k % 2 else IRON, .58, 2.4)
    with a.half():
        with a.moved(0, 0, -10 * open, (6, 20)):
            a.plate('M2 -10 C18 -2 34 -8 46 -30 C56 6 36 40 2 50', IRON, .48, 2.6)
            fin = a.shell('M6 -2 C20 4 34 0 44 -14 C46 12 30 34 6 42', FUCHSIA, .62, 2.8)
            a.fold(fin, 6, 24, -32, .25)
    a.keel('M0 -16 L10 -8 L14 20 L8 46 L0 56', IRON, .56, 2.6)
    a.lamp(0, 20, 9 + 2 * open, HOT)


def flea(a, open):
    """Jumper: a wedge between two folded legs."""
    with a.half():
        with a.moved(0, 0, 14 * open, (12, 4)):
            limb(a, [(44, -44), (52, -6), (44, 30)], 13)
            thigh = a.shell('M8 8 L14 -18 L44 -62 L54 -46 L30 4', ORANGE, .52, 3, 2)
            a.fold(thigh, 16, 0, -56, .25)
            a.circle(47, -47, 4.5, INK)
    a.tube(0, -34, -16, 8, IRON, .5)
    a.glow(0, -38, 22, FLAME)
    a.keel('M0 -22 L16 -16 L23 8 L12 40 L0 58', IRON, .54, 3)
    a.keel('M0 24 L13 20 L8 38 L0 52', ORANGE, .62, 2, skin=False)
    a.lamp(0, 4, 9 + 2 * open, FLAME)


def tick(a, open):
    """Armoured one: a square slab behind a riveted plough."""
    with a.half():
        for y in (-34, -12):
            a.plate(at(0, y, 'M36 -7 L58 -9 L62 7 L36 9'), IRON, .6, 2.4)
        a.tube(18, -58, -40, 9, IRON, .5)
        a.glow(18, -58, 14, FLAME)
    a.plate(across_axis('M0 -46 L36 -46 L46 -36 L46 20 L0 24'), IRON, .42, 3, 2)
    with a.half():
        a.shell('M3 -41 L33 -41 L41 -33 L41 4 L20 8 L14 -16 L3 -20', INDIGO, .62, 3, 2)
    a.lamp(0, -2, 9 + 2 * open, FLAME)
    with a.moved(0, 4 * open):
        face = a.keel('M0 20 L56 6 L60 32 L0 54', IRON, .76, 4, 2)
        a.band(face, 0, 0, 90, 12, CRIMSON(.5))
        with a.half():
            for x, y in ((22, 30), (44, 24)):
                a.circle(x, y, 3.4, INK)


def wasp(a, open):
    """It stings back as it dies: a striped belly, held towards the ship."""
    with a.half():
        for turn, shape in ((-8, 'M8 -24 L50 -30 L62 -14 L44 -6'), (10, 'M6 -32 L38 -66 L60 -64 L50 -42')):
            with a.moved(0, 0, turn * open, (8, -28)):
                a.shell(shape, CRIMSON, .6, 2.6, 2)
    a.plate([(-6, 40), (6, 40), (0, 74)], IRON, .8, 1.6, .4)
    a.neon([(0, 48), (0, 64)], HOT, 2)
    a.glow(0, 62, 22 + 10 * open, HOT)
    belly = a.plate(across_axis('M0 -14 C18 -14 25 2 23 16 C21 32 10 44 0 50'), ORANGE, .58, 3)
    for y in (6, 26):
        a.band(belly, 0, y, 0, 9, INK)
    a.fold(belly, 0, 0, 270)
    a.keel('M0 -54 L12 -48 L18 -28 L10 -10 L0 -8', IRON, .56, 2.6)
    a.lamp(0, -30, 8 + 2 * open, HOT)


def spore(a, open):
    """It bursts when it dies: six ripe pods, one for each shot."""
    with a.around(6, 30):
        a.plate([(-6, -20), (0, -60), (6, -20)], IRON, .66, 1.8, .5)
    with a.around(6):
        with a.moved(0, -4 * open):
            a.plate([(-6, -34), (6, -34), (8, -14), (-8, -14)], IRON, .5, 2)
            a.shell(at(0, -43, disc(16)), VIOLET, .6, 3)
            a.lamp(0, -43, 6, HOT)
    a.plate(disc(25, 6), IRON, .52, 3, 2)
    a.lamp(0, 0, 11 + 3 * open, HOT)


def spiderling(a, open):
    """A spider's young: all legs."""
    with a.half():
        for joints, turn in ((((8, -8), (34, -36), (38, -62)), 6), (((10, 0), (44, -12), (64, -30)), -6),
                             (((10, 8), (44, 18), (62, 42)), 8), (((6, 14), (26, 38), (22, 64)), -12)):
            with a.moved(0, 0, turn * open, joints[0]):
                limb(a, joints, 14, CRIMSON, .56)
    belly = a.shell(at(0, -18, disc(20)), CRIMSON, .5, 3)
    a.band(belly, 0, 0, 90, 7, INK)
    a.keel('M0 -8 L14 -4 L18 12 L9 28 L0 30', IRON, .56, 2.6)
    a.lamp(0, 11, 8 + 2 * open, HOT)


def hatchling(a, open):
    """The clan-war spider's young, still in half of its egg."""
    with a.half():
        for joints in (((16, 10), (48, 4), (62, 30)), ((14, 20), (38, 34), (40, 62))):
            with a.moved(0, 0, -12 * open, joints[0]):
                limb(a, joints, 15)
    a.keel('M0 -10 L22 -6 L24 20 L12 40 L0 44', IRON, .54, 3)
    with a.moved(0, -5 * open):
        egg = a.shell(across_axis('M0 -62 C22 -62 36 -32 34 2 L24 -10 L16 6 L8 -8 L0 4'), FUCHSIA, .66, 3, 1)
        a.fold(egg, 0, 0, 270)
        a.neon('M-6 -52 L4 -40 L-4 -30 L6 -20', HOT, 1.8)
    a.lamp(0, 21, 9 + 2 * open, HOT)


def mule(a, open):
    """Unarmed freighter: a spine with six crates."""
    with a.half():
        a.tube(16, -104, -80, 11, IRON, .5)
        a.glow(16, -106, 24, FLAME)
        for y in (-56, -14, 28):
            with a.moved(4 * open, y):
                a.plate([(10, -19), (58, -19), (58, 19), (10, 19)], IRON, .42, 2.4, 3)
                crate = a.shell([(17, -15), (54, -15), (54, 15), (17, 15)], ORANGE, .56, 2.6, 2, skin=False)
                for x in (28, 43):
                    a.band(crate, x, 0, 90, 3.5, ORANGE(.2))
    a.keel('M0 -88 L26 -86 L26 -76 L13 -70 L13 52 L0 52', IRON, .56, 3, 2)
    a.neon([(0, -62), (0, 36)], FLAME, 2)
    a.keel('M0 48 L26 52 L32 72 L16 96 L0 100', VIOLET, .56, 3.4, 3)
    a.lamp(0, 73, 9, FLAME)


def courier(a, open):
    """Scripted flyer: a ring wing round a slim hull."""
    with a.half():
        a.plate([(6, -12), (48, -22), (48, -8), (6, 8)], IRON, .5, 2.4)
        with a.moved(4 * open, 0):
            a.plate(at(0, -10, sector(40, 62, -68, 62, 12)), IRON, .46, 2.6)
            wing = a.shell(at(0, -10, sector(44, 58, -62, 56, 12)), VIOLET, .62, 2.4, skin=False)
            a.band(wing, 0, -12, 0, 12, FUCHSIA(.7))
            a.plate('M18 24 L32 42 L16 66', VIOLET, .5, 2)
    a.tube(0, -66, -44, 9, IRON, .5)
    a.glow(0, -70, 26, HOT)
    a.keel('M0 -52 L12 -44 L16 0 L8 50 L0 78', FUCHSIA, .58, 2.8)
    a.lamp(0, -8, 9 + 2 * open, HOT)


def corsair(a, open):
    """Scripted gunship: wings swept forward to two guns."""
    with a.half():
        a.plate('M8 -50 L34 -88 L42 -84 L32 -40', CRIMSON, .46, 2.4)
        with a.moved(0, 8 * open):
            a.tube(84, 20, 78, 6, IRON, .62)
            a.line([(80, 77), (88, 77)], FLAME, 3)
            a.glow(84, 78, 16, FLAME)
        a.plate('M10 -54 L46 -44 L98 14 L96 54 L70 30 L12 4', IRON, .44, 3)
        wing = a.shell('M16 -46 L44 -37 L91 16 L90 40 L70 22 L16 -4', INDIGO, .62, 3)
        a.band(wing, 58, 0, 126, 13, CRIMSON(.55))
        a.fold(wing, 16, -24, 38, .25)
    a.tube(0, -80, -56, 12, IRON, .5)
    a.glow(0, -82, 30, FLAME)
    a.keel('M0 -64 L16 -58 L24 -16 L16 26 L0 50', CRIMSON, .56, 3.2, 2)
    a.lamp(0, -12, 11 + 3 * open, FLAME)


def chevrons(stripes):
    """The badge above an enemy that has a later attack: one for the second, two for the third."""
    a = Art('part_chevrons_%d' % stripes, 72, 64)
    for k in range(stripes):
        y = 13 * k - 6 * (stripes - 1)
        a.neon([(-17, y - 6), (0, y + 5), (17, y - 6)], HOT, 3)
    a.save()


SIZES = {wisp: (124, 170), flea: (144, 140), tick: (140, 150), wasp: (144, 196), spore: (144,), spiderling: (148,),
         hatchling: (148,), mule: (140, 264), courier: (150, 200), corsair: (214, 230)}

DRAWINGS = [*foe_frames(SIZES), (chevrons, 1), (chevrons, 2)]

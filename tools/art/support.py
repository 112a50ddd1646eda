"""Wingmen and wings, in the ships' materials, and what they fire. As on the ships, a rank adds colour and parts."""
import random

from effects import WHITE, light
from kit import *
from ships import heart, prong


# ---- what all wingmen share

def pinion(a, rank, blade, panel, tube=None):
    """A white wing with a panel in the rank's colour; from rank B on a tube of light lies in the panel."""
    a.plate(blade, ICE, .76, 2.4, paint=a.slant(0, .3, 1, .7, ICE(.56), ICE(.98), ICE(.84)))
    a.shell(panel, rank.trim, .56, 1.8)
    if tube and rank.level > 0:
        a.neon(tube, rank.light, 1.5)


def barrel(a, rank, x, top, low, r):
    a.tube(x, top, low, r, rank.frame, .56)
    a.tube(x, top, top + r * 1.6, r * 1.25, rank.trim)


def body(a, rank, half, stone, tail):
    """The white body on its frame, with the stone at `stone` and the engine at `tail`."""
    a.tube(0, tail - 8, tail + 8, 8, STEEL, foot=6)
    a.line([(-4, tail + 7), (4, tail + 7)], '#c9f6ff', 2.4)
    a.glow(0, tail + 10, 16, CYAN)
    a.keel([(x * 1.3, y) for x, y in points(half)], rank.frame, .44, 2)
    a.keel(half, ICE, .76, 2.4, 2)
    heart(a, rank, stone, .74)


# ---- the wingmen, each drawn from its lowest part to its highest

def wren(a, rank):
    """Round and stubby, behind one thick rotary gun."""
    with a.half():
        if rank.level > 3:
            prong(a, rank, 46, -46, 8, 9)
        a.plate('M3 28 L16 28 L26 58 L14 64 L3 48', rank.trim, .44, 2)
        if rank.level > 1:
            a.plate('M22 20 L50 22 L56 46 L44 42 L40 52 L24 40', rank.frame, .5, 2)
        pinion(a, rank, 'M14 -18 C40 -26 60 -8 60 26 C48 22 36 26 16 32', 'M28 -8 C42 -10 51 2 52 15 L28 19',
               'M34 -1 C40 0 44 4 45 10')
        if rank.level > 2:
            barrel(a, rank, 24, -42, -14, 4)
        a.tube(7, -62, -14, 4, rank.frame, .56)
    a.tube(0, -66, -14, 4.4, rank.frame, .66)
    a.tube(0, -56, -47, 14, rank.trim)
    body(a, rank, 'M0 -32 C14 -32 21 -16 21 2 C21 20 12 36 0 40', 2, 42)


def swift(a, rank):
    """Two sickles and a forked tail, with a ball turret for a nose."""
    with a.half():
        a.plate('M2 20 L12 20 L22 72 L12 58 L2 42', rank.trim, .46, 1.8)
        if rank.level > 3:
            a.plate('M22 -26 L34 -58 L40 -62 L42 -16', rank.trim, .54, 2)
        if rank.level > 1:
            a.plate('M14 -2 C34 2 46 22 48 58 C38 36 28 26 12 22', rank.frame, .5, 2)
        if rank.level > 2:
            a.plate('M46 -16 L64 -34 L70 -34 L62 10', ICE, .62, 2)
        pinion(a, rank, 'M8 -32 C46 -34 70 4 70 54 C58 22 40 6 10 6', 'M22 -21 C42 -19 54 -2 60 18 C48 4 36 -2 22 -3',
               'M28 -13 C38 -11 44 -7 49 0')
    body(a, rank, 'M0 -40 C8 -36 14 -20 14 -2 L9 26 L0 36', 2, 34)
    barrel(a, rank, 0, -70, -40, 4)
    a.plate(at(0, -36, disc(14)), rank.frame, .5, 2.4)
    a.lamp(0, -36, 6, CYAN)


def heron(a, rank):
    """A long neck that ends in a lens, and straight, narrow wings."""
    with a.half():
        a.plate('M5 36 L13 36 L17 66 L12 74 L7 62', rank.trim, .46, 1.8)
        if rank.level > 1:
            a.plate('M12 24 L52 32 L46 46 L12 42', rank.frame, .5, 2)
        if rank.level > 3:
            prong(a, rank, 34, -38, 14, 8)
        pinion(a, rank, 'M8 2 L58 8 L64 28 L10 34', 'M22 11 L52 14 L55 23 L22 26', 'M28 18 L48 19')
        a.plate('M56 %d L61 %d L67 4 L68 34 L62 48 L56 32' % ((-14, -34) if rank.level > 2 else (2, -8)),
                rank.trim, .54, 1.8)
        a.plate('M4 -34 L13 -44 L12 -62 L7 -74 L6 -52', ICE, .7, 1.6)
    a.tube(0, -50, 0, 5.5, rank.frame, .56)
    for y in (-32, -22):
        a.tube(0, y, y + 5, 9, rank.trim)
    a.lamp(0, -50, 5.5, CYAN)
    body(a, rank, 'M0 -16 L9 -10 L15 14 L11 38 L0 48', 16, 46)


def magpie(a, rank):
    """Two heavy guns on broad shoulders, and a long tail."""
    a.keel('M0 20 L9 24 L15 56 L0 76', rank.trim, .46, 2)
    with a.half():
        if rank.level > 1:
            a.plate('M18 20 L52 24 L48 52 L36 42 L28 52 L18 38', rank.frame, .5, 2)
        if rank.level > 3:
            prong(a, rank, 58, -50, 4, 8)
        if rank.level > 2:
            barrel(a, rank, 41, -42, -10, 4)
        pinion(a, rank, 'M10 -16 L46 -20 L66 0 L62 32 L44 22 L10 28', 'M38 -11 L44 -12 L58 3 L56 20 L38 12',
               'M45 -2 L51 4 L50 11')
        barrel(a, rank, 24, -66, -10, 6)
        a.plate('M14 -22 L18 -30 L30 -30 L34 -22 L33 24 L24 32 L15 24', ICE, .64, 2, 2,
                a.across(ICE(.4), ICE(.94), ICE(.66), ICE(.3)))
        a.rect(15.5, -12, 17, 7, 0, a.across(rank.trim(.3), rank.trim(.7), rank.trim(.26)))
    body(a, rank, 'M0 -34 L8 -24 L12 0 L9 24 L0 32', 0, 30)


def merlin(a, rank):
    """An arrowhead with missiles under its wings."""
    def missile(x, top):
        a.tube(x, top + 12, top + 56, 5.5, ICE, .6)
        a.plate([(x - 5.5, top + 13), (x - 4, top + 5), (x, top - 2), (x + 4, top + 5), (x + 5.5, top + 13)],
                rank.trim, .6, 1.4)

    with a.half():
        a.plate('M4 34 L18 36 L28 62 L18 64 L4 50', rank.trim, .44, 1.8)
        if rank.level > 3:
            missile(60, -18)
        if rank.level > 1:
            a.plate('M24 32 L60 42 L58 60 L30 48', rank.frame, .5, 2)
        missile(45, -34)
        missile(29, -50)
        pinion(a, rank, 'M8 -26 L68 26 L70 50 L46 36 L10 40', 'M23 -2 L60 29 L61 37 L46 29 L23 31',
               'M29 12 L44 23')
        if rank.level > 2:
            a.plate('M8 -52 L22 -34 L22 -26 L8 -30', rank.trim, .54, 1.6)
    body(a, rank, 'M0 -68 L7 -50 L13 -10 L14 26 L8 42 L0 46', 8, 44)
    a.plate(across_axis('M0 -52 L4 -42 L5 -24 L0 -20'), rank.trim, .56, 1.2, skin=False)


def petrel(a, rank):
    """Bent wings, and three barrels spread like a fan."""
    with a.half():
        a.plate('M2 30 L14 28 L24 56 L2 64', rank.trim, .44, 1.8)
        if rank.level > 1:
            a.plate('M16 14 L42 6 L52 52 L40 38 L32 44', rank.frame, .5, 2)
        if rank.level > 3:
            prong(a, rank, 62, -44, 10, 8)
        if rank.level > 2:
            with a.moved(0, 0, 44, (0, 0)):
                barrel(a, rank, 0, -60, -14, 4)
        with a.moved(0, 0, 22, (0, 0)):
            a.tube(0, -60, -14, 6.5, rank.frame, .56, 3.5)
            a.tube(0, -62, -54, 8, rank.trim)
        pinion(a, rank, 'M10 -2 L42 -24 L58 -10 L72 50 L46 8 L12 28', 'M25 -3 L42 -15 L52 -6 L58 18 L47 0 L25 13',
               'M31 1 L43 -7 L49 -2')
    a.tube(0, -66, -14, 7, rank.frame, .6, 4)
    a.tube(0, -68, -59, 8.5, rank.trim)
    body(a, rank, 'M0 -26 L15 -22 L18 -6 L13 24 L0 40', 4, 40)


def shrike(a, rank):
    """Two claws, thrown forward, that hold the blade of lightning between them."""
    with a.half():
        a.plate('M4 34 L16 34 L34 68 L22 64 L4 52', rank.trim, .44, 1.8)
        if rank.level > 3:
            a.plate('M44 6 L62 -14 L66 -52 L73 -8 L54 26', ICE, .62, 2)
        if rank.level > 1:
            a.plate('M20 20 L50 8 L68 44 L44 34 L22 42', rank.frame, .5, 2)
        if rank.level > 2:
            a.plate('M10 -4 L13 -34 L17 -46 L22 -30 L24 4', rank.trim, .56, 1.6)
        pinion(a, rank, 'M10 8 C34 2 42 -28 22 -72 C58 -46 64 0 44 24 C36 34 24 38 10 38',
               'M24 14 C40 4 45 -16 40 -40 C52 -18 50 4 40 17 C36 22 30 26 24 28', 'M34 14 C42 6 46 -6 45 -16')
    a.plate(across_axis('M0 -44 L7 -20 L5 0 L0 0'), Ramp('#0a3a8a', '#3a9cf0', '#a8e6ff', '#f0fcff'), .7, 2, .6)
    a.glow(0, -26, 30, CYAN, .7)
    body(a, rank, 'M0 -8 L12 -12 L16 12 L11 38 L0 48', 16, 46)


# By the numbers that the game gives them.
WINGMEN = {1: wren, 2: swift, 3: heron, 4: magpie, 5: merlin, 6: petrel, 7: shrike}


def wingman(draw, rank):
    a = Art('wingman_%s_%s' % (draw.__name__, rank.name), 160, scale=1.5)
    draw(a, rank)
    a.save(2.6)


# ---- wings. They are drawn in the ships' units: a ship covers the middle up to 125, and the wingmen fly at 180, 75.

def vane(a, rank, shape):
    """A blade of light, edged in the rank's colour. It is blue at every rank, so that enemy shots show against it."""
    a.fill(shape, a.down((0, '#8fe6ff', .5 + .06 * rank.level), (.45, '#2a7bff', .56), (1, '#1545d8', .4)))
    a.line(shape, mix(rank.light, WHITE, .2), 2.6, True, opacity=.9)
    a.mark('path', 'light', d=path(shape), fill='#2a8cff', stroke='#2a8cff', stroke_width=12, opacity=.12)


def harness(a, rank):
    """The clasp that lies under the ship, and is seen only in menus."""
    a.keel('M0 -62 L20 -44 L34 -6 L26 44 L0 84', rank.frame, .44, 3.4)
    a.keel('M0 -50 L14 -36 L25 -4 L18 38 L0 68', ICE, .76, 3.4, 3)
    heart(a, rank, 2, 1.5)


def valour(a, rank):
    """Swords, raised in a fan."""
    def sword(angle, length, width):
        with a.moved(26, 24, angle):
            vane(a, rank, [(0, -length), (width, -length + 52), (width * .7, -84), (-width * .7, -84),
                           (-width, -length + 52)])
            face = a.plate([(0, -length + 34), (width * .42, -length + 66), (width * .5, -20), (-width * .5, -20),
                            (-width * .42, -length + 66)], ICE, .76, 3, .8)
            a.fold(face, 0, 0, 270, .24)
            a.shell([(0, -124), (width * .8, -92), (width * .5, -50), (-width * .5, -50), (-width * .8, -92)],
                    rank.trim, .54, 2.6)

    with a.half():
        if rank.level > 3:
            sword(20, 190, 15)
        if rank.level > 2:
            sword(146, 186, 15)
        if rank.level > 0:
            sword(80, 186, 17)
        sword(166, 176 if rank.level > 1 else 150, 14)
        sword(60, 212, 20)
        sword(39, 240 if rank.level > 1 else 222, 22)
        a.plate('M14 -34 L56 -48 L84 -8 L70 34 L44 72 L14 60', rank.frame, .46, 3.4)
        a.plate('M22 -22 L52 -34 L70 -6 L58 26 L22 44', ICE, .7, 3)
        a.neon('M50 -18 L58 -5 L50 18', rank.light, 2.6)
    harness(a, rank)


def mercy(a, rank):
    """Arched wings with soft feathers."""
    def feather(x, y, angle, length, width):
        with a.moved(x, y, angle):
            half = 'M0 0 C%g %g %g %g 0 %g' % (width, length * .2, width * 1.5, length * .7, length)
            vane(a, rank, across_axis(half))
            a.line([(0, 8), (0, length * .74)], WHITE, 2.4, opacity=.8)

    with a.half():
        if rank.level > 2:
            feather(24, 50, -27, 150, 19)
        feather(8, 56, -9, 150 if rank.level > 1 else 124, 19)
        if rank.level > 3:
            feather(138, -128, -122, 84, 15)
        if rank.level > 0:
            feather(142, -122, -86, 74, 16)
        for k, (x, y, length) in enumerate(((48, -20, 96), (70, -44, 108), (92, -68, 122), (112, -90, 134),
                                            (128, -108, 124), (140, -118, 92))):
            feather(x, y, -10 - 4 * k - 1.2 * k * k, length, 20)
        a.plate('M14 -16 C50 -30 60 -100 116 -128 L160 -140 C150 -96 104 -36 20 44', rank.frame, .44, 3)
        a.plate('M14 -30 C48 -44 52 -116 112 -142 C134 -150 160 -150 186 -164 C176 -130 152 -116 132 -106 '
                'C128 -88 116 -78 102 -72 C98 -52 86 -42 72 -36 C66 -8 44 14 16 26', ICE, .78, 3.4,
                paint=a.slant(0, 1, 1, 0, ICE(.56), ICE(.98), ICE(.8)))
        a.shell('M44 -30 C66 -60 74 -108 116 -128 L152 -137 C112 -116 88 -76 58 -30 L42 -12', rank.trim, .56, 2.4)
        if rank.level > 0:
            a.neon('M62 -50 C76 -80 88 -106 116 -122', rank.light, 2.2)
    harness(a, rank)


def resolve(a, rank):
    """Shields on a broken ring."""
    def shield(start, end, outer):
        middle = (start + end) / 2
        left, right = arc(outer - 24, start + 2, middle - 6, 4), arc(outer - 24, middle + 6, end - 2, 4)
        vane(a, rank, arc(150, end, start) + left + [spot(outer, middle)] + right)
        a.plate(sector(134, 162, start, end, 12), ICE, .74, 3.4, paint=a.slant(0, 0, 1, 1, ICE(.96), ICE(.66)))
        a.shell(sector(141, 156, start + 6, end - 6), rank.trim, .56, 2)
        if rank.level > 0:
            a.neon(arc(148.5, start + 10, end - 10), rank.light, 2.2)

    with a.half():
        a.line(arc(146, -70, 90, 40), rank.light, 3, opacity=.55)
        for angle in (-26, 62) + (-62,) * (rank.level > 1):
            with a.moved(0, 0, angle):
                a.plate('M20 -13 L110 -7 L140 -12 L140 12 L110 7 L20 13', rank.frame, .5, 3)
                a.neon('M84 0 L124 0', rank.light, 2)
        a.plate(sector(56, 80, -66, 78, 16), ICE, .66, 3)
        a.shell(sector(53, 84, -12, 30), rank.trim, .52, 2.6)
        if rank.level > 3:
            with a.moved(0, 0, 42):
                prong(a, rank, 0, -226, -150, 15)
        if rank.level > 1:
            shield(-76, -51, 198)
        shield(-47, -3, 214 if rank.level > 2 else 202)
        shield(44, 84, 210 if rank.level > 2 else 200)
    harness(a, rank)


WINGS = {1: valour, 2: mercy, 3: resolve}


def wing(draw, rank):
    """Fits the same box as a ship, so that menus show both alike; a fight enlarges it again."""
    a = Art('wing_%s_%s' % (draw.__name__, rank.name), 276, scale=1.3)
    with a.each('scale(.62)'):
        draw(a, rank)
    a.save(3.4)


# ---- what they fire

def blade(number):
    """The blade of lightning, 350 long from its hilt at zero; the three drawings flicker in turn."""
    a, rnd = light('blade_%d' % number, 110, 400, (-55, -366)), random.Random(70 + number)
    outline = across_axis('M0 -350 L11 -320 L25 -30 L20 4 L0 14')
    a.haze(0, -150, 215, shine('#1557ff', .7), 90, .25)
    a.fill(outline, a.down(*fade('#2a8cff', .5, .4, .5)))
    a.fill([(x * .3, y) for x, y in outline], a.down(*fade('#bff4ff', .9, .6, .9)))
    for _ in range(2):
        heights = sorted(rnd.uniform(12, 335) for _ in range(13))
        course = [(rnd.uniform(-1, 1) * (32 - y / 16), -y) for y in heights]
        for width, colour, opacity in ((7, '#2aa0ff', .3), (1.8, WHITE, .8)):
            a.line([(0, 0), *course, (0, -346)], colour, width, opacity=opacity)
    a.save()


def bird(number):
    """One of the flock, in three beats of its wings."""
    a = light('bird_%d' % number, 110, 96)
    reach, sweep = ((48, -20), (50, 4), (38, 26))[number - 1]
    a.circle(0, 0, 46, a.round(*shine('#1f6bff', .8)))
    with a.half():
        spread = 'M3 -12 Q22 %g %g %g Q26 %g 4 10' % (sweep * .4 - 24, reach, sweep, sweep * .4 + 6)
        a.fill(spread, a.across(*fade('#7fe4ff', 1, .8, .6)), stroke='#3fb4ff', stroke_width=2)
        a.fill('M0 10 L5 12 L13 42 L0 26', a.down(*fade('#7fe4ff', 1, .3)))
    a.fill(across_axis('M0 -30 C7 -20 8 -4 4 14 L0 22'), WHITE)
    a.save()


def ward():
    """The ring that stops shots: a rim of plates, clear inside."""
    a = light('ward', 400)
    a.circle(0, 0, 198, a.round((0, '#2a6aff', 0), (.62, '#2a6aff', .03), (.86, '#2a8cff', .26), (.94, '#7fe4ff', .5),
                                (1, '#2a8cff', 0)))
    with a.around(12):
        a.fill(sector(176, 188, -12, 12), '#9fecff', opacity=.75)
        a.line(arc(162, 6, 24), '#7fe4ff', 2.4, opacity=.6)
        a.fill([spot(170, -4), spot(150, 0), spot(170, 4)], '#7fe4ff', opacity=.5)
    a.save()


def core():
    """Marks a ship's hit box, which is 28 wide. The dark rim sets it off from the white hull."""
    a = Art('core', 72)
    a.circle(0, 0, 17, INK, opacity=.9)
    a.circle(0, 0, 14, a.round(WHITE, WHITE, '#bff8ff', CYAN, '#0c9cff'))
    a.glow(0, 0, 36, CYAN, .7)
    a.save()


DRAWINGS = [
    *((wingman, draw, rank) for draw in WINGMEN.values() for rank in RANKS.values()),
    *((wing, draw, rank) for draw in WINGS.values() for rank in RANKS.values()),
    *((draw, number) for draw in (blade, bird) for number in (1, 2, 3)),
    (ward,), (core,),
]

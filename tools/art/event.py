"""The summer event: its emblem and banner, its goods, and the sea with islands over which its level flies."""
import random

import items
import sky
from items import item
from signs import *

SEA = Ramp('#031626', '#063c54', '#0a7c8c', '#2cc8c0', '#c8fff0')
SAND = Ramp('#3c3424', '#7c6c48', '#c4ac74', '#f0dca4', '#fffae6')
LEAF = Ramp('#021c18', '#08442c', '#167444', '#4cb060', '#c0f0a0')
CORAL = Ramp('#4a0c24', '#b02c4c', '#ff6a70', '#ffb0a0', '#fff0e8')
SUNSET = ('#1c1c64', '#6c2c8c', '#e0508c', '#ff9a5c', '#ffd878')
DUSK = '#0c0a2c'  # what stands against the sunset


# ---- the sunset

def frond(length, droop):
    """A leaf that leaves zero to the right and hangs down by droop, with a feathered lower edge."""
    rib = [bend([(0, 0), (length * .5, -length * .34), (length, droop)], k / 10) for k in range(11)]
    edge = [(x - length * .05 * (k % 2), y + length * math.sin(math.pi * k / 10) * (.2 if k % 2 else .09))
            for k, (x, y) in enumerate(rib)]
    return rib + edge[::-1]


def palm(a, x, y, height, lean):
    """A palm from the side, standing at x, y."""
    top, girth = (x + lean, y - height), height * .04
    a.fill('M%g %g Q%g %g %g %g L%g %g Q%g %g %g %g' % (
        x - girth * 1.3, y, x - girth, y - height * .6, top[0] - girth * .5, top[1],
        top[0] + girth * .5, top[1], x + girth, y - height * .55, x + girth * 1.3, y), DUSK)
    with a.moved(*top), a.half():
        for turn, length in ((-48, .4), (-14, .52), (24, .46)):
            with a.moved(0, 0, turn):
                a.fill(frond(height * length, height * .08), DUSK)


def setting_sun(a, x, horizon, r):
    a.haze(x, horizon - r * .3, r * 1.5, fade('#ffd878', .9, .6, .2, 0))
    a.fill(beyond(at(x, horizon - r * .35, disc(r, 60)), 0, horizon, 180), a.down('#fffbe0', '#ffdd66'))


def reflection(a, x, horizon, width, depth):
    for k, share in enumerate((1, .7, .84, .46, .56, .26)):
        reach = width * share / 2
        a.rect(x - reach + (k % 2 - .5) * width * .08, horizon + depth * (k + .3) / 6.4, 2 * reach, depth / 15,
               depth / 30, '#ffdd88', opacity=.9 - k * .1)


def emblem():
    a = Art('event_emblem', 160, bounce=GOLD(.3))
    with a.around(12):
        a.plate('M-13 -60 L0 -76 L13 -60', GOLD, .66, 2, 2)
    a.plate(disc(64, 60), GOLD, .6, 4)
    a.circle(0, 0, 56, a.down(*SUNSET[1:], SUNSET[-1]), stroke=INK, stroke_width=2)
    setting_sun(a, 12, 16, 24)
    a.fill(beyond(disc(55, 60), 0, 16, 0), a.down(SEA(.7), SEA(.35)))
    reflection(a, 12, 17, 44, 30)
    a.fill('M-51 21 Q-34 8 -8 24 Q-26 31 -47 28', DUSK)
    palm(a, -30, 20, 46, 10)
    a.save(2.6)


def banner():
    """The middle of its left half is calm, for words."""
    a, rnd = Art('event_banner', 664, 200, (0, 0)), random.Random(4)
    corners = ((639, 175), (25, 175), (25, 25), (639, 25))
    frame = [point for k, (x, y) in enumerate(corners) for point in at(x, y, arc(24, 90 * k, 90 * k + 90))]
    horizon = 138
    a.fill(beyond(frame, 0, horizon, 180), a.down(*SUNSET))
    for _ in range(26):
        a.circle(rnd.uniform(20, 640), rnd.uniform(8, 50), rnd.choice([.6, .9, 1.3]), '#ffffff', opacity=.6)
    setting_sun(a, 470, horizon, 60)
    for x, y, width in ((360, 92, 120), (410, 104, 70), (520, 66, 90), (250, 116, 110)):
        a.rect(x, y, width, 5, 2.5, a.across(*fade('#ffd0c0', 0, .7, 0)))
    a.fill(beyond(frame, 0, horizon, 0), a.down(SEA(.66), SEA(.42), SEA(.2)))
    reflection(a, 470, horizon + 1, 120, 56)
    for _ in range(22):
        a.rect(rnd.uniform(20, 380), rnd.uniform(horizon + 5, 190), rnd.uniform(14, 46), 1.6, .8, SEA(.85), opacity=.3)
    a.fill('M290 139 Q320 122 344 132 Q360 126 384 139', '#3c2468')
    a.fill('M520 164 Q570 134 662 140 L662 170 Q590 174 520 164', DUSK)
    palm(a, 606, 150, 104, -22)
    palm(a, 626, 150, 58, 4)
    a.fill(frame, a.across(*fade('#0a0c34', .72, .5, 0, 0)))
    a.line(frame, '#ffd0a0', 1.5, True, opacity=.5)
    a.save()


# ---- goods

def ticket(name, ramp):
    a = item(name, bounce=ramp(.4))
    with a.moved(0, 0, -14):
        side = [(43, -27), *at(43, 0, arc(8, 270, 90, 8)), (43, 27)]
        a.plate(side + [(-x, -y) for x, y in side], ramp, .6, 2.6, 3)
        for y in range(-20, 20, 9):
            a.rect(21, y, 2.4, 5, 1, '#ffffff', opacity=.8)
        with a.moved(-8, 0):
            with a.around(8):
                a.fill('M-4 -13 L0 -21 L4 -13', GOLD(.85))
            a.circle(0, 0, 11, a.down(GOLD(.95), GOLD(.55)), stroke=ramp(.25), stroke_width=1.4)
    a.save(2.6)


def ice_cream():
    a = item('IceCream', bounce=CORAL(.4))
    with a.moved(0, 0, 14):
        a.plate('M-21 0 L21 0 L0 48', GOLD, .56, 2.4, 3)
        with a.half():
            a.seam('M-14 8 L7 26')
            a.seam('M0 6 L12 16')
        for x, y, r, ramp in ((0, -26, 18, ICE), (-12, -6, 17, MINT), (12, -6, 17, CORAL)):
            a.plate(at(x, y, disc(r)), ramp, .68, 3)
            a.line(at(x, y, arc(r - 6, 200, 260)), '#ffffff', 2.6, opacity=.8)
    a.save(2.6)


def gift_box(number, paper, ribbon):
    """The dearer the box, the larger."""
    a = Art('event_box_%d' % number, 170, bounce=paper(.3))
    with a.each('scale(%g)' % (.76 + .08 * number)):
        with a.half():
            a.plate('M2 -38 C14 -84 62 -78 48 -52 Q38 -38 2 -36', ribbon, .66, 3)
            a.fill('M14 -44 C22 -66 44 -66 38 -54 Q32 -46 14 -44', ribbon(.25))
        body = a.plate([(-58, -14), (58, -14), (54, 74), (-54, 74)], paper, .5, 4, 6)
        for x in range(-75, 90, 30):
            a.band(body, x, 30, 60, 10, paper(.68))
        a.band(body, 0, 0, 90, 24, a.down(ribbon(.4), ribbon(.66)))
        lid = a.plate([(-68, -40), (68, -40), (68, -8), (-68, -8)], paper, .62, 4, 6)
        a.band(lid, 0, 0, 90, 26, a.down(ribbon(.85), ribbon(.6)))
        a.plate(at(0, -42, disc(10)), ribbon, .7, 2.4)
        a.place(parts(emblem)[0], 0, 32, 68)
    a.save()


def circuit_heap(rows):
    a, (circuit,) = Art('heap_circuit_%d' % rows, 190, 170), parts(items.circuit)
    size = (112, 92, 76, 66, 58)[rows - 1]
    for row in range(rows):
        for k in range(row + 1):
            a.place(circuit, (k - row / 2) * size * .54, (row - (rows - 1) / 2) * size * .46, size, (k + row) % 3 * 14 - 14)
    a.save()


# ---- the level's sea, from above at dusk

def swell(name, seed, count, colour, strength, length):
    """Crests of waves, thinner in the middle where shots fly."""
    a, rnd = sky.layer(name, add=True, scale=.6), random.Random(seed)
    for _ in range(count):
        x, y, reach = rnd.uniform(0, sky.WIDTH), rnd.uniform(0, sky.HEIGHT), length * rnd.uniform(.4, 1)
        side = .4 + .6 * sky.edge(x)
        paint = a.across(*fade(colour, 0, round(strength * side * rnd.choice([.5, 1]), 2), 0))
        for row in sky.repeats(y, length):
            a.fill(at(x, row, 'M-10 0 Q-5 1.4 0 -1.6 Q5 1.4 10 0 Q5 2.4 0 -.3 Q-5 2.4 -10 0', reach / 10), paint)
    a.save()


def coast(seed, r):
    """A closed, uneven outline."""
    rnd = random.Random(seed)
    waves = [(k, rnd.uniform(0, 7), size) for k, size in ((2, .16), (3, .13), (5, .06), (8, .025))]
    return [spot(r * (1 + sum(size * math.sin(k * math.radians(angle) + shift) for k, shift, size in waves)), angle)
            for angle in range(0, 360, 4)]


def palm_crown(a, x, y, r, rnd):
    a.haze(x + r * .4, y + r * .6, r * 1.1, fade(INK, .5, .35, 0))
    with a.moved(x, y, rnd.uniform(0, 60)):
        for start, size, tone in ((26, 1, .3), (0, .85, rnd.uniform(.45, .62))):
            with a.around(7, start):
                a.fill(at(0, 0, 'M0 0 Q4 -3.4 10 1 Q5 1.6 0 0', r * size / 10), LEAF(tone))


def island(number, r, lagoon=0.):
    """Shallows, surf, a beach and palms. An atoll holds a lagoon of this share of its size."""
    a, rnd = Art('island_%d' % number, round(r * 4.6), scale=.7), random.Random(number)
    shore = coast(number, r)
    for k in range(22):
        a.fill(at(0, 0, shore, 1.68 - k * .031), SEA(.45 + k * .014), opacity=.035 + k * .004)
    for scale, opacity in ((1.24, .1), (1.13, .2), (1.04, .5)):
        a.line(at(0, 0, shore, scale), SEA(1), 2, True, opacity=opacity)
    for scale, tone in ((1, .36), (.96, .5), (.88, .56)):
        a.fill(at(0, 0, shore, scale), SAND(tone))
    for scale, tone in ((.8, .3), (.72, .22)):
        a.fill(at(0, 0, shore, scale), LEAF(tone))
    if lagoon:
        a.fill(at(0, 0, shore, lagoon + .1), SAND(.52))
        for k in range(10):
            a.fill(at(0, 0, shore, lagoon * (1 - k * .07)), SEA(.68 - k * .028))
    for _ in range(round(r * r / 260)):
        (x, y), share = rnd.choice(shore), rnd.uniform(lagoon + .16 if lagoon else .1, .76)
        palm_crown(a, x * share, y * share, rnd.uniform(15, 23), rnd)
    a.save()


GAS = ('#04506c', '#066c7c', '#0a8484', '#08587c', '#0c4478')
DRAWINGS = [
    (sky.nebula, 'summer_bloom', 71, GAS, .3),
    (sky.nebula, 'summer_gas', 76, ('#2c4c64', '#4c5058', '#64543c', '#34506c', '#284468'), .22),
    (sky.deep, 'summer', '#06304a', '#041c32'),
    (swell, 'summer_swell', 1, 420, SEA(.75), .34, 34), (swell, 'summer_glitter', 2, 130, '#ffc890', .5, 12),
    (island, 1, 120, .36), (island, 2, 84), (island, 3, 44),
    (emblem,), (banner,), (ticket, 'EventTicket', SEA), (ice_cream,),
    (gift_box, 1, SEA, ICE), (gift_box, 2, CORAL, GOLD), (gift_box, 3, VIOLET, GOLD),
    *((circuit_heap, rows) for rows in range(1, 6)),
]

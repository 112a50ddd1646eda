"""Rewards: the lucky wheel, the lucky boxes, and the icons of prizes that are not pick-ups."""
from items import item
from panels import *

BLUE = RANKS['A'].trim
SLOTS = 12  # of the wheel; content/tables/LuckyWheel.txt has a row for each


# ---- icons

def small_coin(a, x, y, r):
    a.plate(at(x, y, disc(r)), GOLD, .58, r / 6)
    a.circle(x, y, r * .68, a.down(GOLD(.36), GOLD(.58)))
    a.fill(at(x, y, CRAFT, r / 36), a.down(GOLD(1), GOLD(.74)))


def coin_stack(a, x, foot, count, r=19):
    """Coins lying on one another, seen from the side."""
    for k in range(count):
        y = foot - 8 * k
        a.tube(x + (k % 2) * 1.6, y - 8, y, r, GOLD, .58)
    top = [(x + u, foot - 8 * count + v * .34) for u, v in disc(r)]
    a.plate(top, GOLD, .78, 1.4)


def coins(size):
    """One, two or three helpings of gold."""
    a = item('Coins%d' % size, bounce=GOLD(.3))
    stacks = {1: (), 2: ((-14, 26, 5),), 3: ((0, 16, 6), (-27, 32, 5), (27, 26, 4))}[size]
    for stack in stacks:
        coin_stack(a, *stack)
    for coin in {1: ((-12, -6, 23), (12, 10, 24)), 2: ((15, 14, 24),), 3: ((8, 22, 21),)}[size]:
        small_coin(a, *coin)
    a.save(2.6)


def cut_gem(a, x, y, scale, turn=0):
    table, belt, foot = [(-13, -25), (13, -25)], [(-25, -8), (-11, -8), (11, -8), (25, -8)], (0, 27)
    with a.each('translate(%g %g) rotate(%g) scale(%g)' % (x, y, turn, scale)):
        a.fill([*table, belt[3], foot, belt[0]], INK, stroke=INK, stroke_width=5)
        for facet, high, low in (([*table, belt[2], belt[1]], .95, .78), ([table[0], belt[1], belt[0]], .82, .82),
                                 ([table[1], belt[3], belt[2]], .6, .6), ([belt[0], belt[1], foot], .6, .42),
                                 ([belt[1], belt[2], foot], .74, .46), ([belt[2], belt[3], foot], .42, .24)):
            a.fill(facet, a.down(MINT(high), MINT(low)))


def gems():
    a = item('Gems')
    cut_gem(a, -23, -4, .86, -22)
    cut_gem(a, 23, -4, .86, 22)
    cut_gem(a, 0, 8, 1.16)
    a.save()


def ticket():
    a = item('Ticket', bounce=VIOLET(.3))
    with a.each('rotate(-18)'):
        edge = [(42, -25), *at(42, 0, arc(8, 270, 90, 8)), (42, 25)]
        a.plate(edge + [(-x, -y) for x, y in edge], VIOLET, .56, 3, 4)
        a.rect(-27, -17, 54, 34, 5, a.down(VIOLET(.2), VIOLET(.34)), stroke=GOLD(.7), stroke_width=2)
        a.fill(at(0, 1, star_shape(14)), a.down('#ffffff', GOLD(.6)))
    a.save(2.6)


def token(name, sides, rim, face, sign, scale=1.):
    """A sign on a plate with so many sides."""
    a = item(name, bounce=rim(.3))
    a.plate(disc(41, sides), rim, .62, 4, 5)
    a.plate(disc(31, sides), face, .32, 2, 4, skin=False)
    draw_sign(a, sign, scale=scale)
    a.save(2.6)


def clan_medal():
    a = item('ClanMedal', bounce=GOLD(.3))
    with a.half():
        a.plate('M8 -44 L30 -44 L12 -6 L-4 -14', BLUE, .5, 2)
    a.plate(at(0, 14, disc(29)), GOLD, .6, 4)
    a.circle(0, 14, 20, a.down(GOLD(.3), GOLD(.5)))
    a.fill(at(0, 15, star_shape(16)), a.down('#ffffff', GOLD(.75)))
    a.save(2.6)


def candy():
    a = item('Candy', bounce=GOLD(.3))
    with a.each('rotate(-28)'):
        with a.half():
            a.plate('M16 0 L42 -19 L38 0 L42 19', VIOLET, .62, 2.4, 2)
        face = a.plate(disc(25), GOLD, .58, 3.4)
        for x in (-11, 5):
            a.band(face, x, 0, 65, 6, '#fff6e0')
    a.save(2.6)


def bell():
    a = item('Bell', bounce=GOLD(.3))
    a.plate(at(0, 30, disc(9)), GOLD, .4, 2)
    a.keel('M0 -33 C22 -32 18 4 34 18 L34 26 L0 26', GOLD, .6, 3.4, 3)
    with a.half():
        a.plate('M0 -33 L20 -44 L22 -24', MINT, .4, 2, 2)
    a.save(2.6)


# ---- the lucky boxes. Lid and body share a box, so that they fit when drawn at one place.

BOXES = {'gold': (BLUE, GOLD, '#ffd75a'), 'gem': (VIOLET, ICE, '#5dffb0')}  # hull, fittings, light


def box_body(a, name):
    hull, fitting, light = BOXES[name]
    with a.half():
        a.plate('M74 96 L122 96 L116 122 L80 122', STEEL, .4, 4, 4)
    face = a.shell('M-130 -8 L130 -8 L120 108 L-120 108', hull, .42, 7, 12)
    a.fold(face, 0, 76, 0, .22)
    with a.half():
        a.plate('M34 26 L72 26 L70 84 L22 84 L22 62', hull, .2, 3, 5, skin=False)
        a.neon('M44 42 L60 42', light, 2.4)
        a.neon('M38 56 L59 56', light, 2.4)
        a.neon('M36 70 L58 70', light, 2.4)
        a.shell('M82 -10 L112 -10 L106 112 L78 112', fitting, .56, 4, 4)
        for y in (22, 84):
            a.circle(96 - y / 26, y, 4.6, a.down(fitting(.2), fitting(.8)), stroke=INK, stroke_width=1.2)
    a.shell('M-138 -14 L138 -14 L136 8 L-136 8', fitting, .5, 4, 6)
    a.plate(at(0, 12, disc(42, 6)), fitting, .62, 5, 6)
    a.plate(at(0, 12, disc(31, 6)), STEEL, .2, 2, 4, skin=False)
    if name == 'gem':
        cut_gem(a, 0, 13, .8)
    else:
        small_coin(a, 0, 12, 22)
    a.glow(0, 12, 70, light, .55)


def box_lid(a, name):
    hull, fitting, light = BOXES[name]
    face = a.shell('M-98 -104 L98 -104 L128 -66 L134 -24 L-134 -24 L-128 -66', hull, .54, 7, 12)
    a.fold(face, 0, -66, 0, .18)
    a.plate('M-52 -92 L52 -92 L60 -74 L-60 -74', hull, .24, 2.4, 4, skin=False)
    a.neon('M-40 -83 L40 -83', light, 2.6)
    with a.half():
        a.shell('M64 -110 L88 -110 L110 -68 L113 -22 L83 -22 L81 -66', fitting, .6, 4, 4)
    a.shell('M-138 -36 L138 -36 L138 -14 L-138 -14', fitting, .62, 4, 6)


def lucky_box(name):
    bounce, light = BOXES[name][0](.3), BOXES[name][2]
    for part, draw in (('body', box_body), ('lid', box_lid)):
        a = Art('box_%s_%s' % (name, part), 320, 280, bounce=bounce)
        draw(a, name)
        a.save(4)
    a = Art('box_%s_shine' % name, 520, 440, (-260, -440), scale=.5, add=True)
    a.haze(0, 0, 300, fade(light, .7, .4, .12, 0), 90, .4)
    for turn in range(-21, 22, 7):
        a.haze(4 * turn, 0, 435, fade(light, .6, .42, .22, .07, 0), turn - 90, .11)
    a.save()
    a = item('Box' + name.title(), bounce=bounce)
    with a.each('scale(.33)'):
        box_lid(a, name)
        box_body(a, name)
    a.layers['light'].clear()
    a.save(7)


# ---- the lucky wheel. Its first slot is at the top, the others follow clockwise.

def slot(inner, outer):
    return sector(inner, outer, -90 - 180 / SLOTS, -90 + 180 / SLOTS)


def wheel_disc():
    a, r = Art('wheel_disc', 560), 274
    a.circle(0, 0, r + 4, INK)
    for k in range(SLOTS):
        ramp = (BLUE, INDIGO)[k % 2]
        with a.each('rotate(%g)' % (360 * k / SLOTS)):
            a.fill(slot(0, r), a.down(ramp(.46 - .08 * (k % 2)), ramp(.24), ramp(.06)))
            a.fill(slot(r - 14, r), '#ffffff', opacity=.08)
    with a.around(SLOTS, 180 / SLOTS):
        a.line([(0, -60), (0, -r)], INK, 6, opacity=.6)
        a.line([(0, -60), (0, -r)], '#a9c6ff', 2, opacity=.7)
        a.circle(0, -r + 12, 7, INK)
        a.circle(0, -r + 12, 5, a.round('#ffffff', ICE(.4)))
    a.save()


def wheel_rim():
    a, r = Art('wheel_rim', 640), 290
    a.circle(0, 0, r - 16, a.round((0, INK, 0), (.88, INK, 0), (1, INK, .55)))
    for radius, width, paint in ((r, 44, INK), (r, 38, a.down(GOLD(.85), GOLD(.55), GOLD(.3))),
                                 (r, 26, a.down(STEEL(.2), STEEL(.4)))):
        a.circle(0, 0, radius, 'none', stroke=paint, stroke_width=width)
    with a.around(2 * SLOTS):
        a.circle(0, -r, 8, INK)
        a.circle(0, -r, 6, a.round(GOLD(.7), GOLD(.3)))
    a.save()


def wheel_lamps():
    """Every other lamp of the rim, lit. Turned by half a slot it lights the others."""
    a = Art('wheel_lamps', 640, scale=.5, add=True)
    with a.around(SLOTS):
        a.haze(0, -290, 28, shine('#ffd75a'))
        a.circle(0, -290, 6, '#fffbe0')
    a.save()


def wheel_win():
    """Lights the slot under the pointer."""
    a = Art('wheel_win', 190, 300, (-95, -300), add=True)
    a.fill(slot(84, 270), a.down(*fade('#ffc84a', .7, .4, .12)))
    for width, opacity in ((22, .08), (13, .16), (5, .9)):
        a.line(slot(84, 270), '#ffe9a8', width, True, opacity=opacity)
    a.save()


def wheel_pointer():
    """Swings about zero."""
    a = Art('wheel_pointer', 84, 112, (-42, -38), bounce=GOLD(.3))
    a.keel('M0 -30 C20 -30 31 -16 29 2 L0 66', GOLD, .64, 4.4, 3)
    a.lamp(0, -1, 11, CYAN)
    a.save(3.4)


def wheel_hub():
    a = Art('wheel_hub', 200, bounce=GOLD(.3))
    a.circle(0, 6, 96, a.round((0, INK, .7), (.8, INK, .6), (1, INK, 0)))
    a.plate(disc(80, 60), GOLD, .6, 6)
    a.plate(disc(64, 60), STEEL, .24, 3, skin=False)
    a.circle(0, 0, 58, a.round(*fade(CYAN, .5, .2, 0)))
    for _, p, q in neighbours(at(0, 3, star_shape(46))):
        a.fill([p, q, (0, 3)], GOLD(.66 - .3 * normal(p, q)[1]))
    a.save(3.4)


DRAWINGS = [
    *((coins, size) for size in (1, 2, 3)), (gems,), (ticket,), (clan_medal,), (candy,), (bell,),
    (token, 'VipPoint', 36, GOLD, VIOLET, 'crown'), (token, 'PremiumPack', 8, GOLD, BLUE, 'star', 1.1),
    (token, 'InfinityPack', 8, GOLD, MINT, 'endless', 1.05),
    *((lucky_box, name) for name in BOXES),
    (wheel_disc,), (wheel_rim,), (wheel_lamps,), (wheel_win,), (wheel_pointer,), (wheel_hub,),
]

"""The skies of worlds 1 to 5. content/templates/skies puts their layers together."""
from sky import *


# ---- 1, Home Orbit

def station():
    """One of home's wheel stations, with its solar panels."""
    a = Art('sky_world1_station', 420, 220, scale=2 / 3)
    with a.half():
        a.line([(0, 0), (200, 0)], STEEL(.6), 4)
        for x in (112, 160):
            a.rect(x, -62, 40, 124, 2, a.down('#2c62c8', '#10245c'), stroke=STEEL(.7), stroke_width=1.5)
            for y in range(-46, 60, 15):
                a.line([(x, y), (x + 40, y)], '#081430', 1.2)
    with a.around(3):
        a.line([(0, 0), (0, 80)], STEEL(.65), 7)
    for width, tone in ((24, .3), (19, .7), (7, .45)):
        a.circle(0, 0, 80, 'none', stroke=STEEL(tone), stroke_width=width)
    with a.around(18):
        a.rect(-3, 78, 6, 4, 1, '#bfeaff')
    a.circle(0, 0, 22, a.down(STEEL(.95), STEEL(.4)))
    a.circle(0, 0, 9, STEEL(.25))
    a.save()


# ---- 2, Shattered Belt

SLATE = Ramp('#070b16', '#18233a', '#3c5272', '#7c98bc', '#c0d2e6')


def broken_moon():
    """A moon whose left side has burst into blocks that drift away."""
    a, rnd, r = Art('sky_world2_moon', 900, 760, scale=2 / 3), random.Random(7), 250
    blow = spot(r, 160)
    sites = [spot(r * rnd.random() ** .5, rnd.uniform(0, 360)) for _ in range(16)]
    sites += [site for _ in range(70) for site in at(*blow, [spot(rnd.uniform(10, 210), rnd.uniform(0, 360))])
              if math.hypot(*site) < r]
    pieces = list(cells(sites, lambda site: disc(r, 72)))
    puff(a, blow[0] + 30, blow[1], 240, '#6a9cd0', .3)
    loose = [(site, cell) for site, cell in pieces if math.dist(site, blow) < 200]
    whole = [cell for site, cell in pieces if math.dist(site, blow) >= 200]
    for cell in whole:
        a.fill(at(-14, 12, cell), SLATE(.24))
    for cell in whole:
        a.fill(cell, SLATE(.58), stroke=SLATE(.58), stroke_width=1)
    for _ in range(150):
        x, y = spot(r * .9 * rnd.random() ** .5, rnd.uniform(0, 360))
        size = 4 + 20 * rnd.random() ** 4
        if math.dist((x, y), blow) > 250:
            a.circle(x + size * .16, y + size * .16, size, SLATE(.7))
            a.circle(x, y, size, a.round(SLATE(.52), SLATE(.42)))
    for cell in whole:
        for _, p, q in neighbours(cell):
            near = 1 - math.dist(p, blow) / 400
            if near > 0 and math.hypot(*bend([p, q], .5)) < r - 3:
                a.line([p, q], SLATE(.08), 9 * near)
    for k in range(30):
        for cell in whole:
            if shade := beyond(cell, 0, -90 + k * 9, -28):
                a.fill(shade, '#050914', opacity=.06)
    for site, cell in loose:
        force = (1 - math.dist(site, blow) / 215) * rnd.uniform(.6, 1.1)
        with a.moved(site[0] * force * .85, site[1] * force * .9, rnd.uniform(-70, 70) * force, site):
            facet(a, shrunk(cell, .94 - .3 * force), SLATE, .5 - site[1] / 1400)
    a.save()


def gravel(name, seed, count, largest, tone, spread):
    """A winding stream of stones."""
    a, rnd, course = layer('world2_' + name, scale=2 / 3), random.Random(seed), wave(seed, 250, 50)
    for size in sorted(2 + largest * rnd.random() ** 4 for _ in range(count)):
        y = rnd.uniform(0, HEIGHT)
        x = WIDTH / 2 + course(y) + rnd.gauss(0, spread) if spread else beside(rnd, 120)
        with tiled(a, y, size):
            facet(a, at(x, y, lump(rnd, size, 7)), SLATE, tone + rnd.uniform(-.05, .05), .5, .14)
    a.save()


# ---- 3, Twin Suns

def sun(name, colour):
    a = Art('sky_world3_' + name, 900, scale=.4, add=True)
    for r in (450, 400, 300, 200, 120):
        a.circle(0, 0, r, a.round(*shine(colour, .42)))
    for turn, r, squeeze in ((0, 440, .022), (90, 200, .03)):
        a.haze(0, 0, r, shine(mix(colour, '#ffffff', .6)), turn, squeeze)
    a.circle(0, 0, 84, a.round((0, '#ffffff', 1), (.5, '#ffffff', 1), (.62, mix(colour, '#ffffff', .6), .6),
                               (1, colour, 0)))
    a.circle(0, 0, 190, a.round((0, colour, 0), (.88, colour, 0), (.95, colour, .1), (1, colour, 0)))
    a.save()


def sun_rays():
    """White, so that each sun tints them."""
    a, rnd = Art('sky_world3_rays', 1000, scale=.5, add=True), random.Random(3)
    for k in range(34):
        width, length = rnd.uniform(.6, 3.4), rnd.uniform(300, 500)
        with a.moved(0, 0, (k + rnd.random()) * 360 / 34):
            for share in (1, .75, .5):
                a.fill([(0, 0), spot(length, -width * share), spot(length, width * share)],
                       a.across(*fade('#ffffff', .2, .13, .06, .02, 0)))
    a.save()


def flare():
    """The ghosts that a sun leaves in a lens, in a row."""
    a = Art('sky_world3_flare', 900, 160, scale=.4, add=True)
    for x, r, colour in ((-370, 26, '#3fe8ff'), (-270, 62, '#2ab0c0'), (-200, 16, '#bff6ff'), (150, 20, '#ffe9a8'),
                         (230, 72, '#b0c060'), (310, 34, '#ffd870'), (400, 14, '#ffffff')):
        a.fill(at(x, 0, disc(r, 6)), colour, opacity=.1, stroke=colour, stroke_width=3)
    a.save()


# ---- 4, Silken Nebula

SILK = '#cfeec0'


def sagging(start, end, towards, share):
    """A thread between two points that sags towards a third."""
    pull = bend([bend([start, end], .5), towards], share)
    return [bend([start, pull, end], k / 8) for k in range(9)]


def webs(name, seed, places, strength):
    a, rnd = layer('world4_' + name, scale=2 / 3, add=True), random.Random(seed)
    for x, y, r in places:
        tips = at(x, y, [spot(r * rnd.uniform(.8, 1.1), 30 * k + rnd.uniform(-9, 9)) for k in range(12)])
        with tiled(a, y, 1.5 * r):
            puff(a, x, y, r * .8, '#7ab060', .3 * strength)
            for _, tip, other in neighbours(tips):
                for k in range(14):
                    a.line([bend([(x, y), tip], (k + d) / 10) for d in (0, 1)], SILK, 1.8,
                           opacity=strength * .5 * (1 - k / 14))
                for ring in range(1, 11):
                    if rnd.random() < .06 * ring - .2:
                        continue
                    ends = [bend([(x, y), end], (ring / 10) ** 1.2) for end in (tip, other)]
                    thread = sagging(*ends, (x, y), .16)
                    a.line(thread, SILK, 1.2, opacity=strength * (.5 - .036 * ring))
                    if rnd.random() < .2:
                        puff(a, *rnd.choice(thread), 5, '#f0ffe0', strength * .8)
    a.save()


def strands():
    """Skeins of fine threads strung from side to side."""
    a, rnd = layer('world4_strands', scale=.5, add=True), random.Random(9)
    for y in range(0, HEIGHT, 320):
        slope = rnd.uniform(120, 300) * rnd.choice([-1, 1])
        with tiled(a, y, 700):
            for _ in range(16):
                ends = (-10, y - slope + rnd.gauss(0, 14)), (WIDTH + 10, y + slope + rnd.gauss(0, 60))
                thread = [bend([ends[0], (WIDTH / 2, y + 170 + sag), ends[1]], k / 20)
                          for sag in [rnd.gauss(0, 50)] for k in range(21)]
                a.line(thread, SILK, rnd.choice([1, 1.5, 14]), opacity=.035)
    a.save()


def cocoon():
    """A bundle of silk with a light inside, on its thread."""
    a, rnd = Art('sky_world4_cocoon', 220, 520, scale=2 / 3), random.Random(2)
    puff(a, 0, 0, 108, '#9cd070', .3)
    a.rect(-1, -260, 2, 520, 0, a.down(*fade(SILK, 0, .7, .7, 0)))

    def girth(y):
        return 46 * max(0, 1 - (y / 112) ** 2) ** .9

    a.fill(across_axis([(girth(y), y) for y in range(-112, 113, 8)]), a.across('#587a48', '#31502e', '#12261a'))
    puff(a, -4, 6, 70, '#d8ffa0', .5, 90, .55)
    for _ in range(60):
        y = rnd.uniform(-100, 100)
        other = min(max(y + rnd.uniform(-36, 36), -108), 108)
        a.line(sagging((-girth(y), y), (girth(other), other), (0, y + 60), .3), SILK, 1.1, opacity=.3)
    a.save()


# ---- 5, The Ramparts

HULL = Ramp('#03060e', '#0d1626', '#1e2e48', '#41587c', '#93acd0')
LAMP = '#3f9cff'


def split(rnd, x, y, width, height, largest):
    """A rectangle cut into panels."""
    if max(width, height) <= largest * rnd.uniform(.6, 1):
        return [(x, y, width, height)]
    share = rnd.choice([.35, .5, .65])
    if width > height:
        cut = round(width * share)
        return split(rnd, x, y, cut, height, largest) + split(rnd, x + cut, y, width - cut, height, largest)
    cut = round(height * share)
    return split(rnd, x, y, width, cut, largest) + split(rnd, x, y + cut, width, height - cut, largest)


def panel(a, rnd, x, y, width, height, tone, relief):
    tone += rnd.uniform(-.4, .4) * relief
    for inset, shift, shade in ((1, 0, tone - 1.5 * relief), (1.5, -.8, tone + 1.5 * relief), (2, .4, tone)):
        a.rect(x + inset, y + inset + shift, width - 2 * inset, height - 2 * inset, 2, HULL(shade))
    kind, small = rnd.random(), min(width, height)
    if kind < .25:
        for slot in range(y + 12, y + height - 12, 9):
            a.rect(x + 10, slot, width - 20, 4, 1, HULL(tone - 2 * relief))
    elif kind < .4 and small > 44:
        for share, shade in ((.38, -2), (.33, 1), (.24, -1), (.08, 1.5)):
            a.circle(x + width / 2, y + height / 2, small * share, HULL(tone + shade * relief))
    elif kind < .7:
        for u in (x + 8, x + width - 8):
            for v in (y + 8, y + height - 8):
                a.circle(u, v, 1.8, HULL(tone - 2 * relief))


def trench():
    """The floor far below, with its pipes and two rows of landing lights."""
    a, rnd = layer('world5_deep', scale=2 / 3), random.Random(5)
    a.rect(0, 0, WIDTH, HEIGHT, 0, HULL(.1))
    for box in split(rnd, 0, 0, WIDTH, HEIGHT, 130):
        panel(a, rnd, *box, .26, .04)
    a.rect(310, 0, 100, HEIGHT, 0, a.across(HULL(.02), HULL(.16), HULL(.16), HULL(.02)))
    for x in (214, 230, 490, 506):
        a.rect(x - 6, 0, 12, HEIGHT, 0, a.across(HULL(.1), HULL(.46), HULL(.1)))
    for y in range(40, HEIGHT, 80):
        a.rect(312, y + 30, 96, 8, 0, HULL(.22))
        for x in (302, 418):
            puff(a, x, y, 26, LAMP, .16)
            a.rect(x - 1.5, y - 7, 3, 14, 1, mix(LAMP, HULL(.2), .35))
    a.save()


def ramparts():
    """The high decks on both sides of the trench, with towers, and a bridge between them."""
    a, rnd = layer('world5_decks', scale=2 / 3), random.Random(11)
    a.rect(0, 716, WIDTH, 50, 0, INK, opacity=.35)
    for x in range(90, 630, 45):
        a.line([(x, 680), (x + 22, 716), (x + 45, 680)], HULL(.36), 4)
    for y in (680, 716):
        a.rect(0, y - 4, WIDTH, 8, 0, a.down(HULL(.52), HULL(.24)))
    for side, shift in (('scale(1 1)', 0), ('translate(720 0) scale(-1 1)', 2)):
        with a.each(side):
            a.rect(0, 0, 230, HEIGHT, 0, a.across(*fade(INK, .9, .9, .6, .2, 0)))
            for k in range(4):
                y, width = 320 * k, (140, 96, 124, 84)[(k + shift) % 4]
                a.rect(width - 2, y + 6, 16, 308, 3, a.across(HULL(.62), HULL(.2)))
                for box in split(rnd, 0, y, width, 320, 110):
                    panel(a, rnd, *box, .46, .09)
                for lamp in range(y + 40, y + 300, 60):
                    a.rect(width + 3, lamp, 4, 22, 2, '#a8dcff')
                    a.glow(width + 5, lamp + 11, 44, LAMP, .6)
                if width < 100:
                    tower(a, width - 26, y + 160)
    a.save()


def tower(a, x, y):
    a.circle(x + 8, y + 14, 70, INK, opacity=.45)
    facet(a, at(x, y, arc(70, 22.5, 382.5, 8)[:-1]), HULL, .5, .76, .2)
    a.circle(x, y, 38, HULL(.15))
    a.circle(x, y, 33, 'none', stroke=LAMP, stroke_width=2.5)
    a.circle(x, y, 26, a.down(HULL(.7), HULL(.3)))
    a.glow(x, y, 84, LAMP, .4)


DRAWINGS = [
    (nebula, 'world1_gas', 8, ('#0a8c9c', '#0a709c', '#0c5ca0', '#10509c', '#0a7c9c'), .24),
    (nebula, 'world1_bloom', 2, ('#0a7c9c', '#0c50b4', '#3034c0', '#6a20b0', '#802090')),
    (nebula, 'world2_gas', 9, ('#3c5470', '#46587c', '#54647c', '#3c6078', '#606c88'), .26),
    (nebula, 'world3_gas', 10, ('#0a6a6a', '#0c7c70', '#0a5c74', '#2c7c5c', '#0a6a6a'), .2),
    (nebula, 'world4_gas', 31, ('#2c5c24', '#4c7428', '#1c6040', '#607c30', '#2c6c3c'), .3),
    (deep, 'world1', '#0a1034', '#050a1c'), (station,),
    (deep, 'world2', '#121a2a', '#080c16'), (broken_moon,),
    (gravel, 'gravel', 3, 900, 13, .3, 80), (gravel, 'stones', 6, 60, 44, .44, 0),
    (deep, 'world3', '#04262e', '#03141c'), (sun, 'gold', '#ffd870'), (sun, 'cyan', '#30d8f0'), (sun_rays,), (flare,),
    (deep, 'world4', '#12281a', '#122419'), (strands,), (cocoon,),
    (webs, 'webs', 1, ((30, 260, 300), (700, 900, 340)), .8),
    (trench,), (ramparts,),
]

"""The skies of worlds 11 to 15. content/templates/skies puts their layers together."""
from sky import *


# ---- 11, Cinder Reach

BASALT = Ramp('#050405', '#131013', '#262126', '#463c40', '#807070')
LAVA = Ramp('#070405', '#28080a', '#58120a', '#8c280c', '#c05c20')


def basalt():
    """Plates of cooled rock. Lava shows between them, but only near the sides, away from the orange shots."""
    a, rnd, shore = layer('world11_deep', scale=2 / 3), random.Random(1), wave(4, .1, .14, .08)

    def heat(x, y):
        return min(1, max(0, edge(x) + shore(y + (x > WIDTH / 2) * 500) - .52) * 2.3)

    a.rect(0, 0, WIDTH, HEIGHT, 0, LAVA(0))
    plates = paving(2, 64)
    for (x, y), _ in sorted(plates, key=lambda plate: heat(*plate[0])):
        if hot := round(heat(x, y) * 8) / 8:
            with tiled(a, y, 90):
                puff(a, x, y, 90, LAVA(.3 + .65 * hot), 1)
    for (x, y), cell in plates:
        hot = heat(x, y)
        rough = [point for _, p, q in neighbours(cell)
                 for point in (p, *at(*bend([p, q], .5), [spot(math.dist(p, q) * .06, rnd.uniform(0, 360))]))]
        with tiled(a, y, 130):
            facet(a, shrunk(rough, .97 - .13 * hot), BASALT, .28 + .1 * edge(x) + rnd.uniform(-.06, .06), .8,
                  .06 + .12 * edge(x))
            if hot:
                a.glow(x, y, 100, '#c03808', round(hot * 6) / 24)
    a.save()


def volcano():
    a, rnd = Art('sky_world11_volcano', 440, scale=2 / 3), random.Random(6)
    a.circle(0, 0, 218, a.round(*fade('#050405', 1, 1, 1, .9, 0)))
    for r, tone in ((180, .3), (128, .38), (84, .48)):
        facet(a, [spot(r * rnd.uniform(.86, 1), 15 * k) for k in range(24)], BASALT, tone, .66, .2)
    for angle in (20, 95, 150, 230, 310):
        flow = [spot(44 + 11 * k, angle + rnd.uniform(-6, 6)) for k in range(rnd.randint(7, 13))]
        for k in range(2, len(flow), 2):
            glowing(a, flow[:k], LAVA(.72), 1.8, .35)
    a.fill(lump(rnd, 54, 14), a.round(LAVA(1), LAVA(.8), LAVA(.4)), stroke=BASALT(.1), stroke_width=4)
    for _ in range(9):
        a.fill(at(*spot(rnd.uniform(12, 34), rnd.uniform(0, 360)), lump(rnd, 8, 5)), LAVA(.25))
    a.glow(0, 0, 170, '#d04810', .45)
    a.save()


def ash():
    a, rnd = layer('world11_ash', scale=.25), random.Random(3)
    for _ in range(9):
        x, y = rnd.uniform(0, WIDTH), rnd.uniform(0, HEIGHT)
        with tiled(a, y, 420):
            for k in range(14):
                puff(a, x + rnd.gauss(0, 26) + 9 * k, y + 20 * k, rnd.uniform(40, 70) + 4 * k, '#5c5258', .07)
    a.save()


# ---- 12, The Armada

SAND = Ramp('#1c1410', '#5c4630', '#a88a5c', '#dcc496', '#fff4dc')


def ringed_planet():
    a, rnd, r = Art('sky_world12_planet', 1240, 760, scale=2 / 3), random.Random(2), 270
    rings = [(radius, SAND(rnd.uniform(.4, .75)), rnd.uniform(.3, .7)) for radius in range(350, 610, 6)
             if not 490 < radius < 512]

    def half_of_rings(start):
        for radius, colour, opacity in rings:
            a.fill([(x, y * .24) for x, y in sector(radius, radius + 6, start, start + 180, 60)], colour, opacity=opacity)

    with a.moved(0, 0, -20):
        half_of_rings(180)
        a.haze(0, 0, r + 30, [(0, SAND(.6), .4), (r / (r + 30), SAND(.6), .3), (1, SAND(.6), 0)])
        a.circle(0, 0, r, SAND(.5))
        for k in range(60):
            upper, lower = (parallel(r, -r * math.cos(math.pi * (k + d) / 60)) for d in (0, 1.2))
            a.fill(upper + lower[::-1], SAND(.56 + .09 * math.sin(k * .6) + .05 * math.sin(k * 2.3)), opacity=.8)
        a.circle(0, 0, r + 1, a.slant(.95, .25, .1, .8, *fade('#060a20', 0, .15, .55, .9, .97)))
        half_of_rings(0)
    a.save()


WARSHIPS = (
    'M0 -70 L9 -70 L11 -60 L22 -66 L26 -40 L17 -24 L14 20 L6 50 L0 84',
    'M0 -60 L16 -60 L18 -48 L40 -56 L42 -10 L34 26 L28 -8 L16 -4 L12 40 L0 62',
    'M0 -84 L24 -84 L30 -66 L30 -20 L22 -12 L22 30 L28 38 L18 80 L8 80 L6 52 L0 52')


def warship(a, kind, hull, rim):
    """In silhouette, nose down, with a rim of light from the planet."""
    outline = across_axis(WARSHIPS[kind])
    for x in (-8, 8):
        puff(a, x, outline[0][1] - 12, 34, '#6aa0ff', .5, 90, .16)
    a.fill(at(2, -1, outline), rim)
    a.fill(outline, hull)
    a.fill(across_axis([(0, -44), (6, -40), (4, 10), (0, 30)]), mix(hull, rim, .25))
    for y in range(-30, 30, 14):
        a.rect(-11, y, 2, 4, 0, rim)


def columns(name, lanes, size, ranks, hull, rim):
    """Warships in line ahead, each with two escorts."""
    a = layer('world12_' + name, scale=2 / 3)
    for lane, x in enumerate(lanes):
        for rank in range(ranks):
            y = (rank + lane * .37) * HEIGHT / ranks % HEIGHT
            with tiled(a, y, 200 * size), a.each('translate(%g %g) scale(%g)' % (x, y, size)):
                warship(a, (lane + rank) % 3, hull, rim)
                with a.half(), a.each('translate(62 -90) scale(.3)'):
                    warship(a, 0, hull, rim)
    a.save()


# ---- 13, Frozen Expanse

FROST = Ramp('#061430', '#0e2c58', '#24568c', '#78b4dc', '#e8faff')


def floes(name, seed, step, tone, shore):
    """Pack ice along the sides that breaks up towards the open middle; `shore` is where it begins, as `edge` counts."""
    a, rnd, bays = layer('world13_' + name, scale=2 / 3), random.Random(seed), wave(seed, .06, .1, .06)
    for (x, y), cell in paving(seed, step):
        packed = edge(x) + bays(y + (x > WIDTH / 2) * 400) - shore
        if packed < rnd.uniform(-.1, .1):
            continue
        floe, shade = shrunk(cell, min(.93, .5 + packed * 1.6)), tone + rnd.choice([-.05, 0, .05])
        with tiled(a, y, 2 * step):
            a.fill(at(0, step * .09, floe), FROST(shade - .2))
            facet(a, floe, FROST, shade + .08, .88, tone * .6)
            top = shrunk(floe, .88)
            a.fill(top, a.slant(0, 0, .7, 1, FROST(shade + .12), FROST(shade - .08)))
            a.fill(beyond(top, x, y, rnd.uniform(0, 360)), FROST(.9), opacity=.06)
            for corner in rnd.sample(top, 2):
                a.line([corner, bend([corner, (x + rnd.uniform(-20, 20), y)], .6)], FROST(shade + .3), 1, opacity=.5)
    a.save()


def crystal():
    a = Art('sky_world13_crystal', 240, scale=2 / 3, add=True)
    puff(a, 0, 0, 110, '#4a9cff', .2)
    with a.around(6), a.half():
        a.fill([(0, -8), (5, -30), (2.5, -100), (0, -116)], '#bfe6ff', opacity=.7)
        for y, length in ((-38, 26), (-60, 36), (-84, 20)):
            a.fill(at(0, y, [(0, 4), spot(length * .7, -22), spot(length, -32), (0, -4)]), '#9cd4ff', opacity=.55)
    a.line(disc(24, 6), '#dff4ff', 2, True, opacity=.6)
    a.save()


def snow():
    a, rnd = layer('world13_snow', scale=.5, add=True), random.Random(4)
    for _ in range(260):
        x, y, r = rnd.uniform(0, WIDTH), rnd.uniform(0, HEIGHT), 2 + 4 * rnd.random() ** 4
        with tiled(a, y, 8):
            puff(a, x, y, r, '#dff0ff', rnd.choice([.3, .5, .7]))
    a.save()


# ---- 14, Corona

STAR_RADIUS = 2400  # content/templates/skies/world14.json turns the arches about the star's middle


def star_rim():
    """The edge of the star, at x = 0; its middle lies to the left."""
    a, rnd = Art('sky_world14_star', 640, 1800, (-260, -900), scale=.4), random.Random(1)

    def ball(height, colour):
        a.fill(at(-STAR_RADIUS, 0, arc(STAR_RADIUS + height, -24, 24, 60)) + [(-400, 990), (-400, -990)], colour)

    for k in range(1, 61):
        x, y = spot(STAR_RADIUS, -30 + k)
        for reach in (370, 110):
            a.haze(x - STAR_RADIUS, y, reach, shine('#e8b050', .14))
    for _ in range(420):
        angle = rnd.uniform(-23, 23)
        x, y = spot(STAR_RADIUS, angle)
        puff(a, x - STAR_RADIUS, y, rnd.uniform(14, 54), '#ffd880', .35, angle + rnd.uniform(-25, 25), .14)
    for k in range(20):
        ball(-k * 3, mix('#ffc858', '#fff6d8', k / 19))
    for _ in range(700):
        depth = rnd.uniform(8, 250)
        x, y = spot(STAR_RADIUS - depth, rnd.uniform(-24, 24))
        puff(a, x - STAR_RADIUS, y, 10 + depth / 12, rnd.choice(['#f0a030', '#ffffff']), .35, 90, .6)
    a.save()


def arch(number, span, height):
    """A loop of plasma whose feet stand at x = 0."""
    a, rnd = Art('sky_world14_arch_%d' % number, 340, 520, (-40, -260), scale=.5, add=True), random.Random(number)
    for _ in range(20):
        feet, reach, lean = span * rnd.uniform(.6, 1), height * rnd.uniform(.6, 1.25), rnd.gauss(0, 16)
        controls = (-20, -feet), (reach, lean - feet * 1.9), (reach, lean + feet * 1.9), (-20, feet)
        glowing(a, [bend(controls, k / 30) for k in range(31)], rnd.choice(['#ffd078', '#e8b050', '#fff0c0']),
                rnd.uniform(1.5, 3.4), .45)
    a.save()


def sparks():
    a, rnd = layer('world14_sparks', scale=.5, add=True), random.Random(7)
    for _ in range(130):
        x, y = WIDTH * rnd.random() ** 1.6, rnd.uniform(0, HEIGHT)
        with tiled(a, y, 20):
            puff(a, x, y, rnd.uniform(4, 14), '#ffe0a0', rnd.choice([.3, .6]), 90, .2)
    a.save()


# ---- 15, Event Horizon

def black_hole():
    """The shadow, the disc that crosses it, and the image of the disc's far side, bent over and under it."""
    a, rnd, r = Art('sky_world15_hole', 1100, 640), random.Random(3), 116
    light = Ramp('#ffffff', '#cfe8ff', '#6aa8ff', '#2850c0', '#141c60')

    def band(start):
        for k in range(110):
            out = k / 110
            a.fill([(x, y * .13) for x, y in sector(r * 1.3 + 390 * out, r * 1.3 + 390 * out + 7, start, start + 180, 48)],
                   light(out * 1.1), opacity=(1 - out) ** 1.3 * rnd.uniform(.4, .8))

    for reach in (316, 240):
        puff(a, 0, 0, reach, '#3060d0', .4)
    band(180)
    for k in range(44):
        out = k / 44
        ring = [(x, y) for angle in range(0, 360, 5)
                for x, y in [spot(r + 8 + out * (44 - 26 * math.sin(math.radians(angle))), angle)]]
        a.line(ring, light(out * .9), 2.6, True, opacity=(1 - out) * rnd.uniform(.45, .9))
    a.circle(0, 0, r + 5, '#000004')
    glowing(a, disc(r, 90), '#cfe8ff', 1.2, .9, True)
    band(0)
    a.save()


def bent_stars(name, seed, inner, outer, count):
    """Stars drawn out into arcs, the longer the nearer they are to the hole."""
    a, rnd = Art('sky_world15_' + name, 2 * outer + 10, scale=min(2 / 3, 400 / outer), add=True), random.Random(seed)
    for _ in range(count):
        r, start = rnd.uniform(inner, outer), rnd.uniform(0, 360)
        span, colour = rnd.uniform(.3, 1) * 2.2e6 / r ** 1.85, rnd.choice(['#ffffff', '#9cc4ff', '#6a90f0'])
        width, opacity = rnd.uniform(1, 2.4), rnd.uniform(.04, .17)
        for share in (1, .7, .4, .15):
            a.line(arc(r, start, start + span * share, 16), colour, width, opacity=opacity)
    a.save()


def streams():
    """The bent stars as a layer, for the campaign map."""
    a = layer('world15_streams', scale=.5, add=True)
    for x, y in ((620, 340), (100, 960)):
        a.place(*parts(bent_stars, '', y, 120, 310, 140), x, y, 630)
    a.save()


DRAWINGS = [
    (basalt,), (volcano,), (ash,),
    (deep, 'world12', '#101c48', '#0c1638'), (ringed_planet,),
    (columns, 'far_fleet', (60, 180, 300, 420, 540, 660), .36, 9, '#080f2a', '#2c3c6c'),
    (columns, 'fleet', (60, 664), 1.15, 3, '#050918', '#7c7468'),
    (deep, 'world13', '#0a2450', '#061430'), (floes, 'far_floes', 3, 52, .24, .35), (floes, 'floes', 8, 116, .52, .72),
    (crystal,), (snow,),
    (nebula, 'world14_gas', 23, ('#5c3410', '#6c4414', '#4c2810', '#705020', '#583010'), .22),
    (deep, 'world14', '#1e1008', '#140a06'), (star_rim,), (arch, 1, 110, 270), (arch, 2, 60, 160), (sparks,),
    (deep, 'world15', '#03040e', '#050818'), (black_hole,), (streams,),
    (bent_stars, 'inner_stars', 1, 190, 520, 240), (bent_stars, 'outer_stars', 2, 480, 1300, 900),
]

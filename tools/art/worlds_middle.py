"""The skies of worlds 6 to 10. content/templates/skies puts their layers together."""
from sky import *


# ---- 6, Ship Graveyard

WRECK = Ramp('#020505', '#0a1416', '#425c5c', '#94b4ac', '#d4ece4')


def torn(rnd, left, right, y):
    """A ragged edge from left to right."""
    return [(left + (right - left) * k / 9, y + rnd.uniform(-26, 26)) for k in range(10)]


def wreck(name, seed, beam, ribs):
    """A dead ship: its bow, its bare ribs, and the stern with cold engines."""
    a, rnd = Art('sky_world6_' + name, 2 * beam + 150, 900, scale=2 / 3), random.Random(seed)
    end = -130 + 38 * ribs
    for width, tone in ((17, .15), (10, .5)):
        a.line([(0, -200), (0, end + 40)], WRECK(tone), width)
    for y in range(-110, end, 38):
        for side in (-1, 1):
            rib = points('M0 0 Q%d -8 %d 40' % (side * beam, side * beam * 1.05))[:rnd.choice([4, 6, 9, 9, 9])]
            a.line(at(0, y, rib), WRECK(.15), 11)
            a.line(at(0, y - 2, rib), WRECK(.55), 4)
    bow = [(-beam, -220), (-beam * .55, -350), (-14, -440), (14, -440), (beam * .55, -350), (beam, -220)]
    facet(a, bow + torn(rnd, beam, -beam, -140), WRECK, .42, .72, .22)
    facet(a, [(-20, -330), (20, -330), (32, -220), (-32, -220)], WRECK, .55, .6, .22)
    for x in (-.6, 0, .6):
        a.rect(beam * (x - .22), end + 130, beam * .44, 76, 5, a.across(WRECK(.6), WRECK(.35), WRECK(.1)))
    a.fill([(beam, end + 50), (beam + 70, end + 150), (beam + 44, end + 160), (beam, end + 140)], WRECK(.34))
    facet(a, torn(rnd, -beam, beam, end + 20) + [(beam * 1.1, end + 160), (-beam * 1.1, end + 160)], WRECK, .4, .75, .22)
    for y in (-290, -250, -200, end + 80, end + 116):
        a.line([(-beam * .55, y), (beam * .55, y)], WRECK(.2), 2)
        for x in range(-2, 3):
            a.rect(x * beam * .22 - 3, y + 8, 6, 4, 0, '#7fe0c0' if rnd.random() < .14 else WRECK(.1))
    for y in (-260, end + 100):
        facet(a, at(rnd.uniform(-.5, .5) * beam, y, lump(rnd, 24)), WRECK, .08, .7, -.2)
    a.save()


def broken_ring():
    """What is left of a wheel station."""
    a, rnd = Art('sky_world6_ring', 560, scale=2 / 3), random.Random(4)
    for angle in (10, 82, 154, 226):
        a.line([(0, 0), spot(rnd.choice([130, 220, 220]), angle)], WRECK(.36), 13)
    for start in range(0, 288, 12):
        if start in (0, 108, 120, 264, 276):
            a.line(arc(214, start, start + 12) + arc(252, start, start + 12), WRECK(.45), 4)
        else:
            facet(a, sector(204, 262, start, start + 11.6, 2), WRECK, rnd.uniform(.36, .46), .74)
    facet(a, disc(54, 8), WRECK, .42)
    a.save()


def flotsam():
    """Far hulls and scrap, pale with fog. The hulls keep off the edges, where a wide screen mirrors the layer."""
    a, rnd = layer('world6_flotsam', scale=.5), random.Random(8)
    for k in range(11):
        y = k * HEIGHT / 11
        with tiled(a, y, 200), a.moved(160 + k * 157 % (WIDTH - 320), y, rnd.uniform(0, 360)), a.each(
                'scale(%.2f)' % rnd.uniform(.5, 1.1)):
            a.fill([(0, -130), (20, -70), (24, -14), (8, -26), (-4, -8), (-24, -20), (-20, -70)], WRECK(.2))
            a.fill([(-22, 66), (-4, 56), (22, 70), (44, 126), (16, 114), (-16, 114), (-26, 122)], WRECK(.2))
            a.line([(0, -20), (0, 70)], WRECK(.2), 5)
            for rib in range(2, 56, 14):
                a.line([(-rnd.uniform(6, 24), rib + 6), (0, rib), (rnd.uniform(6, 24), rib + 6)], WRECK(.2), 3.5)
    for _ in range(130):
        a.fill(at(rnd.uniform(0, WIDTH), rnd.uniform(10, HEIGHT - 10), lump(rnd, rnd.uniform(2, 9), 4)), WRECK(.22))
    a.save()


def fog(name, seed, colour, strength):
    """Long level banks."""
    a, rnd = layer(name, scale=.2), random.Random(seed)
    for _ in range(26):
        y = rnd.uniform(0, HEIGHT)
        with tiled(a, y, 140):
            puff(a, rnd.uniform(0, WIDTH), y, rnd.uniform(180, 380), colour, strength, 0, rnd.uniform(.12, .3))
    a.save()


# ---- 7, Luminous Deep

PLANKTON = '#40f0d8'


def shafts():
    """Light from a surface far above."""
    a, rnd = Art('sky_world7_shafts', 1300, 1500, (-650, 0), scale=.2, add=True), random.Random(1)
    for k in range(13):
        angle, width, length = 66 + 4 * k + rnd.uniform(-1, 1), rnd.uniform(.6, 2), rnd.uniform(1000, 1480)
        for share in (1.2, 1, .8, .6, .4):
            a.fill([(0, 0), spot(length, angle - width * share), spot(length, angle + width * share)],
                   a.down(*fade('#58c8ff', .12, .11, .06, .025, 0)))
    a.save()


def kelp():
    """Fronds that grow in from the sides, with glowing tips."""
    a, rnd = layer('world7_kelp', scale=2 / 3), random.Random(12)
    for k in range(44):
        side, y, shade = k % 2, rnd.uniform(0, HEIGHT), mix('#06305c', '#03142c', k / 43)
        reach, tall = rnd.uniform(50, 170), rnd.uniform(180, 340)
        stem = [bend([(-20, 0), (reach, -tall * .2), (reach * .2, -tall * .7), (reach, -tall)], t / 18) for t in range(19)]
        with tiled(a, y, 400), a.each('translate(%d %d) scale(%d 1)' % (side * WIDTH, y, 1 - 2 * side)):
            for t, (point, after) in enumerate(zip(stem, stem[1:])):
                a.line([point, after], shade, 8 - t * .35)
                with a.moved(*point, 50 if t % 2 else -50), a.each('scale(%.2f)' % (1.2 - t / 24)):
                    a.fill('M0 0 Q14 -22 0 -52 Q-12 -24 0 0', shade)
            puff(a, *stem[-1], 18, PLANKTON, .45)
            a.circle(*stem[-1], 2.4, '#c8fff4')
    a.save()


def plankton():
    """Specks of light along two currents."""
    a, rnd = layer('world7_plankton', scale=2 / 3, add=True), random.Random(3)
    for middle, course in ((130, wave(1, 90, 60, 24)), (590, wave(5, 90, 70, 20))):
        for k in range(800):
            y = rnd.uniform(0, HEIGHT)
            x = middle + course(y) + rnd.gauss(0, rnd.choice([8, 20, 50]))
            for row in repeats(y, 60):
                if k < 90:
                    puff(a, x, row, 56, '#10a0c0', .07)
                a.circle(x, row, rnd.choice([.7, 1., 1.5]), PLANKTON, opacity=rnd.choice([.2, .35, .6]))
    a.save()


def bubbles():
    a, rnd = layer('world7_bubbles', scale=2 / 3, add=True), random.Random(6)
    for _ in range(9):
        x, y = beside(rnd, 190), rnd.uniform(0, HEIGHT)
        with tiled(a, y, 260):
            for k in range(6):
                u, v, r = x + rnd.gauss(0, 12), y + 38 * k + rnd.uniform(-9, 9), rnd.uniform(9, 17) * .74 ** k
                a.circle(u, v, r, a.round(*fade('#8fe0ff', .02, .03, .08, .4)))
                a.circle(u - r * .35, v - r * .4, r * .18, '#ffffff', opacity=.45)
    a.save()


def leviathan():
    """A gentle giant that swims far below."""
    a, skin = Art('sky_world7_leviathan', 520, 900, scale=.4), '#031838'
    with a.half():
        a.fill('M-1 -420 C70 -416 100 -320 98 -200 C96 -40 44 160 14 310 C60 322 130 350 150 410 '
               'C90 384 40 404 -1 378', skin)
        a.fill('M84 -240 C160 -210 230 -120 250 -30 C190 -90 130 -120 80 -140', skin)
        for line, count in ((((30, -380), (100, -280), (60, 0), (8, 280)), 26), (((104, -196), (180, -160), (226, -76)), 7)):
            for k in range(count):
                puff(a, *bend(line, k / count), 9, PLANKTON, .5)
    a.save()


# ---- 8, The Veil

def aurora(name, seed, middle, foot, crown):
    """A winding curtain of leaning rays. They are brightest a little above their lower ends, and fade to all sides."""
    a, rnd = layer('world8_' + name, scale=.4, add=True), random.Random(seed)
    course, folds, height = wave(seed, 70, 60, 0, 34), wave(seed + 1, 0, 0, 40, 44, 0, 26), wave(seed + 2, 0, 50, 0, 0, 30)
    shimmer = wave(seed + 3, 0, .26, *(.03 if k % 7 else .1 for k in range(60)))
    lean = wave(seed + 4, 0, 9, 9, 7)

    def hem(along):
        return middle + course(along) + folds(along + 90) * .8

    for along in range(HEIGHT):
        x, y, tall = hem(along), along + folds(along), 460 + height(along) + rnd.uniform(-80, 80)
        apart = abs(hem(along + 1) - hem(along - 1)) / 2  # where the curtain turns back, rays lie close together
        strength = max(.1, .6 + shimmer(along)) * (.35 + .65 * edge(x)) * min(1.2, .15 + 1.5 * apart)
        strength = round(strength * 24) / 24 * .12
        ray = a.down((0, crown, 0), (.35, crown, strength * .3), (.6, foot, strength * .7),
                     (.74, mix(foot, '#ffffff', .3), strength * 1.1), (.82, foot, strength * .75),
                     (.91, foot, strength * .22), (1, foot, 0))
        turn = lean(along) * (1 - edge(x)) + rnd.uniform(-2, 2)  # upright at the sides, where a wide screen mirrors them
        x += rnd.gauss(0, 10)
        for row in repeats(y, 540):
            a.rect(-6, round(-tall * .8), 12, round(tall), 0, ray,
                   transform='translate(%d %d) rotate(%.1f)' % (x, row, turn))
    a.save()


def corona():
    a, rnd = Art('sky_world8_corona', 760, scale=.5, add=True), random.Random(8)
    for _ in range(90):
        angle = rnd.uniform(0, 360)
        length = rnd.uniform(110, 190) + 90 * math.cos(math.radians(angle)) ** 4
        puff(a, *spot(100, angle), length, '#b8dcd8', .09, angle, rnd.uniform(.04, .16))
    a.circle(0, 0, 170, a.round((0, '#ffffff', 1), (.62, '#ffffff', 1), (.67, '#dcf4f0', .45), (.8, '#b8dcd8', .12),
                                (1, '#b8dcd8', 0)))
    a.save()


def eclipse():
    """The dark moon, and the one bead of sunlight that passes it."""
    a = Art('sky_world8_eclipse', 360, scale=2 / 3)
    a.circle(0, 0, 104, a.round('#0c161e', '#04080e'))
    for r, turn, squeeze in ((56, 0, 1), (24, 0, 1), (100, 0, .05), (100, 90, .05)):
        a.haze(*spot(105, -48), r, shine('#ffffff'), turn, squeeze)
    a.save()


# ---- 9, Clockwork Rings

BRASS = Ramp('#0c0c14', '#2c2820', '#5c4e2c', '#96824a', '#e0d098')
VERDIGRIS = Ramp('#040e18', '#0c2c36', '#1c5458', '#3c8c84', '#a0dcc8')


def gear(name, metal, teeth, spokes):
    """Shaded evenly all round, because it turns. The teeth of all gears have the same size, so that they mesh."""
    r = teeth * 7
    a = Art('sky_world9_' + name, 2 * r + 40, scale=2 / 3)
    with a.around(teeth):
        a.fill([(r - 16, -14), (r + 12, -7), (r + 12, 7), (r - 16, 14)], metal(.45), stroke=metal(.62), stroke_width=2)
    with a.around(spokes):
        a.fill([(0, -r * .07), (r * .8, -r * .035), (r * .8, r * .035), (0, r * .07)], metal(.38), stroke=metal(.55),
               stroke_width=2)
        a.line([(r * .25, 0), (r * .74, 0)], metal(.2), 3)
        a.circle(r * .5, 0, r * .09, metal(.2), stroke=metal(.55), stroke_width=r * .035)
    for radius, width, tone in ((r * .88 - 6, r * .24 - 12, .45), (r - 13, 3, .66), (r * .76, 4, .66), (r * .76 - 4, 4, .15),
                                (r * .87, 1.5, .25), (r * .1, r * .2, .45), (r * .2, 3, .66), (r * .09, 5, .15)):
        a.circle(0, 0, radius, 'none', stroke=metal(tone), stroke_width=width)
    with a.around(teeth):
        a.line([(r * .79, 0), (r * .85, 0)], metal(.22), 2)
    with a.around(spokes * 2, 15):
        a.circle(r * .9, 0, 4, metal(.72), stroke=metal(.2), stroke_width=1.5)
    a.save()


def dial():
    """Orbit lines and a graduated circle, with the small moons that ride on them."""
    a = Art('sky_world9_dial', 1000, scale=2 / 3)
    for r, width in ((490, 2), (466, 1), (380, 1.5), (290, 1), (282, 1), (190, 1.5), (70, 1)):
        a.circle(0, 0, r, 'none', stroke=BRASS(.8), stroke_width=width, opacity=.4)
    for count, inner in ((120, 480), (24, 466), (12, 430)):
        with a.around(count):
            a.line([(inner, 0), (490, 0)], BRASS(.8), 1.5, opacity=.35)
    for start in (0, 60):
        a.line([spot(380, start + 120 * k) for k in range(3)], VERDIGRIS(.8), 1, True, opacity=.25)
    for r, angle, size, metal in ((380, 30, 24, VERDIGRIS), (286, 170, 17, BRASS), (380, 250, 14, BRASS), (190, 300, 13, VERDIGRIS)):
        a.circle(*spot(r, angle), size + 7, 'none', stroke=BRASS(.6), stroke_width=1.5)
        a.circle(*spot(r, angle), size, a.down(metal(.7), metal(.2)))
    a.save()


def chart():
    """Gears and dials as a layer, for the campaign map."""
    a = layer('world9_chart', scale=.5)
    a.place(*parts(dial), 400, 640, 900)
    for x, y, metal, teeth in ((0, 320, BRASS, 40), (700, 1000, VERDIGRIS, 24)):
        a.place(*parts(gear, '', metal, teeth, 6), x, y, 14 * teeth + 40)
    a.save()


# ---- 10, Storm Giant

CLOUD = Ramp('#06101a', '#0c2230', '#16404e', '#3a6274', '#7c9cac')


def stirred(x, y, eddies):
    """Where a point of a straight band ends up after the eddies have turned it."""
    for u, v, r, turn in eddies:
        dx, dy = x - u, (y - v + HEIGHT / 2) % HEIGHT - HEIGHT / 2
        near = 1 - math.hypot(dx, dy / 1.4) / r
        if near > 0:
            c, s = math.cos(turn * near * near), math.sin(turn * near * near)
            x, y = u + dx * c - dy / 1.4 * s, y - dy + (dx * s + dy / 1.4 * c) * 1.4
    return x, y


def cloud_bands():
    """Bands of cloud, marbled by eddies; they are darkest in the middle."""
    a, rnd, course = layer('world10_deep', scale=.5), random.Random(10), wave(2, 26, 14, 8)
    eddies = [(60 + rnd.uniform(0, 130) if k % 2 else 660 - rnd.uniform(0, 130), k * HEIGHT / 12, rnd.uniform(80, 150),
               rnd.uniform(3, 7) * (1 if k % 2 else -1)) for k in range(12)]
    eddies += [(rnd.uniform(280, 440), k * HEIGHT / 4, 190, rnd.uniform(-1.6, 1.6)) for k in range(4)]
    for x in range(-70, WIDTH + 60, 8):
        rim = [stirred(x + course(y), y, eddies) for y in range(-240, HEIGHT + 240, 4)]
        tone = .26 + .26 * edge(x) + (.06 + .17 * edge(x)) * (math.sin(x / 19) * .7 + rnd.uniform(-.55, .55))
        a.fill(rim + [(WIDTH + 300, HEIGHT + 240), (WIDTH + 300, -240)], CLOUD(tone))
    a.save()


def whirl():
    """A storm with an eye."""
    a, rnd = Art('sky_world10_whirl', 760, scale=.5), random.Random(4)
    a.circle(0, 0, 378, a.round(*fade(CLOUD(.2), 1, 1, 1, .8, 0)))
    for _ in range(420):
        r, arm = rnd.uniform(40, 330), rnd.randrange(3)
        start, span = 120 * arm + 190 * math.log(r) + rnd.gauss(0, 22), rnd.uniform(40, 90)
        thick = rnd.uniform(3, 5 + r / 22)
        sides = [[spot(r * math.exp((t / 12 - .5) * span / 330) + side * thick * math.sin(math.pi * t / 12),
                       start + span * t / 12) for t in range(13)] for side in (1, -1)]
        a.fill(sides[0] + sides[1][::-1], CLOUD(rnd.uniform(.45, 1) - r / 1100), opacity=.42 - r / 1100)
    puff(a, 0, 0, 74, '#02060c', 1)
    a.save()


def far_lightning():
    a, rnd = Art('sky_world10_lightning', 520, scale=.5, add=True), random.Random(5)

    def fork(x, y, angle, steps):
        line = [(x, y)]
        for k in range(steps):
            line += at(*line[-1], [spot(15, angle + rnd.uniform(-55, 55))])
            if k % 4 == 2:
                fork(*line[-1], angle + rnd.choice([-50, 50]), (steps - k) // 2)
        glowing(a, line, '#cfe8ff', .6 + steps / 16, .7)

    for _ in range(9):
        puff(a, rnd.uniform(-80, 80), rnd.uniform(-90, 90), rnd.uniform(90, 165), '#6aa8e0', .14)
    fork(0, -150, 90, 22)
    a.save()


def wind():
    """Shreds of high cloud that race past."""
    a, rnd = layer('world10_wind', scale=.25), random.Random(2)
    for _ in range(34):
        x, y = beside(rnd, 260), rnd.uniform(0, HEIGHT)
        with tiled(a, y, 320):
            puff(a, x, y, rnd.uniform(140, 320), '#a8c8d8', round(.04 + .12 * edge(x), 2), 90, rnd.uniform(.02, .1))
    a.save()


DRAWINGS = [
    (cloud_bands,), (whirl,), (far_lightning,), (wind,),
    (nebula, 'world6_gas', 17, ('#345050', '#40605c', '#305058', '#486460', '#385854'), .2),
    (deep, 'world6', '#28423f', '#182c2f'), (wreck, 'cruiser', 1, 84, 8), (wreck, 'frigate', 5, 56, 5), (broken_ring,),
    (flotsam,), (fog, 'world6_fog', 3, '#8cb0a8', .09),
    (deep, 'world7', '#053a74', '#031c40'), (shafts,), (kelp,), (plankton,), (bubbles,), (leviathan,),
    (deep, 'world8', '#08161c', '#14242c'), (corona,), (eclipse,),
    (aurora, 'green', 3, 600, '#30f0a0', '#108c90'), (aurora, 'silver', 14, 110, '#a8e8d8', '#5c84a0'),
    (deep, 'world9', '#0a1438', '#060b22'), (dial,), (chart,),
    (gear, 'great_gear', BRASS, 40, 6), (gear, 'gear', VERDIGRIS, 24, 5), (gear, 'pinion', BRASS, 14, 3),
]

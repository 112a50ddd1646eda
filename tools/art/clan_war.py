"""The clan war: the badges of its leagues, the runes, and the marks of its days."""
from things import *

LEAGUE_RAMPS = {'bronze': COPPER, 'silver': SILVER, 'gold': GOLD, 'legend': RANKS['SSS'].trim}


def league(name, ramp, level):
    """A shield over two crossed blades. Higher leagues gain wings and a crown."""
    a = Art('league_' + name, 132)
    trim = GOLD if name == 'legend' else ramp
    for turn in (-42, 42):
        with a.each('rotate(%d)' % turn):
            a.plate('M0 -56 L5 -46 L4 30 L-4 30 L-5 -46', ICE, .7, 2)
            a.plate('M-11 30 L11 30 L9 36 L3 37 L3 50 L-3 50 L-3 37 L-9 36', trim, .5, 2)
    if level > 1:
        with a.half():
            a.plate('M20 -10 L56 -24 L53 -8 L47 0 L49 7 L39 16 L40 22 L22 28', trim, .5, 2)
    if level > 2:
        a.plate('M-15 -32 L-21 -54 L-8 -45 L0 -58 L8 -45 L21 -54 L15 -32', GOLD, .6, 2)
    a.plate(across_axis('M0 -38 L29 -31 L31 4 C30 22 16 34 0 45'), trim, .6, 3.6, 5)
    a.plate(across_axis('M0 -27 L20 -22 L22 3 C21 15 12 23 0 32'), ramp, .26, 1.8, 3, skin=False)
    a.fill(at(0, 0, star_shape(15)), a.down('#ffffff', ramp(.8)))
    a.save(2.8)


# Outline, material and sign. They differ in shape as well as in colour.
RUNES = {
    'purple': (disc(38, 6), VIOLET, 'guns'),
    'blue': (disc(43, 4), RANKS['A'].trim, 'nova'),
    'red': ([(-32, -32), (32, -32), (32, 32), (-32, 32)], CRIMSON, 'wing_1'),
    'yellow': (at(0, 6, disc(46, 3)), GOLD, 'core'),
    'green': (disc(36, 36), MINT, 'life'),
    'orange': (across_axis('M0 -44 C8 -26 32 -14 32 8 C32 28 16 38 0 38'), ORANGE, 'bolt'),
}


def rune(name, outline, ramp, mark):
    a = Art('rune_' + name, 104)
    a.circle(0, 0, 50, a.round(*fade(ramp(.6), .5, .25, 0)))
    a.plate(outline, STEEL, .5, 4, 6)
    a.plate([(x * .8, y * .8) for x, y in outline], ramp, .42, 2.4, 5, skin=False)
    with a.each('translate(0 %d)' % (6 if name == 'yellow' else 2)):
        draw_sign(a, mark, scale=.62 if name == 'yellow' else .84)
    a.save(2.6)


def no_rune():
    a = Art('rune_none', 104)
    a.circle(0, 0, 34, '#050916', opacity=.55)
    a.circle(0, 0, 33, 'none', stroke='#40548f', stroke_width=2.4)
    a.save()


def seal():
    """The six runes in a ring, in fine white lines: it turns in the sky of levels that are flown for runes."""
    a = Art('sky_seal', 1000, scale=.6)
    for r, width, strength in ((488, 3, .8), (470, 1.5, .5), (318, 3, .8), (300, 1.5, .5), (92, 2, .6)):
        a.circle(0, 0, r, 'none', stroke='#ffffff', stroke_width=width, opacity=strength)
    with a.around(72):
        a.line([(470, 0), (478, 0)], '#ffffff', 2, opacity=.6)
    for start in (0, 60):
        a.line([spot(300, start + 120 * k) for k in range(3)], '#ffffff', 2, True, opacity=.5)
    for k, (outline, _, _) in enumerate(RUNES.values()):
        with a.moved(*spot(394, 60 * k + 30), 60 * k + 120):
            a.haze(0, 0, 90, fade('#ffffff', .3, .12, 0))
            a.line([(1.2 * x, 1.2 * y) for x, y in outline], '#ffffff', 4, True, opacity=.9)
            a.line([(.7 * x, .7 * y) for x, y in outline], '#ffffff', 2, True, opacity=.6)
    a.save()


def day(name, top, low, edge, glows=False):
    """Behind the name of a day in the strip of five."""
    a = Art('war_day_' + name, 132, 84)
    if glows:
        a.haze(0, 0, 64, fade(GOLD(.6), .5, .25, 0))
    a.fill('M-50 -27 L46 -27 L60 0 L46 27 L-50 27 L-38 0', a.down(top, low), stroke=INK, stroke_width=3)
    a.line('M-50 -27 L46 -27 L60 0 L46 27 L-50 27 L-38 0 L-50 -27', edge, 2)
    a.save()


# What stands behind a boss, and behind the levels: colours from above to below, and lights as their place and reach in
# per cent of the whole.
STAGES = {
    'hot': (('#120a22', '#0a0817', '#160a1c'), ((50, 44, 52, '#ff2f7d', .3), (8, 96, 46, '#ff6a2a', .3),
                                                 (96, 92, 44, '#a02cff', .3), (88, 4, 40, '#2f5cff', .26), (6, 8, 36, '#7a3ff0', .26))),
    'cold': (('#0a1636', '#070d22', '#0a1a38'), ((50, 46, 56, '#2f8bff', .26), (4, 92, 44, '#1fe0c8', .2),
                                                  (98, 96, 46, '#3f6cff', .32), (92, 4, 40, '#8a4dff', .24), (6, 6, 34, '#3fe8ff', .2))),
}


def stage(name, sky, lights):
    """The pane in which a day of the war shows its boss or its levels."""
    width, height, r = 664, 424, 24
    a = Art('war_stage_' + name, width, height, (0, 0), cut=[r] * 4)
    a.rect(0, 0, width, height, r, a.down(*sky))
    for x, y, reach, colour, strength in lights:
        light = a.paint('radialGradient', 'cx="%d%%" cy="%d%%" r="%d%%"' % (x, y, reach),
                        fade(colour, strength, strength * .4, 0))
        a.rect(0, 0, width, height, r, light)
    a.rect(1, 1, width - 2, height - 2, r - 1, 'none', stroke=a.down(*fade('#8fb4ff', .6, .24, .4)), stroke_width=2)
    a.save()


def sight():
    """A ring that takes aim at the boss. It is white, to be tinted."""
    a = Art('war_sight', 420, add=True)
    a.circle(0, 0, 196, 'none', stroke='#ffffff', stroke_width=1.6, opacity=.5)
    a.circle(0, 0, 170, 'none', stroke='#ffffff', stroke_width=1, opacity=.25)
    with a.around(72):
        a.line([(0, -178), (0, -187)], '#ffffff', 1.4, opacity=.45)
    with a.around(4):
        a.line([spot(196, angle) for angle in range(-108, -71, 3)], '#ffffff', 5, opacity=.9)
        a.fill([(0, -176), (8, -160), (-8, -160)], '#ffffff', opacity=.8)
    a.save()


DRAWINGS = [
    *((stage, name, *look) for name, look in STAGES.items()), (sight,),
    *((league, name, ramp, level) for level, (name, ramp) in enumerate(LEAGUE_RAMPS.items())),
    *((rune, name, *look) for name, look in RUNES.items()), (no_rune,), (seal,),
    (day, 'past', '#1c2b54', '#121c3c', '#3f568f'), (day, 'now', '#ffc14a', '#d97a08', '#fff0c0', True),
    (day, 'next', '#0b1124', '#070b1a', '#2c3c6c'),
]

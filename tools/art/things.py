"""What stands on a screen and keeps its shape: round buttons, badges, stars, chests, players and their pictures."""
from items import COPPER, SILVER
from panels import *

YELLOW = '#ffd25a'
TEAL = Ramp('#02262c', '#0a6a74', '#22b8c0', '#8cf0ee', '#f0ffff')


# ---- buttons

def round_button(name, r, top, low, scale):
    a = Art('button_' + name, 2 * r + 4)
    a.circle(0, 0, r, a.down(top, low))
    a.circle(0, 0, r - 1, 'none', stroke=a.down(*fade('#ffffff', .7, .2, .1)), stroke_width=1.6)
    draw_sign(a, name, scale=scale)
    a.save()


def dial():
    """The skill button without its sign; the ring fills while the skill recovers."""
    a = Art('skill_dial', 160)
    a.circle(0, 0, 80, a.round(*fade(CYAN, .5, .5, .4, .25, 0)))
    a.circle(0, 0, 60, DEEP)
    a.line(disc(52, 60), '#223768', 7, True)
    a.save()


def hoop(name, r, colour, size=None, width=7):
    """A ring that the game shows in part, clockwise from above."""
    a = Art(name, size or 2 * r + 20)
    a.line(disc(r, 90), colour, width, True)
    a.line(disc(r, 90), mix(colour, '#ffffff', .75), width / 3, True)
    a.save()


def clock_face():
    """Under the seconds that are left to decide."""
    a, r = Art('countdown', 268), 104
    a.haze(0, 0, r + 30, [(0, CYAN, 0), (.6, CYAN, 0), (r / (r + 30), CYAN, .35), (1, CYAN, 0)])
    a.circle(0, 0, r, a.round((0, '#16213f', .9), (1, DEEP, .96)))
    a.line(disc(r - 8, 90), '#223058', 12, True)
    a.save()


def skill(name, sign, top='#3f8dff', low='#173fb4'):
    """The face of a skill button."""
    a = Art('skill_' + name, 92)
    a.circle(0, 0, 43, a.down(top, low))
    a.line(arc(42, 200, 340), '#cfe4ff', 2, opacity=.8)
    draw_sign(a, sign, scale=1.35)
    a.save()


def shade():
    """Lies over a skill that isn't ready."""
    a = Art('skill_shade', 92)
    a.circle(0, 0, 43.5, '#050916', opacity=.72)
    a.save()


def switch(on):
    a = Art('ui_switch_%s' % ('on' if on else 'off'), 104, 56)
    top, low = ('#2f86ff', CYAN) if on else ('#070b1a', '#121a36')
    a.rect(-50, -26, 100, 52, 26, a.down(top, low))
    a.rect(-49, -25, 98, 50, 25, 'none', stroke=a.down(*fade('#ffffff', .2, .4)), stroke_width=1.5)
    a.circle(24 if on else -24, 1.5, 21, INK, opacity=.4)
    a.circle(24 if on else -24, 0, 20, a.down('#ffffff', '#c4d6f6') if on else a.down('#7485b4', '#45547f'))
    a.save()


def sides(name, x):
    """A choice between left and right: the chosen half is lit."""
    a = Art('ui_sides_' + name, 242, 74)
    a.rect(-120, -36, 240, 72, 22, a.down('#050916', '#080d1f'), opacity=.8)
    a.rect(-119, -35, 238, 70, 21, 'none', stroke=a.down(*fade('#5a78b8', .6, .2)), stroke_width=1.5)
    a.rect(x, -31, 114, 62, 20, '#102c78')
    a.rect(x, -31, 114, 58, 20, a.down('#4f93ff', '#1d50d8'))
    a.rect(x + 1.5, -29.5, 111, 55, 18.5, 'none', stroke=a.down(*fade('#ffffff', .9, .3, .1)), stroke_width=2)
    a.save()


def knob():
    a = Art('ui_knob', 64)
    a.circle(0, 2, 27, INK, opacity=.5)
    a.circle(0, 0, 25, a.down('#ffffff', '#bcd0f4'))
    a.circle(0, 0, 9, a.down('#2f86ff', CYAN))
    a.save()


def count():
    a = Art('count', 46)
    a.circle(0, 0, 21, DEEP)
    a.circle(0, 0, 18, a.down(GOLD(.75), GOLD(.5)))
    a.line(arc(16.5, 200, 340), '#ffffff', 1.8, opacity=.9)
    a.save()


def tick_box(name, ticked):
    """To tick in a list."""
    a = Art('box_' + name, 52)
    a.rect(-22, -22, 44, 44, 11, a.down(*(('#4f93ff', '#1d50d8') if ticked else ('#050916', '#0b1530'))))
    a.rect(-21, -21, 42, 42, 10, 'none', stroke=a.down(*fade('#bcd0ff', .8, .5)), stroke_width=2)
    if ticked:
        draw_sign(a, 'tick')
    a.save()


def life(name, *colours):
    a = Art(name, 44)
    a.fill(CRAFT, DEEP, stroke=DEEP, stroke_width=5)
    a.fill(CRAFT, a.down(*colours))
    a.save()


def hand():
    """Shows the way: the tip of its finger lies at zero."""
    a = Art('hand', 156, 180, (-54, -22))
    with a.each('rotate(-14)'):
        a.plate('M-11 6 C-11 -8 11 -8 11 6 L11 46 L24 42 C32 40 36 44 37 49 C46 46 52 50 53 56 C62 54 68 59 68 67 '
                'L66 96 C64 108 58 116 50 122 L14 122 C0 112 -12 96 -24 80 C-34 68 -22 58 -12 66', ICE, .78, 3.6, 2)
        for x, y in ((24, 50), (39, 56), (54, 64)):
            a.line([(x, y), (x + 1, y + 20)], '#7189b8', 2.6)
        a.rect(8, 118, 48, 18, 5, a.down('#3f93ff', '#1d50d8'), stroke=INK, stroke_width=3)
    a.save(3.4)


def touch():
    """A ring that spreads from the finger."""
    a = Art('touch', 120, add=True)
    a.circle(0, 0, 56, a.round((0, CYAN, .1), (.7, CYAN, .12), (.88, '#bff6ff', .8), (1, CYAN, 0)))
    a.save()


# ---- stars and chests

STARS = {'normal': RANKS['A'].trim, 'hard': GOLD, 'hell': RANKS['SSS'].trim, 'extra': RANKS['S'].trim,
         'none': Ramp('#04060f', '#0b1124', '#1c284e', '#40548f', '#7f98d8')}


def star(name, ramp):
    """Ten facets to the middle; an empty one stays a dark dent."""
    a, lit = Art('star_' + name, 96, bounce=ramp(.3)), name != 'none'
    a.plate(star_shape(40, .52), ramp, .66 if lit else .5, 2.6, 5)
    if lit:
        for _, p, q in neighbours(star_shape(35, .5)):
            a.fill([p, q, (0, 0)], ramp(.58 - .3 * normal(p, q)[1]))
        a.glow(0, 0, 48, ramp(.6), .7)
    a.save(3)


def chest(name, ramp, state):
    """Shut, ready to open with light in its gap, or empty."""
    a, gold = Art('chest_%s_%s' % (name, state), 96, bounce=ramp(.3), scale=2.2), GOLD
    lift = {'shut': 0, 'ready': 5, 'empty': 12}[state]
    if state == 'empty':
        ramp = gold = STEEL
    a.plate('M-30 -6 L30 -6 L28 32 L-28 32', STEEL, .3, 2, 4)
    if state == 'ready':
        a.rect(-29, -14, 58, 14, 3, a.down('#ffffff', GOLD(.7)))
        a.glow(0, -8, 48, GOLD(.6), .9)
    a.plate('M-33 -2 L33 -2 L30 33 L-30 33', ramp, .44, 3.4, 6)
    a.plate(at(0, -lift, 'M-30 -28 L30 -28 L36 -4 L-36 -4'), ramp, .56, 3.4, 6)
    for x in (-20, 20):
        a.plate(at(x, 16, 'M-5 -17 L5 -17 L4.5 17 L-4.5 17'), gold, .56, 1.6, 1, skin=False)
    a.plate(at(0, 4 - lift / 2, disc(10, 6)), gold, .64, 2, 2)
    a.save(3)


def coffer(ramp):
    """An open chest in two drawings, for things to lie between: lid and light, then the body."""
    a = Art('coffer_back', 104, bounce=ramp(.3))
    a.fill('M-30 -4 L30 -4 L44 -46 L-44 -46', a.down(*fade(YELLOW, 0, .4, .9)))
    a.plate('M-28 -46 L28 -46 L34 -24 L-34 -24', ramp, .5, 3.4, 5)
    a.plate('M-23 -41 L23 -41 L27 -28 L-27 -28', ramp, .24, 1.6, 3, skin=False)
    a.plate('M-33 -14 L33 -14 L33 2 L-33 2', STEEL, .3, 2, 3, paint=a.down('#ffffff', GOLD(.7)))
    a.save(3)
    a = Art('coffer_front', 104, bounce=ramp(.3))
    a.plate('M-34 -2 L34 -2 L31 34 L-31 34', ramp, .44, 3.4, 6)
    for x in (-20, 20):
        a.plate([(x - 5, -1), (x + 5, -1), (x + 4.5, 34), (x - 4.5, 34)], GOLD, .56, 1.6, 1, skin=False)
    a.plate(at(0, 7, disc(10, 6)), GOLD, .64, 2, 2)
    a.save(3)


def burst():
    """A seal for what is given twice."""
    a = Art('burst', 104)
    a.plate([spot((44, 37)[k % 2], 360 * k / 28) for k in range(28)], GOLD, .62, 3, 3)
    a.circle(0, 0, 31, a.down(GOLD(.66), GOLD(.48)))
    a.line(arc(31, 200, 340), '#ffffff', 2, opacity=.7)
    a.save(2.6)


def strike():
    """Runs through an old number."""
    a = Art('strike', 64, 4)
    a.line([(-30, 1), (30, -1)], '#c9d8f5', 1.8)
    a.save()


# ---- ranks

LETTERS = {  # strokes on a height of 20
    'C': 'M6 -6 C3 -11 -7 -11 -7 0 C-7 11 3 11 6 6',
    'B': 'M-6 -10 L1 -10 C8 -10 8 0 1 0 L-6 0 L1 0 C9 0 9 10 1 10 L-6 10 L-6 -10',
    'A': 'M-8 10 L0 -10 L8 10 L5.4 4 L-5.4 4', 'S': 'M6 -7 C3 -11 -6 -11 -6 -5 C-6 1 6 -1 6 5 C6 11 -4 11 -7 7'}


def badge(rank):
    """A rank's shield, with wings from S up and a crown from SS up."""
    a = Art('rank_' + rank.name, 104, bounce=rank.trim(.3))
    if rank.level > 2:
        with a.half():
            a.plate('M20 -18 L46 -28 L41 -12 L44 -8 L37 6 L38 10 L24 22', rank.trim, .54, 2)
    if rank.level > 3:
        a.plate('M-14 -28 L-18 -44 L-7 -36 L0 -46 L7 -36 L18 -44 L14 -28', GOLD, .6, 2)
    a.plate(disc(36, 6), rank.trim, .6, 3.6, 5)
    a.plate(disc(27, 6), rank.trim, .24, 1.6, 4, skin=False)
    size, step = ((1, 0), (.8, 14), (.62, 11.6))[len(rank.name) - 1]
    for k, letter in enumerate(rank.name):
        with a.each('translate(%g 0) scale(%g)' % (step * (k - (len(rank.name) - 1) / 2), size)):
            a.line(LETTERS[letter], '#ffffff', 4.4)
    a.save(2.6)


# ---- players

def helmet(a, shell, light, size):
    """From the front; the visor is dark above and catches light below."""
    with a.each('scale(%g)' % size):
        with a.half():
            a.plate('M27 -10 L36 -7 L37 11 L28 17', shell, .34, 2)
        a.keel('M0 -36 C18 -36 30 -24 31 -6 L31 10 C30 22 22 31 12 34 L0 35', shell, .6, 3, 3)
        a.plate(across_axis('M0 -35 L5 -35 L4 -18 L0 -18'), shell, .84, 1, 1, skin=False)
        visor = a.down(mix(light, INK, .82), mix(light, INK, .78), mix(light, INK, .3))
        a.plate(across_axis('M0 -18 L16 -17 C24 -15 27 -9 27 -2 C27 9 20 16 10 18 L0 18'), STEEL, .3, 2, 3,
                paint=visor, skin=False)
        a.fill('M-22 -8 C-19 -13 -14 -14 -5 -14 L-12 0 L-24 3 C-24 -1 -24 -5 -22 -8', '#ffffff', opacity=.2)


def portrait(name, shell, light, ground):
    """What a round picture shows while a player has none."""
    a = Art('portrait_' + name, 92)
    a.circle(0, 0, 45, a.down(mix(ground, '#ffffff', .3), mix(ground, INK, .4)))
    a.plate(across_axis([(0, 22), (14, 24), (30, 31)] + arc(44, 46, 90)), shell, .4, 3, 4, skin=False)
    with a.each('translate(0 -3)'):
        helmet(a, shell, light, .92)
    a.save(0)


def free_seat():
    """In place of a picture: somebody may still come."""
    a = Art('portrait_none', 92)
    a.circle(0, 0, 45, a.down(mix(GLASS, '#ffffff', .06), DEEP))
    a.line('M-13 0 L13 0', EDGE, 5, opacity=.5)
    a.line('M0 -13 L0 13', EDGE, 5, opacity=.5)
    a.save()


def frame(name, ramp, jewel=None):
    """A ring round a picture; VIPs wear one with fins and a jewel."""
    a = Art('frame_' + name, 120)
    if jewel:
        with a.half():
            a.plate('M6 -52 L26 -47 L36 -36 L28 -35 L8 -43', ramp, .6, 2)
    a.circle(0, 0, 44, 'none', stroke=INK, stroke_width=11)
    a.circle(0, 0, 44, 'none', stroke=a.down(ramp(.86), ramp(.56), ramp(.4)), stroke_width=7)
    a.circle(0, 0, 41, 'none', stroke=a.down(ramp(.3), ramp(.8)), stroke_width=1.2)
    if jewel:
        a.plate('M0 -55 L9 -46 L0 -36 L-9 -46', Ramp(INK, jewel, '#ffffff'), .6, 2)
    a.save(2)


def dot(name, colour):
    a = Art('dot_' + name, 28)
    a.circle(0, 0, 11, INK)
    a.circle(0, 0, 7.5, a.down(mix(colour, '#ffffff', .5), colour))
    a.save()


HEART = across_axis('M0 -4 C2 -9 10 -8 8 -1 C7 3 3 5 0 8')


MOODS = {  # helmet, light, lines of an eye, lines of the mouth
    'glad': (ICE, CYAN, ['M6 0 L11 -6 L16 0'], ['M-7 6 C-4 11 4 11 7 6']),
    'love': (FUCHSIA, '#ff8ad8', [at(12, -3, HEART)], ['M-5 8 C-3 11 3 11 5 8']),
    'wow': (MINT, '#7dffc8', [at(11, -4, disc(4, 12))], [at(0, 8, disc(3.4, 12))]),
    'calm': (ICE, '#cfe4ff', ['M6 -4 L16 -4'], ['M-6 8 L6 8']),
    'angry': (CRIMSON, '#ff9a5a', ['M6 -1 L16 -7', 'M10 2 L12 2'], ['M-7 10 C-4 6 4 6 7 10']),
    'sad': (RANKS['A'].trim, '#8fd0ff', ['M6 -7 L16 -3', 'M14 2 L14 9'], ['M-5 11 C-3 8 3 8 5 11']),
    'dizzy': (VIOLET, '#d8a8ff', ['M7 -8 L15 0', 'M15 -8 L7 0'], ['M-8 8 L-4 5 L0 8 L4 5 L8 8']),
    'proud': (GOLD, '#ffd75a', ['M5 -6 L17 -6 L15 1 L7 1 L5 -6', 'M0 -6 L6 -6'], ['M-3 9 C1 11 5 10 8 6']),
}


def face(a, shell, light, eyes, mouth):
    helmet(a, shell, mix(light, INK, .5), 1)
    with a.half():
        for shape in eyes:
            a.neon(shape, light, 2.2)
    for shape in mouth:
        a.neon(shape, light, 2)


def mood(name, shell, light, eyes, mouth):
    """A face of the chat: light on a visor."""
    a = Art('mood_' + name, 104)
    with a.each('scale(1.18)'):
        face(a, shell, light, eyes, mouth)
    a.save()


def guide(mood):
    """Who teaches new players to fly and speaks for the game. The lower end hides behind a panel."""
    a = Art('guide_' + mood, 360, 320)
    trim = RANKS['A'].trim
    with a.half():
        a.plate('M0 40 L40 52 L88 66 C128 76 150 108 156 170 L0 170', ICE, .5, 5)
        a.plate('M92 58 C134 64 164 92 170 140 L118 150 C116 116 106 88 84 74', trim, .52, 5, 3)
        a.plate('M16 92 L54 104 L60 170 L16 170', STEEL, .34, 4, 3, skin=False)
        a.neon('M102 84 C124 92 138 108 144 132', CYAN, 3)
    a.plate(across_axis('M0 22 L52 30 L62 58 L40 78 L0 88'), STEEL, .3, 5)
    a.fill(at(0, 128, star_shape(17)), a.down('#ffffff', trim(.8)))
    with a.each('translate(0 -34) scale(2.4)'):
        face(a, ICE, CYAN, *MOODS[mood][2:])
    a.save()


# ---- leagues, clans, countries

LEAGUES = {'bronze': COPPER, 'silver': SILVER, 'gold': GOLD, 'platinum': TEAL, 'diamond': RANKS['A'].trim,
           'master': VIOLET, 'challenger': CRIMSON, 'legend': RANKS['SSS'].trim}


def medal(name, ramp, level):
    """A league's badge: from diamond up with wings, from challenger up with a crown. Level 0 is none."""
    a = Art('medal_' + name, 104)
    trim = GOLD if name == 'legend' else ramp
    if level > 4:
        with a.half():
            a.plate('M18 -14 L45 -26 L42 -12 L38 -6 L40 0 L33 8 L34 13 L20 22', trim, .5, 2)
    if level > 6:
        a.plate('M-13 -26 L-18 -43 L-7 -36 L0 -46 L7 -36 L18 -43 L13 -26', GOLD, .6, 2)
    a.plate(across_axis('M0 -33 L24 -27 L27 4 C26 17 14 27 0 37'), trim, .6, 3.4, 4)
    a.plate(across_axis('M0 -24 L17 -20 L19 3 C18 12 10 20 0 27'), ramp, .26, 1.6, 3, skin=False)
    if level:
        a.fill(at(0, -1, star_shape(13)), a.down('#ffffff', ramp(.8)))
    a.save(2.6)


def pip(name, *colours):
    a = Art('pip_' + name, 24)
    a.fill(star_shape(9.5), a.down(*colours), stroke=INK, stroke_width=3.4)
    a.fill(star_shape(9.5), a.down(*colours))
    a.save()


DIGITS = 'M-4 -4 L1.5 -8 L1.5 8', 'M-5 -4 C-4 -10 5.5 -9 5 -3 C4.6 1 -2 4 -5 7.6 L5.6 7.6', \
    'M-4.6 -7.6 L4.4 -7.6 L-1 -1.2 C7 -1.6 7 8 -.6 7.8 C-3 7.8 -4.6 7 -5.4 5.6', 'M1.4 -8 L-5.6 2.6 L6 2.6 M2.6 -2 L2.6 8'


def place(number, ramp):
    """A laurel for one of the first four."""
    a = Art('place_%d' % number, 64)
    with a.half():
        for k in range(4):
            with a.each('translate(%.1f %.1f) rotate(%g)' % (*spot(25, 62 - 30 * k), 30 - 30 * k)):
                a.plate('M0 6 C-6 0 -4 -7 2 -11 C7 -6 6 1 0 6', ramp, .56, 1.4)
    a.plate(disc(19, 24), ramp, .62, 3)
    a.circle(0, 0, 14, a.down(ramp(.4), ramp(.56)))
    a.line(DIGITS[number - 1], ramp(.04), 3.4)
    a.save(2)


# The emblems of clans in the order of their numbers, each named after its sign.
EMBLEMS = {'wing': RANKS['A'].trim, 'nova': VIOLET, 'star': CRIMSON, 'bolt': INDIGO, 'crown': MINT, 'fire': ORANGE,
           'rocket': TEAL, 'shard': STEEL, 'life': FUCHSIA, 'saw': COPPER, 'ship': RANKS['B'].trim, 'storm': IRON,
           'core': RANKS['SSS'].trim, 'sonic': RANKS['S'].trim, 'bomb': GOLD, 'armour': RANKS['C'].trim}


def emblem(mark, ramp):
    """A clan's pennant."""
    a = Art('emblem_' + mark, 96)
    a.plate('M-35 -42 L35 -42 L35 40 L0 26 L-35 40', ramp, .6, 3.4, 5)
    a.plate('M-26 -33 L26 -33 L26 25 L0 15 L-26 25', ramp, .3, 1.6, 3, skin=False)
    with a.each('translate(0 -7)'):
        draw_sign(a, mark, scale=.92)
    a.save(2.6)


def flag(name, stripes, *marks, upright=False):
    """Stripes, each with its colour and, if they differ, its share; marks lie over them."""
    a, place = Art('flag_' + name, 36, 26), 0
    stripes = [stripe if isinstance(stripe, tuple) else (stripe, 1 / len(stripes)) for stripe in stripes]
    for colour, share in stripes:
        if upright:
            a.rect(-17 + 34 * place, -12, 34 * share, 24, 0, colour)
        else:
            a.rect(-17, -12 + 24 * place, 34, 24 * share, 0, colour)
        place += share
    for shape, colour in marks:
        a.fill(shape, colour)
    a.rect(-17, -12, 34, 24, 3, 'none', stroke=INK, stroke_width=2)
    a.rect(-16, -11, 32, 22, 2, 'none', stroke=a.down(*fade('#ffffff', .6, .1)), stroke_width=1)
    a.save()


def bars(x, y, width):
    """A cross from edge to edge, its arms at x and y."""
    half = width / 2
    return ('M%g -12 L%g -12 L%g 12 L%g 12' % (x - half, x + half, x + half, x - half),
            'M-17 %g L17 %g L17 %g L-17 %g' % (y - half, y - half, y + half, y + half))


def cross(x, y, *layers):
    return [(bar, colour) for width, colour in layers for bar in bars(x, y, width)]


def box(x, y, width, height):
    return 'M%g %g L%g %g L%g %g L%g %g' % (x, y, x + width, y, x + width, y + height, x, y + height)


SALTIRE = 'M-17 -12 L-13 -12 L17 9 L17 12 L13 12 L-17 -9', 'M17 -12 L13 -12 L-17 9 L-17 12 L-13 12 L17 -9'
HOIST = 'M-17 -12 L0 0 L-17 12'  # a triangle at the pole
FLAGS = {
    'ar': (['#7cc0f0', '#ffffff', '#7cc0f0'], (disc(3.2, 24), '#f0b030')),
    'at': (['#dc2a3c', '#ffffff', '#dc2a3c'],),
    'au': (['#1c3a94'], *((shape, '#ffffff') for shape in (box(-17, -7.6, 17, 3), box(-10, -12, 3, 12))),
           *((shape, '#d8283c') for shape in (box(-17, -6.9, 17, 1.6), box(-9.3, -12, 1.6, 12))),
           *((at(x, y, star_shape(r, .5)), '#ffffff') for x, y, r in ((-8.5, 6, 3.6), (9, -7, 2), (6, 0, 2), (12, -1, 2), (9, 7, 2)))),
    'br': (['#1f9a4c'], ('M0 -9.5 L14 0 L0 9.5 L-14 0', '#ffd92e'), (disc(5, 24), '#27409a')),
    'ch': (['#dc2430'], (box(-2.2, -7, 4.4, 14), '#ffffff'), (box(-7, -2.2, 14, 4.4), '#ffffff')),
    'cl': (['#ffffff', '#d8303c'], (box(-17, -12, 12, 12), '#2450a8'), (at(-11, -6, star_shape(4, .4)), '#ffffff')),
    'co': ([('#ffd62e', .5), ('#2a50b0', .25), ('#d8303c', .25)],),
    'cz': (['#ffffff', '#d8303c'], (HOIST, '#28509c')),
    'dk': (['#d02438'], *cross(-5, 0, (3.6, '#ffffff'))),
    'eg': (['#d0283c', '#ffffff', '#1c1c20'], (disc(2.8, 24), '#c89a30')),
    'fi': (['#ffffff'], *cross(-5, 0, (5, '#1f4a9c'))),
    'gb': (['#22408c'], *((shape, '#ffffff') for shape in SALTIRE), *cross(0, 0, (7.6, '#ffffff'), (4, '#d0243a'))),
    'gr': (['#2a6ac4', '#ffffff'] * 4 + ['#2a6ac4'], (box(-17, -12, 13.4, 13.3), '#2a6ac4'),
           (box(-11.7, -12, 2.7, 13.3), '#ffffff'), (box(-17, -6.7, 13.4, 2.7), '#ffffff')),
    'hu': (['#cc3040', '#ffffff', '#3c8050'],),
    'in': (['#ff9a3c', '#ffffff', '#1c8a3c'], (disc(3.4, 24), '#24348c'), (disc(2.2, 24), '#ffffff')),
    'my': (['#d0283c', '#ffffff'] * 4, (box(-17, -12, 17, 12), '#1f2f80'), (at(-10.5, -6, disc(4.2, 24)), '#ffd62e'),
           (at(-9.2, -6, disc(3.6, 24)), '#1f2f80'), (at(-5.6, -6, star_shape(3, .5)), '#ffd62e')),
    'nl': (['#c02c3c', '#ffffff', '#28509c'],),
    'no': (['#d02a3c'], *cross(-5, 0, (5.4, '#ffffff'), (2.6, '#1f3a7c'))),
    'ph': (['#2450b0', '#d0283c'], (HOIST, '#ffffff'), (at(-11.4, 0, disc(2.8, 24)), '#ffc82e')),
    'sa': (['#1c7a44'], (box(-8, -5, 16, 4), '#ffffff'), (box(-8, 3, 16, 1.6), '#ffffff')),
    'se': (['#1f62a8'], *cross(-5, 0, (4.6, '#ffd02e'))),
    'sg': (['#dc2a3c', '#ffffff'], (at(-10, -6, disc(4.2, 24)), '#ffffff'), (at(-8.4, -6, disc(3.8, 24)), '#dc2a3c')),
    'us': (['#d0283c', '#ffffff'] * 3 + ['#d0283c'], (box(-17, -12, 15, 13.7), '#28407c'),
           *((at(x, y, disc(1, 8)), '#ffffff') for x in (-14.4, -11, -7.6, -4.4) for y in (-9, -5.2, -1.4))),
    'cn': (['#dc2030'], (at(-9, -4, star_shape(5.5, .4)), '#ffe02e'),
           *((at(x, y, star_shape(2.2, .4)), '#ffe02e') for x, y in ((-1, -9), (2, -5), (2, 0), (-1, 3)))),
    'de': (['#1a1a1a', '#d8222f', '#ffce2e'],),
    'es': ([('#c8202c', .25), ('#ffc82e', .5), ('#c8202c', .25)], ('M-10 -4 L-4 -4 L-4 2 L-7 5 L-10 2', '#c8202c')),
    'gb-eng': (['#ffffff'], ('M-17 -2.6 L17 -2.6 L17 2.6 L-17 2.6', '#d8222f'),
               ('M-2.6 -12 L2.6 -12 L2.6 12 L-2.6 12', '#d8222f')),
    'id': (['#e0303c', '#ffffff'],),
    'jp': (['#ffffff'], (disc(7, 24), '#d8223c')),
    'kr': (['#ffffff'], (disc(6.5, 24), '#d8303c'), (beyond(disc(6.5, 24), 0, 0, 20), '#2050b0'),
           *((at(x, y, 'M-3 -2 L3 -2 L3 2 L-3 2'), '#22242c')
             for x, y in ((-11.5, -7), (11.5, -7), (-11.5, 7), (11.5, 7)))),
    'pl': (['#ffffff', '#dc2f4a'],),
    'ru': (['#ffffff', '#2a50c0', '#d8303c'],),
    'th': ([('#d8303c', 1 / 6), ('#ffffff', 1 / 6), ('#2a3a8c', 1 / 3), ('#ffffff', 1 / 6), ('#d8303c', 1 / 6)],),
    'tr': (['#dc2030'], (at(-4, 0, disc(7, 24)), '#ffffff'), (at(-2.2, 0, disc(5.6, 24)), '#dc2030'),
           (at(5, 0, star_shape(3.6, .4)), '#ffffff')),
    'ua': (['#2f7fe0', '#ffd62e'],),
    'vn': (['#dc2030'], (star_shape(8, .4), '#ffe02e')),
}
UPRIGHT_FLAGS = {
    'be': (['#1c1c20', '#ffd42e', '#d8303c'],),
    'ca': ([('#d8283c', .25), ('#ffffff', .5), ('#d8283c', .25)],
           ('M0 -8 L2 -4 L4 -5 L3.4 0 L7 -2 L6 1 L7.6 2 L3 5 L.7 4.6 L.7 8 L-.7 8 L-.7 4.6 L-3 5 L-7.6 2 L-6 1 L-7 -2'
            ' L-3.4 0 L-4 -5 L-2 -4', '#d8283c')),
    'ie': (['#1f9a60', '#ffffff', '#ff8c3c'],),
    'mx': (['#1c7a50', '#ffffff', '#d0283c'], (disc(3, 24), '#a0703c')),
    'ng': (['#1c8a50', '#ffffff', '#1c8a50'],),
    'pe': (['#d8283c', '#ffffff', '#d8283c'],),
    'ro': (['#24409c', '#ffd42e', '#d0283c'],),
    'fr': (['#2a4fc0', '#ffffff', '#e0303c'],),
    'it': (['#1f9a50', '#ffffff', '#d8323c'],),
    'pt': ([('#1c7a3c', .4), ('#d8303c', .6)], (at(-3.4, 0, disc(5.4, 24)), '#ffd62e'),
           (at(-3.4, 0, disc(3, 24)), '#ffffff')),
}


# ---- goods

def blank_card(rank):
    """A ship's card without the ship, which lies on it as a drawing of its own."""
    a = Art('card_' + rank.name, 128)
    a.plate([(-40, -54), (40, -54), (40, 54), (-40, 54)], ICE, .72, 4, 10)
    a.plate([(-32, -46), (32, -46), (32, 46), (-32, 46)], rank.trim, .34, 2, 6, skin=False)
    a.circle(0, 0, 40, a.round(*fade(rank.trim(.7), .7, .3, 0)))
    a.save(2)


def pointer():
    """Sits on a menu and points up to what it belongs to."""
    a = Art('pointer', 40, 20)
    a.fill('M-15 10 L0 -7 L15 10', '#2c3c70')
    a.line('M-15 9 L0 -7 L15 9', '#8fa9e0', 1.5)
    a.save()


def divider():
    """Parts two things that stand side by side."""
    a = Art('ui_line', 2, 110)
    a.rect(-1, -55, 2, 110, 1, a.down(*fade(EDGE, 0, .5, .5, 0)))
    a.save()


SKILLS = {'batafd': 'nova', 'skywraith': 'fire', 'furyofares': 'saw', 'macbird': 'sonic', 'twilightx': 'beam',
          'starbomb': 'bomb', 'iceshard': 'shard', 'thunderbolt': 'bolt', 'storm': 'storm'}
ROUND = {  # radius, colours from above to below, scale of the sign
    'plus': (18, '#34d98a', '#14955a', .82), 'up': (20, '#34d98a', '#14955a', .6),
    'tick': (20, '#34d98a', '#14955a', .7), 'pause': (30, '#22305a', '#0c1430', 1),
    'close': (32, '#33457e', '#182450', 1), 'back': (32, '#33457e', '#182450', 1),
    'pen': (32, '#33457e', '#182450', .8), 'gear': (32, '#33457e', '#182450', .8)}
PORTRAITS = {  # helmet, light, ground
    'sky': (ICE, CYAN, '#1d56c8'), 'ember': (CRIMSON, '#ffb04a', '#7a2038'), 'mint': (MINT, '#7dffc8', '#0c5a48'),
    'gold': (GOLD, '#ffd75a', '#7a4a10'), 'dusk': (VIOLET, '#d08cff', '#3a1f8a'),
    'night': (STEEL, '#8fb4ff', '#26345c')}
FRAMES = {'plain': (STEEL,), 'bronze': (COPPER, '#ffb070'), 'blue': (RANKS['A'].trim, CYAN), 'gold': (GOLD, '#ff4a3a')}
DRAWINGS = [
    *((round_button, name, *look) for name, look in ROUND.items()),
    (dial,), (hoop, 'skill_ring', 52, CYAN, 160), (clock_face,), (hoop, 'countdown_ring', 96, CYAN, 268, 12), (shade,),
    *((skill, name, sign) for name, sign in SKILLS.items()),
    *((skill, 'wing_%d' % (k + 1), sign, '#9a5cff', '#4a1fa8')
      for k, sign in enumerate(('wing_1', 'wing_2', 'shield'))),
    (switch, True), (switch, False), (sides, 'left', -116), (sides, 'right', 2), (knob,), (count,), (hand,), (touch,), (burst,), (strike,), (pointer,), (divider,), 
    (tick_box, 'empty', False), (tick_box, 'ticked', True),
    (life, 'life', '#ffffff', '#b8f4ff', CYAN), (life, 'life_lost', '#26345c', '#1a2648'),
    *((star, name, ramp) for name, ramp in STARS.items()),
    *((chest, name, ramp, state)
      for name, ramp in STARS.items() if name != 'none' for state in ('shut', 'ready', 'empty')),
    *((badge, rank) for rank in RANKS.values()),
    *((blank_card, rank) for rank in RANKS.values()),
    *((portrait, name, *look) for name, look in PORTRAITS.items()), (free_seat,),
    *((frame, name, *look) for name, look in FRAMES.items()),
    (dot, 'online', '#1fe08c'), (dot, 'offline', '#56648c'), (dot, 'news', '#ffab1a'),
    *((mood, name, *look) for name, look in MOODS.items()), *((guide, mood) for mood in ('glad', 'calm', 'sad')),
    (medal, 'none', STEEL, 0), *((medal, name, ramp, k + 1) for k, (name, ramp) in enumerate(LEAGUES.items())),
    *((chest, 'season_%d' % (k + 1), ramp, 'shut') for k, ramp in enumerate(list(LEAGUES.values())[:5])),
    (pip, 'on', '#fffbe0', GOLD(.5)), (pip, 'off', '#33406a', '#1f2a4c'),
    *((place, k + 1, ramp) for k, ramp in enumerate((GOLD, SILVER, COPPER, STEEL))),
    *((emblem, mark, ramp) for mark, ramp in EMBLEMS.items()),
    (flag, 'none', ['#33426e'], (disc(6.5, 24), '#93a7cf'), (disc(4.6, 24), '#33426e'), (disc(1.8, 24), '#93a7cf')),
    *((flag, name, *look) for name, look in FLAGS.items()),
    *((partial(flag, upright=True), name, *look) for name, look in UPRIGHT_FLAGS.items()),
]

"""The icons of the skills that ranks bring, by their numbers. A skill that the player starts with a button has that
button's round face (things.py); all others are a white sign, often with a small mark that says what it gains."""
from signs import *

BULLET = across_axis('M0 -20 C5 -15 7 -9 7 -3 L7 11 L0 11')
CASING = 'M-7 15 L7 15 L7 20 L-7 20'
DART = across_axis('M0 -20 L5 -5 C14 -3 19 6 19 18 C14 11 10 9 5 9 L0 17')


def placed(x, y, scale, sign, turn=0):
    """A sign, or a list of its shapes, as a part of another one."""
    cos, sin = math.cos(math.radians(turn)), math.sin(math.radians(turn))
    return [(at(x, y, [(u * cos - v * sin, u * sin + v * cos) for u, v in points(shape)], scale), strength,
             *(w * scale for w in width))
            for shape, strength, *width in (SIGNS[sign] if isinstance(sign, str) else sign)]


ROUND = [(BULLET, 1), (CASING, .7)]
SHAPES = {
    'round': ROUND,
    'two_rounds': placed(-9, 0, .9, ROUND) + placed(9, 0, .9, ROUND),
    'three_rounds': placed(0, -4, .85, ROUND) + placed(-14, 6, .7, ROUND) + placed(14, 6, .7, ROUND),
    'flying_round': placed(6, -6, .8, ROUND, 45) + [([(x, y), (x - 9, y + 9)], .6, 3)
                                                    for x, y in ((-13, 3), (-10, 10), (-3, 13))],
    'side_guns': placed(-15, 0, .85, ROUND) + placed(15, 0, .85, ROUND) + [(at(0, 3, CRAFT, .42), .55)],
    'bolts': [('M0 -22 L4 -10 L0 22 L-4 -10', 1), *both('M14 -15 L17.5 -6 L14 18 L10.5 -6')],
    'crossing': [(at(x * k, -k, disc(3.6, 12)), 1) for x in (-1, 1) for k in (-17, -9, 9, 17)] + [(disc(5.4, 12), 1)],
    'splash': [(at(0, -4, disc(7)), 1), ('M0 9 L0 21', .6, 5)] + [
        (at(0, -4, [spot(12.5, k), spot(18, k)]), 1, 4) for k in (-90, -45, 0, 45, 135, 180, 225)],
    'ice_missile': placed(3, 2, .92, 'missile', 35) + [
        (at(-13, -13, [spot(8, k), spot(8, k + 180)]), .8, 2.6) for k in (30, 90, 150)],
    'hourglass': [('M-13 -19 L13 -19', 1, 4.5), ('M-13 19 L13 19', 1, 4.5),
                  ('M-10 -15 L10 -15 C10 -6 3 -4 2 0 C3 4 10 6 10 15 L-10 15 C-10 6 -3 4 -2 0 C-3 -4 -10 -6 -10 -15', .5),
                  ('M-6 -8 L6 -8 L0 -1', 1), ('M-9 15 L0 6 L9 15', 1)],
    'recharge': placed(0, 0, 1.2, 'retry') + placed(0, 1, .42, 'nova'),
    'coin': [(ring(17), 1, 4.5), (star_shape(10), 1)],
    'wingman': [(DART, 1)],
    'blade': placed(0, 0, 1, [('M0 -27 L6 -17 L4 10 L-4 10 L-6 -17', 1), ('M-10 14 L10 14', 1, 4), ('M0 16 L0 25', .7, 5)], 45),
}

# The sign, and the mark in its corner.
SKILL_SIGNS = {
    1: ('hourglass', 'plus'), 2: ('round', 'up'), 3: ('two_rounds', 'up'), 4: ('flying_round', None),
    5: ('three_rounds', 'fast'), 6: ('recharge', 'fast'), 7: ('life', 'plus'), 8: ('nova', 'plus'),
    14: ('guns', None), 15: ('missile', None), 16: ('bolts', None), 17: ('wave', None), 18: ('crossing', None),
    20: ('splash', None), 22: ('ice_missile', None), 25: ('wing_1', 'fast'), 26: ('wing_1', 'plus'),
    27: ('wing_2', 'up'), 28: ('canister', 'plus'), 30: ('three_rounds', 'up'), 33: ('shield', None),
    34: ('coin', 'up'), 35: ('star', 'up'), 36: ('battery', 'fast'), 37: ('wingman', 'bolt'), 38: ('wingman', 'up'),
    39: ('wingman', 'fire'), 40: ('side_guns', 'up'), 41: ('nova', 'up'), 42: ('blade', 'up')}
MARK_SCALES = {'plus': .72, 'up': .46, 'fast': .44, 'bolt': .44, 'fire': .42}


def skill_sign(number, sign, mark):
    a = Art('skill_sign_%d' % number, 92)
    with a.each('translate(-4 -4) scale(1.3)' if mark else 'scale(1.42)'):
        draw_shapes(a, SHAPES.get(sign) or SIGNS[sign])
    if mark:
        with a.each('translate(23 23)'):
            a.circle(0, 0, 15, INK, opacity=.86)
            with a.each('translate(1 0)' if mark == 'fast' else 'translate(0 0)'):
                draw_sign(a, mark, '#7dffc8', MARK_SCALES[mark])
    a.save()


DRAWINGS = [(skill_sign, number, *look) for number, look in SKILL_SIGNS.items()]

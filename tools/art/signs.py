"""White signs, for buttons, skills and pick-ups: the screen tints them."""
from kit import *

CRAFT = across_axis('M0 -17 L6 -4 L17 6 L17 13 L6 10 L0 16')


def star_shape(r, inner=.5):
    return [spot((r, r * inner)[k % 2], 36 * k - 90) for k in range(10)]


def both(*shapes):
    """Shapes and their mirror images."""
    return [(side, 1) for shape in shapes for side in (shape, [(-x, y) for x, y in points(shape)])]


def ring(r):
    return arc(r, 0, 360, 30)


# On a grid of 48: shapes, each with its strength and, if it is a line, its width.
SIGNS = {
    'guns': [('M-13 15 L-13 -9 L-9 -17 L-5 -9 L-5 15', 1), ('M5 15 L5 -9 L9 -17 L13 -9 L13 15', 1),
             ('M-3 8 L-3 -2 L0 -8 L3 -2 L3 8', .6)],
    'rocket': [(across_axis('M0 -20 C6 -14 8 -6 7 4 L12 11 L12 17 L5 13'), 1), ('M-4 16 L4 16 L0 22', .6)],
    'wing': [('M0 -18 L6 4 L0 0 L-6 4', 1), ('M15 -2 L21 14 L15 10 L9 14', .7), ('M-15 -2 L-9 14 L-15 10 L-21 14', .7)],
    'shield': [(across_axis('M0 -20 L17 -14 L17 0 C17 11 9 18 0 22'), .45), ('M0 -13 L0 15 C7 11 11 6 11 0 L11 -9', 1)],
    'beam': [('M-4 -20 L4 -20 L6 20 L-6 20', 1), ('M14 -12 L17 0 L14 12 L11 0', .6),
             ('M-14 -12 L-11 0 L-14 12 L-17 0', .6)],
    'nova': [([spot((21, 7.5, 14, 7.5)[k % 4], 22.5 * k - 90) for k in range(16)], 1)],
    'pause': [('M-10 -11 L-4 -11 L-4 11 L-10 11', 1), ('M4 -11 L10 -11 L10 11 L4 11', 1)],
    'plus': [('M-10 -2 L10 -2 L10 2 L-10 2', 1), ('M-2 -10 L2 -10 L2 10 L-2 10', 1)],
    'back': [('M2 -12 L6 -8 L-2 0 L6 8 L2 12 L-10 0', 1)],
    'lock': [('M-13 -3 L13 -3 L13 17 L-13 17', 1), ([(x, y - 6) for x, y in sector(5.5, 9.5, 160, 380)], 1)],
    'close': [('M-10 -10 L10 10', 1, 6), ('M10 -10 L-10 10', 1, 6)],
    'tick': [('M-12 1 L-4 9 L12 -9', 1, 7)],
    'more': [('M-12 -5 L0 7 L12 -5', 1, 6)],
    'up': [('M0 -17 L15 -1 L6 -1 L6 16 L-6 16 L-6 -1 L-15 -1', 1)],
    'play': [('M-9 -14 L15 0 L-9 14', 1)],
    'video': [('M-19 -14 L19 -14 L19 14 L-19 14 L-19 -14', 1, 4), ('M-5 -7 L8 0 L-5 7', 1)],
    'retry': [(arc(14, -60, 215, 20), 1, 5), ([spot(6, 218), spot(22, 218), spot(16, 268)], 1)],
    'map': [('M-13 15 C14 15 -14 -4 8 -8', .6, 5), (at(-14, 15, disc(6)), 1), (at(11, -11, disc(9)), 1)],
    'gear': [(ring(10), 1, 6)] + [([spot(13, k), spot(18, k)], 1, 7) for k in range(0, 360, 45)],
    'mail': [('M-19 -13 L19 -13 L19 14 L-19 14 L-19 -13', 1, 4), ('M-18 -12 L0 4 L18 -12', 1, 4)],
    'gift': [('M-18 -8 L18 -8 L18 -1 L-18 -1', 1), ('M-15 3 L-3 3 L-3 18 L-15 18', .8), ('M3 3 L15 3 L15 18 L3 18', .8),
             ('M0 -10 C-4 -23 -17 -20 -9 -10', 1, 4), ('M0 -10 C4 -23 17 -20 9 -10', 1, 4)],
    'wheel': [(ring(17), 1, 4), (disc(4.5), 1)] + [(sector(7, 14, k + 4, k + 56), 1 if k % 120 else .5)
                                                   for k in range(0, 360, 60)],
    'calendar': [('M-17 -14 L17 -14 L17 17 L-17 17 L-17 -14', 1, 4), ('M-17 -14 L17 -14 L17 -7 L-17 -7', 1),
                 ('M-9 -20 L-9 -14', 1, 4), ('M9 -20 L9 -14', 1, 4), ('M-7 5 L-2 10 L8 0', 1, 4)],
    'chest': [('M-14 -15 L14 -15 L19 -3 L-19 -3', 1), *both('M7 1 L18 1 L17 17 L0 17 L0 12 L7 9'),
              ('M-3 0 L3 0 L3 6 L-3 6', 1)],
    'shop': [('M-15 -5 L15 -5 L18 18 L-18 18', 1), (at(0, -6, arc(8, 180, 360)), 1, 4)],
    'cup': [('M-11 -18 L11 -18 C11 -4 8 3 0 4 C-8 3 -11 -4 -11 -18', 1), ('M-12 -14 C-23 -14 -20 -1 -9 -1', 1, 3.5),
            ('M12 -14 C23 -14 20 -1 9 -1', 1, 3.5), ('M-2.5 4 L2.5 4 L2.5 12 L-2.5 12', 1),
            ('M-10 12 L10 12 L10 17 L-10 17', 1)],
    'clan': [('M-15 -20 L15 -20 L15 20 L0 11 L-15 20', .45), (at(0, -6, star_shape(11)), 1)],
    'quests': [(shape, 1, 5.5) for y in (-12, 0, 12) for shape in ([(-16, y), (-15.9, y)], [(-6, y), (17, y)])],
    'versus': [(at(-11, 4, CRAFT, .68), 1), (at(11, -4, CRAFT, -.68), .6)],
    'chat': [('M-18 -14 L18 -14 L18 9 L-2 9 L-11 18 L-11 9 L-18 9 L-18 -14', 1, 4)] + [
        ([(x, -2.5), (x + .1, -2.5)], 1, 5.5) for x in (-9, 0, 9)],
    'crown': [('M-16 9 L-20 -10 L-9 0 L0 -16 L9 0 L20 -10 L16 9', 1), ('M-16 13 L16 13 L16 17 L-16 17', .8)],
    'sound': [('M-20 -6 L-12 -6 L-3 -14 L-3 14 L-12 6 L-20 6', 1), (arc(8, -50, 50), 1, 4), (arc(17, -50, 50), 1, 4)],
    'music': [('M-8 12 L-8 -13 L14 -17 L14 8', 1, 4), (at(-12, 12, disc(6)), 1), (at(10, 8, disc(6)), 1)],
    'sound_off': [('M-20 -6 L-12 -6 L-3 -14 L-3 14 L-12 6 L-20 6', 1), ('M6 -7 L20 7', 1, 5), ('M20 -7 L6 7', 1, 5)],
    'music_off': [('M-8 12 L-8 -13 L14 -17 L14 8', .5, 4), (at(-12, 12, disc(6)), .5), (at(10, 8, disc(6)), .5),
                  ('M-19 -17 L19 19', 1, 5)],
    'bell': [('M-16 10 C-9 4 -12 -16 0 -17 C12 -16 9 4 16 10', 1), ('M-4 16 L4 16', 1, 5)],
    'speed': [('M-12 0 L0 -12 L12 0', 1, 6), ('M-12 14 L0 2 L12 14', .5, 6)],
    'clock': [(ring(16), 1, 4), ('M0 -9 L0 0 L7 4', 1, 4)],
    'endless': [([(20 * math.cos(t) / (1 + math.sin(t) ** 2), 25 * math.sin(t) * math.cos(t) / (1 + math.sin(t) ** 2))
                  for t in (k * math.pi / 20 for k in range(41))], 1, 5.5)],
    'star': [(star_shape(19), 1)],
    'games': [(at(x, y, 'M-7 -7 L7 -7 L7 7 L-7 7'), 1 if x == y else .6) for x in (-9, 9) for y in (-9, 9)],
    'ship': [(CRAFT, 1)],
    'less': [('M-12 6 L0 -6 L12 6', 1, 6)],
    'people': [(at(-7, -8, disc(7)), 1), ('M-19 14 C-19 -3 5 -3 5 14', 1),
               (at(11, -7, disc(5.5)), .6), ('M9 14 C9 8 7 4 4 2 C11 -3 20 0 20 14', .6)],
    'bin': [('M-14 -10 L14 -10', 1, 4.5), ('M-4 -16 L4 -16', 1, 4.5), ('M-11 -4 L11 -4 L9 17 L-9 17', .8)],
    'send': [('M-15 -16 L20 0 L-15 16 L-10 3 L4 0 L-10 -3', 1)],
    'smile': [(ring(17), 1, 4), (at(-6, -5, disc(2.8)), 1), (at(6, -5, disc(2.8)), 1), (arc(9, 25, 155), 1, 3.6)],
    'leave': [('M1 -16 L-15 -16 L-15 16 L1 16', .7, 4.5), ('M-5 0 L15 0', 1, 5), ('M8 -8 L16 0 L8 8', 1, 5)],
    'link': [('M-3 -9 L-14 -9 L-14 14 L9 14 L9 4', .7, 4.5), ('M4 -15 L16 -15 L16 -3', 1, 4.5),
             ('M15 -14 L-2 3', 1, 4.5)],
    'find': [(at(-3, -3, ring(11)), 1, 5), ('M6 6 L16 16', 1, 6)],
    'pen': [('M-16 16 L-13 5 L8 -16 L16 -8 L-5 13', 1)],

    # icons of pick-ups, skills and the tutorial
    'life': [(across_axis('M0 -8 C3 -20 21 -20 20 -4 C19 7 8 13 0 21'), 1)],
    'fast': [('M-17 -13 L-5 0 L-17 13', 1, 6), ('M0 -13 L12 0 L0 13', 1, 6)],
    'missile': [(across_axis('M0 -22 C5 -17 6 -12 6 -6 L6 8 L13 15 L13 20 L0 14'), 1), ('M-2 17 L2 17 L0 23', .6)],
    'wave': [('M-21 8 C-16 -22 16 -22 21 8 C13 -6 -13 -6 -21 8', 1),
             ('M-13 18 C-8 2 8 2 13 18 C7 10 -7 10 -13 18', .7)],
    'armour': [(across_axis('M0 -21 L18 -14 L18 0 C18 12 9 19 0 23'), 1)],
    'bomb': [(at(-2, 5, disc(15)), 1), ('M8 -6 L13 -13', 1, 6), (at(16, -16, star_shape(6, .4)), 1)],
    'chip': [('M-12 -12 L12 -12 L12 12 L-12 12 L-12 -12', 1, 4), ('M-5 -5 L5 -5 L5 5 L-5 5', 1)] + [
        (shape, 1, 3.5) for p in (-7, 0, 7) for shape in
        ([(p, -19), (p, -13)], [(p, 13), (p, 19)], [(-19, p), (-13, p)], [(13, p), (19, p)])],
    'cannon': [(across_axis('M0 -22 C6 -16 9 -9 9 -2 L0 -2'), 1), ('M-9 2 L9 2 L9 12 L-9 12', .7),
               ('M-9 16 L9 16 L11 21 L-11 21', 1)],
    'core': [(disc(8), 1), (arc(16, -75, 15), 1, 5), (arc(16, 45, 135), 1, 5), (arc(16, 165, 255), 1, 5)],
    'battery': [('M-11 -14 L11 -14 L11 19 L-11 19 L-11 -14', 1, 4), ('M-4 -20 L4 -20', 1, 5),
                ('M3 -9 L-7 5 L-1 5 L-3 14 L7 0 L1 0', 1)],
    'canister': [('M-13 -13 L13 -13 L13 -4 L-13 -4', 1), ('M-13 0 L13 0 L13 6 L-13 6', .7),
                 ('M-13 10 L13 10 L13 19 L-13 19', 1),
                 ('M-6 -19 L6 -19', 1, 5)],
    'wing_1': both('M0 -18 L5 0 L0 20', 'M7 -2 L22 -20 L21 -4 L9 8', 'M9 10 L20 -1 L17 11 L8 17'),
    'wing_2': both('M0 -18 L5 0 L0 20', 'M7 -8 C16 -10 22 -4 22 8 C17 2 12 1 7 2',
                   'M7 5 C13 4 18 8 18 18 C14 13 11 12 7 13'),
    'warning': [('M0 -18 L20 17 L-20 17 L0 -18', 1, 5), ('M0 -5 L0 5', 1, 5), ([(0, 11.5), (.1, 11.5)], 1, 5)],
    'home': [('M-19 0 L0 -17 L19 0', 1, 5), ('M-12 2 L0 -9 L12 2 L12 17 L4 17 L4 7 L-4 7 L-4 17 L-12 17', 1)],
    'saw': [(ring(9), 1, 6)] + [([spot(12, k), spot(22, k + 14), spot(13, k + 36)], 1) for k in range(0, 360, 45)],
    'bolt': [('M5 -22 L-14 4 L-2 4 L-6 22 L14 -5 L2 -5', 1)],
    'storm': [('M-14 1 C-23 0 -22 -12 -12 -12 C-9 -23 7 -23 10 -13 C22 -14 23 1 13 1', .7),
              ('M3 -7 L-9 10 L-1 10 L-4 23 L10 4 L2 4', 1)],
    'shard': [('M0 -22 L7 -6 L0 22 L-7 -6', 1), ('M14 -12 L19 0 L13 14 L9 0', .7),
              ('M-14 -12 L-9 0 L-13 14 L-19 0', .7)],
    'fire': [('M1 -22 C16 -8 15 2 13 9 C11 17 6 21 0 21 C-8 21 -14 15 -13 6 '
              'C-12 0 -8 -2 -7 -9 C-3 -7 -2 -4 -2 -1 C3 -7 4 -14 1 -22', 1)],
    'sonic': [(across_axis('M0 -9 L4 -2 C11 -5 19 0 22 11 C16 7 10 8 6 11 L4 15 L7 21 L0 18'), 1),
            ('M-13 -8 C-9 -17 9 -17 13 -8 C7 -13 -7 -13 -13 -8', .85), ('M-19 -13 C-12 -26 12 -26 19 -13 C10 -21 -10 -21 -19 -13', .6)],
}


def draw_shapes(a, shapes, colour='#ffffff'):
    for shape, strength, *width in shapes:
        if width:
            a.line(shape, colour, *width, opacity=strength)
        else:
            a.fill(shape, colour, stroke=colour, stroke_width=float(strength == 1), opacity=strength)


def draw_sign(a, name, colour='#ffffff', scale=1.):
    with a.each('scale(%g)' % scale):
        draw_shapes(a, SIGNS[name], colour)


def sign(name, colour='#ffffff'):
    a = Art('sign_' + name, 48)
    draw_sign(a, name, colour)
    a.save()


DOTS = 10


def chat_dots(frame):
    """The sign of the chat while its dots hop one after the other."""
    a = Art('chat_dots_%d' % frame, 48)
    draw_shapes(a, SIGNS['chat'][:1])
    for k, x in enumerate((-9, 0, 9)):
        hop = math.sin(math.pi * min(max(frame - 2 * k, 0), 5) / 5)
        draw_shapes(a, [([(x, -2.5 - 5 * hop), (x + .1, -2.5 - 5 * hop)], 1, 5.5)])
    a.save()


DRAWINGS = [*((sign, name) for name in SIGNS), *((chat_dots, frame) for frame in range(DOTS))]

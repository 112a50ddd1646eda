"""What the hangars are made of: the deck round the hatch, the tiles of skills, and the marks on the cells."""
from places import *

LEVEL_CELL = 'M-14 -9 L22 -9 L14 9 L-22 9'


def deck():
    """Rings of plates round an open hatch. They fade into the dark, so that the deck suits every screen shape."""
    a, dark = Art('hangar_deck', 1200, scale=.75), DECK(.04)
    hole = path(disc(228, 72))
    a.mark('path', d=path(disc(598, 72)) + hole, fill=DECK(.14), fill_rule='evenodd')
    for r, number in ((256, 12), (366, 20), (476, 28)):
        for k in range(number):
            wide = 360 / number
            a.plate(sector(r, r + 104, (k - .5) * wide + .5, (k + .5) * wide - .5), DECK, .46, 2, 8, skin=False)
    for angle in (30, 150, 210, 330):
        a.neon([spot(276, angle), spot(340, angle)], CYAN, 2.4)
    a.circle(0, 0, 600, a.round((0, dark, 0), (.66, dark, 0), (.84, dark, .6), (.98, dark, 1), (1, dark, 1)))
    a.save()


def tile(rank):
    """Lies under the icon of a skill that the craft has reached."""
    a = Art('hangar_tile_' + rank.name, 96)
    a.rect(-47, -47, 94, 94, 22, a.down(rank.trim(.46), rank.trim(.24)))
    a.rect(-45.5, -45.5, 91, 91, 21, 'none', stroke=a.down(rank.trim(.8), rank.trim(.5), rank.trim(.36)), stroke_width=2.4)
    a.circle(0, 0, 42, a.round(*fade(rank.trim(.75), .45, .2, 0)))
    a.save()


def mask():
    """Darkens a skill that a higher rank brings; its tile's rim stays in colour."""
    a = Art('hangar_tile_mask', 96)
    a.rect(-47.5, -47.5, 95, 95, 22, DEEP, opacity=.35)
    a.rect(-44.5, -44.5, 89, 89, 20, '#0e1838', opacity=.56)
    with a.each('translate(30 -30)'):
        draw_sign(a, 'lock', '#c3d0f0', .5)
    a.save()


def rank_glow(rank):
    """Light in the colour of a rank, behind a craft."""
    a = Art('glow_' + rank.name, 400, scale=.4, add=True)
    a.haze(0, 0, 200, [(place, rank.trim(.55), o) for place, o in ((0, .95), (.3, .7), (.55, .3), (.8, .07), (1, 0))])
    a.save()


def focus():
    """The frame round the cell that the hangar shows."""
    a = nine('focus', 104, 104, 40, rim=10)
    for width, colour, opacity in ((18, CYAN, .06), (13, CYAN, .1), (8, CYAN, .25), (4, '#e8fcff', 1)):
        a.rect(0, 0, 104, 104, 23, 'none', stroke=colour, stroke_width=width, opacity=opacity)
    a.save()


def level_cell(name, *colours):
    """One of the slanted cells that count a craft's levels."""
    a = Art('hangar_level_' + name, 44, 18)
    a.fill(LEVEL_CELL, a.down(*colours))
    a.save()


def level_row():
    """The fifteen empty cells below the lit ones."""
    a = Art('hangar_level_row', 640, 18)
    for k in range(15):
        a.fill(at(596 * (k / 14 - .5), 0, LEVEL_CELL), '#1a2648')
    a.save()


def card():
    """Stands for the cards that evolve a craft, its own and general ones alike."""
    a = Art('hangar_card', 96)
    with a.each('rotate(-14)'):
        a.plate(at(-9, -3, 'M-25 -34 L25 -34 L25 34 L-25 34'), ICE, .5, 3, 7)
    with a.each('translate(7 2) rotate(6)'):
        a.plate('M-26 -36 L26 -36 L26 36 L-26 36', ICE, .74, 3, 7)
        a.plate('M-19 -29 L19 -29 L19 29 L-19 29', RANKS['A'].trim, .44, 1.6, 4, skin=False)
        draw_sign(a, 'up', scale=.9)
    a.save(2.4)


def side(name, x):
    """The ship between its two wingman places, one of them lit."""
    a = Art('hangar_side_' + name, 68, 36)
    a.rect(-34, -18, 68, 36, 14, DEEP, opacity=.85)
    a.fill(at(0, 0, CRAFT, .7), '#dbe6ff')
    a.circle(-x, 4, 4, '#33457e')
    a.circle(x, 4, 11, a.round(*fade(MINT(.5), .8, .5, 0)))
    a.fill(at(x, 3, 'M0 -9 L6.5 7 L0 4 L-6.5 7'), MINT(.8))
    a.save()


def title(name, ramp):
    """Carries the name of the wingman place that the hangar works on."""
    a = nine('title_' + name, 96, 44, 22, 22)
    a.rect(0, 0, 96, 44, 22, a.down(ramp(.44), ramp(.26)))
    a.rect(1, 1, 94, 42, 21, 'none', stroke=a.down(*fade(ramp(.8), 1, .4, .3)), stroke_width=1.6)
    a.save()


DRAWINGS = [
    (deck,), (level_row,), (card,), (mask,), (focus,), (side, 'left', -22), (side, 'right', 22),
    (title, 'blue', RANKS['A'].trim), (title, 'red', RANKS['SSS'].trim),
    (level_cell, 'off', '#1a2648', '#1a2648'), (level_cell, 'on', '#d4ecff', '#6fb0ff', '#2f66e0'),
    *((draw, rank) for draw in (tile, rank_glow) for rank in RANKS.values()),
]

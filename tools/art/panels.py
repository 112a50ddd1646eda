"""What every screen is made of: panels of dark glass, buttons, tiles and bars. Each is drawn once, small, and
stretched in nine parts; colours change only between the corners, so that it looks as if drawn at its size."""
from functools import partial

from signs import *

DEEP, GLASS, EDGE = '#070b1a', '#16213f', '#8fb4ff'


def nine(name, width, height, *cut, rim=0, **more):
    """A stretched drawing. The size is that of the thing itself; its light may reach a rim further."""
    cut = [c + rim for c in (cut if len(cut) == 4 else (cut * 4)[:4])]
    return Art('ui_' + name, width + 2 * rim, height + 2 * rim, (-rim, -rim), cut=cut, rim=rim, **more)


def between(a, r, height, *stops):
    """Colours from above to below that rest within r of either end; a pill has no middle and uses its whole height."""
    rest = r / height if 2 * r < height else 0
    return a.down(*((rest + place * (1 - 2 * rest), colour, opacity) for place, colour, opacity in stops))


PANELS = {  # height, corner, strength, colours from above to below, edge
    'sheet': (140, 32, .93),
    'well': (110, 22, .7, '#050916', '#080d1f', '#5a78b8'),
    'row': (107, 20, .95, '#1b2850', '#131c3a'),
    'row_own': (107, 20, .95, '#1f58c0', '#143a86', '#b8f4ff'),
    'row_done': (107, 20, .95, '#101830', '#0c1328', '#4a6096'),
    'row_1': (107, 20, .95, '#2c2c4c', '#1b1f3c', GOLD(.7)),
    'row_2': (107, 20, .95, '#25335a', '#1a2444', ICE(.6)),
    'row_3': (107, 20, .95, '#2b2a48', '#1b1f3c', '#daa178'),
    'side': (140, 32, 1),
    'menu': (120, 24, 1, '#2c3c70', '#1c2952', '#b8d0ff'),
    'bubble': (90, 18, 1, '#223160', '#223160', '#7f9ade'),  # of one colour, since those of one line have no middle
    'bubble_own': (90, 18, 1, '#2259c8', '#2259c8', '#b8f4ff'),
    'pill': (56, 28, .84),
    'tab': (64, 26, .3, '#1b2850', '#131c3a', '#33426e'),
    'toast_good': (72, 36, .96, '#0d3b3a', '#072420', '#4df0ac'),
    'toast_no': (72, 36, .96, '#42182c', '#250d1c', '#ff8a6a'),
    'price': (56, 17, .9, '#3a1c00', '#4a2600'),
    'price_cool': (56, 17, .6, '#050916', '#0a1024'),
}


def panel(name, height, r, strength, top=GLASS, low=DEEP, edge=EDGE):
    """Glass, and a hairline round it that is bright above and fades downwards."""
    a = nine(name, 2 * r + 40, height, *((r, r) if 2 * r == height else (r + 2,)))
    width = a.box[2]
    a.rect(1, 1, width - 2, height - 2, r, between(a, r, height, (0, top, strength), (1, low, strength)))
    line = between(a, r, height, *fade(edge, .6, .24, .14))
    a.rect(1, 1, width - 2, height - 2, r, 'none', stroke=line, stroke_width=1.5)
    a.save()


def popup(name, light):
    """A popup's frame: a lamp in its upper edge shines down on the title."""
    width, height, r = 500, 320, 40
    a = nine(name, width, height, 48, 120, rim=6)
    tones = (0, '#1b2850', .98), (.4, '#111937', .98), (1, '#090e22', .98)
    a.rect(0, 0, width, height, r, between(a, 120, height, *tones))
    beam = a.across(*fade(light, 0, .05, .5, 1, .5, .05, 0))
    for k in range(50):
        a.rect(48, 2 * k, width - 96, 2, 0, beam, opacity=round(.34 * (1 - k / 50) ** 2.2, 4))
    line = between(a, 120, height, *fade(EDGE, .75, .3, .2))
    a.rect(1, 1, width - 2, height - 2, r - 1, 'none', stroke=line, stroke_width=2)
    a.rect(48, -2, width - 96, 5, 2, a.across(*fade(light, 0, .3, 1, 1, 1, .3, 0)))
    a.rect(48, -1, width - 96, 3, 1, a.across(*fade('#ffffff', 0, 0, 1, 1, 1, 0, 0)))
    a.save()


def tint():
    """Light that enters a row from the left; the game gives it its colour."""
    a = nine('tint', 240, 107, 22)
    a.rect(1, 1, 238, 105, 20, a.across((0, '#ffffff', .6), (.083, '#ffffff', .55), (.4, '#ffffff', .18),
                                        (.917, '#ffffff', 0)))
    a.save()


def plain():
    """A surface without a look of its own; the game gives it its colour."""
    a = nine('plain', 32, 32, 10)
    a.rect(0, 0, 32, 32, 8, '#ffffff')
    a.save()


def tag():
    """A small note on a corner: new, x2, 30 % off."""
    a = nine('tag', 60, 36, 14)
    a.rect(0, 0, 60, 36, 12, DEEP)
    a.rect(2, 2, 56, 32, 10, a.down(GOLD(.75), GOLD(.5)))
    a.save()


def veil():
    """Darkens what lies behind a popup."""
    a = nine('veil', 32, 64, 1)
    a.rect(0, 0, 32, 64, 0, a.down('#060a1c', '#03050e'))
    a.save()


def shade():
    """Darkens the upper edge of a screen, so that what stands there keeps apart from what passes below."""
    a = nine('shade', 32, 128, 1)
    a.rect(0, 0, 32, 128, 0, a.down(*fade('#050816', .95, .9, .7, .3, .08, 0)))
    a.save()


# ---- buttons

BUTTONS = {  # above, below, glow
    'main': ('#ffe27d', '#ffab1c', .028),
    'blue': ('#4f93ff', '#1d50d8', 0),
    'bonus': ('#8454ec', '#45249f', 0),
    'claim': ('#16a765', '#0c7546', 0),
    'quiet': ('#2c3c70', '#1c2952', 0),
    'off': ('#1d2644', '#171f3a', 0)}
# For tabs and rows, in which the corners of the others would meet at a step between two colours.
BUTTONS |= {kind + '_low': (*BUTTONS[kind], 60) for kind in ('blue', 'claim')}


def button(kind, top, low, glow, height=88):
    """Depth in three steps: a dark lip below, the face, a light line inside its upper edge."""
    width, r = 110, 26
    a = nine('button_' + kind, width, height, r + 2, rim=24 if glow else 2)
    edge = .4 if kind in ('quiet', 'off') else .9
    for k in range(14 if glow else 0):  # many thin layers: a few would show as rings
        e = 19 - k * 1.4
        a.rect(-e, 3 - e, width + 2 * e, height + 2 * e, r + e, low, opacity=glow)
    a.rect(0, 0, width, height, r, mix(low, INK, .5))
    a.rect(0, 0, width, height - 5, r, a.down(top, low))
    line = a.down(*fade('#ffffff', edge, edge / 3, edge / 9))
    a.rect(1.5, 1.5, width - 3, height - 8, r - 1.5, 'none', stroke=line, stroke_width=2)
    a.save()


# ---- tiles

CELLS = {  # above, below, edge, halo
    'chosen': ('#2463d8', '#122c74', '#9df4ff', 5),
    'owned': ('#1a2748', '#0e1630', '#4a6096', 0),
    'ready': ('#6b4a12', '#33200a', '#ffd25a', 5),
    'done': ('#0f2b33', '#0a1a22', '#1f7a62', 0),
    'locked': ('#0f162c', '#0a0f20', '#26345c', 0)}


def cell(state, top, low, edge, halo):
    """A tile that holds one thing, with a rim and a halo by its state."""
    side, light = 104, edge if state == 'ready' else CYAN
    a = nine('cell_' + state, side, side, 24, rim=7)
    for k in range(2, 2 + halo):
        a.rect(-k, -k, side + 2 * k, side + 2 * k, 22 + k, light, opacity=.12)
    a.rect(0, 0, side, side, 22, between(a, 22, side, (0, top, 1), (1, low, 1)))
    a.rect(1, 1, side - 2, side - 2, 21, 'none', stroke=a.down(*fade(edge, 1, .6, .5)), stroke_width=2 + halo / 4)
    a.save()


# ---- bars: a dark trough, and a filling that is set as wide as its share

FILLINGS = {'blue': ('#1f6bff', CYAN), 'violet': ('#8a4dff', '#d0a8ff'), 'gold': ('#ffab1a', '#ffdd66'),
            'mint': ('#12b070', '#7dffc8'), 'hot': ('#ff2f7d', '#ff7a3a')}


def trough():
    a = nine('bar', 60, 16, 8, 8)
    a.rect(0, 0, 60, 16, 8, DEEP, opacity=.9)
    a.rect(.75, .75, 58.5, 14.5, 7.25, 'none', stroke=a.down(*fade(EDGE, .14, .4)), stroke_width=1.5)
    a.save()


def filling(name, *colours):
    a = nine('bar_' + name, 60, 16, 8, 8)
    a.rect(0, 0, 60, 16, 8, a.across(*colours))
    a.rect(8, 2.6, 44, 4.5, 2.2, '#ffffff', opacity=.4)
    a.save()


def cells(name, width, height, count, full):
    """Slanted cells: an empty bar, and a full one that the game lays over it as wide as its share."""
    lean = height * .4
    step = (width - lean) / count
    for kind, colours in (('empty', None), ('full', full)):
        a = Art('cells_%s_%s' % (name, kind), width, height)

        def slab(start, end):
            x, u = start * step - width / 2, end * step - width / 2
            return [(x + lean, -height / 2), (u + lean, -height / 2), (u, height / 2), (x, height / 2)]

        if not colours:
            a.fill(slab(0, count - .2), DEEP)  # nothing behind the bar shows between its cells
        for k in range(count):
            shape = slab(k, k + .8)
            if colours:
                colour = Ramp(*colours)(k / count)
                a.fill(shape, a.down(mix(colour, '#ffffff', .4), colour, mix(colour, INK, .3)))
            else:
                a.fill(shape, '#1a2648')
        a.save()


def duel(name, low, high, points_right, leads):
    """Half of the bar over a match. The end towards the middle leans, and has a bright edge while this half leads."""
    width, height, lean, edge = 100, 30, 12, 6
    a = nine('duel_' + name, width, height, *((10, 4, 34, 4) if points_right else (34, 4, 10, 4)))

    def slab(start, end, top, bottom):
        """A band across the leaning end, given by its places along the bar."""
        x = [place - lean * y / height * (place > lean) for y in (top, bottom) for place in (start, end)]
        shape = (x[0], top), (x[1], top), (x[3], bottom), (x[2], bottom)
        return [(u if points_right else width - u, v) for u, v in shape]

    a.fill(slab(0, width, 0, height), a.down((0, mix(high, '#ffffff', .25), 1), (.45, high, 1), (1, low, 1)))
    a.fill(slab(6, width - 12, 4, 10), '#ffffff', opacity=.28)
    if leads:
        a.fill(slab(width - edge, width, 0, height), '#ffffff', opacity=.95)
    a.save()


DRAWINGS = [
    *((panel, name, *look) for name, look in PANELS.items()),
    (popup, 'popup', CYAN), (popup, 'popup_lost', HOT), (popup, 'popup_prize', '#ffab1a'), (tint,), (plain,), (tag,), (veil,), (shade,),
    *((button, kind, *look) for kind, look in BUTTONS.items()),
    *((cell, state, *look) for state, look in CELLS.items()),
    *((duel, name + '_lead' * leads, *look, leads) for name, look in
      (('blue', ('#1a55d8', '#3f9bff', True)), ('red', ('#b01452', '#ff3f7d', False))) for leads in (False, True)),
    (trough,), *((filling, name, *colours) for name, colours in FILLINGS.items()),
]
JAGGED = {  # bars of slanted cells
    'boss': dict(width=668, height=16, count=48, full=('#ff2f7d', '#ff4a5a', '#ff7a3a')),
    'quests': dict(width=580, height=22, count=5, full=('#ffab1a', '#ffdd66')),
}
DRAWINGS += [(partial(cells, **look), name) for name, look in JAGGED.items()]

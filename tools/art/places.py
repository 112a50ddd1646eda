"""The places that screens show from above: hangar, launch bay, the map's landing pads and the ways between them."""
from panels import *
from ships import batafd

DECK = Ramp('#04060f', '#0a1020', '#141e3a', '#28395f', '#6a88c0')


# ---- the hangar: zero lies where the ship floats

def hatch():
    """The ring round the hatch, the thin field that closes it, and the light that both throw on the deck."""
    a = Art('hangar_hatch', 800)
    a.circle(0, 0, 228, a.round(*fade('#2f8bff', .2, 0, .05, .2, .7)))
    a.circle(0, 0, 150, 'none', stroke='#bfe4ff', stroke_width=1.3, opacity=.2)
    for angle in range(0, 360, 30):
        a.plate(sector(224, 252, angle + .6, angle + 29.4), DECK, .62, 3, 2, skin=False)
        a.line([spot(233, angle + 15), spot(243, angle + 15)], CYAN, 3)
    a.neon(disc(219, 90), CYAN, 3, closed=True)
    spill = (0, 0), (.54, 0), (.58, .6), (.7, .25), (1, 0)
    a.haze(0, 0, 400, [(place, '#2a6aff', opacity) for place, opacity in spill], layer='light')
    a.save()


# ---- home

def lamp(name, colour):
    """The light on a button at the edge of the screen: blue, or amber when the button calls."""
    a = Art('ui_lamp_' + name, 40, 90)
    a.neon([(0, -21), (0, 21)], colour, 2.4)
    a.save()


# ---- the map

def pad(name, ramp, r=58, rim=DECK, light=CYAN):
    """A landing pad from above: a ring of plates round a lit face."""
    a = Art('pad_' + name, 2 * r + 64, bounce=ramp(.3))
    a.circle(0, 6, r + 16, INK, opacity=.45)
    for angle in range(0, 360, 45):
        a.plate(sector(r, r + 15, angle + 1, angle + 44), rim, .66, 2, 2)
    a.plate(disc(r - 1), ramp, .5, 4, 1)
    a.circle(0, 0, r - 10, a.down(ramp(.34), ramp(.5)))
    a.line(disc(r - 10, 60), ramp(.8), 1.5, True, opacity=.5)
    if light:
        a.glow(0, 0, r + 30, light, .5)
    a.save(2)


def rays():
    """Light behind a success."""
    a = Art('rays', 900, scale=.5, add=True)
    with a.around(12):
        a.fill([(0, 0), (-60, -450), (60, -450)], a.down(*fade('#6ab8ff', 0, .2, .5)), opacity=.36)
    a.save()



# ---- the title

def crest():
    """Stands over the game's name while it loads."""
    a = Art('crest', 560, 400)
    with a.half():
        for k, (angle, far) in enumerate(((66, 262), (82, 250), (98, 226), (114, 196))):
            with a.each('rotate(%g)' % angle):
                a.plate([(-13, -120), (13, -120), (17, -far + 46), (2, -far), (-15, -far + 30)],
                        RANKS['A'].trim if k % 2 else ICE, .6, 3, 1)
                a.neon([(0, -146), (0, -far + 40)], CYAN, 2.4)
    for start in range(-90, 270, 60):
        a.plate(sector(118, 146, start + 1, start + 59), DECK, .66, 3.4, 3)
    a.plate(disc(119, 72), Ramp('#04071a', '#0a1440', '#16308c', '#3f8dff'), .4, 3)
    a.circle(0, 0, 112, a.round((0, '#2a7bff', .9), (.6, '#1a3cb0', .6), (1, '#0a1440', .2)))
    for x, y, r in ((-70, -42, 2), (64, -66, 2.6), (82, 20, 1.6), (-84, 26, 1.8), (-40, 84, 1.6), (44, 82, 2)):
        a.circle(x, y, r, '#dff2ff', opacity=.8)
    for width, colour in ((9, mix(CYAN, INK, .5)), (5, CYAN), (2, '#ffffff')):
        a.line(disc(113, 90), colour, width, True)
    with a.each('translate(0 10) scale(1.04)'):
        batafd(a, RANKS['A'])
    a.save(3)


def way(name, colour):
    """A piece of the lit way between pads, from left to right; pieces join at any length."""
    a = Art('way_' + name, 32, 28)
    for width, shade, strength in ((26, colour, .2), (14, INK, 1), (8, colour, 1), (3, mix(colour, '#ffffff', .75), 1)):
        a.rect(-16, -width / 2, 32, width, 0, shade, opacity=strength)
    a.save()


def dash():
    """The way ahead is dashed: one dash."""
    a = Art('way_ahead', 40, 14)
    a.line([(-13, 0), (13, 0)], INK, 12, opacity=.7)
    a.line([(-13, 0), (13, 0)], '#4a5f9c', 6)
    a.save()


BRONZE = Ramp('#241402', '#5c3a0c', '#96661c', '#d6a648', '#ffeeb8')  # dull beside the gold of the current level

DRAWINGS = [
    (hatch,), (lamp, 'calm', CYAN), (lamp, 'call', '#ffab1a'), (rays,), (dash,), (crest,),
    (way, 'flown', '#2a7bff'), (way, 'side', '#8d45f5'),
    (pad, 'done', RANKS['A'].trim), (pad, 'done_hard', BRONZE), (pad, 'done_hell', RANKS['SSS'].trim),
    (pad, 'now', GOLD, 70, DECK, GOLD(.5)), (pad, 'extra', RANKS['S'].trim, 38, DECK, '#a04aff'),
    (pad, 'locked', Ramp('#04060f', '#0b1124', '#1c284e', '#40548f', '#7f98d8'), 58, DECK, None),
    (pad, 'boss', Ramp('#12020c', '#2a0618', '#4c0c28', '#8a1a3c', '#ff6a7a'), 96, IRON, '#ff2f5a'),
]

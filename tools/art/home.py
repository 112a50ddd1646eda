"""The home screen's launch bay, in parts that follow the edges of any screen, and the cards of the other modes."""
import random

from places import *

def plate():
    """Lies under a button at the left edge of the screen."""
    a = Art('ui_wall', 152, 116)
    a.plate('M-74 -50.5 L56 -50.5 L70 -30 L70 30 L56 50.5 L-74 50.5', DECK, .5, 2.4, 6)
    a.save()


def rail():
    """The left wall between its buttons: a narrow girder, which repeats downwards."""
    a = Art('home_rail', 28, 105)
    a.rect(-14, -53, 24, 106, 0, a.across(DECK(.3), DECK(.34), DECK(.2)))
    a.rect(-14, -53, 14, 106, 0, DECK(.12))
    a.rect(8.5, -53, 1.5, 106, 0, DECK(.8))
    a.rect(10, -53, 2, 106, 0, INK)
    a.rect(3, -14, 3, 28, 1.5, DECK(.66))
    a.save()


def clamp():
    """The arm that holds the ship from the right. It is long enough to reach the wall of a wide screen."""
    a = Art('home_clamp', 260, 110, (120, -55))
    a.plate('M236 -30 L376 -30 L376 30 L236 30', DECK, .4, 3, 3)
    for x in range(262, 370, 26):
        a.seam([(x, -24), (x, 24)], 2)
    a.plate('M244 -40 L170 -24 L154 0 L170 24 L244 40', DECK, .6, 3, 4)
    a.plate('M174 -20 L138 -14 L130 0 L138 14 L174 20', STEEL, .62, 2.4, 3)
    a.neon([(186, 0), (226, 0)], '#ffb02e', 2.4)
    a.save()


def deck():
    """The floor under the large buttons. Zero lies on its upper edge."""
    a = Art('home_deck', 1000, 600, (-500, -10), scale=.7)
    a.plate(across_axis('M0 48 L110 48 L190 0 L520 0 L520 660'), DECK, .3, 3, 10, skin=False)
    a.rect(-500, 50, 1000, 252, 0, a.down(*fade(DECK(.06), 0, .7, 1)))
    a.rect(-500, 301, 1000, 300, 0, DECK(.06))
    a.save()


def mode_card(name, colour):
    """A window into space, lit from the right in the mode's colour."""
    a, rnd = Art('mode_' + name, 664, 230, (0, 0)), random.Random(name)
    a.rect(1, 1, 662, 228, 30, a.across(mix(GLASS, INK, .3), mix(GLASS, colour, .12), mix(DEEP, colour, .5)))
    for _ in range(46):
        a.circle(300 + 340 * rnd.random(), 14 + 202 * rnd.random(), .6 + rnd.random(), '#ffffff',
                 opacity=.15 + .5 * rnd.random())
    a.haze(510, 115, 150, shine(colour, .55), squeeze=.74)
    a.rect(1, 1, 662, 228, 30, 'none', stroke=a.down(*fade(mix(colour, '#ffffff', .45), .8, .3, .2)), stroke_width=2)
    a.rect(1, 62, 5, 106, 2.5, mix(colour, '#ffffff', .3))
    a.save()


# ---- duels

def duel_ground():
    """Behind the hub, the search and the result of a match: dark space between our light and theirs."""
    a = Art('duel_ground', 720, 1280, scale=.1)
    a.rect(-360, -640, 720, 1280, 0, a.down('#0a1128', '#050817', '#060a1c'))
    a.haze(-330, 470, 640, fade('#1f5ce0', .34, .2, .07, 0))
    a.haze(340, -460, 600, fade('#b01e78', .26, .15, .05, 0))
    a.save()


def radar():
    """Where the search for an opponent looks: zero is our own place."""
    a, r = Art('duel_radar', 400), 190
    a.circle(0, 0, r, a.round(*fade('#123a78', .6, .4, .5)))
    for ring, opacity in ((r / 3, .3), (r * 2 / 3, .3), (r, .9)):
        a.circle(0, 0, ring, 'none', stroke='#5fb4ff', stroke_width=2, opacity=opacity)
    for angle in range(0, 180, 45):
        a.line([spot(r, angle), spot(r, angle + 180)], '#5fb4ff', 1.2, opacity=.16)
    for angle in range(0, 360, 6):
        a.line([spot(r - (14 if angle % 30 == 0 else 7), angle), spot(r, angle)], '#8fe6ff', 2, opacity=.6)
    a.save()


def sweep():
    """The beam that runs round the radar clockwise, about its lower right corner; its trail fades."""
    a, r = Art('duel_sweep', 200, 200, (-196, -196), scale=.5, add=True), 188
    for k in range(45):
        a.fill(sector(0, r, -92 - 2 * k, -90 - 2 * k), CYAN, opacity=.5 * (1 - k / 45) ** 1.6)
    a.line([(0, 0), (0, -r)], '#d8fbff', 3)
    a.save()


MODES = {'event': '#ff8a1a', 'endless': '#8d45f5', 'pvp': '#ff2f7d', 'tournament': '#1fa8c8', 'teams': '#2a6af5'}
DRAWINGS = [(plate,), (rail,), (clamp,), (deck,), (duel_ground,), (radar,), (sweep,),
            *((mode_card, *mode) for mode in MODES.items())]

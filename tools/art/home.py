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


MODES = {'event': '#ff8a1a', 'endless': '#8d45f5', 'pvp': '#ff2f7d', 'tournament': '#1fa8c8', 'teams': '#2a6af5'}
DRAWINGS = [(plate,), (rail,), (clamp,), (deck,), *((mode_card, *mode) for mode in MODES.items())]

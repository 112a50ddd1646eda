"""The shop's goods and badges: heaps and chests of gold and gems, hands of cards, VIP badges, the Star Pass."""
import items
import prizes
import ships
import things
from things import *

GOODS = {'gold': (items.coin, 'CoinGold', GOLD, 27), 'gem': (items.gem,)}


# ---- gold and gems

def heap(kind, number):
    """A pyramid of the first three packs; its lowest row grows with the pack."""
    a, (item,) = Art('heap_%s_%d' % (kind, number), 190, 170), parts(*GOODS[kind])
    widest, size = number + 1, 72 - 6 * number
    for row in range(widest):
        for k in range(row + 1):
            a.place(item, (k - row / 2) * size * .68, 64 - (widest - row - .5) * size * .5, size)
    a.save()


def hoard(kind, number, ramp):
    """A chest that runs over: the three large packs, and the golden one of the infinity pack."""
    a, (item,) = Art('hoard_%s_%d' % (kind, number), 204, 190), parts(*GOODS[kind])
    back, front = parts(things.coffer, ramp)
    width, size = 180, 49
    a.place(back, 0, 0, width)
    for count, up in ((3, .26), (4, .17), (5, .07)):
        for k in range(count):
            a.place(item, (k - (count - 1) / 2) * size * .5, -up * width, size)
    a.place(front, 0, 0, width)
    for dx, dy in ((-.4, .3), (.38, .32), (-.2, .36)):
        a.place(item, dx * width, dy * width, size)
    a.save()


def sale_cell(kind, top, edge):
    """The tile of a pack whose next purchase is doubled: warmer than the others at its upper edge."""
    things.cell('sale_' + kind, top, CELLS['owned'][1], edge, 0)


# ---- cards

def fan(name, rank, count, width, ship=None):
    """A hand of cards. The ship shows on the uppermost one; without a ship the game lays one there."""
    a, (card,) = Art('fan_' + name, round(width * 1.5), round(width * 1.14)), parts(things.blank_card, rank)
    for k in range(count):
        lean = k - (count - 1) / 2
        x, y = lean * width * .13, -lean * width * .035  # rising, so that no corner shows above the uppermost
        a.place(card, x, y, width, lean * 9)
    if ship:
        a.place(parts(ships.craft, ship, rank)[0], x, y, width * .56, lean * 9)
    a.save()


def tickets():
    """Three tickets of the lucky wheel."""
    a, (ticket,) = Art('fan_tickets', 400, 300), parts(prizes.ticket)
    for x, y, turn in ((-58, -38, -8), (0, 0, 10), (54, 42, 28)):
        a.place(ticket, x, y, 250, turn)
    a.save()


# ---- VIP

DIGITS = {  # strokes on a height of 20
    '0': 'M0 -10 C7 -10 7 10 0 10 C-7 10 -7 -10 0 -10', '1': 'M-4 -6 L1 -10 L1 10',
    '2': 'M-5 -6 C-4 -12 6 -11 5 -4 C4 1 -4 5 -5 10 L6 10',
    '3': 'M-5 -8 C0 -13 10 -5 -1 -1 C11 1 3 15 -5 8', '4': 'M3 10 L3 -10 L-6 5 L7 5',
    '5': 'M5 -10 L-4 -10 L-5 -1 C9 -6 8 15 -5 9', '6': 'M4 -10 C-7 -10 -8 10 0 10 C8 10 7 -6 -5 1',
    '7': 'M-6 -10 L6 -10 L-2 10', '8': 'M0 -1 C-8 -4 -5 -10 0 -10 C5 -10 8 -4 0 -1 C-9 2 -6 10 0 10 C6 10 9 2 0 -1',
    '9': 'M-4 10 C7 10 8 -10 0 -10 C-8 -10 -7 6 5 -1'}
CROWN = 'M-19 -20 L-26 -45 L-12 -34 L0 -50 L12 -34 L26 -45 L19 -20'

# From which level on a badge has this rim and this face. Bronze, silver and gold come with the name plates.
TIERS = ((15, GOLD, RANKS['SSS'].trim), (13, SILVER, VIOLET), (10, SILVER, RANKS['A'].trim), (7, COPPER, COPPER),
         (4, RANKS['A'].trim, RANKS['A'].trim), (1, RANKS['B'].trim, RANKS['B'].trim))


def crowned_shield(a, rim, face, wings):
    if wings:
        with a.half():
            a.plate('M20 -6 L54 -20 L50 -3 L45 3 L47 9 L39 17 L40 23 L22 32', rim, .54, 2)
    a.plate(CROWN, GOLD, .62, 2.4)
    for x, y in ((-26, -45), (0, -50), (26, -45)):
        a.plate(at(x, y, disc(3.6, 12)), GOLD, .74, 1)
    a.plate(across_axis('M0 -25 L31 -21 L32 14 C31 30 16 41 0 51'), rim, .6, 3.6, 4)
    a.plate(across_axis('M0 -17 L24 -14 L24 13 C23 25 12 33 0 41'), face, .26, 1.6, 3, skin=False)


def vip_badge(level):
    a = Art('vip_%d' % level, 180)
    rim, face = next(tier[1:] for tier in TIERS if level >= tier[0])
    digits = str(level)
    with a.each('scale(1.5)'):
        crowned_shield(a, rim, face, level >= 7)
        for k, digit in enumerate(digits):
            x, size = (0, 1.4) if len(digits) == 1 else (-10 + 18 * k, 1.2)
            with a.each('translate(%g 7) scale(%g)' % (x, size)):
                a.line(DIGITS[digit], '#ffffff', 4.2)
    a.save(2.6)


def vip_none():
    """The badge of a player who is no VIP yet."""
    a = Art('vip_none', 180)
    with a.each('scale(1.5)'):
        crowned_shield(a, RANKS['C'].trim, RANKS['C'].trim, False)
        a.fill(at(0, 8, star_shape(16)), a.down('#ffffff', RANKS['C'].trim(.7)))
    a.save(2.6)


def star_pass():
    """The membership: a violet card with a winged star."""
    a = Art('star_pass', 300, 210, bounce=VIOLET(.3))
    with a.moved(0, 0, -6):
        a.plate([(-130, -80), (130, -80), (130, 80), (-130, 80)], GOLD, .6, 5, 18)
        face = a.shell([(-120, -70), (120, -70), (120, 70), (-120, 70)], VIOLET, .32, 2.4, 12, skin=False)
        a.band(face, 0, 52, 0, 12, a.across(GOLD(.4), GOLD(.76), GOLD(.44)))
        a.haze(0, -10, 62, fade(VIOLET(.8), .7, .3, 0))
        with a.half():
            for k in range(3):
                y, reach = -34 + 17 * k, 100 - 17 * k
                a.plate([(24, y + 6), (reach, y - 6), (reach - 12, y + 10), (24, y + 19)], GOLD, .62 - .06 * k, 2,
                        skin=False)
        a.plate(at(0, -8, star_shape(48)), GOLD, .68, 5, 2, skin=False)
        a.fill(at(0, -8, star_shape(19)), a.down('#ffffff', GOLD(.82)))
    a.save()


def spinner():
    """Turns while the game waits for the store or the server."""
    a = Art('spinner', 104)
    a.line(disc(42, 60), '#223768', 8, True)
    for k in range(27):
        a.line(arc(42, 10 * k, 10 * k + 10, 3), mix('#223768', CYAN, (k + 1) / 27), 8)
    a.save()


DRAWINGS = [
    *((heap, kind, number) for kind in GOODS for number in (1, 2, 3)),
    *((hoard, kind, k + 1, STARS[name]) for kind in GOODS for k, name in enumerate(('normal', 'extra', 'hell', 'hard'))),
    (sale_cell, 'gold', '#34324e', '#b8955a'), (sale_cell, 'gem', '#1a3c52', '#45b094'),
    *((fan, 'starbomb_%d' % count, RANKS['SS'], count, 122, ships.starbomb) for count in range(1, 6)),
    (fan, 'offer', RANKS['S'], 3, 310), (tickets,),
    *((vip_badge, level) for level in range(1, 16)), (vip_none,), (star_pass,), (spinner,),
]

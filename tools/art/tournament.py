"""The tournament: the gate behind its ships, the laurel, its tickets, and the track of rewards."""
from event import ticket
from places import *


def gate():
    """The ring through which the ships of the tournament fly."""
    a = Art('tournament_gate', 640)
    a.circle(0, 0, 262, a.round(*fade('#1fa8c8', 0, 0, .04, .12, .42)))
    for k in range(16):
        with a.each('rotate(%g)' % (22.5 * k)):
            a.plate(sector(256, 300, -10.6, 10.6), DECK if k % 2 else STEEL, .64, 3.4, 3)
            if k % 2:
                a.neon([spot(278, -6), spot(278, 0), spot(278, 6)], CYAN, 2.6)
            else:
                a.plate([(268, -13), (292, -9), (292, 9), (268, 13)], GOLD, .56, 2.4, 2, skin=False)
    a.neon(disc(250, 96), CYAN, 3, closed=True)
    a.haze(0, 0, 320, [(0, '#1fa8c8', 0), (.62, '#1fa8c8', 0), (.8, '#3fe8ff', .34), (1, '#1fa8c8', 0)], layer='light')
    a.save(3)


def laurel():
    """Two golden branches round zero, open above."""
    a = Art('tournament_laurel', 420, 372, (-210, -182))
    with a.half():
        a.line(arc(146, 84, -46, 20), GOLD(.22), 9)
        a.line(arc(146, 84, -46, 20), GOLD(.5), 4)
        for k in range(9):
            angle, size = 80 - 15 * k, 1.04 - .045 * k
            for splay, tone in ((-38, .46), (34, .62)):
                with a.each('translate(%.1f %.1f) rotate(%g) scale(%g)' % (*spot(146, angle), angle + splay, size)):
                    face = a.plate('M0 10 C-14 -4 -13 -28 1 -48 C14 -28 13 -4 0 10', GOLD, tone, 2.6)
                    a.fold(face, 0, 0, 270)
    a.plate(at(0, 152, star_shape(25)), GOLD, .7, 3.4, 2)
    a.save(2.8)


def node(name, ramp, trim):
    """Stands on the track's line and carries the wins of a step."""
    a = Art('track_' + name, 72)
    a.plate(disc(31, 6), trim, .6, 3.4, 4)
    a.plate(disc(22, 6), ramp, .44, 1.8, 3, skin=False)
    a.save(2.6)


def line(name, low, high):
    """A piece of the track's line; pieces join at any length."""
    a = Art('track_' + name, 40, 18)
    a.rect(-20, -9, 40, 18, 0, INK)
    a.rect(-20, -6, 40, 12, 0, a.down(high, low))
    a.rect(-20, -5, 40, 3, 0, '#ffffff', opacity=.3)
    a.save()


def loss(name, ramp, mark):
    """A lost match, or the place for one."""
    a = Art('loss_' + name, 44)
    a.plate(disc(17, 24), ramp, .5, 3)
    if mark:
        for slope in (1, -1):
            a.line([(-6, -6 * slope), (6, 6 * slope)], '#ffffff', 4.6)
    a.save(2.4)


DIM = Ramp('#04060f', '#0b1124', '#1c284e', '#40548f', '#7f98d8')

DRAWINGS = [
    (gate,), (laurel,), (ticket, 'TournamentTicket', CRIMSON),
    (node, 'step', DIM, DECK), (node, 'step_won', Ramp('#3a1c00', '#7a3c00', '#a85a00', '#ffab1a', '#ffdd66'), GOLD),
    (line, 'line', '#141e3a', '#28395f'), (line, 'line_won', '#ff9a12', '#ffdd66'),
    (loss, 'none', DIM, False), (loss, 'mark', CRIMSON, True),
]

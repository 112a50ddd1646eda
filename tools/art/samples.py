"""The ship of the sample level: a hull, and one wing that its figure shows on both sides, so that the ship can roll."""
from kit import *
from ships import engine, hull, prong, wing


def kit_wing(name, rank):
    a = Art('kit_wing_' + name, 276)
    a.plate('M8 48 L34 58 L52 106 L38 114 L8 92', rank.trim, .4)
    if rank.level > 3:
        prong(a, rank, 74, -82, 4, 13)
        a.plate('M96 30 L122 54 L126 104 L108 84', rank.trim, .54)
    if rank.level > 1:
        prong(a, rank, 104, -40, 62, 12)
    a.plate('M12 -34 L60 -20 L118 50 L112 74 L70 64 L12 66', rank.frame, .42)
    wing(a, rank, 'M14 -56 C40 -44 84 -8 122 62 C92 44 60 42 18 50', 'M40 -20 C68 -2 88 20 104 46 C84 34 62 30 40 32',
         'M48 -6 C70 8 84 24 94 38')
    engine(a, rank, 36, 10, 84, 13)
    a.save(3)


def kit_hull(name, rank):
    a = Art('kit_hull_' + name, 276)
    hull(a, rank, -118, 90, 22)
    a.save(3)


SKINS = {'E1': 'C', 'E2': 'A', 'E3': 'SS'}
DRAWINGS = [(draw, skin, RANKS[rank]) for draw in (kit_wing, kit_hull) for skin, rank in SKINS.items()]

"""The curves everything else follows: what an upgrade gives, what it costs, what a level earns, what enemies endure."""

WORLDS = 15
LEVELS_PER_WORLD = 7
CAMPAIGN_LEVELS = WORLDS * LEVELS_PER_WORLD

TOP_LEVEL = 210  # last row of the weapon tables
RANK_LEVELS = 30  # upgrade levels that each of the six ranks opens
TOP_UPGRADE = 6 * RANK_LEVELS  # the 30 levels above it are reached by power-ups picked up in a fight

# How our guns are built. Change these together with the guns.
VOLLEYS_PER_SECOND = 12  # a ship's main gun
FIRST_ENEMY_HIT_POINTS = 100  # the smallest enemy, as its template has it

START_GOLD = 1000
HARDNESS = {"Normal": 1, "Hard": 2, "Hell": 4}  # the game's factors on all hit points


def nice(value):
    """Two leading digits, so that a player can read and compare prices."""
    step = 10 ** max(0, len(str(int(value))) - 2)
    return int(value / step + 0.5) * step


def world_of(level):
    return (level - 1) // LEVELS_PER_WORLD + 1


def power(level):
    """Damage of one main-gun bullet: +10 % for the first upgrade, and 2 to 3 % from the fortieth on. The second
    factor sets in beyond the levels of Normal, so that the strongest craft can earn every star on Hell."""
    return (11 + 1.1 * level + level * level / 136) * (1 + (level / 140) ** 5)


def barrels(level):
    """Bullets side by side. The first power-up of the first fight already adds one."""
    return 2 + sum(level >= step for step in (3, 24, 54, 96, 150))


def upgrade_price(level):
    """Gold for reaching a level. The start gold buys the first three."""
    return nice(150 + 50 * level + 1.5 * level * level)


def gold_of_level(level):
    """What the enemies of a campaign level drop in all."""
    return 250 + 10 * (level - 1)


def gold_of_extra_level(level):
    return round(1.5 * gold_of_level(level))


def first_clear_gold(level):
    boss = 3 if level % LEVELS_PER_WORLD == 0 else 1
    return nice(boss * (300 + 18 * level))


def damage_per_second(ship_level):
    return power(ship_level) * barrels(ship_level) * VOLLEYS_PER_SECOND


def firepower(level):
    """The damage a second, of ship and wingmen together, that a campaign level on Normal is made for. It is a smooth
    curve through what the usual player has by then; generate.py fails when the two drift apart."""
    return 450 + 109 * level + 1.1 * level * level


def enemy_hit_points(level):
    """Of the smallest enemy. It withstands that firepower for a quarter of a second, in the first worlds for less."""
    return firepower(level) * min(0.25, 0.11 * level**0.27)

"""The curves everything else follows: what an upgrade gives, what it costs, what a level earns, what enemies endure."""

WORLDS = 15
LEVELS_PER_WORLD = 7
CAMPAIGN_LEVELS = WORLDS * LEVELS_PER_WORLD

TOP_LEVEL = 210  # last row of the weapon tables
RANK_LEVELS = 30  # upgrade levels that each of the six ranks opens
TOP_UPGRADE = 6 * RANK_LEVELS  # the 30 levels above it are reached by power-ups picked up in a fight

# How our guns are built. Change these together with the guns.
VOLLEYS_PER_SECOND = 12  # a ship's main gun
FIRST_ENEMY_HIT_POINTS = 100  # the smallest enemy of world 1
BOSS = 220  # a boss's hit points, in small enemies

START_GOLD = 1000
SHARE_FOR_SHIP = 0.55  # of all gold; the rest goes into wingmen, wings and boxes


def nice(value):
    """Two leading digits, so that a player can read and compare prices."""
    step = 10 ** max(0, len(str(int(value))) - 2)
    return int(value / step + 0.5) * step


def power(level):
    """Damage of one main-gun bullet: +10 % for the first upgrade, +1.5 % for the last."""
    return 11 + 1.1 * level + level * level / 136


def barrels(level):
    """Bullets side by side. The first power-up of the first fight already adds one."""
    return 2 + sum(level >= step for step in (3, 24, 54, 96, 150))


def upgrade_price(level):
    """Gold for reaching a level. The start gold buys the first three."""
    return nice(150 + 50 * level + 1.5 * level * level)


def gold_of_level(level):
    """What the enemies of a campaign level drop in all."""
    return 250 + 6 * (level - 1)


def first_clear_gold(level):
    boss = 3 if level % LEVELS_PER_WORLD == 0 else 1
    return nice(boss * (400 + 12 * level))


def expected_ship_level(level):
    """Upgrades of a player who wins every level once, replays every second one and spends as he earns."""
    gold, ship = START_GOLD * SHARE_FOR_SHIP, 0
    for played in range(1, level):
        gold += SHARE_FOR_SHIP * (1.5 * gold_of_level(played) + first_clear_gold(played))
        while gold >= upgrade_price(ship + 1):
            ship += 1
            gold -= upgrade_price(ship)
    return ship


def damage_per_second(ship_level):
    return power(ship_level) * barrels(ship_level) * VOLLEYS_PER_SECOND


def toughness(world):
    """Enemies' hit points against those of world 1."""
    return world**0.84


def enemy_hit_points(world):
    """The smallest enemy of a world. Follows the guns that a player has by then; worlds.md shows how closely."""
    return nice(FIRST_ENEMY_HIT_POINTS * toughness(world))

"""For each campaign and extra level: its enemies' hit points, bullet speed and gold, and the craft it is made for."""

import json

from craft import Craft
from curves import CAMPAIGN_LEVELS, FIRST_ENEMY_HIT_POINTS, LEVELS_PER_WORLD, RANK_LEVELS
from curves import damage_per_second, enemy_hit_points, firepower, gold_of_extra_level, gold_of_level, world_of
from player import loadout_firepower
from rewards import extra_levels

# The exponent with which an extra level's hit points follow a ship that is stronger than the usual one. At 1, not even
# a fully upgraded ship could shoot every enemy on Hell.
EXTRA_FOLLOWS = 0.5
LAST_SHOT_PACE = 1.3  # the speed of enemy bullets in the last level, against the first

# Each boss's template lasts about 70 s against the first ship alone at this level; tests/game/bosses/fights_test.cpp
# has the same list.
BOSS_TEMPLATE_SHIP = (5, 11, 15, 19, 22, 25, 28, 30, 33, 35, 38, 40, 42, 45, 47)
# What each boss has on top, for the power-ups and skills that a player brings. Set with tools/career, so that each
# lasts about a minute.
BOSS_RESERVE = (1.65, 1.5, 1.35, 1.25, 1.35, 1.3, 1.2, 1.25, 1.3, 1.6, 1.5, 1.5, 1.55, 1.85, 1.4)

# The scenes of the clan war's bosses, and the campaign level that a player of each has reached.
WAR_BOSSES = {4: 15, 5: 45, 7: 105, 8: 15, 9: 45, 10: 105}

# The clan war's collection levels, by the figures that their screen recommends, and the same.
COLLECTION_LEVELS = {60: 15, 120: 45, 180: 105}


def shot_pace(level):
    return round(1 + (LAST_SHOT_PACE - 1) * (level - 1) / (CAMPAIGN_LEVELS - 1), 2)


def boss_endure(level):
    boss = world_of(level) - 1
    return BOSS_RESERVE[boss] * firepower(level) / damage_per_second(BOSS_TEMPLATE_SHIP[boss])


def row(level, loadout, gold, toughness=1):
    def described(craft):
        return dict(type=craft.index, rank=craft.rank, level=craft.level)

    return dict(endure=round(toughness * enemy_hit_points(level) / FIRST_ENEMY_HIT_POINTS, 2),
                shotPace=shot_pace(level), gold=gold, ship=described(loadout.ship),
                wingmen=[described(wingman) for wingman in loadout.wingmen])


def campaign_level(player, level):
    boss = dict(bossEndure=round(boss_endure(level), 2)) if level % LEVELS_PER_WORLD == 0 else {}
    return row(level, player.loadouts["Normal", level], gold_of_level(level)) | boss


def ship_for_extra_level(player, usual, index, rank):
    """As strong as the usual ship, but no further upgraded than the player leaves it, or than its rank suggests."""
    left = player.hangar["Aircraft"].get(index)
    least, most = (0, left.level) if left and left.rank >= rank else ((rank - 1) * RANK_LEVELS, rank * RANK_LEVELS)
    ships = [Craft("Aircraft", index, rank, level) for level in range(least, min(most, rank * RANK_LEVELS) + 1)]
    return next((ship for ship in ships if ship.firepower() >= usual.firepower()), ships[-1])


def extra_level(player, level, aircraft_index, rank):
    usual = player.loadouts["Normal", level]
    loadout = usual._replace(ship=ship_for_extra_level(player, usual.ship, aircraft_index, rank))
    stronger = loadout_firepower(loadout) / loadout_firepower(usual)
    return row(level, loadout, gold_of_extra_level(level), min(stronger, stronger**EXTRA_FOLLOWS))


def war_boss(player, level):
    """A boss of the clan war is made for the craft of a campaign level; its hit points are the server's."""
    return {key: value for key, value in campaign_level(player, level).items() if key in ("ship", "wingmen")}


def text(player):
    rows = {f"Level{level}": campaign_level(player, level) for level in range(1, CAMPAIGN_LEVELS + 1)}
    rows |= {f"Level{each['level']}Ex": extra_level(player, **each) for each in extra_levels()}
    rows |= {f"LevelBoss{scene}": war_boss(player, level) for scene, level in WAR_BOSSES.items()}
    rows |= {f"LevelCollectionLv{name}": row(level, player.loadouts["Normal", level], 0)
             for name, level in COLLECTION_LEVELS.items()}
    return "{\n" + ",\n".join(f'  "{name}": {json.dumps(each)}' for name, each in rows.items()) + "\n}\n"

"""For each campaign and extra level: its enemies' hit points, bullet speed and gold, and the ship that it is made for."""

import json

from craft import SHIPS, ahead_of
from curves import CAMPAIGN_LEVELS, LEVELS_PER_WORLD, RANK_LEVELS
from curves import damage_per_second, expected_ship_level, gold_of_level, toughness
from rewards import extra_levels

EXTRA_GOLD = 1.5  # an extra level's drops, against those of the level that it hangs on
# The exponent with which an extra level's hit points follow its ship. At 1, not even a fully upgraded ship could shoot
# every enemy on Hell.
EXTRA_FOLLOWS = 0.5
LAST_SHOT_PACE = 1.3  # the speed of enemy bullets in the last level, against the first


def endure(level):
    """Rises from level to level, and meets the world's figure in its fourth."""
    return toughness((level + 3) / LEVELS_PER_WORLD)


def shot_pace(level):
    return round(1 + (LAST_SHOT_PACE - 1) * (level - 1) / (CAMPAIGN_LEVELS - 1), 2)


def campaign_level(level):
    upgrades = expected_ship_level(level)
    rank = max(upgrades - 1, 0) // RANK_LEVELS + 1
    return dict(endure=round(endure(level), 2), shotPace=shot_pace(level), gold=gold_of_level(level),
                ship=1, rank=rank, shipLevel=upgrades)


def extra_level(level, aircraft_index, rank):
    """Made for the weakest ship that may enter, or for one as far upgraded as is usual by then."""
    ship, usual = SHIPS[aircraft_index], expected_ship_level(level)
    least = (rank - 1) * RANK_LEVELS if rank > ship["rank"] else 0
    upgrades = min(max(least, usual - ship["ahead"]), rank * RANK_LEVELS)
    stronger = ship["strength"] * damage_per_second(ahead_of(upgrades, ship["ahead"])) / damage_per_second(usual)
    return dict(endure=round(endure(level) * stronger**EXTRA_FOLLOWS, 2), shotPace=shot_pace(level),
                gold=round(EXTRA_GOLD * gold_of_level(level)), ship=aircraft_index, rank=rank, shipLevel=upgrades)


def text():
    rows = {f"Level{level}": campaign_level(level) for level in range(1, CAMPAIGN_LEVELS + 1)}
    rows |= {f"Level{row['level']}Ex": extra_level(**row) for row in extra_levels()}
    return "{\n" + ",\n".join(f'  "{name}": {json.dumps(row)}' for name, row in rows.items()) + "\n}\n"

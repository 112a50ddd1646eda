"""Ships, wingmen and wings: their guns at every level, their skills at every rank, and what they cost."""

from collections import namedtuple

from curves import RANK_LEVELS, TOP_LEVEL, TOP_UPGRADE, VOLLEYS_PER_SECOND, barrels, damage_per_second, nice, power
from curves import upgrade_price

RANKS = ("C", "B", "A", "S", "SS", "SSS")

# A more expensive ship is stronger, and starts where a cheap one is after `ahead` upgrades, so buying one is never a
# downgrade. `hits` is how many times a second the active skill strikes a boss; a bullet that stays in contact hits at
# every physics step, and slow motion has fewer steps. `second_hits` is how often one bullet of the second gun strikes,
# if it bursts. `unlock`: its own cards, or a campaign level with gold and gems; `sold` ships have a store product.
SHIPS = {
    1: dict(name="BataFD", sheet="AirC1BataFD", strength=1.0, ahead=0, speed=13, hits=12, rank=1),
    2: dict(name="SkyWraith", sheet="AirC2SkyWraith", strength=1.1, ahead=10, speed=14.5, hits=10, rank=1,
            unlock=(0, 10, 12000, 300), sold=True),
    3: dict(name="FuryOfAres", sheet="AirC3FuryOfAres", strength=1.2, ahead=20, speed=14, hits=18, rank=1,
            unlock=(0, 24, 30000, 400), sold=True),
    4: dict(name="CandyPine", rank=1),
    5: dict(name="RadiantStar", rank=1),
    6: dict(name="MacBird", sheet="AirC6MacBird", strength=1.3, ahead=30, speed=15.5, hits=23, rank=2,
            unlock=(60, 0, 0, 0), sold=True),
    7: dict(name="TwilightX", sheet="AirC7TwilightX", strength=1.4, ahead=42, speed=15.5, hits=12, rank=3,
            unlock=(100, 0, 0, 0), sold=True),
    8: dict(name="StarBomb", sheet="AirC8Starbomb", strength=1.5, ahead=54, speed=14, hits=40, rank=3,
            second_hits=12, unlock=(0, 50, 90000, 1100), sold=True),
    9: dict(name="IceShard", sheet="AirC9IceShard", strength=1.6, ahead=66, speed=14.5, hits=13, rank=3,
            unlock=(120, 0, 0, 0), sold=True),
    10: dict(name="ThunderBolt", sheet="AirC10ThunderBolt", strength=1.7, ahead=80, speed=16.5, hits=0.5, rank=4,
             unlock=(150, 0, 0, 0)),
}

# `share` is the damage a second, as a part of the first ship's at the same level; `ahead` and `hits` as above, pauses
# included.
WINGMEN = {
    1: dict(name="GatlingGun", sheet="WingM1Galting", share=0.22, hits=5, rank=1),
    2: dict(name="AutoGatlingGun", sheet="WingM2AutoGalting", share=0.25, ahead=8, hits=6, rank=1,
            unlock=(0, 8, 8000, 200), sold=True),
    3: dict(name="Lazer", sheet="WingM3Lazer", share=0.28, ahead=18, hits=4, rank=1,
            unlock=(50, 0, 0, 0), sold=True),
    4: dict(name="DoubleGalting", sheet="WingM4DoubleGalting", share=0.30, ahead=26, hits=8, rank=1,
            unlock=(0, 28, 25000, 350), sold=True),
    5: dict(name="HomingMissile", sheet="WingM5HomingMissile", share=0.32, ahead=40, hits=2, rank=2,
            unlock=(80, 0, 0, 0), sold=True),
    6: dict(name="Splasher", sheet="WingM6Splasher", share=0.35, ahead=52, hits=4, rank=2,
            unlock=(0, 56, 70000, 900), sold=True),
    7: dict(name="LightningBlade", sheet="WingM7LightningBlade", share=0.45, ahead=66, hits=20, rank=3,
            unlock=(120, 0, 0, 0)),
}

# A wing fights only while its skill runs, so it may outgun the ship.
WINGS = {
    1: dict(name="WingOfJustice", sheet="WingOfJustice1", share=1.2, ahead=45, hits=8, time=5, cooldown=25, rank=1,
            unlock=(0, 35, 40000, 500), sold=True),
    2: dict(name="WingOfRedemption", sheet="WingOfRedemption2", share=1.5, ahead=60, hits=2, time=6, cooldown=28,
            rank=1, unlock=(60, 0, 0, 0), sold=True),
    3: dict(name="WingOfResolution", sheet="WingOfResolution3", share=1.8, ahead=80, hits=50, time=5, cooldown=30,
            rank=2, unlock=(100, 0, 0, 0), sold=True),
}

# By the names of their cards.
KINDS = {"Aircraft": SHIPS, "Drone": WINGMEN, "Wing": WINGS}

# The skill that each rank brings, by its number.
SHIP_SKILLS = {
    1: (9, 1, 2, 14, 7, 8), 2: (10, 1, 2, 15, 6, 8), 3: (11, 1, 7, 16, 2, 8), 4: (9, 1, 2, 14, 7, 8),
    5: (9, 1, 2, 14, 7, 8), 6: (12, 1, 7, 17, 6, 8), 7: (13, 1, 7, 18, 3, 8), 8: (19, 7, 6, 20, 3, 8),
    9: (21, 2, 7, 22, 6, 8), 10: (31, 7, 2, 32, 3, 8),
}
WINGMAN_SKILLS = {
    1: (37, 40, 38, 40, 34, 39), 2: (37, 38, 30, 38, 36, 39), 3: (37, 41, 38, 41, 35, 39), 4: (37, 38, 40, 38, 34, 39),
    5: (37, 30, 38, 30, 36, 39), 6: (37, 38, 41, 38, 35, 39), 7: (37, 38, 41, 42, 30, 39),
}
WING_SKILLS = {1: (23, 25, 7, 26, 27, 26), 2: (24, 7, 28, 26, 27, 7), 3: (29, 7, 1, 26, 27, 30)}

SKILL_STRENGTH = 2  # an active skill's damage relative to the main gun's, while it runs
USUAL_LEVEL_OF_RANK = (12, 25, 38, 52, 95, 150)  # players evolve long before they reach a cap
SECOND_GUN = 1.5  # a bullet of the second gun (from rank S) relative to one of the main gun
SECOND_GUN_ADDS = 0.2  # to the damage a second


def ahead_of(level, ahead):
    """The head start shrinks towards the top level, where only strength matters."""
    return level + ahead * (1 - level / TOP_LEVEL)


def ship_gun(ship, level):
    reached = ahead_of(level, ship["ahead"])
    bullet = power(reached) * ship["strength"]
    return dict(
        level=level,
        mainweapon_power=round(bullet),
        mainweapon_quantity=barrels(reached),
        mainweapon_speed=round(ship["speed"] + level / 40, 2),
        secondweapon_power=round(bullet * SECOND_GUN / ship.get("second_hits", 1)),
        secondweapon_speed=round(ship["speed"] * 0.8 + level / 40, 2),
    )


def support_gun(craft, level):
    """A wingman or a wing. The ship's barrels come in steps; its companions grow evenly."""
    reached = ahead_of(level, craft.get("ahead", 0))
    ship = power(reached) * (2 + reached / 36) * VOLLEYS_PER_SECOND
    return dict(level=level, mainweapon_power=max(1, round(ship * craft["share"] / craft["hits"])))


def skill_power(ship, rank):
    """Set by rank alone, so measured at the level that is usual for the rank."""
    reached = ahead_of(USUAL_LEVEL_OF_RANK[rank - 1], ship["ahead"])
    return max(1, nice(SKILL_STRENGTH * ship["strength"] * damage_per_second(reached) / ship["hits"]))


def by_rank(prefix, values):
    return {f"{prefix}_rank_{letters.lower()}": value for letters, value in zip(RANKS, values)}


def description(kind, index, craft, skills):
    cards, level, gold, gems = craft.get("unlock", (0, 0, 0, 0))
    return dict(
        index=index, name=craft["name"], begin_rank=craft["rank"], index_rank=RANKS[craft["rank"] - 1],
        card_unlock=cards, level_unlock=level, gem_unlock=gems, gold_unlock=gold,
        purchase_id=f"unlock_{kind}_{index}" if craft.get("sold") else "",
        **by_rank("skill", skills[index]),
    )


def aircraft(index, ship):
    sale = f"aircraft_{index}_sale_" if ship.get("sold") else ""
    powers = [skill_power(ship, rank) for rank in range(1, 7)] if "sheet" in ship else [0] * 6
    return dict(
        **description("aircraft", index, ship, SHIP_SKILLS),
        purchase_sale25=sale and sale + "25", purchase_sale50=sale and sale + "50",
        using_skill_number=2, using_skill_time=5.0, using_skill_cooldown_time=20.0,
        **by_rank("activevalue", powers),
    )


def wing(index, craft):
    return dict(
        **description("wing", index, craft, WING_SKILLS),
        using_skill_number=1, using_skill_time=float(craft["time"]), using_skill_cooldown_time=float(craft["cooldown"]),
    )


def wingman(index, craft):
    return dict(**description("drone", index, craft, WINGMAN_SKILLS), using_skill_number=0)


def evolution_price(rank):
    """Cards and gems for reaching a rank; C is 1."""
    return ((0, 0), (20, 50), (50, 150), (100, 300), (200, 600), (400, 1200))[rank - 1]


def ranks():
    rows = []
    for rank, letters in enumerate(RANKS, 1):
        cards, gems = evolution_price(rank)
        rows.append(dict(index=rank, rank=letters, max_level=rank * RANK_LEVELS, card_evolve=cards, gem_evolve=gems))
    # Screens ask for the rank after the current one, also at the last: that step is never affordable.
    return rows + [dict(index=7, rank="SSS", max_level=TOP_UPGRADE, card_evolve=999999, gem_evolve=999999)]


def level_price(kind, level):
    """Every fifth level of a wing takes energy in place of gold."""
    if kind == "Wing" and level % 5 == 0:
        return {"Energy": 5 + level // 2}
    return {"Gold": nice(upgrade_price(level) * dict(Aircraft=1, Drone=0.4, Wing=0.6)[kind])}


def upgrade_costs(kind):
    for level in range(1, TOP_UPGRADE + 2):
        price = level_price(kind, level)
        row = dict(level=level, gem=0, gold=price.get("Gold", 0))
        yield row | dict(energy=price.get("Energy", 0)) if kind == "Wing" else row


class Craft(namedtuple("Craft", "kind index rank level")):
    """A ship, wingman or wing as a player owns it."""

    @staticmethod
    def new(kind, index):
        return Craft(kind, index, KINDS[kind][index]["rank"], 0)

    def __str__(self):
        return f"{KINDS[self.kind][self.index]['name']} {RANKS[self.rank - 1]} {self.level}"

    def card(self):
        return f"{self.kind}{self.index}Card"

    def at_cap(self):
        return self.level >= self.rank * RANK_LEVELS

    def price(self):
        return level_price(self.kind, self.level + 1)

    def firepower(self):
        """Damage a second when everything hits, without the perks of its rank."""
        row = KINDS[self.kind][self.index]
        if self.kind != "Aircraft":
            return support_gun(row, self.level)["mainweapon_power"] * row["hits"]
        guns = 1 + SECOND_GUN_ADDS * (self.rank >= 4)
        return guns * row["strength"] * damage_per_second(ahead_of(self.level, row["ahead"]))


def sheets():
    levels = range(TOP_LEVEL + 1)
    result = {ship["sheet"] + "s": [ship_gun(ship, level) for level in levels]
              for ship in SHIPS.values() if "sheet" in ship}
    for craft in (*WINGMEN.values(), *WINGS.values()):
        result[craft["sheet"] + "s"] = [support_gun(craft, level) for level in levels]
    return result | dict(
        Ranks=ranks(),
        Aircrafts=[aircraft(*item) for item in SHIPS.items()],
        Wingmans=[wingman(*item) for item in WINGMEN.items()],
        Wings=[wing(*item) for item in WINGS.items()],
        AirCUpgradeCosts=list(upgrade_costs("Aircraft")),
        WingMUpgradeCosts=list(upgrade_costs("Drone")),
        WingUpgradeCosts=list(upgrade_costs("Wing")),
    )

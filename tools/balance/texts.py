"""The text tables: quests, achievements, the wheel, the upgrade shop. Each is a heading and rows of cells."""

from craft import SHIPS, ship_gun
from curves import WORLDS, nice, power, upgrade_price

# Tiers of each achievement: what it takes, and the gift.
ACHIEVEMENTS = {
    "GetGold": (1000, 5000, 20000, 60000, 150000, 400000, 1000000, 2500000),
    "GetUpgrade": (3, 10, 25, 50, 100, 200, 350, 500),
    "KillEnemy": (100, 500, 2000, 6000, 15000, 40000, 100000, 250000),
    "KillBoss": (1, 5, 15, 30, 60, 120, 250, 500),
    "CollectItem": (10, 40, 120, 300, 700, 1500, 3000, 6000),
    "UseTimeSphere": (3, 10, 30, 80, 180, 400, 800, 1500),
}
ACHIEVEMENT_GIFTS = (
    ("Gold", 500), ("PowerUp", 2), ("Gem", 20), ("Gold", 5000), ("Life", 5), ("Gem", 60), ("Gold", 30000), ("Gem", 200),
)

DAILY_LOGIN = (("Gold", 1000), ("PowerUp", 2), ("Gem", 30), ("Life", 2), ("Gold", 5000), ("EMP", 3), ("Gem", 100))

# Kind, group (one quest of a group a day), easy target, hard target.
DAILY_QUESTS = (
    ("GetGold", 1, 600, 2500), ("UseTimeSphere", 2, 2, 8), ("UsePowerUp", 3, 2, 6), ("KillBoss", 4, 1, 3),
    ("PassLevel", 5, 2, 6), ("KillEnemy", 6, 120, 500), ("PlayPvp", 7, 1, 4), ("WinPvp", 8, 1, 3),
    ("PlayEndless", 9, 1, 3), ("LuckyWheel", 10, 1, 2),
)

# Prize, amount, chance of 100. A card box shows no amount. The first eight make a wheel of their own.
LUCKY_WHEEL = (
    ("Gold1", 500, 18), ("PowerUp", 1, 12), ("Gem", 10, 8), ("Gold2", 2000, 12), ("Life", 1, 12), ("BoxCard1", -1, 7),
    ("ActiveSkill", 1, 12), ("Gold3", 20000, 1), ("Energy", 5, 7), ("BoxCard2", -1, 4), ("PowerUp", 3, 5),
    ("BoxCard3", -1, 2),
)

# What the upgrade shop sells: item, kind, steps, price of the first step.
UPGRADES = (
    ("MainWeapon", "Power", 20, 300), ("MainWeapon", "Quantity", 20, 300), ("MainWeapon", "Speed", 10, 250),
    ("Life", "Quantity", 3, 4000), ("Laser", "Power", 15, 400), ("Missile", "Power", 15, 400),
    ("WindSlash", "Power", 15, 400), ("SuperWeapon", "Duration", 10, 500), ("Gold", "DropChance", 10, 800),
    ("Wingman", "Power", 20, 250), ("SecondaryWeapon", "Power", 20, 350),
)
STEPS = {item + kind: steps for item, kind, steps, _ in UPGRADES}
# The ships as the shop names them; those without a name of their own share the last.
SHOP_SHIPS = {"Plane1": 1, "Plane2": 2, "Plane3": 3, "Plane4Noel": 2, "Plane5Noel": 3, "Plane6": 6, "Plane7": 7, "": 8}
SHOP_WINGMEN = {"Galting1": 5, "AutoGalting2": 6, "Laser3": 10, "DouleGalting4": 6, "HomingMissile5": 20}


def achievements():
    for kind, targets in ACHIEVEMENTS.items():
        yield kind + "Value", targets
        yield kind + "TypeGift", [name for name, _ in ACHIEVEMENT_GIFTS]
        yield kind + "NumGift", [amount for _, amount in ACHIEVEMENT_GIFTS]


def daily_quests():
    for kind, group, *targets in DAILY_QUESTS:
        for pool, target in zip(("Easy", "Hard"), targets):
            yield kind + pool, kind, group, target
    yield "ShareFacebook", "ShareFacebook", 11, 1
    yield "RateGame", "RateGame", 12, 1


def quest_chests(world):
    """For 1, 2, 3 and 5 quests."""
    gold = nice(400 + 120 * world)
    return {
        1: [("Gold", gold), ("PowerUp", 1)],
        2: [("Gold", 2 * gold), ("EMP", 1)],
        3: [("Gem", 10 + world), ("Life", 2)],
        5: [("Gem", 20 + 2 * world), ("Gold", 4 * gold), (f"BoxCard{1 + (world - 1) // 4}", -1)],
    }


def quest_gifts():
    for world in range(1, WORLDS + 1):
        for chest, gifts in quest_chests(world).items():
            yield (f"Level{chest}World{world}", *zip(*gifts))


def upgrade_shop():
    """Values at every step, beginning before the first; a step of a ship's gun is worth three hangar levels."""
    for kind, column in (("Power", "power"), ("Quantity", "quantity"), ("Speed", "speed")):
        steps = STEPS["MainWeapon" + kind]
        for name, ship in SHOP_SHIPS.items():
            guns = [ship_gun(SHIPS[ship], 3 * step) for step in range(steps + 1)]
            yield f"MainWeapon{kind}Value{name}", steps, [gun["mainweapon_" + column] for gun in guns]
    for name, share in SHOP_WINGMEN.items():
        steps = STEPS["WingmanPower"]
        yield f"WingmanPowerValue{name}", steps, [round(power(3 * step) * share / 10) for step in range(steps + 1)]
    for item, share in (("Laser", 1), ("Missile", 5), ("WindSlash", 3)):
        steps = STEPS[item + "Power"]
        yield f"{item}PowerValue", steps, [round(power(3 * step) * share) for step in range(steps + 1)]
    steps = STEPS["SuperWeaponDuration"]
    yield "SuperWeaponDurationValue", steps, [5 + step / 2 for step in range(steps + 1)]
    for item, kind, steps, price in UPGRADES:
        prices = [nice(price * upgrade_price(3 * step) / upgrade_price(3)) for step in range(1, steps + 1)]
        yield f"{item}{kind}Price", steps, [0, *prices]


GIFTS = "NAME_ID:text typeGiftList:text[] numGiftList:float[]"
TABLES = {
    "AchievementsData": ("NAME_ID:text list_Value:text[]", list(achievements())),
    "DailyLogin": ("NAME_ID:text typeGiftList:text numGiftList:float",
                   [(f"Day{day}", *gift) for day, gift in enumerate(DAILY_LOGIN, 1)]),
    "DailyQuest": ("NAME_ID:text typeQuest:text levelQuest:uint32 valueQuest:uint32", list(daily_quests())),
    "DailyQuestGift": (GIFTS, list(quest_gifts())),
    "HourlyReward": ("NAME_ID:text numGift:float", [("Gold", 200)]),
    "LuckyWheel": ("NAME_ID:text nameItem:text numItem:int32 rate:int32",
                   [(f"Slot{slot}", *prize) for slot, prize in enumerate(LUCKY_WHEEL, 1)]),
    "ShopUpgrade": ("NAME_ID:text totalLevel:uint32 list_PriceValue:float[]", list(upgrade_shop())),
    # Read by a developer screen only.
    "Equip": ("EquipId:uint32 EquipIcon:text EquipName:text RandomRatio:uint32 EquipType:uint32 EquipStar:uint32 "
              "EquipStat:text MainStat:uint32 StatRatio:float StatBase:float NameShader:uint32 Particles:text "
              "ParticlesPara:text Model:text boxBonus:float",
              [(601110, "equip_core", "Core", 10, 1, 1, "Power", 1, 0.1, 5, 0, "none", "none", "core", 1.5)]),
    "Monster": ("id:uint32 name:text coinBase:uint8 tokenBase:uint8 expBase:uint8 eggID:uint32 Attack:uint32 "
                "HealthPpint:uint32 HealthRegen:float SkillAttack:uint32 AttackSpead:float AttackRange:float "
                "CritChance:float CriticalDamage:float SplashDamage:float Dodge:float MoveSpeed:float modelID:text "
                "modelSize:float effectName:text effectTime:float atkAnime:int32 detail1:text detail2:text "
                "detail3:text",
                [(210102, "Drifter", 3, 0, 1, 0, 1, 100, 0, 0, 1, 5, 0, 1, 0, 0, 2, "drifter", 1, "spark", 0.5, 1,
                  "small", "slow", "common")]),
    "TestTypes": ("id:text p1:bool p2:uint8 p3:uint16 p4:uint32 p5:int8 p6:int16 p7:int32 p8:int64 p9:uint64 p10:float "
                  "p11:double p12:text p13:int32[] p14:uint32[] p15:text[]",
                  [(1, True, 255, 65535, 4294967295, -128, -32768, -2147483648, -(2**63), 2**64 - 1, 0.5, 0.25, "text",
                    (-1, 0, 1), (0, 1, 2), ("a", "b", "c"))]),
}


def cell(value):
    return ",".join(map(cell, value)) if isinstance(value, (list, tuple)) else str(value)


def text(table):
    """Three heading lines, then the rows; cells end in tabs, lines in CR LF."""
    columns, rows = TABLES[table]
    names, types = zip(*(column.split(":") for column in columns.split()))
    assert all(len(row) == len(names) for row in rows), table
    lines = [(table,), names, types, *rows]
    return "".join("\t".join(map(cell, line)) + "\r\n" for line in lines)

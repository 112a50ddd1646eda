"""What the game gives away: for levels, stars, days, boxes and events. A gift is a name and an amount."""

from curves import CAMPAIGN_LEVELS, FIRST_ENEMY_HIT_POINTS, LEVELS_PER_WORLD, WORLDS, enemy_hit_points, first_clear_gold
from curves import nice, world_of

CHEST_WORTH = {"Normal": 1, "Hard": 2, "Hell": 3}

# The cards that each world's boss gives: the ship's number and how many. They add up to rank B of the first three
# ships, unlock the sixth and the seventh, take the eighth to rank S, and with the last boss unlock the ninth.
BOSS_CARDS = (
    (1, 20), (2, 10), (2, 10), (3, 20), (6, 30), (6, 30), (7, 30), (7, 35), (7, 35), (8, 25), (8, 25), (8, 25), (8, 25),
    (9, 60), (9, 60),
)
# The cards in each world's first star chest on Normal. They unlock the third and the fifth wingman, and evolve the
# wingmen and the wing before these reach their caps.
CHEST_CARDS = (
    ("Drone3Card", 15), ("Drone3Card", 15), ("Drone3Card", 20), ("Drone3Card", 20), ("Drone4Card", 20),
    ("Drone5Card", 25), ("Drone5Card", 25), ("Drone5Card", 30), ("Wing1Card", 20), ("Drone5Card", 25),
    ("Drone5Card", 25), ("Drone6Card", 25), ("Drone6Card", 25), ("Wing1Card", 25), ("Wing1Card", 25),
)


def columns(gifts):
    """The gifts of a row as its numbered columns."""
    return {f"{part}Gift{place}": value for place, gift in enumerate(gifts, 1)
            for part, value in zip(("Type", "Value"), gift)}


def first_clear_gifts(level):
    world, gold = world_of(level), first_clear_gold(level)
    if level % LEVELS_PER_WORLD == 0:
        ship, cards = BOSS_CARDS[world - 1]
        return [("Gold", gold), ("Gem", 50 + 10 * world), (f"Aircraft{ship}Card", cards)]
    return [("Gold", gold), ("Gem", 12 + world), (("Life", "PowerUp", "ActiveSkill")[level % 3], 1)]


def extra_clear_gifts(level):
    world = world_of(level)
    return [("Gold", 2 * first_clear_gold(level)), ("Gem", 20 + 2 * world), ("AircraftGeneralCard", 5 + world // 2)]


def level_clear(level):
    return dict(level=level, **columns(first_clear_gifts(level) + extra_clear_gifts(level)))


def star_chest_gifts(difficulty, world):
    """For 7, 14 and 21 stars, and for 6 on the extra levels. Winning every level opens the first, so it holds what a
    player can't do without."""
    worth, gold = CHEST_WORTH[difficulty], 500 + 250 * world
    if difficulty == "Normal":
        ship = "AircraftGeneralCard"
        first = [("Energy", 10 + 2 * world) if world >= 5 else ("PowerUp", 2), CHEST_CARDS[world - 1]]
    else:
        ship = "Aircraft10Card"
        first = [(ship, 5 * worth), (("Drone7Card", "Wing3Card")[world % 2], 10 * worth)]
    return {
        "1": [("Gold", nice(gold * worth)), *first],
        "2": [("Gold", nice(2 * gold * worth)), ("Gem", (15 + world) * worth),
              ("DroneGeneralCard", 5) if worth == 1 else ("Energy", 15 * worth)],
        "3": [("Gold", nice(4 * gold * worth)), ("Gem", (30 + 2 * world) * worth), (ship, 4 * worth + world)],
        "Extra": [("Energy", (5 + world) * worth), ("Gem", (20 + world) * worth),
                  ("WingGeneralCard", 4 * worth + world // 2)],
    }


def star_chests():
    for difficulty in CHEST_WORTH:
        for world in range(1, WORLDS + 1):
            for chest, gifts in star_chest_gifts(difficulty, world).items():
                yield dict(level=f"{difficulty}_World{world}_{chest}", **columns(gifts))


# The third and the seventh level of each world have an extra level, for one ship at a rank (C is 1).
EXTRA_LEVELS = (
    (1, 1), (1, 1), (1, 2), (2, 1), (2, 1), (1, 2), (2, 2), (3, 1), (3, 1), (1, 3),
    (3, 2), (6, 2), (2, 2), (6, 2), (8, 3), (3, 2), (7, 3), (2, 3), (6, 3), (8, 3),
    (3, 3), (7, 3), (9, 3), (1, 4), (8, 4), (2, 4), (7, 4), (10, 4), (9, 4), (10, 5),
)


def extra_levels():
    for place, (ship, rank) in enumerate(EXTRA_LEVELS):
        level = place // 2 * LEVELS_PER_WORLD + (3, 7)[place % 2]
        yield dict(level=level, aircraft_index=ship, rank=rank)


DAILY_LOGIN_30 = (
    "Gold 2000", "PowerUp 2", "Gem 20", "Life 2", "Aircraft1Card 5", "ActiveSkill 2", "*Gem 60",
    "Gold 4000", "PowerUp 2", "Gem 25", "Life 2", "Aircraft2Card 5", "ActiveSkill 2", "*AircraftGeneralCard 10",
    "Gold 6000", "PowerUp 3", "Gem 30", "Life 3", "Aircraft3Card 5", "ActiveSkill 3", "*Gem 100",
    "Gold 8000", "PowerUp 3", "Gem 35", "Life 3", "Aircraft6Card 5", "ActiveSkill 3", "*Aircraft7Card 10",
    "Gold 12000", "*Gem 200",
)


def login_gift(place):
    name, amount = DAILY_LOGIN_30[place].lstrip("*").split()
    return name, int(amount)


def login_days():
    """A star marks the days worth waiting for."""
    for place, gift in enumerate(DAILY_LOGIN_30):
        name, amount = login_gift(place)
        yield dict(index=place + 1, name=name, amount=amount, valuable=int(gift.startswith("*")))


def video_gifts():
    """Five sets a world; a card box shows no amount."""
    for world in range(1, WORLDS + 1):
        gold, box = nice(300 + 150 * world), f"BoxCard{1 + (world - 1) // 5}"
        sets = (
            [("Gold", gold), ("PowerUp", 1), ("Gem", 5)],
            [("Gold", gold), ("Life", 1), (box, -1)],
            [("Gem", 8 + world // 3), ("EMP", 1), ("PowerUp", 1)],
            [("Gold", 2 * gold), ("EMP", 1), ("Life", 1)],
            [("Gem", 10 + world // 3), ("PowerUp", 2), (box, -1)],
        )
        for place, gifts in enumerate(sets, 1):
            names, amounts = zip(*gifts)
            yield dict(NAME_ID=f"World{world}Show{place}", typeGiftList=names, numGiftList=amounts)


# Card boxes: the chance of each card in percent, and how many come at once.
CARD_BOXES = (
    # kind, type, name, (chance, cards) of box 1 to 4
    ("GeneralAircraft", 0, "General", (10, 2), (12, 4), (14, 8), (16, 15)),
    ("Aircraft", 1, "BataFD", (16, 3), (10, 6), (6, 12), (3, 20)),
    ("Aircraft", 2, "SkyWraith", (10, 3), (10, 6), (6, 12), (4, 20)),
    ("Aircraft", 3, "FuryOfAres", (6, 3), (8, 6), (8, 12), (5, 20)),
    ("Aircraft", 6, "MacBird", (2, 2), (4, 4), (6, 8), (7, 15)),
    ("Aircraft", 7, "TwilightX", (1, 2), (3, 4), (6, 8), (8, 15)),
    ("Aircraft", 8, "StarBomb", (1, 2), (2, 4), (4, 8), (6, 15)),
    ("Aircraft", 9, "IceShard", (1, 1), (2, 3), (3, 6), (6, 12)),
    ("Aircraft", 10, "ThunderBolt", (1, 1), (1, 3), (2, 6), (5, 12)),
    ("GeneralWingman", 0, "General", (10, 2), (10, 4), (12, 8), (12, 15)),
    ("Wingman", 1, "GatlingGun", (14, 3), (8, 6), (4, 12), (2, 20)),
    ("Wingman", 2, "AutoGatlingGun", (10, 3), (8, 6), (5, 12), (3, 20)),
    ("Wingman", 3, "Lazer", (8, 3), (8, 6), (6, 12), (3, 20)),
    ("Wingman", 4, "DoubleGalting", (4, 3), (5, 6), (6, 12), (4, 20)),
    ("Wingman", 5, "HomingMissile", (3, 2), (4, 4), (5, 8), (6, 15)),
    ("Wingman", 6, "Splasher", (2, 2), (3, 4), (4, 8), (5, 15)),
    ("Wingman", 7, "LightningBlade", (1, 1), (2, 3), (3, 6), (5, 12)),
)


def mean_cards_of(box):
    """What a box such as "BoxCard2" gives on average."""
    for kind, index, _, *boxes in CARD_BOXES:
        chance, cards = boxes[int(box[-1]) - 1]
        yield f"{'Aircraft' if 'Aircraft' in kind else 'Drone'}{index or 'General'}Card", cards * chance / 100


def card_boxes():
    """The sheet holds running totals, which must end at 100 for every box."""
    totals = [0] * 4
    for key, (kind, index, name, *boxes) in enumerate(CARD_BOXES, 1):
        row = dict(KeyGet=key, Type=kind, Index=index, Name=name)
        for box, (chance, cards) in enumerate(boxes):
            totals[box] += chance
            row |= {f"BoxCard{box + 1}": totals[box], f"BoxCard{box + 1}Num": cards}
        yield row
    assert totals == [100] * 4, totals


# Prize boxes: chance in percent, name, amount. A star marks the valuable ones, shown in order on the box.
LUCKY_GOLD = (
    (20, "Gold 6000"), (10, "Gold 12000"), (14, "PowerUp 3"), (12, "Life 3"), (12, "ActiveSkill 3"), (8, "Gem 20"),
    (6, "*AircraftGeneralCard 5"), (5, "*DroneGeneralCard 5"), (5, "*Aircraft2Card 6"), (4, "*Aircraft3Card 6"),
    (2.5, "*Aircraft6Card 6"), (1.5, "*Gold 100000"),
)
LUCKY_GEM = (
    (16, "Gold 6000"), (12, "AircraftGeneralCard 10"), (12, "DroneGeneralCard 10"), (10, "Energy 20"),
    (10, "Drone5Card 10"), (9, "Aircraft3Card 10"), (8, "WingGeneralCard 10"), (7, "*Aircraft6Card 10"),
    (6, "*Aircraft7Card 10"), (4, "*Aircraft9Card 10"), (3, "*Drone7Card 10"), (2, "*Aircraft10Card 10"),
    (1, "*Gem 500"),
)
EVENT_BOXES = (
    ((24, "Gold 5000"), (18, "PowerUp 2"), (16, "Life 2"), (14, "ActiveSkill 2"), (12, "Gem 20"),
     (8, "*Aircraft2Card 6"), (5, "*Drone4Card 6"), (3, "*Energy 20")),
    ((24, "Gold 10000"), (16, "PowerUp 3"), (14, "Life 3"), (14, "Gem 40"), (12, "Energy 10"),
     (9, "*Aircraft3Card 8"), (7, "*Drone5Card 8"), (4, "*Wing2Card 8")),
    ((22, "Gold 20000"), (18, "Gem 60"), (16, "AircraftGeneralCard 10"), (14, "DroneGeneralCard 10"),
     (11, "Energy 20"), (9, "*Aircraft7Card 10"), (6, "*Aircraft9Card 10"), (4, "*Drone7Card 10")),
)


def prizes(box, event=False):
    total = order = 0
    for index, (percent, prize) in enumerate(box, 1):
        name, amount = prize.lstrip("*").split()
        total += percent
        valuable = int(prize.startswith("*"))
        order += valuable
        row = dict(index=index, name=name, amount=int(amount), percent=float(percent), total_percent=float(total),
                   valuable=valuable)
        yield row | (dict(event_tag=valuable) if event else dict(special_amount=0, special_item_order=order * valuable))
    assert total == 100, total


def event_ladder():
    """30 steps over the weeks of an event; a run of the event level brings some 130 pieces. The cards of the event's
    wingman add up to the 120 that unlock it."""
    gifts = ("Gold", "PowerUp", "Gem", "Energy", "AircraftGeneralCard")
    amounts = dict(Gold=2000, PowerUp=1, Gem=20, Energy=5, AircraftGeneralCard=3)
    cards = {3: 5, 6: 10, 12: 15, 18: 20, 24: 30, 30: 40}
    others = 0
    for step in range(1, 31):
        if step in cards:
            name, amount = "Drone7Card", cards[step]
        else:
            name, others = gifts[others % 5], others + 1
            amount = nice(amounts[name] * (1 + step / 6))
        yield dict(index=step, name=name, amount=amount, requirement=nice(60 * step**1.5))


def item_guns():
    """Missiles kill a small enemy each, the cutter two in depth; the bomb spares only elites and bosses."""
    for world in range(WORLDS + 1):
        small = nice(enemy_hit_points(world * LEVELS_PER_WORLD - 3)) if world else 3 * FIRST_ENEMY_HIT_POINTS
        yield dict(NAME_ID=f"DamageItemWorld{world}", TimeCoolDown=20.0, HomingMissle=small,
                   LazerBeam=nice(small * 0.4), WaveCutter=2 * small, SuperBomb=6 * small)


def sheets():
    waves = range(101)  # the last row holds for all later waves
    return dict(
        DamageBulletItems=list(item_guns()),
        DailyLogin30s=list(login_days()),
        EndGameVideoRewards=list(video_gifts()),
        EventAccumulateds=list(event_ladder()),
        ExtraLevelRequirements=list(extra_levels()),
        LevelClearRewards=[level_clear(level) for level in range(1, CAMPAIGN_LEVELS + 1)],
        LuckyBoxGems=list(prizes(LUCKY_GEM)),
        LuckyBoxGolds=list(prizes(LUCKY_GOLD)),
        NextWaveCoinEnlesss=[dict(numWave=wave, NumResourcesGet=wave and 10 + 3 * wave) for wave in waves],
        NextWaveResourcesEvents=[dict(numWave=wave, NumResourcesGet=wave and 1 + wave // 3) for wave in waves],
        RateCardBoxs=list(card_boxes()),
        StarChests=list(star_chests()),
        **{f"SummerHoliday_Box{box}s": list(prizes(rows, event=True)) for box, rows in enumerate(EVENT_BOXES, 1)},
    )

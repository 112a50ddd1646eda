"""A prediction of the usual player: what they earn, what they buy with it, and what they fly in each level.

They have the habits of tools/career, which plays the real game and so shows whether this prediction holds.
"""

from collections import Counter, defaultdict, namedtuple
from itertools import count

import rewards
import texts
from craft import KINDS, Craft, evolution_price
from curves import CAMPAIGN_LEVELS, HARDNESS, LEVELS_PER_WORLD, START_GOLD, WORLDS, firepower, gold_of_extra_level
from curves import gold_of_level, world_of

# Measured with tools/career.
PICKED_UP = 0.6  # of the gold that a level's enemies carry
GEMS_A_FLIGHT = 1
REPLAYS = 1  # in a world
COUNTED_A_FLIGHT = dict(KillEnemy=130, CollectItem=3, UseTimeSphere=2)  # for achievements
STAR_CHESTS = {"1": 1, "2": 0.5, "3": 0, "Extra": 0}  # the share of worlds in which each is opened
QUEST_CHESTS = {1: 1, 2: 1, 3: 0.8, 5: 0.05}  # the same, of days
VIDEO_GIFT = (("Gold", 300), ("Gem", 3))  # on average; its odds are in game/state/video_gift.cpp

# Habits.
DAYS_BEGIN_AT = (1, 5)  # the levels of a world
SPINS_A_DAY = 2  # the free one, and the one for a video
COMPANION_THRIFT = 3  # a wingman or wing is upgraded while that costs less than a third of the ship's next level
READY = 0.85  # on Hard and Hell they replay until they have this share of the firepower that a level asks for

HOME_OPENS, RIGHT_WINGMAN_OPENS, WING_OPENS = 4, 6, 36  # campaign levels

Loadout = namedtuple("Loadout", "ship wingmen wing")
# How things stand when a world's boss is fought, and what the world has paid by source and gift.
WorldReport = namedtuple("WorldReport", "day loadout income")


def loadout_firepower(loadout):
    """Damage a second when everything hits. A wing fights for seconds only, and is left out like the ship's skill."""
    return sum(craft.firepower() for craft in (loadout.ship, *loadout.wingmen))


class Player:
    def __init__(self):
        self.stock = Counter(Gold=START_GOLD)
        self.hangar = {kind: {} for kind in KINDS}  # the craft owned, by their numbers
        self.unlock("Aircraft", 1)
        self.unlock("Drone", 1)
        self.day, self.highest = 0, 1
        self.counted, self.tiers_claimed = Counter(), Counter()
        self.extras_won = set()
        self.income = defaultdict(Counter)  # of the current world
        self.loadouts, self.reports = {}, {}  # by difficulty and level, and by difficulty and world

    # ---- earning

    def receive(self, source, gifts, share=1):
        for name, amount in gifts:
            if name.startswith("BoxCard"):
                self.receive(source, rewards.mean_cards_of(name), share)
            else:
                name = name.rstrip("123") if name.startswith("Gold") else name  # the wheel's three heaps
                self.stock[name] += share * amount
                self.income[source][name] += share * amount

    def begin_day(self):
        self.day += 1
        week, world = len(texts.DAILY_LOGIN), world_of(min(self.highest, CAMPAIGN_LEVELS))
        gift = texts.DAILY_LOGIN[self.day - 1] if self.day <= week else rewards.login_gift((self.day - week - 1) % 30)
        self.receive("calendars", [gift])
        self.receive("videos", VIDEO_GIFT)
        for name, amount, chance in texts.LUCKY_WHEEL:
            self.receive("wheel", [(name, amount)], SPINS_A_DAY * chance / 100)
        for chest, gifts in texts.quest_chests(world).items():
            self.receive("quests", gifts, QUEST_CHESTS[chest])

    def fly(self, gold):
        self.receive("pick-ups", [("Gold", PICKED_UP * gold), ("Gem", GEMS_A_FLIGHT)])
        self.counted.update(COUNTED_A_FLIGHT, GetGold=PICKED_UP * gold)
        for kind, targets in texts.ACHIEVEMENTS.items():
            reached = sum(target <= self.counted[kind] for target in targets)
            self.receive("achievements", texts.ACHIEVEMENT_GIFTS[self.tiers_claimed[kind]:reached])
            self.tiers_claimed[kind] = reached
        self.shop()

    # ---- spending

    def unlock(self, kind, index):
        self.hangar[kind][index] = Craft.new(kind, index)

    def places(self, kind):
        return dict(Aircraft=1, Drone=1 + (self.highest >= RIGHT_WINGMAN_OPENS), Wing=self.highest >= WING_OPENS)[kind]

    def favourites(self, kind):
        """The best that they own, one for each place. A higher number is a better craft."""
        return [self.hangar[kind][index] for index in sorted(self.hangar[kind], reverse=True)[:self.places(kind)]]

    def pay(self, price):
        if any(self.stock[name] < amount for name, amount in price.items()):
            return False
        self.stock.subtract(price)
        return True

    def unlock_better_craft(self, kind):
        for index, row in KINDS[kind].items():
            flown = self.favourites(kind)
            is_better = len(flown) < self.places(kind) or any(index > craft.index for craft in flown)
            if index in self.hangar[kind] or "unlock" not in row or not is_better:
                continue
            cards, level, _, gems = row["unlock"]
            if self.highest >= level and self.pay({f"{kind}{index}Card": cards, "Gem": gems}):
                self.unlock(kind, index)

    def evolve(self, craft):
        """With its own cards at once, with general ones only when it can't be upgraded any further."""
        if craft.rank == 6:
            return craft
        cards, gems = evolution_price(craft.rank + 1)
        own = min(cards, self.stock[craft.card()])
        price = {craft.card(): own, f"{craft.kind}GeneralCard": cards - own, "Gem": gems}
        return craft._replace(rank=craft.rank + 1) if (own == cards or craft.at_cap()) and self.pay(price) else craft

    def next_upgrade(self):
        """The craft that they save gold for."""
        def dearness(craft):
            return craft.price().get("Gold", 0) * (1 if craft.kind == "Aircraft" else COMPANION_THRIFT)

        return min((craft for kind in KINDS for craft in self.favourites(kind)
                    if not craft.at_cap() and craft.price().get("Energy", 0) <= self.stock["Energy"]),
                   key=dearness, default=None)

    def shop(self):
        for kind in KINDS:
            self.unlock_better_craft(kind)
            for craft in self.favourites(kind):
                self.hangar[kind][craft.index] = self.evolve(craft)
        while (craft := self.next_upgrade()) and self.pay(craft.price()):
            self.hangar[craft.kind][craft.index] = craft._replace(level=craft.level + 1)
            self.counted["GetUpgrade"] += 1

    def loadout(self):
        """A new ship stays in the hangar until it outguns the old one."""
        ship = max(self.hangar["Aircraft"].values(), key=Craft.firepower)
        return Loadout(ship, self.favourites("Drone"), next(iter(self.favourites("Wing")), None))

    # ---- playing

    def play_extra_levels(self):
        for row in rewards.extra_levels():
            level, ship = row["level"], self.hangar["Aircraft"].get(row["aircraft_index"])
            if level < self.highest and level not in self.extras_won and ship and ship.rank >= row["rank"]:
                self.extras_won.add(level)
                self.receive("first clears", rewards.extra_clear_gifts(level))
                self.fly(gold_of_extra_level(level))

    def replay_for_a_day(self):
        for _ in range(LEVELS_PER_WORLD):
            self.fly(gold_of_level(CAMPAIGN_LEVELS))
        self.begin_day()

    def play_level(self, difficulty, level):
        asked = READY * HARDNESS[difficulty] * firepower(level)
        for days in count():
            if difficulty == "Normal" or loadout_firepower(self.loadout()) >= asked:
                break
            assert days < 60, f"level {level} on {difficulty} is a wall"
            self.replay_for_a_day()
        self.loadouts[difficulty, level] = self.loadout()
        self.counted["KillBoss"] += level % LEVELS_PER_WORLD == 0
        if difficulty == "Normal":
            self.highest = level + 1
            self.receive("first clears", rewards.first_clear_gifts(level))
        self.fly(gold_of_level(level))

    def play_world(self, difficulty, world):
        self.income = defaultdict(Counter)
        for nth in range(1, LEVELS_PER_WORLD + 1):
            level = (world - 1) * LEVELS_PER_WORLD + nth
            if self.highest == HOME_OPENS or self.highest > HOME_OPENS and nth in DAYS_BEGIN_AT:
                self.begin_day()
                self.shop()
            self.play_level(difficulty, level)
        self.reports[difficulty, world] = WorldReport(self.day, self.loadouts[difficulty, level], self.income)
        self.play_extra_levels()
        for chest, gifts in rewards.star_chest_gifts(difficulty, world).items():
            self.receive("star chests", gifts, STAR_CHESTS[chest])
        for _ in range(REPLAYS):
            self.fly(gold_of_level(level - 3))


def usual_player():
    """After the last level of Hell."""
    player = Player()
    player.shop()
    for difficulty in HARDNESS:
        for world in range(1, WORLDS + 1):
            player.play_world(difficulty, world)
    return player

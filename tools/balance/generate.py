#!/usr/bin/env python3
"""Writes the balance tables of the game into content/tables. With --check it only tells whether they are up to date."""

import json
import sys
from pathlib import Path

import craft
import curves
import levels
import rewards
import texts

TABLES = Path(__file__).resolve().parents[2] / "content" / "tables"

# The order in which the game fills its sheets.
SHEETS = """
    DamageBulletItems Ranks Skillss AirC10ThunderBolts AirC1BataFDs AirC2SkyWraiths AirC3FuryOfAress AirC6MacBirds
    AirC7TwilightXs AirC8Starbombs AirC9IceShards AirCConvertPowers Aircrafts AirCUpgradeCosts DailyLogin30s
    EndGameVideoRewards EventAccumulateds ExtraLevelRequirements HalloweenExchanges LevelClearRewards LuckyBoxGems
    LuckyBoxGolds NextWaveCoinEnlesss NextWaveResourcesEvents RateCardBoxs StarChests SummerHoliday_Box1s
    SummerHoliday_Box2s SummerHoliday_Box3s Wings WingOfJustice1s WingOfRedemption2s WingOfResolution3s WingUpgradeCosts
    WingM1Galtings WingM2AutoGaltings WingM3Lazers WingM4DoubleGaltings WingM5HomingMissiles WingM6Splashers
    WingM7LightningBlades Wingmans WingMConvertPowers WingMUpgradeCosts
""".split()
UNREAD = dict.fromkeys(("Skillss", "AirCConvertPowers", "HalloweenExchanges", "WingMConvertPowers"), [])


def data_set():
    """One line a row, so that a change of balance can be read."""
    sheets = craft.sheets() | rewards.sheets() | UNREAD
    assert sorted(sheets) == sorted(SHEETS), set(sheets) ^ set(SHEETS)
    arrays = []
    for name in SHEETS:
        rows = ",\n".join("  " + json.dumps(row) for row in sheets[name])
        arrays.append(f'"{name}": [\n{rows}\n]' if rows else f'"{name}": []')
    return "{\n" + ",\n".join(arrays) + "\n}\n"


def worlds():
    """The plan of the campaign, for whoever builds its enemies."""
    lines = [
        "| World | Ship level | Damage a second | Smallest enemy | Seconds to kill it | Boss | Gold a level | Upgrade |",
        "|---|---|---|---|---|---|---|---|",
    ]
    for world in range(1, curves.WORLDS + 1):
        level = (world - 1) * curves.LEVELS_PER_WORLD + 4
        ship = curves.expected_ship_level(level)
        damage, enemy = curves.damage_per_second(ship), curves.enemy_hit_points(world)
        cells = (world, ship, round(damage), enemy, f"{enemy / damage:.2f}", curves.BOSS * enemy,
                 curves.gold_of_level(level), curves.upgrade_price(ship + 1))
        lines.append("| " + " | ".join(map(str, cells)) + " |")
    return "\n".join(lines) + "\n"


def main():
    files = {TABLES / f"{name}.txt": texts.text(name) for name in texts.TABLES}
    files[TABLES / "SerializableSet.json"] = data_set()
    files[TABLES.parent / "levels" / "balance.json"] = levels.text()
    files[Path(__file__).with_name("worlds.md")] = worlds()
    stale = [path for path, text in files.items() if not path.exists() or path.read_bytes() != text.encode()]
    if "--check" in sys.argv:
        sys.exit(f"Run tools/balance/generate.py; out of date: {', '.join(p.name for p in stale)}" if stale else 0)
    for path in stale:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(files[path].encode())
        print("wrote", path.name)


main()

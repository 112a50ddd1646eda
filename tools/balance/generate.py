#!/usr/bin/env python3
"""Writes the balance tables of the game into content/tables. With --check it only tells whether they are up to date."""

import argparse
import json
import sys
from pathlib import Path

import craft
import levels
import rewards
import texts
import worlds
from player import usual_player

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


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("--check", action="store_true")
    only_checks = parser.parse_args().check
    player = usual_player()
    worlds.check(player)
    files = {TABLES / f"{name}.txt": texts.text(name) for name in texts.TABLES}
    files[TABLES / "SerializableSet.json"] = data_set()
    files[TABLES.parent / "levels" / "balance.json"] = levels.text(player)
    files[Path(__file__).with_name("worlds.md")] = worlds.text(player)
    stale = [path for path, text in files.items() if not path.exists() or path.read_bytes() != text.encode()]
    if only_checks:
        sys.exit(f"Run tools/balance/generate.py; out of date: {', '.join(p.name for p in stale)}" if stale else 0)
    for path in stale:
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_bytes(files[path].encode())
        print("wrote", path.name)


main()

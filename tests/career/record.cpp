#include "tests/career/record.h"

#include <algorithm>
#include <cstdio>

#include "game/frame/game_context.h"
#include "game/hangar/hangar_kind.h"
#include "game/levels/waves/level_balance.h"
#include "game/state/craft_entry.h"
#include "game/state/state_change.h"

namespace {

// The reasons that the game gives for a gain, under the names of tools/balance/worlds.md.
const struct {
  const char* name;
  std::vector<std::string> reasons;
} kSources[] = {
    {"pick-ups", {"DropIngame", "Mission"}},
    {"first clears", {"LevelClearRewards", "LevelClearRewardsExtra"}},
    {"star chests", {"StarChest"}},
    {"quests", {"DailyQuest"}},
    {"achievements", {"Achievement"}},
    {"calendars", {"DailyLogin"}},
    {"wheel", {"LuckyWheel"}},
    {"videos", {"VideoTop"}},
    {"other", {}},
};

std::string SourceOf(const std::string& reason) {
  for (const auto& source : kSources) {
    if (std::ranges::count(source.reasons, reason) > 0) return source.name;
  }
  return "other";
}

// "MacBird B 27"
std::string Described(CraftEntry craft) {
  return craft.KeyName() + ' ' + EnumText(craft.rank()) + ' ' + std::to_string(craft.level());
}

}  // namespace

void WorldRecord::Note(const StateChange& change) {
  int Income::*kind = change.what == "SetTotalCoin"  ? &Income::gold
                      : change.what == "SetTotalGem" ? &Income::gems
                      : !change.card.empty()         ? &Income::cards
                                                     : nullptr;
  if (kind) income[SourceOf(change.why)].*kind += std::max(FromJson<int>(change.now) - FromJson<int>(change.before), 0);
}

void WorldRecord::NoteCraft() {
  CraftEntry flown = CraftEntry::Equipped(Card::kAircraft);
  auto predicted = LevelBalance::Of("Level" + std::to_string(world * GameContext::LEVELS_OF_WORLD)).ship;
  firepower = 100 * FirepowerOf(flown, flown.level()) / FirepowerOf({Card::kAircraft, predicted.type}, predicted.level);
  ship = Described(flown);
  companions.clear();
  for (CraftEntry craft :
       {CraftEntry::Equipped(Card::kWingman, WingmanPosType::LeftWingman),
        CraftEntry::Equipped(Card::kWingman, WingmanPosType::RightWingman), CraftEntry::Equipped(Card::kWing)}) {
    if (craft.Exists()) companions += (companions.empty() ? "" : ", ") + Described(craft);
  }
}

WorldRecord::Income WorldRecord::Total() const {
  Income total;
  for (const auto& [source, each] : income) total.gold += each.gold, total.gems += each.gems, total.cards += each.cards;
  return total;
}

std::vector<std::string> WorldRecord::Faults() const {
  std::vector<std::string> faults;
  for (auto [level, count] : tries) {
    if (count > kMostTries)
      faults.push_back("level " + std::to_string(level) + " took " + std::to_string(count) + " tries");
  }
  if (replays > kMostReplays)
    faults.push_back("world " + std::to_string(world) + " took " + std::to_string(replays) + " replays");
  if (firepower < kWeakest || firepower > kStrongest)
    faults.push_back(ship + " has " + std::to_string(firepower) + " % of the firepower predicted for its world");
  return faults;
}

void WorldRecord::PrintHeading() {
  std::puts(
      "world  tries          replays  extras  lives  stars  boss    gold  gems  cards  upgrades  of plan  craft at the "
      "boss");
}

void WorldRecord::Print() const {
  std::string byLevel;
  for (auto [level, count] : tries) byLevel += std::to_string(count) + ' ';
  Income total = Total();
  std::printf("%5d  %-15s%7d  %2d / %d  %5d  %5d  %2.0f s  %6d  %4d  %5d  %8d  %5d %%  %s; %s\n", world,
              byLevel.c_str(), replays, extrasWon, extrasTried, livesLost, stars, bossSeconds, total.gold, total.gems,
              total.cards, upgrades, firepower, ship.c_str(), companions.c_str());
  std::fflush(stdout);
}

void WorldRecord::PrintIncome(const std::vector<WorldRecord>& records) {
  for (auto [title, kind] : {std::pair{"gold", &Income::gold}, {"gems", &Income::gems}, {"cards", &Income::cards}}) {
    std::printf("\n%-5s", title);
    for (const auto& source : kSources) std::printf("%14s", source.name);
    for (const WorldRecord& record : records) {
      std::printf("\n%5d", record.world);
      for (const auto& source : kSources)
        std::printf("%14d", record.income.contains(source.name) ? record.income.at(source.name).*kind : 0);
    }
    std::puts("");
  }
}

#include "game/clan_war/war_record.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/popups/ask.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCClanWarInfo)

void SCClanWarInfo::OnData() {
  if (Refused(*this, {}, kShortToast)) return;
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(*this);
  Messages::Send(EventName::ClanWar::ClanWarGetInfo);
}

namespace {

// The entry of a list for a round or a level, which count from 1; a default where there is none.
template <class T>
T EntryOf(const std::vector<T>& list, int32_t number) {
  return number >= 1 && size_t(number) <= list.size() ? list[size_t(number) - 1] : T();
}

}  // namespace

bool WarRecord::IsFighting() {
  const ClanWarInfo& war = CurrentClanWar();
  if (war.phase == 0 || war.timeToNextWar > 0 || !war.teamJoined || war.seasonReward) return false;
  return war.timeToNextWar < 0 || war.memberJoined;
}

int32_t WarRecord::LastLevel() {
  const auto& completed = CurrentClanWar().levelCompleted;
  return completed.empty() ? 0 : completed.back();
}

bool WarRecord::IsCompleted(int32_t level) { return std::ranges::count(CurrentClanWar().levelCompleted, level) > 0; }

const CollectionDayReward* WarRecord::RewardOf(int32_t level) {
  const auto& rewards = CurrentClanWar().collectionDayRewards;
  return level >= 1 && size_t(level) <= rewards.size() ? &rewards[size_t(level) - 1] : nullptr;
}

WarRecord::Boss WarRecord::BossOf(int32_t round) {
  const ClanWarInfo& war = CurrentClanWar();
  return {EntryOf(war.bosses, round), EntryOf(war.listBossHps, round), EntryOf(war.listBossDamage, round)};
}

std::string WarRecord::Boss::Picture() const { return id >= 1 && id <= 6 ? "war_boss_" + std::to_string(id) : ""; }

std::string WarRecord::Boss::Scene() const {
  constexpr const char* kScenes[] = {"LevelBoss4", "LevelBoss5", "LevelBoss7",
                                     "LevelBoss8", "LevelBoss9", "LevelBoss10"};
  return id >= 1 && id <= int32_t(std::size(kScenes)) ? kScenes[id - 1] : "";
}

int64_t WarRecord::DamageOf(const ClanWarTeamInfo& team, int32_t round) { return EntryOf(team.bossDamages, round); }

bool WarRecord::IsUsed(int32_t ship) { return std::ranges::count(CurrentClanWar().airCraftUsed, ship) > 0; }

#include "game/net/clan_war_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

// "clan_war_info" can show a toast, and is bound beside the war's screens.
RELAY_MESSAGE(SCClanWarJoin, EventName::ClanWar::ClanWarJoin)
RELAY_MESSAGE(SCClanWarGetRunes, EventName::ClanWar::ClanwarGetRune)
RELAY_MESSAGE(SCClanWarGetContributor, EventName::ClanWar::ClanwarGetContributor)
RELAY_MESSAGE(SCClanWarHistory, EventName::ClanWar::ClanwarHistory)
RELAY_SUCCESS(SCClanWarHistoryDetail, EventName::ClanWar::ClanwarHistoryDetail)
RELAY_MESSAGE(SCClanWarStartCollectionLevel, EventName::ClanWar::ClanWarStartCollectionLevel)
RELAY_MESSAGE(SCClanWarLevelComplete, EventName::ClanWar::ClanWarLevelComplete)
RELAY_MESSAGE(SCClanWarTakeDamage, EventName::ClanWar::ClanWarTakeDamage)
RELAY_MESSAGE(SCClanWarClaimWeekReward, EventName::ClanWar::ClanWarWeekReward)
RELAY_MESSAGE(SCClanWarClaimSeasonReward, EventName::ClanWar::ClanWarSeasonReward)
BIND_MESSAGE(SCClanWarGetLiveInfo)
BIND_MESSAGE(SCClanWarRanking)
BIND_MESSAGE(SCClanWarStartKillBoss)

const ClanWarInfo& CurrentClanWar() {
  static const ClanWarInfo kNone;
  return CachePvp::clanwarInfo && CachePvp::clanwarInfo->info ? *CachePvp::clanwarInfo->info : kNone;
}

int64_t ClanWarFightStart() { return CachePvp::clanWarStartKillBoss ? CachePvp::clanWarStartKillBoss->startTime : 0; }

// Brings the damages of the three clans up to date in the war's own record.
void SCClanWarGetLiveInfo::OnData() {
  if (status != SUCCESS) return;
  if (CachePvp::clanwarInfo && CachePvp::clanwarInfo->info) {
    for (size_t team = 0; team < clanWarTeamInfos.size() && team < 3; team++) {
      const ClanWarTeamInfo& live = clanWarTeamInfos[team];
      ClanWarTeamInfo* kept = CachePvp::clanwarInfo->info->dictionaryClanWarTeamInfos(live.clanId);
      if (!kept) continue;
      size_t count = std::min({live.bossDamages.size(), kept->bossDamages.size(), size_t(3)});
      std::copy_n(live.bossDamages.begin(), count, kept->bossDamages.begin());
    }
  }
  Messages::Send(EventName::ClanWar::ClanwarLiveInfo, *this);
}

void SCClanWarRanking::OnData() {
  using namespace EventName::LoadLeaderboard;
  if (status == SUCCESS)
    Messages::Send(type == CSClanWarRanking::WORLD ? LoadedWorldRankClanWar : LoadedLocalRankClanWar, *this);
}

void SCClanWarStartKillBoss::OnData() {
  CachePvp::damageAmount = 0;
  CachePvp::clanWarStartKillBoss = std::make_shared<const SCClanWarStartKillBoss>(*this);
  Messages::Send(EventName::ClanWar::ClanWarStartKillBoss, *this);
}

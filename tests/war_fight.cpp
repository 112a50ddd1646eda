#include "tests/war_fight.h"

#include <algorithm>
#include <stdexcept>

#include "game/net/clan_war_messages.h"
#include "game/state/cache_pvp.h"

const WarBoss* WarBossOf(const std::string& scene) {
  auto found = std::ranges::find(kWarBosses, scene, &WarBoss::scene);
  return found == std::end(kWarBosses) ? nullptr : &*found;
}

WarFight::WarFight(ScriptedServer& server, const WarBoss& boss, int64_t hitPoints, int64_t damage)
    : left(hitPoints - damage) {
  SCClanWarInfo war;
  war.info = ClanWarInfo{.phase = ClanWarInfo::WAR,
                         .round = 1,
                         .listBossHps = {hitPoints},
                         .listBossDamage = {damage},
                         .bosses = {boss.id}};
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(war);
  CachePvp::clanWarStartKillBoss = std::make_shared<const SCClanWarStartKillBoss>();
  server.On("clan_war_take_damage", [this, &server](const Json& hit) {
    if (left == 0) return server.Push(SCClanWarTakeDamage{{.status = SCClanWarTakeDamage::BOSS_DIED}});
    const int64_t counts = std::min(int64_t(hit["damageAmount"].Int()), left);
    left -= counts;
    credited += counts;
    server.Push(SCClanWarTakeDamage{.damageRemain = left, .damageAmount = int32_t(counts)});
  });
}

WarLine::WarLine(Hand& hand, const WarBoss& boss) {
  if (!server.LogIn(hand)) throw std::runtime_error("the game did not log in");
  fight.emplace(server, boss, boss.hitPoints);
}

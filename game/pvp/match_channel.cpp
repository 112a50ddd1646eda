// Ties the datagrams of a match of two against two to the fight: the local craft and its hits go out, the partner's
// come in. What the match screen shows of them it takes from ConnectManager itself.
#include "game/frame/mode_rules.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/connect_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/match_craft.h"

namespace {

// Drops what arrives outside a match, lest it kill enemies of the next one.
template <class... Args>
auto WithinMatch(void (*apply)(Args...)) {
  return [apply](Args... args) {
    if (ModeRules::Now().isPair && LevelManager::Instance()) apply(args...);
  };
}

void MovePartner(Vec2 to) {
  Ref<AllPlayerManager> players = AllPlayerManager::Instance();
  if (players && players->playerCoop) players->playerCoop->Get<PlayerController>()->PlayerCoOpMove(to.x, to.y);
}

void SendDeath(BaseEnemy& enemy) {
  Ref<PlayerInit> player = AllPlayerManager::LocalPlayer();
  const float share = player ? player->ScorePercentBonus() : 0;
  ConnectManager::EnemyDie(enemy.uid, enemy.score, PlayerInit::BonusOn(enemy.score, share));
}

void TieChannelToFight() {
  MatchCraft::OnMoved.Add([](Vec2 position) { ConnectManager::SendPosition(position.x, position.y); });
  MatchCraft::OnHit.Add(ConnectManager::PlayerDie);
  MatchCraft::OnPowerUp.Add(ConnectManager::AddPowerUp);
  MatchCraft::OnSkillUsed.Add(ConnectManager::ActiveSkill);
  CoopEnemies::OnDied.Add(SendDeath);
  CoopEnemies::OnHit.Add(
      [](BaseEnemy& enemy, int damage) { ConnectManager::EnemyHp(enemy.uid, enemy.currentHP, damage); });

  ConnectManager::OnPartnerMoved.Add(WithinMatch(MovePartner));
  ConnectManager::OnEnemyDied.Add(WithinMatch(CoopEnemies::TakeDeath));
  ConnectManager::OnEnemyHit.Add(WithinMatch(CoopEnemies::TakeHit));
}
AT_START(TieChannelToFight)

}  // namespace

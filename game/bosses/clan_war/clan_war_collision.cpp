#include <cmath>

#include "game/bosses/boss_collision.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/frame/game_context.h"
#include "game/levels/panel_boss_healbar.h"
#include "game/levels/panel_ui_top.h"
#include "game/net/clan_war_messages.h"
#include "game/state/cache_pvp.h"

// The hit box of a clan war's boss. It reports each hit to the server, whose answers move the bar and the score. The
// hit after the one that emptied the boss kills it.
class ClanWarCollision : public BossCollision {
 public:
  ClanWarCollision() : BossCollision({}) {}

  void TakeDamage(int damage, bool fromServer) override {
    ClanWarBoss& boss = Boss();
    damage += RuneBonus(damage);
    bool isWar = GameContext::modeGamePlay == GameContext::ModeGamePlay::ClanWarBoss;
    if (isWar && !fromServer && boss.CanBeHurt()) CSClanWarTakeDamage{.damageAmount = damage}.Send();
    if (boss.currentHPTemp > 0 || !boss.CanBeHurt())
      ShowHit();
    else if (boss.number < 1)
      StartDeathSequence(fromServer);
    EnemyCollisionBase::TakeDamage(damage, fromServer);
  }

  void OnClanWarTakeDamage(const SCClanWarTakeDamage& answer) override {
    ClanWarBoss& boss = Boss();
    if (!boss.CanBeHurt()) return;
    if (answer.status == SCClanWarTakeDamage::SUCCESS) {
      // Answers can come out of order, and a boss that has been beaten must not recover.
      if (boss.currentHPTemp > 0 || boss.number > 0) boss.SetHPBar(answer.damageRemain);
      PanelUITop::Instance()->SetTextScore(answer.damageAmount);
    } else if (answer.status == SCClanWarTakeDamage::BOSS_DIED) {
      boss.currentHPTemp = 0;
      TakeDamage(boss.currentHP, true);
    }
  }

 private:
  ClanWarBoss& Boss() const { return static_cast<ClanWarBoss&>(*bossObj); }
  void HideBar() override { PanelBossHealbar::Instance()->HideBossHealbarClanWar(); }

  // Halves are rounded to even.
  static int RuneBonus(int damage) {
    const ClanWarRuneConfig* rune = CurrentClanWar().dictionaryClanWarRuneConfig("dimension");
    if (!CachePvp::isUseRuneClanWar || !rune) return 0;
    return int(std::lrint(float(damage) * (float(rune->value) / 100)));
  }
};

#define CLAN_WAR_HIT_BOX(Name)       \
  struct Name : ClanWarCollision {}; \
  COMPONENT(Name)

CLAN_WAR_HIT_BOX(BossNhenCuaClanWarCollision)
CLAN_WAR_HIT_BOX(BossBuomChuaClanWarCollision)
CLAN_WAR_HIT_BOX(BossBoLanCutCollision)
CLAN_WAR_HIT_BOX(BossThienSuClanWarCollision)
CLAN_WAR_HIT_BOX(BossDomDomClanWarCollision)
CLAN_WAR_HIT_BOX(BossMotherFBrainCollision)

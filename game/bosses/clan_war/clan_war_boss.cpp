/*
 * Turns the hit points the server reports into a segmented bar, a percentage and wounds on the
 * body, and hands the bullet lists of named actions to weapons. OnFirstFrame fixes the total and
 * the segment size from the war record, and must do so before Divide splits anything. Both bar
 * methods then go through Divide and ShowWounds.
 */
#include "game/bosses/clan_war/clan_war_boss.h"

#include <algorithm>

#include "game/bosses/boss_body.h"
#include "game/levels/panel_boss_healbar.h"
#include "game/net/clan_war_messages.h"

void ClanWarBoss::OnFirstFrame() {
  SetDefaultBarCount();
  const ClanWarInfo& war = CurrentClanWar();
  // Rounds count from 1. A round of 0 wraps round to a huge index and so counts as having no
  // record.
  const size_t day = size_t(war.round - 1);
  hasRecord_ = day < war.listBossHps.size();
  if (!hasRecord_) return;
  total_ = std::max<int64_t>(war.listBossHps[day], 0);
  hpTemp = std::max<int64_t>(total_ / number, 1);
  SetHpBarStart(total_ - (day < war.listBossDamage.size() ? war.listBossDamage[day] : 0));
}

int ClanWarBoss::Divide(int64_t left) {
  left = std::clamp<int64_t>(left, 0, total_);
  // Taking 1 off keeps a full top segment whole: with 1000 points in segments of 250, 750 left
  // gives two below and 250 on top.
  number = left > 0 ? int((left - 1) / hpTemp) : 0;
  currentHPTemp = left - hpTemp * number;
  return total_ > 0 ? int((static_cast<__int128>(left) * 100 + total_ - 1) / total_) : 0;
}

void ClanWarBoss::SetHpBarStart(int64_t CurrentHP_FromSever) {
  int percent = Divide(CurrentHP_FromSever);
  PanelBossHealbar::Instance()->ShowBossHealbarClanWar(currentHPTemp, hpTemp, number, percent);
  ShowWounds(CurrentHP_FromSever, true);
}

void ClanWarBoss::SetHPBar(int64_t CurrentHP_FromSever) {
  int percent = Divide(CurrentHP_FromSever);
  PanelBossHealbar::Instance()->ChangeBossHealbarClanWar(currentHPTemp, hpTemp, number, percent);
  ShowWounds(CurrentHP_FromSever, false);
}

void ClanWarBoss::ShowWounds(int64_t left, bool isArriving) {
  auto body = object().GetInChildren<BossBody>();
  if (body && total_ > 0) body->ShowDamage(float(left) / float(total_), isArriving);
}

const std::vector<BulletData>& ClanWarBoss::GetBulletDataAction(const std::string& actionName) {
  static const std::vector<BulletData> kNone;
  const ActionInPhase* entry = GetActionInPhase(actionName);
  return entry ? entry->bulletData : kNone;
}

void ClanWarBoss::Shoot(const char* actionName, std::initializer_list<Ref<BossWeapon>> weapons) {
  const std::vector<BulletData>& bulletData = GetBulletDataAction(actionName);
  for (const Ref<BossWeapon>& weapon : weapons) weapon->Shoot(bulletData);
}

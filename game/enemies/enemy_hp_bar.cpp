#include "game/enemies/enemy_hp_bar.h"

#include <algorithm>

COMPONENT(EnemyHPbar)

void EnemyHPbar::OnCreated() {
  if (sBgBar) sBgBar->object().SetActive(useHpBar);
}

void EnemyHPbar::Show(bool shown) {
  if (sBgBar) sBgBar->SetEnabled(shown);
  if (clippedHp) clippedHp->SetEnabled(shown);
}

void EnemyHPbar::OnLateFrame() {
  if (useHpBar && rotateHpBar && baseEnemyTransIns) parentHpBar->SetLocalAngle(-baseEnemyTransIns->localAngle());
}

void EnemyHPbar::ChangeHPBar(int currentHP, int maxHP) {
  if (!useHpBar) return;
  Show(true);
  float left = maxHP > 0 ? std::clamp(float(currentHP) / float(maxHP), 0.f, 1.f) : 0;
  clippedHp->clip = {{0, 0}, {left, 1}};
  hiding_.Stop();
  if (object().activeInTree()) hiding_ = Start(HideHpBar());
}

Routine EnemyHPbar::HideHpBar() {
  co_await Seconds(timeDelayHide);
  Show(false);
}

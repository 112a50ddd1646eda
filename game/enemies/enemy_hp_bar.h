#pragma once
#include "engine/draw/sprite.h"

// An enemy's hit points, shown for a moment after each hit. The bar stays level while the enemy turns.
class EnemyHPbar : public Behaviour {
 public:
  bool useHpBar = true, rotateHpBar = true;
  float timeDelayHide = 0.28f;
  Ref<SceneObject> parentHpBar;
  Ref<Sprite> sBgBar, clippedHp;
  Ref<SceneObject> baseEnemyTransIns;  // the bar cancels this object's rotation

  void OnCreated() override;
  void OnEnabled() override { Show(false); }
  void OnLateFrame() override;

  void ChangeHPBar(int currentHP, int maxHP);

  FIELDS(useHpBar, rotateHpBar, timeDelayHide, parentHpBar, sBgBar, clippedHp, baseEnemyTransIns)

 private:
  void Show(bool shown);
  Routine HideHpBar();

  RoutineHandle hiding_;
};

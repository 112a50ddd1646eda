#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/frame/singleton.h"

// How much a boss has left, below the counts at the top. A clan war's boss has far more than one bar can show: its bar
// is the topmost of many equal layers, with the next one shining through where it is worn down.
class PanelBossHealbar : public Singleton<PanelBossHealbar> {
 public:
  void ShowBossHealbar(int maxHpBoss);
  void ChangeBossHealbar(int currHPBoss, int maxHPBoss);
  void HideBossHealbar();

  // What is left of the top layer, the size of a layer, the full layers below it, and the share of the whole left.
  void ShowBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP);
  void ChangeBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP);
  void HideBossHealbarClanWar();

  // Written by bosses that leave after a while.
  Ref<Label> lTimerBossEvent;

  void OnFirstFrame() override;

  FIELDS(lTimerBossEvent, bgHealbar_Border, bgHealbar_Filled, lPercent, bgHealbar_BorderClanWar,
         bgHealbar_FilledClanWar, bgHealbar_FilledClanWarTemp, lNumber, lPercentHP)

 private:
  void ShowLayer(int64_t currHPBoss, int64_t maxHPBoss, int percentHP);
  void Paint(int number, int step);

  Ref<SceneObject> bgHealbar_Border, bgHealbar_BorderClanWar;
  Ref<UISprite> bgHealbar_Filled, bgHealbar_FilledClanWar, bgHealbar_FilledClanWarTemp;
  Ref<Label> lPercent, lNumber, lPercentHP;
  int numberOld = -1;  // layers, as shown last
  int count = 0;       // the step of the colours: 1, 2, 3, then 1 again
};

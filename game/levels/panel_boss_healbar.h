#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/frame/singleton.h"

// The boss's health bar, below the top panel. A clan-war boss has far more hit points than one bar can show, so its bar
// has many equal layers: the next one shows where the top one is worn down.
class PanelBossHealbar : public Singleton<PanelBossHealbar> {
 public:
  void ShowBossHealbar(int maxHpBoss);
  void ChangeBossHealbar(int currHPBoss, int maxHPBoss);
  // Hides the countdown as well.
  void HideBossHealbar();
  void SetBossName(const std::string& term) { lBossName->SetTerm(term); }

  // What is left of the top layer, the size of a layer, the full layers below it, and the share of the whole left.
  void ShowBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP);
  void ChangeBossHealbarClanWar(int64_t currHPBoss, int64_t maxHPBoss, int number, int percentHP);
  void HideBossHealbarClanWar();

  // The countdown of a boss, below the bar.
  void ShowTimer(float seconds);
  void HideTimer() { lTimerBossEvent->object().SetActive(false); }
  Ref<Label> lTimerBossEvent;

  void OnFirstFrame() override;

  FIELDS(lTimerBossEvent, bgHealbar_Border, bgHealbar_Filled, lBossName, lPercent, bgHealbar_BorderClanWar,
         bgHealbar_FilledClanWar, bgHealbar_FilledClanWarTemp, lNumber, lPercentHP)

 private:
  void ShowLayer(int64_t currHPBoss, int64_t maxHPBoss, int percentHP);
  void Paint(int number, int step);

  Ref<SceneObject> bgHealbar_Border, bgHealbar_BorderClanWar;
  Ref<UISprite> bgHealbar_Filled, bgHealbar_FilledClanWar, bgHealbar_FilledClanWarTemp;
  Ref<Label> lBossName, lPercent, lNumber, lPercentHP;
  int numberOld = -1;  // the number of layers last shown
  int count = 0;       // the step of the colours: 1, 2, 3, then 1 again
};

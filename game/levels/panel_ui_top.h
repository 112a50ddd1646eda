#pragma once
#include "engine/object/event.h"
#include "game/frame/singleton.h"
#include "game/state/craft.h"

// The counts at the top of the screen while a level runs. What is earned here is saved at once.
class PanelUITop : public Singleton<PanelUITop> {
 public:
  int curLife = 0;  // of the scene; no code changes it
  int curCoin = 0, curGem = 0, curScore = 0;  // earned in this level
  int numResourcesBonusEvent = 0;             // event items of this level

  Event<int> onLifeChange;      // the lives left
  Event<> onChange;             // any other count
  Event<std::string> onCard;    // a card was found: its picture
  Event<> onEnergy;

  // Shows the count of lives.
  void SetTextLife(int count) { onLifeChange(count); }
  // The others add.
  void SetTextCoin(int n);
  void SetTextGem(int n);
  void SetTextScore(int n);
  void SetTextResourcesEvents(int n);
  void SetUiAddAircraftCard(AircraftTypeEnum type);
  void SetUiAddWingCard(WingTypeEnum type);
  void SetUiAddEnergy();

  FIELDS(curLife)
};

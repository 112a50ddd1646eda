#pragma once
#include "engine/object/event.h"
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"
#include "game/state/craft.h"

// The panel at the top of the screen during a level. It also keeps the level's totals: earnings are saved at once, and
// the result popups read the sums.
class PanelUITop : public Singleton<PanelUITop> {
 public:
  int curScore = 0, scoreBonus = 0;  // the bonuses come from the ship, and are set at the end
  int curCoin = 0, coinBonus = 0;    // the gold picked up; spending doesn't lower it
  int curGem = 0;
  int curLife = 0;  // set by scene data; no code changes it
  int numCoinBonusEndless = 0, numWaveEndlessPassed = 0;
  int numResourcesBonusEvent = 0, numWaveEventPassed = 0;
  int timePlayLevel = 0;  // seconds of game time in an event level

  Event<int> onScoreChange, onLifeChange;

  // SetTextLife shows the given number; the other setters add their argument to the total.
  void SetTextLife(int numLife);
  void SetTextCoin(int numCoinAdd);
  void SetTextGem(int numGemAdd);
  void SetTextScore(int numScoreAdd);
  void SetTextResourcesEvents(int numResourcesAdd);
  void SetUiAddAircraftCard(AircraftTypeEnum type);
  void SetUiAddWingCard(WingTypeEnum type);
  void SetUiAddEnergy();

  void OnFirstFrame() override;

  FIELDS(curLife, lnumScore, lnumLife, lnumCoin, lnumGem, objectUICampaign, objectButtonPause, lifePanel, ships,
         panelUiAddResources, sPlaneAddResources, lTimeEvents, lNumEventResources, panelUiAddEnergy, lTimeClanWar)

 private:
  void ShowGold();
  void ShowResources();
  void ShowCard(const std::string& picture);
  Routine CountDownEvent();
  Routine CountDownClanWar(Interval left);

  Ref<Label> lnumScore, lnumLife, lnumCoin, lnumGem;
  Ref<SceneObject> objectUICampaign, objectButtonPause;
  Ref<SceneObject> lifePanel, ships;  // one ship icon for each life, or one icon and a number when they don't fit
  Ref<SceneObject> panelUiAddResources, panelUiAddEnergy;  // brief notices of a card or energy picked up
  Ref<UISprite> sPlaneAddResources;
  Ref<Label> lTimeEvents, lNumEventResources, lTimeClanWar;
  DisposableCoroutine hideCard_, hideEnergy_;
};

#pragma once
#include "engine/object/event.h"
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"
#include "game/state/craft.h"

// The counts at the top of the screen while a level runs, and the level's ledger: what is earned here is saved at once,
// and the popups at its end read what it came to.
class PanelUITop : public Singleton<PanelUITop> {
 public:
  int curScore = 0, scoreBonus = 0;  // bonuses are the ship's, known at the end
  int curCoin = 0, coinBonus = 0;    // what was picked up, never less for what was spent
  int curGem = 0;
  int curLife = 0;  // of the scene; no code changes it
  int numCoinBonusEndless = 0, numWaveEndlessPassed = 0;
  int numResourcesBonusEvent = 0, numWaveEventPassed = 0;
  int timePlayLevel = 0;  // seconds of game time in an event level

  Event<int> onScoreChange, onLifeChange;

  // Shows the count of lives; the others add to theirs.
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
  void ShowResources();
  void ShowCard(const std::string& picture);
  Routine CountDownEvent();
  Routine CountDownClanWar(Interval left);

  Ref<Label> lnumScore, lnumLife, lnumCoin, lnumGem;
  Ref<SceneObject> objectUICampaign, objectButtonPause;
  Ref<SceneObject> lifePanel, ships;  // a ship for each life, or one and their number when they are too many
  Ref<SceneObject> panelUiAddResources, panelUiAddEnergy;  // notices of what was found
  Ref<UISprite> sPlaneAddResources;
  Ref<Label> lTimeEvents, lNumEventResources, lTimeClanWar;
  DisposableCoroutine hideCard_, hideEnergy_;
};

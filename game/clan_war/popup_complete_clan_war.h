#pragma once
#include "game/clan_war/war_widgets.h"

struct CSClanWarLevelComplete;

// What follows a fight of the clan war, in the scene "ClanWarEndGame". A won collection level is reported, the reward
// is granted, and the way leads back to the war.
class PopupCompleteClanWar : public Behaviour {
 public:
  void ButtonBack();

  void OnCreated() override;
  void OnEnabled() override;

 private:
  bool IsAboutFight(const WarDay& now) const;
  void ShowOutcome(bool isWon);
  void RecordVictory();
  void RefreshInfo();
  void ShowLevel();
  void ShowBoss();
  Routine AskWhatIsLeft();
  void GrantGoldOfBoss();
  void ShowReward(const std::string& gold, int32_t medal, const std::string& rune, int32_t runes);
  static Routine ReportLevel(CSClanWarLevelComplete report, Ref<PopupCompleteClanWar> screen);

  bool isScene = false;  // it is the whole scene, and so answers the back key
  // The fight's own, whatever the record says by now.
  bool isBoss_ = false;
  WarDay day_;

  Ref<UISprite> frame;
  Ref<Label> title, lDetail, lScore;
  Ref<SceneObject> victory, panelCollection, panelWarDay, usedTitle, back;
  Ref<UISprite> earned;
  std::vector<Ref<SceneObject>> ticks, rewards;  // gold, medals, rune
  Ref<UISprite> runePicture;
  std::vector<Ref<Label>> rewardLabels;
  Ref<BossBar> boss;
  Ref<ShipRow> ships;

  FIELDS(isScene, frame, title, lDetail, lScore, victory, panelCollection, panelWarDay, earned, usedTitle, back, ticks,
         rewards, runePicture, rewardLabels, boss, ships)
  OPERATIONS(ButtonBack)
};

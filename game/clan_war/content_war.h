#pragma once
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "game/clan_war/day_collection.h"
#include "game/clan_war/war_widgets.h"

// The clan screen's tab of the war. It asks for the war's record, again when the present day or the wait for the next
// war ends, and shows one of two panels: Intro, or DayCollection while the clan fights.
class ContentWar : public Behaviour {
 public:
  void ShowInfo();
  void ButtonShowReward();
  void ButtonShowHistory();
  void ButtonShowLeaderBoard();

  void ShowButtons(bool shown) { buttons->SetActive(shown); }
  // Closes what lies over the day's screen. Returns false if there was nothing.
  bool CloseInnermost() { return dayCollection->CloseInnermost(); }

  void OnEnabled() override;

 private:
  Routine Load();
  Routine Wait1Frame();
  void RefreshInfo();
  Routine WaitToStart(int64_t seconds);

  RoutineHandle refresh_, wait_;
  WarDay shown_;

  Ref<SceneObject> intro, lDontHaveClan, buttons, fxLoading;
  Ref<DayCollection> dayCollection;

  FIELDS(intro, lDontHaveClan, buttons, fxLoading, dayCollection)
  OPERATIONS(ShowInfo, ButtonShowReward, ButtonShowHistory, ButtonShowLeaderBoard)
};

// The panel between wars: the clan's league, whether it takes part in the next war, and the season's reward.
class Intro : public Behaviour {
 public:
  void ButtonJoin() { Start(Join()); }
  void ButtonClaim() { Start(Claim()); }
  void ButtonClaimed();

  void OnEnabled() override;

 private:
  void RefreshInfo();
  void ShowSeasonEnd();
  void ShowSeasonReward();
  void ShowPreview();
  void RefreshStatusYourTeam(int32_t type);
  int32_t StatusOfTeam() const;
  void ShowClaimed(bool claimed);
  Routine Join();
  Routine Claim();
  Routine CountDownWar(int64_t seconds);
  Routine CountDownSeason(int64_t seconds);

  RoutineHandle nextWar_, seasonEnd_;

  Ref<SceneObject> iconWarning, gJoin, cantClaim, canClaim, buttonClaim, buttonClaimed, noReward, hasReward;
  Ref<Label> lClanTrophy, lCurrentReward, lStatusClan, lStartIn, lEndIn, lLeague;
  Ref<Grid> standing;  // the trophies, and when the season ends
  Ref<LeagueBadge> badge;
  std::vector<Ref<UISprite>> listSpriteReward;
  std::vector<Ref<Label>> listLabelReward, listLabelRewardCantClaim;
  Ref<UISprite> spriteRewardCantClaim;

  FIELDS(iconWarning, gJoin, cantClaim, canClaim, buttonClaim, buttonClaimed, noReward, hasReward, lClanTrophy,
         lCurrentReward, lStatusClan, lStartIn, lEndIn, lLeague, standing, badge, listSpriteReward, listLabelReward,
         listLabelRewardCantClaim, spriteRewardCantClaim)
  OPERATIONS(ButtonJoin, ButtonClaim, ButtonClaimed)
};

#pragma once
#include "game/clan_war/war_widgets.h"

// What the clan war pays: for a war by league, for contributions, and at the end of the season.
class PopupRewardInfo : public Behaviour {
 public:
  void ShowTab(int32_t tab);
  void bBack();

  void OnEnabled() override;

 private:
  void RefreshInfoEndSeason();

  Ref<WarTabs> tabs;
  Ref<Label> lTrophy, lLeague;
  Ref<SceneObject> noReward, hasReward;
  Ref<LeagueBadge> badge;
  Ref<UISprite> spriteReward;
  std::vector<Ref<Label>> listLeague, listLabelReward;

  FIELDS(tabs, lTrophy, lLeague, noReward, hasReward, badge, spriteReward, listLeague, listLabelReward)
  OPERATIONS(ShowTab, bBack)
};

#pragma once
#include "game/clan_war/war_clan_panel.h"
#include "game/clan_war/war_widgets.h"

// The clan's armory: the player's runes, who has contributed to the war, and what each member did in it.
class PopupArmory : public Behaviour {
 public:
  void ShowTab(int32_t tab);
  void bBack();

  void OnEnabled() override;

 private:
  void RefreshInfoRune();
  void OnClanwarGetRune(const SCClanWarGetRunes& reply);
  Routine Load();

  RoutineHandle load_;

  Ref<WarTabs> tabs;
  Ref<SceneObject> loading, lWardayHasntComeYet;
  std::vector<Ref<SceneObject>> runes;  // in the order of RuneRow
  Ref<InfiniteListWarResult> results;

  FIELDS(tabs, loading, lWardayHasntComeYet, runes, results)
  OPERATIONS(ShowTab, bBack)
};

#pragma once
#include "game/clan_war/war_clan_panel.h"
#include "game/clan_war/war_widgets.h"
#include "game/popups/back_key.h"

// The clan's past wars, each with the three clans that fought it.
class PopupHistoryClanWar : public Behaviour, public AnswersBack {
 public:
  // Opens the card of a clan, from 0: three for each war.
  void ShowClan(int32_t slot);
  void ButtonBack();

  void OnEnabled() override;
  bool OnBack() override;

 private:
  Routine Load();
  void OnClanwarHistory(const SCClanWarHistory& reply);
  void ShowWeek(SceneObject& row, const ClanWarHistoryInfo& week);

  std::vector<ClanWarHistoryInfo> history;

  Ref<SceneObject> lNoRecord, loading;
  std::vector<Ref<SceneObject>> listLog;
  Ref<WarClanPanel> warClanInfo;

  FIELDS(lNoRecord, loading, listLog, warClanInfo)
  OPERATIONS(ShowClan, ButtonBack)
};

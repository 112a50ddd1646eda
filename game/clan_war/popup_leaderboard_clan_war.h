#pragma once
#include <set>

#include "game/clan_war/war_widgets.h"
#include "game/clans/clan_card.h"
#include "game/lists/record_list.h"
#include "game/net/records/clan.h"
#include "game/popups/back_key.h"
#include "game/popups/reload_clocks.h"
#include "game/social/clan_panel.h"

// The ranking of clans by their trophies, for the world and for the player's country. Its tabs ask on the event bus,
// SendListenerManagerClanWar answers, and the lists draw the answer.
class PopupLeaderboardClanWar : public Behaviour, public AnswersBack {
 public:
  static constexpr const char *SELECTED_SPRITE_NAME = "PVP_local_titler_a",
                              *UNSELECTED_SPRITE_NAME = "PVP_local_titler_d";

  void OnClickBtnWorld() { Choose(RankTab::World); }
  void OnClickBtnLocal() { Choose(RankTab::Local); }
  void OnClickClosePopup();
  void ShowClanInfo(int64_t clan) { panelClanInfo->Load(clan); }

  void OnCreated() override;
  void OnEnabled() override { panelClanInfo->Close(); }
  bool OnBack() override;

 private:
  void Choose(RankTab tab);
  void ShowTab(RankTab tab);

  RankTab tab_ = RankTab::Local;

  Ref<UISprite> sBtnWorld, sBtnLocal;
  Ref<SceneObject> scrollWorld, scrollLocal;
  Ref<ClanPanel> panelClanInfo;

  FIELDS(sBtnWorld, sBtnLocal, scrollWorld, scrollLocal, panelClanInfo)
  OPERATIONS(OnClickBtnWorld, OnClickBtnLocal, OnClickClosePopup)
};

// Asks the server for a tab, or lets its list show what it has while the tab's reload clock runs.
class SendListenerManagerClanWar : public Behaviour {
 public:
  void OnCreated() override;

 private:
  void Load(RankTab tab);
  Routine AskServer(RankTab tab);

  std::set<RankTab> filled_;  // their lists have clans to show
  Ref<SceneObject> loading;

  FIELDS(loading)
};

class InfiniteListLocalClanWar : public ListOf<ClanInfo> {
 public:
  void OnCreated() override;
};
class InfiniteListWorldClanWar : public ListOf<ClanInfo> {
 public:
  void OnCreated() override;
};

// A clan of the ranking, on the object of a ClanCard.
class InfiniteItemLocalClanWar : public RowOf<ClanInfo> {
 public:
  void SetData(const ClanInfo& clan) override;
  void HandleClick() override;

 private:
  Ref<Label> lId, lTrophy;
  Ref<UISprite> sBigFrame, light;
  Ref<LeagueBadge> badge;

  FIELDS(lId, lTrophy, sBigFrame, light, badge)
};
using InfiniteItemWorldClanWar = InfiniteItemLocalClanWar;

#pragma once
#include "engine/ui/text_input.h"
#include "game/clans/clan_card.h"
#include "game/clans/popup_clan.h"
#include "game/lists/record_list.h"
#include "game/social/clan_panel.h"

// Like the suggestions, it also takes what arrives while the player looks at another tab.
class InfiniteListWorldClanPopulator : public ListOf<ClanInfo> {
 public:
  void OnCreated() override;
};

// The tab of the world's clans, with their ranking and a search, and the panel that shows one clan and asks to join it.
class ClanFinding : public Behaviour {
 public:
  void Reset();

  // Asks for the ranking once in each showing of the popup. After that the list stays as it is, unless a search has
  // found nothing.
  void ShowRanking();
  void submitSearch() { Start(Search(buttonSearch->value())); }

  void ShowClanInfo(const ClanInfo& clan, bool fromInvite);
  void bBackClanInfo() { panelClanInfo->Close(); }
  void bJoinClan();
  void bDenyClan();

  void OnEnabled() override;

 private:
  Routine LoadRanking();
  void ShowLoadedRanking();
  Routine Search(std::string name);
  Routine LoadMembers(int64_t clan);

  bool needReloadWorldClan = true, fromInvite_ = false;
  std::vector<ClanInfo> listClanTopWorld;  // the ranking
  RoutineHandle ranking_, members_;

  Ref<TextInput> buttonSearch;
  Ref<Label> lResearch;
  Ref<SceneObject> lNoClanTopWorld, fxLoadingWorld, buttonDenyInvite;
  Ref<InfiniteListWorldClanPopulator> scrollWorld;
  Ref<ClanPanel> panelClanInfo;

  FIELDS(buttonSearch, lResearch, lNoClanTopWorld, fxLoadingWorld, buttonDenyInvite, scrollWorld, panelClanInfo)
  OPERATIONS(submitSearch, bBackClanInfo, bJoinClan, bDenyClan)
};

// ---- clans to look at

class InfiniteListClanSuggest : public ListOf<ClanInfo> {
 public:
  void OnCreated() override;
};

// A clan in a list, on the object of a ClanCard, with its place in that list.
class InfiniteItemWorldClan : public RowOf<ClanInfo> {
 public:
  void SetData(const ClanInfo& clan) override;
  void bJoin();
  void HandleClick() override { bJoin(); }

 private:
  Ref<Label> lId;

  FIELDS(lId)
  OPERATIONS(bJoin)
};
using InfiniteItemClanSuggest = InfiniteItemWorldClan;
using ItemClanSuggest = InfiniteItemWorldClan;

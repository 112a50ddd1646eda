#pragma once
#include "game/clans/clan_card.h"
#include "game/lists/record_list.h"
#include "game/net/clan_war_messages.h"
#include "game/popups/ask.h"
#include "game/social/player_card.h"

// A clan with its members and what they did in a war: on the day's screen and in the history.
class WarClanPanel : public Behaviour {
 public:
  // Opens and asks for the clan. Without an answer it closes again.
  void Load(const CSClanWarHistoryDetail& request);
  void Close() { object().SetActive(false); }

 private:
  Routine AskFor(CSClanWarHistoryDetail request);

  Ref<ClanCard> card;
  Ref<SceneObject> loading;

  FIELDS(card, loading)
  OPERATIONS(Close)
};

// Asks for a clan's part in a war. Others may ask at the same time, so only this clan's answer counts.
Ask<SCClanWarHistoryDetail> AskForWarClan(const CSClanWarHistoryDetail& request);

// ---- members and their part in a war

class InfiniteListPopulatorClanInfoClanWar : public ListOf<ClanWarHistoryMemberInfo> {
 public:
  void OnEnabled() override;

 protected:
  void OnClick(const ClanWarHistoryMemberInfo& member) override;
};

// The members of the player's own clan, in the armory, which fills it.
class InfiniteListWarResult : public ListOf<ClanWarHistoryMemberInfo> {};

// A row on the object of a PlayerCard: the damage of the three days, and the runes used.
class InfiniteItemWarResult : public RowOf<ClanWarHistoryMemberInfo> {
 public:
  void SetData(const ClanWarHistoryMemberInfo& member) override;

 private:
  Ref<Label> lDamage;
  std::vector<Ref<UISprite>> listRunes;

  FIELDS(lDamage, listRunes)
};
using ItemClanInfoClanWar = InfiniteItemWarResult;

// ---- members and the runes that they have collected

class InfiniteListContributorClanWar : public ListOf<ClanWarContributorMemberInfo> {
 public:
  void OnEnabled() override;
};

class InfiniteItemContributorClanWar : public RowOf<ClanWarContributorMemberInfo> {
 public:
  void SetData(const ClanWarContributorMemberInfo& member) override;

 private:
  std::vector<Ref<UISprite>> listSpriteRunes;
  std::vector<Ref<Label>> listLabelRunes;

  FIELDS(listSpriteRunes, listLabelRunes)
};

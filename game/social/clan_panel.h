#pragma once
#include "game/clans/clan_card.h"
#include "game/lists/record_list.h"
#include "game/net/records/clan.h"

// The members of a clan that is being viewed.
class InfiniteListPopulatorClanInfo : public ListOf<Mp::Pvp::Player> {
 public:
  void OnEnabled() override;

 protected:
  void OnClick(const Mp::Pvp::Player& member) override;
};

// A clan with its members, as a panel within another popup (content/templates/social/clan_panel.json). The popup's own
// operations answer the button to join, and close the panel on the back key.
class ClanPanel : public Behaviour {
 public:
  // Opens the panel and asks the server for this clan. Without an answer it closes again.
  void Load(int64_t clanId);
  void Show(const ClanInfo& clan);
  void Close() { object().SetActive(false); }
  // Asks the clan on show to take the player. A toast tells why it can't.
  Routine AskToJoin();
  // Greys the button while an answer is awaited, or a request is waiting.
  void SetAsked(bool asked);

  // The one on show; none while its record is awaited.
  const std::optional<ClanInfo>& clan() const { return clan_; }

 private:
  bool CanJoin(const ClanInfo& clan) const;
  Routine AskFor(int64_t clanId);

  std::optional<ClanInfo> clan_;
  bool offersToJoin = true;  // to a player without a clan
  Ref<ClanCard> card;
  Ref<SceneObject> loading, buttonJoinClanInfo, buttonJoinDeactiveClanInfo;

  FIELDS(offersToJoin, card, loading, buttonJoinClanInfo, buttonJoinDeactiveClanInfo)
  OPERATIONS(Close)
};

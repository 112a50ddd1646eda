#pragma once
#include "game/net/clan_messages.h"
#include "game/popups/order.h"

// The player's own clan, as the server has told it.
struct MyClan {
  // The player has joined a clan, or belongs to none any more. An open clan screen shows it, and asks for the rest.
  static void Change(int32_t role, const std::optional<ClanInfo>& clan = {});
  static Order<CSClanInvitationAccept> AcceptInvitation(int64_t clan);
};

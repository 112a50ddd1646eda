#pragma once
#include "game/net/records/player.h"
#include "game/state/tormek_mail.h"

// A mail as the server sends it, and as the mailbox keeps it.
struct Mail : TormekMail {
  std::string id;
  int64_t eventTime = 0;
  std::optional<Mp::Pvp::Player> player;  // the sender; none for a mail from the system
  int64_t clanId = 0;                     // of the sender, filled in when the mail arrives
  std::string message, url;
  int32_t action = ACTION_NOTHING;
  int32_t hasClaimed = 0, hasConfirm = 0;
  std::vector<ItemVolumeTormekMail> items;
  FIELDS(id, eventTime, player, clanId, message, url, action, hasClaimed, hasConfirm, items)
};

#pragma once
#include "game/net/records/player.h"
#include "game/net/social_messages.h"
#include "game/popups/ask.h"

// Asks the server what it knows about a player. A success without a record means that nobody has this code.
inline Ask<SCPlayerInfo> AskForPlayer(const std::string& code) {
  auto isMine = [code](const SCPlayerInfo& reply) { return !reply.player || reply.player->code == code; };
  return Ask<SCPlayerInfo>(CSPlayerInfo{.code = code}, isMine);
}

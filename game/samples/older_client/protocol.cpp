/*
 * Turns the server's JSON replies into texts, numbers and player records. NumberOf parses what
 * TextOf returns, and TextOf finds its key through MemberOf, so a missing key throws DataError out
 * of whichever reader was asked.
 */
#include "game/samples/older_client/protocol.h"

#include "game/frame/numbers.h"
#include "game/samples/older_client/api.h"

namespace Zorvik::Multiplayer {

const Json& MemberOf(const Json& reply, const char* key) {
  const Json* member = reply.Find(key);
  if (!member) throw DataError(std::string(key) + " is missing");
  return *member;
}

std::string TextOf(const Json& reply, const char* key) {
  const Json& member = MemberOf(reply, key);
  // A number is returned as its JSON text, so an id sent as 17 or as "17" reads the same.
  return member.IsNumber() ? member.Dump() : member.Text();
}

int32_t NumberOf(const Json& reply, const char* key) {
  auto number = ParseNumber<int32_t>(TextOf(reply, key));
  if (!number) throw DataError(std::string(key) + " is no whole number");
  return *number;
}

void PlayerInfo::Import(const Json& player) {
  PlayerInfo read = *this;  // so that a player with a missing key changes nothing
  auto optional = [&player](const char* key) { return player.Find(key) ? TextOf(player, key) : ""; };
  read.id = TextOf(player, "id");
  if (player.Find("facebookId")) read.facebookId = optional("facebookId");
  std::string first = optional("firstName"), last = optional("lastName");
  // If neither part of the name was sent, the former name stays.
  if (!(first + last).empty()) read.name = first + ' ' + last;
  if (player.Find("country")) read.country = optional("country");
  read.win = NumberOf(player, "win");
  read.lose = NumberOf(player, "lose");
  read.exp = NumberOf(player, "exp");
  read.medal = NumberOf(player, "medal");
  if (player.Find("ranking")) read.ranking = NumberOf(player, "ranking");
  *this = read;
}

void PlayerInfo::ImportResult(const Json& result) {
  if (id != TextOf(result, "accountId")) return;
  // All four members are read before the assignment, so a reply that throws here leaves the totals
  // unchanged.
  endGame = {StateOf<EndGamePlayerState>(result, "state"), NumberOf(result, "exp"),
             StateOf<EndGameState>(result, "result"), NumberOf(result, "medal")};
  // The match's exp is a gain and is added, while medal below is already a total and replaces the
  // old one.
  exp = int32_t(int64_t(exp) + endGame.exp);
  lose += endGame.result == EndGameState::LOSE;
  win += endGame.result == EndGameState::WIN;
  medal = endGame.medal;
  Fu::LogSC("ImportResult name = " + name);
}

}  // namespace Zorvik::Multiplayer

#pragma once
#include <memory>
#include <sstream>
#include <string>
#include <vector>

#include "engine/data/content.h"
#include "tests/game/net/datagrams.h"
#include "tests/other_player.h"
#include "tools/stand_in.h"

// An account that sends the stand-in server absurd profiles, searches, scores and datagrams, while others play a match.
// Let it act in each turn of the first game.
class Troublemaker {
 public:
  explicit Troublemaker(const StandIn& server) {
    int port = 0;
    std::istringstream(server.ports()) >> port >> port;  // the second one is the relay's
    relay_ = Network::Real().OpenDatagrams("127.0.0.1", port);
  }

  void Act() {
    for (Json::Member& request : requests_.Members()) {
      Json fields = request.value;
      Json::Object& members = fields.Members();
      members[turn_ % members.size()].value = values_.Items()[turn_ / members.size() % values_.Items().size()];
      if (request.name == "update_player") {
        members.push_back({"code", player_.code});
        fields = Json::Object{{"player", fields}};
      }
      player_.Tell(request.name, fields.Dump());
    }
    player_.TakeHeard();
    ++turn_;
  }
  // Sends datagrams in the name of other players, who are in a match.
  void Impersonate(const std::vector<std::string>& codes) {
    for (const std::string& code : codes) {
      for (int type = -1; type <= 8; ++type) {
        const int uid = int(1'001'000 + turn_ % 20);
        relay_->Send(Datagram({type, std::stoi(code), uid, INT32_MAX, INT32_MIN, INT32_MAX}));
      }
    }
    relay_->Send("?");
  }

 private:
  OtherPlayer player_;
  std::unique_ptr<DatagramSocket> relay_;
  size_t turn_ = 0;
  const Json values_ = (*Content::ReadJson("server_messages.json"))["values"];
  Json requests_ = Json::Parse(R"({
    "update_player": { "name": "Ace", "gold": 900, "vip": 0, "levelValue": 31090000000000000, "data": "", "avatar": "" },
    "find_opponent": { "type": 0, "goldBet": 50, "spaceship": 1, "waveCacheIndex": 0, "waveCacheData": "" },
    "coop_pvp_matching": { "goldBet": 50, "spaceship": 1, "waveCacheIndex": 0, "waveCacheData": "" },
    "score": { "score": 5, "scoreBonus": 0, "datas": "3" },
    "player_ready": { "any": 0 }, "player_died": { "any": 0 }, "coop_pvp_player_ready": { "any": 0 } })");
};

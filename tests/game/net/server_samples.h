#pragma once
#include <string>

#include "engine/data/content.h"
#include "game/state/player_data_util.h"

// A sound example of each server message, from tests/content/server_messages.json.
class ServerSamples {
 public:
  ServerSamples() {
    Json& player = file_["player"];
    player["data"] = PlayerDataUtil::GetPlayerProfileData().ToString();
    file_["messages"]["force_update"]["data"] = player["data"];
    for (Json::Member& message : file_["messages"].Members()) {
      if (message.value.Find("player")) message.value["player"] = player;
      // This would ask the player to log in to the social network, in a window of its own.
      if (message.value.Find("pushFriends")) message.value["pushFriends"] = false;
    }
  }

  // An invitation of the player's was accepted, or a room is ready. These lead to the match from everywhere.
  static bool CallsToAMatch(const std::string& event) {
    return event == "pvp_invite_confirm" || event == "coop_pvp_confirm" || event == "coop_pvp_notify_confirm" ||
           event == "coop_pvp_matching" || event == "wait_for_ready";
  }

  // Null if there is none for this event.
  const Json* Find(const std::string& event) { return file_["messages"].Find(event); }
  Json::Object& messages() { return file_["messages"].Members(); }
  const Json::List& oddValues() { return file_["values"].Items(); }

 private:
  Json file_ = *Content::ReadJson("server_messages.json");
};

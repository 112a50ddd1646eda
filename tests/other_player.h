#pragma once
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/socket_io.h"
#include "game/frame/settings.h"

// Another player on the stand-in server, for plays in which two accounts meet: a connection with a new account of its
// own, without a game. It speaks and hears the messages as they are on the wire.
class OtherPlayer {
 public:
  using Message = std::pair<std::string, Json>;

  OtherPlayer() {
    socket_.onEvent.Add([this](const std::string& event, const Json& fields) { heard_.emplace_back(event, fields); });
    socket_.Open();
    for (int poll = 0; poll < 3; ++poll) socket_.Poll();
    code = Ask("get_token", R"({"deviceId": ""})")["code"].Text();
  }

  // Sends a request.
  void Tell(const std::string& event, const std::string& json = "{}") {
    socket_.Emit(event, Json::Parse(json));
    socket_.Poll();
  }
  // The same, and returns its reply.
  Json Ask(const std::string& event, const std::string& json = "{}") {
    TakeHeard();
    Tell(event, json);
    for (const auto& [name, fields] : heard_) {
      if (name == event) return fields;
    }
    throw std::runtime_error("the server did not answer " + event);
  }

  // What has arrived since the last call or request, that one's reply included.
  std::vector<Message> TakeHeard() {
    socket_.Poll();
    return std::exchange(heard_, {});
  }

  std::string code;

 private:
  SocketIo socket_{Settings::Get().GameServer()};
  std::vector<Message> heard_;
};

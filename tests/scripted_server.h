#pragma once
#include <functional>
#include <map>

#include "engine/net/network.h"
#include "game/net/dictionary_utils.h"
#include "tests/play.h"

// A game server within the test's own process. While it exists it is the whole network, and speaks Socket.IO with the
// game's real client. By itself it only logs the game in; a play scripts the rest. Replies arrive in the next frame.
//
//   class RandomShopTest : public OnlinePlay {};
//
//   TEST_F(RandomShopTest, ShowsWhatTheServerOffers) {
//     server.Answer("my_random_shop", R"({"shop": {"shopItems": [{"id": 3, "price": 40}]}})");
//     GoOnline();
//     Open("Home");
//     ...
//     EXPECT_EQ(server.Take("random_shop_buy_item").at(0)["itemId"], Json(3));
//     server.Push(SCVip{.vipPoint = 5});
//   }
class ScriptedServer : public Network {
 public:
  ScriptedServer();
  ~ScriptedServer() override;

  // Sends a server message, written as JSON or as its struct.
  void Push(const std::string& event, const std::string& json = "{}");
  template <class Message, auto event = &Message::GetEvent>
  void Push(const Message& message) {
    Push(event(), DictionaryUtils::encodeVariables(message).Dump());
  }

  // From now on each request of the event gets this reply, or is handed to the function, which may Push.
  void Answer(const std::string& event, const std::string& json = "{}");
  template <class Message, auto event = &Message::GetEvent>
  void Answer(const Message& reply) {
    Answer(event(), DictionaryUtils::encodeVariables(reply).Dump());
  }
  void On(const std::string& event, std::function<void(const Json& request)> handler);
  void Ignore(const std::string& event) { On(event, nullptr); }

  // Removes and returns the requests of one event that have arrived, or the events of all of them in order.
  std::vector<Json> Take(const std::string& event);
  std::vector<std::string> TakeEvents();

  // Sends a packet of Engine.IO as it is.
  void PushPacket(const std::string& packet);
  // Connects and logs in as player "100001", and forgets the requests of that. False if the game doesn't.
  bool LogIn(Hand& hand);
  // Ends the connection. The game tries again after a second.
  void Drop(const std::string& why = "dropped by the play");

  // Datagrams: what the game has sent since the last call, and what it receives in the next frame.
  std::vector<std::string> TakeDatagrams() { return std::exchange(datagrams_->sent, {}); }
  void PushDatagram(std::string bytes) { datagrams_->toGame.push_back(std::move(bytes)); }

  bool isDown = false;                       // connections and HTTP requests fail
  bool isSilent = false;                     // they are accepted, and nothing is sent until this is cleared
  bool remembers = false;                    // what is pushed after a Drop arrives with the next connection
  std::string greeting = R"({"state": 1})";  // "session_information"; none when it is empty
  std::map<std::string, std::string> pages;  // what HTTP serves, by the end of the path
  std::vector<std::string> connections;      // the address of each attempt
  std::vector<std::string> downloads;        // the address of each HTTP request
  static const std::string kPicture;         // a small PNG file, for `pages`

  bool Reaches(const std::string&) override { return true; }
  std::unique_ptr<Transport> Connect(const std::string& address) override;
  std::unique_ptr<WebRequest> Get(const std::string& address) override;
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string& ip, int port) override;

 private:
  struct Connection;
  class GameEnd;
  class PageRequest;
  class GameSocket;
  struct Datagrams {
    std::vector<std::string> sent, toGame;
  };
  void Receive(const std::string& packet);

  std::shared_ptr<Connection> connection_;
  std::vector<std::string> remembered_;                                   // events, each numbered by its place
  std::shared_ptr<Datagrams> datagrams_ = std::make_shared<Datagrams>();  // the game's socket may outlive the server
  std::map<std::string, std::function<void(const Json&)>> handlers_;
  std::vector<std::pair<std::string, Json>> requests_;
};

// A play with a scripted server.
class OnlinePlay : public Play {
 public:
  // Logs in, in whatever scene is open. A play that begins with the scene "LoadStart" connects by itself.
  void GoOnline();

  ScriptedServer server;
};

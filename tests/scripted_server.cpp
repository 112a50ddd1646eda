#include "tests/scripted_server.h"

#include "game/net/zq_net_main.h"
#include "game/state/cache_pvp.h"

struct ScriptedServer::Connection {
  std::vector<std::string> toGame;
  std::string failure;
};

// The game may keep its end after the server has gone; the connection has failed by then.
class ScriptedServer::GameEnd : public Transport {
 public:
  explicit GameEnd(ScriptedServer& server) : server_(server), connection_(server.connection_) {}
  ~GameEnd() override { connection_->failure = "closed"; }

  std::vector<std::string> Poll() override {
    if (failure().empty() && server_.isSilent) return {};
    return std::exchange(connection_->toGame, {});
  }
  bool Send(const std::string& message) override {
    if (!failure().empty()) return false;
    server_.Receive(message);
    return true;
  }
  std::string failure() const override { return connection_->failure; }

 private:
  ScriptedServer& server_;
  std::shared_ptr<Connection> connection_;
};

class ScriptedServer::PageRequest : public WebRequest {
 public:
  PageRequest(const ScriptedServer& server, std::string path) : server_(server), path_(std::move(path)) {}

  std::optional<WebReply> Poll() override {
    if (&Network::Current() != &server_ || server_.isDown) return WebReply{.error = "the server is down"};
    if (server_.isSilent) return {};
    for (const auto& [ending, body] : server_.pages) {
      if (path_.ends_with(ending)) return WebReply{.body = body};
    }
    return WebReply{.error = "HTTP status 404"};
  }

 private:
  const ScriptedServer& server_;
  std::string path_;
};

class ScriptedServer::GameSocket : public DatagramSocket {
 public:
  explicit GameSocket(std::shared_ptr<Datagrams> datagrams) : datagrams_(std::move(datagrams)) {}

  std::vector<std::string> Poll() override { return std::exchange(datagrams_->toGame, {}); }
  bool Send(const std::string& datagram) override {
    datagrams_->sent.push_back(datagram);
    return true;
  }

 private:
  std::shared_ptr<Datagrams> datagrams_;
};

const std::string ScriptedServer::kPicture = [] {
  constexpr unsigned char kFile[] = {0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0x00, 0x00, 0x00, 0x0d, 0x49, 0x48,
                                     0x44, 0x52, 0x00, 0x00, 0x00, 0x01, 0x00, 0x00, 0x00, 0x01, 0x08, 0x00, 0x00, 0x00,
                                     0x00, 0x3a, 0x7e, 0x9b, 0x55, 0x00, 0x00, 0x00, 0x0a, 0x49, 0x44, 0x41, 0x54, 0x78,
                                     0xda, 0x63, 0xf8, 0x0f, 0x00, 0x01, 0x01, 0x01, 0x00, 0x1c, 0xb0, 0x8c, 0x99, 0x00,
                                     0x00, 0x00, 0x00, 0x49, 0x45, 0x4e, 0x44, 0xae, 0x42, 0x60, 0x82};
  return std::string(reinterpret_cast<const char*>(kFile), sizeof kFile);
}();

ScriptedServer::ScriptedServer() {
  Network::Use(this);
  Answer("validate_token");
  Answer("validate_device_id");
  Answer("get_token", R"({"token": "scripted token", "code": "100001"})");
}

ScriptedServer::~ScriptedServer() {
  Drop();
  Network::Use(nullptr);
}

std::unique_ptr<Transport> ScriptedServer::Connect(const std::string& address) {
  Drop();
  connections.push_back(address);
  connection_ = std::make_shared<Connection>();
  if (isDown) Drop();
  PushPacket(R"(0{"sid": "transport", "pingInterval": 86400000, "pingTimeout": 86400000})");
  return std::make_unique<GameEnd>(*this);
}

std::unique_ptr<WebRequest> ScriptedServer::Get(const std::string& address) {
  downloads.push_back(address);
  return std::make_unique<PageRequest>(*this, address.substr(0, address.find('?')));
}

std::unique_ptr<DatagramSocket> ScriptedServer::OpenDatagrams(const std::string&, int) {
  return std::make_unique<GameSocket>(datagrams_);
}

void ScriptedServer::Receive(const std::string& packet) {
  if (packet.starts_with("40")) {
    const std::string id = "socket" + std::to_string(connections.size());
    Json connect = Json::Object{{"sid", id}};
    if (remembers) connect["pid"] = "session of " + id;
    if (remembers && packet != "40") {
      const Json former = Json::Parse(packet.substr(2));
      for (size_t i = std::stoul(former["offset"].Text()); i < remembered_.size(); ++i) PushPacket(remembered_[i]);
      connect["pid"] = former["pid"];
    }
    PushPacket("40" + connect.Dump());
    if (!greeting.empty()) Push("session_information", greeting);
  }
  if (!packet.starts_with("42")) return;
  Json words = Json::Parse(packet.substr(2));
  words.Items().resize(2);  // an event may come without an argument
  const std::string& event = words.Items()[0].Text();
  requests_.emplace_back(event, words.Items()[1]);
  if (auto handler = handlers_[event]) handler(words.Items()[1]);
}

void ScriptedServer::PushPacket(const std::string& packet) {
  if (connection_ && connection_->failure.empty()) connection_->toGame.push_back(packet);
}

void ScriptedServer::Push(const std::string& event, const std::string& json) {
  const std::string number = remembers ? ",\"" + std::to_string(remembered_.size() + 1) + '"' : "";
  const std::string packet = "42[" + Json(event).Dump() + ',' + json + number + ']';
  if (remembers) remembered_.push_back(packet);
  PushPacket(packet);
}

void ScriptedServer::Drop(const std::string& why) {
  if (connection_) connection_->failure = why;
}

void ScriptedServer::Answer(const std::string& event, const std::string& json) {
  On(event, [=, this](const Json&) { Push(event, json); });
}

void ScriptedServer::On(const std::string& event, std::function<void(const Json&)> handler) {
  handlers_[event] = std::move(handler);
}

std::vector<Json> ScriptedServer::Take(const std::string& event) {
  std::vector<Json> taken;
  for (const auto& [name, request] : requests_) {
    if (name == event) taken.push_back(request);
  }
  std::erase_if(requests_, [&](const auto& request) { return request.first == event; });
  return taken;
}

std::vector<std::string> ScriptedServer::TakeEvents() {
  std::vector<std::string> events;
  for (const auto& [event, request] : std::exchange(requests_, {})) events.push_back(event);
  return events;
}

bool ScriptedServer::LogIn(Hand& hand) {
  CachePvp::Code("100001");
  CachePvp::Token("scripted token");
  ZQNetMain::Instance();
  if (!hand.WaitUntil([] { return CachePvp::isConnectServer; }, 6)) return false;
  hand.Wait(0.05);
  TakeEvents();
  return true;
}

void OnlinePlay::GoOnline() { ASSERT_TRUE(server.LogIn(hand)) << "the game did not log in"; }

#include <arpa/inet.h>
#include <openssl/evp.h>
#include <openssl/sha.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <numeric>
#include <regex>

#include "engine/net/socket_io.h"
#include "engine/time/time.h"
#include "tests/scripted_server.h"

namespace {

// A TCP server on loopback whose bytes the test writes itself.
class RawServer {
 public:
  RawServer() {
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    EXPECT_EQ(bind(listener_, reinterpret_cast<sockaddr*>(&place), size), 0);
    listen(listener_, 1);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&place), &size);
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/path?a=1";
  }
  ~RawServer() {
    close(client_);
    close(listener_);
  }

  // Polls the client until the head of its request has arrived, and returns that.
  std::string AwaitRequest(auto& client) {
    std::string head;
    while (!head.ends_with("\r\n\r\n")) {
      client.Poll();
      if (client_ < 0) client_ = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK);
      if (char byte; client_ >= 0 && read(client_, &byte, 1) == 1) head += byte;
    }
    return head;
  }
  // Sends as much as the socket takes, and removes that from the text.
  void SendSome(std::string& bytes) {
    bytes.erase(0, size_t(std::max<ssize_t>(0, send(client_, bytes.data(), bytes.size(), MSG_NOSIGNAL))));
    if (bytes.empty()) shutdown(client_, SHUT_WR);
  }

  std::string address;

 private:
  int listener_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0), client_ = -1;
};

// A UDP socket on loopback.
class RawSocket {
 public:
  RawSocket() {
    socklen_t size = sizeof place_;
    EXPECT_EQ(bind(socket_, reinterpret_cast<sockaddr*>(&place_), size), 0);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place_), &size);
  }
  ~RawSocket() { close(socket_); }

  int port() const { return ntohs(place_.sin_port); }
  // Waits for a datagram, and returns it with the place that it came from.
  std::pair<std::string, sockaddr_in> Receive() {
    char bytes[100];
    sockaddr_in from{};
    socklen_t size = sizeof from;
    ssize_t count = recvfrom(socket_, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&from), &size);
    return {std::string(bytes, size_t(count)), from};
  }
  void Send(const std::string& datagram, sockaddr_in to) {
    sendto(socket_, datagram.data(), datagram.size(), 0, reinterpret_cast<sockaddr*>(&to), sizeof to);
  }

 private:
  sockaddr_in place_{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  int socket_ = socket(AF_INET, SOCK_DGRAM, 0);
};

std::string Repeated(const std::string& text, int times) {
  std::string all;
  for (int i = 0; i < times; ++i) all += text;
  return all;
}

std::string UpgradeReply(const std::string& request) {
  std::smatch key;
  std::regex_search(request, key, std::regex("Sec-WebSocket-Key: (\\S+)"));
  std::string salted = key.str(1) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
  unsigned char digest[SHA_DIGEST_LENGTH], accept[32];
  SHA1(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(), digest);
  EVP_EncodeBlock(accept, digest, sizeof digest);
  return std::string("HTTP/1.1 101 Switching\r\nsec-websocket-accept: ") + reinterpret_cast<char*>(accept) + "\r\n\r\n";
}

TEST(WebSocket, TakesFramesOnlyFromAServerThatKeepsTheRules) {
  using namespace std::string_literals;
  setenv("http_proxy", "http://127.0.0.1:1", 1);  // must not be used for loopback
  const std::string hello = "\x81\x05hello";
  const struct {
    std::string head;  // empty for a sound one
    std::string frames;
    std::vector<std::string> messages;
    const char* failure;
  } cases[] = {{"",
                hello + "\x01\x02on" + "\x89\x00"s +
                    "\x80\x01"
                    "e" +
                    "\x82\x01x",
                {"hello", "one"},
                "closed"},
               {"", hello + "\x81\x7f\0\0\0\0\0\x10\0\x01"s + std::string((1 << 20) + 1, 'x'), {"hello"}, "oversized"},
               {"", Repeated("\x89\x7d" + std::string(125, 'p'), 100'000), {}, "stopped reading"},  // its pings
               {"HTTP/1.1 101 Switching\r\nSec-WebSocket-Accept: wrong\r\n\r\n", hello, {}, "refuses"},
               {"HTTP/1.1 400 Bad Request\r\n\r\n", hello, {}, "refuses"},
               {std::string(20'000, 'x'), "", {}, "HTTP"}};
  for (const auto& [head, frames, messages, failure] : cases) {
    RawServer server;
    auto socket = Network::Real().Connect(server.address);
    std::string request = server.AwaitRequest(*socket);
    EXPECT_TRUE(request.starts_with("GET /path?a=1 HTTP/1.1\r\n"));
    EXPECT_FALSE(socket->Send("too early"));
    std::string unsent = (head.empty() ? UpgradeReply(request) : head) + frames;
    std::vector<std::string> received;
    while (socket->failure().empty()) {
      server.SendSome(unsent);
      for (std::string& message : socket->Poll()) received.push_back(message);
    }
    EXPECT_EQ(received, messages);
    EXPECT_NE(socket->failure().find(failure), std::string::npos) << socket->failure();
  }
  unsetenv("http_proxy");
}

TEST(WebRequest, SucceedsOnlyWithAWholeBodyFromTheWeb) {
  const struct {
    std::string response;
    const char* body = nullptr;  // none: an error
  } cases[] = {{"HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello", "hello"},
               {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhello"},
               {"HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n5\r\nhello\r\n0\r\n" +
                Repeated("More: headers\r\n", 50'000) + "\r\n"},
               {"HTTP/1.1 404 Not Found\r\nContent-Length: 5\r\n\r\nhello"},
               {"HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n"}};
  for (const auto& [response, body] : cases) {
    RawServer server;
    auto request = Network::Real().Get(server.address);
    server.AwaitRequest(*request);
    std::string unsent = response;
    std::optional<WebReply> reply;
    while (!(reply = request->Poll())) server.SendSome(unsent);
    EXPECT_EQ(reply->ok(), body != nullptr) << response.substr(0, 80);
    EXPECT_EQ(reply->body, body ? body : "");
  }
  for (const char* address : {"file:///etc/passwd", "http://127.0.0.1/a b\r\nInjected: 1", ""})
    EXPECT_FALSE(Network::Real().Get(address)->Poll().value().ok()) << address;
}

TEST(WebRequest, PollingOneDrivesAll) {
  RawServer silent, server;
  auto first = Network::Real().Get(silent.address), second = Network::Real().Get(server.address);
  silent.AwaitRequest(*first);
  server.AwaitRequest(*second);
  first->Poll(), first->Poll();
  std::string reply = "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello";
  server.SendSome(reply);
  EXPECT_FALSE(second->Poll()) << "the first has driven both since its last poll";
  std::optional<WebReply> received;
  while (!(received = second->Poll())) continue;
  EXPECT_EQ(received->body, "hello");
}

class SocketIoTest : public OnlinePlay {
 protected:
  bool PollUntil(const std::function<bool()>& test, double seconds) {
    return hand.WaitUntil([&] { return socket.Poll(), test(); }, seconds);
  }

  SocketIo socket{"http://host:9988/game"};
};

TEST_F(SocketIoTest, RetriesLessAndLessOftenWithTheLatestQuery) {
  std::vector<long> attempts;
  socket.onReconnectAttempt.Add([&] { attempts.push_back(std::lround(Time::Real())); });
  server.isDown = true;
  socket.SetQuery("name", "old");
  socket.Open();
  socket.SetQuery("name", "a&b ü");
  PollUntil([&] { return attempts.size() == 4; }, 20);
  server.isDown = false;
  EXPECT_FALSE(socket.Emit("too early", {}));
  ASSERT_TRUE(PollUntil([&] { return socket.isOpen(); }, 6));
  server.PushPacket("41");
  PollUntil([&] { return attempts.size() == 6; }, 20);
  EXPECT_EQ(attempts, (std::vector<long>{1, 3, 7, 12, 17, 18}));
  EXPECT_EQ(server.connections.back(), "http://host:9988/game/?EIO=4&transport=websocket&name=a%26b%20%C3%BC");
}

TEST_F(SocketIoTest, HandlesAFloodOverSeveralFramesAndInOrder) {
  std::vector<int> handled;
  size_t handledAtDisconnect = 0;
  socket.onEvent.Add([&](const std::string&, const Json& number) { handled.push_back(int(number.Int())); });
  socket.onDisconnect.Add([&] { handledAtDisconnect = handled.size(); });
  server.greeting.clear();
  socket.Open();
  ASSERT_TRUE(PollUntil([&] { return socket.isOpen(); }, 1));
  std::vector<int> sent(500);
  std::iota(sent.begin(), sent.end(), 0);
  for (int number : sent) server.Push("tick", std::to_string(number));
  server.Drop();
  socket.Poll();
  EXPECT_LT(handled.size(), 50u);
  EXPECT_TRUE(PollUntil([&] { return handledAtDisconnect > 0; }, 1.5));
  EXPECT_EQ(handledAtDisconnect, sent.size());
  EXPECT_EQ(handled, sent);
}

TEST_F(SocketIoTest, HearsOnceWhatItHasMissed) {
  std::string heard;
  socket.onEvent.Add([&](const std::string& event, const Json&) { heard += event + ' '; });
  socket.onMissed.Add([&](const std::string& event, const Json&) { heard += "missed " + event + ' '; });
  socket.onConnect.Add([&] { heard += socket.isRecovered() ? "recovered " : "new "; });
  auto connect = [&] { EXPECT_TRUE(PollUntil([&] { return socket.isOpen(); }, 6)); };
  server.remembers = true;
  server.greeting.clear();
  socket.Open();
  connect();
  server.Push("one");
  socket.Poll();
  for (const char* event : {"two", "three"}) {
    server.Drop();
    server.Push(event);
    connect();
  }
  server.Drop();
  server.isSilent = true;
  PollUntil([&, former = server.connections.size()] { return server.connections.size() > former; }, 6);
  server.Drop(Transport::kUnreadable);  // by what the game has missed
  server.isSilent = false;
  connect();
  server.remembers = false;  // it has restarted
  server.Drop();
  connect();
  EXPECT_EQ(heard, "new one missed two recovered missed three recovered new new ");
}

TEST(SocketIo, AnswersPingsAndGivesUpOnASilentServer) {
  struct PingingOnce : Transport {
    std::vector<std::string>& sent;
    std::vector<std::string> packets{R"(0{"pingInterval": 10, "pingTimeout": 10})", R"(40{"sid": "id"})", "2"};
    explicit PingingOnce(std::vector<std::string>& sent) : sent(sent) {}
    std::vector<std::string> Poll() override { return std::exchange(packets, {}); }
    bool Send(const std::string& packet) override { return sent.push_back(packet), true; }
    std::string failure() const override { return {}; }
  };
  struct : ScriptedServer {
    std::vector<std::string> sent;
    std::unique_ptr<Transport> Connect(const std::string&) override { return std::make_unique<PingingOnce>(sent); }
  } server;
  SocketIo socket("http://host");
  bool lost = false;
  socket.onDisconnect.Add([&] { lost = true; });
  socket.Open();
  while (!lost) socket.Poll();  // no frame passes: the watchdog runs on the machine's clock
  EXPECT_EQ(server.sent, (std::vector<std::string>{"40", "3"}));
}

TEST(Datagrams, AreHeardOnlyFromTheirPeer) {
  RawSocket stranger;
  auto peer = std::make_unique<RawSocket>();
  auto socket = Network::Real().OpenDatagrams("127.0.0.1", peer->port());
  EXPECT_TRUE(socket->Send("hello"));
  auto [datagram, place] = peer->Receive();
  EXPECT_EQ(datagram, "hello");
  stranger.Send("forged", place);
  peer->Send("one", place);
  peer->Send("", place);
  peer->Send("two", place);
  EXPECT_EQ(socket->Poll(), (std::vector<std::string>{"one", "", "two"}));

  peer.reset();
  socket->Send("is anybody there?");
  EXPECT_TRUE(socket->Poll().empty());
  EXPECT_TRUE(socket->Send("still there?")) << "a relay that restarts is heard again";
  EXPECT_FALSE(Network::Real().OpenDatagrams("relay.example", 9988)->Send("names aren't looked up"));
  EXPECT_FALSE(Network::Offline().OpenDatagrams("127.0.0.1", 9988)->Send("hello"));
}

}  // namespace

#pragma once
#include <sys/types.h>

#include <initializer_list>
#include <memory>

#include "engine/data/json.h"
#include "engine/net/network.h"

// Runs the stand-in server of tools/server for a test or a tool, on a free port and with a data folder of its own.
// While it exists every connection and HTTP request of the game goes there, over the real wire. The server of the older
// client in game/samples, another script, starts with the first connection to its port.
//
// Plays stay deterministic although they run faster than real time: the server follows the play's clock, and each frame
// waits until the server has handled what was sent before it, datagrams included. So a reply always arrives in the next
// frame.
class StandIn : public Network {
 public:
  StandIn();
  // Joins one that another process has started, by its ports(). The two must play by turns, since the server follows
  // the clock of whoever spoke last.
  explicit StandIn(const std::string& ports);
  std::string ports() const { return game_.port + ' ' + std::to_string(*game_.relayPort); }
  ~StandIn() override;
  StandIn(const StandIn&) = delete;

  // Ends the server as a crash would, and starts it again on the same data.
  void Kill();
  void Start();
  // Cuts the game's connection, which it may open again at once.
  void CutLine() { ++*cuts_; }

  // The bytes that the server's objects take, without those that it no longer uses.
  size_t Memory();

  // Sends a server message with the command tools/server/push.
  void Push(const std::string& event, const std::string& json = "{}");
  // What the server has received since the last call: a list [event, fields] for each connection and request.
  std::vector<Json> TakeTrace();
  // The server's file of accounts.
  Json Accounts() const;
  const std::string& folder() const { return folder_; }

  // A tenth of the datagrams to the game is lost, doubled or late. Set it before the game opens its socket.
  bool isDisturbed = false;

  bool Reaches(const std::string&) override { return true; }
  std::unique_ptr<Transport> Connect(const std::string& address) override;
  std::unique_ptr<WebRequest> Get(const std::string& address) override;
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string& ip, int port) override;

 private:
  struct Server {
    const char* script;
    std::string data;
    std::string port;
    // The match relay's UDP port; 0 while there is none. The game's socket, which may outlive this, looks at it too.
    std::shared_ptr<int> relayPort = std::make_shared<int>(0);
    pid_t process = 0;
    int input = -1;  // the server ends when this closes, so it can't outlive a test that crashes

    void Start(const std::string& trace);
    void Kill();
  };
  std::string Redirected(const std::string& address);

  std::string folder_;
  Server game_{"main.js", {}, {}}, samples_{"samples.js", {}, {}};
  size_t traceTaken_ = 0;
  std::shared_ptr<int> cuts_ = std::make_shared<int>(0);  // the game's connection, which may outlive this, looks at it
};

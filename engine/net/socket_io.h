#pragma once
#include <chrono>
#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "engine/data/json.h"
#include "engine/net/network.h"
#include "engine/object/event.h"

// A Socket.IO client (protocol 5, Engine.IO revision 4) for the main namespace, over a WebSocket. Its owner polls it
// once a frame, and all its events are raised inside that call. After losing the connection it tries again by itself
// after 1, 2 and 4 seconds, and then every 5. A packet that can't be understood is logged and skipped. One poll handles
// a limited number of packets, so that a flood can't hold up the frame; the rest wait their turn, also after a
// disconnect.
//
// A server with "connection state recovery" keeps what was sent while the line was broken. The next connection then
// goes on with the same session, and begins with the events that the last one has missed.
class SocketIo {
 public:
  // The path of the address is the one at which the server listens: "https://example.com:9988/game/".
  explicit SocketIo(std::string address) : address_(std::move(address)) {}

  // Adds a query parameter, or replaces its value, for the connections still to be made.
  void SetQuery(const std::string& key, const std::string& value);

  void Open();
  void Poll();
  // Ends an open connection and makes another, as after a loss.
  void Reconnect() { Drop("a new connection was asked for"); }

  bool isOpen() const;
  // The socket id that the server gave to the latest connection.
  const std::string& id() const { return id_; }
  // Whether the latest connection goes on with the session of the one before.
  bool isRecovered() const { return isRecovered_; }
  // How many packets have arrived so far. One that arrives after an Emit shows that the line was alive. After a pause
  // many may wait unread; Receive takes them in, for a Poll to handle.
  int64_t arrived() const { return arrived_; }
  void Receive();

  // Sends an event with one argument, or without any. False when the connection is not open.
  bool Emit(const std::string& event, const Json& argument);
  bool Emit(const std::string& event);

  Event<const std::string&, const Json&> onEvent;   // its name and first argument
  Event<const std::string&, const Json&> onMissed;  // the same for one that the last connection has missed
  Event<> onConnect, onDisconnect;
  Event<const std::string&> onError;  // why a connection or an attempt has ended
  Event<> onReconnecting;             // a new attempt has been scheduled
  Event<> onReconnectAttempt;
  Event<> onReconnect;  // such an attempt has succeeded; onConnect follows

 private:
  // The machine's own clock: the server's pings don't follow the simulated time of a test.
  using Clock = std::chrono::steady_clock;

  std::string FullAddress() const;
  void TakePacket(std::string_view packet);
  void TakeHandshake(const Json& handshake);
  void TakeConnect(const Json& connect);
  void TakeEvent(std::string_view packet);
  void Drop(const std::string& why);

  std::string address_, id_;
  std::string session_, latestEvent_;  // as a server that can recover the session names them
  std::vector<std::pair<std::string, std::string>> query_;
  std::unique_ptr<Transport> transport_;
  std::deque<std::string> received_;  // packets that wait to be handled
  int64_t arrived_ = 0;
  bool connected_ = false, isRecovered_ = false;
  int failedAttempts_ = 0;
  std::optional<double> retryAt_;  // in Time::Real
  Clock::time_point lastHeard_;
  std::chrono::milliseconds longestSilence_{};
};

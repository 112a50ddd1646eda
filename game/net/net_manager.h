#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/data/json.h"
#include "engine/object/event.h"
#include "engine/object/statics.h"

class SocketIo;

// Owns the one connection to the game server. It sends requests, hands server messages to their handlers, and keeps
// what must not be lost while there is no connection: ad reports in memory, important requests in a file. All other
// requests are dropped then. An important request stays in its file until the server has been heard from after it,
// since a dead line takes requests without an error. Each new connection repeats it until then.
class NetManager {
 public:
  struct Request {
    std::string className, event;
    Json dictionary;
  };

  static NetManager& Instance();
  // Closes the connection and forgets the instance. Not for use inside a message's handler.
  static void Destroy();
  NetManager();
  ~NetManager();

  // The socket is open and the log-in has completed. Every online screen asks this before it sends.
  static bool IsOnline();

  // Called by Start with the new socket, before it is opened.
  std::function<void(SocketIo&)> OnStartListening;
  void Start(const std::string& uri);
  // Gives up an open connection for a new one.
  void Reconnect();
  // Raised when the server has forgotten the last connection, and with it all that it hasn't answered by then.
  static inline Event<> OnForgotten;
  // Whether an order waits for this answer (game/popups/order.cpp).
  static bool IsOrdered(const std::string& event);
  // Receives what has arrived; called once a frame.
  void Poll();

  // For CSMessage; game code calls Send on a message.
  void Send(const Request& request, bool isImportant);
  // Sends what has waited for the log-in.
  void PushQueue();

 private:
  struct Important {
    Request request;
    std::optional<int64_t> arrivedBefore;  // packets that had arrived when it was sent on this connection
  };

  bool Emit(const Request& request);
  void SendImportant();
  void ForgetConfirmed();
  void ReadFile();
  void WriteToFile() const;

  std::unique_ptr<SocketIo> manager;
  std::deque<Request> queueMessages;           // ad reports
  std::deque<Important> listMessageImportant;  // the same as the file, once that has been read
  bool fileIsRead_ = false;

  STATICS(OnForgotten)
};

#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// A connection that carries whole text messages in both directions, such as a WebSocket. No call blocks. Destroying it
// closes it.
class Transport {
 public:
  virtual ~Transport() = default;

  // Does the work that is due, and returns the messages that have arrived since the last call.
  virtual std::vector<std::string> Poll() = 0;
  // False when the connection is not open.
  virtual bool Send(const std::string& message) = 0;
  // Why the connection has ended; empty while it is opening or open.
  virtual std::string failure() const = 0;
  // The failure after a message that can't be read. The same one would end the next connection, too.
  static constexpr const char* kUnreadable = "the server sent an invalid or oversized message";
};

// A UDP socket that is connected to one address, so that it hears nobody else. No call blocks. What can't be sent is
// lost, like any datagram on its way. Destroying it closes it.
class DatagramSocket {
 public:
  virtual ~DatagramSocket() = default;

  // The datagrams that have arrived since the last call, in their order.
  virtual std::vector<std::string> Poll() = 0;
  // False when the socket can't send.
  virtual bool Send(const std::string& datagram) = 0;
};

// The outcome of an HTTP request. A status other than 2xx is an error too.
struct WebReply {
  std::string body, error;
  bool ok() const { return error.empty(); }
};

// How much of an HTTP reply has arrived: bytes, and the share of all of them, from 0 to 1, as far as it is known.
struct WebProgress {
  uint64_t bytes = 0;
  float share = 0;
};

// An HTTP GET in progress. No call blocks. Destroying it cancels it.
class WebRequest {
 public:
  virtual ~WebRequest() = default;

  // Does the work that is due; returns the reply once it is complete.
  virtual std::optional<WebReply> Poll() = 0;
  virtual WebProgress progress() const { return {}; }
};

// Makes the program's connections. Addresses begin with http:// or https://, those of WebSockets too.
//
// The current network is the machine's own, except in a rehearsal, where nothing can be reached. Tests put a scripted
// one in its place.
class Network {
 public:
  virtual ~Network() = default;

  // Whether it is worth trying the address; whether a server answers is another question.
  virtual bool Reaches(const std::string& address) = 0;
  virtual std::unique_ptr<Transport> Connect(const std::string& address) = 0;
  virtual std::unique_ptr<WebRequest> Get(const std::string& address) = 0;
  // The IP address is a number; names aren't looked up.
  virtual std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string& ip, int port) = 0;

  static Network& Current();
  // Replaces the current network; null goes back to the usual one.
  static void Use(Network* network);

  static Network& Real();
  // A network on which every connection and request fails at once.
  static Network& Offline();
};

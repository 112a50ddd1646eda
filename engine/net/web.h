#pragma once
#include <cstdint>

#include "engine/net/network.h"
#include "engine/time/routine.h"

// How much of a reply has arrived: bytes, and the share of all of them, from 0 to 1, as far as that is known.
struct WebProgress {
  uint64_t bytes = 0;
  float share = 0;
};

// A request that tells its progress, as those of the machine's own network do.
class MeasuredRequest : public WebRequest {
 public:
  virtual WebProgress progress() const = 0;
};

// HTTP requests for routines. Stopping the routine cancels the request.
//
//   WebReply reply;
//   co_await Web::Get("https://example.com/news.txt", 5, reply);
//   if (reply.ok()) Show(reply.body);
struct Web {
  // Gives up after `timeout` seconds of real time.
  static Routine Get(std::string address, double timeout, WebReply& reply);
  // The same, and keeps the progress up to date.
  static Routine Get(std::string address, double timeout, WebReply& reply, WebProgress& progress);
  // Encodes any text for use within an address, as a part of its path or query.
  static std::string Escape(std::string_view text);
};

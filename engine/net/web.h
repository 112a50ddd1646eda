#pragma once
#include "engine/net/network.h"
#include "engine/time/routine.h"

// HTTP requests for routines. Stopping the routine cancels the request.
//
//   WebReply reply;
//   co_await Web::Get("https://example.com/news.txt", 5, reply);
//   if (reply.ok()) Show(reply.body);
struct Web {
  // Gives up after `timeout` seconds of real time.
  static Routine Get(std::string address, double timeout, WebReply& reply, WebProgress* progress = nullptr);
  // Encodes any text for use within an address, as a part of its path or query.
  static std::string Escape(std::string_view text);
};

#include "engine/net/web.h"

#include "engine/time/time.h"

Routine Web::Get(std::string address, double timeout, WebReply& reply) {
  std::unique_ptr<WebRequest> request = Network::Current().Get(address);
  double deadline = Time::Real() + timeout;
  std::optional<WebReply> complete;
  while (!(complete = request->Poll()) && Time::Real() < deadline) co_await NextFrame();
  reply = std::move(complete).value_or(WebReply{.error = "no answer in time"});
}

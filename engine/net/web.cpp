#include "engine/net/web.h"

#include <cctype>

#include "engine/time/time.h"

Routine Web::Get(std::string address, double timeout, WebReply& reply, WebProgress* progress) {
  std::unique_ptr<WebRequest> request = Network::Current().Get(address);
  double deadline = Time::Real() + timeout;
  std::optional<WebReply> complete;
  while (!(complete = request->Poll()) && Time::Real() < deadline) {
    if (progress) *progress = request->progress();
    co_await NextFrame();
  }
  if (progress && complete && complete->ok()) *progress = {complete->body.size(), 1};
  reply = std::move(complete).value_or(WebReply{.error = "no answer in time"});
}

std::string Web::Escape(std::string_view text) {
  constexpr char kHex[] = "0123456789ABCDEF";
  std::string escaped;
  for (unsigned char byte : text) {
    if (std::isalnum(byte) || byte == '-' || byte == '.' || byte == '_')
      escaped += char(byte);
    else
      escaped += {'%', kHex[byte >> 4], kHex[byte & 15]};
  }
  return escaped;
}

#include "game/samples/log_lines.h"

#include <thread>

#include "engine/device/log.h"

COMPONENT(LogLines)

void LogLines::OnEnabled() {
  listener_ = Log::Listen([this, here = std::this_thread::get_id()](Log::Kind, std::string_view text) {
    if (std::this_thread::get_id() == here) Add(text);
  });
}

void LogLines::OnDisabled() { Log::StopListening(listener_); }

void LogLines::Add(std::string_view text) {
  size_t end = std::min(text.size(), size_t(width));
  while (end < text.size() && (text[end] & 0xC0) == 0x80) --end;  // not within a letter
  lines_.push_back(Label::Literal(text.substr(0, end)) + (end < text.size() ? "..." : ""));
  if (lines_.size() > size_t(count)) lines_.pop_front();
  std::string shown;
  for (const std::string& line : lines_) shown += (shown.empty() ? "" : "\n") + line;
  Get<Label>()->SetText(shown);
}

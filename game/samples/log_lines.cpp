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
  lines_.push_back(Label::Literal(text));
  if (lines_.size() > size_t(count)) lines_.pop_front();
  std::string shown;
  for (const std::string& line : lines_) shown += (shown.empty() ? "" : "\n") + line;
  Get<Label>()->SetText(shown);
}

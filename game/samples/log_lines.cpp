/*
 * Listens to the log while enabled, and wraps each message into lines and redraws the label with
 * the newest. Messages from threads other than the enabling one are dropped, so the listener calls
 * Add() on that thread alone.
 */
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
  while (text.size() > size_t(width)) {
    size_t end = text.rfind(' ', size_t(width));
    // The cut leaves its space at the start of the rest; cutting there again would remove nothing
    // and never end.
    if (end == text.npos || end == 0) end = size_t(width);
    while (end > 1 && (text[end] & 0xC0) == 0x80) --end;  // not within a letter
    lines_.push_back(Label::Literal(text.substr(0, end)));
    text.remove_prefix(end);
  }
  lines_.push_back(Label::Literal(text));
  while (lines_.size() > size_t(count)) lines_.pop_front();
  std::string shown;
  for (const std::string& line : lines_) shown += (shown.empty() ? "" : "\n") + line;
  Get<Label>()->SetText(shown);
}

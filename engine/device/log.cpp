/*
 * Writes each entry to the stream, then passes it to the listeners on the thread that logged it.
 * One lock covers the stream and the listeners, so entries of different threads don't mix.
 */
#include "engine/device/log.h"

#include <atomic>
#include <map>
#include <mutex>

namespace {

std::atomic<bool> output = true;
std::FILE* stream = stderr;
std::recursive_mutex guard;  // a listener may log
std::map<int, Log::Listener> listeners;
int lastNumber = 0;

}  // namespace

void Log::Write(Kind kind, std::string_view text) {
  static constexpr const char* kMarks[] = {"", "warning: ", "error: ", "exception: "};
  std::lock_guard lock(guard);
  if (output) std::fprintf(stream, "%s%.*s\n", kMarks[kind], int(text.size()), text.data());
  // Listeners are called from a copy, so one may add or remove listeners meanwhile. One that is
  // removed then still hears this entry.
  auto heard = listeners;
  for (auto& [number, listener] : heard) listener(kind, text);
}

void Log::SetOutput(bool on) { output = on; }

void Log::SetStream(std::FILE* to) {
  std::lock_guard lock(guard);
  stream = to;
}

bool Log::IsHeard() {
  std::lock_guard lock(guard);
  return output || !listeners.empty();
}

int Log::Listen(Listener listener) {
  std::lock_guard lock(guard);
  listeners[++lastNumber] = std::move(listener);
  return lastNumber;
}

void Log::StopListening(int number) {
  std::lock_guard lock(guard);
  listeners.erase(number);
}

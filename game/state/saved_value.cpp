#include "game/state/saved_value.h"

#include "engine/data/store.h"
#include "game/state/anti_cheat.h"
#include "game/state/state_change.h"

namespace {

// The multiplier that obscures converted numbers. Changing it breaks all saved games.
constexpr int32_t kFakeNumber = -7;

void Fill(std::string& key, const std::string& part) {
  if (size_t place = key.find("{}"); place != key.npos) key.replace(place, 2, part);
}

}  // namespace

SavedInt SavedInt::For(std::initializer_list<Part> parts) const {
  SavedInt filled = *this;
  for (const Part& part : parts) {
    Fill(filled.key_, part.text);
    Fill(filled.olderKey_, part.text);
  }
  return filled;
}

SavedInt SavedInt::AlwaysOneIf(bool condition) const {
  SavedInt fixed = *this;
  fixed.alwaysOne_ = condition;
  return fixed;
}

int32_t SavedInt::Get() const {
  if (alwaysOne_) return 1;
  if (form_ == kPlain) return Store::Int(key_, fallback_);
  if (olderKey_.empty()) return AntiCheat::GetInt(key_, fallback_, kFakeNumber);
  return AntiCheat::GetIntConverted(olderKey_, key_, fallback_, kFakeNumber);
}

void SavedInt::Set(int32_t value) const {
  if (form_ == kPlain)
    Store::SetInt(key_, value);
  else if (form_ == kGuarded)
    AntiCheat::SetInt(key_, value);
  else
    AntiCheat::SetIntConverted(key_, value, kFakeNumber);
}

void SavedInt::SetAndTell(int32_t value, StateChange change) const {
  change.before = Get();
  change.now = value;
  Set(value);
  change.Tell();
}

void SavedInt::SetAndTell(int32_t value, const char* what) const { SetAndTell(value, StateChange{what}); }

#include "game/state/saved_key.h"

#include <algorithm>
#include <vector>

#include "engine/data/store.h"
#include "engine/locale/texts.h"
#include "game/state/anti_cheat.h"

namespace {

// What stays. It is filled while static variables are initialised, in any order of files.
std::vector<std::string>& KeptKeys() {
  static std::vector<std::string> keys = {Texts::kChoiceKey};
  return keys;
}

bool IsOfAccount(std::string_view key) {
  if (std::string_view checksum = AntiCheat::CHECKSUM_KEY; key.starts_with(checksum))
    key.remove_prefix(checksum.size());
  return std::ranges::none_of(KeptKeys(), [&](const std::string& kept) { return key.starts_with(kept); });
}

}  // namespace

void SavedKey::Keep(const char* key) { KeptKeys().push_back(key); }

void SavedKey::DeleteThoseOfAccount() { Store::DeleteIf(IsOfAccount); }

#pragma once
#include <string>

#include "game/state/saved_key.h"

// The address of a service, which its operator can move. The saved game keeps it, and the device's protected storage
// notes it: one that isn't noted there came with a saved game from elsewhere, and is ignored. Otherwise such a file
// could lead the log-in, which sends the account's token, to any server.
struct ServiceAddress {
  static std::string Get(const SavedKey& key, const std::string& usual);
  // Whether the saved game and the note differ: the game comes from another device or an older version, or a change of
  // account has deleted its address.
  static bool IsInDoubt(const SavedKey& key);
  // The usual address isn't stored, so that it follows the settings when those change.
  static void Set(const SavedKey& key, const std::string& address, const std::string& usual);
};

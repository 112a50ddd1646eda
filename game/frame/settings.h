#pragma once
#include <string>

#include "engine/data/fields.h"

// What differs between one operator of the game and another. content/settings.json may set any of these; the rest keeps
// its value here.
struct Settings {
  // Part of every checksum of the saved game: after a change nobody's progress is valid any more.
  std::string salt = "mQ7vX2rT9kLw4ZbN8sHd3GfJc";
  // Scheme and host of the game's services, and the folder of what can be downloaded.
  std::string server = "http://localhost", storage = "http://localhost/tormek-vashu/";
  // Another game of the same maker, as the device's store knows it.
  std::string otherGame = "com.tormek.voyage";

  FIELDS(salt, server, storage, otherGame)

  static const Settings& Get();
};

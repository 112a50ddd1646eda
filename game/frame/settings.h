#pragma once
#include <string>

#include "engine/data/fields.h"

// Deployment settings. content/settings.json may override any of these defaults.
struct Settings {
  // Part of every checksum of the saved game: changing it invalidates all players' progress.
  std::string salt = "mQ7vX2rT9kLw4ZbN8sHd3GfJc";
  // Scheme and host of the game's services, and the folder of what can be downloaded.
  std::string server = "http://localhost", storage = "http://localhost/tormek-vashu/";
  // Keys of the ad mediation, the install attribution and the store's receipts. The desktop's stand-ins need none.
  std::string adsKey, attributionKey, storePublicKey;
  // The store identifier of the maker's other game.
  std::string otherGame = "com.tormek.voyage";

  FIELDS(adsKey, attributionKey, storePublicKey, salt, server, storage, otherGame)

  static const Settings& Get();
};

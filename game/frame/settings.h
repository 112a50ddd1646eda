#pragma once
#include <string>

#include "engine/data/fields.h"
#include "engine/object/statics.h"

// Deployment settings. content/settings.json may override any of these defaults.
struct Settings {
  // The port of the game's server. The stand-in serves everything else there too. Set it before the first Get.
  static inline int port = 9988;
  static std::string StandIn(const std::string& path) {
    return "http://localhost:" + std::to_string(port) + '/' + path;
  }
  STATICS(port)

  // Part of every checksum of the saved game: changing it invalidates all players' progress.
  std::string salt = "mQ7vX2rT9kLw4ZbN8sHd3GfJc";
  // Keys of the ad mediation, the install attribution and the store's receipts. The desktop's stand-ins need none.
  std::string adsKey, attributionKey, storePublicKey;
  // Scheme and host of the game's services, and the folder of what can be downloaded. These are the addresses of the
  // stand-in in tools/server, which ./play starts unless the file names a server.
  std::string server = "http://localhost", storage = StandIn("files/");
  // The relay of matches of two against two: its IP address and its UDP port.
  std::string relayIp = "127.0.0.1";
  int relayPort = port;
  // The social network's graph, which has a picture of each of its users.
  std::string graph = StandIn("graph/");
  // Scheme and host of the server of the older client in game/samples.
  std::string samplesServer = "http://localhost";
  // The store identifier of the maker's other game.
  std::string otherGame = "com.tormek.voyage";
  // The id of the game's page on Facebook.
  std::string forumAppId;
  // The game's own page, which players share, and the networks' pages of it.
  std::string gamePage = StandIn("game/"), facebookRoot = StandIn("facebook/"), instagramRoot = StandIn("instagram/"),
              twitterRoot = StandIn("twitter/");
  // Whether the device has a game service to log in to.
  bool gameService = false;
  // The pages that the membership links to.
  std::string termsOfUse = "http://localhost/terms", privacyPolicy = "http://localhost/privacy";

  FIELDS(adsKey, attributionKey, storePublicKey, salt, server, storage, relayIp, relayPort, graph, samplesServer,
         otherGame, forumAppId, gamePage, facebookRoot, instagramRoot, twitterRoot, gameService, termsOfUse,
         privacyPolicy)

  std::string GameServer() const { return server + ':' + std::to_string(port) + "/tormek-vashu/"; }
  std::string ServerList() const { return storage + "server.txt"; }
  std::string RemoteConfig() const { return storage + "remote_config.json"; }
  std::string DataSetIndex() const { return storage + "game_config/config.txt"; }

  // The picture of this user of the network; the id must be escaped.
  std::string PictureOf(const std::string& id) const { return graph + id + "/picture?type=small&width=135&height=135"; }

  static const Settings& Get();
};

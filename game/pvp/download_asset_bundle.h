#pragma once
#include <cstdint>

#include "engine/net/network.h"
#include "engine/object/behaviour.h"
#include "game/levels/waves/match_cache.h"

// Fetches a newer set of wave caches for matches, unless the game's own are newer. One download runs at a time. The
// last one is kept on the device, so that no version is downloaded twice.
class DownloadAssetBundle {
 public:
  static constexpr const char *dataFile = "pvpdata", *versionFile = "pvpversion";

  // The folder on a server; by default that of the game's downloads.
  explicit DownloadAssetBundle(std::string url = "") : Url(std::move(url)) {}

  // Run it from a scene object, and then read the members below.
  Routine Start();

  std::string Error;        // why the last download failed
  bool IsDone = false;      // it has ended well
  bool UseBuildin = false;  // what is published is older than the game
  std::vector<MatchCache> Result;
  float CompleteTime = 0;  // seconds

  // How much of the caches has arrived: the second is a share from 0 to 1.
  uint64_t DownloadedBytes() const { return progress_.bytes; }
  float DownloadProgress() const { return progress_.share; }

 private:
  Routine Fetch();
  void Fail(const std::string& error);

  std::string Url;
  WebProgress progress_;
  static inline bool isRunning = false;

  STATICS(isRunning)
};

// Downloads the caches, and then opens a match.
class StartDownload : public Behaviour {
 public:
  static inline DownloadAssetBundle dab;

  void OnFirstFrame() override { Start(Run()); }

 private:
  Routine Run();

  STATICS(dab)
};

#pragma once
#include "engine/net/remote_config.h"
#include "game/frame/singleton.h"

// Fetches the game's tuning values once in a run and copies them into the saved keys of CacheRemoteConfig and CachePvp,
// so that nothing else waits for the service. However the fetch ends, it sets CachePvp::isRemoteConfigFetched.
class RemoteConfigFetcher : public PersistentSingleton<RemoteConfigFetcher> {
 public:
  // The defaults have been registered. Analytics sends nothing before that.
  static inline bool isRemoteConfigInitialized = false;

  void OnFirstFrame() override;

  static int32_t GetVipPackType() { return 1; }
  static int32_t GetStarterPackType() { return 1; }
  // Stores the values that this run has fetched once more, after a change of account has deleted them.
  static void StoreAgain();
  // Logs the keys that the service knows.
  void DisplayAllKeys() const;

 private:
  void InitializeRemoteConfig();
  Routine FetchDataAsync();
  void FetchComplete();
  void DisplayData();
  void SetNewData();
  void StoreValues() const;

  RemoteConfig service_;
  bool isFetched_ = false;

  STATICS(isRemoteConfigInitialized)
};

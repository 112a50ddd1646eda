#pragma once
#include <optional>

#include "game/frame/singleton.h"

// Tuning values from the engine's RemoteSettings. The scene sets the defaults.
class DataRemote : public PersistentSingleton<DataRemote> {
 public:
  static inline float SpawnRateFactor = 0, EnemySpeedFactor = 0, EnemyStrengthFactor = 0, PackRemote699 = 0,
                      PackRemote1199 = 0, PackRemote2499 = 0, PackRemoteStarsLoadWave = 0, PackRemoteModeNormal = 0,
                      PackRemoteModeHard = 0, PackRemoteModeCrazy = 0;

  void OnFirstFrame() override;
  void HandleRemoteUpdate();

 private:
  int32_t packnorm = 0, packsaleoff = 0, packbonous = 0, packsale699 = 0, packsale1199 = 0, packsale2499 = 0,
          starLoadWave = 200;
  float modenormal = 1, modehard = 1.5f, modecrazy = 2;

  FIELDS(packnorm, packsaleoff, packbonous, packsale699, packsale1199, packsale2499, starLoadWave, modenormal, modehard,
         modecrazy)

  STATICS(SpawnRateFactor, EnemySpeedFactor, EnemyStrengthFactor, PackRemote699, PackRemote1199, PackRemote2499,
          PackRemoteStarsLoadWave, PackRemoteModeNormal, PackRemoteModeHard, PackRemoteModeCrazy)
};

// Factors on the hit points of enemies and bosses: by difficulty in the campaign, HP_Noel in endless play.
class DataRemoteEnemy : public Singleton<DataRemoteEnemy> {
 public:
  float HP_Normal = 1, HP_Hard = 2, HP_Hell = 4, HP_Noel = 1;
  // The factor of the present mode and difficulty; none where hit points stay as they are. A scene without this
  // behaviour has the defaults.
  static std::optional<float> FactorNow();

  FIELDS(HP_Normal, HP_Hard, HP_Hell, HP_Noel)
};

// Settings of ads and of the game's pages on social networks.
class EngineRemoteValue : public PersistentSingleton<EngineRemoteValue> {
 public:
  int32_t levelStartShowInterAds = 3;
  float timeWaitForShowInterAdsAgain = 61, percentChooseTypeAds = 50;
  std::string urlPvp;
  int32_t requireLevelPvp = 0, canPlayPvp = 0;
  std::string facebookFanpageID, facebookGroupID, instagramUserName, twitterUserName, twitterID;
  FIELDS(levelStartShowInterAds, timeWaitForShowInterAdsAgain, percentChooseTypeAds, urlPvp, requireLevelPvp,
         canPlayPvp, facebookFanpageID, facebookGroupID, instagramUserName, twitterUserName, twitterID)
};

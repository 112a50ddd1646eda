#pragma once
#include <map>

#include "game/net/message.h"

// The settings that the server gives its clients. The last ones are kept: CachePvp::sCClientConfig().
struct SCClientConfig : SCMessage {
  int32_t ironsrcOfferWall = 0, crossPromotionOfferWall = 0;
  int64_t pvpSessionEndTime = 0;  // seconds left in the season of matches
  std::string assetBundleUrl;     // the index of downloadable data sets
  static std::string ASSET_BUNDLE_URL_DEFAULT();
  int32_t isDebug = 0;
  int32_t intertitialCountDown = 80;  // seconds between interstitial ads
  int32_t intertitiRatio = 100;       // one is shown when a random number from 1 to 100 is below this
  int32_t videoTopCountDown = 3;      // minutes between video gifts
  int32_t videoTopMaxShownADay = 6;   // also limits the videos after a level
  int32_t videoEndGameMaxShownADay = 6;
  std::vector<int32_t> listGoldBet, listGoldBet2vs2;
  int32_t turnOnTeam = 1, gemToCreateTeam = 100;  // clans
  std::string forumAppId = DefaultForumAppId();
  int32_t indexAircraftSellCard = 0;
  int32_t turnOnVideoEndGame = 1;
  int32_t turnOnPurchaseOneTime = 0;  // the one-time offer replaces the sale pack
  int32_t countCanQuit = 3;           // matches of two against two that a player may quit in a day
  SERVER_MESSAGE("client_config", ironsrcOfferWall, crossPromotionOfferWall, pvpSessionEndTime, assetBundleUrl,
                 ASSET_BUNDLE_URL_DEFAULT, isDebug, intertitialCountDown, intertitiRatio, videoTopCountDown,
                 videoTopMaxShownADay, videoEndGameMaxShownADay, listGoldBet, listGoldBet2vs2, turnOnTeam,
                 gemToCreateTeam, forumAppId, indexAircraftSellCard, turnOnVideoEndGame, turnOnPurchaseOneTime,
                 countCanQuit)

 private:
  static std::string DefaultForumAppId();
};

// The lowest version of the game that may use a feature.
struct VersionConfig {
  std::string os, bundle;  // the platform and application that it applies to
  std::string at;          // the feature, one of SCVersionConfig::Features
  std::string version;
  int32_t type = 0;  // not 0: the feature, where it is closed, is under maintenance
  FIELDS(os, bundle, at, version, type)
};

// Which features this version of the game may open, and whether a closed one is under maintenance. OnData computes the
// flags from `configs`, and the result is kept: CachePvp::sCVersionConfig().
struct SCVersionConfig : SCMessage {
  std::vector<VersionConfig> configs;
  bool canTournament = true, isMaintainTournament = false;
  bool canMail = true, isMaintainMail = false;
  bool canPVP = true, isMaintainPVP = false;
  bool canPVP2v2 = true, isMaintainPVP2v2 = false;
  bool canExtra = true, isMaintainExtra = false;
  bool canStart = true, isMaintainStart = false;
  bool canRank = true, isMaintainRank = false;
  bool canClan = true, isMaintainClan = false;
  bool canRandomCardShop = true, isMaintainRandomCardShop = false;
  bool canChatWorld = true, isMaintainChatWorld = false;
  bool canClanWar = true, isMaintainClanWar = false;
  SERVER_MESSAGE("version_config", configs, canTournament, isMaintainTournament, canMail, isMaintainMail, canPVP,
                 isMaintainPVP, canPVP2v2, isMaintainPVP2v2, canExtra, isMaintainExtra, canStart, isMaintainStart,
                 canRank, isMaintainRank, canClan, isMaintainClan, canRandomCardShop, isMaintainRandomCardShop,
                 canChatWorld, isMaintainChatWorld, canClanWar, isMaintainClanWar)

  // Both flags of each feature, by its name.
  std::map<std::string, std::pair<bool&, bool&>> Features();
};

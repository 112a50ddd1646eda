#include "game/net/client_config.h"

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "game/frame/debug_console.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/net/report_messages.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCClientConfig)
BIND_MESSAGE(SCVersionConfig)

std::string SCClientConfig::ASSET_BUNDLE_URL_DEFAULT() { return Settings::Get().DataSetIndex(); }
std::string SCClientConfig::DefaultForumAppId() { return Settings::Get().forumAppId; }

void SCClientConfig::OnData() {
  if (isDebug == 1) DebugConsole::Open();
  if (assetBundleUrl.size() < 2) assetBundleUrl = ASSET_BUNDLE_URL_DEFAULT();
  CachePvp::ironsrcOfferWall = ironsrcOfferWall;
  CachePvp::crossPromotionOfferWall = crossPromotionOfferWall;
  CachePvp::timeEndSession = pvpSessionEndTime;
  CachePvp::assetBundleUrl(assetBundleUrl);
  CachePvp::listGoldBet(listGoldBet);
  CachePvp::listGoldBet2vs2(listGoldBet2vs2);
  CachePvp::sCClientConfig(*this);
}

std::map<std::string, std::pair<bool&, bool&>> SCVersionConfig::Features() {
  return {{"tournament", {canTournament, isMaintainTournament}},
          {"mail", {canMail, isMaintainMail}},
          {"pvp", {canPVP, isMaintainPVP}},
          {"pvp2v2", {canPVP2v2, isMaintainPVP2v2}},
          {"extra", {canExtra, isMaintainExtra}},
          {"start", {canStart, isMaintainStart}},
          {"rank", {canRank, isMaintainRank}},
          {"clan", {canClan, isMaintainClan}},
          {"randomCardShop", {canRandomCardShop, isMaintainRandomCardShop}},
          {"chatWorld", {canChatWorld, isMaintainChatWorld}},
          {"clanWar", {canClanWar, isMaintainClanWar}}};
}

void SCVersionConfig::OnData() {
  const auto features = Features();
  std::optional<float> ownVersion = ParseNumber<float>(Program::Mine().version);
  for (const VersionConfig& config : configs) {
    auto feature = features.find(config.at);
    if (config.os != kPlatform || config.bundle != Program::Mine().identifier || feature == features.end()) continue;
    if (!ownVersion) return Log::Error("the version in program.json must be a decimal number, such as 1.25");
    auto [isOpen, isMaintained] = feature->second;
    isOpen = ParseNumber<float>(config.version).value_or(0) <= *ownVersion;
    isMaintained = config.type != 0;
  }
  CachePvp::sCVersionConfig(*this);
}

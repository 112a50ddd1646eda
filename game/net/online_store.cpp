// The parts of CachePvp that hold the server's records or post on the event bus.

#include "engine/data/store.h"
#include "engine/object/messages.h"
#include "game/ads/tormek_firebase_logger.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/records/match.h"
#include "game/net/records/shop.h"
#include "game/state/player_data_util.h"
#include "game/state/social_manager.h"
#include "game/state/vip_bonus_value.h"

#define RECORDS                                                                                                \
  CachePvp::listShopItem, CachePvp::FriendshipStats, CachePvp::listPlayerLeaderboard, CachePvp::PlayerLevel,   \
      CachePvp::PlayerLevel2vs2, CachePvp::MegaPlayerLevel, CachePvp::PvP2vs2SeasonData, CacheMatch::Opponent, \
      CacheMatch::MyResult, CacheMatch::OpponentResult, CacheMatch::RoomInfo, CacheMatch::MyTeamate,           \
      CacheMatch::listPlayers2v2, CacheMatch::dictionaryPlayers2v2, CacheClan::PlayerClan, CacheClan::memberPlayer
#define RECORD(name) decltype(name) name;
FOR_EACH(RECORD, RECORDS)
[[maybe_unused]] static const bool recordsAreReset = AccountMemory::Register(RECORDS);
std::optional<FBUser> CachePvp::facebookUser;  // the device's, so a change of account keeps it
static const bool facebookUserIsReset = Statics::Register(CachePvp::facebookUser);
#undef RECORD
#undef RECORDS

namespace {

const SavedKey kCountryKey(Owner::Account, "pvp_country"), kMedalKey(Owner::Account, "medal_shop_clan"),
    kNewMailKey(Owner::Account, "new_mail_number_jorvo"), kForcedMailKey(Owner::Account, "new_mail_number_force_jorvo"),
    kClientConfigKey(Owner::Operator, "sirializable_scconfig_key"),
    kVersionConfigKey(Owner::Operator, "sirializable_sc_version_config_key");

SavedInt VipPoints() { return SavedInt::Converted("pvp_po_new_jorvo", "pvp_po_jorvo"); }

int32_t lastVipLevel = -1;  // until it is first asked for
STATICS(lastVipLevel)

template <class Message>
Message StoredMessage(const SavedKey& key) try {
  Message message;
  return DictionaryUtils::Decode(message, Json::Parse(Store::Text(key, "{}")));
} catch (const DataError&) {
  return {};
}

void SetAndPost(const SavedKey& key, int32_t value, MessageType<> news) {
  Store::SetInt(key, value);
  Messages::Send(news);
}

}  // namespace

std::string CachePvp::Code() { return Store::Text(kCodeKey); }
void CachePvp::Code(Text code) {
  Store::SetText(kCodeKey, code);
  TormekFirebaseLogger::UserID(code);
}

std::string CachePvp::Country() { return Store::Text(kCountryKey); }
void CachePvp::Country(Text country) {
  Store::SetText(kCountryKey, country);
  Messages::Send(EventName::LoadProfile::LoadedProfile);
}

int32_t CachePvp::Medal() { return Store::Int(kMedalKey); }
void CachePvp::Medal(int32_t medals) { SetAndPost(kMedalKey, medals, EventName::Clan::ChangeMedal); }

int32_t CachePvp::NewMailNumber() { return Store::Int(kNewMailKey); }
void CachePvp::NewMailNumber(int32_t count) {
  SetAndPost(kNewMailKey, count, EventName::LoadMailBox::ChangeNewMailNumber);
}

int32_t CachePvp::NewMailNumberForce() { return Store::Int(kForcedMailKey); }
void CachePvp::NewMailNumberForce(int32_t count) {
  SetAndPost(kForcedMailKey, count, EventName::LoadMailBox::ChangeNewMailNumber);
}

SCClientConfig CachePvp::sCClientConfig() { return StoredMessage<SCClientConfig>(kClientConfigKey); }
void CachePvp::sCClientConfig(const SCClientConfig& config) {
  Store::SetText(kClientConfigKey, DictionaryUtils::encodeVariables(config).Dump());
  Messages::Send(EventName::UIHome::SetTurnOnTeamSCClientConfig);
}

SCVersionConfig CachePvp::sCVersionConfig() { return StoredMessage<SCVersionConfig>(kVersionConfigKey); }
void CachePvp::sCVersionConfig(const SCVersionConfig& config) {
  Store::SetText(kVersionConfigKey, DictionaryUtils::encodeVariables(config).Dump());
}

int32_t CachePvp::myVipPoint() { return VipPoints().Get(); }
void CachePvp::myVipPoint(int32_t points) {
  VipPoints().Set(points);
  VipBonusValue::GetVipBonusValue();
  Messages::Send(EventName::ChangeProperties::ChangeVipPoint);
}

void CachePvp::RestoreVipPoints(int32_t points) {
  RestoreVip(1);
  myVipPoint(points);
  RestoreVip(0);
}

void CachePvp::myVip(int32_t level) { lastVipLevel = level; }
int32_t CachePvp::myVip() {
  int32_t level = GetVipFromVipPoint(myVipPoint());
  int32_t previous = std::exchange(lastVipLevel, level);  // first, since recomputing the bonuses asks again
  if (previous != -1 && previous != level && RestoreVip() == 0) {
    VipBonusValue::GetVipBonusValue();
    Messages::Send(EventName::ChangeProperties::ChangeVip);
  }
  return level;
}

float CachePvp::GetWinrate() { return ZQNetExtensions::GetWinrate({.win = Win(), .lose = Lose()}); }
std::string CachePvp::GetWinrateText() { return ZQNetExtensions::GetWinrateText({.win = Win(), .lose = Lose()}); }

void CacheMatch::Destroy() { Opponent.reset(); }

Mp::Pvp::Player CachePvp::MyInfo() {
  return {.canReceiveNotify = CanReceiveNotify(),
          .code = Code(),
          .name = Name(),
          .country = Country(),
          .facebookId = FacebookId(),
          .appCenterId = GamecenterId(),
          .avatar = Avatar(),
          .win = Win(),
          .lose = Lose(),
          .playerLevel = PlayerLevel,
          .megaPlayerLevel = MegaPlayerLevel,
          .pvp2vs2PlayerLevel = PlayerLevel2vs2,
          .playerClan = PlayerClan,
          .pvP2vs2SeasonData = PvP2vs2SeasonData,
          .medal = Medal(),
          .gold = GetGold(),
          .diamond = GetGem(),
          .energy = GetEnergy(),
          .endlessValue = EndlessValue(),
          .levelValue = PvpUtil::LevelValue(),
          .ranking = Ranking(),
          .data = PlayerDataUtil::GetPlayerProfileData().ToString(),
          .vip = myVipPoint()};
}

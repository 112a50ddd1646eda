/*
 * Reads and writes the part of the online store that needs more than a plain key: the session
 * token, lists kept as JSON, the server's time and the VIP level. Most values pass straight
 * through Store, while gold, gems and energy are handed on to CacheGame. The token lives in
 * Secrets, tied to the code and device id that Store holds, so changing either of those affects
 * whether Token() still finds it.
 */
#include "game/state/cache_pvp.h"

#include <algorithm>

#include "engine/data/fields.h"
#include "engine/data/store.h"
#include "engine/device/secrets.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/state/cache_game.h"
#include "game/state/service_address.h"
#include "game/state/vip_bonus_value.h"

namespace {

// The token's name in the protected storage, and its key in the saved games of older versions.
const SavedKey kTokenKey(Owner::Account, "pvp_token"), kEndlessKey(Owner::Account, "endless_value"),
    kDeviceIdKey(Owner::Device, "pvp_deviceId"), kDataSetIndexKey(Owner::Operator, "asset_bundle_url");

SavedInt AcceptsNotifications() { return SavedInt::Plain("can_receive_notify_jorvo", 1); }

// Empty until first asked for, since 0 is a valid offset.
std::optional<double> utcOffset;
STATICS(utcOffset)

}  // namespace

std::string CachePvp::ReadText(const SavedKey& key, Text fallback) { return Store::Text(key, fallback); }
void CachePvp::WriteText(const SavedKey& key, Text value) { Store::SetText(key, value); }

CachePvp::Numbers CachePvp::ReadNumbers(const SavedKey& key, const char* fallback) try {
  // Text that doesn't parse ends in the handler, which parses the fallback instead. Nothing
  // catches an error there, so a fallback must be valid JSON for a list of numbers.
  return FromJson<Numbers>(Json::Parse(Store::Text(key, fallback)));
} catch (const DataError&) {
  return FromJson<Numbers>(Json::Parse(fallback));
}

void CachePvp::WriteNumbers(const SavedKey& key, const Numbers& value) { Store::SetText(key, WriteJson(value).Dump()); }

std::string CachePvp::DefaultServerUrl() { return Settings::Get().GameServer(); }

std::string CachePvp::assetBundleUrl() { return ServiceAddress::Get(kDataSetIndexKey, Settings::Get().DataSetIndex()); }
void CachePvp::assetBundleUrl(Text address) {
  ServiceAddress::Set(kDataSetIndexKey, address, Settings::Get().DataSetIndex());
}

std::string CachePvp::Token() {
  if (Store::Has(kTokenKey)) {
    std::string older = Store::Text(kTokenKey);
    // Moves the token out of the saved game; if that fails, the old entry stays and the next call
    // tries again.
    Token(older);
    return older;
  }
  // Stored as the code, the device id and the token, each on a line of its own.
  const std::string kept = Secrets::Get(kTokenKey), code = Code() + '\n';
  // The line break in the prefix makes the whole code count: code 12 doesn't match an entry of
  // 123.
  if (!kept.starts_with(code)) return "";
  const std::string rest = kept.substr(code.size());
  const size_t end = rest.find('\n');
  if (end == rest.npos) {  // an older version has left out the device id
    Token(rest);
    return rest;
  }
  // While no device id is saved, an entry of any device is accepted.
  const bool isOwn = deviceId().empty() || deviceId() == rest.substr(0, end);
  return isOwn ? rest.substr(end + 1) : "";
}

void CachePvp::Token(Text token) {
  // An empty token is stored without the code line, so it reads back as empty under every code.
  if (!Secrets::Set(kTokenKey, token.empty() ? "" : Code() + '\n' + deviceId() + '\n' + token)) return;
  Store::Delete(kTokenKey);
  Store::Save();  // the token is of no use without its code
}

std::string CachePvp::deviceId() { return Store::Text(kDeviceIdKey); }
void CachePvp::deviceId(Text id) {
  // Read before the id changes, because under the new id the entry would no longer match; then it
  // is written again with the new one.
  const std::string token = Token();
  Store::SetText(kDeviceIdKey, id);
  if (!token.empty()) Token(token);
}

void CachePvp::ClearMultiplayerData() {
  for (const SavedKey* key : {&kNameKey, &kCodeKey, &kFacebookIdKey}) Store::Delete(*key);
  Token("");
}

void CachePvp::ClearPlayerPref() {
  Store::DeleteAll();
  // The protected storage is separate from Store, so DeleteAll leaves the token there.
  Token("");
}

int32_t CachePvp::CanReceiveNotify() { return AcceptsNotifications().Get(); }
void CachePvp::CanReceiveNotify(int32_t isOn) { AcceptsNotifications().SetAndTell(isOn, "CanReceiveNotify"); }

int64_t CachePvp::EndlessValue() { return ParseNumber<int64_t>(Store::Text(kEndlessKey)).value_or(0); }
void CachePvp::EndlessValue(int64_t record) { Store::SetText(kEndlessKey, std::to_string(record)); }

DateTime CachePvp::dateTime() { return DateTime::Parse(timeFromServer(), kServerTimeForm).value_or(Calendar::Now()); }

double CachePvp::LocalGMT() {
  // The clock moves on between the two readings, and no time zone has seconds.
  if (!utcOffset) utcOffset = std::round((Calendar::Now() - Calendar::Utc()).totalSeconds() / 60) * 60'000;
  return *utcOffset;
}

int32_t CachePvp::GetGold() { return CacheGame::GetTotalCoin(); }
int32_t CachePvp::GetGem() { return CacheGame::GetTotalGem(); }
int32_t CachePvp::GetEnergy() { return CacheGame::GetTotalEnergy(); }
void CachePvp::SetGold(int32_t gold, Text why, Text where) { CacheGame::SetTotalCoin(gold, why, where); }
void CachePvp::SetGem(int32_t gem, Text why, Text where) { CacheGame::SetTotalGem(gem, why, where); }
void CachePvp::SetEnergy(int32_t energy, Text why, Text where) { CacheGame::SetTotalEnergy(energy, why, where); }

int32_t CachePvp::GetVipFromVipPoint(int32_t vipPoint) {
  // Counts the targets reached, equality included: with targets 10, 50 and 100, 50 points give 2.
  return int32_t(std::ranges::count_if(VipBonusValue::listTarget, [&](int32_t target) { return target <= vipPoint; }));
}

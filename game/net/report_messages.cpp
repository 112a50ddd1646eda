#include "game/net/report_messages.h"

#include <cctype>

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "game/frame/game_context.h"
#include "game/net/shop_messages.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCLocalLevelValue)

void SCLocalLevelValue::OnData() { Log::Info("SCLocalLevelValue"); }

std::string WireLanguage(std::string flagCode) {
  for (char& letter : flagCode) letter = char(std::toupper(uint8_t(letter)));
  return flagCode;
}

std::string CSLogException::CodeAndName() { return CachePvp::Code() + " - " + CachePvp::Name(); }

std::string CSLoadingTime::OwnProcessType() { return ProcessType(Device::Processor()); }

std::string CSLoadingTime::ProcessType(std::string description) {
  for (char& letter : description) letter = char(std::tolower(uint8_t(letter)));
  auto names = [&](const char* part) { return description.find(part) != description.npos; };
  return names("armv7") ? "armv7" : names("x86") ? "x86" : names("64") ? "arm64" : "unknown";
}

void CachePvp::LogIAPToServer(Text name, Text price, Text currencyCode, Text where, int32_t vipPoint, Text productID,
                              Text transactionID, Text packageName, Text purchaseToken, Text purchaseDate) {
  CSInApp{{},        name,          price,       currencyCode,  where,       vipPoint,
          productID, transactionID, packageName, purchaseToken, purchaseDate}
      .Send(true);
}

void CachePvp::LogAds(Text ads_id, Text ads_type, Text where, int32_t ads_status) {
  CSLogAds{.ads_id = ads_id, .ads_type = ads_type, .ads_status = ads_status, .where = where}.Send();
}

void CachePvp::LogEndLevel(int32_t level, int32_t status, int32_t time, int32_t typeLevel, Text stars) {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::Campaign) return;
  CSEndLevel{.level = level, .status = status, .time = time, .difficulty = typeLevel, .stars = stars}.Send();
}

void CachePvp::LogStarRateToServer(int32_t star) { CSRating{.star = star}.Send(); }
void CachePvp::ShareFacebookToServer() { CSShareFacebook().Send(); }
void CachePvp::SpinDaily() { CSDailySpin().Send(); }
void CachePvp::AchievementCompleted(Text name) { CSAchievementCompleted{.name = name}.Send(); }

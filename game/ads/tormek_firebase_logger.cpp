/*
 * Names and fills the analytics events, and sends them through LogEvent, which drops them while
 * the service is not initialised. Level events pass through LogLevelStep first; its answer decides
 * whether the saved highest level and its fail count are touched. Those two counters belong
 * together: whenever the highest level is raised, the failures start again at 0. The counters live
 * in the store under a common prefix, so they outlast the program.
 */
#include "game/ads/tormek_firebase_logger.h"

#include "engine/data/enums.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "game/frame/game_context.h"
#include "game/state/saved_key.h"

namespace {

using Logger = TormekFirebaseLogger;

// The counter's name is appended, as in "FirebaseCache_MaxLevel".
const SavedKey kCounterKey(Owner::Account, "FirebaseCache_");

// Logs "LevelStart" or "LevelCampaignExtraStart" for the step "Start". Returns whether the level counts for the highest
// level, which only ordinary levels on Normal do.
bool LogLevelStep(Logger::Text step, Logger::DifficultyLevel difficulty, int32_t level) {
  // An extra level is logged on Normal only. An ordinary level is logged on every difficulty, but
  // returns true on Normal alone: level 12 on Hard sends "LevelStart" and leaves the counters as
  // they are.
  bool normal = difficulty == Logger::DifficultyLevel::Normal, extra = GameContext::IsExtraLevel();
  if (extra && !normal) return false;
  Logger::LogEvent((extra ? "LevelCampaignExtra" : "Level") + step, {{EnumText(difficulty), level}});
  return normal && !extra;
}

// Mode and difficulty together form the parameter's name, such as "PvP_Hard", and the level is its
// value.
Analytics::Parameter ExtraGameLevel(Logger::ExtraGameMode mode, Logger::DifficultyLevel difficulty, int32_t level) {
  return {EnumText(mode) + '_' + EnumText(difficulty), level};
}

void ReachLevel(int32_t level) {
  // The fail count is about the present highest level, so it must not carry over to the new one.
  Logger::MaxLevel(level);
  Logger::MaxLevelFailCount(0);
}

}  // namespace

void TormekFirebaseLogger::LogEvent(Text name, const Analytics::Parameters& parameters) {
  if (Analytics::Initialized()) Analytics::LogEvent(name, parameters);
}

void TormekFirebaseLogger::SetUserProperty(Text name, Text value) {
  if (Analytics::Initialized()) Analytics::SetUserProperty(name, value);
}

void TormekFirebaseLogger::SetDeviceUID() {
  // The identifier arrives in a callback, so it is the state of the analytics service at that
  // moment that decides whether it is sent.
  Device::AskForIdentifier([](const std::string& identifier) { SetUserProperty("DeviceUID", identifier); });
}

// ---- levels

void TormekFirebaseLogger::LevelStart(DifficultyLevel difficultyLevel, int32_t level) {
  if (!LogLevelStep("Start", difficultyLevel, level)) return;
  // Compared before the level is raised, or else a start beyond the highest level would be logged
  // as MaxLevelStart too. With 7 saved, a start of 9 only saves 9 and clears the fail count.
  if (level == MaxLevel()) LogEvent("MaxLevelStart", {{"Normal", level}});
  if (level > MaxLevel()) ReachLevel(level);
}

void TormekFirebaseLogger::LevelFail(DifficultyLevel difficultyLevel, int32_t level) {
  // LogLevelStep has to stand first, since it also sends the event, which is due for any level.
  if (!LogLevelStep("Fail", difficultyLevel, level) || level != MaxLevel()) return;
  MaxLevelFailCount(MaxLevelFailCount() + 1);
  LogEvent("MaxLevelFail", {{"Normal", level}});
}

void TormekFirebaseLogger::LevelComplete(DifficultyLevel difficultyLevel, int32_t level) {
  if (!LogLevelStep("Complete", difficultyLevel, level) || level < MaxLevel()) return;
  // The fail count is read before ReachLevel clears it. With highest level 12 failed three times,
  // completing 12 sends 3, then saves 13 and 0. Completing 12 once more is below 13 and goes no
  // further than the ordinary event.
  LogEvent("MaxLevelComplete", {{"Normal", level}, {"MaxLevelFailCount", MaxLevelFailCount()}});
  ReachLevel(level + 1);
}

void TormekFirebaseLogger::PlayerDied(DifficultyLevel difficultyLevel, int32_t level, Text waveName) {
  LogEvent(GameContext::IsExtraLevel() ? "PlayerDiedLevelCampaignExtra" : "PlayerDied",
           {{EnumText(difficultyLevel), level}, {"Wave", waveName}});
}

void TormekFirebaseLogger::ExtraGameStart(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level) {
  LogEvent("ExtraGameStart", {ExtraGameLevel(gameMode, difficultyLevel, level)});
}

void TormekFirebaseLogger::ExtraGameFail(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level) {
  LogEvent("ExtraGameFail", {ExtraGameLevel(gameMode, difficultyLevel, level)});
}

void TormekFirebaseLogger::ExtraGameComplete(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level) {
  LogEvent("ExtraGameComplete", {ExtraGameLevel(gameMode, difficultyLevel, level)});
}

void TormekFirebaseLogger::ExtraGamePlayerDied(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level,
                                               Text waveName) {
  LogEvent("ExtraGamePlayerDied", {ExtraGameLevel(gameMode, difficultyLevel, level), {"Wave", waveName}});
}

// ---- purchases and goods

void TormekFirebaseLogger::InappPurchase(Text productName, int32_t value) {
  LogEvent("Inapp", {{"ProductName", productName}, {"Value", value}});
  // Checked before the count is raised, so FirstInapp accompanies only the first purchase counted.
  // It tells how often the player had failed the highest level by then.
  if (InAppCount() < 1) {
    LogEvent("FirstInapp", {{"ProductName", productName},
                            {"Value", std::to_string(value)},
                            {"MaxLevelFailCount", std::to_string(MaxLevelFailCount())}});
  }
  InAppCount(InAppCount() + 1);
}

void TormekFirebaseLogger::LogLuckyWhell(Text type, int32_t value) {
  LogEvent("LuckyWhell", {{"type", type}, {"value", std::to_string(value)}});
}

void TormekFirebaseLogger::LogFlow(Text event, int64_t value, Text why, Text where, Text typeCard) {
  Analytics::Parameters parameters{{"value", std::to_string(value)}, {"why", why}, {"where", where}};
  // Only card events carry the kind of card; gold and gems leave typeCard empty.
  if (event.starts_with("Card")) parameters.push_back({"typeCard", typeCard});
  LogEvent(event, parameters);
}

// ---- saved counters

void TormekFirebaseLogger::MaxLevel(int32_t level) {
  // The property is text with a prefix, "MAX_LEVEL_7" for 7, while the store keeps the bare number
  // that LevelStart and the others compare.
  SetUserProperty("MaxLevel", "MAX_LEVEL_" + std::to_string(level));
  Save("MaxLevel", level);
}

void TormekFirebaseLogger::UserID(Text code) {
  SetUserProperty("UserID", code);
  Save("UserID", code);
}

int32_t TormekFirebaseLogger::Load(Text counter) { return Store::Int(kCounterKey + counter); }
// "EMPTY" means that nothing has been saved yet, so callers must not take it for a real value.
std::string TormekFirebaseLogger::LoadString(Text counter) { return Store::Text(kCounterKey + counter, "EMPTY"); }
void TormekFirebaseLogger::Save(Text counter, int32_t value) { Store::SetInt(kCounterKey + counter, value); }
void TormekFirebaseLogger::Save(Text counter, Text value) { Store::SetText(kCounterKey + counter, value); }

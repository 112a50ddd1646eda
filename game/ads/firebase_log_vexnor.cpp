#include "game/ads/firebase_log_vexnor.h"

#include "engine/device/device.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"

static void Log(const std::string& event) { Device::Note("event " + event); }

static void LogLevel(const std::string& event) {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::Campaign) return;
  Log(event + " " + CacheGame::GetDifficultCampaign() + " " + std::to_string(CacheGame::GetCurrentLevel()));
}

void FirebaseLogVexnor::LogLevelStart() { LogLevel("LevelStart"); }
void FirebaseLogVexnor::LogLevelFail() { LogLevel("LevelFail"); }
void FirebaseLogVexnor::LogLevelComplete() { LogLevel("LevelComplete"); }

void FirebaseLogVexnor::LogLevelCompleteLv5() {
  if (CacheGame::GetCurrentLevel() == 5) Log("Gameplay_Pass_Lv5");
}

void FirebaseLogVexnor::LogLevelCompleteLv10() {
  if (CacheGame::GetCurrentLevel() == 10 && !GameContext::IsExtraLevel()) Log("Gameplay_Pass_Lv10");
}

void FirebaseLogVexnor::LogTimePlayLevel(const std::string& level, int seconds) {
  Log("TimePlayLevel " + level + " " + std::to_string(seconds));
}

void FirebaseLogVexnor::LogGoldIn(int64_t amount, const std::string& why, const std::string& where) {
  Log("GoldIn " + std::to_string(amount) + " " + why + " " + where);
}

void FirebaseLogVexnor::LogGemIn(int64_t amount, const std::string& why, const std::string& where) {
  Log("GemIn " + std::to_string(amount) + " " + why + " " + where);
}

void FirebaseLogVexnor::LogClickButton(const std::string& name) { Log("ClickBtn_" + name); }
void FirebaseLogVexnor::LogOtherEvent(const std::string& name) { Log(name); }

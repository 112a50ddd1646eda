/*
 * Turns what happens in the game into events and user properties and passes them to
 * TormekFirebaseLogger. Level starts, fails, completions and deaths go out only in the campaign,
 * with the difficulty and level attached. Changes of goods arrive through a listener on
 * StateChange::Told, the rest through direct calls. The mode, level and difficulty are read from
 * GameContext and CacheGame at the time of the call, so call these methods while both still
 * describe the level that is meant.
 */
#include "game/ads/firebase_log_vexnor.h"

#include "engine/data/store.h"
#include "game/ads/tormek_firebase_logger.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"
#include "game/state/saved_key.h"
#include "game/state/state_change.h"

namespace {

bool InCampaign() { return GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign; }

// Reads the saved campaign difficulty, so it is meaningful only after an InCampaign test. A text
// that matches none of the three gives Other.
TormekFirebaseLogger::DifficultyLevel FormatModePlayingSevin() {
  using enum TormekFirebaseLogger::DifficultyLevel;
  std::string difficulty = CacheGame::GetDifficultCampaign();
  if (difficulty == GameContext::DIFFICULT_NOMAL) return Normal;
  if (difficulty == GameContext::DIFFICULT_HARD) return Hard;
  return difficulty == GameContext::DIFFICULT_HELL ? Hardest : Other;
}

// The tutorial takes precedence over the mode. Level "7" stays "7" in the campaign and becomes
// "000" in other modes.
std::string FormatLevelName(const std::string& level) {
  if (GameContext::inSceneTutorial()) return "Tutorial";
  return InCampaign() ? level : "000";
}

void LogChangedGoods() {
  StateChange::Told.Add([](const StateChange& change) {
    // A change without a `counted` name is not meant for analytics.
    if (change.counted.empty()) return;
    // Signed, so one event covers gains and losses: from 100 to 70 gives -30.
    int64_t difference = change.now.Int() - change.before.Int();
    TormekFirebaseLogger::LogFlow(change.counted, difference, change.why, change.where, change.card);
  });
}
// Registers the listener at start, so the code that changes goods needs no call to this class.
AT_START(LogChangedGoods)

}  // namespace

void FirebaseLogVexnor::LogLevelStart() {
  if (InCampaign()) TormekFirebaseLogger::LevelStart(FormatModePlayingSevin(), CacheGame::GetCurrentLevel());
}

void FirebaseLogVexnor::LogLevelFail() {
  if (InCampaign()) TormekFirebaseLogger::LevelFail(FormatModePlayingSevin(), CacheGame::GetCurrentLevel());
}

void FirebaseLogVexnor::LogLevelComplete() {
  if (InCampaign()) TormekFirebaseLogger::LevelComplete(FormatModePlayingSevin(), CacheGame::GetCurrentLevel());
}

void FirebaseLogVexnor::LogUserDead(Text waveName) {
  if (InCampaign()) TormekFirebaseLogger::PlayerDied(FormatModePlayingSevin(), CacheGame::GetCurrentLevel(), waveName);
}

// Compares only the level number, so the same event is sent for each difficulty.
void FirebaseLogVexnor::LogLevelCompleteLv5() {
  if (CacheGame::GetCurrentLevel() == 5) LogOtherEvent("Gameplay_Pass_Lv5");
}

// Extra levels have numbers of their own that may also be 10, so they are excluded here.
void FirebaseLogVexnor::LogLevelCompleteLv10() {
  if (CacheGame::GetCurrentLevel() == 10 && !GameContext::IsExtraLevel()) LogOtherEvent("Gameplay_Pass_Lv10");
}

// Extra levels get an event name of their own, which keeps their times apart from the regular
// ones. The level goes through FormatLevelName, so outside the campaign and the tutorial it is
// sent as "000".
void FirebaseLogVexnor::LogTimePlayLevel(Text level, int seconds) {
  TormekFirebaseLogger::LogEvent(GameContext::IsExtraLevel() ? "TimePlayLevelCampaignExtra" : "TimePlayLevel",
                                 {{"Level", FormatLevelName(level)}, {"Time", seconds}});
}

void FirebaseLogVexnor::LogInappPurchase(Text productName, int32_t value) {
  // Older versions saved only a flag; whoever bought under them gets no event for a first purchase.
  static const SavedKey kBoughtKey(Owner::Account, "FirstInappTormek");
  bool boughtBefore = Store::Int(kBoughtKey) > 0;
  // Must come before InappPurchase. A saved flag of 1 with a count of 0 sets the count to 1, so
  // this purchase follows an earlier one; a count above 0 is left alone.
  if (boughtBefore && TormekFirebaseLogger::InAppCount() == 0) TormekFirebaseLogger::InAppCount(1);
  TormekFirebaseLogger::InappPurchase(productName, value);
}

void FirebaseLogVexnor::LogGoldIn(int64_t value, Text why, Text where) {
  TormekFirebaseLogger::LogGoldIn(value, why, where);
}

void FirebaseLogVexnor::LogGoldOut(int64_t value, Text why, Text where) {
  TormekFirebaseLogger::LogGoldOut(value, why, where);
}

void FirebaseLogVexnor::LogGemIn(int64_t value, Text why, Text where) {
  TormekFirebaseLogger::LogGemIn(value, why, where);
}

void FirebaseLogVexnor::LogGemOut(int64_t value, Text why, Text where) {
  TormekFirebaseLogger::LogGemOut(value, why, where);
}

void FirebaseLogVexnor::LogCardIn(int64_t value, Text why, Text where, Text typeCard) {
  TormekFirebaseLogger::LogCardIn(value, why, where, typeCard);
}

void FirebaseLogVexnor::LogCardOut(int64_t value, Text why, Text where, Text typeCard) {
  TormekFirebaseLogger::LogCardOut(value, why, where, typeCard);
}

// The button's name becomes part of the event's name, so "Shop" is sent as "ClickBtn_Shop" with no
// parameters.
void FirebaseLogVexnor::LogClickButton(Text nameButton) { LogOtherEvent("ClickBtn_" + nameButton); }
void FirebaseLogVexnor::LogOtherEvent(Text eventName) { TormekFirebaseLogger::LogEvent(eventName); }

void FirebaseLogVexnor::LogShowIntertitialStatus(Text status) {
  TormekFirebaseLogger::LogEvent(EVENT_INTERTITIAL_STATUS, {{PARAM_INTERTITIAL_STATUS, status}});
}

// The time is sent as the text it is given, while LogTimePlayLevel sends a number.
void FirebaseLogVexnor::LogTimeLoadAssetBundle(Text time) {
  TormekFirebaseLogger::LogEvent("TimeLoadAssetBundle", {{"Time", time}});
}

void FirebaseLogVexnor::LogEvent(Text, const Analytics::Parameters&) {
  int32_t current = CacheGame::GetCurrentLevel(), highest = CacheGame::GetMaxLevel3Difficult();
  TormekFirebaseLogger::SetUserProperty(PROPERTY_CURRENT_USER_STATUS, "COMPLETE_LEVEL_" + std::to_string(current));
  // Only the second property is held back; the first is already set. If TOTAL_LEVEL were 30, a
  // highest level of 31 would still be sent and 32 would not.
  if (highest > GameContext::TOTAL_LEVEL + 1) return;
  TormekFirebaseLogger::SetUserProperty(PROPERTY_MAX_LEVEL_STATUS, "MAX_LEVEL_" + std::to_string(highest));
}

// Three modes share the name "pvp", so analytics cannot tell them apart by it. A mode without a
// case here falls to "unknow".
std::string FirebaseLogVexnor::FormatModePlaying(Text typeDifficult) {
  using enum GameContext::ModeGamePlay;
  switch (GameContext::modeGamePlay) {
    case Campaign: return typeDifficult;
    case EndLess: return "EndLess";
    case pvp:
    case Tournament:
    case PVP2vs2: return "pvp";
    case TryPlane: return "TryPlane";
    default: return "unknow";
  }
}

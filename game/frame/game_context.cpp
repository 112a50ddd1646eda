/*
 * Answers questions about the shared game state: it compares the active scene with the tutorial's
 * levels, groups digits, and builds service addresses from the current Settings.
 */
#include "game/frame/game_context.h"

#include <algorithm>

#include "engine/object/scene.h"
#include "game/frame/settings.h"

bool GameContext::inSceneTutorial() {
  static const char* const kLevels[] = {"LevelTutorial",  "LevelTutorial1", "LevelTutorial2",
                                        "LevelTutorial3", "LevelTutorial4", "LevelTutorial5"};
  return std::ranges::find(kLevels, Scenes::ActiveName()) != std::end(kLevels);
}

std::string GameContext::FormatNumber(int64_t number) {
  std::string text = std::to_string(number);
  // Works from the right, so that an insertion doesn't shift the places still to come. The
  // comparison keeps a dot from following the minus sign: -123456 gets one at place 4 and stops at
  // place 1, giving "-123.456".
  for (int place = int(text.size()) - 3; place > (number < 0); place -= 3) text.insert(size_t(place), 1, '.');
  return text;
}

std::string GameContext::TORMEK_URL_GIFTCODE_DF() { return Settings::Get().server + ":8686/tormek-backend"; }
std::string GameContext::TORMEK_URL_ASSET_BUNDLE_DF() { return Settings::Get().storage; }
std::string GameContext::TORMEK_URL_OFFERWALL_DF() {
  return Settings::Get().server + ":9090/gamebackend-restapi/v1/rest";
}

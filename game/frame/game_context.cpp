#include "game/frame/game_context.h"

#include <algorithm>

#include "engine/object/scene.h"

bool GameContext::inSceneTutorial() {
  static const char* const kLevels[] = {"LevelTutorial",  "LevelTutorial1", "LevelTutorial2",
                                        "LevelTutorial3", "LevelTutorial4", "LevelTutorial5"};
  return std::ranges::find(kLevels, Scenes::ActiveName()) != std::end(kLevels);
}

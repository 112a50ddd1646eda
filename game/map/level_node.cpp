#include "game/map/level_node.h"

#include "game/locale/script_localization.h"
#include "game/map/difficulty.h"
#include "game/state/cache_game.h"

COMPONENT(LevelNode)

void LevelNode::SetLevel(int32_t level) {
  const Difficulty& difficulty = Difficulty::Chosen();
  bool reached = level <= difficulty.HighestOpen();
  levelObject->SetLevel(level);
  lineRenderer->object().SetActive(reached);
  lineAhead->object().SetActive(!reached);
  lineRenderer->colour = difficulty.line;
  cloud->tint = difficulty.cloud;
  if (levelExtra) levelExtra->SetLevel(level);
  if (lWorld) {
    std::string world = std::to_string(CacheGame::WorldOf(level));
    lWorld->SetText(ScriptLocalization::world() + " " + world);
    lWorldName->SetTerm("world_name_" + world);
  }
}

#include "game/start/direct_start.h"

#include <charconv>

#include "engine/data/content.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"

void SelectLevelOfScene(const std::string& scene) {
  constexpr std::string_view kPrefix = "Level";
  if (scene == "LevelSummer") GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  if (scene.starts_with("LevelBoss")) GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarBoss;
  if (scene.starts_with("LevelCollection")) GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarCollection;
  if (!scene.starts_with(kPrefix)) return;
  int32_t level = 0;
  std::string_view suffix = std::from_chars(scene.data() + kPrefix.size(), scene.data() + scene.size(), level).ptr;
  if (level < 1) return;
  CacheGame::SetCurrentLevel(level);
  if (suffix == "Ex") GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Extra;
}

bool AddSamplesFor(const std::string& scene) {
  const std::string file = "/scenes/" + scene + ".json", path = Content::Find("samples" + file);
  if (path.empty()) return false;
  Content::AddFolder(path.substr(0, path.size() - file.size()));
  return true;
}

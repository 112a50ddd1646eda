#include "game/map/spare/get_list_level.h"

#include <algorithm>

#include "game/map/difficulty.h"
#include "game/state/cache_game.h"

COMPONENT(GetListLevel)

void GetListLevel::OnCreated() {
  ScrollTo(Difficulty::Chosen().HighestOpen());
  for (SceneObject* slot : listLevel->children()) {
    if (Ref<UISprite> marker = slot->Get<UISprite>()) marker->SetEnabled(false);
    listLevelItemObj.push_back(Instantiate(levelItem, slot)->Get<LevelItemObj>());
  }
  ChangeDataFollowDifficult();
}

void GetListLevel::ChangeDataFollowDifficult() {
  for (int32_t level = 1; Ref<LevelItemObj> icon : listLevelItemObj) {
    icon->SetLevel(level);
    icon->object().SetName("LevelIns " + std::to_string(level++));
  }
}

void GetListLevel::SetScrollBarBySceneFrom() {
  int32_t played = CacheGame::GetCurrentLevel();
  bool fromHome = GameContext::typeShowBarFromScene == GameContext::TypeShowBarFromScene::Home;
  ScrollTo(fromHome || played < 1 ? Difficulty::Chosen().HighestOpen() : played);
}

void GetListLevel::ScrollTo(int32_t level) {
  struct Stop {
    int32_t upToLevel;
    float value;
  };
  constexpr Stop kStops[] = {{4, 1},           {8, 0.9239663f},  {12, 0.8362192f}, {16, 0.7462564f}, {20, 0.6681119f},
                             {23, 0.592087f},  {26, 0.5229135f}, {30, 0.4396975f}, {33, 0.3658711f}, {37, 0.2831288f},
                             {40, 0.2092554f}, {43, 0.142517f},  {46, 0.07668328f}};
  const Stop* stop = std::ranges::lower_bound(kStops, level, {}, &Stop::upToLevel);
  scrollBar->SetValue(stop == std::end(kStops) ? 0 : stop->value);
}

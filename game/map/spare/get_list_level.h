#pragma once
#include "engine/object/template.h"
#include "engine/ui/scroll_view.h"
#include "game/map/level_item_obj.h"

// The older form of the map: one level icon below each child of `listLevel`, none recycled, and a fixed table of scroll
// positions. No scene of the game has it at present.
class GetListLevel : public Behaviour {
 public:
  // Redraws the icons for the chosen difficulty.
  void ChangeDataFollowDifficult();
  // Scrolls to the level last played, or to the highest open one for a player who comes from the home screen.
  void SetScrollBarBySceneFrom();

  void OnCreated() override;

 private:
  void ScrollTo(int32_t level);

  Ref<SceneObject> listLevel;
  Template levelItem;
  Ref<ScrollBar> scrollBar;
  std::vector<Ref<LevelItemObj>> listLevelItemObj;

  FIELDS(listLevel, levelItem, scrollBar)
  OPERATIONS(ChangeDataFollowDifficult, SetScrollBarBySceneFrom)
};

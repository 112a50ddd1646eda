#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// A row of tabs, each with a panel of its own.
class WarTabs : public Behaviour {
 public:
  static constexpr const char *TAB_ACTIVE = "2vs2_list_tab_1", *TAB_DEACTIVE = "2vs2_list_tab_0";

  // Opens a tab, from 0. Returns false if it is open already.
  bool Select(int32_t tab);
  // Lets the next Select open any tab.
  void Reset() { tab_ = -1; }
  int32_t tab() const { return tab_; }

 private:
  int32_t tab_ = -1;
  std::vector<Ref<UISprite>> buttons;
  std::vector<Ref<SceneObject>> panels;

  FIELDS(buttons, panels)
};

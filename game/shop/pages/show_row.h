#pragma once
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"

// Shows an offer that is sold only once in its page's list, or takes it out. The rows below it make room or move up.
inline void ShowRow(SceneObject& row, ScrollView& list, bool isShown) {
  if (row.active() == isShown) return;
  row.SetActive(isShown);
  row.parent()->Get<Grid>()->Reposition();
  list.ResetPosition();
}

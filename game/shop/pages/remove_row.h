#pragma once
#include "engine/ui/grid.h"
#include "engine/ui/scroll_view.h"

// Takes an offer that is sold only once out of its page's list. The rows below it move up.
inline void RemoveRow(SceneObject& row, ScrollView& list) {
  if (!row.active()) return;
  row.SetActive(false);
  row.parent()->Get<Grid>()->Reposition();
  list.ResetPosition();
}

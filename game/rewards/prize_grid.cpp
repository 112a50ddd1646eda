#include "game/rewards/prize_grid.h"

void PrizeGrid::Open(const std::string& titleTerm) {
  object().SetActive(true);
  title->SetTerm(titleTerm);
  for (SceneObject* cell : listElementsTrans->children()) cell->SetActive(false);
  shown_ = 0;
}

Ref<ElementItemInfo> PrizeGrid::AddCell() {
  constexpr int kColumns = 6;
  constexpr float kMargins = 146;  // the title above the cells, and the space below them
  if (shown_ == listElementsTrans->childCount()) Instantiate(elementPrefab, listElementsTrans);
  Ref<SceneObject> cell = listElementsTrans->child(shown_);
  const auto column = float(shown_ % kColumns), row = float(shown_ / kColumns);
  ++shown_;
  cell->SetLocalPosition({(column - 2.5f) * offsetX, (1.5f - row) * offsetY});
  cell->SetActive(true);
  frame->SetHeight(kMargins + (row + 1) * offsetY);
  return cell->Get<ElementItemInfo>();
}

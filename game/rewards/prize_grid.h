#pragma once
#include "engine/object/template.h"
#include "game/popups/element_item_info.h"

// The base of the popups that list what a box can hold: a grid six cells wide, in a frame that takes its height.
class PrizeGrid : public Behaviour {
 public:
  void OnClickClosePanel() { object().SetActive(false); }

  FIELDS(elementPrefab, listElementsTrans, frame, title, offsetX, offsetY)
  OPERATIONS(OnClickClosePanel)

 protected:
  // Shows the popup with an empty grid.
  void Open(const std::string& titleTerm);
  // Shows the next cell. Cells are made on first use and then kept.
  Ref<ElementItemInfo> AddCell();

 private:
  Template elementPrefab;
  Ref<SceneObject> listElementsTrans;
  Ref<Widget> frame;
  Ref<Label> title;
  float offsetX = 104, offsetY = 110;
  int shown_ = 0;
};

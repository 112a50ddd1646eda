#pragma once
#include "engine/object/event.h"

// Puts its object's children in rows of equal cells, the first one at the object itself.
class Grid : public Behaviour {
 public:
  Vec2 cell{100, 100};
  int columns = 0;         // cells in a row; 0 puts all in one row
  bool downwards = false;  // fills columns instead of rows
  bool centered = false;   // centres each row on the object
  bool inactiveToo = false;
  Event<> onReposition;
  FIELDS(cell, columns, downwards, centered, inactiveToo, onReposition)

  void Reposition();
  // Repositions in the next frame, after all children have been added and removed.
  void RepositionSoon() { due_ = true; }
  OPERATIONS(Reposition, RepositionSoon)

  void OnFirstFrame() override { Reposition(); }
  void OnFrame() override;

 protected:
  std::vector<SceneObject*> Items() const;
  virtual void Arrange(const std::vector<SceneObject*>& items);

 private:
  bool due_ = false;
};

// A grid whose rows and columns are sized to their contents; its upper left corner, or the middle of its upper edge if
// it is centred, lies on the object.
class TableLayout : public Grid {
 public:
  Vec2 padding;  // around each cell
  FIELDS_AND(Grid, padding)

 protected:
  void Arrange(const std::vector<SceneObject*>& items) override;
};

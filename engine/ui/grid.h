#pragma once
#include "engine/object/event.h"

// Puts its object's children in rows of equal cells, the first one at the object itself.
class Grid : public Behaviour {
 public:
  Vec2 cell{100, 100};
  int columns = 0;         // then a new row begins; 0 is one endless row
  bool downwards = false;  // fills columns instead, so many cells high
  bool centered = false;   // each row around the object instead of to its right
  bool inactiveToo = false;
  Event<> onReposition;
  FIELDS(cell, columns, downwards, centered, inactiveToo, onReposition)

  void Reposition();
  // In the next frame, when all that comes and goes in this one is known.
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

// The same with rows as high and columns as wide as what stands in them; the upper left corner lies on the object.
class Table : public Grid {
 public:
  Vec2 padding;  // around each cell
  FIELDS_AND(Grid, padding)

 protected:
  void Arrange(const std::vector<SceneObject*>& items) override;
};

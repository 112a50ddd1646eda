#pragma once
#include <vector>

#include "engine/ui/widget.h"

// A still picture of a boss, fitted into this widget. It draws the sprites of the boss's own template, so a boss needs
// no second drawing, and showing another one creates no objects in the scene.
class BossPortrait : public Widget {
 public:
  // The boss by its name in content/templates/bosses; an unknown one shows nothing.
  void SetBoss(const std::string& name);

 protected:
  void Show(Canvas& canvas, Colour colour) override;

 private:
  struct Part {
    const Picture* picture;
    Transform place;  // in the space of the boss
    Rect area;
    std::pair<int, int> order;
  };

  void AddParts(const SceneObject& object);

  std::vector<Part> parts_;  // from back to front
  Rect extent_;
};

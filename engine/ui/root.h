#pragma once
#include "engine/ui/panel.h"

// The root of all UI. Its children are measured in screen units, 100 to a world unit. Layouts are made for 720 x 1280
// with the origin in the middle; taller screens add height, wider ones add width.
class UIRoot : public Panel {
 public:
  static constexpr Vec2 kDesign{720, 1280};

  // The screen in units.
  static Vec2 Size();
  // How much larger the screen is than 720 x 1280.
  static Vec2 Added() { return Size() - kDesign; }

  void OnCreated() override;
};

// Keeps an element at its distance from an edge or corner of the screen, whatever the screen's shape: its place in the
// layout is meant for 720 x 1280.
class Anchor : public Behaviour {
 public:
  Vec2 edge;     // 1, 1 is the upper right corner, 0, -1 the lower edge; world objects use 0.01, 0.01
  Vec2 stretch;  // how much of the added width and height its widget, or its panel's clip region, takes
  FIELDS(edge, stretch)

  void OnEnabled() override { Follow(); }
  void OnFrame() override { Follow(); }

 private:
  void Follow();

  Vec2 followed_;  // the value of UIRoot::Added() when it was last placed
};

// Scales up an object that was laid out for 720 x 1280 until it fills the screen.
class Cover : public Behaviour {
 public:
  void OnCreated() override { own_ = object().localScale(); }
  void OnEnabled() override { Fill(); }
  void OnFrame() override { Fill(); }

 private:
  void Fill();

  Vec2 own_;
};

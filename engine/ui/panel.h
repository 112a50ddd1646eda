#pragma once
#include <optional>

#include "engine/draw/visual.h"

class Widget;

// What dims or fades all widgets below it: panels and widgets themselves.
class Shading {
 public:
  // The share of each colour, and of the opacity, that is left.
  virtual Colour shade() const = 0;
  float shownAlpha() const { return shade().a; }

  // The nearest one, from this object upwards.
  static Ref<Shading> Over(Ref<SceneObject> object);

 protected:
  ~Shading() = default;
};

// A rectangle by its middle and size. In data: [x, y, width, height].
struct Region {
  float x = 0, y = 0, width = 0, height = 0;

  bool operator==(const Region&) const = default;
  void ReadJson(const Json& json);
};

// A layer of the screen: all widgets below its object are drawn together, in front of panels whose depth and order add
// up to less. It may show only what lies inside its clip region.
class Panel : public Behaviour, public Layer, public Shading {
 public:
  int depth() const { return depth_; }
  void SetDepth(int depth) { depth_ = depth; }
  // Lifts it like its depth does.
  int order() const { return order_; }
  void SetOrder(int order) { order_ = order; }

  float alpha = 1;
  Colour shade() const override;

  // In units of its object. The offset moves the region; a scroll view keeps it opposite to its own movement, so that
  // the window stands still while the content moves. Without width there is no clipping.
  Region clipRegion;
  Vec2 clipOffset;

  // The window as it lies in the world, narrowed by that of a panel above. None where nothing is clipped.
  std::optional<Rect> Window() const;
  // The window in units of its object; the whole screen where nothing is clipped.
  Rect View() const;

  // By geometry alone: hidden and transparent widgets count too.
  bool Shows(const Widget& widget) const;
  bool Shows(Vec2 worldPoint) const;

  int drawingOrder() const override { return Visual::kPanels + depth_ + order_; }

  void OnEnabled() override { OnParentChanged(); }
  void OnParentChanged() override;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("depth", self.depth_);
    visit("order", self.order_);
    visit("alpha", self.alpha);
    visit("clipRegion", self.clipRegion);
    visit("clipOffset", self.clipOffset);
  }

 private:
  int depth_ = 0, order_ = 0;
  Ref<Shading> above_;
  Ref<Panel> panelAbove_;
};

// Through which view one sees an object: that of panels, or the main camera's.
View ViewOf(const SceneObject& object);

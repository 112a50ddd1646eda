#pragma once
#include <optional>

#include "engine/draw/visual.h"

class Widget;

// The interface of what dims or fades all widgets below it: panels and widgets.
class Shading {
 public:
  // The colour and opacity by which descendants are multiplied.
  virtual Colour shade() const = 0;
  float shownAlpha() const { return shade().a; }

  // The nearest Shading on this object or its ancestors.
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
  // Is added to the depth when panels are sorted.
  int order() const { return order_; }
  void SetOrder(int order) { order_ = order; }

  float alpha = 1;
  Colour shade() const override;

  // In units of its object. The offset moves the region; a scroll view keeps it opposite to its own movement, so that
  // the window stands still while the content moves. Without width there is no clipping.
  Region clipRegion;
  Vec2 clipOffset;

  // The clip rectangle in world units, intersected with those of ancestor panels. Nothing when there is no clipping.
  std::optional<Rect> Window() const;
  // The clip rectangle in the object's units; the whole screen when there is no clipping.
  Rect View() const;

  // Whether a widget overlaps the clip rectangle, even if it is hidden or transparent.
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

// The view in which an object is drawn: that of the panels, or the main camera's.
View ViewOf(const SceneObject& object);

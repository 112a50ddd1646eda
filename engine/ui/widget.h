#pragma once
#include <array>

#include "engine/draw/tinted.h"
#include "engine/draw/visual.h"
#include "engine/ui/panel.h"

// A UI element: a rectangle around its object. Subclasses draw a picture or a text; a plain widget is invisible, and
// gives a button its area or fades its descendants. Lengths are in the object's units, which are screen units below a
// UIRoot.
class Widget : public Visual, public Tinted, public Shading {
 public:
  virtual Vec2 size() const { return size_; }
  virtual void SetSize(Vec2 size) { size_ = size; }
  float width() const { return size().x; }
  float height() const { return size().y; }
  void SetWidth(float width) { SetSize({width, height()}); }
  void SetHeight(float height) { SetSize({width(), height}); }

  // Which point of its area lies on the object: 0, 0 is the lower left corner, 1, 1 the upper right one.
  Vec2 pivot() const { return pivot_; }
  void SetPivot(Vec2 pivot) { pivot_ = pivot; }

  Colour colour() const override { return colour_; }
  void SetColour(Colour colour) override { colour_ = colour; }
  float alpha() const { return colour_.a; }
  void SetAlpha(float alpha) { colour_.a = alpha; }
  Colour shade() const override;

  // A tint for the button state, multiplied onto this widget and its descendants.
  void SetStateColour(Colour colour) { stateColour_ = colour; }

  Rect Area() const;
  // The corners in the world, clockwise from the lower left one.
  std::array<Vec2, 4> WorldCorners() const;
  Rect WorldArea() const { return object().world().Around(Area()); }
  // Grows a bounding box, in the given space, by the widgets on an object and its descendants; optionally inactive ones
  // too.
  static void AddAreas(const SceneObject& object, const Transform& space, std::optional<Rect>& area,
                       bool inactive = false);

  Ref<Panel> panel() const { return panel_; }

  void OnEnabled() override { FindPanel(); }
  void OnParentChanged() override { FindPanel(); }
  void Draw(Canvas& canvas) final;
  Rect Bounds() const override { return WorldArea(); }

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    visit("size", self.size_);
    visit("pivot", self.pivot_);
    visit("colour", self.colour_);
    Visual::EachField(self, visit);
  }

 protected:
  // Draws the widget in this colour, clipped by its panel.
  virtual void Show(Canvas& canvas, Colour colour) {}

  Vec2 size_;

 private:
  void FindPanel();

  Vec2 pivot_{0.5f, 0.5f};
  Colour colour_, stateColour_;
  Ref<Panel> panel_;
  Ref<Shading> above_;
};

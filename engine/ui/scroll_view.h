#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

class ScrollBar;

// A window on something larger, which a finger moves. It sits on the object of the panel whose clip region is the
// window; all widgets below are its content. The object itself moves, and the region's offset keeps the window in
// place. It glides on when the finger lets go, and comes back when it was pulled beyond an end. Real time moves it, so
// it also works while the game stands still.
class ScrollView : public TouchArea {
 public:
  // Units of its object a second; zero when it rests.
  Vec2 currentMomentum() const { return momentum_; }

  // What the content covers, in units of its object.
  Rect bounds() const;
  // The share that lies before the window: 0, 0 at the left upper end, 1, 1 at the right lower one.
  Vec2 dragAmount() const;
  void SetDragAmount(Vec2 amount, bool updateBars = true);
  // Back to its start, at rest.
  void ResetPosition();
  void MoveBy(Vec2 way);
  // Glides until the object lies in the middle of the window, as near as the ends allow.
  void CenterOn(Ref<SceneObject> object);
  // Follows a change of its content at once.
  void UpdateScrollbars();

  bool horizontal = false, vertical = true;
  bool snaps = false;        // comes to rest with a child of its first child in the middle
  bool alwaysMoves = false;  // also when all of the content fits
  Ref<ScrollBar> verticalBar, horizontalBar;
  Event<> onRest;  // it moved and has come to rest

  FIELDS_AND(TouchArea, horizontal, vertical, snaps, alwaysMoves, verticalBar, horizontalBar, onRest)
  OPERATIONS(ResetPosition, UpdateScrollbars)

  Rect Area() const override;
  bool Drags() const override;
  void Press(const Finger& finger) override;
  void Drag(const Finger& finger) override;
  void Release(const Finger& finger) override;

  void OnEnabled() override;
  void OnFirstFrame() override { UpdateScrollbars(); }
  void OnFrame() override;
  void OnDisabled() override;

 private:
  Panel& panel() const;
  // How far the content has to move until no end lies inside the window.
  Vec2 WayBack() const;
  void Glide(float seconds);
  void SnapToChild();

  Vec2 momentum_, dragged_;
  bool held_ = false;
  bool gliding_ = false;
  bool aimed_ = false;  // glides towards a target
  Vec2 aim_;            // the object's place there
};

// Shows which part of a scroll view's content is in the window, and moves it when dragged. The value runs from 0 at the
// start to 1 at the end.
class ScrollBar : public TouchArea {
 public:
  float value() const { return value_; }
  void SetValue(float value);
  // The share of the content that the window shows.
  float barSize() const { return barSize_; }

  Ref<Widget> bar;  // changes its length and place within the widget of the scroll bar
  Event<float> onChange;
  FIELDS_AND(TouchArea, bar, onChange)
  OPERATIONS(SetValue)

  bool Drags() const override { return true; }
  void Drag(const Finger& finger) override;

 private:
  friend class ScrollView;
  void Follow(ScrollView& view, float value, float size);
  void Place();
  bool Upright() const;

  Ref<ScrollView> view_;
  float value_ = 0, barSize_ = 1;
};

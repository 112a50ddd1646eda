#pragma once
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

class ScrollBar;

// A scrolling view. It sits on the object of a panel, whose clip region is the window; all widgets below it are the
// content, or the one that `content` names. The object itself moves, and the clip offset keeps the window in place. It
// keeps its momentum when the finger lifts, and springs back from beyond an end. It runs in real time, so it also works
// while the game is paused.
class ScrollView : public TouchArea {
 public:
  // In the object's units per second; zero at rest.
  Vec2 currentMomentum() const { return momentum_; }

  // What the content covers, in units of its object.
  Rect bounds() const;
  // The scroll position: 0, 0 at the upper left end, 1, 1 at the lower right one.
  Vec2 dragAmount() const;
  void SetDragAmount(Vec2 amount, bool updateBars = true);
  // Jumps back to the start and stops.
  void ResetPosition();
  void MoveBy(Vec2 way);
  // Glides this far, or until an end is reached. A tap meanwhile presses nothing; only a drag ends the glide. A higher
  // rate is faster: at 10, a way of 100 takes half a second.
  void GlideBy(Vec2 way, float rate);
  // Glides until the object lies in the middle of the window, as near as the ends allow.
  void CenterOn(Ref<SceneObject> object);
  // Updates the scroll bars at once after the content has changed.
  void UpdateScrollbars();

  bool horizontal = false, vertical = true;
  bool snaps = false;        // stops with one of its first child's children centred
  bool alwaysMoves = false;  // can be dragged even when all content fits
  Ref<Widget> content;       // a single widget that covers all there is to scroll through
  Ref<ScrollBar> verticalBar, horizontalBar;
  Event<> onRest;  // raised when scrolling stops

  FIELDS_AND(TouchArea, horizontal, vertical, snaps, alwaysMoves, content, verticalBar, horizontalBar, onRest)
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
  bool aimed_ = false;  // gliding to a target
  Vec2 left_;           // the way to that target, and how fast it goes
  float rate_ = 0;
};

// Shows which part of a scroll view's content is in the window, and moves it when dragged. The value runs from 0 at the
// start to 1 at the end.
class ScrollBar : public TouchArea {
 public:
  float value() const { return value_; }
  void SetValue(float value);
  // The fraction of the content that the window shows.
  float barSize() const { return barSize_; }

  Ref<Widget> bar;  // the thumb, which is sized and moved inside the scroll bar's widget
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

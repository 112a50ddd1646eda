/*
 * Scrolls by moving the panel's object while shifting its clip offset the other way; MoveBy does
 * both. While a finger is down, Drag moves the content and OnFrame averages its speed. After
 * Release, Glide goes on from that momentum, pulls back to an end or heads for a target set by
 * GlideBy. View and bars update each other: Follow hands a position to a bar, SetValue hands one
 * to the view.
 */
#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/time/time.h"
#include "engine/ui/panel.h"
#include "engine/ui/widget.h"

COMPONENT(ScrollView)
COMPONENT(ScrollBar)

namespace {

constexpr float kFriction = 3.2f;   // exponential decay rate of the momentum, per second
constexpr float kPull = 14;         // exponential rate of springing back from beyond an end
constexpr float kSlowest = 12;      // units a second; below this speed scrolling stops
constexpr float kBeyondEnd = 0.4f;  // the fraction of a drag that applies beyond an end

// How far the content must move along one axis to fill the window. Content that fits is aligned with the start.
float Back(float low, float high, float windowLow, float windowHigh, bool startsHigh) {
  // Half a unit of tolerance keeps rounding from making content that fits scrollable. Vertical
  // content starts at its high end, as y points up.
  if (high - low <= windowHigh - windowLow + 0.5f) return startsHigh ? windowHigh - high : windowLow - low;
  return low > windowLow ? windowLow - low : high < windowHigh ? windowHigh - high : 0;
}

}  // namespace

Panel& ScrollView::panel() const { return *object().Get<Panel>(); }

Rect ScrollView::bounds() const {
  if (content) {
    std::array<Vec2, 4> corners = content->WorldCorners();
    Vec2 low = object().world().PointBack(corners[0]);
    return Rect{low, low}.With(object().world().PointBack(corners[2]));
  }
  std::optional<Rect> area;
  for (const SceneObject* child : object().children()) Widget::AddAreas(*child, object().world(), area);
  return area.value_or(Rect{});
}

Rect ScrollView::Area() const { return panel().View(); }

bool ScrollView::Drags() const {
  if (alwaysMoves) return true;
  Vec2 content = bounds().Size(), window = panel().View().Size();
  return (horizontal && content.x > window.x + 0.5f) || (vertical && content.y > window.y + 0.5f);
}

void ScrollView::MoveBy(Vec2 way) {
  Vec2 scale = object().localScale();
  // The way is in the object's own units: the position lies in its parent's and needs the scale,
  // the clip offset does not. Changing one without the other would make the window wander.
  object().SetLocalPosition(object().localPosition() + way * scale);
  panel().clipOffset = panel().clipOffset - way;
}

Vec2 ScrollView::WayBack() const {
  Rect content = bounds(), window = panel().View();
  return {horizontal ? Back(content.low.x, content.high.x, window.low.x, window.high.x, false) : 0,
          vertical ? Back(content.low.y, content.high.y, window.low.y, window.high.y, true) : 0};
}

Vec2 ScrollView::dragAmount() const {
  Rect content = bounds(), window = panel().View();
  Vec2 hidden = content.Size() - window.Size();
  return {hidden.x > 0.5f ? std::clamp((window.low.x - content.low.x) / hidden.x, 0.f, 1.f) : 0,
          hidden.y > 0.5f ? std::clamp((content.high.y - window.high.y) / hidden.y, 0.f, 1.f) : 0};
}

void ScrollView::SetDragAmount(Vec2 amount, bool updateBars) {
  momentum_ = {};
  gliding_ = aimed_ = false;
  Rect content = bounds(), window = panel().View();
  Vec2 hidden = content.Size() - window.Size();
  hidden = {std::max(hidden.x, 0.f), std::max(hidden.y, 0.f)};
  // Content 1000 high in a window of 400 hides 600, so an amount of 0.5 puts its top 300 above the
  // window's.
  MoveBy({horizontal ? window.low.x - hidden.x * amount.x - content.low.x : 0,
          vertical ? window.high.y + hidden.y * amount.y - content.high.y : 0});
  if (updateBars) UpdateScrollbars();
}

void ScrollView::ResetPosition() { SetDragAmount({0, 0}); }

void ScrollView::UpdateScrollbars() {
  if (!verticalBar && !horizontalBar) return;
  Vec2 content = bounds().Size(), window = panel().View().Size(), amount = dragAmount();
  if (verticalBar) verticalBar->Follow(*this, amount.y, content.y > 0 ? std::min(1.f, window.y / content.y) : 1);
  if (horizontalBar) horizontalBar->Follow(*this, amount.x, content.x > 0 ? std::min(1.f, window.x / content.x) : 1);
}

void ScrollView::GlideBy(Vec2 way, float rate) {
  way = {horizontal ? way.x : 0, vertical ? way.y : 0};
  // Keeps the ends of the content from entering the window.
  MoveBy(way);
  // Measured after a trial move that is undone next: asked for 500 with only 300 to go, WayBack
  // gives -200 and 300 are left.
  left_ = way + WayBack();
  MoveBy(-way);
  gliding_ = aimed_ = true;
  rate_ = rate;
}

void ScrollView::CenterOn(Ref<SceneObject> target) {
  GlideBy(panel().View().Middle() - object().world().PointBack(target->position()), kPull);
}

void ScrollView::SnapToChild() {
  if (!object().childCount()) return;
  Vec2 middle = panel().View().Middle();
  // Where the momentum would carry the view.
  middle = middle - momentum_ / kFriction;
  Ref<SceneObject> nearest;
  float best = 0;
  for (SceneObject* child : object().child(0)->children()) {
    if (!child->active()) continue;
    float distance = Distance(object().world().PointBack(child->position()), middle);
    if (!nearest || distance < best) nearest = child, best = distance;
  }
  if (nearest) CenterOn(nearest);
}

// ---- the finger

void ScrollView::Press(const Finger& finger) {
  held_ = true;
  // aimed_ stays set, so after a tap without a drag Release resumes the way to the target.
  gliding_ = false;
  momentum_ = dragged_ = {};
  TouchArea::Press(finger);
}

void ScrollView::Drag(const Finger& finger) {
  aimed_ = false;
  Vec2 way = object().world().DirectionBack(finger.moved);
  way = {horizontal ? way.x : 0, vertical ? way.y : 0};
  Vec2 back = WayBack();
  // Opposite signs mean that the drag leads further beyond the end: 10 units then move the content
  // by 4.
  if (back.x * way.x < 0) way.x *= kBeyondEnd;
  if (back.y * way.y < 0) way.y *= kBeyondEnd;
  MoveBy(way);
  dragged_ += way;
  UpdateScrollbars();
  TouchArea::Drag(finger);
}

void ScrollView::Release(const Finger& finger) {
  held_ = false;
  gliding_ = true;
  if (snaps) SnapToChild();
  TouchArea::Release(finger);
}

void ScrollView::OnFrame() {
  float seconds = Time::RealDelta();
  if (seconds <= 0) return;
  if (held_) {
    // Averages the recent speed, so that a finger that stops before it lifts leaves no momentum.
    float newer = 1 - std::exp(-seconds * 25);
    // dragged_ holds the sum of the drags since the last frame. At 60 frames a second newer is
    // about 0.34.
    momentum_ = Lerp(momentum_, dragged_ / seconds, newer);
    if (dragged_ == Vec2{} && momentum_.Length() < kSlowest) momentum_ = {};
    dragged_ = {};
    return;
  }
  if (gliding_) Glide(seconds);
}

void ScrollView::Glide(float seconds) {
  Vec2 back = aimed_ ? left_ : WayBack();
  Vec2 way;
  for (float Vec2::*side : {&Vec2::x, &Vec2::y}) {
    bool free = !aimed_ && back.*side == 0;
    // Exponential shares keep the motion independent of the frame rate. Momentum that decays at
    // kFriction covers momentum / kFriction in all, so 640 a second makes 200 units, and this
    // frame takes its share of them.
    float share = 1 - std::exp(-(free ? kFriction : aimed_ ? rate_ : kPull) * seconds);
    way.*side = free ? momentum_.*side / kFriction * share : back.*side * share;
    // When pulled, the speed is derived from the way, so that the check for rest below sees it
    // too.
    momentum_.*side = free ? momentum_.*side * (1 - share) : way.*side / seconds;
  }
  bool rests = momentum_.Length() < kSlowest && back.Length() < 0.5f;
  // Closes the last half unit, so that the content ends exactly on its target.
  if (rests) way = back;
  MoveBy(way);
  left_ -= way;
  UpdateScrollbars();
  if (!rests) return;
  momentum_ = {};
  gliding_ = std::exchange(aimed_, false);  // the content may have changed meanwhile, and then springs back
  // After an aimed glide this waits for at least one more frame, which checks the ends without a
  // target.
  if (!gliding_) onRest();
}

void ScrollView::OnEnabled() {
  if (verticalBar) verticalBar->view_ = this;
  if (horizontalBar) horizontalBar->view_ = this;
}

void ScrollView::OnDisabled() {
  held_ = gliding_ = aimed_ = false;
  momentum_ = {};
}

// ---- the bar

bool ScrollBar::Upright() const {
  Vec2 size = Area().Size();
  return size.y >= size.x;
}

void ScrollBar::Follow(ScrollView& view, float value, float size) {
  view_ = &view;
  bool changed = value != value_;
  value_ = value;
  barSize_ = size;
  Place();
  if (changed) onChange(value);
}

void ScrollBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  bool changed = value != value_;
  value_ = value;
  if (view_) {
    Vec2 amount = view_->dragAmount();
    (Upright() ? amount.y : amount.x) = value;
    // With true, the view would call Follow on this bar in turn, which could alter the value by
    // rounding and raise onChange once more.
    view_->SetDragAmount(amount, false);
  }
  Place();
  if (changed) onChange(value);
}

void ScrollBar::Place() {
  if (!bar) return;
  bar->object().SetActive(barSize_ < 0.999f);
  Rect room = Area();
  Vec2 size = room.Size(), part = size;
  Vec2 low = room.low;
  if (Upright()) {
    // The thumb is at least twice as long as the bar is wide, within the bar's length: in a bar of
    // 10 x 400, a barSize_ of 0.02 gives 20 instead of 8.
    part.y = std::max(size.y * barSize_, std::min(size.y, size.x * 2));
    low.y = room.high.y - part.y - (size.y - part.y) * value_;
  } else {
    part.x = std::max(size.x * barSize_, std::min(size.x, size.y * 2));
    low.x = room.low.x + (size.x - part.x) * value_;
  }
  bar->SetSize(part);
  bar->object().SetLocalPosition(low + part * bar->pivot());
}

void ScrollBar::Drag(const Finger& finger) {
  Vec2 way = object().world().DirectionBack(finger.moved);
  // With a length of 400 and a barSize_ of 0.25, 300 are free, so a drag of 30 changes the value
  // by 0.1.
  Vec2 free = Area().Size() * (1 - barSize_);
  if (Upright() && free.y > 0)
    SetValue(value_ - way.y / free.y);
  else if (!Upright() && free.x > 0)
    SetValue(value_ + way.x / free.x);
  TouchArea::Drag(finger);
}

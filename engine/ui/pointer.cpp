#include "engine/ui/pointer.h"

#include <algorithm>
#include <climits>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

COMPONENT(TouchArea)

namespace {

// A finger that moves less than this, in world units, is still tapping, not dragging.
constexpr float kTremble = 0.24f;
constexpr float kInvisible = 0.01f;

// The state of one finger that is down.
struct Grip {
  int finger;
  View view;  // the view of the touched area
  Vec2 start, last;
  Ref<TouchArea> area;     // the area where the finger came down
  uint32_t life;           // the deactivation count of its object at that time
  Ref<TouchArea> dragged;  // the area that receives the drag, once one starts
  bool repeats = false;    // it is the second half of a double tap, which was meant for what lay here before
};

struct Tap {
  Ref<TouchArea> area;
  Vec2 pixel;
  double time = -1;
};

std::vector<TouchArea*> areas;
std::vector<Grip> grips;
Tap lastTap;

// An area's position in the drawing order.
struct DrawingPlace {
  int order = 0, depth = 0;
  std::vector<int> path;  // child indexes from the root down
  auto operator<=>(const DrawingPlace&) const = default;
};

DrawingPlace PlaceOf(const TouchArea& area) {
  DrawingPlace place;
  Ref<Visual> own = area.object().Get<Visual>();
  Ref<Panel> panel = area.object().GetInParents<Panel>();
  place.order = panel ? panel->drawingOrder() : own ? own->order : 0;
  // A scroll view lies behind all of its content.
  place.depth = dynamic_cast<const ScrollView*>(&area) ? INT_MIN : own ? own->depth : 0;
  for (const SceneObject* at = &area.object(); at; at = at->parent().Get()) place.path.push_back(at->siblingIndex());
  std::reverse(place.path.begin(), place.path.end());
  return place;
}

bool Covers(const TouchArea& area, Vec2 pixel) {
  if (!area.object().activeInTree() || !area.Stops()) return false;
  Vec2 point = ViewOf(area.object()).ToWorld(pixel);
  if (!area.Area().Contains(area.object().world().PointBack(point))) return false;
  if (Ref<Tinted> picture = area.object().Get<Tinted>(); picture && picture->colour().a < kInvisible) return false;
  if (Ref<Shading> shading = Shading::Over(&area.object()); shading && shading->shownAlpha() < kInvisible) return false;
  Ref<Panel> panel = area.object().GetInParents<Panel>();
  return !panel || panel->Shows(point);
}

// An area that throws, such as a scroll view that has lost its panel, takes no touch.
bool Touches(const TouchArea& area, Vec2 pixel) {
  bool touches = false;
  Guarded("touch", [&] { touches = Covers(area, pixel); });
  return touches;
}

// Skips an area that an earlier handler has hidden or destroyed.
void Tell(Ref<TouchArea> area, void (TouchArea::*what)(const Finger&), const Grip& grip, Vec2 now) {
  if (!area || !area->isActive()) return;
  Guarded("touch", [&] { (*area.*what)({now, now - grip.last}); });
}

// Whether this is the second half of a double tap, but the first has brought another area under the finger, such as a
// button of the popup that it opened.
bool RepeatsLastTap(const TouchArea& area, Vec2 pixel) {
  constexpr double kDoubleTap = 0.28;  // seconds, to which the length of a frame adds
  // The finger may have come down right after the last frame, which took long if it opened a popup.
  const double earliest = Time::Real() - Time::RealDelta();
  if (lastTap.area == &area || earliest - lastTap.time > kDoubleTap) return false;
  View view = ViewOf(area.object());
  return Distance(view.ToWorld(lastTap.pixel), view.ToWorld(pixel)) < 2 * kTremble;
}

void Begin(const Touch& touch) {
  Ref<TouchArea> area = Pointer::At(touch.position);
  if (!area) return;
  // Touching a list that is still scrolling only stops it, and does not press what lies under the finger.
  if (Ref<ScrollView> view = area->object().GetInParents<ScrollView>(); view && view->currentMomentum() != Vec2{}) {
    area = view;
  }
  Grip grip{touch.finger, ViewOf(area->object())};
  grip.start = grip.last = grip.view.ToWorld(touch.position);
  grip.area = area;
  grip.life = area->object().deactivations();
  grip.repeats = RepeatsLastTap(*area, touch.position);
  grips.push_back(grip);
  Tell(area, &TouchArea::Press, grip, grip.start);
}

// The area that receives a drag: the touched one if it wants drags, else the nearest scroll view that can move.
Ref<TouchArea> DraggedFrom(const TouchArea& area) {
  if (area.Drags()) return const_cast<TouchArea*>(&area);
  for (Ref<SceneObject> at = area.object().parent(); at; at = at->parent()) {
    Ref<ScrollView> view = at->Get<ScrollView>();
    if (view && view->isActive() && view->Drags()) return view;
  }
  return {};
}

void Move(Grip& grip, Vec2 pixel) {
  Vec2 now = grip.view.ToWorld(pixel);
  if (!grip.dragged && grip.area && Distance(grip.start, now) > kTremble) {
    grip.dragged = DraggedFrom(*grip.area);
    // A pressed button is released as soon as its list starts scrolling.
    if (grip.dragged && grip.dragged != grip.area) {
      Ref<TouchArea> left = std::exchange(grip.area, grip.dragged);
      Tell(left, &TouchArea::Release, grip, now);
      Tell(grip.dragged, &TouchArea::Press, grip, now);
    }
  }
  if (now != grip.last) Tell(grip.dragged, &TouchArea::Drag, grip, now);
  grip.last = now;
}

void End(const Grip& grip, Vec2 pixel, bool cancelled) {
  Ref<TouchArea> area = grip.area;
  Tell(area, &TouchArea::Release, grip, grip.view.ToWorld(pixel));
  // A button that was hidden meanwhile may act on something else now, such as the row of a list that was filled anew.
  bool isSame = area && area->object().deactivations() == grip.life;
  if (cancelled || grip.dragged || grip.repeats || !isSame || !area->isActive() || !Touches(*area, pixel)) return;
  // Another finger may have opened something in front of it, such as the cover of a screen that waits for the server.
  // That counts where this finger came down, since it may have trembled onto a button that lies on the area.
  if (Pointer::At(grip.view.ToPixels(grip.start)) != area) return;
  if (!area->onClick.Empty()) lastTap = {area, pixel, Time::Real()};
  Guarded("click", [&] { area->Click(); });
}

// Handlers may add or remove grips, so a grip is looked up again after each call.
std::vector<Grip>::iterator GripOf(int finger) {
  return std::find_if(grips.begin(), grips.end(), [&](const Grip& each) { return each.finger == finger; });
}

void Take(const Touch& touch) {
  auto found = GripOf(touch.finger);
  if (touch.phase == Touch::kBegan) {
    if (found != grips.end()) grips.erase(found);
    return Begin(touch);
  }
  if (found == grips.end()) return;
  Grip grip = *found;
  if (touch.phase != Touch::kCancelled) Move(grip, touch.position);  // the window may have another size now
  found = GripOf(touch.finger);
  if (found == grips.end()) return;
  *found = grip;
  if (touch.phase != Touch::kEnded && touch.phase != Touch::kCancelled) return;
  grips.erase(found);
  End(grip, touch.position, touch.phase == Touch::kCancelled);
}

}  // namespace

void Pointer::BeginFrame() {
  for (const Touch& touch : std::vector<Touch>(Input::Touches())) {
    Guarded("touch", [&] { Take(touch); });
  }
}

void Pointer::Reset() {
  grips.clear();
  lastTap = {};
}

Ref<TouchArea> Pointer::At(Vec2 pixel) {
  TouchArea* front = nullptr;
  DrawingPlace frontPlace;
  for (TouchArea* area : areas) {
    if (!Touches(*area, pixel)) continue;
    DrawingPlace place = PlaceOf(*area);
    if (front && place < frontPlace) continue;
    front = area;
    frontPlace = std::move(place);
  }
  return front;
}

bool Pointer::IsOverUI() {
  Ref<TouchArea> area = At(Input::PointerPosition());
  return area && area->object().GetInParents<Panel>();
}

bool Pointer::Holds(const TouchArea& area) {
  return std::any_of(grips.begin(), grips.end(), [&](const Grip& grip) { return grip.area == &area; });
}

// ---- areas

Rect TouchArea::Area() const {
  Rect area;
  if (Ref<Widget> widget = object().Get<Widget>()) {
    area = widget->Area();
  } else if (Ref<Visual> visual = object().Get<Visual>()) {
    Rect bounds = visual->Bounds();
    Vec2 corner = object().world().PointBack(bounds.low);
    area = Rect{corner, corner}.With(object().world().PointBack(bounds.high));
  }
  Vec2 more = (least - area.Size()) / 2;
  more = {std::max(more.x, 0.f), std::max(more.y, 0.f)};
  return {area.low - more, area.high + more};
}

void TouchArea::OnCreated() { areas.push_back(this); }
void TouchArea::OnDestroyed() { std::erase(areas, this); }

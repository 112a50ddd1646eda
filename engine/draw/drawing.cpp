/*
 * Walks the object tree once a frame, gathers the visuals whose bounds overlap their view, and
 * sorts them by order and depth. Draw then paints that sorted list, so it shows the state of the
 * last Look. Objects whose visibility changed are noted during the walk and told after it, so that
 * their handlers can't disturb the tree while it is being walked. The lists are shared by all
 * calls and keep their memory.
 */
#include "engine/draw/drawing.h"

#include <algorithm>

#include "engine/draw/visual.h"
#include "engine/object/world.h"

namespace {

// The visuals of one order and depth. There are few groups, so a counting sort is used.
struct Group {
  uint64_t key;
  uint32_t count, next;
};

struct Seen {
  Visual* visual;
  uint64_t key;
  bool inPanel;
};

// Reused between frames, to avoid allocations.
std::vector<Seen> found;
std::vector<Group> groups;
std::vector<Seen> sorted;
std::vector<Ref<SceneObject>> changed;
Rect worldArea, panelArea;

uint64_t KeyOf(int order, int depth) {
  // Flipping the sign bit makes negative numbers sort first as unsigned ones: -1 becomes
  // 0x7fffffff and 0 becomes 0x80000000.
  auto ordered = [](int value) { return uint32_t(value) ^ 0x80000000u; };
  return uint64_t(ordered(order)) << 32 | ordered(depth);
}

bool InSight(Visual& visual, const Rect& area) {
  bool inSight = false;
  Guarded(visual.type().name.c_str(), [&] { inSight = visual.Bounds().Overlaps(area); });
  return inSight;
}

Group& GroupOf(uint64_t key) {
  auto place =
      std::lower_bound(groups.begin(), groups.end(), key, [](const Group& a, uint64_t b) { return a.key < b; });
  // Inserting may move the groups, so a Group pointer from before this call must not be used after
  // it. WithGroups replaces its own at once.
  if (place == groups.end() || place->key != key) place = groups.insert(place, {key, 0, 0});
  return *place;
}

// Consecutive visuals usually belong to the same group, so the last group is tried first.
template <class Use>
void WithGroups(Use use) {
  Group* last = nullptr;
  for (const Seen& each : found) {
    if (!last || last->key != each.key) last = &GroupOf(each.key);
    use(*last, each);
  }
}

View WorldView() {
  View view = Camera::MainView();
  // Moving the view by -shake shifts the picture by +shake. MainView stays unshaken for
  // conversions.
  if (Ref<Camera> camera = Camera::Main()) view.middle += -camera->shake;
  return view;
}

}  // namespace

void Drawing::Look() {
  found.clear();
  worldArea = WorldView().Area();
  panelArea = Screen::Panels().Area();
  for (SceneObject* root : world::roots) Look(*root, nullptr);
  for (SceneObject* root : world::kept) Look(*root, nullptr);
  Sort();
  for (size_t i = 0; i < changed.size(); ++i) {
    if (SceneObject* object = changed[i].Get()) Tell(*object);
  }
  changed.clear();
}

// Returns whether any visual on the object or its descendants is on screen.
bool Drawing::Look(SceneObject& object, const Layer* layer) {
  if (!object.activeInTree()) return false;
  bool seen = false, listens = object.answers() & Type::kSeen;
  for (Behaviour* behaviour : object.behaviours()) {
    if (!(object.answers() & (Type::kDraw | Type::kLayer))) break;  // skips objects that have nothing to draw
    uint32_t answers = behaviour->type().answers;
    // Holds for the behaviours that follow on this object and for its descendants. The pointer is
    // passed by value, so siblings keep the layer they inherited.
    if (answers & Type::kLayer) layer = dynamic_cast<Layer*>(behaviour);
    if (!(answers & Type::kDraw) || !behaviour->isActive()) continue;
    auto* visual = static_cast<Visual*>(behaviour);
    int order = layer ? layer->drawingOrder() : visual->order;
    bool inPanel = order >= Visual::kPanels;
    if (!InSight(*visual, inPanel ? panelArea : worldArea)) continue;
    found.push_back({visual, KeyOf(order, visual->depth), inPanel});
    seen = true;
  }
  // `|=` visits each child even when something was already seen; `||` would skip the rest.
  for (SceneObject* child : object.children()) seen |= Look(*child, layer);
  if (seen != object.seen_) {
    object.seen_ = seen;
    if (listens) changed.push_back(&object);
  }
  return seen;
}

void Drawing::Tell(SceneObject& object) {
  bool seen = object.seen_;
  for (size_t i = 0; i < object.behaviours().size(); ++i) {
    Behaviour& behaviour = *object.behaviours()[i];
    if (!(behaviour.type().answers & Type::kSeen) || !behaviour.isActive()) continue;
    Guarded(behaviour.type().name.c_str(), [&] { seen ? behaviour.OnSeen() : behaviour.OnUnseen(); });
  }
}

void Drawing::Sort() {
  groups.clear();
  WithGroups([](Group& group, const Seen&) { ++group.count; });
  uint32_t next = 0;
  // Turns counts into start indices: counts 2, 3, 1 give 0, 2, 5. The second pass then fills each
  // group in the order of the walk, so equal keys keep tree order.
  for (Group& group : groups) group.next = std::exchange(next, next + group.count);
  sorted.resize(found.size());
  WithGroups([](Group& group, const Seen& each) { sorted[group.next++] = each; });
}

void Drawing::Draw(Canvas& canvas) {
  canvas.Clear();
  View world = WorldView(), panels = Screen::Panels();
  for (const Seen& each : sorted) {
    Visual* visual = each.visual;
    // A handler called since the visual was found may have switched it off.
    if (!visual->isActive()) continue;
    canvas.Begin(each.inPanel ? panels : world);
    Guarded(visual->type().name.c_str(), [&] { visual->Draw(canvas); });
  }
}

void Drawing::Reset() {
  found.clear();
  sorted.clear();
}

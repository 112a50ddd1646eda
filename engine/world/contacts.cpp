#include "engine/world/contacts.h"

#include <algorithm>
#include <array>
#include <deque>

#include "engine/object/each.h"
#include "engine/object/scene.h"
#include "engine/world/body.h"
#include "engine/world/layers.h"
#include "engine/world/roster.h"
#include "engine/world/shape.h"

// Two overlapping colliders, from the step that found them until the end of the contact is reported.
struct ContactPair {
  struct Side {
    Collider* collider;
    ContactPair *next, *previous;  // in the collider's list
    uint32_t life;                 // the object's deactivation count, which changes if a pool reuses it
  };
  Side sides[2];
  uint32_t step;     // the last step in which they overlapped
  uint32_t answers;  // the contact callbacks that the behaviours of both objects override
  bool begun;        // OnContact has been called
  bool due;          // found in this step, not reported yet
  bool over;         // a side was disabled before the report; the contact ends right after it

  bool gone() const { return !sides[0].collider; }
  Side& SideOf(const Collider& collider) { return sides[sides[1].collider == &collider]; }
  Collider& Other(const Collider& collider) { return *sides[sides[0].collider == &collider].collider; }
};

// A collider's shape in world space for this step.
struct Contacts::Shape {
  Rect bounds;
  Collider* collider;
  uint32_t firstCorner, corners;
  float radius;
  uint32_t answers;
  uint8_t layer;
  bool filled;

  Outline In(const std::vector<Vec2>& all) const { return {{&all[firstCorner], corners}, radius, filled}; }
};

namespace {

constexpr uint32_t kAnswers = Type::kContact | Type::kContactStay | Type::kContactEnd;
constexpr float kFar = 1e6f;  // nothing in the game happens out there

Roster<Collider>& Colliders() {
  static Roster<Collider> colliders;
  return colliders;
}

std::deque<ContactPair> allPairs;
std::vector<ContactPair*> pairs, idlePairs;  // active pairs in the order in which they began; free pairs for reuse
ContactPair* told = nullptr;                 // the pair whose callbacks are running
uint32_t step = 0;

// A spatial hash of this step's shapes. The cells wrap around in both directions, so the world has no border and the
// grid stays small. Each cell has a mask of its layers, which is all that most bullets need to test. The few large
// shapes, such as clean-up zones, are kept in a separate list.
class Grid {
 public:
  void Clear() {
    cells_.fill({});
    entries_.assign(1, {});
    large_.clear();
  }
  void Put(const Rect& bounds, uint32_t shape, int layer) {
    if (std::max(bounds.Size().x, bounds.Size().y) > kLarge) return large_.push_back(shape);
    EachCell(bounds, [&](Cell& cell) {
      entries_.push_back({shape, cell.first});
      cell.first = uint32_t(entries_.size() - 1);
      cell.layers |= 1u << layer;
    });
  }
  template <class Visit>
  void Near(const Rect& bounds, uint32_t layers, Visit visit) {
    for (uint32_t shape : large_) visit(shape);
    EachCell(bounds, [&](Cell& cell) {
      if (!(cell.layers & layers)) return;
      for (uint32_t i = cell.first; i; i = entries_[i].next) visit(entries_[i].shape);
    });
  }

 private:
  static constexpr int kSide = 64;
  static constexpr float kCellsPerUnit = 4;
  static constexpr float kLarge = 3;  // in world units

  struct Cell {
    uint32_t layers = 0, first = 0;
  };
  struct Entry {
    uint32_t shape, next;
  };

  template <class Visit>
  void EachCell(const Rect& bounds, Visit visit) {
    auto cell = [](float at) {
      int whole = int(at * kCellsPerUnit);
      return whole - (at < 0);  // any consistent rounding will do
    };
    int left = cell(bounds.low.x), right = std::min(cell(bounds.high.x), left + kSide - 1);
    int low = cell(bounds.low.y), high = std::min(cell(bounds.high.y), low + kSide - 1);
    for (int y = low; y <= high; ++y) {
      for (int x = left; x <= right; ++x) visit(cells_[size_t((y & (kSide - 1)) * kSide + (x & (kSide - 1)))]);
    }
  }

  std::array<Cell, kSide * kSide> cells_;
  std::vector<Entry> entries_;  // index 0 means "none"
  std::vector<uint32_t> large_;
};

// The working memory of a step, reused by the next one.
Grid grid;
std::vector<Contacts::Shape> shapes;
std::vector<Vec2> corners;
std::array<std::vector<uint32_t>, 32> members;  // the shapes of each layer

void Tell(const ContactPair::Side& self, const ContactPair::Side& other, Type::Answers answer,
          void (Behaviour::*call)(Collider&)) {
  SceneObject& object = self.collider->object();
  if (!(object.answers() & answer)) return;
  ForEach(object.behaviours(), [&](Behaviour& behaviour) {
    if (object.deactivations() != self.life) return false;
    if (behaviour.isActive() && behaviour.type().answers & answer) {
      Guarded(behaviour.type().name.c_str(), [&] { (behaviour.*call)(*other.collider); });
    }
    return true;
  });
}

// Makes many at once, so that a fight doesn't allocate at each new peak of contacts.
void MakeMorePairs() {
  constexpr size_t kFirstBatch = 512;
  for (size_t more = std::max(allPairs.size(), kFirstBatch); more > 0; --more)
    idlePairs.push_back(&allPairs.emplace_back());
  idlePairs.reserve(allPairs.size());
  pairs.reserve(allPairs.size());
}

}  // namespace

void Contacts::Step() {
  Body::MoveAll();
  FindPairs();
  TellDue(true);
}

void Contacts::Meet() {
  FindPairs();
  TellDue(false);
}

bool Contacts::Trace(Collider& collider, std::vector<Vec2>& all, Shape& shape) {
  const Transform& place = collider.object().world();
  if (Cross(place.right, place.up) == 0) return false;
  shape.firstCorner = uint32_t(all.size());
  shape.radius = collider.radius;
  if (shape.radius > 0) shape.radius *= std::sqrt(std::max(place.right.SquaredLength(), place.up.SquaredLength()));
  if (collider.form_ != Collider::kRound)
    collider.AddCorners(place, all);
  else if (shape.radius > 0)
    all.push_back(place.Point(collider.offset));
  shape.corners = uint32_t(all.size()) - shape.firstCorner;
  if (!shape.corners) return false;
  Rect around{all[shape.firstCorner], all[shape.firstCorner]};
  for (size_t i = shape.firstCorner + 1; i < all.size(); ++i) around = around.With(all[i]);
  shape.bounds = around.Widened(shape.radius);
  shape.collider = &collider;
  shape.filled = collider.form_ == Collider::kFilled;
  shape.answers = collider.object().answers() & kAnswers;
  shape.layer = uint8_t(collider.object().layer());
  return shape.bounds.low.x > -kFar && shape.bounds.low.y > -kFar && shape.bounds.high.x < kFar &&
         shape.bounds.high.y < kFar;
}

// The layers with the fewest shapes go into the grid first, and each shape is tested only against those already there.
// So the thousands of bullets are never inserted, unless they can meet an even larger layer.
void Contacts::FindPairs() {
  ++step;
  shapes.clear();
  corners.clear();
  grid.Clear();
  for (auto& layer : members) layer.clear();
  Colliders().ForEach([](Collider& collider) {
    Shape shape;
    if (!Trace(collider, corners, shape)) return;
    members[shape.layer].push_back(uint32_t(shapes.size()));
    shapes.push_back(shape);
  });

  std::array<int, 32> order;
  uint32_t waiting = 0, present = 0;
  for (int layer = 0; layer < 32; ++layer) {
    order[size_t(layer)] = layer;
    if (!members[size_t(layer)].empty()) waiting |= 1u << layer;
  }
  std::sort(order.begin(), order.end(), [](int a, int b) {
    size_t sizeA = members[size_t(a)].size(), sizeB = members[size_t(b)].size();
    return sizeA != sizeB ? sizeA < sizeB : a < b;
  });
  size_t known = pairs.size();
  for (int layer : order) {
    if (members[size_t(layer)].empty()) continue;
    uint32_t meeting = LayersMeeting(layer);
    bool enters = meeting & waiting;
    if (enters) present |= 1u << layer;
    for (uint32_t i : members[size_t(layer)]) {
      const Shape& shape = shapes[i];
      if (meeting & present) {
        grid.Near(shape.bounds, meeting, [&](uint32_t other) {
          const Shape& met = shapes[other];
          if (meeting >> met.layer & 1 && shape.bounds.Overlaps(met.bounds)) Found(met, shape);
        });
      }
      if (enters) grid.Put(shape.bounds, i, layer);
    }
    waiting &= ~(1u << layer);
  }
  std::sort(pairs.begin() + ptrdiff_t(known), pairs.end(), [](const ContactPair* a, const ContactPair* b) {
    uint32_t firstA = a->sides[0].collider->listed_, firstB = b->sides[0].collider->listed_;
    return firstA != firstB ? firstA < firstB : a->sides[1].collider->listed_ < b->sides[1].collider->listed_;
  });
}

void Contacts::Found(const Shape& a, const Shape& b) {
  uint32_t answers = a.answers | b.answers;
  if (!answers || &a.collider->object() == &b.collider->object()) return;
  ContactPair* pair = Find(*a.collider, *b.collider);
  if (pair && pair->step == step) return;  // already found in another shared cell
  if (!Overlap(a.In(corners), b.In(corners))) return;
  if (!pair) {
    if (idlePairs.empty()) MakeMorePairs();
    pair = idlePairs.back();
    idlePairs.pop_back();
    bool inOrder = a.collider->listed_ < b.collider->listed_;
    *pair = {{{inOrder ? a.collider : b.collider}, {inOrder ? b.collider : a.collider}}};
    Link(*pair);
    pairs.push_back(pair);
  }
  pair->step = step;
  pair->answers = answers;
  pair->due = true;
}

void Contacts::TellDue(bool lasting) {
  size_t kept = 0;
  for (size_t i = 0; i < pairs.size(); ++i) {
    ContactPair& pair = *pairs[i];
    if (pair.gone()) {
      idlePairs.push_back(&pair);
      continue;
    }
    pairs[kept++] = &pair;
    if (pair.step != step) {
      End(pair);
      continue;
    }
    pair.due = false;
    bool begun = std::exchange(pair.begun, true);
    Type::Answers answer = begun ? Type::kContactStay : Type::kContact;
    if (pair.answers & answer && (lasting || !begun)) {
      auto call = begun ? &Behaviour::OnContactStay : &Behaviour::OnContact;
      told = &pair;
      Tell(pair.sides[0], pair.sides[1], answer, call);
      Tell(pair.sides[1], pair.sides[0], answer, call);
      told = nullptr;
    }
    if (pair.over) End(pair);
  }
  pairs.resize(kept);
}

void Contacts::End(ContactPair& pair) {
  ContactPair::Side a = pair.sides[0], b = pair.sides[1];
  Unlink(pair);
  if (!pair.begun || !(pair.answers & Type::kContactEnd) || Scenes::TearingDown()) return;
  Tell(a, b, Type::kContactEnd, &Behaviour::OnContactEnd);
  Tell(b, a, Type::kContactEnd, &Behaviour::OnContactEnd);
}

void Contacts::Enter(Collider& collider) { Colliders().Enter(collider); }

// Ends a collider's contacts inside the call that disables it, so that none is reported after a pool has reused the
// object. Contacts found in this step but not reported yet are dropped if the object was deactivated, and reported
// first if only the collider was disabled.
void Contacts::Leave(Collider& collider) {
  Colliders().Leave(collider);
  bool objectGone = !collider.object().activeInTree();
  for (ContactPair* pair = collider.pairs_; pair;) {
    if (pair == told || (pair->due && !objectGone)) {
      pair->over = true;
      pair = pair->SideOf(collider).next;
      continue;
    }
    End(*pair);
    pair = collider.pairs_;
  }
}

ContactPair* Contacts::Find(Collider& a, Collider& b) {
  Collider& asked = a.pairCount_ < b.pairCount_ ? a : b;
  Collider& other = &asked == &a ? b : a;
  for (ContactPair* pair = asked.pairs_; pair; pair = pair->SideOf(asked).next) {
    if (&pair->Other(asked) == &other) return pair;
  }
  return nullptr;
}

void Contacts::Link(ContactPair& pair) {
  for (ContactPair::Side& side : pair.sides) {
    side.next = side.collider->pairs_;
    side.previous = nullptr;
    side.life = side.collider->object().deactivations();
    if (side.next) side.next->SideOf(*side.collider).previous = &pair;
    side.collider->pairs_ = &pair;
    ++side.collider->pairCount_;
  }
}

void Contacts::Unlink(ContactPair& pair) {
  for (ContactPair::Side& side : pair.sides) {
    (side.previous ? side.previous->SideOf(*side.collider).next : side.collider->pairs_) = side.next;
    if (side.next) side.next->SideOf(*side.collider).previous = side.previous;
    --side.collider->pairCount_;
  }
  pair.sides[0].collider = pair.sides[1].collider = nullptr;
}

std::vector<Ref<Collider>> Contacts::Overlapping(Rect area, uint32_t layers) {
  static std::vector<Vec2> traced;
  Vec2 around[] = {area.low, {area.high.x, area.low.y}, area.high, {area.low.x, area.high.y}};
  Outline outline{around, 0, true};
  std::vector<Ref<Collider>> found;
  Colliders().ForEach([&](Collider& collider) {
    Shape shape;
    traced.clear();
    if (!(layers >> collider.object().layer() & 1) || !Trace(collider, traced, shape)) return;
    if (area.Overlaps(shape.bounds) && Overlap(outline, shape.In(traced))) found.push_back(&collider);
  });
  return found;
}

std::optional<Contacts::Hit> Contacts::Ray(Vec2 from, Vec2 direction, float length, uint32_t layers) {
  static std::vector<Vec2> traced;
  direction = direction.Normalized();
  std::optional<Hit> nearest;
  Colliders().ForEach([&](Collider& collider) {
    Shape shape;
    traced.clear();
    if (!(layers >> collider.object().layer() & 1) || !Trace(collider, traced, shape)) return;
    float distance = DistanceAlong(from, direction, shape.In(traced));
    if (distance < 0 || distance > (nearest ? nearest->distance : length)) return;
    nearest = {&collider, from + direction * distance, distance};
  });
  return nearest;
}

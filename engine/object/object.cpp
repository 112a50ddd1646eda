/*
 * Maintains the scene tree: links between objects, active states, transforms, and the end of
 * objects and behaviours. A change of activity or parent first updates the tree and then calls the
 * behaviours, which may change the tree again, so the loops here must tolerate that. Destroy runs
 * the callbacks while the object is still in its place, then takes it out and hands it to the
 * engine to be freed. World transforms are computed on demand, after a flag that spreads down the
 * tree.
 */
#include "engine/object/object.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/object/each.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"

Ref<SceneObject> SceneObject::Make(Name name, Ref<SceneObject> parent) {
  if (Scenes::TearingDown()) return {};
  auto* object = new SceneObject(name);
  object->PutUnder(parent.Get());
  object->FollowParentActivity();
  return object;
}

SceneObject::~SceneObject() {
  for (Behaviour* behaviour : behaviours_) delete behaviour;
  for (SceneObject* child : children_) delete child;
}

void SceneObject::SetActive(bool active) {
  if (active_ == active) return;
  active_ = active;
  FollowParentActivity();
}

void SceneObject::FollowParentActivity() {
  Ref<SceneObject> self = this;
  FollowParentActivity({&self, 1});
}

// Updates the active state of these objects and their descendants first, and calls the behaviours afterwards. Callbacks
// may change the tree, so the objects are listed beforehand; the list is a stack, because these calls nest.
void SceneObject::FollowParentActivity(std::span<const Ref<SceneObject>> objects) {
  static std::vector<Ref<SceneObject>> changed;
  size_t first = changed.size();
  for (const Ref<SceneObject>& each : objects) {
    if (!each) continue;
    // A root in no list, such as one that a loader is still building, or in the list of examples,
    // counts as inactive whatever its own flag says.
    bool inActivePlace =
        each->parent_ ? each->parent_->activeInTree_ : each->roots_ && each->roots_ != &world::examples;
    bool should = each->active_ && inActivePlace && !each->dying_;
    if (should != each->activeInTree_) each->MarkActive(should, changed);
  }
  // Goes by index up to a fixed end, because a callback can start a nested call that appends to
  // the vector and may move its storage. That call shrinks the vector back to the size it found.
  for (size_t i = first, last = changed.size(); i < last; ++i) {
    if (SceneObject* object = changed[i].Get()) object->TellActivity();
  }
  changed.resize(first);
}

void SceneObject::MarkActive(bool active, std::vector<Ref<SceneObject>>& changed) {
  activeInTree_ = active;
  changed.push_back(this);
  if (!active) {
    ++deactivations_;
    seen_ = false;
  }
  // A child whose own flag is off was inactive before and stays so, and its descendants with it,
  // so the whole branch is skipped.
  for (SceneObject* child : children_) {
    if (child->active_ && !child->dying_) child->MarkActive(active, changed);
  }
}

// Calls the behaviours for the object's current state, which an earlier callback may have changed.
void SceneObject::TellActivity() {
  ForEach(behaviours_, [this](Behaviour& behaviour) {
    if (!activeInTree_) Routines::StopAll(behaviour);
    behaviour.Settle();
  });
}

void SceneObject::Destroy() {
  if (dying_ || !alive()) return;
  // Set before FollowParentActivity, which then finds that the object should be inactive, so the
  // behaviours hear of the deactivation before their lives end.
  dying_ = true;
  FollowParentActivity();
  EndLives();
  TakeOut();
  Engine::Bury(this);
}

void SceneObject::EndLives() {
  dying_ = true;
  ForEach(behaviours_, [](Behaviour& behaviour) { behaviour.End(); });
  for (size_t i = 0; i < children_.size();) {
    SceneObject* child = children_[i];
    if (!child->dying_) child->EndLives();
    // If the list has shifted, the scan starts again. With children A, B, C, when ending B removes
    // it, C stands at index 1, so the index goes back to 0; A is skipped as dying and C is
    // reached.
    i = i < children_.size() && children_[i] == child ? i + 1 : 0;  // a child's OnDestroyed may reorder the others
  }
  EndLife();
}

void SceneObject::Destroy(Behaviour& behaviour) {
  if (!behaviour.alive() || dying_) return;
  Routines::StopAll(behaviour);
  behaviour.End();
  if (std::erase(behaviours_, &behaviour)) Engine::Bury(&behaviour);
  // Rebuilt from the remaining behaviours, since another one may answer the same callback.
  answers_ = 0;
  for (Behaviour* each : behaviours_) answers_ |= each->type().answers;
}

void SceneObject::KeepAcrossScenes() {
  SetParent({});
  if (dying_ || roots_ == &world::kept) return;
  TakeOut();
  roots_ = &world::kept;
  roots_->push_back(this);
}

// ---- the tree

void SceneObject::PutUnder(SceneObject* parent) {
  parent_ = parent;
  roots_ = parent ? nullptr : &world::roots;
  (parent ? parent->children_ : *roots_).push_back(this);
  moved_ = false;
  Moved();
}

void SceneObject::TakeOut() {
  if (parent_)
    std::erase(parent_->children_, this);
  else if (roots_)
    std::erase(*roots_, this);
  parent_ = nullptr;
  roots_ = nullptr;
}

void SceneObject::SetParent(Ref<SceneObject> parent, bool keepWorldPlace) {
  SceneObject* to = parent.Get();
  // An object without parent or root list passes this test even when the new parent is null; that
  // is how it gets into the scene's root list.
  if (dying_ || (to == parent_ && (to || roots_))) return;
  if (to && (to == this || to->IsBelow(*this))) {
    return Log::Error(Path() + " can't be put under " + to->Path() + ", which is part of it");
  }
  // Read before TakeOut, which clears the parent that these values depend on.
  Vec2 at = position(), size = scale();
  float turn = angle();
  TakeOut();
  PutUnder(to);
  if (keepWorldPlace) {
    Vec2 outer = to ? to->scale() : Vec2{1, 1};
    // A world scale of 2 under a parent of scale 4 becomes 0.5 locally. Under a parent of scale 0
    // no local scale could keep it, so it becomes 0 without a division.
    scale_ = {outer.x ? size.x / outer.x : 0, outer.y ? size.y / outer.y : 0};
    SetAngle(turn);
    // SetAngle does nothing when the local angle stays the same, so the new scale needs this call
    // to reach the transform.
    ComputeLocal();
    SetPosition(at);
  }
  TellOfNewParent();
  FollowParentActivity();
}

void SceneObject::TellOfNewParent() {
  ForEach(behaviours_, [](Behaviour& behaviour) {
    if (behaviour.type_->answers & Type::kParent && behaviour.created_) {
      Guarded(behaviour.type_->name.c_str(), [&] { behaviour.OnParentChanged(); });
    }
  });
  ForEach(children_, [](SceneObject& child) { child.TellOfNewParent(); });
}

int SceneObject::siblingIndex() const {
  const auto& siblings = parent_ ? parent_->children_ : *roots_;
  return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = parent_ ? parent_->children_ : *roots_;
  // The index counts without the object itself: moving A to 1 in A, B, C gives B, A, C. An index
  // past the end puts it last.
  std::erase(siblings, this);
  siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  for (const SceneObject* at = parent_; at; at = at->parent_) {
    if (at == &other) return true;
  }
  return false;
}

// ---- transform

void SceneObject::ComputeLocal() {
  float c = std::cos(angle_ * kRadians), s = std::sin(angle_ * kRadians);
  local_.right = Vec2{c, s} * scale_.x;
  local_.up = Vec2{-s, c} * scale_.y;
  Moved();
}

// Asking the parent for its world transform clears the parent's flag too. A set flag therefore
// means that all descendants are marked as well, which lets Moved stop at an object already
// marked.
void SceneObject::ComputeWorld() const {
  world_ = parent_ ? parent_->world() * local_ : local_;
  moved_ = false;
}

void SceneObject::SetLocalAngle(float angle) {
  angle = Around(angle);
  if (angle == angle_) return;
  angle_ = angle;
  ComputeLocal();
}

void SceneObject::SetLocalScale(Vec2 scale) {
  if (scale == scale_) return;
  scale_ = scale;
  ComputeLocal();
}

void SceneObject::SetPosition(Vec2 position) {
  SetLocalPosition(parent_ ? parent_->world().PointBack(position) : position);
}

Vec2 SceneObject::scale() const {
  Vec2 total = scale_;
  for (const SceneObject* at = parent_; at; at = at->parent_) total = total * at->scale_;
  return total;
}

// Under a mirrored parent the local angle counts in the opposite direction.
float SceneObject::angle() const {
  float total = angle_;
  for (const SceneObject* at = parent_; at; at = at->parent_) {
    // A local angle of 30 under a parent with scale (-1, 1) and angle 10 gives -30 + 10 = -20,
    // read as 340. SetAngle undoes this: 340 - 10 = 330, negated to -330, is 30 again.
    total = (at->scale_.x * at->scale_.y < 0 ? -total : total) + at->angle_;
  }
  return Around(total);
}

void SceneObject::SetAngle(float angle) {
  if (!parent_) return SetLocalAngle(angle);
  Vec2 outer = parent_->scale();
  float way = angle - parent_->angle();
  SetLocalAngle(outer.x * outer.y < 0 ? -way : way);
}

// ---- looking things up

Ref<Behaviour> SceneObject::Add(const Type& type) {
  Behaviour* made = type.make();
  Attach(*made, type);
  return made;
}

void SceneObject::Attach(Behaviour& behaviour, const Type& type) {
  behaviour.object_ = this;
  behaviour.type_ = &type;
  behaviours_.push_back(&behaviour);
  answers_ |= type.answers;
  // Comes last, because it may run callbacks that use the object and the type.
  behaviour.Settle();
}

Ref<SceneObject> SceneObject::FindChild(Name name) const {
  for (SceneObject* child : children_) {
    if (child->name_ == name) return child;
  }
  return {};
}

// Searches depth first, so a match below the first child comes before the second child itself.
Ref<SceneObject> SceneObject::FindBelow(Name name) const {
  for (SceneObject* child : children_) {
    if (child->name_ == name) return child;
    if (Ref<SceneObject> found = child->FindBelow(name)) return found;
  }
  return {};
}

// Follows only the first match for each name: "Settings/Close" finds nothing if Close is below a
// second Settings.
Ref<SceneObject> SceneObject::FindPath(std::string_view path) const {
  size_t slash = path.find('/');
  Ref<SceneObject> first = FindBelow(path.substr(0, slash));
  return first && slash != path.npos ? first->FindPath(path.substr(slash + 1)) : first;
}

std::string SceneObject::Path() const { return parent_ ? parent_->Path() + '/' + name_.str() : name_.str(); }

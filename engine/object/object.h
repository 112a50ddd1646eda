#pragma once
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/data/name.h"
#include "engine/data/vec.h"
#include "engine/object/ref.h"

class Behaviour;
class Json;
struct Type;

// Logs the exception being handled.
void ReportException(const char* what);

// A node of the scene tree, with a name, a transform and behaviours. Its own active flag differs from being "active in
// the tree", which also needs all its ancestors to be active.
class SceneObject final : public Living {
 public:
  // A new active object without behaviours, in the active scene or below a parent.
  static Ref<SceneObject> Make(Name name, Ref<SceneObject> parent = {});

  Name name() const { return name_; }
  void SetName(Name name) { name_ = name; }
  Name tag() const { return tag_; }
  void SetTag(Name tag) { tag_ = tag; }
  int layer() const { return layer_; }
  void SetLayer(int layer) { layer_ = uint8_t(layer); }

  bool active() const { return active_; }
  bool activeInTree() const { return activeInTree_; }
  void SetActive(bool active);
  // How often it has been deactivated. An unchanged count shows that it has been active all along.
  uint32_t deactivations() const { return deactivations_; }

  // Destroys it with its behaviours and descendants. Code that is running in them still finishes.
  void Destroy();
  void Destroy(Behaviour& behaviour);
  // Makes it a root object that survives scene changes, detaching it from its parent if it has one.
  void KeepAcrossScenes();

  // ---- the tree

  Ref<SceneObject> parent() const { return parent_; }
  int childCount() const { return int(children_.size()); }
  Ref<SceneObject> child(int n) const { return n >= 0 && n < childCount() ? children_[n] : nullptr; }
  const std::vector<SceneObject*>& children() const { return children_; }
  // Keeps its world position, or else its local one. Without a parent it becomes a root of the active scene.
  void SetParent(Ref<SceneObject> parent, bool keepWorldPlace = true);
  int siblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsBelow(const SceneObject& other) const;

  // ---- transform; angles in degrees, counter-clockwise, read from 0 to 360

  Vec2 localPosition() const { return local_.at; }
  void SetLocalPosition(Vec2 position) {
    local_.at = position;
    Moved();
  }
  float localAngle() const { return angle_; }
  void SetLocalAngle(float angle);
  Vec2 localScale() const { return scale_; }
  void SetLocalScale(Vec2 scale);
  void SetLocalScale(float scale) { SetLocalScale(Vec2{scale, scale}); }

  const Transform& world() const {
    if (moved_) ComputeWorld();
    return world_;
  }
  Vec2 position() const { return world().at; }
  void SetPosition(Vec2 position);
  float angle() const;
  void SetAngle(float angle);
  // Its own scale times that of all parents.
  Vec2 scale() const;
  Vec2 up() const { return world().up.Normalized(); }
  Vec2 right() const { return world().right.Normalized(); }

  // ---- looking things up; an interface or base class finds any behaviour that has it

  template <class T>
  Ref<T> Add();
  Ref<Behaviour> Add(const Type& type);
  template <class T>
  Ref<T> Get() const {
    return Find<T>();
  }
  template <class T>
  Ref<T> GetOrAdd() {
    T* found = Find<T>();
    return found ? Ref<T>(found) : Add<T>();
  }
  // On this object or the nearest parent that has it.
  template <class T>
  Ref<T> GetInParents() const {
    for (const SceneObject* at = this; at; at = at->parent_) {
      if (T* found = at->Find<T>()) return found;
    }
    return {};
  }
  // Searches this object and its descendants in scene order; optionally inactive ones too.
  template <class T>
  Ref<T> GetInChildren(bool inactive = false) const;
  template <class T>
  std::vector<Ref<T>> GetAll(bool inactive = false) const {
    std::vector<Ref<T>> found;
    Collect(found, inactive);
    return found;
  }
  const std::vector<Behaviour*>& behaviours() const { return behaviours_; }
  // The engine callbacks (Type::Answers) that any of its behaviours overrides.
  uint32_t answers() const { return answers_; }

  // The first child, or the first object anywhere below, of exactly this name, active or not.
  Ref<SceneObject> FindChild(Name name) const;
  Ref<SceneObject> FindBelow(Name name) const;
  // The same along a path of names, "Settings/Close": each somewhere below the one before.
  Ref<SceneObject> FindPath(std::string_view path) const;
  // The descendant of this name, or its behaviour of type T.
  template <class T>
  Ref<T> FindPart(Name name) const {
    Ref<SceneObject> found = FindBelow(name);
    if constexpr (std::is_same_v<T, SceneObject>)
      return found;
    else
      return found ? found->Get<T>() : Ref<T>();
  }

  // "Parent/child/name", for messages.
  std::string Path() const;

 private:
  friend class Behaviour;
  friend class Drawing;
  friend class Engine;
  friend class Loader;
  friend class Scenes;
  friend class Template;

  explicit SceneObject(Name name) : name_(name) {}
  ~SceneObject() override;

  void Attach(Behaviour& behaviour, const Type& type);
  void PutUnder(SceneObject* parent);
  void TakeOut();
  void FollowParentActivity();
  static void FollowParentActivity(std::span<const Ref<SceneObject>> objects);
  void MarkActive(bool active, std::vector<Ref<SceneObject>>& changed);
  void TellActivity();
  void TellOfNewParent();
  void EndLives();
  void Moved() {
    if (moved_) return;
    moved_ = true;
    for (SceneObject* child : children_) child->Moved();
  }
  void ComputeLocal();
  void ComputeWorld() const;
  template <class T>
  T* Find() const;
  template <class T>
  void Collect(std::vector<Ref<T>>& found, bool inactive) const;

  // The members used for moving and drawing come first, so that they share a cache line.
  SceneObject* parent_ = nullptr;
  mutable bool moved_ = true;
  bool active_ = true, activeInTree_ = false, dying_ = false, seen_ = false;
  uint8_t layer_ = 0;
  uint32_t answers_ = 0;
  uint32_t deactivations_ = 0;
  float angle_ = 0;
  Transform local_;
  mutable Transform world_;
  Vec2 scale_{1, 1};
  std::vector<SceneObject*> children_;
  std::vector<Behaviour*> behaviours_;
  std::vector<SceneObject*>* roots_ = nullptr;  // its scene's root list, when it has no parent
  Name name_, tag_;
  std::shared_ptr<const Json> source_;  // the data it was made from, for copies
};

#pragma once
#include "engine/object/event.h"

// A finger on something, as that thing sees it. Positions are in the world, as the thing's view shows it.
struct Finger {
  Vec2 position, moved;  // moved since the last frame
};

// Something that a finger can tap, hold and drag: a widget's area or, on an object of the world, that of its picture.
// What lies in front takes the finger; what is hidden, transparent or outside its panel's window takes none. A tap is a
// press and release without a drag between.
class TouchArea : public Behaviour {
 public:
  Event<> onClick, onPress, onRelease;
  // The finger has moved too far for a tap: it drags, and the thing follows it from here on.
  Event<Vec2> onDrag;  // by how much, in the world

  // At least as large as this, around the middle of its widget; in units of the object.
  Vec2 least;

  FIELDS(onClick, onPress, onRelease, onDrag, least)

  // The area in units of the object.
  virtual Rect Area() const;
  // Whether a finger stops here at all, even if nothing happens then.
  virtual bool Stops() const { return isActive(); }
  // Whether a drag belongs to this area. Else it goes to the scroll view around it.
  virtual bool Drags() const { return !onDrag.Empty(); }

  virtual void Press(const Finger& finger) { onPress(); }
  virtual void Drag(const Finger& finger) { onDrag(finger.moved); }
  virtual void Release(const Finger& finger) { onRelease(); }
  virtual void Click() { onClick(); }

  void OnCreated() override;
  void OnDestroyed() override;
};

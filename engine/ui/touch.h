#pragma once
#include "engine/object/event.h"

// A touch as a touch area receives it. Positions are world coordinates in the area's view.
struct Finger {
  Vec2 position, moved;  // moved since the last frame
};

// Something that a finger can tap, hold and drag: a widget's area or, on a world object, that of its picture. The
// frontmost area takes the touch; a hidden, transparent or clipped one takes none. A tap is a press and release without
// a drag between, on an area that is still in front when the finger lifts. The second half of a double tap doesn't
// count for what the first half has brought under the finger.
class TouchArea : public Behaviour {
 public:
  Event<> onClick, onPress, onRelease;
  // Raised with each movement once the finger has moved too far for a tap.
  Event<Vec2> onDrag;  // the movement, in world units

  // The minimum size of the area, centred on its widget, in the object's units.
  Vec2 least;

  FIELDS(onClick, onPress, onRelease, onDrag, least)

  // The area in units of the object.
  virtual Rect Area() const;
  // Whether this area blocks touches, even if it doesn't react to them.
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

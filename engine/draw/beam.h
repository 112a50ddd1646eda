#pragma once
#include <string>
#include <vector>

#include "engine/data/random.h"
#include "engine/draw/frames.h"
#include "engine/draw/visual.h"
#include "engine/object/event.h"
#include "engine/world/contacts.h"

// A laser beam that can be switched on and off. It shines along its object's x axis, or at a target, up to the first
// collider on its layers, and reports the hit at a fixed interval.
class LaserBeam : public Visual {
 public:
  Ref<SceneObject> target;  // what it aims at
  float length = 20;
  std::vector<std::string> layers{"Player"};  // what it can hit
  float hitInterval = 0.1f;                   // seconds between reports; the first comes at once
  Event<Contacts::Hit> onHit;

  PictureName picture = "beam_hot";
  float width = 0.64f;
  PictureName flare = "glow";             // drawn at both ends
  Colour colour = Colour::Hex(0xff2f7d);  // of the flares

  bool on() const { return on_; }
  // The direction in which it shines.
  Vec2 Way() const;
  void SetOn(bool on);
  void TurnOn() { SetOn(true); }
  void TurnOff() { SetOn(false); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

 private:
  bool on_ = true;
  uint32_t mask_ = 0;
  Vec2 end_;
  bool touches_ = false;
  float strength_ = 0;  // fades in and out when the beam is switched
  float untilHit_ = 0;
  Dice dice_;

  FIELDS_AND(Visual, target, length, layers, hitInterval, onHit, picture, width, flare, colour)
  OPERATIONS(SetOn, TurnOn, TurnOff)
};

// A flash of lightning from its object to another one, for as long as it is active.
class LightningBolt : public Visual {
 public:
  Ref<SceneObject> destination;
  Frames strokes = std::string("lightning_");  // pieces that join end to end
  float width = 0.8f;
  Colour colour;

  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

  FIELDS_AND(Visual, destination, strokes, width, colour)

 private:
  float changes_ = 0;  // seconds until the bolt takes a new random path
  Dice course_;
};

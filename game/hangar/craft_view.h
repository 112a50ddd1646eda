#pragma once
#include "engine/draw/sprite.h"
#include "game/state/craft_entry.h"

// A craft of any kind, large and alive: it idles with glowing lights and burning engines.
class CraftView : public Behaviour {
 public:
  void Show(CraftEntry craft, Rank rank);
  // Lights the hull up for a moment.
  void Flash();
  // Lets the hull glow up from this brightness until it is white: 0 is a silhouette, 1 its own colours.
  void GlowUp(float from, float seconds);

 private:
  void Fade(float from, float to, float seconds);

  Ref<Sprite> hull;
  // One for each kind, in the order of Card::Craft: the engines, and how large the hull is shown.
  std::vector<Ref<SceneObject>> engines;
  std::vector<float> sizes;
  std::vector<Vec2> nozzles;  // where the right flame of each ship starts, by its type from 1

  FIELDS(hull, engines, sizes, nozzles)
};

#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

namespace Mp::Pvp {
struct PlayerLevel;
}

// The medals of a rank: a place for each, of which the earned ones are lit, and a bar for the points towards the next.
class MedalRow : public Behaviour {
 public:
  static constexpr int32_t kPointsOfMedal = 10;

  void Show(const Mp::Pvp::PlayerLevel& rank);
  // The same with another number of medals.
  void Show(const Mp::Pvp::PlayerLevel& rank, int32_t medals);
  // Lights a medal, or puts it out, with an effect.
  void Gain(int32_t place) { Change(place, true); }
  void Lose(int32_t place) { Change(place, false); }
  // Fills the bar for this rating.
  void ShowPoints(float rating);

  int32_t count() const { return count_; }

 private:
  void Change(int32_t place, bool lit);

  Ref<SceneObject> places;  // one for each medal that a rank can hold
  Ref<UISprite> sBonusMedal;
  int32_t count_ = 0;

  FIELDS(places, sBonusMedal)
};

// Swords that only move: an ornament of the Sword Saint, started by calls of its animations.
#include <algorithm>

#include "engine/input/input.h"
#include "engine/object/behaviour.h"
#include "engine/time/tween.h"

namespace {

constexpr float kAroundStep = 0.5f;  // seconds from one place to the next

}  // namespace

// Sweeps through four places in a row, and back to the first.
class BossSwordSaintSwordAroundElement : public Behaviour {
 public:
  bool IsRotation() const { return isRotation; }
  // Switched off, it stops at its next place.
  void SetIsRotation(bool on) {
    isRotation = on;
    if (on && !sweep_.running()) sweep_ = Start(Sweep());
  }

#ifdef DEVELOPER
  void OnFrame() override {
    if (Input::KeyPressed("Space")) SetIsRotation(!isRotation);
  }
#endif

  void GoTo(Vec2 place, float angle) {
    LocalMoveTo(&object(), place, kAroundStep).OwnedBy(this);
    TurnTo(&object(), angle, kAroundStep).OwnedBy(this);
  }

 private:
  Routine Sweep() {
    constexpr Vec2 arrPointRound[] = {{-2.55f, 1.48f}, {-0.95f, 1}, {0.95f, 1}, {2.55f, 1.48f}};
    constexpr float arrRotationAround[] = {-24, -12, 12, 24};
    while (isRotation) {
      index = (index + 1) % 4;
      GoTo(arrPointRound[index], arrRotationAround[index]);
      co_await Seconds(kAroundStep);
    }
  }

  int index = 0;  // of its place
  bool isRotation = false;
  RoutineHandle sweep_;
};
COMPONENT(BossSwordSaintSwordAroundElement)

class BossSwordSaintSwordAroundController : public Behaviour {
 public:
  // A carousel: again and again each sword takes the place of the one before it.
  Routine Around() {
    if (places_.empty()) {
      for (auto& sword : SwordElement)
        places_.push_back({sword->object().localPosition(), sword->object().localAngle()});
    }
    while (!SwordElement.empty()) {
      std::rotate(SwordElement.begin(), SwordElement.begin() + 1, SwordElement.end());
      for (size_t i = 0; i < SwordElement.size(); ++i) SwordElement[i]->GoTo(places_[i].first, places_[i].second);
      co_await Seconds(kAroundStep);
    }
  }
  void StopAround() { SetSweeping(false); }
  void ResumeAround() { SetSweeping(true); }
  void Swap(int first, int second) { std::swap(SwordElement.at(size_t(first)), SwordElement.at(size_t(second))); }

  FIELDS(SwordElement)
  OPERATIONS(Around, StopAround, ResumeAround, Swap)

 private:
  void SetSweeping(bool on) {
    for (auto& sword : SwordElement) sword->SetIsRotation(on);
  }

  std::vector<Ref<BossSwordSaintSwordAroundElement>> SwordElement;
  std::vector<std::pair<Vec2, float>> places_;  // with their angles, as the template has them
};
COMPONENT(BossSwordSaintSwordAroundController)

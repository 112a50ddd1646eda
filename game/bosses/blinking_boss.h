#pragma once
#include <functional>
#include <vector>

#include "engine/data/random.h"
#include "engine/draw/tinted.h"
#include "engine/ui/tweens.h"
#include "game/bosses/boss_action.h"

// Adds to a boss the jump with which it flickers and appears elsewhere.
template <class Base>
class BlinkingBoss : public Base {
 public:
  // Without jump points it only flickers.
  Routine BlinkAndJump(std::function<void()> arrived = nullptr) {
    this->pathMover()->Pause(0);
    SetBlinking(true);
    AtEnd solid([self = Ref<BlinkingBoss>(this)] {
      if (self) self->SetBlinking(false);
    });
    co_await Seconds(0.5f);
    if (!listPoinBlink.empty()) this->object().SetLocalPosition(GetPoinBlink());
    if (arrived) arrived();
    co_await Seconds(0.5f);
    this->SetNextPath();
  }

  FIELDS_AND(Base, tweenAlphaBlinkDau, tweenAlphaBlinkDuoi, listPoinBlink)

 private:
  // A random jump point, seen from the boss's turn.
  Vec2 GetPoinBlink() {
    return Random::Pick(listPoinBlink) - (this->parent() ? this->parent()->localPosition() : Vec2());
  }

  void SetBlinking(bool blinks) {
    for (auto& tween : {tweenAlphaBlinkDau, tweenAlphaBlinkDuoi}) {
      if (!tween) continue;
      tween->SetEnabled(blinks);
      blinks ? tween->Restart() : tween->template Get<Tinted>()->SetColour({});
    }
  }

  Ref<TweenAlpha> tweenAlphaBlinkDau, tweenAlphaBlinkDuoi;
  std::vector<Vec2> listPoinBlink;
};

#pragma once
#include <array>

#include "engine/draw/particles.h"
#include "engine/draw/trail.h"
#include "engine/time/tween.h"
#include "game/bosses/growing_line.h"
#include "game/enemies/patterns/zelb_shot.h"

// What attacks in place of BossActionChange during an override. It draws an aiming line, lets it thin away, and flies
// along it with its gun firing. It is drawn pointing down, and carries a GrowingLine in the world's space.
class ArrowBullet : public Behaviour {
 public:
  Event<> onFlightEnded;

  void OnCreated() override;

  // From the corner opposite the ship, through the ship's present place, in so many seconds.
  void StartAttackFollowPlayer(float seconds) { Start(AttackFlowPlayer(seconds)); }
  // The closing sweep up the middle of the screen.
  void ActionEnd() { Start(Sweep()); }
  // Ends an attack under way, without a report, and parks the arrow there.
  void TurnBackPosition(Vec2 position);

  FIELDS(gun, gunEndAction, timeActive, effect)

 private:
  Routine AttackFlowPlayer(float seconds);
  Routine Sweep();
  Tween Fly(const std::vector<Vec2>& points, float seconds);
  void JumpTo(Vec2 place);
  Vec2 CornerOpposite(Vec2 place) const;

  Ref<ZelbShotCtrl> gun, gunEndAction;
  float timeActive = 0;  // seconds between the sweep and the boss's return
  Ref<Particles> effect;
  Ref<GrowingLine> line;
  Ref<Trail> wake;  // may be missing
  Vec2 startScale;
  std::array<Vec2, 8> listRandomPosition;  // two in each corner
};

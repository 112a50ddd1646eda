/*
 * Holds the two attacks that stand in for the Sword Saint. The slashing ultimate draws all its
 * rows first and keeps them in listPoint, then warns of them row by row, and then sends the blades
 * through them in the same order; slash i of a row uses element i. The gun swords are shown in
 * volleys, and each hides itself when its shot pattern reports its end. Both attacks trigger the
 * big eye as they go.
 */
#include "game/bosses/sword_saint/override_swords.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/draw/line.h"
#include "engine/draw/trail.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/helper_halk.h"
#include "game/frame/sound_manager.h"

COMPONENT(AnimBigEyeController)
COMPONENT(BossSwordSlashingUltimate)
COMPONENT(BossSwordSaintGunSwordController)

// ---- the slashing ultimate

// One blade, with its warning line and the line that hurts; those two stand beside it and don't move with it.
class BossSwordSlashingElement : public Behaviour {
 public:
  void OnDisabled() override {
    // The warning and the hurting line aren't part of the blade's object, so hiding the blade
    // wouldn't hide them.
    if (sign) sign->object().SetActive(false);
    if (edgeCollider) edgeCollider->object().SetActive(false);
  }

  void Warn(Vec2 start, Vec2 end) {
    sign->points = {start, end};
    sign->object().SetActive(true);
  }

  // The points are seen from the ultimate.
  Routine SlashingBlade(Vec2 startPoint, Vec2 endPoint, bool isLastRow) {
    Vec2 way = endPoint - startPoint;
    // The blade starts one full line length before the line and aims half a length past it. For a
    // line from (0, 7) to (0, -7) it flies from (0, 21) to (0, -14), so it crosses the whole line
    // at speed.
    object().SetLocalPosition(startPoint - way);
    object().SetAngle(AngleOf(way) + 180);
    // Without this the trail would draw a streak from the parking place to the new start.
    Get<Trail>()->Clear();
    LocalMoveTo(&object(), startPoint + way * 1.5f, 0.3f).OwnedBy(this);
    co_await Seconds(0.1f);
    // Each Warn overwrites the same sign, so after all the warnings it shows the last row. It must
    // stay until that row is cut, not vanish with an earlier one.
    if (isLastRow) sign->object().SetActive(false);
    edgeCollider->points = {startPoint, endPoint};
    if (auto cut = edgeCollider->Get<Line>()) cut->points = edgeCollider->points;
    edgeCollider->object().SetActive(true);
    co_await Seconds(0.2f);
    // The move has to be ended before the blade is parked, or it could pull the blade back onto
    // the screen.
    Tweens::End(&object());
    object().SetLocalPosition(kParked);
    Get<Trail>()->Clear();
    // The line goes on hurting for 0.2 seconds after the blade has left. The routine takes 0.5
    // seconds in all, the same as the gap between rows in SlashingAction, which uses these
    // elements again for the next row.
    co_await Seconds(0.2f);
    edgeCollider->object().SetActive(false);
  }

  FIELDS(sign, edgeCollider)

 private:
  static constexpr Vec2 kParked{0, 14};  // a short line would leave the blade in sight

  Ref<Line> sign;
  Ref<EdgeCollider> edgeCollider;
};
COMPONENT(BossSwordSlashingElement)

void BossSwordSlashingUltimate::StartAction(Ref<AnimBigEyeController> eye) {
  // The old routine must stop before Forget clears listPoint, because it adds to that list and
  // walks through it.
  StopRoutines();
  Forget();
  Start(SlashingAction(eye));
}

Routine BossSwordSlashingUltimate::SlashingAction(Ref<AnimBigEyeController> eye) {
  // Lines are matched to elements by index, so a row can't hold more lines than there are
  // elements.
  const int slashes = std::min(numberSlashing, int(enemySlashingElements.size()));
  // Leaves room for `aim` + 1: with 5 slashes it lies between 0 and 3. It is drawn once, so the
  // same two places aim at the ship in every row.
  const int aim = Random::Below(slashes - 1);
  for (int row = 0; row < numberAction; ++row) {
    eye->Attack_Step1();
    co_await Seconds(timeDelay);
    listPoint.emplace_back();
    for (int slash = 0; slash < slashes; ++slash) {
      Point line = DrawSlash(slash, aim);
      if (tracePrefab) {
        // The trace is set on this copy and not on last_, so a line repeated for want of a ship
        // gets a trace of its own.
        line.trace = Instantiate(tracePrefab, &object());
        line.trace->Get<Line>()->points = {line.startPoint, line.endPoint};
      }
      listPoint.back().push_back(line);
    }
  }
  co_await Seconds(0.1f);

  for (const std::vector<Point>& row : listPoint) {
    for (size_t i = 0; i < row.size(); ++i) enemySlashingElements[i]->Warn(row[i].startPoint, row[i].endPoint);
    co_await Seconds(0.5f);
  }

  for (const std::vector<Point>& row : listPoint) {
    SoundManager::PlayEffect("foe_slash");
    for (size_t i = 0; i < row.size(); ++i) {
      BossSwordSlashingElement& blade = *enemySlashingElements[i];
      // Lines are stored as world positions, since they are built around the ship's position;
      // subtracting the ultimate's own position gives the local points that the blade needs.
      blade.Start(
          blade.SlashingBlade(row[i].startPoint - position(), row[i].endPoint - position(), &row == &listPoint.back()));
      if (row[i].trace) row[i].trace->Destroy();
    }
    co_await Seconds(0.5f);
  }
}

// The slashes `aim` and `aim` + 1 have the ship as their midpoint. Without a ship they repeat the last line.
BossSwordSlashingUltimate::Point BossSwordSlashingUltimate::DrawSlash(int slash, int aim) {
  auto any = [](int low, int high) { return float(Random::Through(low, high)); };
  ++count;
  if (slash != aim && slash != aim + 1) {
    // Every line is also kept in last_, which is what a later aimed slash falls back on when no
    // ship is found.
    if (count % 2) return last_ = {{any(-4, 3), 7}, {any(-4, 3), -7}};
    return last_ = {{-4, any(-7, 6)}, {4, any(-7, 6)}};
  }
  Ref<SceneObject> player = ship_.Find();
  if (!player) return last_;
  const Vec2 ship = player->position();
  const bool right = ship.x > 0, high = ship.y > 0;
  Vec2 start;
  // Starts on an edge, with a range picked by the ship's quarter. For a ship at (2, 3), slash
  // `aim` starts at the bottom with x from -4 to -1, and the next at x = -4 with y from 0 to 6.
  // For a ship on the left, both start at the sides, one from each.
  if (slash == aim && right)
    start = {high ? any(-4, -1) : any(0, 3), -7};
  else
    start = {slash == aim || right ? -4.f : 4.f, high ? any(0, 6) : any(-7, -1)};
  // Mirrors the start through the ship: ship (2, 3) and start (-3, -7) give the end (7, 13).
  return last_ = {start, ship * 2 - start};
}

void BossSwordSlashingUltimate::Forget() {
  for (const std::vector<Point>& row : std::exchange(listPoint, {})) {
    for (const Point& line : row) {
      if (line.trace) line.trace->Destroy();
    }
  }
}

// ---- gun swords

// Hides itself when its first pattern has finished.
class BossSwordSaintGunSwordElement : public Behaviour {
 public:
  void OnCreated() override {
    if (!gun) gun = Get<ZelbShotCtrl>();
    if (!zelbBaseShot) zelbBaseShot = gun->Get<ZelbBaseShot>();
    // Ties the sword's life to its pattern: when the shot reports its end, the sword is hidden
    // until the next volley.
    zelbBaseShot->m_shotFinishedCallbackEvents.Add(this, &BossSwordSaintGunSwordElement::DeActiveGameObj);
  }
  void OnFrame() override {
    if (auto player = ship_.Find()) HelperHalk::LookAtToDirection(player->position() - position(), &object(), 2);
  }

  Routine ShootBullet(float timeLookPlayer) {
    co_await Seconds(timeLookPlayer);
    gun->StartShotRoutine();
  }
  void DeActiveGameObj() { object().SetActive(false); }

  FIELDS(gun, zelbBaseShot)

 private:
  Ref<ZelbShotCtrl> gun;
  Ref<ZelbBaseShot> zelbBaseShot;
  ShipFinder ship_;
};
COMPONENT(BossSwordSaintGunSwordElement)

std::vector<Ref<BossSwordSaintGunSwordElement>> BossSwordSaintGunSwordController::Elements() const {
  // Swords are hidden between volleys, so the search must take in hidden ones for ShowSwords to
  // have something to show.
  return object().GetAll<BossSwordSaintGunSwordElement>(true);
}

void BossSwordSaintGunSwordController::OnFirstFrame() {
  // The upper limit wins over the minimum of 4: with 10 elements a wish for 12 becomes 9, but with
  // 4 elements the result is 3.
  numberSword = std::min(std::max(numberSword, 4), int(Elements().size()) - 1);
}

void BossSwordSaintGunSwordController::OnDisabled() {
  for (auto& sword : Elements()) sword->DeActiveGameObj();
}

Routine BossSwordSaintGunSwordController::ShootBullet(Ref<AnimBigEyeController> eye) {
  for (int volley = 0; volley < numberShoot; ++volley) {
    eye->Attack_Step1();
    // Runs as a routine of its own, so its 0.75 seconds aren't added to timeDelay and volleys
    // begin exactly one timeDelay apart.
    Start(ShowSwords());
    co_await Seconds(timeDelay);
  }
}

Routine BossSwordSaintGunSwordController::ShowSwords() {
  co_await Seconds(0.75f);
  auto swords = Elements();
  // numberSword is public and may be set again after OnFirstFrame, so it is limited once more.
  // Growing the list would add empty references, which the loop below would then use.
  swords.resize(size_t(std::clamp(numberSword, 0, int(swords.size()))));
  for (auto& sword : swords) {
    sword->object().SetActive(true);
    sword->Start(sword->ShootBullet(timeLookPlayer));
  }
}

/*
 * Plans and performs attacks made of rows of straight slashes. Plan fills listPoint, and RowByRow
 * then walks it twice, first with ShowWarning and then with SlashingBlade, so that each strike
 * falls where its warning was drawn. The slash at index j of a row goes to blade j, which runs its
 * own sweep and hit line.
 */
#include "game/enemies/special/enemy_slashing_eye.h"

#include "engine/data/random.h"
#include "engine/time/tween.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/extension_methods.h"

COMPONENT(EnemySlashingSignElement)
COMPONENT(EnemySlashingElement)
COMPONENT(EnemySlashingEyeController)

namespace {

// Slashes begin and end on whole coordinates of this border, just outside the screen.
constexpr int kSlashSide = 4, kSlashTop = 7;

Vec2 WholePoint(int x, int y) { return {float(x), float(y)}; }

EyeSlash RandomSlash(bool upright) {
  int reach = upright ? kSlashSide : kSlashTop;
  int from = Random::Below(-reach, reach), to = Random::Below(-reach, reach);
  if (upright) return {WholePoint(from, kSlashTop), WholePoint(to, -kSlashTop)};
  return {WholePoint(-kSlashSide, from), WholePoint(kSlashSide, to)};
}

// The ship lies in its middle. The first and the second of a row start on different borders, so that they cross.
EyeSlash AimedSlash(Vec2 ship, bool first) {
  bool right = ship.x > 0, high = ship.y > 0;
  Vec2 start;
  if (first && right) {
    start = WholePoint(high ? Random::Below(-kSlashSide, 0) : Random::Below(kSlashSide), -kSlashTop);
  } else {
    int x = first || right ? -kSlashSide : kSlashSide;
    start = WholePoint(x, high ? Random::Below(kSlashTop) : Random::Below(-kSlashTop, 0));
  }
  // For a ship at (1, 2), a first slash from (-2, -7) on the bottom border ends at (4, 11), twice
  // the ship minus the start. The second starts on the left border, say at (-4, 3), and ends at
  // (6, 1).
  return {start, ship * 2 - start};
}

}  // namespace

Routine EnemySlashingSignElement::Warning() {
  co_await Seconds(0.3f);
  object().SetActive(false);
}

// ---- a blade

void EnemySlashingElement::OnDisabled() {
  if (blade) blade->SetActive(false);
  if (sign) sign->object().SetActive(false);
  if (edgeCollider) edgeCollider->object().SetActive(false);
}

void EnemySlashingElement::ShowWarning(const EyeSlash& slash) {
  sign->points = {slash.startPoint, slash.endPoint};
  sign->object().SetActive(true);
}

void EnemySlashingElement::SlashingBlade(const EyeSlash& slash) {
  // An earlier strike of this blade would otherwise hide the new one when it ends. A strike lasts
  // 0.55 s, so rows 0.6 s apart do not cut each other off.
  strike_.Stop();
  strike_ = Start(StartActiveBlade(slash));
}

Routine EnemySlashingElement::StartActiveBlade(EyeSlash slash) {
  Vec2 way = slash.endPoint - slash.startPoint;
  SceneObject& hitLine = edgeCollider->object();
  hitLine.SetActive(false);
  blade->SetActive(false);  // clears its trail
  // The sweep begins one slash length before the start point and stops half a length past the end:
  // 2.5 lengths in 0.3 s.
  blade->SetPosition(slash.startPoint - way);
  blade->SetAngle(AngleOf(way) + 180);
  blade->SetActive(true);
  MoveTo(blade, slash.startPoint + way * 1.5f, 0.3f).OwnedBy(blade);
  co_await Seconds(0.1f);
  hitLine.SetPosition(slash.startPoint);
  // The line's points are relative to this object, so it must be unrotated for them to lie on the
  // slash.
  hitLine.SetAngle(0);
  edgeCollider->points = {{}, way};
  hitLine.SetActive(true);
  co_await Seconds(0.45f);
  hitLine.SetActive(false);
  blade->SetActive(false);
}

// ---- the eye

void EnemySlashingEyeController::OnEnabled() {
  normalScaleChild.clear();
  for (auto& tween : tweenScaleChild) {
    tween->SetEnabled(false);
    normalScaleChild.push_back(tween->object().localScale());
  }
}

void EnemySlashingEyeController::OnDisabled() {
  // Dead leaves the parts shrunk, so the scales noted in OnEnabled are put back for the next life.
  for (size_t i = 0; i < normalScaleChild.size(); ++i) {
    if (tweenScaleChild[i]) tweenScaleChild[i]->object().SetLocalScale(normalScaleChild[i]);
  }
}

void EnemySlashingEyeController::StartActionLoop(float timeLoop) {
  auto attack = [this] {
    Get<EnemyAction2017>()->pathMover()->Pause(0);
    Start(SlashingAction());
  };
  ExtensionMethods::DoActionEveryTime(*this, timeLoop, attack, true);
}

// Warnings begin 1.5 s after planning. Two rows 0.6 s apart take 1.2 s, so the strikes begin at
// 3.2 s, each 1.7 s after its warning. timeLoop has to exceed the whole, 4.4 s, as the next Plan
// overwrites listPoint.
Routine EnemySlashingEyeController::SlashingAction() {
  Plan();
  co_await Seconds(1);
  animEye->SetTrigger("isAttack1");
  co_await Seconds(0.5f);
  co_await RowByRow(&EnemySlashingElement::ShowWarning);
  animEye->SetTrigger("isAttack2");
  co_await Seconds(0.5f);
  co_await RowByRow(&EnemySlashingElement::SlashingBlade);
}

// Without a ship an aimed slash repeats the one before it.
void EnemySlashingEyeController::Plan() {
  Ref<SceneObject> ship = player.Find();
  // This needs at least two slashes in a row. With two, both are aimed; with three, it is 0 and 1
  // or 1 and 2, the same pair in each row of the attack.
  int aimed = Random::Below(numberSlashing - 1);
  EyeSlash slash;
  listPoint.assign(size_t(numberAction), {});
  for (std::vector<EyeSlash>& row : listPoint) {
    for (int j = 0; j < numberSlashing; ++j) {
      ++count;
      if (j != aimed && j != aimed + 1)
        slash = RandomSlash(count % 2 == 1);
      else if (ship)
        slash = AimedSlash(ship->position(), j == aimed);
      row.push_back(slash);
    }
  }
}

Routine EnemySlashingEyeController::RowByRow(void (EnemySlashingElement::*act)(const EyeSlash&)) {
  for (size_t i = 0; i < listPoint.size(); ++i) {
    // There must be at least numberSlashing blades, or at() throws.
    for (size_t j = 0; j < listPoint[i].size(); ++j) ((*enemySlashingElements.at(j)).*act)(listPoint[i][j]);
    co_await Seconds(timeDelay);
  }
}

Routine EnemySlashingEyeController::Dead() {
  for (auto& tween : tweenScaleChild) tween->Restart();
  co_await Seconds(0.5f);
  Get<EnemyAction2017>()->Die(EnemyKilledBy::Player);
}

#include "game/enemies/enemy_change_animation.h"

#include "engine/data/file_of.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/enemies/special/enemy_ong_shield_controller.h"
#include "game/frame/extension_methods.h"

COMPONENT(EnemyChangeAnimation)

// ---- the steps of each kind

void AttackStep::ReadJson(const Json& json) {
  if (json.IsNumber()) return void(wait = float(json.Float()));
  const std::string& text = json.Text();
  operation = Type::Of<EnemyChangeAnimation>().FindOperation(text.substr(0, text.find('(')));
  if (!operation) throw DataError("an attack has no step \"" + text + '"');
  argument = operation->ArgumentIn(text);
}

const AttackSteps::Row& AttackSteps::Of(const std::string& kind) {
  static const FileOf<AttackSteps> steps("attack_steps");
  static const Row none;
  for (const Row& row : steps->rows) {
    if (std::find(row.kinds.begin(), row.kinds.end(), kind) != row.kinds.end()) return row;
  }
  return none;
}

bool AttackSteps::LackedBy(const EnemyAction2017& enemy) {
  const bool hasSteps = bool(enemy.object().GetInChildren<EnemyChangeAnimation>(true));
  return hasSteps && !enemy.gunCtrlList.empty() && Of(enemy.ID).kinds.empty();
}

static const bool stepsChecked = ContentCheck::Add([](const ContentCheck::Report& report) {
  for (const std::string& name : Content::List("templates/enemies", ".json")) {
    auto enemy = Template("enemies/" + name).Example()->Get<EnemyAction2017>();
    if (enemy && AttackSteps::LackedBy(*enemy))
      report("templates/enemies/" + name +
             ": it never fires, since enemies/attack_steps.json has no row for the ID \"" + enemy->ID + '"');
  }
});

// ---- running steps

void EnemyChangeAnimation::OnCreated() {
  anim = Get<Animator>();
  enemyActionIns = object().GetInParents<EnemyAction2017>();
  gunCtrlList = enemyActionIns->gunCtrlList;
}

bool EnemyChangeAnimation::Stunned() const {
  auto shield = enemyActionIns->object().GetInChildren<EnemyOngShieldController>();
  return shield && shield->isStun;
}

void EnemyChangeAnimation::TakeRefreshed(AttackSteps::Steps AttackSteps::Row::*steps) {
  if (enemyActionIns->enemyChangeGunIns) gunCtrlList = enemyActionIns->gunCtrlList;
  Take(steps);
}

void EnemyChangeAnimation::Take(AttackSteps::Steps AttackSteps::Row::*steps) {
  const AttackSteps::Row& row = AttackSteps::Of(enemyActionIns->ID);
  TakeFrom(row.stunned && Stunned() ? *row.stunned : row.*steps, 0);
}

void EnemyChangeAnimation::TakeFrom(const AttackSteps::Steps& steps, size_t next) {
  for (; next < steps.size(); ++next) {
    const AttackStep& step = steps[next];
    if (!step.operation) {
      ExtensionMethods::Delay(*this, step.wait, [this, &steps, next] { TakeFrom(steps, next + 1); });
      return;
    }
    step.operation->call(*this, step.argument);
  }
}

void EnemyChangeAnimation::ChangeAnimBigBugStep2() {
  Trigger("isAttack2.2");
  StartGun(1);
}

void EnemyChangeAnimation::ChangeAnimBigBugIdle() {
  Trigger("isIdle");
  ResumePath();
}

// ---- without a level

void EnemyChangeAnimation::EnemyShootTest() {
  if (AttackSteps::Of(enemyActionIns->ID).practises) firstTestShot_ = Start(StartAnimShoot());
}

Routine EnemyChangeAnimation::StartAnimShoot() {
  co_await Seconds(2);
  ChangeAnim_Atk_Step1();
  Start(StartShoot());
}

Routine EnemyChangeAnimation::StartShoot() {
  while (true) {
    co_await Seconds(6);
    ChangeAnim_Atk_Step1();
  }
}

// Stops the first gun of "Enemy2Normal_Ruoi"; other kinds keep firing.
void EnemyChangeAnimation::EnemyStopShoot() {
  if (enemyActionIns->ID != "Enemy2Normal_Ruoi") return;
  firstTestShot_.Stop();
  StopGun(0);
}

// ---- operations that attack steps call

void EnemyChangeAnimation::ResetAnimator() {
  if (anim) anim->Reset();
}

void EnemyChangeAnimation::StartGuns() {
  for (auto& gun : gunCtrlList) gun->StartShotRoutine();
}

void EnemyChangeAnimation::StopGuns() {
  for (auto& gun : gunCtrlList) gun->StopShotRoutine();
}

void EnemyChangeAnimation::StartGun(int n) {
  if (n < int(gunCtrlList.size())) gunCtrlList[size_t(n)]->StartShotRoutine();
}

void EnemyChangeAnimation::StopGun(int n) {
  if (n < int(gunCtrlList.size())) gunCtrlList[size_t(n)]->StopShotRoutine();
}

void EnemyChangeAnimation::ResumePath() { enemyActionIns->pathMover()->Resume(); }

void EnemyChangeAnimation::StartShaking() {
  if (tween_MuiTenXanh_Rung) tween_MuiTenXanh_Rung->Restart();
}

void EnemyChangeAnimation::StopShaking() {
  if (tween_MuiTenXanh_Rung) tween_MuiTenXanh_Rung->SetEnabled(false);
  object().SetLocalPosition({});
}

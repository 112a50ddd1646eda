#include "engine/draw/animator.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/bosses/phased/arrow_bullet.h"
#include "game/bosses/phased/staggered_skills.h"

// A boss whose phases follow its hit points. An override list is one OverrideSkill1 and any number of OverrideSkill2:
// the boss charges in the middle, leaves the screen, and its arrow attacks in its place; after a closing sweep of the
// arrow it returns to the phase's normal list. Every skill takes the name of the action that calls it.
class BossActionChange : public StaggeredSkills<HitPointPhasedBoss> {
 public:
  void OnFirstFrame() override {
    SetDefaultBarCount();
    if (!arrowPrefab) return;
    arrowBullet = Instantiate(arrowPrefab, {startArrow})->Get<ArrowBullet>();
    arrowBullet->onFlightEnded.Add(this, [this] { CheckEndOverride(++dem); });
  }

  void ShootSkill1(std::string actionName) {
    Trigger("isAttack1");
    ShootGunInAction(std::move(actionName));
  }
  void ShootSkill3(std::string actionName) { ShootGunInAction(std::move(actionName)); }
  void ShootSkill4(std::string actionName) { ShootSkill1(std::move(actionName)); }
  Routine ShootSkill2Phase1(std::string actionName) { return FireOneByOne(std::move(actionName)); }
  Routine ShootSkill2Phase2(std::string actionName) { return FireTogether(std::move(actionName)); }

  Routine OverrideSkill1(std::string actionName) {
    const ActionInOverride* entry = GetActionInOverride(actionName);
    if (!entry) co_return;
    pathMover()->Pause(0);
    co_await MoveTo(&object(), kMiddle, entry->moveDuration).Ease(entry->ease).OwnedBy(this);
    SetShown(effectBeforeOverride, true);
    co_await Seconds(3.7f);
    Get<Collider>()->SetEnabled(false);
    SetShown(effectBeforeOverride, false);
    co_await Seconds(0.3f);
    Trigger("isRage");
    ShowRage(true);
    CheckEndOverride(++dem);  // a list without arrow attacks ends here
  }

  Routine OverrideSkill2(std::string actionName) {
    const ActionInOverride* entry = GetActionInOverride(actionName);
    if (!entry) co_return;
    ShowRage(false);
    co_await Seconds(0.5f);
    SetPosition(startArrow);
    co_await Seconds(1);
    arrowBullet->StartAttackFollowPlayer(entry->moveDuration);
  }

  FIELDS_AND(StaggeredSkills, arrowPrefab, rageParticle, overLoadParticle, effectBeforeOverride, anim)
  OPERATIONS_AND(PhasedBoss, ShootSkill1, ShootSkill2Phase1, ShootSkill2Phase2, ShootSkill3, ShootSkill4,
                 OverrideSkill1, OverrideSkill2)

 private:
  static constexpr Vec2 kMiddle{0, 4}, startArrow{0, 12};

  void CheckEndOverride(int count) {
    int steps = int(OverrideList().size());
    if (count == steps) Start(Sweep());
    if (count == steps + 1) Start(Return());
  }

  Routine Sweep() {
    co_await Seconds(1.5f);
    arrowBullet->ActionEnd();
  }

  Routine Return() {
    co_await MoveTo(&object(), kMiddle, 1).OwnedBy(this);
    SetNextPath();
    Get<Collider>()->SetEnabled(true);
    EndAttacks();
    co_await StartNormalAction();
  }

  void EndAttacks() override {
    StaggeredSkills::EndAttacks();
    SetShown(effectBeforeOverride, false);
    ShowRage(false);
    if (arrowBullet) arrowBullet->TurnBackPosition(startArrow);
  }

  void Trigger(const char* trigger) {
    if (anim) anim->SetTrigger(trigger);
  }
  void ShowRage(bool shown) {
    SetShown(rageParticle, shown);
    SetShown(overLoadParticle, shown);
  }

  Template arrowPrefab;
  Ref<ArrowBullet> arrowBullet;
  Ref<SceneObject> rageParticle, overLoadParticle, effectBeforeOverride;
  Ref<Animator> anim;
};
COMPONENT(BossActionChange)

// The Sword Saint, the last boss. It steps out of a gate and fights with four sword weapons. In an override it shrinks
// away, and a big eye slashes the screen and summons gun swords in its place.
#include "engine/data/random.h"
#include "engine/draw/particles.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/bosses/phased/phased_boss.h"
#include "game/bosses/sword_saint/hands.h"
#include "game/bosses/sword_saint/override_swords.h"
#include "game/bosses/sword_saint/swords.h"
#include "game/frame/fu.h"
#include "game/levels/main_scene.h"

// Runs the normal attacks as routines that first move the hands and then bring out the matching
// weapon with the current phase. Weapons are made on first use and hidden, not destroyed, so their
// references stay empty until then. An override shrinks the boss to nothing and counts its steps
// in `dem`; the last step starts the way back.
class BossSwordSaintAction : public HitPointPhasedBoss {
 public:
  // The combo of one phase.
  struct ComboSwordData {
    int numberSword = 0;           // attacks
    std::vector<float> timeDelay;  // extra seconds after each
    FIELDS(numberSword, timeDelay)
  };

  BossSwordSaintAction() { timeBeforeActions = 0; }

  void Restart() override {
    HitPointPhasedBoss::Restart();
    EndAttacks();
  }

  Routine ActiveBoss();
  Routine LockSword();
  Routine WindThrush();
  Routine SpinningSword();
  Routine ComboSword();
  void StabbSword() { bossSwordSaintCombo->ComboSword(); }
  void SwordLeftHand() { Hands().ComboSwordLeft_Attack1_Long(); }
  void SwordRightHand() { Hands().ComboSwordRight_Attack1_Long(); }
  void SwordTwoHand() {
    Hands().ComboSwordLeft_Attack1();
    Hands().ComboSwordRight_Attack1();
  }
  // The steps of an override. Each takes a count from the moveDuration of its entry: rows of slashes, or gun swords.
  void Override_Step1();
  void Override_Step2();

  FIELDS_AND(HitPointPhasedBoss, lockSwordPrefab, windThrushPrefab, swordSpinControllerPrefab, slashingSwordPrefab,
             gunSwordControllerPrefab, bigEyePrefab, boundPrefab, bossSwordSaintCombo, effectOverChange, effectOverride,
             effectTeleportGate, comboSwordData)
  OPERATIONS_AND(PhasedBoss, ActiveBoss, LockSword, WindThrush, SpinningSword, ComboSword, StabbSword, SwordLeftHand,
                 SwordRightHand, SwordTwoHand, Override_Step1, Override_Step2)

 private:
  static constexpr Vec2 kOverridePlace{0, 4.13f};

  Routine Entrance() override;
  Routine StartOverrideAction() override;
  void EndAttacks() override;
  Routine EndOverride();
  void BigEyeAction();
  void CheckEndOverride(int count);
  int CountOf(const std::string& entryName);
  Tween Resize(float to, float seconds) { return ScaleTo(&object(), to, seconds).Ease(Ease::Linear).OwnedBy(this); }
  BossSwordSaintAnimController& Hands() const { return *Get<BossSwordSaintAnimController>(); }

  // Shows a weapon, which is made on first use.
  template <class Weapon>
  Weapon& Drawn(Ref<Weapon>& weapon, const Template& from, Ref<SceneObject> parent = {}) {
    // A new weapon is made asleep, so a fresh one and a reused one are both woken by the same line
    // below, once the reference is set.
    if (!weapon) weapon = InstantiateAsleep(from, parent)->Get<Weapon>();
    weapon->object().SetActive(true);
    return *weapon;
  }
  template <class... Weapons>
  static void Sheathe(const Ref<Weapons>&... weapons) {
    ((weapons ? weapons->object().SetActive(false) : void()), ...);
  }

  Template lockSwordPrefab, windThrushPrefab, swordSpinControllerPrefab, slashingSwordPrefab, gunSwordControllerPrefab,
      bigEyePrefab, boundPrefab, effectTeleportGate;
  Ref<BossSwordSaintLockSwordController> lockSword;
  Ref<BossSwordSaintWindThrushController> windThrush;
  Ref<BossSwordSaintSpinSwordController> swordSpin;
  Ref<BossSwordSlashingUltimate> slashingSword;
  Ref<BossSwordSaintGunSwordController> gunSwordController;
  Ref<AnimBigEyeController> bigEye;
  Ref<BossSwordSaintComboSwordController> bossSwordSaintCombo;
  Ref<SceneObject> bound, effectOverChange, effectOverride;
  Ref<Particles> gate_;
  std::vector<ComboSwordData> comboSwordData;  // of phases 0, 1 and 2
  // Runs from 1 to 4, with 0 for no attack so far. It is kept between combos, so the first attack
  // of a combo also differs from the last one of the combo before.
  int tempOld = 0;                             // the kind of the last combo attack
};
COMPONENT(BossSwordSaintAction)

// ---- entrance

Routine BossSwordSaintAction::Entrance() {
  // Keeps the boss out of sight while it waits for its path to run; ActiveBoss makes it grow
  // later.
  object().SetLocalScale(0);
  Hands().ActiveGameObj(false);
  WarningBoss();
  co_await Until([this] { return !pathMover()->paused(); });
  co_await ActiveBoss();
  StartFight();
}

Routine BossSwordSaintAction::ActiveBoss() {
  // Holds the path during the entrance, so that it can't move the boss away from the gate.
  pathMover()->Pause(0);
  SetPosition({0, 2});
  // The gate is kept in a member so that EndAttacks can stop it if the entrance is cut short.
  if (auto gate = Fu::SpawnExplosion(effectTeleportGate, {0, 3})) gate_ = gate->Get<Particles>();
  co_await Seconds(2);
  // Entrance has already done this, but ActiveBoss is also an operation of its own and may find
  // the boss at full size.
  object().SetLocalScale(0);
  Resize(1, 1);
  co_await Seconds(0.5f);
  if (gate_) std::exchange(gate_, {})->Stop();
  co_await Seconds(0.5f);
  // The two half-second waits match the one second of growing, so the hands appear on a boss of
  // full size.
  Hands().ActiveGameObj();
  pathMover()->Resume();
}

// Brings the boss back to a neutral state from any point of an attack. The scale is restored
// because an override or the entrance may have left it at 0, and the checks are needed for weapons
// that haven't been made yet.
void BossSwordSaintAction::EndAttacks() {
  if (gate_) std::exchange(gate_, {})->Stop();
  object().SetLocalScale(1);
  Hands().ActiveGameObj();
  Hands().Rest();
  bossSwordSaintCombo->Rest();
  if (swordSpin) swordSpin->Rest();
  Sheathe(lockSword, windThrush, slashingSword, gunSwordController, bigEye);
  HideAll({effectOverChange, effectOverride});
}

// ---- the normal list

Routine BossSwordSaintAction::LockSword() {
  Hands().LockSword_Attack();
  co_await Seconds(0.75f);
  Drawn(lockSword, lockSwordPrefab).AttackPlayer(phase);
}

Routine BossSwordSaintAction::WindThrush() {
  // SpinningSword leaves hand pair 1 deactivated for a while. This attack gives it 4 seconds to
  // recover, while a second spin is dropped altogether.
  if (Hands().IsDeAvtiveHand1()) co_await Seconds(4);
  Hands().WindThrushLeft_Attack();
  Hands().WindThrushRight_Attack();
  co_await Seconds(2);
  Drawn(windThrush, windThrushPrefab).SetPosition(MainScene::Instance()->posAnchorTop->position() + Vec2{0, 1.2f});
  windThrush->WindThrushAction(phase);
}

Routine BossSwordSaintAction::SpinningSword() {
  if (Hands().IsDeAvtiveHand1()) co_return;
  if (!bound) bound = Instantiate(boundPrefab);
  Hands().SpinWord_Attack();
  // The hands deactivate 2.25 seconds into their spin, so the sword appears a quarter of a second
  // before that.
  co_await Seconds(2);
  Drawn(swordSpin, swordSpinControllerPrefab, &object()).ShootBullet(phase);
}

// Never the same kind of attack twice running.
Routine BossSwordSaintAction::ComboSword() {
  using Attack = void (BossSwordSaintAction::*)();
  constexpr Attack kAttacks[] = {&BossSwordSaintAction::SwordLeftHand, &BossSwordSaintAction::SwordRightHand,
                                 &BossSwordSaintAction::SwordTwoHand, &BossSwordSaintAction::StabbSword};
  // A phase above 2, or one without an entry in comboSwordData, has no combo and ends at once.
  if (phase > 2 || size_t(phase) >= comboSwordData.size()) co_return;
  const ComboSwordData& combo = comboSwordData[size_t(phase)];
  // Every attack needs its own delay, so the shorter of the two decides: 5 attacks with 3 delays
  // give 3 attacks.
  for (int i = 0; i < std::min(combo.numberSword, int(combo.timeDelay.size())); ++i) {
    // The table counts from 0 and tempOld from 1. After attack 3, index 2 is excluded, which
    // leaves 0, 1 and 3, or attacks 1, 2 and 4.
    tempOld = 1 + (tempOld ? Random::Other(tempOld - 1, 4) : Random::Below(4));
    (this->*kAttacks[tempOld - 1])();
    // An extra delay of 0.5 makes 3.3 seconds in phase 0 and 3 seconds later. Even the shorter
    // base of 2.5 outlasts the 2.4 seconds that the longest of these sword swings takes to return
    // to idle.
    co_await Seconds(combo.timeDelay[size_t(i)] + (phase == 0 ? 2.8f : 2.5f));
  }
}

// ---- the override

Routine BossSwordSaintAction::StartOverrideAction() {
  pathMover()->Pause(0);
  co_await MoveTo(&object(), kOverridePlace, 0.75f).OwnedBy(this);
  SetShown(effectOverChange, true);
  co_await Seconds(3.5f);
  SetShown(effectOverride, true);
  co_await Seconds(2);
  Resize(0, 0.3f);
  // Longer than the 0.3 seconds of shrinking, so the boss is gone before the eye appears in its
  // place.
  co_await Seconds(0.5f);
  HideAll({effectOverChange, effectOverride});
  // Has to come before the inherited routine, because both override steps hand bigEye to their
  // weapons, which trigger it straight away.
  BigEyeAction();
  co_await HitPointPhasedBoss::StartOverrideAction();
}

void BossSwordSaintAction::BigEyeAction() { Drawn(bigEye, bigEyePrefab).SetPosition(position()); }

int BossSwordSaintAction::CountOf(const std::string& entryName) {
  const ActionInOverride* entry = GetActionInOverride(entryName);
  // The fraction is cut off, so 4.9 gives 4, and a missing entry gives 0, which for the slashes
  // means no rows.
  return entry ? int(entry->moveDuration) : 0;
}

void BossSwordSaintAction::Override_Step1() {
  // The entry's name depends on how many steps have run: "Override_Step" for the first, then
  // "Override_Step1" and so on. The count must be set before StartAction, whose routine reads it.
  Drawn(slashingSword, slashingSwordPrefab).numberAction = CountOf("Override_Step" + (dem ? std::to_string(dem) : ""));
  slashingSword->StartAction(bigEye);
  // `dem` may only rise after the name above has been built from it.
  CheckEndOverride(++dem);
}

void BossSwordSaintAction::Override_Step2() {
  Drawn(gunSwordController, gunSwordControllerPrefab).numberSword = CountOf("Override_Step" + std::to_string(dem));
  gunSwordController->StartShootBullet(bigEye);
  CheckEndOverride(++dem);
}

void BossSwordSaintAction::CheckEndOverride(int count) {
  // With three entries in the list, the third step raises the count to 3 and starts the end.
  // Testing for equality keeps a further step from starting it again.
  if (count == int(OverrideList().size())) Start(EndOverride());
}

Routine BossSwordSaintAction::EndOverride() {
  co_await MoveTo(&object(), kOverridePlace, 1).OwnedBy(this);
  // Together with the move this leaves the last attack 7.75 seconds before the eye is hidden and
  // the boss grows back.
  co_await Seconds(6.75f);
  Sheathe(bigEye);
  Resize(1, 0.3f);
  // StartOverrideAction paused the path and moved the boss off it, so it gets a new path before
  // the normal attacks resume.
  SetNextPath();
  co_await StartNormalAction();
}

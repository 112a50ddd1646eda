#pragma once
#include <initializer_list>

#include "game/bosses/boss_weapon.h"
#include "game/bosses/phased/phased_boss.h"

// A boss that whole clans wear down. Its hit points are the server's: the bar shows them in segments, and nothing here
// lowers them. Without a war record it fights all the same, but shows no bar and can't be hurt.
//
// Its phases are lists of named actions. Each action is an operation that hands the controllers of its entry to a
// weapon, and the weapon goes through its steps whatever becomes of the phase.
class ClanWarBoss : public TimePhasedBoss {
 public:
  int64_t hpTemp = 0;         // the hit points of a segment; `number` counts the full ones below the top one
  int64_t currentHPTemp = 0;  // what is left of the top one

  void OnFirstFrame() override;
  // Show what the server says is left, at first and after a hit.
  void SetHpBarStart(int64_t CurrentHP_FromSever);
  void SetHPBar(int64_t CurrentHP_FromSever);
  bool CanBeHurt() const { return hasRecord_; }

  // The controllers of the present phase's entry of this name, or else of its first one.
  const std::vector<BulletData>& GetBulletDataAction(const std::string& actionName);

 protected:
  void Shoot(const char* actionName, std::initializer_list<Ref<BossWeapon>> weapons);
  bool HasBar() const override { return false; }
  // What moves the boss is a weapon, and brings it back.
  void ReturnToPath() override {}

 private:
  // Splits the hit points into segments, and returns how many per cent of the whole are left.
  int Divide(int64_t left);
  void ShowWounds(int64_t left, bool isArriving);

  bool hasRecord_ = false;
  int64_t total_ = 0;
};

// Further names for the three steps of a weapon.
#define WEAPON_STEPS(First, Second, Third)  \
 public:                                    \
  void First() { ShootMainWeaponStep1(); }  \
  void Second() { ShootMainWeaponStep2(); } \
  void Third() { ShootMainWeaponStep3(); }  \
  OPERATIONS_AND(BossWeapon, First, Second, Third)

// Gives a weapon a second attack with a bullet list of its own, and the operation that repeats it:
// SECOND_ATTACK(ShootPlasma, bulletDataPlasma) makes ShootPlasma and ShootPlasmaStep1.
#define SECOND_ATTACK(Shoot, data)           \
  const BulletList* data = nullptr;          \
  void Shoot(const BulletList& list) {       \
    data = &list;                            \
    Shoot##Step1();                          \
  }                                          \
  void Shoot##Step1() { StartVolley(data); } \
  OPERATIONS_AND(BossWeapon, Shoot##Step1)

#pragma once
#include "game/enemies/missiles/seeker.h"

// A shot pattern that launches homing missiles one after the other, in the direction of its object.
class MissileSalvo : public SeekerShot<ZelbBaseShot> {
 public:
  void Shot() override;

  FIELDS_AND(ZelbBaseShot, timeNextMissile)

 protected:
  // Missiles of a salvo; it always has at least one.
  virtual float MissileCount() const = 0;
  virtual void OnLaunched(bool last) {}

 private:
  Routine StartShoot();

  float timeNextMissile = 0.2f;
};

// A bullet that bursts after a time: it fires one of its controllers and is gone, so that only what a controller fires
// at once comes out.
class BurstingBullet : public Behaviour {
 public:
  void OnEnabled() override { Start(SetShootFromBullet()); }

  FIELDS(gunCtrlListUse, timeDelayShoot)

 protected:
  // The place of the controller in the list; one beyond it fires nothing.
  virtual size_t Choose() const = 0;

  std::vector<Ref<ZelbShotCtrl>> gunCtrlListUse;

 private:
  Routine SetShootFromBullet();

  float timeDelayShoot = 1;
};

// A bullet that turns into a spider's web after a random time.
class SilkBullet : public Behaviour {
 public:
  SilkBullet(float earliest, float latest) : earliest_(earliest), latest_(latest) {}

  void OnEnabled() override { Start(SetSick()); }
  void OnContact(Collider& other) override;

 protected:
  // Shows the web.
  virtual void Open();

 private:
  Routine SetSick();

  float earliest_, latest_;
};

#include "game/bosses/boss_bullets.h"

#include "engine/data/random.h"
#include "engine/world/collider.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"

// ---- missiles

void MissileSalvo::Shot() {
  if (object().activeInTree()) Start(StartShoot());
}

Routine MissileSalvo::StartShoot() {
  const float count = MissileCount();
  for (int numMissileShoted = 1;; ++numMissileShoted) {
    SeekerShot::Shot();
    bool last = float(numMissileShoted) >= count;
    OnLaunched(last);
    if (last) break;
    co_await Seconds(timeNextMissile);
  }
}

// ---- bursts

Routine BurstingBullet::SetShootFromBullet() {
  co_await Seconds(timeDelayShoot);
  Ref<ZelbBullet> zelbBulletIns = Get<ZelbBullet>();
  zelbBulletIns->Stop();
  if (size_t number = Choose(); number < gunCtrlListUse.size()) gunCtrlListUse[number]->StartShotRoutine();
  ZelbObjectPool::Instance()->ReleaseBullet(zelbBulletIns);
}

// ---- silk

Routine SilkBullet::SetSick() {
  co_await Seconds(Random::Between(earliest_, latest_));
  Ref<ZelbBullet> zelbBullet = Get<ZelbBullet>();
  if (!zelbBullet) co_return;
  Open();
  ZelbObjectPool::Instance()->ReleaseBullet(zelbBullet);
}

void SilkBullet::Open() { EffectList::Play(&EffectList::fxBoss4SpiderSilk, position()); }

void SilkBullet::OnContact(Collider& other) {
  if (other.tag() == "DeadZone") Pool::Named(Const::explosiveName)->GiveBack(&object());
}

// Silk that flies further than boss 4's own before it opens.
struct SpiderBlueBullet : SilkBullet {
  SpiderBlueBullet() : SilkBullet(0.8f, 1.5f) {}
};
COMPONENT(SpiderBlueBullet)

// ---- guns

// Fires its gun some time after each activation. Without a gun it hides itself then. A negative time does neither.
class SceneObjectShootBullet : public Behaviour {
 public:
  void OnEnabled() override {
    if (timeStartShoot >= 0) Start(ActLater());
  }
  void DeActiveBullet() { object().SetActive(false); }

  FIELDS(gun, timeStartShoot)
  OPERATIONS(DeActiveBullet)

 private:
  Routine ActLater() {
    if (timeStartShoot > 0)
      co_await Seconds(timeStartShoot);
    else
      co_await EndOfFrame();  // during OnEnabled, a gun below this object is not active yet
    gun ? gun->StartShotRoutine() : DeActiveBullet();
  }

  Ref<ZelbShotCtrl> gun;
  float timeStartShoot = 0;
};
COMPONENT(SceneObjectShootBullet)

// Passes on the shots of all patterns on and below its object, so that one template can give every gun its flash and
// sound, whatever its pattern is.
class BossMuzzle : public Behaviour {
 public:
  void OnCreated() override {
    for (auto& pattern : object().GetAll<ZelbBaseShot>(true)) {
      pattern->m_shotFiredCallbackEvents.Add(this, [this] { onFired(); });
    }
  }

  FIELDS(onFired)

 private:
  Event<> onFired;
};
COMPONENT(BossMuzzle)

#pragma once
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/collider.h"
#include "engine/world/pool.h"
#include "game/bosses/boss_action.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/player/ships/aircraft.h"
#include "tests/game/fight_play.h"

// A play with one boss in it.
class BossPlay : public FightPlay {
 protected:
  static constexpr double kArrival = 4.5;  // seconds until the first wave has begun

  // Opens a level whose ship holds its fire and has lives to spare, and waits for its boss, if it has one.
  void OpenWithoutFire(const std::string& level = "Duel") {
    Open(level);
    hand.Wait(kArrival);
    HoldFire();
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    Player().ChangeNumberLife(99);
    boss = Scenes::FindFirst<BossAction>();
  }

  // A boss straight from the pool, without entrance and timetable.
  void Spawn(const Template& from) {
    boss = Pool::Named("EnemyPool")->Take(from, {{0, 3}})->Get<BossAction>();
    boss->Restart();
    hand.Wait(0.05);
  }

  // One hit that leaves so many hit points.
  void HitDownTo(int hitPoints) { boss->enemyCollisionBase->TakeDamage(boss->currentHP - hitPoints, false); }
  bool Hittable() const { return boss->Get<Collider>()->enabled() && !boss->IsShielded(); }
  template <class T = SceneObject>
  Ref<T> Part(const char* name) const {
    return boss->object().FindPart<T>(name);
  }

  // Seconds until something holds; -1 when it doesn't within the limit.
  double SecondsUntil(const std::function<bool()>& holds, double limit = 30) {
    double start = Time::Now();
    return hand.WaitUntil(holds, limit) ? Time::Now() - start : -1;
  }
  // When the pattern of this part fires in the next seconds, counted from now. Shots less than 0.9 s apart are one.
  std::vector<double> Volleys(const char* pattern, double seconds) {
    std::vector<double> times;
    double start = Time::Now(), last = -1;
    Event<>& fired = Part<ZelbBaseShot>(pattern)->m_shotFiredCallbackEvents;
    int listener = fired.Add([&] {
      double now = Time::Now() - start;
      if (now - std::exchange(last, now) > 0.9) times.push_back(std::round(now * 10) / 10);
    });
    hand.Wait(seconds);
    fired.Remove(listener);
    return times;
  }

  Ref<BossAction> boss;
};

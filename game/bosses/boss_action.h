#pragma once
#include <functional>
#include <vector>

#include "engine/ui/label.h"
#include "game/bosses/boss_parts.h"
#include "game/enemies/enemy_data.h"

class BossWeapon;
class EnemyDropItem;

// A part of a boss that attacks by itself, and so has to be told when the boss is beaten.
class BossPart {
 public:
  virtual void CeaseFire() = 0;

 protected:
  ~BossPart() = default;
};

// The base of every boss: an enemy with the bar at the top of the screen, an entrance and a timetable of attacks. Its
// hit box (BossCollision) lowers its hit points, and its death ends a campaign level.
class BossAction : public EnemyData {
 public:
  // A line of the timetable: so many seconds into the fight, and from then on every so many, unless that is 0.
  struct Cue {
    float at = 0, every = 0;
    Event<> action;
    FIELDS(at, every, action)
  };

  bool bossDamged = false;  // a third of its hit points or less is left, and it has a damaged form
  bool bossFx = false;      // its death sequence has started
  int number = 0;           // segments of a clan war's bar

  // A level can call Enter, WarningBoss, StartFight and DropItem, unless the template lists actions of its own.
  BossAction();

  void OnCreated() override;
  void OnFirstFrame() override { SetDefaultBarCount(); }
  void Restart() override;
  void Die(EnemyKilledBy type) override;

  // Warns the player, flies the turn's path to its end, and starts the fight.
  void Enter() { entrance_ = Start(Entrance()); }
  // Takes a path of its own and follows the timetable. Acts once in a life, and cuts an entrance short.
  void StartFight();
  // Shows the warning and holds the boss for 1.8 s.
  void WarningBoss();
  // Flies to a random path of listPathRandom and along it. Without any, the present path goes on.
  void SetNextPath();
  void DropItem();
  // Whether its death wins the level. A boss that was placed in the scene, not taken from the pool, ends nothing.
  bool EndsLevel() const;
  // Counts the boss for the third star, and the player's kill for quests and achievements. That happens at the lethal
  // hit, since the program may be closed before Die, or else in Die.
  void CountDeath(EnemyKilledBy type);
  // Between its entrance and the lethal hit.
  bool fighting() const { return entered_ && !bossFx; }

  // ---- what its hit box asks and reports

  virtual bool IsShielded() const { return false; }
  virtual void OnHitPointsLost() {}
  virtual void OnDamagedForm() {}
  // Ends all attacks: at the lethal hit, 1.8 s before Die, or else in Die.
  virtual void CeaseFire();

  FIELDS_AND(EnemyData, title, listPathRandom, timetable, number)
  OPERATIONS(Enter, StartFight, WarningBoss, SetNextPath, DropItem)

 protected:
  void SetDefaultBarCount();
  // Fires a volley now and then every `period` seconds. `guard` is set while that goes on, and further calls do
  // nothing.
  void Repeat(bool& guard, int period, std::function<void()> volley);
  void Repeat(bool& guard, int period, Ref<BossWeapon> weapon);
  Routine VolleyLoop(float period, std::function<void()> volley);
  Routine GuardedLoop(bool& guard, float firstWait, float period, std::function<void()> volley);
  virtual bool HasBar() const;
  virtual Routine Entrance();
  // Flies to the start of a copy of this path, and along it.
  void TakePath(const Template& path);
  // Leaves the entrance for a path of its own; false when that has happened before in this life.
  bool FinishEntrance();

  std::vector<Template> listPathRandom;

 private:
  void ChangeDataByDifficult();
  Routine Follow(Cue& cue);

  Term title{"boss"};  // its name on the bar and in the warning
  std::vector<Cue> timetable;
  float valueAddHp = 1;  // the factor on its hit points
  Ref<EnemyDropItem> enemyDropItem;
  RoutineHandle entrance_;
  bool entered_ = false;
};

/*
 * Fights the clan war bosses against a scripted server and checks the timing of their attacks,
 * whole fights, the health bar and the ways a fight can end. WarPlay logs in and sets up the
 * server's record of the fight before the boss appears, because the boss's bar starts from that
 * record. AttackLog turns a stretch of play into Spells, the first and last moment of each gun,
 * which are compared with kAttacks or with a later round. Hits go to the server as messages, and
 * its answers move the bar.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <ranges>
#include <set>
#include <sstream>

#include "engine/data/random.h"
#include "engine/draw/beam.h"
#include "engine/object/counts.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/enemies/missiles/seeker.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/clan_war_messages.h"
#include "game/start/direct_start.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/boss_watch.h"
#include "tests/game/bosses/boss_play.h"
#include "tests/war_fight.h"

namespace {

// It must stay below 2'147'483'647, as Hit takes it as an int.
constexpr int kEndless = 2'000'000'000;  // hit points that no craft wears down

// From the first shot or light of a gun or beam to its last, in seconds.
struct Spell {
  double from, to;
};
using Spells = std::map<std::string, Spell>;

// Writes the notation of kAttacks, so the message of a failed comparison can serve as a new table
// entry.
std::string Text(const Spells& spells) {
  std::ostringstream text;
  for (const auto& [name, spell] : spells) text << "{\"" << name << "\", {" << spell.from << ", " << spell.to << "}}, ";
  return text.str();
}

void ExpectSpells(const Spells& expected, const Spells& actual, const std::string& what) {
  auto near = [](double a, double b) { return std::abs(a - b) < 0.07; };
  // Both maps are sorted by name, so the pairs line up. A missing or extra gun makes the lengths
  // or the names differ and fails as well.
  bool same = std::ranges::equal(expected, actual, [&](const auto& a, const auto& b) {
    const bool endsInTime = a.first == "rain" || near(a.second.to, b.second.to);  // some rain has random delays
    return a.first == b.first && near(a.second.from, b.second.from) && endsInTime;
  });
  EXPECT_TRUE(same) << what << " {" << Text(actual) << "}";
}

// Notes what a boss sets to work, by the names of the objects without their numbers: guns, beams and lines while they
// hurt, satellites and their effects while they are shown, and missiles and helpers when they set out.
class AttackLog {
 public:
  // For guns that exist by now.
  AttackLog() {
    for (auto& pattern : Scenes::FindAll<ZelbBaseShot>(true)) {
      const std::string gun = pattern->shotCtrl() ? pattern->shotCtrl()->object().name().str() : "";
      // Guns of a boss count, and those called "rain" wherever they hang; this leaves out the
      // ship's guns.
      if (!pattern->object().GetInParents<BossAction>() && gun != "rain") continue;
      // The listener holds `this` and is not removed, so the log must stay in place as long as
      // these guns fire.
      pattern->m_shotFiredCallbackEvents.Add([this, gun] { Note(gun); });
    }
  }

  // Calls `watch` in each frame.
  Spells Record(Hand& hand, double seconds, const std::function<void()>& watch = nullptr) {
    spells_.clear();
    start_ = Time::Now();
    // Remembers what is already under way without noting it; otherwise a missile of the former
    // attack would count as set out at 0.
    Look(false);
    auto look = [&] {
      Look(true);
      if (watch) watch();
      // Never satisfied, so the wait runs its full time and looks in each frame.
      return false;
    };
    hand.WaitUntil(look, seconds);
    return spells_;
  }

 private:
  void Note(std::string name) {
    // "objVetinh4" becomes "objVetinh", so numbered copies share one entry.
    name.erase(name.find_last_not_of("0123456789") + 1);
    const double now = std::round((Time::Now() - start_) * 100) / 100;
    // An existing entry keeps its first moment, and just the last one moves on: notes at 0.65 and
    // 1.15 give {0.65, 1.15}.
    spells_.try_emplace(name, Spell{now, now}).first->second.to = now;
  }
  void Look(bool notes) {
    std::set<const Behaviour*> moving;
    auto setOut = [&](const Behaviour& thing) {
      moving.insert(&thing);
      if (notes && !moving_.contains(&thing)) Note(thing.object().name().str());
    };
    for (auto& missile : Scenes::FindAll<Seeker>()) {
      if (missile->object().name() != "homing") setOut(*missile);  // the ship's own
    }
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) setOut(enemy);
    // Replaced rather than added to: a pooled missile that was gone for one look counts as new
    // when it sets out again.
    moving_ = std::move(moving);
    if (!notes) return;
    for (auto& beam : Scenes::FindAll<LaserBeam>()) {
      if (beam->on() && beam->object().GetInParents<BossAction>()) Note(beam->object().name().str());
    }
    for (auto& edge : Scenes::FindAll<EdgeCollider>()) {
      if (edge->isActive() && !edge->points.empty()) Note(edge->object().name().str());
    }
    for (const char* part : {"fast", "effectShield", "objVetinh4"}) {
      if (Scenes::Find(part)) Note(part);
    }
  }

  Spells spells_;
  std::set<const Behaviour*> moving_;  // missiles and enemies at the last look
  double start_ = 0;
};

class WarPlay : public BossPlay {
 protected:
  // Logs in, and prepares a fight against a boss with so many hit points.
  void Prepare(const WarBoss& foe, int64_t hitPoints, int64_t damage = 0) {
    // A failed ASSERT leaves just this helper, not the test that called it.
    ASSERT_TRUE(server.LogIn(hand));
    fight.emplace(server, foe, hitPoints, damage);
    Dodger::TakeShip(LevelBalance::Of(foe.scene));
    SelectLevelOfScene(foe.scene);
  }
  void Begin(const WarBoss& foe, int64_t hitPoints) {
    Prepare(foe, hitPoints);
    Open(foe.scene);
    // The condition itself assigns boss, so the wait ends with the look that finds it.
    ASSERT_TRUE(hand.WaitUntil([&] { return bool(boss = Scenes::FindFirst<BossAction>()); }, 10));
  }
  // The boss alone, without the lists of its phases.
  void SpawnAlone(const WarBoss& foe, int64_t hitPoints, int64_t damage = 0) {
    Prepare(foe, hitPoints, damage);
    OpenWithoutFire("Duel");
    Spawn(std::string("bosses/") + foe.name);
    boss->pathMover()->Stop();
  }
  // The cast is unchecked: boss must be set and be one of the clan war bosses.
  ClanWarBoss& War() const { return static_cast<ClanWarBoss&>(*boss); }
  // The short wait lets the hit and its message to the server take effect before the caller looks.
  void Hit(int damage = 1) { boss->enemyCollisionBase->TakeDamage(damage, false), hand.Wait(0.05); }
  void AnswerWith(const SCClanWarTakeDamage& answer) { server.Push(answer), hand.Wait(0.05); }
  static bool BeamsShine() {
    for (auto& beam : Scenes::FindAll<LaserBeam>()) {
      if (beam->on() && beam->isActive() && beam->object().GetInParents<BossAction>()) return true;
    }
    return false;
  }

  ScriptedServer server;
  std::optional<WarFight> fight;
};

// ---- what the bosses can do

struct Attack {
  // Counts from 1, while the phase and the index into kWarBosses count from 0: boss 2 is
  // kWarBosses[1].
  int boss;
  int phase;
  const char* action;
  Spells spells;

  // The warning lasts until this moment. The spells must not be empty, as an empty range has no
  // minimum.
  double Start() const { return std::ranges::min(spells | std::views::values, {}, &Spell::from).from; }
  // For ShootRandomBullet the first note is at 2 and the last at 6.82, so the middle is 4.41.
  double Middle() const { return (Start() + std::ranges::max(spells | std::views::values, {}, &Spell::to).to) / 2; }
};

// clang-format off
const Attack kAttacks[] = {
    {1, 0, "ShootMainWeaponLeftRight", {{"leftWeave", {0.15, 3.12}}, {"rightWeave", {0.15, 3.12}}}},
    {1, 0, "ShootMissile", {{"missile_seeker", {0.65, 1.15}}}},
    {1, 0, "ShootMainWeaponCenter", {{"bubbles", {2, 3}}, {"nets", {1.1, 1.1}}}},
    {1, 1, "ShootRandomBullet", {{"rain", {4.1, 6.82}}, {"spit", {2, 2.25}}}},
    {1, 1, "ShootMainWeaponLeftRight", {{"leftScissors", {0.15, 3.23}}, {"rightScissors", {0.15, 3.23}}}},
    {1, 1, "ShootMissile", {{"crab_mine", {0.65, 1.15}}}},
    {1, 2, "SpawnBabyEnemy", {{"hatchling", {0.5, 2.92}}}},
    {2, 2, "SpawBuffterfly", {{"moth", {0.25, 2.95}}}},
    {2, 0, "ShootMainMiniGun", {{"leftDust", {0.9, 3.77}}, {"rightDust", {0.9, 3.77}}}},
    {2, 0, "ShootMainWeapon", {{"butterfly", {0.25, 1.17}}}},
    {2, 0, "ShootLaser", {{"bloom", {6.85, 6.85}}, {"leftBeam", {3, 5.98}}, {"rightBeam", {3, 5.98}}}},
    {2, 1, "ShootGunPlasma", {{"leftPlasma", {3.8, 8.62}}, {"plasma", {3.8, 3.8}}, {"rightPlasma", {3.8, 8.62}}}},
    {2, 1, "ShootMainWeapon", {{"whorl", {0.25, 2.95}}}},
    {3, 0, "ShootMainWeaponHead", {{"meteors", {2, 4.3}}}},
    {3, 0, "ShootMainWeaponLeftRight", {{"leftRake", {0.3, 1.88}}, {"rightRake", {0.3, 1.88}}}},
    {3, 0, "ShootMainWeaponCenter", {{"embers", {0.2, 2.32}}}},
    {3, 1, "ShootSpitFire", {{"sea", {5.3, 8.7}}, {"spit", {2.7, 2.7}}}},
    {3, 1, "ShootPlasma", {{"leftPlasma", {0.3, 5.12}}, {"rightPlasma", {0.3, 5.12}}}},
    {3, 1, "ShootMainWeaponCenter", {{"ranks", {0.2, 1.22}}}},
    {3, 2, "ShootBulletSole", {{"rings", {2, 4}}}},
    {4, 0, "ShootAmingBullet", {{"feather", {1.15, 1.15}}, {"mark", {0.2, 0.2}}}},
    {4, 0, "ShootMissilleGun", {{"missile_seeker", {0.2, 0.55}}}},
    {4, 0, "ShootLaser", {{"beam", {3, 7}}}},
    {4, 1, "ShootArrow", {{"arrows", {3, 7.75}}}},
    {4, 1, "ShootBoomerangGun", {{"leftThrow", {0.2, 2.22}}, {"rightThrow", {0.2, 2.22}}}},
    {4, 2, "ShootBoomerangRandom", {{"rain", {3.8, 6.6}}, {"ring", {0.5, 1.7}}}},
    {5, 0, "ShootMainWeanponLeftRight", {{"leftSparks", {0.6, 2.42}}, {"rightSparks", {0.6, 2.42}}}},
    {5, 0, "ShootTargetDuoi", {{"sting", {1.36, 2.23}}}},
    {5, 0, "ShootRau", {{"leftFeeler", {2, 4.67}}, {"rightFeeler", {2, 4.67}}}},
    {5, 1, "ShootLaserLeftRight", {{"laserMark", {0.6, 0.6}}, {"lasers", {1.5, 3.2}}, {"line", {1.52, 4.2}}, {"lineStep", {2.12, 4.8}}}},
    {5, 1, "ShootPlasma", {{"plasma", {3.86, 7.72}}, {"plasmaMark", {1.36, 1.36}}}},
    {5, 1, "ShootMainWeanponCenter", {{"flicker", {0.2, 2.22}}}},
    {6, 0, "ChangeSpeedVeTinhTo", {{"fast", {0, 1.98}}}},
    {6, 0, "ShowShieldVeTinhTo", {{"effectShield", {0, 3.73}}, {"gun", {0.75, 3.75}}}},
    {6, 0, "ShootVeTinhNho", {{"fan", {2, 4.4}}}},
    {6, 0, "ShootTarget", {{"gaze", {2, 3.27}}}},
    {6, 1, "AddVeTinhTo", {{"objVetinh", {0, 14}}}},
    {6, 1, "CircleScale", {{"circle", {0, 12.97}}, {"objVetinh", {0, 14}}}},
    {6, 1, "ShootVeTinhNhoSecondGun", {{"objVetinh", {0, 14}}, {"whip", {2, 5.7}}}},
};
// clang-format on

// ---- whole fights

class WarFightTest : public WarPlay, public testing::WithParamInterface<WarBoss> {
 protected:
  void Play(Limits limits, unsigned seed, BossWatch* watch = nullptr) {
    Dodger dodger(hand, Player(), limits, seed);
    // Also gives up after 200 seconds with the fight unfinished, so callers check the outcome.
    for (double start = Time::Now(); !Level().gameFinished && Time::Now() < start + 200;) {
      dodger.Play(limits.interval);
      if (watch) watch->Look(dodger);
    }
  }
  // Seconds after which the last phase begins again.
  double RoundOfLastPhase() const {
    // A round is as long as the longest loop among the boss's listed actions.
    float longest = 0;
    for (const Attack& attack : kAttacks) {
      if (attack.boss == GetParam().id) longest = std::max(longest, War().GetActionInPhase(attack.action)->timeLoop);
    }
    return longest;
  }
};

TEST_P(WarFightTest, IsWonInItsThirdPhaseAfterAllAttacks) {
  for (unsigned seed : {1u, 2u, 3u}) {
    SCOPED_TRACE(seed);
    // Leaves the former fight before the seed is set, so that it can't draw from the new sequence
    // of random numbers.
    Open("Empty");
    Random::Seed(seed);
    Begin(GetParam(), GetParam().hitPoints);
    int endings = 0;
    Level().OnFinished.Add([&](GameStateType) { ++endings; });
    std::set<std::string> unseen;
    // Begins with the paths of the boss's guns; the first shot of a gun strikes it off. What is
    // left at the end names the guns that the fight never used.
    for (auto& pattern : boss->object().GetAll<ZelbBaseShot>(true)) {
      if (pattern->type().name.starts_with("CtrMissile")) continue;  // raise no events
      std::string name = pattern->object().Path();
      unseen.insert(name);
      pattern->m_shotFiredCallbackEvents.Add([&unseen, name] { unseen.erase(name); });
    }
    BossWatch watch;
    Play({}, seed, &watch);
    EXPECT_EQ(Level().outcome(), GameStateType::Victory);
    EXPECT_EQ(War().phase, 2);
    EXPECT_EQ(unseen, std::set<std::string>());
    EXPECT_LE(watch.quiet(), 4);
    // Further enemies must appear exactly for those bosses that have a template with helpers.
    EXPECT_EQ(LevelManager::enemySpawned.size() > 1, Template::Exists(std::string("bosses/scenes/") + GetParam().name));
    // The server's credit, the score on the screen and the stored damage must agree with the hit
    // points, so what the last hit deals in excess isn't counted.
    EXPECT_EQ(fight->credited, GetParam().hitPoints);
    EXPECT_EQ(PanelUITop::Instance()->curScore, GetParam().hitPoints);
    EXPECT_EQ(CachePvp::damageAmount, GetParam().hitPoints);
    // A second ending might come late, so the count is checked some seconds after the first.
    hand.Wait(6);
    EXPECT_EQ(endings, 1);
  }
}

TEST_P(WarFightTest, IsWonByASkilledPlayerAtLeastEverySecondTime) {
  constexpr int kTries = 8;
  int won = 0;
  for (unsigned seed = 1; seed <= kTries; ++seed) {
    Open("Empty");
    Random::Seed(seed);
    Begin(GetParam(), GetParam().hitPoints);
    Play(kSkilled, seed);
    won += Level().outcome() == GameStateType::Victory;
  }
  // Four of the eight suffice. A fight that is still open when Play gives up counts as not won.
  EXPECT_GE(won, kTries / 2);
}

TEST_P(WarFightTest, IsLostByAShipThatRests) {
  for (Vec2 place : {Vec2{0, -4}, Vec2{3.2f, -5.8f}, Vec2{-2, -2}}) {
    Open("Empty");
    // With these hit points the boss outlasts the test, so the one ending left is the loss of the
    // ship.
    Begin(GetParam(), kEndless);
    HoldFire();
    Player().Aircraft()->SetPosition(place);
    hand.WaitUntil([] { return Level().gameFinished; }, 150);
    EXPECT_EQ(Level().outcome(), GameStateType::GameOver) << place.x << ' ' << place.y;
  }
}

// The last phase repeats itself: after six minutes the same guns fire at the same moments of its round, and no more
// objects, routines and tweens exist than in its second round.
TEST_P(WarFightTest, GoesOnWithoutEndInStep) {
  Begin(GetParam(), kEndless);
  // Lives in plenty keep the fight from ending before the later round is recorded.
  Player().ChangeNumberLife(9999);
  ASSERT_TRUE(hand.WaitUntil([&] { return War().phase == 2; }, 120));
  AttackLog log;
  // Both records are reckoned from this one moment, so they begin at the same point of a round.
  const double round = RoundOfLastPhase(), start = Time::Now() + 1.4;
  struct {
    Spells spells;
    size_t objects = 0, routines = 0, tweens = 0;
  } early, late;
  for (auto* each : {&early, &late}) {
    // With a round of 12 seconds and a start at 100, the late record waits ceil(260 / 12) = 22
    // rounds and begins at 364, the early one at 112. Waiting for a moment reckoned from the start
    // keeps small errors from adding up.
    const double rounds = each == &early ? 1 : std::ceil((360 - start) / round);
    hand.Wait(start + rounds * round - Time::Now());
    // Stops 0.1 seconds short of a full round, so that the first shots of the next round don't get
    // in. Meanwhile the peaks of the three counts are kept, as a single look could fall into a
    // lull.
    each->spells = log.Record(hand, round - 0.1, [each] {
      each->objects = std::max(each->objects, Scenes::FindAll<Behaviour>(true).size());
      each->routines = std::max(each->routines, RunningRoutines());
      each->tweens = std::max(each->tweens, RunningTweens());
    });
  }
  for (const auto& [name, spell] : early.spells) {
    ASSERT_TRUE(late.spells.contains(name)) << name;
    EXPECT_NEAR(spell.from, late.spells[name].from, 0.07) << name;
  }
  // The loop above can't see a gun that fires in the late round alone; equal sizes rule that out.
  EXPECT_EQ(early.spells.size(), late.spells.size());
  // Ten percent are allowed for things that come and go: 200 early objects permit 220 late ones.
  // Something left behind in each round would add up beyond that.
  EXPECT_LE(late.objects, early.objects * 11 / 10);
  EXPECT_LE(late.routines, early.routines * 11 / 10);
  EXPECT_LE(late.tweens, early.tweens * 11 / 10);
  EXPECT_FALSE(Level().gameFinished);
}

INSTANTIATE_TEST_SUITE_P(All, WarFightTest, testing::ValuesIn(kWarBosses),
                         [](const auto& info) { return info.param.name; });

// ---- attacks

class WarAttackTest : public WarPlay, public testing::WithParamInterface<int> {
 protected:
  // The parameter is the boss's number as in kAttacks, from 1.
  const WarBoss& Foe() const { return kWarBosses[GetParam() - 1]; }
};

TEST_P(WarAttackTest, StartsAndStopsItsGunsInTime) {
  SpawnAlone(Foe(), kEndless);
  const std::string helpers = std::string("bosses/scenes/") + Foe().name;
  // SpawnAlone opens a plain level, so the helpers of the boss's own scene are added here. This
  // comes before the log, which listens to the guns that exist when it is made.
  if (Template::Exists(helpers)) Instantiate(helpers, Place{});
  hand.Wait(4);  // the first satellites come after three seconds
  AttackLog log;
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    War().phase = attack.phase;
    for (bool pauses : {false, true}) {
      SCOPED_TRACE(pauses ? "with a pause during the warning" : "");
      const double start = Time::Now();
      int frames = pauses ? 180 : 0;
      boss->Call(attack.action);
      auto pause = [&] {
        // Halfway through the warning the game stands still for 179 frames, and the 180th call
        // sets it going again. An attack whose first shot comes at 2 is halted at 1.
        if (frames > 0 && Time::Now() >= start + attack.Start() / 2) Time::SetScale(--frames > 0 ? 0 : 1);
      };
      // The moments are taken in game time, which rests during the pause, so the same spells are
      // expected. The record runs three seconds longer to make up for the pause.
      ExpectSpells(attack.spells, log.Record(hand, pauses ? 17 : 14, pause), attack.action);
      // Clears the field and halts the boss, so that the next attack starts out like this one.
      ZelbObjectPool::Instance()->ReleaseAllBullet();
      boss->pathMover()->Stop();
    }
  }
}

// Each waits once for the other, and not beyond a phase change.
TEST_F(WarPlay, TheQueensPlasmaAndLasersPutEachOtherOff) {
  SpawnAlone(kWarBosses[1], kEndless);
  AttackLog log;
  boss->Call("ShootLaser");
  boss->Call("ShootGunPlasma");
  // Alone the plasma begins at 3.8; behind the lasers it is put off by 4.
  EXPECT_NEAR(log.Record(hand, 17)["plasma"].from, 4 + 3.8, 0.07);
  boss->Call("ShootGunPlasma");
  hand.Wait(0.1);
  boss->Call("ShootLaser");
  // Alone leftBeam begins at 3; behind the plasma it is put off by another 3.
  EXPECT_NEAR(log.Record(hand, 17)["leftBeam"].from, 3 + 3, 0.07);
  boss->Call("ShootLaser");
  boss->Call("ShootGunPlasma");
  hand.Wait(3);
  // The phase changes while the plasma still waits. Three seconds have passed, so it would have
  // fired at 4 + 3.8 - 3 = 4.8, well within the 7 seconds recorded.
  boss->Call("StartBossAction");
  EXPECT_FALSE(log.Record(hand, 7).contains("plasma"));
}

// Whatever it is doing, and wherever that takes place.
TEST_P(WarAttackTest, EndsWithTheLethalHit) {
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    SCOPED_TRACE(attack.action);
    // The lethal hit ends the fight, so each attack gets a new one.
    Open("Empty");
    Begin(Foe(), kEndless);
    Player().ChangeNumberLife(99);
    HoldFire();
    ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
    War().phase = attack.phase;
    boss->Call(attack.action);
    hand.Wait(attack.Middle());
    // This hit takes the last hit point, and the next one kills.
    Hit(kEndless);
    Hit();
    EXPECT_TRUE(boss->bossFx);
    // Removes the shots that were in the air at the death, so a bullet found after the wait was
    // fired later.
    ZelbObjectPool::Instance()->ReleaseAllBullet();
    hand.Wait(1.5);
    EXPECT_TRUE(Scenes::FindAllWithTag("EnemyBullet").empty());
    EXPECT_FALSE(BeamsShine());
    for (auto& edge : Scenes::FindAll<EdgeCollider>()) EXPECT_FALSE(edge->isActive()) << edge->object().Path();
    // Hatchlings and moths keep the level open until they are gone; without them it must end
    // within a second.
    const bool hasHelpers = attack.spells.contains("hatchling") || attack.spells.contains("moth");
    EXPECT_TRUE(hand.WaitUntil([] { return Level().gameFinished; }, hasHelpers ? 12 : 1))
        << "helpers leave by themselves";
    EXPECT_EQ(Level().outcome(), GameStateType::Victory);
  }
}

// Weapons finish what they began, and the boss flies on.
TEST_P(WarAttackTest, OutlastsAPhaseChange) {
  // One fight serves the boss's whole list, as nothing here ends it.
  Begin(Foe(), kEndless);
  Player().ChangeNumberLife(99);
  HoldFire();
  ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
  for (const Attack& attack : kAttacks) {
    if (attack.boss != GetParam()) continue;
    SCOPED_TRACE(attack.action);
    War().phase = attack.phase;
    boss->Call(attack.action);
    hand.Wait(attack.Middle());
    // Stands for the phase change, in the middle of the attack.
    boss->Call("StartBossAction");
    Vec2 before = boss->position();
    // Both must hold at the same moment: the boss has left its place and can be hit. A boss that
    // stays shielded or stands still fails.
    EXPECT_TRUE(hand.WaitUntil([&] { return Distance(boss->position(), before) > 0.05f && Hittable(); }, 16));
  }
}

INSTANTIATE_TEST_SUITE_P(All, WarAttackTest, testing::Range(1, int(std::size(kWarBosses)) + 1),
                         [](const auto& info) { return kWarBosses[info.param - 1].name; });

TEST_F(WarPlay, CirclesGrowOneAfterTheOtherAndGoOut) {
  SpawnAlone(kWarBosses[5], kEndless);
  // The second pass shows that the first leaves nothing behind that shifts the times.
  for (int attack = 0; attack < 2; ++attack) {
    boss->Call("CircleScale");
    EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::Find("circle2")); }), 2.6, 0.1);
    // 2.6 + 10.4 makes 13, in step with the 12.97 of the last "circle" in kAttacks.
    EXPECT_NEAR(SecondsUntil([] { return !Scenes::Find("circles"); }), 2 * 5.2,
                0.2);  // the second run of the second one
  }
}

TEST_F(WarPlay, TheSeaOfFireIsMarkedFirstAlsoWhenTheGamePauses) {
  SpawnAlone(kWarBosses[2], kEndless);
  boss->Call("ShootSpitFire");
  EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::Find("mark")); }), 2.7, 0.05);
  Time::SetScale(0);
  hand.Wait(5);
  Time::SetScale(1);
  auto burns = [] { return Scenes::Find("sea")->Get<Collider>()->enabled(); };
  // 2.7 + 2.6 is the 5.3 at which the sea begins in kAttacks: the five seconds of standstill
  // between them don't count.
  EXPECT_NEAR(SecondsUntil(burns), 2.6, 0.05);
  EXPECT_FALSE(Scenes::Find("mark"));
  EXPECT_NEAR(SecondsUntil([&] { return !burns(); }), 3, 0.05);
}

TEST_F(WarPlay, AMeteorThatIsShotBurstsAndGoesBackToItsPool) {
  OpenWithoutFire("Duel");
  for (bool fromServer : {false, true}) {
    Ref<ZelbBullet> meteor = ZelbObjectPool::Instance()->GetBullet("bullets/goliath_meteor", {0, 2});
    auto hitBox = meteor->Get<EnemyCollisionBase>();
    // Leaves one of 18'000 hit points. A meteor that was shot in the first round and comes back in
    // the second survives this only if its hit points were filled up again.
    hitBox->TakeDamage(17'999, fromServer);
    hand.Wait(0.2);
    EXPECT_TRUE(meteor->isActive()) << "its hit points are full whenever it comes out of the pool";
    hitBox->TakeDamage(1, fromServer);
    // One hit too many: a second burst would leave more than the eight bullets counted below.
    hitBox->TakeDamage(1, fromServer);
    hand.Wait(0.2);
    EXPECT_FALSE(meteor->isActive());
    EXPECT_EQ(Scenes::FindAllWithTag("EnemyBullet").size(), 8u);
    // Empties the field, so that the next round counts its bullets from zero.
    ZelbObjectPool::Instance()->ReleaseAllBullet();
  }
}

// Its tweens end with its flight, or they would drag it along its old way.
TEST_F(WarPlay, AFeatherFromThePoolStartsAnew) {
  OpenWithoutFire("Duel");
  auto take = [](Vec2 at) { return ZelbObjectPool::Instance()->GetBullet("bullets/seraph_feather", at); };
  Ref<ZelbBullet> feather = take({-2, -1});
  hand.Wait(2.5);
  ZelbObjectPool::Instance()->ReleaseBullet(feather);
  // The rest proves something only if the pool hands out the same feather again.
  ASSERT_EQ(take({2, -1}), feather);
  hand.Wait(1.45);
  // A tween left over from the first flight would pull x back towards -2.
  EXPECT_NEAR(feather->position().x, 2, 0.01);
  EXPECT_NEAR(feather->position().y, -1.5, 0.01);
  hand.Wait(2);
  EXPECT_FALSE(feather->isActive());
}

// ---- the bar and the server

struct Bar {
  int64_t total, left;
  double fill;
  const char *count, *percent;
};

// The bar shows one segment at a time, a tenth of the total in whole numbers but at least 1; the
// count tells how many more lie below. Of 1000, 950 fill half a segment above nine others, while
// 900 show a full one above eight. 1005 also gives segments of 100, so the odd 5 make an eleventh,
// filled to 0.05. Values outside the range from 0 to the total are clamped, a total of 0 must not
// divide, and 1 of 1000 is still shown as 1%. The largest totals need 64 bits.
TEST_F(WarPlay, ShowsTheServersHitPointsInSegments) {
  // clang-format off
  const Bar bars[] = {
      {1000, 1000, 1, "x9", "100%"},
      {1000, 950, 0.5, "x9", "95%"},
      {1000, 900, 1, "x8", "90%"},
      {1000, 1, 0.01, "x0", "1%"},
      {1000, 0, 0, "x0", "0%"},
      {1000, -5, 0, "x0", "0%"},
      {1000, 1200, 1, "x9", "100%"},
      {1005, 1005, 0.05, "x10", "100%"},
      {7, 7, 1, "x6", "100%"},
      {0, 0, 0, "x0", "0%"},
      {60'000'000'010, 60'000'000'010, 1, "x9", "100%"},
      {60'000'000'010, 30'000'000'005, 1, "x4", "50%"},
  };
  // clang-format on
  for (const Bar& bar : bars) {
    SCOPED_TRACE(std::to_string(bar.left) + " of " + std::to_string(bar.total));
    // Removes the former boss and its bar, so that the names looked up below find the new one.
    Open("Empty");
    SpawnAlone(kWarBosses[0], bar.total);
    War().SetHPBar(bar.left);
    EXPECT_NEAR(Scenes::Find("bgHealbar_FilledClanWar")->Get<UISprite>()->fill(), bar.fill, 0.001);
    EXPECT_EQ(Scenes::Find("lNumber")->Get<Label>()->text(), bar.count);
    EXPECT_EQ(Scenes::Find("lPercentHP")->Get<Label>()->text(), bar.percent);
  }
}

// The set-up of the fight takes a missing damage for none, too.
TEST_F(WarPlay, ABossWithoutDamageInTheRecordCanBeFought) {
  Prepare(kWarBosses[0], 1000);
  // Goes between Prepare and Spawn: the first makes the record, and the boss meets it when it
  // appears.
  CachePvp::clanwarInfo->info->listBossDamage.clear();
  OpenWithoutFire("Duel");
  Spawn("bosses/karkinos");
  Hit();
  EXPECT_EQ(server.Take("clan_war_take_damage").size(), 1u);
}

TEST_F(WarPlay, OnlyTheHitAfterTheLastHitPointKills) {
  SpawnAlone(kWarBosses[0], 1000, 400);
  EXPECT_EQ(Scenes::Find("lPercentHP")->Get<Label>()->text(), "60%");
  CachePvp::isUseRuneClanWar = true;
  Hit(5);
  EXPECT_EQ(server.Take("clan_war_take_damage").at(0)["damageAmount"], Json(5)) << "no rune is configured";
  ClanWarInfo& war = *CachePvp::clanwarInfo->info;
  // With 50 percent more, hits of 5 and 7 make 7.5 and 10.5. They are sent as 7 and 11, which add
  // up to the exact 18.
  war.runeConfigs = {{"dimension", 50}};
  war.seasonId = 3, war.weekId = 4;
  CachePvp::clanWarStartKillBoss =
      std::make_shared<const SCClanWarStartKillBoss>(SCClanWarStartKillBoss{.startTime = 5});
  Hit(5), Hit(7);
  auto hits = server.Take("clan_war_take_damage");
  for (auto [field, value] :
       {std::pair{"seasonId", 3}, {"weekId", 4}, {"phase", war.phase}, {"round", 1}, {"startTime", 5}})
    EXPECT_EQ(hits.at(0)[field], Json(value)) << field;
  EXPECT_EQ(hits.at(0)["damageAmount"], Json(7));
  EXPECT_EQ(hits.at(1)["damageAmount"], Json(11));

  int score = PanelUITop::Instance()->curScore;
  // The score grows by the amount in the server's answer.
  AnswerWith({.damageRemain = 950, .damageAmount = 3});
  EXPECT_EQ(PanelUITop::Instance()->curScore, score + 3);
  AnswerWith({.damageRemain = 980});  // out of order: the latest one counts
  // 980 of 1000 leave 80 in the topmost segment of 100, although the answer before spoke of 950.
  EXPECT_EQ(War().currentHPTemp, 80);
  AnswerWith({{.status = SCClanWarTakeDamage::ERROR}});
  EXPECT_EQ(War().currentHPTemp, 80);
  // Even this status doesn't kill the boss as long as the bar has segments left.
  AnswerWith({{.status = SCClanWarTakeDamage::BOSS_DIED}});
  Hit();
  EXPECT_FALSE(boss->bossFx) << "segments are left";
  fight->left = 0;
  // Nothing left is not yet the death: the next hit brings it.
  AnswerWith({.damageRemain = 0});
  EXPECT_FALSE(boss->bossFx);
  Hit();
  EXPECT_TRUE(boss->bossFx);
  EXPECT_FALSE(Scenes::Find("bgHealbar_BorderClanWar"));
}

TEST_F(WarPlay, WithoutARecordTheBossFightsAndCantBeHurt) {
  // There is no log-in and no Prepare here, so the scene opens without a record of the fight.
  SelectLevelOfScene("LevelBoss4");
  OpenWithoutFire("LevelBoss4");
  ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
  for (int hit = 0; hit < 3; ++hit) Hit(1'000'000);
  EXPECT_FALSE(boss->bossFx || Scenes::Find("bgHealbar_BorderClanWar"));
  EXPECT_TRUE(server.Take("clan_war_take_damage").empty());
  // SecondsUntil gives -1 when nothing comes in time, so this asks that the boss does shoot.
  EXPECT_GE(SecondsUntil([] { return ZelbBulletManager::Instance()->activeBulletCount() > 0; }), 0);
}

TEST_F(WarPlay, ACutLineLeadsOnceToTheEndSceneAlsoWhileTheBossDies) {
  for (bool dies : {false, true}) {
    SCOPED_TRACE(dies);
    Open("Empty");
    Begin(kWarBosses[0], kEndless);
    CachePvp::clanWarStartKillBoss =
        std::make_shared<const SCClanWarStartKillBoss>(SCClanWarStartKillBoss{.reward = WarDayReward{.gold = 300}});
    HoldFire();
    ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
    const int gold = CacheGame::GetTotalCoin();
    if (dies) Hit(kEndless), Hit();
    EXPECT_EQ(boss->bossFx, dies);
    // The server goes down before the line is cut, or the game could connect again at once.
    server.isDown = true;
    server.Drop();
    int toasts = 0;
    bool shown = false;
    auto hasEnded = [&] {
      const bool now = bool(Scenes::Find("toast"));
      // Counts a toast when it appears, not in each frame that shows it.
      if (!std::exchange(shown, now) && now) ++toasts;
      return Scenes::ActiveName() == "ClanWarEndGame";
    };
    ASSERT_TRUE(hand.WaitUntil(hasEnded, 12));
    // Loading a scene anew would destroy this object. It has to last through five seconds without
    // the server and five more after its return.
    Ref<SceneObject> kept = SceneObject::Make("kept");
    hand.Wait(5);
    server.isDown = false;
    hand.Wait(5);
    EXPECT_TRUE(kept) << "the scene was loaded again";
    EXPECT_EQ(CachePvp::winCollection, dies);
    EXPECT_EQ(toasts, !dies) << "the line no longer matters for a boss that was beaten";
    // The reward is paid once, whether the boss was beaten or not.
    EXPECT_EQ(CacheGame::GetTotalCoin(), gold + 300);
    EXPECT_EQ(Scenes::Find("lScore")->Get<Label>()->text(), dies ? GameContext::FormatNumber(kEndless) : "0");
  }
}

TEST_F(WarPlay, NothingTakesBackTheVictoryOverABoss) {
  using Answer = SCClanWarTakeDamage;
  Begin(kWarBosses[0], kEndless);
  HoldFire();
  ASSERT_TRUE(hand.WaitUntil([&] { return boss->fighting(); }, 15));
  Hit(kEndless);
  AnswerWith({.damageRemain = kEndless / 2});  // to an earlier hit
  // Rulings that arrive after the last hit point is gone must not turn the victory into a defeat.
  for (int32_t ruling : {Answer::TIMEOUT, Answer::PHASE_END}) AnswerWith({{.status = ruling}});
  Hit();
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "ClanWarEndGame"; }, 15));
  EXPECT_TRUE(CachePvp::winCollection);
}

TEST_F(WarPlay, ALineLostWhileTheFightLoadsEndsIt) {
  using enum GameContext::ModeGamePlay;
  const struct {
    GameContext::ModeGamePlay mode;
    const char* scene;
    bool isBack;  // when the fight begins
    const char* leadsTo;
    int gold;
  } cases[] = {{ClanWarBoss, "LevelBoss4", false, "ClanWarEndGame", 300},
               {ClanWarBoss, "LevelBoss4", true, "ClanWarEndGame", 300},
               {ClanWarCollection, "LevelCollectionLv60", false, "Home", 0}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.scene) + (each.isBack ? " with a line" : ""));
    Open("Empty");
    Prepare(kWarBosses[0], kEndless);
    GameContext::modeGamePlay = each.mode;
    CachePvp::clanWarStartKillBoss =
        std::make_shared<const SCClanWarStartKillBoss>(SCClanWarStartKillBoss{.reward = WarDayReward{.gold = 300}});
    const int gold = CacheGame::GetTotalCoin();
    server.isDown = !each.isBack;
    server.Drop();
    // Five seconds let the game connect again, while a tenth is just enough to notice the loss.
    // The check below makes sure of either before the scene opens.
    hand.Wait(each.isBack ? 5 : 0.1);
    EXPECT_EQ(CachePvp::isConnectServer, each.isBack);
    Open(each.scene);
    ASSERT_TRUE(hand.WaitUntil([&] { return Scenes::ActiveName() == each.leadsTo; }, 5));
    EXPECT_FALSE(CachePvp::winCollection);
    // The collection level leads home and pays nothing, although a reward is in place.
    EXPECT_EQ(CacheGame::GetTotalCoin(), gold + each.gold);
    // The next case has to log in again.
    server.isDown = false;
  }
}

TEST_F(WarPlay, ALevelOfAFormerAccountIsNotReported) {
  ASSERT_TRUE(server.LogIn(hand));
  GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarCollection;
  CachePvp::levelChoose = 1;
  Open("LevelCollectionLv60");
  WaveManager::OnCollectionWaveEnded(12);
  // Another player code arrives while the level runs, so the wave that ended before belongs to the
  // former account.
  server.Push("update_player", R"({"player": {"code": "100777"}})");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "ClanWarEndGame"; }, 10));
  // Gives a late report the time to reach the server before the check.
  hand.Wait(1);
  EXPECT_TRUE(server.Take("clan_war_level_complete").empty());
}

}  // namespace

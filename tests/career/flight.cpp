/*
 * Flies an opened level in short glances: before each one it decides about a skill, then lets the
 * Dodger steer and adds up time and lost lives. The loop ends with the level or when patience with
 * the boss runs out, and throws if the flight drags on.
 */
#include "tests/career/flight.h"

#include <stdexcept>

#include "engine/data/random.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/bosses/boss_action.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/craft/skill_button.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_game.h"
#include "tests/career/phone.h"
#include "tests/dodger.h"

namespace {

constexpr double kGlance = 0.9, kLongestFlight = 900;  // seconds
constexpr int kCrowd = 12;                             // enemies

// In the last level of a world the skill waits for the boss, however large the crowd. Elsewhere 12
// living enemies are enough, or the tutorial's effect.
bool IsTimeForSkill() {
  if (MainScene::Instance()->activeSkillIsPlaying) return false;
  bool bossIsComing = CacheGame::GetCurrentLevel() % GameContext::LEVELS_OF_WORLD == 0 && !GameContext::IsExtraLevel();
  if (!bossIsComing) return LevelManager::aliveEnemy.Size() >= kCrowd || Phone::Shows("fxTutorial");
  return bool(Flight::Boss());
}

void UseSkill(Hand& hand) {
  for (const char* name : {"buttonSkill", "buttonWingSkill"}) {
    if (!Phone::Reaches(name)) continue;
    const SkillButton& button = *Phone::Find(name)->Get<SkillButton>();
    // Returns after one tap, so the wing skill gets its turn only when the first button is
    // missing, used or cooling.
    if (!button.IsUsed() && !button.IsCooling()) return hand.Tap(name);
  }
}

}  // namespace

Ref<BaseEnemy> Flight::Boss() {
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    if (enemy.Get<BossAction>()) return &enemy;
  }
  return {};
}

Flight Flight::Fly(Phone& phone, double patienceWithBoss) {
  const MainScene& level = *MainScene::Instance();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  phone.WaitFor("the ship", [&] { return !player.Aircraft()->aircraftIsStopMove; });
  phone.hand().Wait(Random::Share());  // without this, every try at a level would go the same way
  Dodger dodger(phone.hand(), player);
  Flight flight;
  while (!level.gameFinished && flight.bossSeconds < patienceWithBoss) {
    if (flight.seconds > kLongestFlight) throw std::runtime_error(Scenes::ActiveName() + " doesn't end");
    double before = Time::Real();
    if (IsTimeForSkill()) UseSkill(phone.hand());
    // A negative result counts as 0 and can't cancel earlier losses.
    flight.livesLost += std::max(dodger.Play(kGlance), 0);
    flight.seconds += Time::Real() - before;
    // Once begun, this clock runs on even when no boss is found any more. The glance in which the
    // boss appears counts in full.
    if (flight.bossSeconds > 0 || Boss()) flight.bossSeconds += Time::Real() - before;
  }
  flight.won = level.outcome() == GameStateType::Victory;
  return flight;
}

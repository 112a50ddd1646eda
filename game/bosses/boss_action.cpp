/*
 * Runs a boss from its entrance to its death. Enter warns the player and flies the first path,
 * then StartFight gives each line of the timetable a routine of its own. FinishEntrance lets only
 * the first StartFight of a life through, whether it comes from the entrance or from the level.
 * The lethal hit or Die silences the attacks and counts the death, with bossFx telling which came
 * first. Bosses come back from a pool, so Restart has to reset all that a life leaves behind.
 */
#include "game/bosses/boss_action.h"

#include "engine/data/random.h"
#include "engine/world/pool.h"
#include "game/bosses/boss_body.h"
#include "game/bosses/boss_weapon.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_boss_healbar.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/state/cache_game.h"
#include "game/state/data_remote.h"

// ---- life and death

BossAction::BossAction() {
  auto offer = [this](const char* name, void (BossAction::*operation)()) {
    m_Action.push_back({name});
    // The handler holds this boss's address, so the list works only for the boss that built it.
    m_Action.back().action.Add([this, operation] { (this->*operation)(); });
  };
  offer("Enter", &BossAction::Enter);
  offer("WarningBoss", &BossAction::WarningBoss);
  offer("StartFight", &BossAction::StartFight);
  offer("DropItem", &BossAction::DropItem);
}

void BossAction::OnCreated() {
  // Done at creation and not in Restart, because it multiplies maxHP in place: with a factor of
  // 1.5, 1000 becomes 1500, but a second run would make it 2250.
  ChangeDataByDifficult();
  enemyDropItem = Get<EnemyDropItem>();
}

void BossAction::SetDefaultBarCount() {
  // 0 means that the template sets no number.
  if (number == 0) number = 10;
}

void BossAction::ChangeDataByDifficult() {
  std::optional<float> factor = DataRemoteEnemy::FactorNow();
  if (!factor) return;
  valueAddHp = *factor;
  maxHP = currentHP = int(float(maxHP) * valueAddHp);
}

void BossAction::Restart() {
  EnemyData::Restart();
  // A leftover entered_ would make StartFight return at once in the next life, and a leftover
  // bossFx would make Die skip the count.
  bossDamged = bossFx = entered_ = false;
  pathMover()->moveToPath = false;
  if (auto body = object().GetInChildren<BossBody>()) body->Repair();
  if (!HasBar()) return;
  PanelBossHealbar::Instance()->ShowBossHealbar(maxHP);
  PanelBossHealbar::Instance()->SetBossName(title.name);
}

bool BossAction::HasBar() const { return GameContext::modeGamePlay != GameContext::ModeGamePlay::ClanWarBoss; }

void BossAction::CeaseFire() {
  // This stops the timetable and the volleys of the boss itself; its parts run their own attacks
  // and have to be told one by one.
  StopRoutines();
  for (auto& part : object().GetAll<BossPart>(true)) part->CeaseFire();
  CeaseFireOf(object());
}

static bool IsFromPool(SceneObject& boss) { return Pool::Named(Const::enemyPoolName)->IsOut(&boss); }

bool BossAction::EndsLevel() const {
  return GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign && IsFromPool(object());
}

void BossAction::Die(EnemyKilledBy type) {
  if (IsFromPool(object())) {
    // After a lethal hit both steps are already done, and repeating them would count the boss
    // twice.
    if (!bossFx) {  // the dead zone comes without a lethal hit
      CeaseFire();
      CountDeath(type);
    }
    if (EndsLevel()) {
      LevelManagerCore& level = *LevelManagerCore::Instance();
      // The cast gives null when there is no wave or it is not a Behaviour; the level still ends
      // then.
      if (auto* wave = dynamic_cast<Behaviour*>(level.GetCurrentWave().Get())) wave->object().SetActive(false);
      level.EndLevel();
    }
    if (type == EnemyKilledBy::Player) {
      PanelUITop::Instance()->SetTextScore(score);
      SoundManager::SoundBossDie();
    }
  }
  // Reached by bosses placed in the scene too, which skip everything above.
  EnemyData::Die(type);
}

void BossAction::CountDeath(EnemyKilledBy type) {
  using enum GameContext::TypeItemDailyQuest;
  if (!IsFromPool(object())) return;
  MainScene& level = *MainScene::Instance();
  // Counts every death while the level runs, whoever caused it. A boss lost to the dead zone
  // raises this total but not numEnemyKilled, and the two drift apart by one.
  if (object().tag() != "Hazzard" && !level.gameFinished) ++level.totalEnemyCanDie;
  if (type != EnemyKilledBy::Player) return;
  ++level.numEnemyKilled;
  CacheGame::Count(GameContext::TypeItemAchievements::KillBoss);
  CacheGame::Count({KillBossEasy, KillBossHard});
}

void BossAction::DropItem() {
  if (enemyDropItem) enemyDropItem->Drop();
}

// ---- entrance and paths

void BossAction::WarningBoss() {
  if (auto effects = EffectList::Instance(); effects && effects->warningBoss) {
    if (auto label = effects->warningBoss->FindPart<Label>("bossName")) label->SetTerm(title.name);
    EffectList::Show(&EffectList::warningBoss, 1.5f);
    SoundManager::PlayMainBG();
  }
  // The hold applies even when there is no effect list to show the warning. At 1.8 s it outlasts
  // the 1.5 s of the effect.
  pathMover()->Pause(0);
  ExtensionMethods::Delay(*this, 1.8f, [this] { pathMover()->Resume(); });
}

Routine BossAction::Entrance() {
  constexpr float kEntranceSpeed = 4;
  Ref<PathMover> mover = pathMover();
  // Puts back the template's flight values also when StartFight cuts the entrance short. The mover
  // is checked, since the boss may be gone by then.
  AtEnd restore([mover, speed = mover->speed, ease = mover->ease, loop = mover->loop] {
    if (mover) mover->speed = speed, mover->ease = ease, mover->loop = loop;
  });
  mover->speed = kEntranceSpeed;
  mover->ease = Ease::OutQuad;
  // A looping path would never end, and the wait below would never be over.
  mover->loop = PathLoop::None;
  WarningBoss();
  // WarningBoss has paused the mover, so not flying alone could also mean that the boss is still
  // being held.
  co_await Until([mover] { return !mover->flying() && !mover->paused(); });
  StartFight();
}

bool BossAction::FinishEntrance() {
  // exchange returns the old value, so the first call goes on and later ones get false.
  if (std::exchange(entered_, true)) return false;
  entrance_.Stop();
  SetNextPath();
  return true;
}

void BossAction::SetNextPath() {
  listPathRandom.empty() ? pathMover()->Resume() : TakePath(Random::Pick(listPathRandom));
}

void BossAction::TakePath(const Template& path) {
  PathMover& mover = *pathMover();
  Ref<Pool> paths = Pool::Named(Const::pathPool);
  // The last copy goes back before a new one is taken, so a boss holds one path at a time.
  paths->GiveBack(newPathTransform);
  // The copy gets the template's own position and angle, so the path does not depend on where the
  // boss is.
  newPathTransform = paths->Take(path, {path.Example()->localPosition(), path.Example()->angle()});
  mover.moveToPath = true;
  mover.SetPath(newPathTransform->Get<Path>());
}

// ---- attacks

void BossAction::StartFight() {
  if (!FinishEntrance()) return;
  // The lines run side by side, each timed from the start of the fight. The routines keep
  // references into timetable, so it must not change while they run.
  for (Cue& cue : timetable) Start(Follow(cue));
}

Routine BossAction::Follow(Cue& cue) {
  // With at 3 and every 5 it acts at 3, 8 and 13 s; with every 0 only at 3 s.
  co_await Seconds(cue.at);
  if (cue.every > 0)
    co_await VolleyLoop(cue.every, [&cue] { cue.action(); });
  else
    cue.action();
}

void BossAction::Repeat(bool& guard, int period, std::function<void()> volley) {
  // The routine keeps a reference to guard, which therefore has to outlive it, as a member of the
  // boss does.
  if (!guard) Start(GuardedLoop(guard, 0, float(period), std::move(volley)));
}

void BossAction::Repeat(bool& guard, int period, Ref<BossWeapon> weapon) {
  Repeat(guard, period, [weapon] { weapon->ShootMainWeaponStep1(); });
}

Routine BossAction::GuardedLoop(bool& guard, float firstWait, float period, std::function<void()> volley) {
  guard = true;
  // VolleyLoop never returns, so this runs when the routine is stopped, and lets Repeat start
  // anew.
  AtEnd clear([&guard] { guard = false; });
  if (firstWait > 0) co_await Seconds(firstWait);
  co_await VolleyLoop(period, std::move(volley));
}

Routine BossAction::VolleyLoop(float period, std::function<void()> volley) {
  for (;;) {
    // Fires before it waits: a period of 4 gives volleys at 0, 4 and 8 s. The volley is taken by
    // value because the caller's own is gone after the first wait.
    volley();
    co_await Seconds(period);
  }
}

/*
 * Plays the boss levels of one table against scripted players and checks how each fight ends. A
 * dodging ship has to win within a set time and leave no trace in the next level, while an idle
 * one has to lose. The other tests open the same levels without fire, to hurt the boss at chosen
 * moments or to see whether weapons aim at it.
 */
#include "game/bosses/boss_body.h"
#include "game/enemies/missiles/missiles.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/weapons/vexnor_patterns.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "tests/boss_watch.h"
#include "tests/game/bosses/boss_play.h"

namespace {

struct Fight {
  const char* level;  // in tests/content/levels
  int shipLevel;      // that its template is made for; tools/balance/levels.py scales it from there
};

// clang-format off
const Fight kFights[] = {
    {"BossBehemoth", 5},
    {"BossHammerhead", 11},
    {"BossJanus", 15},
    {"BossWidow", 19},
    {"BossCitadel", 22},
    {"BossReaper", 25},
    {"BossMedusa", 28},
    {"BossPhantom", 30},
    {"BossOrrery", 33},
    {"BossNightjar", 35},
    {"BossHydra", 38},
    {"BossBallista", 40},
    {"BossWarTurtle", 42},
    {"BossPhoenix", 45},
    {"BossSwordSaint", 47},
    {"BossHeatwave", 15},
};
// clang-format on

class BossFight : public BossPlay, public testing::WithParamInterface<Fight> {
 protected:
  void Begin() {
    CacheGame::SetCurrentLevel(7);
    Dodger::TakeShip(GetParam().shipLevel);
    Open(GetParam().level);
    hand.Wait(kArrival);
  }
};

TEST_P(BossFight, IsWonByADodgingPlayerAndLeavesNothingBehind) {
  Begin();
  int endings = 0;
  // Attached before the fight and read 8 s after it, so a second ending raised late is counted
  // too.
  Level().OnFinished.Add([&](GameStateType) { ++endings; });
  Dodger dodger(hand, Player());
  double start = Time::Now();
  int livesLost = 0;
  BossWatch watch;
  // A fight still undecided after 150 s leaves the loop without a victory, and the assertion on
  // the outcome then stops the test.
  while (!Level().gameFinished && Time::Now() < start + 150) {
    livesLost += dodger.Play(0.3);
    watch.Look(dodger);
  }
  // The fraction is cut off: 90.9 s counts as 90 and passes, 44.9 s counts as 44 and fails.
  int seconds = int(Time::Now() - start);
  std::printf("%s: %d s, %d lives lost, %.1f s with nothing to dodge\n", GetParam().level, seconds, livesLost,
              watch.quiet());
  ASSERT_EQ(Level().outcome(), GameStateType::Victory);
  EXPECT_GE(seconds, 45);
  EXPECT_LE(seconds, 90);
  EXPECT_LE(watch.quiet(), 4);

  hand.Wait(8);
  LevelFlow& flow = *LevelFlow::Instance();
  EXPECT_EQ(endings, 1);
  EXPECT_GT(PanelUITop::Instance()->curCoin, 0);
  EXPECT_TRUE(flow.popupWin->active());
  EXPECT_FALSE(flow.popupLose->active() || flow.popupRevival->active());
  EXPECT_FALSE(Scenes::Find("debris"));
  EXPECT_TRUE(Scenes::FindAllWithTag("EnemyBullet").empty());

  // The list of living enemies is static, so opening another level proves that it was emptied and
  // not just dropped with the scene.
  Open("Empty");
  EXPECT_TRUE(Scenes::FindAll<BossBody>(true).empty());
  EXPECT_TRUE(Scenes::FindAll<Collider>(true).empty());
  EXPECT_TRUE(LevelManager::aliveEnemy.Empty());
}

TEST_P(BossFight, KillsAnIdlePlayer) {
  Begin();
  hand.WaitUntil([] { return Level().gameFinished; }, 150);
  EXPECT_EQ(Level().outcome(), GameStateType::GameOver);
}

// Two heavy hits at all sorts of moments, the entrance included, must never leave a boss out of reach for good.
TEST_P(BossFight, CanBeKilledWheneverItIsHurt) {
  // The wait comes before each of the two hits: 5.3 puts them at about 5.3 s and 10.6 s, and 0.0
  // lands both at once.
  for (double moment : {0.0, 2.0, 5.3, 9.1, 14.7}) {
    SCOPED_TRACE(moment);
    Open("Empty");
    OpenWithoutFire(GetParam().level);
    ASSERT_TRUE(boss);
    if (boss->ID == "Heatwave") return;  // its body takes no damage
    auto breakCores = [] {
      for (auto& core : Scenes::FindAllWithTag("Boss3_Shield_Core"))
        core->Get<EnemyCollisionBase>()->TakeDamage(1e6, false);
    };
    for (int percent : {60, 25}) {
      hand.Wait(moment);
      breakCores();
      HitDownTo(boss->maxHP / 100 * percent);
    }
    hand.Wait(4);
    // The cores are broken again at each poll, before the body is tried, because a shield can
    // return while the boss is still too high. A timeout gives -1, which fails the check for at
    // least 0.
    auto inReach = [&] { return boss->position().y < 6 && (breakCores(), Hittable()); };
    ASSERT_GE(SecondsUntil(inReach, 60), 0);
    HitDownTo(0);
    EXPECT_NEAR(SecondsUntil([] { return Level().gameFinished; }), 1.8, 0.05);
  }
}

// Aimed guns and homing missiles choose their targets by tag.
TEST_P(BossFight, IsATargetOfEveryAimingWeapon) {
  CacheGame::SetWingManLeftUserSelected(int(WingmanTypeEnum::AutoGatlingGun));
  OpenWithoutFire(GetParam().level);
  auto isBoss = [](const Ref<SceneObject>& target) { return target && target->GetInParents<BossAction>(); };
  EXPECT_GE(SecondsUntil([&] { return isBoss(MissileHommingCtrl::FindNewEnemy()); }, 15), 0);
  auto aimed = Player().object().GetInChildren<VexnorLinearLockOnShot>(true);
  // The comma makes each poll aim afresh before it reads the target. What is found may be a part
  // of the boss, hence the search through its parents.
  EXPECT_GE(SecondsUntil([&] { return aimed->AimTarget(), isBoss(aimed->m_targetTransform); }, 5), 0);
}

// The level name becomes part of the test name, so it must be unique in the table and hold only
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(All, BossFight, testing::ValuesIn(kFights), [](const auto& info) { return info.param.level; });

}  // namespace

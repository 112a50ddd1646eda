/*
 * Pins down single boss behaviours: hit points, entrance, death, rewards, weapon timing and
 * special forms. A typical test opens a level without fire, spawns a boss, starts an operation by
 * name and measures when its effect shows. Each measurement starts where the one before it ended,
 * so the expected times in a test add up to one timeline and its steps can't be reordered. The
 * fixture's current boss is what the helpers for hits, parts and volleys work on.
 */
#include "engine/draw/beam.h"
#include "engine/draw/sprite.h"
#include "engine/ui/sprite.h"
#include "game/bosses/boss_weapon.h"
#include "game/bosses/growing_line.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/levels/panel_ui_top.h"
#include "game/player/craft/player_controller.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "tests/game/bosses/boss_play.h"

namespace {

using BossTest = BossPlay;
using Times = std::vector<double>;

TEST_F(BossTest, HitPointsFollowModeAndDifficulty) {
  using enum GameContext::ModeGamePlay;
  const struct {
    GameContext::ModeGamePlay mode;
    const char* difficulty;
    int factor;
  } cases[] = {{Campaign, "Normal", 1}, {Campaign, "Hard", 2}, {Campaign, "Hell", 4}, {Events, "Hell", 1}};
  // Read from the template and not from a spawned boss, so this is the value before scaling. A
  // written 1000 has to become 2000 on Hard and 4000 on Hell, but stays 1000 in Events even on
  // Hell.
  int written = Template("bosses/behemoth").Example()->Get<BossAction>()->maxHP;
  for (const auto& each : cases) {
    Open("Empty");
    // Mode and difficulty are set before the spawn, so that the new boss starts with the scaled
    // hit points.
    GameContext::modeGamePlay = each.mode;
    CacheGame::SetDifficultCampaign(each.difficulty);
    OpenWithoutFire();
    Spawn("bosses/behemoth");
    EXPECT_EQ(boss->currentHP, written * each.factor) << each.difficulty;
  }
}

TEST_F(BossTest, WarnsWaitsAndEntersWithItsBar) {
  Open("BossBehemoth");
  // The single equals sign is meant: the poll stores the boss it finds in the fixture, where the
  // later steps expect it.
  ASSERT_TRUE(hand.WaitUntil([&] { return bool(boss = Scenes::FindFirst<BossAction>()); }, 5));
  EXPECT_TRUE(Scenes::Find("warningBoss"));
  EXPECT_EQ(Scenes::Find("lBossName")->Get<Label>()->text(), "Behemoth");
  EXPECT_NEAR(SecondsUntil([&] { return boss->pathMover()->flying(); }), 1.8, 0.05);
  EXPECT_FALSE(Scenes::Find("warningBoss"));
  HitDownTo(boss->maxHP / 4);
  EXPECT_FLOAT_EQ(Scenes::Find("bgHealbar_Filled")->Get<UISprite>()->fill(), 0.25f);
}

TEST_F(BossTest, DiesOnceAndIsCountedByItsCause) {
  enum Cause { kShots, kServer, kDeadZone };
  for (Cause cause : {kShots, kServer, kDeadZone}) {
    SCOPED_TRACE(cause);
    Open("Empty");
    OpenWithoutFire("BossBehemoth");
    hand.Wait(4);
    if (cause == kDeadZone) {
      // The path is stopped first, or it could carry the boss away from the spot it is put on.
      boss->pathMover()->Stop();
      boss->SetPosition({0, 18});
    } else {
      // The first hit already takes all hit points. The two after it must add nothing, so a boss
      // that is shot counts as one kill and gives its score once. With the flag set for the
      // server, it gives neither.
      for (int hit = 0; hit < 3; ++hit) boss->enemyCollisionBase->TakeDamage(boss->maxHP, cause == kServer);
      EXPECT_TRUE(Level().bossDead);
      EXPECT_FALSE(Hittable() || Scenes::Find("bgHealbar_Border"));
    }
    // A boss that is hit to death ends the level 1.8 s later, one in the dead zone ends it at
    // once.
    EXPECT_NEAR(SecondsUntil([] { return Level().gameFinished; }), cause == kDeadZone ? 0 : 1.8, 0.06);
    EXPECT_EQ(Level().outcome(), GameStateType::Victory);
    EXPECT_EQ(Level().totalEnemyCanDie, 1);
    EXPECT_EQ(Level().numEnemyKilled, cause == kShots);
    EXPECT_EQ(PanelUITop::Instance()->curScore, cause == kShots ? boss->score : 0);
    EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("KillBoss"), 1) << "by the first of the three";
  }
}

TEST_F(BossTest, TheLastHitWinsTheLevelOnceAlsoIfTheProgramIsLeftBeforeTheBossDies) {
  CacheGame::SetCurrentLevel(7);
  CacheGame::SetMaxLevel("Normal", 7);
  OpenWithoutFire("BossBehemoth");
  hand.Wait(4);
  HitDownTo(0);
  hand.Wait(1);
  // One second after the lethal hit lies inside the 1.8 s before the level ends. Progress must
  // therefore be written by the pause itself, and the normal ending that follows must not write it
  // a second time: the highest level goes from 7 to 8 and stays there.
  engine.Pause(true);
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 8) << "the program may not come back";
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("PassLevelEasy"), 1);
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("KillBossEasy"), 1);
  engine.Pause(false);
  hand.Back();
  hand.Wait(8);
  EXPECT_TRUE(LevelFlow::Instance()->popupWin->active()) << "no pause came between";
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 8);
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("PassLevelEasy"), 1);
  EXPECT_EQ(CacheGame::GetNumberAchievementAchieved("KillEnemy"), 1);
}

// A bomb may still burst after the ship's last life is gone.
TEST_F(BossTest, ABossThatIsBeatenDuringAGameOverWinsTheLevelAfterARevival) {
  for (bool revives : {false, true}) {
    CacheGame::SetTotalGem(500, "", "");
    OpenWithoutFire("BossBehemoth");
    hand.Wait(4);
    // The call takes a difference, so this leaves exactly one life whatever the ship had: with 3
    // lives it passes -2.
    Player().ChangeNumberLife(1 - Player().Life());
    Player().Get<PlayerController>()->PlayerDie(false);
    HitDownTo(0);
    hand.Wait(1.2);
    EXPECT_EQ(Level().outcome(), GameStateType::GameOver);
    // Either the revival is bought with the gems set above, or the wait lets the offer pass. Only
    // the first may turn the game over into a victory.
    revives ? hand.Tap("popupRevival/gem") : hand.Wait(14);
    EXPECT_EQ(Level().outcome(), revives ? GameStateType::Victory : GameStateType::GameOver);
    hand.Wait(8);
    const LevelFlow& flow = *LevelFlow::Instance();
    EXPECT_TRUE((revives ? flow.popupWin : flow.popupLose)->active());
  }
}

TEST_F(BossTest, ItsCoinsAndGemsFlyApartWithinTheScreenAndAreAllCollected) {
  OpenWithoutFire("BossBehemoth");
  hand.Wait(4);
  HitDownTo(0);
  // Near the right edge, coins thrown evenly to both sides could leave the screen, which the check
  // against the play area would catch.
  boss->SetPosition({2.5f, 3});
  ASSERT_TRUE(hand.WaitUntil([] { return Level().gameFinished; }, 2));
  hand.Wait(0.5);
  float left = 0, right = 0;
  for (auto& item : Scenes::FindAllWithTag("Item")) {
    left = std::min(left, item->position().x);
    right = std::max(right, item->position().x);
  }
  EXPECT_GT(right - left, 3);
  EXPECT_LT(right, Level().PlayArea().high.x);
  hand.Wait(2);
  EXPECT_TRUE(Scenes::FindAllWithTag("Item").empty());
  EXPECT_GE(PanelUITop::Instance()->curCoin, boss->Get<EnemyDropItem>()->valueDropMin);
}

TEST_F(BossTest, OpensItsDamagedFormAtAThird) {
  const struct {
    const char* boss;
    bool hasForm;
  } cases[] = {{"behemoth", false}, {"hydra", false}, {"janus", true}, {"widow", true}, {"orrery", true}};
  OpenWithoutFire();
  for (const auto& each : cases) {
    Spawn(std::string("bosses/") + each.boss);
    // One point above a third must still leave the form closed, and exactly a third must open it:
    // with 3000 hit points, 1001 does not and 1000 does.
    HitDownTo(boss->maxHP / 3 + 1);
    EXPECT_FALSE(boss->bossDamged) << each.boss;
    HitDownTo(boss->maxHP / 3);
    EXPECT_EQ(boss->bossDamged, each.hasForm) << each.boss;
  }
}

TEST_F(BossTest, WeaponsFireWhenTheirWindUpEnds) {
  // The times run from the call to the first enemy bullet. Hydra's is six steps of 0.15 s and
  // another 0.25 s, 1.15 s in all.
  const struct {
    const char *boss, *operation;
    double firstShot;
  } cases[] = {
      {"behemoth", "ShootMainWeapon", 2.8},
      {"behemoth", "ShootMissile", 0.1},
      {"behemoth", "ShootMainWeaponHead", 2},
      {"janus", "ShootTarget", 2},
      {"citadel", "ShootMainWeaponCenter", 1.1},
      {"widow", "ShootMainWeaponCenter", 1.1},
      {"hammerhead", "ShootMainWeaponHead", 2},
      {"reaper", "ShootMissilleGun", 0.5},
      {"medusa", "ShootTargetDuoi", 1.36},
      {"medusa", "ShootRau", 2},
      {"medusa", "ShootMainWeanponLeftRight", 0.6},
      {"orrery", "ShootTarget", 2},
      {"orrery", "ShootVeTinhNho", 2},
      {"hydra", "ShootSkill2", 6 * 0.15 + 0.25},
  };
  for (const auto& each : cases) {
    // A fresh level for each case, since a bullet left from the case before would be found at once
    // and give a time of 0.
    Open("Empty");
    OpenWithoutFire();
    Spawn(std::string("bosses/") + each.boss);
    boss->Call(each.operation, 20);
    EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::FindWithTag("EnemyBullet")); }), each.firstShot, 0.04)
        << each.boss << ' ' << each.operation;
  }
}

TEST_F(BossTest, AWeaponsStepsCanBeCalledAlone) {
  const struct {
    const char *boss, *weapon, *step;
    double firstShot;
  } cases[] = {{"behemoth", "boss2MainWeanponGun", "ShootMainWeaponStep2", 2.8},
               {"widow", "boss4MainWeanponCenter", "StopShootMainWeapon", 0},
               {"phantom", "boss5MainWeanponCenter", "StopShootMainWeapon", 0}};
  for (const auto& each : cases) {
    Open("Empty");
    OpenWithoutFire();
    Spawn(std::string("bosses/") + each.boss);
    // Called without the operation that normally leads to it. The two stop steps have to fire at
    // once, as a time of 0 says.
    Part<BossWeapon>(each.weapon)->Call(each.step);
    EXPECT_NEAR(SecondsUntil([] { return bool(Scenes::FindWithTag("EnemyBullet")); }), each.firstShot, 0.04)
        << each.boss;
  }
}

TEST_F(BossTest, ALoopStartsOnceInALifeAndEndsWithTheLethalHit) {
  // Outside the campaign the level goes on after the boss dies, so a second life can be played in
  // the same scene.
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  OpenWithoutFire();
  for (int life = 0; life < 2; ++life) {
    Spawn("bosses/hammerhead");
    boss->Call("ShootMainWeaponLeftRight", 5);
    hand.Wait(0.5);
    // The first call, 0.5 s earlier, fires at 1, 6 and 11 s, which is 0.5, 5.5 and 10.5 s from
    // here. A restarted loop would fire at 1 and 6 s from here, and a second loop would add those
    // times to the list. In the next life the same call has to work again.
    boss->Call("ShootMainWeaponLeftRight", 5);
    EXPECT_EQ(Volleys("scissors", 11), (Times{0.5, 5.5, 10.5}));
    HitDownTo(0);
    EXPECT_EQ(Volleys("scissors", 2), Times{});
    EXPECT_FALSE(Level().gameFinished) << "only a campaign level ends with its boss";
  }
}

TEST_F(BossTest, BehemothsMainGunHoldsThePathThroughAMissileLaunch) {
  OpenWithoutFire();
  Spawn("bosses/behemoth");
  boss->SetNextPath();
  auto paused = [&] { return boss->pathMover()->paused(); };
  boss->Call("ShootMissile", 4);
  boss->Call("ShootMainWeapon", 20);
  EXPECT_NEAR(SecondsUntil(paused), 0.1, 0.04);
  EXPECT_NEAR(SecondsUntil(std::not_fn(paused)), 1, 0.04);
  EXPECT_NEAR(SecondsUntil(paused), 1.7, 0.04);
  // Missiles hold the path from 0.1 to 1.1 s and the main gun from 2.8 to 6.4 s. The second launch
  // falls inside the gun's hold, and if it released the path when done, the boss would move on at
  // about 5.1 s.
  EXPECT_NEAR(SecondsUntil(std::not_fn(paused)), 2.6 + 1, 0.04) << "the launch at 4 s resumes nothing";
}

TEST_F(BossTest, JanusSweepsToAlternateSidesAndTransforms) {
  OpenWithoutFire();
  Spawn("bosses/janus");
  boss->SetNextPath();
  auto beamOn = [&] { return Part<LaserBeam>("leftBeam")->on(); };
  boss->Call("ShootLaserForm1");
  EXPECT_EQ(SecondsUntil(beamOn, 4), -1) << "the first call only counts";
  // The beam comes on 3 s after the call, and the sweep reaches its side 3 s later with the path
  // still held. Half a second after that both the beam and the hold must be gone. The second pass
  // must end on the opposite side.
  for (float side : {270.f, 90.f}) {
    boss->Call("ShootLaserForm1");
    EXPECT_NEAR(SecondsUntil(beamOn), 3, 0.04);
    hand.Wait(3);
    EXPECT_NEAR(Part("tweenRotLaser")->localAngle(), side, 0.1);
    EXPECT_TRUE(boss->pathMover()->paused());
    hand.Wait(0.5);
    EXPECT_FALSE(beamOn() || boss->pathMover()->paused());
  }

  boss->Call("ShootLaserForm1");
  HitDownTo(boss->maxHP / 3);
  EXPECT_FALSE(Hittable());
  // A timeout gives -1 and a boss that was never out of reach gives 0, so a result above 0 shows
  // that it left and came back.
  EXPECT_GT(SecondsUntil([&] { return Hittable(); }, 6), 0) << "although the laser had paused the old path";
  EXPECT_TRUE(Part("effectForm2")->active());
  boss->StopRoutines();  // its timetable
  hand.Wait(6);
  // In the second form the first form's operation must stay silent, while the second form's fires
  // 2 s after its call.
  boss->Call("ShootMainWeaponForm1");
  EXPECT_EQ(Volleys("hose", 3), Times{});
  boss->Call("ShootMainWeaponForm2");
  EXPECT_EQ(Volleys("hose", 7), Times{2});
}

TEST_F(BossTest, CitadelIsOpenForSixSecondsAfterItsThirdCore) {
  OpenWithoutFire();
  Spawn("bosses/citadel");
  boss->Call("ShootMainWeaponLeftRight", 2);
  for (int round = 0; round < 2; ++round) {
    for (const char* core : {"shieldCore1", "shieldCore2", "shieldCore3"}) {
      boss->enemyCollisionBase->TakeDamage(100, false);
      Part<EnemyCollisionBase>("shieldController")->LaserOnOnLaserHitTriggeredEnemy(100);
      // Neither the direct hit nor the laser gets through while a core is left. The only loss is
      // the 100 that each finished round took from the open body, so the second round expects 100
      // less than the maximum.
      EXPECT_EQ(boss->currentHP, boss->maxHP - 100 * round);
      // The second hit strikes a core that is already broken and must not count. If it did, two
      // cores would make four hits and open the boss early, and the body hit before the third core
      // would cost 100.
      for (int hit = 0; hit < 2; ++hit) Part<EnemyCollisionBase>(core)->TakeDamage(1e6, false);
    }
    boss->enemyCollisionBase->TakeDamage(100, false);
    // Five seconds without bolts and one more until the shield returns make up the six seconds,
    // although the guns were called with an interval of 2 s.
    EXPECT_EQ(Volleys("bolts", 5), Times{});
    EXPECT_NEAR(SecondsUntil([&] { return boss->IsShielded(); }), 1, 0.04);
  }

  Spawn("bosses/citadel");
  for (const char* core : {"shieldCore1", "shieldCore2", "shieldCore3"})
    Part<EnemyCollisionBase>(core)->TakeDamage(1e6, false);
  boss->Call("ShootMainWeaponLeftRight", 20);
  // The waits add up: the left turret is looked at 0.1 s after the call, the right one at 1.7 s.
  for (auto [turret, after] : {std::pair{"boss3MainWeanponLeft", 0.1}, {"boss3MainWeanponRight", 1.6}}) {
    hand.Wait(after);
    EXPECT_TRUE(Part(turret)->FindBelow("effectStep1Gun")->active())
        << turret << " winds up at first, even without the shield";
  }
}

TEST_F(BossTest, WidowsSilkOpensIntoWebsForFiveSeconds) {
  auto webs = [] { return Scenes::FindAllWithTag("Boss4SpiderSilk").size(); };
  OpenWithoutFire();
  Spawn("bosses/widow");
  boss->Call("ShootMainWeaponCenter", 8);
  hand.Wait(3);
  EXPECT_EQ(webs(), 2 * 2u) << "the gun's stop fires the fan again";
  // This ends at 7.8 s, just before the next volley at 8 s, so the count of 0 belongs to the first
  // webs alone. The damage below also lands before that volley, which then opens four webs per fan
  // instead of two.
  hand.Wait(4.8);
  EXPECT_EQ(webs(), 0u);
  HitDownTo(boss->maxHP / 3);
  hand.Wait(3.2);
  EXPECT_EQ(webs(), 2 * 4u);
}

TEST_F(BossTest, PhantomJumpsAfterItsLasersUnlessItIsKilled) {
  OpenWithoutFire();
  Spawn("bosses/phantom");
  auto beamOn = [&] { return Part<LaserBeam>("beam")->on(); };
  // Counted from the call, the beam burns from 3 to 8 s, the boss has jumped at 8.5 s and flies a
  // path again at 9 s. The call repeats at 10 s, so the next beam is due at 13 s.
  boss->Call("ShootLaser", 10);
  EXPECT_NEAR(SecondsUntil(beamOn), 3, 0.04);
  EXPECT_NEAR(SecondsUntil(std::not_fn(beamOn)), 5, 0.04);
  EXPECT_NEAR(SecondsUntil([&] { return boss->position() != Vec2{0, 3}; }), 0.5, 0.04);
  EXPECT_NEAR(SecondsUntil([&] { return boss->pathMover()->flying(); }), 0.5, 0.04);
  EXPECT_EQ(Part<Sprite>("hull")->tint, Colour());
  hand.WaitUntil(beamOn, 10);
  HitDownTo(0);
  // The lethal hit itself must put the beam out, without waiting for the rest of its 5 s.
  EXPECT_FALSE(beamOn());
}

TEST_F(BossTest, ABeamCostsALife) {
  OpenWithoutFire();
  Spawn("bosses/reaper");
  int lives = Player().Life();
  boss->Call("ShootLaser", 20);
  EXPECT_NEAR(SecondsUntil([&] { return Player().Life() < lives; }), 3, 0.06);
  // A further second shows that the beam takes one life and not one for each moment of contact.
  hand.Wait(1);
  EXPECT_EQ(Player().Life(), lives - 1);
}

TEST_F(BossTest, HydraTakesItsGunsFromThePhaseOfEachVolley) {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  OpenWithoutFire();
  for (int life = 0; life < 2; ++life) {
    Spawn("bosses/hydra");
    boss->Call("ShootSkill4", 2);
    HitDownTo(boss->maxHP / 100 * 66);
    EXPECT_EQ(Volleys("sun", 3), Times{}) << "the first phase has no such skill";
    HitDownTo(boss->currentHP - 1);
    // The loop has kept its two-second beat through the silent phase: 3 s after the call plus 1.8
    // and 3.8 makes 4.8 and 6.8 s. One point below 66 percent is enough for the next volley to
    // fire, without a new call.
    EXPECT_EQ(Volleys("sun", 4), (Times{1.8, 3.8}));
    HitDownTo(0);
    hand.Wait(2);
  }
}

TEST_F(BossTest, AGrowingLineHurtsOnlyWhereItIsDrawn) {
  Open("Empty");
  auto cut = SceneObject::Make("cut");
  cut->Add<Line>()->local = true;
  auto edge = cut->Add<EdgeCollider>();
  auto line = cut->Add<GrowingLine>();
  line->Start(line->Grow({{0, 0}, {1, 0}, {2, 0}, {3, 0}}, 0.2f));
  hand.Wait(0.5);
  EXPECT_EQ(edge->points, (std::vector<Vec2>{{0, 0}, {1, 0}}));
  // Erasing does not stop the growing, and both run side by side. Points appear at 0.2, 0.4, 0.6
  // and 0.8 s, and the oldest go at 0.7 and 0.9 s, so at 0.95 s the last two are left. By 1.45 s
  // those are gone too, and the collider has to be off.
  line->Start(line->Erase(0.2f));
  hand.Wait(0.45);
  EXPECT_EQ(edge->points, (std::vector<Vec2>{{2, 0}, {3, 0}}));
  hand.Wait(0.5);
  EXPECT_FALSE(edge->enabled());
}

}  // namespace

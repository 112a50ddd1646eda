#include <cmath>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/draw/sprite_animation.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "engine/world/collider.h"
#include "engine/world/layers.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/clan_war_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/engine_item.h"
#include "game/player/craft/get_data_shop_to_main.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/craft/skill_button.h"
#include "game/player/craft_animations.h"
#include "game/player/match_craft.h"
#include "game/player/ships/aircraft.h"
#include "game/player/ships/aircraft_helper.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/config_tables.h"
#include "tests/game/player/ship_play.h"

namespace {

using Mode = GameContext::ModeGamePlay;

// ---- arrival and control

TEST_F(ShipTest, ArrivesFiresAndCallsTheNextWave) {
  Device::Take("sound");
  Open("Ship");
  std::vector<std::pair<const char*, double>> moments;
  double start = Time::Now() - 0.05;
  auto expect = [&](const char* what, double at, const std::function<bool()>& test) {
    EXPECT_TRUE(hand.WaitUntil(test, 5)) << what;
    EXPECT_NEAR(Time::Now() - start, at, 0.05) << what;
  };
  expect("arrival", 1.38, [] { return std::abs(Ship().position().y + 4.6f) < 0.001f; });
  EXPECT_TRUE(Ship().aircraftIsStopMove && Ship().IsProtected());
  expect("first shot", 2.88, [] { return ZelbBulletManager::Instance()->activeBulletCount() > 0; });
  EXPECT_FALSE(Ship().aircraftIsStopMove || Ship().IsProtected());
  EXPECT_EQ(Device::Take("sound player_shot").size(), 1);
  expect("next wave", 4.38,
         [] { return LevelManager::Instance() && Scenes::FindFirst<LevelManager>()->currentWave == 1; });
}

TEST_F(ShipTest, FollowsTheFingerAtAnyFrameRate) {
  for (float slider : {0.f, 1.f}) {
    for (int rate : {30, 60, 144}) {
      CacheGame::SetSpeedPlayer(slider);
      Arrive();
      Hand finger(engine, 1.0 / rate);
      Vec2 before = Ship().position();
      finger.Down("300,700");
      EXPECT_EQ(Ship().position(), before) << "it goes where the finger goes, not where it is";
      finger.MoveTo("360,760", 0.2);
      finger.Wait(0.1);
      Vec2 way = Ship().position() - before;
      float expected = 0.6f * (1 + 1.38f * slider);
      EXPECT_NEAR(way.x, expected, 0.02) << slider << " at " << rate;
      EXPECT_NEAR(way.y, expected, 0.02) << slider << " at " << rate;

      finger.Up();
      before = Ship().position();
      finger.Down("600,100");
      finger.Wait(0.1);
      EXPECT_EQ(Ship().position(), before) << "another finger elsewhere";
      finger.MoveTo("5000,100", 0.2);
      EXPECT_FLOAT_EQ(Ship().position().x, 3.39f) << "the edge of the play area";
      finger.Up();
    }
  }
}

TEST_F(ShipTest, FollowsOneFingerUntilItLeaves) {
  Arrive();
  Vec2 before = Ship().position();
  hand.Down("300,700");
  Input::Down(1, {100, 100});
  hand.Wait(0.1);
  Input::Move(1, {500, 100});
  hand.Wait(0.1);
  hand.Up();
  hand.Wait(0.1);
  EXPECT_EQ(Ship().position(), before) << "neither the second finger nor the change to it moves the ship";
  Input::Move(1, {560, 100});
  hand.Wait(0.1);
  EXPECT_NEAR(Ship().position().x, before.x + 0.6f, 0.01);
  Input::Cancel(1);
  hand.Wait(0.1);
}

// ---- hits

TEST_F(ShipTest, LosesItsLivesOneByOneAndTheGameOnce) {
  Arrive();
  int over = 0;
  LevelManager::Instance()->OnGameStateChange.Add(
      [&](GameStateType state) { over += state == GameStateType::GameOver; });
  for (int lives = 3; lives > 0; --lives) {
    EXPECT_EQ(Player().Life(), lives);
    EXPECT_EQ(over, 0);
    auto shot = Touch("EnemyBullet", "EnemyBullet"), enemy = Touch("Enemy", "Enemy");
    hand.Wait(0.1);
    EXPECT_EQ(Player().Life(), lives - 1) << "two at once cost one life, and what stays costs none while it blinks";
    EXPECT_EQ(Time::Scale(), lives > 1 ? 1 : 0.5f) << "the last one is lost slowly";
    shot->Destroy();
    enemy->Destroy();
    hand.Wait(2.7);
  }
  EXPECT_EQ(over, 1);
  Touch("Enemy", "Enemy");
  hand.Wait(3);
  EXPECT_EQ(over, 1);

  MainScene::Instance()->useRevival = true;
  Player().ChangeNumberLife(1);
  Player().Get<PlayerController>()->PlayerDie(false);
  EXPECT_EQ(Player().Life(), 1);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_FALSE(Ship().aircraftIsStopMove);
}

TEST_F(ShipTest, IsStillProtectedAfterAPause) {
  Arrive();
  Player().Get<PlayerController>()->PlayerDie(false);
  hand.Wait(1);
  MainScene::Instance()->gameStopping = true;
  hand.Wait(5);
  MainScene::Instance()->gameStopping = false;
  hand.Wait(1.5);
  EXPECT_TRUE(Ship().IsProtected());
  hand.Wait(0.2);
  EXPECT_FALSE(Ship().IsProtected());
}

TEST_F(ShipTest, IsSafeWhileAnyShieldIsUpAndOnceTheLevelIsOver) {
  Fly(AircraftTypeEnum::StarBomb, Rank::A, 0);
  Arrive();
  int lives = Player().Life();
  Ship().UseActiveSkill();
  hand.Wait(Ship().UsingSkillTime() - 1);
  Ship().ActiveShieldSuperArmor();
  Touch("Enemy", "Enemy");
  hand.Wait(4);
  EXPECT_EQ(Player().Life(), lives) << "the skill's shield has ended, the armour has not";
  MainScene::Instance()->gameFinished = true;
  hand.Wait(3);
  EXPECT_EQ(Player().Life(), lives) << "it still touches an enemy, but the level is over";
  MainScene::Instance()->gameFinished = false;
  hand.Wait(0.1);
  EXPECT_EQ(Player().Life(), lives - 1);
}

// ---- flight parameters

TEST_F(ShipTest, ModeAndSceneDecideTheCraft) {
  Fly(AircraftTypeEnum::MacBird, Rank::A, 20);
  CacheGame::SetSpaceShipTournament(int(AircraftTypeEnum::IceShard));
  CacheGame::SetSpaceShipUserSelectedExtraLevel(int(AircraftTypeEnum::BataFD));
  CacheGame::SetWingManLeftUserSelected(1);
  CacheGame::SetWingManRightUserSelected(0);
  CacheGame::numItemPowerUpUse = 1;
  CacheGame::numLifeUpUse = 1;
  using enum AircraftTypeEnum;
  struct {
    const char* scene;
    Mode mode;
    bool extra;
    AircraftTypeEnum ship;
    Rank rank;
    int level, left, right, lives;
  } cases[] = {
      // The lives include the rank's extra life (from A on), which matches refuse.
      {"Ship", Mode::Campaign, false, MacBird, Rank::A, 23, 1, 0, 5},
      {"Ship", Mode::Campaign, true, BataFD, Rank::C, 3, 1, 0, 4},
      {"Ship", Mode::pvp, true, MacBird, Rank::A, 20, 1, 0, 3},
      {"Ship", Mode::Tournament, false, IceShard, Rank::SSS, 210, 0, 0, 3},
      {"Ship", Mode::Events, false, MacBird, Rank::A, 23, 1, 7, 5},
      {"LevelTutorial5", Mode::Campaign, false, TwilightX, Rank::SS, 59, 5, 2, 1000},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(EnumText(each.mode) + " in " + each.scene);
    GameContext::modeGamePlay = each.mode;
    GameContext::levelCampaignMode = GameContext::LevelCampaignMode(each.extra);
    Open(each.scene);
    Loadout loadout = Loadout::ForThisLevel();
    EXPECT_EQ(int(loadout.left.type), each.left);
    EXPECT_EQ(int(loadout.right.type), each.right);
    EXPECT_EQ(Ship().AircraftType(), each.ship);
    EXPECT_EQ(Ship().Rank(), each.rank);
    EXPECT_EQ(Ship().mainWeaponPower.level, each.level);
    EXPECT_EQ(Ship().secondWeaponSpeed.level, each.level);
    EXPECT_EQ(Player().Life(), each.lives);
  }
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  CacheGame::numItemPowerUpUse = 0;
  CacheGame::numLifeUpUse = 0;
  CacheGame::SetWingManLeftUserSelected(0);
}

TEST_F(ShipTest, AnInvalidPartnerProfileIsCorrected) {
  Loadout loadout = Loadout::Of(R"({"selectedShip": 4, "selectedWing": 9, "selectedLeftWingman": 2,
                                    "listRankWingman": [1, 77], "listLevelWingmanNew": [0, -5]})");
  EXPECT_EQ(loadout.ship.type, AircraftTypeEnum::BataFD);
  EXPECT_EQ(loadout.ship.rank, Rank::C);
  EXPECT_EQ(loadout.wing.type, WingTypeEnum::None);
  EXPECT_EQ(loadout.left.type, WingmanTypeEnum::AutoGatlingGun);
  EXPECT_EQ(loadout.left.rank, Rank::SSS);
  EXPECT_EQ(loadout.left.level, 0);
  EXPECT_EQ(Loadout::Of("<html>").ship.type, AircraftTypeEnum::BataFD);
  EXPECT_EQ(Loadout::Of(R"({"selectedShip": 12, "listAirCraft": [1, 1, 0]})").ship.type, AircraftTypeEnum(2))
      << "a ship of a later version is replaced by the highest one unlocked";
}

TEST_F(ShipTest, RankZeroHasNoSkill) {
  Fly(AircraftTypeEnum::BataFD, Rank(0), 0);
  Arrive();
  EXPECT_EQ(Ship().powerGunActiveSkill(), 0);
  EXPECT_EQ(Ship().UsingSkillNumber(), 0);
}

TEST_F(ShipTest, TakesAlongWhatWasBoughtAndFound) {
  Fly(AircraftTypeEnum::TwilightX, Rank::C, 0);
  CacheGame::numItemPowerUpUse = 1;
  CacheGame::SetCurrentLvShopUpgrade("MainWeapon", "Power", 4);
  Store::SetInt("TrawingmanchoUser", 0);
  for (int kind : {2, 3, 4, 5}) CacheGame::SetWingManIsUnlocked(kind, kind == 2);
  Arrive();
  const auto& steps = ShopUpgradeConfig::Get("MainWeaponPowerValuePlane7").list_PriceValue;
  EXPECT_EQ(GetDataShopToMain::Instance()->mainWeaponPower, int(steps.at(std::min(size_t(8), steps.size() - 1))));
  CacheGame::numItemPowerUpUse = 0;

  auto engine = SceneObject::Make("engine", &Player().object())->Add<EngineItem>();
  hand.Wait(0.1);
  for (int i = 0; i < 2; ++i) engine->ChangeMainWeaponPowerPercent(0.1f);
  EXPECT_FLOAT_EQ(Ship().mainWeaponPower.percent, 1.3f) << "each bonus hands over the sum so far";

  CacheGame::SetWingManIsUnlocked(3, 1);
  Arrive();
  EXPECT_EQ(CacheGame::GetWingManIsUnlocked(4), 1);
  EXPECT_EQ(CacheGame::GetWingManIsUnlocked(5), 0) << "old wingmen bring new ones only once";
}

TEST(WeaponValueTest, FollowsLevelAndPercent) {
  WeaponValue::Sheet sheet;
  for (int level = 0; level <= 210; ++level)
    sheet[level] = {level, 99 + level, 2 + level / 42, 0, 10.f + float(level), 0};
  struct {
    int level;
    float percent;
    int power, bullets;
    float speed, speedOfNextLevel;
  } cases[] = {
      {0, 0, 99, 2, 10, 11}, {0, 0.35f, 133, 2, 13.5f, 11}, {100, 0.5f, 298, 4, 165, 111}, {250, 0, 309, 7, 220, 220}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.level);
    WeaponValue power(&ShipGunRow::mainweapon_power), bullets(&ShipGunRow::mainweapon_quantity),
        speed(&ShipGunRow::mainweapon_speed);
    for (WeaponValue* value : {&power, &bullets, &speed}) EXPECT_TRUE(value->Raise(each.level, sheet));
    power.ChangePercent(each.percent, sheet);
    speed.ChangePercent(each.percent, sheet);
    EXPECT_EQ(int(power), each.power);
    EXPECT_EQ(int(bullets), each.bullets);
    EXPECT_FLOAT_EQ(speed, each.speed);
    EXPECT_FALSE(speed.Raise(-1, sheet));
    EXPECT_TRUE(speed.Raise(1, sheet));
    EXPECT_FLOAT_EQ(speed, each.speedOfNextLevel) << "a new level drops the percentage";
  }
}

// ---- skills

TEST_F(ShipTest, EachSkillDoesWhatItsTextPromises) {
  using enum AircraftTypeEnum;
  struct {
    AircraftTypeEnum ship;
    bool slows;  // otherwise it raises a shield
  } cases[] = {{BataFD, true},     {SkyWraith, false}, {FuryOfAres, true}, {MacBird, true},
               {TwilightX, false}, {StarBomb, false},  {IceShard, true}};
  for (const auto& each : cases) {
    SCOPED_TRACE(NameOf(each.ship));
    Fly(each.ship, Rank::C, 0);
    Arrive();
    Player().Get<PlayerController>()->PlayerStopShoot();
    hand.Wait(1);
    auto target = MakeTarget(Ship().position() + Vec2{0, 4}, 0.6f);
    Ship().UseActiveSkill();
    hand.Wait(1.5);
    EXPECT_EQ(Time::Scale() < 0.5f, each.slows);
    EXPECT_EQ(Ship().IsProtected(), !each.slows);
    if (each.slows) EXPECT_FLOAT_EQ(Time::Scale() * MainScene::Instance()->clockPlayer->scale(), 1);
    hand.Wait(Ship().UsingSkillTime());
    EXPECT_GT(target->hits, 3);
    EXPECT_EQ(target->damage, target->hits * Ship().powerGunActiveSkill());
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(MainScene::Instance()->clockPlayer->scale(), 1);
    EXPECT_FALSE(Ship().IsProtected());
  }
}

TEST_F(ShipTest, TheSkillButtonSpendsOneUseAfterTheOther) {
  Open("Ship");
  auto tap = [](Hand& hand) { return hand.Tap("buttonSkill"), Ship().UsingSkillNumber(); };
  hand.Wait(4);
  EXPECT_EQ(tap(hand), 2) << "it opens after seven seconds";
  hand.Wait(3.5);
  EXPECT_EQ(tap(hand), 1);
  EXPECT_EQ(tap(hand), 1) << "it is playing";
  hand.Wait(Ship().UsingSkillTime() + 1);
  EXPECT_EQ(tap(hand), 1) << "it cools down";
  hand.Wait(Ship().UsingSkillCountdownTime());
  EXPECT_EQ(tap(hand), 0);
  hand.Wait(Ship().UsingSkillTime() + Ship().UsingSkillCountdownTime() + 1);
  EXPECT_EQ(tap(hand), 0) << "nothing is left";
}

TEST_F(ShipTest, ASkillTakenAlongIsReadyAtOnceAndThenCoolsDown) {
  CacheGame::numUsingSkill = 1;
  Arrive();
  CacheGame::numUsingSkill = 0;
  hand.Tap("buttonSkill");
  EXPECT_EQ(Ship().UsingSkillNumber(), 2);
  hand.Wait(Ship().UsingSkillTime() + 1);
  auto veil = Scenes::FindFirst<SkillButton>()->object().FindPart<UISprite>("sfadeCoolDown");
  EXPECT_GT(veil->fill(), 0.5f) << "it does not look ready while it is not";
}

TEST_F(ShipTest, SlowMotionNeverOutlivesItsShip) {
  Arrive();
  Ship().UseActiveSkill();
  hand.Wait(1);
  ASSERT_LT(Time::Scale(), 1);
  Player().usingAircraftBackup = true;
  Player().InitAircraftBackup(AircraftTypeEnum::TwilightX);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(MainScene::Instance()->clockPlayer->scale(), 1);
  EXPECT_EQ(Player().Life(), 1);
  hand.Wait(3);
  EXPECT_FALSE(Ship().IsProtected());
  EXPECT_GT(ZelbBulletManager::Instance()->activeBulletCount(), 0);
}

TEST_F(ShipTest, ARuneStrengthensTheSkillWhateverTheRankSetsLater) {
  GameContext::modeGamePlay = Mode::ClanWarBoss;
  CachePvp::runeClanWarUse = "intelligent";
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>();
  CachePvp::clanwarInfo->info = {.runeConfigs = {{"intelligent", 50}}};
  Arrive();
  EXPECT_EQ(Ship().powerGunActiveSkill(), AircraftSheet::Get(1).activevalue_rank_c * 3 / 2);
  CachePvp::runeClanWarUse = "unheard of";
  Arrive();
  EXPECT_FALSE(Ship().aircraftIsStopMove);
  CachePvp::runeClanWarUse.clear();
}

TEST_F(ShipTest, FasterFireWearsOff) {
  Arrive();
  auto delay = [] {
    return Ship().object().FindPart<ZelbShotCtrl>("mainWeaponZelbShotCtrl")->m_shotList[0].m_afterDelay;
  };
  float normal = delay();
  Ship().ChangeMainWeaponSpeedGunPercentTimer(0.4f, 1);
  Ship().ChangeMainWeaponSpeedGunPercentTimer(0.4f, 2);
  Ship().ChangeMainWeaponSpeedGunPercentTimer(0.4f, 9);  // more than the delay has left to lose
  EXPECT_FLOAT_EQ(delay(), normal * 0.2f);
  hand.Wait(1.5);
  EXPECT_FLOAT_EQ(delay(), normal * 0.6f);
  hand.Wait(1);
  EXPECT_FLOAT_EQ(delay(), normal);
}

// ---- beside the fight

TEST_F(ShipTest, FillsACaptureZoneByStayingInside) {
  Arrive();
  auto place = SceneObject::Make("place");
  place->SetLayer(LayerNumber("Zone"));
  place->Add<CircleCollider>()->radius = 1;
  auto sign = place->Add<UISprite>();
  place->Add<AircraftHelper>();
  auto stay = [&](Vec2 offset, double seconds) {
    place->SetPosition(Ship().position() + offset);
    hand.Wait(seconds);
    return sign->fill();
  };
  EXPECT_NEAR(stay({}, 2), 0.5f, 0.02);
  EXPECT_NEAR(stay({0, 5}, 1), 0.25f, 0.02);
  EXPECT_NEAR(stay({}, 2.9), 0.97f, 0.02);
  stay({}, 0.2);
  EXPECT_FALSE(place->active());
  EXPECT_EQ(sign->fill(), 0);
}

TEST_F(ShipTest, IdlesInMenus) {
  auto ship = SceneObject::Make("ship");
  auto sprite = ship->Add<Sprite>();
  ship->Add<SpriteAnimation>();
  ship->Add<AircraftAnimations>()->PlayAnimations(10, 6);
  EXPECT_EQ(sprite->picture.Get(), PictureName("aircraft10_e6_idle_0").Get());
}

// ---- two against two

TEST_F(ShipTest, ThePartnersShipFliesButDealsNoDamage) {
  GameContext::modeGamePlay = Mode::PVP2vs2;
  CachePvp::MyTeamate.data =
      R"({"selectedShip": 7, "listRankPlane": [1, 1, 1, 1, 1, 1, 5], "listLevelPlane": [0, 0, 0, 0, 0, 0, 50]})";
  int ready = 0, moved = 0;
  int readyListener = MatchCraft::OnReady.Add([&] { ++ready; });
  int movedListener = MatchCraft::OnMoved.Add([&](Vec2) { ++moved; });
  Arrive();
  EXPECT_EQ(ready, 1);
  PlayerInit& partner = *AllPlayerManager::Instance()->playerCoop;
  EXPECT_EQ(partner.Aircraft()->AircraftType(), AircraftTypeEnum::TwilightX);
  auto controller = partner.Get<PlayerController>();
  controller->PlayerCoOpMove(-2, 2);
  hand.Wait(0.1);
  controller->PlayerCoOpMove(NAN, 0);
  hand.Wait(0.1);
  EXPECT_EQ(partner.Aircraft()->position(), (Vec2{-2, 2}));
  auto target = MakeTarget({-2, 5}, 0.4f);
  hand.Wait(1);
  EXPECT_GT(target->hits, 0);
  EXPECT_EQ(target->damage, 0);
  hand.Drag("300,300", "320,300");
  EXPECT_GT(moved, 0);
  MatchCraft::OnReady.Remove(readyListener);
  MatchCraft::OnMoved.Remove(movedListener);

  hand.Wait(5);
  hand.Tap("buttonSkill");
  EXPECT_LT(Time::Scale(), 0.5f) << "the own skill slows the world, the partner's no longer does";
}

}  // namespace

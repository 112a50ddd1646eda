// What the ships' guns and skills really do to a boss. Bullets that burst or stay hit many times, so the numbers of
// the tables alone don't tell.
#include "engine/time/time.h"
#include "game/hangar/hangar_kind.h"
#include "game/levels/main_scene.h"
#include "game/player/support/wing.h"
#include "tests/game/player/ship_play.h"

namespace {

constexpr int kUsualLevel = 52;  // of rank S, in tools/balance/craft.py

class FirepowerTest : public ShipTest {
 protected:
  // Arrives with a ship that holds its fire, as far below a target as a ship is below a boss.
  void ArriveBelowBoss(CraftEntry ship) {
    Fly(AircraftTypeEnum(ship.type()), Rank::S, kUsualLevel);
    Arrive();
    HoldFire();
    boss_ = MakeTarget(Ship().position() + Vec2{0, 7}, 1.2f);
  }

  // The damage of something that begins now and runs for so many seconds.
  double DamageOf(void (Aircraft::*begin)(), double seconds) {
    boss_->damage = 0;
    (Ship().*begin)();
    hand.Wait(seconds);
    HoldFire();
    return boss_->damage;
  }

  // Waits until the last shots have landed.
  void HoldFire() {
    Ship().StopShootMainWeapon();
    Ship().StopShootSecondWeapon();
    hand.Wait(3);
  }

 private:
  Ref<Target> boss_;
};

TEST_F(FirepowerTest, SecondGunsAndSkillsKeepInProportionToTheMainGun) {
  constexpr double kSeconds = 10;
  for (CraftEntry ship : CraftEntry::All(Card::kAircraft)) {
    SCOPED_TRACE(ship.KeyName());
    ArriveBelowBoss(ship);
    double mainGun = DamageOf(&Aircraft::ShootMainWeapon, kSeconds);
    double secondGun = DamageOf(&Aircraft::ShootSecondWeapon, kSeconds);
    double skill = DamageOf(&Aircraft::UseActiveSkill, kSeconds);
    EXPECT_NEAR(mainGun / (12 * kSeconds * FirepowerOf(ship, kUsualLevel)), 1, 0.15) << "twelve volleys a second";
    EXPECT_NEAR(secondGun / mainGun, 0.2, 0.12);
    EXPECT_NEAR(skill / mainGun, 1, 0.3) << "twice as strong for five seconds";
  }
}

// In a long frame a bullet covers more than a small enemy, also while a skill slows the world.
TEST_F(FirepowerTest, ASlowPhoneHitsSmallEnemiesAsOften) {
  for (float pace : {1.f, 0.25f}) {
    int usual = 0;
    for (int rate : {60, 20, 30, 144}) {
      Fly(AircraftTypeEnum::ThunderBolt, Rank::S, kUsualLevel);
      Arrive();
      Time::SetScale(pace);
      MainScene::Instance()->clockPlayer->SetOwnScale(1 / pace);
      Ref<Target> enemy = MakeTarget(Ship().position() + Vec2{0.25f, 6}, 0.28f);
      Hand(engine, 1.0 / rate).Wait(5);
      if (!usual) usual = enemy->hits;
      EXPECT_NEAR(double(enemy->hits) / usual, 1, 0.05) << rate << " frames a second at the pace " << pace;
    }
  }
}

// Saws and shards stop on their way, and the birds of a wing take turns: at the same places and moments everywhere.
TEST_F(FirepowerTest, ASkillIsAsStrongOnASlowPhone) {
  struct Skill {
    AircraftTypeEnum ship;
    Vec2 target;
    float radius;
    void (*use)();
  };
  const Skill skills[] = {
      {AircraftTypeEnum::FuryOfAres, {0.4f, 5.5f}, 0.35f, [] { Ship().UseActiveSkill(); }},
      {AircraftTypeEnum::IceShard, {0, 7}, 1.2f, [] { Ship().UseActiveSkill(); }},
      {AircraftTypeEnum::BataFD, {0, 6}, 1.2f, [] { Player().Wing()->UseActiveSkill(); }},
  };
  Take(WingTypeEnum::WingOfRedemption, Rank::S, kUsualLevel);
  for (const Skill& skill : skills) {
    int usual = 0;
    for (int rate : {60, 20, 45, 144}) {
      Fly(skill.ship, Rank::S, kUsualLevel);
      Arrive();
      HoldFire();
      Ref<Target> enemy = MakeTarget(Ship().position() + skill.target, skill.radius);
      skill.use();
      Hand(engine, 1.0 / rate).Wait(12);
      if (!usual) usual = enemy->damage;
      EXPECT_NEAR(double(enemy->damage) / usual, 1, 0.1) << int(skill.ship) << " at " << rate << " frames a second";
    }
  }
}

}  // namespace

// Plays against every kind of enemy, as tests/content/levels/Cast.txt brings it in.
#include "tools/cast.h"

#include <set>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/device/device.h"
#include "engine/draw/beam.h"
#include "engine/world/layers.h"
#include "game/enemies/enemy_change_gun.h"
#include "game/enemies/enemy_collision.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "tests/dodger.h"
#include "tests/play.h"

namespace {

class Cast : public Play {
 public:
  // A level with nothing but the ship, which has lives to spare.
  PlayerInit& OpenDuel() {
    Open("Duel");
    hand.Wait(5);
    AllPlayerManager::LocalPlayer()->ChangeNumberLife(50);
    return *AllPlayerManager::LocalPlayer();
  }

  bool HitsAShipThatStandsAt(CastMember member, Vec2 place) {
    PlayerInit& player = OpenDuel();
    player.Aircraft()->SetPosition(place);
    int lives = player.Life();
    member.Enter(hand);
    return hand.WaitUntil([&] { return player.Life() < lives; }, 20);
  }
};

CastMember Unbeatable(CastMember member) {
  member.group.endure = 1000;
  return member;
}

bool IsHazard(const BaseEnemy& enemy) { return enemy.object().tag() == "Hazzard"; }

TEST_F(Cast, HoldsEveryKind) {
  std::set<std::string> named, drawn;
  for (const CastMember& member : CastMember::All()) named.insert(member.group.enemy);
  for (const std::string& name : Content::List("templates", ".json")) {
    auto enemy = name.starts_with("enemies/") ? Template(name).Example()->Get<BaseEnemy>() : nullptr;
    if (enemy && !enemy->ID.empty()) drawn.insert(name);
  }
  EXPECT_EQ(named, drawn);
}

TEST_F(Cast, CanHurtTheShip) {
  constexpr Vec2 kPlaces[] = {{0, -4}, {2, -3}, {-1, -1}, {1, 0}, {-2.6f, -2}};
  for (const CastMember& member : CastMember::All()) {
    auto hits = [&](Vec2 place) { return HitsAShipThatStandsAt(Unbeatable(member), place); };
    EXPECT_TRUE(std::ranges::any_of(kPlaces, hits)) << member.name;
  }
}

// The ripper catches whoever lets it come near: the answer to it is to shoot it first.
TEST_F(Cast, CanBeDodged) {
  for (CastMember member : CastMember::All()) {
    PlayerInit& player = OpenDuel();
    if (member.name != "ripper") member = Unbeatable(member);
    member.Enter(hand);
    EXPECT_EQ(Dodger(hand, player).Play(22), 0) << member.name;
  }
}

// Where a hunter aims: at a part with hit points of its own that lies open, or else at the enemy.
float WeakSpot(const BaseEnemy& enemy) {
  for (auto& part : enemy.object().GetAll<EnemyPartCollision>()) {
    if (part->Get<Collider>()->enabled() && std::abs(part->position().y - enemy.position().y) < 0.1f) {
      return part->position().x;
    }
  }
  return enemy.position().x;
}

// By the first ship as it comes, with no upgrade, before the enemy has left.
TEST_F(Cast, CanBeBeatenUnlessItIsAHazard) {
  for (CastMember member : CastMember::All()) {
    PlayerInit& player = OpenDuel();
    player.Aircraft()->Get<Collider>()->SetEnabled(false);
    Ref<BaseEnemy> enemy = member.Enter(hand);
    for (int frame = 0; frame < 60 * 40 && enemy->isActive(); ++frame) {
      player.Aircraft()->SetPosition({WeakSpot(*enemy), std::clamp(enemy->position().y - 2.5f, -5.8f, 2.f)});
      hand.Wait(1 / 60.0);
    }
    EXPECT_FALSE(enemy->isActive()) << member.name;
    EXPECT_EQ(LevelManager::enemyKilled[enemy->ID], IsHazard(*enemy) ? 0 : 1) << member.name;
  }
}

TEST_F(Cast, AMixedLevelIsWon) {
  Open("Parade");
  hand.Wait(5);
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  player.ChangeNumberLife(50);
  bool won = false;
  LevelManagerCore::Instance()->OnGameStateChange.Add(
      [&](GameStateType state) { won = state == GameStateType::Victory; });
  Dodger dodger(hand, player);
  for (int second = 0; second < 150 && !won; ++second) dodger.Play(1);
  EXPECT_TRUE(won);
}

// Otherwise one that got away would hold its wave for ever.
TEST_F(Cast, EndsInTheDeadZoneAndLeavesNoBullets) {
  Open("Field");
  for (CastMember member : CastMember::All()) {
    Ref<BaseEnemy> enemy = member.Enter(hand);
    hand.WaitUntil([&] { return !enemy->isActive(); }, 7);
    enemy->pathMover()->Stop();
    auto isGone = [&] {
      if (enemy->isActive()) enemy->SetPosition({0, -10});
      return !enemy->isActive();
    };
    EXPECT_TRUE(hand.WaitUntil(isGone, 0.5)) << member.name;
    auto noBullets = [] { return ZelbBulletManager::Instance()->activeBulletCount() == 0; };
    EXPECT_TRUE(hand.WaitUntil(noBullets, 15)) << member.name;
  }
}

// With nobody to shoot it, an enemy flies off the screen or stays on it; outside it begins no attack.
TEST_F(Cast, DoesNotAttackFromOutsideTheScreen) {
  Open("Field");
  for (CastMember member : CastMember::All()) {
    if (member.name == "twins") continue;  // its satellites stay on the screen to the end
    Ref<BaseEnemy> enemy = member.Enter(hand);
    bool hasEntered = false;
    for (int moment = 0; moment < 700 && enemy->isActive(); ++moment) {
      Device::Take();
      hand.Wait(0.1);
      bool isFarOutside = std::abs(enemy->position().y) > 12;
      hasEntered |= std::abs(enemy->position().y) < 6;
      if (hasEntered && isFarOutside) EXPECT_EQ(Device::Take("sound foe_"), std::vector<std::string>()) << member.name;
    }
    if (enemy->isActive()) enemy->Die(EnemyKilledBy::DeadZone);
  }
}

TEST_F(Cast, MakesSoundsThatExist) {
  std::set<std::string> known;
  for (const Json& role : (*Content::ReadJson("sounds/sounds.json"))["roles"].Items()) {
    for (const Json& sound : role["sounds"].Items()) known.insert("sound " + sound.Text());
  }
  Open("Field");
  for (CastMember member : CastMember::All()) {
    Device::Take();
    Ref<BaseEnemy> enemy = member.Enter(hand);
    hand.Wait(9);
    if (enemy->isActive()) enemy->Die(EnemyKilledBy::Player);
    auto heard = Device::Take("sound ");
    bool isSilentUntilShot = member.name == "mule";
    EXPECT_TRUE(isSilentUntilShot || !heard.empty()) << member.name;
    for (const std::string& sound : heard) EXPECT_TRUE(known.contains(sound)) << member.name << ": " << sound;
  }
}

// What can be seen of an enemy and what can be touched: its active parts, their places, their colliders and beams.
std::string Snapshot(const SceneObject& object) {
  auto collider = object.Get<Collider>();
  auto beam = object.Get<LaserBeam>();
  std::string text = object.name().str() + (beam && beam->on() ? "!" : "");
  if (collider && collider->enabled()) {
    text += '@' + std::to_string(std::lround(object.position().x * 10)) + ',' +
            std::to_string(std::lround(object.position().y * 10));
  }
  for (SceneObject* child : object.children()) text += child->active() ? ' ' + Snapshot(*child) : "";
  return text;
}

// Each life is cut short at another moment of its attack, and by another cause.
TEST_F(Cast, IsTheSameInEachLife) {
  struct Life {
    int halfSeconds;
    EnemyKilledBy end;
  };
  constexpr Life kLives[] = {{16, EnemyKilledBy::Player},
                             {7, EnemyKilledBy::DeadZone},
                             {10, EnemyKilledBy::Player},
                             {13, EnemyKilledBy::DeadZone},
                             {16, EnemyKilledBy::Player}};
  for (CastMember member : CastMember::All()) {
    Open("Field");
    std::vector<std::string> first;
    for (const Life& life : kLives) {
      hand.Wait(0.1);
      Random::Seed(7);
      Ref<BaseEnemy> enemy = member.Enter(hand);
      bool choosesGuns = bool(enemy->Get<EnemyChangeGun>());  // its choice goes on from life to life
      for (int moment = 0; moment < life.halfSeconds && enemy->isActive(); ++moment) {
        hand.Wait(0.5);
        int bullets = choosesGuns ? 0 : ZelbBulletManager::Instance()->activeBulletCount();
        std::string seen = enemy->isActive() ? Snapshot(enemy->object()) + (bullets ? " fires" : "") : "gone";
        if (&life == kLives) first.push_back(seen);
        EXPECT_EQ(seen, first.at(size_t(moment))) << member.name << " after " << moment + 1 << " half seconds";
        if (seen != first[size_t(moment)]) break;
      }
      if (enemy->isActive()) enemy->Die(life.end);
      ZelbObjectPool::Instance()->ReleaseAllBullet();
    }
  }
}

}  // namespace

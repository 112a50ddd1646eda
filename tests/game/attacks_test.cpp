// Lets every aimed or homing attack of every enemy and boss meet a ship that rests, and names those that never hit it.
// A new kind of enemy joins with its line in tests/content/levels/Cast.txt, a new boss with its template.
#include <functional>
#include <map>
#include <set>

#include "engine/data/content.h"
#include "engine/draw/beam.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/bosses/boss_action.h"
#include "game/enemies/missiles/seeker.h"
#include "game/enemies/patterns/zelb_patterns.h"
#include "game/levels/waves/recipe.h"
#include "game/player/ships/aircraft.h"
#include "tests/game/fight_play.h"
#include "tools/campaign.h"
#include "tools/cast.h"

namespace {

constexpr float kFrame = 1 / 30.f;
// Where the ship rests, in one fight after the other.
constexpr Vec2 kPlaces[] = {{0, -4}, {2.4f, -3.4f}, {-2.4f, -4.6f}, {1.4f, -2.8f}, {-1.4f, -5.2f}};

// On the ship's object: passes on what touches it.
class TouchListener : public Behaviour {
 public:
  std::function<void(Collider&)> onTouch;
  void OnContact(Collider& other) override { onTouch(other); }
};
COMPONENT(TouchListener)

// The aimed and homing shots and the beams of some fights, by the names of their guns, or of the missiles. A beam
// arrives where it crosses any of the places.
class AimedAttacks {
 public:
  void Watch(SceneObject& ship) {
    ship.GetOrAdd<TouchListener>()->onTouch = [this](Collider& other) { NoteTouch(other); };
  }
  // Call it in each frame.
  void Look() {
    for (auto& bullet : Scenes::FindAll<ZelbBullet>()) {
      if (std::string name = NameOf(*bullet); !name.empty())
        flights_[bullet.Get()] = {name, bullet->position()}, fired_.insert(name);
    }
    for (auto& beam : Scenes::FindAll<LaserBeam>()) {
      if (!beam->on() || std::ranges::count(beam->layers, "Player") == 0) continue;
      const std::string name = beam->object().name().str();
      fired_.insert(name);
      if (std::ranges::any_of(kPlaces, [&](Vec2 place) { return Crosses(*beam, place); })) arrived_.insert(name);
    }
  }
  std::set<std::string> NeverArrived() const {
    std::set<std::string> missing;
    std::ranges::set_difference(fired_, arrived_, std::inserter(missing, missing.end()));
    return missing;
  }

 private:
  struct Flight {
    std::string name;
    Vec2 at;  // at the last look
  };

  static bool Crosses(const LaserBeam& beam, Vec2 place) {
    constexpr float kReach = 0.2f;
    const Vec2 to = place - beam.position(), way = beam.Way();
    return Dot(to, way) > 0 && std::abs(to.x * way.y - to.y * way.x) < kReach;
  }
  // Empty for a shot that neither aims nor homes.
  static std::string NameOf(const ZelbBullet& bullet) {
    if (bullet.Get<Seeker>()) return bullet.object().name() == "homing" ? "" : bullet.object().name().str();
    auto gun = bullet.parentShot();
    bool aims = gun && (gun->lockOnShot() || dynamic_cast<ZelbHomingShot*>(gun.Get()));
    return aims ? gun->object().name().str() : "";
  }
  // A blast or a cloud counts for the missile that ended there.
  void NoteTouch(const Collider& other) {
    constexpr float kNear = 0.2f;
    if (auto bullet = other.object().GetInParents<ZelbBullet>()) return void(arrived_.insert(NameOf(*bullet)));
    for (const auto& [bullet, flight] : flights_) {
      if (Distance(flight.at, other.position()) < kNear) arrived_.insert(flight.name);
    }
  }

  std::map<const ZelbBullet*, Flight> flights_;
  std::set<std::string> fired_, arrived_;
};

// "Alone reaper": a level with nothing but that boss.
constexpr std::string_view kAlone = "Alone ";
const bool bossesAlone =
    Scenes::AddMaker({[](const std::string& name) { return name.starts_with(kAlone); },
                      [](const std::string& name) {
                        return Recipe::Read(name, "wave\n  boss " + name.substr(kAlone.size()) + '\n').Scene();
                      }});

class AttackTest : public FightPlay {
 protected:
  // The ship holds its fire and can't be hurt.
  void Rest(Vec2 place, double seconds, AimedAttacks& attacks) {
    SceneObject& ship = Player().Aircraft()->object();
    HoldFire();
    attacks.Watch(ship);
    for (double end = Time::Now() + seconds; Time::Now() < end;) {
      ship.Get<Aircraft>()->aircraftIsReloading = true;
      ship.SetPosition(place);
      engine.Frame(kFrame);
      attacks.Look();
    }
  }
};

// The lines that bring this kind: that of the cast, then those of the levels.
std::vector<CastMember> LinesOf(const CastMember& member) {
  static const std::vector<Recipe> levels = [] {
    std::vector<Recipe> all;
    for (int world = 1; world <= Campaign::kWorlds; ++world)
      for (const std::string& level : Campaign::LevelsOf(world)) all.push_back(Recipe::Of(level));
    return all;
  }();
  std::vector<CastMember> lines{member};
  for (const Recipe& level : levels) {
    for (const Recipe::Wave& wave : level.waves) {
      for (const Recipe::Group& group : wave.groups) {
        if (group.enemy == member.group.enemy) lines.emplace_back().group = group, lines.back().group.after = 0;
      }
    }
  }
  return lines;
}

TEST_F(AttackTest, OfEnemiesMeetAShipThatRests) {
  for (const CastMember& member : CastMember::All()) {
    AimedAttacks attacks;
    for (CastMember& line : LinesOf(member)) {
      line.group.endure = 1000;
      for (Vec2 place : kPlaces) {
        Open("Duel");
        hand.Wait(5);
        CastMember(line).Enter(hand);
        Rest(place, 24, attacks);
        if (attacks.NeverArrived().empty()) break;
      }
      if (attacks.NeverArrived().empty()) break;
    }
    for (const std::string& attack : attacks.NeverArrived()) ADD_FAILURE() << member.name << ": " << attack;
  }
}

TEST_F(AttackTest, OfBossesMeetAShipThatRests) {
  for (const std::string& name : Content::List("templates/bosses", ".json")) {
    if (name.find('/') != std::string::npos) continue;  // a part of a boss
    AimedAttacks attacks;
    for (Vec2 place : kPlaces) {
      Open(std::string(kAlone) + name);
      hand.Wait(4.5);
      auto boss = Scenes::FindFirst<BossAction>();
      for (int percent : {100, 60, 25}) {
        boss->enemyCollisionBase->TakeDamage(boss->currentHP - boss->maxHP / 100 * percent, false);
        Rest(place, 40, attacks);
      }
      if (attacks.NeverArrived().empty()) break;
    }
    for (const std::string& attack : attacks.NeverArrived()) ADD_FAILURE() << name << ": " << attack;
  }
}

}  // namespace

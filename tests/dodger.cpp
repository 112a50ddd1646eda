#include "tests/dodger.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/draw/beam.h"
#include "engine/draw/line.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/world/layers.h"
#include "game/bosses/boss_action.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/item_controller.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/enemies/patterns/zelb_patterns.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"

namespace {

constexpr double kFrame = 1 / 60.0;
constexpr float kHalfWidth = 3.3f, kLowest = -5.8f, kHighest = 3, kTop = 6.4f, kHome = -4;
constexpr float kShip = 0.14f;  // its radius
constexpr float kSway = 0.15f;  // of a weaving bullet
// Only danger is worth a stroke faster than this.
constexpr float kCalmSpeed = 3.5f;
// A flashed warning is remembered for so many seconds, in the last of which its strike is expected.
constexpr double kMemory = 2.3, kStrikeWindow = 1.2;

Vec2 Within(Vec2 place) {
  return {std::clamp(place.x, -kHalfWidth, kHalfWidth), std::clamp(place.y, kLowest, kHighest)};
}

// The risk of flying this way: hits count fully and near misses a little, and both count more the sooner they come.
// A player knows their own scatter, and leaves room for it.
float Risk(Vec2 from, Vec2 way, float scatter, const auto& dangers) {
  float risk = 0;
  for (float time = 0.05f; time < 0.8f; time += 0.05f) {
    Vec2 place = Within(from + way * std::min(time, 0.4f));
    float room = scatter * Distance(from, place);
    for (const auto& each : dangers) {
      float gap = each.GapTo(place, time) - room;
      if (gap >= 0.3f) continue;
      risk += each.isWarning ? (0.3f - gap) * 30 * time : (gap < 0.05f ? 100 : (0.3f - gap) * 10) * (1 - time);
    }
  }
  return risk;
}

bool IsWarning(const Line& line) {
  return line.isActive() && line.points.size() >= 2 &&
         (line.picture.str() == "beam_aim" || line.object().name() == "wedge");
}

// The thin curve along which a cut is being traced. Unlike a warning it can't be crossed: it hurts within a second.
bool IsGuide(const Line& line) { return line.isActive() && line.object().name() == "guide"; }

// Below a boss or the newest enemy high up, else below the newest one in the upper half.
float ColumnToShoot(float present) {
  const BaseEnemy *high = nullptr, *lower = nullptr;
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    Vec2 at = enemy.position();
    bool inReach = enemy.object().tag() != "Hazzard" && at.y > 0 && at.y < kTop && std::abs(at.x) < 3.6f;
    if (enemy.Get<BossAction>() || (inReach && at.y > kHighest)) high = &enemy;
    if (inReach) lower = &enemy;
  }
  return high || lower ? Dodger::ColumnToHit(high ? *high : *lower, present) : present;
}

// Where the lowest pick-up falls that is about to pass the ship. Coins come by themselves, and are not worth a detour.
std::optional<float> ColumnToCollect(Vec2 ship) {
  constexpr float kAhead = 3.5f;
  std::optional<Vec2> lowest;
  for (auto& item : Scenes::FindAll<ItemController>()) {
    Vec2 at = item->position();
    bool inReach = at.y > ship.y - kShip && at.y < ship.y + kAhead && std::abs(at.x) < kHalfWidth;
    if (item->typeItem_Coin == ItemController::TypeItem::Item && inReach && (!lowest || at.y < lowest->y)) lowest = at;
  }
  return lowest ? std::optional(lowest->x) : std::nullopt;
}

}  // namespace

float Dodger::ColumnToHit(const BaseEnemy& enemy, float present) {
  std::vector<Ref<SceneObject>> parts = Scenes::FindAllWithTag("Boss3_Shield_Core");
  for (auto& part : enemy.object().GetAll<EnemyPartCollision>()) parts.push_back(&part->object());
  float column = INFINITY;
  for (auto& part : parts) {
    float x = part->position().x;
    if (part->Get<Collider>()->enabled() && std::abs(x - present) < std::abs(column - present)) column = x;
  }
  return column != INFINITY ? column : enemy.position().x;
}

float Dodger::Danger::GapTo(Vec2 place, float inSeconds) const {
  Vec2 start = at + velocity * inSeconds, line = along + alongVelocity * inSeconds;
  float share = line == Vec2{} ? 0 : std::clamp(Dot(place - start, line) / line.SquaredLength(), 0.f, 1.f);
  return Distance(place, start + line * share) - radius - widening * share;
}

Dodger::Danger Dodger::Tracked(const Behaviour& thing, Danger danger) {
  if (auto before = seenBefore_.find(&thing); before != seenBefore_.end()) {
    danger.velocity = (danger.at - before->second.at) / float(limits_.interval);
    danger.alongVelocity = (danger.along - before->second.along) / float(limits_.interval);
  }
  return seen_[&thing] = danger;
}

// Assumes that bullets fly straight, and that everything else keeps its velocity since the last look.
std::vector<Dodger::Danger> Dodger::DangersInSight() {
  const int bullets = LayerNumber("EnemyBullet"), enemies = LayerNumber("Enemy");
  seenBefore_ = std::exchange(seen_, {});
  placesBefore_ = std::exchange(places_, {});
  std::vector<Danger> dangers;
  for (auto& each : Contacts::Overlapping({{-4, -7}, {4, 7}}, 1u << bullets | 1u << enemies)) {
    Danger danger{each->position(), {0, -2}, each->radius * std::abs(each->object().scale().x) + kShip};
    if (auto box = each->Get<BoxCollider>()) danger.radius += (box->size * each->object().scale()).Length() / 2;
    if (auto edge = each->Get<EdgeCollider>(); edge && edge->points.size() == 2) {
      danger.at = each->object().world().Point(edge->points[0]);
      danger.along = each->object().world().Point(edge->points[1]) - danger.at;
      danger.velocity = {};
    }
    if (auto edge = each->Get<EdgeCollider>(); edge && edge->points.size() > 2) {
      const Transform& now = places_[&*each] = each->object().world();
      auto before = placesBefore_.find(&*each);
      AddCurve(dangers, now, before == placesBefore_.end() ? now : before->second, edge->points, danger.radius);
      danger.at = each->object().world().Point(edge->points.back());  // the tip of a curve that grows
    }
    danger = Tracked(*each, danger);
    auto bullet = each->object().GetInParents<ZelbBullet>();
    if (bullet && bullet->shooting() && bullet->m_speed > 0.1f) {
      // Who acts late must go by a weaving bullet's course, not by where it heads just now.
      bool byCourse = limits_.reaction > 0 && dynamic_cast<ZelbSinWaveBulletNwayShot*>(bullet->parentShot().Get());
      Vec2 heading = byCourse ? UpAt(bullet->m_angle) : bullet->object().up();
      danger.velocity = heading * bullet->m_speed * Time::Scale();  // skills slow the world
      if (byCourse) danger.radius += kSway;
    }
    dangers.push_back(danger);
  }
  AddLines(dangers);
  return dangers;
}

void Dodger::AddCurve(std::vector<Danger>& dangers, const Transform& now, const Transform& before,
                      const std::vector<Vec2>& points, float radius) const {
  constexpr size_t kStep = 6;  // points to a straight piece
  auto velocityOf = [&](Vec2 point) { return (now.Point(point) - before.Point(point)) / float(limits_.interval); };
  for (size_t i = 0; i + 1 < points.size(); i += kStep) {
    Vec2 from = points[i], to = points[std::min(i + kStep, points.size() - 1)];
    dangers.push_back({now.Point(from), velocityOf(from), radius, now.Point(to) - now.Point(from),
                       velocityOf(to) - velocityOf(from)});
  }
}

void Dodger::AddLines(std::vector<Danger>& dangers) {
  constexpr float kMargin = kShip + 0.1f;
  for (auto& beam : Scenes::FindAll<LaserBeam>()) {
    if (!beam->on() || !beam->isActive() || std::ranges::count(beam->layers, "Player") == 0) continue;
    dangers.push_back(Tracked(*beam, {beam->position(), {}, kMargin, beam->Way() * beam->length}));
  }
  for (auto& line : Scenes::FindAll<Line>()) {
    const Transform& place = line->object().world();
    if (IsGuide(*line)) AddCurve(dangers, place, place, line->points, kMargin + 0.1f);
    if (!IsWarning(*line) || !line->local) continue;
    Vec2 from = line->object().world().Point(line->points[0]), to = line->object().world().Point(line->points.back());
    float breadth = line->picture ? 0 : line->width.At(0) / 2;  // of an area that begins broad, such as a sea of fire
    dangers.push_back(Tracked(
        *line, {from, {}, 2 * kMargin + breadth, to - from, {}, true, (line->width.At(1) - line->width.At(0)) / 2}));
  }
  std::erase_if(remembered_, [this](const Remembered& each) { return each.until < time_; });
  for (Remembered& each : remembered_) {
    each.danger.isWarning = each.until - time_ > kStrikeWindow;
    dangers.push_back(each.danger);
  }
}

// A warning that lies fixed in the world may only flash, well before its strike.
void Dodger::RememberFlashedWarnings() {
  for (auto& line : Scenes::FindAll<Line>()) {
    if (!IsWarning(*line) || line->local) continue;
    remembered_.push_back(
        {{line->points[0], {}, kShip, line->points.back() - line->points[0], {}, true}, time_ + kMemory});
  }
}

Vec2 Dodger::Blurred(Vec2 exact, float share) {
  std::normal_distribution<float> error;
  return exact + Vec2{error(luck_), error(luck_)} * (share * exact.Length());
}

Dodger::Sight Dodger::Look() {
  Vec2 ship = player_.Aircraft()->position();
  std::vector<Danger> dangers = DangersInSight();
  auto isLow = [](const Danger& each) { return std::min(each.at.y, each.at.y + each.along.y) < 0; };
  if (std::ranges::any_of(dangers, isLow)) lastDanger_ = time_;
  for (Danger& each : dangers) {
    each.velocity = Blurred(each.velocity, limits_.misjudging);
    each.at += each.velocity * float(limits_.reaction);
    each.radius += each.velocity.Length() * limits_.misjudging * float(limits_.reaction);  // room for its doubt
    each.along += each.alongVelocity * float(limits_.reaction);
  }
  if (std::ssize(dangers) > limits_.attention) {
    constexpr float kSoon = 0.3f;  // seconds; what has passed the ship is no threat
    auto small = std::ranges::partition(dangers, [](const Danger& each) { return each.along != Vec2{}; });
    std::ranges::sort(small, {}, [&](const Danger& each) { return each.GapTo(ship, kSoon); });
    if (std::ssize(small) > limits_.attention) dangers.erase(small.begin() + limits_.attention, dangers.end());
  }
  return {std::move(dangers), ColumnToCollect(ship).value_or(ColumnToShoot(ship.x))};
}

Vec2 Dodger::Choose(const Sight& sight) const {
  Vec2 from = player_.Aircraft()->position(), home{sight.column, kHome};
  Vec2 best;
  float least = INFINITY;
  for (float speed : {0.f, 1.5f, kCalmSpeed, limits_.topSpeed}) {
    for (int direction = 0; direction < 8; ++direction) {
      Vec2 way = Vec2{std::cos(float(direction) * 0.785f), std::sin(float(direction) * 0.785f)} * speed;
      Vec2 away = from + way * 0.4f - home;
      float cost = Risk(from, way, limits_.scatter, sight.dangers) + std::abs(away.x) * 0.6f + std::abs(away.y) * 0.8f +
                   (speed - std::min(speed, kCalmSpeed));
      if (cost < least) least = cost, best = way;
    }
  }
  return best;
}

void Dodger::TakeShip(int level) {
  constexpr int kLevelsOfRank = 30;
  TakeShip({.ship = {.rank = std::max(level - 1, 0) / kLevelsOfRank + 1, .level = level}});
}

void Dodger::TakeShip(const LevelBalance& balance) {
  auto take = [](CraftEntry::Kind kind, const LevelBalance::Craft& wanted, WingmanPosType place) {
    CraftEntry craft(kind, wanted.type);
    craft.SetRank(Rank(wanted.rank));
    craft.SetLevel(wanted.level);
    craft.Equip(place);
  };
  CacheGame::SetSpeedPlayer(0);
  CacheGame::SetSpaceShipUserSelectedExtraLevel(balance.ship.type);
  take(Card::kAircraft, balance.ship, WingmanPosType::None);
  for (int place = 0; const LevelBalance::Craft& wingman : balance.wingmen)
    take(Card::kWingman, wingman, WingmanPosType(place++));
}

int Dodger::Play(double seconds) {
  int lives = player_.Life();
  const long frames = std::lround(limits_.interval / kFrame), lag = std::lround(limits_.reaction / kFrame);
  for (double time = 0; time < seconds; time += limits_.interval) {
    Vec2 way;
    for (int frame = 0; frame < frames; ++frame, time_ += kFrame * Time::Scale()) {
      if ((frame + lag) % frames == 0) sights_.push_back(Look());
      if (frame == 0 && std::ssize(sights_) > lag / frames) {
        way = Blurred(Choose(sights_.front()), limits_.scatter);
        sights_.pop_front();
      }
      if (frame % 9 == 0) RememberFlashedWarnings();
      auto& ship = player_.Aircraft()->object();
      ship.SetPosition(Within(ship.position() + way * float(kFrame)));
      hand_.Wait(kFrame);
    }
  }
  return lives - player_.Life();
}

#include "game/map/level_pos_manager.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/preload.h"
#include "engine/object/messages.h"
#include "game/locale/language_change.h"
#include "game/map/difficulty.h"
#include "game/map/map_friends.h"
#include "game/map/map_messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"

COMPONENT(LevelPosManager)

namespace {

constexpr int32_t kPageLevels = 2 * GameContext::LEVELS_OF_WORLD;
constexpr float kWorldHeight = LevelPosManager::DELTA_Y / 2;

// A cubic curve from `from` to `to`, relative to `to`, that joins its neighbours smoothly.
std::vector<Vec2> RouteBetween(Vec2 before, Vec2 from, Vec2 to, Vec2 after) {
  constexpr int kSteps = 20;
  Vec2 leaving = from + (to - before) / 4, arriving = to - (after - from) / 4;
  std::vector<Vec2> points;
  for (int step = 0; step <= kSteps; ++step) {
    float t = float(step) / kSteps;
    Vec2 middle = Lerp(leaving, arriving, t);
    points.push_back(Lerp(Lerp(Lerp(from, leaving, t), middle, t), Lerp(middle, Lerp(arriving, to, t), t), t) - to);
  }
  return points;
}

}  // namespace

// Levels below 1 and above the last have a place too, so that the route can bend towards them.
Vec2 LevelPosManager::PlaceOf(int32_t level) const {
  int32_t fromPageBelow = level - 1 + kPageLevels, page = fromPageBelow / kPageLevels - 1;
  return initLocalPos.at(size_t(fromPageBelow % kPageLevels)) + Vec2{0, float(page) * DELTA_Y};
}

Ref<LevelNode> LevelPosManager::NodeOf(int32_t level) const { return listLevelNode[size_t((level - 1) % kPageLevels)]; }

// ---- laying out

void LevelPosManager::OnFirstFrame() {
  LayRoute();
  ReloadScrollview();
  Messages::Listen(EventName::OnChangeDifficultMode, this, &LevelPosManager::ReloadScrollview);
  Messages::Listen(EventName::OnSelectDeviceItemChange, this,
                   [this] { ship->SetPicture(CraftEntry::Equipped(Card::kAircraft).Picture()); });
  Messages::Listen(EventName::OnLanguageChange, this, [this] { PlaceNodes(true); });
}

void LevelPosManager::LayRoute() {
  for (Ref<LevelNode>& node : listLevelNode) initLocalPos.push_back(node->object().localPosition());
  for (int32_t level = 1; level <= kPageLevels; ++level)
    NodeOf(level)->SetRoute(RouteBetween(PlaceOf(level - 2), PlaceOf(level - 1), PlaceOf(level), PlaceOf(level + 1)));
  endNode->SetLocalPosition(endNode->localPosition() + PlaceOf(GameContext::TOTAL_LEVEL));
}

void LevelPosManager::ReloadScrollview() {
  int32_t highest = Difficulty::Chosen().HighestOpen();
  PlaceShip(highest);

  Ref<ScrollView> scrollview = Get<ScrollView>();
  Rect content = scrollview->bounds();
  float window = scrollview->Area().Size().y, target = PlaceOf(std::min(highest, GameContext::TOTAL_LEVEL)).y;
  float fromTop = (content.high.y - window / 2 - target) / (content.Size().y - window);
  scrollview->SetDragAmount({0, std::clamp(fromTop, 0.f, 1.f)});
  lastY = Centre();

  PlaceNodes(true);
  for (size_t i = 0; i < parallaxPlanets.size(); ++i) {
    parallaxPlanets[i]->ResetPosition();
    ChoosePlanet(i);
  }
  MoveBackground(0);
  currentWorld = 0;
  CheckWorld();
}

// The ship flies on the route, just before the level. It is gone once the last level is completed.
void LevelPosManager::PlaceShip(int32_t level) {
  constexpr float kClearance = 116, kBossClearance = 152;
  constexpr Vec2 kMiddleOfPadAndStars{0, -22};
  ship->object().SetActive(level <= GameContext::TOTAL_LEVEL);
  if (!ship->object().active()) return;
  float clearance = level % GameContext::LEVELS_OF_WORLD ? kClearance : kBossClearance;
  const std::vector<Vec2>& route = NodeOf(level)->route();
  auto ahead = std::find_if(route.begin() + 1, route.end(),
                            [&](Vec2 point) { return (point - kMiddleOfPadAndStars).Length() < clearance; });
  ship->object().SetLocalPosition(PlaceOf(level) + ahead[-1]);
  ship->object().SetLocalAngle(AngleOf(ahead[0] - ahead[-1]));
  ship->SetPicture(CraftEntry::Equipped(Card::kAircraft).Picture());
}

// ---- scrolling

void LevelPosManager::OnLateFrame() {
  float rise = Centre() - std::exchange(lastY, Centre());
  if (rise == 0) return;
  MapFriends::Instance()->Hide();
  PlaceNodes(false);
  MoveBackground(rise);
  CheckWorld();
}

void LevelPosManager::PlaceNodes(bool redraw) {
  for (int32_t first = 1; first <= kPageLevels; ++first) {
    int32_t lastPage = (GameContext::TOTAL_LEVEL - first) / kPageLevels;
    int32_t page = std::clamp(int32_t(std::lround((Centre() - PlaceOf(first).y) / DELTA_Y)), 0, lastPage);
    int32_t level = first + page * kPageLevels;
    Ref<LevelNode> node = NodeOf(level);
    if (!redraw && node->Level() == level) continue;
    node->object().SetLocalPosition(PlaceOf(level));
    node->SetLevel(level);
  }
}

void LevelPosManager::MoveBackground(float rise) {
  constexpr float kBorderBelowFirstLevel = 130;
  sky->Show((Centre() + kBorderBelowFirstLevel) / kWorldHeight);
  for (Ref<ParallaxObject>& layer : parallaxObjects) layer->DoParalax({0, rise});
  for (size_t i = 0; i < parallaxPlanets.size(); ++i) {
    ParallaxPlanet& planet = *parallaxPlanets[i];
    float before = planet.object().localPosition().y;
    if (rise > 0) planet.DoParallaxUp({0, rise}, Centre() - DELTA_Y / 2, DELTA_Y);
    if (rise < 0) planet.DoParallaxDown({0, rise}, Centre() + DELTA_Y / 2, DELTA_Y);
    if (std::abs(planet.object().localPosition().y - before) > DELTA_Y / 2) ChoosePlanet(i);
  }
}

// A planet that has jumped to another part of the map becomes another planet.
void LevelPosManager::ChoosePlanet(size_t index) {
  auto world = size_t(std::max(0.f, Centre() / kWorldHeight));
  const PictureName& next = planetPictures[(index + 2 * world) % planetPictures.size()];
  parallaxPlanets[index]->Get<Sprite>()->picture = next;
  Preload::Ahead(next.str());
}

// The world in view is that of the lowest level at or above the centre.
void LevelPosManager::CheckWorld() {
  constexpr float kRounding = 1;
  int32_t level = 1;
  while (level < GameContext::TOTAL_LEVEL && PlaceOf(level).y < Centre() - kRounding) ++level;
  int32_t world = CacheGame::WorldOf(level);
  if (std::exchange(currentWorld, world) != world) Messages::Send(EventName::OnChangeSelectLevelWorld, world);
}

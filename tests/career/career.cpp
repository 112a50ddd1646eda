#include "tests/career/career.h"

#include <stdexcept>

#include "engine/object/scene.h"
#include "game/map/difficulty.h"
#include "game/map/level_node.h"
#include "game/map/pre_level_item.h"
#include "game/map/star_chest.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/extra_levels.h"
#include "game/state/sheets.h"
#include "game/state/state_change.h"
#include "tests/career/gifts.h"
#include "tests/career/shopping.h"

namespace {

constexpr int kLevels = GameContext::LEVELS_OF_WORLD, kLevelsOfFirstDay = 4;
constexpr int kTriesBeforeGivingUp = 12;
constexpr int kStarsWorthReplaying = 3;  // so many may be missing for the second star chest

int HighestOpen() { return Difficulty::Chosen().HighestOpen(); }
int UpgradesBought() { return CacheGame::GetNumberAchievementAchieved("GetUpgrade"); }

bool MayEnterExtraLevel(int level) {
  const auto& asked = ExtraLevelRequirementSheet::Get(level);
  CraftEntry ship(Card::kAircraft, asked.aircraft_index);
  return level < HighestOpen() && ship.IsUnlocked() && ship.rank() >= Rank(asked.rank);
}

int LevelInMiddleOfMap() {
  auto distance = [](const Ref<LevelNode>& node) { return std::abs(node->position().y); };
  return std::ranges::min(Scenes::FindAll<LevelNode>(), {}, distance)->Level();
}

}  // namespace

WorldRecord Career::PlayWorld(int world) {
  record_ = {.world = world};
  int first = (world - 1) * kLevels + 1;
  int upgradesBefore = UpgradesBought();

  BeginDay(2 * world - 1);
  for (int level = first; level < first + kLevelsOfFirstDay; ++level) Beat(level);

  BeginDay(2 * world);
  for (int level = first + kLevelsOfFirstDay; level < first + kLevels; ++level) Beat(level);
  TryExtraLevels();
  ReplayForStarChest();
  ScrollTo(first + kLevels / 2);
  Gifts::OpenStarChests(phone_, world);

  record_.stars = StarChest{world}.CountStars();
  record_.upgrades = UpgradesBought() - upgradesBefore;
  return record_;
}

// ---- a day

void Career::BeginDay(int day) {
  phone_.StartGame(DateTime(2027, 3, 1, 18) + Interval::Days(day - 1), uint64_t(1000 * seed_ + day));
  StateChange::Told.Add([this](const StateChange& change) { record_.Note(change); });
  if (GameContext::inSceneTutorial()) FollowTutorial();
  GoToMap();
}

void Career::FollowTutorial() {
  Flight::Fly(phone_);
  phone_.Press("popupFinishTutorial/next");
  phone_.LeaveBy("popupFinishTutorial/play");
}

// Claims what waits on the way, and spends it. The player sees the home screen once a day: at the start, and on the
// first day after level 3.
void Career::GoToMap() {
  if (Scenes::ActiveName() == "Home") {
    Gifts::ClaimCalendar(phone_);
    Gifts::SpinWheel(phone_);
    Gifts::WatchGiftVideo(phone_);
    phone_.LeaveBy("deck/play");
  }
  if (Phone::Shows("popup_select_level")) phone_.Press("popup_select_level/close");
  Gifts::ClaimQuestsAndAchievements(phone_);
  Shop();
}

// ---- what to play

// After every second loss the player earns some gold in the level before.
void Career::Beat(int level) {
  bool hasBoss = level % kLevels == 0;
  for (int& tries = record_.tries[level]; ++tries <= kTriesBeforeGivingUp;) {
    if (hasBoss) record_.NoteCraft();
    Flight flight = Play({level}, tries > 1 ? Items::All : hasBoss ? Items::PowerUp : Items::None);
    if (hasBoss) record_.bossSeconds = flight.bossSeconds;
    if (flight.won) return;
    if (tries % 2 == 0 && level > 1) Replay(level - 1);
  }
  throw std::runtime_error("level " + std::to_string(level) + " is a wall");
}

// Each that is open and not won yet gets one try in a world.
void Career::TryExtraLevels() {
  for (int index = 0; index < ExtraLevels::kCount; ++index) {
    int level = ExtraLevels::At(index);
    if (!MayEnterExtraLevel(level) || CacheGame::GetPassedLevelExtra(level, GameContext::DIFFICULT_NOMAL)) continue;
    ++record_.extrasTried;
    record_.extrasWon += Play({level, true}, Items::All).won;
  }
}

// When the second chest is near, each level in which a life was lost gets another flight.
void Career::ReplayForStarChest() {
  const StarChest chest{record_.world, 2};
  for (auto [level, tries] : record_.tries) {
    int missing = chest.RequiredStars() - chest.CountStars();
    bool wasUnhurt = Difficulty::Chosen().Level(level).Stars()[1];
    if (missing > 0 && missing <= kStarsWorthReplaying && !wasUnhurt) Replay(level);
  }
}

void Career::Replay(int level) {
  ++record_.replays;
  Play({level}, Items::PowerUp);
}

// ---- from the map into a level and back

Flight Career::Play(Level level, Items items) {
  OpenPopupOf(level);
  Choose(items);
  phone_.LeaveBy("btnStartCampaign");
  Flight flight = Flight::Fly(phone_);
  record_.livesLost += flight.livesLost;
  if (onFlight) onFlight(Scenes::ActiveName(), flight);
  LeaveResult(flight);
  GoToMap();
  return flight;
}

// The way to the hangars leads through the popup of a level.
void Career::Shop() {
  if (!Shopping::HasErrands()) return;
  OpenPopupOf({std::min(HighestOpen(), GameContext::TOTAL_LEVEL)});
  Shopping::RunErrands(phone_);
  phone_.Press("popup_select_level/close");
}

void Career::Choose(Items items) {
  for (size_t i = 0; const char* button : {"spriteBtnPowerUp", "spriteBtnActiveSkill", "spriteBtnLife"}) {
    bool wanted = items == Items::All || (items == Items::PowerUp && i == 0);
    const PreLevelItem& item = PreLevelItem::All()[i++];
    if (item.IsOwned() && item.IsChosen() != wanted) phone_.Press(button);
  }
}

// The player takes no revival, and closes the offers that come with a victory.
void Career::LeaveResult(const Flight& flight) {
  if (!flight.won) return phone_.LeaveBy("popupRevival/map");
  phone_.WaitFor("the result", [] { return Phone::Shows("popupWin"); });
  phone_.Wait(1);
  if (Phone::Shows("popup_video_endgame")) phone_.PressBack();
  phone_.LeaveBy(Phone::Shows("objBtnNext") ? "objBtnNext" : "objBtnMap");
}

// ---- the map

void Career::ScrollTo(int level) {
  constexpr float kLevelHeight = 230;  // pixels, roughly
  auto ahead = [level] { return level - LevelInMiddleOfMap(); };
  auto isInMiddle = [&] { return std::abs(ahead()) <= 1; };
  phone_.RepeatUntil("level " + std::to_string(level), isInMiddle, [&] {
    float way = float(std::clamp(ahead(), -3, 3)) * kLevelHeight;
    phone_.Swipe({360, 640 + way / 2}, {0, -way});
  });
}

void Career::OpenPopupOf(Level level) {
  std::string icon = (level.isExtra ? "extra" : "level") + std::to_string(level.number);
  if (!Phone::Reaches(icon)) ScrollTo(level.number);
  phone_.Press(icon);
}

// Which pictures are in memory, and when they are loaded.
#include <map>
#include <set>

#include "engine/data/content.h"
#include "engine/draw/drawing.h"
#include "engine/draw/pages.h"
#include "engine/draw/preload.h"
#include "engine/draw/sprite.h"
#include "engine/object/scene.h"
#include "engine/world/pool.h"
#include "game/frame/const.h"
#include "game/frame/mode_rules.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wing.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/start/direct_start.h"
#include "tests/dodger.h"
#include "tests/play.h"
#include "tools/campaign.h"
#include "tools/prepared_save.h"

namespace {

using Names = std::set<std::string>;

// With software drawing the program takes about 175 MB besides its pictures, and may take 350 in all. A level must
// leave room for its popups and the loading screen.
constexpr size_t kLevelBudget = 140 << 20, kScreenBudget = 110 << 20;

class Pictures : public Play {
 protected:
  // Chooses the pages for a frame as the painter does, and returns those that it would have to load.
  Names Paint() {
    Drawing::Draw(canvas_);
    Pages::ChooseFor(canvas_);
    Names before = std::exchange(loaded, {}), fresh;
    bytes = freshBytes = 0;
    weights.clear();
    for (int number = 0; number < Pages::Count(); ++number) {
      const Page& page = Pages::At(number);
      if (page.file.empty() || !page.needed) continue;
      std::string name = page.file.substr(page.file.rfind('/') + 1);
      name.resize(name.find('.'));
      if (!before.contains(name)) fresh.insert(name), freshBytes += page.Bytes();
      loaded.insert(name);
      bytes += page.Bytes();
      weights.emplace(page.Bytes() >> 10, name);
    }
    return fresh;
  }

  // Equips the nth ship, two wingmen and a wing, at the top rank. Eight numbers in a row reach every craft.
  static void Equip(size_t nth) {
    auto take = [](CraftEntry::Kind kind, size_t nth, WingmanPosType place = WingmanPosType::LeftWingman) {
      std::vector<CraftEntry> all = CraftEntry::All(kind);
      CraftEntry craft = all[nth % all.size()];
      craft.Unlock();
      craft.SetRank(Rank::SSS);
      craft.SetLevel(1);
      craft.Equip(place);
    };
    take(Card::kAircraft, nth);
    take(Card::kWingman, nth);
    take(Card::kWingman, nth + 3, WingmanPosType::RightWingman);
    take(Card::kWing, nth);
    // The tournament has a loadout of its own.
    CacheGame::SetSpaceShipTournament(CraftEntry::Equipped(Card::kAircraft).type());
    CacheGame::SetWingManLeftTournament(CraftEntry::Equipped(Card::kWingman).type());
    CacheGame::SetWingManRightTournament(CraftEntry::Equipped(Card::kWingman, WingmanPosType::RightWingman).type());
    CacheGame::SetWingTournament(CraftEntry::Equipped(Card::kWing).type());
  }

  void Enter(const std::string& level) {
    SelectLevelOfScene(level);
    Open(level);
  }

  Names loaded;                      // a page is named after its first drawing
  size_t bytes = 0, freshBytes = 0;  // of all, and of those that the last frame would have to load
  std::multimap<size_t, std::string, std::greater<>> weights;  // of each page, in kB

 private:
  Canvas canvas_;
};

TEST_F(Pictures, OfALevelAreOnlyThoseOfItsOwnCastAndCraft) {
  Enter("BossWidow");
  Paint();
  EXPECT_TRUE(loaded.contains("boss_widow_eye_1"));
  EXPECT_TRUE(loaded.contains("shot_batafd_5"));
  for (const char* other : {"boss_medusa_eye_1", "shot_furyofares_5", "countdown"}) {
    ASSERT_TRUE(Picture::Find(other)) << other;
    EXPECT_FALSE(Pages::At(Picture::Find(other)->page).needed) << other;
  }
  Open("Empty");
  Paint();
  EXPECT_FALSE(loaded.contains("boss_widow_eye_1"));
}

TEST_F(Pictures, StayAfterTheirLastUseUntilNewerOnesTakeTheirRoom) {
  Open("Empty");
  Ref<Sprite> sprite = SceneObject::Make("sprite")->Add<Sprite>();
  auto show = [&](const std::string& picture) {
    sprite->picture = picture;
    hand.Wait(0.1);
    return Paint();
  };
  EXPECT_TRUE(show("foe_crab").contains("foe_crab"));
  show("foe_ray");
  EXPECT_EQ(show("foe_crab"), Names());
  for (const char* large : {"sky_stars_far", "sky_stars_near", "sky_dust", "hangar_deck"}) show(large);
  EXPECT_FALSE(loaded.contains("foe_crab"));
  EXPECT_TRUE(loaded.contains("sky_dust"));
}

TEST_F(Pictures, ThatAreExpectedAreLoadedAFewAtATimeAsFarAsThereIsRoom) {
  Open("Empty");
  ASSERT_TRUE(Picture::Find("foe_crab"));  // the first search reads the list of pages
  Paint();
  const size_t before = bytes;
  const Names expected{"foe_crab", "foe_mite", "foe_ray", "hangar_deck", "home_deck"};
  std::ranges::for_each(expected, Preload::Ahead);
  for (int frame = 0; frame < 10; ++frame) {
    const size_t count = Paint().size();
    EXPECT_TRUE(count <= 1 || freshBytes <= 2 << 20) << count << " in one frame";
  }
  EXPECT_TRUE(std::ranges::includes(loaded, expected));
  for (const char* more : {"sky_stars_far", "sky_world", "planet_map_ice"}) Preload::Ahead(more);
  for (int frame = 0; frame < 10; ++frame) Paint();
  EXPECT_LE(bytes, before + (24 << 20));
}

// ---- the budget

// Each test takes every fifth level, so that they can run side by side.
class LevelPictures : public Pictures, public testing::WithParamInterface<size_t> {};
constexpr size_t kShares = 5;

TEST_P(LevelPictures, FitTheBudget) {
  std::vector<std::string> levels = Content::List("levels", ".txt");
  std::erase(levels, "Cast");  // a fixture with all enemies at once
  for (size_t nth = GetParam(); nth < levels.size(); nth += kShares) {
    Equip(nth);
    Enter(levels[nth]);
    Paint();
    EXPECT_LE(bytes, kLevelBudget) << levels[nth] << "; in kB: " << testing::PrintToString(weights);
  }
}

INSTANTIATE_TEST_SUITE_P(Share, LevelPictures, testing::Range<size_t>(0, kShares), testing::PrintToStringParamName());

class ScreenPictures : public Pictures {
 protected:
  ScreenPictures() { PreparedSave::Load("champion"); }

  void ExpectWithinBudget(const std::string& what) {
    hand.Wait(0.5);
    Paint();
    EXPECT_LE(bytes, kScreenBudget) << what;
  }
};

TEST_F(ScreenPictures, FitTheBudgetInEverySceneAndHangar) {
  for (const char* scene : {"LoadStart", "InitScene", "PVPMain", "PVPEndGame", "SelectLevel", "Home"}) {
    Open(scene);
    ExpectWithinBudget(scene);
  }
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  for (size_t nth = 0; nth < 9; ++nth) {
    Equip(nth);
    if (nth % 3 == 0) popups.ShowSelectAircraftPopup({}, false);
    if (nth % 3 == 1) popups.ShowSelectWingmanPopup(WingmanPosType::LeftWingman, {}, false);
    if (nth % 3 == 2) popups.ShowSelectWingPopup({}, false);
    ExpectWithinBudget("hangar " + std::to_string(nth));
    hand.Tap("btnBack");
  }
  PopupManager::Instance()->ShowTournamentPopup();
  ExpectWithinBudget("the tournament");
}

TEST_F(ScreenPictures, FitTheBudgetAlongTheWholeMap) {
  Open("SelectLevel");
  for (int drags = 0; drags < 100 && !loaded.contains("sky_world1_deep"); ++drags) {
    hand.Drag("360,350", "360,1000");
    ExpectWithinBudget("drag " + std::to_string(drags));
  }
  EXPECT_TRUE(loaded.contains("sky_world1_deep"));
  EXPECT_FALSE(loaded.contains("sky_world15_deep"));
}

// Memory that a frame fills with pictures is what makes it stall, above all with software drawing.
TEST_F(ScreenPictures, AreMostlyLoadedBeforeTheyShow) {
  auto play = [&](double seconds) {  // returns the most that a single frame loads, in MB
    size_t most = 0;
    for (double left = seconds; left > 0; left -= 1 / 60.0) {
      hand.Wait(1 / 60.0);
      Paint();
      most = std::max(most, freshBytes);
    }
    return double(most) / (1 << 20);
  };
  Open("Home");
  play(2);
  hand.Tap("playerButton");
  EXPECT_LE(play(1), 4) << "the profile";
  hand.Back();
  play(1);
  hand.Tap("ships");
  EXPECT_LE(play(1), 16) << "the hangar";
  hand.Back();
  play(1);
  hand.Tap("play");
  EXPECT_LE(play(3), 12) << "the map, behind the loading screen";
  ASSERT_EQ(Scenes::ActiveName(), "SelectLevel");
  for (int drag = 0; drag < 20; ++drag) {
    hand.Down("360,300");
    for (int y = 340; y <= 1000; y += 40) {
      hand.MoveTo("360," + std::to_string(y), 1 / 60.0);
      EXPECT_LE(play(1 / 60.0), 12) << "the map, drag " << drag;
    }
    hand.Up();
    play(0.5);
  }
}

// ---- fights

// Every boss, the whole cast and each mode. The level's place in this list chooses the craft.
std::vector<std::string> Fights() {
  std::vector<std::string> levels{"Parade", "Endless", "LevelSummer", "LevelTutorial", "PVPLevel"};
  for (int world = 1; world <= Campaign::kWorlds; ++world)
    levels.push_back("Level" + std::to_string(world * Campaign::kLevelsOfWorld));
  levels.push_back("Tournament");
  return levels;
}

class FightPictures : public Pictures, public testing::WithParamInterface<size_t> {
 protected:
  int skills = 0, wingSkills = 0;  // used so far

  static MainScene& Level() { return *MainScene::Instance(); }
  static Aircraft& Ship() { return *AllPlayerManager::LocalPlayer()->Aircraft(); }

  // A fifth of a second of an invulnerable ship that stays below an enemy.
  void Hunt() {
    Ship().aircraftIsReloading = true;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
      Ship().SetPosition({std::clamp(Dodger::ColumnToHit(enemy, Ship().position().x), -3.f, 3.f), -4});
      break;
    }
    for (int frame = 0; frame < 4; ++frame) engine.Frame(0.05);
  }
};

TEST_P(FightPictures, AreAllLoadedWithTheFirstFrame) {
  Equip(GetParam());
  Enter(Fights()[GetParam()]);
  // The level holds only the pick-ups that it drops.
  std::vector<std::string> items = Content::List("templates/items", ".json");
  std::erase_if(items,
                [](const std::string& name) { return name == "item" || name == "coin"; });  // bases of the others
  for (const std::string& item : items) Preload::Named("items/" + item);
  Paint();
  if (ModeRules::Now().isMatch) LevelManagerCore::Instance()->NextWave();  // as the server does
  Names late;
  Ship().onUsingSkillNumberChange.Add(&Level(), [&](int, int change) { skills += change < 0; });
  AllPlayerManager::LocalPlayer()->Wing()->onUsingWingSkillNumberChange.Add(&Level(), [&](int) { ++wingSkills; });
  for (int step = 1; step < 600 && !Level().gameFinished; ++step) {
    if (step % 100 == 40) Level().skillControllerScript->BtnUseWingSkill();
    if (step % 100 == 90) Level().skillControllerScript->BtnUseSkill();
    if (step > 25 && step % 3 == 0 && !items.empty()) {
      Pool::Named(Const::itemPoolName)->Take("items/" + items.back(), {Ship().position()});
      items.pop_back();
    }
    if (step == 300) Ship().ChangeMainWeaponPowerPercent(2000);  // so that bosses fall, too
    Hunt();
    if (!Level().gameFinished) late.merge(Paint());
  }
  EXPECT_EQ(late, Names());
  EXPECT_TRUE(skills > 0 && wingSkills > 0 && items.empty()) << "the fight left something out";
}

INSTANTIATE_TEST_SUITE_P(Sample, FightPictures, testing::Range<size_t>(0, Fights().size()),
                         [](const auto& nth) { return Fights()[nth.param]; });

}  // namespace

/*
 * Drives the map with taps, drags and the back key, and checks the icons, chests, worlds and
 * popups that result. A test first writes progress to the cache and then calls OpenMap, so the map
 * starts from that progress; the one test that changes progress under an open map sends a message
 * to have it shown. Results are read back from labels, sprite names and the popup managers.
 */
#include <set>

#include "engine/draw/camera.h"
#include "engine/object/messages.h"
#include "game/map/level_pos_manager.h"
#include "game/map/spare/get_list_level.h"
#include "game/net/event_name.h"
#include "game/net/records/rewards.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager.h"
#include "game/state/extra_levels.h"
#include "game/state/reward.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/map/map_play.h"

namespace {

class MapTest : public MapPlay {
 protected:
  // Being a set, it counts two nodes with the same level once, so a check of its size also proves
  // that no level is shown twice.
  static std::set<int32_t> LevelsOfNodes() {
    std::set<int32_t> levels;
    for (Ref<LevelNode>& node : Scenes::FindAll<LevelNode>()) levels.insert(node->Level());
    return levels;
  }
  // Counts the given objects and everything below them; an object without children adds nothing
  // more, which ends the recursion. The default argument is evaluated at each call, so it takes
  // the roots of that moment.
  static size_t CountObjects(const std::vector<SceneObject*>& objects = Scenes::Roots()) {
    size_t count = objects.size();
    for (const SceneObject* object : objects) count += CountObjects(object->children());
    return count;
  }
};

TEST_F(MapTest, TheHighestLevelDecidesWhatIsShownAndWhatOpens) {
  // A feature is hidden ("-"), opens (""), or is refused with the level to complete.
  const struct {
    // The highest open level, which is not yet completed. So 7 still has Hard refused with
    // "Complete level 7 first.", and 8 opens it.
    int32_t highest;
    std::string hard, hell, endless, rightWingman, wing;
    bool chests;
  } cases[] = {
      {1, "-", "-", "-", "5", "35", false}, {2, "-", "-", "-", "5", "35", false}, {3, "7", "14", "-", "5", "35", false},
      {4, "7", "14", "-", "5", "35", true}, {5, "7", "14", "-", "5", "35", true}, {6, "7", "14", "6", "", "35", true},
      {7, "7", "14", "", "", "35", true},   {8, "", "14", "", "", "35", true},    {14, "", "14", "", "", "35", true},
      {15, "", "", "", "", "35", true},     {35, "", "", "", "", "35", true},     {36, "", "", "", "", "", true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.highest);
    // Opens the map afresh on Normal for each button, since the button before may have changed the
    // difficulty or left a popup open. The ASSERT leaves only this lambda, so the other buttons
    // are still checked.
    auto expect = [&](const std::string& button, const std::string& outcome, const std::function<bool()>& opened) {
      CacheGame::SetDifficultCampaign("Normal");
      OpenMap(each.highest);
      // The loadout is part of the popup before a level, so that has to be opened first.
      if (button.starts_with("loadout")) Press("level" + std::to_string(each.highest));
      ASSERT_EQ(Shows(button), outcome != "-") << button;
      if (outcome == "-") return;
      EXPECT_EQ(ToastOf(button), outcome.empty() ? "" : "Complete level " + outcome + " first.") << button;
      EXPECT_EQ(opened(), outcome.empty()) << button;
    };
    expect("sHard", each.hard, [] { return CacheGame::GetDifficultCampaign() == "Hard"; });
    expect("sHell", each.hell, [] { return CacheGame::GetDifficultCampaign() == "Hell"; });
    expect("btnEndless", each.endless, [] { return PreLevelTitle() == "Endless"; });
    expect("loadout/rightWingman", each.rightWingman, [] { return popups().IsActiveSelectWingmanPopup(); });
    expect("loadout/wings", each.wing, [] { return popups().IsActiveSelectWingPopup(); });
    EXPECT_EQ(Shows("chests"), each.chests);
    for (const char* part : {"top/btnBack", "btnQA", "objTotalStar"}) EXPECT_EQ(Shows(part), each.highest > 2) << part;
  }
}

TEST_F(MapTest, OpensAtTheHighestLevelAndLocksThoseBeyond) {
  const struct {
    int32_t highest, firstNode;
    const char* world;
  } cases[] = {{1, 1, "World 1"},     {14, 8, "World 2"},    {15, 8, "World 3"},
               {100, 92, "World 15"}, {105, 92, "World 15"}, {106, 92, "World 15"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.highest);
    CacheGame::SetMaxLevel("Hard", 4);  // shows the chests
    OpenMap(each.highest);
    std::set<int32_t> levels = LevelsOfNodes();
    EXPECT_EQ(levels.size(), 14u);
    // The map may open one level off, but the next check demands 14 levels in a row. Near the end
    // the window stops at 92 to 105, also when the highest level is 106.
    EXPECT_NEAR(*levels.begin(), each.firstNode, 1);
    EXPECT_EQ(*levels.rbegin() - *levels.begin(), 13);
    EXPECT_EQ(Text("chests/lWorld"), each.world);
    for (int32_t level : levels) {
      std::string icon = "level" + std::to_string(level);
      // Each seventh level has a boss, whose icon shows neither number nor lock, whether it is
      // open or not.
      bool boss = level % 7 == 0, open = level <= each.highest;
      EXPECT_EQ(Shows(icon + "/sBossObj"), boss) << icon;
      EXPECT_EQ(Shows(icon + "/lNumLevel"), open && !boss) << icon;
      EXPECT_EQ(Shows(icon + "/sLock"), !open && !boss) << icon;
      EXPECT_EQ(Shows(icon + "/fxLevelWaiting"), level == each.highest) << icon;
    }
    // A tap on the level after the highest must open nothing. From 105 on there is no such icon to
    // tap.
    if (each.highest < 105) Press("level" + std::to_string(each.highest + 1));
    EXPECT_EQ(PreLevelTitle(), "");
    // 106 stands one past the last level, so the tap goes to 105 instead.
    std::string last = std::to_string(std::min(each.highest, 105));
    Press("level" + last);
    EXPECT_EQ(PreLevelTitle(), "Level " + last);
  }
}

TEST_F(MapTest, ScrollsPastEveryLevelAndBackWithTheSameObjects) {
  OpenMap(106);
  size_t objects = CountObjects();
  for (bool down : {true, false}) {
    // Emptied for each direction, so both the way down and the way back must show everything by
    // themselves.
    std::set<std::string> onScreen, worlds;
    auto look = [&] {
      worlds.insert(Text("chests/lWorld"));
      for (Ref<LevelNode>& node : Scenes::FindAll<LevelNode>()) {
        // Nodes also exist outside the screen; only those that a player would see count.
        if (!Screen::Panels().Area().Contains(node->position())) continue;
        onScreen.insert(node->object().GetInChildren<LevelItemObj>()->object().name().str());
        if (auto extra = node->object().GetInChildren<LevelExtra>()) onScreen.insert(extra->object().name().str());
      }
      // Never satisfied, so that WaitUntil keeps looking for the whole 0.6 seconds while the map
      // glides on.
      return false;
    };
    look();
    for (int swipe = 0; swipe < 30; ++swipe) {
      // The map opens at its highest levels, so dragging downwards leads to level 1 first, and
      // dragging upwards returns.
      hand.Drag("360,640", down ? "360,940" : "360,340", 0.1);
      hand.WaitUntil(look, 0.6);
    }
    EXPECT_EQ(onScreen.size(), 105u + ExtraLevels::kCount);
    for (int32_t i = 0; i < ExtraLevels::kCount; ++i)
      EXPECT_TRUE(onScreen.contains("extra" + std::to_string(ExtraLevels::At(i)))) << i;
    EXPECT_EQ(worlds.size(), 15u);
    // The nodes are reused for other levels while scrolling, so not one object may have been added
    // or lost.
    EXPECT_EQ(CountObjects(), objects);
  }
}

TEST_F(MapTest, EachDifficultyHasItsOwnProgressStarsAndChests) {
  // Three stars each for 15 to 18 and a single one for 19, which is why its second star is black
  // below. With the two extra stars of 17 the total is 15.
  GiveStars(13, {15, 16, 17, 18, 19});
  GiveStars(2, {17}, Kind::Extra);
  GiveStars(3, {21}, Kind::Extra);  // above the highest level, so the total leaves them out
  // Three stars for level 1 and one for level 2, kept apart from those on Normal.
  GiveStars(4, {1, 2}, Kind::Normal, "Hard");
  CacheGame::SetMaxLevel("Hard", 3);
  OpenMap(20);
  EXPECT_EQ(Text("objTotalStar/earned"), "15");
  EXPECT_EQ(Text("lLevelNumber"), "Level 15-21");
  EXPECT_EQ(PictureOf("chest1/sChest"), "Box_Normal_1_a");
  EXPECT_EQ(PictureOf("chest2/sChest"), "Box_Normal_2");
  EXPECT_EQ(PictureOf("level19/sStar1"), "icon_bluestar_ingame");
  EXPECT_EQ(PictureOf("level19/sStar2"), "icon_blackstar_ingame");
  EXPECT_EQ(PictureOf("extra17/star2"), "icon_viostar_ingame");

  Press("sHard");
  EXPECT_EQ(Text("objTotalStar/earned"), "4");
  EXPECT_EQ(Text("lLevelNumber"), "Level 1-7");
  EXPECT_EQ(PictureOf("chest1/sChest"), "Box_Hard_1");
  EXPECT_EQ(PictureOf("level2/sStar1"), "icon_goldstar_ingame");
  EXPECT_TRUE(Shows("level4/sLock"));
  Press("level3");
  EXPECT_EQ(PreLevelTitle(), "Level 3");
  EXPECT_FALSE(Shows("panelFirstRewardsLevel"));
}

TEST_F(MapTest, AStarChestIsClaimedOnceAlsoAfterACrash) {
  const struct {
    const char *button, *row;
    Kind kind;
    int32_t required;
    std::vector<int32_t> levels;
  } cases[] = {{"chest1", "Normal_World2_1", Kind::Normal, 7, {8, 9, 10}},
               {"chestExtra", "Normal_World2_Extra", Kind::Extra, 6, {10, 14}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.button);
    // One star too few: 6 of 7 for the first chest, 5 of 6 for the extra one. The second call
    // below sets the same stars again and adds the missing one.
    GiveStars(each.required - 1, each.levels, each.kind);
    OpenMap(14);
    const StarChestSheet row = StarChestSheet::Get(each.row);
    Purse::Currency currency = Reward(row.TypeGift1).currency().value();
    int32_t before = Purse::Total(currency);
    Press(each.button);
    EXPECT_EQ(Shows("popup_star_chest/reward3"), !row.TypeGift3.empty());
    EXPECT_EQ(ToastOf("sBtnClaim"), "Reach this goal first.");

    GiveStars(each.required, each.levels, each.kind);
    OpenMap(14);
    Press(each.button);
    // Tapped without the pause of Press, so the reward and the tick must be there at once, and the
    // crash follows before anything has settled.
    hand.Tap("sBtnClaim");
    EXPECT_TRUE(popups().IsActiveItemRewardPopup());
    EXPECT_TRUE(Shows(each.button + std::string("/tickSprite")));
    Restart(Crash, "SelectLevel");
    hand.Wait(1);
    Press(each.button);
    EXPECT_EQ(ToastOf("sBtnClaim"), "You have already claimed this.");
    // The gift has arrived exactly once: the crash did not lose it, and the second attempt did not
    // repeat it.
    EXPECT_EQ(Purse::Total(currency), before + row.ValueGift1);
  }
}

TEST_F(MapTest, TheBackKeyClosesOnePopupAfterTheOtherAndThenLeaves) {
  auto back = [&] { hand.Back(), hand.Wait(0.5); };
  OpenMap(2);
  // With highest level 2 the back key asks whether to leave the game; with 8, further below, it
  // leads to the home screen.
  back();
  EXPECT_TRUE(popups().IsActiveExitGamePopup());
  back();
  EXPECT_FALSE(popups().IsActiveExitGamePopup());

  OpenMap(8);
  Press("btnQA");
  EXPECT_TRUE(popups().IsActiveQAPopup());
  back();
  Press("level8");
  Press("loadout/ships");
  Ref<PopupManager> run = PopupManager::Instance();
  popups().ShowPanelInShop(TypePanelShowInShop::IapGold);
  run->ShowVipPopup(false);
  run->ShowVipInfo();
  // From the topmost popup down, the reverse of the order in which they were opened. Each must
  // still be open when its turn comes, so a key press that closed two would fail in the next
  // round.
  const std::function<bool()> order[] = {
      [&] { return run->IsVipInfoActive(); }, [&] { return run->IsVipPopupActive(); },
      [] { return popups().IsActiveShopPopup(); }, [] { return popups().IsActiveSelectAircraftPopup(); },
      [] { return popups().IsActiveSelectLevelPopup(); }};
  for (const auto& isOpen : order) {
    SCOPED_TRACE(&isOpen - order);
    EXPECT_TRUE(isOpen());
    back();
    EXPECT_FALSE(isOpen());
  }
  back();
  EXPECT_TRUE(Reaches("Home"));
}

TEST_F(MapTest, TheBackKeyClosesARewardButNotANoticeThatWaitsForAnAnswer) {
  OpenMap(8);
  PopupItemReward::Show({Reward("Gold", 5)});
  // Lies over the reward and takes the back key without closing, so the reward stays too until the
  // notice is hidden by code.
  PopupManager::Instance()->ShowNotifyPopup(1, "", "Hello", "", 0, {});
  hand.Back();
  hand.Wait(0.5);
  EXPECT_TRUE(PopupManager::Instance()->IsNotifyPopupActive() && popups().IsActiveItemRewardPopup());
  PopupManager::Instance()->HideNotifyPopup();
  hand.Back();
  hand.Wait(2);
  EXPECT_FALSE(popups().IsActiveItemRewardPopup());
  EXPECT_EQ(Scenes::ActiveName(), "SelectLevel");
}

TEST_F(MapTest, HidesThePlanetsOverASurface) {
  // The surface belongs to levels 29 to 35, the fifth world; 28 and 36 are its neighbours on
  // either side.
  for (auto [highest, alpha] : {std::pair{28, 1.f}, {29, 0.f}, {35, 0.f}, {36, 1.f}}) {
    OpenMap(highest);
    EXPECT_EQ(Part("planet1")->Get<Sprite>()->tint.a, alpha) << highest;
  }
}

TEST_F(MapTest, TheUnlockPopupMarksItsLevelInTheChosenDifficulty) {
  OpenMap(8);
  Press("sHard");
  // Switched on directly, after Hard was chosen, because the unlock must be recorded for the
  // difficulty of that moment and not for Normal.
  Part("UI Root/popupUnlockLevel")->SetActive(true);
  hand.Wait(0.5);
  Press("popupUnlockLevel/btnUnlock");
  EXPECT_FALSE(Shows("popupUnlockLevel"));
  EXPECT_TRUE(VuroCacheGame::IsAlreadyUnlockLevel(0, "Hard"));
  EXPECT_FALSE(VuroCacheGame::IsAlreadyUnlockLevel(0, "Normal"));
}

TEST_F(MapTest, ShowsTheProgressOfAnAccountThatReplacesTheSave) {
  OpenMap(2);
  // The map is already open and still shows level 2. The message makes it take over the new
  // progress, including the endless button, which was hidden before.
  CacheGame::SetMaxLevel("Normal", 30);
  Messages::Send(EventName::LoadProfile::LoadedProfile);
  hand.Wait(2);
  EXPECT_TRUE(Shows("level30/fxLevelWaiting") && Shows("btnEndless"));
}

TEST_F(MapTest, TheFixedListNumbersItsSlotsAndScrollsByItsTable) {
  // The bar falls from 1 at level 4 to 0 at level 47. The values are compared without tolerance.
  for (auto [highest, value] : {std::pair{4, 1.f}, {12, 0.8362192f}, {46, 0.07668328f}, {47, 0.f}}) {
    OpenMap(highest);
    Instantiate("map/fixed_list", Scenes::Find("UI Root"));
    EXPECT_EQ(Text("LevelIns 2/lNumLevel"), "2");
    EXPECT_EQ(Part("fixedList/scrollBar")->Get<ScrollBar>()->value(), value);
  }
}

}  // namespace

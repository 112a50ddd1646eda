/*
 * Follows the popup before a level through its whole round: choosing items and craft, starting,
 * ending the level or try-out, and coming back to the map. The tests set up the cache, press their
 * way through the popup and force the end of a level through the level manager. What must survive
 * the change of scene, such as the chosen items, the level to offer next or the slot of a tried
 * craft, is checked after the return.
 */
#include "game/levels/main_scene.h"
#include "game/map/popup_select_lv_campaign.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/loadout.h"
#include "game/player/craft/player_init.h"
#include "game/state/purse.h"
#include "game/state/sheets.h"
#include "tests/game/map/map_play.h"

namespace {

using enum GameStateType;

class PreLevelTest : public MapPlay {};

TEST_F(PreLevelTest, WinNextChooseItemsPlayLoseRetry) {
  CacheGame::SetTotalItemPowerUp(1);
  CacheGame::SetTotalItemLife(3);
  OpenMap(1);
  Press("level1");
  EXPECT_TRUE(Shows("fxTutorialStart"));
  Press("btnStartCampaign");
  ASSERT_TRUE(Reaches("Level1"));
  int lives = AllPlayerManager::LocalPlayer()->Life();
  ASSERT_TRUE(EndsWith(Victory, "popupWin"));
  EXPECT_FALSE(Shows("gift1/done")) << "the gifts arrive undimmed";
  hand.Wait(4.5);
  EXPECT_TRUE(Shows("gift3/done"));

  Press("objBtnNext");
  ASSERT_TRUE(Reaches("SelectLevel"));
  EXPECT_EQ(PreLevelTitle(), "Level 2");
  EXPECT_FALSE(Shows("gift1/done"));
  EXPECT_TRUE(Shows("fxTutorialAircraft"));
  // Read again after the win, since its gifts may have changed the totals.
  int32_t powerUps = CacheGame::GetTotalItemPowerUp(), extraLives = CacheGame::GetTotalItemLife();
  // Each tap toggles: two on the power-up leave it unchosen, three on the life leave it chosen. So
  // the start below spends one life and no power-up.
  for (const char* item : {"spriteBtnPowerUp", "spriteBtnLife", "spriteBtnPowerUp", "spriteBtnLife", "spriteBtnLife"})
    Press(item);
  EXPECT_EQ(Text("spriteBtnLife/count"), std::to_string(extraLives - 1));
  EXPECT_EQ(CacheGame::GetTotalItemLife(), extraLives) << "choosing spends nothing yet";
  Press("btnStartCampaign");
  ASSERT_TRUE(Reaches("Level2"));
  EXPECT_EQ(AllPlayerManager::LocalPlayer()->Life(), lives + 1);
  EXPECT_EQ(CacheGame::GetTotalItemLife(), extraLives - 1);
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), powerUps);

  ASSERT_TRUE(EndsWith(GameOver, "popupRevival"));
  hand.Wait(1);
  Press("popupRevival/retry");
  ASSERT_TRUE(Reaches("SelectLevel"));
  EXPECT_EQ(PreLevelTitle(), "Level 2");
  EXPECT_TRUE(Shows("spriteBtnLife/tick")) << "the choice stays";
  Press("popup_select_level/close");
  Press("level1");
  EXPECT_TRUE(Shows("gift1/done"));
  EXPECT_EQ(PictureOf("panelCampaign/sStar1"), "icon_bluestar_ingame");
}

TEST_F(PreLevelTest, AQuickRetryLeavesThePopupsOfTheLevelUsable) {
  CacheGame::SetCurrentLevel(1);
  // Makes the map open the popup for level 1 by itself, as after a retry.
  GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::Main_Click_Retry;
  Open("SelectLevel");
  hand.WaitUntil([] { return Shows("btnStartCampaign"); }, 1);
  // Starts 0.1 seconds after the button appears, well before the 0.6 that Press allows for popups
  // to settle. A popup opened later in the level must still open and close.
  hand.Wait(0.1);
  hand.Tap("btnStartCampaign");
  ASSERT_TRUE(Reaches("Level1"));
  popups().Show3PackPopup();
  hand.Wait(0.6);
  Press("popup_3pack/close");
  EXPECT_FALSE(popups().IsActive3PackPopup());
}

TEST_F(PreLevelTest, NextStopsAtTheLastLevel) {
  CacheGame::SetCurrentLevel(105);
  GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::Main_Click_Next;
  OpenMap(106);
  // Next after 105 offers 105 again, as there is no level 106. The second opening shows no popup,
  // because the first has used up the request.
  EXPECT_EQ(PreLevelTitle(), "Level 105");
  OpenMap(106);
  EXPECT_EQ(PreLevelTitle(), "");
}

TEST_F(PreLevelTest, AnItemThatHasRunOutCantBeChosen) {
  CacheGame::SetTotalItemPowerUp(0);
  // A choice left over from earlier with nothing in stock; opening the popup must drop it.
  CacheGame::numItemPowerUpUse = 1;
  OpenMap(2);
  Press("level2");
  EXPECT_EQ(CacheGame::numItemPowerUpUse, 0);
  Press("spriteBtnPowerUp");
  EXPECT_EQ(CacheGame::numItemPowerUpUse, 0);
  EXPECT_EQ(Text("spriteBtnPowerUp/count"), "0");
  // The tap still explains the item, although it can't be chosen, and the text goes away by
  // itself.
  EXPECT_EQ(Text("labelNotifiClickItem"), "+1  Power-up");
  hand.Wait(1.1);
  EXPECT_FALSE(Shows("labelNotifiClickItem"));
}

TEST_F(PreLevelTest, EndlessCostsOneFlightHoweverOftenPlayIsTapped) {
  CacheGame::SetTotalPlayEndless(2);
  CacheGame::SetTotalItemLife(5);
  OpenMap(7);
  Press("btnEndless");
  Press("spriteBtnLife");
  for (int32_t left : {1, 0}) {
    // Calls the handler twice with no frame in between, so the second call comes before the scene
    // can change. Only one flight may be paid.
    for (int tap = 0; tap < 2; ++tap) Scenes::FindFirst<PopupSelectLvCampaign>()->Button_Play();
    ASSERT_TRUE(Reaches("Endless"));
    EXPECT_EQ(CacheGame::GetTotalPlayEndless(), left);
    // The chosen life stays chosen over the retry and is spent per flight: 5 becomes 4, then 3.
    // The refused third start spends none.
    EXPECT_EQ(CacheGame::GetTotalItemLife(), 3 + left);
    ASSERT_TRUE(EndsWith(GameOver, "popupLose"));
    Press("popupLose/retry");
    ASSERT_TRUE(Reaches("SelectLevel"));
    EXPECT_EQ(PreLevelTitle(), "Endless");
  }
  EXPECT_EQ(ToastOf("btnStartCampaign"), "Come back tomorrow!");
  EXPECT_EQ(Scenes::ActiveName(), "SelectLevel");
  EXPECT_EQ(CacheGame::GetTotalItemLife(), 3);
}

TEST_F(PreLevelTest, AnExtraLevelNeedsItsShipAtItsRank) {
  OpenMap(1);
  const auto& rows = ExtraLevelRequirementSheet::GetDictionary();
  // Takes the first extra level that asks for a ship other than number 1, and relies on the sheet
  // having one.
  const auto asked = std::ranges::find_if(rows, [](const auto& row) { return row.second.aircraft_index != 1; })->second;
  std::string number = std::to_string(asked.level), badge = "extra" + number;
  CraftEntry ship(Card::kAircraft, asked.aircraft_index);
  OpenMap(asked.level - 1);
  Press(badge);
  EXPECT_EQ(PreLevelTitle(), "") << "it opens with its level";

  OpenMap(asked.level);
  Press(badge);
  EXPECT_EQ(PreLevelTitle(), "Extra level " + number);
  EXPECT_EQ(Text("lAircraftName"), ship.Name());
  EXPECT_FALSE(Shows("btnStartCampaign") || Shows("loadout"));

  ship.Unlock();
  Press("popup_select_level/close");
  Press(badge);
  EXPECT_FALSE(Shows("panelExLevelRequire"));
  // The ship is prescribed, so tapping its slot only brings a toast that names it.
  EXPECT_NE(ToastOf("loadout/ships").find(ship.Name()), std::string::npos);
  Press("btnStartCampaign");
  ASSERT_TRUE(Reaches("Level" + number + "Ex"));
  EXPECT_EQ(int(Loadout::ForThisLevel().ship.type), ship.type());
  ASSERT_TRUE(EndsWith(Victory, "popupWin"));
  EXPECT_FALSE(Shows("objBtnNext"));
  EXPECT_EQ(CacheGame::GetNumStarLevel(asked.level, 1, "Normal", Kind::Extra), 1);
  // Winning an extra level records its star but opens no further normal level.
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), asked.level);
}

TEST_F(PreLevelTest, AnExtraLevelRefusesItsShipAtALowerRank) {
  OpenMap(105);
  const auto& asked = ExtraLevelRequirementSheet::Get(105);
  CraftEntry ship(Card::kAircraft, asked.aircraft_index);
  ship.Unlock();
  // Goes back to the lower rank at the end, so a permission remembered from the round before would
  // show.
  for (int32_t rank : {asked.rank - 1, asked.rank, asked.rank - 1}) {
    ship.SetRank(Rank(rank));
    Press("extra105");
    EXPECT_EQ(Shows("btnStartCampaign"), rank == asked.rank);
    EXPECT_EQ(Shows("extraLevelUI"), rank == asked.rank);
    Press("popup_select_level/close");
  }
  Press("btnEndless");
  EXPECT_EQ(Text("ships/words"), CraftEntry::Equipped(Card::kAircraft).Name()) << "endless flies the player's own ship";
}

TEST_F(PreLevelTest, AnArrowMarksACraftThatCanBeImproved) {
  OpenMap(10);
  CraftEntry ship = CraftEntry::Equipped(Card::kAircraft);
  const int32_t cap = RankSheet::Get(1).max_level, gold = AirCUpgradeCostSheet::Get(2).gold;
  const RankSheet next = RankSheet::Get(2);
  const struct {
    int32_t level, gold, gems, cards;
    bool arrow;
  } cases[] = {{1, gold, 0, 0, true},
               {1, gold - 1, 0, 0, false},
               {cap, 999999, next.gem_evolve - 1, next.card_evolve, false},
               {cap, 999999, next.gem_evolve, next.card_evolve - 1, false},
               {cap, 0, next.gem_evolve, next.card_evolve, true}};
  for (const auto& each : cases) {
    ship.SetLevel(each.level);
    CacheGame::SetTotalCoinJorVO(each.gold);
    CacheGame::SetTotalGemJorVO(each.gems);
    // Adds the difference, which may be negative, so that exactly the wanted number of cards is
    // left.
    ship.GeneralCard().Add(each.cards - ship.GeneralCard().Count(), "test");
    Press("level10");
    EXPECT_EQ(Shows("ships/arrow"), each.arrow) << &each - cases;
    Press("popup_select_level/close");
  }
}

TEST_F(PreLevelTest, AnEventLevelMovesItsWingmanToTheRight) {
  OpenMap(10);
  CraftEntry lent = SelectDeviceHandler::kEventWingman;
  // Put on the left on purpose: the popup must move it to the right and leave the left slot empty,
  // with 0.
  lent.Equip(WingmanPosType::LeftWingman);
  // Must be set before the popup is shown, which then treats the level as an event.
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  popups().ShowSelectLevelPopup();
  hand.Wait(0.5);
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 0);
  EXPECT_EQ(Text("rightWingman/words"), lent.Name());
  EXPECT_NE(ToastOf("loadout/rightWingman").find(lent.Name()), std::string::npos);
}

TEST_F(PreLevelTest, ATryOutComesBackToTheMap) {
  const struct {
    const char *slot, *craft;
    bool reopens;
  } cases[] = {{"ships", "SkyWraith", true}, {"wings", "WingOfRedemption", false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.slot);
    OpenMap(40);
    for (const char* target : {"level40", each.slot, each.craft, "btnTry", "btnFly"}) Press(target);
    ASSERT_TRUE(Reaches("LevelTryPlane"));
    // A try-out ends without a result popup, so the test waits for the map itself and not with
    // EndsWith.
    LevelManagerCore::Instance()->OnGameStateChange(GameOver);
    ASSERT_TRUE(Reaches("SelectLevel"));
    EXPECT_EQ(popups().IsActiveSelectAircraftPopup(), each.reopens);
    EXPECT_FALSE(popups().IsActiveSelectWingPopup());
    // The ship list lies over the popup of level 40, which the back key uncovers. After trying
    // wings neither is open.
    if (each.reopens) hand.Back();
    EXPECT_EQ(PreLevelTitle(), each.reopens ? "Level 40" : "");
  }
}

TEST_F(PreLevelTest, ATriedWingmanFliesOnTheSideOfItsSlot) {
  OpenMap(40);
  for (const char* target : {"level40", "loadout/rightWingman", "Lazer", "btnTry", "btnFly"}) Press(target);
  ASSERT_TRUE(Reaches("LevelTryPlane"));
  EXPECT_EQ(GameContext::typeTryWingman, GameContext::TypeTryWingman::Right);
  LevelManagerCore::Instance()->OnGameStateChange(GameOver);
  ASSERT_TRUE(Reaches("SelectLevel"));
  EXPECT_TRUE(popups().IsActiveSelectWingmanPopup());
}

TEST_F(PreLevelTest, ATryOutFromEndlessLeadsToNoLockedLevel) {
  // Level 40 is open on Normal but not on Hard, which is chosen below. Behind the ship list the
  // popup must therefore offer level 1 and not 40.
  CacheGame::SetCurrentLevel(40);
  OpenMap(40);
  for (const char* target : {"sHard", "btnEndless", "ships", "SkyWraith", "btnTry", "btnFly"}) Press(target);
  ASSERT_TRUE(Reaches("LevelTryPlane"));
  LevelManagerCore::Instance()->OnGameStateChange(GameOver);
  ASSERT_TRUE(Reaches("SelectLevel"));
  hand.Back();
  EXPECT_EQ(PreLevelTitle(), "Level 1");
}

}  // namespace

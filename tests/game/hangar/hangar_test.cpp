#include "engine/data/store.h"
#include "engine/device/billing_stand_in.h"
#include "engine/object/scene.h"
#include "game/hangar/hangars.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/loadout.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/shop/iap_callback_manager.h"
#include "game/state/state_change.h"
#include "game/state/vuro_cache_game.h"
#include "tests/play.h"
#include "tools/prepared_save.h"

namespace {

using enum AircraftTypeEnum;

class HangarTest : public Play {
 protected:
  HangarTest() { PreparedSave::Load("veteran"); }

  void Enter(const std::string& door) {
    if (Scenes::ActiveName() != "Home") Open("Home");
    hand.Wait(1);
    hand.Tap(door);
  }

  // Scrolls the strip until the cell is in reach, and taps it.
  void Focus(const std::string& cell) {
    hand.Wait(0.5);
    for (float x; std::abs(x = Scenes::Find(cell)->position().x) > 3; hand.Wait(1))
      hand.Drag("360,150", x > 0 ? "200,150" : "520,150", 0.6);
    hand.Tap(cell);
    hand.Wait(0.4);
  }

  void EndCeremony() {
    hand.Wait(2);
    hand.Tap("btnContinue");
  }

  void WaitFor(const std::string& scene) {
    ASSERT_TRUE(hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 10)) << scene;
    hand.Wait(1);
  }

  static Ref<PopupSelectCraft> Hangar() { return Scenes::FindFirst<PopupSelectCraft>(); }
  static bool Shows(const std::string& name) { return bool(Scenes::Find(name)); }
  static std::string Text(const std::string& name) { return Scenes::Find(name)->Get<Label>()->text(); }
  static std::string Toast() { return Scenes::Find("toast")->FindPart<Label>("words")->text(); }

  // The names of the cells from left to right.
  static std::string Cells() {
    auto cells = Hangar()->object().GetAll<BaseSelectItem>();
    std::ranges::sort(cells, {}, [](const auto& cell) { return cell->position().x; });
    std::string names;
    for (const auto& cell : cells) names += cell->craft().KeyName() + ' ';
    return names;
  }
};

TEST_F(HangarTest, AShipIsUnlockedRaisedEvolvedAndFlown) {
  CraftEntry ship = MacBird;
  Purse::Add(Purse::Gold, 1000000, "test", "");
  ship.GeneralCard().Add(30, "test");
  Enter("ships");
  EXPECT_EQ(Cells(), "BataFD SkyWraith TwilightX FuryOfAres MacBird StarBomb IceShard ThunderBolt ");
  Focus("MacBird");
  hand.Tap("btnUnlock");
  EndCeremony();

  for (int taps = 0; taps < 61; ++taps) hand.Tap("btnUpgrade");
  EXPECT_EQ(Text("lLevel"), "Level: 60/60");
  hand.Wait(2);
  hand.Tap("btnUpgrade");
  hand.Wait(0.2);
  EXPECT_EQ(Toast(), "Evolve this ship first.");

  hand.Tap("btnEvolve");
  hand.Wait(0.3);
  hand.Tap("btnConfirm");
  EndCeremony();
  EXPECT_EQ(Text("lLevel"), "Level: 60/90");

  for (const char* cell : {"BataFD", "MacBird"}) {
    Focus(cell);
    hand.Tap("btnEquip");
    EXPECT_EQ(CraftEntry::Equipped(Card::kAircraft).KeyName(), cell);
    EXPECT_FALSE(Shows("btnEquip") || Shows("btnUnequip"));
  }
  hand.Tap("btnBack");
  EXPECT_FALSE(Hangar());

  Open("Level1");
  hand.Wait(1);
  EXPECT_EQ(AllPlayerManager::LocalPlayer()->Aircraft()->AircraftType(), MacBird);
  EXPECT_EQ(AllPlayerManager::LocalPlayer()->Aircraft()->Rank(), Rank::A);
}

TEST_F(HangarTest, EachStateOffersItsOwnButtons) {
  const struct {
    const char *cell, *shown;
  } cases[] = {
      {"SkyWraith", "btnUpgrade btnEquip sEvolveRedDot "},
      {"TwilightX", "topLevel btnEquip "},
      {"FuryOfAres", "btnBuyGold btnBuyGem btnTry btnPurchase "},
      {"MacBird", "btnUnlock btnTry btnPurchase "},
      {"StarBomb", "unlockMessage btnTry btnPurchase "},
      {"ThunderBolt", "unlockMessage btnTry "},
      {"BataFD", "btnUpgrade sUpgradeRedDot "},
  };
  Enter("ships");
  for (const auto& each : cases) {
    Focus(each.cell);
    std::string shown;
    for (std::string part : {"btnUpgrade", "topLevel", "btnUnlock", "btnBuyGold", "btnBuyGem", "unlockMessage",
                             "btnEquip", "btnTry", "btnPurchase", "sUpgradeRedDot", "sEvolveRedDot"}) {
      if (Shows(part)) shown += part + ' ';
    }
    EXPECT_EQ(shown, each.shown) << each.cell;
  }
}

TEST_F(HangarTest, CardsThatArriveWhileItIsOpenAreShownAndKept) {
  CraftEntry ship = SkyWraith;
  Enter("ships");
  Focus("SkyWraith");
  hand.Tap("btnEvolve");
  ship.OwnCard().Add(100, "test");
  hand.Wait(0.3);
  EXPECT_EQ(Scenes::Find("panelEvolve")->FindPart<Label>("lCardNumber")->text(), "126/20");
  hand.Tap("btnConfirm");
  EXPECT_EQ(ship.rank(), Rank::B);
  EXPECT_EQ(ship.OwnCard().Count(), 94);
  EXPECT_EQ(Purse::Total(Purse::Gem), 1310);
}

// Every read of an edited value is reported to the server.
TEST_F(HangarTest, AnEditedValueIsNotReadAgainInEveryFrame) {
  int reports = 0;
  int listener =
      StateChange::Told.Add([&](const StateChange& change) { reports += change.what == StateChange::kTampered; });
  Store::SetInt("BataFD_Aicraft_Levelnot_fake", 59);
  Enter("ships");
  hand.Wait(1);
  EXPECT_GT(std::exchange(reports, 0), 0);
  hand.Wait(1);
  EXPECT_EQ(reports, 0);
  StateChange::Told.Remove(listener);
}

TEST_F(HangarTest, APurchaseUnlocksItsOwnCraftWhateverIsInFocusByThen) {
  Enter("rightWingman");
  ASSERT_TRUE(hand.WaitUntil([] { return IAPCallbackManager::Instance()->isReadyReadReceipt; }, 9));
  BillingStandIn::Instance()->answer = BillingStandIn::Answer::Stall;
  Focus("AutoGatlingGun");
  hand.Tap("btnPurchase");
  hand.Wait(11);  // until the spinner gives up
  Focus("DoubleGalting");
  BillingStandIn::Instance()->Decide(true);
  hand.Wait(1);
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 2);
  EXPECT_EQ(Scenes::Find("AutoGatlingGun")->Get<WingmanItem>()->Stage(), BaseSelectItem::ItemStage::Selected);
  EXPECT_FALSE(Hangar()->focus().IsUnlocked());
}

TEST_F(HangarTest, MissingGoldOpensTheShopsQuestion) {
  Purse::Add(Purse::Gold, -48000, "test", "");
  Enter("ships");
  hand.Tap("btnUpgrade");
  EXPECT_TRUE(PopupManagerPelar::Instance()->IsActiveQuestOpenIAPPopup());
  hand.Back();
  EXPECT_FALSE(PopupManagerPelar::Instance()->IsActiveQuestOpenIAPPopup());
  EXPECT_EQ(Text("lLevel"), "Level: 67/90");
}

TEST_F(HangarTest, TheBackKeyClosesOneThingAtATime) {
  Enter("ships");
  Focus("SkyWraith");
  hand.Tap("btnEvolve");
  hand.Back();
  EXPECT_FALSE(Shows("panelEvolve"));
  hand.Tap("btnEvolve");
  hand.Wait(0.5);
  hand.Tap("btnConfirm");
  hand.Back();  // in the middle of the ceremony
  EXPECT_FALSE(Shows("panelCongratulations"));
  EXPECT_EQ(Text("lLevel"), "Level: 30/60");
  hand.Wait(0.5);
  hand.Back();
  EXPECT_FALSE(Hangar());
}

TEST_F(HangarTest, ATapDuringTheSlideIsIgnoredAndOtherHangarsDontFollow) {
  Enter("wings");
  Ref<PopupSelectCraft> wings = Hangar();
  PopupManagerPelar::Instance()->ShowSelectAircraftPopup(OpenSelectFromType::FromHome, false);
  Ref<PopupSelectCraft> ships = Scenes::FindFirst<PopupSelectAircraft>()->Get<PopupSelectCraft>();
  hand.Tap("SkyWraith");
  hand.Tap("TwilightX");
  EXPECT_EQ(ships->focus(), CraftEntry(SkyWraith));
  EXPECT_EQ(wings->focus(), CraftEntry(WingTypeEnum::WingOfJustice));
}

TEST_F(HangarTest, AWingmanMovesFromRightToLeft) {
  Enter("rightWingman");
  Focus("Lazer");
  hand.Tap("btnEquip");
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 3);
  hand.Tap("btnBack");

  Enter("leftWingman");
  EXPECT_TRUE(Cells().starts_with("Lazer GatlingGun "));
  EXPECT_EQ(Hangar()->focus(), CraftEntry(WingmanTypeEnum::GatlingGun));
  Focus("Lazer");
  hand.Tap("btnEquip");
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 3);
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 0);
  EXPECT_EQ(Scenes::Find("Lazer")->FindPart<UISprite>("sPosition")->spriteName(), "Item_laber_L");
  hand.Wait(0.3);
  hand.Tap("btnUnequip");
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 0);
}

TEST_F(HangarTest, EveryFifthLevelOfAWingCostsEnergy) {
  CraftEntry wing = WingTypeEnum::WingOfJustice;
  Purse::Add(Purse::Energy, -3, "test", "");
  Enter("wings");
  EXPECT_TRUE(Shows("energyButton"));
  hand.Tap("btnUpgrade");
  hand.Wait(0.2);
  EXPECT_EQ(Toast(), "You don't have enough for this.");
  Purse::Add(Purse::Energy, 1, "test", "");
  hand.Tap("btnUpgrade");
  EXPECT_EQ(wing.level(), 35);
  EXPECT_EQ(Purse::Total(Purse::Energy), 0);
  hand.Tap("btnBack");
  EXPECT_FALSE(Shows("energyButton"));
}

TEST_F(HangarTest, ALockedSkillTellsWhatItWillDo) {
  Enter("ships");
  EXPECT_FALSE(Scenes::Find("skillA")->FindBelow("mask")->active());
  EXPECT_TRUE(Scenes::Find("skillS")->FindBelow("mask")->active());
  hand.Tap("skillSS");
  EXPECT_EQ(Text("lDes"), "Extra lives at the start: 1.");
  hand.Tap("360,900");
  EXPECT_FALSE(Shows("panelSkillInfo"));
}

TEST_F(HangarTest, ATriedShipIsLentAndItsHangarOpensOnItAfterwards) {
  Enter("ships");
  Focus("IceShard");
  hand.Tap("btnTry");
  hand.Wait(0.3);
  hand.Tap("btnFly");
  WaitFor("LevelTryPlane");
  EXPECT_EQ(AllPlayerManager::LocalPlayer()->Aircraft()->AircraftType(), IceShard);
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
  WaitFor("Home");
  EXPECT_EQ(Hangar()->focus(), CraftEntry(IceShard));
  EXPECT_LT(std::abs(Scenes::Find("IceShard")->position().x), 3);
  EXPECT_EQ(CacheGame::GetSpaceShipUserSelected(), 1);

  Open("Home");
  EXPECT_FALSE(Hangar());
}

TEST_F(HangarTest, AWingmanTriedFromTheMapKeepsItsPlace) {
  Open("SelectLevel");
  PopupManagerPelar::Instance()->ShowSelectWingmanPopup(WingmanPosType::RightWingman,
                                                        OpenSelectFromType::FromSelectLevel, false);
  Focus("AutoGatlingGun");
  hand.Tap("btnTry");
  hand.Wait(0.3);
  hand.Tap("btnFly");
  WaitFor("LevelTryPlane");
  EXPECT_EQ(Loadout::ForThisLevel().right.type, WingmanTypeEnum::AutoGatlingGun);
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::GameOver);
  WaitFor("SelectLevel");
  hand.Tap("btnBuyGold");
  EXPECT_EQ(CacheGame::GetWingManRightUserSelected(), 2);
}

TEST_F(HangarTest, ATriedWingReturnsHomeWithoutAHangar) {
  Enter("wings");
  Focus("WingOfResolution");
  hand.Tap("btnTry");
  hand.Wait(0.3);
  hand.Tap("btnFly");
  WaitFor("LevelTryPlane");
  EXPECT_EQ(Loadout::ForThisLevel().wing.type, WingTypeEnum::WingOfResolution);
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
  WaitFor("Home");
  EXPECT_FALSE(Hangar());
}

TEST_F(HangarTest, TheWingmanThatAnEventLendsCantBeChosenForIt) {
  Open("Home");
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  Enter("leftWingman");
  Focus("LightningBlade");
  EXPECT_EQ(Hangar()->focus(), CraftEntry(WingmanTypeEnum::GatlingGun));
  EXPECT_TRUE(Shows("toast"));
}

// ---- what is left of older versions

TEST_F(HangarTest, AnOldSaveIsPaidBackOnceAndOnlyOnConfirming) {
  CacheGame::SetCurrentLvShopUpgrade("MainWeapon", "Speed", 2);  // 250 + 400
  CacheGame::SetCurrentLvShopUpgrade("Life", "Quantity", 12);    // all three levels, 19,800
  for (int weapon : {2, 4}) CacheGame::SetSecondaryWeaponIsUnlocked(weapon, 1);
  Open("Home");
  EXPECT_TRUE(Shows("popupConvert"));
  Restart(Quit, "Home");
  hand.Wait(0.5);
  EXPECT_EQ(Scenes::Find("popupConvert")->FindPath("gold/amount")->Get<Label>()->text(), "45.450");
  hand.Tap("btnConvert");

  Restart(Quit, "Home");
  EXPECT_FALSE(Shows("popupConvert"));
  EXPECT_EQ(Purse::Total(Purse::Gold), 48200 + 45450);
  EXPECT_EQ(Purse::Total(Purse::Gem), 1360 + 2000);
  EXPECT_EQ(CacheGame::GetCurrentLvShopUpgrade("Life", "Quantity"), 0);
  EXPECT_EQ(CacheGame::GetSecondaryWeaponIsUnlocked(4), 0);
}

TEST_F(HangarTest, TheOlderUpgradeShopTakesItsGoldWithoutACurrencyBar) {
  auto dots = [] {
    std::string row;
    for (auto& dot : Scenes::Find("LaserPower")->FindBelow("dots")->GetAll<UISprite>()) row += dot->spriteName().back();
    return row;
  };
  CacheGame::SetCurrentLvShopUpgrade("Laser", "Power", 10);  // of 15
  Open("UpgradeShop");
  Scenes::Find("panel_coin_gem_top")->Destroy();
  EXPECT_EQ(dots(), "1111111111");
  hand.Tap("LaserPower/sBtnBuy");
  hand.Tap("LaserPower/sBtnBuy");  // while the toast is pending
  EXPECT_EQ(dots(), "10000");
  EXPECT_EQ(Purse::Total(Purse::Gold), 48200 - 4400);

  hand.Tap("shipCards");
  EXPECT_EQ(VuroCacheGame::GetSpaceShipCards(MacBird), 70);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipGeneralCards(), 30);
}

}  // namespace

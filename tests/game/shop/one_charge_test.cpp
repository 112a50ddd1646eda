#include "engine/device/device.h"
#include "game/hangar/hangars.h"
#include "game/hangar/select_items.h"
#include "game/net/steering_messages.h"
#include "tests/game/home/home_play.h"
#include "tests/game/shop/shopper.h"
#include "tools/prepared_save.h"

namespace {

// A store that takes five seconds, and a player who taps the price three times meanwhile.
struct OneChargeTest : HomePlay {
  OneChargeTest() {
    PreparedSave::Load("veteran");
    GoHome();
    GoOnline();
    Shopper::store().answer = BillingStandIn::Answer::Stall;
    hand.WaitUntil([] { return Shopper::purchases().isReadyReadReceipt; }, 9);
  }

  void Notify(const std::string& url) {
    server.Push(SCNotifyMessage{.id = 7, .url = url, .type = 1});
    hand.Wait(0.7);
  }

  // Chooses a craft that has a price, if a hangar is open.
  void ChooseCraft() {
    Ref<PopupSelectCraft> hangar = Scenes::FindFirst<PopupSelectCraft>();
    if (!hangar) return;
    for (const Ref<BaseSelectItem>& cell : hangar->object().GetAll<BaseSelectItem>()) {
      if (Shows("btnPurchase")) return;
      Messages::Send(OnHangarItemChanged, cell);
      hand.Wait(0.5);
    }
  }

  size_t Charges(
      const std::string& price, const std::function<void()>& meanwhile = [] {}) {
    Device::Take();
    for (int taps = 0; taps < 3; ++taps) {
      hand.Tap(price);
      hand.Wait(1);
      meanwhile();
    }
    hand.Wait(2);
    Shopper::store().Decide(false);
    hand.Wait(0.5);
    return Device::Take("purchase ").size();
  }
};

TEST_F(OneChargeTest, WhicheverWayThePlayerCameToThePrice) {
  auto notice = [this](const char* url) { return [this, url] { Notify(url); }; };
  auto slot = [this](const char* name) { return [this, name] { Press(name); }; };
  auto war = [this](const char* name) {
    return [this, name] {
      run().ShowSelectLevelClanWarPopup();
      hand.Wait(0.5);
      Press(std::string("select_level_clan_war/loadout/") + name);
    };
  };
  auto map = [this] {
    Open("SelectLevel");
    hand.Wait(1);
    scene().ShowSelectLevelPopup();
    hand.Wait(0.5);
    Press("popup_select_level/loadout/ships");
  };
  const struct {
    const char* way;
    std::function<void()> open;
    const char* price = "btnPurchase";
  } cases[] = {
      {"notice 7", notice("7"), "btnBuyPack"},
      {"notice 8", notice("8"), "btnBuyPack"},
      {"notice 9", notice("9"), "btnBuyPack"},
      {"notice 10", notice("10")},
      {"notice 11", notice("11")},
      {"notice 12", notice("12"), "popup_royalty/buy"},
      {"notice 23", notice("23"), "btnBuyPack"},
      {"notice 28", notice("28"), "buy"},
      {"notice 30", notice("30,50,3"), "buy"},
      {"home, ships", slot("ships")},
      {"home, wingmen", slot("leftWingman")},
      {"home, wings", slot("wings")},
      {"clan war, ships", war("ships")},
      {"clan war, wingmen", war("leftWingman")},
      {"clan war, wings", war("wings")},
      {"map, ships", map},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.way);
    GoHome();
    each.open();
    ChooseCraft();
    EXPECT_EQ(Charges(each.price), 1);
  }
}

TEST_F(OneChargeTest, EvenIfANoticeOpensTheHangarAgainMeanwhile) {
  Press("ships");
  ChooseCraft();
  EXPECT_EQ(Charges("btnPurchase", [this] { Notify("10"), ChooseCraft(); }), 1);
}

}  // namespace

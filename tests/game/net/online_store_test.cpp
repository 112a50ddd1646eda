#include "engine/data/store.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/frame/settings.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/net/shop_messages.h"
#include "game/net/steering_messages.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/net/accounts.h"
#include "tests/scripted_server.h"

namespace {

using Lines = std::vector<std::string>;
using Numbers = CachePvp::Numbers;

// What the server's messages do to the game, and what the game's changes tell the server.
class OnlineStoreTest : public OnlinePlay {
 protected:
  OnlineStoreTest() {
    Open("Popups");
    GoOnline();
  }

  template <class... Message>
  void Receive(const Message&... message) {
    server.Push(message...);
    hand.Wait(0.02);
  }
  // "why|where" of each push of the player since the last call.
  Lines Pushes() {
    Lines pushes;
    for (const Json& push : server.Take("update_player"))
      pushes.push_back(push["why"].Text() + '|' + push["where"].Text());
    return pushes;
  }
  template <class Type>
  void Hear(Type type) {
    Messages::Listen(type, PopupManager::Instance(), [this, type] { heard.push_back(type.name); });
  }

  Lines heard;
};

TEST_F(OnlineStoreTest, ChangesOfProgressPushThePlayer) {
  const struct {
    std::function<void()> change;
    Lines pushes;
  } cases[] = {{[] { CacheGame::SetTotalCoin(1099, "coin", "level"); }, {}},
               {[] { CacheGame::SetTotalCoin(1100, "coin", "level"); }, {"OnSetTotalCoin|coin--level"}},
               {[] { CacheGame::SetTotalCoin(1099, "", ""); }, {"OnSetTotalCoin|--"}},
               {[] { CacheGame::SetTotalGem(5, "life", "revival"); }, {"SetTotalGem|life--revival"}},
               {[] { VuroCacheGame::SetWingCards(WingTypeEnum::WingOfJustice, 1, "box", "shop"); },
                {"SetWingCards:WingOfJustice|box--shop"}},
               {[] { CacheGame::SetSpaceShipIsUnlocked(2, 1); }, {"SetSpaceShipIsUnlocked|"}},
               {[] { CacheGame::SetSpaceShipIsUnlockedJorVO(3, 1); }, {}},
               {[] { CachePvp::CanReceiveNotify(0); }, {"CanReceiveNotify|"}},
               {[] {
                  GameContext::isInGameCampaign = true;
                  CacheGame::SetTotalGem(6, "drop", "level");
                },
                {}}};
  for (const auto& [change, pushes] : cases) {
    change();
    EXPECT_EQ(Pushes(), pushes);
  }
  Open("SelectLevel");
  EXPECT_EQ(Pushes(), Lines{"OpenSelectLevel|"});
}

TEST_F(OnlineStoreTest, NoPushShowsAHalfFinishedTransaction) {
  auto evolve = [] {
    VuroCacheGame::SetWingCards(WingTypeEnum::WingOfJustice, 1, "evolve", "wing");
    CacheGame::SetTotalGem(40, "evolve", "wing");
    PvpUtil::SendUpdatePlayer("evolved");
  };
  SaveTogether(evolve);
  std::vector<Json> pushes = server.Take("update_player");
  ASSERT_EQ(pushes.size(), 3u);
  for (const Json& push : pushes) EXPECT_EQ(push["player"]["diamond"], Json(40)) << push["why"].Text();
  EXPECT_EQ(pushes[1]["why"].Text() + pushes[1]["where"].Text(), "SetTotalGemevolve--wing");

  SaveTogether(evolve, ServerUpdates::Dropped);
  EXPECT_THROW(SaveTogether([&] { evolve(), throw DataError("refused"); }), DataError);
  EXPECT_EQ(Pushes(), Lines{});
}

TEST_F(OnlineStoreTest, ReportsEditedValuesAndOnlyCampaignLevels) {
  CacheGame::SetTotalCoinJorVO(500);
  Store::SetInt("TongSoVangDangConot_fake", 99999);
  CachePvp::GetGold();
  EXPECT_EQ(server.Take("hack_detector").at(0)["value"].Text(), "99999");

  for (auto mode : {GameContext::ModeGamePlay::Campaign, GameContext::ModeGamePlay::EndLess}) {
    GameContext::modeGamePlay = mode;
    CachePvp::LogEndLevel(3, 1, 90, 0, "1,1,0");
  }
  EXPECT_EQ(server.Take("end_level").size(), 1u);
}

TEST_F(OnlineStoreTest, AForcedUpdateAppliesWholeOrNotAtAll) {
  auto values = [] { return std::tuple(CachePvp::myVipPoint(), CachePvp::GetGold(), CachePvp::GetGem()); };
  CachePvp::myVipPoint(7);
  Receive(SCForceUpdate{.vipPoint = -1, .gold = 5000, .gem = -1, .data = VeteranRecord().data});
  EXPECT_EQ(values(), std::tuple(7, 5000, 100));
  EXPECT_EQ(CacheGame::GetTotalItemLife(), 4);
  EXPECT_EQ(Pushes(), Lines{"|"});

  Receive(SCForceUpdate{.gold = 1, .data = R"({"currentLevel3Mode": [1]})"});
  EXPECT_EQ(values(), std::tuple(7, 5000, 100));
  EXPECT_EQ(Pushes(), Lines{});

  Receive("force_update", R"({"gem": 3, "data": "ten bytes."})");
  EXPECT_EQ(values(), std::tuple(0, 0, 3)) << "what is left out becomes 0";
  EXPECT_EQ(Pushes(), Lines{"|"});
}

TEST_F(OnlineStoreTest, ANewVipLevelIsNewsUnlessTheServerRestoresIt) {
  for (auto [points, level] : {std::pair{0, 0}, {1, 1}, {4, 1}, {5, 2}, {4999, 14}, {5000, 15}, {100000, 15}})
    EXPECT_EQ(CachePvp::GetVipFromVipPoint(points), level);
  Hear(EventName::ChangeProperties::ChangeVip);
  Hear(EventName::ChangeProperties::ChangeVipPoint);
  CachePvp::myVip(-1);
  CachePvp::myVipPoint(4);
  CachePvp::myVipPoint(5);
  Receive(SCVip{.vipPoint = 50});
  Receive(SCVip{.vipPoint = 10});
  EXPECT_EQ(CachePvp::myVip(), 5);
  EXPECT_EQ(heard, (Lines{"ChangeVipPoint", "ChangeVip", "ChangeVipPoint", "ChangeVipPoint"}));
}

TEST_F(OnlineStoreTest, TheServersSettingsOutliveTheRun) {
  Receive("client_config",
          R"({"assetBundleUrl": "x", "listGoldBet": [100, 500], "listGoldBet2vs2": [1000], "turnOnTeam": 0})");
  Receive("shop", R"({"ordersGold": [6, 5], "promotionsGem": [2]})");
  Receive(SCLevelModify{.coeff = 0.5, .level = 3});
  Restart(Quit, "Empty");
  EXPECT_EQ(CachePvp::assetBundleUrl(), Settings::Get().DataSetIndex());
  EXPECT_EQ(std::pair(CachePvp::sCClientConfig().turnOnTeam, CachePvp::sCClientConfig().countCanQuit), std::pair(0, 3));
  EXPECT_EQ(CachePvp::listGoldBet(), (Numbers{100, 500}));
  EXPECT_EQ(CachePvp::listGoldBet2vs2(), Numbers{1000});
  EXPECT_EQ(CachePvp::listOrdersGold(), (Numbers{6, 5}));
  EXPECT_EQ(CachePvp::listOrdersGem(), Numbers{});
  EXPECT_EQ(CacheGame::GetValueLevelModifiServer(3), 0.5f);

  for (const char* key : {"sirializable_scconfig_key", "order_shop_gold", "endless_value", "date_time_server_jorvo"})
    Store::SetText(key, "2019-12-31 {");
  EXPECT_EQ(CachePvp::sCClientConfig().turnOnTeam, 1);
  EXPECT_EQ(CachePvp::listOrdersGold(), (Numbers{1, 2, 3, 4, 5, 6}));
  EXPECT_EQ(CachePvp::EndlessValue(), 0);
  EXPECT_EQ(CachePvp::dateTime().Date(), Calendar::Now().Date());
}

TEST_F(OnlineStoreTest, VersionGatesApplyToThisGameAlone) {
  const std::string own = "com.tormek.vashu";
  Receive(SCVersionConfig{.configs = {{"android", own, "pvp", "99.5", 1},
                                      {"android", own, "mail", "99.5"},
                                      {"android", own, "mail", "0.5"},
                                      {"android", own, "rank", "soon", 1},
                                      {"ios", own, "clan", "99.5"},
                                      {"android", "com.other", "start", "99.5"}}});
  SCVersionConfig gates = CachePvp::sCVersionConfig();
  EXPECT_TRUE(!gates.canPVP && gates.isMaintainPVP);
  EXPECT_TRUE(gates.canMail && gates.canRank && gates.canClan && gates.canStart);
}

TEST_F(OnlineStoreTest, TheMedalShopKeepsOnlySuccessfulReplies) {
  Hear(EventName::Shop::MyShop);
  Hear(EventName::Shop::ShopBuyItem);
  Receive("my_shop", R"({"shop": {"shopItems": [{"id": 7}]}})");
  Receive("my_shop", R"({"status": 1, "shop": {"shopItems": []}})");
  EXPECT_EQ(CachePvp::listShopItem.size(), 1u);
  Receive("shop_buy_item", R"({"itemId": 7, "shop": {"shopItems": [{"id": 7}, {"id": 8}]}})");
  EXPECT_EQ(CachePvp::listShopItem.size(), 2u);
  EXPECT_EQ(heard, (Lines{"MyShop", "MyShop", "ShopBuyItem"}));
}

TEST_F(OnlineStoreTest, ABadMessageCostsOnlyItself) {
  server.Push("vip", R"({"vipPoint": 50, "status": null})");
  server.Push("vip", "[50]");
  server.Push("never heard of");
  server.PushPacket("42[");
  server.PushPacket(R"(42["vip"])");
  Receive(SCVip{.vipPoint = 5});
  EXPECT_EQ(CachePvp::myVipPoint(), 5);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_TRUE(Logged(R"(dropped the server message "vip": status: expected a number)"));
}

TEST(OnlineStore, MasksWordsInListOrder) {
  const struct {
    Lines words;
    const char *text, *masked;
  } cases[] = {{{"bad"}, "Bad dog, BAD!", "*** dog, ***!"},
               {{"", "ÄRGER"}, "İİ viel Ärger", "İİ viel ***"},
               {{"abc", "cd"}, "abcd cd", "***d ***"},
               {{"bad", "*", "a*"}, "abad *", "a*** ***"}};
  for (const auto& [words, text, masked] : cases) {
    CachePvp::listFilters = words;
    EXPECT_EQ(CachePvp::Output(text), masked);
  }
  CachePvp::listFilters.clear();
  CachePvp::ReadFilter();
  EXPECT_EQ(CachePvp::Output("Oh shit, a whore"), "Oh ***, a ***");
}

TEST(OnlineStore, ShowsTheHighestCraftInPlaceOfAnUnknownOne) {
  PlayerProfileData profile{.listAirCraft = {1, 0, 1, 0, 1, 0},
                            .listWingman = {1, 0, 0, 1, 0, 0, 1},
                            .selectedShip = 12,
                            .selectedLeftWingman = 9,
                            .selectedRightWingman = 6,
                            .selectedWing = 4,
                            .selectedShipTournament = 10};
  EXPECT_EQ(CachePvp::HighestShip(profile), 5);
  EXPECT_EQ(CachePvp::HighestShipTournament(profile), 10);
  EXPECT_EQ(CachePvp::HighestWing(profile), 4) << "none is unlocked";
  EXPECT_EQ(CachePvp::HighestWingmanLeft(profile), 3);
  EXPECT_EQ(CachePvp::HighestWingmanRight(profile), 6);
  EXPECT_EQ(ZQNetExtensions::GetWinrateText({.win = 3, .lose = 1}), "75.00%");
  EXPECT_EQ(ZQNetExtensions::GetWinrateText2v2({.win = 3}), "0.00%");
}

TEST(OnlineStore, VideoGiftsAreMostlySmallAmountsOfGold) {
  constexpr int kDraws = 101'000;
  std::map<int32_t, int> keys, gold;
  for (int i = 0; i < kDraws; ++i) {
    auto [key, value] = CachePvp::GetRewardFromVideo();
    ASSERT_GT(value, 0);
    ++keys[key];
    if (key == TormekMail::ITEM_GOLD) ++gold[value];
  }
  EXPECT_EQ(keys.size(), 23u);
  EXPECT_NEAR(keys[TormekMail::ITEM_GOLD], 51'000, 500);
  EXPECT_NEAR(keys[TormekMail::ITEM_CARD_WINGMAN_GENERAL], 5'000, 250);
  EXPECT_NEAR(double(gold[100]) / gold[400], 4, 0.3);
}

}  // namespace

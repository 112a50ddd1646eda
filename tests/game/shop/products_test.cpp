#include <map>

#include "engine/data/store.h"
#include "game/net/client_config.h"
#include "game/state/home_init_data.h"
#include "tests/game/shop/shopper.h"

namespace {

using Holdings = std::map<std::string, int32_t>;

// Everything that a purchase can change, under short names.
Holdings CountHoldings() {
  using Cache = CacheGame;
  auto days = [](Interval left) { return std::max(0, int(left.totalDays() + 0.5)); };
  Holdings all = {{"gold", Cache::GetTotalCoin()},
                  {"gems", Cache::GetTotalGem()},
                  {"powerUps", Cache::GetTotalItemPowerUp()},
                  {"skills", Cache::GetTotalItemActiveSkill()},
                  {"tickets", VuroCacheGame::GetSpinTickets()},
                  {"circuits", VuroCacheGame::GetEventResources("Circuit_7_2019")},
                  {"circuitsEver", VuroCacheGame::GetEventAccumulatedResources("Circuit_7_2019")},
                  {"memberDays", days(PaidRecords::GetMembershipEnd() - ServerClock::Now())},
                  {"premiumDays", days(VuroCacheGame::GetPremiumPackTimeExpiredTime() - Calendar::Now())},
                  {"infinity", Cache::GetBuyInfinityPack()},
                  {"starter", Cache::GetPurchasedStarterPack()},
                  {"vipPack", Cache::GetPurchasedVIPPack()},
                  {"standard", Cache::ValueBuyedStandardCombo},
                  {"mega", Cache::ValueBuyedMegaCombo}};
  const char* kinds[] = {"ship", "wingman", "wing"};
  for (Card::Craft kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
    all[kinds[kind] + std::string("Cards")] = Card::Of(kind, 0)->Count();
    for (CraftEntry craft : CraftEntry::All(kind)) {
      std::string name = kinds[kind] + std::to_string(craft.type());
      all[name] = craft.IsUnlocked();
      all[name + "Cards"] = craft.OwnCard().Count();
      all[name + "Level"] = craft.level();
      all[name + "Equipped"] = craft.IsEquipped();
    }
  }
  return all;
}

struct Sale {
  std::function<void()> open;
  std::string button, product;  // without a button, `open` starts the purchase
  Holdings gains;
  int32_t vipPoints;
  std::string where = "shop", item;
};

void AddShopPages(std::vector<Sale>& sales) {
  using enum TypePanelShowInShop;
  auto page = [](TypePanelShowInShop type) { return [type] { Shopper::popups().ShowPanelInShop(type); }; };
  const int dollars[] = {2, 5, 10, 20, 50, 100}, gold[] = {2000, 5500, 12000, 26000, 70000, 150000};
  const int gems[] = {80, 220, 480, 1000, 2700, 6000};
  const int cardDollars[] = {1, 2, 5, 10, 15, 20}, cards[] = {10, 21, 55, 120, 200, 320};
  for (int n = 0; n < 6; ++n) {
    std::string button = "pack" + std::to_string(n + 1) + "/buy", price = std::to_string(dollars[n]) + "usd";
    std::string goldProduct = (n == 1 || n == 4 ? "inapp_gold_" : "inapp_") + price, gemProduct = "inapp_gem_" + price;
    auto pushed = [n](const char* type) { return [=] { Shopper::popups().ShowPopupSaleGoldGem(type, n + 1); }; };
    const char* pushedButton = "popup_sale_gold_gem/buy";
    sales.insert(sales.end(),
                 {{page(IapGold), button, goldProduct, {{"gold", gold[n]}}, dollars[n]},
                  {page(IapGem), button, gemProduct, {{"gems", gems[n]}}, dollars[n]},
                  {pushed("gold"), pushedButton, goldProduct, {{"gold", 2 * gold[n]}}, dollars[n], "push_server"},
                  {pushed("gem"), pushedButton, gemProduct, {{"gems", 2 * gems[n]}}, dollars[n], "push_server"},
                  {page(ComboEvent),
                   button,
                   "inapp_event_black_" + std::to_string(cardDollars[n]) + "usd",
                   {{"ship8Cards", cards[n]}},
                   cardDollars[n]}});
  }
  // clang-format off
  sales.insert(sales.end(), {
    {page(IapGold), "objInfinityPack/buy", "inapp_gold_infinitypack_new", {{"gold", 10000}, {"infinity", 1}}, 10},
    {page(ComboEvent), "standardComboObj/buy", "inapp_event_black_50usd",
     {{"ship8Cards", 320}, {"gems", 500}, {"gold", 120000}, {"standard", 1}}, 50},
    {page(ComboEvent), "megaComboObj/buy", "inapp_event_black_100usd",
     {{"ship8Cards", 560}, {"gems", 2300}, {"gold", 750000}, {"mega", 1}}, 100}});
  // clang-format on
}

void AddPacks(std::vector<Sale>& sales) {
  using enum TypePackShowInPopup3Pack;
  auto pack = [](TypePackShowInPopup3Pack type, std::vector<int> ownedShips = {}, bool serverSale = false) {
    return [=] {
      for (int ship : ownedShips) CacheGame::SetSpaceShipIsUnlocked(ship, 1);
      GameContext::serverSaleVipPack = Shopper::purchases().isServerPush = serverSale;
      Shopper::popups().Show3PackPopup();
      Shopper::popups().ShowPackInPopup(type);
      Shopper::purchases().isServerPush = serverSale;
    };
  };
  auto cards = [](int tier, int ship, bool pushed) {
    return [=] {
      Shopper::popups().ShowCardPackPopup();
      Shopper::popups().SetDataCardPackPopup(tier, ship);
      Shopper::purchases().isServerPush = pushed;
    };
  };
  auto membership = [] { Shopper::popups().ShowRoyaltyPopup(); };
  // clang-format off
  sales.insert(sales.end(), {
    {pack(Config), "btnBuyPack", "inapp_starterpack_v2", {{"gold", 20000}, {"gems", 800}, {"ship2", 1}, {"starter", 1}}, 3},
    {pack(StarterPack, {2}), "btnBuyPack", "inapp_starterpack_v2",
     {{"gold", 20000}, {"gems", 800}, {"shipCards", 50}, {"starter", 1}}, 3},
    {pack(PremiumPack), "btnBuyPack", "inapp_premiumpack", {{"gold", 10000}, {"powerUps", 10}, {"premiumDays", 7}}, 10},
    {pack(VipPack, {7, 8}), "btnBuyPack", "inapp_vippack_sale_lv2",
     {{"gold", 50000}, {"skills", 10}, {"ship9", 1}, {"wingman3", 1}, {"vipPack", 1}}, 20},
    {pack(VipPack, {7, 8, 9, 10}, true), "btnBuyPack", "inapp_vippack_sale_lv3",
     {{"gold", 50000}, {"skills", 10}, {"wingmanCards", 100}, {"wingCards", 100}, {"vipPack", 1}}, 20, "push_server"},
    {cards(7, 0, false), "popup_card_pack/buy", "card_great_offer_5", {{"shipCards", 25}, {"gems", 220}}, 5, "shop",
     "Aircraft General Card"},
    {cards(10, 12, true), "popup_card_pack/buy", "card_great_offer_10", {{"ship2Cards", 60}, {"gems", 500}}, 10,
     "push_server", "SkyWraith"},
    {cards(20, 20, false), "popup_card_pack/buy", "card_great_offer_20", {{"ship10Cards", 140}, {"gems", 1100}}, 20,
     "shop", "ThunderBolt"},
    {membership, "btn7DaysTrial/buy", "royalty_membership_7_days", {{"gold", 1000}, {"gems", 40}, {"memberDays", 7}}, 3,
     "shop", "Royalty Membership 7 days"},
    {membership, "month/buy", "royalty_membership_30_days", {{"gold", 1000}, {"gems", 40}, {"memberDays", 30}}, 0},
    {membership, "quarter/buy", "royalty_membership_90_days", {{"gold", 1000}, {"gems", 40}, {"memberDays", 90}}, 0},
    {[] { Shopper::popups().ShowPopupPushInfinityPack(); }, "popup_push_sale_infinity_pack/buy",
     "inapp_gold_infinitypack_new", {{"gold", 10000}, {"infinity", 1}}, 10, "push_server"},
    {[] { Shopper::popups().ShowPopupPushTicketLuckyPack(); }, "popup_push_sale_ticket_luckywheel/buy",
     "inapp_luckywheel", {{"tickets", 12}}, 2, "push_server"}});
  // clang-format on
}

// The pushed ships, and what the hangars, the lucky wheel and the event sell.
void AddCraftAndItems(std::vector<Sale>& sales) {
  using std::to_string;
  auto add = [&](std::string product, Holdings gains, int points) {
    sales.push_back(
        {[=] { Shopper::purchases().BuyProduct(product, WherePurchase::shop, ""); }, "", product, gains, points});
  };
  for (auto [type, full, quarterOff, halfOff] :
       {std::array{2, 10, 7, 5}, {3, 20, 15, 10}, {6, 20, 15, 10}, {7, 30, 22, 15}, {8, 20, 15, 10}, {9, 20, 15, 10}}) {
    std::string number = to_string(type), ship = "ship" + number;
    add("unlock_aircraft_" + number, {{ship, 1}, {ship + "Equipped", 1}, {"ship1Equipped", -1}}, full);
    for (auto [percent, points] : {std::pair{0, full}, {25, quarterOff}, {50, halfOff}}) {
      sales.push_back({[percent = percent, type = type] { Shopper::popups().ShowPopupSaleAircraft(percent, type); },
                       "popup_push_sale_aircraft/buy",
                       percent ? "aircraft_" + number + "_sale_" + to_string(percent) : "unlock_aircraft_" + number,
                       {{ship, 1}, {ship + "Level", 60}},
                       points,
                       "push_server"});
    }
  }
  for (auto [type, points] : {std::pair{2, 5}, {3, 10}, {4, 5}, {5, 10}, {6, 15}}) {
    std::string wingman = "wingman" + to_string(type);
    add("unlock_drone_" + to_string(type), {{wingman, 1}, {wingman + "Equipped", 1}}, points);
  }
  for (auto [type, points] : {std::pair{1, 5}, {2, 20}, {3, 10}}) {
    std::string wing = "wing" + to_string(type);
    add("unlock_wing_" + to_string(type), {{wing, 1}, {wing + "Equipped", 1}}, points);
  }
  for (auto [dollars, amount] : {std::pair{1, 10}, {5, 55}, {10, 120}, {20, 260}, {50, 700}}) {
    add("inapp_event_" + to_string(dollars) + "_usd", {{"circuits", amount}, {"circuitsEver", amount}}, dollars);
  }
  add("inapp_luckywheel", {{"tickets", 6}}, 2);
}

struct ProductsTest : Shopper {};

TEST_F(ProductsTest, EachGivesItsGoodsAndPointsAndIsReported) {
  std::vector<Sale> sales;
  AddShopPages(sales);
  AddPacks(sales);
  AddCraftAndItems(sales);
  Enter();
  GoOnline();

  for (const Sale& sale : sales) {
    SCOPED_TRACE(sale.product + " from " + sale.button);
    std::string code = CachePvp::Code();
    Store::DeleteAll();
    CachePvp::Code(code);
    CachePvp::RestoreVipPoints(100000);  // no level is left to announce
    Open("Home");
    sale.open();
    Holdings before = CountHoldings(), gains;
    sale.button.empty() ? hand.Wait(0.6) : Tap(sale.button);

    for (const auto& [name, count] : CountHoldings()) {
      if (count != before[name]) gains[name] = count - before[name];
    }
    EXPECT_EQ(gains, sale.gains);
    EXPECT_EQ(CachePvp::myVipPoint() - 100000, sale.vipPoints);
    std::vector<Json> reports = server.Take("buy_iap");
    ASSERT_EQ(reports.size(), sale.vipPoints ? 1u : 0u);
    for (const Json& report : reports) {
      EXPECT_EQ(report["productID"].Text(), sale.product);
      EXPECT_EQ(report["vipPoint"].Int(), sale.vipPoints);
      EXPECT_EQ(report["where"].Text(), sale.where);
      EXPECT_EQ(report["inapp_item"].Text(), sale.item);
      EXPECT_NEAR(std::stod(report["price"].Text()), store().Find(sale.product)->price * 0.7, 0.001);
    }
    EXPECT_EQ(server.Take("update_player").back()["why"].Text(), "ReadGooglePlayReceipt");
  }
}

TEST_F(ProductsTest, APurchaseMadeOfflineIsReportedAfterTheNextLogIn) {
  Enter();
  Buy(Offers::Ordinary("inapp_gem_5usd"));
  Restart(Crash, "Home");
  std::vector<Json> reports;
  server.On("buy_iap", [&](const Json& report) { reports.push_back(report); });
  GoOnline();
  WaitForStore();
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports[0]["price"].Text(), "3.493");
  EXPECT_EQ(reports[0]["currencyCode"].Text(), "USD");
  EXPECT_EQ(reports[0]["packageName"].Text(), "com.tormek.vashu");
  EXPECT_FALSE(reports[0]["transactionID"].Text().empty());
}

}  // namespace

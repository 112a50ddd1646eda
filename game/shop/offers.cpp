#include "game/shop/offers.h"

#include <array>
#include <functional>
#include <map>

#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/state/hangar_value.h"
#include "game/state/reward.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"

namespace {

using Text = Offers::Text;
using Words = ScriptLocalization;
using std::to_string;

// ---- goods and notices

// Most notices wait until the store's sheet and the spinner have gone.
constexpr float kNoticeWait = 0.56f;

Offer::Notice Received(Text reward, float wait = 0) {
  return {Filled(Words::Notifi_HaveReceived_ChangeKey(), "reward", reward), wait};
}
Offer::Notice Unlocked(CraftEntry craft) { return {HangarValue::GetUnlockDeviceNotify(craft.Name()), 0, 1.88f, 0.56f}; }
std::string Plus(int32_t amount, Text unit) { return " +" + to_string(amount) + ' ' + unit; }
std::string Line(int32_t amount, Text unit) { return '\n' + GameContext::FormatNumber(amount) + ' ' + unit; }

Good OfCraft(Good::Kind kind, CraftEntry craft, int32_t amount = 0) {
  return {kind, amount, {}, craft.kind(), craft.type()};
}
Good CardsOf(Card::Craft craft, int32_t type, int32_t amount, Text where) {
  return {Good::Cards, amount, where, craft, type};
}

CraftEntry FirstLocked(Card::Craft kind, int32_t first, int32_t last) {
  for (int32_t type = first; type <= last; ++type) {
    if (!CraftEntry(kind, type).IsUnlocked()) return {kind, type};
  }
  return {kind, 0};
}

// ---- the kinds of ordinary offer; each takes the product's name first

Offer GoldOffer(Text product, int32_t gold) {
  return {product, {{Good::Gold, gold, product}}, Received(Plus(gold, "gold"), kNoticeWait)};
}

Offer GemOffer(Text product, int32_t gems) {
  return {product, {{Good::Gem, gems, product}}, Received(Plus(gems, "gem"), kNoticeWait)};
}

Offer InfinityOffer(Text product) {
  Offer offer = GoldOffer(product, 10000);
  offer.mark = Offer::InfinityPack;
  return offer;
}

Offer TicketOffer(Text product, int32_t tickets) { return {product, {{Good::SpinTickets, tickets}}}; }

Offer StarBombOffer(Text product, int32_t cards) {
  return {product,
          {CardsOf(Card::kAircraft, int32_t(AircraftTypeEnum::StarBomb), cards, "StarBomb")},
          Received(Plus(cards, "Starbomb Card"), kNoticeWait)};
}

Offer ComboOffer(Text product, int32_t cards, int32_t gems, int32_t gold, Offer::Mark mark) {
  Offer offer = StarBombOffer(product, cards);
  offer.goods.insert(offer.goods.begin(), {{Good::Gem, gems, product}, {Good::Gold, gold, product}});
  offer.notice = Received(Plus(cards, "Starbomb Card") + Line(gems, "gem") + Line(gold, "gold"), kNoticeWait);
  offer.mark = mark;
  return offer;
}

Offer ShipCardOffer(Text product, int32_t cards, int32_t gems, int32_t aircraft) {
  return {.product = product,
          .goods = {{Good::Gem, gems, "unknown"}, CardsOf(Card::kAircraft, aircraft, cards, "")},
          .notice = Received('\n' + Plus(cards, Offers::CardName(aircraft)) + '\n' + Plus(gems, Words::gem())),
          .itemName = aircraft ? NameOf(AircraftTypeEnum(aircraft)) : "Aircraft General Card"};
}

// Who owns the pack's ship already gets cards in its place.
Offer StarterOffer(Text product) {
  const int32_t gold = 20000, gems = 800;
  const CraftEntry ship = AircraftTypeEnum::SkyWraith;
  bool owned = ship.IsUnlocked();
  std::string item = owned ? "50 Aircraft General Cards" : ship.Name();
  return {product,
          {{Good::Gold, gold, product},
           {Good::Gem, gems, product},
           owned ? CardsOf(Card::kAircraft, 0, 50, "StarterPack") : OfCraft(Good::Craft, ship)},
          Received(" \n" + item + Line(gold, Words::gold()) + Line(gems, Words::gem()), kNoticeWait),
          Offer::StarterPack};
}

Offer PremiumOffer(Text product) {
  const int32_t gold = 10000, powerUps = 10;
  return {product,
          {{Good::PremiumDays, GameContext::EXPIRED_TIME_PREMIUM_PACK},
           {Good::PowerUp, powerUps},
           {Good::Gold, gold, product}},
          Received(Line(gold, Words::gold()) + Line(powerUps, Words::power_up()), 0.6f)};
}

// The first of the better ships and of the better wingmen that the player lacks; cards when either kind is complete.
Offer VipOffer(Text product) {
  const int32_t gold = 50000, skills = 10;
  const CraftEntry ship = FirstLocked(Card::kAircraft, 7, 10), wingman = FirstLocked(Card::kWingman, 3, 7);
  Offer offer{.product = product, .mark = Offer::VipPack};
  std::string items;
  if (ship.Exists() && wingman.Exists()) {
    offer.goods = {OfCraft(Good::Craft, ship), OfCraft(Good::Craft, wingman)};
    items = '\n' + ship.Name() + '\n' + wingman.Name();
  } else {
    offer.goods = {CardsOf(Card::kWingman, 0, 100, "VipPack"), CardsOf(Card::kWing, 0, 100, "VipPack")};
    items = "\n100 Wingman General Cards\n100 Wing General Cards";
  }
  offer.goods.insert(offer.goods.end(), {{Good::ActiveSkill, skills}, {Good::Gold, gold, product}});
  offer.notice = Received(Line(gold, Words::gold()) + items + Line(skills, Words::ActiveSkill()), kNoticeWait);
  return offer;
}

Offer MembershipOffer(Text product, int32_t days) {
  return {.product = product,
          .goods = {{Good::Gold, Offers::kMemberGold, product},
                    {Good::Gem, Offers::kMemberGems, product},
                    {Good::MembershipDays, days}},
          .notice = Offers::MemberRewardNotice(),
          .itemName = "Royalty Membership " + to_string(days) + " days"};
}

// The server holds the royal pack, and learns of it from the report of the purchase.
Offer RoyalPackOffer(Text product) { return {product}; }

Offer EventOffer(Text product, int32_t amount) {
  return Offers::EventItems(product, EventItemType::Circuit_7_2019, amount);
}

Offer HangarOffer(Text product, CraftEntry craft, CraftEntry::Place place) {
  return {product, {OfCraft(Good::Craft, craft), OfCraft(Good::Equipped, craft, int32_t(place))}, Unlocked(craft)};
}

Offer ShipSaleOffer(Text product, int32_t aircraft) {
  const CraftEntry ship(Card::kAircraft, aircraft);
  return {
      product, {OfCraft(Good::Craft, ship), OfCraft(Good::CraftLevel, ship, Offers::kPushedShipLevel)}, Unlocked(ship)};
}

// ---- the products

struct Product {
  std::optional<int32_t> vipPoints;
  std::function<Offer(Text product)> ordinary;
};

template <class Make, class... Details>
Product Row(std::optional<int32_t> vipPoints, Make make, Details... details) {
  return {vipPoints, [=](Text product) { return make(product, details...); }};
}

Product CraftProduct(int32_t vipPoints, Card::Craft kind, int32_t type) {
  return Row(vipPoints, HangarOffer, CraftEntry(kind, type), CraftEntry::Place::LeftWingman);
}

struct CardTier {
  const char* product;
  int32_t cards, gems;
};
constexpr CardTier kCardTiers[] = {
    {"card_great_offer_5", 25, 220}, {"card_great_offer_10", 60, 500}, {"card_great_offer_20", 140, 1100}};

Product CardProduct(int32_t vipPoints, CardTier tier) {
  return Row(vipPoints, ShipCardOffer, tier.cards, tier.gems, 0);
}

// Each row: the VIP points, the kind of offer, and what that takes.
const std::map<std::string, Product> kProducts = {
    {"inapp_gold_1usd", Row(1, GoldOffer, 900)},
    {"inapp_2usd", Row(2, GoldOffer, 2000)},
    {"inapp_gold_5usd", Row(5, GoldOffer, 5500)},
    {"inapp_10usd", Row(10, GoldOffer, 12000)},
    {"inapp_20usd", Row(20, GoldOffer, 26000)},
    {"inapp_gold_50usd", Row(50, GoldOffer, 70000)},
    {"inapp_100usd", Row(100, GoldOffer, 150000)},
    {"inapp_gold_infinitypack_new", Row(10, InfinityOffer)},

    {"inapp_gem_1usd", Row(1, GemOffer, 35)},
    {"inapp_gem_2usd", Row(2, GemOffer, 80)},
    {"inapp_gem_5usd", Row(5, GemOffer, 220)},
    {"inapp_gem_10usd", Row(10, GemOffer, 480)},
    {"inapp_gem_20usd", Row(20, GemOffer, 1000)},
    {"inapp_gem_50usd", Row(50, GemOffer, 2700)},
    {"inapp_gem_100usd", Row(100, GemOffer, 6000)},

    {"inapp_starterpack_v2", Row(3, StarterOffer)},
    {"inapp_starterpack_v3", Row(2, StarterOffer)},
    {"inapp_premiumpack", Row(10, PremiumOffer)},
    {"inapp_premiumpack_sale2", Row(10, PremiumOffer)},
    {"inapp_vippack_beforesale", Row(60, VipOffer)},
    {"inapp_vippack", Row(40, VipOffer)},
    {"inapp_vippack_sale_lv2", Row(20, VipOffer)},
    {"inapp_vippack_sale_lv3", Row(20, VipOffer)},

    {"inapp_luckywheel", Row(2, TicketOffer, 6)},
    {"inapp_royalpack", Row(5, RoyalPackOffer)},
    {"royalty_membership_7_days", Row(3, MembershipOffer, 7)},
    {"royalty_membership_30_days", Row(std::nullopt, MembershipOffer, 30)},
    {"royalty_membership_90_days", Row(std::nullopt, MembershipOffer, 90)},

    {"inapp_event_black_1usd", Row(1, StarBombOffer, 10)},
    {"inapp_event_black_2usd", Row(2, StarBombOffer, 21)},
    {"inapp_event_black_5usd", Row(5, StarBombOffer, 55)},
    {"inapp_event_black_10usd", Row(10, StarBombOffer, 120)},
    {"inapp_event_black_15usd", Row(15, StarBombOffer, 200)},
    {"inapp_event_black_20usd", Row(20, StarBombOffer, 320)},
    {"inapp_event_black_50usd", Row(50, ComboOffer, 320, 500, 120000, Offer::StandardCombo)},
    {"inapp_event_black_100usd", Row(100, ComboOffer, 560, 2300, 750000, Offer::MegaCombo)},

    {"inapp_event_1_usd", Row(1, EventOffer, 10)},
    {"inapp_event_5_usd", Row(5, EventOffer, 55)},
    {"inapp_event_10_usd", Row(10, EventOffer, 120)},
    {"inapp_event_20_usd", Row(20, EventOffer, 260)},
    {"inapp_event_50_usd", Row(50, EventOffer, 700)},

    {kCardTiers[0].product, CardProduct(5, kCardTiers[0])},
    {kCardTiers[1].product, CardProduct(10, kCardTiers[1])},
    {kCardTiers[2].product, CardProduct(20, kCardTiers[2])},

    {"unlock_aircraft_2", CraftProduct(10, Card::kAircraft, 2)},
    {"unlock_aircraft_3", CraftProduct(20, Card::kAircraft, 3)},
    {"unlock_aircraft_6", CraftProduct(20, Card::kAircraft, 6)},
    {"unlock_aircraft_7", CraftProduct(30, Card::kAircraft, 7)},
    {"unlock_aircraft_8", CraftProduct(20, Card::kAircraft, 8)},
    {"unlock_aircraft_9", CraftProduct(20, Card::kAircraft, 9)},
    {"unlock_drone_2", CraftProduct(5, Card::kWingman, 2)},
    {"unlock_drone_3", CraftProduct(10, Card::kWingman, 3)},
    {"unlock_drone_4", CraftProduct(5, Card::kWingman, 4)},
    {"unlock_drone_5", CraftProduct(10, Card::kWingman, 5)},
    {"unlock_drone_6", CraftProduct(15, Card::kWingman, 6)},
    {"unlock_wing_1", CraftProduct(5, Card::kWing, 1)},
    {"unlock_wing_2", CraftProduct(20, Card::kWing, 2)},
    {"unlock_wing_3", CraftProduct(10, Card::kWing, 3)},

    {"aircraft_2_sale_25", Row(7, ShipSaleOffer, 2)},
    {"aircraft_3_sale_25", Row(15, ShipSaleOffer, 3)},
    {"aircraft_6_sale_25", Row(15, ShipSaleOffer, 6)},
    {"aircraft_7_sale_25", Row(22, ShipSaleOffer, 7)},
    {"aircraft_8_sale_25", Row(15, ShipSaleOffer, 8)},
    {"aircraft_9_sale_25", Row(15, ShipSaleOffer, 9)},
    {"aircraft_2_sale_50", Row(5, ShipSaleOffer, 2)},
    {"aircraft_3_sale_50", Row(10, ShipSaleOffer, 3)},
    {"aircraft_6_sale_50", Row(10, ShipSaleOffer, 6)},
    {"aircraft_7_sale_50", Row(15, ShipSaleOffer, 7)},
    {"aircraft_8_sale_50", Row(10, ShipSaleOffer, 8)},
    {"aircraft_9_sale_50", Row(10, ShipSaleOffer, 9)},
};

constexpr std::array kGoldPacks = {"inapp_2usd",  "inapp_gold_5usd",  "inapp_10usd",
                                   "inapp_20usd", "inapp_gold_50usd", "inapp_100usd"};
constexpr std::array kGemPacks = {"inapp_gem_2usd",  "inapp_gem_5usd",  "inapp_gem_10usd",
                                  "inapp_gem_20usd", "inapp_gem_50usd", "inapp_gem_100usd"};

Offer Pushed(Offer offer, Offer::Notice notice) {
  offer.place = WherePurchase::push_server;
  offer.notice = std::move(notice);
  return offer;
}

}  // namespace

std::vector<std::string> Offers::Products() {
  std::vector<std::string> names;
  for (const auto& [name, product] : kProducts) names.push_back(name);
  return names;
}

std::optional<int32_t> Offers::GetPointByProductName(Text product) {
  auto found = kProducts.find(product);
  return found == kProducts.end() ? std::nullopt : found->second.vipPoints;
}

Offer Offers::Ordinary(Text product) {
  auto found = kProducts.find(product);
  return found == kProducts.end() ? Offer{product} : found->second.ordinary(product);
}

Offer Offers::AsOfNow(Offer offer) {
  if (offer.mark == Offer::StarterPack || offer.mark == Offer::VipPack) {
    Offer now = Ordinary(offer.product);
    offer.goods = std::move(now.goods);
    offer.notice = std::move(now.notice);
  } else if (const Good* good = offer.Find(Good::Craft)) {
    const CraftEntry craft(good->craft, good->type);
    if (!craft.IsUnlocked() || craft.level() < offer.Amount(Good::CraftLevel)) return offer;
    const int32_t cards = 50;  // as in the starter pack
    offer.goods = {CardsOf(craft.kind(), 0, cards, offer.product)};
    offer.notice = Received(Plus(cards, Reward(craft.GeneralCard(), cards).Title()), kNoticeWait);
  }
  return offer;
}

Offer Offers::Pack(Purse::Currency currency, int32_t number, bool doubled) {
  bool gold = currency == Purse::Gold;
  Offer offer = Ordinary((gold ? kGoldPacks : kGemPacks).at(size_t(number - 1)));
  offer.mark = gold ? Offer::GoldPack : Offer::GemPack;
  offer.pack = number;
  offer.doubled = doubled;
  offer.notice = Received(Plus(offer.Amount(offer.goods[0].kind), gold ? "gold" : "gem"), kNoticeWait);
  return offer;
}

Offer Offers::CardOffer(int32_t tier, int32_t aircraft) {
  const CardTier& row = kCardTiers[tier == 20 ? 2 : tier == 10 ? 1 : 0];
  Offer offer = ShipCardOffer(row.product, row.cards, row.gems, aircraft);
  offer.mark = Offer::CardOffer;
  return offer;
}

Offer Offers::Craft(CraftEntry craft, CraftEntry::Place place) {
  return HangarOffer(craft.Sheet().purchase_id, craft, place);
}

Offer Offers::EventItems(Text product, EventItemType type, int32_t amount) {
  return {product,
          {{.kind = Good::EventItems, .amount = amount, .type = int32_t(type)}},
          Received(Plus(amount, HangarValue::EventItemName(int32_t(type))))};
}

std::optional<Offer> Offers::PushedPack(Purse::Currency currency, int32_t number) {
  if (number < 1 || number > kPacks) return {};
  Offer offer = Pack(currency, number, true);
  offer.mark = Offer::None;  // the pack's first purchase in the shop is still doubled
  int32_t amount = offer.Amount(offer.goods[0].kind);
  return Pushed(offer, Received(Plus(amount, currency == Purse::Gold ? Words::gold() : Words::gem())));
}

std::optional<Offer> Offers::PushedAircraft(int32_t percent, int32_t aircraft) {
  if (!AircraftSheet::GetDictionary().contains(aircraft)) return {};
  const AircraftSheet& row = AircraftSheet::Get(aircraft);
  Text product = percent == 25 ? row.purchase_sale25 : percent == 50 ? row.purchase_sale50 : row.purchase_id;
  if (product.empty()) return {};
  Offer offer = ShipSaleOffer(product, aircraft);
  return Pushed(offer, offer.notice);
}

Offer Offers::PushedInfinityPack() {
  Offer offer = Ordinary("inapp_gold_infinitypack_new");
  return Pushed(offer, Received(Plus(offer.Amount(Good::Gold), Words::gold())));
}

Offer Offers::PushedTickets() {
  Offer offer = Ordinary("inapp_luckywheel");
  offer.doubled = true;
  return Pushed(offer, Received(Plus(offer.Amount(Good::SpinTickets), Words::ticket())));
}

Offer::Notice Offers::MemberRewardNotice() {
  return {Words::title_reward_from_royalty_pack() + "\n + " + to_string(kMemberGold) + ' ' + Words::gold() + "\n + " +
              to_string(kMemberGems) + ' ' + Words::gem(),
          0, 4, 0.5f};
}

std::string Offers::CardName(int32_t aircraft) {
  if (aircraft == 0) return Words::item_name_uni_aircraft_card();
  return Filled(Words::item_name_card_replace(), "name", HangarValue::AircraftNames(aircraft));
}

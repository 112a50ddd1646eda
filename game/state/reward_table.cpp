#include "game/state/reward_table.h"

#include <algorithm>

#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"

namespace reward_table {
namespace {

using Mail = TormekMail;
using Popup = GameContext::TypeItemInPopupItemReward;
using Terms = ScriptTerms;
using Item = RewardItem;

// A count that stops at the largest 32-bit number.
template <int32_t (*Get)(), void (*Set)(int32_t)>
constexpr Item::Counter kCount{[](int32_t more) { Set(int32_t(std::min<int64_t>(int64_t(Get()) + more, INT32_MAX))); }};

void GivePremiumPack() { VuroCacheGame::AddPremiumDays(GameContext::EXPIRED_TIME_PREMIUM_PACK); }
void GiveInfinityPack() { CacheGame::SetBuyInfinityPack(1); }

constexpr Item::Texts kGold{Terms::gold, Terms::info_item_gold};
constexpr Item::Texts kBox{Terms::item_name_card_box, Terms::info_item_card_box};
constexpr Item::Texts kAnyShipCard{Terms::item_name_uni_aircraft_card, Terms::info_item_aircraft_general_card};
constexpr Item::Texts kShipCard{Terms::item_name_card_replace, Terms::info_item_aircraft_specific_card};
constexpr Item::Texts kAnyWingmanCard{Terms::item_name_uni_drone_card, Terms::info_item_drone_general_card};
constexpr Item::Texts kWingmanCard{Terms::item_name_card_replace, Terms::info_item_drone_specific_card};
constexpr Item::Texts kAnyWingCard{Terms::item_name_uni_wing_card, Terms::info_item_wing_general_card};
constexpr Item::Texts kWingCard{Terms::item_name_card_replace, Terms::info_item_wing_specific_card};
constexpr Item::Texts kFromCatalogue{"", ""};

constexpr const char* kShips[] = {"hangar_main1",       "hangar_main3", "hangar_main2", "hangar_main_xmas_2",
                                  "hangar_main_xmas_1", "hangar_main5", "hangar_main4", "hangar_main6",
                                  "hangar_main_xmas_1", "hangar_main7"};
constexpr const char* kWingmen[] = {"hangar_drone_1", "hangar_drone_2", "hangar_drone_3", "hangar_drone_4",
                                    "hangar_drone_5", "hangar_drone_6", "hangar_drone_7"};
constexpr const char* kWings[] = {"hangar_wing_1", "hangar_wing_2"};
constexpr const char* kWeapons[] = {"hangar_2ndWp_B", "hangar_2ndWp_S", "hangar_2ndWp_R", "hangar_2ndWp_E"};

// Where rows share a key or a popup kind, a look-up finds the first.
// clang-format off
constexpr Item kItems[] = {
    {"Gold", Mail::ITEM_GOLD, Popup::Gold, "icon_coin", kGold, Purse::Gold},
    {"Gold1", Mail::ITEM_GOLD, Popup::Gold, "icon_coin", kGold, Purse::Gold, "", "item_lw_coin1"},
    {"Gold2", Mail::ITEM_GOLD, Popup::Gold, "icon_coin", kGold, Purse::Gold, "", "item_lw_coin2"},
    {"Gold3", Mail::ITEM_GOLD, Popup::Gold, "icon_coin", kGold, Purse::Gold, "", "item_lw_coin3"},
    {"Gem", Mail::ITEM_GEM, Popup::Gem, "icon_daily_quest_gem", {Terms::gem, Terms::info_item_gem}, Purse::Gem,
     "", "3gem"},
    {"Energy", Mail::ITEM_ENERGY, Popup::Energy, "icon_daily_quest_enegy", {Terms::energy, Terms::info_item_energy},
     Purse::Energy, "", "LW_enegys_item"},

    {"PowerUp", Mail::ITEM_POWER_UP, Popup::PowerUp, "icon_dailyquest_powerup",
     {Terms::power_up, Terms::info_item_power_up},
     kCount<CacheGame::GetTotalItemPowerUp, CacheGame::SetTotalItemPowerUp>, "", "item_lw_pwup"},
    {"ActiveSkill", Mail::ITEM_ACTIVESKILL, Popup::EMP, "icon_dailyquest_enegy",
     {Terms::ActiveSkill, Terms::info_item_active_skill},
     kCount<CacheGame::GetTotalItemActiveSkill, CacheGame::SetTotalItemActiveSkill>, "EMP", "item_lw_ENG"},
    {"Life", Mail::ITEM_LIFE, Popup::Life, "icon_dailyquest_life", {Terms::life, Terms::info_item_life},
     kCount<CacheGame::GetTotalItemLife, CacheGame::SetTotalItemLife>, "", "item_lw_life"},

    {"AircraftGeneralCard", Mail::ITEM_CARD_PLANE_GENERAL, Popup::AircraftGeneralCard, "card_A0", kAnyShipCard,
     Card{Card::kAircraft, 0}},
    {"Aircraft1Card", Mail::ITEM_CARD_PLANE_1, Popup::Aircraft1Card, "card_A1", kShipCard, Card{Card::kAircraft, 1}},
    {"Aircraft2Card", Mail::ITEM_CARD_PLANE_2, Popup::Aircraft2Card, "card_A2", kShipCard, Card{Card::kAircraft, 2}},
    {"Aircraft3Card", Mail::ITEM_CARD_PLANE_3, Popup::Aircraft3Card, "card_A3", kShipCard, Card{Card::kAircraft, 3}},
    {"Aircraft6Card", Mail::ITEM_CARD_PLANE_4, Popup::Aircraft6Card, "card_A6", kShipCard, Card{Card::kAircraft, 6}},
    {"Aircraft7Card", Mail::ITEM_CARD_PLANE_5, Popup::Aircraft7Card, "card_A7", kShipCard, Card{Card::kAircraft, 7}},
    {"Aircraft8Card", Mail::ITEM_CARD_PLANE_6, Popup::Aircraft8Card, "card_A8", kShipCard, Card{Card::kAircraft, 8}},
    {"Aircraft9Card", Mail::ITEM_CARD_PLANE_7, Popup::Aircraft9Card, "card_A9", kShipCard, Card{Card::kAircraft, 9}},
    {"Aircraft10Card", Mail::ITEM_CARD_PLANE_8, Popup::Aircraft10Card, "card_A10", kShipCard,
     Card{Card::kAircraft, 10}},
    {"DroneGeneralCard", Mail::ITEM_CARD_WINGMAN_GENERAL, Popup::DroneGeneralCard, "card_D0", kAnyWingmanCard,
     Card{Card::kWingman, 0}, "WingmanGeneralCard"},
    {"Drone1Card", Mail::ITEM_CARD_WINGMAN_1, Popup::Drone1Card, "card_D1", kWingmanCard,
     Card{Card::kWingman, 1}, "Wingman1Card"},
    {"Drone2Card", Mail::ITEM_CARD_WINGMAN_2, Popup::Drone2Card, "card_D2", kWingmanCard,
     Card{Card::kWingman, 2}, "Wingman2Card"},
    {"Drone3Card", Mail::ITEM_CARD_WINGMAN_3, Popup::Drone3Card, "card_D3", kWingmanCard,
     Card{Card::kWingman, 3}, "Wingman3Card"},
    {"Drone4Card", Mail::ITEM_CARD_WINGMAN_4, Popup::Drone4Card, "card_D4", kWingmanCard,
     Card{Card::kWingman, 4}, "Wingman4Card"},
    {"Drone5Card", Mail::ITEM_CARD_WINGMAN_5, Popup::Drone5Card, "card_D5", kWingmanCard,
     Card{Card::kWingman, 5}, "Wingman5Card"},
    {"Drone6Card", Mail::ITEM_CARD_WINGMAN_6, Popup::Drone6Card, "card_D6", kWingmanCard, Card{Card::kWingman, 6}},
    {"Drone7Card", Mail::ITEM_CARD_WINGMAN_7, Popup::Drone7Card, "card_D7", kWingmanCard, Card{Card::kWingman, 7}},
    {"WingGeneralCard", Mail::ITEM_CARD_WING_GENERAL, Popup::WingGeneralCard, "card_W0", kAnyWingCard,
     Card{Card::kWing, 0}},
    {"Wing1Card", Mail::ITEM_CARD_WING_1, Popup::Wing1Card, "card_W1", kWingCard, Card{Card::kWing, 1}},
    {"Wing2Card", Mail::ITEM_CARD_WING_2, Popup::Wing2Card, "card_W2", kWingCard, Card{Card::kWing, 2}},
    {"Wing3Card", Mail::ITEM_CARD_WING_3, Popup::Wing3Card, "card_W3", kWingCard, Card{Card::kWing, 3}},

    {"BoxCard1", Mail::ITEM_BOX_CARD1, Popup::unknown, "card_R", kBox, Item::CardBox{}, "", "item_lw_card"},
    {"BoxCard2", Mail::ITEM_BOX_CARD2, Popup::unknown, "card_R", kBox, Item::CardBox{}, "", "item_lw_card"},
    {"BoxCard3", Mail::ITEM_BOX_CARD3, Popup::unknown, "card_R", kBox, Item::CardBox{}, "", "item_lw_card"},
    {"BoxCard4", Mail::ITEM_BOX_CARD4, Popup::unknown, "card_R", kBox, Item::CardBox{}, "", "item_lw_card"},
    {"BoxCard", Mail::ITEM_BOX_CARD1, Popup::unknown, "card_R", kBox, Item::Nowhere{}},  // stands for any box

    {"HalloweenCandy", 0, Popup::unknown, "Item_candy", {Terms::item_name_candy, Terms::info_item_event},
     Item::Nowhere{}},
    {"XMasBell", 0, Popup::unknown, "Icon_bell_ingame", {Terms::item_name_bell, Terms::info_item_event},
     Item::Nowhere{}},

    {"", Mail::ITEM_PLANE, Popup::unknown, "", kFromCatalogue, Item::Unlock{Card::kAircraft}, "", "", kShips},
    {"", Mail::ITEM_WINGMAN, Popup::unknown, "", kFromCatalogue, Item::Unlock{Card::kWingman}, "", "", kWingmen},
    {"", Mail::ITEM_WING, Popup::unknown, "", kFromCatalogue, Item::Unlock{Card::kWing}, "", "", kWings},
    {"", Mail::ITEM_SECONDARY_WEAPON, Popup::unknown, "", {Terms::item_name_weapon, Terms::info_item_weapon},
     Item::Nowhere{}, "", "", kWeapons},
    {"", Mail::ITEM_VIP_POINT, Popup::unknown, "item_VIPpoint",
     {Terms::item_name_vip_points, Terms::info_item_vip_points}, kCount<CachePvp::myVipPoint, CachePvp::myVipPoint>},
    {"", Mail::ITEM_LUCKY_WHEEL_TICKET, Popup::unknown, "icon_ticket", {Terms::ticket, Terms::info_item_ticket},
     kCount<VuroCacheGame::GetSpinTickets, VuroCacheGame::SetSpinTickets>},
    {"", Mail::ITEM_PREMIUM_PACK, Popup::unknown, "item_premium_pack",
     {Terms::title_premium_pack, Terms::info_item_premium_pack}, Item::Flag{GivePremiumPack}},
    {"", Mail::ITEM_INFINITY_PACK, Popup::unknown, "item_infinity_pack",
     {Terms::notifi_get_gold_infinity_pack, Terms::info_item_infinity_pack}, Item::Flag{GiveInfinityPack}},
    {"", Mail::ITEM_CLAN_MEDAL, Popup::unknown, "item_clanMedal", {Terms::medal, Terms::info_item_medal},
     Item::Nowhere{}},
    {"", Mail::ITEM_DIAMOND_CHEST, Popup::unknown, "item_diamonchest",
     {Terms::title_lucky_box_diamond_chest, Terms::info_item_lucky_box}, Item::Nowhere{}},
    {"", Mail::ITEM_GOLD_CHEST, Popup::unknown, "item_goldchest",
     {Terms::title_lucky_box_golden_chest, Terms::info_item_lucky_box}, Item::Nowhere{}},
};
// clang-format on

}  // namespace
}  // namespace reward_table

std::span<const RewardItem> RewardItem::All() { return reward_table::kItems; }

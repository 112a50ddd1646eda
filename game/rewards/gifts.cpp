#include <algorithm>

#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/rewards/get_card_in_box.h"
#include "game/state/cache_game.h"
#include "game/state/card.h"
#include "game/state/purse.h"

namespace {

using Text = const std::string&;
using Reward = GameContext::TypeItemInPopupItemReward;

struct Currency {
  const char* gift;
  Reward reward;
  Purse::Currency inPurse;
  int32_t (*get)();
  void (*set)(int32_t total, Text why, Text where);
};
constexpr Currency kCurrencies[] = {
    {"Gold", Reward::Gold, Purse::Gold, CacheGame::GetTotalCoin, CacheGame::SetTotalCoin},
    {"Gem", Reward::Gem, Purse::Gem, CacheGame::GetTotalGem, CacheGame::SetTotalGem},
    {"Energy", Reward::Energy, Purse::Energy, CacheGame::GetTotalEnergy, CacheGame::SetTotalEnergy},
};

// Consumable items that the player takes into a level.
struct Item {
  const char* gift;
  Reward reward;
  int32_t (*get)();
  void (*set)(int32_t count);
};
constexpr Item kItems[] = {
    {"PowerUp", Reward::PowerUp, CacheGame::GetTotalItemPowerUp, CacheGame::SetTotalItemPowerUp},
    {"ActiveSkill", Reward::EMP, CacheGame::GetTotalItemActiveSkill, CacheGame::SetTotalItemActiveSkill},
    {"Life", Reward::Life, CacheGame::GetTotalItemLife, CacheGame::SetTotalItemLife},
};

template <class Rows>
auto Find(const Rows& rows, Text gift) {
  auto found = std::ranges::find_if(rows, [&](const auto& row) { return row.gift == gift; });
  return found == std::end(rows) ? nullptr : found;
}

}  // namespace

void GameContext::AddGiftToPlayer(Text giftType, int32_t numGift, bool displayImmediately, Text why, Text) {
  numItemPopupItemReward = numGift;
  if (auto* currency = Find(kCurrencies, giftType)) {
    if (displayImmediately)
      Purse::Add(currency->inPurse, numGift, why, "unknown");
    else
      currency->set(currency->get() + numGift, why, "");
    typeItemPopupItemReward = currency->reward;
  } else if (auto* item = Find(kItems, giftType)) {
    item->set(item->get() + numGift);
    SoundManager::PlayClickButton();
    typeItemPopupItemReward = item->reward;
  } else if (const Card* card = Card::OfGift(giftType)) {
    card->Add(numGift, why);
    typeItemPopupItemReward = card->reward;
  } else if (GetCardInBox::IsBox(giftType)) {
    GetCardInBox::GetCardInBoxByRate(why, giftType, 1, true);
    typeItemPopupItemReward = GetCardInBox::typeItemPopupItemReward;
    numItemPopupItemReward = GetCardInBox::numItemPopupItemReward;
  }
}

std::string GameContext::getNameSpriteGift(Text typeGift) {
  static constexpr struct {
    const char *gift, *picture;
  } kPictures[] = {{"Gold", "icon_coin"},
                   {"Gem", "icon_daily_quest_gem"},
                   {"PowerUp", "icon_dailyquest_powerup"},
                   {"ActiveSkill", "icon_dailyquest_time"},
                   {"Life", "icon_dailyquest_life"},
                   {"AircraftGeneralCard", "card_A0"},
                   {"Aircraft1Card", "card_A1"},
                   {"Aircraft2Card", "card_A2"},
                   {"Aircraft3Card", "card_A3"},
                   {"Aircraft6Card", "card_A6"},
                   {"Aircraft7Card", "card_A7"},
                   {"Aircraft8Card", "card_A8"},
                   {"Aircraft9Card", "card_A9"},
                   {"Aircraft10Card", "card_A10"},
                   {"WingmanGeneralCard", "card_D0"},
                   {"Wingman1Card", "card_D1"},
                   {"Wingman2Card", "card_D2"},
                   {"Wingman3Card", "card_D3"},
                   {"Wingman4Card", "card_D4"},
                   {"Wingman5Card", "card_D5"}};
  auto* found = Find(kPictures, typeGift);
  return found ? found->picture : " ";
}

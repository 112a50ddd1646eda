/*
 * Works out what the old upgrades and weapons are worth, shows the sums, and on confirmation swaps
 * them for gold and gems. Both the popup and the payment call RefundDue, which reads the save
 * afresh, so the amount paid is the one due at the click. NeedShowPopup guards both ends: the
 * offer on the first frame and the conversion itself.
 */
#include "game/hangar/popup_convert_new_system.h"

#include <algorithm>

#include "game/state/cache_game.h"
#include "game/state/config_tables.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupConvertNewSystem)

namespace {

// The table holds just the keys; the level is read from the save at each call.
constexpr struct OldUpgrade {
  const char *item, *type;
  int32_t level() const { return CacheGame::GetCurrentLvShopUpgrade(item, type); }
} kOldUpgrades[] = {
    {GameContext::MAIN_WEAPON, GameContext::SPEED}, {GameContext::LIFE, GameContext::QUANTITY},
    {GameContext::MISSILE, GameContext::POWER},     {GameContext::WINDSLASH, GameContext::POWER},
    {GameContext::GOLD, GameContext::DROP_CHANCE},  {GameContext::SUPER_WEAPON, GameContext::DURATION},
    {GameContext::LASER, GameContext::POWER},       {GameContext::SECONDARY_WEAPON, GameContext::POWER},
};

// Gold and gems are what is paid back for the weapon if it is unlocked.
constexpr struct OldWeapon {
  int32_t index, gold, gems;
  bool unlocked() const { return CacheGame::GetSecondaryWeaponIsUnlocked(index) == 1; }
} kOldWeapons[] = {{1, 20000, 0}, {2, 10000, 800}, {3, 30000, 0}, {4, 15000, 1200}};

struct Refund {
  int64_t gold = 0, gems = 0;
};

Refund RefundDue() {
  Refund refund;
  for (const OldUpgrade& upgrade : kOldUpgrades) {
    auto& prices =
        ShopUpgradeConfig::Get(std::string(upgrade.item) + upgrade.type + GameContext::PRICE).list_PriceValue;
    // The level serves as the last index into the prices, capped at the end of the list. With 5
    // prices, a level of 9 stops at index 4; an empty list gives -1 and adds nothing.
    int32_t last = std::min(upgrade.level(), int32_t(prices.size()) - 1);
    for (int32_t level = 0; level <= last; ++level) refund.gold += int32_t(prices[size_t(level)]);
  }
  for (const OldWeapon& weapon : kOldWeapons) {
    if (!weapon.unlocked()) continue;
    refund.gold += weapon.gold;
    refund.gems += weapon.gems;
  }
  return refund;
}

}  // namespace

bool PopupConvertNewSystem::NeedShowPopup() {
  if (VuroCacheGame::IsAlreadyDataConverted1()) return false;
  return std::ranges::any_of(kOldUpgrades, [](const OldUpgrade& upgrade) { return upgrade.level() >= 1; }) ||
         std::ranges::any_of(kOldWeapons, &OldWeapon::unlocked);
}

void PopupConvertNewSystem::OnFirstFrame() {
  if (NeedShowPopup()) ShowPopup();
}

void PopupConvertNewSystem::ShowPopup() {
  Refund refund = RefundDue();
  lGoldNumber->SetText(GameContext::FormatNumber(refund.gold));
  lGemNumber->SetText(GameContext::FormatNumber(refund.gems));
  popupConvert->SetActive(true);
}

void PopupConvertNewSystem::OnClickBtnConfirm() {
  popupConvert->SetActive(false);
  // A second click finds the flag set and pays nothing.
  if (!NeedShowPopup()) return;
  // The refund is worked out as the lambda is made, before its body resets the levels and weapons
  // that the sum is built from. Flag, resets and payment belong together: one without the others
  // could pay twice or take without paying.
  SaveTogether([refund = RefundDue()] {
    VuroCacheGame::SetAlreadyDataConverted1();
    for (const OldUpgrade& upgrade : kOldUpgrades) CacheGame::SetCurrentLvShopUpgrade(upgrade.item, upgrade.type, 0);
    for (const OldWeapon& weapon : kOldWeapons) {
      if (weapon.unlocked()) CacheGame::SetSecondaryWeaponIsUnlocked(weapon.index, 0);
    }
    Purse::Add(Purse::Gold, refund.gold, "unknown", "unknown");
    Purse::Add(Purse::Gem, refund.gems, "unknown", "unknown");
  });
}

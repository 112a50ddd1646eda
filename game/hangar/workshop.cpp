#include "game/hangar/workshop.h"

#include <algorithm>

#include "game/state/cache_game.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"

namespace {

// Takes the price and runs the grant in one save.
Workshop::Outcome PayFor(CraftEntry craft, CraftPrice price, const char* why, const std::function<void()>& grant) {
  using enum Workshop::Outcome;
  constexpr Workshop::Outcome kShortOf[] = {NeedsGold, NeedsGems, NeedsEnergy};
  if (!price.Affordable()) return kShortOf[price.currency];
  SaveTogether([&] {
    grant();
    Purse::Add(price.currency, -price.amount, why, craft.KeyName());
  });
  return Done;
}

}  // namespace

std::optional<Evolution> Evolution::Of(CraftEntry craft) {
  if (craft.rank() == Rank::SSS) return {};
  int32_t next = int32_t(craft.rank()) + 1;
  const RankSheet& row = RankSheet::Get(next);
  return Evolution{Rank(next), craft.OwnCard().Count(), craft.GeneralCard().Count(), row.card_evolve, row.gem_evolve};
}

int32_t Evolution::MissingCards() const {
  return int32_t(std::max<int64_t>(0, int64_t(cards) - ownCards - generalCards));
}
int32_t Evolution::MissingGems() const { return std::max(0, gems - Purse::Total(Purse::Gem)); }

int32_t Workshop::CapOf(Rank rank) { return RankSheet::Get(int32_t(rank)).max_level; }

std::optional<CraftPrice> Workshop::NextLevelPrice(CraftEntry craft) {
  if (craft.level() >= CapOf(Rank::SSS)) return {};
  return HangarKind::Of(craft).priceOf(craft.level() + 1);
}

bool Workshop::CanUpgrade(CraftEntry craft) {
  return craft.level() < CapOf(craft.rank()) && NextLevelPrice(craft)->Affordable();
}

bool Workshop::CanEvolve(CraftEntry craft) {
  std::optional<Evolution> next = Evolution::Of(craft);
  return next && next->Affordable();
}

std::optional<CraftPrice> Workshop::UnlockPrice(CraftEntry craft, Purse::Currency currency) {
  const CraftRow& row = craft.Sheet();
  if (craft.IsUnlocked() || row.card_unlock >= 1 || row.level_unlock < 1) return {};
  if (CacheGame::GetMaxLevel3Difficult() < row.level_unlock) return {};
  if (currency == Purse::Gold && row.gold_unlock >= 1) return CraftPrice{currency, row.gold_unlock};
  // A craft without any price is had for 0 gems.
  if (currency == Purse::Gem && (row.gem_unlock >= 1 || row.gold_unlock < 1))
    return CraftPrice{currency, row.gem_unlock};
  return {};
}

Workshop::Outcome Workshop::UnlockWithCards(CraftEntry craft, WingmanPosType place) {
  int32_t cards = craft.Sheet().card_unlock;
  if (craft.IsUnlocked() || cards < 1) return Outcome::NotOffered;
  if (craft.OwnCard().Count() < cards) return Outcome::NeedsCards;
  SaveTogether([&] {
    craft.Equip(place);
    craft.Unlock();
    craft.OwnCard().Add(-cards, HangarKind::Of(craft).purchase, craft.KeyName());
  });
  return Outcome::Done;
}

Workshop::Outcome Workshop::Buy(CraftEntry craft, Purse::Currency currency, WingmanPosType place) {
  std::optional<CraftPrice> price = UnlockPrice(craft, currency);
  if (!price) return Outcome::NotOffered;
  return PayFor(craft, *price, HangarKind::Of(craft).purchase, [&] {
    craft.Equip(place);
    craft.Unlock();
  });
}

Workshop::Outcome Workshop::Upgrade(CraftEntry craft) {
  if (!craft.IsUnlocked()) return Outcome::Locked;
  std::optional<CraftPrice> price = NextLevelPrice(craft);
  if (!price) return Outcome::NotOffered;
  if (craft.level() >= CapOf(craft.rank())) return Outcome::AtCap;
  return PayFor(craft, *price, HangarKind::Of(craft).upgrade, [&] {
    craft.SetLevel(craft.level() + 1);
    CacheGame::Count(GameContext::TypeItemAchievements::GetUpgrade);
  });
}

Workshop::Outcome Workshop::Evolve(CraftEntry craft) {
  if (!craft.IsUnlocked()) return Outcome::Locked;
  std::optional<Evolution> next = Evolution::Of(craft);
  if (!next) return Outcome::NotOffered;
  if (next->MissingCards() > 0) return Outcome::NeedsCards;
  const char* why = HangarKind::Of(craft).evolve;
  return PayFor(craft, {Purse::Gem, next->gems}, why, [&] {
    craft.SetRank(next->rank);
    int32_t own = std::min(next->ownCards, next->cards);
    craft.OwnCard().Add(-own, why, craft.KeyName());
    if (own < next->cards) craft.GeneralCard().Add(own - next->cards, why, craft.KeyName());
  });
}

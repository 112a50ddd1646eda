/*
 * Draws three panels for the craft in focus: its cards, its level and the ways to unlock it. Each
 * Show works out afresh what is possible from the craft, its sheet row and Workshop, so it has to
 * be called again after anything is bought or collected. The level and unlock panels exclude each
 * other by IsUnlocked, while the card panel serves both cases and changes its place.
 */
#include "game/hangar/hangar_panels.h"

#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"
#include "game/state/reward.h"
#include "game/state/sheets.h"

COMPONENT(CardProgress)
COMPONENT(PanelCraftCards)
COMPONENT(PanelCraftLevel)
COMPONENT(PanelCraftUnlock)

// ---- cards

void CardProgress::Show(int32_t own, int32_t general, int32_t needed) {
  // The comparison caps the share at 1 and also keeps a need of 0 from dividing: 30 of 40 gives
  // 0.75, 50 of 40 gives 1.
  auto share = [needed](int64_t cards) { return cards >= needed ? 1 : float(cards) / float(needed); };
  // Widened before adding, so that two large counts can't overflow.
  int64_t all = int64_t(own) + general;
  lCardNumber->SetText(std::to_string(all) + '/' + std::to_string(needed));
  sBlueProgress->SetFill(share(own));
  // The green bar includes the craft's own cards and so reaches past the blue one: 20 own and 10
  // general of 40 fill blue to 0.5 and green to 0.75.
  sGreenProgress->SetFill(general > 0 ? share(all) : 0);
}

void CardProgress::ShowComplete() {
  lCardNumber->SetTerm(ScriptTerms::label_max);
  sBlueProgress->SetFill(1);
  sGreenProgress->SetFill(0);
}

void PanelCraftCards::Show(CraftEntry craft) {
  const CraftRow& row = craft.Sheet();
  bool owned = craft.IsUnlocked(), collecting = !owned && row.card_unlock >= 1;
  // Left empty while cards are collected, so that the lines below can test next alone.
  std::optional<Evolution> next = collecting ? std::nullopt : Evolution::Of(craft);
  // A locked craft whose row asks for neither cards nor a level has nothing to show here.
  object().SetActive(owned || collecting || row.level_unlock >= 1);
  object().SetLocalPosition(owned ? atOwned : atLocked);

  if (collecting)
    cardProgress->Show(craft.OwnCard().Count(), 0, row.card_unlock);
  else if (next)
    cardProgress->Show(next->ownCards, next->generalCards, next->cards);
  else
    cardProgress->ShowComplete();
  // Only the picture of the card is wanted, so the amount is 0.
  btnCard->SetPicture(collecting ? Reward(craft.OwnCard(), 0).Picture() : "card_0");
  lCardsTitle->SetTerm(next ? ScriptTerms::evolve : collecting ? ScriptTerms::cards : ScriptTerms::rank_sss);
  btnEvolve->SetEnabled(next.has_value());
  btnEvolve->Get<UISprite>()->SetPicture(next ? "ui_button_bonus" : "ui_well");
  // A locked craft that isn't collected by cards is asked for its evolution too, so owned is
  // tested here as well.
  sEvolveRedDot->SetActive(owned && next && next->Affordable());
}

// ---- level

void PanelCraftLevel::Show(CraftEntry craft) {
  object().SetActive(craft.IsUnlocked());
  if (!craft.IsUnlocked()) return;
  int32_t level = craft.level(), cap = Workshop::CapOf(craft.rank());
  lLevel->SetText(ScriptLocalization::level_upgrade() + ": " + std::to_string(level) + '/' + std::to_string(cap));
  SetUpgradeBars(level);

  // At the rank's cap the next level can't be bought yet, so no gain is promised. Below it, 480
  // now and 505 next show 25.
  int32_t gain = level < cap ? FirepowerOf(craft, level + 1) - FirepowerOf(craft, level) : 0;
  lGain->SetText(gain > 0 ? Filled(ScriptLocalization::hangar_next_level(), "number", std::to_string(gain)) : "");

  std::optional<CraftPrice> price = Workshop::NextLevelPrice(craft);
  // No price at all swaps the button for topLevel. A price at the cap keeps the button, but in its
  // dull look.
  btnUpgrade->object().SetActive(price.has_value());
  topLevel->SetActive(!price);
  if (price) SetUpgradePrice(*price, level < cap);
}

// The bars fill up and begin anew; a full row stays full until the next level.
void PanelCraftLevel::SetUpgradeBars(int32_t level) {
  // With 10 bars, level 10 lights 10 and level 11 lights 1; level 0 lights none. The row needs at
  // least one child, as its count is the divisor.
  int bars = levelBars->childCount(), lit = level < 1 ? 0 : (level - 1) % bars + 1;
  for (int i = 0; i < bars; ++i) levelBars->child(i)->SetActive(i < lit);
}

// Reads the bars as Show left them, so Show must have run for the present level. With none lit it
// returns the row itself, so the caller still gets an object.
Ref<SceneObject> PanelCraftLevel::LastBar() const {
  Ref<SceneObject> last = levelBars;
  for (SceneObject* bar : levelBars->children()) {
    if (bar->active()) last = bar;
  }
  return last;
}

void PanelCraftLevel::SetUpgradePrice(CraftPrice price, bool belowCap) {
  static const Colour kOnAmber = Colour::Hex(0x2a1500), kAmber = Colour::Hex(0xffe9b8), kDull = Colour::Hex(0x7586b8);
  lUpgradeNumber->SetText(GameContext::FormatNumber(price.amount));
  sUpgradeIcon->SetPicture(price.Picture());
  btnUpgrade->SetPicture(belowCap ? BUTTON_UPGRADE_ENABLE_SPRITE : BUTTON_UPGRADE_DISABLE_SPRITE);
  sUpgradePrice->SetPicture(belowCap ? "ui_price" : "ui_price_cool");
  lUpgrade->SetColour(belowCap ? kOnAmber : kDull);
  lUpgradeNumber->SetColour(belowCap ? kAmber : kDull);

  bool possible = belowCap && price.Affordable();
  sUpgradeRedDot->SetActive(possible);
  // The hint is for beginners: it needs an affordable upgrade and a campaign value of 3 or less.
  if (fxTutorialUpgrade) fxTutorialUpgrade->SetActive(possible && CacheGame::GetMaxLevel3Difficult() <= 3);
}

// ---- unlocking

void PanelCraftUnlock::Show(CraftEntry craft) {
  object().SetActive(!craft.IsUnlocked());
  if (craft.IsUnlocked()) return;
  const CraftRow& row = craft.Sheet();
  bool byCards = row.card_unlock >= 1, collected = byCards && craft.OwnCard().Count() >= row.card_unlock;
  btnUnlock->SetActive(collected);

  auto gold = Workshop::UnlockPrice(craft, Purse::Gold), gems = Workshop::UnlockPrice(craft, Purse::Gem);
  // Places one offer. With both currencies the buttons stand at -200 and 200; a single one moves
  // to the middle at 0. The height stays as it was laid out.
  auto offer = [both = gold && gems](std::optional<CraftPrice> price, SceneObject& button, Label& label, float x) {
    button.SetActive(price.has_value());
    button.SetLocalPosition({both ? x : 0, button.localPosition().y});
    if (price) label.SetText(GameContext::FormatNumber(price->amount));
  };
  offer(gold, *btnBuyGold, *lGoldPrice, BUTTON_GOLD_LEFT_X);
  offer(gems, *btnBuyGem, *lGemPrice, BUTTON_GEM_RIGHT_X);
  lOr->SetActive(gold && gems);

  // By cards, the message stays until enough are collected. Otherwise it shows only if a level is
  // required and neither currency has a price yet.
  unlockMessage->SetActive(byCards ? !collected : row.level_unlock >= 1 && !gold && !gems);
  lUnlockMessage->SetText(byCards ? ScriptLocalization::msg_unlock_by_card()
                                  : Filled(ScriptLocalization::msg_unlock_level_to_purchase(), "level_number",
                                           std::to_string(row.level_unlock)));
}

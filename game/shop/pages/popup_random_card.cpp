#include "game/shop/pages/popup_random_card.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/popup_item_reward.h"
#include "game/shop/pages/random_card_orders.h"

COMPONENT(ElementRandomCard)
COMPONENT(PopupRandomCard)

namespace {

// Plays the click, and tells the player what stands in the way of an order: the connection, a refusal, or the price.
bool MayOrder(const std::string& refusal, int32_t price) {
  SoundManager::PlayClickButton();
  if (!Gates::Online()) return false;
  if (!refusal.empty()) ShowRefusal(refusal);
  return refusal.empty() && Gates::CanPay(Purse::Gem, price);
}

}  // namespace

// ---- an item

void ElementRandomCard::OnCreated() {
  for (auto button : {enableBtnBuy, disableBtnBuy}) button->onClick.Add(this, &ElementRandomCard::OnClickBtnBuy);
}

void ElementRandomCard::OnEnabled() {
  RandomCardOrders::OnBought.Add(WhileEnabled(this), &ElementRandomCard::OnBought);
}

void ElementRandomCard::CreateItem(const RandomShopItem& item) {
  item_ = item;
  const Reward reward = RandomCardOrders::RewardOf(item);
  sItem->SetPicture(reward.Picture());
  lName->SetText(reward.Title());
  lQuantity->SetText('+' + std::to_string(item.quantity));
  lQuantitySale->SetText(std::to_string(reward.amount));
  lPrice->SetText(std::to_string(item.price));
  saleObjects->SetActive(item.sale);
  ShowSoldOut(item.soldOut);
}

void ElementRandomCard::ShowSoldOut(bool soldOut) {
  enableBtnBuy->object().SetActive(!soldOut);
  disableBtnBuy->object().SetActive(soldOut);
  sItem->SetAlpha(soldOut ? 0.45f : 1);
}

void ElementRandomCard::OnClickBtnBuy() {
  std::string refusal = item_.soldOut                        ? ScriptLocalization::msg_item_sold_out()
                        : !RandomCardOrders::RewardOf(item_) ? ScriptLocalization::msg_item_not_in_shop()
                                                             : "";
  if (MayOrder(refusal, item_.price)) Start(RandomCardOrders::Buy(item_));
}

void ElementRandomCard::OnBought(int32_t id, Reward given) {
  if (id != item_.id) return;
  ShowSoldOut(true);
  PopupItemReward::Show({given});
}

// ---- the page

void PopupRandomCard::OnEnabled() {
  Messages::Listen(EventName::RandomShop::MyRandomShop, WhileEnabled(this), &PopupRandomCard::OnMyRandomShop);
  Messages::Listen(EventName::RandomShop::RandomShopReset, WhileEnabled(this), &PopupRandomCard::OnRandomShopReset);
  AskForShop();
}

void PopupRandomCard::AskForShop() {
  showHideObjects->SetActive(false);
  loadShop_.Stop();
  loadShop_ = Start(LoadShop());
}

Routine PopupRandomCard::LoadShop() {
  for (;; co_await NextLogin()) {
    auto loading = ShowLoading(fxLoading);
    co_await Ask<SCMyRandomShop>(CSMyRandomShop{});
  }
}

void PopupRandomCard::OnMyRandomShop(const SCMyRandomShop& reply) {
  if (!Refused(reply) && reply.shop) ReloadShop(*reply.shop);
}

void PopupRandomCard::OnRandomShopReset(const SCRandomShopReset& reply) {
  if (reply.status == reply.SUCCESS && reply.shop) ReloadShop(*reply.shop);
}

void PopupRandomCard::ReloadShop(const RandomShop& shop) {
  randomShop = shop;
  showHideObjects->SetActive(true);
  canReset->SetActive(shop.resetRemain > 0);
  cannotReset->SetActive(shop.resetRemain <= 0);
  lPriceReset->SetText(GameContext::FormatNumber(shop.resetPrice));
  for (size_t i = 0; i < elementRandomCards.size(); ++i) {
    elementRandomCards[i]->object().SetActive(i < shop.shopItems.size());
    if (i < shop.shopItems.size()) elementRandomCards[i]->CreateItem(shop.shopItems[i]);
  }
  coCountdown.Stop();
  coCountdown = Start(Countdown(shop.timeToReset));
}

Routine PopupRandomCard::Countdown(int64_t seconds) {
  constexpr int64_t kShortest = 5;  // or a server without a next selection would be asked without end
  co_await CountDownFor(std::max(seconds, kShortest), [this](Interval left) {
    std::string clock = ClockText(left - Interval::Days(left.days()));
    lResetTime->SetText(Filled(ScriptLocalization::reset_in(), "time", "[FFFF00FF]" + clock + "[-]"));
  });
  AskForShop();
}

void PopupRandomCard::OnClickBtnReset() {
  std::string refusal = randomShop.resetRemain <= 0 ? ScriptLocalization::msg_have_used_reset() : "";
  if (MayOrder(refusal, randomShop.resetPrice)) Start(RandomCardOrders::Reset(randomShop.resetPrice));
}

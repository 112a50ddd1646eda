#include "game/clans/popup_shop_clan.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "engine/ui/button.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/gates.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"
#include "game/state/reward.h"

COMPONENT(ShopClanItem)
COMPONENT(PopupShopClan)
COMPONENT(PopupResetClanShop)

// ---- an item

void ShopClanItem::OnCreated() {
  for (const Ref<SceneObject>& button : {buy, soldOut}) button->Get<Button>()->onClick.Add(this, &ShopClanItem::Buy);
}

void ShopClanItem::Show(const ShopItem& item) {
  constexpr int kSizes = 5;
  Reward reward = Reward::OfKey(item.RewardKey(), item.quantity);
  if (!reward) return Clear();
  item_ = item;
  goods->SetActive(true);
  int pieces = 1 + std::max(item.id - 1, 0) % kSizes, number = 0;
  for (SceneObject* piece : pile->children()) {
    piece->SetActive(number++ < pieces);
    piece->Get<UISprite>()->SetPicture(reward.Picture());
  }
  pile->SetLocalPosition({-7.f * float(pieces - 1), pile->localPosition().y});
  lQuantity->SetText(GameContext::FormatNumber(item.quantity));
  lPrice->SetText(GameContext::FormatNumber(item.price));
  buy->SetActive(!item.soldOut);
  soldOut->SetActive(item.soldOut);
}

void ShopClanItem::Clear() {
  item_.reset();
  goods->SetActive(false);
}

static void OfferBought(const SCShopBuyItem& reply) {
  if (!reply.shop) return;
  auto bought = std::ranges::find(reply.shop->shopItems, reply.itemId, &ShopItem::id);
  if (bought == reply.shop->shopItems.end()) return;
  PopupManager::Instance()->ShowClaimPopup({{bought->RewardKey(), bought->quantity}}, EventName::CLAN_SHOP_BUY_ITEM);
}

void ShopClanItem::Buy() {
  SoundManager::PlayClickButton();
  if (!item_ || !Gates::Online()) return;
  if (CachePvp::Medal() < item_->price) return ShowRefusal(ScriptLocalization::msg_not_enough_medal());
  using Reply = SCShopBuyItem;
  constexpr Refusal kRefusals[] = {{Reply::NOT_ENOUGH_MEDAL, ScriptTerms::msg_not_enough_medal},
                                   {Reply::ITEM_NOT_IN_SHOP, ScriptTerms::msg_item_not_in_shop},
                                   {Reply::ITEM_SOLD_OUT, ScriptTerms::msg_item_sold_out}};
  Start(PlaceOrder(CSShopBuyItem{.itemId = item_->id}, OfferBought, kRefusals));
}

// ---- the shop

void PopupShopClan::OnEnabled() {
  m_shop.reset();
  ShowMedals();
  for (SceneObject* item : items->children()) item->Get<ShopClanItem>()->Clear();
  Messages::Listen(EventName::Clan::ChangeMedal, WhileEnabled(this), &PopupShopClan::ShowMedals);
  Follow(EventName::Shop::MyShop);
  Follow(EventName::Shop::ShopReset);
  Follow(EventName::Shop::ShopBuyItem);
  load_ = Start(Load());
}

void PopupShopClan::ShowMedals() { lMedal->SetText(GameContext::FormatNumber(CachePvp::Medal())); }

// Shows the stock that a reply brings, however late it comes.
template <class Reply>
void PopupShopClan::Follow(MessageType<Reply> news) {
  Messages::Listen(news, WhileEnabled(this), [this](const Reply& reply) {
    if (reply.status == reply.SUCCESS && reply.shop) ReloadShop(*reply.shop);
  });
}

Routine PopupShopClan::Load() {
  for (;; co_await NextLogin()) {
    auto loading = ShowLoading(fxLoading);
    auto reply = co_await Ask<SCMyShop>(CSMyShop{});
    if (reply) Refused(*reply);
  }
}

void PopupShopClan::ReloadShop(const Shop& shop) {
  m_shop = shop;
  bool canReset = shop.resetRemain != 0;
  lReset->SetText(canReset ? ScriptLocalization::or_reset_now() : ScriptLocalization::out_of_reset());
  priceReset->SetActive(canReset);
  lPriceReset->SetText(GameContext::FormatNumber(shop.resetPrice));
  size_t slot = 0;
  for (SceneObject* item : items->children()) {
    Ref<ShopClanItem> shown = item->Get<ShopClanItem>();
    slot < shop.shopItems.size() ? shown->Show(shop.shopItems[slot]) : shown->Clear();
    ++slot;
  }
  countDown.Stop();
  countDown = Start(CountDownToReset(shop.timeToReset));
}

Routine PopupShopClan::CountDownToReset(int64_t seconds) {
  auto show = [this](Interval left) {
    lResetTime->SetText(Filled(ScriptLocalization::reset_in(), "time", "[FFFF00FF]" + ClockText(left) + "[-]"));
  };
  show({});
  co_await CountDownFor(seconds, show);
  co_await RealSeconds(seconds < 1 ? 0 : 1);  // after a countdown the server restocks first
  load_.Stop();
  load_ = Start(Load());
}

void PopupShopClan::ButtonReset() {
  SoundManager::PlayClickButton();
  if (!m_shop) return;
  if (m_shop->resetRemain == 0) return ShowRefusal(ScriptLocalization::msg_have_used_reset());
  PopupManager::Instance()->ShowResetShopClanPopup(m_shop->resetPrice);
}

void PopupShopClan::ButtonClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideShopClanPopup();
}

// ---- restocking

void PopupManager::ShowResetShopClanPopup(int32_t price) {
  Open<PopupResetClanShop>("reset_shop_clan")->SetData(price);
}

void PopupResetClanShop::SetData(int32_t price) {
  price_ = price;
  lPrice->SetText(GameContext::FormatNumber(price));
  buttonSendActive->SetActive(true);
  buttonSendDeactive->SetActive(false);
}

void PopupResetClanShop::PressButtonSendActive() {
  SoundManager::PlayClickButton();
  if (CachePvp::Medal() < price_) return ShowRefusal(ScriptLocalization::msg_not_enough_medal());
  Start(Restock());
}

void PopupResetClanShop::PressButtonSendDeactive() { ShowRefusal(ScriptLocalization::msg_wait_until_ready()); }

Routine PopupResetClanShop::Restock() {
  using Reply = SCShopReset;
  constexpr Refusal kRefusals[] = {{Reply::NOT_ENOUGH_MEDAL, ScriptTerms::msg_not_enough_medal},
                                   {Reply::NOT_ENOUGH_RESET_QUOTA, ScriptTerms::msg_not_enough_reset_quota}};
  buttonSendActive->SetActive(false);
  buttonSendDeactive->SetActive(true);
  auto restocked = [](const Reply&) { ShowSuccess(ScriptLocalization::success()); };
  co_await Order(CSShopReset{}, restocked, kRefusals);
  bBack();
}

void PopupResetClanShop::bBack() { PopupManager::Instance()->HideResetShopClanPopup(); }

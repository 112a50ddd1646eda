#include "game/shop/offer_view.h"

#include "engine/locale/texts.h"
#include "game/ads/pelar_utils.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"

COMPONENT(OfferView)
COMPONENT(OfferLabel)
COMPONENT(StruckLabel)
COMPONENT(TabHighlight)

void OfferView::OnEnabled() {
  IAPCallbackManager::Instance()->OnPurchaseSuccessed.Add(WhileEnabled(this), &OfferView::OnPurchaseSuccessed);
  Billing::Instance()->onReady.Add(WhileEnabled(this), &OfferView::FillLabels);
  if (!product.empty()) Show(Offers::Ordinary(product));
}

void OfferView::Show(Offer offer) {
  offer_ = std::move(offer);
  FillLabels();
}

void OfferView::FillLabels() {
  for (Ref<OfferLabel>& label : object().GetAll<OfferLabel>(true)) label->Fill(offer_);
}

void OfferView::BuyAt(WherePurchase place) {
  SoundManager::PlayClickButton();
  Offer bought = offer_;
  bought.place = place;
  IAPCallbackManager::Instance()->Buy(bought);
}

WherePurchase OfferView::PushedOrShop() {
  return IAPCallbackManager::Instance()->isServerPush ? WherePurchase::push_server : WherePurchase::shop;
}

void OfferView::EndServerPush() {
  if (auto purchases = IAPCallbackManager::Instance()) purchases->isServerPush = false;
}

bool OfferView::HasPrice(const std::string& product) {
  return PelarUtils::GetIapLocalizedPrice(product) != PelarUtils::priceDefault;
}

void OfferLabel::Fill(const Offer& offer) {
  Label& label = *Get<Label>();
  if (shows == Fact::Price) {
    return label.SetText(Label::Literal(PelarUtils::GetIapLocalizedPrice(product.empty() ? offer.product : product)));
  }
  int32_t number = shows == Fact::Amount ? offer.Amount(of) : Offers::GetPointByProductName(offer.product).value_or(0);
  std::string text = prefix + GameContext::FormatNumber(number);
  label.SetText(term.name.empty() ? text : Filled(Texts::Get(term.name), "number", text));
}

void TabHighlight::OnDisabled() {
  if (words) words->SetColour(Colour::Hex(0x93a7cf));
}

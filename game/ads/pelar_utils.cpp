/*
 * Looks up what a product costs, reports purchases and ads to the attribution and social services,
 * and turns campaign progress into small numbers. The reports share the price and currency
 * helpers, which search the store's products anew at each call and fall back to 0 and "USD". Only
 * the last price label of a product is saved.
 */
#include "game/ads/pelar_utils.h"

#include <charconv>

#include "engine/data/store.h"
#include "engine/device/analytics.h"
#include "engine/device/billing.h"
#include "engine/device/device.h"
#include "game/frame/game_context.h"
#include "game/frame/settings.h"
#include "game/state/cache_game.h"

std::string PelarUtils::GetIapLocalizedPrice(Text sku) {
  if (const StoreProduct* product = Billing::Instance()->Find(sku)) {
    // Saved under a key of the product's own, so that the line below still finds it when the store
    // is out of reach.
    Store::SetText(KEY_CACHE_PRICE_IAP + sku, product->priceText);
  }
  return Store::Text(KEY_CACHE_PRICE_IAP + sku, priceDefault);
}

float PelarUtils::GetLocalizedPrice(Text sku) {
  const StoreProduct* product = Billing::Instance()->Find(sku);
  return product ? float(product->price) * 0.7f : 0;
}

std::string PelarUtils::GetLocalizedPriceText(Text sku) {
  // Seven significant digits, no trailing zeros, and a point in any locale: a price of 10 becomes
  // "7", one of 4.99 "3.493".
  char text[32];
  return {text, std::to_chars(text, std::end(text), GetLocalizedPrice(sku), std::chars_format::general, 7).ptr};
}

std::string PelarUtils::GetCurrencyCode(Text sku) {
  const StoreProduct* product = Billing::Instance()->Find(sku);
  return product ? product->currency : "USD";
}

// ---- attribution

std::string PelarUtils::packagename() { return Program::Mine().identifier; }

void PelarUtils::TrackAppflyerPurchaseOld(Text sku) {
  Guarded("purchase attribution", [&] {
    Attribution::TrackEvent("af_purchase", {{"af_revenue", GetLocalizedPriceText(sku)},
                                            {"af_content_id", sku},
                                            {"af_currency", GetCurrencyCode(sku)},
                                            {"af_quantity", "1"}});
  });
}

void PelarUtils::TrackAppflyerPurchase(Text sku) {
  const Receipt* receipt = Billing::Instance()->LatestReceipt(sku);
  if (!receipt) return;
  Attribution::ValidateReceipt(Settings::Get().storePublicKey, *receipt, GetLocalizedPriceText(sku),
                               GetCurrencyCode(sku));
}

void PelarUtils::TrackFacebookPurchase(Text sku) {
  SocialAppEvents::LogPurchase(GetLocalizedPrice(sku), GetCurrencyCode(sku), {{packagename(), sku}});
}

static void TrackAdEvent(std::string name, const std::string& adType) {
  // The type is appended in lower case, so "VIDEO" gives "af_ad_opened_video", while af_type keeps
  // "VIDEO".
  for (char letter : adType) name += char(std::tolower(letter));
  Attribution::TrackEvent(name, {{"af_type", adType}});
}

void PelarUtils::AdsAppsFlyerOpenEventTracking(Text adType) { TrackAdEvent("af_ad_opened_", adType); }
void PelarUtils::AdsAppsFlyerCompleteEventTracking(Text adType) { TrackAdEvent("af_ad_complete_", adType); }

// ---- progress

int32_t PelarUtils::ChangeDifficultCampaignToInt() {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::Campaign) return 0;
  std::string difficulty = CacheGame::GetDifficultCampaign();
  if (difficulty == GameContext::DIFFICULT_HELL) return 2;
  return difficulty == GameContext::DIFFICULT_HARD ? 1 : 0;
}

int32_t PelarUtils::GetMaxPlaneUnlock() {
  // Counts down, so gaps do not matter: with ships 2 and 5 unlocked it returns 5. Ship 1 is the
  // fallback and is not checked.
  int32_t ship = 7;
  while (ship > 1 && CacheGame::GetSpaceShipIsUnlocked(ship) != 1) --ship;
  return ship;
}

#include "game/ads/pelar_utils.h"

#include <charconv>

#include "engine/data/store.h"
#include "engine/device/billing.h"

std::string PelarUtils::GetIapLocalizedPrice(Text sku) {
  if (const StoreProduct* product = Billing::Instance()->Find(sku)) {
    Store::SetText(KEY_CACHE_PRICE_IAP + sku, product->priceText);
  }
  return Store::Text(KEY_CACHE_PRICE_IAP + sku, priceDefault);
}

float PelarUtils::GetLocalizedPrice(Text sku) {
  const StoreProduct* product = Billing::Instance()->Find(sku);
  return product ? float(product->price) * 0.7f : 0;
}

std::string PelarUtils::GetLocalizedPriceText(Text sku) {
  char text[32];
  return {text, std::to_chars(text, std::end(text), GetLocalizedPrice(sku), std::chars_format::general, 7).ptr};
}

std::string PelarUtils::GetCurrencyCode(Text sku) {
  const StoreProduct* product = Billing::Instance()->Find(sku);
  return product ? product->currency : "USD";
}

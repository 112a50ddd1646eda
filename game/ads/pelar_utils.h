#pragma once
#include <string>

// What the store says a product costs: for price labels, and for the reports of a purchase.
class PelarUtils {
 public:
  using Text = const std::string&;
  static constexpr const char *KEY_CACHE_PRICE_IAP = "cache_price_iap", *priceDefault = "Buy";

  // The store's price text; without the store the last one that it gave, or else priceDefault.
  static std::string GetIapLocalizedPrice(Text sku);
  // What is left of the price after the store's share of 30 %; 0 without the store.
  static float GetLocalizedPrice(Text sku);
  static std::string GetLocalizedPriceText(Text sku);
  // "USD" without the store.
  static std::string GetCurrencyCode(Text sku);
};

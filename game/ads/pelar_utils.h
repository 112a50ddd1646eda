#pragma once
#include <string>

#include "game/state/saved_key.h"

// What the store says a product costs, for price labels and reports; and the events of the install-attribution service.
class PelarUtils {
 public:
  using Text = const std::string&;
  static inline const SavedKey KEY_CACHE_PRICE_IAP{Owner::Device, "cache_price_iap"};
  static constexpr const char* priceDefault = "Buy";

  // The store's price text; without the store the last one that it gave, or else priceDefault.
  static std::string GetIapLocalizedPrice(Text sku);
  // What is left of the price after the store's share of 30 %; 0 without the store.
  static float GetLocalizedPrice(Text sku);
  static std::string GetLocalizedPriceText(Text sku);
  // "USD" without the store.
  static std::string GetCurrencyCode(Text sku);

  // The game's identifier in the store.
  static std::string packagename();

  // A failure of the service is only logged, so that the purchase is still reported to the server.
  static void TrackAppflyerPurchaseOld(Text sku);
  // Has the attribution service check the product's latest receipt, if there is one.
  static void TrackAppflyerPurchase(Text sku);
  static void TrackFacebookPurchase(Text sku);
  // "Open" is sent when an ad has been closed, "Complete" when it has paid its reward.
  static constexpr const char *ad_type_video = "VIDEO", *ad_type_inter = "FULLSCREEN";
  static void AdsAppsFlyerOpenEventTracking(Text adType);
  static void AdsAppsFlyerCompleteEventTracking(Text adType);

  // 0 Normal, 1 Hard, 2 Hell; 0 outside the campaign.
  static int32_t ChangeDifficultCampaignToInt();
  // The highest unlocked ship among the first seven.
  static int32_t GetMaxPlaneUnlock();
};

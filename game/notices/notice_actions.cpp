#include "game/notices/notice_actions.h"

#include <map>

#include "engine/device/device.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/numbers.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/iap_callback_manager.h"
#include "game/state/cache_game.h"
#include "game/state/config_utils.h"
#include "game/state/craft_entry.h"

namespace NoticeActions {
namespace {

using enum TypePanelShowInShop;
using enum TypePackShowInPopup3Pack;

enum OfferCode { kGemSale = 25, kGoldSale = 26, kCardOffer = 29, kShipSale = 30 };

PopupManagerPelar& ScenePopups() { return *PopupManagerPelar::Instance(); }
PopupManager& RunPopups() { return *PopupManager::Instance(); }

void MakeGoldButtonGlow() {
  Ref<PanelCoinGem> bar = PanelCoinGem::Instance();
  if (bar && ScenePopups().FindPopup("POPUP_SHOP")) bar->ShowGlowButtonIapGold();
}

void AdvertiseGold() {
  MakeGoldButtonGlow();
  ScenePopups().ShowPanelInShop(IapGold);
}

void PushPack(TypePackShowInPopup3Pack pack, bool isBought = false) {
  if (isBought) return;
  ScenePopups().ShowPackInPopup(pack);
  IAPCallbackManager::Instance()->isServerPush = true;
}

void PutVipPackOnSale() {
  GameContext::serverSaleVipPack = true;
  ScenePopups().ShowPackInPopup(VipPack);
}

void OpenShipHangar() { ScenePopups().ShowSelectAircraftPopup(OpenSelectFromType::FromHome, false); }

void OpenWingmanHangar() {
  ScenePopups().ShowSelectWingmanPopup(WingmanPosType::LeftWingman, OpenSelectFromType::FromHome, false);
}

void PushInfinityPack() {
  if (!ScenePopups().IsActiveShopPopup()) ScenePopups().ShowPopupPushInfinityPack();
}

const std::map<std::string, void (*)()> kActions = {
    {"1", AdvertiseGold},
    {"2", [] { RunPopups().ShowProfilePopup(); }},
    {"3", [] { ScenePopups().ShowPanelInShop(Upgrade); }},
    {"5", [] { RunPopups().ShowRanking(); }},
    {"6", [] { RunPopups().ShowRankingPVP(); }},
    {"7", [] { PushPack(VipPack, CacheGame::GetPurchasedVIPPack() == 1); }},
    {"8", [] { PushPack(PremiumPack); }},
    {"9", [] { PushPack(StarterPack, CacheGame::GetPurchasedStarterPack() == 1); }},
    {"10", OpenShipHangar},
    {"11", OpenWingmanHangar},
    {"12", [] { ScenePopups().ShowRoyaltyPopup(); }},
    {"16", [] { RunPopups().ShowRegisterPopup(""); }},
    {"17", [] { LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain"); }},
    {"19", [] { ScenePopups().ShowRatePopup(); }},
    {"20", [] { ZqAdsManager::ShowInterstitialAds(ZqAdsManager::btn_Inter_InterstitialSever); }},
    {"22", [] { ScenePopups().ShowPanelInShop(IapGold); }},
    {"23", PutVipPackOnSale},
    {"24", [] { ScenePopups().ShowPanelInShop(IapGem); }},
    {"27", PushInfinityPack},
    {"28", [] { ScenePopups().ShowPopupPushTicketLuckyPack(); }},
};

// The integers of a comma-separated list; none at all if a part is anything else.
std::vector<int32_t> NumbersOf(const std::string& list) {
  std::vector<int32_t> numbers;
  for (std::optional<int32_t> number : ConfigUtils::ParseArray(list, ParseNumber<int32_t>)) {
    if (!number) return {};
    numbers.push_back(*number);
  }
  return numbers;
}

void OfferCurrency(int32_t code, int32_t pack) {
  if ((code == kGoldSale || code == kGemSale) && !ScenePopups().IsActiveShopPopup())
    ScenePopups().ShowPopupSaleGoldGem(code == kGoldSale ? "gold" : "gem", pack);
}

void OfferShip(int32_t code, int32_t price, int32_t ship) {
  CraftEntry entry(Card::kAircraft, ship);
  if (code == kShipSale && entry.Exists() && !entry.IsUnlocked()) ScenePopups().ShowPopupSaleAircraft(price, ship);
  if (code == kCardOffer && CacheGame::PopupCardPackIsSelling != 1) {
    ScenePopups().ShowCardPackPopup();
    ScenePopups().SetDataCardPackPopup(price, ship);
    if (ScenePopups().IsActiveCardPackPopup()) IAPCallbackManager::Instance()->isServerPush = true;
  }
}

}  // namespace

bool Run(const std::string& url) {
  size_t length = url.size();
  if (length <= 2) {
    if (auto action = kActions.find(url); action != kActions.end()) action->second();
    return true;
  }
  if (length == 5 || length > 8) {
    Device::OpenAddress(url);
    return true;
  }
  std::vector<int32_t> numbers = NumbersOf(url);
  bool isSale = length <= 4;
  if (numbers.size() < (isSale ? 2u : 3u)) return false;
  isSale ? OfferCurrency(numbers[0], numbers[1]) : OfferShip(numbers[0], numbers[1], numbers[2]);
  return true;
}

void Decline(const std::string& url) {
  if (url == "1") MakeGoldButtonGlow();
  if (url == "23") GameContext::serverSaleVipPack = true;
}

}  // namespace NoticeActions

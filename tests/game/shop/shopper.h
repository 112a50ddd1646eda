#pragma once
#include "engine/device/billing_stand_in.h"
#include "engine/input/target.h"
#include "engine/ui/label.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/offers.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"
#include "tests/scripted_server.h"

// A play on the home screen of a player who is past the first levels, with a store that is ready and sells at once.
struct Shopper : OnlinePlay {
  using Answer = BillingStandIn::Answer;
  static constexpr int32_t kStartGold = 1000, kStartGems = 100;

  void Enter() {
    CacheGame::SetMaxLevel("Normal", 6);
    Open("Home");
    WaitForStore();
  }
  void WaitForStore() {
    store().answer = Answer::Buy;
    ASSERT_TRUE(hand.WaitUntil([] { return purchases().isReadyReadReceipt; }, 9));
    hand.Wait(0.1);
  }

  // Each waits until the purchase is through and the next one may start.
  void Buy(const Offer& offer) {
    purchases().Buy(offer);
    hand.Wait(0.6);
  }
  void Tap(const std::string& target) {
    hand.Wait(0.3);
    hand.Tap(target);
    hand.Wait(0.6);
  }

  static BillingStandIn& store() { return *BillingStandIn::Instance(); }
  static IAPCallbackManager& purchases() { return *IAPCallbackManager::Instance(); }
  static PopupManagerPelar& popups() { return *PopupManagerPelar::Instance(); }
  static int32_t GoldGained() { return CacheGame::GetTotalCoin() - kStartGold; }
  static int32_t GemsGained() { return CacheGame::GetTotalGem() - kStartGems; }

  // An object by its path, "pack2/amount"; missing while it isn't shown.
  static Ref<SceneObject> Shown(const std::string& path) {
    Ref<SceneObject> found = FindTarget(path);
    return found && found->activeInTree() ? found : nullptr;
  }
  static std::string TextOf(const std::string& path) {
    Ref<SceneObject> label = Shown(path);
    return label ? label->Get<Label>()->text() : "(not shown)";
  }
};

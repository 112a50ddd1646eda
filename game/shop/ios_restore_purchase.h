#pragma once
#include "engine/object/behaviour.h"
#include "engine/object/statics.h"

// The button that asks the store for the player's earlier purchases. A restored product gives back only what is
// permanent about it, such as a ship: no gold, no VIP points, no report. IAPCallbackManager passes the store's answers
// on, so they count also when the button is no longer shown.
class IOSRestorePurchase : public Behaviour {
 public:
  // From the press until the restore completes or fails.
  static inline bool clickIOSRestorePurchase = false;
  STATICS(clickIOSRestorePurchase)

  static bool IsAlreadyRestorePurchase();
  static void SetAlreadyRestorePurchase();

  void OnClickBtnRestorePurchase();
  OPERATIONS(OnClickBtnRestorePurchase)

  static void PurchaseCompletedHandler(const std::string& product);
  static void RestoreCompletedHandler();
  static void RestoreFailedHandler();

  void OnFirstFrame() override;
};

// Sets its screen up for the store of this build, which offers no restore button.
class IOSRestorePurchaseManager : public Behaviour {
 public:
  void OnCreated() override;

 private:
  Ref<SceneObject> btnRestorePurchase, chinaBackground, normalBackground;

  FIELDS(btnRestorePurchase, chinaBackground, normalBackground)
};

#pragma once
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/hangar/workshop.h"

// The parts of a hangar that show what can be done with the craft in focus. Each draws itself from the saved game in
// Show and keeps no state; their buttons call the hangar.

// A count of cards against the number needed: the craft's own in blue, with the general ones in green.
class CardProgress : public Behaviour {
 public:
  void Show(int32_t own, int32_t general, int32_t needed);
  void ShowComplete();

 private:
  Ref<Label> lCardNumber;
  Ref<UISprite> sBlueProgress, sGreenProgress;

  FIELDS(lCardNumber, sBlueProgress, sGreenProgress)
};

// The button that opens the evolution and shows the cards collected for it. Where there is nothing to evolve it only
// shows cards: those that unlock the craft, or that the highest rank is reached.
class PanelCraftCards : public Behaviour {
 public:
  void Show(CraftEntry craft);

 private:
  Ref<Button> btnEvolve;
  Ref<UISprite> btnCard;
  Ref<Label> lCardsTitle;
  Ref<CardProgress> cardProgress;
  Ref<SceneObject> sEvolveRedDot;
  Vec2 atOwned, atLocked;  // a locked craft needs the lower row for its prices

  FIELDS(btnEvolve, btnCard, lCardsTitle, cardProgress, sEvolveRedDot, atOwned, atLocked)
};

// The level of an owned craft and the price of the next one.
class PanelCraftLevel : public Behaviour {
 public:
  static constexpr const char *BUTTON_UPGRADE_ENABLE_SPRITE = "btn_upgrade_item_t",
                              *BUTTON_UPGRADE_DISABLE_SPRITE = "btn_upgrade_item";

  void Show(CraftEntry craft);
  // The bar that the present level lit.
  Ref<SceneObject> LastBar() const;

 private:
  void SetUpgradeBars(int32_t level);
  void SetUpgradePrice(CraftPrice price, bool belowCap);

  Ref<Label> lLevel, lGain, lUpgrade, lUpgradeNumber;
  Ref<SceneObject> levelBars;  // its children
  Ref<UISprite> btnUpgrade, sUpgradeIcon, sUpgradePrice;
  Ref<SceneObject> sUpgradeRedDot, topLevel;
  Ref<SceneObject> fxTutorialUpgrade;  // may be missing

  FIELDS(lLevel, lGain, lUpgrade, lUpgradeNumber, levelBars, btnUpgrade, sUpgradeIcon, sUpgradePrice, sUpgradeRedDot,
         topLevel, fxTutorialUpgrade)
};

// How a locked craft is had in the game: with its cards, for gold or gems, or what is missing for that.
class PanelCraftUnlock : public Behaviour {
 public:
  static constexpr float BUTTON_GOLD_LEFT_X = -200, BUTTON_GEM_RIGHT_X = 200;

  void Show(CraftEntry craft);

 private:
  Ref<SceneObject> unlockMessage, btnUnlock, btnBuyGold, btnBuyGem, lOr;
  Ref<Label> lUnlockMessage, lGoldPrice, lGemPrice;

  FIELDS(unlockMessage, btnUnlock, btnBuyGold, btnBuyGem, lOr, lUnlockMessage, lGoldPrice, lGemPrice)
};

#pragma once
#include "engine/draw/particles.h"
#include "engine/time/ease.h"
#include "engine/ui/scroll_view.h"
#include "game/hangar/panel_evolve.h"
#include "game/hangar/panel_skill_ui_manager.h"
#include "game/hangar/select_items.h"
#include "game/popups/popup_manager_pelar.h"

// A hangar: a strip of cells, one for each craft of a kind, and above it the craft in focus with all that can be done
// with it. The rules are the Workshop's. The hangar remembers only its focus; whatever else it shows is drawn anew from
// the saved game after every change. Its kind is that of its cells, and what only one kind needs is a second behaviour
// on the same object (hangars.h).
class PopupSelectCraft : public Behaviour {
 public:
  // Where the back button leads.
  static inline OpenSelectFromType openSelectFromType = OpenSelectFromType::FromHome;
  STATICS(openSelectFromType)

  // Raised by the equip button, with the craft's type.
  Event<int32_t> OnEquipped;

  // After a try-out the tried craft is in focus, otherwise the equipped one. Equipping, unlocking and trying a wingman
  // act on the given place.
  void ShowPopUp(OpenSelectFromType fromType, bool needToLoadFromTry,
                 WingmanPosType place = WingmanPosType::LeftWingman);
  CraftEntry focus() const { return focusItem->craft(); }

  void OnClickBtnUpgrade();
  void OnClickBtnEvolve();
  void OnClickBtnUnlock();
  void OnClickBtnBuyGold();
  void OnClickBtnBuyGem();
  void OnClickBtnPurchase();
  void OnClickBtnTry();
  void OnClickBtnEquip();
  void OnClickBtnUnequip();
  // Closes the congratulation or the evolution if one is open, and otherwise the hangar.
  void OnClickBtnBack();
  void LoadLevelTryPlane();

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;

  OPERATIONS(OnClickBtnUpgrade, OnClickBtnEvolve, OnClickBtnUnlock, OnClickBtnBuyGold, OnClickBtnBuyGem,
             OnClickBtnPurchase, OnClickBtnTry, OnClickBtnEquip, OnClickBtnUnequip, OnClickBtnBack, LoadLevelTryPlane)

 private:
  void InitItemsStatus(bool needToLoadFromTry);
  Ref<BaseSelectItem> CellOf(CraftEntry craft) const;
  Ref<BaseSelectItem> FirstFocus(bool needToLoadFromTry) const;
  void OnClickItem(Ref<BaseSelectItem> item);
  void OnClickItemMovingEffect(bool isMovingRight);
  void Welcome(Workshop::Outcome outcome);

  void Refresh();
  void UpdateItems();
  void UpdateInfo();
  void UpdateUnlockUI();
  void UpdateButtomButtons();

  CraftEntry::Kind kind_ = Card::kAircraft;
  WingmanPosType place_ = WingmanPosType::LeftWingman;
  std::vector<Ref<BaseSelectItem>> items_;  // in the order of their types, hidden ones included
  Ref<BaseSelectItem> focusItem;
  bool canClickItem = true;  // not while the craft slides in
  bool stale_ = false;       // another popup changed the saved game in this frame

  Ref<ScrollView> strip;
  Ref<SceneObject> cells;
  float cellStep = 160;

  Ref<SceneObject> movingEffect;
  float movingTime = 0.5f;
  Curve animationCurve;

  Ref<CraftView> craftView;
  Ref<Label> lName, lDescription, lPower, lPurchasePrice;
  Ref<UISprite> sRankTitle;
  Ref<UISprite> sUpgradeSkillIcon;  // may be missing
  Ref<Particles> fxUpgrade, fxLevelBar, fxEquip;
  Ref<PanelSkillUIManager> panelSkill;
  Ref<PanelCraftLevel> panelLevel;
  Ref<PanelCraftUnlock> panelUnlock;
  Ref<PanelCraftCards> panelCards;
  Ref<PanelEvolve> panelEvolve;
  Ref<PanelCongratulations> panelCongratulations;
  Ref<SceneObject> btnEquip, btnUnequip, btnTry, btnPurchase, equipped;

  FIELDS(strip, cells, cellStep, movingEffect, movingTime, animationCurve, craftView, lName, lDescription, lPower,
         lPurchasePrice, sRankTitle, sUpgradeSkillIcon, fxUpgrade, fxLevelBar, fxEquip, panelSkill, panelLevel,
         panelUnlock, panelCards, panelEvolve, panelCongratulations, btnEquip, btnUnequip, btnTry, btnPurchase,
         equipped)
};

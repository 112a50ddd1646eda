#pragma once
#include "game/frame/singleton.h"
#include "game/popups/shop_pages.h"

// The popup with the starter pack, the premium pack and the VIP pack, one page each. The tab of a pack that is sold
// once goes when it is bought.
class Popup3Pack : public Singleton<Popup3Pack> {
 public:
  void ShowPackInPopup(TypePackShowInPopup3Pack typePack);
  void ShowButtonStart();
  // Draws a page above other popups, together with the frame around it.
  void ChangeDepthSerrverPush(TypePackShowInPopup3Pack typePack);

  void ButtonStarterPack() { PressTab(TypePackShowInPopup3Pack::StarterPack); }
  void ButtonPremiumPack() { PressTab(TypePackShowInPopup3Pack::PremiumPack); }
  void ButtonVipPack() { PressTab(TypePackShowInPopup3Pack::VipPack); }
  void ButtonBack();

  void OnEnabled() override;

 private:
  void PressTab(TypePackShowInPopup3Pack pack);
  // Missing for a value that names no page.
  Ref<SceneObject> PageOf(TypePackShowInPopup3Pack pack) const;

  Ref<SceneObject> popupStarterPackScript, popupPremiumPackScript, popupVipPackScript;
  Ref<SceneObject> btnStarterPack, btnVipPack, glowBtnStarterPack, glowBtnPremiumPack, glowBtnVipPack;

  FIELDS(popupStarterPackScript, popupPremiumPackScript, popupVipPackScript, btnStarterPack, btnVipPack,
         glowBtnStarterPack, glowBtnPremiumPack, glowBtnVipPack)
  OPERATIONS(ButtonStarterPack, ButtonPremiumPack, ButtonVipPack, ButtonBack, ChangeDepthSerrverPush)
};

#pragma once
#include "game/map/star_chest.h"
#include "game/popups/element_item_info.h"

// Lists what a star chest holds, and grants it once if the player has the stars.
class PopupStarChest : public Behaviour {
 public:
  void ShowPopup(int32_t currentWorld, int32_t indexChest, int32_t yourWorldStars, const std::string& starSpriteName,
                 const std::string& chestSpriteName);
  void ShowPopupExtra(int32_t currentWorld, int32_t yourExtraStars, const std::string& starSpriteName,
                      const std::string& chestSpriteName) {
    ShowPopup(currentWorld, StarChest::kExtra, yourExtraStars, starSpriteName, chestSpriteName);
  }

  void OnClickBtnClaim();
  void OnClickOutSidePopUp() { object().SetActive(false); }

 private:
  void ShowRewards();
  void ShowClaimButton();

  StarChest chest_;
  int32_t yourStars = 0;
  Ref<Label> lStarChest, lYouHaveNumber, lStarRequireNum, lLevel, lClaim;
  Ref<UISprite> sStar, sChest, sProgress, sBtnClaim;
  Ref<SceneObject> sGlow;
  std::vector<Ref<ElementItemInfo>> elementInfos;

  FIELDS(lStarChest, lYouHaveNumber, lStarRequireNum, lLevel, lClaim, sStar, sChest, sProgress, sBtnClaim, sGlow,
         elementInfos)
  OPERATIONS(OnClickBtnClaim, OnClickOutSidePopUp)
};

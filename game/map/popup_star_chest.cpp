#include "game/map/popup_star_chest.h"

#include "engine/object/messages.h"
#include "engine/ui/grid.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/locale/sprite_name_const.h"
#include "game/map/map_messages.h"
#include "game/popups/popup_item_reward.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"

COMPONENT(PopupStarChest)

void PopupManagerPelar::ShowStarChestPopup(int32_t currentWorld, int32_t indexChest, int32_t totalStarWorld,
                                           const std::string& starSpriteName, const std::string& chestSpriteName) {
  Prepare<PopupStarChest>("POPUP_STAR_CHEST")
      ->ShowPopup(currentWorld, indexChest, totalStarWorld, starSpriteName, chestSpriteName);
}

void PopupManagerPelar::ShowStarChestPopupExtra(int32_t currentWorld, int32_t totalStarExtra,
                                                const std::string& starSpriteName, const std::string& chestSpriteName) {
  Prepare<PopupStarChest>("POPUP_STAR_CHEST")
      ->ShowPopupExtra(currentWorld, totalStarExtra, starSpriteName, chestSpriteName);
}

void PopupStarChest::ShowPopup(int32_t currentWorld, int32_t indexChest, int32_t yourWorldStars,
                               const std::string& starSpriteName, const std::string& chestSpriteName) {
  chest_ = {currentWorld, indexChest};
  yourStars = yourWorldStars;
  lStarChest->SetTerm(chest_.IsExtra() ? ScriptTerms::title_star_chest_extra : ScriptTerms::title_star_chest);
  lLevel->SetText(ScriptLocalization::level() + ": " + chest_.Levels());
  lYouHaveNumber->SetText(std::to_string(yourStars));
  lStarRequireNum->SetText(std::to_string(chest_.RequiredStars()));
  sProgress->SetFill(std::min(1.f, float(yourStars) / float(chest_.RequiredStars())));
  sStar->SetPicture(starSpriteName);
  sChest->SetPicture(chestSpriteName);
  ShowRewards();
  ShowClaimButton();
  object().SetActive(true);
}

void PopupStarChest::ShowRewards() {
  for (size_t i = 0; const Reward& reward : chest_.Contents()) {
    Ref<ElementItemInfo> cell = elementInfos.at(i++);
    cell->object().SetActive(bool(reward));
    if (reward) cell->Show(reward);
    cell->SetClaimed(chest_.IsClaimed());
  }
  elementInfos.front()->object().GetInParents<Grid>()->RepositionSoon();
}

void PopupStarChest::ShowClaimButton() {
  bool claimed = chest_.IsClaimed(), ready = chest_.IsReady(yourStars);
  lClaim->SetTerm(claimed ? ScriptTerms::claimed : ScriptTerms::claim);
  sBtnClaim->SetPicture(claimed ? SpriteNameConst::BG_BUTTON_CLAIM_DISABLE_1
                                : SpriteNameConst::BG_BUTTON_CLAIM_ENABLE_1);
  sBtnClaim->SetAlpha(ready ? 1 : 0.55f);
  sGlow->SetActive(ready);
}

void PopupStarChest::OnClickBtnClaim() {
  SoundManager::PlayClickButton();
  if (chest_.IsClaimed()) return ShowRefusal(ScriptLocalization::notifi_claimed_reward());
  if (yourStars < chest_.RequiredStars()) return ShowRefusal(ScriptLocalization::Notifi_Achi_PleaseComplete());

  PopupItemReward::Show(chest_.Claim());
  sChest->SetPicture(chest_.Picture(yourStars));
  ShowRewards();
  ShowClaimButton();
  if (chest_.IsExtra())
    Messages::Send(EventName::OnClaimStarChestRewardExtra);
  else
    Messages::Send(EventName::OnClaimStarChestReward, chest_.index);
}

#include "game/home/home_back_key.h"

#include "game/popups/back_steps.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/login/popup_thirty_days_login.h"
#include "game/rewards/luck/popup_lucky_box.h"
#include "game/shop/shop_back_step.h"

namespace {

// The same step, which also brings the world chat back.
BackStep WithChat(BackStep step) {
  return {step.isOpen, [close = step.close] {
            close();
            PopupManager::Instance()->ShowChatWorldPopup();
          }};
}

// A popup of the scene that has panels of its own to close first.
template <class Popup>
BackStep Asking(bool (PopupManagerPelar::*isActive)() const, const char* key) {
  return {[=] { return ((*PopupManagerPelar::Instance()).*isActive)(); },
          [=] { PopupManagerPelar::Instance()->FindPopup<Popup>(key)->OnClickBtnBackOnDevice(); }};
}

}  // namespace

void TakeHomeBackKey() {
  using Own = PopupManagerPelar;
  using Run = PopupManager;
  static const BackStep steps[] = {
      // What can open over anything else.
      Keeping(&Own::IsActivePopupLoadingPurchase),
      Keeping(&Run::IsSyncPopupActive),
      Keeping(&Run::IsNotifyPopupActive),
      Closing(&Run::IsForceUpdatePopupActive, &Run::HideForceUpdatePopup),
      Keeping(&Run::IsChatWorldExpanded),
      Closing(&Own::IsActiveItemInfoPopup, &Own::HideItemInfoPopup),
      Closing(&Own::IsActiveItemRewardPopup, &Own::HideItemRewardPopup),
      Closing(&Own::IsActiveRatePopup, &Own::HideRatePopup),

      ShopBackStep(),

      Keeping(&Run::IsPVP2V2PopupActive),
      Keeping(&Run::IsClaimPopupActive),
      Closing(&Run::IsVideoRewardPopupActive, &Run::HideVideoRewardPopup),
      Closing(&Run::IsInvitePopupActive, &Run::HideInvitePopup),

      // What the home screen's own buttons open.
      Closing(&Own::IsActiveGiftCodePopup, &Own::HideGiftCodePopup),
      WithChat(Closing(&Own::IsActiveSettingPopup, &Own::HideSettingPopup)),
      WithChat(Closing(&Own::IsActiveQAPopup, &Own::HideQAPopup)),
      Closing(&Own::IsActive3PackPopup, &Own::Hide3PackPopup),
      Closing(&Own::IsActiveRoyaltyPopup, &Own::HideRoyaltyPopup),
      Closing(&Own::IsActiveCardPackPopup, &Own::HideCardPackPopup),
      Closing(&Own::IsActiveNoticeInTrialPopup, &Own::HideNoticeInTrialPopup),
      Closing(&Own::IsActiveSelectAircraftPopup, &Own::HideSelectAircraftPopup),
      Closing(&Own::IsActiveSelectWingmanPopup, &Own::HideSelectWingmanPopup),
      Closing(&Own::IsActiveSelectWingPopup, &Own::HideSelectWingPopup),
      Closing(&Own::IsActiveSelectLevelPopup, &Own::HideSelectLevelPopup),
      Closing(&Own::IsActiveLuckyWheelPopup, &Own::HideLuckyWheelPopup),
      Closing(&Own::IsActiveCommunityPopup, &Own::HideCommunityPopup),
      Closing(&Own::IsActiveDailyLoginPopup, &Own::HideDailyLoginPopup),
      Asking<PopupThirtyDaysLogin>(&Own::IsActiveThirtyDaysPopup, "POPUP_THIRTY_DAYS"),
      Asking<PopupLuckyBox>(&Own::IsActiveLuckyBoxPopup, "POPUP_LUCKY_BOX"),

      // Clans, players and VIP.
      Keeping(&Run::IsClanPopupActive),
      Keeping(&Run::IsGloryChestPopupActive),
      Keeping(&Run::IsFollowPopupActive),
      Keeping(&Run::IsFriendsRequestPopupActive),
      Keeping(&Run::IsProfilePopupOnTopActive),
      Keeping(&Run::IsProfilePopupActive),
      Closing(&Run::IsRankingPopupActive, &Run::HideRankingPopup),
      Closing(&Run::IsRegisterPopupActive, &Run::HideRegisterPopup),
      Closing(&Run::IsVipInfoActive, &Run::HideVipInfo),
      Closing(&Run::IsVipPopupActive, &Run::HideVipPopup),
      Closing(&Run::IsCongratulationVipActive, &Run::HideCongratulationVip),
      Keeping(&Run::IsMailPopupActive),

      // The other modes. The promotion stays open below the event popup that its play button opens.
      Closing(&Own::IsActiveBuyEventItemPopup, &Own::HideBuyEventItemPopup),
      Closing(&Own::IsActiveEventPopup, &Own::HideEventPopup),
      Closing(&Own::IsActivePromoteEventPopup, &Own::HidePromoteEventPopup),
      Keeping(&Run::IsSelectAircraftPopupActive),
      Keeping(&Run::IsSelectWingmanPopupActive),
      Keeping(&Run::IsSelectWingPopupActive),
      Keeping(&Run::IsSelectCardTypePopupActive),
      Closing(&Run::IsNotifyFeaturePopupActive, &Run::HideNotifyFeaturePopup),
      Closing(&Run::IsLiveScorePopupActive, &Run::HideLiveScorePopup),
      Closing(&Run::IsBonusRewardPopupActive, &Run::HideBonusRewardPopup),
      Closing(&Run::IsBuyTicketPopupActive, &Run::HideBuyTicketPopup),
      Closing(&Run::IsTournamentPopupActive, &Run::HideTournamentPopup),
      Closing(&Own::IsActiveExtraPopup, &Own::HideExtraPopup),
      Closing(&Own::IsActiveNotifiFinishEventPopup, &Own::HideNotifiFinishEventPopup),

      Closing(&Own::IsActiveExitGamePopup, &Own::HideExitGamePopup),
      {[] { return true; }, [] { Own::Instance()->ShowExitGamePopup(); }},
  };
  BackStep::TakeFirst(steps);
}

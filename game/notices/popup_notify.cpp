#include "game/notices/popup_notify.h"

#include "engine/net/web.h"
#include "engine/object/messages.h"
#include "engine/ui/tweens.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/zq_ads_manager.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/steering_messages.h"
#include "game/notices/notice_actions.h"
#include "game/popups/element_item_info.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"

COMPONENT(PopupNotify)
COMPONENT(PopupNotifyFeature)

namespace {

constexpr size_t kMostPromotions = 3;
constexpr float kRewardDistance = 150;

// Unlike mails, notices count craft and weapons from 1. One that doesn't exist gives an empty reward.
Reward RewardOfPromotion(PromotionItem item) {
  using enum TormekMail::Key;
  int32_t key = item.itemIndex;
  bool isNumbered = key == ITEM_PLANE || key == ITEM_WINGMAN || key == ITEM_WING || key == ITEM_SECONDARY_WEAPON;
  if (isNumbered && item.volume < 1) return {};
  Reward reward = Reward::OfKey(key, item.volume - isNumbered);
  return reward.Picture().empty() ? Reward() : reward;
}

// Returns what there is to show, an empty reward for what this version doesn't know. Card boxes are shown, but a notice
// doesn't open them.
std::vector<Reward> GrantPromotions(std::span<const PromotionItem> promotions) {
  std::vector<Reward> rewards;
  SaveTogether([&] {
    for (PromotionItem item : promotions.first(std::min(promotions.size(), kMostPromotions))) {
      Reward reward = RewardOfPromotion(item);
      if (!reward.IsCardBox()) reward.Grant(FirebaseLogVexnor::PvP_why);
      if (reward.key() == TormekMail::ITEM_SECONDARY_WEAPON) {
        CacheGame::SetSecondaryWeaponIsUnlocked(item.volume, 1);
        CacheGame::SetSecondaryWeaponSelected(item.volume);
      }
      rewards.push_back(reward);
    }
  });
  if (!rewards.empty()) Messages::Send(EventName::OnSelectDeviceItemChange);
  return rewards;
}

}  // namespace

void PopupManager::ShowNotifyPopup(int64_t id, const std::string& url, const std::string& message,
                                   const std::string& urlImage, int32_t type,
                                   const std::vector<PromotionItem>& promotions) {
  Open<PopupNotify>("notify")->SetUrl(id, url, message, urlImage, type, promotions);
}

void PopupNotify::SetUrl(int64_t id, const std::string& url, const std::string& message, const std::string& urlImage,
                         int32_t type, const std::vector<PromotionItem>& promotions) {
  StopRoutines();
  clickYes = false;
  notice_ = std::make_shared<Notice>(Notice{id, url, type == 1, promotions});
  Messages::Send(EventName::PopupExtra::DisablePopupExtra);

  background->SetActive(true);
  urlNull->SetActive(!notice_->actsAtOnce && url.empty());
  urlNotNull->SetActive(!notice_->actsAtOnce && !url.empty());
  for (Ref<SceneObject>& slot : listRewardParticle) slot->SetActive(false);
  received->SetActive(false);
  lMessage->SetText(message);
  lMessage->object().SetActive(urlImage.empty());
  sImage->SetPhoto(nullptr);
  sImage->object().SetActive(!urlImage.empty());
  if (!urlImage.empty()) Start(LoadImage(urlImage));

  if (notice_->actsAtOnce) url.empty() ? GetReward() : ButtonYes();
}

// The image is scaled to fit the area that the layout gives the text.
Routine PopupNotify::LoadImage(std::string urlImage) {
  constexpr double kTimeout = 30;
  WebReply reply;
  co_await Web::Get(urlImage, kTimeout, reply);
  std::shared_ptr<const Photo> photo = reply.ok() ? Photo::Decode(reply.body) : nullptr;
  if (!photo) co_return;
  Vec2 room = lMessage->size(), size = photo->size();
  sImage->SetSize(size * std::min(room.x / size.x, room.y / size.y));
  sImage->SetPhoto(photo);
}

void PopupNotify::ButtonYes() {
  if (clickYes) return;
  Start(LockYes());
  if (notice_->url.empty()) return;
  if (notice_->url == NoticeActions::kVideo) return ShowVideo();
  NoticeActions::Run(notice_->url) ? GetReward() : GiveUp();
}

Routine PopupNotify::LockYes() {
  clickYes = true;
  co_await Seconds(6);
  clickYes = false;
}

// A watched video pays even if another notice has taken the place of its own.
void PopupNotify::ShowVideo() {
  if (!ZqAdsManager::isRewardedVideoAvailable()) {
    ShowRefusal(ScriptLocalization::notifi_ads_not_available());
    return GiveUp();
  }
  Ref<PopupNotify> self = this;
  auto isShown = [self, notice = notice_] { return self && self->isActive() && self->notice_ == notice; };
  ZqAdsManager::AddRewardedListenner([self, isShown, notice = notice_] {
    if (isShown()) return self->GetReward();
    if (!std::exchange(notice->isRewarded, true)) GrantPromotions(notice->promotions);
  });
  ZqAdsManager::AddClosedListenner([self, isShown] {
    if (isShown() && !self->notice_->isRewarded) self->GiveUp();
  });
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Sever);
}

void PopupNotify::GiveUp() {
  if (notice_->actsAtOnce) PopupManager::Instance()->HideNotifyPopup();
}

void PopupNotify::GetReward() {
  if (std::exchange(notice_->isRewarded, true)) return;
  std::vector<Reward> rewards = GrantPromotions(notice_->promotions);
  if (rewards.empty()) return PopupManager::Instance()->HideNotifyPopup();
  background->SetActive(false);
  for (size_t i = 0; i < rewards.size(); ++i) {
    SceneObject& slot = *listRewardParticle.at(i);
    slot.SetLocalPosition({kRewardDistance * (float(i) - float(rewards.size() - 1) / 2), 0});
    slot.SetActive(true);
    auto cell = slot.GetInChildren<ElementItemInfo>();
    cell->Show(rewards[i]);
    if (!rewards[i]) cell->SetIcon("sign_gift");
    for (Ref<Tweener>& tween : slot.GetAll<Tweener>()) tween->Restart();
  }
  received->SetActive(true);
  SoundManager::SoundItemShow();
  Start(HideAfterRewards());
}

Routine PopupNotify::HideAfterRewards() {
  co_await RealSeconds(4);
  PopupManager::Instance()->HideNotifyPopup();
}

void PopupNotify::ButtonNo() {
  PopupManager::Instance()->HideNotifyPopup();
  NoticeActions::Decline(notice_->url);
  CSNotifyClick{.id = notice_->id, .ok = CLICK_CANCEL}.Send();
}

void PopupNotify::CallbackReward() {
  PopupManager::Instance()->HideNotifyPopup();
  CSNotifyClick{.id = notice_->id, .ok = CLICK_OK}.Send();
}

// ---- new features

void PopupManager::ShowNotifyFeaturePopup(const std::string& action, const std::string& message) {
  Open<PopupNotifyFeature>("notify_feature")->SetData(action, message);
}

void PopupNotifyFeature::SetData(const std::string& action, const std::string& message) {
  action_ = action;
  textNotifi->SetText(message);
}

void PopupNotifyFeature::StartButton() {
  SoundManager::PlayClickButton();
  if (action_ == SCNewFeatureNotify::ACTION_GO_TO_CLAN_WAR) PopupManager::Instance()->ShowWardayPopup();
  CSNewFeatureClickYes{.action = action_}.Send();
  PopupManager::Instance()->HideNotifyFeaturePopup();
}

void PopupNotifyFeature::CancelButton() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideNotifyFeaturePopup();
}

#include "game/rewards/popup_claim.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/ui/tweens.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/pvp_util.h"
#include "game/net/reward_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/results/level_flow.h"
#include "game/state/save_together.h"

COMPONENT(PopupClaim)

namespace {

// From the confirmation until the popup closes and the server is told.
constexpr double kClaimSeconds = 3;

// Adds up the amounts of equal keys, in the order of their first appearance. The value of a craft is no amount, so each
// craft stays a line of its own.
std::vector<ItemVolumeTormekMail> Summed(const std::vector<ItemVolumeTormekMail>& lines) {
  using Mail = TormekMail;
  std::vector<ItemVolumeTormekMail> sums;
  for (const ItemVolumeTormekMail& line : lines) {
    bool craft = line.key == Mail::ITEM_PLANE || line.key == Mail::ITEM_WINGMAN || line.key == Mail::ITEM_WING;
    auto same = std::ranges::find(sums, line.key, &ItemVolumeTormekMail::key);
    if (craft || same == sums.end())
      sums.push_back(line);
    else
      same->value = int32_t(std::clamp<int64_t>(int64_t(same->value) + line.value, 0, INT32_MAX));
  }
  return sums;
}

void GrantLines(const std::vector<ItemVolumeTormekMail>& lines, const std::string& why) {
  for (auto [key, value] : Summed(lines)) {
    Log::Info("Popup claim ----- key : " + std::to_string(key) + " - value : " + std::to_string(value));
    Reward reward = Reward::OfKey(key, value);
    if (!reward.IsCardBox()) reward.Grant(why);  // whoever gives a box opens it before the claim
    AfterSaving([reward, key, value] {
      if (reward.IsCraft()) Messages::Send(EventName::OnSelectDeviceItemChange);
      Messages::Send(EventName::OnRewardSuccessed, key, value);
    });
  }
}

// Another account has lists of its own.
void CloseWhenAccountChanges() {
  Login::OnAccountReplaced.Add([] {
    if (auto popups = PopupManager::Instance()) popups->HideClaimPopup();
  });
}
AT_START(CloseWhenAccountChanges)

}  // namespace

void PopupManager::ShowClaimPopup(const std::vector<ItemVolumeTormekMail>& items, const std::string& why,
                                  bool rewardFromPVP, bool rewardFromPVP2v2) {
  PopupClaim::GetReward(items, why, rewardFromPVP, rewardFromPVP2v2);
}

void PopupManager::ShowWaitingClaim() {
  if (!PopupClaim::MayOpen() || !WaitingClaims::First()) return;
  if (Ref<PopupClaim> popup = Open<PopupClaim>("claim"); popup && popup->isActive()) popup->ShowFirst();
}

void PopupClaim::GetReward(std::vector<ItemVolumeTormekMail> promotions, const std::string& why, bool rewardFromPVP,
                           bool rewardFromPVP2v2) {
  if (promotions.empty()) return;
  SaveTogether([&] {
    WaitingClaims::Add(
        {std::move(promotions), why.empty() ? FirebaseLogVexnor::PvP_why : why, rewardFromPVP, rewardFromPVP2v2});
    AfterSaving([] { PopupManager::Instance()->ShowWaitingClaim(); });
  });
}

bool PopupClaim::MayOpen() {
  if (!LevelFlow::IsFighting()) return true;
  Ref<SceneObject> pause = LevelFlow::Instance()->popupPause;
  return pause && pause->activeInTree();
}

void PopupClaim::ShowFirst() {
  if (stage_ == Stage::Offered || stage_ == Stage::AskingServer) return;
  stage_ = Stage::Offered;
  StopRoutines();
  Get<TweenAlpha>()->Restart();
  title->SetActive(true);
  confirm->SetActive(true);
  shown_ = *WaitingClaims::First();
  std::vector<Reward> rewards;
  for (auto [key, value] : shown_.promotions) {
    if (Reward reward = Reward::OfKey(key, value)) rewards.push_back(reward);
  }
  cards->Show(rewards);
  SoundManager::PlayGameWinPopup();
}

void PopupClaim::GetRewardConfirm() {
  if (stage_ != Stage::Offered) return;
  SoundManager::PlayClickButton();
  if (shown_.rewardFromPVP) {
    Start(ClaimSeason(CSPvPSessionRewardedClaim{}));
  } else if (shown_.rewardFromPVP2v2) {
    Start(ClaimSeason(CSCoopPvPSeasonRewardedClaim{}));
  } else {
    Grant(shown_);
    ShowGranted();
  }
}

// The server offers an unclaimed season reward again, so one that isn't granted can be forgotten.
template <class Request>
Routine PopupClaim::ClaimSeason(Request request) {
  stage_ = Stage::AskingServer;
  WaitingClaims::Remove(shown_);
  auto loading = ShowLoading();
  auto grant = [claim = shown_](const auto&) { Grant(claim); };
  co_await Order(request, grant) == Decision::Yes ? ShowGranted() : Close();
}

void PopupClaim::Grant(const WaitingClaim& claim) {
  auto change = [&] {
    WaitingClaims::Remove(claim);
    GrantLines(claim.promotions, claim.why);
  };
  SaveTogether(change, ServerUpdates::Dropped);  // a single update follows later
  PopupManager::Instance()->Start(ReportLater(claim.why));
}

void PopupClaim::ShowGranted() {
  stage_ = Stage::Granted;
  title->SetActive(false);
  confirm->SetActive(false);
  Start(Leave());
}

Routine PopupClaim::Leave() {
  constexpr double kCardsLeave = 1.1, kFadeOut = 0.15;
  cards->FlyToBar();
  co_await RealSeconds(kClaimSeconds - kCardsLeave - kFadeOut);
  cards->Leave();
  co_await RealSeconds(kCardsLeave);
  Get<TweenAlpha>()->PlayReverse();
  co_await RealSeconds(kFadeOut);
  Close();
}

// Runs on the manager, which outlives both the popup and the scene.
Routine PopupClaim::ReportLater(std::string why) {
  co_await RealSeconds(kClaimSeconds);
  PvpUtil::SendUpdatePlayer(why, "");
  if (why == "SeasonReward ClanWar") CSClanWarInfo{}.Send();
}

void PopupClaim::Close() {
  PopupManager::Instance()->HideClaimPopup();
  PopupManager::Instance()->ShowWaitingClaim();
}

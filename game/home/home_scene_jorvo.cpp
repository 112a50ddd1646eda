#include "game/home/home_scene_jorvo.h"

#include "engine/device/ad_service.h"
#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "engine/ui/root.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/debug_console.h"
#include "game/frame/numbers.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/mail/data_json_mail.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"

COMPONENT(HomeSceneJorVO)

namespace {

constexpr int32_t kClanLevel = 10;

void PayOut(int32_t gold, const char* why, const char* where) {
  SaveTogether([&] { Purse::Add(Purse::Gold, gold, why, where); });
}

}  // namespace

void HomeSceneJorVO::OnCreated() {
  Singleton::OnCreated();
  buttonWarningButtonExtra->SetActive(false);
  Messages::Listen(EventName::PVP::SessionRewardedInfo, this, [this] { buttonWarningButtonExtra->SetActive(true); });
  Messages::Listen(EventName::LoadMailBox::LoadedMailBox, this, LoadedMailBox);
  if (CachePvp::timeSinceStartUp == 0) CachePvp::timeSinceStartUp = int64_t(Time::Real() * 1000);
  PopupManager::Instance()->ShowChatWorldPopup();
  Login::ReportHome();
  ListenToOfferWall();
}

void HomeSceneJorVO::OnDestroyed() {
  if (Ref<PopupManager> popups = PopupManager::Instance()) popups->HideChatWorldPopup();
}

// The server switches the log on for one player by a mail. A mail from another player can't.
void HomeSceneJorVO::LoadedMailBox() {
  std::vector<Mail> mails = DataJsonMail::Stored().listTormekMail;
  auto asksForLog = [](const Mail& mail) { return mail.url == "debug" && (!mail.player || mail.player->code.empty()); };
  if (std::ranges::none_of(mails, asksForLog)) return;
  DebugConsole::Open();
  Vec2 screen = UIRoot::Size();
  Log::Info("Screen: " + std::to_string(int(screen.x)) + " x " + std::to_string(int(screen.y)));
}

// ---- the offer wall

void HomeSceneJorVO::ListenToOfferWall() {
  AdService& ads = *AdService::Instance();
  ads.onOfferwallClosed.Add(this, [] { AdService::Instance()->RequestOfferwallCredits(); });
  ads.onOfferwallCredited.Add(this, [](int credits) {
    if (credits != 0) PayOut(credits, "OfferwallAdCreditedEvent", "OfferwallAdCreditedEvent");
  });
}

void HomeSceneJorVO::ShowOfferWall() { AdService::Instance()->ShowOfferwall(); }

void HomeSceneJorVO::OnRewardClaimed(const std::string& text) {
  size_t space = text.find(' ');
  if (space == text.npos || text.substr(space + 1) != "Gold") return;
  if (auto amount = ParseNumber<int32_t>(text.substr(0, space))) PayOut(*amount, "OnRewardClaimed", "HomeSceneJorVO");
}

// ---- buttons

void HomeSceneJorVO::ShowClan() {
  if (!Gates::Online()) return;
  if (CacheGame::GetMaxLevel(GameContext::DIFFICULT_NOMAL) <= kClanLevel) {
    return ShowRefusal(Filled(ScriptLocalization::msg_unlock_by_level(), "level_number", std::to_string(kClanLevel)));
  }
  if (!Gates::Version(&SCVersionConfig::canClan) || !Gates::Named("clan")) return;
  PopupManager::Instance()->ShowClanPopup();
  FirebaseLogVexnor::LogClickButton("Clan");
}

void HomeSceneJorVO::ShowGloryChest() {
  if (CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN) return PopupManager::Instance()->ShowGloryChestPopup();
  ShowRefusal(ScriptLocalization::msg_join_team_to_open());
}

void HomeSceneJorVO::ShowCommunity() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowCommunityPopup();
  FirebaseLogVexnor::LogClickButton("Social");
}

void HomeSceneJorVO::ShowChat() { PopupManager::Instance()->ShowChatWorld(); }
void HomeSceneJorVO::ShowMailBox() { PopupManager::Instance()->ShowMailPopup(); }
void HomeSceneJorVO::ShowLiveScore() { PopupManager::Instance()->ShowLiveScorePopup(); }
void HomeSceneJorVO::ShowTournament() { PopupManager::Instance()->ShowTournamentPopup(); }
void HomeSceneJorVO::Promotion() { PopupManager::Instance()->ShowPromotionPopup(); }

#include "game/social/popup_register_pvp.h"

#include "engine/object/messages.h"
#include "game/frame/settings.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/popups/gates.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/social/account_link.h"
#include "game/state/social_manager.h"

COMPONENT(PopupRegisterPvP)

namespace {

struct RegisterTarget {
  const char* name;
  void (*open)(PopupManager& popups);
};
constexpr RegisterTarget kTargets[] = {
    {"ranking", [](PopupManager& popups) { popups.ShowRanking(); }},
    {"pvp", [](PopupManager&) { LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain"); }},
    {"2vs2", [](PopupManager& popups) { popups.ShowPVP2V2Popup(); }},
    {"tournament", [](PopupManager& popups) { popups.ShowTournamentPopup(); }},
    {"chatworld", [](PopupManager& popups) { popups.ShowChatWorld(); }},
    {"clan", [](PopupManager& popups) { popups.ShowClanPopup(); }}};

}  // namespace

void PopupManager::ShowRegisterPopup(const std::string& target) {
  Open<PopupRegisterPvP>("register")->SetTargetScreen(target);
}

void PopupRegisterPvP::OnCreated() {
  Messages::Listen(EventName::LoginFacebook::LoggedFacebook, this, &PopupRegisterPvP::ShowTargetScreen);
}

void PopupRegisterPvP::OnEnabled() {
  inputName->SetValue("");
  inputName->Select(false);
  buttonLoginGamecenter->SetActive(Settings::Get().gameService);
  for (Event<>* loggedIn : {&SocialManager::OnFacebookLoginSuccessed, &SocialManager::OnGCLoginSuccessed})
    loggedIn->Add(WhileEnabled(this), [] { PopupManager::Instance()->HideRegisterPopup(); });
}

void PopupRegisterPvP::ShowTargetScreen() {
  if (targetScreen == "ranking" && !Gates::Version(&SCVersionConfig::canRank)) return;
  std::string target = std::exchange(targetScreen, "");
  for (const RegisterTarget& each : kTargets) {
    if (each.name == target) each.open(*PopupManager::Instance());
  }
}

void PopupRegisterPvP::OnClickBtnGo() {
  SoundManager::PlayClickButton();
  if (inputName->value().empty())
    return PopupManager::Instance()->ShowToast(
        Filled(ScriptLocalization::notifi_pvp_character(), "number_character", "1"));
  CachePvp::Name(inputName->value());
  PvpUtil::SendUpdatePlayer("PopupRegisterPvP");
  Messages::Send(EventName::LoadProfile::LoadedProfile);
  PopupManager::Instance()->HideRegisterPopup();
  ShowTargetScreen();
}

void PopupRegisterPvP::OnClickBtnLoginFacebook() {
  SoundManager::PlayClickButton();
  AccountLink::LogInToFacebook();
}

void PopupRegisterPvP::LoginGamecenter() {
  SoundManager::PlayClickButton();
  AccountLink::LogInToGameCenter();
}

void PopupRegisterPvP::OnClickBtnClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideRegisterPopup();
}

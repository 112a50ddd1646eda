#include "game/home/home_buttons.h"

#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/home/group_button_top_right_home.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/records/player.h"
#include "game/net/social_messages.h"
#include "game/popups/gates.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(HomeButton)
COMPONENT(UIButtonJorvo)
COMPONENT(ButtonDontDestroy)
COMPONENT(BtnInfoPvP)
COMPONENT(ButtonMailBox)

namespace {

void OpenSettingsByButton() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowSettingPopup();
  FirebaseLogVexnor::LogClickButton("Setting");
}

void OpenShopByButton(TypePanelShowInShop page) {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(page);
}

}  // namespace

void HomeButton::ButtonPlay() {
  SoundManager::PlayClickButton();
  if (!Gates::Version(&SCVersionConfig::canStart)) return;
  LoadingSceneManager::Instance()->LoadSceneHomeUI("SelectLevel");
  FirebaseLogVexnor::LogClickButton("StartHome");
}

void HomeButton::OnClickButtonExtra() {
  SoundManager::PlayClickButton();
  if (!Gates::Version(&SCVersionConfig::canExtra)) return;
  PopupManagerPelar::Instance()->ShowExtraPopup();
  FirebaseLogVexnor::LogClickButton("ExtraHome");
}

void HomeButton::ButtonSetup() { OpenSettingsByButton(); }

void HomeButton::ButtonShop() {
  if (GameContext::readyClickShowPopup) OpenShopByButton(TypePanelShowInShop::Upgrade);
}

void HomeButton::Button_ShowVip() {
  PopupManager::Instance()->ShowVipPopup(true);
  FirebaseLogVexnor::LogClickButton("Vip");
}

void HomeButton::OnClickBtnPromoteEvent() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->ShowPromoteEventPopup();
}

void UIButtonJorvo::ButtonRanking() {
  if (!Gates::NormalLevel(CachePvp::RequireLevelPlayerInfo()) || !Gates::Online()) return;
  if (Gates::Named("ranking")) {
    if (!Gates::Version(&SCVersionConfig::canRank)) return;
    PopupManager::Instance()->ShowRanking();
  }
  FirebaseLogVexnor::LogClickButton("Ranking");
}

void ButtonDontDestroy::ButtonSetup() {
  OpenSettingsByButton();
  PopupManager::Instance()->HideChatWorldPopup();
}

void ButtonDontDestroy::ButtonShop() {
  if (!Gates::Version(&SCVersionConfig::canRandomCardShop)) return;
  if (GameContext::readyClickShowPopup && Gates::Online()) OpenShopByButton(TypePanelShowInShop::CardRandom);
}

void BtnInfoPvP::OnCreated() {
  Singleton::OnCreated();
  Messages::Listen(EventName::LoadProfile::LoadedProfile, this, &BtnInfoPvP::Redraw);
  Messages::Listen(EventName::LoginFacebook::LoggedFacebook, this, &BtnInfoPvP::Redraw);
  Messages::Listen(EventName::SyncData::SyncFromServerToClient, this, &BtnInfoPvP::Redraw);
  Messages::Listen(EventName::ChangeProperties::ChangeVip, this,
                   [this] { Get<PlayerCard>()->ShowVip(CachePvp::GetVipFromVipPoint(CachePvp::myVipPoint())); });
}

void BtnInfoPvP::Redraw() {
  if (!CachePvp::Token().empty()) ShowPlayer(CachePvp::MyInfo());
}

void BtnInfoPvP::ShowPlayer(const Mp::Pvp::Player& player) {
  newcomer->SetActive(false);
  Get<PlayerCard>()->Show(player);
}

void BtnInfoPvP::OnClickMe() {
  PopupManager::Instance()->ShowProfilePopup();
  FirebaseLogVexnor::LogClickButton("Info");
}

void ButtonMailBox::OnCreated() {
  Messages::Listen(EventName::LoadMailBox::ChangeNewMailNumber, this, &ButtonMailBox::ReloadUI);
  ReloadUI();
}

void ButtonMailBox::ReloadUI() {
  int64_t unread = int64_t(CachePvp::NewMailNumber()) + CachePvp::NewMailNumberForce();
  badge->SetActive(unread != 0);
  lCount->SetText(std::to_string(unread));
  Get<ButtonTopRightHome>()->SetShowFirst(unread != 0);
}

void ButtonMailBox::bClickShowMailBox() {
  if (!Gates::Version(&SCVersionConfig::canMail)) return;
  PopupManager::Instance()->ShowMailPopup();
  if (CachePvp::NewMailNumber() != 0) CSMail().Send();
  CachePvp::NewMailNumberForce(0);
  FirebaseLogVexnor::LogClickButton("MailBox");
}

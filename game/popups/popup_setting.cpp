#include "game/popups/popup_setting.h"

#include "engine/data/store.h"
#include "engine/object/messages.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/settings.h"
#include "game/frame/sound_manager.h"
#include "game/frame/tween_extension.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_rate.h"
#include "game/popups/store_page.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupSetting)

void PopupManagerPelar::ShowSettingPopup() { Open<PopupSetting>("POPUP_SETTING")->Change_When_OpenPopup(); }

namespace {

constexpr int kOff = 1, kOn = 2;
constexpr float kFirstSensitivity = 0.2f;
const Colour kChosen = Colour::Hex(0xf2f7ff), kOther = Colour::Hex(0x93a7cf);

}  // namespace

void PopupSetting::Change_When_OpenPopup() {
  SoundManager::PlayShowPopup();
  ShowSwitches();
  SetScrollBar_SpeedPlayer();
  SetupChinaVersion();
}

void PopupSetting::ShowSwitches() {
  auto show = [](const Ref<SceneObject>& button, const std::string& name, const SavedKey& key) {
    button->child(0)->Get<UISprite>()->SetPicture(name + (Store::Int(key) == kOff ? "off" : ""));
  };
  show(btn_sound, "btn_sound", SoundManager::kSound);
  show(btn_music, "btn_music", SoundManager::kMusic);
  if (backgroundNotify) backgroundNotify->SetPicture(CachePvp::CanReceiveNotify() ? "btn_sound" : "btn_soundoff");
  if (backgroundColtrol) {
    bool left = CacheGame::ValueColtrolButtonSkill;
    backgroundColtrol->SetPicture(left ? "Btn_ControlScheme_L" : "Btn_ControlScheme_R");
    lLeft->SetColour(left ? kChosen : kOther);
    lRight->SetColour(left ? kOther : kChosen);
  }
}

void PopupSetting::Switch(const SavedKey& key) {
  Store::SetInt(key, Store::Int(key) == kOff ? kOn : kOff);
  SoundManager::PlayClickButton();
  ShowSwitches();
  SoundManager::FollowMusicSwitch();
}

void PopupSetting::SoundButton() { Switch(SoundManager::kSound); }
void PopupSetting::MusicButton() { Switch(SoundManager::kMusic); }

void PopupSetting::buttonNotifycation() {
  CachePvp::CanReceiveNotify(CachePvp::CanReceiveNotify() != 1);
  SoundManager::PlayClickButton();
  ShowSwitches();
}

void PopupSetting::Button_Change_Control() {
  CacheGame::ValueColtrolButtonSkill = CacheGame::ValueColtrolButtonSkill != 1;
  Messages::Send(EventName::OnChangecontrol);
  SoundManager::PlayClickButton();
  ShowSwitches();
}

// ---- the ship's sensitivity

void PopupSetting::SetScrollBar_SpeedPlayer() {
  if (!CacheGame::HasSpeedPlayer()) {
    CacheGame::SetSpeedPlayer(kFirstSensitivity * GameContext::numChangeSpeedPlayer);
  }
  scrollbarValue->SetValue(CacheGame::GetSpeedPlayer() / GameContext::numChangeSpeedPlayer);
  ShowSensitivity();
}

void PopupSetting::Change_When_DragScrollBar() {
  CacheGame::SetSpeedPlayer(scrollbarValue->value() * GameContext::numChangeSpeedPlayer);
  ShowSensitivity();
  Messages::Send(EventName::OnChangeSensitivity);
}

void PopupSetting::ShowSensitivity() { lSensitivity->SetText(PlainText(scrollbarValue->value() * 5)); }

// ---- links to other screens

void PopupSetting::SetupChinaVersion() {
  if (!panelChina || !panelGlobal) return;
  panelChina->SetActive(false);
  panelGlobal->SetActive(true);
}

void PopupSetting::RateButton() {
  SoundManager::PlayClickButton();
  OpenStorePage();
  FirebaseLogVexnor::LogClickButton("Rate");
  PopupRate::Remember();
}

void PopupSetting::MoreGameButton() {
  SoundManager::PlayClickButton();
  OpenStorePage(Settings::Get().otherGame);
}

void PopupSetting::GiftCodeButton() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->ShowGiftCodePopup();
}

void PopupSetting::BackButton() {
  SoundManager::PlayClickButton();
  OnBack();
}

bool PopupSetting::OnBack() {
  PopupManagerPelar::Instance()->HideSettingPopup();
  PopupManager::Instance()->ShowChatWorldPopup();
  return true;
}

void PopupSetting::OnDisabled() {
  if (panelLanguages) panelLanguages->SetActive(false);
}

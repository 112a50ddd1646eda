#include "game/popups/popup_manager.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/net/event_name.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(PopupManager)

namespace {

const bool checked = ContentCheck::Add(
    [](const ContentCheck::Report& report) { PopupCache::Check(PopupManager::Listed::Rows(), report); });

bool HasRoomForChat() {
  Ref<PopupManagerPelar> scene = PopupManagerPelar::Instance();
  return Scenes::ActiveName() == "Home" && !(scene && scene->IsActiveSelectLevelPopup());
}

}  // namespace

PopupManager::PopupManager() : PopupCache(Listed::Rows()) {}

Ref<SceneObject> PopupManager::Place(const PopupRow& row) const {
  bool ofScene = row.key == std::string("congratulation_vip");
  return Scenes::Find(ofScene ? "[PopupManagerPelar]" : "UI Root");
}

void PopupManager::PutAway(SceneObject& popup) const {
  popup.SetParent({}, false);
  popup.KeepAcrossScenes();
}

void PopupManager::ShowProfilePopup(std::any player) {
  Show("profile");
  AskForProfile(std::move(player));
}

void PopupManager::ShowProfilePopupOnTop(std::any player) {
  Show("profile_on_top");
  AskForProfile(std::move(player));
}

void PopupManager::AskForProfile(std::any player) {
  if (!player.has_value()) return Messages::Send(EventName::LoadProfile::LoadProfileLocal);
  Ref<SceneObject> sender = &object();
  Messages::Send({EnumText(EventName::LoadProfile::LoadProfile), sender, {}, std::move(player)});
}

void PopupManager::ShowChatWorldPopup() {
  if (!HasRoomForChat()) return;
  Show("chat_world");
  Tell("chat_world", "ShowButton");
}

void PopupManager::ShowChatWorld() {
  if (!HasRoomForChat()) return;
  Prepare("chat_world");
  Tell("chat_world", "bShow");
}

void PopupManager::HideChatWorldPopup() {
  Log::Info("HideChatWorldPopup");
  Hide("chat_world");
}

void PopupManager::ShowWardayPopup() {
  ShowClanPopup();
  Tell("clan", "bWarActiveClanWar");
  Tell("clan", "CloseWelcome");
}

void PopupManager::HideLogClanWarPopup() {
  Hide("log_clan_war");
  Tell("clan", "GetLiveInfo");
}

void PopupManager::ShowToast(const std::string& text) {
  if (Time::Real() < toastsFrom_) return;
  Ref<SceneObject> root = Scenes::Find("UI Root");
  if (!root) return Log::Error("the scene " + Scenes::ActiveName() + " has no place for toasts");
  toastsFrom_ = Time::Real() + NotificationText::kBetween;
  NotificationText::Show(text, false, 1.31f, root);
}

#include "game/popups/popup_manager.h"

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "engine/draw/pages.h"
#include "engine/object/engine.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"

COMPONENT(PopupManager)

namespace {

const bool runPopupsChecked = ContentCheck::Add(
    [](const ContentCheck::Report& report) { PopupCache::Check(PopupManager::Listed::Rows(), report); });

void TellWhenProgressIsNotSaved() {
  Store::OnFailure().Add([] {
    if (Engine::Quitting()) return;
    PopupManager::Instance()->ShowToastUntilRead(ScriptLocalization::msg_progress_not_saved());
  });
}
AT_START(TellWhenProgressIsNotSaved)

}  // namespace

PopupManager::PopupManager() : PopupCache(Listed::Rows()) {}

void PopupManager::RegisterInstance() {
  PersistentSingleton::RegisterInstance();
  if (!_enabled) return;
  Scenes::OnLoaded().Add(this, [this](const std::string&) {
    toastsFrom_ = 0;  // the last scene's toasts have gone with it
    if (!nextToast_.empty()) Start(ShowNextToast());
    OnSceneFinishedLoading();
  });
  Messages::Listen(EventName::ChangeProperties::UpdatePlayerInfo, this, [this] { OnUpdatePlayerInfo(); });
  Login::OnAccountReplaced.Add(this, [this] {
    ForgetContents();
    goToPVP = goToTournament = goTo2v2 = goToClanWar = false;
    cachedPlayer.reset();
  });
}

bool PopupManager::IsMenuScene() {
  const std::string& scene = Scenes::ActiveName();
  return scene == "Home" || scene == "SelectLevel" || scene == "PVPMain";
}

Ref<SceneObject> PopupManager::Place(const PopupRow& row) const {
  bool ofScene = row.key == std::string("congratulation_vip");
  return Scenes::Find(ofScene ? "[PopupManagerPelar]" : "UI Root");
}

void PopupManager::PutAway(SceneObject& popup) const {
  popup.SetParent({}, false);
  popup.KeepAcrossScenes();
}

void PopupManager::ShowProfilePopup() {
  Show("profile");
  Messages::Send(EventName::LoadProfile::LoadProfileLocal);
}

void PopupManager::ShowProfilePopup(const Mp::Pvp::Player& player) {
  Show("profile");
  Messages::Send(EventName::LoadProfile::LoadProfile, player);
}

void PopupManager::ShowProfilePopupOnTop() {
  Show("profile_on_top");
  Messages::Send(EventName::LoadProfile::LoadProfileLocal);
}

void PopupManager::ShowProfilePopupOnTop(const Mp::Pvp::Player& player) {
  Show("profile_on_top");
  Messages::Send(EventName::LoadProfile::LoadProfile, player);
}

void PopupManager::ShowToast(const std::string& text) {
  if (Time::Real() < toastsFrom_) return;
  Ref<SceneObject> root = Scenes::Find("UI Root");
  if (!root) return Log::Error("the scene " + Scenes::ActiveName() + " has no place for toasts");
  toastsFrom_ = Time::Real() + NotificationText::kBetween;
  NotificationText::Show(text, false, kShortToast, root);
}

void PopupManager::ShowToastAcrossScenes(const std::string& text) {
  ShowToast(text);
  nextToast_ = text;
}

// The loading screen covers the scene until its pictures are there.
Routine PopupManager::ShowNextToast() {
  const std::string text = std::exchange(nextToast_, "");
  co_await NextFrame();
  co_await Until(Pages::IsComplete);
  ShowToast(text);
}

Routine PopupManager::KeepToastUntilRead(std::string text) {
  constexpr float kStays = 4, kIsRead = 2;
  for (double shownAt = Time::Real(); Time::Real() - shownAt < kIsRead;) {
    co_await Until([this] { return Time::Real() >= toastsFrom_ && Pages::IsComplete() && Scenes::Find("UI Root"); });
    shownAt = Time::Real();
    toastsFrom_ = shownAt + NotificationText::kBetween;
    Ref<SceneObject> toast = NotificationText::Show(text, false, kStays, Scenes::Find("UI Root"));
    co_await Until([toast] { return !toast; });
  }
}

#pragma once
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/scripted_server.h"

// A play of a player at level 8 on 1 March, with helpers that tell what the screen shows.
class HomePlay : public OnlinePlay {
 public:
  HomePlay() {
    Calendar::Set(DateTime(2027, 3, 1, 12));
    CacheGame::SetMaxLevel("Normal", 8);
  }

  // Opens the home screen anew, and waits until its buttons work.
  void GoHome() {
    Open("Empty");
    Open("Home");
    hand.Wait(0.7);
  }
  // Taps, then waits until popups have settled and toasts are accepted again.
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.5);
  }

  static PopupManagerPelar& scene() { return *PopupManagerPelar::Instance(); }
  static PopupManager& run() { return *PopupManager::Instance(); }
  static bool Shows(const std::string& name) { return bool(Scenes::Find(name)); }

  // The text of the newest toast.
  static std::string Toast() {
    auto toasts = Scenes::FindAll<NotificationText>();
    return toasts.empty() ? "" : toasts.back()->object().GetInChildren<Label>()->text();
  }

  // The keys of the open popups of both managers, without the panels that are always there.
  static std::string OpenPopups() {
    std::string keys;
    auto add = [&](const PopupCache& manager, const std::vector<PopupRow>& rows) {
      for (const PopupRow& row : rows) {
        std::string key = row.key;
        Ref<SceneObject> popup = manager.FindPopup(key);
        if (popup && row.inside) popup = popup->FindBelow(row.inside);
        if (key == "chat_world" ? !run().IsChatWorldPopupActive() : !popup || !popup->activeInTree()) continue;
        if (!key.starts_with("PANEL_")) keys += (keys.empty() ? "" : " ") + key;
      }
    };
    add(scene(), PopupManagerPelar::Listed::Rows());
    add(run(), PopupManager::Listed::Rows());
    return keys;
  }
};

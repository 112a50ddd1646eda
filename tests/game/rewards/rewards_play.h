#pragma once
#include "engine/device/ad_stand_in.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/ui/label.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/reward.h"
#include "game/state/reward_table.h"
#include "tests/scripted_server.h"

// A play that begins on the home screen on 1 March, with helpers for what rewards change.
class RewardsPlay : public OnlinePlay {
 public:
  // Amounts by reward key.
  using Stock = std::map<int32_t, int64_t>;

  RewardsPlay() {
    Calendar::Set(DateTime(2027, 3, 1, 12));
    CacheGame::SetMaxLevel("Normal", 3);
    GoHome();
  }

  void GoHome() {
    Open("Home");
    hand.Wait(1);
  }
  // Ends the program without saving and starts it on the home screen.
  void CrashAndReturn() {
    Restart(Crash, "Home");
    hand.Wait(1);
  }
  static void FinishVideo(bool watched) { AdStandIn::Instance()->Finish(watched); }
  static void NextDay() { Calendar::Set(Calendar::Now() + Interval::Days(1)); }

  // Taps, then waits until popups have settled and toasts are accepted again.
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }

  static Ref<PopupManagerPelar> scene() { return PopupManagerPelar::Instance(); }
  static Ref<PopupManager> run() { return PopupManager::Instance(); }

  // Whether an active label shows exactly this text.
  static bool Reads(const std::string& text) {
    return std::ranges::any_of(Scenes::Find("UI Root")->GetAll<Label>(),
                               [&](auto& label) { return label->text() == text; });
  }

  // All currencies, items and cards that the player has.
  static Stock Owned() {
    Stock owned{{3, CacheGame::GetTotalItemPowerUp()},
                {4, CacheGame::GetTotalItemActiveSkill()},
                {5, CacheGame::GetTotalItemLife()}};
    for (const RewardItem& item : RewardItem::All()) {
      Reward reward(item.name);
      if (reward.currency()) owned[item.key] = Purse::Total(*reward.currency());
      if (reward.card()) owned[item.key] = reward.card()->Count();
    }
    return owned;
  }
};

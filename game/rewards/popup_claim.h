#pragma once
#include <deque>

#include "engine/object/statics.h"
#include "game/popups/reward_cards.h"
#include "game/state/tormek_mail.h"

// Shows a list of rewards from the server and grants it when the player confirms. Lists that arrive in the meantime
// wait their turn, also across a change of scene. Everybody opens it through PopupManager::ShowClaimPopup.
class PopupClaim : public Behaviour {
 public:
  // Queues the list. A season reward is granted only after the server has confirmed its claim.
  static void GetReward(std::vector<ItemVolumeTormekMail> promotions, const std::string& why, bool rewardFromPVP,
                        bool rewardFromPVP2v2);
  // Shows the first list that waits.
  void ShowFirst();
  static bool IsAnyWaiting() { return !waiting_.empty(); }

  void GetRewardConfirm();
  void OnDisabled() override { stage_ = Stage::Closed; }

 private:
  struct Claim {
    std::vector<ItemVolumeTormekMail> promotions;
    std::string why;
    bool rewardFromPVP, rewardFromPVP2v2;
  };
  enum class Stage { Closed, Offered, AskingServer, Granted };

  template <class Reply, class Request>
  Routine ClaimSeason(Request request, Claim claim);
  static void Grant(const Claim& claim);
  void ShowGranted();
  Routine Leave();
  static Routine ReportLater(std::string why);
  void Close();

  Ref<RewardCards> cards;
  Ref<SceneObject> title, confirm;
  Stage stage_ = Stage::Closed;

  static inline std::deque<Claim> waiting_;  // the first one is on the screen until it is granted

  STATICS(waiting_)
  FIELDS(cards, title, confirm)
  OPERATIONS(GetRewardConfirm)
};

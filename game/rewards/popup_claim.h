#pragma once
#include "game/popups/reward_cards.h"
#include "game/rewards/waiting_claims.h"

// Shows a list of rewards from the server and grants it when the player confirms. Lists that arrive in the meantime
// wait their turn, also through a fight and the end of the program. Everybody opens it through
// PopupManager::ShowClaimPopup.
class PopupClaim : public Behaviour {
 public:
  // Adds the list to those that wait, and shows it once it is saved. A season reward is granted only after the server
  // has confirmed its claim.
  static void GetReward(std::vector<ItemVolumeTormekMail> promotions, const std::string& why, bool rewardFromPVP,
                        bool rewardFromPVP2v2);
  // Not over a running fight, but over its result, and over its pause, where the player can enter a gift code.
  static bool MayOpen();
  // Shows the first list that waits.
  void ShowFirst();

  void GetRewardConfirm();
  void OnDisabled() override { stage_ = Stage::Closed; }

 private:
  enum class Stage { Closed, Offered, AskingServer, Granted };

  template <class Request>
  Routine ClaimSeason(Request request);
  static void Grant(const WaitingClaim& claim);
  void ShowGranted();
  Routine Leave();
  static Routine ReportLater(std::string why);
  void Close();

  Ref<RewardCards> cards;
  Ref<SceneObject> title, confirm;
  Stage stage_ = Stage::Closed;
  WaitingClaim shown_;

  FIELDS(cards, title, confirm)
  OPERATIONS(GetRewardConfirm)
};

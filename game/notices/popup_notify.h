#pragma once
#include "engine/ui/label.h"
#include "engine/ui/texture.h"
#include "game/net/records/rewards.h"

// A notice from the server: a text or an image, perhaps a link or an action code (notice_actions.h), and up to three
// rewards. Yes runs the action and grants the rewards; a notice without an action grants them when it is closed. The
// rewards then show for four seconds, during which the screen behind takes taps again.
class PopupNotify : public Behaviour {
 public:
  // The answers of CSNotifyClick.
  static constexpr int32_t CLICK_OK = 1, CLICK_CANCEL = 0;

  // Replaces whatever notice is open. One of type 1 acts at once, as if the player had said yes.
  void SetUrl(int64_t id, const std::string& url, const std::string& message, const std::string& urlImage, int32_t type,
              const std::vector<PromotionItem>& promotions);

  void ButtonYes();
  void ButtonNo();
  void ButtonClose() { GetReward(); }
  // The button below the rewards: closes the notice and reports a yes.
  void CallbackReward();

 private:
  struct Notice {
    int64_t id = 0;
    std::string url;
    bool actsAtOnce = false;
    std::vector<PromotionItem> promotions;
    bool isRewarded = false;
  };

  void ShowVideo();
  void GetReward();
  // Closes a notice that acts at once and whose action has failed; any other stays open.
  void GiveUp();
  Routine LockYes();
  Routine LoadImage(std::string urlImage);
  Routine HideAfterRewards();

  std::shared_ptr<Notice> notice_;  // shared with the callbacks of its video, which may outlast it
  bool clickYes = false;
  Ref<Label> lMessage;
  Ref<UITexture> sImage;
  Ref<SceneObject> background;                       // the veil and the frame
  Ref<SceneObject> urlNull, urlNotNull;              // the buttons of a notice without and with an action
  std::vector<Ref<SceneObject>> listRewardParticle;  // each holds a reward cell
  Ref<SceneObject> received;

  FIELDS(lMessage, sImage, background, urlNull, urlNotNull, listRewardParticle, received)
  OPERATIONS(ButtonYes, ButtonNo, ButtonClose, CallbackReward)
};

// The server announces a new feature; the player's yes is reported back.
class PopupNotifyFeature : public Behaviour {
 public:
  void SetData(const std::string& action, const std::string& message);

  void StartButton();
  void CancelButton();

 private:
  Ref<Label> textNotifi;
  std::string action_;

  FIELDS(textNotifi)
  OPERATIONS(StartButton, CancelButton)
};

#pragma once
#include "engine/time/tween.h"
#include "game/popups/element_item_info.h"

// An offer after a campaign level: a few rewards for a video, to be taken within 15 seconds. The rewards depend on the
// player's world, and each showing moves on to the next of five sets.
class PopupEndGameVideo : public Behaviour {
 public:
  // The rewards of the next showing; none if the sheet has no row for it.
  static std::vector<Reward> NextOffer();

  void ButtonVideoAds();
  void ButtonClose();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void CallBackFinishVideoAds();
  // Whether or not the reward came, the offer is over.
  void CallBackClosedVideoAds() { object().SetActive(false); }

  Ref<Label> lTime;
  Ref<UISprite> sTime, sVideo;
  std::vector<Ref<ElementItemInfo>> listItemReward;
  std::vector<Reward> offered_;  // emptied when they are granted
  Tween tweenlTimeID;

  FIELDS(lTime, sTime, sVideo, listItemReward)
  OPERATIONS(ButtonVideoAds, ButtonClose)
};

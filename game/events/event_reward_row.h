#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/state/reward.h"

// The base of a list row that offers one reward for an amount of an event's resource.
class EventRewardRow : public Behaviour {
 public:
  // Describes the reward.
  void OnClickReward();

  FIELDS(sRewardIcon, lRewardAmount, lRequirement, rewardName, rewardAmount, requirement, index)
  OPERATIONS(OnClickReward)

 protected:
  Reward reward() const { return Reward(rewardName, rewardAmount); }
  // Shows the reward and the requirement, with their numbers written by `format`. An amount of 0 is hidden.
  void ShowOffer(std::string (*format)(int32_t));

  Ref<UISprite> sRewardIcon;
  Ref<Label> lRewardAmount, lRequirement;
  std::string rewardName;
  int32_t rewardAmount = 0, requirement = 0;
  int32_t index = 0;  // the row's number in saved keys, from 1
};

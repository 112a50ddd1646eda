#pragma once
#include <string>
#include <vector>

// The benefits that a VIP level adds to those of the level below, by their keys. This is only what the player reads;
// VipBonusValue holds the numbers.
struct RewardPopupVip {
  std::vector<std::string> types;

  // From 1 to 15.
  static const RewardPopupVip& OfLevel(int level);
};

// The line that tells of a benefit.
std::string VipSystemDescription(const std::string& key);

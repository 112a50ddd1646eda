#pragma once
#include "game/state/reward.h"

// The rules of the two log-in calendars. A claim saves the gift and its claimed mark together.

// The first calendar. Each new day on which it is counted unlocks the next of seven gifts, which can be claimed in any
// order. A missed day resets nothing.
struct SevenDays {
  static constexpr int32_t kDays = 7;
  enum Status { Waiting = 1, Claimable, Claimed };  // as saved

  // Counts today, unless it has been counted. The count stops at 8.
  static void SetNewDataLogin();
  static int32_t DaysCounted();
  static Status StatusOf(int32_t day);
  static Reward GiftOf(int32_t day);
  // Returns what was granted; nothing unless the day is claimable.
  static Reward Claim(int32_t day);
  // All seven are claimed, and the thirty days have taken its place.
  static bool IsFinished();
};

// The calendar that follows: thirty gifts in a cycle, one a day, always the next in line.
struct ThirtyDays {
  static constexpr int32_t kDays = 30;

  // Whether a gift has been claimed today.
  static bool IsTheSameDay();
  // From 1 to 30; 31 for the rest of the day on which the last gift was claimed.
  static int32_t NextDay();
  // With the VIP bonus.
  static Reward GiftOf(int32_t day);
  static bool IsValuable(int32_t day);
  // Returns what was granted; nothing for a second claim on one day. The currency bar shows it once it is announced.
  static Reward CollectReward();
};

// Whichever calendar is the player's current one, for the home screen.
struct LoginCalendars {
  static void Open();
  // For the start of the home screen: counts today and opens the calendar if today's gift is unclaimed, once a run.
  static void OpenIfDue();
  static bool HasGift();
};

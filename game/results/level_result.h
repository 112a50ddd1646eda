#pragma once
#include <array>
#include <string>

#include "game/frame/game_context.h"

// What a level has brought. Settling records it at once; popups only tell of it, in their own time.
struct LevelResult {
  // A count of the level and what the ship adds to it.
  struct Earned {
    int amount = 0, bonus = 0;
    int total() const { return amount + bonus; }
  };
  Earned score, gold;
  std::array<bool, 3> hadStars{}, stars{};  // before, and now
  bool firstClear = false;                  // on Normal; its rewards were granted with it

  // Raises the level, saves stars, gold bonus and first-clear rewards, and reports to analytics and the server.
  static LevelResult SettleVictory();
  // Counts the loss. Endless levels save their best wave.
  static LevelResult SettleDefeat();
};

// One level as it is saved: its number, its difficulty and whether it is the extra level of that number.
struct PlayedLevel {
  int number;
  std::string difficulty;
  GameContext::LevelCampaignMode kind;

  static PlayedLevel Now();
  bool IsExtra() const { return kind == GameContext::LevelCampaignMode::Extra; }
  std::array<bool, 3> Stars() const;
  // Outside the campaign the name of the mode.
  std::string Title() const;
  // Of an earned star.
  const char* StarPicture() const;
};

// Of this level; the bar at the top, where there is one, tells of it.
void GrantGold(int amount, const std::string& why);
// Adds what was shot and picked up to quests, achievements and analytics.
void TallyLevel(bool won);
// Sent for the campaign alone.
void ReportLevelEnd(bool won, const std::string& stars = "");

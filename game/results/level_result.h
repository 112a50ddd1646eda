#pragma once
#include <array>
#include <string>

#include "engine/object/ref.h"
#include "game/frame/game_context.h"

class UISprite;

// The outcome of a level. "Settling" saves it at once; the result popups only display it later.
struct LevelResult {
  // An amount earned in the level, and the ship's bonus on it.
  struct Earned {
    int amount = 0, bonus = 0;
    int total() const { return amount + bonus; }
  };
  Earned score, gold;
  int gems = 0, kills = 0;
  std::array<bool, 3> hadStars{}, stars{};  // before, and now
  bool firstClear = false;                  // the first win on Normal; its rewards are granted when it is settled

  // Raises the level, saves stars, gold bonus and first-clear rewards, and reports to analytics and the server.
  static LevelResult SettleVictory();
  // Adds what was picked up and shot since the victory was settled. That happens when the program goes to the
  // background right after the victory, while the boss is still breaking apart or coins are flying to the ship.
  void AddLateEarnings();
  // Counts the loss.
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
  // The level's title; outside the campaign, the name of the mode.
  std::string Title() const;
  // The picture of an earned star.
  const char* StarPicture() const;
  // Gives each of three sprites the picture of an earned or a missing star.
  void ShowStars(const std::array<Ref<UISprite>, 3>& sprites) const;
};

// Grants gold earned in this level. The currency bar, if there is one, counts up.
void GrantGold(int amount, const std::string& why);
// Adds what was shot and picked up to quests, achievements and analytics.
void TallyLevel(bool won);
// Reports the level's end to the server; campaign only.
void ReportLevelEnd(bool won, const std::string& stars = "");

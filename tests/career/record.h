#pragma once
#include <map>
#include <string>
#include <vector>

struct StateChange;

// What happened in one world of a career.
struct WorldRecord {
  // What a good campaign asks of a player at most.
  static constexpr int kMostTries = 5, kMostReplays = 10;
  static constexpr int kWeakest = 65, kStrongest = 150;  // percent of the predicted firepower

  struct Income {
    int gold = 0, gems = 0, cards = 0;
  };

  int world = 0;
  std::map<int, int> tries;  // by level
  int replays = 0;
  int extrasTried = 0, extrasWon = 0;
  int livesLost = 0;  // in all flights
  int stars = 0;
  int upgrades = 0;
  // Of the boss fight that was won.
  double bossSeconds = 0;
  std::string ship, companions;
  int firepower = 0;  // the ship's, in percent of what tools/balance predicts

  std::map<std::string, Income> income;  // by source

  // Notes the change if it is a gain of gold, gems or cards.
  void Note(const StateChange& change);
  // Notes the craft with which the player is about to fight the boss.
  void NoteCraft();

  Income Total() const;
  // Where the world asked too much of the player, or the prediction was far off.
  std::vector<std::string> Faults() const;

  static void PrintHeading();
  void Print() const;
  // A table for each of gold, gems and cards.
  static void PrintIncome(const std::vector<WorldRecord>& records);
};

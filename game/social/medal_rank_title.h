#pragma once
#include <cstdint>
#include <string>

namespace Mp::Pvp {
struct PlayerLevel;
}

// The title of a medal rank in the player's language, as of its making: MedalRankTitle(3).ToString() is "Gold".
class MedalRankTitle {
 public:
  enum MedalTitle { Bronze = 1, Silver, Gold, Platinum, Diamond, Master, Challenger, Legend };

  explicit MedalRankTitle(int32_t rank);
  const std::string& ToString() const { return rankTitle; }

  // What a screen shows of a player's rank: its number, 0 for an unknown code; "Gold III"; the name of its badge.
  static int32_t RankOf(const Mp::Pvp::PlayerLevel& level);
  static std::string TextOf(const Mp::Pvp::PlayerLevel& level);
  static std::string PictureOf(const Mp::Pvp::PlayerLevel& level);
  // How many medals the rank holds.
  static int32_t MedalsOf(const Mp::Pvp::PlayerLevel& level);

 private:
  std::string rankTitle = "unknown";
};

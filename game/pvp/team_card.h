#pragma once
#include "game/pvp/match_card.h"

// A player as the search of two against two shows one: with the score and the win rate of the season. It belongs on the
// object of a PlayerCard.
class TeamCard : public MatchCard {
 public:
  // Another player. One who hasn't played this season shows neither.
  void ShowPlayer(const Mp::Pvp::Player& player);
  // The player, with the win rate of duels.
  void ShowSelf();
  // A seat that is still free, or taken by somebody whom the server hasn't named yet.
  void ShowFree();
  void ShowFound();

 private:
  void ShowScore(int32_t score);

  Ref<Label> lScore, lFound;

  FIELDS_AND(MatchCard, lScore, lFound)
};

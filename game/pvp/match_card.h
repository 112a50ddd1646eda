#pragma once
#include "game/pvp/medal_row.h"
#include "game/social/player_card.h"

// A player as the hub and the search of matches show one. It belongs on the object of a PlayerCard, and adds the win
// rate and the row of medals.
class MatchCard : public Behaviour {
 public:
  // Another player; one without a name shows none.
  void Show(const Mp::Pvp::Player& player);
  // Somebody who is still being looked for.
  void ShowUnknown();

 protected:
  void Fill(const Mp::Pvp::Player& player);

  Ref<Label> lWinRate;

 private:
  void PlaceName(float y);

  Ref<MedalRow> medalRow;  // may be missing

  FIELDS(lWinRate, medalRow)
};

// The player's own card. It follows the changes of the player's record.
class GlobalObject : public MatchCard {
 public:
  void OnEnabled() override;

 private:
  void ShowSelf();
};

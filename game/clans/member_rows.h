#pragma once
#include "game/lists/record_list.h"
#include "game/net/records/player.h"
#include "game/social/player_card.h"

// A member of a clan, on the object of a PlayerCard, with a score and a tag for the leaders.
class ItemClanInfo : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& member) override;

 protected:
  virtual int64_t ScoreOf(const PlayerClan& membership) const { return membership.score; }

 private:
  Ref<Label> lScore;
  Ref<SceneObject> star;  // stands before the score

  FIELDS(lScore, star)
};

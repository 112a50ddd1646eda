#pragma once
#include "engine/object/behaviour.h"
#include "game/net/records/player.h"

// A player who was looked up by code, on the object of a PlayerCard. A tap opens the profile above all other popups.
class ItemFindMemberClan : public Behaviour {
 public:
  void SetData(const Mp::Pvp::Player& found);
  void OnClick();
  OPERATIONS(OnClick)

 private:
  std::optional<Mp::Pvp::Player> player_;
};

// The member whom a question in the clan is about: CachePvp::memberPlayer, as of its opening.
class ItemConfirmClan : public Behaviour {
 public:
  void OnEnabled() override;
  void OnClick();
  OPERATIONS(OnClick)
};

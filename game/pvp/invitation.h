#pragma once
#include <functional>

#include "game/net/records/coop.h"
#include "game/pvp/match_kind.h"

// An invitation to a match. One that the server offers to everybody shows a floating button first, which opens the
// popup (ButtonInvitePVP). A friend's invitation opens the popup at once (PopupPVPInvite).
struct Invitation {
  enum Kind : int32_t { StakeOffer, Challenge, TournamentOffer, RoomOffer, Teammate };

  Kind kind = StakeOffer;
  std::string token;                       // what the answer names: the offer, the room, or the friend's code
  Mp::Pvp::Player player;                  // who invites; nobody does to a room
  int32_t gold = 0;                        // the stake
  std::vector<CoopPvPPlayerData> players;  // who is in the room already

  // What differs between the kinds.
  struct Row {
    const char* popup;            // its key
    const char *title, *message;  // terms
    MatchKind::Type match;
    void (*answer)(const Invitation&, int32_t confirm);
  };
  const Row& row() const;

  // Each sends the answer. Accepting also prepares the game for such a match.
  void Accept() const;
  void Refuse() const;

  // Takes the invitations that pass the test off the screen without an answer. Returns whether one of them was open.
  static bool Withdraw(const std::function<bool(const Invitation&)>& test);
};

// Asks a player for a match without a stake.
void ChallengePlayer(const std::string& code);

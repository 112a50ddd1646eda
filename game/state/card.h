#pragma once
#include "game/frame/game_context.h"

// The card of one craft, or the general card for all craft of a kind. Gifts identify a card by name, popups by reward
// kind, and mails and the server by number; this type converts between the three.
struct Card {
  enum Craft { kAircraft, kWingman, kWing };

  Craft craft;
  int32_t type;  // of AircraftTypeEnum, WingmanTypeEnum or WingTypeEnum; 0 is general
  GameContext::TypeItemInPopupItemReward reward;
  int32_t mail;

  // How many the player has.
  int32_t Count() const;
  void Add(int32_t amount, const std::string& why, const std::string& where = {}) const;
  // The craft as saved keys name it; empty for a general card.
  std::string CraftName() const;

  // Each returns nullptr when there is no such card. A gift's name is that of its reward kind: "Aircraft7Card".
  static const Card* Of(Craft craft, int32_t type);
  static const Card* OfGift(const std::string& gift);
  static const Card* OfMail(int32_t mail);
};

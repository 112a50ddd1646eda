#pragma once
#include <cstdint>
#include <string>

// The card of one craft, or the general card for all craft of a kind. The reward table has a row for each.
struct Card {
  enum Craft : int { kAircraft, kWingman, kWing };

  Craft craft;
  int32_t type;  // of AircraftTypeEnum, WingmanTypeEnum or WingTypeEnum; 0 is general

  bool operator==(const Card&) const = default;

  // How many the player has.
  int32_t Count() const;
  void Add(int32_t amount, const std::string& why, const std::string& where = {}) const;
  // The craft as saved keys name it; empty for a general card.
  std::string CraftName() const;

  // Each returns nullptr when there is no such card. A gift is an item name, such as "Aircraft7Card".
  static const Card* Of(Craft craft, int32_t type);
  static const Card* OfGift(const std::string& gift);
  static const Card* OfMail(int32_t mail);
};

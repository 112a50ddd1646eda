#pragma once
#include <string>
#include <vector>

#include "game/state/card.h"
#include "game/state/craft.h"
#include "game/state/rank.h"

struct CraftRow;

// The two places beside the ship. None asks a hangar to keep the place that it had.
enum class WingmanPosType { LeftWingman, RightWingman, None };

// One ship, wingman or wing: what the catalogue says of it and what the player has made of it. It is only a kind and a
// number; every question reads the tables or the saved game anew.
//
//   CraftEntry craft = WingmanTypeEnum::Lazer;
//   if (craft.IsUnlocked()) craft.Equip(WingmanPosType::RightWingman);
//   icon->SetPicture(craft.Picture());
class CraftEntry {
 public:
  using Kind = Card::Craft;
  using Place = WingmanPosType;  // matters for wingmen only

  CraftEntry() = default;
  CraftEntry(Kind kind, int32_t type) : kind_(kind), type_(type) {}
  CraftEntry(AircraftTypeEnum type) : CraftEntry(Card::kAircraft, int32_t(type)) {}
  CraftEntry(WingmanTypeEnum type) : CraftEntry(Card::kWingman, int32_t(type)) {}
  CraftEntry(WingTypeEnum type) : CraftEntry(Card::kWing, int32_t(type)) {}
  bool operator==(const CraftEntry&) const = default;

  // All of a kind that exist, by their numbers.
  static std::vector<CraftEntry> All(Kind kind);
  // What flies in the next level. An empty place gives a craft that doesn't exist.
  static CraftEntry Equipped(Kind kind, Place place = Place::LeftWingman);

  Kind kind() const { return kind_; }
  int32_t type() const { return type_; }
  // False for 0, for unknown numbers, and for ships 4 and 5, which can't be flown.
  bool Exists() const;

  // ---- the catalogue

  std::string Name() const;
  std::string Description() const;
  // As saved keys and analytics spell it: "BataFD".
  std::string KeyName() const;
  std::string Picture(Rank rank) const;
  std::string Picture() const { return Picture(rank()); }
  const CraftRow& Sheet() const;
  // The number of the skill that a rank brings.
  int32_t SkillAt(Rank rank) const;
  // Of a craft that exists.
  const Card& OwnCard() const { return *Card::Of(kind_, type_); }
  const Card& GeneralCard() const { return *Card::Of(kind_, 0); }

  // ---- the saved game

  bool IsUnlocked() const;
  void Unlock() const;
  // Between C and SSS, whatever is saved.
  Rank rank() const;
  void SetRank(Rank rank) const;
  int32_t level() const;
  void SetLevel(int32_t level) const;

  bool IsEquipped(Place place = Place::LeftWingman) const { return Equipped(kind_, place) == *this; }
  // A wingman that flew in the other place leaves it empty.
  void Equip(Place place = Place::LeftWingman) const;
  // Empties the place if this wingman or wing is in it. A ship stays equipped.
  void Unequip(Place place = Place::LeftWingman) const;

 private:
  Kind kind_ = Card::kAircraft;
  int32_t type_ = 0;
};

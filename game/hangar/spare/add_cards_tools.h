#pragma once
#include "engine/object/behaviour.h"
#include "game/state/craft.h"

// A developer's tool that sets the cards of one craft of each kind, and the general cards, to the numbers of its
// fields. Neither analytics nor the server hear of it.
class AddCardsTools : public Behaviour {
 public:
  void AddAircraftCards();
  void AddWingmanCards();
  void AddWingCards();

 private:
  AircraftTypeEnum aircraftType = AircraftTypeEnum::BataFD;
  WingmanTypeEnum wingmanType = WingmanTypeEnum::GatlingGun;
  WingTypeEnum wingType = WingTypeEnum::WingOfJustice;
  int32_t specificAircraftCards = 0, generalAircraftCards = 0, specificWingmanCards = 0, generalWingmanCards = 0,
          specificWingCards = 0, generalWingCards = 0;

  FIELDS(aircraftType, specificAircraftCards, generalAircraftCards, wingmanType, specificWingmanCards,
         generalWingmanCards, wingType, specificWingCards, generalWingCards)
  OPERATIONS(AddAircraftCards, AddWingmanCards, AddWingCards)
};

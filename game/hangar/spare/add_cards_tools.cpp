#include "game/hangar/spare/add_cards_tools.h"

#include "game/state/vuro_cache_game.h"

COMPONENT(AddCardsTools)

void AddCardsTools::AddAircraftCards() {
  VuroCacheGame::SetSpaceShipCardsJorVO(aircraftType, specificAircraftCards);
  VuroCacheGame::SetSpaceShipGeneralCardsJorVO(generalAircraftCards);
}

void AddCardsTools::AddWingmanCards() {
  VuroCacheGame::SetWingmanCardsJorVO(wingmanType, specificWingmanCards);
  VuroCacheGame::SetWingmanGeneralCardsJorVO(generalWingmanCards);
}

void AddCardsTools::AddWingCards() {
  VuroCacheGame::SetWingCardsJorVO(wingType, specificWingCards);
  VuroCacheGame::SetWingGeneralCardsJorVO(generalWingCards);
}

/*
 * Turns craft into text: the enumerator's name, or a picture name such as "aircraft7_e1_idle_0"
 * for TwilightX at rank C.
 */
#include "game/state/craft.h"

#include "engine/data/enums.h"

std::string NameOf(AircraftTypeEnum type) { return EnumText(type); }
std::string NameOf(WingmanTypeEnum type) { return EnumText(type); }
std::string NameOf(WingTypeEnum type) { return EnumText(type); }

std::string PictureOf(AircraftTypeEnum type, int rank) {
  return "aircraft" + std::to_string(int(type)) + "_e" + std::to_string(rank) + "_idle_0";
}

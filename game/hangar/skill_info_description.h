#pragma once
#include <string>

#include "game/state/craft_entry.h"

// The text that says what the skill of a craft's rank does, with its numbers filled in. Ranks and craft that have no
// skill give "unknown"; an empty wingman place or no wing gives "None".
class SkillInfoDescription {
 public:
  using Text = const std::string&;

  static std::string Of(CraftEntry craft, Rank rank);
  static std::string GetAircraftSkillDes(AircraftTypeEnum aircraftType, Rank rank) { return Of(aircraftType, rank); }
  static std::string GetWingmanSkillDes(WingmanTypeEnum wingmanType, Rank rank) { return Of(wingmanType, rank); }
  static std::string GetWingSkillDes(WingTypeEnum wingType, Rank rank) { return Of(wingType, rank); }

  // Each fills one mark of a text. An index is the number of the skill whose name goes there.
  static std::string ReplaceSecond(Text str, Text second);
  static std::string ReplacePercent(Text str, Text percent);
  static std::string ReplaceLife(Text str, Text life);
  static std::string ReplaceSkillNumber(Text str, int32_t number);
  static std::string ReplaceActiveSkill(Text str, int32_t index);
  static std::string ReplaceExtraGun(Text str, int32_t index);
};

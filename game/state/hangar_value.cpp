#include "game/state/hangar_value.h"

#include <span>

#include "engine/data/enums.h"
#include "engine/locale/texts.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/state/reward.h"

namespace {

// The terms of one craft.
struct CraftTerms {
  int32_t type;
  const char *name, *description;
};

using Terms = ScriptTerms;

constexpr CraftTerms kShipTerms[] = {
    {1, Terms::aircraft1_name, Terms::msg_aircraft_BataFD01},
    {2, Terms::aircraft2_name, Terms::msg_aircraft_SkyWraith},
    {3, Terms::aircraft3_name, Terms::msg_aircraft_FuryOfAres},
    {6, Terms::aircraft6_name, Terms::msg_aircraft_mac_bird},
    {7, Terms::aircraft7_name, Terms::msg_aircraft_twilight_x},
    {8, Terms::aircraft8_name, Terms::msg_aircraft_starbomb},
    {9, Terms::aircraft9_name, Terms::msg_aircraft_ice_shard},
    {10, Terms::aircraft10_name, Terms::msg_aircraft_thunder_bolt},
};
constexpr CraftTerms kWingmanTerms[] = {
    {1, Terms::wingman1_name, Terms::msg_wingman_gatling_gun},
    {2, Terms::wingman2_name, Terms::msg_wingman_auto_galting_gun},
    {3, Terms::wingman3_name, Terms::msg_wingman_lazer},
    {4, Terms::wingman4_name, Terms::msg_wingman_double_galting},
    {5, Terms::wingman5_name, Terms::msg_wingman_homing_missile},
    {6, Terms::wingman6_name, Terms::msg_wingman_splasher},
    {7, Terms::wingman7_name, Terms::msg_wingman_lightning_blade},
};
constexpr CraftTerms kWingTerms[] = {
    {1, Terms::wing1_name, Terms::des_wing_of_justice},
    {2, Terms::wing2_name, Terms::des_wing_of_redemption},
    {3, Terms::wing3_name, Terms::des_wing_of_resolution},
};

std::string CraftName(std::span<const CraftTerms> table, int32_t type) {
  for (const CraftTerms& terms : table) {
    if (terms.type == type) return Texts::Get(terms.name);
  }
  return "The name is not defined";
}

std::string CraftDescription(std::span<const CraftTerms> table, int32_t type) {
  for (const CraftTerms& terms : table) {
    if (terms.type == type) return Texts::Get(terms.description);
  }
  return "Default Description";
}

std::string FirstIdleFrame(const char* kind, int32_t type, int32_t rank) {
  return kind + std::to_string(type) + "_e" + std::to_string(rank) + "_idle_0";
}

template <class Type>
std::string FramedIcon(const char* prefix, Type type) {
  if (type == Type::None || NameOf(type).empty()) throw DataError("there is no such craft");
  return prefix + std::to_string(int(type));
}

}  // namespace

// Ships 4 and 5 have a number and saved values, but no texts and no pictures.
std::string HangarValue::AircraftNames(int32_t type) {
  if (type == 4) return "The name CandyPine is not defined";
  if (type == 5) return "The name RadianStar is not defined";
  return CraftName(kShipTerms, type);
}

std::string HangarValue::AircraftDescriptions(int32_t type) {
  if (type == 4) return "Error: HangarValue_line_13";
  if (type == 5) return "Error: HangarValue_line_14";
  return CraftDescription(kShipTerms, type);
}

std::string HangarValue::WingmanNames(int32_t type) { return CraftName(kWingmanTerms, type); }
std::string HangarValue::WingmanDescriptions(int32_t type) {
  return type == 0 ? "None Description" : CraftDescription(kWingmanTerms, type);
}

std::string HangarValue::WingNames(int32_t type) { return CraftName(kWingTerms, type); }
std::string HangarValue::WingDescriptions(int32_t type) {
  return type == 0 ? "None Description" : CraftDescription(kWingTerms, type);
}

std::string HangarValue::SkillNames(int32_t skill) {
  if (skill < 1 || skill > kSkills) return "The skill name is not defined";
  return Texts::Get("skill" + std::to_string(skill) + "_name");
}

std::string HangarValue::EventItemName(int32_t type) {
  if (type == 0) return ScriptLocalization::event_item_ice_cream();
  return type == 1 ? ScriptLocalization::event_item_circuit() : "The EventItemName is not defined";
}

std::string HangarValue::GetUnlockDeviceNotify(const std::string& deviceName) {
  return Filled(ScriptLocalization::notifi_unlock_device_name(), "device_name", deviceName);
}

std::string HangarValue::AircraftIconSpriteName(int32_t type, int32_t rank) {
  return PictureOf(AircraftTypeEnum(type), rank);
}
std::string HangarValue::WingmanIconSpriteName(int32_t type, int32_t rank) {
  return FirstIdleFrame("wingman", type, rank);
}
std::string HangarValue::WingIconSpriteName(int32_t type, int32_t rank) { return FirstIdleFrame("wing", type, rank); }
std::string HangarValue::SkillSpriteName(int32_t skill) { return "Skill" + std::to_string(skill); }

std::string HangarValue::RankSpriteName(Rank rank) {
  if (EnumName(rank).empty()) throw DataError("there is no rank " + std::to_string(int(rank)));
  return "hangar_rank_" + EnumText(rank);
}

std::string HangarValue::BuyResourceSpriteName(BuyType type) {
  switch (type) {
    case BuyType::Gold: return "Gold_small";
    case BuyType::Gem: return "Gem_Green_small";
    case BuyType::Energy: return "Icon_enegy1";
    default: throw DataError("the currency " + EnumText(type) + " has no picture");
  }
}

std::string HangarValue::ItemSpriteName(const std::string& item) { return Reward(item).Picture(); }

std::string HangarValue::WingmanIconWithBorderSpriteName(WingmanTypeEnum type) {
  return FramedIcon("hangar_drone_", type);
}
std::string HangarValue::WingIconWithBorderSpriteName(WingTypeEnum type) { return FramedIcon("hangar_wing_", type); }

#pragma once
#include <cstdint>
#include <string>

#include "game/state/craft.h"
#include "game/state/rank.h"

// What a price is paid in.
enum class BuyType { None, Gold, Gem, Dollar, Energy };

// The catalogue: names, descriptions and pictures of craft, skills, ranks and currencies, looked up by their numbers.
// Texts are in the language of the moment, and an unknown number gives a placeholder text. Code that handles all three
// kinds of craft alike uses CraftEntry instead.
class HangarValue {
 public:
  // Backgrounds of a hangar's cells.
  static constexpr const char *HangarNormalBGName = "hangar_item_BG", *HangarSelectedBGName = "hangar_item_BG3",
                              *HangarDisableBGName = "hangar_item_BG_off";
  static constexpr int32_t kSkills = 42;

  static std::string AircraftNames(int32_t type);
  static std::string AircraftDescriptions(int32_t type);
  static std::string WingmanNames(int32_t type);
  static std::string WingmanDescriptions(int32_t type);
  static std::string WingNames(int32_t type);
  static std::string WingDescriptions(int32_t type);
  static std::string SkillNames(int32_t skill);
  static std::string EventItemName(int32_t type);
  // Tells the player that the craft of this name has been unlocked.
  static std::string GetUnlockDeviceNotify(const std::string& deviceName);

  // Ranks count from 1 for C.
  static std::string AircraftIconSpriteName(int32_t type, int32_t rank);
  static std::string WingmanIconSpriteName(int32_t type, int32_t rank);
  static std::string WingIconSpriteName(int32_t type, int32_t rank);
  static std::string SkillSpriteName(int32_t skill);

  // These throw DataError for a value that has no picture, such as BuyType::Dollar or WingTypeEnum::None.
  static std::string RankSpriteName(Rank rank);
  static std::string BuyResourceSpriteName(BuyType type);
  static std::string ItemSpriteName(const std::string& item);
  static std::string WingmanIconWithBorderSpriteName(WingmanTypeEnum type);
  static std::string WingIconWithBorderSpriteName(WingTypeEnum type);
};

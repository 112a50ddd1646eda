#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "engine/object/ref.h"
#include "game/state/cache_pvp.h"

class SceneObject;

// Keeps the server's copy of the player up to date, and packs the campaign's progress for other players to see.
struct PvpUtil {
  // Saves the game and, if the player is logged in, sends the whole player record. During a campaign level, and while
  // the server's own values are being applied, it does nothing. In a transaction it waits for the save. The stores call
  // it through StateChange::Told.
  static void SendUpdatePlayer(const std::string& why, const std::string& where = {});
  // Gold changes often, so the server hears of it only when its hundreds change.
  static void OnSetTotalCoin(int32_t curCoin, int32_t coin, const std::string& whyLog, const std::string& whereLog);

  // Six groups of three decimal digits: for Normal, Hard and Hell the highest level with a star plus 1, and the stars.
  static int64_t LevelValue();
  static std::array<int32_t, 6> LevelValueDecode(int64_t levelValue);
  // The stars that one difficulty has, those of its extra levels included.
  static int32_t MaxStar(int32_t level = 0);
  // Profiles count the stars of extra levels with the others.
  static std::array<int32_t, 3> StarExtra(const PlayerProfileData&) { return {}; }

  // An id for one impression of an ad.
  static std::string getRandomString();
  static void ShowRegisterPopup() {}
  static inline std::map<int32_t, double> dicLevelToCoeff;

  STATICS(dicLevelToCoeff)

 private:
  // Defined with the invitations: takes back those whose stake the player can no longer pay.
  static void HideInvitation(int32_t gold);
};

// What screens show of a player's record.
struct ZQNetExtensions {
  // In percent; the texts read "75.00%".
  static float GetWinrate(const Mp::Pvp::Player& player);
  static std::string GetWinrateText(const Mp::Pvp::Player& player);
  static float GetWinrate2v2(const Mp::Pvp::Player& player);
  static std::string GetWinrateText2v2(const Mp::Pvp::Player& player);
  static int32_t GetBonus(const Mp::Pvp::Player& player);
  // The two letters in lower case that name the country's flag.
  static std::string FixedCountry(const Mp::Pvp::Player& player);
};

struct ZQNetMethod {
  // Shows the first so many icons and hides the rest.
  static void SetNumberByIcon(const std::vector<Ref<SceneObject>>& icons, int32_t number);
};

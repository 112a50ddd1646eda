#pragma once
#include <string>

// Names of pictures that several screens show.
class SpriteNameConst {
 public:
  static constexpr const char* NORMAL_STAR_SPRITE = "icon_bluestar_ingame";
  static constexpr const char* HARD_STAR_SPRITE = "icon_goldstar_ingame";
  static constexpr const char* HELL_STAR_SPRITE = "icon_redstar_ingame";
  static constexpr const char* BG_BUTTON_CLAIM_DISABLE_1 = "btn_daily_grey";
  static constexpr const char* BG_BUTTON_CLAIM_ENABLE_1 = "btn_daily_green";

  // The picture of a language's flag, which is also what the game server calls the language.
  static std::string GetLanguageFlagCode(const std::string& language);
};

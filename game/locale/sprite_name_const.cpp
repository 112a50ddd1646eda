/*
 * Finds a language's flag picture in a short table, and falls back on the language code for names
 * it lacks.
 */
#include "game/locale/sprite_name_const.h"

#include "engine/locale/languages.h"

std::string SpriteNameConst::GetLanguageFlagCode(const std::string& language) {
  static constexpr const char* kFlags[][2] = {
      {"Chinese (Simplified)", "cn"}, {"English", "gb-eng"}, {"Japanese", "jp"}, {"Korean", "kr"}, {"Vietnamese", "vn"},
  };
  for (auto [name, flag] : kFlags) {
    if (language == name) return flag;
  }
  return LanguageCode(language);
}

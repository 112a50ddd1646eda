#include "engine/locale/languages.h"

static constexpr struct {
  const char *code, *name;
} kLanguages[] = {
    {"ar", "Arabic"},     {"bg", "Bulgarian"},  {"cs", "Czech"},
    {"da", "Danish"},     {"de", "German"},     {"el", "Greek"},
    {"en", "English"},    {"es", "Spanish"},    {"fi", "Finnish"},
    {"fr", "French"},     {"he", "Hebrew"},     {"hi", "Hindi"},
    {"hu", "Hungarian"},  {"id", "Indonesian"}, {"it", "Italian"},
    {"ja", "Japanese"},   {"ko", "Korean"},     {"ms", "Malay"},
    {"nb", "Norwegian"},  {"nl", "Dutch"},      {"no", "Norwegian"},
    {"pl", "Polish"},     {"pt", "Portuguese"}, {"ro", "Romanian"},
    {"ru", "Russian"},    {"sk", "Slovak"},     {"sv", "Swedish"},
    {"th", "Thai"},       {"tr", "Turkish"},    {"uk", "Ukrainian"},
    {"vi", "Vietnamese"}, {"zh", "Chinese"},    {"zh-CN", "Chinese (Simplified)"},
};

std::string LanguageName(const std::string& code) {
  for (auto [known, name] : kLanguages) {
    if (code == known) return name;
  }
  return code;
}

std::string LanguageCode(const std::string& name) {
  for (auto [code, known] : kLanguages) {
    if (name == known) return code;
  }
  return name;
}

#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The localised texts. Each language is a file content/texts/CODE.json that maps terms to texts, and is offered as soon
// as its file exists. The term "Font Localization" names the language's font.
class Texts {
 public:
  // The text of a term in the player's language, or else in English; nothing for an unknown term. Right-to-left text
  // stays in reading order: labels reorder it after they have wrapped it.
  static std::optional<std::string> Find(const std::string& term);
  // The same, but empty for such a term.
  static std::string Get(const std::string& term) { return Find(term).value_or(""); }
  // Upper case by the rules of the player's language. Apply it before adding markup such as [b].
  static std::string UpperCase(std::string_view text);

  // The current language by its English name: the player's saved choice, else the device's language if offered, else
  // English.
  static const std::string& Language();
  // Labels with a term follow at once; other texts change when their screen sets them again. A language that is not
  // offered changes nothing.
  static void SetLanguage(const std::string& language);
  // The key under which the store keeps the player's choice.
  static constexpr const char* kChoiceKey = "Language";

  static std::vector<std::string> Languages();
  // The offered language of that name, or one that differs only in its region: "Chinese" finds "Chinese (Simplified)".
  static std::optional<std::string> Offered(const std::string& language);
};

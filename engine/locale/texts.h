#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/object/event.h"

// What the player reads. Each language is a file content/texts/CODE.json, from term to text, and is offered as soon as
// its file exists. Languages go by their English names, such as "French".
class Texts {
 public:
  // The text of a term in the player's language, or else in English, ready to be drawn. None for a term that no file
  // holds.
  static std::optional<std::string> Find(const std::string& term);

  // At first the device's language, if offered, or else English. A choice is kept for the next runs.
  static const std::string& Language();
  // A language that is not offered changes nothing.
  static void SetLanguage(const std::string& language);
  // Tells who shows texts to read them again.
  static Event<>& Changed();

  static std::vector<std::string> Languages();
  // The offered language of that name, or one that differs only in its region: "Chinese" finds "Chinese (Simplified)".
  static std::optional<std::string> Offered(const std::string& language);
  // Such as "fr"; an unknown name is its own code.
  static std::string CodeOf(const std::string& language);
  static std::string DeviceLanguage();
};

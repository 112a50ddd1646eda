#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// What the program says of itself, in content/program.json.
struct Program {
  std::string title, identifier, version;
  FIELDS(title, identifier, version)

  static const Program& Mine();
};

// The device as the game sees it. In a rehearsal (tests, plays, pictures) nothing reaches the outside: what is asked of
// the device and of the services around it is noted in order instead, so that plays can expect it.
class Device {
 public:
  // Whether there is any network; whether a server answers is another question.
  static bool Online();
  // The system's language by its English name, "Vietnamese", and by its code, "vi".
  static std::string Language();
  static std::string LanguageCode();

  // A web address or store page, in the program that the device has for it. Anything else is refused.
  static bool OpenAddress(const std::string& address);

  // The identifier under which advertisers know this device; it arrives in a later frame. False: there is none here.
  static bool AskForIdentifier(std::function<void(std::string identifier)> answer);

  // ---- what was asked

  static void Note(std::string what);
  // All notes since the last call that begin so: Take("open ").
  static std::vector<std::string> Take(std::string_view beginning = {});

  // From now on it rehearses: files lie in this folder, and chance always begins the same.
  static void Rehearse(const std::string& folder);
  static bool Rehearsing();
};

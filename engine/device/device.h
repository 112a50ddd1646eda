#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// The program's identity, read from content/program.json.
struct Program {
  std::string title, identifier, version;
  FIELDS(title, identifier, version)

  static const Program& Mine();
};

// The device as the game sees it. In a rehearsal (tests and tools) nothing reaches the outside: requests to the device
// and to platform services are recorded in order instead, so that tests can check them.
class Device {
 public:
  // Whether a network interface is up. This does not say that any server is reachable.
  static bool Online();
  // The system's language by its English name, "Vietnamese", and by its code, "vi".
  static std::string Language();
  static std::string LanguageCode();
  // What kind of device it is, "Linux desktop", and its processor, "x86_64".
  static std::string Model();
  static std::string Processor();

  // Opens a web address or store page in the system's application for it. Any other address is refused.
  static bool OpenAddress(const std::string& address);

  // Asks for the device's advertising identifier, which arrives in a later frame. Returns false if there is none.
  static bool AskForIdentifier(std::function<void(std::string identifier)> answer);

  // ---- what was asked

  static void Note(std::string what);
  // Clears the recorded requests, and returns those with this prefix: Take("open ").
  static std::vector<std::string> Take(std::string_view beginning = {});

  // Switches to rehearsal mode: files go into this folder, and the random seed is fixed.
  static void Rehearse(const std::string& folder);
  static bool Rehearsing();
};

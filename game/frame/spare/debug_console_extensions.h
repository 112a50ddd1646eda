#pragma once
#include <sstream>

#include "engine/device/log.h"

namespace Assets::Pondrix::Scripts::Utilities::ExtensionMethods {

// Writes any value to the log in a colour, for consoles that show it.
struct DebugConsoleExtensions {
#define IN_COLOUR(Colour, colour)                        \
  static void Colour(const auto& value) {                \
    std::ostringstream text;                             \
    text << "<color=" colour ">" << value << "</color>"; \
    Log::Info(text.str());                               \
  }
  IN_COLOUR(Red, "red")
  IN_COLOUR(Green, "green")
  IN_COLOUR(Cyan, "cyan")
  IN_COLOUR(Yellow, "yellow")
  IN_COLOUR(Orange, "orange")
  IN_COLOUR(Magenta, "magenta")
  IN_COLOUR(Blue, "blue")
#undef IN_COLOUR
};

}  // namespace Assets::Pondrix::Scripts::Utilities::ExtensionMethods

using Assets::Pondrix::Scripts::Utilities::ExtensionMethods::DebugConsoleExtensions;

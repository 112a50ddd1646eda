#pragma once
#include <functional>
#include <string>

// Opens the saved game, the window and the sound device, calls `prepare`, and runs from the first scene until the
// program quits. Returns the exit code.
int RunApp(const std::string& firstScene, const std::function<void()>& prepare);

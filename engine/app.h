#pragma once
#include <string>

// Opens the window and the sound device, and runs from the first scene until the program quits. Returns the exit code.
int RunApp(const std::string& firstScene);

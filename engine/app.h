#pragma once
#include <string>

// Opens the window and the sound, and runs the program, from its first scene until it quits. Returns what main returns.
int RunApp(const std::string& firstScene);

#pragma once
#include <functional>
#include <string>

// Opens the saved game, the window and the sound device, calls `prepare`, and runs from the first scene until the
// program quits. Returns the exit code: 0, 1 after a failure, or 2 when the saved game is in use by another copy.
//
// Without the focus the program stands still, except while `runsWithoutFocus` holds. Then its frames go on in silence.
int RunApp(
    const std::string& firstScene, const std::function<void()>& prepare,
    std::function<bool()> runsWithoutFocus = [] { return false; });

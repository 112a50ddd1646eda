#pragma once
#include <functional>
#include <string>

// Opens the saved game, the window and the sound device, calls `prepare`, and runs from the first scene until the
// program quits. Returns the exit code: 0, 1 after a failure, or 2 when the saved game is in use by another copy.
//
// While `mayRest` holds, it runs with half the frames once nobody has touched the screen for some seconds. Without the
// focus it stands still, except while `runsWithoutFocus` holds. Then its frames go on in silence.
int RunApp(const std::string& firstScene, const std::function<void()>& prepare, std::function<bool()> mayRest,
           std::function<bool()> runsWithoutFocus);

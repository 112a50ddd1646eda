#pragma once
#include <string>

// Labels draw letters from left to right. This puts Hebrew, Arabic and their relatives into that order; numbers,
// foreign words and marks such as "%{name}" keep their own. Other texts stay as they are.
std::string RightToLeft(const std::string& text);

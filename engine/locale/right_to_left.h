#pragma once
#include <string>

// A text of a language that is written from right to left, in the order in which it is drawn from left to right.
// Numbers, Latin words and marks such as "%{name}" keep their own order. Lines stay lines.
std::string RightToLeft(const std::string& text);

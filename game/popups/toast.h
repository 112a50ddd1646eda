#pragma once
#include <string>

// Tells the player something in one line: in red why a thing can't be had, in green that it worked. A scene without
// toasts shows nothing.
void ShowRefusal(const std::string& text, float seconds = 1.5f);
void ShowSuccess(const std::string& text, float seconds = 1.5f);

// How long the toasts of clan wars, friendships, invitations, quests and daily gifts stay.
inline constexpr float kShortToast = 1.31f;

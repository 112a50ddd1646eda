#pragma once
#include <functional>
#include <span>

// One thing that the back key can close. A screen has an ordered list of them, and the first open one takes the key.
struct BackStep {
  std::function<bool()> isOpen;
  std::function<void()> close;

  // The popups that show or describe a reward can open on any screen, so they come before the screen's own steps.
  static void Take(std::span<const BackStep> steps);
  // For a list that places those popups itself. Returns whether a step took the key.
  static bool TakeFirst(std::span<const BackStep> steps);
};

// A popup of either manager: Closing(&PopupManager::IsClaimPopupActive, &PopupManager::HideClaimPopup).
template <class Manager>
BackStep Closing(bool (Manager::*isActive)() const, void (Manager::*hide)()) {
  return {[=] { return Manager::Instance() && ((*Manager::Instance()).*isActive)(); },
          [=] { ((*Manager::Instance()).*hide)(); }};
}

// A popup that swallows the key and stays open.
template <class Manager>
BackStep Keeping(bool (Manager::*isActive)() const) {
  return {[=] { return Manager::Instance() && ((*Manager::Instance()).*isActive)(); }, [] {}};
}

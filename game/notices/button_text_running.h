#pragma once
#include "engine/ui/label.h"

// The news ticker: one line that crosses the top of the screen from right to left, in half a second of real time for
// each character. If its scene ends first, PopupManager continues it on the next menu screen.
class ButtonTextRunning : public Behaviour {
 public:
  // Where a new text starts: the right edge of the screen.
  static constexpr float kStartX = 360;

  // Starts the text at this position, with so many seconds counted as passed. While another text is running, the new
  // one is appended to it instead.
  void SetData(const std::string& text, float startPosition, float passed, const std::string& link);
  void OpenUrl();
  // The ticker's opacity, 0 while there is none.
  static float Presence();

  void OnFrame() override;
  void OnDestroyed() override;

 private:
  void Place();

  Ref<Label> lTextRunning;
  std::string currentText, url;
  float currentPositionX = kStartX;  // of the text's left end
  float timePassed = 0, timeRemaining = 0;
  float timeShown_ = 0;  // in this scene

  FIELDS(lTextRunning)
  OPERATIONS(OpenUrl)
};

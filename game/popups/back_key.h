#pragma once
#include <functional>

#include "engine/object/behaviour.h"

// Answers the back key in a scene. A press acts on the popup in front, as its row says (Back in popup_cache.h), and on
// nothing else. The scene's controller adds this to its object and says what the key does when no popup took it:
//
//   object().Add<BackKey>()->otherwise = [this] { GoHome(); };
class BackKey : public Behaviour {
 public:
  std::function<void()> otherwise;
  std::function<void()> sound;    // played at each press
  std::function<bool()> isReady;  // none: always
  float pause = 0.38f;            // seconds of real time before it acts again
  bool repeats = true;            // while the key is held

  void OnFrame() override;

 private:
  bool readyClickBack() const;

  double readyFrom_ = 0;
};

// For a popup's behaviour that does more on the back key than to close, such as closing a panel of its own first. It is
// asked instead of the popup's row.
class AnswersBack {
 public:
  // Returns whether it took the key; if not, the popup behind it gets it.
  virtual bool OnBack() = 0;

 protected:
  ~AnswersBack() = default;
};

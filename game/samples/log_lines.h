#pragma once
#include <deque>
#include <string>

#include "engine/ui/label.h"

// Shows the newest lines of the log in the label on its object, for samples that answer only there.
class LogLines : public Behaviour {
 public:
  int count = 12;
  int width = 74;  // in letters; longer lines are wrapped

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(count, width)

 private:
  void Add(std::string_view text);

  std::deque<std::string> lines_;
  int listener_ = 0;
};

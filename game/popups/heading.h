#pragma once
#include "engine/object/statics.h"
#include "engine/ui/label.h"

// On a widget that lies over headings for a while: the news ticker, or the counter to which coins fly.
class OverHeadings : public Behaviour {
 public:
  // The opacity of what lies over these words; 0 if nothing does.
  static float OpacityOver(const Label& words);

  void OnCreated() override { all_.Add(this); }

 private:
  static inline RefList<OverHeadings> all_;
  STATICS(all_)
};

// A heading at the top of a screen, on its label. It fades while something lies over it.
class Heading : public Behaviour {
 public:
  void OnLateFrame() override;
};

#pragma once
#include "engine/object/statics.h"
#include "engine/ui/panel.h"

// For a popup that fills the screen but leaves room for the currency bar: while it is open, the bar is drawn just in
// front of the panel on its object. Popups that open later still cover the bar.
class BelowCurrencyBar : public Behaviour {
 public:
  // The drawing order that the bar needs at least; 0 while no such popup is open.
  static int OrderOfBar();

  void OnCreated() override { all_.Add(this); }

 private:
  static inline RefList<BelowCurrencyBar> all_;
  STATICS(all_)
};

#pragma once
#include "engine/object/statics.h"
#include "engine/ui/panel.h"

// For a popup that leaves room for the currency bar: while it is open, the bar is drawn just in front of the panel on
// its object. Popups that open later still cover the bar.
class BelowCurrencyBar : public Behaviour {
 public:
  // The drawing order that the bar needs at least; 0 while no such popup is open.
  static int OrderOfBar();
  // Whether such a popup hides the buttons that stand beside the bar.
  static bool HidesScene();

  void OnCreated() override { all_.Add(this); }

  bool fillsScreen = true;
  FIELDS(fillsScreen)

 private:
  static inline RefList<BelowCurrencyBar> all_;
  STATICS(all_)
};

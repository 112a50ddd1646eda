#pragma once
#include "engine/object/statics.h"
#include "engine/ui/panel.h"

// For a popup that leaves room for the currency bar: while it is open, the bar is drawn just in front of the panel on
// its object. Popups that open later still cover the bar. It fades in each time it opens.
class BelowCurrencyBar : public Behaviour {
 public:
  // The drawing order that the bar needs at least; 0 while no such popup is open.
  static int OrderOfBar();
  // How far such a popup hides the buttons that stand beside the bar, from 0 to 1: it fades in.
  static float CoverOfScene();

  void OnCreated() override { all_.Add(this); }
  void OnEnabled() override;

  bool fillsScreen = true;
  FIELDS(fillsScreen)

 private:
  static inline RefList<BelowCurrencyBar> all_;
  STATICS(all_)
};

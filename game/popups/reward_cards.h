#pragma once
#include <vector>

#include "game/popups/element_item_info.h"

// The rewards in the middle of a full-screen display (template "ui/reveal"): cards with icon, amount and name that pop
// in one after the other. The fewer there are, the larger they get. The screen must be active when it is filled.
class RewardCards : public Behaviour {
 public:
  // Further rewards have no room on the screen.
  static constexpr int kMost = 20;

  void Show(const std::vector<Reward>& rewards);
  // The same in steps: so many cards, then the reward of each, counted from 0.
  void Deal(int count);
  void Set(int index, const Reward& reward, bool isValuable = false);

  // Ends when the last card is in.
  RoutineHandle dealing() const { return dealing_; }

  // Gold, gems and energy fly from their cards to the currency bar.
  void FlyToBar() const;
  // The cards rise and fade.
  void Leave();

  // The cells that are shown.
  std::vector<Ref<ElementItemInfo>> cells() const;

 private:
  Routine PopIn();

  Ref<SceneObject> above, below;  // kept at a distance from the first and the last row
  bool granted = true;            // the player has them already, so currencies fly as soon as the cards are in
  int count_ = 0;
  RoutineHandle dealing_;

  FIELDS(above, below, granted)
};

#pragma once
#include <array>

#include "engine/object/event.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// Three buttons, of which each stands for a stake. The amounts follow from the player's medal rank.
class BetChooser : public Behaviour {
 public:
  static constexpr const char *BTN_BETTING_CHOSEN_SPRITE = "IAP_btn_dollar",
                              *BTN_BETTING_UNCHOSEN_SPRITE = "IAP_btn_dollar_d";
  using Bets = std::array<int32_t, 3>;

  // The stakes of the player's rank, in a list that has three for each rank in turn. A rank beyond the list gets the
  // last three.
  static Bets BetsOf(const std::vector<int32_t>& list);

  // Shows them and marks this one.
  void Show(const Bets& bets, int32_t chosen);
  // Raised with the amount when the player taps a button.
  Event<int32_t> onChosen;

  void OnCreated() override;

 private:
  void Mark(int32_t chosen);

  Bets bets_{};
  Ref<UISprite> sBettingMin, sBettingMiddle, sBettingMax;
  Ref<Label> lBettingMin, lBettingMiddle, lBettingMax;

  FIELDS(onChosen, sBettingMin, sBettingMiddle, sBettingMax, lBettingMin, lBettingMiddle, lBettingMax)
};

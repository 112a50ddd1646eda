#pragma once
#include "engine/object/statics.h"
#include "game/frame/game_context.h"

// Opens a card box, "BoxCard1" to "BoxCard4", which gives cards of one ship or wingman, or general cards. The caller
// reads the result from the static fields right afterwards.
struct GetCardInBox {
  static inline std::string textCardShowToast;  // "5 BataFD Cards"
  static inline GameContext::TypeItemInPopupItemReward typeItemPopupItemReward{};
  static inline int32_t numItemPopupItemReward = 0;

  static bool IsBox(const std::string& name);
  // With getRewardNow false it only sets the result fields and grants nothing. The bonus multiplies the cards.
  static void GetCardInBoxByRate(const std::string& whyLogFirebase, const std::string& nameBox, int32_t valueBonusCard,
                                 bool getRewardNow);
  // Grants, or only describes, the cards of one row of the box table.
  static void GetPlaneAddCard(int32_t key, const std::string& typePlane, int32_t indexPlane, int32_t numCardAdd,
                              const std::string& whyLogFirebase, bool getRewardNow);

  // Set the kind of reward to a card of this craft, if there is one.
  static void PlaneGetTypeItemPopupItemReward(int32_t indexPlane);
  static void WingmanGetTypeItemPopupItemReward(int32_t indexWingman);

  STATICS(textCardShowToast, typeItemPopupItemReward, numItemPopupItemReward)
};

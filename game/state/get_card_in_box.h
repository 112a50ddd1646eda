#pragma once
#include "engine/object/statics.h"
#include "game/state/reward.h"

// Opens card boxes, "BoxCard1" to "BoxCard4". A box gives cards of one ship or wingman, or general ones, with the odds
// of RateCardBoxSheet.
struct GetCardInBox {
  // What the last box held.
  static inline std::string textCardShowToast;  // "5 BataFD Cards"
  static inline GameContext::TypeItemInPopupItemReward typeItemPopupItemReward{};
  static inline int32_t numItemPopupItemReward = 0;

  // Draws the cards and returns them; nothing for an unknown box or a roll that no row reaches. The bonus multiplies
  // the cards. They are added to the saved game only with getRewardNow.
  static Reward GetCardInBoxByRate(const std::string& whyLogFirebase, const std::string& nameBox,
                                   int32_t valueBonusCard, bool getRewardNow);
  // The same for the cards of one row of the sheet.
  static Reward GetPlaneAddCard(const std::string& typePlane, int32_t indexPlane, int32_t numCardAdd,
                                const std::string& whyLogFirebase, bool getRewardNow);

  STATICS(textCardShowToast, typeItemPopupItemReward, numItemPopupItemReward)
};

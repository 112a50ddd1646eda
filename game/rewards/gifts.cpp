#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/state/reward.h"

void GameContext::AddGiftToPlayer(const std::string& giftType, int32_t numGift, bool displayImmediately,
                                  const std::string& why, const std::string&) {
  Reward gift(giftType, numGift);
  Reward given = displayImmediately ? gift.Grant(why) : gift.Grant(why, Reward::Shown::Later, "");
  numItemPopupItemReward = gift.IsCardBox() ? given.amount : numGift;
  if (given || gift.IsCardBox()) typeItemPopupItemReward = given.popupKind();
  if (given && !given.currency() && !given.card()) SoundManager::PlayClickButton();
  if (given.currency() == Purse::Gold && !displayImmediately) FirebaseLogVexnor::LogGoldIn(numGift, why, "");
}

#pragma once
#include <cstdint>

#include "engine/object/message_type.h"

// What the parts of the map tell each other.
namespace EventName {

// Another difficulty has been chosen and saved.
MESSAGE(OnChangeDifficultMode)
// The world in the middle of the screen, from 1 to 15, or the difficulty has changed.
MESSAGE(OnChangeSelectLevelWorld, int32_t)
// A star chest of the world in view has been claimed: one from 1 to 3, or that of the extra levels.
MESSAGE(OnClaimStarChestReward, int32_t)
MESSAGE(OnClaimStarChestRewardExtra)

}  // namespace EventName

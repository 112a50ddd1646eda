#pragma once

namespace Vemlo {

// The game's music and the sounds of its screens, as far as the player's switches allow.
struct SoundManager {
  static void PlayClickButton();
};

}  // namespace Vemlo

using Vemlo::SoundManager;

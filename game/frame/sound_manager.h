#pragma once
#include <string>

#include "game/state/saved_key.h"

namespace Vemlo {

// Plays the game's music and sounds, unless the player has switched them off. The mixing rules are in content/sounds.
struct SoundManager {
  // The player's switches, as they are saved: 1 is off.
  static inline const SavedKey kSound{Owner::Account, "SoundValue"}, kMusic{Owner::Account, "MusicValue"};

  // ---- music: one piece at a time; asking for the one that plays changes nothing

  static void PlayHomeBG();
  static void PlayMainBG();
  static void PlayMain2BG();
  static void StopHomeBG();
  static void StopMainBG();
  static void StopMain2BG();
  // Ends a fight's music at once and plays that of the menus.
  static void ReturnToHomeBG();
  // Ends or resumes the music after the player has moved a switch.
  static void FollowMusicSwitch();

  // ---- sounds

  // Any effect of content/sounds, for names that come from data.
  static void PlayEffect(const std::string& name);
  static void PlayClickButton();
  static void PlayShowPopup();
  static void PlayGameWinText();
  static void PlayGameWinPopup();
  static void SoundStarWin();
  static void SoundGameLose();
  static void SoundScore();
  static void SoundBullet_Enemy();
  static void SoundLaser_Enemy();
  static void SoundPlayerShot();
  static void SoundPlayer_Enemy();
  static void SoundPlayer_Item();
  static void SoundPlayerGetSock();
  static void SoundEnemyDie();
  static void SoundBossDie();
  static void SoundPlayerDie();
  static void SoundPlayerShow();
  static void SoundItemShow();
  static void SoundEnemyShow();
  static void SoundHightScore();
  static void SoundWheelTick();
  static void SoundChestShake();
  static void SoundChestOpen();
  static void SoundCraftUpgrade();
  static void SoundCraftEquip();
  static void SoundCraftReveal();
  static void SoundGetCoinBig();
  static void SoundGetCoinSmall();
  // Plays the coin sound for this amount; none for 0.
  static void SoundGetCoin(int amount);
};

}  // namespace Vemlo

using Vemlo::SoundManager;

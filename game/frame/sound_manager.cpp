#include "game/frame/sound_manager.h"

#include "engine/data/store.h"
#include "engine/object/statics.h"
#include "engine/sound/sounds.h"

namespace {

bool IsOn(const SavedKey& key) { return Store::Int(key) != 1; }

void Play(const char* effect) { IsOn(SoundManager::kSound) ? Sounds::Play(effect) : Sounds::Stop(effect); }

std::string currentPiece;  // the music of the moment, also while the player has switched it off
STATICS(currentPiece)

void PlayPiece(const std::string& name) {
  currentPiece = name;
  bool isOn = IsOn(SoundManager::kSound) && IsOn(SoundManager::kMusic);
  isOn ? Sounds::PlayMusic(currentPiece) : Sounds::StopMusic(Sounds::Music());
}

void StopPiece(const char* name) {
  if (currentPiece == name) currentPiece.clear();
  Sounds::StopMusic(name);
}

}  // namespace

void SoundManager::PlayHomeBG() { PlayPiece("home"); }
void SoundManager::PlayMainBG() { PlayPiece("boss"); }
void SoundManager::PlayMain2BG() { PlayPiece("fight"); }
void SoundManager::StopHomeBG() { StopPiece("home"); }
void SoundManager::StopMainBG() { StopPiece("boss"); }
void SoundManager::StopMain2BG() { StopPiece("fight"); }
void SoundManager::ReturnToHomeBG() {
  StopMainBG();
  StopMain2BG();
  PlayHomeBG();
}
void SoundManager::FollowMusicSwitch() {
  if (!currentPiece.empty()) PlayPiece(currentPiece);
}

void SoundManager::PlayEffect(const std::string& name) { Play(name.c_str()); }
void SoundManager::PlayClickButton() { Play("click_button"); }
void SoundManager::PlayShowPopup() { Play("show_popup"); }
void SoundManager::PlayGameWinText() { Play("game_win_text"); }
void SoundManager::PlayGameWinPopup() { Play("game_win_popup"); }
void SoundManager::SoundStarWin() { Play("star_win"); }
void SoundManager::SoundGameLose() { Play("game_lose"); }
void SoundManager::SoundScore() { Play("score"); }
void SoundManager::SoundBullet_Enemy() { Play("enemy_bullet"); }
void SoundManager::SoundLaser_Enemy() { Play("enemy_laser"); }
void SoundManager::SoundPlayerShot() { Play("player_shot"); }
void SoundManager::SoundPlayer_Enemy() { Play("player_enemy"); }
void SoundManager::SoundPlayer_Item() { Play("player_item"); }
void SoundManager::SoundPlayerGetSock() { Play("player_gift"); }
void SoundManager::SoundEnemyDie() { Play("enemy_die"); }
void SoundManager::SoundBossDie() { Play("boss_die"); }
void SoundManager::SoundPlayerDie() { Play("player_die"); }
void SoundManager::SoundPlayerShow() { Play("player_show"); }
void SoundManager::SoundItemShow() { Play("item_show"); }
void SoundManager::SoundEnemyShow() { Play("enemy_show"); }
void SoundManager::SoundHightScore() { Play("high_score"); }
void SoundManager::SoundWheelTick() { Play("wheel_tick"); }
void SoundManager::SoundChestShake() { Play("chest_shake"); }
void SoundManager::SoundChestOpen() { Play("chest_open"); }
void SoundManager::SoundCraftUpgrade() { Play("craft_upgrade"); }
void SoundManager::SoundCraftEquip() { Play("craft_equip"); }
void SoundManager::SoundCraftReveal() { Play("craft_reveal"); }
void SoundManager::SoundGetCoinBig() { Play("coin_big"); }
void SoundManager::SoundGetCoinSmall() { Play("coin_small"); }

void SoundManager::SoundGetCoin(int amount) {
  if (amount > 10)
    SoundGetCoinBig();
  else if (amount != 0)
    SoundGetCoinSmall();
}

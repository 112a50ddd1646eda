/*
 * Runs the older ship's life as timed routines. The first frame starts FlyIn, which hands over
 * control, starts the guns and calls the first wave; a victory starts FlyOut. PlayerDie takes a
 * life and goes on to Respawn or GameOver, depending on the count that PanelUITop holds. Two flags
 * of MainScene tie this to the other classes: playerStopMove locks dragging, and playerReloading
 * makes PlayerCollision ignore hits.
 */
#include "game/samples/older_ship/player_controller_old.h"

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/shake_camera.h"
#include "game/frame/sky/change_background.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/state/cache_game.h"

COMPONENT(PlayerControllerOld)
COMPONENT(OlderWingmenChoice)

using Gun = PlayerShoot::TypeBulletGun;

static MainScene& Level() { return *MainScene::Instance(); }

void PlayerControllerOld::OnFirstFrame() {
  spritePlayer = Get<Sprite>();
  collider2DIns = Get<CircleCollider>();
  tweenAlphaDie = Get<TweenAlpha>();
  playerShootIns = Get<PlayerShoot>();
  LevelManagerCore::Instance()->OnGameStateChange.Add(this, [this](GameStateType state) {
    if (state == GameStateType::Victory) PlayerWin();
  });
  // A change of 0 only writes the present count to the panel.
  ChangeLife(0);
  PlayerStart();
}

void PlayerControllerOld::RunSupport(bool run) {
  run ? wingmanControllerIns->WingmanStartShoot() : wingmanControllerIns->WingmanStopShoot();
  run ? secondaryWeaponControllerIns->SecondaryWeaponStartShoot()
      : secondaryWeaponControllerIns->SecondaryWeaponStopShoot();
}

void PlayerControllerOld::ShowAtMiddle(Ref<SceneObject> EffectList::*effect) {
  auto list = EffectList::Instance();
  // Without an effect list, or with this effect unset, nothing is shown.
  if (!list || !((*list).*effect)) return;
  ((*list).*effect)->SetPosition(posFxVic);
  EffectList::Show(effect, 1.5f);
}

// ---- flying in and out

Routine PlayerControllerOld::FlyIn() {
  constexpr float kSeconds = 1.38f;
  Vec2 bottom = Level().posAnchorBottom->localPosition();
  // The ship starts 1.8 below the bottom anchor and ends 1.8 above it, a way of 3.6.
  object().SetLocalPosition(bottom - Vec2{0, 1.8f});
  Level().playerStopMove = Level().playerReloading = true;
  playerShootIns->StopAllGun();
  MoveTo(&object(), bottom + Vec2{0, 1.8f}, kSeconds).OwnedBy(this);

  // The waits add up: the sound comes at 0.5 s, the sky changes at 1.88, control and guns follow
  // at 2.88, and the first wave at 4.38.
  co_await Seconds(0.5f);
  SoundManager::SoundPlayerShow();
  co_await Seconds(kSeconds);
  if (auto sky = ChangeBackground::Instance()) {
    sky->SetSpeedMoveBackGround(sky->speedBgReady, sky->speedDecorReady, 3.6f);
  }
  co_await Seconds(1);
  // The gun gets its data before it starts, so that the first volley already has the loadout's
  // quantity and speed.
  playerShootIns->SetDataWeaponSystem();
  playerShootIns->SetBulletGun(Gun::MainWeapon);
  Level().playerReloading = Level().playerStopMove = false;
  ShowAtMiddle(&EffectList::fxStartLevel);
  RunSupport(true);
  co_await Seconds(1.5f);
  LevelManagerCore::Instance()->NextWave();
}

Routine PlayerControllerOld::FlyOut() {
  co_await Seconds(1);
  playerShootIns->StopAllGun();
  co_await Seconds(0.6f);
  ShowAtMiddle(&EffectList::fxVictory);
  SoundManager::PlayGameWinText();
  co_await Seconds(2);
  Level().playerStopMove = Level().playerReloading = true;
  // Stopped a second time, because an item collected during the last two seconds may have started
  // a gun again.
  playerShootIns->StopAllGun();
  RunSupport(false);
  MoveTo(&object(), object().localPosition() + Vec2{0, 16.8f}, 1.6f).OwnedBy(this);
}

// ---- death

void PlayerControllerOld::ChangeLife(int by) {
  PanelUITop& panel = *PanelUITop::Instance();
  panel.SetTextLife(panel.curLife += by);
}

void PlayerControllerOld::PlayerDie() {
  // A revival costs no life and is used up here. It undoes the lock and the stopped support that
  // GameOver left behind, but adds no life itself: the count must already be above 0, or the game
  // ends again.
  if (std::exchange(Level().useRevival, false)) {
    SoundManager::SoundPlayerShow();
    Level().playerStopMove = false;
    RunSupport(true);
  } else {
    SoundManager::SoundPlayerDie();
    auto wave = LevelManagerCore::Instance()->GetCurrentWave();
    // The wave's name is logged only if the wave is a Behaviour; a null wave is skipped as well.
    if (auto* behaviour = dynamic_cast<Behaviour*>(wave.Get()))
      FirebaseLogVexnor::LogUserDead(behaviour->object().name());
    ChangeLife(-1);
  }
  // From 3 lives, 2 remain and the ship respawns; from 1, none remains and the game is over. The
  // cast to void gives both branches the same type.
  PanelUITop::Instance()->curLife > 0 ? void(Start(Respawn())) : GameOver();
  ShakeCamera::DoShake();
}

// The collider goes with the picture, so a hidden ship touches nothing.
void PlayerControllerOld::SetVisible(bool visible) {
  collider2DIns->SetEnabled(visible);
  spritePlayer->SetEnabled(visible);
  fx_Duoi->SetActive(visible);
}

Routine PlayerControllerOld::Respawn() {
  EffectList::Play(&EffectList::playerDie, position());
  tweenAlphaDie->SetEnabled(true);
  tweenAlphaDie->Restart();
  // This and the time scale below undo GameOver when a revival leads here.
  SetVisible(true);
  playerShootIns->SetBulletGun(Gun::MainWeapon);
  Level().playerReloading = true;
  Level().completeWithoutDying = false;
  Time::SetScale(1);

  // Hits are ignored for 2.6 s in all, and the shield shows for the last 2.1 of them.
  co_await Seconds(0.5f);
  shieldObj->SetActive(true);
  co_await Seconds(2.1f);
  Level().playerReloading = false;
  tweenAlphaDie->SetEnabled(false);
  // The blinking may stop at any point, so the sprite's colour is set back to its default.
  spritePlayer->SetColour({});
  shieldObj->SetActive(false);
}

void PlayerControllerOld::GameOver() {
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::GameOver);
  playerShootIns->StopAllGun();
  SetVisible(false);
  Level().playerReloading = Level().playerStopMove = true;
  Time::SetScale(0.5f);
  EffectList::Play(&EffectList::playerDieAllLife, position());
  RunSupport(false);
}

void OlderWingmenChoice::OnCreated() {
  // Values below 1 count as no choice, and each side is checked by itself.
  if (CacheGame::GetWingManLeftUserSelected() < 1) CacheGame::SetWingManLeftUserSelected(left);
  if (CacheGame::GetWingManRightUserSelected() < 1) CacheGame::SetWingManRightUserSelected(right);
}

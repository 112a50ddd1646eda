#include "game/player/craft/player_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/effect_list.h"
#include "game/frame/mode_rules.h"
#include "game/frame/shake_camera.h"
#include "game/frame/sky/change_background.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/event_name.h"
#include "game/player/craft/player_init.h"
#include "game/player/match_craft.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wingman.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(PlayerController)

void PlayerController::OnCreated() { playerInitIns = Get<PlayerInit>(); }

void PlayerController::OnEnabled() {
  SetSensitivity();
  Messages::Listen(EventName::OnChangeSensitivity, WhileEnabled(this), &PlayerController::SetSensitivity);
}

void PlayerController::SetSensitivity() { speedSensitivity = 1 + 1.38f * CacheGame::GetSpeedPlayer(); }

void PlayerController::OnFrame() {
  if (!playerInitIns->IsPartner()) return PlayerCampaignMove();
  if (std::exchange(flagPlayerCoopMove, false) && ship_) MoveShipTo(coopPosition_);
}

// ---- flying in

void PlayerController::SetAircraftTrans() {
  ship_ = playerInitIns->Aircraft();
  if (playerInitIns->IsPartner()) ship_->Get<CircleCollider>()->SetEnabled(false);
  if (playerInitIns->usingAircraftBackup)
    ship_->Start(PlayerBackupInit());
  else
    Start(PlayerStart());
}

Routine PlayerController::PlayerStart() {
  constexpr float kSeconds = 1.38f;
  const ModeRules& rules = ModeRules::Now();
  bool partner = playerInitIns->IsPartner();
  Vec2 place = MainScene::Instance()->posAnchorBottom->localPosition();
  // In a pair, the player with index 1 comes on the left, on both screens.
  if (rules.isPair) place.x += (CachePvp::myIndex == 1) == partner ? 1.34f : -1.34f;
  ship_->object().SetLocalPosition(place - Vec2{0, 1.8f});
  ship_->aircraftIsStopMove = ship_->aircraftIsReloading = true;
  MoveTo(&ship_->object(), place + Vec2{0, 1.8f}, kSeconds).OwnedBy(this);

  co_await Seconds(0.5f);
  SoundManager::SoundPlayerShow();
  co_await Seconds(kSeconds - 0.5f);
  if (rules.isMatch && !partner) MatchCraft::OnReady();
  co_await Seconds(0.5f);
  if (auto sky = ChangeBackground::Instance()) {
    sky->SetSpeedMoveBackGround(sky->speedBgReady, sky->speedDecorReady, 3.6f);
  }
  co_await Seconds(1);
  PlayerStartShoot();
  ship_->aircraftIsStopMove = ship_->aircraftIsReloading = false;
  if (rules.isMatch) co_return;
  EffectList::Show(&EffectList::fxStartLevel, 1.5f);
  co_await Seconds(1.5f);
  LevelManagerCore::Instance()->NextWave();
}

// Waits in real time but not during a pause, so a player who resumes the game finds the ship still protected.
static Routine Protection(float seconds) {
  while (seconds > 0) {
    co_await NextFrame();
    if (!MainScene::Instance()->gameStopping) seconds -= Time::RealDelta();
  }
}

// Runs on the ship, like every routine that protects it, so that it ends when the ship is replaced.
Routine PlayerController::PlayerBackupInit() {
  Ref<Aircraft> ship = ship_;
  ship->aircraftIsStopMove = false;
  ship->aircraftIsReloading = true;
  ship->shieldReloadObj->SetActive(true);
  PlayerStartShoot();
  co_await Protection(2.6f);
  ship->aircraftIsReloading = false;
  ship->shieldReloadObj->SetActive(false);
}

// ---- following the finger

void PlayerController::PlayerCampaignMove() {
  if (MainScene::Instance()->gameStopping || !ship_ || ship_->aircraftIsStopMove) {
    currentTouchId = -1;
    return;
  }
  const Touch* touch = GetTouch(currentTouchId);
  bool taken = !touch;
  if (taken && !Input::Touches().empty()) touch = &Input::Touches().front();
  bool stays = touch && touch->phase != Touch::kEnded && touch->phase != Touch::kCancelled;
  currentTouchId = stays ? touch->finger : -1;
  if (!touch) return MoveShipTo(ship_->position());  // the window may have shrunk
  Vec2 mousePos = Camera::MainView().ToWorld(touch->position);
  if (taken)
    lastMousePos = mousePos;                   // the ship follows the finger's movement, not its position
  else if (touch->phase != Touch::kCancelled)  // the window may have another size now
    RelativeMove(mousePos);
}

const Touch* PlayerController::GetTouch(int fingerId) const {
  for (const Touch& touch : Input::Touches()) {
    if (touch.finger == fingerId) return &touch;
  }
  return nullptr;
}

void PlayerController::RelativeMove(Vec2 mousePos) {
  Vec2 way = (mousePos - lastMousePos) * speedSensitivity;
  float step = playerSpeed * Time::RealDelta();
  if (lerpMove)
    way *= step * 0.4f < 1 ? step * 0.5f : 1;
  else if (way.Length() > step)
    way = way.Normalized() * step;
  // Above the lowest sensitivity, movement that the ship has not caught up with is discarded.
  if (speedSensitivity > 1.001f)
    lastMousePos = mousePos;
  else
    lastMousePos += way;
  MoveShipTo(ship_->position() + way);
  if (ModeRules::Now().isPair) MatchCraft::OnMoved(ship_->position());
}

void PlayerController::MoveShipTo(Vec2 position) {
  const MainScene& level = *MainScene::Instance();
  ship_->SetPosition({std::clamp(position.x, level.posAnchorLeft->localPosition().x + 0.21f,
                                 level.posAnchorRight->localPosition().x - 0.21f),
                      std::clamp(position.y, level.posAnchorBottom->localPosition().y + 0.5f,
                                 level.posAnchorTop->localPosition().y - 1)});
}

void PlayerController::PlayerCoOpMove(float x, float y) {
  if (!std::isfinite(x) || !std::isfinite(y)) return;
  coopPosition_ = {x, y};
  flagPlayerCoopMove = true;
}

// ---- guns

void PlayerController::PlayerStartShoot() {
  ship_->ShootMainWeapon();
  ship_->ShootSecondWeapon();
  for (auto wingman : {playerInitIns->LeftWingman(), playerInitIns->RightWingman()}) {
    if (wingman) wingman->ShootMainWeapon();
  }
}

void PlayerController::PlayerStopShoot() {
  ship_->StopShootMainWeapon();
  ship_->StopShootSecondWeapon();
  for (auto wingman : {playerInitIns->LeftWingman(), playerInitIns->RightWingman()}) {
    if (wingman) wingman->StopShootMainWeapon();
  }
}

// ---- hits

void PlayerController::PlayerDie(bool fromServer) {
  if (!fromServer) MainScene::Instance()->useRevival ? ResumeAfterRevival() : LoseLife();
  if (playerInitIns->Life() < 1)
    GameOver();
  else
    ship_->Start(Respawn());
  if (!fromServer) ShakeCamera::DoShake();
  if (ModeRules::Now().isPair && !fromServer) MatchCraft::OnHit(playerInitIns->Life());
}

void PlayerController::LoseLife() {
  SoundManager::SoundPlayerDie();
  auto wave = LevelManagerCore::Instance()->GetCurrentWave();
  if (auto* behaviour = dynamic_cast<Behaviour*>(wave.Get()))
    FirebaseLogVexnor::LogUserDead(behaviour->object().name());
  playerInitIns->ChangeNumberLife(-1);
}

void PlayerController::ResumeAfterRevival() {
  Time::SetScale(1);
  SoundManager::SoundPlayerShow();
  MainScene::Instance()->useRevival = false;
  ship_->aircraftIsStopMove = false;
}

void PlayerController::GameOver() {
  ship_->StopTimeScaleSkill();
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::GameOver);
  PlayerStopShoot();
  ship_->Get<CircleCollider>()->SetEnabled(false);
  ship_->body->object().SetActive(false);
  ship_->aircraftIsReloading = ship_->aircraftIsStopMove = true;
  if (ModeRules::Now().isMatch) playerInitIns->HideWingmen();
  if (!ModeRules::Now().isPair) Time::SetScale(0.5f);
  EffectList::Play(&EffectList::playerDieAllLife, ship_->position());
}

Routine PlayerController::Respawn() {
  Ref<Aircraft> ship = ship_;
  EffectList::Play(&EffectList::playerDie, ship->position());
  ship->body->object().SetActive(true);
  ship->Get<CircleCollider>()->SetEnabled(!playerInitIns->IsPartner());
  ship->body->SetBlinking(true);
  ship->aircraftIsReloading = true;
  MainScene::Instance()->completeWithoutDying = false;
  PlayerStartShoot();
  for (auto wingman : {playerInitIns->LeftWingman(), playerInitIns->RightWingman()}) {
    if (wingman) wingman->Revenge();
  }

  co_await Protection(0.5f);
  ship->shieldReloadObj->SetActive(true);
  co_await Protection(2.1f);
  ship->aircraftIsReloading = false;
  ship->body->SetBlinking(false);
  ship->shieldReloadObj->SetActive(false);
}

// ---- flying out

Routine PlayerController::Leave() {
  co_await RealSeconds(1);
  PlayerStopShoot();
  co_await RealSeconds(0.6f);
  EffectList::Show(&EffectList::fxVictory, 1.5f);
  SoundManager::PlayGameWinText();
  co_await RealSeconds(2);
  ship_->aircraftIsStopMove = ship_->aircraftIsReloading = true;
  PlayerStopShoot();
  Curve ducksAndShootsOff({{0, 0, 0, 0}, {0.3f, -0.035f, 0, 0}, {1, 1, 3, 0}});
  LocalMoveYTo(&object(), 16.8f, 1.6f).Relative().Ease(ducksAndShootsOff).RealTime().OwnedBy(this);
}

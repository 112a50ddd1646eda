/*
 * Runs the timed skills of the three wings, counted in real seconds. The first wing fires a gun
 * that OnFirstFrame tied to the ship, the second shows a flock of birds and the third a ring. Each
 * Skill leaves it to a scope object, AtEnd or Shown, to undo its change when the routine ends.
 */
#include "game/player/support/wings.h"

#include "engine/draw/particles.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/player_init.h"
#include "game/player/shown.h"
#include "game/player/weapons/vexnor_patterns.h"

COMPONENT(Wing1OfJustice)
COMPONENT(Wing2OfRedomption)
COMPONENT(Wing3OfResolution)

// Birds and ring begin their last second this long before the skill's time is over.
constexpr float kWingFadeLead = 0.5f;

void Wing1OfJustice::OnFirstFrame() {
  Wing::OnFirstFrame();
  zelbShotCtrl->object().SetParent(&playerInitScript->object());
  zelbShotCtrl->SetPosition(MainScene::Instance()->posAnchorBottom->position());
  VexnorShootSetData::SetOwnerOfAll(zelbShotCtrl, playerInitScript, TypePlaneShot::Wing,
                                    TypeGunPlayerShotBulletHell::WingPower);
}

Routine Wing1OfJustice::Skill() {
  SoundManager::PlayEffect("wing_swords");
  zelbShotCtrl->StartShotRoutine();
  AtEnd cease([gun = zelbShotCtrl] {
    if (gun) gun->StopShotRoutine();
  });
  co_await RealSeconds(UsingSkillTime());
}

Routine Wing2OfRedomption::Skill() {
  SoundManager::PlayEffect("wing_birds");
  const auto listWing2SmallBird = objWing->GetAll<Wing2SmallBird>(true);
  // Power and owner are set before the flock is shown, so the birds have them from the start.
  for (auto& bird : listWing2SmallBird) {
    bird->power = SkillPower();
    bird->playerInitScript = playerInitScript;
  }
  Shown flock(objWing);
  // With a skill time of 5 the birds start to fade at 4.5 and the flock stays out until 5.5.
  co_await RealSeconds(UsingSkillTime() - kWingFadeLead);
  for (auto& bird : listWing2SmallBird) bird->ChangeAlphaBird();
  co_await RealSeconds(1);
}

void Wing3OfResolution::InitData(WingTypeEnum type, ::Rank rank, TypePlaneShot typeShot, Ref<PlayerInit> playerInit) {
  Wing::InitData(type, rank, typeShot, playerInit);
  wing3SkillScript->playerInitScript = playerInit;
  // Rank value 3 takes entry 2; at() throws if the list is too short for the rank.
  if (HasSkillRank(::Rank::C)) Instantiate(listFxWingSkill.at(size_t(rank) - 1), &wing3SkillScript->object());
}

Routine Wing3OfResolution::Skill() {
  SoundManager::PlayEffect("wing_ring");
  // exchange returns the old flag, so the power is read on the first use and skipped afterwards.
  if (!std::exchange(used_, true)) wing3SkillScript->power = SkillPower();
  Shown ring(&wing3SkillScript->object());
  auto effect = wing3SkillScript->object().GetInChildren<Particles>();
  co_await RealSeconds(UsingSkillTime() - kWingFadeLead);
  if (effect) effect->Stop();  // the fading ring warns that the protection ends
  co_await RealSeconds(1);
}

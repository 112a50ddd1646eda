#include "game/player/craft/panel_skill_controller.h"

#include <map>

#include "engine/object/messages.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/craft/skill_button.h"
#include "game/player/match_craft.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wing.h"
#include "game/player/support/wingman.h"
#include "game/state/cache_game.h"

COMPONENT(PanelSkillController)

static const std::map<AircraftTypeEnum, PictureName>& NameSpriteSkillButton() {
  using enum AircraftTypeEnum;
  static const std::map<AircraftTypeEnum, PictureName> names{
      {BataFD, "Skill9"},     {SkyWraith, "Skill10"}, {FuryOfAres, "Skill11"}, {MacBird, "Skill12"},
      {TwilightX, "Skill13"}, {StarBomb, "Skill19"},  {IceShard, "Skill21"},   {ThunderBolt, "Skill32"}};
  return names;
}

static const std::map<WingTypeEnum, PictureName>& NameSpriteWingSkill() {
  using enum WingTypeEnum;
  static const std::map<WingTypeEnum, PictureName> names{
      {WingOfJustice, "Skill23"}, {WingOfRedemption, "Skill24"}, {WingOfResolution, "Skill29"}};
  return names;
}

static constexpr auto LocalPlayer = &AllPlayerManager::LocalPlayer;
static Ref<PlayerInit> Partner() { return AllPlayerManager::Instance()->playerCoop; }

// ---- position

void PanelSkillController::OnEnabled() {
  Messages::Listen(EventName::OnChangecontrol, WhileEnabled(this), &PanelSkillController::SetupPositionLeftRightIngame);
  Messages::Listen(EventName::UDP::ActiveSkill2v2, WhileEnabled(this), &PanelSkillController::OnActiveSkill2v2);
}

void PanelSkillController::OnFirstFrame() {
  if (!tweenPositionPanel) tweenPositionPanel = Get<TweenPosition>();
  SetupPositionLeftRightIngame();
  tweenPositionPanel->from = CacheGame::ValueColtrolButtonSkill == 1 ? posFromLeft : posFromRight;
  object().SetLocalPosition(tweenPositionPanel->from);
  if (GameContext::inSceneTutorial())
    LevelManager::OnNextWave.Add(WhileEnabled(this), &PanelSkillController::OnNextWave);
  else
    tweenPositionPanel->PlayForward();
  // A match goes on without the player's ship.
  if (ModeRules::Now().isMatch)
    MainScene::Instance()->OnFinished.Add(WhileEnabled(this),
                                          [this](GameStateType) { tweenPositionPanel->PlayReverse(); });
}

void PanelSkillController::SetupPositionLeftRightIngame() {
  Vec2 scale = CacheGame::ValueColtrolButtonSkill == 1 ? scaleLeft : scaleRight;
  object().SetLocalScale(scale);
  buttonSkill->SetMirrored(scale);
  buttonWingSkill->SetMirrored(scale);
}

// The tutorial reveals the panel when its fourth wave ends.
void PanelSkillController::OnNextWave(int wave) {
  if (wave != 3) return;
  if (fxTutorial) fxTutorial->SetActive(true);
  tweenPositionPanel->PlayForward();
}

// ---- binding the buttons to the craft

void PanelSkillController::InitButtonSkill() {
  aircraftIns = LocalPlayer()->Aircraft();
  timeDelayCallFxStart = LocalPlayer()->usingAircraftBackup ? 1 : 5;
  auto sign = NameSpriteSkillButton().find(aircraftIns->AircraftType());
  buttonSkill->Bind(sign == NameSpriteSkillButton().end() ? PictureName() : sign->second);
  aircraftIns->onUsingSkillNumberChange.Add(this, [this](int count, int change) {
    buttonSkill->ShowCount(count);
    if ((count < 2 || change < 1) && MayCoolDown(*buttonSkill, count)) {
      buttonSkill->CoolDown(0.1f, aircraftIns->UsingSkillCountdownTime());
    }
  });
  aircraftIns->ChangeUsingSkillNumber(0);
  buttonSkill->Open(timeDelayCallFxStart);
}

void PanelSkillController::InitButtonWingSkill() {
  wingIns = LocalPlayer()->Wing();
  buttonWingSkill->object().SetActive(bool(wingIns));
  if (!wingIns) return;
  buttonWingSkill->Bind(NameSpriteWingSkill().at(wingIns->WingType()));
  wingIns->onUsingWingSkillNumberChange.Add(this, [this](int count) {
    buttonWingSkill->ShowCount(count);
    if (!buttonWingSkill->IsUsed() && MayCoolDown(*buttonWingSkill, count)) {
      buttonWingSkill->CoolDown(0.1f, wingIns->UsingSkillCountdownTime());
    }
  });
  wingIns->ChangeUsingSkillNumber(0);
  buttonWingSkill->Open(timeDelayCallFxStart);
}

bool PanelSkillController::MayCoolDown(const SkillButton& button, int count) {
  const MainScene& level = *MainScene::Instance();
  return count > 0 && !button.IsCooling() && !level.activeSkillIsPlaying && !level.gameFinished;
}

// ---- using them

bool PanelSkillController::MayUse(const SkillButton& button, int count) const {
  return MayCoolDown(button, count) && aircraftIns && !aircraftIns->aircraftIsStopMove;
}

template <class Craft>
bool PanelSkillController::Use(Ref<SkillButton> button, Ref<Craft> craft) {
  if (!craft || !MayUse(*button, craft->UsingSkillNumber())) return false;
  EffectList::Show(&EffectList::activeSkillText, 2);
  SoundManager::SoundPlayerShow();
  craft->UseActiveSkill();
  Start(Play(button, craft));
  return true;
}

template <class Craft>
Routine PanelSkillController::Play(Ref<SkillButton> button, Ref<Craft> craft) {
  MainScene::Instance()->activeSkillIsPlaying = true;
  if (!timeSpherescreen && overlay) timeSpherescreen = Instantiate(overlay)->Get<Tweener>();
  if (timeSpherescreen) timeSpherescreen->PlayForward();
  button->Use();
  craft->ChangeUsingSkillNumber(-1);
  co_await RealSeconds(craft->UsingSkillTime());
  MainScene::Instance()->activeSkillIsPlaying = false;
  if (timeSpherescreen) timeSpherescreen->PlayReverse();
  if (craft && craft->UsingSkillNumber() > 0) button->CoolDown(0.1f, craft->UsingSkillCountdownTime());
}

void PanelSkillController::BtnUseSkill() {
  if (!aircraftIns || !MayUse(*buttonSkill, aircraftIns->UsingSkillNumber())) return;
  if (ModeRules::Now().isPair) BtnStopSkill();  // first, because it resets the time scale that the own skill sets
  Use(buttonSkill, aircraftIns);
  using enum GameContext::TypeItemDailyQuest;
  CacheGame::Count(GameContext::TypeItemAchievements::UseTimeSphere);
  CacheGame::Count({UseTimeSphereEasy, UseTimeSphereHard});
  if (fxTutorial) fxTutorial->SetActive(false);
  for (auto wingman : {LocalPlayer()->LeftWingman(), LocalPlayer()->RightWingman()}) {
    if (wingman) wingman->OverCharge_ChangePowerDrone();
  }
  if (ModeRules::Now().isPair) MatchCraft::OnSkillUsed(0);
}

void PanelSkillController::BtnUseWingSkill() {
  if (!Use(buttonWingSkill, wingIns)) return;
  if (ModeRules::Now().isPair) MatchCraft::OnSkillUsed(1);
}

void PanelSkillController::BtnStopShoot() { LocalPlayer()->Get<PlayerController>()->PlayerStopShoot(); }
void PanelSkillController::BtnStartShoot() { LocalPlayer()->Get<PlayerController>()->PlayerStartShoot(); }

void PanelSkillController::BtnStopSkill() {
  if (auto ship = Partner() ? Partner()->Aircraft() : nullptr) ship->StopTimeScaleSkill();
}

// Plays the partner's skill on the local copy of their craft. Only one of the two players may slow the world.
void PanelSkillController::OnActiveSkill2v2(int32_t kind) {
  auto partner = Partner();
  if (!partner) return;
  if (kind == 0 && partner->Aircraft()) {
    LocalPlayer()->Aircraft()->StopTimeScaleSkill();
    partner->Aircraft()->UseActiveSkill();
  }
  if (kind == 1 && partner->Wing()) partner->Wing()->UseActiveSkill();
}

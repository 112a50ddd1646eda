/*
 * Puts together one player's craft on the first frame and keeps its lives and bonuses from then
 * on. The partner gets the team mate's loadout and is drawn faint, while the local craft also
 * receives bonuses, lives, a rune and items. Both paths build through MakeCraft before
 * PlayerController takes over the ship. A backup ship later runs through the same ship and bonus
 * steps, while the wing and wingmen stay.
 */
#include "game/player/craft/player_init.h"

#include <cmath>

#include "engine/data/random.h"
#include "engine/draw/particles.h"
#include "engine/draw/preload.h"
#include "engine/draw/sprite.h"
#include "engine/object/messages.h"
#include "engine/world/pool.h"
#include "game/enemies/item_controller.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_controller.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/contact_weapons.h"
#include "game/player/support/wing.h"
#include "game/player/support/wingman.h"
#include "game/player/support/wingman_move.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/home_init_data.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PlayerInit)

void PlayerInit::OnEnabled() {
  // Each component listens, whichever player it serves, so OnAddPowerUp itself has to drop the
  // message for the local craft.
  Messages::Listen(EventName::UDP::AddPowerUp, WhileEnabled(this), &PlayerInit::OnAddPowerUp);
}

void PlayerInit::InitPlayer() {
  if (IsPartner())
    InitPlayerPvP2v2();
  else
    InitPlayerCampaign();
  Get<PlayerController>()->SetAircraftTrans();
  if (wingmanMoveScript) wingmanMoveScript->WingmanStartMove();
}

// InitCarryOnItemAircraft sets the lives outright, so a rune that adds lives has to come after it.
// With 3 lives and an "eternal" value of 2 the result is 5; in the other order the 2 would be
// lost.
void PlayerInit::InitPlayerCampaign() {
  MakeCraft(Loadout::ForThisLevel());
  InitCarryOnItemAircraft();
  if (leftWingman) leftWingman->ChangeMainWeaponPowerPercent(VipBonusValue::dameDroneRate);
  if (rightWingman) rightWingman->ChangeMainWeaponPowerPercent(VipBonusValue::dameDroneRate);
  if (wing) {
    wing->ChangeUsingSkillNumber(VipBonusValue::useSkillWingBonus);
    wing->ChangePowerPercent(VipBonusValue::dameWingRate);
  }
  InitUseRuneClanWar();
  InitItemVip();
  if (auto panel = MainScene::Instance()->skillControllerScript) {
    panel->InitButtonSkill();
    panel->InitButtonWingSkill();
  }
}

// ---- ship, wingmen and wing

// The template of a kind; missing where the scene has none.
template <class Type>
static Template TemplateOf(const std::vector<Template>& templates, Type type) {
  // Types count from 1, so type 3 reads place 2. Type 0 wraps round to the largest size_t, fails
  // the range test like a type past the end, and gives an empty template.
  size_t place = size_t(type) - 1;
  return place < templates.size() ? templates[place] : Template();
}

// The level preloads no craft, since it can't know which of them will fly.
static Ref<SceneObject> InstantiatePreloaded(const Template& craft, Ref<SceneObject> parent) {
  Preload::Named(craft.name());
  return Instantiate(craft, parent);
}

// The ship comes first because MakeWing attaches the wing to it. A wingman or wing without a
// template is left out.
void PlayerInit::MakeCraft(const Loadout& loadout) {
  MakeAircraft(loadout.ship);
  leftWingman = MakeWingman(loadout.left, TypePlaneShot::LeftWingman);
  rightWingman = MakeWingman(loadout.right, TypePlaneShot::RightWingman);
  MakeWing(loadout.wing);
  // Their bodies, which code has chosen by rank.
  for (auto& sprite : object().GetAll<Sprite>(true)) Preload::Named(sprite->picture.str());
}

// When the scene lacks the wanted ship, the first template stands in and InitData is told BataFD,
// so place 0 has to hold that ship. Rank and level still come from the loadout. An empty list
// makes at(0) throw.
void PlayerInit::MakeAircraft(const Loadout::Piece<AircraftTypeEnum>& piece) {
  Template made = TemplateOf(listAircraft, piece.type);
  aircraft = InstantiatePreloaded(made ? made : listAircraft.at(0), &object())->Get<::Aircraft>();
  aircraft->InitData(made ? piece.type : AircraftTypeEnum::BataFD, piece.rank);
  aircraft->AddLevels(piece.level);
}

Ref<Wingman> PlayerInit::MakeWingman(const Loadout::Piece<WingmanTypeEnum>& piece, TypePlaneShot side) {
  Template made = TemplateOf(listWingman, piece.type);
  if (!made) return {};
  auto wingman = InstantiatePreloaded(made, &wingmanMoveScript->object())->Get<Wingman>();
  wingman->object().SetLocalPosition({side == TypePlaneShot::LeftWingman ? -1.f : 1.f, 0});
  wingman->InitData(piece.type, piece.rank, side);
  wingman->AddPowerLevel(piece.level);
  return wingman;
}

void PlayerInit::MakeWing(const Loadout::Piece<WingTypeEnum>& piece) {
  Template made = TemplateOf(listWing, piece.type);
  if (!made) return;
  wing = InstantiatePreloaded(made, &aircraft->object())->Get<::Wing>();
  wing->InitData(piece.type, piece.rank, TypePlaneShot::Wing, this);
  wing->AddPowerLevel(piece.level);
}

// ---- bonuses and items carried into the level

void PlayerInit::InitCarryOnItemAircraft() {
  aircraft->ChangeMainWeaponPowerPercent(VipBonusValue::damePlaneRate);
  aircraft->ChangeMainWeaponSpeedPercent(mainWeaponSpeedPercentBonusAircraft);
  aircraft->ChangeSecondWeaponPowerPercent(secondWeaponPowerPercentBonusAircraft);
  aircraft->ChangeSecondWeaponSpeedPercent(secondWeaponSpeedPercentBonusAircraft);

  int skills = VipBonusValue::useSkillAirCraftBonus;
  int lives = 3;
  // One life-up and the premium pack give 3 + 1 + 2 = 6 lives. A match skips this block and keeps
  // 3, a backup ship has 1, and the tutorial overrides either with 999.
  if (!ModeRules::Now().isMatch) {
    if (usingAircraftBackup) {
      lives = 1;
    } else {
      lives += CacheGame::numLifeUpUse + (VuroCacheGame::IsAlreadyPurchasePremiumPack() ? 2 : 0);
      skills += CacheGame::numUsingSkill;
    }
    if (GameContext::inSceneTutorial()) lives = 999;
  }
  if (VuroCacheGame::IsAlreadyBuyRoyalPack()) ++skills;
  if (HomeInitData::isRoyalPackSubscribed()) {
    ++skills;
    ChangeCoinPercentBonus(0.3f);
  }
  aircraft->ChangeUsingSkillNumber(skills);
  SetLife(lives);
}

void PlayerInit::InitUseRuneClanWar() {
  if (GameContext::modeGamePlay != GameContext::ModeGamePlay::ClanWarBoss) return;
  const std::string& rune = CachePvp::runeClanWarUse;
  CachePvp::isUseRuneClanWar = rune == "dimension";  // read by the boss's hit boxes
  const ClanWarRuneConfig* config = CurrentClanWar().dictionaryClanWarRuneConfig(rune);
  if (!config) return;
  // The number serves in two ways: 15 is a share of 0.15 for the power runes, but a plain count of
  // lives or skill uses for the others. Wing effects are skipped on a craft without a wing.
  int value = config->value;
  float share = float(value) / 100;
  if (rune == "might") aircraft->ChangeMainWeaponPowerPercent(share);
  if (rune == "reality" && wing) wing->ChangeUsingSkillNumber(value);
  if (rune == "intelligent") {
    if (wing) wing->ChangePowerPercent(share);
    aircraft->ChangePowerGunActiveSkillPercent(share);
  }
  if (rune == "eternal") ChangeNumberLife(value);
  if (rune == "spirit") aircraft->ChangeUsingSkillNumber(value);
}

void PlayerInit::InitItemVip() {
  auto list = EffectList::Instance();
  if (!list || !list->itemPowerUp) return;
  for (int i = 0; i < VipBonusValue::itempPowerUpDrop; ++i) {
    Vec2 above{float(Random::Through(-3, 2)), 6};
    Pool::Named(Const::itemPoolName)->Take(list->itemPowerUp, {above})->Get<ItemController>()->SetMove();
  }
}

// ---- the partner of a match, drawn see-through so that the own craft stands out

void PlayerInit::InitPlayerPvP2v2() {
  MakeCraft(Loadout::Of(CachePvp::MyTeamate.data));
  // Written directly because SetLife would also put the partner's count on the top panel.
  life = 3;
  constexpr float kSprites = 0.66f, kParticles = 0.1f, kBirds = 0.5f;
  constexpr int kPartnerOrder = 10;  // below all bullets and the own craft
  for (auto& visual : object().GetAll<Visual>(true)) visual->order = kPartnerOrder;
  // Has to follow the loop above, which would otherwise set the body back to 10.
  aircraft->body->Get<Sprite>()->order = kPartnerOrder + 1;
  aircraft->body->HideCore();
  for (auto& sprite : object().GetAll<Sprite>(true)) sprite->SetColour(sprite->colour().WithAlpha(kSprites));
  for (auto& fire : object().GetAll<Particles>(true)) fire->colour.a = kParticles;
  for (auto& bird : object().GetAll<Wing2SmallBird>(true)) bird->Get<TweenAlpha>()->from = kBirds;
}

void PlayerInit::OnAddPowerUp(int32_t amount) {
  constexpr int kMost = 10;  // levels that one power-up can bring
  // The message can arrive before the first frame has built the ship, hence the test of aircraft.
  // An amount of 15 counts as 10.
  if (IsPartner() && aircraft) aircraft->AddLevels(std::min(amount, kMost));
}

// ---- later in the level

void PlayerInit::InitAircraftBackup(AircraftTypeEnum typeAircraftBackup) {
  if (wingmanMoveScript) wingmanMoveScript->wingmanReadyMove = false;
  // MakeAircraft overwrites the member, so the old ship is held here until its position and wing
  // have been passed on.
  Ref<::Aircraft> lost = aircraft;
  MakeAircraft(Loadout::Backup(typeAircraftBackup));
  aircraft->object().SetLocalPosition(lost->object().localPosition());
  // The wing is a child of the old ship and has to change parents before that ship is destroyed.
  if (wing) wing->object().SetParent(&aircraft->object(), false);
  lost->object().Destroy();
  // Gives a single life outside matches and the tutorial, provided usingAircraftBackup is already
  // set; this method doesn't set it.
  InitCarryOnItemAircraft();
  Get<PlayerController>()->SetAircraftTrans();
  if (auto panel = MainScene::Instance()->skillControllerScript) panel->InitButtonSkill();
  if (wingmanMoveScript) wingmanMoveScript->WingmanStartMove();
  if (leftWingman) leftWingman->ReloadData();
  if (rightWingman) rightWingman->ReloadData();
}

void PlayerInit::HideWingmen() {
  if (wingmanMoveScript) wingmanMoveScript->object().SetActive(false);
}

void PlayerInit::ChangeCoinPercentBonus(float amount) {
  if (!ModeRules::Now().isMatch) coinPercentBonus += amount;
}

// Counts in whole thousandths, since the product of floats is a little too high or low: 30 % of 100 would be 31.
int32_t PlayerInit::BonusOn(int32_t amount, float share, bool dropsFraction) {
  // 30 % of 101 is 101 * 300 = 30300 thousandths; adding 999 before the division gives 31,
  // dropping the fraction gives 30. The 64-bit product leaves room for large amounts.
  const int64_t thousandths = int64_t(amount) * std::lround(share * 1000);
  return int32_t((thousandths + (dropsFraction ? 0 : 999)) / 1000);
}

void PlayerInit::ChangeNumberLife(int amount) {
  // Losses pass in either case, gains only outside matches: in a match with 3 lives, -1 gives 2
  // while +1 leaves 3.
  if (amount < 1 || !ModeRules::Now().isMatch) InitLife(amount);
}

void PlayerInit::SetLife(int count) {
  life = count;
  if (auto panel = PanelUITop::Instance()) panel->SetTextLife(life);
}

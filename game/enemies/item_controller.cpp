#include "game/enemies/item_controller.h"

#include <unordered_map>

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/world/body.h"
#include "engine/world/collider.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_game.h"
#include "game/state/cache_remote_config.h"
#include "game/state/damage_bullet_item_config.h"

COMPONENT(ItemController)

namespace {

constexpr float kPullGain = 11;  // acceleration, in units a second squared

// What a kind of pick-up does when the ship takes it.
struct Grant {
  void (*sound)();
  Template EffectList::*effect;
  void (*give)(Aircraft& ship);
};

void CountCollected() { CacheGame::Count(GameContext::TypeItemAchievements::CollectItem); }

void PowerUp(Aircraft& ship) {
  ++GameContext::numItemPowerGet;
  int levels = GameContext::inSceneTutorial() ? 5 : CacheRemoteConfig::GetNumLevelAdd_When_GetPowerUp();
  ship.AddLevels(levels, true);
  CountCollected();
}

template <int worth>
void Coins(Aircraft&) {
  PanelUITop::Instance()->SetTextCoin(worth);
}

template <AircraftTypeEnum type>
void AircraftCard(Aircraft&) {
  PanelUITop::Instance()->SetUiAddAircraftCard(type);
}

template <WingTypeEnum type>
void WingCard(Aircraft&) {
  PanelUITop::Instance()->SetUiAddWingCard(type);
}

void Nothing(Aircraft&) {}

const std::unordered_map<std::string, Grant>& Grants() {
  using enum AircraftTypeEnum;
  using enum WingTypeEnum;
  using Damages = DamageBulletItemConfig;
  constexpr auto item = SoundManager::SoundPlayer_Item, coin = SoundManager::SoundGetCoinSmall;
  constexpr auto shine = &EffectList::playerTriggerItem, gold = &EffectList::playerTriggerCoin;
  constexpr Template EffectList::*plain = nullptr;
  // clang-format off
  static const std::unordered_map<std::string, Grant> grants = {
      {"Gem", {coin, &EffectList::playerTriggerGem, [](Aircraft&) { PanelUITop::Instance()->SetTextGem(1); }}},
      {"CoinDiamond", {nullptr, gold, Coins<5>}},
      {"CoinGold", {nullptr, gold, Coins<3>}},
      {"CoinSilver", {nullptr, plain, Coins<2>}},
      {"CoinCopper", {nullptr, plain, Coins<1>}},
      {"PowerUp", {item, &EffectList::playerTriggerPowerUp, PowerUp}},
      {"ActiveSkill", {item, shine, [](Aircraft& ship) { ship.ChangeUsingSkillNumber(1), CountCollected(); }}},
      {"Life", {item, shine, [](Aircraft& ship) {
         ship.object().GetInParents<PlayerInit>()->ChangeNumberLife(1);
         CountCollected();
       }}},
      {"SpeedShot", {item, shine, [](Aircraft&) { CountCollected(); }}},
      {"CardPlane1_BataFD", {item, shine, AircraftCard<BataFD>}},
      {"CardPlane2_SkyWraith", {item, shine, AircraftCard<SkyWraith>}},
      {"CardPlane3_FuryOfAres", {item, shine, AircraftCard<FuryOfAres>}},
      {"CardPlane6_MacBird", {item, shine, AircraftCard<MacBird>}},
      {"CardPlane7_TwilightX", {item, shine, AircraftCard<TwilightX>}},
      {"CardWing1OfJustice", {item, shine, WingCard<WingOfJustice>}},
      {"CardWing2OfRedemption", {item, shine, WingCard<WingOfRedemption>}},
      {"Energy", {item, shine, [](Aircraft&) { PanelUITop::Instance()->SetUiAddEnergy(); }}},
      {"ItemEvents", {item, shine, [](Aircraft&) { PanelUITop::Instance()->SetTextResourcesEvents(1); }}},
      {"EngineForcefulArtillery", {item, shine, Nothing}},
      {"EngineStrikerGun", {item, shine, Nothing}},
      {"EngineRadiantCore", {item, shine, Nothing}},
      {"EngineAdvancedCircuit", {item, shine, Nothing}},
      {"EngineImprovedEnegy", {item, shine, Nothing}},
      {"EngineExtendContainer", {item, shine, Nothing}},
      {"ItemBulletHeatMissile", {item, shine, [](Aircraft& ship) {
         ship.damageHeatMissile = Damages::damageHommingMissile;
         ship.ShotHeatMissileGun();
       }}},
      {"ItemBulletLaserBeam", {item, shine, [](Aircraft& ship) {
         ship.damageLaserBeam = Damages::damageLazerBeam;
         ship.ShotLaserBeam();
       }}},
      {"ItemBulletWaveCutter", {item, shine, [](Aircraft& ship) {
         ship.damageWaveCutter = Damages::damageWaveCutter;
         ship.ShotWaveCutterGun();
       }}},
      {"ItemBulletSuperArmor", {item, shine, [](Aircraft& ship) { ship.ActiveShieldSuperArmor(); }}},
      {"ItemBulletSuperBoom", {item, shine, [](Aircraft& ship) {
         ship.damageSuperBoom = Damages::damageSuperBomb;
         ship.SuperBoom();
       }}},
  };
  // clang-format on
  return grants;
}

}  // namespace

void ItemController::PlayerTriggerItem(Aircraft& ship) {
  DamageBulletItemConfig::LoadData();  // loads the values of the current world
  auto grant = Grants().find(typeItem);
  if (grant == Grants().end()) return;
  const auto& [sound, effect, give] = grant->second;
  if (sound) sound();
  if (effect) {
    // The effect follows the ship.
    if (auto shown = EffectList::Play(effect, position())) shown->SetParent(&ship.object());
  }
  give(ship);
}

void ItemController::SetMove() { Get<Body>()->velocity = {0, speed}; }

Routine ItemController::Throw(Vec2 place) {
  constexpr float kSeconds = 0.6f;
  co_await MoveTo(&object(), place, kSeconds).Ease(Ease::OutCubic).OwnedBy(this);
}

void ItemController::Despawn() {
  goToPlayer = false;
  Pool::Named(Const::itemPoolName)->GiveBack(&object());
}

void ItemController::OnContact(Collider& other) {
  if (other.tag() == "DeadZone") return Despawn();
  if (other.tag() != "GetItem_Zone" || typeItem_Coin != TypeItem::Coin || goToPlayer) return;
  playerIns = other.parent();
  goToPlayer = true;
}

void ItemController::OnFrame() {
  if (!goToPlayer || !playerIns || throw_.running()) return;
  const MainScene& level = *MainScene::Instance();
  if (level.revivalOffered) return;
  goToPlayerSpeed += kPullGain * Time::Delta();
  Vec2 way = playerIns->position() - position();
  float step = goToPlayerSpeed * Time::Delta() * (level.clockPlayer ? level.clockPlayer->scale() : 1);
  SetPosition(way.Length() <= step ? playerIns->position() : position() + way.Normalized() * step);
}

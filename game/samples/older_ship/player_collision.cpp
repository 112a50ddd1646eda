/*
 * Handles what the older ship touches and how a finger moves it. PlayerCollision sorts contacts by
 * tag: items go through a table of pick-ups to the guns, lives or coins, while enemies and their
 * bullets end in the controller's PlayerDie. PlayerMove turns pointer positions into ship
 * positions within the level's anchors. Both obey the flags of MainScene, which the controller
 * also sets while the ship flies in, respawns or is lost.
 */
#include <algorithm>
#include <unordered_map>

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "game/enemies/contact_table.h"
#include "game/enemies/item_controller.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/player/craft/get_data_shop_to_main.h"
#include "game/samples/older_ship/player_controller_old.h"
#include "game/state/cache_game.h"

COMPONENT(PlayerCollision)
COMPONENT(PlayerMove)

// ---- pick-ups

// What a pick-up does to the older ship. Items also sound and count as collected.
struct OlderPickUp {
  enum Kind { Coin, Item } kind;
  // A pointer to a member names the effect without needing an EffectList while the table is built.
  Template EffectList::*effect;
  void (*give)(PlayerCollision& ship);

  // The amount is a template argument because give is a plain function pointer and can carry no
  // value of its own.
  template <int worth>
  static void Coins(PlayerCollision&) {
    PanelUITop::Instance()->SetTextCoin(worth);
  }
  // Lends a gun for the loadout's time.
  template <void (PlayerShoot::*gun)(float)>
  static void Lend(PlayerCollision& ship) {
    ((*ship.playerShootIns).*gun)(GetDataShopToMain::Instance()->superWeaponDuration);
  }
  // The main gun takes over the loadout's quantity and speed once more after the count has risen.
  static void PowerUp(PlayerCollision& ship) {
    ++GameContext::numItemPowerGet;
    ship.playerShootIns->SetDataWeaponSystem();
  }
  static const std::unordered_map<std::string, OlderPickUp>& All();
};

// The keys are compared with an item's typeItem, so they must match it letter for letter.
const std::unordered_map<std::string, OlderPickUp>& OlderPickUp::All() {
  constexpr auto shine = &EffectList::playerTriggerItem, coin = &EffectList::playerTriggerCoin;
  // clang-format off
  static const std::unordered_map<std::string, OlderPickUp> all = {
      {"Gem",          {Coin, &EffectList::playerTriggerGem, [](PlayerCollision&) { SoundManager::SoundGetCoinSmall(); }}},
      {"CoinDiamond",  {Coin, &EffectList::playerTriggerDiamond, Coins<5>}},
      {"CoinGold",     {Coin, coin, Coins<3>}},
      {"CoinSilver",   {Coin, coin, Coins<2>}},
      {"CoinCopper",   {Coin, coin, Coins<1>}},
      {"PowerUp",      {Item, &EffectList::playerTriggerPowerUp, PowerUp}},
      {"TimeSphere",   {Item, shine, [](PlayerCollision&) {}}},
      {"HomingMissile", {Item, shine, Lend<&PlayerShoot::SetMissleGun>}},
      {"Lazer",        {Item, shine, Lend<&PlayerShoot::SetLazerGun>}},
      {"Life",         {Item, shine, [](PlayerCollision&) { PlayerControllerOld::ChangeLife(1); }}},
      {"SpeedShot",    {Item, shine, [](PlayerCollision& ship) { ship.playerShootIns->SetChangeSpeedShot(6); }}},
      {"WindSlash",    {Item, shine, Lend<&PlayerShoot::SetWindSlash>}},
  };
  // clang-format on
  return all;
}

void PlayerCollision::PlayerTriggerItem(const std::string& type) {
  auto found = OlderPickUp::All().find(type);
  // An unknown type ends here, without effect, sound or count.
  if (found == OlderPickUp::All().end()) return;
  const OlderPickUp& pickUp = found->second;
  // Play may give nothing back; the pick-up still takes effect then.
  if (auto shown = EffectList::Play(pickUp.effect, position())) shown->SetParent(&object());  // it follows the ship
  if (pickUp.kind == OlderPickUp::Item) {
    SoundManager::SoundPlayer_Item();
    CacheGame::Count(GameContext::TypeItemAchievements::CollectItem);
  }
  pickUp.give(*this);
}

// ---- contacts

void PlayerCollision::OnCreated() {
  playerShootIns = Get<PlayerShoot>();
  playerControllerIns = Get<PlayerControllerOld>();
}

// Items are handled before the level's state is checked, so they can be collected even while hits
// are ignored.
void PlayerCollision::OnContact(Collider& other) {
  static const Name deadly[] = {"Enemy",
                                "Boss1",
                                "Boss2",
                                "Boss3",
                                "Boss4",
                                "Boss5",
                                "LazeNhen",
                                "Hazzard",
                                "Boss2MissileExplosion",
                                "Boss4SpiderSilk",
                                "FXEnemy305_Bonangluong"};
  if (other.tag() == "Item") {
    auto item = other.Get<ItemController>();
    item->Despawn();
    return PlayerTriggerItem(item->typeItem);
  }
  const MainScene& level = *MainScene::Instance();
  // playerReloading is set during the flight in and after a death, so one collision cannot cost
  // several lives in a row.
  if (level.gameFinished || level.playerReloading || level.gameStopping || level.bossDead) return;
  if (other.tag() == "EnemyBullet") {
    EffectList::Play(&EffectList::playerDie, position());
    playerControllerIns->PlayerDie();
    // A bullet is used up by its hit, whereas the deadly things below stay as they are.
    GiveBackBullet(other);
  } else if (std::ranges::find(deadly, other.tag()) != std::end(deadly)) {
    playerControllerIns->PlayerDie();
  }
}

// ---- dragging

void PlayerMove::OnFirstFrame() {
  const MainScene& level = *MainScene::Instance();
  // The margins keep the ship inside the anchors: a left anchor at -3 gives a limit of -2.79. They
  // are read once, so anchors that move later are not followed.
  posMaxMoveLeft = level.posAnchorLeft->localPosition().x + 0.21f;
  posMaxMoveRight = level.posAnchorRight->localPosition().x - 0.21f;
  posMaxMoveTop = level.posAnchorTop->localPosition().y - 0.5f;
  posMaxMoveBottom = level.posAnchorBottom->localPosition().y + 0.5f;
}

bool PlayerMove::MayMove() {
  const MainScene& level = *MainScene::Instance();
  return !level.gameStopping && !level.playerStopMove;
}

Vec2 PlayerMove::PointerInWorld() { return Camera::MainView().ToWorld(Input::PointerPosition()); }

void PlayerMove::Press() {
  held_ = MayMove();
  if (!held_) return;
  // Both points start equal, so the first Drag sees only the way moved since the press. The offset
  // keeps the ship from jumping to the finger.
  curScreenPointStep1 = curScreenPointStep2 = PointerInWorld();
  offset = planeUse->position() - curScreenPointStep1;
}

// The offset is taken before the ship is clamped, so a way that was lost at an edge must be dragged back first.
void PlayerMove::Drag() {
  // While the ship is locked, Press clears held_, so the first Drag after unlocking measures a new
  // offset. Otherwise the ship would leap by the whole way the finger went in between.
  if (!held_ || !MayMove()) return Press();  // a finger that came down while the ship was locked takes it up now
  curScreenPointStep1 = PointerInWorld();
  // The speed adds to the finger's own movement: at 0.5, a finger that moves 2 units takes the
  // ship 3. At 0 the ship follows one to one.
  Vec2 extra = (curScreenPointStep1 - curScreenPointStep2) * CacheGame::GetSpeedPlayer();
  Vec2 place = curScreenPointStep1 + offset + extra;
  // The extra way is kept in the offset; without this the ship would fall back to the finger in
  // the next frame.
  offset = place - curScreenPointStep1;
  // std::clamp needs each lower limit to be no greater than its upper one, so the anchors must lie
  // further apart than the two margins.
  planeUse->SetPosition(
      {std::clamp(place.x, posMaxMoveLeft, posMaxMoveRight), std::clamp(place.y, posMaxMoveBottom, posMaxMoveTop)});
  curScreenPointStep2 = curScreenPointStep1;
}

void PlayerMove::Release() {
  if (MayMove()) offset = {};
}

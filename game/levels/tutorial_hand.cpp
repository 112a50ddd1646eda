/*
 * Runs the tutorial's hints as five routines that start together, each waiting for its own moment
 * in the game. They share the four hint objects: Show switches one on and the others off, so a
 * later hint replaces the current one. Finish ends it all once the game is finished.
 */
#include "game/levels/tutorial_hand.h"

#include "engine/object/scene.h"
#include "game/enemies/item_controller.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"

COMPONENT(TutorialHand)

static Aircraft& Ship() { return *AllPlayerManager::LocalPlayer()->Aircraft(); }

// The skill's button has a hand of its own.
static Ref<SceneObject> SkillHand() {
  return MainScene::Instance()->skillControllerScript->object().FindBelow("fxTutorial");
}

// Finds a pick-up that has fallen far enough to be fetched safely. Coins are skipped, because they fly to the ship.
static Ref<SceneObject> FindGift() {
  constexpr float kNear = 1;
  for (const Ref<SceneObject>& item : Scenes::FindAllWithTag("Item")) {
    Ref<ItemController> kind = item->Get<ItemController>();
    if (kind && kind->typeItem_Coin == ItemController::TypeItem::Item && item->position().y < kNear) return item;
  }
  return {};
}

void TutorialHand::OnFirstFrame() {
  Start(Fly());
  Start(Collect());
  Start(Dodge());
  Start(UseSkill());
  Start(Finish());
}

void TutorialHand::Show(Ref<SceneObject> hint) {
  // Exactly one hint stays on, so a routine need not know which one it replaces.
  for (const Ref<SceneObject>& each : {fly, collect, dodge, skill}) each->SetActive(each == hint);
}

Routine TutorialHand::Fly() {
  constexpr float kEnough = 3;
  co_await Until([] { return !Ship().aircraftIsStopMove; });
  Show(fly);
  Vec2 last = Ship().position();
  // Adds up the way flown frame by frame, not the distance from the start: 1.5 units right and 1.5
  // back make 3 and end the hint.
  for (float way = 0; way < kEnough; last = Ship().position()) {
    co_await NextFrame();
    way += (Ship().position() - last).Length();
  }
  fly->SetActive(false);
}

Routine TutorialHand::Collect() {
  Ref<SceneObject> gift;
  co_await Until([&gift] { return bool(gift = FindGift()); });
  Show(collect);
  // A pick-up switched off and on again between two frames looks active, but its count of
  // deactivations has changed, so the hand doesn't follow it to a new place.
  for (uint32_t life = gift->deactivations(); gift && gift->deactivations() == life;) {
    pointer->SetPosition(gift->position());
    co_await NextFrame();
  }
  collect->SetActive(false);
}

Routine TutorialHand::Dodge() {
  co_await Until([] { return bool(Scenes::FindWithTag("EnemyBullet")); });
  // The skill hint has precedence. The routine ends here, so the dodge hint doesn't come later
  // either.
  if (skill->active()) co_return;
  Show(dodge);
  co_await Seconds(4);
  dodge->SetActive(false);
}

Routine TutorialHand::UseSkill() {
  Ref<SceneObject> hand = SkillHand();
  co_await Until([hand] { return hand->active(); });
  Show(skill);
  co_await Until([hand] { return !hand->active(); });
  skill->SetActive(false);
}

Routine TutorialHand::Finish() {
  co_await Until([] { return MainScene::Instance()->gameFinished; });
  SkillHand()->SetActive(false);
  object().SetActive(false);
}

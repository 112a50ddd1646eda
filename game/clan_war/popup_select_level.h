#pragma once
#include "game/clan_war/war_widgets.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/hangar/select_device_handler.h"
#include "game/map/pre_level_item.h"

// The set-up of a fight in the clan war. The player checks the craft, takes items into a collection level or a rune to
// the boss, and asks the server for the fight.
class PopupSelectLevel : public Behaviour {
 public:
  void UseItem(int32_t index);  // the power-up, the skill, the life
  void UseRune(int32_t index);  // from 0, in the order of the record
  void ButtonStart();
  void ButtonBack();

  void OnEnabled() override;

 private:
  void ShowRunes();
  void ShowItems();
  void ShowShip();
  void OnGetInfo();
  std::string ChosenRune() const;
  void ShowNotifiClickUseItem(const std::string& text);
  Routine StartLevel();
  Routine StartBoss();
  static Routine EnterLevel(int32_t level, int32_t ship);
  static Routine EnterBoss(std::string scene, int32_t ship, std::string rune);
  static void Enter(GameContext::ModeGamePlay mode, const std::string& scene);

  WarDay day_;
  int32_t aircraft = 0;
  int32_t usedRune_ = -1;  // the rune's place; -1 for none
  DisposableCoroutine hideHint_;

  Ref<Label> title, labelNotifiClickItem, warning;
  Ref<ShipRow> ships;
  Ref<SelectDeviceHandler> loadout;
  Ref<SceneObject> panelCollection, panelWarDay, buttonStart;
  std::vector<Ref<PreLevelItemButton>> items;
  std::vector<Ref<SceneObject>> runes;

  FIELDS(title, labelNotifiClickItem, warning, ships, loadout, panelCollection, panelWarDay, buttonStart, items, runes)
  OPERATIONS(UseItem, UseRune, ButtonStart, ButtonBack)
};

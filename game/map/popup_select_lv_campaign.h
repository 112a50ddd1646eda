#pragma once
#include "game/events/panel_select_level_event.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/hangar/select_device_handler.h"
#include "game/map/panel_ex_level_require.h"
#include "game/map/pre_level_item.h"

// The pre-level popup, shown before a campaign level, an extra level, an endless run or an event level. The player
// checks the loadout, chooses items and starts the level. Whoever opens it first sets the game mode, the kind of
// campaign level and the current level.
//
// Its rows are the children of `rows`. Each mode shows some of them, and the frame takes their height.
class PopupSelectLvCampaign : public Behaviour {
 public:
  // Opens the popup for a level of the chosen difficulty.
  static void OpenFor(int32_t level, GameContext::LevelCampaignMode kind);

  void SetPopupOpen();
  // Spends the chosen items and loads the scene. Returns false, and does nothing, if a scene is already loading.
  static bool StartLevel(const std::string& scene);
  void ShowNotifiClickUseItem(const std::string& text);
  // Whether an event level was last played on the server's current day of the month.
  static bool IsTheSameDay();
  bool CanClose() const { return !panelSelectLevelEvent->IsWaitingForTicket(); }

  void Button_Play();
  void Button_Back();
  void ButtonUpgrade();
  void Button_UseItemPowerUp() { UseItem(0); }
  void Button_UseItemSkill() { UseItem(1); }
  void Button_UseItemLife() { UseItem(2); }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void SetNumStar();
  bool CheckExtraLevel();
  void ShowEndless();
  void ShowEvent();
  void StackRows();
  void showFx();
  void SetDataItemStart();
  void UseItem(size_t index);
  void HideItemHint();
  void PlayEndless();
  std::array<Ref<PreLevelItemButton>, 3> ItemButtons() const;

  Ref<Widget> frame;
  Ref<SceneObject> rows;
  Ref<Label> lNumLevel;
  Ref<SceneObject> panelCampaign, panelEndless, panelEvent, panelFirstRewardsLevel;
  Ref<UISprite> sStar1, sStar2, sStar3;
  Ref<Label> lGetStar1, lGetStar2, lGetStar3;
  Colour colorTextStarHide;
  Ref<Label> lNumCanPlayToday, lNumWaveReached;
  Ref<SelectDeviceHandler> panelSelectDeviceHandler;
  Ref<PanelExLevelRequire> panelExLevelRequire;
  Ref<PanelSelectLevelEvent> panelSelectLevelEvent;
  Ref<PreLevelItemButton> spriteBtnPowerUp, spriteBtnActiveSkill, spriteBtnLife;
  Ref<Label> labelNotifiClickItem;
  Ref<SceneObject> btnStartCampaign, btnStartEvent, btnLocked;
  Ref<SceneObject> fxTutorialStart, fxTutorialAircraft;
  DisposableCoroutine hideHint_;

  FIELDS(frame, rows, lNumLevel, panelCampaign, panelEndless, panelEvent, panelFirstRewardsLevel, sStar1, sStar2,
         sStar3, lGetStar1, lGetStar2, lGetStar3, colorTextStarHide, lNumCanPlayToday, lNumWaveReached,
         panelSelectDeviceHandler, panelExLevelRequire, spriteBtnPowerUp, spriteBtnActiveSkill, spriteBtnLife,
         labelNotifiClickItem, btnStartCampaign, btnStartEvent, btnLocked, panelSelectLevelEvent, fxTutorialStart,
         fxTutorialAircraft)
  OPERATIONS(Button_Play, Button_Back, ButtonUpgrade, Button_UseItemPowerUp, Button_UseItemSkill, Button_UseItemLife)
};

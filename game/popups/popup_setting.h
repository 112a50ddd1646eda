#pragma once
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/popups/back_key.h"
#include "game/state/saved_key.h"

// The settings: switches for sound, music and notifications, the side of the skill button, the ship's sensitivity, the
// language, and ways to the store and to gift codes. The pause popup holds them too. A layout may leave out any of the
// parts that are looked for here.
class PopupSetting : public Behaviour, public AnswersBack {
 public:
  // Refreshes the controls from the saved settings. Call it when opening the popup.
  void Change_When_OpenPopup();

  void SoundButton();
  void MusicButton();
  void buttonNotifycation();
  void Button_Change_Control();
  void Change_When_DragScrollBar();
  void SetScrollBar_SpeedPlayer();
  void SetupChinaVersion();

  void RateButton();
  void MoreGameButton();
  void GiftCodeButton();
  void BackButton();
  bool OnBack() override;

  void OnDisabled() override;

 private:
  void Switch(const SavedKey& key);
  void ShowSwitches();
  void ShowSensitivity();

  Ref<SceneObject> btn_sound, btn_music;  // their first child shows the state
  Ref<Slider> scrollbarValue;
  Ref<Label> lSensitivity;
  Ref<UISprite> backgroundNotify, backgroundColtrol;
  Ref<Label> lLeft, lRight;  // the labels on backgroundColtrol
  Ref<SceneObject> panelChina, panelGlobal, panelLanguages;

  FIELDS(btn_sound, btn_music, scrollbarValue, lSensitivity, backgroundNotify, backgroundColtrol, lLeft, lRight,
         panelChina, panelGlobal, panelLanguages)
  OPERATIONS(Change_When_OpenPopup, SoundButton, MusicButton, buttonNotifycation, Button_Change_Control,
             Change_When_DragScrollBar, SetScrollBar_SpeedPlayer, SetupChinaVersion, RateButton, MoreGameButton,
             GiftCodeButton, BackButton)
};

#pragma once
#include "game/frame/singleton.h"

class ButtonTopRightHome;

// The home screen, from which every other one is reached. At its start it begins a new day if one is due, and opens the
// popup that the player is returning to or hasn't seen yet. Its object comes after the UI root in the scene, so that
// those popups lie in front of the top panels.
class HomeScene : public Singleton<HomeScene> {
 public:
  // Shows or hides the offer wall's button, if the remote settings let this player have it.
  void WhenHasOfferWall(bool show);
  void SetActiveBtnLuckyWheel() {}  // an entry point for scenes, without effect

  void OnCreated() override;
  void OnFirstFrame() override;

 private:
  void CheckToShowButtonEvent();
  void ChangeDataByDate();
  Routine TellDailyGifts(std::string notifi);
  Routine LoadPicturesAhead();
  void AutoShowPoupStart();
  static void ReturnToOnlineScreen();
  static bool RetryEventLevel();
  static void WarnOfEventEnd();

  Ref<SceneObject> btnNormalExtra, btnExtraEvent;
  Ref<ButtonTopRightHome> btnOfferWallObj;
  float barIndent = 0;  // how far the currency bar moves aside for the player's button

  FIELDS(btnNormalExtra, btnExtraEvent, btnOfferWallObj, barIndent)
  OPERATIONS(WhenHasOfferWall, SetActiveBtnLuckyWheel)
};

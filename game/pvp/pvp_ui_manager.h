#pragma once
#include "game/frame/singleton.h"

class PopupFind2v2;
class PopupFindPvP;
class PopupMainPvP;
class PopupRoomPvP;

// The scene "PVPMain", in which players choose a stake and look for an opponent.
class PvPUIManager : public Singleton<PvPUIManager> {
 public:
  Ref<PopupMainPvP> popupMainPvP;
  Ref<PopupFindPvP> popupFindPvP;
  Ref<PopupRoomPvP> popupRoomPvP;
  Ref<PopupFind2v2> popupFind2v2;

  // Whether a match has been arranged before the scene opens.
  static bool OpensWithSearch();

  // These switch between the panels.
  void ShowSearch();
  void ShowMain();

  // Whether the player looks for a match, or has found one that is about to begin.
  bool IsSearching() const;
  // Ends the search while an invitation is being accepted, and begins it anew if nothing comes of that.
  void PauseSearch();
  void ResumeSearch();

  void OnCreated() override;
  void OnEnabled() override;
  void OnFirstFrame() override;

  FIELDS(popupMainPvP, popupFindPvP, popupFind2v2, popupRoomPvP)

 private:
  void OnLevelFinishedLoading();
  Routine HideBars();
  Routine ResumeWithoutAnswer();
  void PressBack();

  bool isPaused_ = false;
  RoutineHandle resuming_;
};

// The entry of a screen for matches together; the hub opens it where a scene has one.
class CoOpModeManager : public Singleton<CoOpModeManager> {
 public:
  Ref<SceneObject> coopPopupObj;
  FIELDS(coopPopupObj)
};

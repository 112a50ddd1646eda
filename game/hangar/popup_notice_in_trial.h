#pragma once
#include "engine/ui/label.h"
#include "game/hangar/craft_view.h"

// A try-out is a free flight with a locked craft at its best, in a level of its own. It starts in a hangar and ends
// there.
struct TryOut {
  static constexpr const char* kLevel = "LevelTryPlane";

  // Loads the level and notes the way back. The place matters for a wingman only.
  static void Start(CraftEntry craft, WingmanPosType place);
  // For the home screen and the map to call as they start. If the player is coming back from a try-out, it opens the
  // hangar on the tried ship or wingman (none for a wing) and returns true.
  static bool Return();
};

// Asks whether to take a craft on a try-out.
class PopupNoticeInTrial : public Behaviour {
 public:
  void ShowPopupNotice(CraftEntry offered, WingmanPosType place);

  void OnClickBtnConfirm();
  void OnClickBtnClose() { object().SetActive(false); }

 private:
  CraftEntry craft;
  WingmanPosType wingmanPosType = WingmanPosType::None;
  Ref<Label> lMessage;
  Ref<CraftView> craftView;

  FIELDS(lMessage, craftView)
  OPERATIONS(OnClickBtnConfirm, OnClickBtnClose)
};

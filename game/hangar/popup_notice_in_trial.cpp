/*
 * Sends the player on a try-out and brings them back to the hangar they left. The popup keeps the
 * craft and place until the player confirms, then TryOut::Start stores the tried craft, the mode
 * and the scene in shared state and loads the level. Return reads that state when the home screen
 * or the map starts, clears the note of the scene and lets a routine reopen the hangar.
 */
#include "game/hangar/popup_notice_in_trial.h"

#include "engine/object/scene.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/hangar_kind.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"

COMPONENT(PopupNoticeInTrial)

namespace {

using TriedFrom = GameContext::TypeOpenSceneFromTry;
using TriedKind = GameContext::TypeOpenPopupFromTry;

// Waits until the scene's own panels are up, so that the hangar opens in front of them.
Routine ReopenHangar(OpenSelectFromType caller) {
  co_await EndOfFrame();
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  // The true makes the hangar focus on the tried craft instead of the equipped one.
  if (GameContext::typeOpenPopupFromTry == TriedKind::Aircraft) popups->ShowSelectAircraftPopup(caller, true);
  if (GameContext::typeOpenPopupFromTry == TriedKind::Wingman)
    popups->ShowSelectWingmanPopup(WingmanPosType::None, caller, true);
}

}  // namespace

void TryOut::Start(CraftEntry craft, WingmanPosType place) {
  // Indexed by the craft's kind, so the order must match the Card constants for ship, wingman and
  // wing.
  constexpr TriedKind kKinds[] = {TriedKind::Aircraft, TriedKind::Wingman, TriedKind::Wing};
  HangarKind::Of(craft).setTried(craft.type());
  if (craft.kind() == Card::kWingman) {
    using Side = GameContext::TypeTryWingman;
    // The wingman is tried beside the ship the player has selected.
    CacheGame::SetSpaceShipUserTry(CacheGame::GetSpaceShipUserSelected());
    // Whatever is not the left place counts as the right one.
    GameContext::typeTryWingman = place == WingmanPosType::LeftWingman ? Side::Left : Side::Right;
  }
  GameContext::modeGamePlay = GameContext::ModeGamePlay::TryPlane;
  GameContext::typeOpenPopupFromTry = kKinds[craft.kind()];
  if (Scenes::ActiveName() == "SelectLevel") GameContext::typeOpenSceneFromTry = TriedFrom::SelectLevel;
  if (Scenes::ActiveName() == "Home") {
    // The tournament is a popup within the home scene, so the scene's name can't tell the two
    // apart.
    bool tournament = PopupManager::Instance()->IsTournamentPopupActive();
    GameContext::typeOpenSceneFromTry = tournament ? TriedFrom::Tournament : TriedFrom::Home;
  }
  LoadingSceneManager::Instance()->LoadSceneMainUI(kLevel);
}

bool TryOut::Return() {
  TriedFrom from = GameContext::typeOpenSceneFromTry;
  bool onMap = Scenes::ActiveName() == "SelectLevel";
  // The scene must fit the note. A try-out begun on the map is not taken up by the home screen,
  // and the note then stays for the map to find.
  if (from == TriedFrom::NotShow || onMap != (from == TriedFrom::SelectLevel)) return false;
  // Cleared at once, or the hangar would open again the next time this scene starts.
  GameContext::typeOpenSceneFromTry = TriedFrom::NotShow;
  if (onMap) GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;

  using enum OpenSelectFromType;
  OpenSelectFromType caller = onMap ? FromSelectLevel : from == TriedFrom::Tournament ? FromTournament : FromHome;
  // TryOut has no object to run a routine on, so the popup manager runs it.
  PopupManagerPelar::Instance()->Start(ReopenHangar(caller));
  return true;
}

void PopupManagerPelar::ShowNoticeInTrialPopup(const CraftEntry& craft, WingmanPosType place) {
  Prepare<PopupNoticeInTrial>("POPUP_NOTICE_IN_TRIAL")->ShowPopupNotice(craft, place);
}

void PopupManagerPelar::ShowNoticeInTrialAircraftPopup(AircraftTypeEnum type) {
  ShowNoticeInTrialPopup(type, WingmanPosType::None);
}

void PopupManagerPelar::ShowNoticeInTrialWingPopup(WingTypeEnum type) {
  ShowNoticeInTrialPopup(type, WingmanPosType::None);
}

void PopupManagerPelar::ShowNoticeInTrialWingmanPopup(WingmanTypeEnum type, WingmanPosType place) {
  ShowNoticeInTrialPopup(type, place);
}

void PopupNoticeInTrial::ShowPopupNotice(CraftEntry offered, WingmanPosType place) {
  craft = offered;
  wingmanPosType = place;
  lMessage->SetText(Filled(ScriptLocalization::msg_notice_in_trial(), "name", craft.Name()));
  craftView->Show(craft, Rank::SSS);  // as it is lent
  object().SetActive(true);
}

void PopupNoticeInTrial::OnClickBtnConfirm() {
  if (craft.kind() != Card::kWingman) SoundManager::PlayClickButton();
  TryOut::Start(craft, wingmanPosType);
}

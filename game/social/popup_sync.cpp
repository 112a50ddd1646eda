#include "game/social/popup_sync.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupSync)

namespace {

void ShowAccount(PlayerCard& card, Mp::Pvp::Player player) {
  const std::string kUnknown(16, '?');
  if (player.name.empty()) player.name = kUnknown;
  if (player.code.empty()) player.code = kUnknown;
  card.Show(player);
  card.Get<ProfileCard>()->Show(player, ProfileCard::SnapshotOf(player));
}

}  // namespace

void PopupManager::ShowSyncPopup(const Mp::Pvp::Player& player, const std::string& token) {
  Open<PopupSync>("sync")->SetData(player, token);
}

void PopupSync::SetData(const Mp::Pvp::Player& player, const std::string& token) {
  data = {.token = token, .player = player, .fromGameCenter = true};
  ShowAccount(*current, CachePvp::MyInfo());
  ShowAccount(*old, player);
  Compare(true);
}

void PopupSync::Compare(bool on) {
  popupSync->SetActive(on);
  popupSyncConfirm->SetActive(!on);
}

void PopupSync::ButtonYes() { Confirm(kTakeServer, data.player, ScriptLocalization::title_pvp_old_account()); }
void PopupSync::ButtonNo() {
  Confirm(kKeepCurrent, CachePvp::MyInfo(), ScriptLocalization::title_pvp_current_account());
}

void PopupSync::Confirm(TypeSync choice, const Mp::Pvp::Player& player, const std::string& title) {
  SoundManager::PlayClickButton();
  typeSync = choice;
  Compare(false);
  lTextStatusAccount->SetText(title);
  ShowAccount(*confirmed, player);
}

void PopupSync::ButtonNoConfirm() {
  SoundManager::PlayClickButton();
  Compare(true);
}

// Without the server the other account can't be confirmed, and the game on this device would be lost for nothing.
void PopupSync::ButtonYesConfirm() {
  SoundManager::PlayClickButton();
  if (typeSync == kTakeServer && !Gates::Online()) return;
  using namespace EventName::SyncData;
  Messages::Send(typeSync == kTakeServer ? SyncFromServerToClient : SyncFromClientToServer, data);
  PopupManager::Instance()->HideSyncPopup();
}

#include "game/clans/member_cards.h"

#include "game/popups/popup_manager.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(ItemFindMemberClan)
COMPONENT(ItemConfirmClan)

void ItemFindMemberClan::SetData(const Mp::Pvp::Player& found) {
  player_ = found;
  Get<PlayerCard>()->Show(found);
}

void ItemFindMemberClan::OnClick() {
  if (player_) PopupManager::Instance()->ShowProfilePopupOnTop(*player_);
}

void ItemConfirmClan::OnEnabled() {
  if (CachePvp::memberPlayer) Get<PlayerCard>()->Show(*CachePvp::memberPlayer);
}

void ItemConfirmClan::OnClick() {
  if (CachePvp::memberPlayer) PopupManager::Instance()->ShowProfilePopup(*CachePvp::memberPlayer);
}

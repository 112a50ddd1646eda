/*
 * Asks for the state of the royal pack at each log-in and stores it as a flag. The listener is set
 * up before the first request goes out, so that no answer is missed.
 */
#include "game/shop/vip/sc_home_manager.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/net/shop_messages.h"
#include "game/popups/ask.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(SCHomeManager)

void SCHomeManager::OnFirstFrame() {
  Messages::Listen(EventName::RoyaltyPack::GetRoyaltyPackInfo, this, &SCHomeManager::OnGetRoyaltyPackInfo);
  Start(AskAtEachLogin());
}

Routine SCHomeManager::AskAtEachLogin() {
  for (;; co_await NextLogin()) CSGetRoyaltyPackInfo{.type = CSGetRoyaltyPackInfo::HOME_SCREEN}.Send();
}

void SCHomeManager::OnGetRoyaltyPackInfo(const SCGetRoyaltyPackInfo& reply) {
  if (reply.type != CSGetRoyaltyPackInfo::HOME_SCREEN || reply.status != reply.SUCCESS) return;
  // A successful answer without data clears the flag; a failed one has returned above and leaves
  // it alone.
  VuroCacheGame::SetAlreadyBuyRoyalPack(reply.data && reply.data->status == RoyaltyPackData::ACTIVE);
}

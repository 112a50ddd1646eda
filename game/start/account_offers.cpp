// The server's replies to the question whether it has an account for this device or this user of a social network. What
// becomes of one depends on the scene that is showing.

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/debug_console.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/login_messages.h"
#include "game/popups/popup_manager.h"
#include "game/social/account_link.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCValidateDeviceId)
BIND_MESSAGE(SCValidateFacebookId)
BIND_MESSAGE(SCValidateAppCenterId)

namespace {

void OfferDeviceAccount(const DataSync& offer) {
  using namespace EventName::SyncData;
  const std::string& scene = Scenes::ActiveName();
  bool sceneListens = scene == "InitScene" || scene == "Home" || scene == "SelectLevel";
  bool isFreshSave = !PopupManager::Instance()->isTest && CacheGame::GetMaxLevel("Normal") < 2;
  if (isFreshSave)
    return sceneListens ? Messages::Send(SyncFromServerToClient, offer) : void(Login::TakeAccount(offer));

  CachePvp::timeSinceStartUp = int64_t(Time::Real() * 1000);
  CachePvp::needSync = !sceneListens;
  if (sceneListens)
    Messages::Send(SyncFromServerToClient, offer);
  else
    Log::Info("CachePvp.needSync : True");
  Messages::Send(StopCoroutineWait);
}

}  // namespace

void SCValidateDeviceId::OnData() {
  if (Login::HasPassed(GetEvent()) || Login::Repeats(*this)) return;
  if (status != SUCCESS) player.reset();
  bool isSavedAccount = player && !CachePvp::Code().empty() && CachePvp::Code() == player->code;
  if (!player || (!isSavedAccount && !player->HasProgress())) {
    Login::GetToken();
    return Messages::Send(EventName::SyncData::NoSync);
  }
  if (player->debug) DebugConsole::Open();
  Log::Info("CachePvp.Code : " + CachePvp::Code() + " - player.code : " + player->code);
  if (!isSavedAccount) return OfferDeviceAccount({token, *player});

  // It is the saved account, so only its token can have been lost.
  if (token.empty() || !CachePvp::Token().empty()) return;
  CachePvp::Token(token);
  Login::ValidateToken(token);
  Messages::Send(EventName::SyncData::NoSync);
}

void SCValidateFacebookId::OnData() {
  if (status != SUCCESS) return;  // game/social/account_link.cpp asks again
  if (player) {
    if (player->debug) DebugConsole::Open();
    if (Scenes::ActiveName() != "Home") {  // only Home takes an account over
      if (CachePvp::FacebookId().empty()) AccountLink::TellFacebookFailure();
      return;
    }
    if (CachePvp::FacebookId().empty())
      return Messages::Send(EventName::SyncData::SyncFromServerToClient, DataSync{.player = *player});
  }
  Login::ConnectFacebook(kKeepDeviceData);
}

void SCValidateAppCenterId::OnData() {
  if (status != SUCCESS) return;  // game/social/account_link.cpp asks again
  if (player) {
    if (player->debug) DebugConsole::Open();
    if (Scenes::ActiveName() != "Home") return;
    if (CachePvp::GamecenterId().empty()) return PopupManager::Instance()->ShowSyncPopup(*player, "");
  }
  Login::ConnectGameCenter(kKeepDeviceData);
}

#include "game/net/login.h"

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/frame/numbers.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/connect_manager.h"
#include "game/net/event_name.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/state/paid_records.h"
#include "game/state/save_together.h"
#include "game/state/social_manager.h"

// The replies that offer an account to a scene are in game/start/account_offers.cpp.
COMPONENT(AccountCheck)
BIND_MESSAGE(SCSessionInfo)
BIND_MESSAGE(SCValidateToken)
BIND_MESSAGE(SCGetToken)
BIND_MESSAGE(SCUpdateDeviceId)
BIND_MESSAGE(SCUpdatePlayer)
BIND_MESSAGE(SCFacebookConnect)
BIND_MESSAGE(SCAppCenterConnect)

namespace {

// A device whose owner has limited tracking reports no identifier, or one of zeros that it shares with all the others.
bool IsDeviceId(const std::string& id) { return id.find_first_not_of("0-") != id.npos; }

// Calls back with the saved device id, or with the advertising identifier once that has arrived and been saved. Where
// there is neither, the id is empty.
void WithDeviceId(std::function<void(const std::string& id)> then) {
  if (IsDeviceId(CachePvp::deviceId())) return then(CachePvp::deviceId());
  bool supported = Device::AskForIdentifier([then](const std::string& id) {
    CachePvp::deviceId(IsDeviceId(id) ? id : "");
    then(CachePvp::deviceId());
  });
  Log::Info(std::string("is support RequestAdvertisingIdentifierAsync : ") + (supported ? "True" : "False"));
  if (!supported) then("");
}

void AskForNewAccount() {
  Login::GetToken();
  Messages::Send(EventName::SyncData::NoSync);
}

void GoOnline() {
  CachePvp::isConnectServer = true;
  ++Login::count;
  CachePvp::MyCode = ParseNumber<int32_t>(CachePvp::Code()).value_or(CachePvp::MyCode);
  ConnectManager::HandShake();  // with the code of this account, not of the former one
}

void ForgetFacebook() {
  CachePvp::FacebookId("");
  CachePvp::Name("");
  CachePvp::facebookUser.reset();
  if (SocialManager::FBIsLoggedIn()) SocialManager::FBLogOut();
}

void SendFirstReports() {
  NetManager::Instance().PushQueue();
  PvpUtil::SendUpdatePlayer("SCValidateToken");
  CSClientInfo{.pvpVersion = CachePvp::PvpVersion(), .fcmToken = CachePvp::FcmToken()}.Send();
}

void ReportIfAtHome() {
  if (Scenes::ActiveName() == "Home") Login::ReportHome();
}

void FinishLogin() {
  Messages::Send(EventName::LoadProfile::LoadedProfile);
  WithDeviceId([](const std::string& id) {
    if (!id.empty()) CSUpdateDeviceId{.deviceId = id}.Send();
  });
}

// The saved game belongs to this account from now on, with all that was bought in it.
void KeepSaveAs(const std::string& code) {
  SaveTogether([&] {
    Login::UseAccount(code);
    PaidRecords::ForgetGrantsWithoutAccount();
  });
}

// Anything shorter is no player code.
void StoreCodeOf(const Mp::Pvp::Player& player) {
  if (player.code.size() > 2) CachePvp::Code().empty() ? KeepSaveAs(player.code) : Login::UseAccount(player.code);
}

void StoreLinkedAccount(const Mp::Pvp::Player& player, const std::string& token) {
  StoreCodeOf(player);
  if (!token.empty()) CachePvp::Token(token);
  CachePvp::Name(player.name);
  CachePvp::GamecenterId(player.appCenterId);
  Login::StoreRecords(player);
}

void AnnounceLink() {
  Messages::Send(EventName::LoginFacebook::LoggedFacebook);
  SocialManager::SetFriendsFacebookToServer();
}

}  // namespace

void Login::UseAccount(const std::string& code) {
  const std::string former = CachePvp::Code();
  CachePvp::Code(code);
  if (former.empty() || former == code) return;
  AccountMemory::Forget();
  AfterSaving([] { OnAccountReplaced(); });
}

void Login::ValidateToken(const std::string& token) {
  CSValidateToken{
      .token = token, .code = CachePvp::Code(), .deviceId = CachePvp::deviceId(), .facebookId = CachePvp::FacebookId()}
      .Send();
}

void Login::CheckDevice() {
  WithDeviceId(
      [](const std::string& id) { id.empty() ? AskForNewAccount() : CSValidateDeviceId{.deviceId = id}.Send(); });
}

void Login::GetToken() { CSGetToken{.deviceId = CachePvp::deviceId(), .facebookId = CachePvp::FacebookId()}.Send(); }

bool Login::TakeAccount(const DataSync& offer) {
  if (!CachePvp::SetPlayerData(offer.player, offer.token)) return false;
  if (!offer.token.empty()) ValidateToken(offer.token);
  offer.fromGameCenter ? ConnectGameCenter(kTakeServerData) : ConnectFacebook(kTakeServerData);
  return true;
}

void Login::ConnectGameCenter(int32_t dataSyncType) {
  auto user = SocialManager::LocalUser();
  CSAppCenterConnect{.dataSyncType = dataSyncType, .appCenterId = user.id, .name = user.userName}.Send();
}

void Login::ConnectFacebook(int32_t dataSyncType) {
  if (!CachePvp::facebookUser) return;
  CSFacebookConnect{.dataSyncType = dataSyncType,
                    .facebookToken = SocialManager::FBGetUserToken(),
                    .facebookId = CachePvp::facebookUser->id,
                    .name = CachePvp::facebookUser->name}
      .Send();
}

void Login::StoreRecords(const Mp::Pvp::Player& player) {
  CachePvp::PlayerLevel = player.playerLevel.value_or(Mp::Pvp::PlayerLevel());
  CachePvp::MegaPlayerLevel = player.megaPlayerLevel.value_or(Mp::Pvp::PlayerLevel());
  CachePvp::FriendshipStats = player.friendshipStats.value_or(FriendshipStats());
  CachePvp::PlayerClan = player.playerClan.value_or(PlayerClan());
  if (player.friendshipStats) CachePvp::CountFriendsVuro(player.friendshipStats->numFriendFb);
  if (player.pvp2vs2PlayerLevel) CachePvp::PlayerLevel2vs2 = *player.pvp2vs2PlayerLevel;
  if (player.pvP2vs2SeasonData) CachePvp::PvP2vs2SeasonData = *player.pvP2vs2SeasonData;
}

void Login::ReportHome() {
  if (!CachePvp::isConnectServer) return;
  if (!std::exchange(CachePvp::isHomeOK, true)) CSHomeOK().Send();
  if (std::exchange(CachePvp::isSendLoadingTime, true)) return;
  CSLoadingTime{.timeSinceStartUp = CachePvp::timeSinceStartUp,
                .deviceId = CachePvp::deviceId(),
                .deviceName = Device::Model(),
                .platform = kPlatform,
                .code = CachePvp::Code(),
                .packageName = Program::Mine().identifier}
      .Send();
}

void AccountCheck::OnCreated() {
  using namespace EventName::SyncData;
  Messages::Listen(SyncFromServerToClient, this, [](const DataSync& offer) { Login::TakeAccount(offer); });
  Messages::Listen(SyncFromClientToServer, this, [] { Login::ConnectFacebook(kKeepDeviceData); });
  if (std::exchange(CachePvp::needSync, false)) Login::CheckDevice();
}

void SCSessionInfo::OnData() {
  Log::Info("SCSessionInfo");
  CachePvp::timeFromServer(localTimeString);
  if (state != NOT_LOGGED_IN) {
    GoOnline();
    NetManager::Instance().PushQueue();
    return PvpUtil::SendUpdatePlayer("SessionInfo");
  }
  std::string token = CachePvp::Token();
  if (token.empty() || CachePvp::Code().empty()) return Login::CheckDevice();
  Login::ValidateToken(token);
  Messages::Send(EventName::SyncData::NoSync);
}

void SCValidateToken::OnData() {
  Log::Info("SCValidateToken: status = " + std::to_string(status));
  if (status == TOKEN_INVALID) return AskForNewAccount();
  if (status != SUCCESS) return;
  GoOnline();
  ReportIfAtHome();
  if (!facebookConnected && !CachePvp::FacebookId().empty()) ForgetFacebook();
  SendFirstReports();
  Log::Info(std::string("pushFriends : ") + (pushFriends ? "True" : "False"));
  if (facebookConnected && pushFriends)
    SocialManager::FBIsLoggedIn() ? SocialManager::SetFriendsFacebookToServer() : SocialManager::FBLogIn();
  FinishLogin();
}

void SCGetToken::OnData() {
  if (status == SUCCESS) {
    if (!code.empty()) KeepSaveAs(code);
    if (!token.empty()) CachePvp::Token(token);
    ForgetFacebook();
    GoOnline();
    SendFirstReports();
    ReportIfAtHome();
  }
  FinishLogin();
}

void SCUpdateDeviceId::OnData() {
  if (status == SUCCESS) CachePvp::IsSentValidateId(1);
}

void SCUpdatePlayer::OnData() {
  if (!player) return;
  Log::Info(ToString());
  CachePvp::Medal(player->medal);
  CachePvp::Win(player->win);
  CachePvp::Lose(player->lose);
  CachePvp::Country(player->country);
  StoreCodeOf(*player);
  Login::StoreRecords(*player);
  CachePvp::TypeMemberClan = player->playerClan ? player->playerClan->type : CachePvp::HAS_NO_CLAN;
  Log::Info("COUNTRY: " + player->country);
  Messages::Send(EventName::ChangeProperties::UpdatePlayerInfo);
}

void SCFacebookConnect::OnData() {
  if (!player) return;
  Log::Info("SCFacebookConnect");
  StoreLinkedAccount(*player, token);
  CachePvp::FacebookId(player->facebookId);
  if (const auto& user = CachePvp::facebookUser)
    CacheAvatarManager::Instance()->DownloadImageFormUrl(user->picture.data.url, user->id);
  AnnounceLink();
}

void SCAppCenterConnect::OnData() {
  if (!player) return;
  Log::Info("SCAppCenterConnect");
  StoreLinkedAccount(*player, token);
  AnnounceLink();
}

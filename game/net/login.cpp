#include "game/net/login.h"

#include <set>

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/numbers.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/client_config.h"
#include "game/net/connect_manager.h"
#include "game/net/event_name.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/net/zq_net_main.h"
#include "game/state/event_dates.h"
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

// Whose the connection is: nobody's until a log-in has completed on it, then the account's. Once the game and the
// server have different accounts, it is another account's until the next log-in has completed.
// A lost line leaves it as it is: the server may resume the session on the next one. If the player has taken another
// account meanwhile, its progress must not overwrite that of the session's account.
enum class ConnectionOf { Nobody, Account, AnotherAccount };
ConnectionOf connectionOf = ConnectionOf::Nobody;
// The accounts that the game has left on this connection. Replies about them may still be on their way.
std::set<std::string> formerCodes;
// The event of a link that is to bring the server's data, until it is answered. The server may have changed to the
// account of that user by then.
std::string takingLink;

// The request without whose answer the log-in can't go on.
struct LoginStep {
  static inline std::string event;
  static inline RoutineHandle repeated;
  static inline bool isRefused = false;
  static inline int32_t refusals = 0;
  STATICS(event, repeated, isRefused, refusals)

  static void Begin(const std::string& request, std::function<void()> send) {
    repeated.Stop();
    event = request;
    refusals = 0;
    repeated = ZQNetMain::Instance()->Start(SendUntilAnswered(std::move(send)));
  }
  static bool Is(const std::string& request) { return repeated.running() && event == request; }
  static void SendAgain() {
    isRefused = true;
    ++refusals;
  }

 private:
  // A server that goes on refusing is asked less often.
  static Routine SendUntilAnswered(std::function<void()> send) {
    constexpr double kPatience = 15, kLongPause = 30;
    for (;;) {
      isRefused = false;
      send();
      co_await Until([due = Time::Real() + kPatience] { return isRefused || Time::Real() >= due; });
      co_await RealSeconds(refusals > Login::kRepetitions ? kLongPause : Login::kPauseAfterRefusal);
    }
  }
};
STATICS(connectionOf, formerCodes, takingLink)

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

// Takes the first step that is possible.
void BeginLogin() {
  std::string token = CachePvp::Token();
  if (token.empty() || CachePvp::Code().empty()) return Login::CheckDevice();
  Login::ValidateToken(token);
  Messages::Send(EventName::SyncData::NoSync);
}

// Returns false if the log-in had completed already: a request that was repeated may be answered twice. That isn't
// counted, or screens would take what they wait for as lost.
bool GoOnline() {
  LoginStep::repeated.Stop();
  if (CachePvp::isConnectServer) return false;
  connectionOf = ConnectionOf::Account;
  CachePvp::isConnectServer = true;
  ++Login::count;
  CachePvp::MyCode = ParseNumber<int32_t>(CachePvp::Code()).value_or(CachePvp::MyCode);
  ConnectManager::HandShake();  // with the code of this account, not of the former one
  return true;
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
  const std::string former = CachePvp::Code();
  if (code == former) return;
  SaveTogether([&] {
    PaidRecords::HandMembershipTo(code);
    PaidRecords::ForgetGrantsWithoutAccount();
    if (!former.empty()) Login::LeaveAccount();
    CachePvp::Code(code);
  });
  if (!former.empty()) Login::OnAccountReplaced();
}

// Anything shorter is no player code.
void StoreCodeOf(const Mp::Pvp::Player& player) {
  if (player.code.size() > 2) KeepSaveAs(player.code);
}

// Whether a reply's record is that of the account. The server can name another one, but not in a refusal, not one
// that the game has left, and not while the game waits for the one that it has changed to.
bool IsMine(const SCMessage& reply, const std::optional<Mp::Pvp::Player>& player) {
  if (!player) return false;
  if (player->code == CachePvp::Code()) return true;
  return reply.status == SCMessage::SUCCESS && connectionOf != ConnectionOf::AnotherAccount &&
         !formerCodes.contains(player->code);
}

// The reply has named the account. So the connection is logged in to it already.
void GoOnAsNamed() {
  if (CachePvp::isConnectServer) return;
  GoOnline();
  ReportIfAtHome();
  SendFirstReports();
  FinishLogin();
}

// Whether the link to a social network exists now. Where it was to lead into another account, it is tried again before
// the game looks for another way to log in.
template <class Reply>
bool AcceptLink(const Reply& reply) {
  const bool takes = takingLink == Reply::GetEvent() && connectionOf != ConnectionOf::AnotherAccount;
  if (takingLink == Reply::GetEvent()) takingLink.clear();
  if (reply.status == SCMessage::SUCCESS && reply.player && (takes || IsMine(reply, reply.player))) {
    // The user may have an account that isn't the one on this device. Its progress comes with it.
    const bool isOther = takes && reply.player->code != CachePvp::Code() && reply.player->HasProgress();
    if (!isOther || CachePvp::SetPlayerData(*reply.player, reply.token)) return true;
    // The device's progress must not overwrite what this version can't read, so the game stays with its own account.
    CachePvp::isConnectServer = false;
    connectionOf = ConnectionOf::AnotherAccount;
    BeginLogin();
    return false;
  }
  if (reply.status != SCMessage::SUCCESS) Login::OnLinkRefused(reply);
  if (LoginStep::Is(Reply::GetEvent()) && !Login::Repeats(reply)) BeginLogin();
  return false;
}

void StoreLinkedAccount(const Mp::Pvp::Player& player, const std::string& token) {
  StoreCodeOf(player);
  if (!token.empty()) CachePvp::Token(token);
  CachePvp::Name(player.name);
  CachePvp::GamecenterId(player.appCenterId);
  Login::StoreRecords(player);
  GoOnAsNamed();
}

void AnnounceLink() {
  Messages::Send(EventName::LoginFacebook::LoggedFacebook);
  SocialManager::SetFriendsFacebookToServer();
}

}  // namespace

void Login::LeaveAccount() {
  if (const std::string code = CachePvp::Code(); !code.empty()) formerCodes.insert(code);
  AccountMemory::Forget();
  CachePvp::isConnectServer = false;
  if (connectionOf == ConnectionOf::Account) connectionOf = ConnectionOf::AnotherAccount;
}

bool Login::IsOutdated(const std::string& event) {
  // The operator's settings come with a log-in, maybe before its reply, and are the same for all accounts.
  static const std::set<std::string> kSteps = {
      SCClientConfig::GetEvent(),    SCVersionConfig::GetEvent(),    SCSessionInfo::GetEvent(),
      SCValidateToken::GetEvent(),   SCValidateDeviceId::GetEvent(), SCGetToken::GetEvent(),
      SCFacebookConnect::GetEvent(), SCAppCenterConnect::GetEvent(), SCUpdatePlayer::GetEvent()};
  return connectionOf == ConnectionOf::AnotherAccount && !kSteps.contains(event);
}

bool Login::HasPassed(const std::string& event) { return LoginStep::repeated.running() && !LoginStep::Is(event); }

bool Login::Repeats(const SCMessage& reply) {
  bool repeats =
      reply.status != SCMessage::SUCCESS && LoginStep::repeated.running() && LoginStep::refusals < kRepetitions;
  repeats ? LoginStep::SendAgain() : LoginStep::repeated.Stop();
  return repeats;
}

void Login::ValidateToken(const std::string& token) {
  LoginStep::Begin(CSValidateToken::GetEvent(), [token] {
    CSValidateToken{.token = token,
                    .code = CachePvp::Code(),
                    .deviceId = CachePvp::deviceId(),
                    .facebookId = CachePvp::FacebookId()}
        .Send();
  });
}

void Login::CheckDevice() {
  WithDeviceId([](const std::string& id) {
    if (id.empty()) return AskForNewAccount();
    LoginStep::Begin(CSValidateDeviceId::GetEvent(), [id] { CSValidateDeviceId{.deviceId = id}.Send(); });
  });
}

void Login::GetToken() {
  LoginStep::Begin(CSGetToken::GetEvent(),
                   [] { CSGetToken{.deviceId = CachePvp::deviceId(), .facebookId = CachePvp::FacebookId()}.Send(); });
}

bool Login::TakeAccount(const DataSync& offer) {
  if (!CachePvp::SetPlayerData(offer.player, offer.token)) return false;
  auto link = [connect = offer.fromGameCenter ? ConnectGameCenter : ConnectFacebook] { connect(kTakeServerData); };
  if (!offer.token.empty()) {
    ValidateToken(offer.token);
    link();
  } else if (offer.fromGameCenter || CachePvp::facebookUser) {
    LoginStep::Begin(offer.fromGameCenter ? CSAppCenterConnect::GetEvent() : CSFacebookConnect::GetEvent(), link);
  } else {
    BeginLogin();
  }
  return true;
}

void Login::ConnectGameCenter(int32_t dataSyncType) {
  if (dataSyncType == kTakeServerData) takingLink = CSAppCenterConnect::GetEvent();
  auto user = SocialManager::LocalUser();
  CSAppCenterConnect{.dataSyncType = dataSyncType, .appCenterId = user.id, .name = user.userName}.Send();
}

void Login::ConnectFacebook(int32_t dataSyncType) {
  if (!CachePvp::facebookUser) return;
  if (dataSyncType == kTakeServerData) takingLink = CSFacebookConnect::GetEvent();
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
  EventDates::SetLag(std::max(Interval(), CachePvp::dateTime() - Calendar::Now()));
  // Nothing more is said about the accounts that the game has left.
  formerCodes.clear();
  const bool hasLostLink = !std::exchange(takingLink, "").empty();
  if (state == NOT_LOGGED_IN) {
    CachePvp::isConnectServer = false;
    connectionOf = ConnectionOf::Nobody;
    return BeginLogin();
  }
  // The server may resume the session of an account that the game has left meanwhile, or of a new one whose code and
  // token were lost with the line.
  if (connectionOf == ConnectionOf::AnotherAccount || LoginStep::Is(CSGetToken::GetEvent()))
    return LoginStep::SendAgain();
  if (hasLostLink) return BeginLogin();
  GoOnline();
  NetManager::Instance().PushQueue();
  PvpUtil::SendUpdatePlayer("SessionInfo");
}

void SCValidateToken::OnData() {
  Log::Info("SCValidateToken: status = " + std::to_string(status));
  if (Login::HasPassed(GetEvent())) return;
  if (status == TOKEN_INVALID) return AskForNewAccount();
  if (status != SUCCESS) return LoginStep::SendAgain();
  if (!GoOnline()) return;
  ReportIfAtHome();
  if (!facebookConnected && !CachePvp::FacebookId().empty()) ForgetFacebook();
  SendFirstReports();
  Log::Info(std::string("pushFriends : ") + (pushFriends ? "True" : "False"));
  if (facebookConnected && pushFriends)
    SocialManager::FBIsLoggedIn() ? SocialManager::SetFriendsFacebookToServer() : SocialManager::FBLogIn();
  FinishLogin();
}

void SCGetToken::OnData() {
  if (code != CachePvp::Code() && formerCodes.contains(code)) return;
  if (status == SUCCESS) {
    if (!code.empty()) KeepSaveAs(code);
    if (!token.empty()) CachePvp::Token(token);
    if (!GoOnline()) return;
    ForgetFacebook();
    SendFirstReports();
    ReportIfAtHome();
  } else {
    LoginStep::SendAgain();
  }
  FinishLogin();
}

void SCUpdateDeviceId::OnData() {
  if (status == SUCCESS) CachePvp::IsSentValidateId(1);
}

void SCUpdatePlayer::OnData() {
  if (!IsMine(*this, player)) return;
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
  GoOnAsNamed();
}

void SCFacebookConnect::OnData() {
  if (!AcceptLink(*this)) return;
  Log::Info("SCFacebookConnect");
  CachePvp::FacebookId(player->facebookId);
  StoreLinkedAccount(*player, token);
  if (const auto& user = CachePvp::facebookUser)
    CacheAvatarManager::Instance()->DownloadImageFormUrl(user->picture.data.url, user->id);
  AnnounceLink();
}

void SCAppCenterConnect::OnData() {
  if (!AcceptLink(*this)) return;
  Log::Info("SCAppCenterConnect");
  StoreLinkedAccount(*player, token);
  AnnounceLink();
}

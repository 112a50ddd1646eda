#include "game/net/net_manager.h"

#include <map>
#include <set>
#include <utility>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/locale/texts.h"
#include "engine/net/socket_io.h"
#include "game/locale/sprite_name_const.h"
#include "game/net/clan_messages.h"
#include "game/net/coop_messages.h"
#include "game/net/match_messages.h"
#include "game/net/report_messages.h"
#include "game/net/shop_messages.h"
#include "game/net/social_messages.h"
#include "game/net/steering_messages.h"
#include "game/state/cache_pvp.h"

namespace {

std::unique_ptr<NetManager> netManager;
STATICS(netManager)

constexpr const char* kSentColour = "#0092cc";

std::string ImportantFile() { return Folders::Data() + "/ImportantMessage"; }

template <class Message>
NetManager::Request Restored(const Json& fields) {
  Message message;
  DictionaryUtils::Decode(message, fields);
  return {ZQNet::ClassName(typeid(Message)), Message::GetEvent(), DictionaryUtils::encode(message)};
}

// The classes that the file of important requests may hold; it can make the game send nothing else.
const std::map<std::string, NetManager::Request (*)(const Json&)> kImportantClasses = {{"CSInApp", Restored<CSInApp>}};

// Whether the server has decided a match.
bool IsRuling(const std::string& event, const Json& argument) {
  return event == SCEndGame::GetEvent() ||
         (event == SCCoopPvPRoomInfo::GetEvent() && argument["data"]["state"] == Json(CoopPvPRoomData::END));
}

// Takes what the server had said when the line broke. Only what changes the player's goods still counts: an answer to
// an order, what is given unasked, and the ruling of a match that was flown to its end. Screens ask again for all else,
// and any other match or a log-in has ended with its line.
void TakeMissed(const std::string& event, const Json& argument) {
  static const std::set<std::string> kGifts = {SCMail::GetEvent(), SCDonateCardQueue::GetEvent(), SCVip::GetEvent(),
                                               SCForceUpdate::GetEvent()};
  if (kGifts.contains(event) || IsRuling(event, argument) || NetManager::IsOrdered(event))
    ZQNet::ServerMessages::Deliver(event, argument);
}

}  // namespace

NetManager::NetManager() = default;
NetManager::~NetManager() = default;

NetManager& NetManager::Instance() {
  if (!netManager) netManager = std::make_unique<NetManager>();
  return *netManager;
}

void NetManager::Destroy() {
  netManager.reset();
  CachePvp::isConnectServer = false;
}

bool NetManager::IsOnline() {
  const auto& socket = Instance().manager;
  if (!socket) Log::Error("IsOnline null rồi ");
  return socket && socket->isOpen() && CachePvp::isConnectServer;
}

void NetManager::Start(const std::string& uri) {
  manager = std::make_unique<SocketIo>(uri);
  manager->SetQuery("version", Program::Mine().version);
  manager->SetQuery("platform", kPlatform);
  auto nameLanguage = [this] {
    manager->SetQuery("language_alpha2", WireLanguage(SpriteNameConst::GetLanguageFlagCode(Texts::Language())));
  };
  nameLanguage();
  manager->onReconnectAttempt.Add(nameLanguage);
  manager->SetQuery("timezone", std::to_string(Interval{int64_t(CachePvp::LocalGMT())}.hours()));
  manager->SetQuery("language", Device::Language());
  manager->SetQuery("coop_pvp_version", "2");
  manager->SetQuery("pvp_version", std::to_string(kPvpVersion));
  if (!CachePvp::Code().empty()) manager->SetQuery("code", CachePvp::Code());
  if (OnStartListening) OnStartListening(*manager);
  manager->onEvent.Add(ZQNet::ServerMessages::Deliver);
  manager->onMissed.Add(TakeMissed);
  manager->onConnect.Add([this] {
    if (!manager->isRecovered()) OnForgotten();
  });
  auto repeatImportant = [this] {
    for (Important& each : listMessageImportant) each.arrivedBefore.reset();
  };
  repeatImportant();
  manager->onDisconnect.Add(repeatImportant);
  manager->Open();
}

void NetManager::Reconnect() { manager->Reconnect(); }

void NetManager::Poll() {
  if (!manager) return;
  manager->Poll();
  ForgetConfirmed();
}

bool NetManager::Emit(const Request& request) { return manager && manager->Emit(request.event, request.dictionary); }

void NetManager::Send(const Request& request, bool isImportant) try {
  ZQNet::LogMessage(kSentColour, request.className, request.dictionary);
  if (isImportant) {
    ReadFile();
    listMessageImportant.push_back({request, {}});
    WriteToFile();
    // Before the log-in the server doesn't know whose purchase it is.
    if (CachePvp::isConnectServer) SendImportant();
  } else if (!Emit(request) && request.event == CSLogAds::GetEvent()) {
    queueMessages.push_back(request);
  }
} catch (const std::exception& error) {
  Log::Error(std::string("<color=") + kSentColour + ">Send --- Exception: " + error.what() + "</color>");
}

void NetManager::PushQueue() {
  for (const Request& request : std::exchange(queueMessages, {})) Send(request, false);
  ReadFile();
  Log::Info("push quere list message important : " + std::to_string(listMessageImportant.size()));
  SendImportant();
}

// Sends those that haven't been sent on this connection.
void NetManager::SendImportant() {
  if (!manager) return;
  for (Important& each : listMessageImportant) {
    if (each.arrivedBefore) continue;
    manager->Receive();
    if (!Emit(each.request)) return;
    each.arrivedBefore = manager->arrived();
  }
}

void NetManager::ForgetConfirmed() {
  auto isConfirmed = [&](const Important& each) {
    return each.arrivedBefore && *each.arrivedBefore < manager->arrived();
  };
  if (std::erase_if(listMessageImportant, isConfirmed) > 0) WriteToFile();
}

// Puts the requests of earlier runs before those of this one. A file that can't be opened now is tried again later.
void NetManager::ReadFile() {
  if (fileIsRead_) return;
  std::deque<Important> stored;
  try {
    Json entries = Json::Parse(Files::ReadIfExists(ImportantFile()).value_or("[]"));
    for (const Json& entry : entries.Items()) {
      auto known = kImportantClasses.find(entry["class"].Text());
      if (known != kImportantClasses.end()) stored.push_back({known->second(entry["fields"]), {}});
    }
  } catch (const FileError& error) {
    return Log::Error(error.what());
  } catch (const DataError&) {
    Log::Error("Error read file");  // the parser's complaint may quote a purchase token
  }
  listMessageImportant.insert(listMessageImportant.begin(), stored.begin(), stored.end());
  fileIsRead_ = true;
}

void NetManager::WriteToFile() const {
  if (!fileIsRead_) return;  // it may hold requests that the list lacks
  Json::List entries;
  for (const auto& [request, arrivedBefore] : listMessageImportant) {
    entries.push_back(Json::Object{{"class", request.className}, {"fields", request.dictionary}});
  }
  if (!Files::Replace(ImportantFile(), Json(std::move(entries)).Dump()))
    Log::Error("Exception caught in process: " + ImportantFile() + " can't be written");
}

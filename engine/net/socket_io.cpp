#include "engine/net/socket_io.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/net/web.h"
#include "engine/time/time.h"

namespace {

// A packet begins with its Engine.IO type; a message (4) goes on with its Socket.IO type.
namespace packets {
constexpr const char *kOpen = "0", *kClose = "1", *kPing = "2", *kPong = "3";
constexpr const char *kConnect = "40", *kDisconnect = "41", *kEvent = "42", *kRefusal = "44";
}  // namespace packets

constexpr double kRetryDelays[] = {1, 2, 4, 5};
constexpr std::chrono::seconds kConnectTimeout{20};
constexpr int kMostPacketsPerPoll = 20;  // 600 a second at 30 frames; a clan boss needs 200

}  // namespace

void SocketIo::SetQuery(const std::string& key, const std::string& value) {
  auto known = std::ranges::find_if(query_, [&](const auto& parameter) { return parameter.first == key; });
  if (known == query_.end())
    query_.emplace_back(key, value);
  else
    known->second = value;
}

std::string SocketIo::FullAddress() const {
  std::string address = address_;
  bool hasPath = std::ranges::count(address, '/') > 2;
  if (!hasPath) address += "/socket.io";
  if (!address.ends_with('/')) address += '/';  // the server matches its path with the last slash
  address += "?EIO=4&transport=websocket";
  for (const auto& [key, value] : query_) address += '&' + Web::Escape(key) + '=' + Web::Escape(value);
  return address;
}

void SocketIo::Open() {
  retryAt_.reset();
  received_.clear();
  transport_ = Network::Current().Connect(FullAddress());
  lastHeard_ = Clock::now();
  longestSilence_ = kConnectTimeout;
}

bool SocketIo::isOpen() const { return connected_ && transport_->failure().empty(); }

bool SocketIo::Emit(const std::string& event, const Json& argument) {
  return isOpen() && transport_->Send(packets::kEvent + ('[' + Json(event).Dump() + ',' + argument.Dump() + ']'));
}

bool SocketIo::Emit(const std::string& event) {
  return isOpen() && transport_->Send(packets::kEvent + ('[' + Json(event).Dump() + ']'));
}

void SocketIo::Receive() {
  if (!transport_) return;
  size_t waiting = received_.size();
  std::ranges::move(transport_->Poll(), std::back_inserter(received_));
  arrived_ += int64_t(received_.size() - waiting);
}

void SocketIo::Poll() {
  if (retryAt_ && Time::Real() >= *retryAt_) {
    onReconnectAttempt();
    Open();
  }
  if (!transport_) return;
  if (received_.empty()) Receive();
  for (int handled = 0; !received_.empty() && handled < kMostPacketsPerPoll; ++handled) {
    std::string packet = std::move(received_.front());
    received_.pop_front();
    try {
      TakePacket(packet);
    } catch (const DataError&) {
      // Neither the packet nor the parser's complaint is logged: both may quote a secret.
      Log::Warning("Socket.IO: skipped a malformed packet of " + std::to_string(packet.size()) + " bytes");
    }
    if (!transport_) return;
    if (connected_) lastHeard_ = Clock::now();
  }
  if (!received_.empty()) return;
  if (std::string failure = transport_->failure(); !failure.empty()) {
    // A missed message that can't be read would end each further connection of this session, too.
    if (!connected_ && failure == Transport::kUnreadable) session_.clear();
    return Drop(failure);
  }
  if (Clock::now() - lastHeard_ > longestSilence_) Drop("the server has fallen silent");
}

void SocketIo::TakePacket(std::string_view packet) {
  using namespace packets;
  if (packet.starts_with(kOpen)) return TakeHandshake(Json::Parse(packet.substr(1)));
  if (packet.starts_with(kPing)) return void(transport_->Send(kPong));
  if (packet.starts_with(kConnect)) return TakeConnect(Json::Parse(packet.substr(2)));
  if (packet.starts_with(kEvent)) return TakeEvent(packet.substr(2));
  if (packet == kClose || packet == kDisconnect) return Drop("the server has ended the session");
  if (packet.starts_with(kRefusal)) return Drop("the server has refused the connection");
}

void SocketIo::TakeHandshake(const Json& handshake) {
  if (connected_) return;
  auto milliseconds = [&](const char* key) {
    return std::chrono::milliseconds(std::clamp<int64_t>(handshake[key].Int(), 0, INT32_MAX));
  };
  longestSilence_ = milliseconds("pingInterval") + milliseconds("pingTimeout");
  lastHeard_ = Clock::now();
  const bool asksForMissed = !session_.empty() && !latestEvent_.empty();
  const Json recovery = Json::Object{{"pid", session_}, {"offset", latestEvent_}};
  transport_->Send(packets::kConnect + (asksForMissed ? recovery.Dump() : ""));
}

void SocketIo::TakeConnect(const Json& connect) {
  if (connected_) return;
  id_ = connect["sid"].Text();
  const std::string session = connect["pid"].IsText() ? connect["pid"].Text() : "";
  isRecovered_ = !session.empty() && session == session_;
  session_ = session;
  connected_ = true;
  if (std::exchange(failedAttempts_, 0) > 0) onReconnect();
  onConnect();
}

// Missed events come before the server confirms the connection.
void SocketIo::TakeEvent(std::string_view packet) {
  if (!connected_ && session_.empty()) return;
  // Digits before the list ask for an acknowledgement, which this client doesn't give.
  packet.remove_prefix(std::min(packet.find_first_not_of("0123456789"), packet.size()));
  Json parsed = Json::Parse(packet);
  Json::List& words = parsed.Items();
  if (!session_.empty() && words.size() > 1 && words.back().IsText()) latestEvent_ = words.back().Text();
  words.resize(2);
  (connected_ ? onEvent : onMissed)(words[0].Text(), words[1]);
}

void SocketIo::Drop(const std::string& why) {
  bool wasConnected = std::exchange(connected_, false);
  transport_.reset();
  retryAt_ = Time::Real() + kRetryDelays[std::min<size_t>(size_t(failedAttempts_++), std::size(kRetryDelays) - 1)];
  onError(why);
  if (wasConnected) onDisconnect();
  onReconnecting();
}

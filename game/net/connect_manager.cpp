#include "game/net/connect_manager.h"

#include <bit>
#include <cstring>

#include "engine/device/log.h"
#include "game/frame/numbers.h"
#include "game/frame/settings.h"
#include "game/net/coop_messages.h"
#include "game/net/endian_utilities.h"
#include "game/net/report_messages.h"
#include "game/state/cache_pvp.h"

COMPONENT(ConnectManager)

namespace {

enum class Sender { Nobody, Partner, Anybody };

// A datagram is a row of big-endian 32-bit numbers: its type, its sender's code, and the fields of the type.
struct DatagramType {
  int32_t type;
  size_t fieldCount;
  Sender sender;  // whose datagrams of this type are applied
  void (*apply)(int32_t code, const int32_t* fields);
};

using Channel = ConnectManager;
using Fields = const int32_t*;

const DatagramType kDatagramTypes[] = {
    {CachePvp::HANDSHAKE, 0, Sender::Nobody, nullptr},
    {CachePvp::PLAYER_MOVE, 2, Sender::Partner,  // x, y
     [](int32_t, Fields f) {
       Channel::OnPartnerMoved({std::bit_cast<float>(f[0]), std::bit_cast<float>(f[1])});
     }},
    {CachePvp::ENEMY_DIE, 4, Sender::Partner,  // uid, score, 0, the score's bonus
     [](int32_t, Fields f) { Channel::OnEnemyDied(f[0]); }},
    {CachePvp::ENEMY_HP, 3, Sender::Partner,  // uid, hit points left, damage
     [](int32_t, Fields f) { Channel::OnEnemyHit(f[0], f[1], f[2]); }},
    {CachePvp::ACTIVE_SKILL, 1, Sender::Partner, [](int32_t, Fields f) { Channel::OnPartnerSkill(f[0]); }},
    {CachePvp::SCORE, 2, Sender::Anybody, [](int32_t, Fields f) { Channel::OnScore(f[0], f[1]); }},
    {CachePvp::PLAYER_HP, 1, Sender::Anybody, [](int32_t code, Fields f) { Channel::OnPlayerDied(code, f[0]); }},
    {CachePvp::PLAYER_BULLET, 1, Sender::Partner, [](int32_t, Fields f) { Channel::OnPartnerPowerUp(f[0]); }},
};

int32_t BigEndian(int32_t number) {
  return std::endian::native == std::endian::big ? number : EndianUtilities::Swap(number);
}

bool IsPartner(int32_t code) { return code != 0 && code == CachePvp::MyTeammateCode; }

}  // namespace

// ---- sending

bool ConnectManager::Send(int32_t type, std::initializer_list<int32_t> fields) {
  if (CachePvp::MyCode == 0) CachePvp::MyCode = ParseNumber<int32_t>(CachePvp::Code()).value_or(0);
  std::string datagram;
  auto append = [&](int32_t number) {
    number = BigEndian(number);
    datagram.append(reinterpret_cast<const char*>(&number), sizeof number);
  };
  append(type);
  append(CachePvp::MyCode);
  for (int32_t field : fields) append(field);
  Ref<ConnectManager> channel = Instance();
  return channel && channel->client_ && channel->client_->Send(datagram);
}

void ConnectManager::HandShake() {
  if (Send(CachePvp::HANDSHAKE, {})) return;
  Ref<ConnectManager> channel = Instance();
  if (!channel) return;
  const Settings& settings = Settings::Get();
  channel->client_ = Network::Current().OpenDatagrams(settings.relayIp, settings.relayPort);
  Send(CachePvp::HANDSHAKE, {});
}

void ConnectManager::SendPosition(float x, float y) {
  Send(CachePvp::PLAYER_MOVE, {std::bit_cast<int32_t>(x), std::bit_cast<int32_t>(y)});
}
void ConnectManager::EnemyDie(int32_t uid, int32_t score, int32_t scoreBonus) {
  Send(CachePvp::ENEMY_DIE, {uid, score, 0, scoreBonus});
}
void ConnectManager::EnemyHp(int32_t uid, int32_t hitPointsLeft, int32_t damage) {
  Send(CachePvp::ENEMY_HP, {uid, hitPointsLeft, damage});
}
void ConnectManager::ActiveSkill(int32_t type) { Send(CachePvp::ACTIVE_SKILL, {type}); }
void ConnectManager::PlayerDie(int32_t livesLeft) { Send(CachePvp::PLAYER_HP, {livesLeft}); }
void ConnectManager::AddPowerUp(int32_t amount) { Send(CachePvp::PLAYER_BULLET, {amount}); }

void ConnectManager::SendData(int32_t type, float x, float y, float, int32_t id, int32_t score, int32_t hp) {
  switch (type) {
    case CachePvp::PLAYER_MOVE: return SendPosition(x, y);
    case CachePvp::ENEMY_DIE: return EnemyDie(id, score, hp);
    case CachePvp::ENEMY_HP: return EnemyHp(id, score, hp);
    case CachePvp::ACTIVE_SKILL: return ActiveSkill(id);
    case CachePvp::PLAYER_HP: return PlayerDie(id);
    case CachePvp::PLAYER_BULLET: return AddPowerUp(id);
  }
}

// ---- receiving

void ConnectManager::OnFrame() {
  if (!client_) return;
  for (const std::string& datagram : client_->Poll()) Receive(datagram);
}

void ConnectManager::Receive(const std::string& datagram) {
  constexpr size_t kHead = 2;  // the type and the sender's code
  auto logTooShort = [&] { Log::Error("a datagram of " + std::to_string(datagram.size()) + " bytes is too short"); };
  if (datagram.size() < kHead * sizeof(int32_t)) return logTooShort();
  std::vector<int32_t> numbers(datagram.size() / sizeof(int32_t));
  std::memcpy(numbers.data(), datagram.data(), numbers.size() * sizeof(int32_t));
  for (int32_t& number : numbers) number = BigEndian(number);

  const int32_t code = numbers[1];
  for (const DatagramType& each : kDatagramTypes) {
    if (each.type != numbers[0] || each.sender == Sender::Nobody) continue;
    if (each.sender == Sender::Partner && !IsPartner(code)) return;
    if (numbers.size() < kHead + each.fieldCount) return logTooShort();
    each.apply(code, numbers.data() + kHead);
  }
}

// ---- a match that doesn't start

void ConnectManager::AddListen() {
  RemoveListen();
  listener = Log::Listen([](Log::Kind kind, std::string_view text) {
    if (kind == Log::kException) CSLogException{.condition = std::string(text)}.Send();
  });
}

void ConnectManager::RemoveListen() {
  if (int number = std::exchange(listener, 0)) Log::StopListening(number);
}

void ConnectManager::StartCountDown() {
  Log::Info("StartCountDown");
  AddListen();
  Ref<ConnectManager> channel = Instance();
  if (!channel) return;
  channel->countDownCoroutine_.Stop();
  channel->countDownCoroutine_ = channel->Start(CountFailedStart());
}

void ConnectManager::StopCountDown() {
  Log::Info("StopCountDown");
  RemoveListen();
  if (Ref<ConnectManager> channel = Instance()) channel->countDownCoroutine_.Stop();
}

Routine ConnectManager::CountFailedStart() {
  co_await RealSeconds(60);
  if (!CachePvp::coopPvPRoomInfo) co_return;
  const std::string today = DateTime::From1970(CachePvp::coopPvPRoomInfo->timeServer).Text("dd-MM-yyyy");
  const std::string counted = CachePvp::dateTimeStartCountDown();
  CachePvp::numberCantConnect(today == counted ? CachePvp::numberCantConnect() + 1 : 1);
  CachePvp::dateTimeStartCountDown(today);
  Log::Info(today + " " + counted + " " + std::to_string(CachePvp::numberCantConnect()));
}

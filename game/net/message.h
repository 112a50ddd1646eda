#pragma once
#include <typeinfo>

#include "engine/object/event.h"
#include "engine/object/messages.h"
#include "engine/object/statics.h"
#include "game/net/dictionary_utils.h"

// Every exchange with the game server is a Socket.IO event with one JSON object, and every event is one struct here.
//
//   struct CSShopBuyItem : CSMessage {
//     int32_t itemId = 0;
//     CLIENT_MESSAGE("shop_buy_item", itemId)
//   };
//   CSShopBuyItem{.itemId = 7}.Send();
//
//   struct SCShopReset : SCMessage {
//     static constexpr int32_t NOT_ENOUGH_MEDAL = 2;
//     std::optional<Shop> shop;
//     SERVER_MESSAGE("shop_reset", NOT_ENOUGH_MEDAL, shop)
//   };
//
// The list is the order on the wire, constants included. A server message is received once a .cpp file binds it:
//
//   BIND_MESSAGE(SCShopReset)                                  // beside the body of SCShopReset::OnData
//   RELAY_MESSAGE(SCGiftcode, EventName::UIHome::GiftCode)     // OnData only posts the message on the event bus
//   RELAY_SUCCESS(SCClanInfo, EventName::Clan::ClanInfo)       // the same, but drops a refusal
//
// A screen that asks the server and waits for the reply uses game/popups/ask.h.
//
// A request by which the player spends, claims or changes something names the reply that decides on it. Only an Order
// (game/popups/order.h) can send it:
//
//   CLIENT_ORDER("clan_leave", SCClanLeave)
//   CLIENT_ORDER_ABOUT(member, "clan_kick_member", SCClanKickMember, member)
//
// The second one waits only for others about the same member.
template <class Request>
class Order;

namespace ZQNet {

// A request to the server.
struct CSMessage {
  int64_t clientTime = LocalTime();  // milliseconds since 1970 on the device's wall clock
  FIELDS(clientTime)

 protected:
  static int64_t LocalTime();
  static void Post(const char* event, const std::type_info& type, Json dictionary, bool isImportant);
};

// A reply or a push from the server.
struct SCMessage {
  static constexpr int32_t SUCCESS = 0, ERROR = 1;
  static constexpr const char *MESSAGE_SUCCESS = "Success", *MESSAGE_ERROR = "Error";

  int32_t status = SUCCESS;  // or a code of the message's own
  std::string message;
  int64_t timeServer = 0;  // milliseconds since 1970
  std::string localTimeString;
  FIELDS(status, message, timeServer, localTimeString)
};

// "SCVip"
std::string ClassName(const std::type_info& type);

// The type under which every server message is posted on the event bus after its OnData, refusals included.
template <class Message>
inline constexpr MessageType<Message> Received{Message::GetEvent()};

// The server messages that the program receives, by their events.
class ServerMessages {
 public:
  // Decodes the argument into a fresh message and runs its OnData. One that doesn't decode, or whose lists have
  // thousands of entries, is logged and dropped.
  static void Deliver(const std::string& event, const Json& argument);
  static std::vector<std::string> Events();
  // Raised with the event and the message after its OnData, before the event bus tells it.
  static inline Event<const char*, const SCMessage&> OnHandled;
  STATICS(OnHandled)

  template <class Message>
  static bool Bind() {
    return Add(Message::GetEvent(), [](const Json& argument) {
      Message message;
      try {
        DictionaryUtils::Decode(message, argument);
      } catch (const DataError& error) {
        return LogDropped(Message::GetEvent(), error);
      }
      if (IsLogged(Message::GetEvent())) LogReceived(typeid(Message), DictionaryUtils::encodeVariables(message));
      Handle(Message::GetEvent(), [&] { message.OnData(); });
      OnHandled(Message::GetEvent(), message);
      Messages::Send(Received<Message>, message);
    });
  }

 private:
  static bool Add(const char* event, void (*receive)(const Json& argument));
  static void Handle(const char* event, const std::function<void()>& onData);
  static void LogDropped(const char* event, const DataError& error);
  static bool IsLogged(std::string_view event);
  static void LogReceived(const std::type_info& type, const Json& dictionary);
};

// Writes the time, the class name and the fields to the log in a colour, without tokens and the device's identifier.
void LogMessage(const char* colour, const std::string& className, const Json& dictionary);

}  // namespace ZQNet

using ZQNet::CSMessage;
using ZQNet::SCMessage;

// An important request is kept on the device until it can be sent. Send is a template so that only its callers pay for
// compiling it.
#define CLIENT_MESSAGE(event, ...)                                   \
  static constexpr const char* GetEvent() { return event; }          \
  template <class Mapping = DictionaryUtils>                         \
  void Send(bool isImportant = false) const {                        \
    Post(event, typeid(*this), Mapping::encode(*this), isImportant); \
  }                                                                  \
  FIELDS_AND(CSMessage, __VA_ARGS__)

// Not an important request: what the server decides is asked again by the player, not by the program.
#define CLIENT_ORDER(event, Answer, ...)                       \
  using Reply = struct Answer;                                 \
  static constexpr const char* GetEvent() { return event; }    \
  FIELDS_AND(CSMessage, __VA_ARGS__)                           \
 private:                                                      \
  template <class Request>                                     \
  friend class ::Order;                                        \
  template <class Mapping = DictionaryUtils>                   \
  void Send() const {                                          \
    Post(event, typeid(*this), Mapping::encode(*this), false); \
  }

// Request and reply name the player, clan or chat line in the same field.
#define CLIENT_ORDER_ABOUT(subject, event, Answer, ...)                       \
  static const auto& Subject(const auto& message) { return message.subject; } \
  CLIENT_ORDER(event, Answer, __VA_ARGS__)

#define SERVER_MESSAGE(event, ...)                                                          \
  static constexpr const char* GetEvent() { return event; }                                 \
  std::string ToString() const { return ZQNet::ClassName(typeid(*this)) + ": " + message; } \
  void OnData();                                                                            \
  FIELDS_AND(SCMessage, __VA_ARGS__)

#define BIND_MESSAGE(Message) \
  [[maybe_unused]] static const bool bound##Message = ZQNet::ServerMessages::Bind<Message>();

#define RELAY_MESSAGE(Message, busMessage)                      \
  void Message::OnData() { Messages::Send(busMessage, *this); } \
  BIND_MESSAGE(Message)

#define RELAY_SUCCESS(Message, busMessage)                    \
  void Message::OnData() {                                    \
    if (status == SUCCESS) Messages::Send(busMessage, *this); \
  }                                                           \
  BIND_MESSAGE(Message)

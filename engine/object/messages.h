#pragma once
#include <any>
#include <functional>
#include <string>

#include "engine/data/enums.h"
#include "engine/object/ref.h"

// What one part of the game tells all others that listen for its type. The recipient often carries a status code;
// nothing is routed by it. A missing recipient or data differs from 0.
struct Message {
  std::string type;
  std::any sender, recipient, data;

  // The data as this type; none when it is absent or of another type.
  template <class T>
  const T* Data() const {
    return std::any_cast<T>(&data);
  }
};

// The dispatcher of messages. A message arrives inside the sender's call, in the order of listening. Listening and no
// longer listening take effect at once, also during a delivery. Inactive objects still hear messages.
class Messages {
 public:
  using Handler = std::function<void(const Message&)>;

  // Returns a number for StopListening; a listener goes with its owner.
  static int Listen(std::string type, Ref<Living> owner, Handler handler);
  template <class T>
  static int Listen(std::string type, T* owner, void (T::*method)(const Message&)) {
    return Listen(std::move(type), Ref<Living>(owner),
                  [owner, method](const Message& message) { (owner->*method)(message); });
  }
  static void StopListening(int number);
  // All of one owner, or only those for one type.
  static void StopListening(Ref<Living> owner, const std::string& type = {});

  static void Send(const Message& message);
  static void Send(std::string type, std::any data = {}) { Send({std::move(type), {}, {}, std::move(data)}); }

  // The name of an enumeration's value is the type: Messages::Send(EventName::Clan::LoadedClan).
  template <class E>
  requires std::is_enum_v<E>
  static void Send(E type, std::any data = {}) { Send(EnumText(type), std::move(data)); }

 private:
  friend class Engine;
  static void Reset();
};

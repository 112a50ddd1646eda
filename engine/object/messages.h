#pragma once
#include <functional>
#include <tuple>
#include <type_traits>
#include <typeinfo>

#include "engine/object/message_type.h"
#include "engine/object/ref.h"

// The event bus: what one part of the game tells all others that listen for a type of message.
//
//   MESSAGE(OnShopClosed, int32_t)
//   Messages::Send(OnShopClosed, 3);
//   Messages::Listen(OnShopClosed, this, &Shelf::Refill);                // until the shelf is destroyed
//   Messages::Listen(OnShopClosed, WhileEnabled(this), &Shelf::Refill);  // in OnEnabled: until it is disabled
//
// A handler takes the message's whole payload, or nothing. A message is delivered inside the sender's call, to
// listeners in the order in which they were added. Adding and removing listeners takes effect at once, even during a
// delivery.
class Messages {
 public:
  // Returns a number for StopListening. A listener is removed when its owner is destroyed.
  template <class... Payload, class Handler>
  requires(std::is_invocable_v<Handler&, const Payload&...> || std::is_invocable_v<Handler&>)  //
      static int Listen(MessageType<Payload...> type, Ref<Living> owner, Handler handler) {
    return Add(type.name, typeid(type), owner, [handler = std::move(handler)](const void* payload) mutable {
      if constexpr (std::is_invocable_v<Handler&, const Payload&...>)
        std::apply(handler, *static_cast<const std::tuple<const Payload&...>*>(payload));
      else
        handler();
    });
  }
  // A method of the owner.
  template <class... Payload, class Owner, class Result, class Class, class... Taken>
  requires std::is_invocable_v<void(Taken...), const Payload&...> ||(sizeof...(Taken) == 0)  //
      static int Listen(MessageType<Payload...> type, Owner owner, Result (Class::*method)(Taken...)) {
    static_assert(std::is_void_v<Result>, "a handler returns nothing; start a routine from a lambda");
    return Listen(type, Ref<Living>(owner), [self = &*owner, method](Taken... taken) { (self->*method)(taken...); });
  }
  static void StopListening(int number);

  template <class... Payload>
  static void Send(MessageType<Payload...> type, const std::type_identity_t<Payload>&... payload) {
    std::tuple<const Payload&...> all{payload...};
    Deliver(type.name, typeid(type), &all);
  }

 private:
  friend class Engine;
  static int Add(const char* type, const std::type_info& declared, Ref<Living> owner,
                 std::function<void(const void* payload)> handler);
  static void Deliver(const char* type, const std::type_info& declared, const void* payload);
  static void Reset();
};

#pragma once

// A type of message on the event bus (messages.h): its name, and the values that each such message carries. Sender and
// listeners use the same declaration, so the compiler checks both ends. Where a message carries one of several kinds,
// its payload is a std::variant. The payload's types need only be declared here, not defined.
template <class... Payload>
struct MessageType {
  const char* name;
};

// MESSAGE(LoadedProfile, Player) declares the type "LoadedProfile", which carries a Player.
#define MESSAGE(type, ...) inline constexpr MessageType<__VA_ARGS__> type{#type};

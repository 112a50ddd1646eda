#pragma once
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/data/colour.h"
#include "engine/data/enums.h"
#include "engine/data/json.h"
#include "engine/data/name.h"
#include "engine/data/vec.h"

// A type names its fields once:
//
//   struct Price { int gold = 0; std::vector<int> steps; FIELDS(gold, steps) };
//
// That list drives JSON reading and writing (ReadJson, WriteJson), table rows, and what scene data may set. A type that
// adds fields to those of its base uses FIELDS_AND(Base, more, fields); its own come first.

#define FIELDS(...)                                    \
 public:                                               \
  template <class Self, class Visitor>                 \
  static void EachField(Self& self, Visitor&& visit) { \
    FOR_EACH(VISIT_FIELD, __VA_ARGS__)                 \
  }

#define FIELDS_AND(Base, ...)                                                                                \
 public:                                                                                                     \
  template <class Self, class Visitor>                                                                       \
  static void EachField(Self& self, Visitor&& visit) {                                                       \
    FOR_EACH(VISIT_FIELD, __VA_ARGS__)                                                                       \
    Base::EachField(static_cast<std::conditional_t<std::is_const_v<Self>, const Base, Base>&>(self), visit); \
  }

#define VISIT_FIELD(field) visit(#field, self.field);

// FOR_EACH(M, a, b, c) is M(a) M(b) M(c), for up to 340 arguments.
#define FOR_EACH(macro, ...) __VA_OPT__(EXPAND4(FOR_EACH_STEP(macro, __VA_ARGS__)))
#define FOR_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(FOR_EACH_AGAIN PARENTHESES(macro, __VA_ARGS__))
#define FOR_EACH_AGAIN() FOR_EACH_STEP
#define PARENTHESES ()
#define EXPAND4(...) EXPAND3(EXPAND3(EXPAND3(EXPAND3(__VA_ARGS__))))
#define EXPAND3(...) EXPAND2(EXPAND2(EXPAND2(EXPAND2(__VA_ARGS__))))
#define EXPAND2(...) EXPAND1(EXPAND1(EXPAND1(EXPAND1(__VA_ARGS__))))
#define EXPAND1(...) EXPAND0(EXPAND0(EXPAND0(EXPAND0(__VA_ARGS__))))
#define EXPAND0(...) __VA_ARGS__

namespace fields {

struct AnyVisitor {
  void operator()(const char*, auto&) {}
};

template <class T>
concept Listed = requires(T& value, AnyVisitor visit) {
  T::EachField(value, visit);
};

template <class T>
inline constexpr bool kIsList = false;
template <class T>
inline constexpr bool kIsList<std::vector<T>> = true;

template <class T>
inline constexpr bool kIsMap = false;
template <class K, class T>
inline constexpr bool kIsMap<std::map<K, T>> = true;
template <class K, class T>
inline constexpr bool kIsMap<std::unordered_map<K, T>> = true;

template <class T>
inline constexpr bool kIsOptional = false;
template <class T>
inline constexpr bool kIsOptional<std::optional<T>> = true;

template <class Key>
Key KeyFrom(const std::string& text) {
  if constexpr (std::is_integral_v<Key>)
    return Key(std::stoll(text));
  else
    return Key(text);
}

template <class Key>
std::string KeyText(const Key& key) {
  if constexpr (std::is_integral_v<Key>)
    return std::to_string(key);
  else
    return key;
}

}  // namespace fields

template <class T>
void ReadJson(const Json& json, T& value);

// Reads the members that the JSON object has; the other fields keep their values. An error names the field.
template <fields::Listed T>
void ReadFields(const Json& json, T& value) {
  json.Members();
  T::EachField(value, [&](const char* name, auto& field) {
    const Json* found = json.Find(name);
    if (!found) return;
    try {
      ReadJson(*found, field);
    } catch (const DataError& error) {
      throw DataError(name + std::string(": ") + error.what());
    }
  });
}

// Like ReadFields, for hand-written data: an unknown member is an error.
template <fields::Listed T>
void ReadKnownFields(const Json& json, T& value) {
  for (const Json::Member& member : json.Members()) {
    bool known = false;
    T::EachField(value, [&](const char* name, auto&) { known |= member.name == name; });
    if (!known) throw DataError("there is no field \"" + member.name + '"');
  }
  ReadFields(json, value);
}

// Reads any value from JSON. A type with a custom format defines a member ReadJson(json).
template <class T>
void ReadJson(const Json& json, T& value) {
  if constexpr (requires { value.ReadJson(json); }) {
    value.ReadJson(json);
  } else if constexpr (std::is_same_v<T, Json>) {
    value = json;
  } else if constexpr (std::is_same_v<T, bool>) {
    value = json.IsInt() ? json.Int() != 0 : json.Bool();
  } else if constexpr (std::is_enum_v<T>) {
    value = json.IsText() ? EnumFrom<T>(json.Text()) : T(json.Int());
  } else if constexpr (std::is_integral_v<T>) {
    int64_t number = json.Int();
    if (!std::in_range<T>(number)) throw DataError(std::to_string(number) + " is out of range");
    value = T(number);
  } else if constexpr (std::is_floating_point_v<T>) {
    value = T(json.Float());
  } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Name>) {
    value = json.Text();
  } else if constexpr (std::is_same_v<T, Vec2>) {
    const Json::List& pair = json.Items();
    if (pair.size() != 2) throw DataError("expected [x, y]");
    value = {float(pair[0].Float()), float(pair[1].Float())};
  } else if constexpr (fields::kIsList<T>) {
    value.clear();
    for (const Json& item : json.Items()) {
      typename T::value_type read{};
      ReadJson(item, read);
      value.push_back(std::move(read));
    }
  } else if constexpr (fields::kIsMap<T>) {
    value.clear();
    for (const Json::Member& member : json.Members()) {
      ReadJson(member.value, value[fields::KeyFrom<typename T::key_type>(member.name)]);
    }
  } else if constexpr (fields::kIsOptional<T>) {
    if (json.IsNull())
      value.reset();
    else
      ReadJson(json, value.emplace());
  } else {
    static_assert(fields::Listed<T>, "this type needs FIELDS(...) or a member ReadJson");
    ReadFields(json, value);
  }
}

template <class T>
Json WriteJson(const T& value) {
  if constexpr (requires { value.WriteJson(); }) {
    return value.WriteJson();
  } else if constexpr (std::is_enum_v<T>) {
    return int64_t(value);
  } else if constexpr (std::is_same_v<T, Name>) {
    return value.str();
  } else if constexpr (std::is_constructible_v<Json, const T&> && !fields::kIsList<T>) {
    return Json(value);
  } else if constexpr (std::is_same_v<T, Vec2>) {
    return Json::List{value.x, value.y};
  } else if constexpr (fields::kIsList<T>) {
    Json::List items;
    for (const auto& item : value) items.push_back(WriteJson<typename T::value_type>(item));
    return items;
  } else if constexpr (fields::kIsMap<T>) {
    Json::Object members;
    for (const auto& [key, item] : value) members.push_back({fields::KeyText(key), WriteJson(item)});
    return members;
  } else if constexpr (fields::kIsOptional<T>) {
    return value ? WriteJson(*value) : Json();
  } else {
    Json::Object members;
    T::EachField(value, [&](const char* name, const auto& field) { members.push_back({name, WriteJson(field)}); });
    return members;
  }
}

template <class T>
T FromJson(const Json& json) {
  T value{};
  ReadJson(json, value);
  return value;
}

#pragma once
#include <string_view>

#include "engine/data/fields.h"

// Maps messages and records to the JSON objects of the wire and back, by their FIELDS. Unlike the reader of content
// files it is lenient: numbers and texts convert into each other, and unknown keys are ignored.
//
// - A std::optional record is left out when it is absent; a std::optional text is then written as null.
// - A constant in the list is written like a field. Reading fails when a key names one.
// - A field whose wire name is a C++ keyword ends in an underscore: `auto_` is "auto".
struct DictionaryUtils {
  template <class Record>
  static Json encode(const Record& record) {
    return Write<true>(record);
  }
  // Without constants, so that Decode accepts the result.
  template <class Record>
  static Json encodeVariables(const Record& record) {
    return Write<false>(record);
  }

  // Fields without a key keep their values. A value that doesn't fit throws DataError, which names the field and never
  // quotes the value.
  template <class Record>
  static Record& Decode(Record& record, const Json& dictionary) {
    dictionary.Members();
    Record::EachField(record, [&](const char* name, auto& field) {
      const Json* value = dictionary.Find(KeyOf(name));
      if (!value) return;
      try {
        Read(*value, field);
      } catch (const DataError& error) {
        FailAt(name, error);
      }
    });
    return record;
  }

 private:
  static std::string_view KeyOf(std::string_view name);
  [[noreturn]] static void FailAt(const char* name, const DataError& error);
  static void Put(Json::Object& members, const char* name, Json value);

  static void Read(const Json& json, bool& value);
  static void Read(const Json& json, int32_t& value);
  static void Read(const Json& json, int64_t& value);
  static void Read(const Json& json, float& value);
  static void Read(const Json& json, double& value);
  static void Read(const Json& json, std::string& value);
  static void Read(const Json& json, std::optional<std::string>& value);

  template <class T>
  static void Read(const Json& json, T& value) {
    if constexpr (std::is_const_v<T> || std::is_function_v<T>) {
      throw DataError("a constant can't take a value");
    } else if constexpr (fields::kIsOptional<T>) {
      Read(json, value.emplace());
    } else if constexpr (fields::kIsList<T>) {
      value.clear();
      for (const Json& item : json.Items()) Read(item, value.emplace_back());
    } else {
      Decode(value = T(), json);
    }
  }

  template <bool withConstants, class T>
  static Json Write(const T& value) {
    if constexpr (std::is_function_v<T>) {
      return value();  // a constant that comes from the settings
    } else if constexpr (fields::kIsOptional<T>) {
      return value ? Write<withConstants>(*value) : Json();
    } else if constexpr (fields::kIsList<T>) {
      Json::List items;
      for (const auto& item : value) items.push_back(Write<withConstants>(item));
      return items;
    } else if constexpr (fields::Listed<T>) {
      Json::Object members;
      // Visited as non-const, so that only constants are const.
      T::EachField(const_cast<T&>(value), [&]<class Field>(const char* name, Field& field) {
        if constexpr (withConstants || !(std::is_const_v<Field> || std::is_function_v<Field>)) {
          if (!IsAbsentRecord(field)) Put(members, name, Write<withConstants>(field));
        }
      });
      return members;
    } else {
      return value;
    }
  }

  template <class T>
  static bool IsAbsentRecord(const T& field) {
    if constexpr (fields::kIsOptional<T> && !std::is_same_v<T, std::optional<std::string>>) return !field;
    return false;
  }
};

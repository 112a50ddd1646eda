#pragma once
#include <cstdint>
#include <string>

// Tamper protection for saved progress. A guarded value is stored with a checksum of its key, a salt and the value. A
// value that was edited by hand no longer matches: it is reported, and reads as 0, or as its default for a text. Most
// of the game uses this through SavedInt.
struct AntiCheat {
  static constexpr const char* CHECKSUM_KEY = "CHECKSUM";
  static const std::string& PRIVATE_KEY();  // the salt, from Settings

  // Stores the number itself, under the key followed by "not_fake". Reading also accepts a converted number.
  static void SetInt(const std::string& key, int32_t value);
  static int32_t GetInt(const std::string& key, int32_t defaultValue, int32_t fakeNumber);

  // Stores (value + 1) * fakeNumber, so that the value cannot be found by searching for it. Reading falls back to the
  // plain number that older versions kept under another key.
  static void SetIntConverted(const std::string& newKey, int32_t value, int32_t fakeNumber);
  static int32_t GetIntConverted(const std::string& oldKey, const std::string& newKey, int32_t defaultValue,
                                 int32_t fakeNumber);

  static void SetString(const std::string& key, const std::string& value);
  static std::string GetString(const std::string& key, const std::string& defaultValue);

  // The checksum: "9E-10-7D-9D-..." for 16 bytes.
  static std::string md5(const std::string& key, int32_t value);
  static std::string md5(const std::string& key, float value);
  static std::string md5(const std::string& key, const std::string& value);

  // The word for a difficulty in some keys.
  static std::string GetString3Difficult(const std::string& difficult);
};

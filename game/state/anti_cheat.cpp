#include "game/state/anti_cheat.h"

#include <openssl/evp.h>

#include <algorithm>
#include <charconv>
#include <limits>

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/frame/settings.h"
#include "game/state/state_change.h"

namespace {

std::string ChecksumKey(const std::string& key) { return AntiCheat::CHECKSUM_KEY + key; }

template <class Value>
bool Matches(const std::string& key, const Value& value) {
  return Store::Text(ChecksumKey(key)) == AntiCheat::md5(key, value);
}

void Report(const std::string& key, const std::string& value) {
  StateChange{.what = StateChange::kTampered, .where = key, .now = value}.Tell();
}

int32_t ReadConverted(const std::string& key, int32_t defaultValue, int32_t fakeNumber) {
  int32_t stored = Store::Int(key, INT32_MIN);  // SetIntConverted never writes this number
  if (stored == INT32_MIN) return defaultValue;
  int32_t value = int32_t((int64_t(stored) - fakeNumber) / fakeNumber);
  if (!Store::Has(ChecksumKey(key)) || Matches(key, stored)) return value;
  Report(key, std::to_string(value));
  return 0;
}

// One "?" for each character outside ASCII.
std::string Ascii(const std::string& text) {
  std::string ascii;
  for (unsigned char byte : text) {
    if (byte < 0x80)
      ascii += char(byte);
    else if (byte >= 0xc0)
      ascii += '?';
  }
  return ascii;
}

}  // namespace

const std::string& AntiCheat::PRIVATE_KEY() { return Settings::Get().salt; }

void AntiCheat::SetInt(const std::string& key, int32_t value) {
  std::string guarded = key + "not_fake";
  Store::SetInt(guarded, value);
  Store::SetText(ChecksumKey(guarded), md5(guarded, value));
}

int32_t AntiCheat::GetInt(const std::string& key, int32_t defaultValue, int32_t fakeNumber) {
  std::string guarded = key + "not_fake";
  if (!Store::Has(guarded)) return Store::Has(key) ? ReadConverted(key, defaultValue, fakeNumber) : defaultValue;
  int32_t value = Store::Int(guarded);
  if (Matches(guarded, value)) return value;
  Report(key, std::to_string(value));
  return 0;
}

void AntiCheat::SetIntConverted(const std::string& newKey, int32_t value, int32_t fakeNumber) {
  int64_t largest = std::numeric_limits<int32_t>::max() / std::abs(int64_t(fakeNumber));
  int64_t next = std::clamp(int64_t(value) + 1, -largest, largest);
  if (next != int64_t(value) + 1) {
    Log::Error(newKey + " can't hold " + std::to_string(value) + "; it is kept as " + std::to_string(next - 1));
  }
  int32_t converted = int32_t(next * fakeNumber);
  Store::SetInt(newKey, converted);
  Store::SetText(ChecksumKey(newKey), md5(newKey, converted));
}

int32_t AntiCheat::GetIntConverted(const std::string& oldKey, const std::string& newKey, int32_t defaultValue,
                                   int32_t fakeNumber) {
  return Store::Has(newKey) ? ReadConverted(newKey, defaultValue, fakeNumber) : Store::Int(oldKey, defaultValue);
}

void AntiCheat::SetString(const std::string& key, const std::string& value) {
  Store::SetText(key, value);
  Store::SetText(ChecksumKey(key), md5(key, value));
}

std::string AntiCheat::GetString(const std::string& key, const std::string& defaultValue) {
  if (!Store::Has(key)) return defaultValue;
  std::string value = Store::Text(key);
  if (Matches(key, value)) return value;
  Report(key, Store::Has(ChecksumKey(key)) ? value : defaultValue);
  return defaultValue;
}

std::string AntiCheat::md5(const std::string& key, int32_t value) { return md5(key, std::to_string(value)); }

std::string AntiCheat::md5(const std::string& key, float value) {
  char text[32];
  return md5(key, std::string(text, std::to_chars(text, std::end(text), value).ptr));
}

std::string AntiCheat::md5(const std::string& key, const std::string& value) {
  static constexpr char kDigits[] = "0123456789ABCDEF";
  std::string text = Ascii(key + PRIVATE_KEY() + value), checksum;
  unsigned char digest[16];
  if (!EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_md5(), nullptr))
    throw std::runtime_error("no MD5 on this machine");
  for (unsigned char byte : digest) {
    if (!checksum.empty()) checksum += '-';
    checksum += kDigits[byte >> 4];
    checksum += kDigits[byte & 15];
  }
  return checksum;
}

std::string AntiCheat::GetString3Difficult(const std::string& difficult) {
  if (difficult == "Hard") return "Che_Do_BinhThuong";
  if (difficult == "Hell") return "Che_Do_Kho";
  return "Che_Do_De";
}

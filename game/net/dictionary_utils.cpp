#include "game/net/dictionary_utils.h"

#include <cfloat>
#include <cmath>

#include "game/frame/numbers.h"

namespace {

double WireFloat(const Json& json) {
  if (!json.IsText()) return json.Float();
  if (std::optional<double> number = ParseNumber<double>(json.Text())) return *number;
  throw DataError("expected a number");
}

int64_t WireInteger(const Json& json) {
  if (json.IsInt()) return json.Int();
  if (auto exact = json.IsText() ? ParseNumber<int64_t>(json.Text()) : std::nullopt) return *exact;
  double rounded = std::nearbyint(WireFloat(json));  // a tie goes to the even number
  if (std::abs(rounded) >= 0x1p63) throw DataError("out of range");
  return int64_t(rounded);
}

}  // namespace

std::string_view DictionaryUtils::KeyOf(std::string_view name) {
  if (name.ends_with('_')) name.remove_suffix(1);
  return name;
}

void DictionaryUtils::FailAt(const char* name, const DataError& error) {
  throw DataError(std::string(KeyOf(name)) + ": " + error.what());
}

void DictionaryUtils::Put(Json::Object& members, const char* name, Json value) {
  members.push_back({std::string(KeyOf(name)), std::move(value)});
}

void DictionaryUtils::Read(const Json& json, bool& value) { value = json.IsNumber() ? json.Float() != 0 : json.Bool(); }

void DictionaryUtils::Read(const Json& json, int32_t& value) {
  int64_t number = WireInteger(json);
  if (!std::in_range<int32_t>(number)) throw DataError("out of range");
  value = int32_t(number);
}

void DictionaryUtils::Read(const Json& json, int64_t& value) { value = WireInteger(json); }

void DictionaryUtils::Read(const Json& json, float& value) {
  double number = WireFloat(json);
  if (std::abs(number) > FLT_MAX) throw DataError("out of range");
  value = float(number);
}

void DictionaryUtils::Read(const Json& json, double& value) { value = WireFloat(json); }

void DictionaryUtils::Read(const Json& json, std::string& value) {
  value = json.IsNull() ? "" : json.IsNumber() ? json.Dump() : json.Text();
}

void DictionaryUtils::Read(const Json& json, std::optional<std::string>& value) {
  if (json.IsNull())
    value.reset();
  else
    Read(json, value.emplace());
}

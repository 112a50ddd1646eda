#include "game/state/serializable_set.h"

#include <set>

#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/state/cache_pvp.h"

namespace {

constexpr const char* kDownloadedSetKey = "sirializable_set_key";

template <class Sheet>
void CheckRows(const std::string& name, const std::optional<std::vector<typename Sheet::Row>>& rows) {
  if (!rows || (rows->empty() && !Sheet::GetDictionary().empty())) throw DataError(name + " is missing");
  std::set<typename Sheet::Key> keys;
  for (const auto& row : *rows) {
    auto key = tables::KeyOf<typename Sheet::Key>(row);
    if (!keys.insert(key).second) throw DataError(name + " repeats " + fields::KeyText(key));
  }
}

}  // namespace

SerializableSet SerializableSet::Parse(const std::string& text) { return FromJson<SerializableSet>(Json::Parse(text)); }

void CachePvp::serializableSet(const SerializableSet& set) { Store::SetText(kDownloadedSetKey, WriteJson(set).Dump()); }

std::optional<SerializableSet> CachePvp::serializableSet() try {
  std::string text = Store::Text(kDownloadedSetKey);
  if (text.empty() || text == "null") return {};
  return SerializableSet::Parse(text);
} catch (const DataError& error) {
  Log::Error(std::string("downloaded data set: ") + error.what());
  return {};
}

template <class Sheet>
void Deserializer::Fill(const std::string& name, std::optional<std::vector<typename Sheet::Row>>& rows) {
  if (!rows) throw DataError(name + " is missing");
  for (auto& row : *rows) {
    auto key = tables::KeyOf<typename Sheet::Key>(row);
    if (!Sheet::rows.try_emplace(key, std::move(row)).second)
      throw DataError(name + " repeats " + fields::KeyText(key));
  }
}

#define FILL_SHEET(sheet) Fill<sheet##Sheet>(#sheet "s", set.sheet##s);
void Deserializer::Deserialize(SerializableSet set) { FOR_EACH(FILL_SHEET, ALL_SHEETS) }

#define CLEAR_SHEET(sheet) sheet##Sheet::rows.clear();
void Deserializer::Clear() { FOR_EACH(CLEAR_SHEET, ALL_SHEETS) }

#define CHECK_SHEET(sheet) CheckRows<sheet##Sheet>(#sheet "s", set.sheet##s);
void Deserializer::Check(const SerializableSet& set) { FOR_EACH(CHECK_SHEET, ALL_SHEETS) }

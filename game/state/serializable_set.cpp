#include "game/state/serializable_set.h"

#include <set>
#include <type_traits>

#include "engine/data/content.h"
#include "engine/data/store.h"
#include "engine/device/log.h"
#include "game/state/cache_pvp.h"
#include "game/state/reward.h"

namespace {

const SavedKey kDownloadedSetKey(Owner::Operator, "sirializable_set_key");

template <class Row, class... Rows>
constexpr bool kIsOneOf = (std::is_same_v<Row, Rows> || ...);

// Lists may have any length. The rows of other sheets are looked up by key: without one of them a level doesn't start,
// a victory isn't saved, or a screen stays empty.
template <class Sheet>
constexpr bool kIsList = kIsOneOf<typename Sheet::Row, EndGameVideoRewardSheet, EventAccumulatedSheet, EventBoxRow,
                                  LuckyBoxRow, NextWaveRow, RateCardBoxSheet>;

template <class Sheet>
void CheckRows(const std::string& name, const std::optional<std::vector<typename Sheet::Row>>& rows,
               const std::vector<typename Sheet::Row>& builtIn) {
  if (!rows || (rows->empty() && !builtIn.empty())) throw DataError(name + " is missing");
  using Key = typename Sheet::Key;
  std::set<Key> keys;
  for (const auto& row : *rows) {
    auto key = tables::KeyOf<Key>(row);
    if (!keys.insert(key).second) throw DataError(name + " repeats " + fields::KeyText(key));
  }
  if constexpr (!kIsList<Sheet>) {
    for (const auto& row : builtIn) {
      auto key = tables::KeyOf<Key>(row);
      if (!keys.contains(key)) throw DataError(name + " lacks " + fields::KeyText(key));
    }
  }
}

// A set may also serve later versions of the game. What only they know isn't drawn from the boxes that the player pays
// for. Its chance is left to the first prize, which a box gives when no row is drawn; the next one may be far rarer.
template <class Row>
void RemoveUnknownPrizes(std::vector<Row>& rows) {
  float before = 0, removed = 0;
  for (Row& row : rows) {
    const float chance = row.total_percent - std::exchange(before, row.total_percent);
    if (!Reward(row.name)) removed += chance;
    row.total_percent -= removed;
  }
  std::erase_if(rows, [](const Row& row) { return !Reward(row.name); });
}

}  // namespace

SerializableSet SerializableSet::Parse(const std::string& text) { return FromJson<SerializableSet>(Json::Parse(text)); }

SerializableSet SerializableSet::BuiltIn() { return Parse(Content::ReadText("tables/SerializableSet.json")); }

void CachePvp::serializableSet(const SerializableSet& set) { Store::SetText(kDownloadedSetKey, WriteJson(set).Dump()); }

std::optional<SerializableSet> CachePvp::serializableSet() try {
  std::string text = Store::Text(kDownloadedSetKey);
  if (text.empty() || text == "null") return {};
  SerializableSet set = SerializableSet::Parse(text);
  SerializableSet::EachField(set, [](const char*, auto& rows) {
    if constexpr (requires { rows->front().name, rows->front().total_percent; })
      if (rows) RemoveUnknownPrizes(*rows);
  });
  Deserializer::Check(set);  // again, since an update of the game may need more rows
  return set;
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

#define CHECK_SHEET(sheet) CheckRows<sheet##Sheet>(#sheet "s", set.sheet##s, builtIn.sheet##s.value());
void Deserializer::Check(const SerializableSet& set) {
  const SerializableSet builtIn = SerializableSet::BuiltIn();
  FOR_EACH(CHECK_SHEET, ALL_SHEETS)
}

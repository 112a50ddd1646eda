#include "game/state/serializable_set.h"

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

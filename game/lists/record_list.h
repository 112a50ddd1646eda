#pragma once
#include <stdexcept>

#include "engine/device/log.h"
#include "game/lists/pooled_list.h"

// What tells one record from another: its id, the id of its room, or the player's code.
template <class Record>
std::string KeyOfRecord(const Record& record) {
  if constexpr (requires { std::string(record.id); })
    return record.id;
  else if constexpr (requires { std::to_string(record.id); })
    return std::to_string(record.id);
  else if constexpr (requires { record.roomId; })
    return record.roomId;
  else
    return record.code;
}

template <class Record>
class RowOf;

// A pooled list of these records: the base of all named lists.
template <class Record>
class ListOf : public PooledList {
 public:
  std::vector<Record> originalData;

  // Shows these records in place of all others. A header stands before each record of `sections`.
  void InitTableView(std::vector<Record> records, const std::vector<int>& sections = {}, int startIndex = 0) {
    originalData = std::move(records);
    SetSectionIndices(sections);
    this->startIndex = startIndex;
    Build(int(originalData.size()));
  }
  void InitTableViewImp(std::vector<Record> records, const std::vector<int>& sections = {}, int startIndex = 0) {
    InitTableView(std::move(records), sections, startIndex);
  }
  void SetOriginalData(std::vector<Record> records) { originalData = std::move(records); }
  // Builds the list anew from the records, headers and start that it has.
  void RefreshTableView() {
    if (enableLog && originalData.empty())
      Log::Warning("InfiniteListPopulator.InitTableView() trying to refresh with no data");
    Build(int(originalData.size()));
  }

  void Append(const std::vector<Record>& records) {
    originalData.insert(originalData.end(), records.begin(), records.end());
    Insert(int(records.size()), false);
  }
  // A reader at the top sees them; one further down keeps their place.
  void PutInFront(const std::vector<Record>& records) {
    originalData.insert(originalData.begin(), records.begin(), records.end());
    Insert(int(records.size()), true);
  }
  // Takes the place of the record with the same key. Returns false if there is none.
  bool Replace(const Record& record) {
    auto old = Find(KeyOf(record));
    if (old == originalData.end()) return false;
    *old = record;
    RefillRecord(int(old - originalData.begin()));
    return true;
  }
  auto Find(const std::string& key) {
    return std::find_if(originalData.begin(), originalData.end(),
                        [&](const Record& each) { return KeyOf(each) == key; });
  }
  virtual std::string KeyOf(const Record& record) const { return KeyOfRecord(record); }
  // The height of its row and the gap below. It is asked for when the record arrives or changes, in view or not, and
  // when its state changes.
  virtual float HeightOf(const Record& record) const { return cellHeight + padding; }

 protected:
  // What a tap on a row does.
  virtual void OnClick(const Record& record) {}

  void FillRow(ListRow& row, int record) final {
    auto* fitting = dynamic_cast<RowOf<Record>*>(&row);
    if (!fitting) throw std::logic_error("the row template " + itemPrefab.name() + " is one of another list");
    if (record < int(originalData.size())) fitting->SetData(originalData[record]);
  }
  std::string KeyOf(int record) const final { return KeyOf(originalData.at(record)); }
  float HeightOf(int record) const final { return HeightOf(originalData.at(record)); }
  void Clicked(int record) final {
    if (record < int(originalData.size())) OnClick(originalData[record]);
  }
};

// A row that shows such a record.
template <class Record>
class RowOf : public ListRow {
 public:
  // Sets every widget, so that nothing of the previous record remains. May run before OnCreated.
  virtual void SetData(const Record& record) = 0;

 protected:
  ListOf<Record>& list() const { return static_cast<ListOf<Record>&>(*listPopulator); }
  const Record& record() const { return list().originalData.at(list().GetRealIndexForItem(itemDataIndex)); }
  // What the list remembers about this record, see PooledList::dictionaryType.
  int state(int first = 0) const { return list().State(list().KeyOf(record()), first); }
  void SetState(int state) { list().SetState(list().KeyOf(record()), state); }
};

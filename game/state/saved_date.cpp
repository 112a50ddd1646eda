#include "game/state/saved_date.h"

#include "engine/data/store.h"

DateTime SavedDate::Get() const {
  if (!Store::Has(key_)) return Calendar::Now() + fromNow_;
  return DateTime::Parse(Store::Text(key_)).value_or(DateTime());
}

void SavedDate::Set(DateTime time) const { Store::SetText(key_, time.Text("yyyy-MM-ddTHH:mm:ss")); }

DateTime SavedDate::GetAndKeep() const {
  if (!Store::Has(key_)) Set(Calendar::Now() + fromNow_);
  return Get();
}

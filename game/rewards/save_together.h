#pragma once
#include "engine/data/store.h"

// Grants a reward together with its price or its claimed mark: both are on the disk when this returns, and a crash in
// between keeps neither.
inline void SaveTogether(const std::function<void()>& changes) {
  Store::Transaction(changes);
  Store::Save();
}

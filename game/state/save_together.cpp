#include "game/state/save_together.h"

#include <utility>
#include <vector>

#include "engine/data/store.h"
#include "engine/object/behaviour.h"
#include "engine/time/routine.h"

namespace {

struct Transactions {
  struct Waiting {
    std::function<void()> action;
    ServerUpdates updates;
  };
  static inline int underWay = 0;  // one within the other
  static inline ServerUpdates updates = ServerUpdates::Sent;
  static inline std::vector<Waiting> waiting;

  STATICS(underWay, updates, waiting)
};

void RunWith(ServerUpdates updates, const std::function<void()>& action) {
  ServerUpdates before = std::exchange(Transactions::updates, updates);
  AtEnd restore([before] { Transactions::updates = before; });
  action();
}

// Changes the store, or undoes all and forgets what waited for it.
void Attempt(const std::function<void()>& changes) {
  size_t before = Transactions::waiting.size();
  ++Transactions::underWay;
  AtEnd ended([] { --Transactions::underWay; });
  try {
    Store::Transaction(changes);
  } catch (...) {
    Transactions::waiting.resize(before);
    throw;
  }
}

}  // namespace

void SaveTogether(const std::function<void()>& changes, ServerUpdates updates) {
  RunWith(DropsServerUpdates() ? ServerUpdates::Dropped : updates, [&] { Attempt(changes); });
  if (Transactions::underWay > 0) return;
  Store::Save();
  for (const auto& [action, updatesThen] : std::exchange(Transactions::waiting, {})) {
    Guarded("after saving", [&] { RunWith(updatesThen, action); });
  }
}

void AfterSaving(std::function<void()> action) {
  if (Transactions::underWay > 0)
    Transactions::waiting.push_back({std::move(action), Transactions::updates});
  else
    action();
}

bool DropsServerUpdates() { return Transactions::updates == ServerUpdates::Dropped; }

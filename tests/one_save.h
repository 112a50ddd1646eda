#pragma once
#include <gtest/gtest.h>

#include <memory>
#include <optional>

#include "engine/data/store.h"
#include "engine/device/files.h"
#include "game/state/state_change.h"

// Runs the action and fails the test if its changes reach the disk one after the other. A crash in between would keep a
// payment without its goods, or the reverse.
template <class Action>
auto InOneSave(Action action) {
  auto saved = std::make_shared<std::optional<std::string>>();  // what was on the disk when the first change was told
  StateChange::Told.Add([watching = std::weak_ptr(saved)](const StateChange& change) {
    auto first = watching.lock();
    if (!first) return;
    Store::Save();
    std::optional<std::string> now = Files::Read(Folders::Data() + "/store.json");
    if (!*first) *first = now;
    EXPECT_TRUE(now == *first) << change.what << " is outside the transaction";
  });
  return action();
}

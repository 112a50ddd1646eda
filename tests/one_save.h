#pragma once
#include <gtest/gtest.h>

#include <memory>

#include "engine/data/store.h"
#include "game/state/state_change.h"

// Runs the action and fails the test if a change that it makes could reach the disk on its own, outside a transaction.
// A crash at that moment would keep a payment without its goods, or the reverse.
template <class Action>
auto InOneSave(Action action) {
  auto running = std::make_shared<bool>();
  StateChange::Told.Add([watching = std::weak_ptr(running)](const StateChange& change) {
    if (!watching.expired()) EXPECT_FALSE(Store::Save()) << change.what << " is outside a transaction";
  });
  return action();
}

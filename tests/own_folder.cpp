#include <gtest/gtest.h>

#include <optional>

#include "engine/data/content.h"
#include "tools/rehearsal.h"

namespace {

// Tests have content of their own, and touch neither the player's files nor anything else on this machine.
struct OwnFolder : testing::Environment {
  void SetUp() override {
    rehearsal.emplace();
    Content::AddFolder(TESTS_DIR "/content");
  }
  void TearDown() override { rehearsal.reset(); }
  std::optional<Rehearsal> rehearsal;
};

[[maybe_unused]] const auto* registered = testing::AddGlobalTestEnvironment(new OwnFolder);

}  // namespace

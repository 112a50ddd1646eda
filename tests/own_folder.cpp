#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/data/content.h"
#include "engine/data/store.h"
#include "engine/device/device.h"

namespace {

// Tests have content of their own, and touch neither the player's files nor anything else on this machine.
struct OwnFolder : testing::Environment {
  void SetUp() override {
    char name[] = "/tmp/tests-XXXXXX";
    folder = mkdtemp(name);
    Device::Rehearse(folder);
    Content::AddFolder(SOURCE_DIR "/tests/content");
  }
  void TearDown() override {
    Store::Save();
    std::filesystem::remove_all(folder);
  }
  std::string folder;
};

[[maybe_unused]] const auto* registered = testing::AddGlobalTestEnvironment(new OwnFolder);

}  // namespace

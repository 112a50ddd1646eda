#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "engine/data/store.h"
#include "engine/device/device.h"

namespace {

// No test touches the player's own files or opens anything on this machine.
struct OwnFolder : testing::Environment {
  void SetUp() override {
    char name[] = "/tmp/tests-XXXXXX";
    folder = mkdtemp(name);
    Device::Rehearse(folder);
  }
  void TearDown() override {
    Store::Save();
    std::filesystem::remove_all(folder);
  }
  std::string folder;
};

[[maybe_unused]] const auto* registered = testing::AddGlobalTestEnvironment(new OwnFolder);

}  // namespace

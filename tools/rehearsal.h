#pragma once
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/data/store.h"
#include "engine/device/device.h"

// A new player on a device of their own, for tests and tools: what is saved goes with it, and nobody's game is touched.
// Stands before the engine, which saves as it ends.
class Rehearsal {
 public:
  Rehearsal() {
    char name[] = "/tmp/rehearsal-XXXXXX";
    if (!mkdtemp(name)) throw std::runtime_error("cannot make a folder in /tmp");
    folder_ = name;
    Device::Rehearse(folder_);
  }
  ~Rehearsal() {
    Store::Save();
    std::filesystem::remove_all(folder_);
  }
  Rehearsal(const Rehearsal&) = delete;

  // For files of a moment.
  const std::string& folder() const { return folder_; }

 private:
  std::string folder_;
};

#pragma once
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/data/store.h"
#include "engine/device/device.h"

// A temporary data folder with a new player, for tests and tools, so that no real save is touched. Create it before the
// engine, which saves when it is destroyed.
class Rehearsal {
 public:
  Rehearsal() {
    // In memory where that is possible, since plays save far more often than a disk likes.
    folder_ = access("/dev/shm", W_OK) == 0 ? "/dev/shm/rehearsal-XXXXXX" : "/tmp/rehearsal-XXXXXX";
    if (!mkdtemp(folder_.data())) throw std::runtime_error("cannot make the folder " + folder_);
    Device::Rehearse(folder_);
  }
  ~Rehearsal() {
    Store::Save();
    std::filesystem::remove_all(folder_);
  }
  Rehearsal(const Rehearsal&) = delete;

  // For temporary files.
  const std::string& folder() const { return folder_; }

 private:
  std::string folder_;
};

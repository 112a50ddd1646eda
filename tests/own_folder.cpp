#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <optional>

#include "engine/data/content.h"
#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/object/statics.h"
#include "tools/rehearsal.h"

namespace {

// Gives each test an empty data folder, fresh static state and the standard screen, so that no test touches the
// player's files or depends on another one. Tests also see the content of their own folder and of the samples.
class OwnFolder : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    Content::AddFolder(TESTS_DIR "/../content/samples");
    Content::AddFolder(TESTS_DIR "/content");
  }
  void OnTestStart(const testing::TestInfo&) override {
    rehearsal_.emplace();
    Store::Open(rehearsal_->folder());
    Screen::SetPixels({720, 1280});
  }
  void OnTestEnd(const testing::TestInfo&) override {
    Statics::Reset();
    rehearsal_.reset();
  }

  std::optional<Rehearsal> rehearsal_;
};

// Prints the log of a test only if it fails. With LIVE_LOG=1, as ctest sets it, each line is printed at once, so that
// it also shows how a test came to crash or hang.
class LogOfFailures : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    Log::SetOutput(true);  // the game switches it off
    if (std::getenv("LIVE_LOG")) return;
    lines_ = open_memstream(&text_, &length_);
    Log::SetStream(lines_);
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (!lines_) return;
    Log::SetStream(stderr);
    std::fclose(std::exchange(lines_, nullptr));
    if (test.result()->Failed()) std::fwrite(text_, 1, length_, stderr);
    std::free(text_);
  }

  std::FILE* lines_ = nullptr;
  char* text_ = nullptr;
  size_t length_ = 0;
};

[[maybe_unused]] const bool listening = [] {
  auto& listeners = testing::UnitTest::GetInstance()->listeners();
  listeners.Append(new LogOfFailures);
  listeners.Append(new OwnFolder);
  return true;
}();

}  // namespace

#include <gtest/gtest.h>

#include <optional>

#include "engine/data/content.h"
#include "engine/object/statics.h"
#include "tools/rehearsal.h"

namespace {

// Gives each test an empty data folder and fresh static state, so that no test touches the player's files or depends
// on another one. Tests also see the content of their own folder and of the samples.
class OwnFolder : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override {
    Content::AddFolder(TESTS_DIR "/../content/samples");
    Content::AddFolder(TESTS_DIR "/content");
  }
  void OnTestStart(const testing::TestInfo&) override {
    rehearsal_.emplace();
    Store::Open(rehearsal_->folder());
  }
  void OnTestEnd(const testing::TestInfo&) override {
    Statics::Reset();
    rehearsal_.reset();
  }

  std::optional<Rehearsal> rehearsal_;
};

[[maybe_unused]] const bool ownFolder = (testing::UnitTest::GetInstance()->listeners().Append(new OwnFolder), true);

}  // namespace

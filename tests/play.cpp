#include "tests/play.h"

#include "engine/data/random.h"
#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "tools/prepared_save.h"

Play::Play() {
  Random::Seed(1);
  Device::Take();  // forgets what an earlier test in this process left
  PreparedSave::SkipCalendars();
  listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    log_.emplace_back(text);
    if (kind != Log::kException) return;
    for (const std::string& each : expected_) {
      if (text.find(each) != text.npos) return;
    }
    ADD_FAILURE() << "exception in the game: " << text;
  });
}

Play::~Play() { Log::StopListening(listener_); }

void Play::Open(const std::string& scene) {
  Scenes::Load(scene);
  ASSERT_TRUE(hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 5)) << "there is no scene " << scene;
  hand.Wait(0.05);
}

void Play::Restart(Exit exit, const std::string& scene) {
  if (exit == Quit) Engine::Quit();
  DateTime now = Calendar::Now();
  engine.Restart(Store::Discard);
  Calendar::Set(now);
  PreparedSave::SkipCalendars();
  Scenes::Load(scene);
  hand.Wait(0.05);
}

bool Play::Logged(const std::string& text) const {
  for (const std::string& entry : log_) {
    if (entry.find(text) != entry.npos) return true;
  }
  return false;
}

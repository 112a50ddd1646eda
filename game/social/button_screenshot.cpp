#include "game/social/button_screenshot.h"

#include <cmath>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/device/social_network.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/frame/settings.h"

COMPONENT(ButtonScreenshotAndShareFB)

namespace {

constexpr const char* kScreenshot = "screenshot";

void DeleteOldScreenshots() {
  std::error_code error;
  for (const auto& file : std::filesystem::directory_iterator(Folders::Data(), error)) {
    if (file.path().extension() == ".png" && file.path().filename().string().starts_with(kScreenshot))
      std::filesystem::remove(file.path(), error);
  }
}

bool SaveScreen(const std::string& file) {
  try {
    Vec2 screen = Screen::Pixels();
    DrawToFile(file, int(screen.x), int(screen.y));
    return true;
  } catch (const DataError& error) {
    Log::Error(error.what());
    return false;
  }
}

}  // namespace

// Newer versions of Android don't let other apps read the game's files.
void ButtonScreenshotAndShareFB::OnEnabled() {
  constexpr int kClosed = 24;
  BeIdle(true);
  if (SocialNetwork::Instance()->androidLevel() >= kClosed) object().SetActive(false);
}

void ButtonScreenshotAndShareFB::BeIdle(bool idle) {
  watermarkParent->SetActive(!idle);
  background->SetActive(idle);
  Get<Button>()->SetEnabled(idle);
}

void ButtonScreenshotAndShareFB::ScreenshotAndShareFBEndPVP() {
  StopRoutines();
  watermarkParent->SetLocalScale(10);
  BeIdle(false);
  DeleteOldScreenshots();
  Start(Capture());
}

Routine ButtonScreenshotAndShareFB::Capture() {
  constexpr int kShakenFrames = 22;
  co_await ScaleTo(watermarkParent, 1, 0.1f).RealTime();
  for (int frame = 0; frame < kShakenFrames; ++frame) {
    co_await EndOfFrame();
    float shift = float(std::sin(Time::Now() * speed)) * amount;
    watermark->SetLocalPosition({shift, shift});
  }
  co_await NextFrame();
  std::string file = Folders::Data() + '/' + kScreenshot + std::to_string(Calendar::Now().Since1970() / 1000) + ".png";
  if (SaveScreen(file)) SocialNetwork::Instance()->SharePicture(file, Settings::Get().gamePage);
  BeIdle(true);
}

#include "game/popups/screen_shape.h"

#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "game/state/cache_game.h"

COMPONENT(ScalePopup)
COMPONENT(CheckTopIphoneX)
COMPONENT(CheckShowEventEndTime)

static float Ratio() { return Screen::Pixels().y / Screen::Pixels().x; }
static bool HasNotch() { return double(Ratio()) > 2.15; }

void ScalePopup::OnFirstFrame() {
  CacheGame::SetRatioScreen(Ratio());
  SetScaleScreen();
}

void ScalePopup::SetScaleScreen() {
  float ratio = CacheGame::GetRatioScreen();
  Log::Info(object().name().str() + '_' + std::to_string(ratio));
  object().SetLocalScale(ratio > 1.9f     ? scaleScreenLong
                         : ratio >= 1.72f ? scaleScreenNormal
                         : ratio >= 1.65f ? scaleScreenNormalWide
                         : ratio >= 1.45f ? scaleScreenWide
                                          : scaleScreenBigWide);
}

void CheckTopIphoneX::OnFirstFrame() {
  if (HasNotch()) object().SetLocalPosition(posTopIPx);
}

void CheckShowEventEndTime::OnCreated() {
  if (HasNotch()) object().SetActive(false);
}

#include "game/notices/button_text_running.h"

#include <algorithm>

#include "engine/device/device.h"
#include "engine/locale/unicode.h"
#include "engine/time/time.h"
#include "engine/ui/root.h"
#include "engine/ui/touch.h"
#include "game/popups/popup_manager.h"

COMPONENT(ButtonTextRunning)

namespace {

constexpr float kSecondsPerCharacter = 0.5f;

float CrossingSeconds(std::string_view text) {
  float seconds = 0;
  for (size_t at = 0; at < text.size(); Unicode::Next(text, at)) seconds += kSecondsPerCharacter;
  return seconds;
}

}  // namespace

void ButtonTextRunning::SetData(const std::string& text, float startPosition, float passed, const std::string& link) {
  if (currentText.empty()) {
    currentPositionX = startPosition;
    timePassed = timeShown_ = 0;
  } else {
    currentText += ' ';
  }
  currentText += text;
  std::ranges::replace(currentText, '\n', ' ');  // the strip has one line
  timePassed += passed;
  timeRemaining = CrossingSeconds(currentText) - timePassed;
  url = link;
  Get<TouchArea>()->SetEnabled(!url.empty());  // without a link, touches reach what lies below the strip
  lTextRunning->SetText(currentText);
  Place();
}

void ButtonTextRunning::OnFrame() {
  float seconds = Time::RealDelta();
  if (seconds >= timeRemaining) {
    currentText.clear();
    return PopupManager::Instance()->HideTextRunningPopup();
  }
  float end = -(lTextRunning->width() + kStartX);
  currentPositionX += (end - currentPositionX) * seconds / timeRemaining;
  timeRemaining -= seconds;
  timePassed += seconds;
  timeShown_ += seconds;
  Place();
}

float ButtonTextRunning::Presence() {
  Ref<ButtonTextRunning> ticker = PopupManager::Instance()->FindPopup<ButtonTextRunning>("text_running");
  return ticker && ticker->isActive() ? ticker->Get<Widget>()->alpha() : 0;
}

// On a wider screen the way is stretched, so that the text still starts and ends outside. The strip fades in and out.
void ButtonTextRunning::Place() {
  constexpr float kFade = 0.3f;
  Get<Widget>()->SetAlpha(std::clamp(std::min(timeShown_, timeRemaining) / kFade, 0.f, 1.f));
  float shareOfWay = (kStartX - currentPositionX) / (lTextRunning->width() + 2 * kStartX);
  lTextRunning->object().SetLocalPosition({currentPositionX + UIRoot::Added().x * (0.5f - shareOfWay), 0});
}

void ButtonTextRunning::OpenUrl() {
  if (!url.empty()) Device::OpenAddress(url);
}

void ButtonTextRunning::OnDestroyed() {
  Ref<PopupManager> popups = PopupManager::Instance();
  if (popups && !currentText.empty()) popups->RunningTextAgain(currentText, currentPositionX, timePassed);
}

// ---- the manager's side

void PopupManager::ShowTextRunningPopup(const std::string& text, float startPosition, float timeRemaining,
                                        const std::string& url) {
  if (text.empty()) return;
  if (auto ticker = Open<ButtonTextRunning>("text_running")) ticker->SetData(text, startPosition, timeRemaining, url);
}

void PopupManager::HideTextRunningPopup() {
  if (FindPopup("text_running")) interruptedText_.reset();
  Hide("text_running");
}

void PopupManager::RunningTextAgain(const std::string& text, float startPosition, float timeRemaining) {
  interruptedText_ = {text, startPosition, timeRemaining};
}

void PopupManager::OnSceneFinishedLoading() {
  if (!interruptedText_ || !IsMenuScene()) return;
  auto [text, startPosition, timePassed] = *std::exchange(interruptedText_, {});
  ShowTextRunningPopup(text, startPosition, timePassed, "");
}

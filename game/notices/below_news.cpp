#include "game/notices/below_news.h"

#include <utility>

#include "engine/time/ease.h"
#include "game/notices/button_text_running.h"

COMPONENT(BelowNews)

void BelowNews::OnFrame() {
  constexpr float kRoom = 56;
  float lowered = kRoom * Eased(Ease::InOutQuad, ButtonTextRunning::Presence());
  if (lowered == lowered_) return;
  object().SetLocalPosition(object().localPosition() - Vec2{0, lowered - std::exchange(lowered_, lowered)});
}

/*
 * Shows the state of the level and the ship in labels, and scrolls the background with what stands
 * on it. The labels follow events: a handler reads the current value anew and writes it behind its
 * words. OffsetScroller computes the picture's offset from the time since its first frame, while
 * GroundManager moves its object step by step at the matching speed.
 */
#include "game/samples/kit/hud.h"

#include <cmath>

#include "engine/data/random.h"
#include "engine/time/time.h"
#include "game/levels/waves/level_manager.h"
#include "game/samples/kit/player_parts.h"

COMPONENT(Zorvik::HUDManager)
COMPONENT(Zorvik::OffsetScroller)
COMPONENT(Zorvik::GroundManager)

namespace Zorvik {

using Player = QuickAccess::Player;

void HUDManager::OnFirstFrame() {
  auto show = [this](Ref<Label> text, auto& event, const char* words, auto value) {
    // The event's own number is ignored in favour of value(). `words` is kept as a bare pointer,
    // so it must be a string literal or live as long.
    event.Add(this, [=](int) { text->SetText(words + std::to_string(value())); });
  };
  auto level = LevelManagerCore::Instance();
  show(scoreText, level->OnScoreChange, "Score: ", LevelManagerCore::Score);
  level->OnGameStateChange.Add(this, [this](GameStateType state) {
    if (state == GameStateType::Playing) return;
    endGameNotification->object().SetActive(true);
    // Whatever is neither Playing nor GameOver counts as a victory.
    endGameNotification->SetText(state == GameStateType::GameOver ? "GAME OVER" : "VICTORY");
  });
  // Without a ship the score and the outcome still work; the other three labels have nothing to
  // follow.
  if (!Player::transform()) return;
  show(starText, Player::State()->onAddStar, "Star: ", [] { return Player::State()->Star(); });
  show(liveText, Player::Health()->onCurrentHPChange, "Live: ", [] { return Player::Health()->CurrentHP(); });
  show(bulletLevelText, Player::Attack()->onBulletLevelChange,
       "Bullet: ", [] { return Player::Attack()->BulletLevel(); });
}

void HUDManager::ChangeColor(const std::string& image) {
  // Red, green and blue follow the hue a third of a turn apart.
  float hue = Random::Between(0, 360), saturation = Random::Between(0, 1), value = Random::Between(0, 1);
  // Full up to 60 degrees from the hue, then falling until 120. Hue 60 with full saturation and
  // value gives red 1, green 1 and blue 0, which is yellow.
  auto channel = [=](float turn) {
    float away = std::abs(AngleBetween(hue, turn)) / 60;
    return value * (1 - saturation * std::clamp(away - 1, 0.f, 1.f));
  };
  object().FindPart<Tinted>(image)->SetColour({channel(0), channel(120), channel(240), 1});
}

void HUDManager::ChangeMoveMode(const std::string& text) {
  auto move = Player::Move();
  move->moveMode = move->moveMode == MoveMode::Touch ? MoveMode::Relative : MoveMode::Touch;
  object().FindPart<Label>(text)->SetText(EnumText(move->moveMode));
}

void OffsetScroller::OnFirstFrame() {
  renderer_ = Get<TiledSprite>();
  savedOffset = renderer_->offset;
  start_ = Time::Now();
}

void OffsetScroller::OnFrame() {
  double pictures = (Time::Now() - start_) * scrollSpeed;
  // Keeps the fraction alone, since whole pictures look the same: 2.5 becomes 0.5. With floor a
  // negative speed works too, as -0.3 becomes 0.7.
  renderer_->offset = {savedOffset.x, float(pictures - std::floor(pictures))};
}

void OffsetScroller::OnDisabled() {
  // It can be disabled before its first frame, when there is no renderer and no saved offset yet.
  if (renderer_) renderer_->offset = savedOffset;
}

void GroundManager::OnFrame() {
  float height = backGroundScroller->object().localScale().y;
  // One picture is half the object's height: at 0.5 pictures a second and a height of 20 the
  // ground sinks 5 units a second.
  SetPosition(position() - Vec2{0, Time::Delta() * backGroundScroller->scrollSpeed * height / 2});
}

}  // namespace Zorvik

#include "game/bosses/boss_body.h"

#include <algorithm>

#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/frame/fu.h"
#include "game/frame/shake_camera.h"
#include "game/frame/sound_manager.h"

COMPONENT(BossWound)
COMPONENT(BossBody)

void BossBody::OnCreated() {
  sprites_ = object().GetAll<Sprite>(true);
  std::erase_if(sprites_, [](const Ref<Sprite>& sprite) { return sprite->tint != Colour(); });
  wounds_ = object().GetAll<BossWound>(true);
}

void BossBody::OnFrame() {
  constexpr float kMost = 22, kEase = 3.5f;  // degrees; the share of the difference that it turns in a second
  if (lean == 0 || Time::Delta() <= 0) return;
  float x = parent()->position().x, speed = (x - std::exchange(lastX_, x)) / Time::Delta();
  float angle = object().localAngle(), wanted = std::clamp(speed * lean, -kMost, kMost);
  object().SetLocalAngle(angle + AngleBetween(angle, wanted) * std::min(kEase * Time::Delta(), 1.f));
}

// A boss is hit a dozen times a second: at the strength of a small enemy's flash it would strobe, and one with
// white wings at little more than this.
void BossBody::SetColour(Colour colour) {
  constexpr float kFlashStrength = 0.2f;
  auto soften = [](float channel) { return channel > 1 ? Lerp(1.f, channel, kFlashStrength) : channel; };
  colour_ = colour;
  for (auto& sprite : sprites_) sprite->tint = {soften(colour.r), soften(colour.g), soften(colour.b), colour.a};
}

void BossBody::ShowDamage(float share, bool isArriving) {
  for (auto& wound : wounds_) {
    if (wound->object().active() || share * 100 >= wound->below) continue;
    wound->object().SetActive(true);
    if (!isArriving) Explode(wound->position());
    if (wound->lost && !isArriving) ThrowOff(*wound->lost, 2.5f);
    if (wound->lost) wound->lost->SetActive(false);
  }
}

void BossBody::Repair() {
  SetColour({});
  for (auto& wound : wounds_) {
    wound->object().SetActive(false);
    if (wound->lost) wound->lost->SetActive(true);
  }
}

Routine BossBody::Burning(float seconds) {
  constexpr int kExplosions = 11;
  const Colour whiteHot{7, 4.3f, 2.8f};
  Shake(&object(), seconds, {0.1f, 0.1f}, 24).OwnedBy(this);
  ColourTo(Ref<BossBody>(this), whiteHot, seconds).Ease(Ease::InQuad).OwnedBy(this);
  for (int i = 0; i < kExplosions && !sprites_.empty(); ++i) {
    Rect area = sprites_[size_t(dice_.Share() * float(sprites_.size()))]->Bounds();
    Explode(area.Middle() + area.Size() * Vec2{Between(-0.25f, 0.25f), Between(-0.25f, 0.25f)});
    co_await Seconds(seconds / kExplosions);
  }
}

void BossBody::BreakApart() {
  ShakeCamera::DoShake();
  Fu::SpawnExplosion(blast, position());
  ThrowOff(object(), 5);
}

void BossBody::Explode(Vec2 at) {
  Fu::SpawnExplosion(explosion, at);
  SoundManager::SoundEnemyDie();
}

void BossBody::ThrowOff(SceneObject& part, float distance) {
  const Colour burntOut{0.5f, 0.2f, 0.15f, 0};
  for (auto& sprite : sprites_) {
    const SceneObject& source = sprite->object();
    if (!source.activeInTree() || (&source != &part && !source.IsBelow(part))) continue;
    Ref<SceneObject> piece = SceneObject::Make("debris");
    piece->SetPosition(source.position());
    piece->SetLocalAngle(source.angle());
    piece->SetLocalScale(source.scale());
    Ref<Sprite> copy = piece->Add<Sprite>();
    copy->picture = sprite->picture;
    copy->order = sprite->order;

    Vec2 outward = sprite->Bounds().Middle() - position() + Vec2{Between(-0.5f, 0.5f), Between(-0.5f, 0.5f)};
    bool isHull = sprite->Bounds().Size().x > 3.5f;  // too large to tumble: it burns away inside the blast
    float seconds = isHull ? 0.3f : Between(1.1f, 1.7f);
    if (!isHull) {
      MoveTo(piece, outward.Normalized() * distance * Between(0.6f, 1.2f), seconds).Relative();
      TurnTo(piece, Between(-200, 200), seconds).Relative();
    }
    ColourTo(copy, burntOut, seconds).Ease(Ease::InQuad).Then([piece] { piece->Destroy(); });
  }
}

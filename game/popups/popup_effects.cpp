#include "game/popups/popup_effects.h"

#include "engine/object/messages.h"
#include "engine/time/tween.h"
#include "engine/ui/root.h"
#include "game/net/event_name.h"

COMPONENT(EffectOpenPopup)
COMPONENT(EffectVipLeaderboard)
COMPONENT(ShowReceiveItemsFX)

// ---- opening a popup

void EffectOpenPopup::OnFirstFrame() {
  isStarted = true;
  PlayTween();
}

void EffectOpenPopup::OnEnabled() {
  if (isStarted) PlayTween();
}

void EffectOpenPopup::PlayTween() {
  ResetStateBeforeTween();
  Start(Open());
}

void EffectOpenPopup::ResetStateBeforeTween() {
  Vec2 screen = UIRoot::Size(), at = object().localPosition();
  switch (effectType) {
    case EffectType::Scale: return object().SetLocalScale(0);
    case EffectType::MoveUp: return object().SetLocalPosition({at.x, -screen.y});
    case EffectType::MoveLeft: return object().SetLocalPosition({-screen.x, at.y});
    case EffectType::MoveRight: return object().SetLocalPosition({screen.x, at.y});
    case EffectType::MoveListItemLeft:
      for (Ref<SceneObject>& row : listItems) row->SetLocalPosition({-screen.x, row->localPosition().y});
  }
}

Routine EffectOpenPopup::Open() {
  co_await NextFrame();
  auto play = [this](Tween tween) { return tween.Ease(curve).RealTime().OwnedBy(this); };
  if (effectType == EffectType::Scale) {
    play(ScaleTo(&object(), orginalScale, actionTime));
  } else if (effectType == EffectType::MoveUp) {
    play(LocalMoveYTo(&object(), 0, actionTime)).Snapped();
  } else if (!IsMoveListItem()) {
    play(LocalMoveXTo(&object(), 0, actionTime)).Snapped();
  }
  for (size_t i = 0; IsMoveListItem() && i < listItems.size(); ++i) {
    if (listItems[i]->active()) play(LocalMoveXTo(listItems[i], 0, actionTime)).Snapped().Delay(float(i) * betweenTime);
  }
}

// ---- the frame of VIPs

void EffectVipLeaderboard::SetData(const std::string& tier) {
  running_.Stop();
  running_ = Start(fx(tier == "silver" ? "VIPBG_export2-animation_"
                      : tier == "gold" ? "VIPBG_export3-animation_"
                                       : "VIPBG_export1-animation3_"));
}

Routine EffectVipLeaderboard::fx(std::string prefix) {
  constexpr int kPictures = 10;
  co_await Seconds(0.33f);
  sFx->SetPicture(prefix + "0");
  sFx->MakePixelPerfect();
  for (int i = 0;; i = (i + 1) % kPictures) {
    co_await RealSeconds(0.05f);
    sFx->SetPicture(prefix + std::to_string(i));
  }
}

// ---- the "+150" effect

void ShowReceiveItemsFX::OnFirstFrame() {
  Messages::Listen(EventName::OnDisableShowReceiveItemFX, this, [this] { object().SetActive(false); });
}

void ShowReceiveItemsFX::PlayFX(int amount) {
  amountText->SetText("+" + std::to_string(amount));
  object().SetActive(true);
  for (Ref<Tweener> tween : {Ref<Tweener>(tweenAlphaText), Ref<Tweener>(tweenPositionText)}) {
    tween->ResetToBeginning();
    tween->PlayForward();
  }
  particlesFX->Play();
}

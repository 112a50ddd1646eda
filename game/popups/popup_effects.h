#pragma once
#include <vector>

#include "engine/draw/particles.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tweens.h"

// Animations of popups and their contents.

// Lets a popup grow or slide in whenever it is shown, also while the game stands still.
class EffectOpenPopup : public Behaviour {
 public:
  enum class EffectType { Scale, MoveUp, MoveLeft, MoveListItemLeft, MoveRight };

  EffectType effectType = EffectType::Scale;
  float actionTime = 0.36f, betweenTime = 0.05f;  // seconds for the animation, and between two rows
  std::vector<Ref<SceneObject>> listItems;        // the rows that slide in one after the other
  Curve curve;

  bool IsMoveListItem() const { return effectType == EffectType::MoveListItemLeft; }
  void DoEffect() { PlayTween(); }

  void OnCreated() override { orginalScale = object().localScale(); }
  void OnFirstFrame() override;
  void OnEnabled() override;

  FIELDS(effectType, actionTime, betweenTime, listItems, curve)
  OPERATIONS(DoEffect)

 private:
  void PlayTween();
  void ResetStateBeforeTween();
  Routine Open();

  Vec2 orginalScale;
  bool isStarted = false;
};

// The animated frame around VIP players in a leaderboard.
class EffectVipLeaderboard : public Behaviour {
 public:
  // "bronze", "silver" or "gold".
  void SetData(const std::string& tier);

  FIELDS(sFx)

 private:
  Routine fx(std::string prefix);

  Ref<UISprite> sFx;
  RoutineHandle running_;
};

// "+150" that rises with a few sparks when something was received.
class ShowReceiveItemsFX : public Behaviour {
 public:
  void PlayFX(int amount);
  void OnFirstFrame() override;

  FIELDS(particlesFX, tweenAlphaText, tweenPositionText, amountText)
  OPERATIONS(PlayFX)

 private:
  Ref<Particles> particlesFX;
  Ref<TweenAlpha> tweenAlphaText;
  Ref<TweenPosition> tweenPositionText;
  Ref<Label> amountText;
};

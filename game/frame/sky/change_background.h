#pragma once
#include <utility>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/time/tween.h"
#include "game/frame/singleton.h"

// The sky that drifts by behind a fight, in two groups: the far background and the decor before it. It races while the
// ship arrives and calms down for the fight. How fast each picture of a group drifts then is the picture's own affair.
class ChangeBackground : public Singleton<ChangeBackground> {
 public:
  float speedBgStart = 8, speedDecorStart = 11;
  float speedBgReady = 2, speedDecorReady = 2.6f;

  void OnFirstFrame() override;
  // Within so many seconds.
  void SetSpeedMoveBackGround(float speedBG, float speedDecor, float timeChange);

  FIELDS(speedBgStart, speedDecorStart, speedBgReady, speedDecorReady, background, decor)

 private:
  // Pictures that repeat. Speeds change by the time that one round takes.
  struct Layer {
    float distance;  // of a round
    float duration = 1;
    std::vector<std::pair<Ref<TiledSprite>, Vec2>> pictures;  // with what they drift at a speed of 1
    Tween change;

    void Take(const SceneObject& group, float ready);
    void Run(float seconds);
  };
  void Change(Layer& layer, float speed, float timeChange);

  Ref<SceneObject> background, decor;
  Layer moveBG{51.2f}, moveDecor{56};
};

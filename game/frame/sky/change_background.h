#pragma once
#include <utility>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/time/tween.h"
#include "game/frame/singleton.h"

// The scrolling background of a fight, in two layers: the far background and the decor in front of it. It scrolls fast
// while the ship arrives and slows down for the fight. Each picture of a layer multiplies that by its own speed.
class ChangeBackground : public Singleton<ChangeBackground> {
 public:
  float speedBgStart = 8, speedDecorStart = 11;
  float speedBgReady = 2, speedDecorReady = 2.6f;

  void OnFirstFrame() override;
  // Changes both speeds gradually, over `time` seconds.
  void SetSpeedMoveBackGround(float speedBG, float speedDecor, float timeChange);

  FIELDS(speedBgStart, speedDecorStart, speedBgReady, speedDecorReady, background, decor)

 private:
  // A layer of tiled pictures. A speed change interpolates the duration of one full scroll.
  struct Layer {
    float distance;  // the length of one full scroll
    float duration = 1;
    std::vector<std::pair<Ref<TiledSprite>, Vec2>> pictures;  // each with its scroll velocity at speed 1
    Tween change;

    void Take(const SceneObject& group, float ready);
    void Run(float seconds);
  };
  void Change(Layer& layer, float speed, float timeChange);

  Ref<SceneObject> background, decor;
  Layer moveBG{51.2f}, moveDecor{56};
};

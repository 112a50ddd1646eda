#pragma once
#include <string>

#include "engine/draw/sprite.h"
#include "engine/ui/label.h"

namespace Zorvik {

// Four lines about the kit's player, and the level's outcome.
class HUDManager : public Behaviour {
 public:
  void OnFirstFrame() override;

  // Gives a picture below this object a random colour.
  void ChangeColor(const std::string& image);
  // Switches between the two ways to steer, and shows the new one in a label below this object.
  void ChangeMoveMode(const std::string& text);

  FIELDS(scoreText, liveText, bulletLevelText, starText, endGameNotification)
  OPERATIONS(ChangeColor, ChangeMoveMode)

 private:
  Ref<Label> scoreText, liveText, bulletLevelText, starText, endGameNotification;
};

// Scrolls the picture of its object.
class OffsetScroller : public Behaviour {
 public:
  float scrollSpeed = 0;  // pictures a second

  void OnFirstFrame() override;
  void OnFrame() override;
  void OnDisabled() override;

  FIELDS(scrollSpeed)

 private:
  Ref<TiledSprite> renderer_;
  Vec2 savedOffset;
  double start_ = 0;
};

// Moves what stands on the ground along with the scrolling picture. That picture's object is as high as two pictures.
class GroundManager : public Behaviour {
 public:
  Ref<OffsetScroller> backGroundScroller;
  void OnFrame() override;
  FIELDS(backGroundScroller)
};

}  // namespace Zorvik

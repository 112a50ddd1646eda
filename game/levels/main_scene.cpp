#include "game/levels/main_scene.h"

#include "game/player/craft/panel_skill_controller.h"

COMPONENT(MainScene)

void MainScene::OnCreated() {
  Singleton::OnCreated();
  clockPlayer = Clock::Named("Player");
}

Rect MainScene::PlayArea() const {
  Vec2 topLeft = posAnchorTopLeft->localPosition(), bottomRight = posAnchorBottomRight->localPosition();
  return {{topLeft.x, bottomRight.y}, {bottomRight.x, topLeft.y}};
}

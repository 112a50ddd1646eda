#include "game/frame/sky/drifting.h"

#include "engine/draw/camera.h"
#include "engine/time/time.h"

COMPONENT(Drifting)

void Drifting::OnFrame() {
  Vec2 place = object().localPosition();
  place.y -= with->speed.y * with->PictureHeight() * Time::Delta();
  object().SetLocalPosition(place);
  if (Get<Sprite>()->Bounds().high.y > Camera::MainView().Area().low.y) return;
  if (comesBackAfter <= 0) return object().SetActive(false);
  object().SetLocalPosition({-place.x, place.y + comesBackAfter});
}

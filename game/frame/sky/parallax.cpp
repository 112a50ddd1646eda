#include "game/frame/sky/parallax.h"

#include "engine/draw/camera.h"
#include "engine/time/time.h"

COMPONENT(ParallaxSceneObject)
COMPONENT(ParallaxMaterial)
COMPONENT(ParallaxScrollController)
COMPONENT(ParallaxPlanet)
COMPONENT(scrolling_texture)
COMPONENT(ParallaxStopWhenTapScreen)
COMPONENT(ScrollBackground)

void ParallaxPlanet::DoParallaxUp(Vec2 offset, float offsetPointY, float distance) {
  Vec2 place = object().localPosition() + offset * speed;
  if (place.y < offsetPointY) place.y += distance;
  object().SetLocalPosition(place);
}

void ParallaxPlanet::DoParallaxDown(Vec2 offset, float offsetPointY, float distance) {
  Vec2 place = object().localPosition() + offset * speed;
  if (place.y > offsetPointY) place.y -= distance;
  object().SetLocalPosition(place);
}

void scrolling_texture::OnStep() { Get<TiledSprite>()->offset = Vec2{scrollSpeed2, -scrollSpeed} * float(Time::Now()); }

void ParallaxStopWhenTapScreen::OnFrame() {
  if (!isStop) render->offset.y += speed * Time::Delta();
}

void ScrollBackground::OnCreated() {
  Vec2 pixels = Screen::Pixels();
  object().SetLocalScale(720 * pixels.y / pixels.x);
}

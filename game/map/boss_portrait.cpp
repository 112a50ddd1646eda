#include "game/map/boss_portrait.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "engine/object/template.h"

COMPONENT(BossPortrait)

void BossPortrait::SetBoss(const std::string& name) {
  parts_.clear();
  extent_ = {};
  if (Template::Exists("bosses/" + name)) AddParts(*Template("bosses/" + name).Example());
}

// Sprites with a tint of their own are auras and glows, which a portrait leaves out.
void BossPortrait::AddParts(const SceneObject& object) {
  Ref<Sprite> sprite = object.Get<Sprite>();
  if (sprite && sprite->picture && sprite->tint == Colour()) {
    Part part{sprite->picture.Get(), object.world(), sprite->Area(), {sprite->order, sprite->depth}};
    if (sprite->flipX) part.place.right = -part.place.right;
    if (sprite->flipY) part.place.up = -part.place.up;
    parts_.insert(std::ranges::upper_bound(parts_, part.order, {}, &Part::order), part);
    Rect covered = part.place.Around(part.area);
    extent_ = extent_.With(covered.low).With(covered.high);
  }
  for (const SceneObject* child : object.children()) {
    if (child->active()) AddParts(*child);
  }
}

void BossPortrait::Show(Canvas& canvas, Colour colour) {
  if (parts_.empty()) return;
  Vec2 room = size() / extent_.Size();
  float scale = std::min(room.x, room.y);
  Transform fitted = object().world() * Transform{{scale, 0}, {0, scale}, Area().Middle() - extent_.Middle() * scale};
  for (const Part& part : parts_) {
    canvas.Draw(*part.picture, fitted * part.place, part.area, colour);
    if (part.picture->twin) canvas.Draw(*part.picture->twin, fitted * part.place, part.area, colour);
  }
}

/*
 * Dresses one hull sprite and its engines as a given craft, and lights the hull up through its
 * tint. Flash and GlowUp both run through Fade, so a new effect replaces the one before.
 */
#include "game/hangar/craft_view.h"

#include "engine/draw/sprite_animation.h"
#include "engine/time/tween.h"

COMPONENT(CraftView)

// A tint beyond 1 adds the picture to itself; at this one it is nearly white.
static constexpr float kWhiteHot = 2;

void CraftView::Show(CraftEntry craft, Rank rank) {
  std::string frames = craft.Picture(rank);
  frames.pop_back();  // the number of the first frame
  hull->Get<SpriteAnimation>()->SetPrefix(frames);
  hull->size = Vec2{1, 1} * sizes.at(craft.kind());
  for (size_t kind = 0; kind < engines.size(); ++kind) engines[kind]->SetActive(kind == size_t(craft.kind()));
  // The nozzles are listed by ship type alone, so other kinds must leave before the lookup.
  if (craft.kind() != Card::kAircraft) return;
  Vec2 nozzle = nozzles.at(size_t(craft.type() - 1));
  // The left flame mirrors the stored right one: a nozzle at {12, -30} puts it at {-12, -30}.
  engines[Card::kAircraft]->child(0)->SetLocalPosition({-nozzle.x, nozzle.y});
  engines[Card::kAircraft]->child(1)->SetLocalPosition(nozzle);
}

void CraftView::Flash() { Fade(kWhiteHot, 1, 0.45f); }
void CraftView::GlowUp(float from, float seconds) { Fade(from, kWhiteHot, seconds); }

void CraftView::Fade(float from, float to, float seconds) {
  // Must come before the new tint, or two tweens would write the same colour.
  Tweens::End(hull);
  hull->tint = {from, from, from, 1};
  ColourTo(hull, {to, to, to, 1}, seconds).Ease(from < to ? Ease::InCubic : Ease::OutQuad).RealTime();
}

/*
 * Loads and checks skeletal figures, and plays and draws them. SetSkin picks a picture for each
 * part, Play selects a clip, and OnAnimation advances its time. From these Stands computes the
 * world pose of each part, parents first, which both Draw and Bounds use. Until SetSkin has run,
 * as it does in OnCreated, there are no pictures and nothing is drawn.
 */
#include "engine/draw/figure.h"

#include <cmath>

#include "engine/device/log.h"
#include "engine/time/clock.h"

COMPONENT(Figure)

static const bool figuresChecked = FileOf<FigureData>::AddCheck();

namespace {

template <class T>
std::vector<std::string> NamesOf(const std::map<std::string, T>& entries) {
  std::vector<std::string> names;
  for (const auto& [name, entry] : entries) names.push_back(name);
  return names;
}

// Scales before turning, so the scale acts along the part's own axes.
Transform PlaceOf(Vec2 at, float turn, Vec2 scale) {
  return {Turned({scale.x, 0}, turn), Turned({0, scale.y}, turn), at};
}

}  // namespace

size_t FigureData::PartNumber(const std::string& name) const {
  for (size_t i = 0; i < parts.size(); ++i) {
    if (parts[i].name == name) return i;
  }
  throw DataError("there is no part \"" + name + '"');
}

void FigureData::ReadJson(const Json& json) {
  ReadKnownFields(json, *this);
  for (size_t i = 0; i < parts.size(); ++i) {
    // `>=` also rejects a part that hangs on itself. Stands relies on this order to find a
    // parent's pose already computed.
    if (!parts[i].on.empty() && PartNumber(parts[i].on) >= i) {
      throw DataError('"' + parts[i].on + "\" must come before \"" + parts[i].name + "\", which hangs on it");
    }
  }
  for (auto& [name, animation] : animations) {
    if (!animation.calls.empty()) throw DataError(name + ": a figure's animation calls nothing");
    // Called just for the DataError that it throws on an unknown part.
    for (const auto& [part, track] : animation.parts) PartNumber(part);
    animation.Complete();
  }
  for (const auto& [name, skin] : skins) {
    for (const auto& [part, picture] : skin) PartNumber(part);
  }
}

std::vector<std::string> Figure::animations() const {
  return figure ? NamesOf(figure->animations) : std::vector<std::string>();
}

std::vector<std::string> Figure::skins() const { return figure ? NamesOf(figure->skins) : std::vector<std::string>(); }

void Figure::OnCreated() {
  if (!figure) return;
  SetSkin(skin);
  // An animation that was started before creation is not replaced by the default one.
  if (playing_.empty() && figure->animations.contains(start)) Loop(start);
}

void Figure::SetSkin(std::string name) {
  if (!figure) return;
  pictures_.clear();
  // The parts' own pictures come first, so a part that the skin leaves out, or an unknown skin,
  // still has one.
  for (const FigureData::Part& part : figure->parts) pictures_.push_back(part.picture.Get());
  skin = name;
  if (name.empty()) return;
  auto found = figure->skins.find(name);
  if (found == figure->skins.end()) return Log::Error(object().Path() + ": Figure has no skin \"" + name + '"');
  for (const auto& [part, picture] : found->second) pictures_[figure->PartNumber(part)] = picture.Get();
}

void Figure::Play(std::string animation, bool loop) {
  if (loop && loop_ && animation == playing_) return;
  if (!figure || !figure->animations.contains(animation)) {
    return Log::Error(object().Path() + ": Figure has no animation \"" + animation + '"');
  }
  clip_ = &figure->animations.at(animation);
  playing_ = animation;
  loop_ = loop;
  time_ = 0;
  onStart(animation);
}

void Figure::OnAnimation() {
  if (!clip_ || (!loop_ && time_ >= clip_->length)) return;
  time_ += Clock::DeltaFor(object(), realTime) * speed * clip_->speed;
  if (time_ < clip_->length) return;
  // With length 1, a step from 0.95 to 1.05 goes on at 0.05 in a loop, and stops at exactly 1
  // otherwise, which the check at the top recognises as finished.
  time_ = loop_ ? std::fmod(time_, clip_->length) : clip_->length;
  // Passes a copy, because a handler may call Play, which changes playing_.
  onComplete(std::string(playing_));
}

// The result is one list shared by all figures. The next call overwrites it, so use it before
// calling this again.
const std::vector<Figure::Stand>& Figure::Stands() const {
  static std::vector<Stand> stands;
  stands.clear();
  if (!figure || pictures_.empty()) return stands;
  Transform own = object().world();
  if (mirrored) own.right = -own.right;
  for (size_t i = 0; i < figure->parts.size(); ++i) {
    const FigureData::Part& part = figure->parts[i];
    Pose pose;
    const Picture* picture = pictures_[i];
    if (const Track* track = clip_ ? clip_->TrackOf(part.name) : nullptr) {
      pose = track->At(time_);
      if (pose.frame >= 0) picture = track->frames[pose.frame].Get();
    }
    // `holder` may refer into `stands`, where push_back can move the elements; so `place` is
    // computed first.
    const Transform& holder = part.on.empty() ? own : stands[figure->PartNumber(part.on)].place;
    Transform place = holder * PlaceOf(part.at + pose.at, part.turn + pose.turn, part.scale * pose.scale);
    // A hidden part still gets an entry, which keeps indices equal to part numbers and lets its
    // children hang on it. The default `active` of -1 counts as shown.
    stands.push_back({place, tint * pose.colour, pose.active ? picture : nullptr});
  }
  return stands;
}

void Figure::Draw(Canvas& canvas) {
  for (const Stand& stand : Stands()) {
    if (!stand.picture) continue;
    Rect area = stand.picture->Area();
    // 100 picture units make one world unit, so a picture 200 wide covers 2.
    canvas.Draw(*stand.picture, stand.place, {area.low / 100, area.high / 100}, stand.colour, stand.picture->light);
  }
}

Rect Figure::Bounds() const {
  // Starts from the figure's position, so a figure without visible parts has bounds of zero size
  // there.
  Rect bounds{position(), position()};
  for (const Stand& stand : Stands()) {
    if (!stand.picture) continue;
    Rect area = stand.picture->Area();
    Rect covered = stand.place.Around({area.low / 100, area.high / 100});
    bounds = bounds.With(covered.low).With(covered.high);
  }
  return bounds;
}

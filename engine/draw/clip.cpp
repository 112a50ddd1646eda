/*
 * Evaluates animation tracks at a moment and settles a clip's length. Track::At starts from a
 * neutral pose and changes just the channels that have keys, while Towards blends two poses.
 * Complete has to run after the data is read, since it orders the calls and fills in a missing
 * length.
 */
#include "engine/draw/clip.h"

#include <algorithm>

// `active` and `frame` can't be blended, so they come from `other` at once, even at share 0.
Pose Pose::Towards(const Pose& other, float share) const {
  return {Lerp(at, other.at, share),
          Lerp(turn, other.turn, share),
          Lerp(scale, other.scale, share),
          Lerp(colour, other.colour, share),
          other.active,
          other.frame};
}

void Track::ReadJson(const Json& json) {
  ReadKnownFields(json, *this);
  if (rate <= 0) throw DataError("rate must be above 0");
}

int Track::Channels() const {
  return (at.empty() ? 0 : kAt) | (turn.empty() ? 0 : kTurn) | (scale.empty() ? 0 : kScale) |
         (colour.empty() && alpha.empty() ? 0 : kColour) | (active.empty() ? 0 : kActive) |
         (frames.empty() ? 0 : kFrames);
}

float Track::end() const {
  float pictures = frames.empty() ? 0 : float(frames.count()) / rate;
  return std::max({at.end(), turn.end(), scale.end(), colour.end(), alpha.end(), active.end(), pictures});
}

Pose Track::At(float time) const {
  Pose pose;
  if (!at.empty()) pose.at = at.At(time);
  if (!turn.empty()) pose.turn = turn.At(time);
  if (!scale.empty()) pose.scale = scale.At(time);
  if (!colour.empty()) pose.colour = colour.At(time);
  if (!alpha.empty()) pose.colour.a *= alpha.At(time);
  if (!active.empty()) pose.active = active.At(time);
  // Wraps around: with 5 frames at rate 12, time 0.5 gives 6 % 5 = 1.
  if (!frames.empty()) pose.frame = int(time * rate) % frames.count();
  return pose;
}

const Track* Clip::TrackOf(const std::string& part) const {
  auto found = parts.find(part);
  return found == parts.end() ? nullptr : &found->second;
}

void Clip::Complete() {
  std::stable_sort(calls.begin(), calls.end(), [](const Call& a, const Call& b) { return a.at < b.at; });
  if (length > 0) return;
  for (const auto& [name, track] : parts) length = std::max(length, track.end());
  if (!calls.empty()) length = std::max(length, calls.back().at);
  // Keeps the length above 0, because Figure takes the time modulo it.
  if (length <= 0) length = 1;
}

/*
 * Simulates and draws the particles of a look, with one Running state for each of its emitters,
 * matched by index. PlayOwn resets these states; OnAnimation then advances them each frame, which
 * moves the old particles, emits new ones and measures the bounds. Play, Stop, Clear, Simulate and
 * isPlaying also cover the effects on active objects below this one. Once told_ is set, the effect
 * is at rest until PlayOwn clears it.
 */
#include "engine/draw/particles.h"

#include <cmath>

#include "engine/time/clock.h"

COMPONENT(Particles)

static const bool checked = FileOf<ParticleLook>::AddCheck();

namespace {

// Leaves out the object's own effects, so callers handle those themselves. An inactive child hides
// everything below it.
template <class Visit>
void EachBelow(const SceneObject& object, Visit&& visit) {
  for (SceneObject* child : object.children()) {
    if (!child->activeInTree()) continue;
    for (Behaviour* behaviour : child->behaviours()) {
      if (auto* found = dynamic_cast<Particles*>(behaviour)) visit(*found);
    }
    EachBelow(*child, visit);
  }
}

}  // namespace

// Rejects what the simulation cannot work with. Add indexes into the pictures, and Emit uses up a
// frame one duration at a time, so a looping emitter with a duration of 0 would never finish a
// frame.
void Emitter::ReadJson(const Json& json) {
  ReadKnownFields(json, *this);
  if (picture.empty()) throw DataError("an emitter needs a picture");
  if (duration <= 0) throw DataError("duration must be above 0");
  if (life.low <= 0) throw DataError("life must be above 0");
}

// Estimates how many particles live at once, to reserve memory. A loop of 1 second with rate 10,
// life up to 2 and a burst of up to 5 gives 20 + 2, plus 5 for each of 3 rounds: 37.
size_t Emitter::Most() const {
  float rounds = loop ? std::ceil(life.high / duration) + 1 : 1;
  float most = std::min(rate * (loop ? life.high : std::min(life.high, duration)), 10000.f) + 2;
  for (const Burst& burst : bursts) most += burst.count.high * rounds;
  return size_t(most);
}

void Particles::OnEnabled() {
  Measure();
  if (playsAtOnce) PlayOwn();
}

void Particles::OnDisabled() {
  for (Running& running : running_) {
    running.ended = true;
    running.particles.clear();
  }
  // Set without calling onFinished: an effect that is cut off by disabling does not report an end.
  told_ = true;
}

void Particles::Play() {
  PlayOwn();
  EachBelow(object(), [](Particles& each) { each.PlayOwn(); });
}

void Particles::PlayOwn() {
  if (!look || !isActive()) return;
  running_.resize(look->emitters.size());
  for (size_t i = 0; i < running_.size(); ++i) {
    // Particles from an earlier play live on. Only the emitter starts anew, with its clock below 0
    // until the delay is over.
    std::vector<Particle> living = std::move(running_[i].particles);
    living.reserve(look->emitters[i].Most());
    running_[i] = {-look->emitters[i].delay, 0, 0, false, std::move(living)};
  }
  before_ = position();
  told_ = false;
}

// Ends only the emission; particles already in the air live out their time. Clear does the
// reverse: it removes them, but emitters that have not ended go on.
void Particles::Stop() {
  for (Running& running : running_) running.ended = true;
  EachBelow(object(), [](Particles& each) {
    for (Running& running : each.running_) running.ended = true;
  });
}

void Particles::Clear() {
  for (Running& running : running_) running.particles.clear();
  EachBelow(object(), [](Particles& each) {
    for (Running& running : each.running_) running.particles.clear();
  });
}

void Particles::Simulate(float seconds) {
  Advance(seconds);
  EachBelow(object(), [&](Particles& each) { each.Advance(seconds); });
}

bool Particles::OwnPlaying() const {
  for (const Running& running : running_) {
    // An emitter that has not ended counts even without particles, for example during its delay.
    if (!running.ended || !running.particles.empty()) return true;
  }
  return false;
}

bool Particles::isPlaying() const {
  bool playing = OwnPlaying();
  EachBelow(object(), [&](const Particles& each) { playing |= each.OwnPlaying(); });
  return playing;
}

bool Particles::loops() const {
  bool loops = false;
  if (look) {
    for (const Emitter& emitter : look->emitters) loops |= emitter.loop;
  }
  return loops;
}

int Particles::count() const {
  size_t count = 0;
  for (const Running& running : running_) count += running.particles.size();
  return int(count);
}

void Particles::OnAnimation() {
  if (told_) return;
  // Zero seconds are skipped because Emit divides by them.
  if (float seconds = Clock::DeltaFor(object(), realTime) * speed; seconds > 0) Advance(seconds);
  if (OwnPlaying() || isPlaying()) return;
  // Set before the call, so that a handler may play the effect again without having its restart
  // undone here.
  told_ = true;
  onFinished();
}

void Particles::Advance(float seconds) {
  for (size_t i = 0; i < running_.size(); ++i) {
    // Moves before it emits, because Add already advances new particles to their age at the
    // frame's end. before_ changes only afterwards, since Add still needs the old position.
    Move(look->emitters[i], running_[i].particles, seconds);
    Emit(look->emitters[i], running_[i], seconds);
  }
  before_ = position();
  Measure();
}

// Removes dead particles without reordering the others, because reordering would flicker where they overlap.
void Particles::Move(const Emitter& emitter, std::vector<Particle>& particles, float seconds) {
  // Unlike 1 - drag * seconds, this cannot turn the velocity around in a long frame: a drag of 4
  // over half a second keeps a third.
  float kept = 1 / (1 + emitter.drag * seconds);
  size_t living = 0;
  for (Particle& particle : particles) {
    particle.age += seconds;
    if (particle.age >= particle.life) continue;
    particle.velocity = (particle.velocity + emitter.gravity * seconds) * kept;
    particle.at += particle.velocity * seconds;
    particle.angle += particle.spin * seconds;
    particles[living++] = particle;
  }
  particles.resize(living);
}

// Spreads a frame's new particles over the frame's time and the object's movement, so that a fast object leaves no
// gaps.
void Particles::Emit(const Emitter& emitter, Running& running, float seconds) {
  float left = seconds;
  // Each pass runs to the end of the frame or of the round; `left` is the time after that. With
  // duration 1, clock 0.9 and a frame of 0.3, the first pass ends at 1 with 0.2 left, so a
  // particle due at 0.95 gets age 0.25. The next round takes the remaining 0.2.
  while (!running.ended) {
    float until = std::min(running.clock + left, emitter.duration);
    left -= until - running.clock;
    running.clock = until;
    auto add = [&](float at) {
      float age = std::max(until - at, 0.f) + left;
      Add(emitter, running, age, std::min(age / seconds, 1.f));
    };
    for (; running.burst < emitter.bursts.size() && emitter.bursts[running.burst].at <= until; ++running.burst) {
      const Emitter::Burst& burst = emitter.bursts[running.burst];
      for (int n = int(burst.count.Pick(dice_) + 0.5f); n > 0; --n) add(burst.at);
    }
    for (; emitter.rate > 0 && running.due <= until && running.due < emitter.duration;
         running.due += 1 / emitter.rate) {
      add(running.due);
    }
    // Without a rate or a loop nothing can follow the last burst, so the emitter ends there
    // instead of waiting for its duration.
    bool burstsOnly = emitter.rate == 0 && !emitter.loop;
    if (until < emitter.duration && !(burstsOnly && running.burst == emitter.bursts.size())) return;
    if (!emitter.loop) return void(running.ended = true);
    running.clock = 0;
    running.burst = 0;
    // Carries the overshoot into the next round, which keeps the spacing even: due 1.05 of
    // duration 1 becomes 0.05.
    running.due = std::max(running.due - emitter.duration, 0.f);
    if (left <= 0) return;
  }
}

void Particles::Add(const Emitter& emitter, Running& running, float age, float shareOfFrame) {
  Particle particle;
  particle.life = emitter.life.Pick(dice_);
  particle.age = age;
  if (age >= particle.life) return;
  Vec2 way = UpAt(emitter.turn + (dice_.Share() - 0.5f) * emitter.spread);
  particle.at = emitter.box * Vec2{dice_.Share() - 0.5f, dice_.Share() - 0.5f} + way * emitter.distance.Pick(dice_);
  particle.velocity = way * emitter.speed.Pick(dice_);
  particle.size = emitter.size.Pick(dice_);
  particle.angle = emitter.angle.Pick(dice_);
  particle.spin = emitter.spin.Pick(dice_);
  particle.picture = emitter.picture[int(dice_.Share() * float(emitter.picture.count()))].Get();
  if (!emitter.local) {
    const Transform& world = object().world();
    // Puts the particle where the object was at its birth. If the object went from 0 to 10, a
    // share of 0.25 gives 7.5.
    particle.at = world.Point(particle.at) + (before_ - world.at) * shareOfFrame;
    particle.velocity = world.Direction(particle.velocity);
    particle.size *= world.up.Length();
    particle.angle += AngleOf(world.up);
  }
  // Catches up in a straight line; gravity and drag begin with the next Move.
  particle.at += particle.velocity * age;
  particle.angle += particle.spin * age;
  running.particles.push_back(particle);
}

// Widens the box around all centres once, by twice the largest size. Local particles are converted
// to world space first.
void Particles::Measure() {
  bounds_ = {position(), position()};
  float reach = 0;
  for (size_t i = 0; i < running_.size(); ++i) {
    const Emitter& emitter = look->emitters[i];
    float scale = emitter.local ? object().world().up.Length() : 1;
    for (const Particle& particle : running_[i].particles) {
      Vec2 at = emitter.local ? object().world().Point(particle.at) : particle.at;
      bounds_ = bounds_.With(at);
      reach = std::max(reach, particle.size * scale * 2);
    }
  }
  bounds_ = bounds_.Widened(reach);
}

// A finished effect is not measured any more, and must not keep its object "seen" at the place where it played.
Rect Particles::Bounds() const { return told_ ? Rect{position(), position()} : bounds_; }

void Particles::Draw(Canvas& canvas) {
  static std::vector<Canvas::Corner> corners;
  int page = 0;
  // Quads collect as long as the page stays the same. They must go out before it changes, which
  // also preserves the drawing order.
  auto flush = [&] {
    if (!corners.empty()) canvas.Quads(page, corners);
    corners.clear();
  };
  for (size_t i = 0; i < running_.size(); ++i) {
    const Emitter& emitter = look->emitters[i];
    for (const Particle& particle : running_[i].particles) {
      const Picture* picture = particle.picture;
      if (!picture) continue;
      if (picture->page != page) flush();
      page = picture->page;
      float share = particle.age / particle.life;
      // Dividing by the picture's height makes the size independent of it: size 3 for a height of
      // 2 gives scale 1.5.
      float scale = particle.size * emitter.grow.At(share) / picture->size.y;
      Paint paint(colour * emitter.colour.At(share), picture->light);
      Vec2 up = (emitter.along ? particle.velocity.Normalized() : UpAt(particle.angle)) * scale;
      // The first axis is `up` turned clockwise by a quarter, (0, 1) to (1, 0), so both have the
      // same length and the picture keeps its proportions.
      Transform place{{up.y, -up.x}, up, particle.at};
      if (emitter.local) place = object().world() * place;
      Rect area = picture->Area();
      const Rect& uv = picture->uv;
      corners.push_back({place.Point(area.low), uv.low, paint});
      corners.push_back({place.Point({area.high.x, area.low.y}), {uv.high.x, uv.low.y}, paint});
      corners.push_back({place.Point(area.high), uv.high, paint});
      corners.push_back({place.Point({area.low.x, area.high.y}), {uv.low.x, uv.high.y}, paint});
    }
  }
  flush();
}

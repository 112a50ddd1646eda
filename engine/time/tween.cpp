#include "engine/time/tween.h"

#include <algorithm>
#include <deque>
#include <memory>

#include "engine/data/random.h"
#include "engine/object/behaviour.h"
#include "engine/object/counts.h"
#include "engine/time/time.h"

using tweens::Parts;

namespace {

// The behaviour of a tween that does more than interpolate between two values, such as a path or a shake.
struct Course {
  virtual ~Course() = default;
  // Moves to this fraction of the course; `returning` is set in the backward pass of a back-and-forth loop.
  virtual void Go(TweenState& tween, double share, bool returning) = 0;
  // Called when a loop restarts from the beginning.
  virtual void Rewind(TweenState& tween) {}
};

}  // namespace

struct TweenState {
  uint32_t life = 1;            // incremented when it ends, which invalidates old handles
  std::array<double, 2> end{};  // when its previous use ended or was due to, in game and in real time
  bool ended = false, nested = false, completing = false;
  bool real = false, relative = false, snapped = false, shortWay = false;
  bool bound = false;  // its start value has been read
  Tween::LoopKind loopKind = Tween::kRestart;
  int loops = 1;
  long round = 0;
  double seconds = 0, delay = 0;
  double made[2] = {};  // its creation time, in game and in real time
  Curve ease = Ease::OutQuad;

  Ref<Living> target, user;
  Ref<SceneObject> owner;
  uint32_t ownerLife = 0;
  bool hasTarget = false, hasUser = false, hasOwner = false;

  std::function<Parts()> read;
  std::function<void(const Parts&)> write;
  Parts from{}, to{};
  std::unique_ptr<Course> course;

  Tween::Notice onStart, then;
  std::function<void(int)> onPoint;
};

namespace {

std::deque<TweenState> tweenStates;
std::vector<TweenState*> idleTweens;
std::vector<TweenState*> running;  // in the order in which they were made

// The real time that tweens ignore: the excess of very long frames, such as while a scene loads. Each frame counts
// before the first tween that begins or moves in it.
double skipped = 0;
long lastCounted = 0;  // the frame
double Skipped() {
  if (std::exchange(lastCounted, Time::Frame()) != Time::Frame()) {
    skipped += std::max(0.0, Time::RealDelta() - Time::kLongestFrame);
  }
  return skipped;
}
// While a callback runs: the time at which its tween was due. Tweens that the callback starts count from there.
const double* dueNow = nullptr;

double Now(bool real) { return dueNow ? dueNow[real] : Routines::Now(real) - (real ? Skipped() : 0); }
double FrameTime(bool real) { return real ? Time::Real() - Skipped() : Time::Now(); }

void Tell(const Tween::Notice& notice) {
  if (notice) Guarded("tween", notice);
}

void Finish(TweenState& tween) {
  if (tween.ended) return;
  tween.ended = true;
  ++tween.life;
  tween.end = {Now(false), Now(true) + Skipped()};
}

void Recycle(TweenState* tween) {
  *tween = TweenState{.life = tween->life, .end = tween->end};
  idleTweens.push_back(tween);
}

// Removes the tweens that a sequence has taken over, then frees the ended ones; a sequence frees its parts with it.
void Sweep() {
  std::erase_if(running, [](const TweenState* tween) { return tween->nested; });
  std::erase_if(running, [](TweenState* tween) {
    bool ended = tween->ended;
    if (ended) Recycle(tween);
    return ended;
  });
}

struct SequenceCourse : Course {
  struct Part {
    TweenState* tween;
    double start;
    bool over = false;
  };

  ~SequenceCourse() override {
    for (Part& part : parts) {
      Finish(*part.tween);
      Recycle(part.tween);
    }
  }
  void Go(TweenState& sequence, double share, bool returning) override;
  void Rewind(TweenState& sequence) override;

  std::vector<Part> parts;
  double lastStart = 0;
};

// Whether the tween's target or user is gone. A sequence is orphaned when all of its parts are.
bool Orphaned(const TweenState& tween) {
  if (tween.hasTarget && !tween.target) return true;
  if (tween.hasUser && !tween.user) return true;
  if (tween.hasOwner &&
      !(tween.owner && tween.owner->activeInTree() && tween.owner->deactivations() == tween.ownerLife)) {
    return true;
  }
  auto* sequence = dynamic_cast<const SequenceCourse*>(tween.course.get());
  if (!sequence) return false;
  bool needsAny = false;
  for (const SequenceCourse::Part& part : sequence->parts) {
    if (!part.tween->hasTarget && !part.tween->hasUser && !part.tween->hasOwner) continue;
    if (!part.tween->ended && !Orphaned(*part.tween)) return false;
    needsAny = true;
  }
  return needsAny;
}

bool Gone(const TweenState& tween) { return tween.ended || Orphaned(tween); }

double Length(const TweenState& tween) { return tween.seconds * std::max(tween.loops, 1); }

void Bind(TweenState& tween) {
  tween.bound = true;
  if (tween.read) tween.from = tween.read();
  for (size_t i = 0; i < tween.from.size(); ++i) {
    if (tween.relative) tween.to[i] += tween.from[i];
  }
  if (tween.shortWay && !tween.relative)
    tween.to[0] = tween.from[0] + AngleBetween(float(tween.from[0]), float(tween.to[0]));
  Tell(tween.onStart);
}

void Write(TweenState& tween, Parts value) {
  if (tween.snapped) {
    for (double& part : value) part = std::round(part);
  }
  tween.write(value);
}

void Go(TweenState& tween, double share, bool returning) {
  double eased = share <= 0 ? tween.ease(0) : share >= 1 ? tween.ease(1) : tween.ease(float(share));
  if (tween.course) return tween.course->Go(tween, eased, returning);
  if (!tween.write) return;
  long rounds = tween.loopKind == Tween::kOnward ? tween.round : 0;
  Parts value;
  for (size_t i = 0; i < value.size(); ++i) {
    double way = tween.to[i] - tween.from[i];
    value[i] = eased == 1 && !rounds ? tween.to[i] : tween.from[i] + way * (eased + double(rounds));
  }
  Write(tween, value);
}

// Evaluates a tween at this time after its creation, and returns whether it has finished.
bool Play(TweenState& tween, double time) {
  double at = time - tween.delay;
  if (at < 0 && !tween.bound) return false;
  if (!tween.bound) Bind(tween);
  bool endless = tween.loops < 0;
  bool over = tween.seconds <= 0 || (!endless && at >= Length(tween) - 1e-9);
  long round = over ? std::max(tween.loops, 1) - 1 : std::max(0L, long(at / tween.seconds));
  double share = over ? 1 : std::max(0.0, at / tween.seconds - double(round));
  auto returning = [&] { return tween.loopKind == Tween::kBackAndForth && tween.round % 2 == 1; };
  for (; tween.round < round && !Gone(tween); ++tween.round) {
    if (!tween.course) continue;  // only a course needs the skipped loops played
    Go(tween, returning() ? 0 : 1, returning());
    if (tween.loopKind != Tween::kBackAndForth) tween.course->Rewind(tween);
  }
  if (Gone(tween)) return false;  // a callback has ended it
  Go(tween, returning() ? 1 - share : share, returning());
  return over;
}

// Like Play, but ends a tween that throws, so that the error doesn't repeat in every frame.
bool PlayGuarded(TweenState& tween, double time) {
  bool over = false, sound = false;
  Guarded("tween", [&] {
    over = Play(tween, time);
    sound = true;
  });
  if (!sound) Finish(tween);
  return over && !Gone(tween);
}

void Conclude(TweenState& tween) {
  Finish(tween);
  Tell(tween.then);
}

void SequenceCourse::Go(TweenState& sequence, double share, bool returning) {
  double now = share * sequence.seconds;
  auto play = [&](Part& part) {
    if (Gone(*part.tween)) return;
    double time = now - part.start;
    if (returning) {
      // A finished part plays again when a backward pass reaches it.
      if (time >= part.tween->delay + Length(*part.tween) || !part.tween->bound) return;
      part.over = false;
      part.tween->round = 0;
      PlayGuarded(*part.tween, std::max(time, part.tween->delay));
    } else if (!part.over && time >= 0) {
      part.over = PlayGuarded(*part.tween, time);
      if (part.over) Tell(part.tween->then);
    }
  };
  for (size_t i = 0; i < parts.size() && !sequence.ended; ++i) play(parts[returning ? parts.size() - 1 - i : i]);
}

void SequenceCourse::Rewind(TweenState&) {
  for (size_t i = parts.size(); i--;) {
    Part& part = parts[i];
    part.over = false;
    part.tween->round = 0;
    if (!part.tween->bound || Gone(*part.tween)) continue;
    if (part.tween->write) Guarded("tween", [&] { Write(*part.tween, part.tween->from); });
    if (part.tween->course) part.tween->course->Rewind(*part.tween);
  }
}

// A path through points, parameterised by length so that the object keeps an even speed.
struct PathCourse : Course {
  std::vector<Vec2> points;  // the last one is the end
  PathShape shape;
  std::vector<Vec2> line;          // the path flattened into short straight segments
  std::vector<double> lengths;     // the distance to each vertex of `line`
  std::vector<double> milestones;  // the distance to each of `points`
  double done = kNothing;          // the distance travelled so far

  static constexpr double kNothing = -1;  // less than 0, so that a point at the very start is still reported
  static constexpr int kPieces = 16;      // segments for each curve

  PathCourse(std::vector<Vec2> points, PathShape shape) : points(std::move(points)), shape(shape) {}

  void Measure(Vec2 start, bool relative) {
    std::vector<Vec2> all = {start};
    for (Vec2 point : points) all.push_back(relative ? start + point : point);
    if (points.empty()) all.push_back(start);
    line = {start};
    lengths = {0};
    for (size_t i = 0; i + 1 < all.size(); ++i) {
      int pieces = shape == PathShape::Straight ? 1 : kPieces;
      for (int piece = 1; piece <= pieces; ++piece) {
        Vec2 next = Between(all, i, float(piece) / float(pieces));
        lengths.push_back(lengths.back() + Distance(line.back(), next));
        line.push_back(next);
      }
      milestones.push_back(lengths.back());
    }
  }

  Vec2 Between(const std::vector<Vec2>& all, size_t i, float t) const {
    Vec2 b = all[i], c = all[i + 1];
    if (shape == PathShape::Straight) return Lerp(b, c, t);
    Vec2 a = i ? all[i - 1] : b * 2 - c, d = i + 2 < all.size() ? all[i + 2] : c * 2 - b;
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
  }

  void Go(TweenState& tween, double share, bool returning) override {
    if (line.empty()) Measure({float(tween.from[0]), float(tween.from[1])}, tween.relative);
    double at = std::clamp(share, 0.0, 1.0) * lengths.back();
    size_t next = size_t(std::upper_bound(lengths.begin(), lengths.end(), at) - lengths.begin());
    next = std::clamp<size_t>(next, 1, line.size() - 1);
    double piece = lengths[next] - lengths[next - 1];
    Vec2 place = Lerp(line[next - 1], line[next], piece > 0 ? float((at - lengths[next - 1]) / piece) : 1);
    Write(tween, {place.x, place.y});
    TellPoints(tween, std::exchange(done, at), at, returning);
  }

  void TellPoints(TweenState& tween, double from, double to, bool returning) {
    if (!tween.onPoint) return;
    for (size_t n = 0; n < milestones.size(); ++n) {
      size_t i = returning ? milestones.size() - 1 - n : n;
      bool passed =
          returning ? milestones[i] < from && milestones[i] >= to : milestones[i] > from && milestones[i] <= to;
      if (passed && !Gone(tween)) Guarded("tween", [&] { tween.onPoint(int(i)); });
    }
  }

  void Rewind(TweenState&) override { done = kNothing; }
};

// A shake: swings with decreasing strength, and ends where it began.
struct ShakeCourse : Course {
  std::vector<Vec2> swings;

  ShakeCourse(double seconds, Vec2 strength, int vibrato, float randomness) {
    int count = std::max(2, int(vibrato * seconds));
    float angle = Random::Between(0, 360);
    swings.push_back({});
    for (int i = 0; i + 1 < count; ++i) {
      swings.push_back(UpAt(angle) * strength * (1 - float(i) / float(count)));
      angle += 180 + Random::Between(-randomness, randomness);
    }
    swings.push_back({});
  }

  void Go(TweenState& tween, double share, bool) override {
    double at = std::clamp(share, 0.0, 1.0) * double(swings.size() - 1);
    size_t i = std::min(size_t(at), swings.size() - 2);
    Vec2 offset = Lerp(swings[i], swings[i + 1], float(at - double(i)));
    Write(tween, {tween.from[0] + offset.x, tween.from[1] + offset.y});
  }
};

TweenState& Start(double seconds) {
  if (idleTweens.empty()) idleTweens.push_back(&tweenStates.emplace_back());
  TweenState& tween = *idleTweens.back();
  idleTweens.pop_back();
  tween.seconds = std::max(seconds, 0.0);
  for (bool real : {false, true}) tween.made[real] = Now(real);
  running.push_back(&tween);
  return tween;
}

TweenState& Newest() { return *running.back(); }

}  // namespace

// ---- the handle

Tween::Tween(TweenState& state) : state_(&state), life_(state.life) {}

size_t RunningTweens() { return running.size(); }

bool Tween::running() const { return state_ && state_->life == life_ && !Orphaned(*state_); }

// For a tween that has ended this is a dummy state, so its setters do nothing.
TweenState& Tween::State() {
  static TweenState nowhere;
  return state_ && state_->life == life_ ? *state_ : nowhere = TweenState();
}

Tween& Tween::Ease(Curve curve) { return State().ease = std::move(curve), *this; }
Tween& Tween::Delay(float seconds) { return State().delay = std::max(seconds, 0.f), *this; }
Tween& Tween::Relative() { return State().relative = true, *this; }
Tween& Tween::Loops(int count, LoopKind kind) { return State().loops = count, State().loopKind = kind, *this; }
Tween& Tween::RealTime() { return State().real = true, *this; }
Tween& Tween::Snapped() { return State().snapped = true, *this; }
Tween& Tween::For(Ref<Living> user) { return State().user = user, State().hasUser = true, *this; }
Tween& Tween::OwnedBy(Behaviour* owner) { return OwnedBy(&owner->object()); }
Tween& Tween::OwnedBy(Ref<SceneObject> owner) {
  State().owner = owner;
  State().hasOwner = true;
  State().ownerLife = owner->deactivations();
  return *this;
}
Tween& Tween::OnStart(Notice notice) { return State().onStart = std::move(notice), *this; }
Tween& Tween::OnPoint(std::function<void(int)> notice) { return State().onPoint = std::move(notice), *this; }
Tween& Tween::Then(Notice notice) { return State().then = std::move(notice), *this; }

void Tween::Complete() {
  if (!running() || std::exchange(state_->completing, true)) return;
  if (state_->loops < 0) return End();
  if (PlayGuarded(*state_, state_->delay + Length(*state_))) Conclude(*state_);
}

void Tween::End() {
  if (state_ && state_->life == life_) Finish(*state_);
}

void Tween::Waited::await_resume() {
  if (state) Routines::CountFrom(state->end);
}

// ---- sequences

Sequence::Sequence() : Tween(Start(0)) {
  state_->ease = ::Ease::Linear;
  state_->course = std::make_unique<SequenceCourse>();
}

// Does nothing if the tween has ended or belongs to another sequence, or if this sequence has ended.
Sequence& Sequence::Put(const Tween& added, bool beside) {
  TweenState& sequence = State();
  auto* course = static_cast<SequenceCourse*>(sequence.course.get());
  if (!course || !added.running() || added.state_->nested || added.state_ == state_) return *this;
  TweenState& part = *added.state_;
  part.nested = true;
  part.loops = std::max(part.loops, 1);  // an endless part would never let the next one begin
  if (!beside) course->lastStart = sequence.seconds;
  course->parts.push_back({&part, course->lastStart});
  sequence.seconds = std::max(sequence.seconds, course->lastStart + part.delay + Length(part));
  return *this;
}

Sequence& Sequence::Append(Tween next) { return Put(next, false); }
Sequence& Sequence::Join(Tween beside) { return Put(beside, true); }

Sequence& Sequence::Wait(float seconds) {
  State().seconds += std::max(seconds, 0.f);
  return *this;
}

Sequence& Sequence::Call(Notice notice) { return Append(DelayedCall(0, std::move(notice))); }

// ---- tweenable values

Tween tweens::Make(Ref<Living> target, std::function<Parts()> read, std::function<void(const Parts&)> write, Parts to,
                   float seconds) {
  if (!target) throw MissingReference("target of a tween");
  TweenState& tween = Start(seconds);
  tween.target = target;
  tween.hasTarget = true;
  tween.read = std::move(read);
  tween.write = std::move(write);
  tween.to = to;
  return Tween(tween);
}

namespace {

using Reader = Vec2 (SceneObject::*)() const;
using Writer = void (SceneObject::*)(Vec2);

template <Reader read, Writer write>
Tween MovePoint(Ref<SceneObject> object, Vec2 to, float seconds) {
  return Change(
      object, [object] { return ((*object).*read)(); }, [object](Vec2 at) { ((*object).*write)(at); }, to, seconds);
}

// Moves along one axis, and leaves the other free for other code to change.
template <Reader read, Writer write, float Vec2::*axis>
Tween MoveAxis(Ref<SceneObject> object, float to, float seconds) {
  auto set = [object](float value) {
    Vec2 at = ((*object).*read)();
    at.*axis = value;
    ((*object).*write)(at);
  };
  return Change(
      object, [object] { return ((*object).*read)().*axis; }, set, to, seconds);
}

constexpr Reader kWorld = &SceneObject::position, kLocal = &SceneObject::localPosition;
constexpr Writer kSetWorld = &SceneObject::SetPosition, kSetLocal = &SceneObject::SetLocalPosition;

}  // namespace

Tween MoveTo(Ref<SceneObject> object, Vec2 to, float seconds) {
  return MovePoint<kWorld, kSetWorld>(object, to, seconds);
}
Tween MoveXTo(Ref<SceneObject> object, float x, float seconds) {
  return MoveAxis<kWorld, kSetWorld, &Vec2::x>(object, x, seconds);
}
Tween MoveYTo(Ref<SceneObject> object, float y, float seconds) {
  return MoveAxis<kWorld, kSetWorld, &Vec2::y>(object, y, seconds);
}
Tween LocalMoveTo(Ref<SceneObject> object, Vec2 to, float seconds) {
  return MovePoint<kLocal, kSetLocal>(object, to, seconds);
}
Tween LocalMoveXTo(Ref<SceneObject> object, float x, float seconds) {
  return MoveAxis<kLocal, kSetLocal, &Vec2::x>(object, x, seconds);
}
Tween LocalMoveYTo(Ref<SceneObject> object, float y, float seconds) {
  return MoveAxis<kLocal, kSetLocal, &Vec2::y>(object, y, seconds);
}

Tween TurnTo(Ref<SceneObject> object, float angle, float seconds) {
  Tween tween = Change(
      object, [object] { return object->angle(); }, [object](float a) { object->SetAngle(a); }, angle, seconds);
  Newest().shortWay = true;
  return tween;
}

Tween ScaleTo(Ref<SceneObject> object, Vec2 scale, float seconds) {
  return Change(
      object, [object] { return object->localScale(); }, [object](Vec2 scale) { object->SetLocalScale(scale); }, scale,
      seconds);
}
Tween ScaleTo(Ref<SceneObject> object, float scale, float seconds) {
  return ScaleTo(object, Vec2{scale, scale}, seconds);
}

Tween MoveAlong(Ref<SceneObject> object, std::vector<Vec2> points, float seconds, PathShape shape) {
  Tween tween = MoveTo(object, {}, seconds);
  Newest().course = std::make_unique<PathCourse>(std::move(points), shape);
  return tween;
}

Tween Shake(Ref<SceneObject> object, float seconds, Vec2 strength, int vibrato, float randomness) {
  for (size_t i = 0, count = running.size(); i < count; ++i) {
    bool shakes = running[i]->target == object && dynamic_cast<ShakeCourse*>(running[i]->course.get());
    if (shakes) Tween(*running[i]).Complete();
  }
  Tween tween = LocalMoveTo(object, {}, seconds);
  Newest().course = std::make_unique<ShakeCourse>(seconds, strength, vibrato, randomness);
  return tween;
}

Tween DelayedCall(float seconds, Tween::Notice action) { return Tween(Start(seconds)).Then(std::move(action)); }
Tween DelayedCall(Ref<Living> user, float seconds, Tween::Notice action) {
  return DelayedCall(seconds, std::move(action)).For(user);
}

// ---- all of them

void Tweens::Advance() {
  for (size_t i = 0, count = running.size(); i < count; ++i) {
    TweenState& tween = *running[i];
    if (tween.ended || tween.nested) continue;
    if (Orphaned(tween)) {
      Finish(tween);
      continue;
    }
    double time = FrameTime(tween.real) - tween.made[tween.real];
    if (!PlayGuarded(tween, time)) continue;
    double due[2] = {FrameTime(false), FrameTime(true)};
    due[tween.real] -= std::clamp(time - tween.delay - Length(tween), 0.0, Time::kLongestFrame);
    dueNow = due;
    Conclude(tween);
    dueNow = nullptr;
  }
  Sweep();
}

void Tweens::EndAll() {
  for (TweenState* tween : running) Finish(*tween);
}

namespace {

void EndOf(TweenState& tween, const Ref<Living>& target) {
  if (tween.target == target || tween.user == target) Finish(tween);
  if (auto* sequence = dynamic_cast<SequenceCourse*>(tween.course.get())) {
    for (SequenceCourse::Part& part : sequence->parts) EndOf(*part.tween, target);
  }
}

}  // namespace

void Tweens::End(Ref<Living> target) {
  if (!target) return;
  for (TweenState* tween : running) EndOf(*tween, target);
}

void Tweens::Reset() {
  EndAll();
  Sweep();
  skipped = 0;
  lastCounted = 0;
}

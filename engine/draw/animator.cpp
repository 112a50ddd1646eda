/*
 * Runs a state machine of animation clips on an object and its parts. Loading checks the names in
 * a controller and binds its parts and calls to the scene. In each frame OnAnimation first looks
 * for a transition, then Run advances the time and makes the calls that are due, and Show writes
 * the blended pose. current_ points into the controller's file, so it must be cleared before the
 * controller is exchanged. parts_ holds the rest poses, to which the tracks are added.
 */
#include "engine/draw/animator.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/time/clock.h"

COMPONENT(Animator)

static const bool checked = FileOf<AnimatorController>::AddCheck();

// ---- controllers

void Passage::Condition::ReadJson(const Json& json) {
  const std::string& text = json.Text();
  size_t mark = text.find_first_of("<>=");
  if (mark != text.npos) {
    // In "heat > 40" the mark is at 5, and the last character before it that isn't a space is at
    // 3, so the flag is "heat", the sign '>' and the value 40.
    flag = text.substr(0, text.find_last_not_of(' ', mark - 1) + 1);
    sign = text[mark];
    value = Json::Parse(text.substr(mark + 1)).Float();
  } else {
    bool unset = text.starts_with('!');
    // The bool serves as the number of characters to skip. "!isAngry" becomes isAngry = 0, and
    // "isAngry" becomes isAngry != 0, both with the default value of 0.
    flag = text.substr(unset);
    sign = unset ? '=' : '!';
  }
}

bool Passage::Condition::Holds(double flag) const {
  switch (sign) {
    case '<': return flag < value;
    case '>': return flag > value;
    case '=': return flag == value;
    default: return flag != value;
  }
}

void AnimatorController::ReadJson(const Json& json) {
  ReadKnownFields(json, *this);
  // A wrong name fails while loading, because Enter looks states up without checking that they
  // exist.
  auto check = [this](const std::string& state) {
    if (!states.contains(state)) throw DataError("there is no state \"" + state + '"');
  };
  check(start);
  for (const Passage& passage : always) check(passage.to);
  size_t calls = 0;
  for (auto& [name, state] : states) {
    for (const Passage& passage : state.next) check(passage.to);
    state.Complete();
    // Numbers the calls across all states in the map's order, the order in which Bound::ReadJson
    // collects them. If "attack" has two calls and "idle" one, they start at 0 and 2.
    state.firstCall = calls;
    calls += state.calls.size();
  }
}

void Animator::Bound::ReadJson(const Json& json) {
  *this = {};
  file.ReadJson(json);
  std::string faults;
  // Notes a fault and goes on, so that one error names everything that couldn't be bound.
  auto bind = [&](const std::string& state, auto&& read) {
    try {
      read();
    } catch (const DataError& error) {
      faults += (faults.empty() ? "" : "; ") + state + ": " + error.what();
    }
  };
  SceneObject& own = Loader::Resolve("");
  for (const auto& [name, state] : file->states) {
    for (const auto& [part, track] : state.parts) {
      parts[part] = part.empty() ? Ref<SceneObject>(&own) : own.FindBelow(part);
      if (!parts[part]) bind(name, [&] { throw DataError("there is no part \"" + part + "\" below"); });
    }
    for (const Clip::Call& call : state.calls) {
      // The slot is added before the call is read. One that fails still takes its place, and
      // firstCall stays right for the calls after it.
      calls.emplace_back();
      bind(name, [&] { calls.back().ReadJson(call.call); });
    }
  }
  // Thrown only after all the rest has been bound, so a caller that catches it can still use the
  // controller.
  if (!faults.empty()) throw DataError(json.Text() + ": " + faults);
}

// ---- setters for game code

void Animator::SetTrigger(std::string name) {
  // A trigger is either set or not: setting it twice before a transition takes it counts once.
  if (std::find(triggers_.begin(), triggers_.end(), name) == triggers_.end()) triggers_.push_back(std::move(name));
}

void Animator::ResetTrigger(std::string name) { std::erase(triggers_, name); }

double Animator::Flag(const std::string& name) const {
  auto found = flags_.find(name);
  // A flag that was never set counts as 0, so "heat < 40" holds from the start.
  return found == flags_.end() ? 0 : found->second;
}

void Animator::Play(std::string state) {
  // The name comes from outside the controller, so it is checked here, before Enter relies on it.
  if (controller.file && controller.file->states.contains(state))
    Enter(state, 0);
  else
    Log::Error(object().Path() + ": Animator has no state \"" + state + '"');
}

void Animator::Replay() {
  if (current_) Enter(current_->first, 0);
}

void Animator::Reset() {
  triggers_.clear();
  flags_.clear();
  if (controller.file) Enter(controller.file->start, 0);
}

const std::string& Animator::state() const {
  static const std::string none;
  return current_ ? current_->first : none;
}

void Animator::SetController(std::string name) {
  // Read into a separate object, so that the running controller stays untouched if the file can't
  // be loaded.
  Bound next;
  try {
    Loader::ReadFor(object(), [&] { next.ReadJson(name); });
  } catch (const DataError& error) {
    Log::Error(object().Path() + ": Animator: " + error.what());
    // With a file but some unbound parts or calls, the switch goes ahead with those that were
    // found.
    if (!next.file) return;
  }
  // The order matters. The old parts must be back at rest before Reset has FindParts record rest
  // poses again, and current_ must be cleared before the file it points into is replaced.
  Rest();
  parts_.clear();
  current_ = nullptr;
  controller = std::move(next);
  Reset();
}

// ---- lifecycle

void Animator::OnCreated() {
  // Play or SetController may have entered a state already; that one is kept.
  if (!current_) Reset();
}

void Animator::OnDisabled() {
  if (!object().activeInTree()) Reset();  // disabling only the component keeps its state
}

void Animator::OnAnimation() {
  if (!current_) return;
  // Here a looping state doesn't count as ended. Its transitions with atEnd get their chance in
  // Run, whenever a round is complete.
  TakePassage(!current_->second.loop && time_ >= current_->second.length);
  Run(Clock::DeltaFor(object(), realTime) * speed);
  if (isActive()) Show();
}

void Animator::Enter(const std::string& state, float blend) {
  if (parts_.empty()) FindParts();
  current_ = &*controller.file->states.find(state);
  time_ = 0;
  nextCall_ = 0;
  // Counts re-entering the same state too, so that CallUntil notices a restart made by a call.
  ++entered_;
  blend_ = blend;
  blended_ = 0;
  for (auto& [name, part] : parts_) {
    part.track = current_->second.TrackOf(name);
    // The blend starts from the pose shown last, even in the middle of another blend, so nothing
    // jumps.
    part.before = part.now;
  }
  Show();
}

void Animator::Run(float seconds) {
  blended_ += seconds;
  // Limits the transitions per frame, so that a cycle of zero-length states cannot hang.
  for (int round = 0; round < 8; ++round) {
    const State& state = current_->second;
    // Stops at the clip's end and keeps the unused time. At time 0.9 of a clip of length 1, with
    // speed 2 and 0.3 seconds, `left` is 0.6 and `until` is 1; that took 0.05 seconds, so 0.25
    // remain for what follows. At speed 0 the division is skipped.
    float left = seconds * state.speed, until = std::min(time_ + left, state.length);
    if (state.speed > 0) seconds -= (until - time_) / state.speed;
    time_ = until;
    if (!CallUntil(until) || until < state.length) return;
    if (TakePassage(true)) continue;
    // A loop that ends exactly with the frame rests on its last pose, and starts over in the next
    // frame.
    if (!state.loop || seconds <= 0) return;
    time_ = 0;
    nextCall_ = 0;
  }
}

// Returns false when a call changed the state, or deactivated or destroyed the object.
bool Animator::CallUntil(float time) {
  int entered = entered_;
  FileOf<AnimatorController> kept = controller.file;  // a call may replace the controller
  const State& state = current_->second;
  while (nextCall_ < state.calls.size() && state.calls[nextCall_].at <= time) {
    // Copied, because the call may replace the controller that owns it. The index moves on first,
    // so a call that fails isn't repeated.
    BoundCall call = controller.calls[state.firstCall + nextCall_++];
    Guarded("Animator", [&] { call.Run({}); });
    if (entered != entered_ || !isActive()) return false;
  }
  return true;
}

// Only tests. The trigger is consumed in TakePassage, so it stays set while another condition
// still blocks the transition.
bool Animator::Leads(const Passage& passage, bool ended) const {
  if (passage.atEnd && !ended) return false;
  if (!passage.on.empty() && std::find(triggers_.begin(), triggers_.end(), passage.on) == triggers_.end()) return false;
  for (const Passage::Condition& condition : passage.when) {
    if (!condition.Holds(Flag(condition.flag))) return false;
  }
  return true;
}

bool Animator::TakePassage(bool ended) {
  // The state's own transitions come before the general ones, and within each list the first that
  // fits wins. Only its trigger is consumed; others stay set for later states.
  for (const Passage& passage : current_->second.next) {
    if (!Leads(passage, ended)) continue;
    ResetTrigger(passage.on);
    return Enter(passage.to, passage.blend), true;
  }
  for (const Passage& passage : controller.file->always) {
    // Without a trigger, a transition to the current state would restart it in every frame.
    if ((passage.on.empty() && passage.to == current_->first) || !Leads(passage, ended)) continue;
    ResetTrigger(passage.on);
    return Enter(passage.to, passage.blend), true;
  }
  return false;
}

// ---- animated parts

void Animator::FindParts() {
  // Goes through all states, not just the current one. If "idle" moves the gun and "attack" turns
  // it, the gun gets both channels, and entering "idle" returns its angle to rest.
  for (const auto& [name, state] : controller.file->states) {
    for (const auto& [partName, track] : state.parts) {
      auto [found, isNew] = parts_.try_emplace(partName);
      Part& part = found->second;
      part.channels |= track.Channels();
      part.object = controller.parts[partName];
      // The rest pose is recorded once for each part; further tracks only add channels. A part
      // that wasn't found keeps an empty object, which Put skips.
      if (!isNew || !part.object) continue;
      part.picture = part.object->Get<Tinted>();
      part.at = part.object->localPosition();
      part.scale = part.object->localScale();
      part.turn = part.object->localAngle();
      part.active = part.object->active();
      if (part.picture) part.colour = part.picture->colour();
    }
  }
}

void Animator::Rest() {
  for (auto& [name, part] : parts_) Put(part, part.now = {});
}

void Animator::Show() {
  for (auto& [name, part] : parts_) {
    // A part without a track in this state goes back to its rest pose.
    part.now = part.track ? part.track->At(time_) : Pose();
    // At 0.05 of a 0.1 second blend the pose is halfway. With a blend of 0 the condition fails, so
    // there is no division by zero.
    if (blended_ < blend_) part.now = part.before.Towards(part.now, blended_ / blend_);
    Put(part, part.now);
  }
}

void Animator::Put(Part& part, const Pose& pose) {
  SceneObject* object = part.object.Get();
  if (!object) return;
  // Writes only channels that some state animates; game code is free to change the others.
  if (part.channels & Track::kAt) object->SetLocalPosition(part.at + pose.at);
  if (part.channels & Track::kTurn) object->SetLocalAngle(part.turn + pose.turn);
  if (part.channels & Track::kScale) object->SetLocalScale(part.scale * pose.scale);
  // A negative value means that the pose doesn't decide, and the recorded setting applies.
  if (part.channels & Track::kActive) object->SetActive(pose.active < 0 ? part.active : pose.active > 0);
  Tinted* picture = part.picture.Get();
  if (!picture) return;
  if (part.channels & Track::kColour) picture->SetColour(part.colour * pose.colour);
  if (pose.frame >= 0 && part.track) picture->SetPicture(part.track->frames[pose.frame]);
}

/*
 * Runs coroutines that belong to behaviours. Start takes a RoutineState, links it into its owner's
 * list and runs the body at once up to its first wait. A wait stores the state and its current
 * wait number in a queue or heap; AfterFrameUpdates and AtEndOfFrame take out the entries and
 * resume those whose number still matches. Finish destroys the coroutines, wakes the routines that
 * waited for this one and gives the state back for reuse.
 */
#include "engine/time/routine.h"

#include <algorithm>
#include <deque>
#include <vector>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/object/counts.h"
#include "engine/time/time.h"

// One started routine: the chain of coroutines from the started one to the innermost it waits for.
struct RoutineState {
  uint32_t life = 1;  // incremented when it ends, which invalidates old handles and waits
  uint32_t wait = 0;  // incremented at each resumption, so that a wait fires only once
  bool running = false, stopped = false;
  Behaviour* owner = nullptr;
  RoutineState *next = nullptr, *previous = nullptr;  // the list of the owner's routines
  Routine root;
  Routine::Frame innermost;
  std::array<double, 2> due{};  // when the current resumption was due, in game time and in real time
  uint64_t serial = 0;
  // Routines that wait for this one to end, with their wait numbers.
  std::vector<std::pair<RoutineState*, uint32_t>> waiting;
};

namespace {

struct Wait {
  double due;
  uint64_t serial;
  RoutineState* state;
  uint32_t number;

  // Entries are not removed from the queues when a routine ends. Finish clears the owner and
  // changes the number, so an old entry fails this test even after the state is reused.
  bool sound() const { return state->owner && state->wait == number; }
  // Puts the earliest on top of a heap.
  bool operator<(const Wait& b) const { return due != b.due ? due > b.due : serial > b.serial; }
};

struct Condition {
  Wait wait;
  const std::function<bool()>* test;  // lives in the waiting coroutine
};

// A deque, because adding at its end leaves existing elements in place, and handles, waits and
// owner lists point to them.
std::deque<RoutineState> states;
std::vector<RoutineState*> idle;
std::vector<Wait> timed[2];  // heaps: game time, real time
std::vector<Wait> nextFrame, endOfFrame;
std::vector<Condition> conditions;
RoutineState* current = nullptr;
uint64_t lastSerial = 0;

RoutineState& TakeState() {
  if (idle.empty()) return states.emplace_back();
  RoutineState& state = *idle.back();
  idle.pop_back();
  return state;
}

// A wait for a frame stores the number of that frame instead of a time.
Wait WaitOf(Routine::Frame frame, double due) {
  RoutineState& state = *frame.promise().state;
  return {due, state.serial, &state, state.wait};
}

// Free lists of coroutine frames, by size in steps of 64 bytes.
constexpr size_t kSizeStep = 64;
struct FreeFrame {
  FreeFrame* next;
};
FreeFrame* freeFrames[64];

}  // namespace

size_t RunningRoutines() { return states.size() - idle.size(); }

void* Routine::promise_type::operator new(size_t size) {
  size_t step = (size + kSizeStep - 1) / kSizeStep;
  // Must match the test in operator delete, so that a block returns to where it came from. A frame
  // of 100 bytes has step 2 and gets a block of 128 bytes.
  if (step >= std::size(freeFrames)) return ::operator new(size);
  if (FreeFrame* frame = freeFrames[step]) return freeFrames[step] = frame->next, frame;
  return ::operator new(step* kSizeStep);
}

void Routine::promise_type::operator delete(void* frame, size_t size) {
  size_t step = (size + kSizeStep - 1) / kSizeStep;
  if (step >= std::size(freeFrames)) return ::operator delete(frame);
  freeFrames[step] = new (frame) FreeFrame{freeFrames[step]};
}

std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Frame ended) noexcept {
  promise_type& promise = ended.promise();
  // Without an outer routine, control returns to Resume, which finds the root done. Otherwise the
  // outer one continues at once, within the same resumption.
  if (!promise.outer) return std::noop_coroutine();
  promise.state->innermost = promise.outer;
  return promise.outer;
}

Routine::Frame Routine::await_suspend(Frame outer) {
  // The nested routine shares the outer one's state, so its waits and a stop apply to the whole
  // chain. Returning its frame starts it immediately.
  frame_.promise().outer = outer;
  frame_.promise().state = outer.promise().state;
  frame_.promise().state->innermost = frame_;
  return frame_;
}

bool RoutineHandle::running() const { return state_ && state_->life == life_ && !state_->stopped; }

void RoutineHandle::Stop() {
  if (!running()) return;
  state_->stopped = true;
  // A coroutine that is executing must not be destroyed, so for a running one the flag is left for
  // Resume to act on.
  if (!state_->running) Routines::Finish(*state_);
}

void RoutineHandle::await_suspend(Routine::Frame frame) {
  RoutineState* state = frame.promise().state;
  state_->waiting.push_back({state, state->wait});
}

void Seconds::await_suspend(Routine::Frame frame) { Routines::WaitFor(frame, seconds, false); }
void RealSeconds::await_suspend(Routine::Frame frame) { Routines::WaitFor(frame, seconds, true); }
void NextFrame::await_suspend(Routine::Frame frame) { nextFrame.push_back(WaitOf(frame, Time::Frame() + 1)); }
void EndOfFrame::await_suspend(Routine::Frame frame) { endOfFrame.push_back(WaitOf(frame, Time::Frame())); }
void Until::await_suspend(Routine::Frame frame) { conditions.push_back({WaitOf(frame, Time::Frame() + 1), &test}); }

AtEnd::~AtEnd() { Guarded("end of a routine", action_); }

RoutineHandle Routines::Start(Behaviour& owner, Routine routine) {
  if (!owner.object().activeInTree() || !owner.alive()) {
    Log::Error("routine not started: " + owner.object().Path() + " is inactive");
    return {};
  }
  RoutineState& state = TakeState();
  state.owner = &owner;
  state.stopped = false;
  state.root = std::move(routine);
  state.innermost = state.root.frame_;
  state.innermost.promise().state = &state;
  state.serial = ++lastSerial;
  // When another routine starts this one, Now gives that routine's due times, so the first wait
  // here counts from them too.
  for (bool real : {false, true}) state.due[real] = Now(real);
  state.previous = nullptr;
  state.next = owner.routines_;
  if (state.next) state.next->previous = &state;
  owner.routines_ = &state;
  // Made before Resume, because the routine may end in there, which changes the state's life; the
  // handle then correctly reports that it no longer runs.
  RoutineHandle handle(&state, state.life);
  Resume(state);
  return handle;
}

void Routines::StopAll(Behaviour& owner) {
  for (RoutineState* state = owner.routines_; state;) {
    RoutineState* next = state->next;
    if (RoutineHandle(state, state->life).running()) RoutineHandle(state, state->life).Stop();
    state = next;
  }
}

double Routines::Now(bool real) { return current ? current->due[real] : real ? Time::Real() : Time::Now(); }

void Routines::CountFrom(const std::array<double, 2>& due) {
  if (!current) return;
  for (bool real : {false, true}) {
    double now = real ? Time::Real() : Time::Now();
    current->due[real] = now - due[real] > Time::kLongestFrame + 1e-9 ? now : due[real];
  }
}

void Routines::Resume(RoutineState& state) {
  // Resumptions nest when a routine starts or wakes another, so the previous one is restored
  // afterwards.
  RoutineState* outer = std::exchange(current, &state);
  // Incremented before the coroutine runs, so that the wait it registers next carries the new
  // number.
  ++state.wait;
  state.running = true;
  state.innermost.resume();
  state.running = false;
  current = outer;
  if (state.root.frame_.done()) {
    if (auto failure = state.root.frame_.promise().failure) {
      Guarded("routine", [&] { std::rethrow_exception(failure); });
    }
    Finish(state);
  } else if (state.stopped) {
    Finish(state);
  }
}

void Routines::Finish(RoutineState& state) {
  (state.previous ? state.previous->next : state.owner->routines_) = state.next;
  if (state.next) state.next->previous = state.previous;
  state.owner = nullptr;
  bool stopped = std::exchange(state.stopped, true);
  ++state.life;
  ++state.wait;
  // Destroys the coroutine and the nested ones it holds, which runs their AtEnd actions. The state
  // is already unlinked and its life changed, so those actions see the routine as ended.
  state.root = Routine();
  for (auto [waiting, number] : state.waiting) {
    Wait wait{double(Time::Frame()), waiting->serial, waiting, number};
    if (stopped) {
      // After a stop the waiters resume in a later AfterFrameUpdates, not inside the call to Stop.
      nextFrame.push_back(wait);
    } else if (wait.sound()) {  // the waiter continues from when this routine was due to end
      waiting->due = state.due;
      Resume(*waiting);
    }
  }
  state.waiting.clear();
  // Comes last, so that a routine started by a waiter can't take this state while its list is
  // still being read.
  idle.push_back(&state);
}

void Routines::WaitFor(Routine::Frame frame, double seconds, bool real) {
  // Negative times also end up here. In the heap, a wait of 0 would be due at once, and a loop of
  // them would keep ResumeDue from returning.
  if (seconds < 1e-4) return nextFrame.push_back(WaitOf(frame, Time::Frame() + 1));
  // If the routine was due at 2.0 but resumed at 2.01, a wait of 0.5 is due at 2.5, not 2.51.
  timed[real].push_back(WaitOf(frame, Now(real) + seconds));
  std::push_heap(timed[real].begin(), timed[real].end());
}

void Routines::ResumeDue(bool real) {
  double now = real ? Time::Real() : Time::Now();
  auto& heap = timed[real];
  while (!heap.empty() && heap.front().due <= now + 1e-9) {
    std::pop_heap(heap.begin(), heap.end());
    Wait wait = heap.back();
    heap.pop_back();
    if (!wait.sound()) continue;
    double late = now - wait.due;
    // A routine that is later than the longest frame counts from the present instead of catching
    // up.
    if (late > Time::kLongestFrame) late = 0;
    wait.state->due[real] = now - late;
    wait.state->due[!real] = real ? Time::Now() : Time::Real();
    Resume(*wait.state);
  }
}

void Routines::AfterFrameUpdates() {
  static std::vector<Wait> due;  // reused between frames, to avoid allocations
  static std::vector<Condition> asked;
  // The swap leaves an empty queue for the waits that resumed routines add, so the loop below
  // doesn't meet them.
  due.swap(nextFrame);
  // The comparison ranks the earliest entry as the greatest, hence the reverse iterators.
  std::sort(due.rbegin(), due.rend());  // routines that started first resume first
  asked.swap(conditions);
  auto resume = [](const Wait& wait) {
    wait.state->due[false] = Time::Now();
    wait.state->due[true] = Time::Real();
    Resume(*wait.state);
  };
  for (const Wait& wait : due) {
    if (!wait.sound()) continue;
    // A wait made earlier in this same frame names the next one, so it goes back into the queue.
    if (wait.due > Time::Frame())
      nextFrame.push_back(wait);
    else
      resume(wait);
  }
  for (const Condition& condition : asked) {
    if (!condition.wait.sound()) continue;
    if (condition.wait.due > Time::Frame()) {
      conditions.push_back(condition);
      continue;
    }
    bool holds = true;  // if the test throws, the routine resumes and meets the error itself
    Guarded("condition", [&] { holds = (*condition.test)(); });
    // The test may itself have stopped the routine, so the entry is checked again.
    if (!condition.wait.sound()) continue;
    if (holds)
      resume(condition.wait);
    else
      conditions.push_back(condition);
  }
  due.clear();
  asked.clear();
  ResumeDue(false);
  ResumeDue(true);
}

void Routines::AtEndOfFrame() {
  static std::vector<Wait> due;
  // A routine that waits for the end of the frame again lands in the emptied queue, and so resumes
  // at the next call.
  due.swap(endOfFrame);
  std::sort(due.rbegin(), due.rend());
  for (const Wait& wait : due) {
    if (wait.sound()) Resume(*wait.state);
  }
  due.clear();
}

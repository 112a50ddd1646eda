#include "engine/object/engine.h"

#include <algorithm>
#include <mutex>
#include <vector>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/draw/drawing.h"
#include "engine/input/input.h"
#include "engine/object/behaviour.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/sound/sounds.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/ui/pointer.h"
#include "engine/world/contacts.h"

namespace {

// The behaviours that override one of the engine's callbacks, in the order in which they were enabled.
struct CallList {
  uint32_t answer;
  std::vector<Behaviour*> items;  // removed ones are null until no loop is running
  size_t holes = 0;
  int calls = 0;
};

CallList lists[] = {{Type::kFrame}, {Type::kAnimation}, {Type::kLateFrame}, {Type::kStep}, {Type::kProgram}};

std::vector<Ref<Behaviour>> newcomers;
std::vector<SceneObject*> deadObjects;
std::vector<Behaviour*> deadBehaviours;
double steppedTo = 0;
bool quitting = false;

std::mutex posting;
std::vector<std::function<void()>> posted;

}  // namespace

Engine::Engine() { Begin(); }
Engine::~Engine() { End(); }

void Engine::Restart(const std::function<void()>& between) {
  End();
  if (between) between();
  Begin();
}

void Engine::Begin() {
  Time::Reset();
  Statics::Start();
}

void Engine::End() {
  Input::Reset();
  Pointer::Reset();
  Drawing::Reset();
  Scenes::Reset();
  Tweens::Reset();
  Messages::Reset();
  Calendar::Reset();
  Sounds::Reset();
  FreeTheDead();
  Statics::Reset();
  newcomers.clear();
  steppedTo = 0;
  quitting = false;
  std::lock_guard lock(posting);
  posted.clear();
}

void Engine::Frame(double seconds) {
  Input::BeginFrame();
  Time::Advance(seconds);
  RunPosted();
  Pointer::BeginFrame();
  RunFirstFrames();
  RunSteps();
  Run(Type::kFrame, [](Behaviour& behaviour) { behaviour.OnFrame(); });
  Routines::AfterFrameUpdates();
  Tweens::Advance();
  Run(Type::kAnimation, [](Behaviour& behaviour) { behaviour.OnAnimation(); });
  auto arrange = [] { Run(Type::kLateFrame, [](Behaviour& behaviour) { behaviour.OnLateFrame(); }); };
  arrange();
  Routines::AtEndOfFrame();
  const bool isNewScene = Scenes::SwitchIfDue();
  FreeTheDead();
  if (isNewScene) {  // it is drawn now, before its first whole frame
    RunFirstFrames();
    arrange();
  }
  RunFirstFrames();
  Store::AtEndOfFrame();
  Drawing::Look();
}

template <class Call>
void Engine::Run(uint32_t answer, Call call) {
  CallList& list = *std::find_if(lists, std::end(lists), [&](CallList& each) { return each.answer == answer; });
  size_t place = size_t(&list - lists);
  ++list.calls;
  size_t count = list.items.size();  // behaviours added during the loop wait for the next one
  for (size_t i = 0; i < count; ++i) {
    Behaviour* behaviour = list.items[i];
    if (behaviour && behaviour->started_) Guarded(behaviour->type_->name.c_str(), [&] { call(*behaviour); });
  }
  if (--list.calls || list.holes * 2 <= list.items.size()) return;
  std::erase(list.items, nullptr);
  list.holes = 0;
  for (size_t i = 0; i < list.items.size(); ++i) list.items[i]->places_[place] = uint32_t(i + 1);
}

void Engine::Join(Behaviour& behaviour) {
  for (size_t i = 0; i < std::size(lists); ++i) {
    if (!(behaviour.type_->answers & lists[i].answer)) continue;
    lists[i].items.push_back(&behaviour);
    behaviour.places_[i] = uint32_t(lists[i].items.size());
  }
  if (behaviour.started_ || behaviour.queued_) return;
  if (behaviour.type_->answers & Type::kFirstFrame) {
    behaviour.queued_ = true;
    newcomers.push_back(&behaviour);
  } else {
    behaviour.started_ = true;
  }
}

void Engine::Leave(Behaviour& behaviour) {
  for (size_t i = 0; i < std::size(lists); ++i) {
    if (!behaviour.places_[i]) continue;
    lists[i].items[behaviour.places_[i] - 1] = nullptr;
    ++lists[i].holes;
    behaviour.places_[i] = 0;
  }
}

void Engine::RunFirstFrames() {
  while (!newcomers.empty()) {
    std::vector<Ref<Behaviour>> due = std::exchange(newcomers, {});
    std::stable_sort(due.begin(), due.end(), [](const Ref<Behaviour>& a, const Ref<Behaviour>& b) {
      return (a ? a->serial_ : 0) < (b ? b->serial_ : 0);
    });
    for (const Ref<Behaviour>& each : due) {
      Behaviour* behaviour = each.Get();
      if (!behaviour) continue;
      behaviour->queued_ = false;
      if (!behaviour->awake_) continue;  // it is queued again when it is next enabled
      behaviour->started_ = true;
      Guarded(behaviour->type_->name.c_str(), [&] { behaviour->OnFirstFrame(); });
    }
  }
}

void Engine::RunSteps() {
  // In slow motion steps are far apart, but objects with their own clock still move fast, so contacts are also looked
  // for between steps.
  if (Time::Scale() < 1 && Time::Delta() > 0 && steppedTo + Time::kStep > Time::Now() + 1e-9) return Contacts::Meet();
  while (steppedTo + Time::kStep <= Time::Now() + 1e-9) {
    steppedTo += Time::kStep;
    Run(Type::kStep, [](Behaviour& behaviour) { behaviour.OnStep(); });
    RunFirstFrames();  // a new object gets OnFirstFrame before any contact
    Contacts::Step();
  }
}

void Engine::Pause(bool paused) {
  Sounds::Pause(paused);
  Run(Type::kProgram, [&](Behaviour& behaviour) { behaviour.OnPause(paused); });
  if (paused) Store::Save();
}

void Engine::Post(std::function<void()> work) {
  std::lock_guard lock(posting);
  posted.push_back(std::move(work));
}

void Engine::RunPosted() {
  std::vector<std::function<void()>> due;
  {
    std::lock_guard lock(posting);
    due.swap(posted);
  }
  for (auto& work : due) Guarded("handed-over work", work);
}

void Engine::Quit() {
  if (std::exchange(quitting, true)) return;
  Device::Note("quit");
  Run(Type::kProgram, [](Behaviour& behaviour) { behaviour.OnQuit(); });
  Store::Save();
}

bool Engine::Quitting() { return quitting; }

void Engine::Bury(SceneObject* object) { deadObjects.push_back(object); }
void Engine::Bury(Behaviour* behaviour) { deadBehaviours.push_back(behaviour); }

void Engine::FreeTheDead() {
  for (SceneObject* object : std::exchange(deadObjects, {})) delete object;
  for (Behaviour* behaviour : std::exchange(deadBehaviours, {})) delete behaviour;
}

#include "engine/object/behaviour.h"

#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"

namespace {

uint64_t lastSerial = 0;

}  // namespace

void ReportException(const char* what) {
  try {
    throw;
  } catch (const MissingReference& error) {
    // While a scene is torn down, missing references are expected and not logged.
    if (!Scenes::TearingDown()) Log::Exception(std::string(what) + ": " + error.what());
  } catch (const std::exception& error) {
    Log::Exception(std::string(what) + ": " + error.what());
  } catch (...) {
    Log::Exception(std::string(what) + ": unknown failure");
  }
}

Behaviour::Behaviour() = default;
Behaviour::~Behaviour() = default;

void Behaviour::SetEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (object_) Settle();
}

void Behaviour::Settle() {
  if (!object_->activeInTree() || dying_) return FallAsleep();
  if (!created_) {
    created_ = true;
    serial_ = ++lastSerial;
    Guarded(type_->name.c_str(), [this] { OnCreated(); });
  }
  if (!enabled_ || dying_ || !object_->activeInTree()) return FallAsleep();
  if (awake_) return;
  awake_ = true;
  Engine::Join(*this);
  Guarded(type_->name.c_str(), [this] { OnEnabled(); });
}

void Behaviour::FallAsleep() {
  if (!awake_) return;
  awake_ = false;
  enabledPeriod_.reset();
  Engine::Leave(*this);
  Guarded(type_->name.c_str(), [this] { OnDisabled(); });
}

void Behaviour::End() {
  if (std::exchange(dying_, true)) return;
  FallAsleep();  // does nothing if OnDisabled has run already
  if (created_) Guarded(type_->name.c_str(), [this] { OnDestroyed(); });
  EndLife();
  Routines::StopAll(*this);  // routines that its final callbacks started
}

Ref<Living> Behaviour::enabledPeriod() {
  if (awake_ && !enabledPeriod_) enabledPeriod_ = std::make_unique<Living>();
  return enabledPeriod_.get();
}

RoutineHandle Behaviour::Start(Routine routine) { return Routines::Start(*this, std::move(routine)); }
void Behaviour::StopRoutines() { Routines::StopAll(*this); }

void Behaviour::Call(std::string_view name, const Json& argument) {
  const Operation* operation = type_->FindOperation(name);
  if (!operation) throw DataError(type_->name + " has no operation " + std::string(name));
  operation->call(*this, argument);
}

#pragma once
#include <functional>

#include "engine/object/behaviour.h"

namespace Zorvik {

// Stops a delayed or repeated action.
using DisposableCoroutine = RoutineHandle;

// Delayed and repeated actions of a behaviour. They end when its object is deactivated. Times are game time, or real
// time with ignoreTimeScale. If the action has already run, stopping the handle does nothing.
namespace ExtensionMethods {

using Action = std::function<void()>;

// Once after some time: at once for 0, never for a negative time or on an inactive object.
DisposableCoroutine Delay(Behaviour& t, float timeSec, Action action, bool ignoreTimeScale = false);

// So many times, one every timeSec seconds, then compeleteAction; a negative count goes on without end. The first run
// comes after timeSec, or at once with doOnStart. With 0 seconds all runs happen at once.
DisposableCoroutine DoActionEveryTime(Behaviour& t, float timeSec, int count, Action action, Action compeleteAction,
                                      bool doOnStart = false, bool ignoreTimeScale = false);
inline DisposableCoroutine DoActionEveryTime(Behaviour& t, float timeSec, int count, Action action,
                                             bool doOnStart = false, bool ignoreTimeScale = false) {
  return DoActionEveryTime(t, timeSec, count, std::move(action), nullptr, doOnStart, ignoreTimeScale);
}
inline DisposableCoroutine DoActionEveryTime(Behaviour& t, float timeSec, Action action, bool doOnStart = false,
                                             bool ignoreTimeScale = false) {
  return DoActionEveryTime(t, timeSec, -1, std::move(action), nullptr, doOnStart, ignoreTimeScale);
}

}  // namespace ExtensionMethods
}  // namespace Zorvik

namespace ExtensionMethods = Zorvik::ExtensionMethods;
using Zorvik::DisposableCoroutine;

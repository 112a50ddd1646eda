/*
 * Runs actions later or repeatedly, as routines started on a behaviour. What is due at once is
 * done by plain calls, and only the waiting part goes to a routine. The returned handle is empty
 * when no routine was started.
 */
#include "game/frame/extension_methods.h"

#include "game/frame/mode_rules.h"

namespace Zorvik {
namespace {

Routine DelayCoroutine(float timeSec, ExtensionMethods::Action action, bool ignoreTimeScale) {
  if (ignoreTimeScale)
    co_await RealSeconds(timeSec);
  else
    co_await Seconds(timeSec);
  action();
}

Routine DoActionEveryTimeCoroutine(float timeSec, int count, ExtensionMethods::Action action,
                                   ExtensionMethods::Action compeleteAction, bool ignoreTimeScale) {
  // A negative count stays as it is, so the loop has no end and compeleteAction isn't reached.
  for (; count != 0; count = count > 0 ? count - 1 : count) {
    if (ignoreTimeScale)
      co_await RealSeconds(timeSec);
    else
      co_await Seconds(timeSec);
    action();
  }
  if (compeleteAction) compeleteAction();
}

}  // namespace

DisposableCoroutine ExtensionMethods::Delay(Behaviour& t, float timeSec, Action action, bool ignoreTimeScale) {
  if (timeSec < 0 || !action || !t.object().activeInTree()) return {};
  // The action runs before Delay returns, so the caller must be ready for it by then.
  if (timeSec == 0) return action(), DisposableCoroutine();
  return t.Start(DelayCoroutine(timeSec, std::move(action), ignoreTimeScale));
}

DisposableCoroutine ExtensionMethods::DoActionEveryTime(Behaviour& t, float timeSec, int count, Action action,
                                                        Action compeleteAction, bool doOnStart, bool ignoreTimeScale) {
  if (!action) return {};
  // In two-against-two play nothing repeats within one frame.
  if (ModeRules::Now().isPair) timeSec = std::max(timeSec, 0.01f);
  // Endless runs need a wait between them, so a negative count with 0 seconds is refused.
  if (timeSec < 0 || (timeSec == 0 && count < 0)) return {};
  bool atOnce = timeSec == 0;
  // A run made here is taken off the count: 3 runs, 1 second apart, with doOnStart come at 0, 1
  // and 2 seconds.
  if ((doOnStart || atOnce) && count != 0) {
    do {
      action();
      if (count > 0) --count;
    } while (atOnce && count > 0);
  }
  if (atOnce) {
    if (compeleteAction) compeleteAction();
    return {};
  }
  return t.Start(
      DoActionEveryTimeCoroutine(timeSec, count, std::move(action), std::move(compeleteAction), ignoreTimeScale));
}

}  // namespace Zorvik

#include "game/popups/ask.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/ui/label.h"
#include "game/locale/script_localization.h"
#include "game/net/login.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

ServerWait::ServerWait()
    : lostToast_(ScriptLocalization::notifi_pvp_disconnect_server()),
      lateToast_(lostToast_),
      start_(Time::Real()),
      login_(Login::count) {}

bool ServerWait::IsOver() {
  if (answered_) return true;
  const bool isLost = !IsSameLogin(login_);
  if (!isLost && Time::Real() < start_ + seconds_) return false;
  const std::string& toast = isLost ? lostToast_ : lateToast_;
  if (!toast.empty()) PopupManager::Instance()->ShowToast(toast);
  return true;
}

// What had arrived before the line broke still counts, so the socket isn't asked.
bool IsSameLogin(int32_t login) { return CachePvp::isConnectServer && login == Login::count; }

static std::vector<RoutineHandle> keptRoutines;
STATICS(keptRoutines)

void KeepRunning(Routine routine) {
  std::erase_if(keptRoutines, [](const RoutineHandle& each) { return !each.running(); });
  keptRoutines.push_back(PopupManager::Instance()->Start(std::move(routine)));
}

static void StopWithTheAccount() {
  Login::OnAccountReplaced.Add([] {
    for (RoutineHandle& each : std::exchange(keptRoutines, {})) each.Stop();
  });
}
AT_START(StopWithTheAccount)

NextLogin::NextLogin() : Until([logins = Login::count] { return Login::count != logins; }) {}

AtEnd ShowLoading(Ref<SceneObject> mark) {
  if (mark) {
    mark->SetActive(true);
    return AtEnd([mark] {
      if (mark) mark->SetActive(false);
    });
  }
  Ref<SceneObject> root = Scenes::Find("UI Root"), cover;
  if (root) cover = Instantiate("ui/loading", root);
  return AtEnd([cover] {
    if (cover) cover->Destroy();
  });
}

bool IsCovered() { return bool(Scenes::Find("waitingForServer")); }

void TellRefusal(const SCMessage& reply, std::span<const Refusal> refusals, float seconds, bool isScreenOpen) {
  auto known = std::ranges::find_if(
      refusals, [&](const Refusal& each) { return each.status == reply.status || each.status == Refusal::kAnyOther; });
  if (known == refusals.end())
    ShowRefusal(reply.message.empty() ? ScriptLocalization::error() : Label::Literal(reply.message), seconds);
  else if (isScreenOpen && known->act)
    known->act();
  else if (*known->term)
    ShowRefusal(Texts::Get(known->term), seconds);
}

bool Refused(const SCMessage& reply, std::span<const Refusal> refusals, float seconds) {
  if (reply.status == SCMessage::SUCCESS) return false;
  TellRefusal(reply, refusals, seconds, true);
  return true;
}

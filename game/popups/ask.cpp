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
    : toast_(ScriptLocalization::notifi_pvp_disconnect_server()), start_(Time::Real()), account_(CachePvp::Code()) {}

// A change of account ends the wait too, since the answer would count for the wrong one.
bool ServerWait::IsOver() {
  if (answered_) return true;
  if (NetManager::IsOnline() && account_ == CachePvp::Code() && Time::Real() < start_ + seconds_) return false;
  if (!toast_.empty()) PopupManager::Instance()->ShowToast(toast_);
  return true;
}

void KeepRunning(Routine routine) { PopupManager::Instance()->Start(std::move(routine)); }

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

bool Refused(const SCMessage& reply, std::span<const Refusal> refusals, float seconds) {
  if (reply.status == SCMessage::SUCCESS) return false;
  auto known = std::ranges::find(refusals, reply.status, &Refusal::status);
  if (known != refusals.end())
    ShowRefusal(Texts::Get(known->term), seconds);
  else
    ShowRefusal(reply.message.empty() ? ScriptLocalization::error() : Label::Literal(reply.message), seconds);
  return true;
}

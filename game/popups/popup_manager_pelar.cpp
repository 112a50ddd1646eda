#include "game/popups/popup_manager_pelar.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/net/event_name.h"
#include "game/popups/notification_text.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"

COMPONENT(PopupManagerPelar)

static const bool scenePopupsChecked = ContentCheck::Add(
    [](const ContentCheck::Report& report) { PopupCache::Check(PopupManagerPelar::Listed::Rows(), report); });

PopupManagerPelar::PopupManagerPelar() : PopupCache(Listed::Rows()) {}

// Popups take taps at once, except in the home screen and the map, which make them wait a moment. A player who leaves
// those before that moment is over must not find the popups of the next scene dead.
void PopupManagerPelar::OnCreated() {
  Singleton::OnCreated();
  GameContext::readyClickShowPopup = true;
}

// Waits until the scene has opened its own popups, such as that of the next level, to be in front of them.
static Routine OfferWaitingClaim() {
  co_await EndOfFrame();
  co_await NextFrame();
  PopupManager::Instance()->ShowWaitingClaim();
}

// Creates the shop and the quests in advance; the first Show leaves them closed.
void PopupManagerPelar::ShowScenePanels() {
  const std::string& scene = Scenes::ActiveName();
  bool home = scene == "Home", map = scene == "SelectLevel", match = scene == "PVPMain" || scene == "PVPEndGame";
  if (!home && !map && !match) return;
  bool offers = CacheGame::KnowsHome();
  ShowPanelCoinGem();
  if (scene == "PVPEndGame") PanelCoinGem::Instance()->StandAlone();
  if (offers && !match) ShowPanelBtnPackTop();
  if (offers || match) ShowPanelBtnVideoTop();
  ShowShopPopup();
  if (home) ShowQAPopup();
  Start(OfferWaitingClaim());
}

void PopupManagerPelar::HideQAPopup() {
  Hide("POPUP_QA");
  Messages::Send(EventName::OnDisableShowReceiveItemFX);
}

void PopupManagerPelar::HidePopupLoadingPurchase() {
  Hide("POPUP_LOADING_PURCHASE");
  Log::Error("HidePopupLoadingPurchase");
}

void PopupManagerPelar::HideEventPopup() {
  if (FindPopup("POPUP_HALLOWEEN")) GameContext::modeGamePlay = GameContext::ModeGamePlay::None;
  Hide("POPUP_HALLOWEEN");
}

// ---- toasts

bool PopupManagerPelar::readyShowNotifi() const { return Time::Real() >= toastsFrom_; }

void PopupManagerPelar::ShowTextNotifiToast(const std::string& textNotifi, bool clickSuccess, float timeShow,
                                            float timeDelay) {
  if (!readyShowNotifi()) return;
  toastsFrom_ = Time::Real() + timeDelay + NotificationText::kBetween;
  Start(ShowToastAfter(timeDelay, textNotifi, clickSuccess, timeShow));
}

Routine PopupManagerPelar::ShowToastAfter(float delay, std::string text, bool success, float seconds) {
  if (delay > 0) co_await RealSeconds(delay);
  NotificationText::Show(text, success, seconds, &object());
}

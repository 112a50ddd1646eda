#include "game/popups/popup_manager_pelar.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/game_context.h"
#include "game/popups/notification_text.h"
#include "game/state/cache_game.h"

COMPONENT(PopupManagerPelar)

static const bool checked = ContentCheck::Add(
    [](const ContentCheck::Report& report) { PopupCache::Check(PopupManagerPelar::Listed::Rows(), report); });

PopupManagerPelar::PopupManagerPelar() : PopupCache(Listed::Rows()) {}

// The shop and the quests are made in advance; the first showing leaves them closed.
void PopupManagerPelar::ShowScenePanels() {
  const std::string& scene = Scenes::ActiveName();
  bool home = scene == "Home", map = scene == "SelectLevel", match = scene == "PVPMain" || scene == "PVPEndGame";
  if (!home && !map && !match) return;
  bool offers = CacheGame::KnowsHome();
  ShowPanelCoinGem();
  if (offers && !match) ShowPanelBtnPackTop();
  if (offers || match) ShowPanelBtnVideoTop();
  ShowShopPopup();
  if (home) ShowQAPopup();
}

void PopupManagerPelar::ShowQAPopup() {
  bool made = bool(FindPopup("POPUP_QA"));
  Show("POPUP_QA");
  if (made) Tell("POPUP_QA", "ChangeOpenPanel");
}

void PopupManagerPelar::HideQAPopup() {
  Hide("POPUP_QA");
  Ref<PopupManagerPelar> self = this;
  Messages::Send({"OnDisableShowReceiveItemFX", self, {}, self});
}

void PopupManagerPelar::HidePopupLoadingPurchase() {
  Hide("POPUP_LOADING_PURCHASE");
  Log::Error("HidePopupLoadingPurchase");
}

void PopupManagerPelar::HideEventPopup() {
  if (FindPopup("POPUP_HALLOWEEN")) GameContext::modeGamePlay = GameContext::ModeGamePlay::None;
  Hide("POPUP_HALLOWEEN");
}

void PopupManagerPelar::ShowNoticeInTrialAircraftPopup(int32_t aircraftType) {
  Show("POPUP_NOTICE_IN_TRIAL");
  Tell("POPUP_NOTICE_IN_TRIAL", "ShowPopupAircraftNotice", aircraftType);
}

void PopupManagerPelar::ShowNoticeInTrialWingmanPopup(int32_t wingmanType, int32_t posType) {
  Show("POPUP_NOTICE_IN_TRIAL");
  Tell("POPUP_NOTICE_IN_TRIAL", "ShowPopupWingmanNotice", Json::List{wingmanType, posType});
}

void PopupManagerPelar::ShowNoticeInTrialWingPopup(int32_t wingName) {
  Show("POPUP_NOTICE_IN_TRIAL");
  Tell("POPUP_NOTICE_IN_TRIAL", "ShowPopupWingNotice", wingName);
}

void PopupManagerPelar::ShowStarChestPopup(int32_t currentWorld, int32_t indexChest, int32_t totalStarWorld,
                                           const std::string& starSpriteName, const std::string& chestSpriteName) {
  Show("POPUP_STAR_CHEST");
  Tell("POPUP_STAR_CHEST", "ShowPopup",
       Json::List{currentWorld, indexChest, totalStarWorld, starSpriteName, chestSpriteName});
}

void PopupManagerPelar::ShowStarChestPopupExtra(int32_t currentWorld, int32_t totalStarExtra,
                                                const std::string& starSpriteName, const std::string& chestSpriteName) {
  Show("POPUP_STAR_CHEST");
  Tell("POPUP_STAR_CHEST", "ShowPopupExtra", Json::List{currentWorld, totalStarExtra, starSpriteName, chestSpriteName});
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

#pragma once
#include "game/frame/singleton.h"
#include "game/popups/popup_cache.h"
#include "game/popups/shop_pages.h"
#include "game/state/resource_type.h"

class Reward;
class CraftEntry;
enum class AircraftTypeEnum;
enum class WingTypeEnum;
enum class WingmanPosType;
enum class WingmanTypeEnum;

// The screen from which a hangar was opened.
enum class OpenSelectFromType { FromHome, FromSelectLevel, FromTournament, FromClanWar };

// Manages the popups of one scene: shop, hangar, rewards, settings and the top panels. They are children of this
// object, "[PopupManagerPelar]", and are destroyed with the scene. It also shows toasts.
class PopupManagerPelar : public Singleton<PopupManagerPelar>, public PopupCache {
 public:
  PopupManagerPelar();

#define POPUP_LIST "game/popups/scene_popups.inc"
#include "game/popups/popup_operations.inc"
  OPERATIONS_AND(Listed, ShowQAPopup, HideQAPopup, ShowEventPopup, HideEventPopup, ShowSettingPopup, ShowRatePopup,
                 ShowTextNotifiToast, ShowPanelInShop, ShowPackInPopup, ShowQuestOpenIAPPopup, ShowPopupSaleGoldGem,
                 ShowPopupSaleAircraft, SetDataCardPackPopup)

  void ShowSettingPopup();
  void ShowRatePopup();
  // The choice of items and craft before a level. It stays open while it waits for an event's ticket.
  void ShowSelectLevelPopup();
  void HideSelectLevelPopup();
  bool IsActiveSelectLevelPopup() const { return IsActive("POPUP_SELECT_LEVEL"); }

  // Quests and achievements.
  void ShowQAPopup();
  void HideQAPopup();
  bool IsActiveQAPopup() const { return IsActive("POPUP_QA"); }

  // Covers the screen while a purchase is under way.
  void ShowPopupLoadingPurchase() { Show("POPUP_LOADING_PURCHASE"); }
  void HidePopupLoadingPurchase();
  bool IsActivePopupLoadingPurchase() const { return IsActive("POPUP_LOADING_PURCHASE"); }

  // The live event.
  void ShowEventPopup() { Show("POPUP_HALLOWEEN"); }
  void HideEventPopup();
  bool IsActiveEventPopup() const { return IsActive("POPUP_HALLOWEEN"); }

  // These open the shop, or the three-pack popup, on one of its pages.
  void ShowPanelInShop(TypePanelShowInShop typeShow);
  void ShowPackInPopup(TypePackShowInPopup3Pack typePack);

  // Offers: typeShow is "gold" or "gem", index the pack, from 1; or a ship at so many per cent off.
  void ShowPopupSaleGoldGem(const std::string& typeShow, int32_t index);
  void ShowPopupSaleAircraft(int32_t percentSale, int32_t indexAircraft);
  // Passes the server's card offer to the popup, which must already exist.
  void SetDataCardPackPopup(int32_t typePrice, int32_t indexAircraftCard);

  // The hangar. needToLoadFromTry: it opens again on return from a try-out.
  void ShowSelectAircraftPopup(OpenSelectFromType fromType, bool needToLoadFromTry);
  void ShowSelectWingmanPopup(WingmanPosType wingmanPosType, OpenSelectFromType fromType, bool needToLoadFromTry);
  void ShowSelectWingPopup(OpenSelectFromType fromType, bool needToLoadFromTry);
  void HideSelectAircraftPopup();
  void HideSelectWingmanPopup();
  void HideSelectWingPopup();
  bool IsActiveSelectAircraftPopup() const { return IsActive("POPUP_SELECT_AIRCRAFT"); }
  bool IsActiveSelectWingmanPopup() const { return IsActive("POPUP_SELECT_WINGMAN"); }
  bool IsActiveSelectWingPopup() const { return IsActive("POPUP_SELECT_WING"); }
  // Asks whether to try a craft in a level of its own.
  void ShowNoticeInTrialPopup(const CraftEntry& craft, WingmanPosType posType);
  void ShowNoticeInTrialAircraftPopup(AircraftTypeEnum type);
  void ShowNoticeInTrialWingPopup(WingTypeEnum type);
  void ShowNoticeInTrialWingmanPopup(WingmanTypeEnum type, WingmanPosType posType);

  // The description of an item, and the contents of one of the map's star chests.
  void ShowItemInfoPopup(const Reward& reward);
  void ShowItemInfoPopup(const std::string& type, int32_t quantity);
  void ShowStarChestPopup(int32_t currentWorld, int32_t indexChest, int32_t totalStarWorld,
                          const std::string& starSpriteName, const std::string& chestSpriteName);
  void ShowStarChestPopupExtra(int32_t currentWorld, int32_t totalStarExtra, const std::string& starSpriteName,
                               const std::string& chestSpriteName);

  // The question whether to buy the gold or gems that are missing.
  void ShowQuestOpenIAPPopup(ResourceType type);
  bool IsActiveRatePopupPopup() const { return IsActiveRatePopup(); }

  // These bring an open popup to the front.
  void ChangeDepth3PackPopup() { Raise("POPUP_3PACK"); }
  void ChangeDepthRatePopup() { Raise("POPUP_RATE"); }
  void ChangeDepthSelectAircraftPopup() { Raise("POPUP_SELECT_AIRCRAFT"); }
  void ChangeDepthSelectWingmanPopup() { Raise("POPUP_SELECT_WINGMAN"); }
  void ChangeDepthSelectWingPopup() { Raise("POPUP_SELECT_WING"); }

  // Shows one line of text, green (success) or red, for so many seconds of real time. A toast that comes while another
  // one waits, or within 0.36 s of its showing, is lost.
  void ShowTextNotifiToast(const std::string& textNotifi, bool clickSuccess, float timeShow = 1.31f,
                           float timeDelay = 0.1f);
  // Whether a new toast may start.
  bool readyShowNotifi() const;

  void OnCreated() override;
  void OnFirstFrame() override { ShowScenePanels(); }

 protected:
  Ref<SceneObject> Place(const PopupRow& row) const override { return &object(); }

 private:
  void ShowScenePanels();
  Routine ShowToastAfter(float delay, std::string text, bool success, float seconds);

  double toastsFrom_ = 0;  // the real time from which toasts are accepted again
};

#pragma once

#include "game/frame/singleton.h"
#include "game/popups/popup_cache.h"

// The popups that the whole run shares: those of players, clans, matches, VIPs and the server's notices. Shown ones lie
// below the scene's "UI Root"; hidden ones wait between the scenes and keep what they hold.
class PopupManager : public PersistentSingleton<PopupManager>, public PopupCache {
 public:
  PopupManager();

#define POPUP_LIST "game/popups/popups.inc"
#include "game/popups/popup_operations.inc"
  OPERATIONS_AND(Listed, ShowRegisterPopup, ShowForceUpdatePopup)

  // Asks for a name, then opens the target: "ranking", "pvp", "2vs2", "tournament", "chatworld", "clan" or nothing.
  void ShowRegisterPopup(const std::string& target);
  // The player's own profile.
  void ShowProfilePopup();
  void ShowProfilePopupOnTop();

  // The world chat, on the home screen alone and not beside the choice before a level: its button, or the chat itself.
  void ShowChatWorldPopup();
  void ShowChatWorld();
  void HideChatWorldPopup();
  bool IsChatWorldPopupActive() const { return IsActive("chat_world"); }

  void ShowBonusRewardPopup(int32_t bonus);
  void ShowSelectWingmanPopup(bool isRight);
  // The clan on the day of its war. It looks for news when the war's log closes.
  void ShowWardayPopup();
  void ShowLogClanWarPopup() { Show("log_clan_war"); }
  void HideLogClanWarPopup();
  bool IsLogClanWarPopupActive() const { return IsActive("log_clan_war"); }
  void ShowClanCongratulationPopup(int32_t index, const std::string& name);
  void ShowResetShopClanPopup(int32_t price);
  void ShowReceiveRequestPopup(int32_t cardType, int32_t cardAmount);
  void ShowCongratulationVip();
  void ShowVipPopup(bool openFromHome);
  void ShowNotifyFeaturePopup(const std::string& action, const std::string& message);
  // A feature is closed: for maintenance, or until the game is updated.
  void ShowForceUpdatePopup(bool isMaintain);

  // These take a popup above those that open later.
  void ChangeDepthRegisterPopup() { ChangeDepth("register"); }
  void ChangePopupVipDepth(int32_t depthAdd) { ChangeDepth("vip", depthAdd); }
  void ChangeVipInfoDepth(int32_t depthAdd) { ChangeDepth("vip_info", depthAdd); }

  // One line of text for 1.31 s. One that comes within 0.36 s of the last is lost.
  void ShowToast(const std::string& text);

  // What the next home screen opens at once.
  bool goToPVP = false, goToTournament = false, goTo2v2 = false, goToClanWar = false;

 protected:
  Ref<SceneObject> Place(const PopupRow& row) const override;
  void PutAway(SceneObject& popup) const override;

 private:
  double toastsFrom_ = 0;  // the real time from which on they are accepted
};

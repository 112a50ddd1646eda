#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/records/clan.h"
#include "game/popups/back_key.h"

struct SCMyClan;

enum class ClanTab { None, MyClan, Chat, World, War };

// The clan screen: the frame with its four tabs. What a tab shows belongs to a class of its own on the same object:
// MyClanTab, ClanFounding, ClanFinding, ClanChatTab; so do its panels: MemberActions, ClanSettings, ClanRequests,
// ClanInvitations. They share one record of the clan, CachePvp::clanInfo.
class PopupClan : public Behaviour, public AnswersBack {
 public:
  static constexpr const char *SELECTED_SPRITE_NAME = "PVP_local_titler_a",
                              *UNSELECTED_SPRITE_NAME = "PVP_local_titler_d";
  // Missing before it was first shown.
  static Ref<PopupClan> Instance();

  // Leaving the own clan's tab for the chat or the world, or the popup, asks first about settings that aren't saved.
  void bMyClan();
  void bChat();
  void bWorld();
  void bWar();
  // The same for the game itself, whatever the server says of the feature. A player without a clan can then read about
  // the war, too.
  void bWarActiveClanWar();
  void bBackClan();

  ClanTab tab() const { return tab_; }
  // Asks the server for the player's clan.
  void Reload();
  // The player belongs to another clan than before, or to none any more.
  void StartAnew();
  // Draws everything again that follows from the clan and the player's role.
  void Refresh();

  void ShowClanInfo(const ClanInfo& clan, bool fromInvite);
  void ShowPopupConfirm();
  void ShowSetMasterPopup(int32_t type);
  // The server has taken the decision about this player.
  void ConfirmJoinRequest(const std::string& code);

  void OnEnabled() override;
  void OnDisabled() override;
  bool OnBack() override;

 private:
  void Select(ClanTab tab);
  Routine Load();
  void OnLoadMyClan(const SCMyClan& reply);
  void ShowWarning();
  void CloseAllPanels();

  ClanTab tab_ = ClanTab::None;
  // Whether the next look at the own clan's tab asks for the clan again. One that arrives while the player looks at the
  // world or the war is shown without that.
  bool needReloadMyClan = true;
  bool wasInClan_ = false;  // as of the last look
  RoutineHandle load_;

  Ref<UISprite> sBtnMyClan, sBtnChat, sBtnWorld, sBtnWar;
  Ref<SceneObject> iconWarning, fxLoading;
  Ref<SceneObject> clanObject, contentMyClan, worldObject, chatObject, panelContentWar;  // what the tabs show
  // In the order in which the back key closes them.
  Ref<SceneObject> bgChooseAvatar, popupHaveToSetMaster, popupConfirm, confirmSaveChange, panelRequest, panelClanInfo,
      panelClanInvite, panelInvite, createClan;

  FIELDS(sBtnMyClan, sBtnChat, sBtnWorld, sBtnWar, iconWarning, fxLoading, clanObject, contentMyClan, worldObject,
         chatObject, panelContentWar, bgChooseAvatar, popupHaveToSetMaster, popupConfirm, confirmSaveChange,
         panelRequest, panelClanInfo, panelClanInvite, panelInvite, createClan)
  OPERATIONS(bMyClan, bChat, bWorld, bWar, bBackClan)
};

#pragma once
#include "engine/ui/text_input.h"
#include "game/clans/clan_card.h"
#include "game/clans/member_cards.h"
#include "game/clans/popup_clan.h"
#include "game/lists/record_list.h"

struct SCClanInvitationReject;
struct SCClanMemberRequest;
struct SCMyClanInvitation;
struct SCMyClanRequest;

// The players who want to join the clan. Its leaders decide about them.
class ClanRequests : public Behaviour {
 public:
  void bRequest();
  // After a decision the clan is loaded anew, since a newcomer belongs to the list of members.
  void bBackPanelJoinRequest();
  void ConfirmJoinRequest(const std::string& code);

  void OnEnabled() override;

 private:
  void OnLoadJoinRequest(const SCClanMemberRequest& reply);
  void ShowRequests();
  void ShowCount();

  std::vector<Mp::Pvp::Player> listPlayerJoinRequest;
  bool decided_ = false;
  Ref<SceneObject> panelRequest, badgeRequest, lNoRequest;
  Ref<Label> lRequests;

  FIELDS(panelRequest, badgeRequest, lNoRequest, lRequests)
  OPERATIONS(bRequest, bBackPanelJoinRequest)
};

class InfiniteListPopulatorJoinClanRequest : public ListOf<Mp::Pvp::Player> {
 public:
  enum State { Undecided, Accepted, Denied, Asked };

  Routine Decide(std::string code, int32_t action);
  void OnEnabled() override;

 protected:
  void OnClick(const Mp::Pvp::Player& player) override;
};

class ItemJoinClanRequest : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override;
  void PressButtonAccept();
  void PressButtonDeny();

 private:
  void Decide(int32_t action);

  Ref<SceneObject> buttonAccept, buttonDeny, fxLoading;
  Ref<Label> lStatus;

  FIELDS(buttonAccept, buttonDeny, fxLoading, lStatus)
  OPERATIONS(PressButtonAccept, PressButtonDeny)
};

class InfiniteListPopulatorClanInvite : public ListOf<ClanInfo> {
 public:
  void OnEnabled() override;
};

class ItemClanInvite : public RowOf<ClanInfo> {
 public:
  static constexpr int kRefused = 1;  // the state of a clan that has not taken the player after all

  void SetData(const ClanInfo& clan) override;
  void bAccept();
  void bDeny();
  void bView();
  void HandleClick() override { bView(); }
  OPERATIONS(bAccept, bDeny, bView)
};

// The clans that have invited the player, and the panel that invites a player by code into the own one.
class ClanInvitations : public Behaviour {
 public:
  void bInviteClan();
  void bBackClanInvite() { panelClanInvite->SetActive(false); }
  Routine Accept(int64_t clan);
  Routine Reject(int64_t clan);

  void bInvite();
  void OnChangeInputInviteMember() { ShowFound(nullptr); }
  void bFindMemberInvite();
  void bSendMemberInvite();
  void bCancelInviteMember() { panelInvite->SetActive(false); }

  void OnEnabled() override;

 private:
  void OnLoadClanInvite(const SCMyClanInvitation& reply);
  void OnMyClanRequest(const SCMyClanRequest& reply);
  void OnRejected(const SCClanInvitationReject& reply);
  void ShowInvitations();
  void ShowFound(const Mp::Pvp::Player* player);
  Routine Find(std::string code);
  Routine Invite(std::string code);

  std::vector<ClanInfo> listClanInvite;
  std::optional<Mp::Pvp::Player> playerFound;
  Ref<SceneObject> panelClanInvite, buttonInviteClan, panelInvite;
  Ref<InfiniteListPopulatorClanInvite> scrollInvite;
  Ref<Label> lInvitations;
  Ref<TextInput> inputFindMember;
  Ref<ItemFindMemberClan> itemInviteMember;
  Ref<SceneObject> buttonFindInviteMember, buttonSendInviteMember, buttonSendInviteMemberDeactive;

  FIELDS(panelClanInvite, buttonInviteClan, panelInvite, scrollInvite, lInvitations, inputFindMember, itemInviteMember,
         buttonFindInviteMember, buttonSendInviteMember, buttonSendInviteMemberDeactive)
  OPERATIONS(bInviteClan, bBackClanInvite, bInvite, OnChangeInputInviteMember, bFindMemberInvite, bSendMemberInvite,
             bCancelInviteMember)
};

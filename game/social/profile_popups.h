#pragma once
#include "game/popups/back_key.h"
#include "game/social/clan_panel.h"
#include "game/social/friendship.h"
#include "game/social/player_card.h"
#include "game/social/profile_card.h"

// One player's profile, the player's own or another one. Both profile popups are such a view; PopupManager shows them
// first and sends them the player by a message.
class ProfileView : public Behaviour {
 public:
  void ButtonLoginFacebook();
  void ButtonLoginGamecenter();

  void OnEnabled() override;

 protected:
  // Fills everything.
  virtual void SetUIProfile(const PlayerProfileData& data, const Mp::Pvp::Player& player);
  virtual void OnLoadProfile(const Mp::Pvp::Player& player) { SetUIProfile(ProfileCard::SnapshotOf(player), player); }
  void OnLoadProfileLocal();
  virtual bool ShowsTournamentRank() const;
  bool IsOwn() const;

  Mp::Pvp::Player m_player;
  Ref<PlayerCard> card;
  Ref<FriendshipButtons> relation;
  Ref<SceneObject> buttonFacebook;

 private:
  Routine AwaitLink();
  void ShowUnlinked();
  void LookUpFriends();

  RoutineHandle linking_;

  FIELDS(card, relation, buttonFacebook)
  OPERATIONS(ButtonLoginFacebook, ButtonLoginGamecenter)
};

// Opens over a scene. It also shows the player's clan and, on the own profile, the friends and follows.
class PopupShowProfile : public ProfileView, public AnswersBack {
 public:
  void ButtonClose();
  void ButtonListFriendRequest();
  void ButtonListFollow();
  void bClanInfo();
  void bBackClanInfo() { panelClanInfo->Close(); }
  void bJoinClan();
  void bDenyClan();

  bool OnBack() override;
  void OnEnabled() override;

 protected:
  void SetUIProfile(const PlayerProfileData& data, const Mp::Pvp::Player& player) override;
  void OnLoadProfile(const Mp::Pvp::Player& player) override;
  bool ShowsTournamentRank() const override;

 private:
  void ShowDeviceId();
  void ShowClan(const std::string& name);
  void ShowWingman(const Ref<UISprite>& picture, WingmanPosType place);
  void ShowCounts();

  Ref<Label> lDeviceId, lNameClan;
  Ref<SceneObject> buttonNameClan;
  Ref<UISprite> sDroneLeft, sDroneRight;  // the wingmen of this device, beside every ship
  Ref<SceneObject> groupButtonOther, backgroundCountNumberRequest;
  Ref<Label> lCountNumberRequest, lCountNumberFriends, lCountNumberFollowing;
  Ref<ClanPanel> panelClanInfo;

  FIELDS_AND(ProfileView, lDeviceId, lNameClan, buttonNameClan, sDroneLeft, sDroneRight, groupButtonOther,
             backgroundCountNumberRequest, lCountNumberRequest, lCountNumberFriends, lCountNumberFollowing,
             panelClanInfo)
  OPERATIONS_AND(ProfileView, ButtonClose, ButtonListFriendRequest, ButtonListFollow, bClanInfo, bBackClanInfo,
                 bJoinClan, bDenyClan)
};

// Opens over other popups: from their lists of players.
class PopupShowProfileOnTop : public ProfileView {
 public:
  void ButtonClose();
  OPERATIONS_AND(ProfileView, ButtonClose)
};

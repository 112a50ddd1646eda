#pragma once
#include "game/clans/clan_card.h"
#include "game/clans/member_rows.h"
#include "game/clans/popup_clan.h"

struct SCTournamentInfo;

// The tab of a member: the clan's card, with what the player's role allows, and below it everybody.
class MyClanTab : public Behaviour {
 public:
  void Show();
  // Opens or closes the clan's settings.
  void bSettingClan();
  void ShowGloryChest();
  void ButtonInvite();  // the team mail

  void OnEnabled() override;

 private:
  void ShowSettings(bool shown);
  void OnTournamentInfo(const SCTournamentInfo& reply);
  Routine CountDownTournament(int64_t seconds);

  RoutineHandle countdown_;
  Ref<ClanCard> clanObject;
  Ref<Widget> groupButtonClanObject;
  Ref<PooledList> scrollMyClan;
  Ref<SceneObject> buttons, buttonRequest, buttonTeamMail, buttonInviteMember;
  std::vector<Ref<SceneObject>> arrows;  // only the master may change the settings
  Ref<Label> lStatusTime;

  FIELDS(clanObject, groupButtonClanObject, scrollMyClan, buttons, buttonRequest, buttonTeamMail, buttonInviteMember,
         arrows, lStatusTime)
  OPERATIONS(bSettingClan, ShowGloryChest, ButtonInvite)
};

// The members of the player's clan.
class InfiniteListMyClanPopulator : public ListOf<Mp::Pvp::Player> {
 public:
  float HeightOf(const Mp::Pvp::Player& member) const override;

  // Each asks the player first.
  void SetToViceClan(const Mp::Pvp::Player& member);
  void SetToMemberClan(const Mp::Pvp::Player& member);
  void SetToMasterClan(const Mp::Pvp::Player& member);
  void KickMemberClan(const Mp::Pvp::Player& member);

  void OnEnabled() override;

 protected:
  void OnClick(const Mp::Pvp::Player& member) override;

 private:
  void OnLoadedMyClan(const ClanInfo& clan);
  static void Confirm(const Mp::Pvp::Player& member, int32_t action);

  size_t totalViceInClan = 0;
};

// A member with what the player may do to them, below the row once that is opened.
class InfiniteItemMyClan : public ItemClanInfo {
 public:
  void SetData(const Mp::Pvp::Player& member) override;

  void ButtonReadmore() { SetState(1); }
  void ButtonReadless() { SetState(0); }
  void bSetToMaster() { members().SetToMasterClan(record()); }
  void bSetToVice() { members().SetToViceClan(record()); }
  void bSetToMember() { members().SetToMemberClan(record()); }
  void bKick() { members().KickMemberClan(record()); }

 private:
  InfiniteListMyClanPopulator& members() const { return static_cast<InfiniteListMyClanPopulator&>(list()); }

  Ref<SceneObject> buttonReadmore, buttonReadless, actions, buttonUpToMaster, buttonUpToVice, buttonDownToMember,
      buttonKick;

  FIELDS_AND(ItemClanInfo, buttonReadmore, buttonReadless, actions, buttonUpToMaster, buttonUpToVice,
             buttonDownToMember, buttonKick)
  OPERATIONS(ButtonReadmore, ButtonReadless, bSetToMaster, bSetToVice, bSetToMember, bKick)
};

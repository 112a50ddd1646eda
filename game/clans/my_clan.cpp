#include "game/clans/my_clan.h"

#include "engine/object/messages.h"
#include "game/clans/clan_members.h"
#include "game/clans/popup_clan.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCMyClan)
BIND_MESSAGE(SCClanGrantMaster)
BIND_MESSAGE(SCClanGrantViceMaster)
BIND_MESSAGE(SCClanRevokeViceMaster)
BIND_MESSAGE(SCClanKickMember)

void SCMyClan::OnData() {
  if (status != SUCCESS) return;
  CachePvp::TypeMemberClan = info ? ClanMembers::RoleOf(*info, CachePvp::Code()) : CachePvp::HAS_NO_CLAN;
  CachePvp::clanId = info ? info->id : 0;
  CachePvp::clanInfo = info ? std::make_shared<ClanInfo>(*info) : nullptr;
  CachePvp::scMyClan = std::make_shared<const SCMyClan>(*this);
  if ((rankBattleReward || contributionReward) && PopupManager::IsMenuScene())
    PopupManager::Instance()->ShowResultWeekPopup();
  Messages::Send(EventName::Clan::LoadMyClan, *this);
}

// The leaders' decisions reach the game's record whoever has made them, and whatever screen is open. A member whom the
// record doesn't know means that it is out of date. The server also knows best what the player is.
template <class Reply>
static void Take(const Reply& reply, bool (*change)(ClanInfo& clan, const std::string& code), MessageType<Reply> news) {
  if (reply.status == reply.SUCCESS && CachePvp::clanInfo) {
    const bool isKnown = reply.member != CachePvp::Code() && change(*CachePvp::clanInfo, reply.member);
    if (isKnown) CachePvp::TypeMemberClan = ClanMembers::RoleOf(*CachePvp::clanInfo, CachePvp::Code());
    if (Ref<PopupClan> popup = PopupClan::Instance(); popup && popup->isActive())
      isKnown ? popup->Refresh() : popup->Reload();
  }
  Messages::Send(news, reply);
}

void SCClanGrantMaster::OnData() { Take(*this, ClanMembers::HandOver, EventName::Clan::GrantMaster); }
void SCClanGrantViceMaster::OnData() { Take(*this, ClanMembers::Promote, EventName::Clan::GrantViceMaster); }
void SCClanRevokeViceMaster::OnData() { Take(*this, ClanMembers::Demote, EventName::Clan::RevokeViceMaster); }
void SCClanKickMember::OnData() { Take(*this, ClanMembers::Kick, EventName::Clan::KickClan); }

void MyClan::Change(int32_t role, const std::optional<ClanInfo>& clan) {
  CachePvp::TypeMemberClan = role;
  CachePvp::clanInfo = clan ? std::make_shared<ClanInfo>(*clan) : nullptr;
  CachePvp::clanId = clan ? clan->id : 0;
  CachePvp::clanwarInfo = nullptr;
  if (Ref<PopupClan> popup = PopupClan::Instance(); popup && popup->isActive()) popup->StartAnew();
}

Order<CSClanInvitationAccept> MyClan::AcceptInvitation(int64_t clan) {
  using Reply = SCClanInvitationAccept;
  constexpr Refusal kRefusals[] = {{Reply::INVITATION_NOT_EXIST, ScriptTerms::msg_invitation_not_exist},
                                   {Reply::CLAN_NOT_FOUND, ScriptTerms::msg_clan_not_exist},
                                   {Reply::FULL_MEMBER, ScriptTerms::msg_clan_have_full_member},
                                   {Reply::JOINED_CLAN, ScriptTerms::msg_you_had_in_clan},
                                   kNoOther};
  return Order(
      CSClanInvitationAccept{.clanId = clan}, [](const Reply&) { Change(CachePvp::CLAN_MEMBER); }, kRefusals);
}

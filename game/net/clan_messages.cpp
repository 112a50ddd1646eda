#include "game/net/clan_messages.h"

#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

RELAY_MESSAGE(SCClanChat, EventName::Clan::InputChatSubmitClan)
RELAY_MESSAGE(SCClanListTopWorld, EventName::Clan::LoadListClanTopWorld)
RELAY_MESSAGE(SCClanCreate, EventName::Clan::CreatedClan)
RELAY_MESSAGE(SCClanEdit, EventName::Clan::EditedClan)
RELAY_MESSAGE(SCClanJoinRequest, EventName::Clan::RequestedJoinClan)
RELAY_MESSAGE(SCMyClanRequest, EventName::Clan::MyClanRequest)
RELAY_MESSAGE(SCClanMemberRequest, EventName::Clan::LoadJoinRequest)
RELAY_MESSAGE(SCClanInvitation, EventName::Clan::ClanInvitation)
RELAY_MESSAGE(SCMyClanInvitation, EventName::Clan::LoadClanInvite)
RELAY_MESSAGE(SCClanInvitationAccept, EventName::Clan::AcceptClanInvitation)
RELAY_MESSAGE(SCClanInvitationReject, EventName::Clan::RejectClanInvitation)
RELAY_MESSAGE(SCClanLeave, EventName::Clan::LeaveClan)
RELAY_MESSAGE(SCDonateLog, EventName::Clan::DonateLog)
RELAY_MESSAGE(SCDonateNotify, EventName::Clan::DonateNotify)
RELAY_MESSAGE(SCTournamentInfo, EventName::GloryChest::TournamentInfo)
RELAY_MESSAGE(SCTournamentClaim, EventName::GloryChest::TournamentClaim)
RELAY_SUCCESS(SCClanInfo, EventName::Clan::ClanInfo)
RELAY_SUCCESS(SCClanMember, EventName::Clan::ClanMember)
RELAY_SUCCESS(SCClanSuggestion, EventName::Clan::LoadedSuggestClan)
BIND_MESSAGE(SCClanSearch)
BIND_MESSAGE(SCClanJoinChat)
BIND_MESSAGE(SCClanConfirmJoinRequest)
BIND_MESSAGE(SCClanLeaveChat)
BIND_MESSAGE(SCClanDestroyJoinRequest)
BIND_MESSAGE(SCClanListInvitation)

CSClanChat::CSClanChat(int32_t type, const std::string& content) : type(type) {
  CachePvp::ReadFilter();
  this->content = CachePvp::Output(content);
}

void SCClanSearch::OnData() {
  if (status == SUCCESS) Messages::Send(EventName::Clan::LoadedSearchClan, clans);
}

void SCClanJoinChat::OnData() {
  Messages::Send(status == SUCCESS ? EventName::Clan::LoadChat : EventName::Clan::LoadedChatError, *this);
}

void SCClanConfirmJoinRequest::OnData() {
  using namespace EventName::Clan;
  Messages::Send(status == SUCCESS ? ConfirmJoinRequest : ConfirmJoinRequestError, *this);
}

void SCClanLeaveChat::OnData() {}
void SCClanDestroyJoinRequest::OnData() {}
void SCClanListInvitation::OnData() {}

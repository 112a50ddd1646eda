// Takes in what the server says about the player's own clan.

#include "engine/object/messages.h"
#include "game/clans/clan_members.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

BIND_MESSAGE(SCMyClan)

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

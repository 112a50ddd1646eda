#include "game/clans/home_clan_button.h"

#include "engine/object/messages.h"
#include "game/clans/clan_members.h"
#include "game/net/clan_messages.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/state/cache_pvp.h"

COMPONENT(ButtonBottomLeftHomeClan)

void ButtonBottomLeftHomeClan::OnCreated() {
  Messages::Listen(EventName::UIHome::SetTurnOnTeamSCClientConfig, this, &ButtonBottomLeftHomeClan::RefreshUI);
  Messages::Listen(EventName::Clan::LoadMyClan, this, &ButtonBottomLeftHomeClan::RefreshUI);
  RefreshUI();
  if (!CachePvp::scMyClan) CSMyClan{}.Send();
}

void ButtonBottomLeftHomeClan::RefreshUI() {
  object().SetActive(CachePvp::sCClientConfig().turnOnTeam == 1);
  constexpr int kSunday = 0, kSaturday = 6;
  int day = CachePvp::scMyClan ? DateTime::From1970(CachePvp::scMyClan->timeServer).weekday() : -1;
  iconWarning->SetActive(ClanMembers::IsLeader() && (day == kSaturday || day == kSunday));
}

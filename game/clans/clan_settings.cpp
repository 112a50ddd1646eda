#include "game/clans/clan_settings.h"

#include <algorithm>

#include "game/clans/clan_card.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/popups/order.h"
#include "game/state/cache_pvp.h"

COMPONENT(ClanSettings)

void ClanSettings::Take(const ClanInfo* clan) {
  saved_ = clan ? Rules{clan->type == ClanInfo::CLOSED, clan->requiredLevel} : Rules{};
  confirmSaveChange->SetActive(false);
  Choose(saved_);
}

void ClanSettings::Choose(const Rules& rules) {
  chosen_ = rules;
  for (Ref<Label>& label : typeLabels) label->SetText(ClanCard::TypeOf(rules.isPrivateTeamType ? ClanInfo::CLOSED : 0));
  for (Ref<Label>& label : levelLabels) label->SetText(std::to_string(rules.levelRequired));
}

void ClanSettings::ChangeLevel(int32_t by) {
  Choose({chosen_.isPrivateTeamType, std::clamp(chosen_.levelRequired + by, 0, 100)});
}

bool ClanSettings::AskToSave(ClanTab then) {
  if (CachePvp::TypeMemberClan != CachePvp::CLAN_MASTER || chosen_ == saved_) return false;
  then_ = then;
  confirmSaveChange->SetActive(true);
  return true;
}

Routine ClanSettings::Save() {
  constexpr Refusal kRefusals[] = {{SCClanEdit::CLAN_NOT_EXIST, ScriptTerms::msg_clan_not_exist},
                                   {SCClanEdit::NOT_A_MASTER_CLAN, ScriptTerms::msg_permission_error},
                                   kNoOther};
  if (!CachePvp::clanInfo) co_return DontSaveConfirmSaveChange();
  CSClanEdit edit{.id = CachePvp::clanInfo->id,
                  .name = CachePvp::clanInfo->name,
                  .avatar = CachePvp::clanInfo->avatar,
                  .type = chosen_.isPrivateTeamType ? ClanInfo::CLOSED : 0,
                  .requiredLevel = chosen_.levelRequired};
  auto save = [edit](const SCClanEdit&) {
    ClanInfo* clan = CachePvp::clanInfo.get();  // the server may have sent another record meanwhile
    if (!clan || clan->id != edit.id) return;
    clan->type = edit.type;
    clan->requiredLevel = edit.requiredLevel;
    if (Ref<PopupClan> popup = PopupClan::Instance()) popup->Get<ClanSettings>()->Take(clan);
  };
  auto loading = ShowLoading();
  if (co_await Order(edit, save, kRefusals) == Decision::Yes) co_return GoOn();
  confirmSaveChange->SetActive(false);
  Choose(saved_);
}

void ClanSettings::DontSaveConfirmSaveChange() {
  confirmSaveChange->SetActive(false);
  Choose(saved_);
  GoOn();
}

void ClanSettings::GoOn() {
  PopupClan& popup = *Get<PopupClan>();
  switch (then_) {
    case ClanTab::Chat: return popup.bChat();
    case ClanTab::World: return popup.bWorld();
    default: return popup.bBackClan();
  }
}

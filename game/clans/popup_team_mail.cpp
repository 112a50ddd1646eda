#include "game/clans/popup_team_mail.h"

#include <algorithm>

#include "game/clans/clan_members.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(InfiniteListTeamMail)
COMPONENT(InfiniteItemTeamMail)
COMPONENT(ItemContentTeamMail)
COMPONENT(PopupTeamMail)
BIND_MESSAGE(SCClanMailNotify)

void SCClanMailNotify::OnData() {
  constexpr Refusal kRefusals[] = {{STATUS_UNAUTHORITY, ScriptTerms::msg_permission_error}};
  if (Refused(*this, kRefusals, kShortToast)) return;
  Messages::Send(EventName::TeamMail::SentMail, *this);
  ShowSuccess(ScriptLocalization::title_mail_sent(), kShortToast);
}

// ---- the recipients

static void ClearSelectAll() { PopupManager::Instance()->FindPopup<PopupTeamMail>("team_mail")->CheckSelectAll(); }

void InfiniteListTeamMail::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedMyClan, WhileEnabled(this), &InfiniteListTeamMail::Show);
}

void InfiniteListTeamMail::Show(const ClanInfo& clan) {
  std::vector<Mp::Pvp::Player> mates = ClanMembers::All(clan);
  std::erase_if(mates, [](const Mp::Pvp::Player& each) { return each.code == CachePvp::Code(); });
  std::map<std::string, int> ticks = dictionaryType;
  InitTableView(std::move(mates));
  for (const Mp::Pvp::Player& member : originalData) dictionaryType[member.code] = ticks[member.code];
  Refill();
  if (std::ranges::any_of(dictionaryType, [](const auto& tick) { return !tick.second; })) ClearSelectAll();
}

void InfiniteListTeamMail::CheckAll(bool checked) {
  for (const Mp::Pvp::Player& member : originalData) dictionaryType[member.code] = checked;
  Refill();
}

void InfiniteListTeamMail::OnClick(const Mp::Pvp::Player& member) {
  bool checked = !State(member.code);
  SetState(member.code, checked);
  if (!checked) ClearSelectAll();
}

void InfiniteItemTeamMail::SetData(const Mp::Pvp::Player& member) {
  Get<PlayerCard>()->Show(member);
  sCheckBox->SetPicture(state() ? CHECK : UNCHECK);
  lScore->SetText(std::to_string(member.playerClan ? member.playerClan->score : 0));
}

// ---- the popup

void PopupTeamMail::OnEnabled() {
  if (!CachePvp::clanInfo) {
    ShowRefusal(ScriptLocalization::msg_not_member_in_clan(), kShortToast);
    return bBack();
  }
  Messages::Listen(EventName::TeamMail::ClickContent, WhileEnabled(this), &PopupTeamMail::OnClickContent);
  lNoClanMember->SetActive(CachePvp::clanInfo->totalMember < 2);
  OnClickContent(0);
  listTeamMail->Show(*CachePvp::clanInfo);
  CheckAll(false);
}

void PopupTeamMail::OnClickContent(int32_t number) {
  typeContent = CSClanMailNotify::TYPE_ENCOURAGE + number;
  for (SceneObject* text : gWrapper->children())
    text->Get<UISprite>()->SetPicture(number-- == 0 ? ItemContentTeamMail::ACTIVE : ItemContentTeamMail::DEACTIVE);
}

void PopupTeamMail::ShowCheckAll(bool checked) {
  isCheckAll = checked;
  sSelectAll->SetPicture(checked ? InfiniteItemTeamMail::CHECK : InfiniteItemTeamMail::UNCHECK);
}

void PopupTeamMail::ButtonCheckAll() {
  SoundManager::PlayClickButton();
  CheckAll(!isCheckAll);
}

void PopupTeamMail::CheckAll(bool checked) {
  ShowCheckAll(checked);
  listTeamMail->CheckAll(checked);
}

void PopupTeamMail::CheckSelectAll() { ShowCheckAll(false); }

void PopupTeamMail::bSend() {
  SoundManager::PlayClickButton();
  CSClanMailNotify mail{.type = typeContent};
  for (const Mp::Pvp::Player& member : listTeamMail->originalData) {
    if (listTeamMail->State(member.code)) mail.members.push_back(member.code);
  }
  if (!mail.members.empty()) Start(PlaceOrder(mail, {}, kSilent));  // the answer tells its outcome by itself
}

void PopupTeamMail::bBack() { PopupManager::Instance()->HideTeamMailPopup(); }

#include "game/clan_war/war_clan_panel.h"

#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/records/clan.h"
#include "game/popups/popup_manager.h"
#include "game/social/ask_for_player.h"
#include "game/state/cache_pvp.h"

COMPONENT(WarClanPanel)
COMPONENT(InfiniteListPopulatorClanInfoClanWar)
COMPONENT(InfiniteListWarResult)
COMPONENT(InfiniteItemWarResult)
COMPONENT(InfiniteListContributorClanWar)
COMPONENT(InfiniteItemContributorClanWar)

namespace {

// Either record of a member, as a player card takes it.
template <class Member>
Mp::Pvp::Player PlayerOf(const Member& member) {
  Mp::Pvp::Player player;
  player.code = member.code;
  player.name = member.name;
  player.country = member.country;
  player.facebookId = member.facebookId;
  player.vip = member.vip;
  player.playerClan = PlayerClan{.type = member.clanMemberType};
  return player;
}

void ShowRow(ListRow& row, const Mp::Pvp::Player& player) {
  row.Get<PlayerCard>()->Show(player);
  row.ShowAsOwn(player.code == CachePvp::Code());
}

std::string RunePicture(const std::string& name) {
  const RuneRow* rune = RuneRow::Of(name);
  return rune ? rune->ItemPicture() : "ClanWar_Item_Empty";
}

}  // namespace

Ask<SCClanWarHistoryDetail> AskForWarClan(const CSClanWarHistoryDetail& request) {
  return Ask<SCClanWarHistoryDetail>(request, [clan = request.clanId](const SCClanWarHistoryDetail& reply) {
    return reply.clanId == clan || reply.status != reply.SUCCESS;
  });
}

// ---- one clan

void WarClanPanel::Load(const CSClanWarHistoryDetail& request) {
  object().SetActive(true);
  card->object().SetActive(false);
  Start(AskFor(request));
}

Routine WarClanPanel::AskFor(CSClanWarHistoryDetail request) {
  std::optional<SCClanWarHistoryDetail> reply;
  {
    auto mark = ShowLoading(loading);
    reply = co_await AskForWarClan(request);
  }
  if (!reply || Refused(*reply)) co_return Close();
  constexpr int32_t kSize = 60;
  ClanInfo clan;
  clan.name = reply->clanName;
  clan.score = reply->glory;
  clan.avatar = reply->avatar;
  clan.size = kSize;
  clan.totalMember = reply->totalMember;
  clan.type = reply->type;
  clan.requiredLevel = reply->requiredLevel;
  card->object().SetActive(true);
  card->Show(clan);
  Messages::Send(EventName::ClanWar::ClanwarLoadedClanInfo, reply->members);
}

void InfiniteListPopulatorClanInfoClanWar::OnEnabled() {
  Blank();
  Messages::Listen(EventName::ClanWar::ClanwarLoadedClanInfo, WhileEnabled(this),
                   [this](const std::vector<ClanWarHistoryMemberInfo>& members) { InitTableView(members); });
}

static Routine ShowProfileOf(std::string code) {
  auto loading = ShowLoading();
  auto reply = co_await AskForPlayer(code);
  if (reply && !Refused(*reply) && reply->player) PopupManager::Instance()->ShowProfilePopupOnTop(*reply->player);
}

void InfiniteListPopulatorClanInfoClanWar::OnClick(const ClanWarHistoryMemberInfo& member) {
  Start(ShowProfileOf(member.code));
}

// ---- rows

void InfiniteItemWarResult::SetData(const ClanWarHistoryMemberInfo& member) {
  ShowRow(*this, PlayerOf(member));
  std::string damages = ScriptLocalization::title_damage() + ": ";
  for (size_t day = 0; day < 3; ++day)
    damages += (day ? "/" : "") + GameContext::FormatNumber(day < member.damages.size() ? member.damages[day] : 0);
  lDamage->SetText(damages);
  for (size_t i = 0; i < listRunes.size(); ++i)
    listRunes[i]->SetPicture(RunePicture(i < member.runeUsed.size() ? member.runeUsed[i] : ""));
}

void InfiniteListContributorClanWar::OnEnabled() {
  Messages::Listen(EventName::ClanWar::ClanwarGetContributor, WhileEnabled(this),
                   [this](const SCClanWarGetContributor& reply) {
                     if (reply.status == reply.SUCCESS) InitTableView(reply.members);
                   });
}

void InfiniteItemContributorClanWar::SetData(const ClanWarContributorMemberInfo& member) {
  Mp::Pvp::Player player = PlayerOf(member);
  player.playerLevel = member.level;
  ShowRow(*this, player);
  for (size_t i = 0; i < listSpriteRunes.size(); ++i) {
    const RuneInfo* rune = i < member.runeInfos.size() ? &member.runeInfos[i] : nullptr;
    listSpriteRunes[i]->SetPicture(RunePicture(rune ? rune->name : ""));
    listLabelRunes[i]->SetText(rune ? std::to_string(rune->amount) : "");
  }
}

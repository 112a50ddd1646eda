#include "game/clan_war/popup_clan_war_result.h"

#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupClanWarResult)

namespace {

// The record may be missing, or hold only one of the rewards.
SCMyClan Result() { return CachePvp::scMyClan ? *CachePvp::scMyClan : SCMyClan(); }

// Gold or gems.
ItemVolumeTormekMail ItemOf(const ContributionReward& reward) {
  if (reward.gem) return {TormekMail::ITEM_GEM, reward.gem};
  return {TormekMail::ITEM_GOLD, reward.gold};
}

std::vector<ItemVolumeTormekMail> ItemsOf(const SCMyClan& result) {
  std::vector<ItemVolumeTormekMail> items;
  if (const auto& rank = result.rankBattleReward)
    items = {{TormekMail::ITEM_GOLD, rank->gold},
             {TormekMail::ITEM_GEM, rank->gem},
             {TormekMail::ITEM_CLAN_MEDAL, rank->medal}};
  if (result.contributionReward) items.push_back(ItemOf(*result.contributionReward));
  return items;
}

std::string RankText(int32_t from, int32_t to) {
  std::string text = ScriptLocalization::rank() + ": " + std::to_string(from);
  return from < 4 ? text : text + " - " + std::to_string(to);
}

}  // namespace

void PopupClanWarResult::OnEnabled() {
  // The next war may end while this result is still open. The server then pays for that one.
  Messages::Listen(EventName::Clan::LoadMyClan, WhileEnabled(this), [this](const SCMyClan& clan) {
    if (clan.rankBattleReward || clan.contributionReward) ShowResult();
  });
  ShowResult();
  ShowClaimed(false);
}

void PopupClanWarResult::ShowResult() {
  const ClanWarLevelInfo league =
      CachePvp::clanInfo ? CachePvp::clanInfo->clanWarLevelInfo.value_or(ClanWarLevelInfo()) : ClanWarLevelInfo();
  badge->Show(league.code, league.name);
  lLeague->SetText(LeagueRow::Name(league.code, league.name));
  lTrophy->SetText(ScriptLocalization::title_clan_trophy() + ' ' + GameContext::FormatNumber(league.trophy));
  ShowTeams();
  ShowRewards();
}

void PopupClanWarResult::ShowTeams() {
  const SCMyClan result = Result();
  const std::vector<ClanWarWeekHistoryItem> clans =
      result.history ? result.history->teams : std::vector<ClanWarWeekHistoryItem>();
  lRankWarDay->SetText("");
  for (size_t i = 0; i < teams.size(); ++i) {
    SceneObject& row = *teams[i];
    row.SetActive(i < clans.size());
    if (i >= clans.size()) continue;
    const ClanWarWeekHistoryItem& clan = clans[i];
    const bool isOwn = clan.clanId == CachePvp::clanId;
    ShowWarClan(row, clan.avatar, clan.name, isOwn);
    row.FindPart<Label>("points")->SetText(std::to_string(clan.score));
    row.FindPart<Label>("trophies")
        ->SetText(GameContext::FormatNumber(clan.levelTrophy - clan.trophyReward) +
                  (clan.trophyReward < 0 ? " [ff7d9a]" : " [4df0ac]+") + std::to_string(clan.trophyReward) + "[-]");
    if (isOwn) lRankWarDay->SetText(RankText(int32_t(i) + 1, 0));
  }
}

void PopupClanWarResult::ShowRewards() {
  const SCMyClan result = Result();
  const auto& rank = result.rankBattleReward;
  const auto& contribution = result.contributionReward;
  items_ = ItemsOf(result);
  gRankReward->SetActive(rank.has_value());
  gContribution->SetActive(contribution.has_value());
  rewards->Reposition();
  if (rank) {
    const int32_t amounts[] = {rank->gold, rank->gem, rank->medal};
    for (size_t i = 0; i < std::size(amounts); ++i) listLabelReward[i]->SetText(GameContext::FormatNumber(amounts[i]));
  }
  if (!contribution) return;
  const ItemVolumeTormekMail item = ItemOf(*contribution);
  spriteContribution->SetPicture(TormekMail::GetSpriteName(item.key, 0));
  lContribution->SetText(GameContext::FormatNumber(item.value));
  lRankContribution->SetText(RankText(contribution->fromRank, contribution->toRank));
}

// ---- claiming

void PopupClanWarResult::ShowClaimed(bool claimed) {
  buttonClaim->SetActive(!claimed);
  buttonClaimed->SetActive(claimed);
}

void PopupClanWarResult::Claimed() { ShowRefusal(ScriptLocalization::msg_cant_claim(), kShortToast); }

Routine PopupClanWarResult::ClaimReward() {
  SoundManager::PlayClickButton();
  ShowClaimed(true);
  auto pay = [items = items_](const SCClanWarClaimWeekReward&) {
    PopupManager::Instance()->ShowClaimPopup(items, "PopupClanWarResult");
    PopupManager::Instance()->HideResultWeekPopup();
  };
  if (co_await Order(CSClanWarClaimWeekReward{}, pay, {}, kShortToast) != Decision::Yes) ShowClaimed(false);
}

void PopupClanWarResult::ButtonBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideResultWeekPopup();
}

#include "game/clan_war/content_war.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/clan_war/war_tables.h"
#include "game/clans/clan_members.h"
#include "game/clans/popup_clan.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/rewards/luck/lucky_box.h"
#include "game/state/cache_pvp.h"
#include "game/state/tormek_mail.h"

COMPONENT(ContentWar)
COMPONENT(Intro)

void PopupManager::ShowWardayPopup() {
  ShowClanPopup();
  PopupClan::Instance()->bWarActiveClanWar();
}

void ContentWar::OnEnabled() {
  Messages::Listen(EventName::ClanWar::ClanWarGetInfo, WhileEnabled(this), [this] {
    refresh_.Stop();
    refresh_ = Start(Wait1Frame());
  });
  intro->SetActive(false);
  dayCollection->object().SetActive(false);
  bool hasClan = CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN;
  lDontHaveClan->SetActive(!hasClan);
  buttons->SetActive(hasClan);
  Start(Load());
}

Routine ContentWar::Load() {
  for (;; co_await NextLogin()) {
    auto loading = ShowLoading(fxLoading);
    co_await Ask<SCClanWarInfo>(CSClanWarInfo{});
  }
}

// Every listener of the message has run by then.
Routine ContentWar::Wait1Frame() {
  co_await NextFrame();
  RefreshInfo();
}

void ContentWar::RefreshInfo() {
  if (!CachePvp::clanwarInfo || !CachePvp::clanwarInfo->info) return;
  const ClanWarInfo& war = CurrentClanWar();
  WarDay now;
  bool hasClan = CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN;
  lDontHaveClan->SetActive(!hasClan);
  buttons->SetActive(hasClan);
  if (now != shown_) dayCollection->object().SetActive(false);  // so that it is built anew
  shown_ = now;
  intro->SetActive(!now.isFighting);
  dayCollection->object().SetActive(now.isFighting);
  int64_t seconds = now.isFighting ? std::max<int64_t>(war.timeToEndRound, 1) : war.timeToNextWar;
  if (seconds < 1) return;
  wait_.Stop();
  wait_ = Start(WaitToStart(seconds));
}

Routine ContentWar::WaitToStart(int64_t seconds) {
  co_await RealSeconds(double(seconds));
  CSClanWarInfo{}.Send();
}

// ---- the buttons below the tabs

void ContentWar::ShowInfo() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowRuleClanWarPopup();
}
void ContentWar::ButtonShowReward() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowRewardInfoClanWarPopup();
}
void ContentWar::ButtonShowHistory() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowHistoryClanWarPopup();
}
void ContentWar::ButtonShowLeaderBoard() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowLeaderboardClanWarPopup();
}

// ---- between wars

namespace {

constexpr Colour kGood = Colour::Hex(0x4df0ac), kBad = Colour::Hex(0xff7d9a);

// What a season's reward consists of. Its chests are opened at once.
std::vector<ItemVolumeTormekMail> Opened(const SeasonReward& reward) {
  std::vector<ItemVolumeTormekMail> items{{TormekMail::ITEM_GOLD, reward.gold}, {TormekMail::ITEM_GEM, reward.gem}};
  const LuckyBox box{reward.goldChest ? Purse::Gold : Purse::Gem};
  constexpr int32_t kMostChests = 100;
  const int32_t chests = std::min(reward.goldChest ? reward.goldChest : reward.diamondChest, kMostChests);
  for (int32_t chest = 0; chest < chests; ++chest) {
    const LuckyBoxRow& row = box.RowFor(Random::Between(0, 100));
    items.push_back({Reward(row.name).key(), row.amount});
  }
  return items;
}

}  // namespace

void Intro::OnEnabled() {
  Messages::Listen(EventName::ClanWar::ClanWarGetInfo, WhileEnabled(this), &Intro::RefreshInfo);
  RefreshInfo();
}

void Intro::RefreshInfo() {
  const ClanWarInfo& war = CurrentClanWar();
  iconWarning->SetActive(war.timeToNextWar > 0 && ClanMembers::IsLeader());
  ShowSeasonEnd();
  ShowSeasonReward();
  nextWar_.Stop();
  nextWar_ = Start(CountDownWar(std::max(war.timeToNextWar, war.timeToEndWar)));
  lClanTrophy->SetText(ScriptLocalization::title_clan_trophy() + ": " + GameContext::FormatNumber(war.trophy));
  standing->RepositionSoon();
  lLeague->SetText(LeagueRow::Name(war.levelCode, war.levelName));
  badge->Show(war.levelCode, war.levelName);
  ShowPreview();
}

Routine Intro::CountDownSeason(int64_t seconds) {
  co_await CountDownFor(seconds, [this](Interval left) {
    lEndIn->SetText(Filled(ScriptLocalization::end_in(), "time", ClockText(left)));
    standing->RepositionSoon();
  });
  lEndIn->SetTerm(ScriptTerms::title_season_has_ended);
  standing->RepositionSoon();
}

Routine Intro::CountDownWar(int64_t seconds) {
  auto show = [this](Interval left) {
    lStartIn->SetText(Filled(ScriptLocalization::title_next_war_start(), "value", ClockText(left)));
  };
  co_await CountDownFor(seconds, show);
  show({});
}

void Intro::ShowSeasonEnd() {
  constexpr int64_t kDay = 86400;
  seasonEnd_.Stop();
  const int64_t seconds = CurrentClanWar().timeToEndSeason;
  if (seconds > kDay) {
    const int64_t days = seconds / kDay;
    std::string text =
        std::to_string(days) + ' ' + (days >= 2 ? ScriptLocalization::days() : ScriptLocalization::day());
    lEndIn->SetText(Filled(ScriptLocalization::end_in(), "time", text));
  } else {
    seasonEnd_ = Start(CountDownSeason(seconds));
  }
}

void Intro::ShowSeasonReward() {
  const std::optional<SeasonReward>& reward = CurrentClanWar().seasonReward;
  canClaim->SetActive(reward.has_value());
  cantClaim->SetActive(!reward);
  if (!reward) return RefreshStatusYourTeam(StatusOfTeam());
  gJoin->SetActive(false);
  lStatusClan->SetText("");
  ShowClaimed(false);
  const bool isGolden = reward->goldChest != 0;
  const std::pair<int32_t, int32_t> slots[] = {{TormekMail::ITEM_GOLD, reward->gold},
                                               {TormekMail::ITEM_GEM, reward->gem},
                                               {isGolden ? TormekMail::ITEM_GOLD_CHEST : TormekMail::ITEM_DIAMOND_CHEST,
                                                isGolden ? reward->goldChest : reward->diamondChest}};
  for (size_t i = 0; i < std::size(slots); ++i) {
    listSpriteReward[i]->SetPicture(TormekMail::GetSpriteName(slots[i].first, 0));
    listLabelReward[i]->SetText(GameContext::FormatNumber(slots[i].second));
  }
}

void Intro::ShowPreview() {
  const ClanWarInfo& war = CurrentClanWar();
  const LeagueRow* league = LeagueRow::Of(war.levelCode);
  const SeasonRow* season = SeasonRow::Of(war.levelCode, war.levelName);
  hasReward->SetActive(war.hasCurrentSeasonReward);
  noReward->SetActive(!war.hasCurrentSeasonReward);
  lCurrentReward->SetText(ScriptLocalization::title_current_reward() + ": " + ScriptLocalization::title_none());
  if (league) spriteRewardCantClaim->SetPicture(league->chest);
  if (!season) return;
  const int32_t amounts[] = {season->gold, season->gem, season->chests};
  for (size_t i = 0; i < std::size(amounts); ++i)
    listLabelRewardCantClaim[i]->SetText(GameContext::FormatNumber(amounts[i]));
}

// ---- taking part

// What the panel says of the clan's part in the next war.
enum TeamStatus : int32_t { kMustRegister, kTakesPart, kNotRegistered, kNotInIt };

int32_t Intro::StatusOfTeam() const {
  const ClanWarInfo& war = CurrentClanWar();
  if (CachePvp::TypeMemberClan == CachePvp::CLAN_MEMBER) {
    if (!war.teamJoined) return kNotRegistered;
    return war.timeToNextWar != 0 || war.memberJoined ? kTakesPart : kNotInIt;
  }
  return war.teamJoined ? kTakesPart : war.timeToEndWar < 1 ? kMustRegister : kNotInIt;
}

void Intro::RefreshStatusYourTeam(int32_t type) {
  constexpr const char* kTerms[] = {ScriptTerms::msg_you_must_register, ScriptTerms::msg_team_will_participate,
                                    ScriptTerms::msg_you_team_must_register, ScriptTerms::msg_you_dont_participate};
  lStatusClan->SetTerm(kTerms[type]);
  lStatusClan->SetColour(type == kTakesPart ? kGood : kBad);
  gJoin->SetActive(type == kMustRegister && ClanMembers::IsLeader());
}

Routine Intro::Join() {
  using Reply = SCClanWarJoin;
  constexpr Refusal kRefusals[] = {{Reply::ERROR_NOT_PERMISION, ScriptTerms::msg_permission_error},
                                   {Reply::ERROR_NOT_ENOUGH_MEMBER, ScriptTerms::msg_error_not_enough_member},
                                   {Reply::SEASON_NOT_GOING_ON, ScriptTerms::msg_error_season_not_going},
                                   {Reply::WEEK_IS_GOING_ON, ScriptTerms::msg_error_week_is_going_on},
                                   kNoOther};
  SoundManager::PlayClickButton();
  auto loading = ShowLoading();
  auto joined = [](const Reply&) { CSClanWarInfo{}.Send(); };
  co_await Order(CSClanWarJoin{}, joined, kRefusals, kShortToast);
}

// ---- the season's reward

void Intro::ShowClaimed(bool claimed) {
  buttonClaim->SetActive(!claimed);
  buttonClaimed->SetActive(claimed);
}

void Intro::ButtonClaimed() { ShowRefusal(ScriptLocalization::msg_cant_claim(), kShortToast); }

Routine Intro::Claim() {
  if (!CurrentClanWar().seasonReward) co_return;
  SoundManager::PlayClickButton();
  ShowClaimed(true);
  auto pay = [reward = *CurrentClanWar().seasonReward](const SCClanWarClaimSeasonReward&) {
    PopupManager::Instance()->ShowClaimPopup(Opened(reward), "SeasonReward ClanWar");
  };
  if (co_await Order(CSClanWarClaimSeasonReward{}, pay, {}, kShortToast) != Decision::Yes) co_return ShowClaimed(false);
  canClaim->SetActive(false);
  cantClaim->SetActive(true);
}

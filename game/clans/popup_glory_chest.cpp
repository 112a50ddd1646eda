#include "game/clans/popup_glory_chest.h"

#include <algorithm>

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/gates.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/tormek_mail.h"

COMPONENT(PopupGloryChest)
COMPONENT(InfiniteListPopulatorGloryChest)
COMPONENT(ItemGloryChest)

namespace {

// The first to the third chest, where the server doesn't say otherwise. Their pictures light up at these scores
// whatever it says.
const Chest kUsualChests[] = {
    {"gold", 100, 5000, 10, 5}, {"diamond", 200, 7000, 15, 7}, {"meteor", 300, 10000, 20, 10}};
constexpr const char* kChestPictures[] = {"Glory_chest_gold", "Glory_chest_diamon", "Glory_chest_meteor"};

Chest ChestAt(const std::vector<Chest>& chests, size_t i) {
  if (i >= chests.size()) return kUsualChests[i];
  Chest chest = chests[i];
  if (chest.glory < 1) chest.glory = kUsualChests[i].glory;
  return chest;
}

}  // namespace

void PopupGloryChest::OnEnabled() {
  info_ = {};
  chest_.reset();
  lNotInClan->SetActive(false);
  Messages::Listen(EventName::GloryChest::TournamentInfo, WhileEnabled(this), &PopupGloryChest::OnTournamentInfo);
  Messages::Listen(EventName::Clan::LoadMyClan, WhileEnabled(this), [](const SCMyClan& reply) {
    if (!reply.info) CSTournamentInfo{}.Send();
  });
  lStatusTime->SetText("");
  ShowTasks();
  RefreshInfo();
  ShowInfoReward(0);
  Start(Load());
}

Routine PopupGloryChest::Load() {
  for (;; co_await NextLogin()) {
    auto loading = ShowLoading(fxLoading);
    auto reply = co_await Ask<SCTournamentInfo>(CSTournamentInfo{});
    if (reply && reply->status != reply->CLAN_NOT_EXIST) Refused(*reply);
  }
}

void PopupGloryChest::OnTournamentInfo(const SCTournamentInfo& reply) {
  if (reply.status != reply.SUCCESS && reply.status != reply.CLAN_NOT_EXIST) return;
  info_ = reply;
  lNotInClan->SetActive(!reply.clanInfo);
  chest_ = reply.chest;
  if (reply.clanInfo) Messages::Send(EventName::GloryChest::LoadTournamentInfo, *reply.clanInfo);
  if (reply.endTournament && reply.canReward && !reply.rewarded && !reply.chest) Start(AskForChest());
  countdown_.Stop();
  countdown_ = Start(CountDownPhase(reply.remainTime));
  ShowTasks();
  ShowInfoReward(showInfoReward);
  RefreshInfo();
}

Routine PopupGloryChest::CountDownPhase(int64_t seconds) {
  std::string text = info_.endTournament ? ScriptLocalization::open_in() : ScriptLocalization::end_in();
  auto show = [this, text](Interval left) { lStatusTime->SetText(Filled(text, "time", ClockText(left))); };
  show({});
  if (seconds < 1) co_return;
  co_await CountDownFor(seconds, show);
  co_await RealSeconds(2);  // the server ends the tournament first
  Start(AskForChest());
}

// ---- tasks and chests

void PopupGloryChest::ShowTasks() {
  constexpr const char* kTitles[] = {ScriptTerms::title_win_pvp_5_times, ScriptTerms::title_open_golden_chest,
                                     ScriptTerms::title_request_card_2_times, ScriptTerms::title_donate_card_10_times};
  std::vector<ClanAchievementItem> items = info_.achievement.value_or(ClanAchievement()).items;
  for (size_t i = 0; i < std::size(kTitles); ++i) {
    SceneObject& row = *tasks->child(int(i));
    row.SetActive(i < items.size());
    if (i >= items.size()) continue;
    const ClanAchievementItem& item = items[i];
    Colour colour = Colour::Hex(item.current == 0 ? 0xf2f7ff : item.current < item.max ? 0xffd25a : 0x4df0ac);
    std::string progress = '(' + std::to_string(item.current) + '/' + std::to_string(item.max) + ") ";
    row.FindPart<Label>("lTask")->SetText(progress + Filled(Texts::Get(kTitles[i]), "value", std::to_string(item.max)));
    row.FindPart<Label>("lTask")->SetColour(colour);
    row.FindPart<Label>("lGlory")->SetText('+' + std::to_string(item.gloryPoint));
    row.FindPart<Label>("lGlory")->SetColour(colour);
  }
}

void PopupGloryChest::ShowInfoReward(int32_t chest) {
  showInfoReward = std::clamp(chest, 0, 2);
  Chest shown = ChestAt(info_.chests, size_t(showInfoReward));
  lInfoGold->SetText(GameContext::FormatNumber(shown.gold));
  lInfoGem->SetText(std::to_string(shown.gem));
  lInfoCard->SetText(std::to_string(shown.universalCard));
  for (size_t i = 0; i < chests.size(); ++i)
    chests[i]->object().parent()->Get<UISprite>()->SetPicture(int32_t(i) == showInfoReward ? "ui_cell_chosen"
                                                                                           : "ui_cell_owned");
}

void PopupGloryChest::RefreshInfo() {
  int64_t score = info_.clanInfo ? info_.clanInfo->scoreTournament : 0;
  float last = float(ChestAt(info_.chests, 2).glory), width = sBar->width();
  sBar->SetFill(std::clamp(float(score) / last, 0.f, 1.f));
  lNumber->SetText(std::to_string(score));
  int64_t lit = std::min<int64_t>(score / 100, 3) - 1;  // only the best one that is reached
  for (size_t i = 0; i < chests.size(); ++i) {
    Chest chest = ChestAt(info_.chests, i);
    float x = width * (std::clamp(float(chest.glory) / last, 0.f, 1.f) - 0.5f);
    marks[i]->SetText(std::to_string(chest.glory));
    marks[i]->object().SetLocalPosition({x, marks[i]->object().localPosition().y});
    chests[i]->SetPicture(std::string(kChestPictures[i]) + (int64_t(i) == lit ? "" : "_d"));
  }
  bool isOpen = info_.endTournament && info_.canReward;
  buttonClaim->SetActive(isOpen && !info_.rewarded);
  buttonClaimed->SetActive(isOpen && info_.rewarded);
  buttonClaimDeactive->SetActive(!isOpen);
}

// ---- claiming

// An answer without `reward` only tells what the chest holds.
Routine PopupGloryChest::AskForChest() {
  auto learn = [popup = Ref(this)](const SCTournamentClaim& reply) {
    if (popup && reply.chest) popup->chest_ = reply.chest;
  };
  auto isMine = [](const SCTournamentClaim& reply) { return !reply.reward; };
  Order question(CSTournamentClaim{.reward = false}, learn, kSilent);
  co_await question.If(isMine).OfKind("what the clan's chest holds").Quietly();
}

void PopupGloryChest::bClaim() {
  SoundManager::PlayClickButton();
  if (Gates::Online()) Start(Claim());
}

Routine PopupGloryChest::Claim() {
  auto loading = ShowLoading();
  if (!chest_) {
    Start(AskForChest());  // unless that is under way
    co_await Answer<SCTournamentClaim>();
  }
  if (!chest_) co_return;
  auto pay = [popup = Ref(this), known = *chest_](const SCTournamentClaim& reply) {
    using Mail = TormekMail;
    const Chest chest = reply.chest.value_or(known);
    PopupManager::Instance()->ShowClaimPopup({{Mail::ITEM_GOLD, chest.gold},
                                              {Mail::ITEM_GEM, chest.gem},
                                              {Mail::ITEM_CARD_PLANE_GENERAL, chest.universalCard}},
                                             "GloryChest");
    if (!popup) return;
    popup->info_.rewarded = true;
    popup->RefreshInfo();
  };
  auto isMine = [](const SCTournamentClaim& reply) { return reply.reward || reply.status != reply.SUCCESS; };
  co_await Order(CSTournamentClaim{.reward = true}, pay).If(isMine);
}

void PopupGloryChest::bClaimed() { ShowRefusal(ScriptLocalization::msg_you_claimed()); }
void PopupGloryChest::bClaimDeactive() { ShowRefusal(ScriptLocalization::msg_cant_claim()); }

void PopupGloryChest::bExitGloryChest() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideGloryChestPopup();
}

void PopupGloryChest::bGoDefeatBoss() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI("PVPMain");
}

// ---- the members

void InfiniteListPopulatorGloryChest::OnEnabled() {
  Blank();
  Messages::Listen(EventName::GloryChest::LoadTournamentInfo, WhileEnabled(this),
                   [this](const ClanInfo& clan) { InitTableView(clan.members); });
}

void InfiniteListPopulatorGloryChest::OnClick(const Mp::Pvp::Player& member) {
  PopupManager::Instance()->ShowProfilePopup(member);
}

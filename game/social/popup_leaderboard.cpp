/*
 * Opens the ranking popup, switches its tabs and gets their boards. Asking for a tab sends one
 * message with two listeners: PopupLeaderboard marks the tab and hides the lists, while
 * SendListenerManager sends a kept board again or asks the server. Boards travel on to the lists
 * as messages, and a list appears once it has its rows. PopupManager::typeRank and
 * CachePvp::LoadMegaRank say which ranking is meant, and must be set before the tab's message goes
 * out.
 */
#include "game/social/popup_leaderboard.h"

#include "engine/object/messages.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/social/leaderboard_lists.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupLeaderboard)
COMPONENT(SendListenerManager)

namespace {

using namespace EventName::LoadLeaderboard;

// By tab: the board's own message, then that of the tournament.
constexpr MessageType<> kAsks[][2] = {
    {LoadWorldRank, LoadWorldMegaRank}, {LoadLocalRank, LoadLocalMegaRank}, {LoadFacebookRank, LoadFacebookMegaRank}};
// Boards that arrive and boards sent again from memory have separate messages. SendListenerManager
// stores only the former, so a repeat isn't stored anew.
constexpr MessageType<Mp::Pvp::Leaderboard> kArrivals[][2] = {{LoadedWorldRank, LoadedWorldMegaRank},
                                                              {LoadedLocalRank, LoadedLocalMegaRank},
                                                              {LoadedFacebookRank, LoadedFacebookMegaRank}},
                                            kKept[][2] = {{LoadedCacheWorldRank, LoadedCacheWorldMegaRank},
                                                          {LoadedCacheLocalRank, LoadedCacheLocalMegaRank},
                                                          {LoadedCacheFacebookRank, LoadedCacheFacebookMegaRank}};
constexpr RankTab kTabs[] = {RankTab::World, RankTab::Local, RankTab::Facebook};

// The flag serves as an index: false picks the board's own message, true that of the tournament.
void AskFor(RankTab tab) { Messages::Send(kAsks[int(tab)][CachePvp::LoadMegaRank]); }

}  // namespace

// ---- opening. It always begins with the local tab.

void PopupManager::OpenRanking(int32_t kind, bool isMega) {
  // Both are set first, since the choice of message and the board's number depend on them. Show
  // precedes AskFor so that a popup it creates can hear the message.
  typeRank = kind;
  CachePvp::LoadMegaRank = isMega;
  Show("ranking");
  AskFor(RankTab::Local);
}

void PopupManager::ShowRanking(bool isMega, bool is2v2) {
  OpenRanking(is2v2 ? RankBoard::kPairs : RankBoard::kCampaign, isMega);
}
// Leaves the tournament's flag as it stands; when it is set, the boards are the tournament's in
// spite of kMatches.
void PopupManager::ShowRankingPVP(bool) { OpenRanking(RankBoard::kMatches, CachePvp::LoadMegaRank); }

// ---- the popup

Ref<PopupLeaderboard> PopupLeaderboard::Instance() {
  return PopupManager::Instance()->FindPopup<PopupLeaderboard>("ranking");
}

void PopupLeaderboard::OnCreated() {
  for (RankTab tab : kTabs) {
    // The tab is captured by value, because the messages come after the loop has ended.
    for (const MessageType<>& ask : kAsks[int(tab)]) Messages::Listen(ask, this, [this, tab] { ShowTab(tab); });
  }
}

void PopupLeaderboard::OnEnabled() {
  // Rows from the last opening must not show before the new ones come.
  for (Ref<LeaderboardList>& list : object().GetAll<LeaderboardList>(true)) list->Blank();
}

// ShowRankingPVP uses the flag as it finds it, so one left set would turn the next ranking of
// matches into the tournament's.
void PopupLeaderboard::OnDisabled() { CachePvp::LoadMegaRank = false; }

std::string PopupLeaderboard::loadRank() const {
  constexpr const char* kNames[][2] = {{CachePvp::RANK_WORLD, CachePvp::RANK_WORLD_PVP},
                                       {CachePvp::RANK_LOCAL, CachePvp::RANK_LOCAL_PVP},
                                       {CachePvp::RANK_FACEBOOK, CachePvp::RANK_FACEBOOK_PVP}};
  // The second name serves matches and the tournament alike.
  return kNames[int(tab_)][RankBoard::IsPvp()];
}

void PopupLeaderboard::Choose(RankTab tab) {
  // The new tab isn't stored here: ShowTab sets tab_ when it hears the message, just as on
  // opening.
  if (tab == tab_) return;
  SoundManager::PlayClickButton();
  AskFor(tab);
}

void PopupLeaderboard::ShowTab(RankTab tab) {
  // LeaderboardList::RepositionList compares this with its own tab, so it must be right before
  // rows arrive.
  tab_ = tab;
  lTitle->SetText((RankBoard::IsPvp() ? "PVP " : "") + ScriptLocalization::leaderboard());
  const Ref<SceneObject> lists[] = {scrollviewWorld, scrollviewLocal, scrollviewFacebook};
  const Ref<UISprite> buttons[] = {sBtnWorld, sBtnLocal, sBtnFacebook};
  for (RankTab each : kTabs) {
    lists[int(each)]->SetActive(false);  // the list appears with its rows
    buttons[int(each)]->SetPicture(each == tab ? "PVP_local_titler_a" : "PVP_local_titler_d");
  }
}

void PopupLeaderboard::OnClickClosePopup() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideRankingPopup();
}

// ---- answers

void SendListenerManager::OnCreated() {
  for (RankTab tab : kTabs) {
    for (const MessageType<>& ask : kAsks[int(tab)]) Messages::Listen(ask, this, [this, tab] { Load(tab); });
    for (const auto& arrival : kArrivals[int(tab)]) {
      // Kept by the server's number, so that boards of different kinds on one tab don't replace
      // each other.
      Messages::Listen(arrival, this, [this](const Mp::Pvp::Leaderboard& board) { kept_[board.type] = board; });
    }
  }
}

void SendListenerManager::Load(RankTab tab) {
  StopRoutines();  // of the board that was on show
  int32_t type = RankBoard::TypeOf(tab), kind = PopupManager::Instance()->typeRank;
  using Clocks = ReloadClocks;
  // Matches and the tournament share a clock on each tab. The test of kept_ therefore goes by the
  // exact number: a board that never came is asked for even if the clock isn't due.
  auto group = RankBoard::IsPvp() ? Clocks::Pvp : kind == RankBoard::kPairs ? Clocks::TwoVsTwo : Clocks::Campaign;
  ReloadClock& clock = PopupManager::Instance()->Clock(group, tab);
  if (kept_.contains(type) && !clock.IsDue()) return SendKept(type);
  // The time counts from the question, not from the answer.
  clock.Reset();
  Start(AskServer(type));
}

Routine SendListenerManager::AskServer(int32_t type) {
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    auto reply = co_await Ask<SCLeaderboard>(CSLeaderboard{.type = type}, [type](const SCLeaderboard& reply) {
      // Passes over an answer that carries another board, such as one to an earlier question. An
      // answer without a board has no number to compare and is let through.
      return !reply.leaderboard || reply.leaderboard->type == type;
    });
    // A new board isn't sent on from here, as it comes by its own message. After a failure or a
    // refusal the kept board fills in, even if it is due. A refusal then ends the routine, while a
    // missing reply leads to another question after the next login.
    if (reply && !Refused(*reply)) co_return;
    if (kept_.contains(type)) SendKept(type);
    if (reply) co_return;
  }
}

// Reverses TypeOf: 7 gives 7 % 3 = 1, the local tab, and 7 / 3 = 2, the tournament. 10 is local
// too, but 10 / 3 = 3 picks the ordinary message. Callers check first that the board is kept.
void SendListenerManager::SendKept(int32_t type) { Messages::Send(kKept[type % 3][type / 3 == 2], kept_[type]); }

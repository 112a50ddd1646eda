#include "game/pvp/live_scores.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/social_messages.h"
#include "game/net/tournament_messages.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupLiveScore)
COMPONENT(InfiniteListPopupLiveScore)
COMPONENT(LivePilot)
COMPONENT(LiveMatchView)
COMPONENT(InfiniteItemLiveScore)

namespace {

bool ShowsPairs() { return CachePvp::LoadLiveScore == CSLiveScoreJoin::TYPE_PVP_2VS2; }

std::vector<LiveMatch> MatchesOf(const SCLiveScoreJoin& reply) {
  if (ShowsPairs()) return {reply.roomDatas.begin(), reply.roomDatas.end()};
  return {reply.rooms.begin(), reply.rooms.end()};
}

}  // namespace

// ---- the popup

void PopupLiveScore::OnEnabled() {
  Messages::Listen(EventName::LiveScore::LoadListRoom, WhileEnabled(this), &PopupLiveScore::OnLoadListRoom);
  Messages::Listen(EventName::Clan::PlayerInfo, WhileEnabled(this), &PopupLiveScore::OnLoadPlayerInfo);
}

void PopupLiveScore::OnDisabled() {
  CSLiveScoreLeave{.type = CachePvp::LoadLiveScore}.Send();
  CachePvp::LoadLiveScore = CSLiveScoreJoin::TYPE_PVP;
}

void PopupLiveScore::ButtonClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideLiveScorePopup();
}

void PopupLiveScore::OnLoadListRoom(const SCLiveScoreJoin& reply) {
  if (reply.status == SCMessage::SUCCESS && reply.type == CachePvp::LoadLiveScore)
    Messages::Send(EventName::LiveScore::LoadedListRoom, reply);
}

void PopupLiveScore::OnLoadPlayerInfo(const SCPlayerInfo& reply) {
  PopupManager& popups = *PopupManager::Instance();
  if (reply.status != SCMessage::SUCCESS || popups.IsProfilePopupActive()) return;
  reply.player ? popups.ShowProfilePopup(*reply.player) : popups.ShowProfilePopup();
}

// ---- the list

void InfiniteListPopupLiveScore::OnEnabled() {
  Messages::Listen(EventName::LiveScore::LoadedListRoom, WhileEnabled(this),
                   &InfiniteListPopupLiveScore::OnLoadedListRoom);
  Messages::Listen(EventName::LiveScore::LoadedRoomInfo, WhileEnabled(this),
                   &InfiniteListPopupLiveScore::OnLoadedRoomInfo);
  ShowCount(0);
  Start(Refresh());
}

void InfiniteListPopupLiveScore::ButtonRefresh() {
  if (isRefreshing()) return;
  SoundManager::PlayClickButton();
  StopRoutines();
  Start(Refresh());
}

Routine InfiniteListPopupLiveScore::Refresh() {
  constexpr double kBetween = 120;
  for (;;) {
    Blank();
    bool succeeded = false;
    {
      auto mark = ShowLoading(fxLoading);
      const int32_t kind = CachePvp::LoadLiveScore;
      auto reply = co_await Ask<SCLiveScoreJoin>(CSLiveScoreJoin{.type = kind}, [kind](const SCLiveScoreJoin& reply) {
        return reply.type == kind || reply.status != SCMessage::SUCCESS;
      });
      succeeded = reply && !Refused(*reply);
    }
    co_await Until([succeeded, due = Time::Now() + kBetween, logins = Login::count] {
      return Login::count != logins || (succeeded && Time::Now() >= due);
    });
  }
}

void InfiniteListPopupLiveScore::OnLoadedListRoom(const SCLiveScoreJoin& reply) {
  constexpr float kDuelHeight = 130, kPairsHeight = 204;
  std::vector<LiveMatch> matches = MatchesOf(reply);
  ShowCount(matches.size());
  if (isRefreshing()) {
    cellHeight = ShowsPairs() ? kPairsHeight : kDuelHeight;
    InitTableView(std::move(matches));
  } else {  // the server has sent it unasked
    for (const LiveMatch& match : matches) Replace(match);
  }
}

void InfiniteListPopupLiveScore::OnLoadedRoomInfo(const SCLiveScore& news) {
  if (news.status != SCMessage::SUCCESS) return;
  if (ShowsPairs())
    Update(news.roomData, news.roomData ? news.roomData->id : "");
  else
    Update(news.room, news.room ? news.room->roomId : "");
}

template <class Room>
void InfiniteListPopupLiveScore::Update(const std::optional<Room>& room, const std::string& id) {
  auto match = room ? Find(id) : originalData.end();
  if (match == originalData.end()) return;
  match->Update(*room);
  RefillRecord(int(match - originalData.begin()));
}

void InfiniteListPopupLiveScore::ShowCount(size_t matches) {
  lTotalMatch->SetText(Filled(ScriptLocalization::game_match(), "total_game", std::to_string(matches)));
}

// ---- a row

void LivePilot::Show(const LiveMatch::Pilot& pilot) {
  object().SetActive(!pilot.player.code.empty());
  Get<PlayerCard>()->Show(pilot.player);
  sShip->SetPicture(pilot.ship);
  gQuit->SetActive(pilot.hasLeft);
}

void LiveMatchView::Show(const LiveMatch& match) {
  const size_t members = pilots.size() / match.sides.size();
  for (size_t i = 0; i < pilots.size(); ++i) pilots[i]->Show(match.sides[i / members].pilots[i % members]);
  for (size_t i = 0; i < match.sides.size(); ++i) {
    scores[i]->SetText(GameContext::FormatNumber(match.sides[i].score));
    wins[i]->SetActive(match.sides[i].hasWon);
  }
  gDraw->SetActive(match.isDraw);
  gVersus->SetActive(!match.isOver);
  lTimeRemaining->SetText(match.isOver ? "End" : MinutesText(match.secondsLeft));
  healthBar->Show(match.sides[0].score, match.sides[1].score);
}

void InfiniteItemLiveScore::SetData(const LiveMatch& match) {
  pvp1v1->object().SetActive(!ShowsPairs());
  pvp2v2->object().SetActive(ShowsPairs());
  (ShowsPairs() ? pvp2v2 : pvp1v1)->Show(match);
}

void InfiniteItemLiveScore::ShowInfo(size_t side, size_t pilot) const {
  SoundManager::PlayClickButton();
  CSPlayerInfo{.code = record().sides[side].pilots[pilot].player.code}.Send();
}

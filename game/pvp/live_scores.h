#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/lists/record_list.h"
#include "game/pvp/live_match.h"
#include "game/pvp/tug_bar.h"
#include "game/social/player_card.h"

struct SCLiveScore;
struct SCLiveScoreJoin;
struct SCPlayerInfo;

// The matches of one kind that others are fighting right now; whoever opens it chooses CachePvp::LoadLiveScore. While
// it is open the server sends each change of a match.
class PopupLiveScore : public Behaviour {
 public:
  void ButtonClose();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnLoadListRoom(const SCLiveScoreJoin& reply);
  void OnLoadPlayerInfo(const SCPlayerInfo& reply);

  OPERATIONS(ButtonClose)
};

// Its list. It asks the server when it is shown, two minutes after each answer, and after a new log-in, since the
// server has then forgotten who watches.
class InfiniteListPopupLiveScore : public ListOf<LiveMatch> {
 public:
  void ButtonRefresh();

  void OnEnabled() override;

 private:
  Routine Refresh();
  bool isRefreshing() const { return fxLoading->active(); }
  void OnLoadedListRoom(const SCLiveScoreJoin& reply);
  void OnLoadedRoomInfo(const SCLiveScore& news);
  template <class Room>
  void Update(const std::optional<Room>& room, const std::string& id);
  void ShowCount(size_t matches);

  Ref<Label> lTotalMatch;
  Ref<SceneObject> fxLoading;

  FIELDS_AND(PooledList, lTotalMatch, fxLoading)
  OPERATIONS(ButtonRefresh)
};

// A player in a row: their card, their ship, and the mark of one who has left the match.
class LivePilot : public Behaviour {
 public:
  void Show(const LiveMatch::Pilot& pilot);

 private:
  Ref<UISprite> sShip;
  Ref<SceneObject> gQuit;

  FIELDS(sShip, gQuit)
};

// What a row shows of a match, for as many players as the layout has.
class LiveMatchView : public Behaviour {
 public:
  void Show(const LiveMatch& match);

 private:
  std::vector<Ref<LivePilot>> pilots;  // those of the left side, then those of the right one
  std::vector<Ref<Label>> scores;      // by side
  std::vector<Ref<SceneObject>> wins;
  Ref<Label> lTimeRemaining;
  Ref<SceneObject> gDraw, gVersus;
  Ref<TugBar> healthBar;

  FIELDS(pilots, scores, wins, lTimeRemaining, gDraw, gVersus, healthBar)
};

// A row, with a layout for two players and one for two teams of two. A tap on a player opens their profile.
class InfiniteItemLiveScore : public RowOf<LiveMatch> {
 public:
  void SetData(const LiveMatch& match) override;

  void ShowInfoP1() { ShowInfo(0, 0); }
  void ShowInfoP2() { ShowInfo(1, 0); }
  void showInfoP1Team1() { ShowInfo(0, 0); }
  void showInfoP2Team1() { ShowInfo(0, 1); }
  void showInfoP1Team2() { ShowInfo(1, 0); }
  void showInfoP2Team2() { ShowInfo(1, 1); }

 private:
  void ShowInfo(size_t side, size_t pilot) const;

  Ref<LiveMatchView> pvp1v1, pvp2v2;

  FIELDS(pvp1v1, pvp2v2)
  OPERATIONS(ShowInfoP1, ShowInfoP2, showInfoP1Team1, showInfoP2Team1, showInfoP1Team2, showInfoP2Team2)
};

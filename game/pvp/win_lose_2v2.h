#pragma once
#include <memory>

#include "game/pvp/match_result.h"
#include "game/social/player_card.h"

struct CoopPvPPlayerData;
struct CoopPvPRoomData;
struct SCCoopPvPRematch;

// A player in the result of two against two. It belongs on the object of a PlayerCard.
class TeamResultRow : public Behaviour {
 public:
  static constexpr const char *STATUS_READY = "status_laber_ready", *STATUS_QUIT = "status_laber_quit";

  // `result` is that of the team. The scores are those of all players.
  void Show(const CoopPvPPlayerData& member, int32_t result, const std::vector<int32_t>& scores);
  // Whether the player wants a rematch, as one of the marks above.
  void ShowStatus(const char* status);

  void ShowInfo();

 private:
  std::shared_ptr<const CoopPvPPlayerData> member_;
  Ref<UISprite> background, sRank, sBar, sStatus;
  Ref<Label> lSeasonScore, lScore, lStatus;

  FIELDS(background, sRank, sBar, sStatus, lSeasonScore, lScore, lStatus)
  OPERATIONS(ShowInfo)
};

// The result of two against two, in the scene "PVPEndGame": both teams, the winners above, and the way to a rematch.
class WinLose2v2 : public MatchResult {
 public:
  void OnClickBtnBack() override;
  void ClickButtonRematch();
  void ClickButtonRematchDeactive();

  void OnEnabled() override;
  void OnLateFrame() override;

 protected:
  void RefreshUI() override;

 private:
  void OnSCCoopPvPRematch(const SCCoopPvPRematch& reply);
  void OfferRematch(bool isOffered);
  // Whether the gold covers the stake. If not, more of it is offered.
  bool CanStake();

  std::shared_ptr<const CoopPvPRoomData> room_;
  bool isTeammateOut = false;
  Ref<TeamResultRow> mine_, teammate_;
  Ref<Label> lTime2v2;
  std::vector<Ref<Label>> titles, scores;  // of the upper and the lower team
  std::vector<Ref<TeamResultRow>> rows;
  Ref<SceneObject> buttonRematchActive, buttonRematchDeactive;

  FIELDS(lTime2v2, titles, scores, rows, buttonRematchActive, buttonRematchDeactive)
  OPERATIONS(OnClickBtnBack, ClickButtonRematch, ClickButtonRematchDeactive, ShowShop)
};

#pragma once
#include "game/pvp/bet_chooser.h"
#include "game/pvp/team_card.h"

struct PvP2vs2SeasonRewardData;
struct SCCoopPvPSeasonRewardedInfo;
struct SCCoopPvPTournamentInfo;

// The lobby of two against two: the season with its chest, the player's card, the stake, and the ways into a match.
class PopupPVP2v2 : public Behaviour {
 public:
  void SetBettingAmount(int32_t amount);
  // Searches for a teammate and opponents.
  void bStart();
  // Chooses a friend as the teammate.
  void bFindFriends();
  void ShowLeaderboard();
  void ShowLiveScore2v2();
  void bChest();
  void btnBack();

  void OnEnabled() override;

 private:
  void ShowSelf();
  void OnCoopPvPTournamentInfo(const SCCoopPvPTournamentInfo& reply);
  void OnCoopPvPSeasonRewardedInfo(const SCCoopPvPSeasonRewardedInfo& reply);
  void ShowSeason(const SCCoopPvPTournamentInfo& reply);
  void ShowTrack(std::vector<PvP2vs2SeasonRewardData> steps);
  Routine Introduce();
  Routine CountDown2Minutes();
  // Whether the gold covers the stake. If not, more of it is offered.
  bool CanStake();

  bool isEnd = false;         // the season is over, and the next one has yet to begin
  int64_t timeRemaining = 0;  // seconds until then, or until it ends
  RoutineHandle countDown2Minutes;
  Ref<Label> lTime, lChest;
  Ref<UISprite> sChest;
  Ref<TeamCard> self;
  Ref<BetChooser> bets;
  Ref<SceneObject> rewards;
  std::vector<Ref<SceneObject>> chests;  // of the season, from the least score on; those to come are dim
  std::vector<Ref<UISprite>> listSpriteReward;
  std::vector<Ref<Label>> listLabelReward;

  FIELDS(lTime, lChest, sChest, self, bets, rewards, chests, listSpriteReward, listLabelReward)
  OPERATIONS(SetBettingAmount, bStart, bFindFriends, ShowLeaderboard, ShowLiveScore2v2, bChest, btnBack)
};

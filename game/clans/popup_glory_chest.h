#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/clans/member_rows.h"
#include "game/net/clan_messages.h"

// The clan's tournament: its tasks, the bar with three chests, and every member's share. After the end each member
// claims the best chest that the clan has reached.
class PopupGloryChest : public Behaviour {
 public:
  void ShowInfoReward(int32_t chest);  // what a chest holds, from 0
  void bClaim();
  void bClaimed();
  void bClaimDeactive();
  void bExitGloryChest();
  void bGoDefeatBoss();  // goes to the matches, which the first task counts

  void OnEnabled() override;

 private:
  Routine Load();
  Routine AskForChest();
  Routine Claim();
  void OnTournamentInfo(const SCTournamentInfo& reply);
  void ShowTasks();
  void RefreshInfo();
  Routine CountDownPhase(int64_t seconds);

  SCTournamentInfo info_;  // the last success
  std::optional<Chest> chest_;
  int32_t showInfoReward = 0;
  RoutineHandle countdown_;

  Ref<Label> lStatusTime, lNumber, lInfoGold, lInfoGem, lInfoCard;
  Ref<SceneObject> buttonClaim, buttonClaimed, buttonClaimDeactive, lNotInClan, fxLoading, tasks;
  Ref<UISprite> sBar;
  std::vector<Ref<UISprite>> chests;
  std::vector<Ref<Label>> marks;

  FIELDS(lStatusTime, lNumber, lInfoGold, lInfoGem, lInfoCard, buttonClaim, buttonClaimed, buttonClaimDeactive,
         lNotInClan, fxLoading, tasks, sBar, chests, marks)
  OPERATIONS(ShowInfoReward, bClaim, bClaimed, bClaimDeactive, bExitGloryChest, bGoDefeatBoss)
};

class InfiniteListPopulatorGloryChest : public ListOf<Mp::Pvp::Player> {
 public:
  void OnEnabled() override;

 protected:
  void OnClick(const Mp::Pvp::Player& member) override;
};

class ItemGloryChest : public ItemClanInfo {
 protected:
  int64_t ScoreOf(const PlayerClan& membership) const override { return membership.scoreTournament; }
};

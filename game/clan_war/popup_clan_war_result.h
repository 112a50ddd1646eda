#pragma once
#include "engine/ui/grid.h"
#include "game/clan_war/war_widgets.h"
#include "game/state/tormek_mail.h"

// The result of the clan's last war, with the rewards of the clan's place and of the player's contribution. It opens
// whenever the clan's record brings one of them.
class PopupClanWarResult : public Behaviour {
 public:
  void Claim() { Start(ClaimReward()); }
  void Claimed();
  void ButtonBack();

  void OnEnabled() override;

 private:
  void ShowResult();
  void ShowTeams();
  void ShowRewards();
  void ShowClaimed(bool claimed);
  Routine ClaimReward();

  std::vector<ItemVolumeTormekMail> items_;  // as shown; the clan's record goes if the player is thrown out meanwhile

  Ref<LeagueBadge> badge;
  Ref<Label> lLeague, lTrophy, lRankWarDay, lRankContribution, lContribution;
  Ref<UISprite> spriteContribution;
  Ref<SceneObject> gRankReward, gContribution, buttonClaim, buttonClaimed;
  Ref<TableLayout> rewards;                 // keeps what is shown of the two in the middle
  std::vector<Ref<Label>> listLabelReward;  // gold, gems, medals
  std::vector<Ref<SceneObject>> teams;

  FIELDS(badge, lLeague, lTrophy, lRankWarDay, lRankContribution, lContribution, spriteContribution, gRankReward,
         gContribution, buttonClaim, buttonClaimed, rewards, listLabelReward, teams)
  OPERATIONS(Claim, Claimed, ButtonBack)
};

#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// The player's standing in the season of duels.
class PopupRankReward : public Behaviour {
 public:
  void bClose();

  void OnEnabled() override;

 private:
  Ref<Label> lTimeValue, lYourRank;
  Ref<UISprite> sRank;

  FIELDS(lTimeValue, lYourRank, sRank)
  OPERATIONS(bClose)
};

// The season of two against two: its end, the player's score, and a row for each chest.
class PopupRankReward2v2 : public Behaviour {
 public:
  void bClose();

  void OnEnabled() override;

 private:
  Ref<Label> lSeasonScore, lTimeValue;
  std::vector<Ref<Label>> listChestName, listChestRequire, listChestWin, listChestLose;
  std::vector<Ref<UISprite>> listChestSprite;
  std::vector<Ref<Label>> listChestReward;  // gold, gems and wing cards of each row

  FIELDS(lSeasonScore, lTimeValue, listChestName, listChestRequire, listChestWin, listChestLose, listChestSprite,
         listChestReward)
  OPERATIONS(bClose)
};

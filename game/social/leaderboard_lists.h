#pragma once
#include "game/lists/record_list.h"
#include "game/net/records/social.h"
#include "game/popups/reload_clocks.h"
#include "game/social/player_card.h"

// One of the twelve leaderboards: a tab of the campaign, of matches, of the tournament or of two against two.
struct RankBoard {
  // The values of PopupManager::typeRank. The tournament's boards count as the campaign's, with CachePvp::LoadMegaRank.
  enum Kind : int32_t { kCampaign, kMatches, kPairs };
  // The number by which the server knows it; this tab of what the ranking popup shows.
  static int32_t TypeOf(RankTab tab);
  // Whether the ranking popup shows ranks of matches or of the tournament.
  static bool IsPvp();
};

// The players of one tab, best first. It draws only the board that the popup shows.
class LeaderboardList : public ListOf<Mp::Pvp::Player> {
 public:
  explicit LeaderboardList(RankTab tab) : tab_(tab) {}

  void OnCreated() override;
  void RepositionList() override;

  // For developers.
  void NoSections() { InitTableView(originalData); }
  void ThreeSections() { InitTableView(originalData, {0, 5, 10}); }
  void JumpTo30();
  OPERATIONS(NoSections, ThreeSections, JumpTo30)

 protected:
  void OnClick(const Mp::Pvp::Player& player) override;
  bool SlidesIn() const override { return true; }

 private:
  void OnLoaded(const Mp::Pvp::Leaderboard& board);

  RankTab tab_;
};

class InfiniteListPopulator : public LeaderboardList {
 public:
  InfiniteListPopulator() : LeaderboardList(RankTab::World) {}
};
class InfiniteListPopulatorLocal : public LeaderboardList {
 public:
  InfiniteListPopulatorLocal() : LeaderboardList(RankTab::Local) {}
};
class InfiniteListPopulatorFacebook : public LeaderboardList {
 public:
  InfiniteListPopulatorFacebook() : LeaderboardList(RankTab::Facebook) {}
};

// The place in a list: the first three have a frame and a light in place of the number.
void ShowPlace(int32_t place, Label& number, UISprite& frame, UISprite& light);

// A player on a leaderboard. The right half of the row depends on the board.
class InfiniteItemBehavior : public RowOf<Mp::Pvp::Player> {
 public:
  void SetData(const Mp::Pvp::Player& player) override;

 private:
  void ShowSeason(const Mp::Pvp::Player& player);

  Ref<Label> lNumber;
  Ref<UISprite> sBigFrame, light;           // the mark of the first three, and the light on their rows
  Ref<SceneObject> item, itemPVP, item2v2;  // of the campaign, of matches and the tournament, of two against two
  Ref<Label> lSeasonScore, lWinrate2v2, lMedalRank2v2;
  Ref<UISprite> sMedalRank2v2;

  FIELDS(lNumber, sBigFrame, light, item, itemPVP, item2v2, lSeasonScore, lWinrate2v2, lMedalRank2v2, sMedalRank2v2)
};
using InfiniteItemBehaviorLocal = InfiniteItemBehavior;
using InfiniteItemBehaviorFacebook = InfiniteItemBehavior;

#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/popup_manager.h"
#include "game/social/leaderboard_lists.h"
#include "game/social/popup_leaderboard.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/scripted_server.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

// A server whose boards hold players that are named after their board.
class LeaderboardTest : public OnlinePlay {
 protected:
  LeaderboardTest() {
    server.On("leaderboard", [this](const Json& request) { waiting.push_back(int32_t(request["type"].Int())); });
  }
  void Answer(int32_t type) {
    Mp::Pvp::Leaderboard board{.type = type};
    for (int32_t i = 1; i <= 30; ++i)
      board.topRanking.push_back({.code = std::to_string(i),
                                  .name = "board " + std::to_string(type) + " no " + std::to_string(i),
                                  .ranking = i});
    server.Push(SCLeaderboard{.leaderboard = board});
  }
  void AnswerAll() {
    for (int32_t type : std::exchange(waiting, {})) Answer(type);
  }

  PopupManager& run() { return *PopupManager::Instance(); }
  Ref<SceneObject> popup() { return run().FindPopup("ranking"); }
  bool Loads() { return popup()->FindBelow("loading")->activeInTree(); }
  std::string Title() { return popup()->FindPart<Label>("lTitle")->text(); }
  // The board whose players show; -1 for none.
  int32_t Shown() {
    int32_t shown = -1;
    for (Ref<InfiniteItemBehavior>& row : popup()->GetAll<InfiniteItemBehavior>()) {
      int32_t type = -1;
      std::sscanf(row->Get<PlayerCard>()->lName->text().c_str(), "BOARD %d", &type);
      EXPECT_TRUE(shown == -1 || shown == type) << "two boards at once";
      shown = type;
    }
    return shown;
  }

  std::vector<int32_t> waiting;  // the boards that were asked for
};

TEST_F(LeaderboardTest, EachOfTheTwelveBoardsShowsItsOwnPlayers) {
  Open("Popups");
  GoOnline();
  const struct {
    std::function<void()> open;
    int32_t first;  // the type of its world tab
    const char* title;
  } boards[] = {{[this] { run().ShowRanking(); }, 3, "Ranking"},
                {[this] { run().ShowRankingPVP(); }, 0, "PVP Ranking"},
                {[this] { run().ShowRanking(true); }, 6, "PVP Ranking"},
                {[this] { run().ShowRanking(false, true); }, 9, "Ranking"}};
  for (const auto& board : boards) {
    SCOPED_TRACE(board.first);
    board.open();
    EXPECT_EQ(Title(), board.title);
    hand.Wait(0.1);
    EXPECT_EQ(waiting, std::vector<int32_t>{board.first + 1}) << "it begins with the local tab";
    EXPECT_TRUE(Loads());
    EXPECT_EQ(Shown(), -1);
    AnswerAll();
    hand.Wait(0.5);
    EXPECT_FALSE(Loads());
    EXPECT_EQ(Shown(), board.first + 1);
    for (auto [button, tab] : {std::pair("sBtnWorld", 0), {"sBtnFacebook", 2}}) {
      hand.Tap(button);
      hand.Wait(0.1);
      AnswerAll();
      hand.Wait(0.5);
      EXPECT_EQ(Shown(), board.first + tab);
    }
    run().HideRankingPopup();
  }
}

TEST_F(LeaderboardTest, LateAnswersNeverShowUnderAnotherTitle) {
  Open("Popups");
  GoOnline();
  run().ShowRanking();
  hand.Wait(0.2);
  hand.Tap("sBtnWorld");
  hand.Tap("sBtnLocal");
  run().HideRankingPopup();
  run().ShowRankingPVP();
  hand.Wait(0.2);
  hand.Tap("sBtnWorld");
  hand.Wait(0.1);
  EXPECT_EQ(waiting.size(), 5u);
  for (int32_t type : {3, 4, 1}) {
    Answer(type);
    hand.Wait(0.3);
    EXPECT_EQ(Shown(), -1);
    EXPECT_TRUE(Loads());
  }
  Answer(0);
  hand.Wait(0.3);
  EXPECT_EQ(Shown(), 0);
  EXPECT_FALSE(Loads());

  // What came late is kept for its own board. The tournament has never been answered, so its clock doesn't matter.
  waiting.clear();
  hand.Tap("sBtnLocal");
  hand.Wait(0.3);
  EXPECT_EQ(Shown(), 1);
  run().ShowRanking();  // a notice can do so over the open popup
  hand.Wait(0.3);
  EXPECT_EQ(Shown(), 4);
  EXPECT_EQ(Title(), "Ranking");
  EXPECT_TRUE(waiting.empty());
  run().ShowRanking(true);
  hand.Wait(0.1);
  EXPECT_EQ(waiting, std::vector<int32_t>{7});

  // A match can begin while the tournament's board is open.
  Open("Popups");
  run().ShowRankingPVP();
  hand.Wait(0.1);
  EXPECT_EQ(waiting.back(), 1);
}

TEST_F(LeaderboardTest, AsksAgainAfterTenSecondsOrANewRecord) {
  Open("Popups");
  GoOnline();
  auto asksWhenOpened = [&] {
    run().HideRankingPopup();
    run().ShowRanking();
    bool loads = Loads();
    hand.Wait(0.1);
    EXPECT_EQ(loads, !waiting.empty());
    bool asked = !waiting.empty();
    AnswerAll();
    hand.Wait(0.3);
    EXPECT_EQ(Shown(), 4);
    return asked;
  };
  EXPECT_TRUE(asksWhenOpened());
  EXPECT_FALSE(asksWhenOpened());
  Messages::Send(EventName::ChangeProperties::UpdatePlayerInfo);
  EXPECT_TRUE(asksWhenOpened());
  hand.Wait(9);
  EXPECT_FALSE(asksWhenOpened());
  hand.Wait(1);
  EXPECT_TRUE(asksWhenOpened());
}

TEST_F(LeaderboardTest, ALostLineEndsTheLoadingMarkAndTheBoardLoadsAfterwards) {
  Open("Popups");
  GoOnline();
  run().ShowRanking();
  hand.Wait(0.5);
  EXPECT_TRUE(Loads());
  server.isDown = true;
  server.Drop();
  hand.Wait(0.5);
  EXPECT_FALSE(Loads());
  server.isDown = false;
  waiting.clear();
  ASSERT_TRUE(hand.WaitUntil([&] { return !waiting.empty(); }, 20));
  AnswerAll();
  hand.Wait(0.5);
  EXPECT_EQ(Shown(), 4);
  EXPECT_FALSE(Loads());

  // A refusal ends it too, and what is known stays.
  Messages::Send(EventName::ChangeProperties::UpdatePlayerInfo);
  server.Answer("leaderboard", R"({"status": 1, "message": "Closed"})");
  run().HideRankingPopup();
  run().ShowRanking();
  hand.Wait(0.5);
  EXPECT_FALSE(Loads());
  EXPECT_EQ(Shown(), 4);
}

// From the home screen, with a finger alone, against the players of the stand-in server.
class BoardsByTaps : public Play {
 protected:
  BoardsByTaps() {
    Calendar::Set(DateTime(2031, 5, 17, 12));
    CacheGame::SetMaxLevel("Normal", 26);
    CacheGame::SetTotalCoinJorVO(5000);
    Restart();
    hand.Wait(1);
    PreparedSave::SkipCalendars();
    Open("Empty");
    Open("Home");
    hand.Wait(0.7);
  }
  void Press(std::initializer_list<const char*> targets) {
    for (const char* target : targets) {
      hand.Tap(target);
      hand.Wait(1);
    }
  }
  static size_t Rows() { return PopupLeaderboard::Instance()->object().GetAll<InfiniteItemBehavior>().size(); }
  void LookAtAllTabs(const std::string& title) {
    SCOPED_TRACE(title);
    EXPECT_EQ(PopupLeaderboard::Instance()->object().FindPart<Label>("lTitle")->text(), title);
    EXPECT_GT(Rows(), 10u);
    Press({"sBtnWorld"});
    EXPECT_GT(Rows(), 10u);
    Press({"sBtnFacebook"});
    EXPECT_EQ(Rows(), 1u) << "the player, who has no friends there";
    Press({"ranking/close"});
  }

  StandIn server;
};

TEST_F(BoardsByTaps, AllTwelveAreReached) {
  Press({"rankingButton", "inputName"});
  hand.Type("Nova");
  Press({"buttonGo"});
  LookAtAllTabs("Ranking");
  Press({"btnExtraEvent", "B_2vs2", "pvp_2v2/ranking"});
  LookAtAllTabs("Ranking");
  Press({"pvp_2v2/back", "B_Tournament", "tournament/ranking"});
  LookAtAllTabs("PVP Ranking");
  Press({"tournament/back"});
  hand.Drag("360,400", "360,800");  // the duel's card is the last one
  hand.Wait(0.5);
  Press({"B_PvP"});
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 3));
  hand.Wait(0.5);
  Press({"ranking"});
  LookAtAllTabs("PVP Ranking");
}

TEST_F(LeaderboardTest, ATapOpensThePlayersProfile) {
  Open("Popups");
  GoOnline();
  run().ShowRanking();
  hand.Wait(0.1);
  AnswerAll();
  hand.Wait(2);
  std::string shown;
  Messages::Listen(EventName::LoadProfile::LoadProfile, popup(),
                   [&](const Mp::Pvp::Player& player) { shown = player.name; });
  hand.Tap("item2");
  EXPECT_EQ(shown, "board 4 no 3");
}

}  // namespace

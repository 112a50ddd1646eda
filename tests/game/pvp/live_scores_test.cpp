// The live scores: what a row shows of each kind of room, with a scripted server, and the lists of the stand-in.

#include "game/pvp/live_scores.h"

#include "engine/device/log.h"
#include "engine/object/messages.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/tournament_messages.h"
#include "tests/game/home/home_play.h"
#include "tests/other_player.h"
#include "tools/stand_in.h"

namespace {

// What a row says: "02:05 3:1 363:303 win1", that is the time, the scores, the widths of the bar's halves and the
// marks.
std::string Says(const std::string& name) {
  // Gives "nothing" for a row that doesn't exist, so a test can also ask for a missing one.
  Ref<SceneObject> row = Scenes::Find(name);
  if (!row) return "nothing";
  const LiveMatchView& view = *row->GetInChildren<LiveMatchView>();
  auto text = [&](const char* label) { return view.object().FindPart<Label>(label)->text(); };
  auto width = [&](const char* bar) {
    // The cast drops fractions, so the tests compare whole widths.
    return std::to_string(int(view.object().FindBelow("healthBar")->FindPart<UISprite>(bar)->width()));
  };
  std::string says = text("lTimeRemaining") + ' ' + text("lScoreP1") + ':' + text("lScoreP2") + ' ' + width("left") +
                     ':' + width("right");
  // Each mark that is on is added, so a row with two of them fails the comparison.
  for (auto [mark, word] : {std::pair("gWinP1", " win1"), {"gWinP2", " win2"}, {"gDraw", " draw"}})
    if (view.object().FindBelow(mark)->active()) says += word;
  // Counts each pilot, whether gone or not, so "quit1" means the first seat and not the first to
  // leave.
  int place = 0;
  for (Ref<LivePilot>& pilot : view.object().GetAll<LivePilot>(true))
    if (++place; pilot->object().FindBelow("gQuit")->activeInTree()) says += " quit" + std::to_string(place);
  return says;
}

class LiveScoresTest : public HomePlay {
 protected:
  // Rooms is a piece of JSON with its key, as duels come under "rooms" and teams under
  // "roomDatas". The answer is set before the popup opens and asks for it.
  void Watch(int32_t kind, const std::string& rooms) {
    server.Answer("live_score_join", R"({"type": )" + std::to_string(kind) + ", " + rooms + '}');
    run().HideLiveScorePopup();
    // Has to follow the hiding, which sets LoadLiveScore back to 0.
    CachePvp::LoadLiveScore = kind;
    run().ShowLiveScorePopup();
    hand.Wait(0.3);
  }
  void Push(const std::string& fields) {
    server.Push("live_score", fields);
    hand.Wait(0.1);
  }
  static bool Loads() { return Shows("fxLoading"); }
  static std::string Count() { return Scenes::Find("lTotalMatch")->Get<Label>()->text(); }
};

TEST_F(LiveScoresTest, ADuelsRowFollowsItsRoom) {
  Open("Popups");
  GoOnline();
  // The expected widths fit 303 for the side behind and 303 + 120 * difference / sum for the
  // leader: 3:1 gives 303 + 120 * 2 / 4 = 363, and 5:0 gives 423. Equal scores give 296 on both
  // sides. A bonus counts, so 1 + 8 shows as 9. While the room's state is 1, a result or a player
  // who has left shows no mark yet, as the last case proves.
  const struct {
    const char *time, *left, *right;  // of the pushed room
    const char* says;
  } cases[] = {{R"("state": 1, "timeRemaining": 3600)", R"("score": 5)", R"("score": 0)", "60:00 5:0 423:303"},
               {R"("state": 1, "timeRemaining": -3)", R"("score": 0)", R"("score": 0)", "00:00 0:0 296:296"},
               {R"("state": 2)", R"("score": 3, "result": 1)", R"("score": 1, "result": -1)", "End 3:1 363:303 win1"},
               {R"("state": 2)", R"("score": 3, "result": -1, "state": 2)",
                R"("score": 1, "scoreBonus": 8, "result": 1)", "End 3:9 303:363 win2 quit1"},
               {R"("state": 2)", R"("score": 4)", R"("score": 4)", "End 4:4 296:296 draw"},
               {R"("state": 1, "timeRemaining": 9)", R"("score": 4, "state": 2, "result": -1)",
                R"("score": 4, "result": 1)", "00:09 4:4 296:296"}};
  // The third player, with 90 points, must not appear in a row for two, and room b has no players
  // at all.
  Watch(0, R"("rooms": [{"roomId": "a", "state": 1, "timeRemaining": 125, "playerResults": [
      {"code": "7", "name": "Ace", "score": 3, "scoreBonus": 2, "listRankPlane": [1, 2], "selectedShip": 2},
      {"code": "8", "score": 1, "spaceship": 3}, {"code": "9", "score": 90}]}, {"roomId": "b"}])");
  EXPECT_EQ(Says("item0"), "02:05 3:1 363:303") << "the first scores are without their bonus";
  EXPECT_EQ(Says("item1"), "00:00 0:0 296:296");
  EXPECT_EQ(Count(), "Live matches: 2");
  auto ships = Scenes::Find("item0")->GetAll<LivePilot>();
  ASSERT_EQ(ships.size(), 2u);
  EXPECT_EQ(ships[0]->object().FindPart<UISprite>("sShip")->spriteName(), "aircraft2_e2_idle_0");
  EXPECT_TRUE(Scenes::Find("item1")->GetAll<LivePilot>().empty()) << "its seats are empty";
  for (const auto& each : cases) {
    // The players come in the opposite order and with a stranger, so the row has to match them by
    // code and not by place.
    Push(std::string(R"({"room": {"roomId": "a", )") + each.time + R"(, "playerResults": [{"code": "8", )" +
         each.right + R"(}, {"code": "7", )" + each.left + R"(}, {"code": "5", "score": 70}]}})");
    EXPECT_EQ(Says("item0"), each.says);
  }
  // None of these three may change anything: the first has the form of a team room, the second
  // names a room that isn't in the list, and the third has a status other than 0.
  Push(R"({"roomData": {"id": "a", "state": 3}})");
  Push(R"({"room": {"roomId": "c", "playerResults": [{"code": "7", "score": 66}]}})");
  Push(R"({"status": 1, "room": {"roomId": "a", "state": 2}})");
  EXPECT_EQ(Says("item0"), cases[5].says);
  EXPECT_EQ(Count(), "Live matches: 2");
}

TEST_F(LiveScoresTest, ARowOfTwoTeamsFollowsItsRoom) {
  Open("Popups");
  GoOnline();
  // Only the first of these three has a player. The empty member and the one with nothing but a
  // state get no pilot, so the row has three pilots with the two of the other team.
  const std::string members = R"("members": [{"state": 4, "player": {"code": "7", "data": "?"}}, {}, {"state": 4}])";
  const std::string others = R"("members": [{"player": {"code": "8"}}, {"player": {"code": "9", "name": "Kim"}}])";
  auto room = [&](const char* state, const char* one, const char* two) {
    return std::string(R"({"id": "a", )") + state + R"(, "teams": [{)" + members + one + "}, {" + others + two + "}]}";
  };
  Watch(2, R"("roomDatas": [)" + room(R"("state": 2, "remainTime": 61)", R"(, "score": 3)", R"(, "score": 1)") + "]");
  // 61 seconds are 01:01. For teams, state 2 is a running match and 3 an ended one, whereas a duel
  // ends with 2. A member's state 4 shows as having quit, even during the match.
  EXPECT_EQ(Says("item0"), "01:01 3:1 374:303 quit1");
  EXPECT_EQ(Scenes::Find("item0")->GetAll<LivePilot>().size(), 3u);
  // Both teams claim the win, and only the first gets the mark.
  Push(R"({"roomData": )" + room(R"("state": 3)", R"(, "score": 3, "result": 1)", R"(, "score": 3, "result": 1)") +
       "}");
  EXPECT_EQ(Says("item0"), "End 3:3 296:296 win1 quit1");
  // Without scores and results the row falls back to 0:0 and a draw.
  Push(R"({"roomData": )" + room(R"("state": 3)", "", "") + "}");
  EXPECT_EQ(Says("item0"), "End 0:0 296:296 draw quit1");
  // Clears earlier requests, so the first one found below comes from the tap.
  server.Take("player_info");
  hand.Tap("p2Team2");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("player_info").at(0)["code"], Json("9"));
}

TEST_F(LiveScoresTest, AWaitAlwaysEnds) {
  Open("Popups");
  GoOnline();
  server.Answer("live_score_join", R"({"status": 1, "message": "Closed"})");
  run().ShowLiveScorePopup();
  hand.Wait(0.3);
  EXPECT_EQ(Toast(), "Closed");
  EXPECT_FALSE(Loads());
  server.Take("live_score_join");
  // From here on the server leaves the request without an answer, which keeps the popup loading.
  server.Ignore("live_score_join");
  Press("refresh");
  // A second press during the wait must not send a second request.
  Press("refresh");
  EXPECT_TRUE(Loads());
  EXPECT_EQ(server.Take("live_score_join").size(), 1u);
  // The line breaks and can't come back yet, so the wait has to end without any answer.
  server.isDown = true;
  server.Drop();
  hand.Wait(2);
  EXPECT_FALSE(Loads());
  Press("refresh");
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  server.isDown = false;
  server.Answer("live_score_join", R"({"rooms": [{"roomId": "a"}]})");
  ASSERT_TRUE(hand.WaitUntil([] { return Count() == "Live matches: 1"; }, 30)) << "it asks again after the log-in";

  // It asks again two minutes after each list. One that comes unasked changes the rows that it still has.
  server.Take("live_score_join");
  // Rooms b and c are new and get no row, while room a takes the new time.
  server.Push("live_score_join",
              R"({"rooms": [{"roomId": "a", "timeRemaining": 5}, {"roomId": "b"}, {"roomId": "c"}]})");
  // 115 and then 6 seconds lie on either side of the two minutes, so the request may come neither
  // too early nor too late.
  hand.Wait(115);
  // Still 00:05 after 115 seconds: the row shows the last time sent and doesn't count down by
  // itself.
  EXPECT_EQ(Says("item0"), "00:05 0:0 296:296");
  EXPECT_EQ(Says("item1"), "nothing");
  EXPECT_TRUE(server.Take("live_score_join").empty());
  hand.Wait(6);
  EXPECT_EQ(server.Take("live_score_join").size(), 1u);
}

// ---- against the stand-in

class WatchedMatches : public Play {
 protected:
  WatchedMatches() {
    Log::SetOutput(false);
    // A fixed moment makes the run independent of the real date.
    Calendar::Set(DateTime(2031, 5, 17, 12));
    Restart();
    hand.Wait(1);
    CachePvp::Name("Nova");
    Open("Popups");
  }
  void Watch(int32_t kind) {
    CachePvp::LoadLiveScore = kind;
    PopupManager::Instance()->ShowLiveScorePopup();
    hand.Wait(1);
  }
  // May be used only while the popup is there, as the result is dereferenced unchecked.
  static InfiniteListPopupLiveScore& list() { return *Scenes::FindFirst<InfiniteListPopupLiveScore>(); }

  // As a member it is built before the constructor's body runs, so it is there when the game
  // restarts.
  StandIn server;
};

TEST_F(WatchedMatches, OfEachKindMoveAndEnd) {
  for (int32_t kind : {0, 1, 2}) {
    SCOPED_TRACE(kind);
    Watch(kind);
    ASSERT_GE(list().originalData.size(), 12u);
    // A copy, because the list changes while the test waits.
    const std::vector<LiveMatch> before = list().originalData;
    hand.Wait(10);
    int moved = 0;
    for (size_t i = 0; i < before.size(); ++i)
      moved += list().originalData[i].sides[0].score > before[i].sides[0].score;
    // Only the first side's score is compared, and matches may be over, so just some of the rows
    // have to move.
    EXPECT_GT(moved, 4);
    hand.Wait(50);
    for (const LiveMatch& match : list().originalData) {
      if (!match.isOver) continue;
      const int marks = match.isDraw + match.sides[0].hasWon + match.sides[1].hasWon;
      // An ended match is either a draw or won by exactly one side.
      EXPECT_EQ(marks, 1) << match.id;
    }
    EXPECT_GT(std::ranges::count(list().originalData, true, &LiveMatch::isOver), 2);
    hand.Tap(kind == 2 ? "item0/p1Team1" : "item0/p1");
    hand.Wait(0.6);
    EXPECT_TRUE(PopupManager::Instance()->IsProfilePopupActive());
    PopupManager::Instance()->HideProfilePopup();
    PopupManager::Instance()->HideLiveScorePopup();
    // Hiding the popup goes back to the first kind, which is why Watch sets the kind each time.
    EXPECT_EQ(CachePvp::LoadLiveScore, 0);
    hand.Wait(1.5);
  }
}

TEST_F(WatchedMatches, ShowTheTrueScoreOfAMatchBetweenPlayers) {
  OtherPlayer one, two;
  // Both ask for the same stake and type, so the server can pair them with each other.
  for (OtherPlayer* player : {&one, &two}) player->Ask("find_opponent", R"({"goldBet": 0, "type": 0})");
  for (OtherPlayer* player : {&one, &two}) player->Ask("player_ready");
  Watch(0);
  // The match of these two comes first, before the twelve others.
  ASSERT_EQ(list().originalData.size(), 13u);
  one.Tell("score", R"({"score": 70, "scoreBonus": 5, "datas": "3"})");
  hand.Wait(1.5);
  // A reference, so the checks after the later waits see the updated row.
  const LiveMatch& match = list().originalData[0];
  // Which of the two sits on which side isn't fixed, so it is looked up by code.
  const size_t side = match.sides[0].pilots[0].player.code == one.code ? 0 : 1;
  // 70 points and a bonus of 5.
  EXPECT_EQ(match.sides[side].score, 75);
  two.Tell("player_out");
  hand.Wait(1.5);
  EXPECT_TRUE(match.sides[side].hasWon);
  EXPECT_TRUE(match.sides[1 - side].pilots[0].hasLeft);

  int pushes = 0;
  Messages::Listen(EventName::LiveScore::LoadedRoomInfo, PopupManager::Instance(),
                   [&](const SCLiveScore&) { ++pushes; });
  hand.Wait(1.5);
  EXPECT_GE(pushes, 12);
  PopupManager::Instance()->HideLiveScorePopup();
  // Lets messages that are already on their way arrive before the count begins.
  hand.Wait(0.5);
  pushes = 0;
  hand.Wait(3);
  EXPECT_EQ(pushes, 0);
}

}  // namespace

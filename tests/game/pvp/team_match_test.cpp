// Matches of two against two with a scripted server: the lobby, what each ending does to the gold, broken rooms, lives
// and skills of the others, the result and the rematch.

#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "game/locale/script_localization.h"
#include "game/net/connect_manager.h"
#include "game/net/coop_messages.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/pvp/info_bar.h"
#include "game/pvp/invitation.h"
#include "game/pvp/win_lose_2v2.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/datagrams.h"

namespace {

constexpr int32_t kGold = 1000, kStake = 300, kMe = 100001, kMate = 7, kRival = 8;

class TeamMatchTest : public HomePlay {
 protected:
  using Room = CoopPvPRoomData;

  TeamMatchTest() {
    CacheGame::SetTotalCoinJorVO(kGold);
    CachePvp::Name("Nova");
  }

  static bool IsIn(const std::string& scene) { return Scenes::ActiveName() == scene; }
  bool Reach(const std::string& scene, double seconds = 6) {
    return hand.WaitUntil([&] { return IsIn(scene); }, seconds);
  }
  static CoopPvPPlayerData Member(int32_t code, int32_t score = 0) {
    CoopPvPPlayerData member{.score = score, .goldBet = kStake};
    member.player = Mp::Pvp::Player{.code = std::to_string(code), .name = "P" + std::to_string(code)};
    member.player->pvP2vs2SeasonData = PvP2vs2SeasonData{.score = 40};
    return member;
  }
  static Room RoomIn(int32_t state, int32_t result = 0) {
    Room room{.id = "r", .state = state, .playTime = 120};
    room.teams = {{.index = 0, .members = {Member(kRival, 900), Member(9, 100)}, .score = 1000, .result = -result},
                  {.index = 1, .members = {Member(kMate, 500), Member(kMe, 500)}, .score = 1000, .result = result}};
    room.waveCacheData = R"({"miniDatas": [{"difficulty": 1, "index": 0}]})";
    return room;
  }
  void Push(const Room& room) {
    SCCoopPvPRoomInfo message;
    message.timeServer = Calendar::Utc().Since1970();
    message.data = room;
    server.Push(message);
    hand.Wait(0.1);
  }

  // The stages of a match. Each begins where the one before ends.
  void Search() {
    GoOnline();
    Open("Home");
    hand.Wait(0.7);
    run().ShowPVP2V2Popup();
    hand.Wait(0.5);
    VuroCacheGame::SetBettingAmountPvP2v2(kStake);
    hand.Tap("start");
    hand.Wait(0.1);
    server.Push(SCCoopPvPMatching{});
    ASSERT_TRUE(Reach("PVPMain"));
    hand.Wait(0.5);
  }
  void Fill() {
    for (int i = 0; i < 2; ++i) Push(RoomIn(Room::WAIT_FOR_READY));
  }
  void Load() {
    ASSERT_TRUE(Reach("PVP2v2"));
    ASSERT_TRUE(hand.WaitUntil([&] { return !server.Take("coop_pvp_player_ready").empty(); }, 5));
  }
  void Begin() {
    for (int i = 0; i < 2; ++i) Push(RoomIn(Room::START));  // it acts once
  }
  void PlayUpTo(int stages) {
    void (TeamMatchTest::*all[])() = {&TeamMatchTest::Search, &TeamMatchTest::Fill, &TeamMatchTest::Load,
                                      &TeamMatchTest::Begin};
    for (int i = 0; i < stages; ++i) (this->*all[i])();
  }
  void StartAnew() {
    Restart(Quit, "Empty");
    CacheGame::SetTotalCoinJorVO(kGold);
  }
  void Receive(std::initializer_list<int32_t> numbers) {
    server.PushDatagram(Datagram(numbers));
    hand.Wait(0.05);
  }
  static InGamePlayerInfoBar& Bar(const char* name) {
    return *Scenes::Find("match")->FindPart<InGamePlayerInfoBar>(name);
  }
  static int Lives(const char* name) {
    int lives = 0;
    for (const char* icon : {"life1", "life2", "life3"}) lives += Bar(name).object().FindBelow(icon)->active();
    return lives;
  }
};

TEST_F(TeamMatchTest, EachEndingMovesTheGoldOnce) {
  const struct {
    const char* name;
    int stages;
    std::function<void()> end;
    int32_t gold;
    const char* scene;
  } cases[] = {
      {"win", 4, [&] { Push(RoomIn(Room::END, 1)), Push(RoomIn(Room::END, 1)); }, kGold + kStake, "PVPEndGame"},
      {"draw", 4, [&] { Push(RoomIn(Room::END, 0)); }, kGold, "PVPEndGame"},
      {"loss", 4, [&] { Push(RoomIn(Room::END, -1)); }, kGold - kStake, "PVPEndGame"},
      {"a win after most of the stake was spent while a friend was thinking", 3,
       [&] {
         CacheGame::SetTotalCoinJorVO(100);
         Begin();
         EXPECT_EQ(CachePvp::GetGold(), 0);
         Push(RoomIn(Room::END, 1));
       },
       200, "PVPEndGame"},
      {"giving up", 4,
       [&] {
         hand.Tap("objectButtonPause");
         hand.Wait(0.5);
         hand.Tap("buttonLeave");
         hand.Wait(0.1);
         EXPECT_EQ(server.Take("coop_pvp_player_out").size(), 1u);
         Push(RoomIn(Room::END, 1));  // too late
       },
       kGold - kStake, "Home"},
      {"the ruling comes after the player has gone on", 4,
       [&] {
         hand.Wait(126);
         EXPECT_TRUE(IsIn("Home"));
         Push(RoomIn(Room::END, 1));
       },
       kGold + kStake, "Home"},
      {"the same, and it comes with the next connection, since nobody has noticed the dead line", 4,
       [&] {
         hand.Wait(126);
         server.Drop();
         Push(RoomIn(Room::END, 1));
         hand.Wait(3);
       },
       kGold + kStake, "Home"},
      {"the same after a search that the player has left", 4,
       [&] {
         hand.Wait(126);
         hand.Tap("start");
         server.Push(SCCoopPvPMatching{});
         EXPECT_TRUE(Reach("PVPMain"));
         Push({.id = "next", .state = Room::WAIT_FOR_MATCHING});
         hand.Back();
         Push(RoomIn(Room::END, 1));
         ChallengePlayer("7");
         Room left = RoomIn(Room::WAIT_FOR_READY);  // sent before the server knew
         left.id = "next";
         Push(left);
         EXPECT_FALSE(Reach("PVP2v2"));
       },
       kGold + kStake, "Home"},
      {"the line is lost", 4, [&] { server.Drop(); }, kGold - kStake, "Home"},
      {"the room is destroyed", 4, [&] { Push(RoomIn(Room::DESTROY)); }, kGold - kStake, "Home"},
      {"destroyed before the start", 3, [&] { Push(RoomIn(Room::DESTROY)); }, kGold, "Home"},
      {"the search is left", 1,
       [&] {
         hand.Back();
         hand.Wait(0.1);
         EXPECT_EQ(server.Take("coop_pvp_stop_matching").size(), 1u);
       },
       kGold, "Home"},
      {"a room without the player", 1,
       [&] {
         Room room = RoomIn(Room::WAIT_FOR_READY);
         room.teams[1].members[1] = Member(12);
         Push(room);
       },
       kGold, "Home"},
      {"one team", 1,
       [&] {
         Room room = RoomIn(Room::WAIT_FOR_READY);
         room.teams.pop_back();
         Push(room);
       },
       kGold, "Home"},
      {"a code that isn't numeric", 1,
       [&] {
         Room room = RoomIn(Room::WAIT_FOR_READY);
         room.teams[0].members[0].player->code = "x8";
         Push(room);
       },
       kGold, "Home"},
  };
  server.remembers = true;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    StartAnew();
    PlayUpTo(each.stages);
    if (each.stages == 4) hand.Wait(2.5);
    each.end();
    EXPECT_TRUE(Reach(each.scene)) << Scenes::ActiveName();
    hand.Wait(0.5);
    EXPECT_EQ(CachePvp::GetGold(), each.gold);
    EXPECT_EQ(Time::Scale(), 1);
    if (IsIn("Home")) EXPECT_TRUE(run().IsPVP2V2PopupActive());
  }
}

TEST_F(TeamMatchTest, ARoomThatIsFullBeforeTheSearchOpensIsJoined) {
  GoOnline();
  for (bool isAnswerFirst : {true, false}) {
    SCOPED_TRACE(isAnswerFirst);
    StartAnew();
    GoOnline();
    Open("Home");
    if (isAnswerFirst) server.Push(SCCoopPvPMatching{});
    hand.Wait(0.05);
    Push(RoomIn(Room::WAIT_FOR_READY));
    if (!isAnswerFirst) server.Push(SCCoopPvPMatching{});
    EXPECT_TRUE(Reach("PVP2v2"));
  }
}

// The next search can lead back to those who still wait there.
TEST_F(TeamMatchTest, ARoomThatFillsCanBeLeftAndJoinedAgain) {
  const struct {
    const char* name;
    bool isLeft, isLineLost;
  } cases[] = {{"left", true, false}, {"the line is lost", false, true}, {"left on a dead line", true, true}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    StartAnew();
    Search();
    Push({.id = "r", .state = Room::WAIT_FOR_MATCHING});
    if (each.isLeft) hand.Back();
    if (each.isLineLost) server.Drop();
    Push(RoomIn(Room::WAIT_FOR_READY));  // sent before the server knew
    if (!each.isLineLost) server.Push("coop_pvp_stop_matching");
    ASSERT_TRUE(Reach("Home"));
    hand.Wait(6);
    EXPECT_TRUE(IsIn("Home"));
    hand.Tap("start");
    hand.Wait(0.1);
    Push(RoomIn(Room::WAIT_FOR_READY));
    EXPECT_TRUE(Reach("PVP2v2"));
  }
}

TEST_F(TeamMatchTest, LivesScoresAndSkillsOfTheOthersArrive) {
  std::vector<int32_t> skills;
  PlayUpTo(4);
  Messages::Listen(EventName::UDP::ActiveSkill2v2, ConnectManager::Instance(),
                   [&](int32_t kind) { skills.push_back(kind); });
  Receive({CachePvp::SCORE, 0, 70, 300});
  EXPECT_EQ(Scenes::Find("ourScore")->Get<Label>()->text(), "300") << "the own team is the room's second";
  EXPECT_EQ(Scenes::Find("theirScore")->Get<Label>()->text(), "70");
  const struct {
    int32_t code, lives;
    const char* bar;
    int shown;
  } deaths[] = {{kMate, 2, "teammate", 2}, {kMate, 2, "teammate", 2}, {kRival, 0, "opponent1", 0},
                {9, 1, "opponent2", 1},    {9, 2, "opponent2", 1},    {4711, 0, "player", 3},
                {kMate, -5, "teammate", 0}};
  for (const auto& each : deaths) {
    Receive({CachePvp::PLAYER_HP, each.code, each.lives});
    EXPECT_EQ(Lives(each.bar), each.shown) << each.code << " " << each.lives;
  }
  Receive({CachePvp::ACTIVE_SKILL, kMate, 1});
  EXPECT_EQ(skills, std::vector{1});

  SceneObject& ship = AllPlayerManager::Instance()->playerCoop->Aircraft()->object();
  server.Push("coop_pvp_player_died", R"({"code": "7"})");
  hand.Wait(0.1);
  EXPECT_FALSE(ship.active());
  server.Push("coop_pvp_player_out", R"({"player": {"code": "9"}})");
  hand.Wait(0.1);
  EXPECT_TRUE(Bar("opponent2").object().FindBelow("quit")->active());
  hand.Wait(14);
  EXPECT_EQ(Toast(), "") << "a silent relay may only mean that the partner has left";
}

TEST_F(TeamMatchTest, TheResultRanksThePlayersAndOffersARematch) {
  PlayUpTo(4);
  Push(RoomIn(Room::END, 1));
  ASSERT_TRUE(Reach("PVPEndGame"));
  hand.Wait(0.5);
  auto row = [](const char* name) { return Scenes::Find(name); };
  const struct {
    const char *row, *name, *rank;
    float bar;
  } rows[] = {{"row1", "P7", "2v2rank_3", 332},
              {"row2", "P100001", "2v2rank_3", 332},
              {"row3", "P8", "2v2rank_1", 474},
              {"row4", "P9", "2v2rank_4", 190}};
  for (const auto& each : rows) {
    EXPECT_EQ(row(each.row)->FindPart<Label>("lName")->text(), each.name);
    EXPECT_EQ(row(each.row)->FindPart<UISprite>("sRank")->picture().str(), each.rank);
    EXPECT_EQ(row(each.row)->FindPart<UISprite>("sBar")->width(), each.bar);
  }
  EXPECT_EQ(row("row1")->FindPart<Label>("lSeasonScore")->text(), "Season score: 40 [00ff00](+0)[-]    Gold: +300");

  Push({.id = "next", .state = Room::WAIT_FOR_MATCHING});  // a later room changes nothing here
  hand.Tap("buttonRematchActive");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("coop_pvp_rematch").at(0)["type"], Json(1));
  server.Push("coop_pvp_rematch", R"({"code": "7", "type": 1})");
  hand.Wait(0.1);
  EXPECT_EQ(row("row1")->FindPart<Label>("lStatus")->text(), ScriptLocalization::ready());
  server.Push("coop_pvp_rematch", R"({"code": "7", "type": 0})");
  hand.Wait(0.1);
  EXPECT_EQ(row("row1")->FindPart<Label>("lStatus")->text(), ScriptLocalization::quit());
  hand.Tap("buttonRematchDeactive");
  hand.Wait(0.3);
  EXPECT_EQ(Toast(), ScriptLocalization::msg_your_teammate_out());
  hand.Tap("back");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("coop_pvp_rematch").at(0)["type"], Json(0));
  EXPECT_TRUE(Reach("Home"));
}

TEST_F(TeamMatchTest, LateNewsOfTheLastRoomLeavesTheNextOneAlone) {
  PlayUpTo(4);
  Push(RoomIn(Room::END, 1));
  ASSERT_TRUE(Reach("PVPEndGame"));
  server.Push(SCCoopPvPMatching{});  // both partners want a rematch
  ASSERT_TRUE(Reach("PVPMain"));
  hand.Wait(0.5);
  Push(RoomIn(Room::DESTROY));
  Room next = RoomIn(Room::WAIT_FOR_READY);
  next.id = "next";
  std::swap(next.teams[0], next.teams[1]);
  Push(next);
  Push(RoomIn(Room::END, 1));
  EXPECT_EQ(CachePvp::myTeamIndex, 0);
  EXPECT_TRUE(Reach("PVP2v2"));
}

// A friend's challenge can be accepted on the result screen.
TEST_F(TeamMatchTest, ADuelAfterwardsReturnsToTheHub) {
  GoOnline();
  run().goTo2v2 = true;  // the way back to the lobby, until the player is at home
  CachePvp::typePVP = 0;
  Open("PVPMain");
  hand.Wait(0.5);
  EXPECT_TRUE(Shows("fight"));
  EXPECT_TRUE(Shows("lSeasonEnd"));
  EXPECT_NE(Scenes::Find("lSeasonEnd")->Get<Label>()->text(), "");
  EXPECT_TRUE(server.Take("find_opponent").empty());
}

// The fourth match of a day in which the ship never gets ready closes the mode.
TEST_F(TeamMatchTest, FailedStartsCloseTheModeForTheDay) {
  for (int day = 0; day < 2; ++day) {
    for (int failed = 1; failed <= 4; ++failed) {
      StartAnew();
      PlayUpTo(2);
      ASSERT_TRUE(Reach("PVP2v2"));
      AllPlayerManager::LocalPlayer()->object().Destroy();
      hand.Wait(62);
      EXPECT_EQ(CachePvp::numberCantConnect(), failed);
      if (day == 1) break;
    }
    Calendar::Set(DateTime(2027, 3, 2, 12));
  }
  StartAnew();
  PlayUpTo(3);  // one that got ready isn't counted
  hand.Wait(62);
  EXPECT_EQ(CachePvp::numberCantConnect(), 1);
}

TEST_F(TeamMatchTest, TheLobbyChecksTheStakeAndShowsTheSeason) {
  GoOnline();
  Open("Home");
  hand.Wait(0.7);
  VuroCacheGame::SetBettingAmountPvP2v2(250);
  run().ShowPVP2V2Popup();
  hand.Wait(0.5);
  EXPECT_EQ(VuroCacheGame::GetBettingAmountPvP2v2(), 100) << "the least of those on offer";
  EXPECT_EQ(server.Take("scene_loaded").back()["sceneIndex"], Json(5));
  server.Push("coop_pvp_tournament_info",
              R"({"info": {"state": 1, "endTimeRemain": 3725, "chestName": "GOLD", "gold": 5000, "gem": 50}})");
  hand.Wait(0.1);
  EXPECT_EQ(Scenes::Find("lTime")->Get<Label>()->text(), "Ends in [be3439]01:02:05[-]");

  CacheGame::SetTotalCoinJorVO(99);
  Press("start");
  EXPECT_TRUE(server.Take("coop_pvp_matching").empty());
  EXPECT_NE(OpenPopups().find("QUEST_OPEN_IAP"), std::string::npos) << OpenPopups();
  hand.Back();
  hand.Wait(0.5);
  CacheGame::SetTotalCoinJorVO(100);
  server.TakeDatagrams();
  Press("start");
  EXPECT_EQ(server.Take("coop_pvp_matching").at(0)["goldBet"], Json(100));
  EXPECT_EQ(server.TakeDatagrams(), std::vector{Datagram({CachePvp::HANDSHAKE, kMe})});
  server.Push("coop_pvp_matching", R"({"status": 2, "message": "Already"})");
  hand.Wait(0.3);
  EXPECT_EQ(Toast(), "Already");

  server.Push("coop_pvp_tournament_info", R"({"info": {"state": 1, "endTimeRemain": 2}})");
  hand.Wait(0.1);
  server.Take("coop_pvp_tournament_info");
  hand.Wait(6);
  EXPECT_EQ(server.Take("coop_pvp_tournament_info").size(), 1u) << "asks once when the season has ended";
  EXPECT_EQ(Scenes::Find("lTime")->Get<Label>()->text(), "Ends in [be3439]00:00:00[-]");
  server.Push("coop_pvp_tournament_info", R"({"info": {"state": 0}})");
  hand.Wait(0.1);
  EXPECT_EQ(Scenes::Find("lTime")->Get<Label>()->text(), "Opens in [be3439]00:00:00[-]");
}

}  // namespace

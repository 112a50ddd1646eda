// The older client, by the buttons of its screens and over the real wire to its own server.
#include "engine/data/store.h"
#include "engine/device/log.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "engine/ui/text_input.h"
#include "game/samples/older_client/api.h"
#include "tests/scripted_server.h"
#include "tools/stand_in.h"

namespace {

using namespace Zorvik::Multiplayer;

class OlderClient : public Play {
 protected:
  OlderClient() {
    Log::SetOutput(false);
    Calendar::Set(Calendar::Now());  // from now on the calendar, which the server follows, keeps the play's pace
    listener_ = Log::Listen([this](Log::Kind, std::string_view text) { lines_.emplace_back(text); });
  }
  ~OlderClient() override { Log::StopListening(listener_); }

  // Waits for a line of the log that has come since the last one waited for.
  bool Hear(const std::string& text, double atMost = 5) {
    return hand.WaitUntil(
        [&] {
          for (; heard_ < lines_.size(); ++heard_) {
            if (lines_[heard_].find(text) != text.npos) return ++heard_, true;
          }
          return false;
        },
        atMost);
  }
  bool Press(const std::string& button, const std::string& answer, double atMost = 5) {
    heard_ = lines_.size();
    hand.Tap(button);
    return Hear(answer, atMost);
  }
  // The frames that the server has received: each event with its keys.
  static std::string Frames(StandIn& server) {
    std::string frames;
    for (const Json& entry : server.TakeTrace()) {
      if (entry.Items()[0].Text() == "connection") continue;
      frames += (frames.empty() ? "" : " ") + entry.Items()[0].Text() + '(';
      if (entry.Items()[1].IsObject()) {
        for (const Json::Member& member : entry.Items()[1].Members()) frames += member.name + ',';
      }
      if (frames.ends_with(',')) frames.pop_back();
      frames += ')';
    }
    return frames;
  }

  std::vector<std::string> lines_;
  size_t heard_ = 0;

 private:
  int listener_;
};

TEST_F(OlderClient, LogsInFindsAnOpponentAndWins) {
  StandIn server;
  Open("Global");
  ASSERT_TRUE(Hear("OK name:"));
  std::string token = Store::Text("MultiplayerToken"), name = Store::Text("MultiplayerName");
  EXPECT_FALSE(token.empty());
  EXPECT_EQ(name.size(), 6);
  hand.Wait(0.1);
  EXPECT_EQ(Frames(server), "get_token()");

  EXPECT_TRUE(Press("LeaderBoard", "name: Jonna  rank: 10"));
  EXPECT_TRUE(Press("FindOpponent", "WAITING"));
  EXPECT_TRUE(Hear("TIME: 30"));
  EXPECT_TRUE(Press("CancelFindOpponent", "Cancel find opponent success"));
  EXPECT_FALSE(Hear("WaitForReady", 3));
  EXPECT_TRUE(Press("FindOpponent", "SUCCESS"));
  EXPECT_TRUE(Hear("WaitForReady"));
  EXPECT_TRUE(Press("Ready", "Start Game"));
  EXPECT_TRUE(Press("SendScore", "Score: "));
  EXPECT_TRUE(Hear("<==S: Score: 100 -- wave: 1"));
  EXPECT_TRUE(Press("Win", "result=1"));
  EXPECT_TRUE(Hear("End Game"));
  EXPECT_EQ(Frames(server),
            "leaderboard(by) find_opponent(goldBet) cancel_find_opponent() find_opponent(goldBet) "
            "player_ready() score(score,wave) player_win()");

  EXPECT_TRUE(Press("TestAccount", "Status: SUCCESS"));
  EXPECT_TRUE(Hear("FBDataSync success"));
  EXPECT_EQ(Store::Int("MultiplayerUseFB"), 1);
  EXPECT_EQ(Frames(server),
            "facebook_connect(systemToken,facebookToken,facebookId) facebook_data_sync(facebookId,syncType)");

  hand.Tap("Private");
  EXPECT_TRUE(Hear("ValidateToken OK"));
  EXPECT_TRUE(Hear("OK name:"));
  EXPECT_EQ(Store::Text("MultiplayerToken"), token);
  hand.Wait(0.1);
  EXPECT_EQ(Frames(server), "validate_token(token) display_name(name)");
  for (const std::string& line : lines_) EXPECT_EQ(line.find(token), line.npos) << line;
  for (const std::string& line : lines_) EXPECT_EQ(line.find("NotARealToken"), line.npos) << line;
}

TEST_F(OlderClient, PlaysInRoomsByName) {
  StandIn server;
  Open("Private");
  ASSERT_TRUE(Hear("OK name:"));
  EXPECT_TRUE(Press("JoinRoom", "NOT_EXIST_ROOM"));
  EXPECT_TRUE(Press("CreateRoom", "SUCCESS"));
  EXPECT_TRUE(Press("CreateRoom", "JOINED_ROOM"));
  EXPECT_TRUE(Press("LeaveRoom", "LeaveRoom"));

  Scenes::FindFirst<TextInput>()->SetValue("Bot");
  EXPECT_TRUE(Press("CreateRoom", "EXISTED_ROOM"));
  EXPECT_TRUE(Press("JoinRoom", "SUCCESS"));
  EXPECT_TRUE(Hear("WaitForReady"));
  EXPECT_TRUE(Press("Ready", "Start Game"));
  EXPECT_TRUE(Press("Die", "result=-1"));
  EXPECT_TRUE(Hear("End Game"));

  // A bot comes after a while. It dies after 20 s, and the match ends 5 s later.
  EXPECT_TRUE(Press("LeaveRoom", "LeaveRoom"));
  Scenes::FindFirst<TextInput>()->SetValue("Den");
  EXPECT_TRUE(Press("CreateRoom", "SUCCESS"));
  EXPECT_TRUE(Hear("WaitForReady"));
  EXPECT_TRUE(Press("Ready", "Start Game"));
  EXPECT_TRUE(Hear("Opponent player die: Time to end game = 5", 21));
  double died = Time::Real();
  EXPECT_TRUE(Hear("End Game", 6));
  EXPECT_NEAR(Time::Real() - died, 5, 0.1);
}

TEST_F(OlderClient, WorksWithoutAServerAndAfterItReturns) {
  StandIn server;
  server.Kill();
  Open("Global");
  const char* buttons[] = {"LeaderBoard", "TestAccount", "FindOpponent", "CancelFindOpponent",
                           "Ready",       "SendScore",   "Die",          "Win"};
  for (const char* button : buttons) hand.Tap(button);
  EXPECT_TRUE(Hear("Fail", 11));
  EXPECT_NEAR(Time::Now(), 10, 0.2);
  for (const char* button : buttons) hand.Tap(button);
  EXPECT_TRUE(lines_.back().find("Fail") != std::string::npos) << lines_.back();

  server.Start();
  hand.Tap("Private");
  ASSERT_TRUE(Hear("OK name:"));
  hand.Wait(0.3);
  hand.Tap("Global");
  ASSERT_TRUE(Hear("OK name:"));
  EXPECT_TRUE(Press("FindOpponent", "WaitForReady"));
  EXPECT_TRUE(Press("Ready", "Start Game"));
  server.Kill();
  EXPECT_TRUE(Hear("OnServerDisconnect"));
  server.Start();
  EXPECT_TRUE(Hear("OnServerConnect", 12));
  for (const char* button : buttons) hand.Tap(button);
  EXPECT_FALSE(Hear("Start Game", 2)) << "the server doesn't know the session any more";
  hand.Tap("Private");
  EXPECT_TRUE(Hear("ValidateToken OK"));
}

// Tests a reply with each of its keys in turn missing or unfit, however deep it is.
void SpoilEach(Json& part, const std::function<void()>& test) {
  if (part.IsList()) {
    for (Json& item : part.Items()) SpoilEach(item, test);
  }
  if (!part.IsObject()) return;
  const Json sound = part;
  for (size_t i = 0; i < sound.Members().size(); ++i) {
    part.Members().erase(part.Members().begin() + long(i));
    test();
    part = sound;
    SpoilEach(part.Members()[i].value, test);
    if (sound.Members()[i].name == "id" || sound.Members()[i].name == "accountId")
      continue;  // any text or number is one
    for (const char* wrong : {"null", "[1]", "true", "1.5", "99999999999"}) {
      part.Members()[i].value = Json::Parse(wrong);
      test();
    }
    part = sound;
  }
}

// A reply that lacks a key, or has a wrong value there, calls no action. The sound ones call theirs once.
TEST_F(OlderClient, RepliesThatLackSomethingCallNothing) {
  const std::string player = R"({"id": "9", "win": 1, "lose": 2, "exp": 3, "medal": 4})";
  const struct {
    const char* event;
    std::string reply;
  } cases[] = {{"find_opponent", R"({"status": 2, "timeout": 30})"},
               {"create_room", R"({"status": 0})"},
               {"join_room", R"({"status": 0})"},
               {"facebook_connect", R"({"status": 0, "player": )" + player + "}"},
               {"wait_for_ready", R"({"map": 1, "delayTime": 3, "players": [)" + player + "]}"},
               {"start_game", "{}"},
               {"score", R"({"accountId": "9", "score": 5, "wave": 1})"},
               {"player_died", R"({"accountId": "9", "waitingTime": 5})"},
               {"end_game", R"({"infos": [{"accountId": "9", "state": 1, "exp": 1, "result": -1, "medal": 3}]})"},
               {"room_destroy", "{}"},
               {"leaderboard", R"({"leaderboard": {"type": 1, "players": [)" + player + "]}}"}};
  ScriptedServer server;
  server.greeting.clear();
  server.Answer("get_token",
                R"({"status": 0, "token": "t", "player": {"id": "1", "win": 0, "lose": 0, "exp": 0, "medal": 0}})");
  Open("Empty");
  int calls = 0;
  auto count = [&](auto&&...) { ++calls; };
  auto& runner = *Scenes::Find("door")->Add<Clock>();
  bool loggedIn = false;
  API::ConnectToServer([&] { loggedIn = true; }, count, runner, 10);
  ASSERT_TRUE(hand.WaitUntil([&] { return loggedIn; }, 2));
  API::Global::FindOpponent(100, count);
  API::Private::CreateRoom("a", count);
  API::Private::JoinRoom("a", count);
  API::GetFBData("", "", count);
  API::InGame::Ready(count, count, count, count);
  API::LeaderBoard::Get(RankType::country, count);
  API::client->onServerWaitForReady = count;
  API::client->onOpponentScoreChange = count;

  auto push = [&](const char* event, const Json& reply) {
    calls = 0;
    server.Push(event, reply.Dump());
    hand.Wait(0.05);
    return calls;
  };
  for (const auto& [event, text] : cases) {
    const Json reply = Json::Parse(text);
    EXPECT_EQ(push(event, reply), 1) << event;
    EXPECT_EQ(push(event, Json::List{reply}), 0) << event;
    Json spoilt = reply;
    SpoilEach(spoilt, [&] { EXPECT_EQ(push(event, spoilt), 0) << event << spoilt.Dump(); });
  }

  // An action may end the client.
  API::InGame::Ready([] { API::Destroy(); }, count, count, count);
  server.Push("start_game");
  server.Push("room_destroy");
  calls = 0;
  hand.Wait(11);
  EXPECT_EQ(calls, 0);
}

}  // namespace

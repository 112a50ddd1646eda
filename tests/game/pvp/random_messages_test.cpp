// The messages of several rooms arrive in any order, while lines break and come back. Whatever has happened, the player
// finds the way back and can play the next match, and a stake is taken and paid out once for each match.

#include "engine/data/random.h"
#include "game/net/coop_messages.h"
#include "game/net/net_manager.h"
#include "game/popups/ask.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"

namespace {

// Far more than one story can cost: 31 stakes of 300 are 9300, so no search fails for lack of
// gold.
constexpr int32_t kGold = 100'000, kStake = 300;

struct Room {
  std::string id;
  bool isPair = false;
  // Ready sets isAgreed, which allows one stake to be taken. The taking uses it up and sets
  // isStaked, which allows one payout.
  bool isAgreed = false, isStaked = false;  // what may happen to the gold
};

// The order matters: PushPair uses the value as an index into its states, and the random test
// draws from all six.
enum class News { Filling, Ready, Start, Win, Destroyed, Out };

class RandomMessagesTest : public HomePlay {
 protected:
  RandomMessagesTest() { CachePvp::Name("Nova"); }

  static bool IsIn(const std::string& scene) { return Scenes::ActiveName() == scene; }
  static bool IsInMatch() { return IsIn("PVPLevel") || IsIn("PVP2v2"); }

  static CoopPvPPlayerData Member(int32_t code) {
    CoopPvPPlayerData member{.goldBet = kStake};
    member.player = Mp::Pvp::Player{.code = std::to_string(code)};
    return member;
  }
  void PushPair(const std::string& id, News news) {
    using Data = CoopPvPRoomData;
    // In the order of News. Out has no state here, so it has to return before the array is read.
    const int32_t states[] = {Data::WAIT_FOR_MATCHING, Data::WAIT_FOR_READY, Data::START, Data::END, Data::DESTROY};
    if (news == News::Out) return server.Push("coop_pvp_player_out", R"({"player": {"code": "7"}})");
    Data room{.id = id, .state = states[int(news)], .playTime = 20};
    // The player, 100001, is on the winning side in every state, not just at the end; Tell checks
    // that only the win pays.
    room.teams = {{.members = {Member(100001), Member(7)}, .result = 1},
                  {.members = {Member(8), Member(9)}, .result = -1}};
    room.waveCacheData = R"({"miniDatas": [{"difficulty": 1, "index": 0}]})";
    SCCoopPvPRoomInfo message;
    message.data = room;
    server.Push(message);
  }
  void PushDuel(const std::string& id, News news) {
    const std::string room = R"({"roomId": ")" + id + '"';
    switch (news) {
      case News::Filling: return server.Push("find_opponent", R"({"status": 2, "timeout": 30, "bet": 300})");
      // The line break inside the raw string falls between a key and its value, where JSON allows
      // white space. The wave data is itself JSON in a text, hence the escaped quotes.
      case News::Ready:
        return server.Push("wait_for_ready", room + R"(, "map": 1, "playTime": 20, "waveCacheIndex": 0, "waveCacheData":
            "{\"miniDatas\": [{\"difficulty\": 1, \"index\": 0}]}", "players": [{"code": "100001"}, {"code": "7"}]})");
      case News::Start: return server.Push("start_game", room + R"(, "playTime": 20})");
      case News::Win:
        return server.Push("end_game", room + R"(, "infos": [{"code": "100001", "result": 1, "goldBet": 300}]})");
      case News::Destroyed: return server.Push("room_destroy", room + "}");
      case News::Out:
        // The draw also uses the seeded generator, so the same seed gives the same status again.
        return server.Push("player_out", Random::Chance(0.5f) ? R"({"status": 4, "player": {"code": "7"}})"
                                                              : R"({"status": 5, "player": {"code": "7"}})");
    }
  }
  // Sends the news, and checks what it does to the gold.
  void Tell(Room& room, News news, double wait) {
    const int32_t before = CachePvp::GetGold();
    room.isPair ? PushPair(room.id, news) : PushDuel(room.id, news);
    hand.Wait(wait);
    // Set after the wait, so gold that moves on the Ready itself isn't covered by it. A repeated
    // Ready allows a stake again.
    if (news == News::Ready) room.isAgreed = true;
    const int32_t change = CachePvp::GetGold() - before;
    // No change is always accepted, since the player may not be in this room at all.
    if (change == 0) return;
    // A win needs a stake taken before; any other change needs an agreed match. The exchange below
    // clears the flag, so a second change for the same match fails.
    bool& isDue = news == News::Win ? room.isStaked : room.isAgreed;
    EXPECT_TRUE(std::exchange(isDue, false)) << change << " gold once more";
    // With a stake of 300, the start takes 300 and the win pays 600, the stake and as much again.
    // Any other news must leave the gold alone.
    EXPECT_EQ(change, news == News::Start ? -kStake : news == News::Win ? 2 * kStake : 0);
    if (news == News::Start) room.isStaked = true;
  }

  // What a player does who wants to go on.
  void Seek() {
    if (Shows("fight")) {
      // Earlier news may have changed the bet, and Tell counts on exactly 300.
      VuroCacheGame::SetBettingAmountPvP(kStake);
      return hand.Tap("fight");
    }
    // Under a cover or in another scene there is nothing to press, so the step does nothing.
    if (!IsIn("Home") || IsCovered()) return;
    run().ShowPVP2V2Popup();
    hand.Wait(0.5);
    VuroCacheGame::SetBettingAmountPvP2v2(kStake);
    if (Shows("start")) hand.Tap("start");
  }
  // Presses what leads from the present screen to the hub of duels.
  bool ReachHub() {
    // Gives up after 50 rounds of 2 seconds, so a player who is stuck makes the test fail and not
    // hang.
    for (int tries = 0; tries < 50 && !Shows("fight"); ++tries) {
      if (IsIn("Home") && OpenPopups().empty()) {
        Press("btnNormalExtra");
        Press("B_PvP");
      } else {
        // Closes popups or leaves the scene until Home is free, where the buttons lead on.
        hand.Back();
      }
      hand.Wait(2);
    }
    return Shows("fight");
  }
};

// Answers about other searches and invitations than the last one.
constexpr std::pair<const char*, const char*> kLateAnswers[] = {{"coop_pvp_confirm", "{}"},
                                                                {"coop_pvp_notify_confirm", "{}"},
                                                                {"coop_pvp_matching", "{}"},
                                                                {"coop_pvp_stop_matching", "{}"},
                                                                {"find_opponent", R"({"status": 3, "bet": 300})"},
                                                                {"coop_pvp_confirm", R"({"status": 7})"}};

// Some news names no room.
TEST_F(RandomMessagesTest, LateAnswersDoNotDisturbAMatch) {
  for (bool isPair : {false, true}) {
    for (bool isLoaded : {false, true}) {
      SCOPED_TRACE(std::string(isPair ? "pair" : "duel") + (isLoaded ? " in the level" : " in the search"));
      Restart(Quit, "Empty");
      CacheGame::SetTotalCoinJorVO(kGold);
      VuroCacheGame::SetBettingAmountPvP(kStake);
      GoOnline();
      Open("PVPMain");
      // A leftover with the same code as the new opponent, so news about player 7 can't be told
      // apart by the code alone.
      CachePvp::Opponent = Mp::Pvp::Player{.code = "7"};  // of the last duel
      Room room{"r", isPair};
      Tell(room, News::Ready, 1.2);
      if (isLoaded) EXPECT_TRUE(hand.WaitUntil(IsInMatch, 6));
      for (auto [event, json] : kLateAnswers) server.Push(event, json);
      server.Push("pvp_invite_confirm");
      server.Push("room_destroy", R"({"roomId": "old"})");
      for (News news : {News::Out, News::Start, News::Win, News::Destroyed}) {
        // News of the other kind of match, with an empty id, must not touch this one.
        if (!isPair) PushPair("", news);
        if (isPair && news != News::Destroyed) PushDuel("", news);
      }
      hand.Wait(0.1);
      // Before the level is loaded, the found opponent has to stay on screen, with no offer to
      // search again.
      EXPECT_TRUE(isLoaded ? IsInMatch() : Shows("versus") && !Shows("btnRefind"));
      EXPECT_TRUE(hand.WaitUntil(IsInMatch, 3));
      hand.Wait(1);
      Tell(room, News::Start, 0.1);
      EXPECT_EQ(CachePvp::GetGold(), kGold - kStake);
      Tell(room, News::Win, 0.1);
      // From 100000 the start leaves 99700 and the win brings 100300.
      EXPECT_EQ(CachePvp::GetGold(), kGold + kStake);
    }
  }
}

TEST_F(RandomMessagesTest, NeitherStopThePlayerNorMoveGoldTwice) {
  server.Answer("can_play_pvp", R"({"timeEndSession": 100000})");
  server.Answer("coop_pvp_matching");
  for (int seed = 1; seed <= 40; ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    Restart(Quit, "Empty");
    // Seeded after the restart, so the number in the trace is enough to replay a story.
    Random::Seed(unsigned(seed));
    CacheGame::SetTotalCoinJorVO(kGold);
    VuroCacheGame::SetBettingAmountPvP(kStake);
    GoOnline();
    Open(Random::Chance(0.5f) ? "PVPMain" : "Home");
    hand.Wait(0.7);
    Room rooms[] = {{"a"}, {"b", Random::Chance(0.5f)}};
    std::string story;
    for (int step = 0; step < 30; ++step) {
      const double wait = Random::Chance(0.3f) ? 3 : 0.1;
      // Three steps in ten seek a match. The rest is split again: about 6 in 100 steps drop the
      // line, 5 send a late answer, and 59 send news of a room.
      if (Random::Chance(0.3f)) {
        story += " seek";
        Seek();
      } else if (Random::Chance(0.08f)) {
        story += " drop";
        server.Drop();
        hand.Wait(wait);
      } else if (Random::Chance(0.08f)) {
        const auto& [event, json] = kLateAnswers[Random::Below(int(std::size(kLateAnswers)))];
        story += std::string(" ") + event;
        server.Push(event, json);
        hand.Wait(wait);
      } else {
        Room& room = rooms[Random::Below(2)];
        const News news = News(Random::Below(6));
        // Reads like "a2" for the start of duel a, or "b*0" for pair b while it fills.
        story += ' ' + room.id + (room.isPair ? "*" : "") + std::to_string(int(news));
        Tell(room, news, wait);
      }
      // Stops at once, so the story ends with the step that failed.
      if (HasFailure()) break;
    }
    SCOPED_TRACE(story);
    // Leaves time for a running match, of 20 seconds here, to end and for the line to come back.
    ASSERT_TRUE(hand.WaitUntil([] { return !IsInMatch() && NetManager::IsOnline(); }, 90)) << Scenes::ActiveName();
    hand.Wait(2);
    ASSERT_TRUE(ReachHub()) << Scenes::ActiveName() << ' ' << OpenPopups() << (IsCovered() ? " is covered" : "");

    // The story may have won or lost stakes, so the last match is measured from here and not from
    // kGold.
    const int32_t gold = CachePvp::GetGold();
    Seek();
    hand.Wait(0.2);
    // A new room, always a duel, shows that nothing left over from the story blocks the next
    // match.
    Room last{"last"};
    Tell(last, News::Ready, 0.1);
    ASSERT_TRUE(hand.WaitUntil([] { return IsIn("PVPLevel"); }, 6)) << Scenes::ActiveName();
    hand.Wait(1);
    Tell(last, News::Start, 0.1);
    EXPECT_EQ(CachePvp::GetGold(), gold - kStake);
    Tell(last, News::Win, 0.1);
    EXPECT_EQ(CachePvp::GetGold(), gold + kStake);
    EXPECT_TRUE(hand.WaitUntil([] { return IsIn("PVPEndGame"); }, 6));
    // The checks in Tell don't end the test by themselves; this does, before the next seed starts.
    ASSERT_FALSE(HasFailure());
  }
}

}  // namespace

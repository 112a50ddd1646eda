// Invitations of all kinds, from the server's message to the answer; and the pickers that send them.

#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "game/locale/script_localization.h"
#include "game/net/match_messages.h"
#include "game/net/social_messages.h"
#include "game/popups/loading_scene_manager.h"
#include "game/pvp/invite_lists.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"

namespace {

// How an invitation arrives, and what answers it. Those of friends have no button.
struct Arrival {
  // A null withdrawal skips the withdrawal round of the test, and a null button means that the
  // popup opens by itself, so nothing is pressed.
  const char *name, *event, *json, *withdrawal, *button, *answer;
  const char *accepted, *refused;  // the answer's fields, without the waves
  // What typePVP has to be once the server has said yes. Mode 2 also marks the kinds whose
  // withdrawal shows no toast.
  int32_t mode;
};

// Answer goes through the keys in this order, so the expected texts in the table list their fields
// alphabetically. A field that isn't named here never reaches the text.
constexpr const char* kKeys[] = {"code", "confirm", "gold", "goldBet", "roomId", "spaceship", "token", "type"};
// In an answer, confirm 0 accepts and confirm 1 refuses. The tournament is accepted with its own
// ship, 2, but refused with ship 1 like the rest. Tests pick rows by their index, so a new kind
// belongs at the end.
const Arrival kArrivals[] = {
    {"stake", "opponent_finding_notify", R"({"token": "a", "gold": 300, "player": {"code": "7", "name": "Ace"}})",
     R"({"token": "a", "flag": 1})", "duelOffer", "confirm_opponent_finding_notify",
     "confirm 0 gold 300 spaceship 1 token a type 0", "confirm 1 gold 300 spaceship 1 token a type 0", 0},
    {"challenge", "pvp_invite", R"({"status": 3, "player": {"code": "8", "name": "Nova"}})", nullptr, nullptr,
     "pvp_invite_confirm", "code 8 confirm 0 spaceship 1", "code 8 confirm 1 spaceship 1", 0},
    {"tournament", "opponent_finding_notify",
     R"({"token": "t", "type": 1, "gold": 9000, "player": {"code": "9", "name": "Juno"}})",
     R"({"token": "t", "type": 1, "flag": 1})", "tournamentOffer", "confirm_opponent_finding_notify",
     "confirm 0 gold 9000 spaceship 2 token t type 1", "confirm 1 gold 9000 spaceship 1 token t type 1", 1},
    {"room", "coop_pvp_notify", R"({"roomId": "r", "gold": 200, "players": [{}, {}, {}]})",
     R"({"roomId": "r", "flag": 1})", "roomOffer", "coop_pvp_notify_confirm", "confirm 0 gold 200 roomId r spaceship 1",
     "confirm 1 gold 200 roomId r spaceship 1", 2},
    {"teammate", "coop_pvp_invite", R"({"status": 3, "goldBet": 100, "player": {"code": "10", "name": "Cole"}})",
     R"({"status": 9})", nullptr, "coop_pvp_confirm", "code 10 confirm 0 goldBet 100 spaceship 1",
     "code 10 confirm 1 goldBet 100 spaceship 1", 2},
};
// References, not copies: the first test recognises the tournament by its address and the
// challenge by its event pointer.
const Arrival &kStake = kArrivals[0], &kChallenge = kArrivals[1], &kTournament = kArrivals[2], &kRoom = kArrivals[3];

class InvitationTest : public HomePlay {
 protected:
  InvitationTest() {
    // Covers the stakes of 300 and 200, without which those offers would not be shown. The
    // tournament's 9000 is more than this, and its offer is still expected to open.
    CacheGame::SetTotalCoinJorVO(1000);
    // Differs from the ship of the other kinds, so an answer that takes the wrong ship is noticed.
    CacheGame::SetSpaceShipTournament(2);
  }

  void BeAtHome() {
    GoHome();
    GoOnline();
    // None of the kinds has the mode -1, so any change of typePVP can be seen. It is set last,
    // after the scene and the log-in.
    CachePvp::typePVP = -1;
  }
  void Arrive(const Arrival& arrival) {
    server.Push(arrival.event, arrival.json);
    hand.Wait(0.5);
  }
  void ArriveOpen(const Arrival& arrival) {
    Arrive(arrival);
    if (arrival.button) Press(arrival.button);
  }
  // The fields of the only answer.
  std::string Answer(const Arrival& arrival) {
    // All requests taken run into one text: an answer sent twice gives a longer text and fails the
    // comparison, and no answer gives an empty one.
    std::string fields;
    for (const Json& request : server.Take(arrival.answer)) {
      for (const char* key : kKeys) {
        const Json* value = request.Find(key);
        // Text goes in without its quotes, so a token "a" becomes "token a"; other values are
        // written as JSON.
        if (value)
          fields +=
              (fields.empty() ? "" : " ") + std::string(key) + ' ' + (value->IsText() ? value->Text() : value->Dump());
      }
    }
    return fields;
  }
};

// Each kind goes through four rounds: refused with the close button, left with the back key,
// withdrawn by the server, and accepted. Each round needs the one before it to have left no popup
// open.
TEST_F(InvitationTest, EachKindIsAnsweredAsItself) {
  for (const Arrival& each : kArrivals) {
    SCOPED_TRACE(each.name);
    const bool isTournament = &each == &kTournament;
    const std::string popup = isTournament ? "invite_tournament" : "invite";

    Restart(Quit, "Empty");
    BeAtHome();
    ArriveOpen(each);
    EXPECT_EQ(OpenPopups(), popup);
    EXPECT_EQ(CachePvp::typePVP, -1) << "changes when it is accepted";
    Press("close");
    EXPECT_EQ(Answer(each), each.refused);
    EXPECT_EQ(OpenPopups(), "");

    ArriveOpen(each);
    hand.Back();
    hand.Wait(0.5);
    // The back key refuses an invitation, but the tournament's popup ignores it: no answer is sent
    // and the popup stays.
    EXPECT_EQ(Answer(each), isTournament ? "" : each.refused);
    EXPECT_EQ(OpenPopups(), isTournament ? popup : "");
    // Closes the tournament's popup that the back key has left open, as the next round expects a
    // clean screen.
    run().HideInvitePopupTournament();

    if (each.withdrawal) {
      ArriveOpen(each);
      // A withdrawal comes under the same event as the invitation and differs only in its flag or
      // status.
      server.Push(each.event, each.withdrawal);
      hand.Wait(0.3);
      EXPECT_EQ(OpenPopups(), "");
      EXPECT_EQ(Toast(), each.mode == 2 ? "" : ScriptLocalization::have_been_outrun());
      hand.Wait(1.5);
    }

    ArriveOpen(each);
    // Longer than the half minute that an unopened offer lasts.
    hand.Wait(31);
    EXPECT_EQ(OpenPopups(), popup) << "an open one stays";
    server.TakeEvents();
    // An amount that no "gold" in the table has, so it shows whether and when the bet is replaced.
    VuroCacheGame::SetBettingAmountPvP(100);
    Press("accept");
    EXPECT_EQ(Answer(each), each.accepted);
    EXPECT_EQ(CachePvp::typePVP, -1) << "changes with the server's yes";
    EXPECT_EQ(VuroCacheGame::GetBettingAmountPvP(), 100);
    // The server's yes has the name of the player's answer, and an empty object is enough.
    server.Push(each.answer, "{}");
    hand.Wait(0.1);
    EXPECT_EQ(CachePvp::typePVP, each.mode);
    // The challenge has no stake and sets the bet to 0. An invitation with "gold" sets that
    // amount, such as 300 for the stake. The teammate's has "goldBet" instead, and the bet stays
    // at 100.
    EXPECT_EQ(VuroCacheGame::GetBettingAmountPvP(), each.event == kChallenge.event ? 0
                                                    : Json::Parse(each.json).Find("gold")
                                                        ? Json::Parse(each.json)["gold"].Int()
                                                        : 100);
  }
}

TEST_F(InvitationTest, ALaterInvitationDoesNotChangeTheOpenOne) {
  BeAtHome();
  ArriveOpen(kTournament);
  Arrive(kChallenge);  // in front of it
  // Waits behind the open popups as an offer and must not put its token b or its 500 gold into the
  // tournament's answer.
  server.Push("opponent_finding_notify", R"({"token": "b", "gold": 500, "player": {"code": "11"}})");
  Arrive(kRoom);
  server.Push("pvp_invite", R"({"status": 3, "player": {"code": "12"}})");  // one at a time
  server.Push("opponent_finding_notify", R"({"token": "a", "flag": 1})");   // none that is shown
  hand.Wait(0.3);
  // Two popups are open, so the path says whose close button is meant.
  Press("invite/close");
  // The answer has code 8, not the 12 of the challenge that came second.
  EXPECT_EQ(Answer(kChallenge), kChallenge.refused);
  Press("invite_tournament/close");
  EXPECT_EQ(Answer(kTournament), kTournament.refused);

  // A newer offer takes the place of the old one, and its half minute begins anew.
  hand.Wait(31);
  EXPECT_FALSE(Shows("roomOffer"));
  Arrive(kStake);
  hand.Wait(20);
  // Comes about 20 seconds after the first offer. After 20 more the first one's half minute is
  // over, but this one still has some 10 seconds, so the button must be there and lead to token c.
  server.Push("opponent_finding_notify", R"({"token": "c", "gold": 400, "player": {"code": "13"}})");
  hand.Wait(20);
  Press("duelOffer");
  Press("accept");
  EXPECT_EQ(Answer(kStake), "confirm 0 gold 400 spaceship 1 token c type 0");
}

TEST_F(InvitationTest, WhoCannotPayOrFliesIsNotAsked) {
  BeAtHome();
  Arrive(kStake);
  // 250 is less than the stake of 300, so the button goes away at once, with no message from the
  // server.
  CacheGame::SetTotalCoin(250, "", "");
  EXPECT_FALSE(Shows("duelOffer")) << "the gold no longer covers it";
  Arrive(kStake);
  // The room costs 200, which 250 still covers.
  Arrive(kRoom);
  EXPECT_FALSE(Shows("duelOffer"));
  EXPECT_TRUE(Shows("roomOffer"));
  // With enough gold again, only the scene can be what keeps the popups away in the level.
  CacheGame::SetTotalCoinJorVO(1000);
  Open("Level1");
  for (const Arrival& each : kArrivals) Arrive(each);
  EXPECT_EQ(OpenPopups(), "");
  Open("PVPMain");
  hand.Wait(0.5);
  // In the hub of duels the challenge opens by itself. The other two wait for a press on their
  // buttons and don't count as open popups.
  for (const Arrival& each : {kStake, kRoom, kChallenge}) Arrive(each);
  EXPECT_EQ(OpenPopups(), "invite");
}

TEST_F(InvitationTest, AnInvitationEndsWithTheFriendWhoSentIt) {
  BeAtHome();
  // The two kinds that friends send, which open without a button.
  for (const Arrival* each : {&kChallenge, &kArrivals[4]}) {
    Arrive(*each);
    // The popup has to outlast each code that isn't its sender's. For the teammate, 99 and 8
    // change nothing, and 10 closes it and ends the loop.
    for (const char* code : {"99", "8", "10"}) {
      EXPECT_TRUE(run().IsInvitePopupActive()) << code;
      server.Push(each->answer, std::string(R"({"status": 3, "player": {"code": ")") + code + "\"}}");
      hand.Wait(0.3);
      if (Json::Parse(each->json)["player"]["code"] == Json(code)) break;
    }
    EXPECT_FALSE(run().IsInvitePopupActive());
  }
}

TEST_F(InvitationTest, AnAcceptedChallengeWaitsForTheServer) {
  // The case that leads to PVPMain has to be the last, because the check after the loop reads the
  // opponent's name there.
  const struct {
    const char *reply, *scene, *toast;
  } cases[] = {{R"({"status": 4})", "Home", "This player is in a match."}, {"{}", "PVPMain", ""}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.reply);
    Restart(Quit, "Empty");
    BeAtHome();
    Arrive(kChallenge);
    Press("accept");
    // Accepting alone doesn't close the popup; the server's reply does, whether it is a yes or a
    // no.
    EXPECT_TRUE(run().IsInvitePopupActive());
    server.Push("pvp_invite_confirm", each.reply);
    hand.Wait(0.3);
    EXPECT_FALSE(run().IsInvitePopupActive());
    EXPECT_EQ(Toast(), each.toast);
    EXPECT_TRUE(hand.WaitUntil([&] { return Scenes::ActiveName() == each.scene; }, 3));
  }
  hand.Wait(0.3);
  EXPECT_EQ(Scenes::Find("opponent")->FindPart<Label>("lName")->text(), "Nova");
}

// The player searches for a duel with a stake and accepts a friend's challenge, which has none.
TEST_F(InvitationTest, AMatchHasTheStakeOfItsOwnSearchOrInvitation) {
  // The step "then" runs between the accepting and the server's room. The opponent in that room
  // tells which stake holds: 8 is the friend, 7 somebody found by the search. In the last case the
  // friend comes up through a new search, and so the stake counts.
  const struct {
    const char* name;
    std::function<void()> then;
    const char* opponent;
    int32_t stake;
  } cases[] = {
      {"the friend's room comes before the answer", [] {}, "8", 0},
      {"and after it", [&] { server.Push("pvp_invite_confirm", R"({"player": {"code": "8"}})"); }, "8", 0},
      {"the search has ended with another player", [] {}, "7", 300},
      {"nobody answers, and the player searches anew",
       [&] {
         hand.Wait(15.5);
         hand.Back();
         hand.Wait(0.5);
         VuroCacheGame::SetBettingAmountPvP(300);
         hand.Tap("fight");
       },
       "8", 300},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    Restart(Quit, "Empty");
    CacheGame::SetTotalCoinJorVO(1000);
    GoOnline();
    Open("PVPMain");
    hand.Wait(0.5);
    VuroCacheGame::SetBettingAmountPvP(300);
    hand.Tap("fight");
    Arrive(kChallenge);
    Press("accept");
    each.then();
    hand.Wait(0.1);
    server.Push("wait_for_ready",
                std::string(R"({"roomId": "r", "map": 1, "players": [{"code": ")") + each.opponent + R"("}]})");
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPLevel"; }, 6));
    server.Push("start_game", R"({"roomId": "r", "playTime": 120})");
    hand.Wait(0.1);
    // The stake is taken when the match starts: 1000 - 300 leaves 700 after a search, and a
    // friend's challenge leaves all 1000.
    EXPECT_EQ(CachePvp::GetGold(), 1000 - each.stake);
  }
}

TEST_F(InvitationTest, ASearchPausesWhileAnInvitationIsAccepted) {
  // Counts the searches sent since the last call, as Take also removes them.
  auto searches = [&] { return server.Take("find_opponent").size(); };
  for (bool isLeft : {false, true}) {
    SCOPED_TRACE(isLeft);
    Restart(Quit, "Empty");
    GoOnline();
    Open("PVPMain");
    hand.Wait(0.5);
    hand.Tap("fight");
    Arrive(kChallenge);
    // Drops the events of the tap on "fight", so that front() is the first event after the
    // accepting.
    server.TakeEvents();
    Press("accept");
    const std::vector<std::string> events = server.TakeEvents();
    // The search has to be cancelled before the answer goes out.
    EXPECT_EQ(events.front(), "cancel_find_opponent");
    EXPECT_EQ(events.back(), "pvp_invite_confirm");
    // It is about code 12, not the friend 8 who is being answered, so the search stays paused.
    server.Push("pvp_invite_confirm", R"({"status": 7, "player": {"code": "12"}})");  // whom the player had invited
    hand.Wait(0.5);
    EXPECT_EQ(searches(), 0u);
    if (isLeft) {
      hand.Back();
      hand.Wait(0.5);
    }
    // The friend's no ends the pause: one search goes out, or none if the player has left it
    // meanwhile.
    server.Push("pvp_invite_confirm", R"({"status": 4, "player": {"code": "8"}})");
    hand.Wait(16);
    EXPECT_EQ(searches(), isLeft ? 0u : 1u);
  }
}

TEST_F(InvitationTest, AMatchIsJoinedEvenIfTheSceneIsChanging) {
  // The first pair is written out so that the list's type can be deduced; the second follows it.
  for (auto [reply, search] : {std::pair{"pvp_invite_confirm", "popupFindPvP"}, {"coop_pvp_confirm", "popupFind2v2"}}) {
    for (const char* next : {"SelectLevel", "Home", "PVPMain"}) {
      SCOPED_TRACE(std::string(reply) + " on the way to " + next);
      Restart(Quit, "Empty");
      BeAtHome();
      // The message comes right after the loading begins, with no wait between, so it meets a
      // scene that is about to go.
      LoadingSceneManager::Instance()->LoadSceneHomeUI(next);
      server.Push(reply, "{}");
      EXPECT_TRUE(hand.WaitUntil([&] { return Shows(search); }, 5));
      hand.Wait(0.5);
      EXPECT_FALSE(run().goToPVP) << "would open the search again";
    }
  }
}

TEST_F(InvitationTest, TheMarkedFriendIsInvitedWhereverTheListIs) {
  SCMyFriends friends{.total = 200};
  for (int i = 0; i < 200; ++i)
    friends.players.push_back({.code = std::to_string(500 + i), .name = "P" + std::to_string(i)});
  server.Answer(friends);
  server.Answer("clan_member", R"({"clanId": 3, "members": [{"code": "900", "name": "Mate"}]})");
  // The names of the rows whose frame is visible. Rows that scroll away are used for other
  // friends, so this tells whether the mark follows the friend or the row.
  auto marks = [] {
    std::string names;
    for (auto& row : Scenes::FindAll<InfiniteItemInviteFriends>()) {
      if (row->object().FindBelow("sBigFrame")->activeInTree()) names += row->object().FindPart<Label>("lName")->text();
    }
    return names;
  };
  BeAtHome();
  run().ShowInviteFriendsPopup();
  hand.Wait(0.5);
  // With nobody chosen, the press sends nothing and turns the button off.
  Press("send");
  EXPECT_TRUE(server.Take("pvp_invite").empty()) << "nobody is chosen";
  EXPECT_FALSE(Scenes::Find("send")->Get<Button>()->enabled());
  Press("item1");
  // A second choice replaces the first, so only P2 is marked.
  Press("item2");
  EXPECT_EQ(marks(), "P2");
  auto list = Scenes::FindFirst<InviteList>();
  list->ScrollToEnd();
  hand.Wait(0.2);
  EXPECT_EQ(marks(), "");
  list->ScrollTo(1);
  hand.Wait(0.2);
  EXPECT_EQ(marks(), "P2");
  Press("send");
  EXPECT_EQ(server.Take("pvp_invite").at(0)["code"], Json("502"));
  server.Push("pvp_invite", R"({"status": 2})");
  hand.Wait(0.3);
  EXPECT_EQ(Toast(), ScriptLocalization::msg_you_have_invited_to_friend());
  run().HideInviteFriendsPopup();

  VuroCacheGame::SetBettingAmountPvP2v2(500);
  CachePvp::TypeMemberClan = CachePvp::HAS_NO_CLAN;
  // Forgets the requests of the first popup, so the count of "my_friends" below is that of this
  // popup alone.
  server.TakeEvents();
  run().ShowInviteFriends2v2Popup();
  hand.Wait(0.5);
  Press("item0");
  Press("sBtnClan");
  EXPECT_TRUE(Shows("lNoClan"));
  // The friend chosen in the other list must not be invited from here. The single invitation
  // counted at the end proves it.
  Press("send");
  CachePvp::TypeMemberClan = CachePvp::CLAN_MEMBER;
  Press("sBtnFriends");
  // Changing between the lists drops the mark.
  EXPECT_EQ(marks(), "");
  Press("sBtnClan");
  Press("item0");
  Press("send");
  EXPECT_EQ(server.Take("my_friends").size(), 1u) << "a filled list isn't asked for again";
  std::vector<Json> invited = server.Take("coop_pvp_invite");
  ASSERT_EQ(invited.size(), 1u);
  EXPECT_EQ(invited[0]["code"], Json("900"));
  EXPECT_EQ(invited[0]["goldBet"], Json(500));
}

TEST_F(InvitationTest, ANamedRoomNeedsAName) {
  Open("PVPMain");
  hand.Wait(0.5);
  // The stored name doesn't help a player who joins: the toast still asks for one. Creating a room
  // brings no such toast.
  VuroCacheGame::SetPrivateRoomNamePvP("den");
  // The test shows both buttons itself, whatever decides about them in the game.
  for (const char* button : {"create", "join"}) Scenes::Find("popupMainPvP")->FindBelow(button)->SetActive(true);
  Press("join");
  Press("popupRoomPvP/go");
  EXPECT_EQ(Toast(), "Please enter a valid room name!!!");
  hand.Back();
  // Keeps the first toast away from the second check, which expects none.
  hand.Wait(2);
  EXPECT_FALSE(Shows("popupRoomPvP"));
  Press("create");
  Press("popupRoomPvP/go");
  EXPECT_EQ(Toast(), "");
  EXPECT_TRUE(Shows("popupRoomPvP"));
}

}  // namespace

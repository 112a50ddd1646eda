// Friends, requests and follows: against the stand-in server, and with a scripted one that fails.

#include "engine/ui/button.h"
#include "game/net/net_manager.h"
#include "game/net/social_messages.h"
#include "game/social/popup_friends_request.h"
#include "tests/game/home/home_play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

std::string TextOf(const std::string& name) {
  Ref<SceneObject> found = Scenes::Find(name);
  return found ? found->GetInChildren<Label>()->text() : "none";
}

// The first of these objects that shows.
std::string Shown(std::initializer_list<const char*> names) {
  for (const char* name : names) {
    if (Scenes::Find(name)) return name;
  }
  return "";
}

std::string FriendButton() { return Shown({"buttonAddFriends", "buttonAddFriendsDeactive", "buttonFriend"}); }
std::string FollowButton() {
  return Shown({"buttonFollow", "buttonFollowDeactive", "buttonUnfollow", "buttonUnfollowDeactive"});
}

class FriendsOnlineTest : public Play {
 protected:
  FriendsOnlineTest() { Calendar::Set(DateTime(2031, 5, 17, 12)); }

  // Starts the program and opens the home screen as a player with a name.
  void Launch() {
    Restart();
    hand.Wait(1);
    ASSERT_TRUE(NetManager::IsOnline());
    CachePvp::Name("Nova");
    CacheGame::SetMaxLevel("Normal", 8);
    PreparedSave::SkipCalendars();
    Open("Empty");
    Open("Home");
    hand.Wait(0.7);
  }
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }
  // Requests, friends and follows, as the own profile tells them.
  std::string Counts() {
    return TextOf("lCountNumberRequest") + ' ' + TextOf("lCountNumberFriends") + ' ' + TextOf("lCountNumberFollowing");
  }
  void Find(const std::string& code) {
    Press("friends/find");
    Press("inputFindMember");
    hand.Type(code);
    Press("buttonFindInviteMember");
  }

  StandIn server;
};

TEST_F(FriendsOnlineTest, APlayerIsFoundAskedFollowedAndLeftAgain) {
  Launch();
  Press("playerButton");
  EXPECT_EQ(Counts(), "2 0 0");
  Press("friendsButton");
  Find("20000009");
  EXPECT_EQ(FriendButton(), "buttonAddFriends");
  Press("buttonAddFriends");
  EXPECT_EQ(FriendButton(), "buttonAddFriendsDeactive");
  hand.Wait(6);  // the other player accepts
  EXPECT_EQ(FriendButton(), "buttonFriend");
  hand.Back();
  hand.Wait(0.5);
  Press("item0");  // the new friend is in the open list; a tap opens the profile on top
  EXPECT_EQ(FriendButton() + ' ' + FollowButton(), "buttonFriend buttonFollow");
  Press("buttonFollow");
  EXPECT_EQ(FollowButton(), "buttonUnfollow");

  Launch();
  Press("playerButton");
  hand.Wait(0.2);
  EXPECT_EQ(Counts(), "2 1 1");
  Press("followsButton");
  Press("buttonUnfollow");
  EXPECT_EQ(FollowButton(), "buttonFollow");
  hand.Back();
  hand.Wait(0.5);
  Press("friendsButton");
  Press("buttonUnFriend");
  Press("confirming/buttonAccept");
  EXPECT_TRUE(Scenes::Find("unfriendSuccess"));
  Press("sBtnClan");
  Press("item0/buttonAccept");
  Press("item1/buttonDeny");
  EXPECT_EQ(TextOf("accepted") + ' ' + TextOf("denied"), "Accepted Denied");
  hand.Back();
  hand.Wait(0.5);
  EXPECT_EQ(Counts(), "none 1 0") << "the badge is gone with the last request";
}

// ---- with a scripted server

class FriendsTest : public HomePlay {
 protected:
  void OpenHome() {
    GoHome();
    GoOnline();
    CachePvp::Name("Nova");
  }
  static std::vector<Mp::Pvp::Player> Players(int count) {
    std::vector<Mp::Pvp::Player> players;
    for (int i = 0; i < count; ++i)
      players.push_back({.code = std::to_string(200 + i), .name = "P" + std::to_string(i)});
    return players;
  }
};

TEST_F(FriendsTest, AnAnswerCountsForItsOwnRowWhereverThatIs) {
  server.Answer(SCMyRequests{.total = 30, .players = Players(30)});
  server.Ignore("request_friend");
  OpenHome();
  run().ShowFriendsRequest();
  hand.Wait(0.4);
  Press("sBtnClan");
  auto list = Scenes::FindFirst<InfiniteListPopulatorFriendRequest>();
  Press("item0/buttonAccept");
  Press("item1/buttonDeny");
  EXPECT_EQ(list->State("200") * 10 + list->State("201"), ItemFriendsRequest::kWaiting * 11);
  list->ScrollToEnd();
  hand.Wait(0.2);
  server.Push(SCRequestFriend{.type = 1, .code = "200"});
  SCRequestFriend refusal{.type = 2, .code = "201"};
  refusal.status = 1, refusal.message = "It is gone.";
  server.Push(refusal);
  hand.Wait(0.1);
  list->ScrollTo(0);
  hand.Wait(0.2);
  EXPECT_TRUE(Scenes::Find("accepted"));
  EXPECT_EQ(list->State("201"), ItemFriendsRequest::kPending);

  // A refusal that names nobody is the answer to the oldest request.
  Press("item1/buttonAccept");
  Press("item2/buttonAccept");
  refusal.code = "";
  server.Push(refusal);
  hand.Wait(0.1);
  EXPECT_EQ(list->State("200"), ItemFriendsRequest::kAccepted);
  EXPECT_EQ(list->State("201"), ItemFriendsRequest::kPending);
  EXPECT_EQ(list->State("202"), ItemFriendsRequest::kWaiting);

  // The player has asked for that friendship on the profile, which answers the request too.
  SCRequestFriend friends{.code = "203"};
  friends.status = SCRequestFriend::BE_FRIEND;
  server.Push(friends);
  hand.Wait(0.1);
  EXPECT_EQ(list->State("203"), ItemFriendsRequest::kAccepted);
}

TEST_F(FriendsTest, LateAnswersAboutTheLastProfileLeaveTheNextOneAlone) {
  server.Ignore("friendship_status");
  OpenHome();
  for (const char* code : {"200", "201"}) {
    run().ShowProfilePopup({.code = code, .name = code});
    hand.Wait(0.4);
  }
  ASSERT_EQ(server.Take("friendship_status").size(), 2u);
  auto answer = [&](const FriendshipStatus& status) {
    server.Push(SCFriendshipStatus{.friendshipStatus = status});
    hand.Wait(0.1);
  };
  answer({.code = "200", .isFriend = true, .isFollowing = true});
  EXPECT_EQ(FriendButton() + FollowButton(), "") << "it isn't known yet";
  answer({.code = "201"});
  EXPECT_EQ(FriendButton() + ' ' + FollowButton(), "buttonAddFriends buttonFollow");

  SCRequestFriend befriended{.code = "200"};
  befriended.status = SCRequestFriend::BE_FRIEND;
  server.Push(befriended);
  server.Push(SCFollow{.type = CSFollow::FOLLOW, .code = "200"});
  answer({.code = "200", .isFriend = true, .isFollowing = true});
  EXPECT_EQ(FriendButton() + ' ' + FollowButton(), "buttonAddFriends buttonFollow");
}

TEST_F(FriendsTest, WhoArrivesShowsInTheOpenList) {
  server.Answer(SCMyFriends{});
  server.Answer(SCMyRequests{});
  OpenHome();
  run().ShowFriendsRequest();
  hand.Wait(0.4);
  EXPECT_TRUE(Scenes::Find("lNoFriends"));
  server.Push(SCMyFriends{.total = 1, .players = Players(1)});
  hand.Wait(0.3);
  EXPECT_FALSE(Scenes::Find("lNoFriends"));
  EXPECT_TRUE(Scenes::Find("buttonUnFriend"));
  Press("sBtnClan");
  EXPECT_TRUE(Scenes::Find("lNoClan"));
  server.Push(SCMyRequests{.total = 1, .players = Players(1)});
  hand.Wait(0.3);
  EXPECT_FALSE(Scenes::Find("lNoClan"));
  EXPECT_TRUE(Scenes::Find("pending"));
}

TEST_F(FriendsTest, EveryButtonComesBackWhenTheLineIsLost) {
  const SCFriendshipStatus stranger{.friendshipStatus = FriendshipStatus{.code = "200"}};
  const SCFriendshipStatus followed{.friendshipStatus = FriendshipStatus{.code = "200", .isFollowing = true}};
  auto profile = [] { run().ShowProfilePopup(Players(1)[0]); };
  auto friends = [] { run().ShowFriendsRequest(); };
  const struct {
    const char* name;
    std::function<void()> open;
    std::vector<std::string> taps;  // the last one waits for the server
    const SCFriendshipStatus& status;
  } cases[] = {{"ask", profile, {"buttonAddFriends"}, stranger},
               {"follow", profile, {"buttonFollow"}, stranger},
               {"unfollow", profile, {"buttonUnfollow"}, followed},
               {"row", friends, {"buttonUnFriend", "confirming/buttonAccept"}, stranger},
               {"accept", friends, {"sBtnClan", "pending/buttonAccept"}, stranger},
               {"list", [] { run().ShowFollowPopup(); }, {"item0/buttonUnfollow"}, stranger}};
  server.Answer(SCMyFriends{.total = 1, .players = Players(1)});
  server.Answer(SCMyRequests{.total = 1, .players = Players(1)});
  server.Answer(SCMyFollow{.total = 1, .players = Players(1)});
  for (const char* silent : {"request_friend", "follow", "unfriend"}) server.Ignore(silent);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    server.Answer(each.status);
    if (CachePvp::isConnectServer)
      GoHome();
    else
      OpenHome();
    each.open();
    hand.Wait(0.5);
    for (const std::string& tap : each.taps) Press(tap);
    EXPECT_FALSE(
        Scenes::Find("UI Root")->FindBelow(each.taps.back().substr(each.taps.back().find('/') + 1))->activeInTree());
    server.isDown = true;
    server.Drop();
    hand.Wait(0.2);
    EXPECT_FALSE(Toast().empty());
    EXPECT_NO_THROW(hand.Tap(each.taps.back())) << "it is back";
    hand.Wait(0.5);
    server.isDown = false;
    ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 20));
  }
}

TEST_F(FriendsTest, AListThatIsEmptyAfterAReconnectSaysSo) {
  OpenHome();
  server.Answer(SCMyFriends{.total = 1, .players = Players(1)});
  server.Answer(SCMyRequests{.total = 1, .players = Players(1)});
  server.Answer(SCMyFollow{.total = 1, .players = Players(1)});
  const struct {
    std::function<void()> open;
    const char *row, *none;
  } cases[] = {{[] { run().ShowFriendsRequest(); }, "usual", "lNoFriends"},
               {[this] { Press("sBtnClan"); }, "pending", "lNoClan"},
               {[] { run().ShowFollowPopup(); }, "buttonUnfollow", "lNoFollow"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.none);
    each.open();
    hand.Wait(0.5);
    EXPECT_TRUE(Shows(each.row));
    server.Answer(SCMyFriends{});
    server.Answer(SCMyRequests{});
    server.Answer(SCMyFollow{});
    server.Drop();
    ASSERT_TRUE(hand.WaitUntil([] { return !NetManager::IsOnline(); }, 5));
    ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 20));
    hand.Wait(0.5);
    EXPECT_FALSE(Shows(each.row));
    EXPECT_TRUE(Shows(each.none));
    server.Answer(SCMyRequests{.total = 1, .players = Players(1)});
    server.Answer(SCMyFollow{.total = 1, .players = Players(1)});
  }
}

TEST_F(FriendsTest, BackKeysCloseOnePopupAfterTheOther) {
  server.Answer(SCMyFriends{.total = 1, .players = Players(1)});
  OpenHome();
  Press("playerButton");
  Press("friendsButton");
  Press("item0");
  EXPECT_EQ(run().FindPopup("profile_on_top")->FindPart<Label>("lName")->text(), "P0");
  EXPECT_EQ(run().FindPopup("profile")->FindPart<Label>("lName")->text(), "Nova");
  for (const char* left : {"profile friend_request", "profile", ""}) {
    hand.Back();
    hand.Wait(0.5);
    EXPECT_EQ(OpenPopups(), left);
  }
}

}  // namespace

/*
 * Checks the friends' avatars on the map against a leaderboard that the test's own server answers,
 * and the list that opens where several friends share a level.
 */
#include "game/net/social_messages.h"
#include "tests/game/home/home_play.h"

namespace {

TEST_F(HomePlay, FriendsStandAtTheirLevelsFromTheMapsSecondOpeningOn) {
  // Puts the level, plus one, in the leading digits: level 3 becomes 4000000000000000. Code and
  // name are equal, so a label on screen tells which player it belongs to.
  auto at = [](const char* code, int64_t level) {
    return Mp::Pvp::Player{.code = code, .name = code, .levelValue = (level + 1) * 1000000000000000};
  };
  server.Answer(
      SCLeaderboard{.leaderboard = Mp::Pvp::Leaderboard{
                        .type = 5, .topRanking = {at("201", 3), at("202", 5), at("203", 5), at("100001", 4)}}});
  CachePvp::FacebookId("8001");
  CacheGame::SetTutorialGame(1);
  Open("Home");
  GoOnline();
  CachePvp::FacebookId("8001");
  run().typeRank = 1;  // the board of matches was looked at before
  for (bool again : {false, true}) {
    Open("SelectLevel");
    hand.Wait(1.2);
    EXPECT_EQ(Shows("level3/gameObjectAvatar1") || Scenes::Find("level3")->FindBelow("gameObjectAvatar1")->active(),
              again);
  }
  EXPECT_FALSE(Scenes::Find("level4")->FindBelow("gameObjectAvatar1")->active()) << "the player's own level";
  EXPECT_EQ(server.Take("leaderboard").at(0)["type"], Json(5));
  Press("level3/gameObjectAvatar1");
  EXPECT_EQ(OpenPopups(), "profile");
  hand.Back();
  hand.Wait(0.5);
  EXPECT_EQ(OpenPopups() + Scenes::ActiveName(), "SelectLevel");
  // Two players stand at level 5, so this avatar opens a list instead of a profile, and friend2 in
  // it is 203.
  Press("level5/gameObjectAvatar1");
  EXPECT_TRUE(Shows("backgroundFriends"));
  Press("friend2");
  EXPECT_EQ(run().FindPopup("profile")->FindPart<Label>("lName")->text(), "203");
  hand.Back();
  hand.Wait(0.5);
  hand.Drag("360,500", "360,800");
  hand.Wait(0.3);
  EXPECT_FALSE(Shows("backgroundFriends"));
}

}  // namespace

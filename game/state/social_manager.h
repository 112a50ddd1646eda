#pragma once
#include <string>

#include "game/state/cache_pvp.h"
#include "game/state/saved_value.h"

// The user of Facebook who has logged in during this run.
struct FBUser {
  std::string id, name, pictureUrl;
};

// The game's link to social networks: the tasks that the player has done there, which are part of the saved game, and
// the sessions. No network can be reached from this device, so nobody is logged in, and a rehearsal notes what was
// asked as "social ...".
struct SocialManager {
  SAVED_FLAG(FBIsAlreadyLike, FBSetAlreadyLike, Plain("M_AlreadyLikeFacebook"))
  SAVED_FLAG(FBIsAlreadyJoinGroup, FBSetAlreadyJoinGroup, Plain("M_AlreadyJoinGroupFacebook"))
  SAVED_FLAG(InstagramIsAlreadyFollow, InstagramSetAlreadyFollow, Plain("M_AlreadyFollowInstagram"))
  SAVED_FLAG(TwitterIsAlreadyFollow, TwitterSetAlreadyFollow, Plain("M_AlreadyFollowTwitter"))
  SAVED_FLAG(FBIsAlreadyClaimFriendsReward, FBSetAlreadyClaimFriendsReward,
             Plain("M_AlreadyHaveFriendsReward{}").For({numberOfFriends}), int32_t numberOfFriends)
  // The count that matters is the server's.
  static int32_t FBGetNumberOfFriends() { return CachePvp::CountFriendsVuro(); }
  static void FBSetNumberOfFriends(int32_t number) { SavedInt::Plain("M_FacebookFriendsNumber").Set(number); }

  static bool FBIsLoggedIn() { return false; }
  static void FBLogIn();
  static void FBLogOut();
  static std::string FBGetUserToken();
  static void SetFriendsFacebookToServer();

  // The user of the platform's own game service.
  struct GameCenterUser {
    std::string id, userName;
  };
  static GameCenterUser LocalUser() { return {}; }
};

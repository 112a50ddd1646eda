#pragma once
#include <functional>

#include "engine/data/fields.h"
#include "engine/object/event.h"
#include "game/state/cache_pvp.h"
#include "game/state/saved_value.h"

class Photo;

// A user of Facebook, as its graph answers.
struct FBUser {
  struct Picture {
    struct Data {
      int32_t height = 0;
      bool is_silhouette = false;
      std::string url;
      int32_t width = 0;
      FIELDS(height, is_silhouette, url, width)
    };
    Data data;
    FIELDS(data)
  };
  struct Friends {
    struct Data {
      std::string name, id;
      FIELDS(name, id)
    };
    struct Paging {
      struct Cursors {
        std::string before, after;
        FIELDS(before, after)
      };
      Cursors cursors;
      FIELDS(cursors)
    };
    struct Summary {
      int32_t total_count = 0;
      FIELDS(total_count)
    };
    std::vector<Data> data;
    Paging paging;
    Summary summary;
    FIELDS(data, paging, summary)
  };

  std::string id, name;
  Picture picture;
  Friends friends;
  FIELDS(id, name, picture, friends)
};

// The game's link to Facebook, to the other networks on which players can follow it, and to the device's own game
// service. It exists from the first scene on. Its operations return at once; screens hear of the outcome through the
// events. Those that reach a network or the server are defined in game/net.
class SocialManager : public Behaviour {
 public:
  enum SocialType { None = -1, LikeFB, JoinFBGroup, FollowInstagram, FollowTwitter };

  static Ref<SocialManager> Instance() { return instance; }

  static inline Event<> OnFacebookLoginSuccessed, OnFacebookLoginFail, OnFacebookShareSuccessed, OnGCLoginSuccessed,
      OnGCLoginFailed;
  // The player is back from the page that a task had opened.
  static inline Event<> OnLikeFBReward, OnJoinGroupFBReward, OnFollowInstagramReward, OnFollowTwitterReward;

  // ---- what the player has done there, as part of the saved game

  SAVED_FLAG(FBIsAlreadyLike, FBSetAlreadyLike, Plain("M_AlreadyLikeFacebook"))
  SAVED_FLAG(FBIsAlreadyJoinGroup, FBSetAlreadyJoinGroup, Plain("M_AlreadyJoinGroupFacebook"))
  SAVED_FLAG(InstagramIsAlreadyFollow, InstagramSetAlreadyFollow, Plain("M_AlreadyFollowInstagram"))
  SAVED_FLAG(TwitterIsAlreadyFollow, TwitterSetAlreadyFollow, Plain("M_AlreadyFollowTwitter"))
  SAVED_FLAG(FBIsAlreadyClaimFriendsReward, FBSetAlreadyClaimFriendsReward,
             Plain("M_AlreadyHaveFriendsReward{}").For({numberOfFriends}), int32_t numberOfFriends)
  // When the player has last shared the game is kept elsewhere.
  static void FBSetAlreadyShare() { SavedInt::Plain("M_AlreadyShareFacebook").Set(1); }
  // The count that matters is the server's.
  static int32_t FBGetNumberOfFriends() { return CachePvp::CountFriendsVuro(); }
  static void FBSetNumberOfFriends(int32_t number) { SavedInt::Plain("M_FacebookFriendsNumber").Set(number); }

  // ---- Facebook

  static bool FBIsLoggedIn();
  static void FBLogIn();
  static void FBLogOut();
  static std::string FBGetUserID();  // "Unknown" before the first log-in
  static std::string FBGetUserToken();

  // Asks the graph: "/me?fields=friends". An answer without an id counts as a failure.
  static void FBQuery(const std::string& query, std::function<void(const FBUser&)> then,
                      std::function<void()> failed = {});
  // Fetches a user's square picture. A failure calls nothing.
  static void FetchAvatar(const std::string& userId, int32_t width, int32_t height,
                          std::function<void(std::shared_ptr<const Photo>)> then);
  // Tells the server which friends there are.
  static void SetFriendsFacebookToServer();
  // The same, if their number has changed since the last time.
  static void CheckFriends();
  static void FBRequestFriendsData(std::function<void()> OnSuccessed, std::function<void()> OnFailed);
  static void FBShare();

  // ---- tasks: each opens the game's page, in the network's app or else in the browser

  void FBOnClickBtnLike() { Open(LikeFB); }
  void FBOnClickBtnJoinGroup();
  void InstagramOnClickBtnFollow() { Open(FollowInstagram); }
  void TwitterOnClickBtnFollow() { Open(FollowTwitter); }

  // ---- the device's game service

  struct GameCenterUser {
    std::string id, userName;
  };
  static GameCenterUser LocalUser();
  static void LoginGameCenter();

  // ---- for the network's statistics and for developers; no screen calls them

  static void FBLogCompleteLevel(const std::string& level);
  static void FBLogBuyItem(const std::string& product, float price, const std::string& currency);
  static void FBLogCompleteViewVideo();
  static void CheckLoginStatus();

  std::string facebookFanpageID = "tormekvashu", facebookGroupID = "tormekvashu.pilots",
              instagramUserName = "tormekvashu", twitterUserName = "tormekvashu", twitterID = "9001";
  float waitingTime = 1.2f;  // seconds that the app has to open before the browser does

  void OnCreated() override;
  void OnPause(bool paused) override;

 private:
  static inline Ref<SocialManager> instance;

  void Open(SocialType type);
  Routine CoCheckForOpenBrowser(SocialType type);

  std::string webUrls[4], appUrls[4];
  SocialType rewardSocialType = None;  // the task whose page has been opened
  bool isClickedJoinGroup = false, isGamePaused = false;
  float scaleBefore_ = 1;

  STATICS(OnFacebookLoginSuccessed, OnFacebookLoginFail, OnFacebookShareSuccessed, OnGCLoginSuccessed, OnGCLoginFailed,
          OnLikeFBReward, OnJoinGroupFBReward, OnFollowInstagramReward, OnFollowTwitterReward)
};

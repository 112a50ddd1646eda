#include "game/state/social_manager.h"

#include "engine/data/store.h"
#include "engine/device/analytics.h"
#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/device/secrets.h"
#include "engine/device/social_network.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/frame/settings.h"
#include "game/net/client_config.h"
#include "game/net/net_manager.h"
#include "game/net/social_messages.h"

COMPONENT(SocialManager)

namespace {

const SavedKey kUserKey(Owner::Account, "M_FacebookUserID"), kTokenKey(Owner::Account, "M_FacebookUserToken");

SocialNetwork& Network() { return *SocialNetwork::Instance(); }

void WithFriends(std::function<void(const std::vector<FBUser::Friends::Data>&)> then, std::function<void()> failed) {
  SocialManager::FBQuery(
      "/me?fields=friends", [then = std::move(then)](const FBUser& user) { then(user.friends.data); },
      std::move(failed));
}

void SendFriends(const std::vector<FBUser::Friends::Data>& friends) {
  Json::List ids;
  for (const FBUser::Friends::Data& each : friends) ids.push_back(each.id);
  CSFacebookFriends{.facebookIds = Json(ids).Dump()}.Send();
}

void MakeSocialManager() {
  Scenes::OnLoaded().Add([](const std::string&) {
    if (!SocialManager::Instance()) SceneObject::Make("SocialManager")->Add<SocialManager>();
  });
}
AT_START(MakeSocialManager)

}  // namespace

void SocialManager::OnCreated() {
  if (instance) return object().Destroy(*this);
  instance = this;
  object().KeepAcrossScenes();

  const Settings& settings = Settings::Get();
  webUrls[LikeFB] = settings.facebookRoot + facebookFanpageID;
  webUrls[JoinFBGroup] = settings.facebookRoot + "groups/" + facebookGroupID;
  webUrls[FollowInstagram] = settings.instagramRoot + instagramUserName;
  webUrls[FollowTwitter] = settings.twitterRoot + twitterUserName;
  appUrls[LikeFB] = "fb://page/" + facebookFanpageID;
  appUrls[JoinFBGroup] = "fb://group/" + facebookGroupID;
  appUrls[FollowInstagram] = "instagram://user?username=" + instagramUserName;
  appUrls[FollowTwitter] = "twitter://user?user_id=" + twitterID;

  if (Network().ready()) SocialAppEvents::ActivateApp();
  Network().onReady.Add(this, [] { SocialAppEvents::ActivateApp(); });
  Network().onHideGame.Add(this, [this](bool hidden) {
    if (hidden) scaleBefore_ = Time::Scale();
    Time::SetScale(hidden ? 0 : scaleBefore_);
  });
}

// ---- the session

bool SocialManager::FBIsLoggedIn() { return Network().session(); }

// The network's state decides: a log-in that fails while an earlier one lasts counts as a success.
void SocialManager::FBLogIn() {
  if (!Network().ready()) return;
  Network().LogIn({"public_profile", "email", "user_friends"}, [](const std::string& error) {
    const SocialNetwork::Session* session = Network().session();
    if (!session) {
      Log::Warning("AuthCallback: login failed! " + error);
      return OnFacebookLoginFail();
    }
    Store::SetText(kUserKey, session->userId);
    Secrets::Set(kTokenKey, session->token);
    Log::Info("AuthCallback: " + session->userId);
    for (const std::string& permission : session->permissions) Log::Info(permission);
    OnFacebookLoginSuccessed();
  });
}

void SocialManager::FBLogOut() { Network().LogOut(); }
std::string SocialManager::FBGetUserID() { return Store::Text(kUserKey, "Unknown"); }

// Earlier versions kept the token in the saved game.
std::string SocialManager::FBGetUserToken() {
  std::string old = Store::Text(kTokenKey), token = Secrets::Get(kTokenKey);
  if (old.empty()) return token;
  if (token.empty() && !Secrets::Set(kTokenKey, token = old)) return token;
  Store::Delete(kTokenKey);
  return token;
}

// ---- the graph

void SocialManager::FBQuery(const std::string& query, std::function<void(const FBUser&)> then,
                            std::function<void()> failed) {
  Network().Query(query, [=](const SocialNetwork::Reply& reply) {
    Log::Info("API query " + query);
    FBUser user;
    std::string error = reply.error;
    try {
      if (error.empty()) DictionaryUtils::Decode(user, Json::Parse(reply.text));
    } catch (const DataError& broken) {
      error = broken.what();
    }
    if (error.empty() && !user.id.empty()) return then(user);
    Log::Warning("Error " + query + " : " + error);
    if (failed) failed();
  });
}

void SocialManager::SetFriendsFacebookToServer() {
  WithFriends(
      [](const auto& friends) {
        if (!friends.empty()) SendFriends(friends);
      },
      {});
}

void SocialManager::CheckFriends() {
  WithFriends(
      [](const auto& friends) {
        if (int32_t(friends.size()) == CachePvp::CountFriends() || !NetManager::IsOnline()) return;
        CachePvp::CountFriends(int32_t(friends.size()));
        SendFriends(friends);
      },
      {});
}

void SocialManager::FBRequestFriendsData(std::function<void()> OnSuccessed, std::function<void()> OnFailed) {
  WithFriends(
      [OnSuccessed = std::move(OnSuccessed)](const auto& friends) {
        FBSetNumberOfFriends(int32_t(friends.size()));
        OnSuccessed();
      },
      std::move(OnFailed));
}

void SocialManager::FBShare() {
  Network().ShareLink(Settings::Get().gamePage, [](const SocialNetwork::Shared& shared) {
    if (shared.cancelled || !shared.error.empty()) return Log::Info("ShareLink Error: " + shared.error);
    if (!shared.postId.empty()) return Log::Info(shared.postId);
    Log::Info("ShareLink success!");
    OnFacebookShareSuccessed();
  });
}

// ---- tasks

void SocialManager::FBOnClickBtnJoinGroup() {
  if (!std::exchange(isClickedJoinGroup, true)) {
    std::string group = CachePvp::sCClientConfig().forumAppId;
    webUrls[JoinFBGroup] += group;
    appUrls[JoinFBGroup] += group;
  }
  Open(JoinFBGroup);
}

void SocialManager::Open(SocialType type) { Start(CoCheckForOpenBrowser(type)); }

// An app that opens sends the game to the background.
Routine SocialManager::CoCheckForOpenBrowser(SocialType type) {
  isGamePaused = false;
  rewardSocialType = type;
  Network().OpenApp(appUrls[type]);
  co_await Seconds(waitingTime);
  if (!isGamePaused) Device::OpenAddress(webUrls[type]);
}

void SocialManager::OnPause(bool paused) {
  if (paused) {
    isGamePaused = true;
    return;
  }
  Event<>* const kRewards[] = {&OnLikeFBReward, &OnJoinGroupFBReward, &OnFollowInstagramReward, &OnFollowTwitterReward};
  SocialType type = std::exchange(rewardSocialType, None);
  if (type != None) (*kRewards[type])();
}

// ---- the game service

SocialManager::GameCenterUser SocialManager::LocalUser() {
  const SocialNetwork::GamePlayer& player = Network().gamePlayer();
  return {player.id, player.userName};
}

void SocialManager::LoginGameCenter() {
  Network().LogInToGames([](bool succeeded) { (succeeded ? OnGCLoginSuccessed : OnGCLoginFailed)(); });
}

// ---- statistics

void SocialManager::FBLogCompleteLevel(const std::string& level) {
  SocialAppEvents::LogEvent("fb_mobile_level_achieved", 0, {{"fb_level", level}});
}

void SocialManager::FBLogBuyItem(const std::string& product, float price, const std::string& currency) {
  SocialAppEvents::LogPurchase(price, currency, {{"mygame_packagename", product}});
}

void SocialManager::FBLogCompleteViewVideo() { SocialAppEvents::LogEvent("CompleteViewVideo", 1); }
void SocialManager::CheckLoginStatus() {
  Log::Info(std::string("check login: ") + (FBIsLoggedIn() ? "True" : "False"));
}

#include "game/social/account_link.h"

#include "game/locale/script_localization.h"
#include "game/net/login.h"
#include "game/net/login_messages.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/state/social_manager.h"

namespace {

// What the running log-in to Facebook is for. The server can ask for one too, which has no consequence here.
enum class LoginPurpose { None, Link, Friends };
LoginPurpose loginPurpose = LoginPurpose::None;
STATICS(loginPurpose)

void LogInFor(LoginPurpose purpose) {
  loginPurpose = purpose;
  SocialManager::FBLogIn();
}

// The reply leads on by itself. One that stays refused counts as "no such account".
template <class Reply, class Request>
Routine Validate(Request request) {
  for (int repetitions = 0;; ++repetitions) {
    std::optional<Reply> reply = co_await Ask<Reply>(request);
    if (!reply || reply->status == Reply::SUCCESS) co_return;
    if (repetitions == Login::kRepetitions) co_return Reply().OnData();
    co_await RealSeconds(Login::kPauseAfterRefusal);
  }
}

void LinkFacebookUser() {
  SocialManager::FBQuery(
      "/me?fields=name,picture.width(135).height(135).type(normal)",
      [](const FBUser& user) {
        CachePvp::facebookUser = user;
        AccountLink::OnFacebookUser();
        KeepRunning(Validate<SCValidateFacebookId>(CSValidateFacebookId{.facebookId = user.id}));
      },
      AccountLink::TellFacebookFailure);
}

void FollowLogins() {
  SocialManager::OnFacebookLoginSuccessed.Add([] {
    LoginPurpose purpose = std::exchange(loginPurpose, LoginPurpose::None);
    if (purpose == LoginPurpose::Link) LinkFacebookUser();
    if (purpose == LoginPurpose::Friends) SocialManager::CheckFriends();
  });
  SocialManager::OnFacebookLoginFail.Add([] {
    if (std::exchange(loginPurpose, LoginPurpose::None) != LoginPurpose::None) AccountLink::TellFacebookFailure();
  });
  SocialManager::OnGCLoginSuccessed.Add([] {
    KeepRunning(Validate<SCValidateAppCenterId>(CSValidateAppCenterId{.appCenterId = SocialManager::LocalUser().id}));
  });
  SocialManager::OnGCLoginFailed.Add(
      [] { PopupManager::Instance()->ShowToast(ScriptLocalization::notifi_login_gamecenter_fail()); });
  Login::OnLinkRefused.Add([](const SCMessage& reply) { Refused(reply); });
}
AT_START(FollowLogins)

}  // namespace

void AccountLink::LogInToFacebook() { LogInFor(LoginPurpose::Link); }
void AccountLink::LogInAgain() { LogInFor(LoginPurpose::Friends); }
void AccountLink::LogInToGameCenter() { SocialManager::LoginGameCenter(); }

void AccountLink::TellFacebookFailure() {
  PopupManager::Instance()->ShowToast(ScriptLocalization::notifi_login_facebook_fail());
  OnFacebookFailed();
}

#include "game/social/popup_social.h"

#include "engine/object/messages.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/toast.h"
#include "game/rewards/quests/quest_achi_manager.h"
#include "game/social/account_link.h"
#include "game/state/cache_game.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"
#include "game/state/social_manager.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(PopupSocial)

struct SocialTask {
  const char* row;  // its object in the layout
  int32_t gold, gems;
  bool (*isDone)();
  void (*setDone)();
  void (*start)() = nullptr;  // opens the page; none where friends are counted
  int32_t friends = 0;
  bool needsFacebook = true;
  Event<>* onBack = nullptr;  // raised when the page has been seen
};

namespace {

using Social = SocialManager;

template <int32_t number>
constexpr SocialTask FriendsTask(const char* row, int32_t gold, int32_t gems) {
  return {.row = row,
          .gold = gold,
          .gems = gems,
          .isDone = [] { return Social::FBIsAlreadyClaimFriendsReward(number); },
          .setDone = [] { Social::FBSetAlreadyClaimFriendsReward(number); },
          .friends = number};
}

void SetSharedToday() {
  VuroCacheGame::SetFacebookShareDate(CachePvp::dateTime());
  CacheGame::SetNumberDailyQuestAchieved(EnumText(GameContext::TypeItemDailyQuest::ShareFacebook), 2);
}

const SocialTask kSocialTasks[] = {
    {"likeFB", 2000, 10, Social::FBIsAlreadyLike, Social::FBSetAlreadyLike,
     [] { Social::Instance()->FBOnClickBtnLike(); }, 0, true, &Social::OnLikeFBReward},
    {"joinGroupFB", 1000, 10, Social::FBIsAlreadyJoinGroup, Social::FBSetAlreadyJoinGroup,
     [] { Social::Instance()->FBOnClickBtnJoinGroup(); }, 0, true, &Social::OnJoinGroupFBReward},
    {"followInstagram", 1000, 10, Social::InstagramIsAlreadyFollow, Social::InstagramSetAlreadyFollow,
     [] { Social::Instance()->InstagramOnClickBtnFollow(); }, 0, false, &Social::OnFollowInstagramReward},
    {"followTwitter", 1000, 10, Social::TwitterIsAlreadyFollow, Social::TwitterSetAlreadyFollow,
     [] { Social::Instance()->TwitterOnClickBtnFollow(); }, 0, false, &Social::OnFollowTwitterReward},
    {"shareFB", 1000, 10, [] { return !PopupSocial::CanShareFacebook(); }, SetSharedToday, Social::FBShare, 0, true,
     &Social::OnFacebookShareSuccessed},
    FriendsTask<1>("friends1", 1000, 4),
    FriendsTask<5>("friends5", 2000, 20),
    FriendsTask<10>("friends10", 4000, 40),
    FriendsTask<20>("friends20", 10000, 100)};

bool IsDaily(const SocialTask& task) { return task.start == Social::FBShare; }

std::string CaptionOf(const SocialTask& task, bool isOver, bool isLoggedIn) {
  if (isOver) return IsDaily(task) ? ScriptLocalization::wait() : ScriptLocalization::done();
  if (!isLoggedIn) return ScriptLocalization::login();
  if (task.friends) return ScriptLocalization::claim();
  return IsDaily(task) ? ScriptLocalization::share() : ScriptLocalization::go();
}

void TellReward(const SocialTask& task) {
  std::string goods = '\n' + GameContext::FormatNumber(task.gold) + ' ' + ScriptLocalization::gold() + '\n' +
                      std::to_string(task.gems) + ' ' + ScriptLocalization::gem();
  ShowSuccess(Filled(ScriptLocalization::Notifi_HaveReceived_ChangeKey(), "reward", goods), kShortToast);
}

void PayTask(const SocialTask& task) {
  SaveTogether([&] {
    task.setDone();
    Purse::Add(Purse::Gold, task.gold, "SocialReward", "unknown");
    Purse::Add(Purse::Gem, task.gems, "SocialReward", "unknown");
  });
}

// The player has just come back, so the notice gives them a moment.
Routine TellLater(const SocialTask& task) {
  co_await Seconds(0.8f);
  TellReward(task);
}

// Pays also if the popup was closed before the player came back from the page.
void RewardReturningPlayers() {
  for (const SocialTask& task : kSocialTasks) {
    if (!task.onBack) continue;
    task.onBack->Add([&task] {
      if (task.isDone()) return;
      PayTask(task);
      Quest_Achi_Manager::UpdateQuests();
      KeepRunning(TellLater(task));
    });
  }
}
AT_START(RewardReturningPlayers)

}  // namespace

void PopupSocial::OnEnabled() {
  using namespace EventName;
  Messages::Listen(LoadProfile::LoadFriendshipStats, WhileEnabled(this), &PopupSocial::ReloadUI);
  Messages::Listen(LoginFacebook::LoggedFacebook, WhileEnabled(this), &PopupSocial::ReloadUI);
  Social::OnFacebookLoginSuccessed.Add(WhileEnabled(this), [this] {
    ShowSuccess(ScriptLocalization::notifi_login_facebook_succeeded());
    ReloadUI();
    auto redraw = [popup = Ref(this)] {
      if (popup) popup->ReloadUI();
    };
    Social::FBRequestFriendsData(redraw, redraw);
  });
  for (const SocialTask& task : kSocialTasks) {
    if (task.onBack) task.onBack->Add(WhileEnabled(this), &PopupSocial::ReloadUI);
  }
  ReloadUI();
  CSFriendshipStats{.code = CachePvp::Code()}.Send();
}

bool PopupSocial::CanShareFacebook() {
  return CachePvp::dateTime().day() != VuroCacheGame::GetFacebookShareDate().day();
}

// ---- what it shows

void PopupSocial::ReloadUI() {
  int32_t friends = Social::FBIsLoggedIn() ? Social::FBGetNumberOfFriends() : 0;
  labelTotalFriendsFB->SetText(
      Filled(ScriptLocalization::msg_community_total_friends(), "friend_number", std::to_string(friends)));
  for (const SocialTask& task : kSocialTasks) ShowTask(task);
}

void PopupSocial::ShowTask(const SocialTask& task) {
  bool done = task.isDone(), ready = !task.needsFacebook || Social::FBIsLoggedIn();
  bool canClaim = task.friends && !done && ready && Social::FBGetNumberOfFriends() >= task.friends;
  bool isOver = done && (task.friends || IsDaily(task));  // pages can be opened again
  Ref<SceneObject> row = object().FindBelow(task.row);
  if (task.friends)
    row->FindPart<Label>("title")->SetText(
        Filled(ScriptLocalization::community_friends(), "friend_number", std::to_string(task.friends)));
  row->FindPart<Label>("gold")->SetText(GameContext::FormatNumber(task.gold));
  row->FindPart<Label>("gems")->SetText(std::to_string(task.gems));
  row->FindBelow("goods")->SetActive(!done || IsDaily(task));
  row->FindBelow("tick")->SetActive(done && !IsDaily(task));
  row->FindBelow("glow")->SetActive(canClaim);

  Ref<SceneObject> button = row->FindBelow("button");
  button->Get<UISprite>()->SetPicture(isOver ? "ui_button_off" : canClaim ? "ui_button_claim" : "ui_button_blue");
  button->FindPart<Label>("words")->SetText(CaptionOf(task, isOver, ready));
  button->FindPart<Label>("words")->SetColour(Colour::Hex(isOver ? 0x7a8bbc : 0xffffff));
}

// ---- doing a task

void PopupSocial::Press(const std::string& row) {
  const SocialTask& task = *std::ranges::find(kSocialTasks, row, &SocialTask::row);
  SoundManager::PlayClickButton();
  if ((task.friends && task.isDone()) || !Gates::Network()) return;
  if (IsDaily(task) && task.isDone()) return ShowRefusal(ScriptLocalization::notifi_comeback_tomorrow());
  if (task.needsFacebook && !Social::FBIsLoggedIn()) return AccountLink::LogInToFacebook();
  if (task.start) return task.start();
  if (Social::FBGetNumberOfFriends() < task.friends) return ShowRefusal(ScriptLocalization::notifi_need_more_friend());
  PayTask(task);
  ReloadUI();
  TellReward(task);
}

void PopupSocial::ClosePopup() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideCommunityPopup();
}

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/secrets.h"
#include "engine/device/social_stand_in.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/net/social_messages.h"
#include "game/social/button_screenshot.h"
#include "game/social/clan_panel.h"
#include "game/social/popup_social.h"
#include "game/state/purse.h"
#include "game/state/social_manager.h"
#include "tests/game/home/home_play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

using Agreement = SocialStandIn::Answer;

class ProfileTest : public HomePlay {
 protected:
  static std::string Read(const std::string& popup, const std::string& label) {
    return run().FindPopup(popup)->FindPart<Label>(label)->text();
  }
  void OpenCommunity() {
    GoHome();
    if (!CachePvp::isConnectServer) GoOnline();
    scene().ShowCommunityPopup();
    hand.Wait(0.5);
  }
};

TEST_F(ProfileTest, ShowsWhateverAnotherPlayersRecordHolds) {
  const struct {
    const char *data, *craft;
  } cases[] = {
      {"", "0/8 0/7 0/3"},
      {"no json", "0/8 0/7 0/3"},
      {R"({"listAirCraft": "all"})", "0/8 0/7 0/3"},
      {R"({"listAirCraft": [1], "listRankPlane": [9], "listWingman": [1, 1], "listRankWingman": [2], "selectedShip": 77})",
       "0/8 1/7 0/3"},
      {R"({"listAirCraft": [1, 0, 0, 1, 1, 1, 0, 0, 0, 1], "listRankPlane": [1, 1, 1, 1, 1, 2, 3, 3, 3, 6],
           "listLevelPlane": [-5], "selectedShip": -2147483648})",
       "3/8 0/7 0/3"},
      {R"({"listAirCraft": [1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 1], "listRankPlane": [], "listWing": [1, 1, 1]})",
       "1/10 0/7 3/3"}};
  GoHome();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.data);
    Mp::Pvp::Player player{.code = "200", .name = "[b]x", .gold = -1, .levelValue = -5, .data = each.data, .vip = -9};
    run().ShowProfilePopup(player);
    hand.Wait(0.1);
    EXPECT_EQ(
        Read("profile", "lPlaneValue") + ' ' + Read("profile", "lDroneValue") + ' ' + Read("profile", "lWingValue"),
        each.craft);
    EXPECT_EQ(MarkedText(Read("profile", "lName")).plain, "[b]x");
    run().ShowProfilePopupOnTop(player);
    hand.Wait(0.1);
    EXPECT_EQ(Read("profile_on_top", "lPlaneValue"), Read("profile", "lPlaneValue"));
    run().HideProfilePopupOnTop();
  }
}

// ---- the clan panel

TEST_F(ProfileTest, OffersToJoinAClanThatHasRoomForThePlayer) {
  const struct {
    int32_t role, members, level;
    bool isAsked;
    std::string buttons;
  } cases[] = {{CachePvp::HAS_NO_CLAN, 3, 8, false, "join"},
               {CachePvp::HAS_NO_CLAN, 3, 9, false, ""},
               {CachePvp::HAS_NO_CLAN, 50, 1, false, ""},
               {CachePvp::CLAN_MEMBER, 3, 1, false, ""},
               {CachePvp::HAS_NO_CLAN, 3, 1, true, "greyed"}};
  GoHome();
  GoOnline();
  Mp::Pvp::Player player{.code = "200", .name = "Ace", .playerClan = PlayerClan{.id = 7, .name = "Wing"}};
  auto member = [](const char* code) { return Mp::Pvp::Player{.code = code, .name = code}; };
  auto buttons = [] {
    return std::string(Shows("buttonJoinClanInfo") ? "join" : "") +
           (Shows("buttonJoinDeactiveClanInfo") ? "greyed" : "");
  };
  ClanInfo clan{.id = 7,
                .name = "Wing",
                .size = 50,
                .master = member("M"),
                .viceMaster = {member("A"), member("B")},
                .members = {member("C")}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    CachePvp::TypeMemberClan = each.role;
    CachePvp::listClanIdRequest.assign(each.isAsked, 7);
    clan.totalMember = each.members, clan.requiredLevel = each.level;
    server.Answer(SCClanInfo{.info = clan});
    run().ShowProfilePopup(player);
    hand.Wait(0.4);
    Press("buttonNameClan");
    EXPECT_EQ(buttons(), each.buttons);
  }
  std::string listed;
  for (const auto& each : Scenes::FindFirst<InfiniteListPopulatorClanInfo>()->originalData) listed += each.code;
  EXPECT_EQ(listed, "MBAC");

  CachePvp::listClanIdRequest.clear();
  run().ShowProfilePopup(player);
  Press("buttonNameClan");
  for (auto [status, toast] : {std::pair(11, "This clan is full."), {1, ""}, {0, ""}}) {
    hand.Wait(2);
    SCClanJoinRequest reply{.id = 7};
    reply.status = status;
    server.Answer(reply);
    Press("buttonJoinClanInfo/join");
    EXPECT_EQ(Toast(), toast);
    EXPECT_EQ(buttons(), status ? "join" : "greyed");
  }
  EXPECT_EQ(CachePvp::listClanIdRequest, std::vector<int64_t>{7});
  hand.Back();
  hand.Wait(0.5);
  EXPECT_EQ(OpenPopups(), "profile") << "the key closes the panel first";

  CachePvp::listClanIdRequest.clear();
  Press("buttonNameClan");
  server.Drop();
  hand.Wait(0.1);
  Press("buttonJoinClanInfo/deny");
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
}

// ---- the community's tasks

TEST_F(ProfileTest, EachTaskPaysOnce) {
  SocialStandIn& network = *SocialStandIn::Instance();
  network.answer = Agreement::Agree;
  OpenCommunity();
  server.Ignore("stats_friendship");
  CachePvp::CountFriendsVuro(20);
  auto comeBack = [this] {
    hand.Wait(1.5);
    engine.Pause(true);
    engine.Pause(false);
    hand.Wait(1);
  };
  Press("likeFB/button");  // logs in
  hand.Wait(1);
  const struct {
    const char* task;
    int32_t gold, gems;
    bool opensPage;
  } tasks[] = {{"likeFB", 2000, 10, true},        {"joinGroupFB", 1000, 10, true}, {"followInstagram", 1000, 10, true},
               {"followTwitter", 1000, 10, true}, {"shareFB", 1000, 10, false},    {"friends1", 1000, 4, false},
               {"friends5", 2000, 20, false},     {"friends10", 4000, 40, false},  {"friends20", 10000, 100, false}};
  for (int round = 0; round < 2; ++round) {
    for (const auto& each : tasks) {
      SCOPED_TRACE(each.task);
      int32_t gold = Purse::Total(Purse::Gold), gems = Purse::Total(Purse::Gem);
      Device::Take();
      Press(each.task + std::string("/button"));
      if (each.opensPage) comeBack();
      hand.Wait(1);
      EXPECT_EQ(Device::Take("open http").size(), size_t(each.opensPage));
      EXPECT_EQ(Purse::Total(Purse::Gold) - gold, round ? 0 : each.gold);
      EXPECT_EQ(Purse::Total(Purse::Gem) - gems, round ? 0 : each.gems);
    }
    Restart(Crash, "Empty");
    SocialStandIn::Instance()->answer = Agreement::Agree;
    OpenCommunity();
  }
  EXPECT_EQ(CacheGame::GetNumberDailyQuestAchieved("ShareFacebook"), 2);
  Calendar::Set(Calendar::Now() + Interval::Days(1));
  CachePvp::timeFromServer(Calendar::Now().Text(CachePvp::kServerTimeForm));
  EXPECT_TRUE(PopupSocial::CanShareFacebook());
}

TEST_F(ProfileTest, ATaskPaysAlsoWhenItsPopupWasClosedMeanwhile) {
  OpenCommunity();
  const int32_t gold = Purse::Total(Purse::Gold);
  Press("followTwitter/button");
  scene().HideCommunityPopup();
  engine.Pause(true);
  engine.Pause(false);
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + 1000);
  EXPECT_TRUE(hand.WaitUntil([] { return Toast() != ""; }, 2));
}

TEST_F(ProfileTest, ARefusedCountOfFriendsLeavesTheLastOne) {
  GoHome();
  GoOnline();
  CachePvp::FriendshipStats.numFriend = 4;
  server.Push("stats_friendship", R"({"status": 1, "code": "100001", "friendshipStats": {}})");
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::FriendshipStats.numFriend, 4);
}

TEST_F(ProfileTest, ACancelledLogInOrShareHasNoConsequence) {
  OpenCommunity();
  int32_t gold = Purse::Total(Purse::Gold);
  Press("shareFB/button");
  EXPECT_EQ(Time::Scale(), 0) << "the game stands still behind the sheet";
  hand.Back();
  hand.Wait(0.5);
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_EQ(Toast(), "The log-in failed. Try again!");
  EXPECT_FALSE(SocialManager::FBIsLoggedIn());
  Press("shareFB/button");
  Press("choice1");
  hand.Wait(2);
  ASSERT_TRUE(SocialManager::FBIsLoggedIn());
  Press("shareFB/button");
  Press("cancel");
  hand.Wait(1);
  SocialStandIn::Instance()->postId = "42";
  Press("shareFB/button");
  Press("choice1");
  hand.Wait(1);
  EXPECT_EQ(Purse::Total(Purse::Gold), gold);
  EXPECT_FALSE(Secrets::Get("M_FacebookUserToken").empty());
  EXPECT_FALSE(Store::Has("M_FacebookUserToken"));
  EXPECT_FALSE(Logged(SocialManager::FBGetUserToken()));
}

TEST_F(ProfileTest, ASilentGraphLinksNobody) {
  GoHome();
  GoOnline();
  SocialStandIn::Instance()->answer = Agreement::Agree;
  SocialStandIn::Instance()->reachable = false;
  Press("playerButton");
  Press("buttonFacebook");
  hand.Wait(0.5);
  EXPECT_TRUE(server.Take("validate_facebook_id").empty());
  EXPECT_TRUE(Logged("can't be reached"));
  EXPECT_TRUE(Shows("buttonFacebook")) << "the player can try again";
}

TEST_F(ProfileTest, AFailedLinkBringsTheOwnNameBack) {
  CachePvp::Name("Nova");
  GoHome();
  GoOnline();
  SocialStandIn::Instance()->answer = Agreement::Agree;
  server.Answer("validate_facebook_id");
  server.Answer("facebook_connect", R"({"status": 2})");
  Press("playerButton");
  for (bool answered : {true, false}) {
    if (!answered) server.Ignore("facebook_connect");
    Press("buttonFacebook");
    hand.Wait(answered ? 0 : 15);
    EXPECT_EQ(Read("profile", "lName"), "Nova") << answered;
    EXPECT_TRUE(Shows("buttonFacebook"));
  }
}

TEST_F(ProfileTest, TheServerLearnsOfNewFriendsOnceTheLineIsBack) {
  GoHome();
  SocialStandIn::Instance()->answer = Agreement::Agree;
  SocialManager::FBLogIn();
  hand.Wait(0.5);
  run().ShowProfilePopup();
  hand.Wait(0.5);
  run().HideProfilePopup();
  GoOnline();
  for (size_t sent : {1, 0}) {
    run().ShowProfilePopup();
    hand.Wait(0.5);
    EXPECT_EQ(server.Take("facebook_friends").size(), sent);
    run().HideProfilePopup();
  }
}

TEST_F(ProfileTest, AScreenshotCarriesTheMarkAndTheButtonReturns) {
  Open("Empty");
  Ref<SceneObject> button = Instantiate("social/screenshot_button");
  auto shared = [&] {
    button->Get<ButtonScreenshotAndShareFB>()->ScreenshotAndShareFBEndPVP();
    EXPECT_FALSE(button->Get<Button>()->enabled());
    hand.Wait(1);
    EXPECT_TRUE(button->Get<Button>()->enabled());
    return Device::Take("social picture ");
  };
  ASSERT_EQ(shared().size(), 1u);

  for (int android : {23, 24}) {
    SocialStandIn::Instance()->android = android;
    button->SetActive(false);
    button->SetActive(true);
    EXPECT_EQ(button->active(), android < 24);
  }
}

// ---- one account on two devices

class AccountLinkTest : public Play {
 protected:
  AccountLinkTest() { Calendar::Set(DateTime(2031, 5, 17, 12)); }

  void Launch() {
    Restart();
    hand.Wait(1);
    ASSERT_TRUE(NetManager::IsOnline());
    PreparedSave::SkipCalendars();
    Open("Empty");
    Open("Home");
    hand.Wait(0.7);
  }
  // Another device, whose player has begun a game of their own.
  void ChangeDevice() {
    Files::Replace(Folders::Data() + "/identifier", "another device");
    std::remove((Folders::Data() + "/social-session").c_str());
    CachePvp::ClearPlayerPref();
    CacheGame::SetMaxLevel("Normal", 5);
    Launch();
    ASSERT_EQ(CachePvp::Code(), "100002");
  }
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }

  StandIn server;
};

TEST_F(AccountLinkTest, AFacebookUserFindsTheirAccountOnAnotherDevice) {
  CacheGame::SetMaxLevel("Normal", 20);
  Launch();
  for (bool isSecond : {false, true}) {
    if (isSecond) ChangeDevice();
    Press("playerButton");
    Press("buttonFacebook");
    Press("choice2");
    hand.Wait(1.5);
    EXPECT_EQ(CachePvp::FacebookId(), "8002");
  }
  EXPECT_EQ(CachePvp::FriendshipStats.numFriendFb, 3);
  Launch();
  EXPECT_EQ(CachePvp::Code(), "100001");
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 20);
}

TEST_F(AccountLinkTest, APlayerHearsThatAnAccountIsTakenOverAtHomeOnly) {
  Launch();
  Press("playerButton");
  Press("buttonFacebook");
  Press("choice2");
  hand.Wait(1.5);
  ChangeDevice();
  CachePvp::Name("Nova");
  Open("PVPMain");
  PopupManager::Instance()->ShowProfilePopup();
  hand.Wait(0.5);
  Press("buttonFacebook");
  Press("choice2");
  EXPECT_EQ(HomePlay::Toast(), ScriptLocalization::notifi_login_facebook_fail());
  EXPECT_EQ(PopupManager::Instance()->FindPopup("profile")->FindPart<Label>("lName")->text(), "Nova");
  EXPECT_TRUE(HomePlay::Shows("buttonFacebook"));
}

TEST_F(AccountLinkTest, APlayerOfTheGameServiceChoosesBetweenTwoAccounts) {
  for (bool takes : {false, true}) {
    SCOPED_TRACE(takes);
    if (!takes) {
      CacheGame::SetMaxLevel("Normal", 20);
      Launch();
    }
    if (!takes) {
      SocialManager::LoginGameCenter();
      hand.Wait(0.3);
      Press("choice1");
      hand.Wait(0.5);
      EXPECT_EQ(CachePvp::GamecenterId(), "G:8001");
      ChangeDevice();
    }
    SocialManager::LoginGameCenter();
    hand.Wait(0.3);
    Press("choice1");
    hand.Wait(0.5);
    Press(takes ? "keep" : "take");
    Press("confirm/no");
    Press(takes ? "take" : "keep");
    Press("confirm/yes");
    hand.Wait(0.5);
    Launch();
    EXPECT_EQ(CachePvp::Code(), takes ? "100001" : "100002");
    EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), takes ? 20 : 5);
  }
}

}  // namespace

// Another account takes over the device. Nothing of the former one may be shown or sent.

#include <set>

#include "engine/device/social_stand_in.h"
#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/net/login.h"
#include "game/net/login_messages.h"
#include "game/net/message.h"
#include "game/net/net_manager.h"
#include "game/social/account_link.h"
#include "game/state/craft_entry.h"
#include "game/state/paid_records.h"
#include "game/state/social_manager.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/accounts.h"
#include "tests/game/net/server_samples.h"

namespace {

struct ByKey : PopupCache {
  using PopupCache::Show;
};

class AccountChangeTest : public HomePlay {
 protected:
  // The samples' friend, clan and rivals.
  static bool IsOfFormer(const std::string& text) {
    return text.find("Kim") != text.npos || text.find("Wings") != text.npos;
  }
  static std::string Shown() {
    std::string found;
    for (Ref<Label>& label : Scenes::FindAll<Label>()) {
      if (label->isActive() && IsOfFormer(label->text())) found += label->object().Path() + ": " + label->text() + '\n';
    }
    return found;
  }
  // Opens each popup of players, clans and matches, one at a time.
  void OpenEach(const std::function<void(const std::string& key)>& look) {
    for (const PopupRow& row : PopupManager::Listed::Rows()) {
      if (row.back != Back::Closes) continue;
      (static_cast<PopupCache&>(run()).*&ByKey::Show)(row.key);
      hand.Wait(0.1);
      look(row.key);
      run().Close(row.key);
    }
  }
  void HearEverything() {
    // All but what would change the account or the scene now.
    const std::set<std::string> others = {"get_token",
                                          "validate_token",
                                          "validate_device_id",
                                          "validate_facebook_id",
                                          "validate_app_center_id",
                                          "facebook_connect",
                                          "app_center_connect",
                                          "update_player",
                                          "force_update",
                                          "session_information"};
    ServerSamples samples;
    for (const Json::Member& message : samples.messages()) {
      if (!others.contains(message.name) && !samples.CallsToAMatch(message.name))
        server.Push(message.name, message.value.Dump());
    }
    hand.Wait(0.1);
  }
};

TEST_F(AccountChangeTest, ForgetsClanFriendsBoardsAndMatches) {
  GoHome();
  GoOnline();
  CachePvp::Name("Nova");
  int showing = 0;
  OpenEach([&](const std::string&) {
    HearEverything();
    showing += !Shown().empty();
  });
  EXPECT_GT(showing, 10) << "or this test sees nothing";

  server.TakeEvents();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  ASSERT_EQ(CachePvp::Code(), "200002");
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(CachePvp::TypeMemberClan, CachePvp::CLAN_LOADING);
  for (const Json& push : server.Take("update_player")) EXPECT_FALSE(IsOfFormer(push.Dump()));
  OpenEach([](const std::string& key) { EXPECT_EQ(Shown(), "") << key; });
  for (const char* scene : {"SelectLevel", "PVPMain", "PVPEndGame", "Home"}) {
    Open(scene);
    hand.Wait(0.5);
    EXPECT_EQ(Shown(), "") << scene;
  }
}

TEST_F(AccountChangeTest, TheHomeScreenShowsTheShipOfTheNewAccount) {
  CraftEntry former = AircraftTypeEnum::MacBird;
  former.Unlock();
  former.Equip();
  GoHome();
  GoOnline();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  CraftEntry ship = CraftEntry::Equipped(Card::kAircraft);
  ASSERT_NE(ship.Name(), former.Name());
  EXPECT_EQ(Scenes::Find("ships")->FindPart<Label>("words")->text(), ship.Name());
}

// ---- the way into the other account

struct AccountTaken : HomePlay, testing::WithParamInterface<const char*> {
  const std::string step = GetParam();

  // Each step's way to name the account 200002, as the server does it.
  std::string Answer() const {
    Mp::Pvp::Player player = VeteranRecord();
    player.facebookId = "8001";
    player.appCenterId = "G:8001";
    return Json(Json::Object{{"player", DictionaryUtils::encodeVariables(player)}, {"token", "their token"}}).Dump();
  }
  void Offer() {
    Mp::Pvp::Player player = VeteranRecord();
    if (step == "validate_token") server.Push(SCValidateDeviceId{.token = "their token", .player = player});
    if (step == "facebook_connect") server.Push(SCValidateFacebookId{.player = player});
    if (step == "app_center_connect")
      Messages::Send(EventName::SyncData::SyncFromServerToClient, DataSync{.player = player, .fromGameCenter = true});
    hand.Wait(0.1);
  }
  void BeginWithoutAnswer() {
    GoHome();
    GoOnline();
    CachePvp::facebookUser = FBUser{"8001", "Robin Vale"};
    for (const char* event : {"validate_token", "facebook_connect", "app_center_connect"}) server.Ignore(event);
    Offer();
    ASSERT_EQ(CachePvp::Code(), "200002");
  }
};

TEST_P(AccountTaken, IsOfflineAndHearsNothingUntilTheConnectionIsTheNewAccounts) {
  BeginWithoutAnswer();
  const int32_t logins = Login::count;
  EXPECT_EQ(server.Take(step).size(), 1u);
  EXPECT_FALSE(NetManager::IsOnline());

  server.Push("update_player", R"({"player": {"code": "100001", "medal": 5}})");
  server.Push("clan_info", R"({"info": {"id": 5, "name": "Wings"}})");
  server.Push("force_update", R"({"gold": 5, "gem": 5, "vipPoint": 5})");
  CacheGame::SetTotalGem(56, "", "");
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Code(), "200002");
  EXPECT_EQ(CachePvp::Medal(), 0);
  EXPECT_EQ(CachePvp::GetGold(), 7777);
  EXPECT_FALSE(CachePvp::clanInfo);
  EXPECT_TRUE(server.Take("update_player").empty());

  // The server resumes the session, which is still the former account's.
  server.greeting = "{}";
  server.Drop();
  hand.Wait(2);
  EXPECT_FALSE(NetManager::IsOnline());
  server.Answer(step, Answer());
  hand.Wait(4);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(Login::count, logins + 1);
  EXPECT_EQ(CachePvp::MyCode, 200002) << "by which the relay of a match knows the player";
  EXPECT_EQ(server.Take("update_player").at(0)["player"]["code"], Json("200002"));
}

INSTANTIATE_TEST_SUITE_P(Ways, AccountTaken,
                         testing::Values("validate_token", "facebook_connect", "app_center_connect"),
                         [](const auto& info) { return info.param; });

TEST_F(AccountChangeTest, AReplyThatNamesAnotherAccountIsALogIn) {
  const char* const kNamed = R"({"player": {"code": "200002"}})";
  for (const char* event : {"update_player", "facebook_connect", "app_center_connect"}) {
    SCOPED_TRACE(event);
    CachePvp::Code("100001");
    GoHome();
    const int32_t logins = Login::count;
    if (!NetManager::IsOnline()) GoOnline();
    server.TakeEvents();
    server.Push(event, kNamed);
    hand.Wait(0.1);
    EXPECT_TRUE(NetManager::IsOnline());
    EXPECT_GT(Login::count, logins);
    EXPECT_EQ(CachePvp::MyCode, 200002);
    EXPECT_TRUE(server.Take("validate_token").empty());
  }
}

TEST_F(AccountChangeTest, AnAccountTakenWithoutALineIsNotPlayedInTheSessionOfTheFormer) {
  GoHome();
  GoOnline();
  server.isDown = true;
  server.Drop();
  hand.Wait(0.5);
  Messages::Send(EventName::SyncData::SyncFromServerToClient,
                 DataSync{.token = "their token", .player = VeteranRecord()});
  ASSERT_EQ(CachePvp::Code(), "200002");
  server.TakeEvents();
  server.Ignore("validate_token");
  server.greeting = "{}";  // the server resumes the session
  server.isDown = false;
  hand.Wait(12);
  EXPECT_FALSE(server.Take("validate_token").empty());
  EXPECT_FALSE(NetManager::IsOnline());
  EXPECT_TRUE(server.Take("update_player").empty()) << "or its progress would overwrite the former account's";
}

TEST_F(AccountChangeTest, AMembershipThatWasHandedOnIsGoneFromTheFormer) {
  CachePvp::Code("100001");
  PaidRecords::SetMembershipEnd(Calendar::Now() + Interval::Days(7));
  PaidRecords::HandMembershipTo("200002");
  EXPECT_LT(PaidRecords::GetMembershipEnd(), Calendar::Now());
  CachePvp::Code("200002");
  EXPECT_GT(PaidRecords::GetMembershipEnd(), Calendar::Now());
}

TEST_F(AccountChangeTest, ALateReplyAboutTheFormerAccountIsIgnored) {
  GoHome();
  GoOnline();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(0.5);
  ASSERT_TRUE(NetManager::IsOnline());
  server.TakeEvents();
  server.Push("update_player", R"({"player": {"code": "100001"}})");
  server.Push("get_token", R"({"code": "100001", "token": "new"})");
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Code(), "200002");
  EXPECT_TRUE(server.Take("update_player").empty()) << "or its progress would overwrite the former account's";
}

// The player has logged in to Facebook before the server found the device's account.
TEST_F(AccountChangeTest, AFacebookUserBringsTheProgressOfTheirAccount) {
  Mp::Pvp::Player another = VeteranRecord();
  another.code = "300003";
  another.gold = 88;
  GoHome();
  GoOnline();
  CachePvp::facebookUser = FBUser{"8001", "Robin Vale"};
  server.Answer(SCFacebookConnect{.player = another, .token = "another token"});
  const int32_t logins = Login::count;
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(0.5);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(Login::count, logins + 2);
  EXPECT_EQ(CachePvp::Code() + CachePvp::Token(), "300003another token");
  EXPECT_EQ(CachePvp::GetGold(), 88);
}

TEST_F(AccountChangeTest, AFacebookUsersProgressThatCannotBeReadIsNotOverwritten) {
  GoHome();
  GoOnline();
  CachePvp::facebookUser = FBUser{"8001", "Robin Vale"};
  server.Answer(
      SCFacebookConnect{.player = {{.code = "300003", .data = R"({"currentLevel3Mode": 7})"}}, .token = "another"});
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(0.5);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code() + CachePvp::Token(), "200002their token");
  EXPECT_EQ(server.Take("validate_token").size(), 2u) << "the connection was the other account's";
  for (const Json& sent : server.Take("update_player")) EXPECT_EQ(sent["player"]["code"], Json("200002"));
}

// The server forgets the link, and offers the device's account once more.
TEST_F(AccountChangeTest, AFacebookUserGetsTheirAccountAlthoughTheLineBreaks) {
  GoHome();
  GoOnline();
  CachePvp::facebookUser = FBUser{"8001", "Robin Vale"};
  server.Ignore("facebook_connect");
  server.Push(SCValidateFacebookId{.player = VeteranRecord()});
  hand.Wait(0.1);
  Mp::Pvp::Player former = VeteranRecord();
  former.code = "100001";
  former.gold = 88;
  server.Answer(SCValidateDeviceId{.token = "scripted token", .player = former});
  server.Answer(SCFacebookConnect{.player = VeteranRecord(), .token = "their token"});
  server.Drop();
  hand.Wait(3);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code() + CachePvp::Token(), "200002their token");
  EXPECT_EQ(CachePvp::GetGold(), 7777);
}

TEST_F(AccountChangeTest, TheServersAccountCanOnlyBeChosenOnline) {
  GoHome();
  GoOnline();
  run().ShowSyncPopup(VeteranRecord(), "");
  server.isDown = true;
  server.Drop();
  hand.Wait(0.5);
  Press("take");
  Press("confirm/yes");
  EXPECT_EQ(CachePvp::Code(), "100001");
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 8);
  EXPECT_EQ(OpenPopups(), "sync");
  Press("confirm/no");
  Press("keep");
  Press("confirm/yes");
  EXPECT_EQ(OpenPopups(), "");
}

TEST_F(AccountChangeTest, ARefusedLinkChangesNothingAndSaysWhy) {
  GoHome();
  GoOnline();
  for (const char* event : {"facebook_connect", "app_center_connect"}) {
    server.TakeEvents();
    server.Push(event, R"({"status": 2, "message": "Linked to )" + std::string(event) +
                           R"(", "token": "theirs", "player": {"code": "200002", "name": "Ace"}})");
    hand.Wait(0.3);
    EXPECT_EQ(Toast(), "Linked to " + std::string(event));
    EXPECT_EQ(CachePvp::Code() + CachePvp::Name() + CachePvp::Token(), "100001scripted token");
    EXPECT_TRUE(server.TakeEvents().empty());
    hand.Wait(2);
  }
}

TEST_F(AccountChangeTest, AUserOfASocialNetworkIsLookedUpAgainAfterARefusal) {
  SocialStandIn::Instance()->answer = SocialStandIn::Answer::Agree;
  const struct {
    const char *question, *link;
    void (*logIn)();
  } networks[] = {{"validate_facebook_id", "facebook_connect", AccountLink::LogInToFacebook},
                  {"validate_app_center_id", "app_center_connect", AccountLink::LogInToGameCenter}};
  GoHome();
  GoOnline();
  for (const auto& [question, link, logIn] : networks) {
    SCOPED_TRACE(question);
    server.Answer(question, R"({"status": 1})");
    logIn();
    hand.Wait(9);
    EXPECT_TRUE(server.Take(link).empty());
    hand.Wait(3);
    EXPECT_EQ(server.Take(question).size(), 4u);
    EXPECT_EQ(server.Take(link).at(0)["dataSyncType"], Json(kKeepDeviceData));
  }
}

}  // namespace

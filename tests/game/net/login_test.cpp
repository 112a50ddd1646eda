/*
 * Runs the game's log-in against a scripted server and checks which requests it sends, which code
 * and token it keeps and whether it ends up online. A test first prepares the saved account and
 * the server's greeting and answers, then launches the game and compares what the server has
 * recorded. Reading the recorded requests also removes them, so each check sees only what came
 * since the last one. Further tests drop the line, crash the program or push replies unasked, to
 * show what is repeated, what is kept and what is ignored.
 */
#include "game/net/login.h"

#include <filesystem>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/device/secrets.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "game/net/cache_avatar_manager.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/popups/order.h"
#include "game/state/cache_game.h"
#include "game/state/social_manager.h"
#include "tests/game/net/accounts.h"
#include "tests/scripted_server.h"

namespace {

using Events = std::vector<std::string>;

class LoginTest : public OnlinePlay {
 protected:
  // Starts the program anew and lets the log-in run.
  void Launch() {
    Restart();
    // Long enough for a log-in whose steps are all answered, but shorter than the pause before a
    // refused step is repeated.
    hand.Wait(0.5);
  }
  // The requests so far, without those that scenes send by themselves.
  Events Requests() {
    // This also removes the requests that are filtered out below, so anything wanted from them
    // must be taken before.
    Events events = server.TakeEvents();
    std::erase_if(events, [](const std::string& event) {
      return !event.starts_with("validate_") && !event.starts_with("update_") && event != "get_token" &&
             event != "cs_client_info" && event != "facebook_connect" && event != "buy_iap";
    });
    return events;
  }
  static void SaveAccount(const std::string& token = "old token") {
    // The code goes first, because the token is stored together with the code it belongs to.
    CachePvp::Code("100007");
    CachePvp::Token(token);
  }
  static void ReportPurchase(const std::string& transaction) {
    CachePvp::LogIAPToServer("gems", "0.99", "USD", "shop", 1, "gem_1", transaction, "game", "secret receipt", "today");
  }
  Events PurchasesReported() {
    Events transactions;
    // Taking the reports removes them, so a second call returns only those sent since.
    for (const Json& report : server.Take("buy_iap")) transactions.push_back(report["transactionID"].Text());
    return transactions;
  }
};

TEST_F(LoginTest, FollowsTheStatusOfEachReply) {
  // What follows a successful log-in, in this order.
  const Events online = {"update_player", "cs_client_info", "update_device_id"};
  // The cases show the rules. No status means accepted. Status 2 for a token leads to a request
  // for a new one, while 1 and 9 leave the game offline with its account. A refused get_token must
  // not store the code and token that came with it, and a null token leaves the old one. A
  // greeting with LOGGED_IN 0 starts no log-in.
  const struct {
    const char *savedToken, *greeting, *validated, *issued;
    Events requests;
    bool goesOnline;
    const char *code, *token;
  } cases[] = {{"",
                R"({"state": 1})",
                "",
                R"({"code": "100009", "token": "new"})",
                {"validate_device_id", "get_token"},
                true,
                "100009",
                "new"},
               {"old", R"({"state": 1})", "{}", "", {"validate_token"}, true, "100007", "old"},
               {"old", R"({"state": 1})", R"({"status": 1})", "", {"validate_token"}, false, "100007", "old"},
               {"old", R"({"state": 1})", R"({"status": 9})", "", {"validate_token"}, false, "100007", "old"},
               {"old",
                R"({"state": 1})",
                R"({"status": 2})",
                R"({"code": "100009", "token": "new"})",
                {"validate_token", "get_token"},
                true,
                "100009",
                "new"},
               {"old",
                R"({"state": 1})",
                R"({"status": 2})",
                R"({"status": 1, "code": "0", "token": "bad"})",
                {"validate_token", "get_token", "update_device_id"},
                false,
                "100007",
                "old"},
               {"old",
                R"({"state": 1})",
                R"({"status": 2})",
                R"({"code": "100007", "token": null})",
                {"validate_token", "get_token"},
                true,
                "100007",
                "old"},
               {"old", R"({"state": 1, "LOGGED_IN": 0})", "{}", "", {}, false, "100007", "old"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    CachePvp::ClearPlayerPref();
    CacheGame::SetMaxLevel("Normal", 5);
    SaveAccount(each.savedToken);
    server.greeting = each.greeting;
    server.Answer("validate_token", each.validated);
    server.Answer("get_token", each.issued);
    Launch();
    Events expected = each.requests;
    if (each.goesOnline) expected.insert(expected.end(), online.begin(), online.end());
    Events sent = Requests();
    // Only neighbours that are equal are merged, so a repeated request elsewhere in the sequence
    // still fails the test.
    sent.erase(std::unique(sent.begin(), sent.end()), sent.end());  // a scene may push the player again
    EXPECT_EQ(sent, expected);
    EXPECT_EQ(NetManager::IsOnline(), each.goesOnline);
    EXPECT_EQ(CachePvp::Code(), each.code);
    EXPECT_EQ(CachePvp::Token(), each.token);
  }
}

TEST_F(LoginTest, RepeatsAStepThatIsRefusedOrNotAnswered) {
  const struct {
    const char *token, *step;
    bool isRefused;
    // Seconds until the step is sent again: 3 after a refusal, 18 without an answer.
    double pause;
  } cases[] = {{"old", "validate_token", true, 3},
               {"old", "validate_token", false, 18},
               {"", "validate_device_id", false, 18},
               {"", "get_token", true, 3}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.step);
    CachePvp::ClearPlayerPref();
    CacheGame::SetMaxLevel("Normal", 5);
    SaveAccount(each.token);
    // Lets the cases without a token get past this step. It has to come before the handler below,
    // which replaces it when this is the step under test.
    server.Answer("validate_device_id");
    int asked = 0;
    server.On(each.step, [&](const Json&) {
      // One reply serves all the steps, as it carries both a code and a token.
      if (++asked == 2) return server.Push(each.step, R"({"code": "100007", "token": "new"})");
      if (each.isRefused) server.Push(each.step, R"({"status": 1})");
    });
    Launch();
    EXPECT_FALSE(NetManager::IsOnline());
    // With the half second in Launch, a pause of 3 is checked at 2.5 and at 4.5 seconds, and a
    // pause of 18 at 17.5 and 19.5.
    hand.Wait(each.pause - 1);
    EXPECT_EQ(asked, 1);
    hand.Wait(2);
    EXPECT_EQ(asked, 2);
    EXPECT_TRUE(NetManager::IsOnline());
    // Longer than either pause, so a timer that was still running would have sent the step a third
    // time.
    hand.Wait(20);
    EXPECT_EQ(asked, 2);
    // Replaces the handler, which refers to variables of this round and must not be called after
    // it.
    server.Answer(each.step);
  }
}

// A slow server is asked again, and then answers both times.
TEST_F(LoginTest, ASecondAnswerToAStepChangesNothing) {
  const char* const kNewAccount = R"({"code": "100009", "token": "new"})";
  // The server stays quiet, so the test alone decides when and how often an answer comes.
  for (const char* event : {"validate_device_id", "get_token", "validate_token"}) server.Ignore(event);
  Launch();
  for (int times = 0; times < 2; ++times) server.Push("validate_device_id");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("get_token").size(), 1u);
  server.Push("get_token", kNewAccount);
  hand.Wait(0.1);
  // A name given between the two answers would be lost if the second one set up the account
  // afresh.
  CachePvp::Name("Nova");
  server.Push("get_token", kNewAccount);
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Name(), "Nova");

  Launch();
  server.Push("validate_token");
  hand.Wait(0.1);
  ASSERT_TRUE(NetManager::IsOnline());
  bool isFounded = false;
  // The order is still waiting when the second answer arrives. It has to survive that and get its
  // reply.
  Order(CSClanCreate{.name = "Wings"}, [&](auto&) { isFounded = true; }).Send();
  server.Push("validate_token");
  server.Push("clan_create", R"({"info": {"id": 5}})");
  hand.Wait(0.1);
  EXPECT_TRUE(isFounded) << "the second answer is no new log-in";
}

TEST_F(LoginTest, AnAccountIsLoggedInToAlthoughTheServerOffersItTwiceAndThenIsBusy) {
  server.Ignore("validate_device_id");
  server.Answer("validate_token", R"({"status": 1})");
  Launch();
  for (int times = 0; times < 2; ++times)
    server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  // The first attempt was refused, so the log-in has to come from the repetition, for which the
  // next four seconds leave room.
  server.Answer("validate_token");
  hand.Wait(4);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code(), "200002");
}

TEST_F(LoginTest, ANewAccountThatALostLineCutOffIsAskedForAgain) {
  server.Ignore("get_token");
  Launch();
  server.Answer("get_token", R"({"code": "100009", "token": "new"})");
  // Unlike a state of 1, this greeting doesn't call for a log-in. The game has to see for itself
  // that it still lacks an account.
  server.greeting = "{}";  // the server resumes the session of the account that it has made
  server.Drop();
  hand.Wait(5);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code() + CachePvp::Token(), "100009new");
}

TEST_F(LoginTest, OnlyARefusalThatStaysMeansThatTheDeviceHasNoAccount) {
  // After one refusal the second request brings the device's account. After four the game stops
  // asking and gets a new account, 100001.
  for (int refusals : {1, 4}) {
    SCOPED_TRACE(refusals);
    CachePvp::ClearPlayerPref();
    int asked = 0;
    server.On("validate_device_id", [&](const Json&) {
      if (++asked <= refusals) return server.Push("validate_device_id", R"({"status": 1})");
      server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
    });
    Launch();
    hand.Wait(10);
    EXPECT_TRUE(NetManager::IsOnline());
    EXPECT_EQ(CachePvp::Code(), refusals == 1 ? "200002" : "100001");
    EXPECT_EQ(asked, refusals == 1 ? 2 : 4);
  }
}

TEST_F(LoginTest, ResumesTheSessionAfterADrop) {
  Open("Empty");
  GoOnline();
  int disconnects = 0;
  // Counts how often the event is posted: once for the drop, and once more when the connection is
  // back.
  Messages::Listen(EventName::ChangeProperties::DisconnectFromServer, Scenes::Find("ZQNetMain"),
                   [&] { ++disconnects; });
  // No state of 1 here, so the session goes on without a new log-in. The server's time is written
  // with the day first.
  server.greeting = R"({"localTimeString": "31/12/2019 23:59:59"})";
  server.Drop();
  hand.Wait(0.5);
  EXPECT_FALSE(NetManager::IsOnline());
  EXPECT_EQ(disconnects, 1);
  // Reported while offline, so it has to be kept and sent after the reconnection.
  ReportPurchase("while away");

  hand.Wait(1);
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(disconnects, 2) << "a reconnection posts it too";
  // The new connection names the account and the earlier session, by which the server can resume
  // it.
  EXPECT_TRUE(server.connections.back().ends_with("&code=100001&session=socket1"));
  // No validate_token and no get_token: a resumed session skips the log-in steps.
  EXPECT_EQ(Requests(), (Events{"buy_iap", "update_player"}));
  EXPECT_EQ(CachePvp::dateTime(), DateTime(2019, 12, 31, 23, 59, 59));
}

TEST_F(LoginTest, TakesTheDevicesAccountInEveryScene) {
  const struct {
    const char* scene;
    int level;
    // False only for a player with progress who is in the middle of a level. There the account has
    // to wait until the level is left.
    bool atOnce;
  } cases[] = {{"Home", 5, true}, {"SelectLevel", 1, true}, {"Level1", 1, true}, {"Level1", 5, false}};
  SCValidateDeviceId offer{.token = "their token", .player = VeteranRecord()};
  for (const auto& [scene, level, atOnce] : cases) {
    SCOPED_TRACE(scene + std::to_string(level));
    CachePvp::ClearPlayerPref();
    CacheGame::SetMaxLevel("Normal", level);
    server.Ignore("validate_device_id");
    Launch();
    Open(scene);
    server.Push(offer);
    hand.Wait(0.1);
    if (!atOnce) {
      EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), level);
      // The pushed offer wasn't taken, so the server must be ready to make it again when the game
      // asks from the next scene.
      server.Answer(offer);
      Open("SelectLevel");
      hand.Wait(0.1);
    }
    EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 20);
    // The game logs in with the token from the offer, not with one of its own.
    EXPECT_EQ(server.Take("validate_token").at(0)["token"].Text(), "their token");
    EXPECT_TRUE(NetManager::IsOnline());
  }
}

TEST_F(LoginTest, AnAccountWithoutProgressCountsAsNone) {
  // The account has a code and a token but no saved game, so the device is treated as if it had
  // none.
  for (const char* data : {"", "null"}) {
    CachePvp::ClearPlayerPref();
    server.Answer(
        SCValidateDeviceId{.token = "their token", .player = Mp::Pvp::Player{.code = "200002", .data = data}});
    Launch();
    EXPECT_TRUE(NetManager::IsOnline());
    EXPECT_EQ(CachePvp::Code(), "100001") << "a new one";
  }
}

TEST_F(LoginTest, ARefusedAccountIsLeftAlone) {
  SaveAccount("");
  CacheGame::SetMaxLevel("Normal", 5);
  SCValidateDeviceId offer{.token = "their token", .player = VeteranRecord()};
  // Without its last character the saved game is no longer complete JSON and can't be taken over.
  offer.player->data.pop_back();
  server.Answer(offer);
  // Not Launch, because the Facebook user has to be set before the log-in gets time to run.
  Restart();
  CachePvp::facebookUser = FBUser{"77", "Ace"};
  hand.Wait(1);
  EXPECT_EQ(Scenes::ActiveName(), "Home");
  server.Push(offer);
  hand.Wait(0.1);
  // One request in all, although the offer came twice: the game neither asks for a new account nor
  // links Facebook, and its own progress stays.
  EXPECT_EQ(Requests(), Events{"validate_device_id"});
  EXPECT_EQ(CachePvp::Code(), "100007");
  EXPECT_EQ(CachePvp::Token(), "");
  EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 5);
}

TEST_F(LoginTest, AnIdentifierOfZerosIsNoDeviceId) {
  // Has to be in place before the launch, in which the log-in needs the identifier.
  Files::Replace(Folders::Data() + "/identifier", "00000000-0000-0000-0000-000000000000");
  Launch();
  EXPECT_EQ(server.Take("get_token").at(0)["deviceId"].Text(), "");
  // The get_token request was already taken above. Without an identifier there is neither a
  // validate_device_id before it nor an update_device_id after it.
  EXPECT_EQ(Requests(), (Events{"update_player", "cs_client_info"}));
}

TEST_F(LoginTest, ReportsTheHomeScreenOnceInARun) {
  // A player with this progress starts at Home, whereas a new one is led to the tutorial.
  CacheGame::SetMaxLevel("Normal", 5);
  Launch();
  ASSERT_EQ(Scenes::ActiveName(), "Home");
  server.Drop();
  hand.Wait(2);
  Open("Home");
  // The reconnection and the second opening of Home must add neither report.
  EXPECT_EQ(server.Take("home_ok").size(), 1u);
  EXPECT_EQ(server.Take("loading_time").size(), 1u);
}

TEST_F(LoginTest, LinksAndForgetsFacebook) {
  Open("Home");
  GoOnline();
  CachePvp::facebookUser = FBUser{"77", "Ace", {{.url = "https://pictures/ace"}}};
  server.pages["/ace"] = ScriptedServer::kPicture;
  // A reply without a player means that no account has this Facebook user yet, so the game links
  // its own, with sync type 1.
  server.Push("validate_facebook_id");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("facebook_connect").at(0)["dataSyncType"].Int(), 1);

  // Another account has this user. It comes without a token, which the link brings.
  Mp::Pvp::Player linked = VeteranRecord();
  linked.facebookId = "77";
  // Must be set before the push below, which makes the game send facebook_connect at once.
  server.Answer(SCFacebookConnect{.player = linked, .token = "linked token"});
  server.Push(SCValidateFacebookId{.player = linked});
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("facebook_connect").at(0)["dataSyncType"].Int(), 2);
  // The gold comes from the other account's record, so its progress has replaced the local one.
  EXPECT_EQ(CachePvp::GetGold(), 7777);
  EXPECT_EQ(CachePvp::Token(), "linked token");
  EXPECT_EQ(Device::Take("social "), Events{"social query /me?fields=friends"});
  EXPECT_TRUE(CacheAvatarManager::Instance()->dictImageDownloaded.contains("77"));

  server.Drop();  // the next log-in tells that the link has gone
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 6));
  EXPECT_EQ(CachePvp::FacebookId() + CachePvp::Name(), "");
  EXPECT_FALSE(CachePvp::facebookUser);
}

TEST_F(LoginTest, TheTokenStaysOutOfTheSaveAndWithItsCode) {
  CachePvp::Code("100007");
  // A token in the old place, the ordinary save, is still read.
  Store::SetText("pvp_token", "from an older version");
  EXPECT_EQ(CachePvp::Token(), "from an older version");
  // A crash gives no chance to save on the way out, so the move to the secrets must be on disk by
  // then.
  Restart(Crash, "Empty");
  EXPECT_FALSE(Store::Has("pvp_token"));
  EXPECT_EQ(CachePvp::Token(), "from an older version");
  using std::filesystem::perms;
  // No one but the owner may read or write the file.
  EXPECT_EQ(std::filesystem::status(Folders::Data() + "/secrets.json").permissions(),
            perms::owner_read | perms::owner_write);

  // The code stands before the line break and the token after it. An entry that names no device is
  // accepted on any.
  Secrets::Set("pvp_token", "100007\nstored without a device");
  EXPECT_EQ(CachePvp::Token(), "stored without a device");
  CachePvp::deviceId("this device");
  EXPECT_EQ(CachePvp::Token(), "stored without a device");
  for (auto [id, token] : {std::pair{"another device", ""}, {"", "stored without a device"}}) {
    // Writes the identifier straight to the save. The token is tied to "this device" by now:
    // another identifier hides it, but a missing one doesn't.
    Store::SetText("pvp_deviceId", id);
    EXPECT_EQ(CachePvp::Token(), token) << id;
  }

  // The code must match as a whole. 10000 is the beginning of 100007 and 1000071 continues it, and
  // neither may get its token.
  for (const char* other : {"10000", "1000071", ""}) {
    CachePvp::Code(other);
    EXPECT_EQ(CachePvp::Token(), "") << other;
  }
  for (auto clear : {CachePvp::ClearMultiplayerData, CachePvp::ClearPlayerPref}) {
    SaveAccount();
    clear();
    // The same code is set again, so an empty token shows that the secret itself was erased and
    // not just hidden by a changed code.
    CachePvp::Code("100007");
    EXPECT_EQ(CachePvp::Token(), "");
  }
}

TEST_F(LoginTest, NoSecretReachesTheLog) {
  server.Answer("get_token", R"({"code": "100009", "token": "secret session"})");
  Launch();
  ReportPurchase("1");
  CachePvp::deviceId("secret identifier");
  // This packet breaks off within a text and the next one has a list where a text belongs, so both
  // take the paths for unreadable input, where the input itself might be logged.
  server.PushPacket(R"(42["get_token", {"token": "secret cut off)");
  server.Push("get_token", R"({"token": ["secret of the wrong kind"]})");
  Launch();
  // Without this the test would also pass if the requests were not logged at all.
  ASSERT_TRUE(Logged("SCGetToken") && Logged("CSValidateToken") && Logged("CSInApp"));
  EXPECT_FALSE(Logged("secret"));
}

TEST_F(LoginTest, KeepsWhatMustNotBeLostUntilTheLogIn) {
  SaveAccount();
  server.isDown = true;
  Launch();
  ReportPurchase("first run");
  // The report has to be on disk as soon as it is made, since a crash saves nothing afterwards.
  Restart(Crash);
  CachePvp::LogStarRateToServer(5);
  CachePvp::LogAds("impression", "video_ads", "home", 2);
  // The ad must be reported with the time at which it was shown, not the time at which it was
  // sent.
  int64_t adTime = Calendar::Now().Since1970();

  // The socket opens, but the server doesn't know the player yet.
  server.isDown = false;
  server.Ignore("validate_token");
  hand.Wait(2);
  ReportPurchase("second run");
  // An open connection is not enough: the reports are held back until the token has been accepted.
  EXPECT_EQ(server.TakeEvents(), Events{"validate_token"});

  // The connection breaks after the first report.
  server.On("buy_iap", [&](const Json&) { server.Drop(); });
  server.Push("validate_token");
  hand.Wait(0.1);
  EXPECT_NEAR(server.Take("log_ads").at(0)["clientTime"].Int(), adTime, 1);
  // The line broke on the first report, so the second one is still waiting.
  EXPECT_EQ(PurchasesReported(), Events{"first run"});

  // Nothing has been heard since, so the report may have been lost.
  server.Ignore("buy_iap");
  server.Answer("validate_token");
  Launch();
  hand.Wait(0.1);
  ReportPurchase("online");
  // The first report is repeated, as no word from the server came after it, and the order in which
  // the purchases were made is kept.
  EXPECT_EQ(PurchasesReported(), (Events{"first run", "second run", "online"}));
  // Any packet that comes in after the reports shows that the line was still alive, so they need
  // no repetition.
  server.PushPacket("2");
  hand.Wait(0.1);
  Launch();
  EXPECT_EQ(PurchasesReported(), Events{});

  // What had arrived unread before the report, as after a pause, doesn't show that the line is still alive.
  server.PushPacket("2");
  ReportPurchase("after a pause");
  hand.Wait(0.1);
  Launch();
  // Sent once when it was made and once more after the launch, as the packet before it proved
  // nothing.
  EXPECT_EQ(PurchasesReported(), (Events{"after a pause", "after a pause"}));
  // The rating given while offline is not among the things that are kept.
  EXPECT_TRUE(server.Take("star_rate").empty());
}

TEST_F(LoginTest, RepeatsAPurchaseReportThatALostLineCutOffOnTheNextConnection) {
  SaveAccount();
  Launch();
  for (const char* greeting : {R"({"state": 1})", R"({"state": 0})"}) {  // a new log-in, and a resumed session
    SCOPED_TRACE(greeting);
    auto reconnect = [&] {
      // Set before the drop, because the next connection is met with it.
      server.greeting = greeting;
      server.Drop();
      hand.Wait(0.1);
      // A failure here leaves only the lambda, not the test.
      ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
      hand.Wait(0.1);
    };
    ReportPurchase("cut off");
    reconnect();
    // The first is the original report and the second its repetition on the new connection.
    EXPECT_EQ(PurchasesReported(), (Events{"cut off", "cut off"}));
    server.PushPacket("2");
    hand.Wait(0.1);
    reconnect();
    EXPECT_EQ(PurchasesReported(), Events{}) << "the server has been heard from after it";
  }
}

TEST_F(LoginTest, SendsOnlyKnownClassesFromTheFileOfImportantRequests) {
  std::string file = Folders::Data() + "/ImportantMessage";
  SaveAccount();
  Files::Replace(file,
                 R"([{"class": "CSGetToken", "fields": {}}, {"class": "CSInApp", "fields": {"transactionID": "1"}}])");
  // The saved token makes get_token needless for the log-in, so one that is sent could only come
  // from the file.
  Launch();
  EXPECT_TRUE(server.Take("get_token").empty());
  EXPECT_EQ(PurchasesReported(), Events{"1"});

  // JSON that breaks off is logged and passed over, and the log-in goes on without it.
  Files::Replace(file, "[{");
  Launch();
  EXPECT_TRUE(Logged("Error read file"));
  EXPECT_TRUE(NetManager::IsOnline());
}

TEST_F(LoginTest, ANewPlayerWaitsAtMostTenSecondsForAServer) {
  // Pointers to the server's switches let one loop turn each fault on and off again.
  for (bool* fault : {&server.isDown, &server.isSilent}) {
    *fault = true;
    Restart();
    // Ten seconds and a little slack for the scene to change.
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "LevelTutorial2"; }, 10.2));
    // Makes the player new again for the second fault.
    CachePvp::ClearPlayerPref();
    *fault = false;
  }
}

}  // namespace

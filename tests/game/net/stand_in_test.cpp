// Plays over the real wire, against the stand-in server.

#include "tools/stand_in.h"

#include <filesystem>

#include "engine/data/content.h"
#include "engine/data/random.h"
#include "engine/data/store.h"
#include "engine/device/files.h"
#include "engine/device/log.h"
#include "engine/device/secrets.h"
#include "engine/device/social_stand_in.h"
#include "engine/object/scene.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "game/mail/data_json_mail.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/net/shop_messages.h"
#include "game/net/social_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/waiting_claims.h"
#include "game/state/cache_game.h"
#include "game/state/purse.h"
#include "game/state/sheets.h"
#include "game/state/social_manager.h"
#include "game/state/vuro_cache_game.h"
#include "tests/other_player.h"
#include "tests/play.h"

namespace {

// The keys of a value in their order, each with its kind: "{name:text ranks:[int]}".
std::string ShapeOf(const Json& json) {
  if (json.IsList()) return '[' + (json.Items().empty() ? "" : ShapeOf(json.Items()[0])) + ']';
  if (!json.IsObject()) return json.IsText() ? "text" : json.IsInt() ? "int" : json.IsBool() ? "bool" : json.Dump();
  std::string shape;
  for (const auto& [name, value] : json.Members()) shape += ' ' + name + ':' + ShapeOf(value);
  return '{' + shape.erase(0, 1) + '}';
}

class StandInTest : public Play {
 protected:
  StandInTest() { Calendar::Set(DateTime(2031, 5, 17, 12)); }

  void Launch(Exit exit = Quit) {
    Restart(exit);
    hand.Wait(0.5);
  }
  void LaunchAtHome() {
    CacheGame::SetMaxLevel("Normal", 5);
    Launch();
    ASSERT_TRUE(NetManager::IsOnline());
  }
  // A new installation on the same device.
  void Reinstall() {
    CachePvp::ClearPlayerPref();
    Launch();
  }
  // The last request of each event since the previous call.
  std::map<std::string, Json> Received() {
    hand.Wait(0.05);
    std::map<std::string, Json> received;
    for (const Json& entry : server.TakeTrace()) received[entry.Items()[0].Text()] = entry.Items()[1];
    return received;
  }
  Json Account(size_t index = 0) {
    hand.Wait(0.05);
    return server.Accounts().Items().at(index);
  }
  static void ReportPurchase(const std::string& transaction) {
    CachePvp::LogIAPToServer("gems", "0.99", "USD", "shop", 1, "gem_1", transaction, "game", "secret receipt", "today");
  }

  StandIn server;
};

TEST_F(StandInTest, RequestsHaveTheirKeysInOrder) {
  LaunchAtHome();
  Launch();
  ReportPurchase("1");
  CachePvp::LogAds("id", "video_ads", "home", 2);
  CSGetRoyaltyPackInfo().Send();
  Order(CSGiftcode{.giftcode = "NONE"}).Send();
  CSChangeLanguage("gb-eng").Send();
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
  Open("Level1");
  CachePvp::LogEndLevel(1, 1, 90, 0, "1,1,0");

  const std::string rank = "{code:text name:null medal:int exp:int elo:int}";
  const std::string player =
      "{canReceiveNotify:int code:text name:text country:text facebookId:text appCenterId:text avatar:text win:int "
      "lose:int playerLevel:" +
      rank + " megaPlayerLevel:" + rank + " pvp2vs2PlayerLevel:" + rank +
      " playerClan:{STATE_WAITING_CONFIRM:int STATE_ACCEPTED:int STATE_REJECTED:int STATE_LEAVED:int "
      "STATE_DESTROYED_JOIN_REQUEST:int STATE_KICKED:int id:int name:null country:null status:int type:int score:int "
      "scoreTournament:int} pvP2vs2SeasonData:{chestName:null score:int win:int lose:int} medal:int gold:int "
      "diamond:int energy:int endlessValue:int levelValue:int ranking:int status:int createDate:int lastUpdate:int "
      "offline:bool data:text debug:bool vip:int lastDisconnectedDate:int}";
  const std::map<std::string, std::string> shapes = {
      {"validate_device_id", "deviceId:text"},
      {"get_token", "deviceId:text facebookId:text"},
      {"validate_token", "token:text code:text deviceId:text facebookId:text"},
      {"update_device_id", "deviceId:text"},
      {"update_player", "player:" + player + " deviceId:text why:text where:text"},
      {"cs_client_info", "pvpVersion:int fcmToken:text"},
      {"home_ok", "pvpVersion:int"},
      {"loading_time",
       "timeSinceStartUp:int deviceId:text deviceName:text platform:text code:text packageName:text processType:text"},
      {"scene_loaded",
       "sceneIndex:int SCENE_HOME:int SCENE_LEVEL_SCROLL:int SCENE_GAMEPLAY:int SCENE_PVP_MAIN:int "
       "SCENE_PVP_END:int SCENE_COOP_PVP_MAIN_2v2:int SCENE_PVP_TOURNAMENT_MAIN:int"},
      {"end_level", "level:int status:int time:int difficulty:int stars:text"},
      {"change_language", "language:text"},
      {"log_ads",
       "ads_id:text ads_type:text ads_status:int where:text TYPE_INTERTITIAL:text TYPE_VIDEO_ADS:text "
       "ADS_STATUS_SHOWED:int ADS_STATUS_CLICKED:int ADS_STATUS_VIDEO_REWARDED:int ADS_STATUS_VIDEO_PLAYING:int"},
      {"buy_iap",
       "inapp_item:text price:text currencyCode:text where:text vipPoint:int productID:text "
       "transactionID:text packageName:text purchaseToken:text purchaseDate:text"},
      {"get_royalty_pack_info", "HOME_SCREEN:int POP_ROYALTY_PACK:int POP_LUCKY_BOX:int type:int"},
      {"giftcode", "giftcode:text action:text"}};

  // The first push of a run is taken, since the server's reply fills the ranks' names.
  hand.Wait(0.05);
  std::map<std::string, Json> first;
  for (const Json& entry : server.TakeTrace()) first.emplace(entry.Items()[0].Text(), entry.Items()[1]);
  for (const auto& [event, shape] : shapes) EXPECT_EQ(ShapeOf(first[event]), '{' + shape + " clientTime:int}") << event;
  EXPECT_EQ(first["change_language"]["language"].Text(), "GB-ENG");
  EXPECT_EQ(first["connection"]["language_alpha2"].Text(), "GB-ENG");
  EXPECT_EQ(ShapeOf(first["connection"]),
            "{EIO:text transport:text version:text platform:text language_alpha2:text timezone:text language:text "
            "coop_pvp_version:text pvp_version:text}");
  EXPECT_FALSE(Logged("dropped the server message"));
}

TEST_F(StandInTest, ASecondInstallationGetsTheProgress) {
  LaunchAtHome();
  CacheGame::SetMaxLevel("Normal", 105);
  CacheGame::SetNumStarLevel(105, 1, 1, "Normal", CacheGame::Mode::Normal);
  CacheGame::SetNumStarLevel(1, 1, 1, "Hell", CacheGame::Mode::Normal);
  CacheGame::SetSpaceShipIsUnlocked(3, 1);
  CachePvp::Name("Đức 🚀");
  Purse::Add(Purse::Gem, 23, "test", "test");
  Json before = Json::Parse(CachePvp::MyInfo().data);
  EXPECT_EQ(Account()["progress"]["levelValue"].Int(), 106'001'001'000'002'001) << "all 18 digits";

  Reinstall();
  EXPECT_EQ(Scenes::ActiveName(), "Home");
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Name(), "Đức 🚀");
  EXPECT_EQ(CachePvp::GetGem(), 123);
  for (const char* list : {"starsNormal", "starsHell", "listAirCraft"})
    EXPECT_EQ(Json::Parse(CachePvp::MyInfo().data)[list], before[list]) << list;
  EXPECT_EQ(server.Accounts().Items().size(), 1u);
}

TEST_F(StandInTest, ANewInstallationAfterAnUnfinishedTutorialGetsAnAccount) {
  Launch();
  ASSERT_TRUE(hand.WaitUntil([] { return GameContext::inSceneTutorial() && NetManager::IsOnline(); }, 12));
  for (int attempt = 0; attempt < 2; ++attempt) {
    CachePvp::ClearPlayerPref();
    Restart(Crash);
    EXPECT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 12));
    EXPECT_FALSE(CachePvp::Code().empty());
  }
}

TEST_F(StandInTest, ALostTokenHeals) {
  LaunchAtHome();
  CacheGame::SetTotalItemLife(9);  // the server hasn't heard of these
  std::filesystem::remove(Folders::Data() + "/secrets.json");
  Launch();
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code(), "100001");
  EXPECT_EQ(CacheGame::GetTotalItemLife(), 9);
  ASSERT_FALSE(CachePvp::Token().empty());
  EXPECT_EQ(server.Accounts().Dump().find(CachePvp::Token()), std::string::npos) << "the server keeps only its digest";
}

TEST_F(StandInTest, AWrongTokenOpensNoAccount) {
  LaunchAtHome();
  CachePvp::Token("guessed");
  CacheGame::SetTotalCoinJorVO(1);
  Launch();
  EXPECT_EQ(CachePvp::Code(), "100002");
  EXPECT_EQ(Account(0)["progress"]["gold"].Int(), 1000);

  // Nor can one account write to another.
  CachePvp::Code("100001");
  PvpUtil::SendUpdatePlayer("test");
  EXPECT_EQ(Account(0)["progress"]["gold"].Int(), 1000);
}

TEST_F(StandInTest, ASavedGameFromElsewhereLinksItsDeviceToNoOtherAccount) {
  LaunchAtHome();
  ASSERT_EQ(CachePvp::Code(), "100001");
  Store::SetText("pvp_deviceId", "the maker's phone");
  Launch();
  const Json found = OtherPlayer().Ask("validate_device_id", R"({"deviceId": "the maker's phone"})");
  EXPECT_NE(found["player"]["code"].Text(), "100001");
}

TEST_F(StandInTest, DevicesWithoutAnIdShareNoAccount) {
  LaunchAtHome();
  CSUpdateDeviceId{.deviceId = "00000000-0000-0000-0000-000000000000"}.Send();
  CSUpdateDeviceId{.deviceId = ""}.Send();
  EXPECT_EQ(Account()["devices"].Items().size(), 1u);
}

TEST_F(StandInTest, AFacebookLinkLeadsToItsAccount) {
  const SocialStandIn::User& user = SocialStandIn::Users()[1];
  LaunchAtHome();
  Purse::Add(Purse::Gem, 23, "test", "test");
  for (bool isAnotherDevice : {false, true}) {
    if (isAnotherDevice) {
      Files::Replace(Folders::Data() + "/identifier", "another device");
      CachePvp::ClearPlayerPref();
      LaunchAtHome();
      ASSERT_EQ(CachePvp::Code(), "100002");
    }
    CachePvp::facebookUser = FBUser{user.id, user.name};
    Secrets::Set("M_FacebookUserToken", user.token);
    CSValidateFacebookId{.facebookId = user.id}.Send();
    hand.Wait(0.2);
  }
  Launch();
  EXPECT_TRUE(NetManager::IsOnline());
  EXPECT_EQ(CachePvp::Code() + ' ' + CachePvp::FacebookId(), "100001 " + user.id);
  EXPECT_EQ(CachePvp::GetGem(), 123);

  // The id is public, so it isn't enough.
  OtherPlayer thief;
  for (const std::string& token : {std::string(), SocialStandIn::Users()[0].token}) {
    const Json request =
        Json::Object{{"facebookId", user.id}, {"facebookToken", token}, {"dataSyncType", kTakeServerData}};
    EXPECT_EQ(thief.Ask("facebook_connect", request.Dump())["status"], Json(1));
  }
}

TEST_F(StandInTest, ALevelGoesOnWhileTheServerRestarts) {
  LaunchAtHome();
  Open("Level1");
  hand.Wait(2);
  server.Kill();
  hand.Wait(4);
  EXPECT_FALSE(NetManager::IsOnline());
  Purse::Add(Purse::Gem, 23, "test", "test");
  server.TakeTrace();
  server.Start();
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 5.5));
  EXPECT_EQ(Scenes::ActiveName(), "Level1");
  auto received = Received();
  EXPECT_FALSE(received["connection"]["session"].IsNull());
  EXPECT_FALSE(received.contains("update_player")) << "not during a level";

  Open("SelectLevel");
  EXPECT_EQ(Account()["progress"]["diamond"].Int(), 123);
}

TEST_F(StandInTest, WhatTheServerHasBookedArrivesAfterALostLine) {
  LaunchAtHome();
  PopupManagerPelar::Instance()->ShowGiftCodePopup();
  hand.Wait(0.5);
  Ref<SceneObject> popup = Scenes::Find("popup_giftcode");
  popup->GetInChildren<TextInput>()->SetValue("WELCOME");
  popup->FindBelow("submit")->Get<Button>()->Click();
  CSMail{}.Send();
  server.CutLine();
  ASSERT_TRUE(hand.WaitUntil([] { return !NetManager::IsOnline(); }, 1));
  EXPECT_FALSE(WaitingClaims::First());
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 6));
  EXPECT_TRUE(WaitingClaims::First());
  EXPECT_EQ(DataJsonMail::Stored().listTormekMail.size(), 5u);
}

TEST_F(StandInTest, OfflinePurchasesArriveInOrderAndCountOnce) {
  LaunchAtHome();
  server.Kill();
  ReportPurchase("first");  // before the game has polled the dead connection
  Launch(Crash);
  ReportPurchase("second");
  ReportPurchase("first");
  server.Start();
  Launch(Crash);
  std::string counted;
  Json account = Account();
  for (const Json& purchase : account["purchases"].Items()) counted += purchase["transactionID"].Text() + ' ';
  EXPECT_EQ(counted, "first second ");
  EXPECT_EQ(Files::Read(Folders::Data() + "/ImportantMessage"), "[]");
  EXPECT_EQ((account.Dump() + Json(server.TakeTrace()).Dump()).find("secret"), std::string::npos);
}

TEST_F(StandInTest, ServesItsTimeAnEventAndADataSet) {
  Json set = Json::Parse(Content::ReadText("tables/SerializableSet.json"));
  set["LuckyBoxGolds"].Items().pop_back();
  Files::Replace(server.folder() + "/data_set.json", set.Dump());
  LaunchAtHome();
  EXPECT_EQ(CachePvp::dateTime(), DateTime(2031, 5, 17, 12));
  VuroCacheGame::UpdateIsInEvent("Circuit_7_2019");
  EXPECT_TRUE(VuroCacheGame::IsInEvent("Circuit_7_2019"));
  EXPECT_EQ(LuckyBoxGoldSheet::GetDictionary().size(), 12u) << "a running game keeps its tables";
  std::filesystem::remove(server.folder() + "/data_set.json");
  Launch();
  EXPECT_EQ(LuckyBoxGoldSheet::GetDictionary().size(), 11u);
  Launch();
  EXPECT_EQ(LuckyBoxGoldSheet::GetDictionary().size(), 12u);
}

TEST_F(StandInTest, ACommandSendsAnyMessage) {
  LaunchAtHome();
  server.Push("force_update", R"({"gold": 50000, "gem": -1, "vipPoint": -1})");
  hand.Wait(0.05);
  EXPECT_EQ(CachePvp::GetGold(), 50000);
}

TEST_F(StandInTest, LargeMessagesTravelBothWays) {
  const std::string code(900'000, 'x');
  EXPECT_EQ(OtherPlayer().Ask("unfriend", R"({"code": ")" + code + "\"}")["code"].Text(), code);
}

TEST_F(StandInTest, MalformedRequestsDoNotStopTheServer) {
  LaunchAtHome();
  for (const char* event : {"update_player", "buy_iap", "facebook_connect", "update_device_id", "constructor"}) {
    for (const char* argument : {"null", "7", R"({"player": null, "deviceId": {}})"})
      NetManager::Instance().Send({"Malformed", event, Json::Parse(argument)}, false);
  }
  Json deep;
  for (int level = 0; level < 4000; ++level) deep = Json::List{std::move(deep)};
  NetManager::Instance().Send({"Malformed", "update_player", Json::Object{{"player", std::move(deep)}}}, false);
  hand.Wait(0.2);  // the server ends the connection
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 6));
  Purse::Add(Purse::Gem, 23, "test", "test");
  EXPECT_EQ(Account()["progress"]["diamond"].Int(), 123);
}

TEST_F(StandInTest, ThePlayIsTheSameEveryTime) {
  std::string traces[2];
  for (std::string& trace : traces) {
    server.Kill();
    std::filesystem::remove(server.folder() + "/accounts.json");
    server.Start();
    Restart(Quit, "Empty");
    CachePvp::ClearPlayerPref();
    Calendar::Set(DateTime(2031, 5, 17, 12));
    Random::Seed(1);
    LaunchAtHome();
    Open("Level1");
    hand.Wait(10);
    Open("SelectLevel");
    hand.Wait(0.1);
    trace = Json(server.TakeTrace()).Dump(0);
  }
  EXPECT_EQ(traces[0], traces[1]);
}

}  // namespace

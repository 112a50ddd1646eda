// A player takes their account to another phone, in each way that there is, over the real wire. All that they own is
// there at once, everything online works, and nothing is left of the game that the phone had before.

#include <cstdio>

#include "engine/device/files.h"
#include "engine/device/social_stand_in.h"
#include "game/clans/my_clan.h"
#include "game/net/net_manager.h"
#include "game/net/pvp_util.h"
#include "game/state/event_dates.h"
#include "game/state/home_init_data.h"
#include "game/state/social_manager.h"
#include "tests/dodger.h"
#include "tests/game/home/home_play.h"
#include "tests/game/shop/shopper.h"
#include "tests/pair_flight.h"
#include "tools/fitting_craft.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

class FourWaysTest : public Play {
 protected:
  FourWaysTest() { Calendar::Set(DateTime(2031, 5, 17, 12)); }

  void Press(const std::string& target, double wait = 0.6) {
    hand.Tap(target);
    hand.Wait(wait);
  }
  void Launch() {
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home" && NetManager::IsOnline(); }, 15));
    PreparedSave::SkipCalendars();
    Open("Empty");
    Open("Home");
    hand.Wait(0.7);
  }
  // The servers and the store's receipts are all that the phones share.
  static void ChangePhone(const std::string& identifier) {
    Files::Replace(Folders::Data() + "/identifier", identifier);
    std::remove((Folders::Data() + "/social-session").c_str());
    CachePvp::ClearPlayerPref();
  }

  void PlayOnTheFirstPhone() {
    ChangePhone("first phone");
    CacheGame::SetMaxLevel("Normal", 40);
    Launch();
    Press("playerButton");
    Press("buttonFacebook");
    Press("choice2", 1.5);
    Press("profile/close");
    SocialManager::LoginGameCenter();
    hand.Wait(0.3);
    Press("choice1");
    ASSERT_EQ(CachePvp::FacebookId() + ' ' + CachePvp::GamecenterId(), "8002 G:8001");

    Shopper::store().answer = BillingStandIn::Answer::Buy;
    ASSERT_TRUE(hand.WaitUntil([] { return Shopper::purchases().isReadyReadReceipt; }, 9));
    for (const char* product : {"inapp_gold_infinitypack_new", "royalty_membership_30_days"}) {
      Shopper::purchases().BuyProduct(product, WherePurchase::shop, "");
      hand.Wait(0.6);
    }
    CachePvp::Name("Nova");
    PvpUtil::SendUpdatePlayer("test");
    gold_ = CachePvp::GetGold();
  }
  // Somebody else plays on the other phone, and founds a clan.
  void PlayAsAnother(const std::string& phone) {
    ChangePhone(phone);
    CacheGame::SetMaxLevel("Normal", 30);
    Launch();
    CachePvp::Name("Rookie");
    PvpUtil::SendUpdatePlayer("test");
    Order(CSClanCreate{.name = "Rookies"}, [](const SCClanCreate& reply) {
      MyClan::Change(CachePvp::CLAN_MASTER, reply.info);
    }).Send();
    hand.Wait(0.5);
    ASSERT_EQ(CachePvp::TypeMemberClan, CachePvp::CLAN_MASTER);
    EXPECT_FALSE(HomeInitData::isRoyalPackSubscribed()) << "Nova has paid for it, not Rookie";
  }

  void ExpectNova() {
    ASSERT_TRUE(NetManager::IsOnline());
    EXPECT_EQ(CachePvp::Code() + ' ' + CachePvp::Name(), "100001 Nova");
    EXPECT_EQ(CachePvp::MyCode, 100001);
    EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 40);
    EXPECT_EQ(CachePvp::GetGold(), gold_);
    EXPECT_EQ(CacheGame::GetBuyInfinityPack(), 1);
    EXPECT_TRUE(HomeInitData::isRoyalPackSubscribed());
    EXPECT_FALSE(CachePvp::listGoldBet().empty() || CachePvp::listGoldBet2vs2().empty());
    EXPECT_GT(CachePvp::timeEndSession, 0);
    EXPECT_EQ(CachePvp::NewMailNumber(), 5);
    EXPECT_TRUE(EventDates::HasStarted() && !EventDates::IsOver());
    EXPECT_EQ(CachePvp::TypeMemberClan, CachePvp::HAS_NO_CLAN);

    PopupManager& popups = *PopupManager::Instance();
    const std::pair<const char*, std::function<void()>> screens[] = {
        {"clan", [&] { popups.ShowClanPopup(); }},
        {"ranking", [&] { popups.ShowRanking(); }},
        {"tournament", [&] { popups.ShowTournamentPopup(); }},
        {"pvp_2v2", [&] { popups.ShowPVP2V2Popup(); }},
        {"live_score", [&] { popups.ShowLiveScorePopup(); }},
        {"friend_request", [&] { popups.ShowFriendsRequest(); }},
        {"profile", [&] { popups.ShowProfilePopup(); }}};
    for (const auto& [key, show] : screens) {
      SCOPED_TRACE(key);
      show();
      hand.Wait(0.6);
      EXPECT_EQ(HomePlay::Toast(), "");
      EXPECT_FALSE(HomePlay::Shows("waitingForServer"));
      for (Ref<Label>& label : Scenes::FindAll<Label>())
        EXPECT_EQ(label->text().find("Rookie"), std::string::npos) << label->object().Path();
      popups.Close(key);
    }
  }

  StandIn server;
  int32_t gold_ = 0;
};

TEST_F(FourWaysTest, LeadToTheWholeAccountAndNothingElse) {
  PlayOnTheFirstPhone();
  {
    SCOPED_TRACE("a new installation");
    ChangePhone("first phone");
    Launch();
    ExpectNova();
  }
  {
    SCOPED_TRACE("a device that the server knows, where the player has begun anew");
    ChangePhone("first phone");
    CacheGame::SetMaxLevel("Normal", 5);
    Launch();
    ExpectNova();
  }
  {
    SCOPED_TRACE("Game Center");
    PlayAsAnother("second phone");
    SocialManager::LoginGameCenter();
    hand.Wait(0.3);
    Press("choice1");
    Press("take");
    Press("confirm/yes");
    ExpectNova();
  }
  {
    SCOPED_TRACE("Facebook");
    PlayAsAnother("third phone");
    Press("playerButton");
    Press("buttonFacebook");
    Press("choice2", 1.5);
    ExpectNova();
  }
  const std::string trace = Json(server.TakeTrace()).Dump();
  for (const std::string& secret :
       {std::string("first phone"), CachePvp::GamecenterId(), CachePvp::Token(), SocialManager::FBGetUserToken()}) {
    ASSERT_NE(secret, "");
    EXPECT_FALSE(Logged(secret) || trace.find(secret) != trace.npos) << secret;
  }
  // The relay of a match knows the player, so the stake is won.
  Dodger::TakeShip(FittingCraft(2));
  PopupManager::Instance()->ShowPVP2V2Popup();
  hand.Wait(0.5);
  hand.Tap("start");
  const Limits machine;
  const CoopPvPTeamData team = FlyPair(hand, &machine, 1);
  EXPECT_EQ(team.result, CoopPvPTeamData::WIN);
  EXPECT_GT(team.members.at(1).score, 0);
  EXPECT_GT(CachePvp::GetGold(), gold_);
}

}  // namespace

// One evening of one account, over the real wire: every online feature after the other, as a player would go from one
// to the next. After each, the purse, the currency bar and the server's record agree.

#include "engine/device/log.h"
#include "engine/time/time.h"
#include "game/chat/popup_chat_world.h"
#include "game/clan_war/war_record.h"
#include "game/frame/mode_rules.h"
#include "game/levels/main_scene.h"
#include "game/net/net_manager.h"
#include "game/net/records/clan.h"
#include "game/net/records/match.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/panel_coin_gem.h"
#include "game/state/purse.h"
#include "game/tournament/tournament.h"
#include "tests/duelist.h"
#include "tests/game/home/home_play.h"
#include "tests/hunter.h"
#include "tests/other_player.h"
#include "tests/pair_flight.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

class OnlineEvening : public Play {
 public:
  static PopupManager& run() { return *PopupManager::Instance(); }
  static bool IsIn(const std::string& scene) { return Scenes::ActiveName() == scene; }
  void WaitLong(double seconds) { Hand(engine, 0.1).Wait(seconds); }
  void Tap(const std::string& target, double wait = 0.6) {
    RefuseInvitations();
    hand.Tap(target);
    hand.Wait(wait);
  }
  bool Reaches(const std::string& scene, double seconds = 10) {
    return hand.WaitUntil([&] { return IsIn(scene); }, seconds);
  }

  // The friend asks for a match now and then, and that covers what is to be tapped.
  void RefuseInvitations() {
    if (!run().IsInvitePopupActive()) return;
    hand.Tap("invite/refuse");
    hand.Wait(0.6);
  }
  // Confirms what waits to be claimed, and goes back to the free home screen.
  void GoHome() {
    for (int tries = 0; tries < 20 && !(IsIn("Home") && HomePlay::OpenPopups().empty()); ++tries) {
      if (run().IsClaimPopupActive())
        Tap("claim/confirm", 4);
      else
        hand.Back();
      hand.Wait(1);
    }
    ASSERT_TRUE(IsIn("Home")) << Scenes::ActiveName() << ": " << HomePlay::OpenPopups();
  }
  void ExpectAgreement() {
    GoHome();
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(GameContext::isInGameCampaign);
    WaitLong(3);
    const Json progress = server.Accounts().Items().at(0)["progress"];
    const std::tuple<Purse::Currency, const char*, const char*> currencies[] = {{Purse::Gold, "gold", "gold/amount"},
                                                                                {Purse::Gem, "diamond", "gems/amount"}};
    for (auto [currency, field, label] : currencies) {
      EXPECT_EQ(progress[field], Json(Purse::Total(currency)));
      EXPECT_EQ(PanelCoinGem::Instance()->object().FindPath(label)->Get<Label>()->text(),
                GameContext::FormatNumber(Purse::Total(currency)));
    }
  }
  // The craft and the rules of the level that has begun.
  static void ExpectCraft(AircraftTypeEnum ship, Rank rank, bool isMatch) {
    const PlayerInit& player = *AllPlayerManager::LocalPlayer();
    EXPECT_EQ(player.Aircraft()->AircraftType(), ship);
    EXPECT_EQ(player.Aircraft()->Rank(), rank);
    EXPECT_EQ(ModeRules::Now().isMatch, isMatch);
    EXPECT_EQ(Time::Scale(), 1);
  }

  void LogIn() {
    Calendar::Set(DateTime(2031, 5, 17, 12));
    PreparedSave::Load("online");
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return IsIn("Home") && NetManager::IsOnline(); }, 15));
    WaitLong(9);  // until the popups of the day have opened
    GoHome();
    Tap("clanButton", 1);
    Tap("inputName");
    hand.Type("Nova");
    Tap("buttonGo", 3);
    EXPECT_EQ(CachePvp::Name(), "Nova");
    ExpectAgreement();
  }

  // Says something, and asks the one who answers for friendship.
  void MeetAFriend() {
    Tap("chatButton", 1);
    Tap("inputButtonChat");
    hand.Type("Hello everybody\n");
    WaitLong(6);
    Ref<ChatList> list = run().FindPopup("chat_world")->FindPart<ChatList>("gFriends");
    ASSERT_NE(list->originalData.back().code, CachePvp::Code());
    GoHome();
    Tap("playerButton");
    Tap("friendsButton");
    Tap("friends/find");
    Tap("inputFindMember");
    hand.Type(list->originalData.back().code);
    Tap("buttonFindInviteMember");
    Tap("buttonAddFriends");
    WaitLong(6);
    ExpectAgreement();
  }

  void JoinAClan() {
    Tap("clanButton", 1);
    Tap("sBtnWorld", 1);
    Tap("buttonSearch");
    hand.Type("vega");
    Tap("worldObject/find");
    Tap("scrollWorld/item0");
    Tap("buttonJoinClanInfo/join");
    WaitLong(4);
    ASSERT_EQ(CachePvp::TypeMemberClan, CachePvp::CLAN_MEMBER);
    Tap("panelClanInfo/close");
    Tap("sBtnMyClan", 1);
    Tap("buttonGloryChest", 1);
    EXPECT_TRUE(run().IsGloryChestPopupActive());
    ExpectAgreement();
  }

  void ChallengeTheFriend() {
    Tap(HomePlay::Shows("btnExtraEvent") ? "btnExtraEvent" : "btnNormalExtra");
    RefuseInvitations();
    hand.Drag("360,400", "360,900");  // the card is the last one
    hand.Wait(0.5);
    Tap("B_PvP", 2);
    ASSERT_TRUE(Reaches("PVPMain"));
    Tap("invite", 1);
    Tap("gFriends/item0");
    const int32_t gold = CachePvp::GetGold();
    Tap("invite_friends/send");
    const Limits machine;
    FlyDuel(
        hand, &machine, 1, [] {}, "");
    EXPECT_EQ(CachePvp::GetGold(), gold) << "friends fly without a stake";
    hand.Wait(5);
    EXPECT_EQ(CachePvp::Win(), 1) << "the record that the server sends back";
    ExpectAgreement();
    OtherPlayer visitor;
    EXPECT_EQ(visitor.Ask("player_info", "{\"code\": \"" + CachePvp::Code() + "\"}")["player"]["win"], Json(1));
  }

  void ClaimAMail() {
    Tap("mailButton", 1);
    const int64_t before = Purse::Total(Purse::Gold) + Purse::Total(Purse::Gem);
    Tap("mail/buttonAction", 1);
    ASSERT_TRUE(run().IsClaimPopupActive());
    Tap("claim/confirm", 4);
    EXPECT_GT(Purse::Total(Purse::Gold) + Purse::Total(Purse::Gem), before);
    ExpectAgreement();
  }

  void AcceptAPairsOffer() {
    auto isOffered = [] { return HomePlay::Shows("roomOffer"); };
    for (int visits = 0; visits < 60 && !isOffered(); ++visits) {
      Hand(engine, 0.1).WaitUntil(isOffered, 30);
      RefuseInvitations();
    }
    ASSERT_TRUE(isOffered());
    Tap("roomOffer");
    hand.Tap("accept");
    const Limits machine;
    FlyPair(hand, &machine, 1);
    hand.Wait(3);
    ExpectAgreement();
  }

  void FlyATournamentMatch() {
    run().ShowTournamentPopup();
    hand.Wait(1);
    TournamentPlace::kShip.choose(7);
    Tap("tournament/start");
    const Limits machine;
    FlyDuel(
        hand, &machine, 1,
        [] {
          // After the last life time runs slower.
          if (InGamePvP::Instance() && AllPlayerManager::LocalPlayer()->Life() > 0)
            ExpectCraft(AircraftTypeEnum(7), Rank::SSS, true);
        },
        "");
    hand.Wait(3);
    ExpectAgreement();
    EXPECT_EQ(Tournament::Info()->ticket, 4);
  }

  // From the day's screen to the end of the fight.
  void FlyForTheClan(int32_t day) {
    SCOPED_TRACE(day);
    Tap("clanButton", 1);
    Tap("sBtnWar", 1);
    ASSERT_TRUE(Hand(engine, 0.1).WaitUntil([&] { return WarRecord::IsFighting() && WarRecord::Day() == day; }, 600));
    hand.Wait(0.5);
    if (day == 1) Tap("bgWelcome");
    Tap("buttonFightActive", 1);
    Tap("select_level_clan_war/buttonStart");
    ASSERT_TRUE(hand.WaitUntil([] { return MainScene::Instance() && Scenes::ActiveName().starts_with("Level"); }, 10));
    hand.Wait(1.5);
    ExpectCraft(AircraftTypeEnum(CachePvp::airCraftChoose), Rank::B, false);
    constexpr float kFrame = 1 / 60.f;
    Hunter hunter;
    for (double start = Time::Now(); !IsIn("ClanWarEndGame") && Time::Now() < start + 320; engine.Frame(kFrame)) {
      if (MainScene::Instance() && !MainScene::Instance()->gameFinished) hunter.Steer(kFrame);
    }
    ASSERT_TRUE(IsIn("ClanWarEndGame"));
    hand.Wait(1);
    Tap("back", 4);
    ExpectAgreement();
  }

  void WinACampaignLevel() {
    Tap("deck/play", 2);
    ASSERT_TRUE(Reaches("SelectLevel"));
    hand.Wait(1);
    Tap("level26", 1);
    Tap("btnStartCampaign");
    ASSERT_TRUE(Reaches("Level26"));
    hand.Wait(6);
    ExpectCraft(AircraftTypeEnum(CacheGame::GetSpaceShipUserSelected()), Rank::B, false);
    EXPECT_EQ(AllPlayerManager::LocalPlayer()->Life(), 3);
    LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
    WaitLong(12);
    EXPECT_EQ(CacheGame::GetMaxLevel("Normal"), 27);
    ExpectAgreement();
  }

  StandIn server;
};

TEST_F(OnlineEvening, LeadsThroughEveryFeature) {
  Log::SetOutput(false);
  void (OnlineEvening::*steps[])() = {&OnlineEvening::LogIn,
                                      &OnlineEvening::MeetAFriend,
                                      &OnlineEvening::JoinAClan,
                                      &OnlineEvening::ChallengeTheFriend,
                                      &OnlineEvening::ClaimAMail,
                                      &OnlineEvening::AcceptAPairsOffer,
                                      &OnlineEvening::FlyATournamentMatch};
  int number = 0;
  for (auto step : steps) {
    SCOPED_TRACE("step " + std::to_string(++number));
    (this->*step)();
    if (HasFatalFailure()) return;
  }
  for (int32_t day : {1, 3}) {                              // a collection level, then a boss
    CacheGame::SetSpaceShipUserSelected(day == 1 ? 1 : 2);  // a ship fights once in a war
    FlyForTheClan(day);
    if (HasFatalFailure()) return;
  }
  WinACampaignLevel();
}

}  // namespace

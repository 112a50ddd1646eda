// A whole war, over the real wire and from the finger.

#include "engine/ui/label.h"
#include "engine/ui/text_input.h"
#include "game/clan_war/war_record.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/levels/main_scene.h"
#include "game/locale/script_localization.h"
#include "game/net/net_manager.h"
#include "game/popups/popup_manager.h"
#include "game/rewards/waiting_claims.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/tormek_mail.h"
#include "tests/hunter.h"
#include "tests/play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

enum class Pilot { Hunts, Rests, Crashes };

class WarPlayTest : public Play {
 protected:
  // A new member who owns one ship.
  void SetUp() override {
    Calendar::Set(DateTime(2030, 3, 1, 9));
    PreparedSave{.gold = 5000,
                 .gems = 200,
                 .energy = 30,
                 .powerUps = 2,
                 .level = 16,
                 .ships = {{.type = 1, .level = 24, .rank = Rank::B}},
                 .wingmen = {{.type = 2, .level = 21, .rank = Rank::C, .equipped = true},
                             {.type = 1, .level = 21, .rank = Rank::C, .equipped = true}},
                 .loginGifts = 8}
        .Write();
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return IsIn("Home") && NetManager::IsOnline(); }, 15));
    WaitLong(9);  // until the popups of the day have opened
  }
  static bool IsIn(const std::string& scene) { return Scenes::ActiveName() == scene; }
  void WaitLong(double seconds) { Hand(engine, 0.1).Wait(seconds); }
  void Tap(const std::string& target, double wait = 0.5) {
    hand.Tap(target);
    hand.Wait(wait);
  }
  static Ref<SceneObject> Part(const std::string& name) {
    return PopupManager::Instance()->FindPopup("clan")->FindBelow(name);
  }
  static bool Shown(const std::string& name) { return Part(name)->activeInTree(); }
  static std::string Text(const std::string& name) { return Part(name)->Get<Label>()->text(); }
  static int64_t Gold() { return Purse::Total(Purse::Gold); }
  static int64_t Gems() { return Purse::Total(Purse::Gem); }
  static int32_t RunesOf(const std::string& name) {
    auto found = std::ranges::find(CurrentClanWar().runes, name, &RuneInfo::name);
    return found == CurrentClanWar().runes.end() ? -1 : found->amount;
  }
  // Waits for the next day with the screen open.
  void WaitForDay(int32_t day) {
    ASSERT_TRUE(Hand(engine, 0.1).WaitUntil([&] { return WarRecord::IsFighting() && WarRecord::Day() == day; }, 200));
    hand.Wait(0.2);
    EXPECT_TRUE(Shown("dayCollection"));
  }

  // Founds a clan with three members, and signs it up.
  void SignUp() {
    Tap("clanButton", 1);
    Tap("inputName");
    hand.Type("Ace");
    Tap("buttonGo", 3);
    Tap("clanButton", 1);
    Tap("sBtnMyClan", 1);
    Tap("buttonStart");
    Part("inputName")->Get<TextInput>()->SetValue("Dawn [Wing]");
    Tap("buttonFinish", 1);
    Tap("clan_congratulation/ok", 1);
    Tap("sBtnWar", 1);
    Tap("intro/gJoin", 1);
    EXPECT_TRUE(Shown("gJoin")) << "three members are needed";
    Tap("sBtnMyClan", 1);
    Tap("buttonRequest");
    for (const char* row : {"item0", "item1"}) Tap(std::string("scrollRequest/") + row + "/buttonAccept");
    Tap("panelRequest/close", 1);
    Tap("sBtnWar", 1);
    Tap("intro/gJoin", 1);
    EXPECT_FALSE(Shown("gJoin"));
    EXPECT_EQ(Text("lStatusClan"), ScriptLocalization::msg_team_will_participate());
    WaitForDay(1);
    Tap("bgWelcome");
  }
  void Begin() {
    Tap("buttonFightActive", 1);
    Tap("select_level_clan_war/buttonStart");
    ASSERT_TRUE(hand.WaitUntil([] { return MainScene::Instance() && Scenes::ActiveName().starts_with("Level"); }, 10));
    hand.Wait(1.5);
  }
  // From the day's screen to the end of the fight. The ship is invulnerable, unless it crashes into everything.
  void Fly(Pilot pilot) {
    Begin();
    PlayerInit& player = *AllPlayerManager::LocalPlayer();
    if (pilot == Pilot::Rests) {
      for (auto& gun : player.object().GetAll<ZelbBaseShot>(true)) gun->object().SetActive(false);
    }
    constexpr float kFrame = 1 / 60.f;
    constexpr double kLongest = 320;
    Hunter hunter;
    for (double start = Time::Now(); !IsIn("ClanWarEndGame") && Time::Now() < start + kLongest; engine.Frame(kFrame)) {
      if (!MainScene::Instance() || MainScene::Instance()->gameFinished) continue;
      Aircraft& ship = *player.Aircraft();
      if (pilot == Pilot::Hunts) hunter.Steer(kFrame);
      if (pilot == Pilot::Rests) ship.aircraftIsReloading = true;
      if (pilot == Pilot::Crashes && !LevelManager::aliveEnemy.Empty())
        ship.SetPosition((*LevelManager::aliveEnemy.begin()).position());
    }
    ASSERT_TRUE(IsIn("ClanWarEndGame"));
    hand.Wait(1);
  }
  void Leave() {
    Tap("back", 2);
    ASSERT_TRUE(hand.WaitUntil([] { return IsIn("Home"); }, 5));
    hand.Wait(2);
    EXPECT_TRUE(Shown("panelContentWar"));
  }
  // What the player gets of a kind when confirming the gift in front.
  static int32_t Offered(int32_t key) {
    const WaitingClaim claim = *WaitingClaims::First();
    int32_t sum = 0;
    for (const ItemVolumeTormekMail& line : claim.promotions) sum += line.key == key ? line.value : 0;
    return sum;
  }
  void Confirm() {
    const int64_t gold = Gold() + Offered(TormekMail::ITEM_GOLD), gems = Gems() + Offered(TormekMail::ITEM_GEM);
    Tap("claim/confirm", 5);
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Gems(), gems);
  }

  StandIn server;
};

TEST_F(WarPlayTest, ALeaderLivesThroughAWholeWar) {
  SignUp();

  // Collecting: a won level and a lost one.
  int64_t gold = Gold();
  int32_t medals = CachePvp::Medal();
  Tap("buttonFightActive", 1);
  Tap("select_level_clan_war/item1");
  Tap("select_level_clan_war/close");
  Fly(Pilot::Hunts);
  EXPECT_EQ(Gold(), gold + 600);
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 1);
  Leave();
  EXPECT_EQ(CachePvp::Medal(), medals + 10);
  EXPECT_EQ(RunesOf("might"), 1);
  EXPECT_EQ(CachePvp::levelChoose, 2);
  Fly(Pilot::Crashes);
  Leave();
  EXPECT_EQ(Gold(), gold + 600);
  EXPECT_EQ(WarRecord::LastLevel(), 1);

  // The days turn while the screens are open.
  WaitForDay(2);
  Tap("buttonFightActive", 1);
  WaitForDay(3);
  EXPECT_FALSE(PopupManager::Instance()->IsSelectLevelClanWarPopupActive());

  // A boss is killed with a rune.
  Tap("buttonFightActive", 1);
  Tap("select_level_clan_war/rune1");
  Tap("select_level_clan_war/close");
  gold = Gold(), medals = CachePvp::Medal();
  Fly(Pilot::Hunts);
  const WarDayReward pay = *CachePvp::clanWarStartKillBoss->reward;
  EXPECT_TRUE(CachePvp::winCollection);
  EXPECT_TRUE(WarRecord::BossNow().IsDead());
  EXPECT_EQ(Gold(), gold + pay.gold);
  Leave();
  EXPECT_EQ(RunesOf("might"), 0);
  EXPECT_EQ(CachePvp::Medal(), medals + pay.medal);
  EXPECT_TRUE(Shown("buttonFightDeactive"));

  // What the clan has done.
  PopupManager& popups = *PopupManager::Instance();
  auto rows = [&](const char* popup, const char* list) {
    return popups.FindPopup(popup)->FindBelow(list)->FindBelow("item0")->activeInTree();
  };
  Tap("armory", 1);
  Tap("armory_clan_war/tab2", 1);
  EXPECT_TRUE(rows("armory_clan_war", "givers"));
  Tap("armory_clan_war/tab3", 1);
  EXPECT_TRUE(rows("armory_clan_war", "byMember"));
  hand.Back();
  hand.Wait(0.5);
  Tap("team2", 1);
  EXPECT_TRUE(rows("clan", "warClanInfo"));
  hand.Back();
  hand.Wait(0.5);
  EXPECT_FALSE(Shown("warClanInfo"));

  // One kills the player, and one outlasts the time.
  Tap("openLog", 1);
  WaitForDay(4);
  EXPECT_FALSE(PopupManager::Instance()->IsLogClanWarPopupActive());
  for (Pilot pilot : {Pilot::Crashes, Pilot::Rests}) {
    gold = Gold();
    Fly(pilot);
    EXPECT_FALSE(CachePvp::winCollection);
    EXPECT_EQ(Gold(), gold + pay.gold);
    Leave();
    if (pilot == Pilot::Crashes) WaitForDay(5);
  }

  // The result, the season's reward, the history, and the next sign-up.
  ASSERT_TRUE(Hand(engine, 0.1).WaitUntil([&] { return popups.IsResultWeekPopupActive(); }, 200));
  hand.Wait(1);
  medals = CachePvp::Medal();
  Tap("result_week_clan_war/buttonClaim", 1);
  const int32_t won = Offered(TormekMail::ITEM_CLAN_MEDAL);
  Confirm();
  EXPECT_EQ(CachePvp::Medal(), medals + won);
  EXPECT_FALSE(popups.IsResultWeekPopupActive());
  Tap("intro/buttonClaim", 1);
  Confirm();
  EXPECT_FALSE(CurrentClanWar().seasonReward);
  Tap("past", 1);
  EXPECT_TRUE(popups.FindPopup("history_clan_war")->FindBelow("week1")->active());
  hand.Back();
  hand.Wait(0.5);
  Tap("intro/gJoin", 1);
  EXPECT_TRUE(CurrentClanWar().teamJoined);
  EXPECT_EQ(CurrentClanWar().bosses.at(0), 4);
}

TEST_F(WarPlayTest, AWarOutlastsARestartOfTheServer) {
  SignUp();
  const auto restart = [&](const char* leadsTo) {
    server.Kill();
    ASSERT_TRUE(hand.WaitUntil([&] { return IsIn(leadsTo); }, 10));
    hand.Wait(2);
    EXPECT_FALSE(NetManager::IsOnline());
    server.Start();
    ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 20));
    hand.Wait(1);
  };
  const int64_t gold = Gold();
  Begin();
  hand.Wait(5);
  restart("Home");
  EXPECT_TRUE(Shown("buttonFightActive")) << "the level can be tried again";
  EXPECT_EQ(Gold(), gold);
  WaitForDay(2);
  WaitForDay(3);
  Begin();
  hand.Wait(5);
  const int32_t pay = CachePvp::clanWarStartKillBoss->reward->gold;
  restart("ClanWarEndGame");
  EXPECT_EQ(Gold(), gold + pay);
  Leave();
  WaitForDay(4);
  EXPECT_EQ(Gold(), gold + pay);
}

}  // namespace

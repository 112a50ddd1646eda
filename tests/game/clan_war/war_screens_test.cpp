// The clan war's screens, driven by the server's messages and the finger.

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/bosses/boss_action.h"
#include "game/clan_war/war_log.h"
#include "game/levels/waves/level_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/clan_war_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/support/wing.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/craft_entry.h"
#include "game/state/purse.h"
#include "tests/scripted_server.h"
#include "tools/prepared_save.h"

namespace {

using Text = ScriptLocalization;

class WarScreensTest : public OnlinePlay {
 protected:
  WarScreensTest() {
    Open("Popups");
    GoOnline();
    CacheGame::SetSpaceShipUserSelected(1);
    CachePvp::isWelcome = true;
  }
  static ClanWarInfo War(int32_t phase = ClanWarInfo::COLLECTION, int32_t round = 1) {
    ClanWarInfo war{.levelCode = "GOLD",
                    .levelName = "II",
                    .seasonId = 1,
                    .weekId = 2,
                    .phase = phase,
                    .round = round,
                    .timeToEndRound = 5000,
                    .teamJoined = true,
                    .memberJoined = true,
                    .collectionDayRewards = {{.gold = 600}, {.gold = 900}, {.gold = 1200}},
                    .listBossHps = {1000, 2000, 3000},
                    .listBossDamage = {100, 0, 0},
                    .clanWarTeamInfos = {{.clanId = 5, .clanName = "[ff0000]"}, {.clanId = 6, .clanName = "%{value}"}},
                    .bosses = {1, 2, 3}};
    for (const char* rune : {"might", "dimension", "reality", "intelligent", "eternal", "spirit"}) {
      war.runes.push_back({rune, 1});
      war.runeConfigs.push_back({rune, 10});
    }
    return war;
  }
  static ClanWarInfo Between(int32_t seconds) {
    ClanWarInfo war = War();
    war.timeToNextWar = seconds;
    return war;
  }
  // Opens the tab as a member of this role, with this answer to its question.
  void OpenTab(const ClanWarInfo& war, int32_t role = CachePvp::CLAN_MEMBER) {
    PopupManager::Instance()->HideClanPopup();
    const Mp::Pvp::Player me{.code = CachePvp::Code(), .playerClan = PlayerClan{.type = role}}, other{.code = "m"};
    ClanInfo clan{.id = 5, .name = "Wings", .size = 50, .totalMember = 2, .master = other, .members = {me}};
    if (role == CachePvp::CLAN_MASTER) std::swap(*clan.master, clan.members[0]);
    if (role == CachePvp::CLAN_VICE_MASTER) std::swap(clan.viceMaster, clan.members);
    server.Answer(SCMyClan{.info = clan});
    server.Answer(SCClanWarInfo{.info = war});
    PopupManager::Instance()->ShowClanPopup();
    hand.Wait(0.3);
    Tap("sBtnWar");
  }
  void Tap(const std::string& target, double wait = 0.4) {
    hand.Tap(target);
    hand.Wait(wait);
  }
  void Push(const ClanWarInfo& war) {
    server.Push(SCClanWarInfo{.info = war});
    hand.Wait(0.1);
  }
  static Ref<SceneObject> Part(const std::string& name, const std::string& popup = "clan") {
    return PopupManager::Instance()->FindPopup(popup)->FindBelow(name);
  }
  static bool Shown(const std::string& name, const std::string& popup = "clan") {
    return Part(name, popup)->activeInTree();
  }
  static std::string Words(const std::string& name, const std::string& popup = "clan") {
    return Part(name, popup)->Get<Label>()->text();
  }
  static std::string Toast() {
    auto toasts = Scenes::FindAll<NotificationText>();
    return toasts.empty() ? "" : toasts.back()->object().FindPart<Label>("words")->text();
  }
  // How many short and full logs the game asks for in ten seconds.
  std::pair<int, int> Polls() {
    server.TakeEvents();
    hand.Wait(10);
    std::pair<int, int> polls;
    for (const Json& request : server.Take("clan_war_get_live_info"))
      ++(request["type"].Int() == CSClanWarGetLiveInfo::SHORT_LOG ? polls.first : polls.second);
    return polls;
  }
};

TEST_F(WarScreensTest, TheRecordAndTheRoleDecideThePanelAndItsButtons) {
  constexpr int32_t kMember = CachePvp::CLAN_MEMBER, kVice = CachePvp::CLAN_VICE_MASTER,
                    kMaster = CachePvp::CLAN_MASTER;
  const struct {
    const char* name;
    int32_t role;
    int64_t toNext, toEnd;
    bool clanIn, playerIn, hasReward;
    bool showsDay;
    std::string status;
    bool canJoin;
  } cases[] = {
      {"a member awaits the war", kMember, 90, 0, true, true, false, false, Text::msg_team_will_participate(), false},
      {"the clan has not signed up", kMember, 90, 0, false, false, false, false, Text::msg_you_team_must_register(),
       false},
      {"the master may sign up", kMaster, 90, 0, false, false, false, false, Text::msg_you_must_register(), true},
      {"the vice master may, too", kVice, 90, 0, false, false, false, false, Text::msg_you_must_register(), true},
      {"the war runs without the clan", kMaster, 0, 900, false, false, false, false, Text::msg_you_dont_participate(),
       false},
      {"the war runs without the player", kMember, 0, 900, true, false, false, false, Text::msg_you_dont_participate(),
       false},
      {"no wait at all", kMember, -1, 900, true, false, false, true, "", false},
      {"the clan fights", kMember, 0, 900, true, true, false, true, "", false},
      {"a reward comes first", kMaster, 0, 900, true, true, true, false, "", false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    ClanWarInfo war = War();
    war.timeToNextWar = each.toNext, war.timeToEndWar = each.toEnd;
    war.teamJoined = each.clanIn, war.memberJoined = each.playerIn;
    if (each.hasReward) war.seasonReward = SeasonReward{.gold = 500};
    OpenTab(war, each.role);
    EXPECT_EQ(Shown("dayCollection"), each.showsDay);
    EXPECT_EQ(Shown("intro"), !each.showsDay);
    if (each.showsDay) continue;
    EXPECT_EQ(Words("lStatusClan"), each.status);
    EXPECT_EQ(Shown("gJoin"), each.canJoin);
    EXPECT_EQ(Shown("buttonClaim"), each.hasReward);
    EXPECT_EQ(Shown("iconWarning"), each.role != kMember && each.toNext > 0);
  }
  server.Answer("clan_war_info", R"({"status": 1})");
  server.Push(SCMyClan{});
  hand.Wait(0.1);
  EXPECT_TRUE(Shown("noClanForWar")) << "the player has been thrown out";
  EXPECT_FALSE(Shown("intro"));
  EXPECT_FALSE(Shown("warButtons"));
  PopupManager::Instance()->ShowWardayPopup();
  hand.Wait(0.3);
  EXPECT_TRUE(Shown("warButtons")) << "a notice about the war has led here";
}

TEST_F(WarScreensTest, ARefusedStartSaysWhyAndLeavesTheSetUpUsable) {
  const std::pair<int, std::string> levels[] = {
      {2, Text::msg_error_season_not_going()},  {3, Text::msg_error_clan_not_joined()},
      {4, Text::msg_error_week_not_going_on()}, {5, Text::msg_error_phase_end()},
      {6, Text::msg_error_member_not_joined()}, {7, Text::msg_error_member_leave_or_kick()},
      {8, Text::msg_error_level_complete()},    {9, Text::msg_error_aircraft_used()}};
  const std::pair<int, std::string> bosses[] = {
      {2, Text::msg_error_season_not_going()},    {3, Text::msg_error_clan_not_joined()},
      {4, Text::msg_error_week_not_going_on()},   {5, Text::msg_error_phase_not_going_on()},
      {6, Text::msg_error_member_not_joined()},   {7, Text::msg_error_member_leave_or_kick()},
      {8, Text::msg_error_wait_for_next_round()}, {9, Text::msg_error_boss_died()},
      {10, Text::msg_error_not_enough_rune()},    {1, "[Sorry]"}};
  auto refuse = [&](const char* event, const auto& refusals) {
    Tap("buttonFightActive");
    for (const auto& [status, words] : refusals) {
      SCOPED_TRACE(std::string(event) + ' ' + std::to_string(status));
      server.Answer(event, "{\"message\": \"[Sorry]\", \"status\": " + std::to_string(status) + "}");
      Tap("select_level_clan_war/buttonStart");
      EXPECT_EQ(server.Take(event).size(), 1u);
      EXPECT_EQ(Toast(), status == 1 ? Label::Literal(words) : words);
      hand.Wait(2);
    }
    EXPECT_EQ(Scenes::ActiveName(), "Popups");
    Tap("select_level_clan_war/close");
  };
  OpenTab(War());
  refuse("clan_war_start_collection_level", levels);
  Push(War(ClanWarInfo::WAR));
  refuse("clan_war_start_kill_boss", bosses);
}

TEST_F(WarScreensTest, AUsedShipIsReplacedInTheHangar) {
  CacheGame::SetMaxLevel("Normal", 20);
  CachePvp::SetGold(20000, "", "");
  PreparedSave::SkipCalendars();
  ClanWarInfo war = War();
  war.airCraftUsed = {1};
  server.Answer("clan_war_start_collection_level", R"({"message": "Not now", "status": 1})");
  for (bool isOwned : {false, true}) {
    CacheGame::SetSpaceShipUserSelected(1);
    Open("Home");
    hand.Wait(1);
    OpenTab(war);
    Tap("buttonFightActive");
    EXPECT_FALSE(Shown("buttonStart", "select_level_clan_war"));
    Tap("173,760", 1);  // the ship of the set-up, as the home screen has one, too
    Tap("SkyWraith", 1);
    Tap(isOwned ? "btnEquip" : "btnBuyGold", 2);
    if (!isOwned) Tap("btnContinue", 1);
    Tap("btnBack", 1);
    Tap("select_level_clan_war/buttonStart");
    const std::vector<Json> asked = server.Take("clan_war_start_collection_level");
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0]["airCraft"].Int(), int(AircraftTypeEnum::SkyWraith));
  }
}

TEST_F(WarScreensTest, ALateYesStartsTheFightThatWasAskedFor) {
  ClanWarInfo war = War();
  war.levelCompleted = {1};
  const char* kStart = "clan_war_start_collection_level";
  Open("Home");
  OpenTab(war);
  Tap("buttonFightActive");
  Tap("select_level_clan_war/buttonStart", 16);
  Tap("select_level_clan_war/buttonStart");
  EXPECT_EQ(server.Take(kStart).size(), 1u) << "the answer is still awaited";
  Push(War(ClanWarInfo::COLLECTION, 2));
  EXPECT_EQ(CachePvp::levelChoose, 1) << "the new day begins with its first level";
  for (int answer = 0; answer < 2; ++answer) server.Push(kStart);
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "LevelCollectionLv120"; }, 5));
  EXPECT_EQ(CachePvp::levelChoose, 2);
}

TEST_F(WarScreensTest, OneLogIsPolledAtATimeAndTheSetUpClosesWithItsDay) {
  server.Answer("clan_war_get_live_info", R"({"totalBossHp": 1000, "totalBossDamage": 400})");
  OpenTab(War());
  EXPECT_EQ(Polls(), std::pair(0, 0));
  Tap("buttonFightActive");
  Push(War(ClanWarInfo::WAR));
  EXPECT_FALSE(PopupManager::Instance()->IsSelectLevelClanWarPopupActive());
  EXPECT_EQ(Polls(), std::pair(2, 0));
  Calendar::Set(Calendar::Now() + Interval::Minutes(10));
  Tap("gButtonRight");
  EXPECT_TRUE(Words("lRoundStartValue").starts_with("01:13:")) << Words("lRoundStartValue");
  Tap("gButtonLeft");
  EXPECT_EQ(Words("lDamageBoss"), "600/1.000") << "the live news still hold";
  Tap("openLog");
  EXPECT_EQ(Polls(), std::pair(0, 2));
  EXPECT_EQ(Words("lDamageBoss", "log_clan_war"), "600/1000");
  ClanWarInfo longer = War(ClanWarInfo::WAR);
  longer.timeToEndRound = 9000;
  Push(longer);
  EXPECT_EQ(Polls(), std::pair(0, 2)) << "the same day again";
  const std::string left = Part("dayCollection")->FindPart<Label>("lEndIn")->text();
  EXPECT_NE(left.find(" 02:"), std::string::npos) << left;
  Push(War(ClanWarInfo::WAR, 2));
  EXPECT_FALSE(PopupManager::Instance()->IsLogClanWarPopupActive());
  EXPECT_EQ(Words("lLevelDetail"), Text::title_round() + " 2");
  EXPECT_EQ(Polls(), std::pair(2, 0));
  Tap("openLog");
  Tap("log_clan_war/close");
  EXPECT_EQ(Polls(), std::pair(2, 0));
  server.Push("clan_war_get_live_info", R"({"totalBossHp": 1000, "totalBossDamage": 1000})");
  hand.Wait(0.1);
  EXPECT_FALSE(Shown("buttonFightActive")) << "the boss is dead";
  Tap("sBtnChat");
  EXPECT_EQ(Polls(), std::pair(0, 0));
}

// Names are data: they can't colour a text, or be filled in like a term.
TEST_F(WarScreensTest, NamesAndMissingRecordsAreShownAsTheyAre) {
  ClanWarInfo war = War(ClanWarInfo::WAR);
  war.bosses = {7}, war.listBossHps.clear();
  OpenTab(war);
  EXPECT_EQ(Part("team1")->FindPart<Label>("name")->text(), Label::Literal("[ff0000]"));
  EXPECT_FALSE(Shown("team3"));
  EXPECT_EQ(Part("sProgressBoss")->Get<UISprite>()->fill(), 0);
  EXPECT_FALSE(Shown("buttonFightActive"));
  ClanWarDayMemberLog entry{.name = "%{value}", .clanId = 6, .clanName = "ff0000", .damage = 1200, .rune = "might"};
  const std::string line = WarLogLine(entry, true);
  EXPECT_NE(line.find(Label::Literal("%{value}")), std::string::npos) << line;
  EXPECT_NE(line.find(Label::Literal("[ff0000] ")), std::string::npos) << line;
}

TEST_F(WarScreensTest, AGrowingLogKeepsTheReadersPlace) {
  auto news = [&](int64_t fights) {
    SCClanWarGetLiveInfo live{.totalBossHp = 1000};
    for (int64_t fight = fights; fight > 0; --fight)
      live.logs.push_back({.code = std::to_string(fight), .name = "Ace", .damage = fight, .time = fight});
    server.Push(live);
    hand.Wait(0.3);
  };
  // The damage in the highest row that is wholly in view.
  auto top = [&] {
    auto list = Part("lines", "log_clan_war")->Get<InfiniteListLogClanWar>();
    const float edge = Part("team3", "log_clan_war")->position().y - 0.42f;
    std::pair<float, int64_t> best{-100, 0};
    for (auto& row : list->object().GetAll<InfiniteItemLogClanWar>()) {
      float y = row->position().y;
      if (y + 0.39f < edge && y > best.first) best = {y, list->originalData.at(size_t(row->itemDataIndex)).damage};
    }
    return best.second;
  };
  OpenTab(War(ClanWarInfo::WAR));
  Tap("openLog");
  news(20);
  EXPECT_EQ(top(), 20);
  news(22);
  EXPECT_EQ(top(), 22) << "a reader at the top sees the new ones";
  hand.Drag("360,300", "360,560", 0.5);
  hand.Wait(1.5);
  const int64_t read = top();
  EXPECT_LT(read, 21);
  news(25);
  EXPECT_EQ(top(), read) << "one further down isn't moved";
  news(3);
  EXPECT_EQ(top(), read) << "a late short log";
}

TEST_F(WarScreensTest, AClaimThatFailsCanBeRepeatedAndPaysOnce) {
  ClanWarInfo war = Between(90);
  war.seasonReward = SeasonReward{.gold = 500, .gem = 5};
  OpenTab(war);
  const char* kClaim = "clan_war_claim_season_reward";
  server.Answer(kClaim, R"({"status": 1, "message": "Later"})");
  Tap("intro/buttonClaim");
  EXPECT_EQ(Toast(), "Later");
  EXPECT_TRUE(Shown("buttonClaim"));
  server.Ignore(kClaim);
  Tap("intro/buttonClaim");
  EXPECT_TRUE(Shown("buttonClaimed"));
  server.Drop();
  hand.Wait(0.2);
  EXPECT_TRUE(Shown("buttonClaim"));
  hand.Wait(3);
  EXPECT_GE(server.Take("clan_war_info").size(), 2u) << "the open tab asks again after the log-in";

  // The answer comes when the record has been replaced and the screen is closed.
  Tap("intro/buttonClaim");
  Push(Between(90));
  PopupManager::Instance()->HideClanPopup();
  const int64_t gold = Purse::Total(Purse::Gold);
  for (int answer = 0; answer < 2; ++answer) server.Push(kClaim);
  hand.Wait(0.5);
  ASSERT_TRUE(PopupManager::Instance()->IsClaimPopupActive());
  Tap("claim/confirm", 4);
  EXPECT_FALSE(PopupManager::Instance()->IsClaimPopupActive());
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + 500);
}

TEST_F(WarScreensTest, AResultOnTheScreenPaysThoughThePlayerIsThrownOutMeanwhile) {
  for (int32_t gold : {100, 500}) {  // the next war ends with the first result still open
    server.Push(SCMyClan{.info = ClanInfo{.id = 5},
                         .rankBattleReward = RankBattleReward{.gold = gold, .gem = 2},
                         .contributionReward = ContributionReward{.gem = 30}});
    hand.Wait(0.1);
    PopupManager::Instance()->ShowResultWeekPopup();
  }
  server.Push(SCMyClan());
  server.Answer(SCClanWarClaimWeekReward());
  hand.Wait(0.5);
  const int64_t gold = Purse::Total(Purse::Gold), gems = Purse::Total(Purse::Gem);
  Tap("result_week_clan_war/buttonClaim", 1);
  Tap("claim/confirm", 4);
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + 500);
  EXPECT_EQ(Purse::Total(Purse::Gem), gems + 32);
}

TEST_F(WarScreensTest, AWonLevelIsReportedOnceWhenTheLineIsBack) {
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(SCClanWarInfo{.info = War()});
  CachePvp::levelChoose = 1, CachePvp::airCraftChoose = 1;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarCollection;
  Open("LevelCollectionLv60");
  const int64_t gold = Purse::Total(Purse::Gold);
  const char* kReport = "clan_war_level_complete";
  WaveManager::OnCollectionWaveEnded(12);
  server.isDown = true;
  server.Drop();
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "ClanWarEndGame"; }, 8));
  EXPECT_TRUE(CachePvp::winCollection);
  hand.Wait(1);
  EXPECT_FALSE(Toast().empty());
  EXPECT_EQ(Purse::Total(Purse::Gold), gold);
  server.isDown = false;
  server.Answer(kReport, R"({"gold": 700, "medal": 10, "rune": "might"})");
  hand.Wait(10);
  // The war has ended meanwhile, which changes nothing about the fight.
  Push(War(ClanWarInfo::WAR, 3));
  Push(War());
  EXPECT_EQ(server.Take(kReport).size(), 1u);
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + 700);
  EXPECT_TRUE(Scenes::Find("panelCollection")->active());
  hand.Back();
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home"; }, 5));
}

// The reply doesn't name its level, so the second report waits until the first one has been answered.
TEST_F(WarScreensTest, TwoWonLevelsAreEachPaidOnceThoughTheServerHasMissedTheFirstReport) {
  const char* kReport = "clan_war_level_complete";
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(SCClanWarInfo{.info = War()});
  CachePvp::winCollection = true;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarCollection;
  const int64_t gold = Purse::Total(Purse::Gold);
  for (int32_t level : {1, 2}) {
    CachePvp::levelChoose = level;
    Open("ClanWarEndGame");
    hand.Wait(70);
    if (level == 1) server.Answer(kReport, R"({"gold": 700})");
  }
  std::vector<int64_t> reported;
  for (const Json& report : server.Take(kReport)) reported.push_back(report["level"].Int());
  EXPECT_EQ(reported, (std::vector<int64_t>{1, 1, 2}));
  EXPECT_EQ(Purse::Total(Purse::Gold), gold + 1400);
  server.Drop();
  hand.Wait(5);
  EXPECT_TRUE(server.Take(kReport).empty()) << "they have been paid";
}

TEST_F(WarScreensTest, AWonLevelIsReportedOnceThoughTheAnswerComesWithTheNextConnection) {
  const char* kReport = "clan_war_level_complete";
  const struct {
    const char* answer;
    int64_t gold;
  } cases[] = {{R"({"gold": 700})", 700}, {R"({"status": 2})", 0}};
  auto logInAgain = [&] { hand.Wait(0.1), hand.WaitUntil([] { return CachePvp::isConnectServer; }, 6); };
  server.remembers = true;
  server.Drop();
  logInAgain();
  for (const auto& each : cases) {
    CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(SCClanWarInfo{.info = War()});
    CachePvp::winCollection = true, CachePvp::levelChoose = 1;
    GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarCollection;
    const int64_t gold = Purse::Total(Purse::Gold);
    server.On(kReport, [&](const Json&) { server.Drop(), server.Push(kReport, each.answer); });
    Open("ClanWarEndGame");
    logInAgain();
    hand.Wait(10);
    EXPECT_EQ(server.Take(kReport).size(), 1u);
    EXPECT_EQ(Purse::Total(Purse::Gold), gold + each.gold);
  }
}

TEST_F(WarScreensTest, AFightThatOutlastsItsDayShowsWhatItsOwnBossHasLeft) {
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(SCClanWarInfo{.info = War(ClanWarInfo::WAR)});
  GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarBoss;
  ClanWarInfo next = War(ClanWarInfo::WAR, 2);
  next.listBossDamage = {700, 0, 0};
  server.Answer(SCClanWarInfo{.info = next});
  Open("ClanWarEndGame");
  hand.Wait(0.5);
  EXPECT_EQ(Scenes::Find("lDamageBoss")->Get<Label>()->text(), "300/1.000");
}

TEST_F(WarScreensTest, ABeatenBossHasNothingLeftAlsoWithoutALine) {
  CachePvp::clanwarInfo = std::make_shared<SCClanWarInfo>(SCClanWarInfo{.info = War(ClanWarInfo::WAR)});
  GameContext::modeGamePlay = GameContext::ModeGamePlay::ClanWarBoss;
  CachePvp::winCollection = true;
  server.isDown = true;
  server.Drop();
  hand.Wait(0.2);
  Open("ClanWarEndGame");
  hand.Wait(0.5);
  EXPECT_EQ(Scenes::Find("lDamageBoss")->Get<Label>()->text(), "0/1.000");
  server.isDown = false;
  hand.Wait(10);
  EXPECT_EQ(server.Take("clan_war_info").size(), 1u) << "the screen asks again after the log-in";
}

TEST_F(WarScreensTest, TheRankingIsAskedOnceInTenSecondsOnceItHasArrived) {
  OpenTab(Between(90));
  server.Answer("clan_war_ranking", R"({"status": 1, "message": "Closed"})");
  Tap("ranks");
  Tap("leaderboard_clan_war/close");
  EXPECT_EQ(server.Take("clan_war_ranking").size(), 1u);
  server.Answer("clan_war_ranking", R"({"type": 1, "clans": [{"id": 5, "name": "Wings"}]})");
  for (int opened = 0; opened < 2; ++opened) {
    Tap("ranks");
    EXPECT_TRUE(
        PopupManager::Instance()->FindPopup("leaderboard_clan_war")->FindBelow("scrollLocal")->FindBelow("item0"));
    Tap("leaderboard_clan_war/close");
  }
  EXPECT_EQ(server.Take("clan_war_ranking").size(), 1u);
  hand.Wait(10);
  Tap("ranks");
  EXPECT_EQ(server.Take("clan_war_ranking").size(), 1u);

  CachePvp::TypeMemberClan = CachePvp::HAS_NO_CLAN;
  server.Answer(SCClanInfo{.info = ClanInfo{.id = 5, .size = 50}});
  Tap("scrollLocal/item0");
  EXPECT_TRUE(Shown("panelClanInfo", "leaderboard_clan_war"));
  EXPECT_FALSE(Shown("buttonJoinClanInfo", "leaderboard_clan_war")) << "nobody answers it here";
}

// ---- from the set-up into the fight

// What a fight against a boss depends on.
using Strength = std::map<std::string, int64_t>;

class RuneTest : public WarScreensTest {
 protected:
  static constexpr int kValue = 50;  // of each rune, as a percentage or a number

  RuneTest() {
    PreparedSave{.ships = {{.type = 1, .level = 24, .rank = Rank::B, .equipped = true}},
                 .wings = {{.type = 1, .level = 24, .rank = Rank::B, .equipped = true}}}
        .Write();
  }

  // Starts the fight with this rune of the set-up, or with none, and returns what the player is there.
  Strength Fight(int rune) {
    Open("Home");
    hand.Wait(1);
    ClanWarInfo war = War(ClanWarInfo::WAR);
    war.listBossHps = {1'000'000'000, 0, 0};
    war.listBossDamage = {0, 0, 0};
    for (ClanWarRuneConfig& config : war.runeConfigs) config.value = kValue;
    OpenTab(war);
    Tap("buttonFightActive");
    if (rune > 0) Tap("select_level_clan_war/rune" + std::to_string(rune));
    server.Answer(SCClanWarStartKillBoss{});
    Tap("select_level_clan_war/buttonStart");
    EXPECT_EQ(server.Take("clan_war_start_kill_boss").at(0)["rune"], Json(rune > 0 ? war.runes[rune - 1].name : ""));
    Ref<BossAction> boss;
    auto hasBegun = [&] { return (boss = Scenes::FindFirst<BossAction>()) && boss->fighting(); };
    if (!hand.WaitUntil(hasBegun, 25)) throw std::runtime_error("the fight has not begun");

    constexpr int kHit = 1'000'000;  // more than any gun does
    server.Take("clan_war_take_damage");
    boss->enemyCollisionBase->TakeDamage(kHit, false);
    hand.Wait(0.05);
    int64_t hit = 0;
    for (const Json& each : server.Take("clan_war_take_damage")) hit = std::max(hit, each["damageAmount"].Int());

    PlayerInit& player = *AllPlayerManager::LocalPlayer();
    return {{"hit", hit},
            {"gun", int64_t(player.Aircraft()->mainWeaponPower)},
            {"skill", player.Aircraft()->powerGunActiveSkill()},
            {"skill uses", player.Aircraft()->UsingSkillNumber()},
            {"wing", player.Wing()->mainWeaponPower},
            {"wing uses", player.Wing()->UsingSkillNumber()},
            {"lives", player.Life()}};
  }
};

TEST_F(RuneTest, TheChosenRuneActsInTheFight) {
  const std::vector<std::string> raised[] = {{"gun"},           {"hit"},   {"wing uses"},  // in the order of the set-up
                                             {"wing", "skill"}, {"lives"}, {"skill uses"}};
  const Strength plain = Fight(0);
  int rune = 0;
  for (const auto& names : raised) {
    SCOPED_TRACE(names[0]);
    Strength expected = plain;
    for (const std::string& name : names) {
      const bool isCount = name == "lives" || name.ends_with("uses");
      expected[name] += isCount ? kValue : expected[name] * kValue / 100;
    }
    EXPECT_EQ(Fight(++rune), expected);
  }
  EXPECT_EQ(Fight(0), plain) << "a rune acts once";
}

}  // namespace

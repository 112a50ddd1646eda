// Duels against a scripted server: what each ending does to gold and quests, and broken lines in every stage.

#include <numeric>

#include "engine/data/random.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"
#include "game/enemies/base_enemy.h"
#include "game/frame/game_context.h"
#include "game/levels/main_scene.h"
#include "game/locale/script_localization.h"
#include "game/net/match_messages.h"
#include "game/net/net_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/pvp/bet_chooser.h"
#include "game/pvp/download_asset_bundle.h"
#include "game/pvp/in_game_pvp.h"
#include "game/pvp/medal_row.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"

namespace {

using Mp::Pvp::PlayerResult;

constexpr int32_t kGold = 1000, kStake = 300;
constexpr const char* kRoom = R"({"roomId": "r", "map": 1, "playTime": 120, "waveCacheIndex": 99, "waveCacheData":
    "{\"miniDatas\": [{\"difficulty\": 1, \"index\": 0}]}", "players": [{"code": "100001"}, {"code": "7", "name": "Ace"}]})";

class DuelTest : public HomePlay {
 protected:
  DuelTest() {
    CacheGame::SetTotalCoinJorVO(kGold);
    CachePvp::Name("Nova");
  }

  static bool IsIn(const std::string& scene) { return Scenes::ActiveName() == scene; }
  bool Reach(const std::string& scene, double seconds = 6) {
    return hand.WaitUntil([&] { return IsIn(scene); }, seconds);
  }
  static int32_t Quest(const char* name) { return CacheGame::GetNumberDailyQuestAchieved(name); }

  // The stages of a duel. Each begins where the one before ends.
  void Search() {
    GoOnline();
    Open("PVPMain");
    VuroCacheGame::SetBettingAmountPvP(kStake);
    hand.Tap("fight");
    hand.Wait(0.1);
    server.Push(SCFindOpponent{{.status = SCFindOpponent::WAITING}, {}, 30, 0, 0, 0, kStake});
    hand.Wait(0.1);
  }
  void Find() {
    server.Push("find_opponent", R"({"players": [{"code": "100001"}, {"code": "7", "name": "Ace"}], "winEloPoint": 20,
        "loseEloPoint": -12, "bet": 300})");
    server.Push("wait_for_ready", kRoom);
    hand.Wait(0.1);
  }
  void Load() {
    ASSERT_TRUE(Reach("PVPLevel"));
    ASSERT_TRUE(hand.WaitUntil([&] { return !server.Take("player_ready").empty(); }, 5));
    for (const Json& score : server.Take("score"))
      EXPECT_EQ(score["datas"], Json("3")) << "the opponent sees all lives";
  }
  void Begin() {
    for (int i = 0; i < 2; ++i) server.Push("start_game", R"({"roomId": "r", "playTime": 120})");  // it acts once
    hand.Wait(0.1);
  }
  void Rule(int32_t result, int32_t elo = 1020) {
    const int32_t bet = result < 0 ? -kStake : kStake;
    PlayerResult mine{.exp = elo - 1000, .score = 500, .result = result, .goldBet = bet, .code = "100001"};
    mine.playerLevel = Mp::Pvp::PlayerLevel{.name = "III", .medal = 2, .elo = elo};
    SCEndGame ruling;
    ruling.infos = {mine, {.score = 400, .result = -result, .goldBet = kStake, .code = "7"}};
    for (int i = 0; i < 2; ++i) server.Push(ruling);
    hand.Wait(0.1);
  }
  // Whether the next search leads into a match.
  bool CanPlayOn() {
    Open("PVPMain");
    hand.Wait(0.5);
    hand.Tap("fight");
    hand.Wait(0.1);
    std::string next = kRoom;
    server.Push("wait_for_ready", next.replace(next.find(R"("r")"), 3, R"("next")"));
    return Reach("PVPLevel");
  }
  void PlayUpTo(int stages) {
    void (DuelTest::*all[])() = {&DuelTest::Search, &DuelTest::Find, &DuelTest::Load, &DuelTest::Begin};
    for (int i = 0; i < stages; ++i) (this->*all[i])();
  }
};

TEST_F(DuelTest, EachEndingMovesGoldAndQuestsOnce) {
  const struct {
    const char* name;
    std::function<void()> end;
    int32_t gold, played, won;
    const char* scene;
    std::string toast = "";
  } cases[] = {
      {"win", [&] { Rule(PlayerResult::WIN); }, kGold + kStake, 1, 1, "PVPEndGame"},
      {"draw", [&] { Rule(PlayerResult::DRAWN, 1000); }, kGold, 1, 0, "PVPEndGame"},
      {"loss", [&] { Rule(PlayerResult::LOSE, 1000); }, kGold - kStake, 1, 0, "PVPEndGame"},
      {"no entry of one's own", [&] { server.Push("end_game", R"({"infos": [{"code": "7", "result": 1}]})"); },
       kGold - kStake, 1, 0, "PVPEndGame"},
      {"giving up",
       [&] {
         hand.Tap("objectButtonPause");
         hand.Wait(0.5);
         hand.Tap("buttonLeave");
         hand.Wait(0.1);
         EXPECT_EQ(server.Take("player_out").size(), 1u);
         Rule(PlayerResult::WIN);  // too late
       },
       kGold - kStake, 0, 0, "PVPMain"},
      {"the ruling comes after the player has gone on",
       [&] {
         hand.Wait(126);
         EXPECT_TRUE(IsIn("PVPMain"));
         Rule(PlayerResult::WIN);
       },
       kGold + kStake, 1, 1, "PVPMain"},
      {"the same, and it comes with the next connection, since nobody has noticed the dead line",
       [&] {
         hand.Wait(126);
         server.Drop();
         Rule(PlayerResult::WIN);
         hand.Wait(3);
       },
       kGold + kStake, 1, 1, "PVPMain"},
      {"the same after a search on the dead line",
       [&] {
         hand.Wait(126);
         hand.Tap("fight");
         hand.Wait(1);
         server.Drop();
         Rule(PlayerResult::WIN);
         hand.Wait(3);
       },
       kGold + kStake, 1, 1, "Home"},
      {"the line is lost between the last second and the ruling",
       [&] {
         hand.Wait(120);
         server.Drop();
         Rule(PlayerResult::WIN);
       },
       kGold + kStake, 1, 1, "PVPMain", ScriptLocalization::notifi_pvp_disconnect_server()},
      {"the line is lost", [&] { server.Drop(); }, kGold - kStake, 0, 0, "PVPMain",
       ScriptLocalization::notifi_pvp_disconnect_server()},
      {"the room is destroyed", [&] { server.Push("room_destroy"); }, kGold - kStake, 0, 0, "PVPMain",
       ScriptLocalization::notifi_pvp_room_destroyed()},
  };
  server.remembers = true;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    Restart(Quit, "Empty");
    CacheGame::SetTotalCoinJorVO(kGold);
    for (const char* quest : {"PlayPvpEasy", "WinPvpHard"}) CacheGame::SetNumberDailyQuestAchieved(quest, 0);
    PlayUpTo(4);
    hand.Wait(2.5);
    EXPECT_EQ(CachePvp::GetGold(), kGold - kStake);
    each.end();
    EXPECT_TRUE(Reach(each.scene)) << Scenes::ActiveName();
    hand.Wait(0.5);
    EXPECT_EQ(CachePvp::GetGold(), each.gold);
    EXPECT_EQ(Quest("PlayPvpEasy"), each.played);
    EXPECT_EQ(Quest("WinPvpHard"), each.won);
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(GameContext::isInGameCampaign);
    EXPECT_EQ(Toast(), each.toast) << "can still be read";
    EXPECT_TRUE(hand.WaitUntil(NetManager::IsOnline, 5));
    EXPECT_TRUE(CanPlayOn());
  }
}

// Gold can be spent before the match begins. On a slow line, the room of a search that the player has left can open
// during the next one, which is for another stake.
TEST_F(DuelTest, OnlyWhatWasTakenOfAStakeIsWonOrLost) {
  const struct {
    int32_t result, stake, purse, gold;
    const char* shown;
  } cases[] = {{PlayerResult::WIN, kStake, 100, 200, "+100"},
               {PlayerResult::LOSE, kStake, 100, 0, "-100"},
               {PlayerResult::WIN, 100, kGold, kGold + 100, "+100"}};
  for (const auto& each : cases) {
    Restart(Quit, "Empty");
    CacheGame::SetTotalCoinJorVO(kGold);
    Search();
    VuroCacheGame::SetBettingAmountPvP(each.stake);
    Find();
    Load();
    CacheGame::SetTotalCoinJorVO(each.purse);
    Begin();
    EXPECT_EQ(CachePvp::GetGold(), each.purse - 100);
    Rule(each.result);
    EXPECT_EQ(CachePvp::GetGold(), each.gold);
    ASSERT_TRUE(Reach("PVPEndGame"));
    EXPECT_EQ(Scenes::Find("goldText")->Get<Label>()->text(), each.shown);
  }
}

// After each stage the line breaks, or the program ends.
TEST_F(DuelTest, ABrokenLineLeavesAWorkingScreenAndPaysAWinOnce) {
  for (int stages = 1; stages <= 5; ++stages) {
    for (bool quits : {false, true}) {
      SCOPED_TRACE(std::to_string(stages) + (quits ? " quits" : " drops"));
      Restart(Quit, "Empty");
      CacheGame::SetTotalCoinJorVO(kGold);
      PlayUpTo(std::min(stages, 4));
      if (stages == 5) Rule(PlayerResult::WIN);
      quits ? Restart(Crash, "PVPMain") : server.Drop();
      hand.Wait(6);
      EXPECT_TRUE(IsIn("Home") || IsIn("PVPMain") || IsIn("PVPEndGame")) << Scenes::ActiveName();
      EXPECT_EQ(IsIn("PVPEndGame"), stages == 5 && !quits);
      EXPECT_EQ(Time::Scale(), 1);
      EXPECT_EQ(CachePvp::GetGold(), stages < 4 ? kGold : stages == 4 ? kGold - kStake : kGold + kStake);
    }
  }
}

TEST_F(DuelTest, MixedUpMessagesOfARoomTakeOneStakeAndPayOneWin) {
  const std::pair<const char*, const char*> messages[] = {
      {"wait_for_ready", kRoom},
      {"start_game", R"({"roomId": "r", "playTime": 120})"},
      {"score", R"({"code": "7", "score": 40, "datas": "0"})"},
      {"player_died", R"({"code": "100001"})"},
      {"player_out", R"({"status": 4, "player": {"code": "7"}})"},
      {"pvp_time_remaining", R"({"amount": -5})"},
      {"room_destroy", R"({"roomId": "r"})"},
      {"end_game", R"({"roomId": "r", "infos": [{"code": "100001", "result": 1, "goldBet": 300}]})"}};
  for (int round = 0; round < 16; ++round) {
    Restart(Quit, "Empty");
    CacheGame::SetTotalCoinJorVO(kGold);
    PlayUpTo(1 + round % 4);
    std::string order = std::to_string(round);
    for (int i = 0; i < 10; ++i) {
      const auto& [event, fields] = messages[size_t(Random::Below(int(std::size(messages))))];
      order += std::string(" ") + event;
      server.Push(event, fields);
      hand.Wait(0.05 + Random::Below(3));
    }
    const int32_t won = CachePvp::GetGold() - kGold;
    EXPECT_TRUE(won == 0 || std::abs(won) == kStake) << won << " after " << order;
  }
}

// The room is announced while the player is elsewhere, after an older one has been destroyed there.
TEST_F(DuelTest, ADestroyedRoomDoesNotEndTheNextOne) {
  GoHome();
  GoOnline();
  server.Push("room_destroy", R"({"roomId": "old"})");
  server.Push("wait_for_ready", kRoom);
  EXPECT_TRUE(Reach("PVPLevel"));
}

TEST_F(DuelTest, AnOpponentWhoLeavesWhileTheSearchOpensEndsTheMatch) {
  for (bool isOpen : {false, true}) {
    SCOPED_TRACE(isOpen);
    Restart(Quit, "Empty");
    GoHome();
    GoOnline();
    run().cachedPlayer = std::make_shared<Mp::Pvp::Player>();  // of an earlier invitation
    server.Push("wait_for_ready", kRoom);
    if (isOpen) EXPECT_TRUE(hand.WaitUntil([] { return Shows("popupFindPvP"); }, 3));
    server.Push("player_out", R"({"status": 4, "player": {"code": "7"}})");
    EXPECT_TRUE(hand.WaitUntil([] { return Toast() != ""; }, 3));
    hand.Wait(6);
    EXPECT_FALSE(IsIn("PVPLevel"));
    EXPECT_TRUE(CanPlayOn());
  }
}

TEST_F(DuelTest, ARoomThatNobodyHasAskedForLeavesThePlayerAtTheResult) {
  PlayUpTo(4);
  Rule(PlayerResult::WIN);
  ASSERT_TRUE(Reach("PVPEndGame"));
  hand.Wait(1);
  std::string next = kRoom;
  server.Push("wait_for_ready", next.replace(next.find(R"("r")"), 3, R"("next")"));
  EXPECT_FALSE(Reach("PVPMain", 4));
  EXPECT_TRUE(IsIn("PVPEndGame"));
}

TEST_F(DuelTest, AMatchOfAFormerAccountDoesNotBegin) {
  for (double seconds : {0.5, 1.55}) {  // while the opponent is shown, and while the level loads
    SCOPED_TRACE(seconds);
    CachePvp::Code("100001");
    Restart(Quit, "Empty");
    PlayUpTo(2);
    hand.Wait(seconds);
    server.Push("update_player", R"({"player": {"code": "200002"}})");
    EXPECT_TRUE(Reach("Home"));
  }
  CachePvp::Code("100001");
  Restart(Quit, "Empty");
  GoHome();
  GoOnline();
  server.Push("wait_for_ready", kRoom);  // joined a second after the search has opened
  ASSERT_TRUE(hand.WaitUntil([] { return Shows("popupFindPvP"); }, 3));
  server.Push("update_player", R"({"player": {"code": "200002"}})");
  EXPECT_TRUE(Reach("Home"));
}

TEST_F(DuelTest, AMatchThatNeverStartsIsLeft) {
  PlayUpTo(3);
  hand.Wait(72);
  EXPECT_TRUE(IsIn("PVPLevel"));
  EXPECT_TRUE(Reach("PVPMain"));
  EXPECT_EQ(server.Take("player_out").size(), 1u);
  Begin();
  EXPECT_EQ(CachePvp::GetGold(), kGold) << "too late";
}

// The server may not wait for a slow device.
TEST_F(DuelTest, AMatchThatStartsWhileItsLevelLoadsIsPlayed) {
  PlayUpTo(2);
  Begin();
  ASSERT_TRUE(Reach("PVPLevel"));
  EXPECT_TRUE(hand.WaitUntil([] { return bool(Scenes::FindFirst<BaseEnemy>()); }, 6));
  EXPECT_FALSE(Shows("lWaitReady"));
  hand.Tap("objectButtonPause");
  hand.Wait(0.5);
  EXPECT_TRUE(Shows("popupPause"));
}

TEST_F(DuelTest, AGiftCodePaysInThePause) {
  PlayUpTo(4);
  Press("objectButtonPause");
  Press("panelGlobal/gift");
  server.Answer("giftcode", R"({"data": {"items": [{"id": 2, "value": 7}]}})");
  Scenes::FindFirst<TextInput>()->SetValue("WELCOME");
  Press("submit");
  const int32_t gems = CacheGame::GetTotalGem();
  Press("claim/confirm");
  EXPECT_EQ(CacheGame::GetTotalGem(), gems + 7);
}

TEST_F(DuelTest, LateNewsOfAnotherRoomLeavesTheMatchAlone) {
  PlayUpTo(4);
  server.Push("end_game", R"({"roomId": "old", "infos": [{"code": "100001", "result": 1, "goldBet": 300}]})");
  server.Push("room_destroy", R"({"roomId": "old"})");
  hand.Wait(6);
  EXPECT_TRUE(IsIn("PVPLevel"));
  EXPECT_EQ(CachePvp::GetGold(), kGold - kStake);
  Rule(PlayerResult::WIN);
  EXPECT_TRUE(Reach("PVPEndGame"));
  EXPECT_EQ(CachePvp::GetGold(), kGold + kStake);
}

TEST_F(DuelTest, ASearchWithoutAnOpponentCanBeRepeated) {
  Search();
  EXPECT_EQ(server.Take("find_opponent").at(0)["goldBet"], Json(kStake));
  server.Push("find_opponent", R"({"status": 3, "bet": 300})");
  hand.Wait(0.1);
  hand.Tap("btnRefind");
  hand.Wait(0.1);
  EXPECT_EQ(server.Take("find_opponent").size(), 1u);
  hand.Back();
  hand.Wait(0.2);
  EXPECT_EQ(server.Take("cancel_find_opponent").size(), 1u);
  EXPECT_TRUE(Shows("fight"));
}

TEST_F(DuelTest, TheMedalsFollowTheRating) {
  const struct {
    Mp::Pvp::PlayerLevel before;
    int32_t elo, medals, places;
    float fill;
    bool notice;
  } cases[] = {{{"BRONZE", "I", 0, 0, 1008}, 1025, 1, 4, 0.5f, true},  // to Silver; see the target below
               {{"BRONZE", "III", 0, 0, 1000}, 990, 0, 3, 0, false},
               {{"BRONZE", "III", 2, 0, 1015}, 995, 1, 3, 0.5f, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.elo);
    Restart(Quit, "Empty");
    PlayUpTo(4);
    CachePvp::PlayerLevel = each.before;
    if (each.notice) CachePvp::PlayerLevel.medal = 3;
    SCEndGame ruling;
    ruling.infos = {{.result = each.elo > 1000 ? 1 : -1, .code = "100001"}};
    ruling.infos[0].playerLevel = Mp::Pvp::PlayerLevel{each.notice ? "SILVER" : "BRONZE", "III", 0, 0, each.elo};
    server.Push(ruling);
    ASSERT_TRUE(Reach("PVPEndGame"));
    hand.Wait(4.5);
    Ref<MedalRow> row = Scenes::Find("medals")->Get<MedalRow>();
    EXPECT_EQ(row->count(), each.places);
    int lit = 0;
    for (auto& medal : row->object().FindChild("places")->GetAll<UISprite>())
      lit += medal->picture().str() == "PVP_rank_medal_1";
    EXPECT_EQ(lit, each.medals);
    EXPECT_NEAR(row->object().FindPart<UISprite>("sBonusMedal")->fill(), each.fill, 0.01);
    EXPECT_EQ(run().IsCongratulationActive(), each.notice);
  }
}

TEST_F(DuelTest, TheHubAsksTheServerOnceAndOffersGoldOnce) {
  GoHome();
  GoOnline();
  Press("btnNormalExtra");
  CacheGame::SetTotalCoinJorVO(99);
  Press("B_PvP");
  EXPECT_TRUE(run().IsNotifyPopupActive());
  run().HideNotifyPopup();
  Press("B_PvP");
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_more_gold());
  CacheGame::SetTotalCoinJorVO(100);
  Press("B_PvP");
  Press("B_PvP");
  EXPECT_EQ(server.Take("can_play_pvp").size(), 1u);
  server.Push("can_play_pvp", R"({"timeEndSession": 100000})");
  ASSERT_TRUE(Reach("PVPMain"));
  EXPECT_EQ(Scenes::Find("lSeasonEnd")->Get<Label>()->text(), "Season ends in [ff0000]1[-] d [ff0000]3[-] h");
}

// After the match of another mode, the player has accepted a challenge to a duel.
TEST_F(DuelTest, TheHubIsCompleteAfterAnArrangedDuel) {
  GoOnline();
  for (bool PopupManager::*wayBack : {&PopupManager::goToTournament, &PopupManager::goTo2v2}) {
    run().goToTournament = run().goTo2v2 = false;
    run().*wayBack = true;
    Open("PVPMain");
    hand.Wait(0.1);
    EXPECT_TRUE(Shows("fight"));
    EXPECT_EQ(Scenes::Find("lBettingMin")->Get<Label>()->text(), "100");
    EXPECT_TRUE(server.Take("find_opponent").empty());
  }
}

TEST_F(DuelTest, TheHubShowsRunningTournamentsFirst) {
  GoHome();
  GoOnline();
  Press("btnNormalExtra");
  auto yOf = [](const char* card) { return Scenes::Find(card)->localPosition().y; };
  auto line = [](const char* card) { return Scenes::Find(card)->FindPart<Label>("record")->text(); };
  EXPECT_GT(yOf("B_PvP"), yOf("B_Tournament"));
  server.Push("mega_tournament",
              R"({"tournament": {"ticket": 4, "countRewarded": 2, "totalReward": 9, "endTimeRemain": 86400}})");
  server.Push("coop_pvp_tournament_info", R"({"timeServer": 86400000, "info": {"state": 1, "endTimeRemain": 172800}})");
  hand.Wait(0.1);
  EXPECT_EQ(line("B_Tournament"), "Ends in 24:00");
  EXPECT_EQ(Scenes::Find("lStartX4")->Get<Label>()->text(), "START x4");
  EXPECT_EQ(line("B_2vs2"), "Ends in 2 days");
  EXPECT_LT(yOf("B_PvP"), yOf("B_2vs2"));
  EXPECT_LT(yOf("B_2vs2"), yOf("B_Tournament"));

  // Four matches broken off close the mode for the server's day.
  CachePvp::dateTimeStartCountDown("02-01-1970");
  CachePvp::numberCantConnect(4);
  EXPECT_EQ((Press("B_2vs2"), Toast()), ScriptLocalization::msg_ban_for_1_day());
  server.Push("coop_pvp_tournament_info", R"({"timeServer": 172800000, "info": {}})");
  hand.Wait(1.5);
  Press("B_2vs2");
  EXPECT_NE(Toast(), ScriptLocalization::msg_ban_for_1_day());
  EXPECT_EQ(CachePvp::numberCantConnect(), 0);
}

TEST_F(DuelTest, NewerWavesAreDownloaded) {
  GoOnline();
  server.pages = {{"pvpdata", R"({"duel": [{"sky": "world1", "stretches": ["1,2"]}]})"}};
  const struct {
    const char *version, *error;
    size_t caches;
  } cases[] = {{"abc", "Parse version error", 0}, {"1", "", 0}, {"2000000000", "", 1}, {"2000000000", "", 1}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.version);
    server.pages["pvpversion"] = each.version;
    StartDownload::dab = DownloadAssetBundle();
    Open("MatchParts");
    hand.Wait(0.3);
    EXPECT_EQ(StartDownload::dab.Error, each.error);
    EXPECT_EQ(StartDownload::dab.Result.size(), each.caches);
    EXPECT_EQ(IsIn("PVPLevel"), !*each.error);
    if (each.caches == 1) server.pages.erase("pvpdata");  // it is kept
  }
  EXPECT_EQ(server.Take("cs_client_info").size(), 2u);
}

TEST_F(DuelTest, TheStakesFollowTheRank) {
  std::vector<int32_t> list(24);
  std::iota(list.begin(), list.end(), 0);
  const struct {
    const char* rank;
    size_t length;
    BetChooser::Bets bets;
  } cases[] = {{"BRONZE", 24, {0, 1, 2}},
               {"LEGEND", 24, {21, 22, 23}},
               {"DIAMOND", 9, {6, 7, 8}},
               {"LEGEND", 2, {100, 300, 500}},
               {"?", 24, {0, 1, 2}}};
  for (const auto& each : cases) {
    CachePvp::PlayerLevel.code = each.rank;
    EXPECT_EQ(BetChooser::BetsOf({list.begin(), list.begin() + long(each.length)}), each.bets) << each.rank;
  }
}

TEST_F(DuelTest, TheBarShowsWhoLeads) {
  Open("PVPLevel");
  TugBar& bar = *Scenes::Find("healthbar")->Get<TugBar>();
  const struct {
    int64_t ours, theirs;
    float left, right;
  } cases[] = {{0, 0, 337, 337}, {100, 0, 544, 344}, {60, 40, 384, 344}, {1, 3, 344, 444}, {-5, 0, 337, 337}};
  for (const auto& each : cases) {
    bar.Show(each.ours, each.theirs);
    EXPECT_EQ(bar.object().FindPart<UISprite>("left")->width(), each.left) << each.ours;
    EXPECT_EQ(bar.object().FindPart<UISprite>("right")->width(), each.right) << each.ours;
  }
}

TEST_F(DuelTest, AButtonThatDoesNothingLooksSo) {
  auto pause = [] { return Scenes::Find("objectButtonPause")->Get<Button>()->enabled(); };
  auto skills = [] { return MainScene::Instance()->skillControllerScript->object().localPosition().x; };
  PlayUpTo(3);
  EXPECT_FALSE(pause());
  Begin();
  hand.Wait(0.5);
  EXPECT_TRUE(pause());
  EXPECT_EQ(skills(), 0);
  PlayerInit& ship = *AllPlayerManager::LocalPlayer();
  while (ship.Life() > 0) ship.Get<PlayerController>()->PlayerDie(false);
  hand.Wait(1.5);
  EXPECT_FALSE(pause());
  EXPECT_NE(skills(), 0) << "the skills are out of sight";
}

TEST_F(DuelTest, TheLastTenSecondsAreRed) {
  PlayUpTo(4);
  auto time = [] { return Scenes::Find("match")->FindPart<Label>("time"); };
  hand.Wait(1);
  EXPECT_EQ(time()->colour(), Colour());
  server.Push("pvp_time_remaining", R"({"amount": 10})");
  hand.Wait(1.1);
  EXPECT_EQ(time()->text(), "00:09");
  EXPECT_EQ(time()->colour().g, 0);
  hand.Wait(14);
  EXPECT_EQ(Scenes::ActiveName(), "PVPLevel") << "a late ruling has five seconds";
  hand.Wait(2);
  EXPECT_EQ(Scenes::ActiveName(), "PVPMain");
}

TEST_F(DuelTest, TheTimeLeftStaysWhenSummerTimeBeginsOrEnds) {
  auto moveClocks = [](const char* zone, int hours) {
    setenv("TZ", zone, 1);
    tzset();
    Calendar::Set(Calendar::Now() + Interval::Hours(hours));
  };
  AtEnd restore([] { unsetenv("TZ"), tzset(); });
  moveClocks("CET-1", 0);
  PlayUpTo(4);
  server.Push("pvp_time_remaining", R"({"amount": 100})");
  hand.Wait(1.5);
  moveClocks("CEST-2", 1);
  hand.Wait(2);
  EXPECT_EQ(Scenes::Find("match")->FindPart<Label>("time")->text(), "01:37");
  moveClocks("CET-1", -1);
  hand.Wait(2);
  EXPECT_EQ(Scenes::Find("match")->FindPart<Label>("time")->text(), "01:35");
}

}  // namespace

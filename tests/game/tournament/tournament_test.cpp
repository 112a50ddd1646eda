// The tournament's screens against a scripted server: the track, tickets, the unlock, and the loadout.

#include "game/tournament/tournament.h"

#include "game/locale/script_localization.h"
#include "game/net/tournament_messages.h"
#include "game/state/card.h"
#include "game/state/get_card_in_box.h"
#include "game/state/purse.h"
#include "game/state/tormek_mail.h"
#include "tests/game/home/home_play.h"

namespace {

using Texts = ScriptLocalization;

// A player with five wins.
constexpr const char* kInfo = R"({"ticketSales": [{"ticket": 1, "gem": 20}, {"ticket": 5, "gem": 80}],
    "info": {"ticket": 2, "win": 5, "lose": 2, "unlockBonusGem": 300, "endTimeRemain": 360000, "rewards": [
        {"win": 1, "free": {"key": 1, "value": 1000}, "bonus": {"key": 1, "value": 4000}, "rewarded": true},
        {"win": 3, "free": {"key": 33, "value": 1}}, {"win": 5, "free": {"key": 2, "value": 30}, "bonus": {"key": 2, "value": 60}}]},
    "configRewards": [{"win": 1, "free": {"key": 1, "value": 1000}, "bonus": {"key": 1, "value": 4000}},
        {"win": 3, "free": {"key": 33, "value": 1}}, {"win": 5, "free": {"key": 2, "value": 30}, "bonus": {"key": 2, "value": 60}},
        {"win": 9, "free": {"key": 1, "value": 1}, "bonus": {"key": 1, "value": 1}}]})";

class TournamentTest : public HomePlay {
 protected:
  TournamentTest() {
    CachePvp::Name("Nova");
    CacheGame::SetTotalGemJorVO(1000);
    CacheGame::SetTotalCoinJorVO(0);
  }
  void OpenTournament(const std::string& info = kInfo) {
    server.Answer("mega_tournament_info", info);
    GoHome();
    if (!CachePvp::isConnectServer) GoOnline();
    run().ShowTournamentPopup();
    hand.Wait(1);
  }
  // A reward's cell on the track, or in the grid of its line.
  static std::string Cell(int step, bool bonus) {
    return "tournament/steps/" + std::to_string(step) + (bonus ? "/item_top" : "/item_bottom");
  }
  static Ref<SceneObject> Steps() { return run().FindPopup("tournament")->FindBelow("steps"); }
  static TrackCell& OnTrack(int step, bool bonus) {
    return *Steps()->child(step)->FindPart<TrackCell>(bonus ? "item_top" : "item_bottom");
  }
  static std::string Text(const std::string& popup, const char* label) {
    return run().FindPopup(popup)->FindPart<Label>(label)->text();
  }
  static int64_t Gems() { return Purse::Total(Purse::Gem); }
  // Confirms what was claimed.
  void Confirm() {
    hand.Wait(0.5);
    ASSERT_TRUE(run().IsClaimPopupActive());
    hand.Tap("claim/confirm");
    hand.Wait(4);
  }
};

// The same taps, on the track and in the grid.
TEST_F(TournamentTest, EachRewardIsClaimedOnceOrSaysWhyNot) {
  const struct {
    const char* name;
    int step;  // of the track
    bool bonus, unlocked;
    std::string toast;
    int32_t key;  // of the request; 0 for none
  } cases[] = {
      {"claimed", 0, false, false, Texts::notifi_claimed_reward(), 0},
      {"claimable", 2, false, false, "", 5},
      {"ahead", 3, false, false, "Wins needed: 9.", 0},
      {"locked", 0, true, false, Texts::msg_unlock_bonus_reward_first(), 0},
      {"ahead and locked", 3, true, false, "Wins needed: 9.", 0},
      {"unlocked", 2, true, true, "", 5},
  };
  for (const auto& each : cases) {
    for (bool inGrid : {false, true}) {
      SCOPED_TRACE(std::string(each.name) + (inGrid ? " in the grid" : " on the track"));
      OpenTournament();
      CachePvp::megaTournamentInfo->info->unlocked = each.unlocked;
      if (inGrid) {
        run().ShowBonusRewardPopup(each.bonus);
        hand.Wait(0.3);
        auto cells = run().FindPopup("bonus_reward")->GetAll<TrackCell>();
        const int gap = each.bonus && each.step > 1;  // the second step has no bonus
        cells.at(size_t(each.step - gap))->Tap();
      } else {
        OnTrack(each.step, each.bonus).Tap();
      }
      hand.Wait(0.4);
      EXPECT_EQ(Toast(), each.toast);
      auto requests = server.Take("mega_tournament_claim");
      ASSERT_EQ(requests.size(), each.key ? 1u : 0u);
      if (!each.key) continue;
      EXPECT_EQ(requests[0]["key"], Json(each.key));
      EXPECT_EQ(requests[0]["bonus"], Json(each.bonus));
      const int64_t before = Gems();
      server.Push("mega_tournament_claim", each.bonus ? R"({"key": 5, "bonus": true})" : R"({"key": 5})");
      Confirm();
      EXPECT_EQ(Gems(), before + (each.bonus ? 60 : 30));
      const MegaTournamentReward& step = Tournament::Info()->rewards[2];
      EXPECT_EQ(step.rewarded, !each.bonus) << "a claim marks its own line alone";
      EXPECT_EQ(step.bonusRewarded, each.bonus);
      EXPECT_TRUE(OnTrack(2, each.bonus).object().FindChild("claimed")->active());
    }
  }
}

TEST_F(TournamentTest, ABoxGivesTheCardsThatItShows) {
  OpenTournament();
  std::set<int32_t> drawn;
  auto count = [] {
    int32_t sum = 0;
    for (auto kind : {Card::kAircraft, Card::kWingman, Card::kWing}) {
      for (int type = 0; type <= 10; ++type) {
        if (const Card* card = Card::Of(kind, type)) sum += card->Count();
      }
    }
    return sum;
  };
  for (int i = 0; i < 8; ++i) {
    const int32_t before = count();
    TournamentOrders::Claim(3, false);
    server.Push("mega_tournament_claim", R"({"key": 3})");
    hand.Wait(0.3);
    EXPECT_EQ(count(), before) << "not before the player confirms";
    const int32_t shown = GetCardInBox::numItemPopupItemReward;
    Confirm();
    EXPECT_GT(shown, 0);
    EXPECT_EQ(count(), before + shown);
  }
  // Every kind of card has a key of its own, that of the newest wingman too.
  using Popup = GameContext::TypeItemInPopupItemReward;
  for (auto kind = int32_t(Popup::AircraftGeneralCard); kind <= int32_t(Popup::Drone7Card); ++kind)
    EXPECT_TRUE(drawn.insert(SCMegaTournamentClaim::ChangeTypeToTormekMail(kind)).second) << kind;
  EXPECT_EQ(SCMegaTournamentClaim::ChangeTypeToTormekMail(int32_t(Popup::Drone7Card)), TormekMail::ITEM_CARD_WINGMAN_7);
}

TEST_F(TournamentTest, GemsAreTakenOnceAndOnlyForWhatWasSold) {
  const std::string bought = std::string(kInfo).insert(1, R"("ticketBought": {"ticket": 5, "gem": 80}, )");
  const struct {
    const char *popup, *button, *request, *reply;
    std::string success;
    int64_t price;
  } cases[] = {
      {"buy_ticket", "five/buy", "mega_tournament_buy_ticket", "mega_tournament_info", bought, 80},
      {"bonus_reward", "unlockButton", "mega_tournament_unlock_bonus", "mega_tournament_unlock_bonus", "{}", 300}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.popup);
    OpenTournament();
    auto show = [&] {
      std::string(each.popup) == "buy_ticket" ? run().ShowBuyTicketPopup() : run().ShowBonusRewardPopup(1);
      hand.Wait(0.5);
    };
    auto tapTwice = [&] {
      for (int i = 0; i < 2; ++i) hand.Tap(std::string(each.popup) + "/" + each.button);
      hand.Wait(0.2);
      return server.Take(each.request).size();
    };
    const int64_t before = Gems();
    show();
    EXPECT_EQ(tapTwice(), 1u);
    server.Push(each.reply, R"({"status": 1, "message": "No"})");
    hand.Wait(2);
    EXPECT_EQ(Toast(), "");
    EXPECT_EQ(Gems(), before);
    EXPECT_EQ(Tournament::Info()->win, 5) << "a refusal keeps what is known";

    // The line breaks before the answer.
    EXPECT_EQ(tapTwice(), 1u);
    server.Drop();
    ASSERT_TRUE(hand.WaitUntil([] { return CachePvp::isConnectServer; }, 10));
    hand.Wait(2);
    EXPECT_EQ(Gems(), before);

    // The popup closes before the answer, which still counts.
    EXPECT_EQ(tapTwice(), 1u);
    run().Close(each.popup);
    server.Push(each.reply, each.success);
    hand.Wait(0.5);
    EXPECT_EQ(Gems(), before - each.price);

    CacheGame::SetTotalGemJorVO(0);
    if (Tournament::Info()->unlocked) CachePvp::megaTournamentInfo->info->unlocked = false;
    show();
    hand.Tap(std::string(each.popup) + "/" + each.button);
    hand.Wait(0.2);
    EXPECT_TRUE(server.Take(each.request).empty());
    EXPECT_TRUE(scene().FindPopup("POPUP_QUEST_OPEN_IAP")->activeInTree());
    scene().Close("POPUP_QUEST_OPEN_IAP");
    run().Close(each.popup);
    CacheGame::SetTotalGemJorVO(1000);
  }
}

TEST_F(TournamentTest, TheStartNeedsARunningTournamentAndATicket) {
  auto with = [](const std::string& member, const std::string& value) {
    std::string info = kInfo;
    const size_t at = info.find("\"info\": {") + 9;
    return info.insert(at, "\"" + member + "\": " + value + ", ");
  };
  auto time = [] { return Text("tournament", "lTime"); };

  OpenTournament(with("startTimeRemain", "90"));
  EXPECT_EQ(time(), "Opens in [be3439]00:01:30[-]");
  Press("tournament/start");
  EXPECT_EQ(Toast(), Texts::msg_tourmanet_not_start_yet());

  // The opening, and a server that knows of no end.
  OpenTournament(with("startTimeRemain", "2"));
  server.Answer("mega_tournament_info", with("endTimeRemain", "0"));
  server.Take("mega_tournament_info");
  hand.Wait(9);
  EXPECT_EQ(server.Take("mega_tournament_info").size(), 1u);
  EXPECT_EQ(time(), "Ends in [be3439]00:00:00[-]");

  std::string noTicket = kInfo;
  noTicket.replace(noTicket.find("\"ticket\": 2"), 11, "\"ticket\": 0, \"refillRemain\": 3");
  OpenTournament(noTicket);
  EXPECT_EQ(time(), "Ends in [be3439]100:00:00[-]");
  Press("tournament/start");
  EXPECT_TRUE(run().IsBuyTicketPopupActive());
  run().HideBuyTicketPopup();

  // The ticket has returned.
  server.Answer("mega_tournament_info", kInfo);
  server.Take("mega_tournament_info");
  hand.Wait(8);
  EXPECT_EQ(server.Take("mega_tournament_info").size(), 1u);
  EXPECT_EQ(run().FindPopup("tournament")->FindPath("start/words")->Get<Label>()->text(), "START x2");
  Press("tournament/start");
  EXPECT_TRUE(hand.WaitUntil([this] { return !server.Take("find_opponent").empty(); }, 5));
  server.Push("find_opponent", R"({"status": 4, "message": "You need a ticket.", "type": 1})");
  hand.Wait(0.5);
  EXPECT_EQ(Toast(), "You need a ticket.");
  hand.Back();
  EXPECT_TRUE(hand.WaitUntil([] { return run().IsTournamentPopupActive(); }, 5)) << "the way back";
}

TEST_F(TournamentTest, TheLoadoutIsItsOwnAndAWingmanFliesOnOneSide) {
  OpenTournament();
  const int32_t hangar = CacheGame::GetSpaceShipUserSelected();
  auto choose = [this](const std::string& slot, const std::string& popup, const std::string& cell) {
    Press("tournament/" + slot);
    if (!cell.empty()) Press(popup + "/" + cell);
    Press(popup + "/btnConfirm");
  };
  choose("ships", "select_aircraft", "c4");
  EXPECT_EQ(CacheGame::GetSpaceShipTournament(), 6) << "ships 4 and 5 aren't offered";
  choose("wings", "select_wing", "");
  EXPECT_EQ(CacheGame::GetWingTournament(), 1) << "an empty place begins with the first";
  choose("leftWingman", "select_wingman", "c3");
  choose("rightWingman", "select_wingman", "c3");
  EXPECT_EQ(CacheGame::GetWingManLeftTournament(), 0);
  EXPECT_EQ(CacheGame::GetWingManRightTournament(), 3);
  EXPECT_EQ(CacheGame::GetSpaceShipUserSelected(), hangar);
  EXPECT_EQ(CachePvp::NotifyTournament(), 1);

  Press("tournament/wings");
  Press("select_wing/c3");
  Press("select_wing/close");
  EXPECT_EQ(CacheGame::GetWingTournament(), 1) << "closing keeps the choice";
}

TEST_F(TournamentTest, ItsRankingIsATapAway) {
  OpenTournament();
  Press("tournament/ranking");
  constexpr int32_t kLocalBoard = 7;
  EXPECT_EQ(server.Take("leaderboard").at(0)["type"], Json(kLocalBoard));
}

}  // namespace

// Every order, from the finger to the server's answer: in time, late, never, refused, lost with the line, or after its
// screen has closed. Only the server's yes changes what the player has, and it does so once.

#include <sstream>

#include "engine/data/random.h"
#include "engine/ui/text_input.h"
#include "game/events/live_event.h"
#include "game/net/clan_messages.h"
#include "game/net/clan_war_messages.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/net/shop_messages.h"
#include "game/net/social_messages.h"
#include "game/rewards/waiting_claims.h"
#include "game/state/card.h"
#include "game/state/purse.h"
#include "tests/game/home/home_play.h"
#include "tests/game/net/accounts.h"

namespace {

struct Deed {
  const char *event, *place;  // the player's in the clan: the master "m", the member "a", or none
  void (*open)();
  std::vector<std::string> steps;  // what the player taps, or fills in: "inputName=Vega"
  const char* yes = "{}";
  bool countsByItself = false;   // the reply counts whoever has asked for it
  const char* answer = nullptr;  // the reply's event, if that is another one

  friend void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.event; }
};

PopupManager& Popups() { return *PopupManager::Instance(); }
void OpenClan() { Popups().ShowClanPopup(); }
void OpenShop() { PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::CardRandom); }
void OpenTournament() { Popups().ShowTournamentPopup(); }

const char* kBought = R"({"ticketBought": {"ticket": 5, "gem": 80}, "info": {"ticket": 7}})";

const Deed kDeeds[] = {
    {"random_shop_buy_item", "", OpenShop, {"card1/enableBtnBuy"}, R"({"itemId": 11})"},
    {"random_shop_reset", "", OpenShop, {"canReset"}},
    {"pvp_session_rewarded_claim",
     "",
     [] {
       Popups().ShowClaimPopup({{1, 100}}, "season", true);
     },
     {"claim/confirm"}},
    {"coop_pvp_season_rewarded_claim",
     "",
     [] {
       Popups().ShowClaimPopup({{1, 100}}, "season", false, true);
     },
     {"claim/confirm"}},
    {"summer_holiday_event_ticket", "", LiveEvent::OpenPreLevel, {"btnStartEvent"}},
    {"mega_tournament_buy_ticket",
     "",
     [] { OpenTournament(), Popups().ShowBuyTicketPopup(); },
     {"five/buy"},
     kBought,
     false,
     "mega_tournament_info"},
    {"mega_tournament_claim", "", OpenTournament, {"tournament/item_bottom"}, R"({"key": 1})"},
    {"mega_tournament_unlock_bonus", "", [] { OpenTournament(), Popups().ShowBonusRewardPopup(1); }, {"unlockButton"}},
    {"royalty_pack_open_chest", "", [] { PopupManagerPelar::Instance()->ShowLuckyBoxPopup(); }, {"goldBox/one"}},
    {"giftcode",
     "",
     [] { PopupManagerPelar::Instance()->ShowGiftCodePopup(); },
     {"uiInputScript=WELCOME", "submit"},
     R"({"data": {"items": [{"id": 1, "value": 7}]}})"},
    {"request_friend",
     "",
     [] { Popups().ShowFriendsRequest(); },
     {"sBtnClan", "item0/buttonAccept"},
     R"({"type": 1, "code": "x"})",
     true},
    {"unfriend",
     "",
     [] { Popups().ShowFriendsRequest(); },
     {"buttonUnFriend", "confirming/buttonAccept"},
     R"({"code": "x"})",
     true},
    {"follow", "", [] { Popups().ShowFollowPopup(); }, {"buttonUnfollow"}, R"({"type": 1, "code": "x"})", true},
    {"clan_create",
     "",
     OpenClan,
     {"buttonStart", "inputName=Vega", "buttonFinish"},
     R"({"info": {"id": 7, "name": "Vega"}})"},
    {"clan_edit", "m", OpenClan, {"gear", "levelRight", "sBtnWorld", "confirmSaveChange/yes"}},
    {"clan_join_request", "", OpenClan, {"scrollClanNear/item0", "buttonJoinClanInfo/join"}, R"({"id": 5})"},
    {"clan_confirm_join_request",
     "m",
     OpenClan,
     {"buttonRequest", "scrollRequest/item0/buttonAccept"},
     R"({"action": 0, "code": "x"})"},
    {"clan_invitation",
     "m",
     OpenClan,
     {"buttonInviteMember", "inputFindMember=20000004", "buttonFindInviteMember", "buttonSendInviteMember"},
     R"({"member": "x"})"},
    {"clan_invitation_accept", "", OpenClan, {"buttonInviteClan", "scrollInvite/item0/view"}},
    {"clan_invitation_reject", "", OpenClan, {"buttonInviteClan", "scrollInvite/item0/deny"}, R"({"clanId": 5})"},
    {"clan_grant_vice_master",
     "m",
     OpenClan,
     {"item2/buttonReadmore", "item2/buttonUpToVice", "popupConfirm/yes"},
     R"({"member": "a"})",
     true},
    {"clan_revoke_vice_master",
     "m",
     OpenClan,
     {"item1/buttonReadmore", "item1/buttonDownToMember", "popupConfirm/yes"},
     R"({"member": "v"})",
     true},
    {"clan_grant_master",
     "m",
     OpenClan,
     {"item2/buttonReadmore", "item2/buttonUpToMaster", "popupConfirm/yes"},
     R"({"member": "a"})",
     true},
    {"clan_kick_member",
     "m",
     OpenClan,
     {"item2/buttonReadmore", "item2/buttonKick", "popupConfirm/yes"},
     R"({"member": "a"})",
     true},
    {"clan_leave", "a", OpenClan, {"quit", "popupConfirm/yes"}},
    {"clan_mail_notify", "m", OpenClan, {"buttonTeamMail", "listTeamMail/item0", "team_mail/send"}},
    {"donate_request", "a", OpenClan, {"sBtnChat", "gRequestChatOffTime", "select_cardType/confirm"}},
    {"donate", "a", OpenClan, {"sBtnChat", "gButtonDonate"}, R"({"chatId": "1", "planeId": 10, "medal": 500})"},
    {"shop_buy_item",
     "a",
     OpenClan,
     {"sBtnChat", "gShopClan", "i1/buy"},
     R"({"itemId": 1, "shop": {"medal": 500, "shopItems": [{"id": 1, "quantity": 5, "price": 10, "soldOut": true}]}})"},
    {"shop_reset", "a", OpenClan, {"sBtnChat", "gShopClan", "shop_clan/reset", "buttonSendActive"}},
    {"clan_tournament_claim",
     "a",
     [] { Popups().ShowGloryChestPopup(); },
     {"glory_chest/buttonClaim"},
     R"({"reward": true, "chest": {"gold": 900}})"},
    {"clan_war_join", "m", OpenClan, {"sBtnWar", "intro/gJoin"}},
    {"clan_war_claim_season_reward", "m", OpenClan, {"sBtnWar", "intro/buttonClaim"}},
    {"clan_war_claim_week_reward",
     "",
     [] {
       CachePvp::scMyClan = std::make_shared<SCMyClan>(SCMyClan{.contributionReward = ContributionReward{.gold = 500}});
       Popups().ShowResultWeekPopup();
     },
     {"result_week_clan_war/buttonClaim"}},
    {"clan_war_start_collection_level",
     "a",
     OpenClan,
     {"sBtnWar", "buttonFightActive", "select_level_clan_war/buttonStart"}},
    {"clan_war_start_kill_boss", "a", OpenClan, {"sBtnWar", "buttonFightActive", "select_level_clan_war/buttonStart"}},
};

class OrdersTest : public HomePlay, public testing::WithParamInterface<Deed> {
 protected:
  OrdersTest() {
    CacheGame::SetMaxLevel("Normal", 30);
    CachePvp::Name("Nova");
    GoHome();
    GoOnline();
  }

  static ClanInfo Wings() {
    auto member = [](const char* place, int32_t role) {
      const std::string code = std::string(GetParam().place) == place ? CachePvp::Code() : place;
      return Mp::Pvp::Player{.code = code, .name = place, .playerClan = PlayerClan{.type = role}};
    };
    return {.id = 5,
            .name = "Wings",
            .size = 50,
            .totalMember = 3,
            .master = member("m", 2),
            .viceMaster = {member("v", 1)},
            .members = {member("a", 0)}};
  }
  void Script() {
    const ClanInfo clan = Wings();
    const Mp::Pvp::Player other{.code = "x", .name = "Other"};
    ClanDonateData asked{.cardType = 10, .maxCanReceive = 5};
    server.Answer(*GetParam().place ? SCMyClan{.info = clan} : SCMyClan());
    server.Answer(SCClanSuggestion{.clans = {clan}});
    server.Answer(SCMyClanInvitation{.clans = {clan}});
    server.Answer(SCClanInfo{.info = clan});
    server.Answer(SCPlayerInfo{.player = other});
    server.Answer(SCClanMemberRequest{.players = {other}});
    server.Answer(SCClanJoinChat{.histories = {{.id = "1",
                                                .code = "m",
                                                .contentType = Chat::CONTENT_TYPE_DONATE,
                                                .content = DictionaryUtils::encodeVariables(asked).Dump()}}});
    server.Answer(SCMyShop{.shop = Shop{.shopItems = {{.id = 1, .quantity = 5, .price = 10}},
                                        .medal = 500,
                                        .resetPrice = 20,
                                        .timeToReset = 600,
                                        .resetRemain = 3}});
    server.Answer(SCMyRequests{.total = 1, .players = {other}});
    server.Answer(SCMyFriends{.total = 1, .players = {other}});
    server.Answer(SCMyFollow{.total = 1, .players = {other}});
    server.Answer(
        SCTournamentInfo{.endTournament = true, .canReward = true, .clanInfo = clan, .chest = Chest{.gold = 900}});
    ClanWarInfo war{.seasonId = 1, .timeToNextWar = 90};
    if (IsEvent("clan_war_claim_season_reward")) war.seasonReward = SeasonReward{.gold = 500};
    if (std::string(GetParam().event).starts_with("clan_war_start"))
      war = {.phase = IsEvent("clan_war_start_kill_boss") ? ClanWarInfo::WAR : ClanWarInfo::COLLECTION,
             .round = 1,
             .timeToEndRound = 5000,
             .teamJoined = true,
             .memberJoined = true,
             .collectionDayRewards = {{.gold = 600}},
             .listBossHps = {1000, 2000, 3000},
             .listBossDamage = {0, 0, 0},
             .bosses = {1, 2, 3}};
    server.Answer(SCClanWarInfo{.info = war});
    server.Answer("get_royalty_pack_info", R"({"type": 2, "data": {"status": 0, "goldenChest": false}})");
    server.Answer("summer_holiday_event_detail", R"({"info": {"ticket": 5}})");
    server.Answer("my_random_shop", R"({"shop": {"resetPrice": 30, "timeToReset": 90000, "resetRemain": 1,
      "shopItems": [{"id": 11, "name": "Aircraft2Card", "quantity": 15, "price": 60}]}})");
    server.Answer("mega_tournament_info", R"({"ticketSales": [{"ticket": 1, "gem": 20}, {"ticket": 5, "gem": 80}],
      "info": {"ticket": 2, "win": 1, "unlockBonusGem": 300, "endTimeRemain": 360000,
        "rewards": [{"win": 1, "free": {"key": 1, "value": 10}, "bonus": {"key": 1, "value": 10}}]},
      "configRewards": [{"win": 1, "free": {"key": 1, "value": 10}, "bonus": {"key": 1, "value": 10}},
        {"win": 2, "free": {"key": 1, "value": 10}, "bonus": {"key": 1, "value": 10}}]})");
    server.Ignore(GetParam().event);
  }

  // Opens the screen on a fresh home screen and goes up to the order.
  void Begin() {
    const Deed& deed = GetParam();
    Restart(Quit, "Empty");
    CacheGame::SetMaxLevel("Normal", 30);
    CachePvp::Name("Nova");
    CacheGame::SetTotalGemJorVO(1000);
    CacheGame::SetTotalCoinJorVO(1000);
    Card::OfMail(10)->Add(9 - Card::OfMail(10)->Count(), "");
    CachePvp::Medal(500);
    CachePvp::FriendshipStats = {.numFriend = 1, .numFollow = 1};
    while (auto claim = WaitingClaims::First()) WaitingClaims::Remove(*claim);
    GoHome();
    GoOnline();
    server.Push(*deed.place ? SCMyClan{.info = Wings()} : SCMyClan());
    hand.Wait(0.3);
    Go();
  }
  void Go() {
    const Deed& deed = GetParam();
    Script();
    deed.open();
    hand.Wait(1);
    if (deed.open == OpenClan) Press("sBtnMyClan");
    server.TakeEvents();
    before_ = Owned();
    for (const std::string& step : deed.steps) Do(step);
    server.Ignore("my_clan");  // its record would hide what the order itself has changed
  }
  void Do(const std::string& step) {
    const size_t sign = step.find('=');
    if (sign == step.npos) return Press(step);
    for (const std::string& text : {std::string(), step.substr(sign + 1)})
      Scenes::Find("UI Root")->FindBelow(step.substr(0, sign))->Get<TextInput>()->SetValue(text);
    hand.Wait(0.4);
  }
  void Answer(const char* reply) {
    const Deed& deed = GetParam();
    Random::Seed(3);  // for the prize of the free box
    server.Push(deed.answer ? deed.answer : deed.event, reply);
    hand.Wait(0.5);
  }
  static bool IsEvent(const std::string& event) { return GetParam().event == event; }
  size_t Sent() { return server.Take(GetParam().event).size(); }

  // What the player has, as far as an order can change it.
  using Goods = std::map<std::string, int64_t>;
  static Goods Owned() {
    const auto claim = WaitingClaims::First();
    const ClanInfo clan = CachePvp::clanInfo ? *CachePvp::clanInfo : ClanInfo();
    const FriendshipStats& social = CachePvp::FriendshipStats;
    return {{"gold", Purse::Total(Purse::Gold)},
            {"gems", Purse::Total(Purse::Gem)},
            {"ship cards", Card::OfMail(10)->Count() + Card::OfMail(11)->Count()},
            {"medals", CachePvp::Medal()},
            {"role", CachePvp::TypeMemberClan},
            {"clan", CachePvp::clanId},
            {"clan's members", clan.totalMember},
            {"clan's vice masters", clan.viceMaster.size()},
            {"clan's level", clan.requiredLevel},
            {"clans asked", CachePvp::listClanIdRequest.size()},
            {"friends", social.numFriend},
            {"followed", social.numFollow},
            {"rewards to confirm", claim && !claim->IsOfSeason()},
            {"levels started", Scenes::ActiveName().starts_with("Level")}};
  }
  // What has changed since the order was given.
  Goods Gains() const {
    Goods gains = Owned();
    for (const auto& [name, amount] : before_) gains[name] -= amount;
    std::erase_if(gains, [](const auto& each) { return each.second == 0; });
    return gains;
  }

  static inline const Goods kNothing;
  Goods before_;
};

TEST_P(OrdersTest, CountsOnceAndOnlyWithTheServersYes) {
  const std::string kFight = "Endless";
  const char* kNo = R"({"status": 1, "message": "No."})";

  Begin();
  EXPECT_EQ(Sent(), 1u);
  EXPECT_EQ(Gains(), kNothing) << "the server hasn't answered";
  Answer(GetParam().yes);
  const Goods gains = Gains();
  if (!GetParam().countsByItself) {
    Answer(GetParam().yes);
    EXPECT_EQ(Gains(), gains) << "an answer to nothing";
  }

  const std::pair<const char*, std::function<void()>> kMeanwhile[] = {{"20 s have passed", [&] { hand.Wait(20); }},
                                                                      {"the screen has closed", [&] { GoHome(); }},
                                                                      {"a fight has begun", [&] { Open(kFight); }}};
  for (const auto& [what, happen] : kMeanwhile) {
    SCOPED_TRACE(what);
    Begin();
    happen();
    EXPECT_FALSE(Shows("waitingForServer"));
    EXPECT_EQ(Gains(), kNothing);
    Answer(GetParam().yes);
    EXPECT_FALSE(Popups().IsResultWeekPopupActive()) << "its reward has been claimed";
    if (Scenes::ActiveName() == kFight) {
      EXPECT_EQ(OpenPopups(), "") << "covers the fight";
      GoHome();
    }
    if (IsEvent("summer_holiday_event_ticket"))
      LiveEvent::OpenPreLevel(), hand.Wait(0.5), Press("btnStartEvent");  // it serves the next start
    EXPECT_EQ(Gains(), gains);
  }

  Begin();
  Answer(kNo);
  EXPECT_EQ(Gains(), kNothing) << "refused";
  EXPECT_FALSE(Shows("waitingForServer"));

  Begin();
  server.Drop();
  ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
  if (!GetParam().countsByItself) Answer(GetParam().yes);
  EXPECT_EQ(Gains(), kNothing) << "lost with the line";

  // Another account has taken over the device.
  Begin();
  server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
  hand.Wait(1);
  ASSERT_TRUE(CachePvp::Code() == "200002" && NetManager::IsOnline());
  before_ = Owned();
  Answer(GetParam().yes);
  Goods taken = Gains();
  taken.erase("medals");  // the reply tells how many there are
  if (!GetParam().countsByItself) EXPECT_EQ(taken, kNothing);

  // The server has booked the order before the line broke.
  server.remembers = true;
  Begin();
  server.Drop();
  Answer(GetParam().yes);
  EXPECT_EQ(Gains(), kNothing);
  ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
  hand.Wait(1);
  EXPECT_EQ(Gains(), gains);
  server.remembers = false;

  // Never answered: the player is told so, and a minute later the order can be given again.
  Begin();
  EXPECT_EQ(Sent(), 1u);
  hand.Wait(16);
  GoHome();
  Go();
  EXPECT_EQ(Sent(), 0u);
  EXPECT_EQ(Gains(), kNothing);
  hand.Wait(60);
  GoHome();
  Go();
  ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
  GoHome();
  Go();
  EXPECT_EQ(Sent(), 1u);
}

INSTANTIATE_TEST_SUITE_P(All, OrdersTest, testing::ValuesIn(kDeeds),
                         [](const auto& info) { return std::string(info.param.event); });

}  // namespace

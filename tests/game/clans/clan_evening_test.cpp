// Whole evenings in a clan, over the real wire.

#include <set>

#include "engine/ui/text_input.h"
#include "game/clans/clan_finding.h"
#include "game/clans/my_clan_tab.h"
#include "game/clans/popup_team_mail.h"
#include "game/net/net_manager.h"
#include "game/net/records/clan.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "tests/other_player.h"
#include "tests/play.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

class ClanEveningTest : public Play {
 protected:
  void SetUp() override {
    Calendar::Set(DateTime(2030, 3, 1, 9));
    PreparedSave::Load("online");
    CachePvp::Name("Ace");
    Launch();
  }
  void Launch() {
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home" && NetManager::IsOnline(); }, 15));
    Hand(engine, 0.1).Wait(9);  // until the popups of the day have opened
    PopupManager::Instance()->ShowClanPopup();
    hand.Wait(1);
  }
  void StartAllAgain() {
    server.Kill();
    server.Start();
    Launch();
  }
  void Tap(const std::string& target, double wait = 0.5) {
    hand.Tap(target);
    hand.Wait(wait);
  }
  void WaitLong(double seconds) { Hand(engine, 0.1).Wait(seconds); }

  static Ref<SceneObject> Part(const std::string& name, const std::string& popup = "clan") {
    return PopupManager::Instance()->FindPopup(popup)->FindBelow(name);
  }
  static bool Shown(const std::string& name, const std::string& popup = "clan") {
    Ref<SceneObject> part = Part(name, popup);
    return part && part->activeInTree();
  }
  static int32_t Role() { return CachePvp::TypeMemberClan; }
  void Search(const std::string& name) {
    Part("buttonSearch")->Get<TextInput>()->SetValue(name);
    Tap("worldObject/find");
    Tap("scrollWorld/item0");
  }
  // Compares the clan's card, its members and the recipients of team mail with what the server says.
  void ExpectAgreement() {
    using Codes = std::set<std::string>;
    OtherPlayer visitor;
    Json clan = visitor.Ask("clan_info", "{\"id\": " + std::to_string(CachePvp::clanId) + "}")["info"];
    Codes members, listed, recipients;
    auto add = [&](const Json& member) { members.insert(member["code"].Text() + member["playerClan"]["type"].Dump()); };
    add(clan["master"]);
    for (const char* group : {"viceMaster", "members"}) std::ranges::for_each(clan[group].Items(), add);
    for (const auto& each : Part("scrollMyClan")->Get<InfiniteListMyClanPopulator>()->originalData)
      listed.insert(each.code + std::to_string(each.playerClan->type));
    EXPECT_EQ(listed, members);
    EXPECT_EQ(Part("card")->FindPart<Label>("lTotalMember")->text(), std::to_string(members.size()) + "/50");
    Tap("buttonTeamMail");
    for (const auto& each : Part("listTeamMail", "team_mail")->Get<InfiniteListTeamMail>()->originalData)
      recipients.insert(each.code + std::to_string(each.playerClan->type));
    recipients.insert(CachePvp::Code() + "2");
    EXPECT_EQ(recipients, members);
    hand.Back();
    hand.Wait(0.5);
  }
  // Confirms what the server has given, and returns the gold that it brought.
  int64_t Claim() {
    int64_t before = Purse::Total(Purse::Gold);
    EXPECT_TRUE(PopupManager::Instance()->IsClaimPopupActive());
    Tap("claim/confirm", 4);
    return Purse::Total(Purse::Gold) - before;
  }

  StandIn server;
};

TEST_F(ClanEveningTest, ANewMemberJoinsGivesAndReceivesCardsShopsAndWinsAChest) {
  ASSERT_EQ(Role(), CachePvp::HAS_NO_CLAN);
  EXPECT_TRUE(Shown("lDontHaveClan"));
  Tap("sBtnMyClan", 1);
  EXPECT_TRUE(Shown("buttonStart"));
  EXPECT_TRUE(Shown("buttonInviteClan")) << "two clans have invited the player";
  Tap("sBtnWorld", 1);
  for (const char* closed : {"[Red]", "银河"}) {  // one is full, one needs level 100
    Search(closed);
    EXPECT_TRUE(Shown("panelClanInfo"));
    EXPECT_FALSE(Shown("buttonJoinClanInfo")) << closed;
    Tap("panelClanInfo/close");
  }
  Search("vega");
  Tap("buttonJoinClanInfo/join");
  EXPECT_FALSE(Shown("buttonJoinClanInfo"));
  WaitLong(4);
  ASSERT_EQ(Role(), CachePvp::CLAN_MEMBER);
  Tap("panelClanInfo/close");

  // Cards.
  Tap("sBtnChat", 1);
  int32_t medals = CachePvp::Medal();
  EXPECT_GE(medals, 100);
  Tap("gButtonDonate", 1);
  EXPECT_EQ(CachePvp::Medal(), medals + 10);
  const Card& card = *Card::Of(Card::kAircraft, 1);
  int32_t cards = card.Count();
  Tap("gRequestChatOffTime");
  Tap("select_cardType/confirm");
  EXPECT_TRUE(Shown("gRequestChat")) << "the next request has to wait";
  WaitLong(40);
  EXPECT_EQ(card.Count(), cards + 5);

  // The shop.
  Tap("gShopClan", 1);
  medals = CachePvp::Medal();
  Tap("i1/buy", 1);
  EXPECT_LT(CachePvp::Medal(), medals);
  Claim();
  medals = CachePvp::Medal();
  Tap("shop_clan/reset");
  Tap("buttonSendActive", 1);
  EXPECT_EQ(CachePvp::Medal(), medals - 20);
  EXPECT_FALSE(PopupManager::Instance()->IsResetShopClanPopupActive());
  hand.Back();
  hand.Wait(0.5);
  EXPECT_FALSE(PopupManager::Instance()->IsShopClanPopupActive());

  // The tournament. A program that ends before the confirmation still owes the chest.
  Tap("sBtnMyClan", 1);
  Tap("buttonGloryChest", 1);
  EXPECT_FALSE(Shown("buttonClaim", "glory_chest"));
  WaitLong(600);
  ASSERT_TRUE(Shown("buttonClaim", "glory_chest"));
  Tap("buttonClaim", 1);
  EXPECT_TRUE(Shown("buttonClaimed", "glory_chest"));
  medals = CachePvp::Medal();
  cards = card.Count();
  int64_t gold = Purse::Total(Purse::Gold), gems = Purse::Total(Purse::Gem);
  StartAllAgain();
  EXPECT_EQ(CachePvp::Medal(), medals);
  EXPECT_EQ(card.Count(), cards);
  EXPECT_EQ(Purse::Total(Purse::Gold), gold);
  EXPECT_EQ(Purse::Total(Purse::Gem), gems);
  EXPECT_EQ(Role(), CachePvp::CLAN_MEMBER);
  PopupManager::Instance()->HideClanPopup();  // it lies over the chest
  hand.Wait(0.5);
  EXPECT_GE(Claim(), 5000);

  PopupManager::Instance()->ShowClanPopup();
  hand.Wait(1);
  Tap("sBtnMyClan", 1);
  Tap("quit");
  Tap("popupConfirm/yes", 1);
  EXPECT_EQ(Role(), CachePvp::HAS_NO_CLAN);
  EXPECT_TRUE(Shown("buttonStart"));

  Tap("sBtnWorld", 1);
  Search("vega");
  Tap("buttonJoinClanInfo/join");
  WaitLong(4);
  ASSERT_EQ(Role(), CachePvp::CLAN_MEMBER);
  EXPECT_EQ(CachePvp::Medal(), medals) << "the first medals come once";
}

TEST_F(ClanEveningTest, AFounderRunsTheClan) {
  Tap("sBtnWorld", 1);
  Tap("sBtnMyClan", 1);
  Tap("buttonStart");
  Tap("emblemButton");
  Tap("e3");
  Tap("bgChooseAvatar/ok");
  Part("inputName")->Get<TextInput>()->SetValue("[ff0000]");
  Purse::Add(Purse::Gem, 99 - Purse::Total(Purse::Gem), "", "");
  Tap("buttonFinish");
  EXPECT_TRUE(PopupManagerPelar::Instance()->FindPopup("POPUP_QUEST_OPEN_IAP")->active()) << "a gem is missing";
  hand.Back();
  hand.Wait(0.5);
  Purse::Add(Purse::Gem, 1, "", "");
  Tap("buttonFinish", 1);
  EXPECT_EQ(Purse::Total(Purse::Gem), 0);
  ASSERT_EQ(Role(), CachePvp::CLAN_MASTER);
  EXPECT_EQ(Part("lNameClan", "clan_congratulation")->Get<Label>()->text(), Label::Literal("[ff0000]"));
  Tap("clan_congratulation/ok", 1);
  Tap("sBtnWorld", 1);
  EXPECT_EQ(Part("scrollWorld")->Get<InfiniteListWorldClanPopulator>()->originalData.back().id, CachePvp::clanId);
  Tap("sBtnMyClan", 1);

  Tap("buttonRequest");
  for (const char* row : {"item0", "item1", "item2"}) Tap(std::string("scrollRequest/") + row + "/buttonAccept");
  Tap("scrollRequest/item3/buttonDeny");
  Tap("panelRequest/close", 1);
  ASSERT_TRUE(CachePvp::clanInfo);
  EXPECT_EQ(CachePvp::clanInfo->totalMember, 4);

  Tap("buttonInviteMember");
  Part("inputFindMember")->Get<TextInput>()->SetValue("20000004");
  Tap("buttonFindInviteMember");
  Tap("buttonSendInviteMember", 4);
  hand.Back();
  hand.Wait(1);
  EXPECT_EQ(CachePvp::clanInfo->totalMember, 5);
  ExpectAgreement();

  auto act = [&](const std::string& row, const std::string& button) {
    Tap("scrollMyClan/" + row + "/buttonReadmore");
    Tap("scrollMyClan/" + row + "/" + button);
  };
  for (const char* row : {"item1", "item2"}) {
    act(row, "buttonUpToVice");
    Tap("popupConfirm/yes", 1);
  }
  EXPECT_EQ(CachePvp::clanInfo->viceMaster.size(), 2u);
  ExpectAgreement();
  act("item3", "buttonUpToVice");
  EXPECT_TRUE(Shown("popupHaveToSetMaster")) << "a third vice master";
  Tap("popupHaveToSetMaster/ok");
  act("item1", "buttonDownToMember");
  Tap("popupConfirm/yes", 1);
  act("item2", "buttonKick");
  Tap("popupConfirm/yes", 1);
  EXPECT_EQ(CachePvp::clanInfo->viceMaster.size(), 1u);
  ExpectAgreement();

  {
    OtherPlayer mate;
    mate.Ask("clan_join_request", "{\"id\": " + std::to_string(CachePvp::clanId) + "}");
    WaitLong(4);
    ExpectAgreement();
    Tap("buttonTeamMail");
    Tap("team_mail/t4");
    Tap("selectAll");
    Tap("team_mail/send");
    EXPECT_NE(mate.Ask("tormek_mail").Dump().find("Our next mission"), std::string::npos);
    hand.Back();
    hand.Wait(0.5);
  }

  // A changed setting isn't lost without a question.
  Tap("gear");
  Tap("levelRight");
  Tap("sBtnWorld");
  EXPECT_TRUE(Shown("confirmSaveChange"));
  Tap("confirmSaveChange/yes", 1);
  EXPECT_TRUE(Shown("worldObject")) << "the tab opens once the server has agreed";
  EXPECT_EQ(CachePvp::clanInfo->requiredLevel, 5);

  StartAllAgain();
  ASSERT_EQ(Role(), CachePvp::CLAN_MASTER);
  EXPECT_EQ(CachePvp::clanInfo->requiredLevel, 5);
  Tap("sBtnMyClan", 1);
  ExpectAgreement();
  Tap("quit");
  EXPECT_TRUE(Shown("popupHaveToSetMaster"));
  Tap("popupHaveToSetMaster/ok");
  act("item1", "buttonUpToMaster");
  Tap("popupConfirm/yes", 1);
  EXPECT_EQ(Role(), CachePvp::CLAN_MEMBER);
  Tap("quit");
  Tap("popupConfirm/yes", 1);
  EXPECT_EQ(Role(), CachePvp::HAS_NO_CLAN);
}

}  // namespace

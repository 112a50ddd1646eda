#include "engine/data/store.h"
#include "engine/locale/texts.h"
#include "engine/ui/text_input.h"
#include "game/clans/card_requests.h"
#include "game/clans/clan_chat_list.h"
#include "game/clans/my_clan_tab.h"
#include "game/clans/popup_team_mail.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/client_config.h"
#include "game/net/shop_messages.h"
#include "game/net/social_messages.h"
#include "game/popups/notification_text.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/card.h"
#include "game/state/purse.h"
#include "game/state/tormek_mail.h"
#include "tests/scripted_server.h"

namespace {

// The clan screen with a scripted server. The clan has the master "m", the vice master "v", and the members "a" to "z".
class ClanScreenTest : public OnlinePlay {
 protected:
  static ClanInfo Clan() {
    auto member = [](std::string code, int32_t role) {
      return Mp::Pvp::Player{.code = code, .name = "Player " + code, .playerClan = PlayerClan{.type = role}};
    };
    ClanInfo clan{.id = 5, .name = "[ff0000]", .size = 70, .master = member("m", 2), .viceMaster = {member("v", 1)}};
    for (int i = 0; i < 60; ++i)
      clan.members.push_back(member(std::string(1, char('a' + i / 10)) + char('0' + i % 10), 0));
    clan.totalMember = 62;
    return clan;
  }
  void OpenAs(const std::string& code) {
    Open("Popups");
    GoOnline();
    CacheGame::SetMaxLevel("Normal", 20);
    Purse::Add(Purse::Gem, 100, "", "");
    CachePvp::Code(code);
    server.Answer(code.empty() ? SCMyClan() : SCMyClan{.info = Clan()});
    server.Answer(SCClanSuggestion{.clans = {Clan()}});
    server.Answer(SCMyClanInvitation{.clans = {Clan()}});
    server.Answer(SCPlayerInfo{.player = Mp::Pvp::Player{.code = "b"}});
    server.Answer(SCClanMemberRequest{.players = {{.code = "x"}}});
    server.Answer(SCClanJoinChat{.histories = {Request("a1")}});
    server.Answer(SCMyShop{.shop = Shop{.shopItems = {{.id = 1, .quantity = 5, .price = 10}},
                                        .medal = 500,
                                        .resetPrice = 20,
                                        .timeToReset = 600,
                                        .resetRemain = 3}});
    Card::OfMail(10)->Add(9 - Card::OfMail(10)->Count(), "");
    PopupManager::Instance()->ShowClanPopup();
    hand.Wait(0.3);
    hand.Tap("sBtnMyClan");
    hand.Wait(0.3);
  }
  // A line in which a member asks for cards of the first ship.
  static Chat Request(const std::string& code) {
    ClanDonateData request{.cardType = 10, .maxCanReceive = 5};
    return {.id = "cards of " + code,
            .code = code,
            .contentType = Chat::CONTENT_TYPE_DONATE,
            .content = DictionaryUtils::encodeVariables(request).Dump()};
  }
  // Taps a part of the screen, or fills in a field: "inputName=Vega".
  void Do(const std::string& step) {
    size_t sign = step.find('=');
    if (step == "back")
      PopupCache::TakeBackKey();  // this scene has nothing that does
    else if (sign == step.npos)
      hand.Tap(step);
    else
      for (const std::string& text : {std::string(), step.substr(sign + 1)})
        Part(step.substr(0, sign))->Get<TextInput>()->SetValue(text);
    hand.Wait(0.4);
  }
  static Ref<SceneObject> Part(const std::string& name) {
    return PopupManager::Instance()->FindPopup("clan")->FindBelow(name);
  }
  static bool Shown(const std::string& name) {
    Ref<SceneObject> part = Part(name);
    return part && part->activeInTree();
  }
  static std::string Toast() {
    std::vector<Ref<NotificationText>> toasts = Scenes::FindAll<NotificationText>();
    return toasts.empty() ? "" : toasts.back()->object().FindPart<Label>("words")->text();
  }
};

TEST_F(ClanScreenTest, ARowOffersWhatTheRoleAllows) {
  const struct {
    const char *viewer, *row, *buttons;
  } cases[] = {{"m", "item0", ""},
               {"m", "item1", "buttonUpToMaster buttonDownToMember buttonKick "},
               {"m", "item2", "buttonUpToMaster buttonUpToVice buttonKick "},
               {"v", "item0", ""},
               {"v", "item1", ""},
               {"v", "item2", "buttonKick "},
               {"a0", "item3", ""}};
  for (const auto& each : cases) {
    SCOPED_TRACE(std::string(each.viewer) + " sees " + each.row);
    OpenAs(each.viewer);
    Ref<SceneObject> row = Part("scrollMyClan")->FindBelow(each.row);
    EXPECT_EQ(row->FindBelow("buttonReadmore")->active(), *each.buttons != 0);
    if (*each.buttons) hand.Tap(std::string(each.row) + "/buttonReadmore");
    std::string buttons;
    for (const char* button : {"buttonUpToMaster", "buttonUpToVice", "buttonDownToMember", "buttonKick"})
      buttons += row->FindBelow(button)->activeInTree() ? std::string(button) + ' ' : "";
    EXPECT_EQ(buttons, each.buttons);
  }
  EXPECT_EQ(Part("card")->FindPart<Label>("lName")->text(), Label::Literal("[ff0000]"));
}

TEST_F(ClanScreenTest, ADoubleTapOnTheLastMemberHitsNoneOfTheirButtons) {
  for (Vec2 screen : {Vec2{960, 1280}, {720, 1280}, {720, 1680}}) {
    for (double pause : {0.05, 0.2, 0.4}) {
      SCOPED_TRACE(testing::Message() << screen.x << " x " << screen.y << ", after " << pause);
      Screen::SetPixels(screen);
      OpenAs("m");
      Part("scrollMyClan")->Get<InfiniteListMyClanPopulator>()->ScrollToEnd();
      hand.Wait(0.1);
      const View view = Screen::Panels();
      const Vec2 arrow =
          view.ToPixels(Part("item61")->FindBelow("buttonReadmore")->position()) * 100 / view.pixelsPerUnit;
      const std::string finger = std::to_string(arrow.x) + ',' + std::to_string(arrow.y);
      hand.Tap(finger);
      hand.Wait(pause);
      hand.Tap(finger);
      hand.Wait(1);
      EXPECT_FALSE(Shown("popupConfirm"));
      Do("item61/buttonKick");
      EXPECT_TRUE(Shown("popupConfirm")) << "the buttons didn't come into view";
    }
  }
}

TEST_F(ClanScreenTest, TheSettingsPushTheMembersDown) {
  OpenAs("m");
  auto top = [](const char* part) { return Part(part)->Get<Widget>()->WorldArea().high.y; };
  const float before = top("item0");
  Do("gear");
  EXPECT_LT(top("item0"), Part("groupButtonClanObject")->Get<Widget>()->WorldArea().low.y);
  Do("gear");
  EXPECT_NEAR(top("item0"), before, 0.001);
}

// What the player does, with the request that it ends in, and the text for each status of a refusal.
struct Deed {
  const char *event, *viewer;  // the code of a member, or "" without a clan
  std::vector<std::string> steps;
  std::vector<std::pair<int32_t, const char*>> refusals;  // "term=14" has a number in it
  int again = 1;  // the steps that lead there a second time: so many of the last. 0: only opening the screen anew
};

using Terms = ScriptTerms;
const Deed kDeeds[] = {
    {"clan_grant_vice_master",
     "m",
     {"item2/buttonReadmore", "item2/buttonUpToVice", "popupConfirm/yes"},
     {{1, Terms::error}},
     2},
    {"clan_revoke_vice_master",
     "m",
     {"item1/buttonReadmore", "item1/buttonDownToMember", "popupConfirm/yes"},
     {{1, ""}},
     2},
    {"clan_grant_master", "m", {"item2/buttonReadmore", "item2/buttonUpToMaster", "popupConfirm/yes"}, {{1, ""}}, 2},
    {"clan_kick_member",
     "m",
     {"item2/buttonReadmore", "item2/buttonKick", "popupConfirm/yes"},
     {{10, Terms::msg_clan_not_exist},
      {11, ""},
      {12, Terms::msg_permission_error},
      {13, Terms::msg_not_member_in_clan}},
     2},
    {"clan_leave",
     "a0",
     {"quit", "popupConfirm/yes"},
     {{10, Terms::msg_clan_not_exist}, {13, Terms::msg_you_not_member_in_clan}, {16, Terms::msg_need_set_to_master}},
     2},
    {"clan_edit",
     "m",
     {"gear", "levelRight", "sBtnWorld", "confirmSaveChange/yes"},
     {{10, Terms::msg_clan_not_exist}, {14, Terms::msg_permission_error}},
     3},
    {"clan_invitation",
     "m",
     {"buttonInviteMember", "inputFindMember=20000004", "buttonFindInviteMember", "buttonSendInviteMember"},
     {{2, Terms::msg_you_had_in_clan},
      {4, Terms::msg_player_was_member_your_clan},
      {5, Terms::msg_player_joined_other_clan},
      {7, Terms::msg_player_not_exist},
      {10, ""},
      {11, Terms::msg_clan_have_full_member},
      {12, Terms::msg_permission_error}},
     3},
    {"clan_confirm_join_request", "m", {"buttonRequest", "scrollRequest/item0/buttonAccept"}, {{1, ""}, {2, ""}}},
    {"clan_mail_notify",
     "m",
     {"buttonTeamMail", "listTeamMail/item0", "team_mail/send"},
     {{12, Terms::msg_permission_error}}},
    {"clan_create",
     "",
     {"buttonStart", "inputName=Vega", "buttonFinish"},
     {{2, Terms::msg_you_had_in_clan},
      {3, ""},
      {4, "msg_unlock_by_level=14"},
      {5, "notifi_pvp_character=3"},
      {6, Terms::msg_name_invalid}}},
    {"clan_join_request",
     "",
     {"scrollClanNear/item0", "buttonJoinClanInfo/join"},
     {{3, Terms::msg_you_had_in_clan},
      {4, Terms::msg_you_had_requested},
      {10, Terms::msg_clan_not_exist},
      {11, Terms::msg_clan_have_full_member},
      {20, Terms::msg_not_enough_level}}},
    {"clan_invitation_accept",
     "",
     {"buttonInviteClan", "scrollInvite/item0/view"},
     {{2, Terms::msg_invitation_not_exist},
      {3, Terms::msg_clan_not_exist},
      {4, Terms::msg_clan_have_full_member},
      {5, Terms::msg_you_had_in_clan}}},
    {"clan_invitation_reject", "", {"buttonInviteClan", "scrollInvite/item0/deny"}, {{1, ""}}},
    {"donate",
     "a0",
     {"sBtnChat", "gButtonDonate"},
     {{2, Terms::msg_request_no_longer_available},
      {3, Terms::msg_request_no_longer_available},
      {4, Terms::msg_request_fully},
      {5, Terms::msg_request_not_enough_quota},
      {6, Terms::msg_request_duplicate}}},
    {"donate_request",
     "a0",
     {"sBtnChat", "gRequestChatOffTime", "select_cardType/confirm"},
     {{2, Terms::error}, {3, Terms::error}},
     2},
    {"shop_buy_item",
     "a0",
     {"sBtnChat", "gShopClan", "i1/buy"},
     {{2, Terms::msg_not_enough_medal}, {3, Terms::msg_item_not_in_shop}, {4, Terms::msg_item_sold_out}}},
    {"shop_reset",
     "a0",
     {"sBtnChat", "gShopClan", "shop_clan/reset", "buttonSendActive"},
     {{2, Terms::msg_not_enough_medal}, {3, Terms::msg_not_enough_reset_quota}},
     2},
    {"player_info",
     "m",
     {"buttonInviteMember", "inputFindMember=20000004", "buttonFindInviteMember"},
     {{1, Terms::error}}},
    {"clan_search", "m", {"sBtnWorld", "worldObject/find"}, {{1, ""}}},
    {"clan_list_top_world", "m", {"sBtnWorld"}, {{1, ""}}, 0},
    {"clan_member", "", {"scrollClanNear/item0"}, {{1, ""}}, 0},
    {"clan_join_chat", "a0", {"sBtnChat"}, {{1, Terms::msg_load_chat_history_error}}, 0},
    {"donate_log", "a0", {"sBtnChat", "buttonLog"}, {{1, Terms::error}}, 0},
    {"my_shop", "a0", {"sBtnChat", "gShopClan"}, {{1, Terms::error}}, 0},
    {"clan_tournament_info", "a0", {"buttonGloryChest"}, {{1, Terms::error}, {10, ""}}, 0},
};

std::string TextOf(const std::string& reason) {
  size_t sign = reason.find('=');
  if (sign == reason.npos) return reason.empty() ? "" : Texts::Get(reason);
  std::string text = Texts::Get(reason.substr(0, sign));
  size_t mark = text.find("%{");
  return text.replace(mark, text.find('}', mark) + 1 - mark, reason.substr(sign + 1));
}

TEST_F(ClanScreenTest, ARefusalOrALostLineTellsItsReasonAndChangesNothing) {
  constexpr int32_t kLostLine = -1;
  for (const Deed& deed : kDeeds) {
    auto cases = deed.refusals;
    cases.emplace_back(kLostLine, Terms::notifi_pvp_disconnect_server);
    for (const auto& [status, reason] : cases) {
      SCOPED_TRACE(deed.event + (' ' + std::to_string(status)));
      OpenAs(deed.viewer);
      auto belongings = [] {
        return std::tuple(CachePvp::TypeMemberClan, CachePvp::clanInfo ? CachePvp::clanInfo->totalMember : 0,
                          Purse::Total(Purse::Gem), Card::OfMail(10)->Count());
      };
      auto before = belongings();
      server.Answer(deed.event, "{\"status\": " + std::to_string(status) + "}");
      if (status == kLostLine) server.Ignore(deed.event);
      server.TakeEvents();
      for (const std::string& step : deed.steps) Do(step);
      EXPECT_EQ(server.Take(deed.event).size(), 1u);
      if (status == kLostLine) {
        server.isDown = true;
        server.Drop();
        hand.Wait(0.5);
      }
      EXPECT_EQ(Toast(), TextOf(reason));
      for (const char* mark : {"waitingForServer", "fxLoading", "fxLoadingChat", "fxLoadingWorld"})
        EXPECT_FALSE(Scenes::Find(mark)) << mark;
      EXPECT_EQ(belongings(), before);
      server.isDown = false;
      if (status == kLostLine) continue;
      Ref<SceneObject> offer = PopupManagerPelar::Instance()->FindPopup("POPUP_QUEST_OPEN_IAP");
      EXPECT_EQ(offer && offer->active(), deed.event == std::string("clan_create") && status == 3);
      if (offer && offer->active()) Do("back");
      std::for_each(deed.steps.end() - deed.again, deed.steps.end(), [this](auto& step) { Do(step); });
      EXPECT_EQ(server.Take(deed.event).size(), deed.again ? 1u : 0u) << "the player can't try again";
    }
  }
}

TEST_F(ClanScreenTest, AClanCostsWhatTheFormSays) {
  for (int32_t price : {40, -1}) {
    OpenAs("");
    server.Answer(SCClanCreate{.info = Clan()});
    Do("buttonStart");
    Do("inputName=Vega");
    server.Push(SCClientConfig{.gemToCreateTeam = price});
    hand.Wait(0.1);
    const int32_t gems = Purse::Total(Purse::Gem), said = std::stoi(Part("lGemToFound")->Get<Label>()->text());
    EXPECT_EQ(said, std::max(price, 0));
    Do("buttonFinish");
    EXPECT_EQ(Purse::Total(Purse::Gem), gems - said);
  }
}

TEST_F(ClanScreenTest, AJoinRequestIsSettledByAnAnswerAfterItsPanelHasClosed) {
  OpenAs("m");
  ASSERT_TRUE(Shown("badgeRequest"));
  server.Ignore("clan_confirm_join_request");
  Do("buttonRequest");
  Do("scrollRequest/buttonAccept");
  Do("back");
  ASSERT_FALSE(Shown("panelRequest"));
  server.Answer(SCClanMemberRequest{});
  server.Take("my_clan");
  server.Push(SCClanConfirmJoinRequest{.action = 0, .code = "x"});
  hand.Wait(0.3);
  EXPECT_EQ(server.Take("my_clan").size(), 1u) << "the newcomer is a member now";
  EXPECT_FALSE(Shown("badgeRequest"));
}

// The rows in view have their order, and none reaches into the one above it. `part` gives the visible area of a row.
template <class List>
void CheckRows(const List& list, const std::function<Ref<SceneObject>(SceneObject& row)>& part) {
  float edge = 1e9;
  for (int i = list.scrollCursor(); i <= std::min(list.LastInView(), int(list.originalData.size()) - 1); ++i) {
    Ref<SceneObject> row = list.object().FindBelow("item" + std::to_string(i));
    ASSERT_TRUE(row && row->activeInTree()) << "row " << i << " is missing";
    Rect area = part(*row)->template Get<Widget>()->WorldArea();
    EXPECT_LT(area.high.y, edge) << "row " << i << " covers the one above";
    edge = area.low.y;
  }
}

TEST_F(ClanScreenTest, LongListsScrollFromEndToEndWithoutAnOverlap) {
  constexpr int kSteps = 40;
  OpenAs("m");
  auto& members = *Part("scrollMyClan")->Get<InfiniteListMyClanPopulator>();
  int opened = 0;
  for (int step = 0; step <= 2 * kSteps; ++step) {
    members.draggablePanel->SetDragAmount({0, 1 - std::abs(1 - float(step) / kSteps)});
    hand.Wait(0.05);
    if (step % 7 == 3) {
      std::string row = "item" + std::to_string(members.scrollCursor() + 3);
      if (members.object().FindBelow(row)->FindBelow("buttonReadmore")->active()) {
        hand.Tap(row + "/buttonReadmore");
        ++opened;
      }
    }
    CheckRows(members, [](SceneObject& row) { return Ref<SceneObject>(&row); });
  }
  EXPECT_GT(opened, 5);

  std::vector<Chat> lines;
  for (int i = 0; i < 150; ++i) {
    Chat line = Request(i % 4 ? "a1" : "m");
    if (i % 5) line.contentType = i % 7 ? Chat::CONTENT_TYPE_CHAT : Chat::CONTENT_TYPE_SYSTEM;
    if (i % 5) line.content = std::string(size_t(i * 37 % 160), 'w');
    line.id = std::to_string(i);
    line.time = i * 30'000;
    lines.push_back(line);
  }
  server.Answer(SCClanJoinChat{.histories = lines});
  Do("sBtnChat");
  auto& chat = *Part("scrollViewChatClan")->Get<InfiniteListChatClanPopulator>();
  EXPECT_TRUE(chat.AtEnd());
  for (int step = 0; step <= 2 * kSteps; ++step) {
    chat.draggablePanel->SetDragAmount({0, std::abs(1 - float(step) / kSteps)});
    hand.Wait(0.05);
    CheckRows(chat, [](SceneObject& row) {
      bool isRequest = row.FindBelow("gRequest")->active(), isNote = row.FindBelow("gSystem")->active();
      return row.FindBelow(isRequest ? "sBackgroundRequest" : isNote ? "lTextSystem" : "sBackground");
    });
  }
}

TEST_F(ClanScreenTest, PicturesOfMembersOpenTheirProfiles) {
  OpenAs("a0");
  server.Answer(SCClanJoinChat{.histories = {{.id = "1", .code = "a1", .content = "Hi"}}});
  Do("sBtnChat");
  Do("smallFrame");
  EXPECT_EQ(server.Take("player_info").size(), 1u);
  EXPECT_TRUE(PopupManager::Instance()->IsProfilePopupActive());
  Do("back");
  Do("sBtnMyClan");
  Do("quit");
  Do("popupConfirm/member");
  EXPECT_TRUE(PopupManager::Instance()->IsProfilePopupActive());
}

TEST_F(ClanScreenTest, AnInvitationThatFailsIsMarkedAndARejectedOneGoes) {
  OpenAs("");
  ClanInfo other = Clan();
  other.id = 6;
  server.Push(SCMyClanInvitation{.clans = {Clan(), other}});
  server.Answer(SCClanInvitationAccept{{.status = SCClanInvitationAccept::FULL_MEMBER}});
  hand.Wait(0.3);
  Do("buttonInviteClan");
  Do("scrollInvite/item1/view");
  auto colour = [](const char* row) {
    return Part("scrollInvite")->FindBelow(row)->FindPart<Label>("lTotalMember")->colour();
  };
  EXPECT_NE(colour("item0").g, colour("item1").g);
  server.Push(SCClanInvitationReject{.clanId = 6});  // from a profile above the screen
  hand.Wait(0.3);
  EXPECT_EQ(Part("lInvitations")->Get<Label>()->text(), "1");
}

TEST_F(ClanScreenTest, NewsOfTheClanKeepsTheRecipientsOfAMail) {
  OpenAs("m");
  server.Answer("clan_mail_notify");
  auto recipients = [this] {
    Do("team_mail/send");
    std::vector<Json> mails = server.Take("clan_mail_notify");
    return mails.empty() ? 0 : mails.back()["members"].Items().size();
  };
  auto isAllTicked = [] {
    return Scenes::Find("sSelectAll")->Get<UISprite>()->spriteName() == InfiniteItemTeamMail::CHECK;
  };
  Do("buttonTeamMail");
  Do("selectAll");
  ClanInfo clan = Clan();
  clan.members.pop_back();
  server.Push(SCMyClan{.info = clan});
  hand.Wait(0.3);
  EXPECT_TRUE(isAllTicked());
  EXPECT_EQ(recipients(), 60u);
  server.Push(SCMyClan{.info = Clan()});
  hand.Wait(0.3);
  EXPECT_FALSE(isAllTicked()) << "somebody has joined";
  EXPECT_EQ(recipients(), 60u);
  Do("back");
  Do("buttonTeamMail");
  EXPECT_EQ(recipients(), 0u);
}

TEST_F(ClanScreenTest, ATapOnTheOpenChatRoomDoesNothing) {
  OpenAs("a0");
  Do("sBtnChat");
  server.TakeEvents();
  for (const char* room : {"sBtnChatClan", "sBtnChatWorld", "sBtnChatWorld"}) Do(room);
  EXPECT_EQ(server.TakeEvents(), (std::vector<std::string>{"clan_leave_chat", "clan_join_chat"}));
}

TEST_F(ClanScreenTest, ARequestTakesOneCardOfEachMember) {
  OpenAs("a0");
  server.Answer(SCDonate{.chatId = "cards of a1", .planeId = 10, .medal = 10, .incrementMedal = 10});
  Do("sBtnChat");
  Do("gButtonDonate");
  EXPECT_FALSE(Shown("gButtonDonate")) << "before the server has sent the changed line";
  Do("gButtonDonateDeactive");
  EXPECT_EQ(Toast(), ScriptLocalization::msg_request_duplicate());
}

TEST_F(ClanScreenTest, AnOwnRequestCountsTheCardThatArrivesAfterItsLine) {
  OpenAs("a1");
  Do("sBtnChat");
  auto inHand = [] { return Part("scrollViewChatClan")->FindPart<Label>("lYouHaveValue")->text(); };
  EXPECT_TRUE(inHand().starts_with("[b]9[/b]/")) << inHand();
  server.Push(SCDonateCardQueue{.cardType = 10, .cardAmount = 1, .realTime = true});
  hand.Wait(0.1);
  EXPECT_TRUE(inHand().starts_with("[b]10[/b]/")) << inHand();
}

TEST_F(ClanScreenTest, CardsCanBeAskedForOnceTheHistoryHasTold) {
  OpenAs("a0");
  server.Ignore("clan_join_chat");
  Do("sBtnChat");
  EXPECT_FALSE(Shown("gRequestChatOffTime") || Shown("gRequestChat"));
  Chat request = Request("a0");
  request.content = R"({"cardType": 10, "maxCanReceive": 5, "remainTime": 600})";
  for (bool mustWait : {true, false}) {
    server.Push(SCClanJoinChat{.histories = {mustWait ? request : Request("a1")}});
    hand.Wait(0.1);
    EXPECT_EQ(Shown("gRequestChat"), mustWait);
    EXPECT_EQ(Shown("gRequestChatOffTime"), !mustWait);
  }
}

TEST_F(ClanScreenTest, ARequestToJoinAppearsInTheOpenPanel) {
  OpenAs("m");
  server.Push(SCClanMemberRequest());
  hand.Wait(0.3);
  Do("buttonRequest");
  EXPECT_TRUE(Shown("lNoRequest"));
  server.Push(SCClanMemberRequest{.players = {{.code = "y"}}});
  hand.Wait(0.3);
  EXPECT_FALSE(Shown("lNoRequest"));
  EXPECT_TRUE(Part("scrollRequest")->FindBelow("item0"));
}

TEST_F(ClanScreenTest, ANewMemberSeesTheClanAndNotWhatLedThere) {
  for (const char* way : {"scrollClanNear/item0", "buttonInviteClan", "buttonStart"}) {
    SCOPED_TRACE(way);
    OpenAs("");
    Do(way);
    CachePvp::Code("a0");
    server.Push(SCMyClan{.info = Clan()});
    hand.Wait(0.3);
    for (const char* panel : {"panelClanInfo", "panelClanInvite", "createClan"}) EXPECT_FALSE(Shown(panel));
    EXPECT_TRUE(Shown("scrollMyClan"));
    server.Push(SCMyClan());
    hand.Wait(0.3);
    EXPECT_TRUE(Shown("buttonStart"));
  }
}

TEST_F(ClanScreenTest, ShowsWhatAnotherLeaderDoes) {
  OpenAs("v");
  auto members = [] { return Part("card")->FindPart<Label>("lTotalMember")->text(); };
  server.Push(SCClanKickMember{.member = "a1"});
  hand.Wait(0.3);
  EXPECT_EQ(members(), "61/70");
  server.Push(SCClanGrantViceMaster{.member = "a2"});
  hand.Wait(0.3);
  EXPECT_EQ(CachePvp::clanInfo->viceMaster.size(), 2u);

  // About themselves the player asks the server.
  server.Answer(SCMyClan());
  server.Push(SCClanKickMember{.member = "v"});
  hand.Wait(0.3);
  EXPECT_TRUE(Shown("buttonStart"));
}

TEST_F(ClanScreenTest, ARequestToJoinThatCameDuringAnotherTabIsCountedLater) {
  for (const char* tab : {"sBtnChat", "sBtnWorld"}) {
    OpenAs("m");
    Do(tab);
    server.Answer(SCClanMemberRequest{.players = {{.code = "x"}, {.code = "y"}}});
    server.Push(SCMyClan{.info = Clan()});
    hand.Wait(0.3);
    Do("sBtnMyClan");
    EXPECT_EQ(Part("lRequests")->Get<Label>()->text(), "2") << tab;
  }
}

TEST_F(ClanScreenTest, TheClanIsAskedForAgainOnlyIfItCameDuringTheChat) {
  OpenAs("m");
  for (const char* tab : {"sBtnWorld", "sBtnWar", "sBtnChat"}) {
    Do(tab);
    server.Push(SCMyClan{.info = Clan()});
    hand.Wait(0.1);
    server.TakeEvents();
    Do("sBtnMyClan");
    EXPECT_TRUE(Shown("item0"));
    EXPECT_EQ(server.Take("my_clan").size(), tab == std::string("sBtnChat") ? 1u : 0u) << tab;
  }
}

TEST_F(ClanScreenTest, LosingTheClanShowsInWhatLiesAboveTheScreen) {
  OpenAs("a0");
  server.Answer(SCTournamentInfo{.clanInfo = Clan()});
  PopupManager::Instance()->ShowGloryChestPopup();
  PopupManager::Instance()->ShowProfilePopup();
  hand.Wait(0.4);
  auto shown = [](const char* popup, const char* part) {
    return PopupManager::Instance()->FindPopup(popup)->FindBelow(part)->activeInTree();
  };
  server.Push(SCMyClan{.info = Clan()});
  hand.Wait(0.3);
  EXPECT_TRUE(shown("profile", "buttonNameClan"));
  EXPECT_FALSE(shown("glory_chest", "lNotInClan"));
  server.Answer(SCTournamentInfo{{.status = SCTournamentInfo::CLAN_NOT_EXIST}});
  server.Push(SCMyClan());
  hand.Wait(0.3);
  EXPECT_FALSE(shown("profile", "buttonNameClan"));
  EXPECT_TRUE(shown("glory_chest", "lNotInClan"));
}

TEST_F(ClanScreenTest, APurchaseThatIsAnsweredLateArrivesAndShowsInTheShop) {
  const Card& card = *Card::OfMail(TormekMail::ITEM_CARD_WING_1);
  const int32_t cards = card.Count();
  Shop stock{.shopItems = {{.id = 7, .quantity = 5, .price = 10}}, .medal = 500, .timeToReset = 600};
  OpenAs("a0");
  server.Answer(SCMyShop{.shop = stock});
  for (const char* step : {"sBtnChat", "gShopClan"}) Do(step);
  server.Ignore("shop_buy_item");
  Do("i1/buy");
  Hand(engine, 0.1).Wait(16);
  stock.shopItems[0].soldOut = true;
  stock.medal = 490;
  server.Push(SCShopBuyItem{.itemId = 7, .shop = stock});
  hand.Wait(0.3);
  hand.Tap("claim/confirm");
  EXPECT_EQ(card.Count(), cards + 5);
  Ref<SceneObject> shop = PopupManager::Instance()->FindPopup("shop_clan");
  EXPECT_TRUE(shop->FindBelow("i1")->FindBelow("soldOut")->active());
  EXPECT_EQ(shop->FindPart<Label>("lMedal")->text(), "490");
}

TEST_F(ClanScreenTest, ARankingThatComesWhileAnotherTabIsOpenIsShownLater) {
  OpenAs("m");
  server.Ignore("clan_list_top_world");
  server.TakeEvents();
  hand.Tap("sBtnWorld");
  hand.Wait(0.3);
  hand.Tap("sBtnChat");
  hand.Wait(0.3);
  server.Push(SCClanListTopWorld{.clans = {Clan()}});
  hand.Wait(0.3);
  hand.Tap("sBtnWorld");
  hand.Wait(0.3);
  EXPECT_TRUE(Part("scrollWorld")->FindBelow("item0"));
  EXPECT_EQ(server.Take("clan_list_top_world").size(), 1u);

  server.Answer(SCClanSearch());
  Do("worldObject/find");
  EXPECT_TRUE(Shown("lNoClanTopWorld"));
  Do("sBtnChat");
  Do("sBtnWorld");
  EXPECT_FALSE(Shown("lNoClanTopWorld")) << "the ranking is back after a search without a result";
}

TEST_F(ClanScreenTest, ClansThatArriveWhileAnotherTabIsOpenAreShownLater) {
  OpenAs("");
  Do("sBtnWorld");
  server.Push(SCClanSuggestion{.clans = {Clan(), Clan()}});
  Do("sBtnMyClan");
  EXPECT_TRUE(Part("scrollClanNear")->FindBelow("item1"));
  server.Push(SCClanSearch{.clans = {Clan(), Clan()}});
  Do("sBtnWorld");
  EXPECT_TRUE(Part("scrollWorld")->FindBelow("item1"));
}

TEST_F(ClanScreenTest, AChestClaimedBeforeItsContentIsKnownOpensWithTheAnswer) {
  OpenAs("m");
  server.Answer(SCTournamentInfo{.endTournament = true, .canReward = true, .clanInfo = Clan()});
  server.Ignore("clan_tournament_claim");
  PopupManager::Instance()->ShowGloryChestPopup();
  hand.Wait(0.4);
  hand.Tap("glory_chest/buttonClaim");
  hand.Wait(0.2);
  EXPECT_FALSE(PopupManager::Instance()->IsClaimPopupActive());
  SCTournamentClaim answer{.chest = Chest{.name = "gold", .glory = 100, .gold = 5000, .gem = 10}};
  server.Push(answer);
  hand.Wait(0.4);
  EXPECT_FALSE(PopupManager::Instance()->IsClaimPopupActive()) << "the server has only told what the chest holds";
  answer.reward = true;
  for (int mates = 0; mates < 2; ++mates) server.Push(answer);
  hand.Wait(0.4);
  EXPECT_TRUE(PopupManager::Instance()->IsClaimPopupActive());
  auto claims = server.Take("clan_tournament_claim");
  EXPECT_EQ(std::ranges::count_if(claims, [](const Json& claim) { return claim["reward"] == Json(true); }), 1);
}

TEST_F(ClanScreenTest, ALostLineEndsEveryWait) {
  OpenAs("m");
  server.Ignore("clan_kick_member");
  hand.Tap("item2/buttonReadmore");
  hand.Tap("item2/buttonKick");
  hand.Wait(0.3);
  hand.Tap("popupConfirm/yes");
  hand.Wait(0.5);
  server.isDown = true;
  server.Drop();
  hand.Wait(0.5);
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  EXPECT_FALSE(Scenes::Find("waitingForServer"));
  EXPECT_FALSE(Shown("fxLoading"));
  server.isDown = false;
  server.Answer("get_token", R"({"token": "token", "code": "m"})");
  server.TakeEvents();
  ASSERT_TRUE(hand.WaitUntil([&] { return !server.Take("my_clan").empty(); }, 20)) << "an open screen asks again";
}

TEST_F(ClanScreenTest, CardsMoveWithoutAScreenAndNeverBelowZero) {
  Open("Popups");
  GoOnline();
  const Card& card = *Card::OfMail(38);
  GameContext::isInGameCampaign = true;
  server.Push(SCDonateCardQueue{.cardType = 38, .cardAmount = 3, .realTime = true});
  server.Push(SCDonateCardQueue{.cardType = 38, .cardAmount = -2, .realTime = true});
  server.Push(SCDonateCardQueue{.cardType = 15, .cardAmount = 2, .realTime = true});
  hand.Wait(0.1);
  Store::Discard();
  EXPECT_EQ(card.Count(), 3) << "cards that arrive during a level are on the disk at once";
  for (int left : {2, 1, 0, 0}) {
    AddCards(38, -1);
    EXPECT_EQ(card.Count(), left);
  }
  server.Push(SCDonate{.planeId = 38, .medal = 77});
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Medal(), 77);
  server.Push(SCDonate{{.status = 4}, "", 38, 5});
  hand.Wait(0.1);
  EXPECT_EQ(CachePvp::Medal(), 77);
}

}  // namespace
